import { join } from '../../core/join'
import { installer } from '../../core/units'
import { G } from '../../game'
import { refurnish } from './furnishing'
import { cabin, remove, rivals, stands } from './home.state'
import { askSpare } from './recycling'
import { rooms } from './placing'

export const installers = [
  installer('v181_build', () => {
    join('furnisher', {
      bedSpot: () => {
        const own = cabin().pos181[rivals({ replaces: 'cat_bed' })[0]?.id ?? '']
        return own && { x: own.x, y: own.y - 4 }
      },
    })
    rooms.house = {
      floor: [0, 2, 10, 8],
      doorway: [4, 6, 6, 8],
      taken: (piece) => {
        if (!stands(piece)) return false
        askSpare(piece.id)
        return true
      },
      put: (piece, from, at) => {
        const { id } = piece
        const others = rivals(piece).filter((row) => row !== piece)
        if (from === 'bag') {
          const fits = G.safeStore.fits(
            others.map((row) => [row.id, 1]),
            [[id, 1]],
          )
          if (!fits) {
            G.ui.toast('行囊满了，换下来的那件放不下。', 2)
            return false
          }
          G.inv.takeId(id, 1)
        }
        for (const row of others) {
          remove(row.id)
          G.inv.hold182(row.id, 1, true)
        }
        cabin().home[id] = 1
        if (at) cabin().pos181[id] = at
        return true
      },
      refresh: refurnish,
    }
  }),
]
