import { yardOf } from '../../farm/farm.state'
import { isMap } from '../../core/is-map'
import { installer } from '../../core/units'
import { G } from '../../game'

/** One piece of the tool room's furniture, and where its foot stands; there may be several of a kind. */
export interface ToolRoomPiece {
  id: string
  x: number
  y: number
}
declare module '../../core/saves/state' {
  interface YardState {
    shedFurn?: ToolRoomPiece[]
  }
}

export function pieces(S = G.S): ToolRoomPiece[] {
  const yard = yardOf(S)
  return Array.isArray(yard.shedFurn) ? yard.shedFurn : (yard.shedFurn = [])
}
const MIDDLE = { x: 7 * 32, y: 5 * 32 + 28 }

export const installers = [
  installer('v194_shed', (u) => {
    // a piece whose place is lost stands in the middle: it was paid for
    u.extend('hooks', 'migrate', (prev) => (old) => {
      const S = prev(old)
      if (!S?.v192) return S
      S.v192.shedFurn = pieces(S).filter((piece) => isMap(piece) && typeof piece.id === 'string')
      for (const piece of S.v192.shedFurn)
        if (!Number.isFinite(piece.x) || !Number.isFinite(piece.y)) Object.assign(piece, MIDDLE)
      return S
    })
  }),
]
