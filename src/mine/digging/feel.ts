import type { Tile } from '../../cat/cat.types'
import { FACING, travel } from '../../cat/steps/walk'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import { inMine } from '../life/floor-now'

/** A side tile's middle lies at most so far from the cat's chest. */
const BESIDE = 54.4
/** The cat walks at this share of its speed while it swings. */
const SLOW = 0.62
const STEP = 0.34
/** Seconds between two swings while the button stays held. */
const AGAIN = 0.02
let stepT = 0

const swinging = (): boolean => inMine() && G.player.state === 'action' && G.player.action?.anim === 'mine'
const workable = ([x, y]: Tile): boolean => G.mine.canDig(x, y) || !!G.mine.entAt(x, y, 'm7_rubble')

/** Between two tiles and before an open one, the cat strikes the rock beside that. */
function besides(tile: Tile): Tile {
  const { x, y, dir } = G.player
  const along = FACING[dir][0] ? (y - 4) / 32 : x / 32
  const first = along - Math.floor(along) < 0.5 ? -1 : 1
  const [tx, ty] = tile
  const found = [first, -first]
    .map((d): Tile => (FACING[dir][0] ? [tx, ty + d] : [tx + d, ty]))
    .find((one) => workable(one) && Math.hypot(one[0] * 32 + 16 - x, one[1] * 32 + 20 - y) < BESIDE)
  return found ?? tile
}

/** A held button has opened a tile, and the next rock is not yet within reach. */
const gapAhead = (): boolean => {
  const P = G.player
  return inMine() && P.state === 'move' && P.canRepeat && !!G.mine.pickHeld() && !workable(P.targetTile())
}

function walkOn(dt: number): void {
  const { input, load, player: P, world } = G
  const { x, y } = input.move
  if (Math.hypot(x, y) <= 0.12) {
    P.vx = P.vy = 0
    return
  }
  const { tiredMul, walkSpeed } = DATA.cfg
  const speed = walkSpeed * SLOW * load.speedMul() * (P.tired() ? tiredMul : 1)
  P.vx = x * speed
  P.vy = y * speed
  travel(P, P.vx * dt, P.vy * dt)
  stepT += dt
  if (stepT < STEP) return
  stepT = 0
  G.audio.sfx('step', world.surface(P.x, P.y))
}

export const installers = [
  installer(
    'v117_dig',
    (u) => {
      u.extend('player', 'targetTile', (prev) => () => {
        const tile = prev()
        const { input, mine, player } = G
        if (!inMine() || player.aimVec() || (input.mouse.in && !input.touch) || workable(tile)) return tile
        // What is to be set up or used ahead must not turn into a blow at the wall.
        return mine.pickHeld() || !G.inv.sel() ? besides(tile) : tile
      })
      u.extend('player', 'update', (prev) => (dt) => {
        if (gapAhead()) {
          // It digs on at what the cat steps up to or the mouse moves to at once, and strikes no air meanwhile.
          G.player.canRepeat = false
          prev(dt)
          G.player.canRepeat = G.input.holdUse()
          return
        }
        if (!swinging() || G.ui.blocking() || G.transition.busy) return prev(dt)
        walkOn(dt)
        if (!G.input.holdUse()) return prev(dt)
        // Else the pushed stick would cut every swing short, and a walking cat dig twice as fast.
        const { move } = G.input
        const { x, y } = move
        move.x = move.y = 0
        try {
          prev(dt)
        } finally {
          Object.assign(move, { x, y })
        }
      })
      u.extend('player', 'updateAction', (prev) => (dt) => {
        const swung = swinging()
        prev(dt)
        const P = G.player
        if (!swung || P.state !== 'move') return
        P.repeatT = AGAIN
        P.canRepeat = true
      })
    },
    4,
  ),
]
