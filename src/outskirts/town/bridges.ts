import type { Ctx } from '../../core/core.types'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import type { Bridge } from '../../data/outskirts/town/table'
import { JW190 } from '../../data/outskirts/town/table'
import { G } from '../../game'

const inTown = (): boolean => G.world.id === 'jiaowai'
/** Who stands so far beside the deck is still lifted with it. */
const BESIDE = 0.9
/** So far from the deck the cat counts as standing on it, and isn't saved from the water. */
const NEAR = 0.3

const along = ({ lock }: Bridge, x: number): boolean => x >= lock[0] && x <= lock[1]
const bridgeAt = (x: number, y: number, pad: number): Bridge | undefined =>
  G.outskirts.bridges.find((b) => along(b, x) && Math.abs(y - b.yc) <= b.hw + pad)
/** The deck on which a point of the town lies, in tiles. */
export const onBridge = (x: number, y: number): boolean => !!bridgeAt(x, y, 0)

function deckY({ pts }: Bridge, x: number): number {
  const i = pts.findIndex((p) => x <= p[0])
  if (i <= 0) return (i ? pts.at(-1) : pts[0])![1]
  const [[x0, y0], [x1, y1]] = [pts[i - 1]!, pts[i]!]
  return y0 + ((y1 - y0) * (x - x0)) / (x1 - x0)
}
function lift(x: number, y: number): number {
  const b = inTown() && bridgeAt(x, y, BESIDE)
  return b ? 32 * Math.max(0, b.yc - deckY(b, x)) : 0
}

/** The arch is in the picture alone: whoever crosses walks straight on, and is only drawn higher. */
const lifted =
  (prev: (ctx: Ctx) => void) =>
  (ctx: Ctx): void => {
    const { x, y, state } = G.player
    const up = state === 'ferry222' ? 0 : Math.round(lift(x / 32, y / 32))
    if (!up) return prev(ctx)
    ctx.save()
    ctx.translate(0, -up)
    try {
      prev(ctx)
    } finally {
      ctx.restore()
    }
  }

export const installers = [
  installer(
    'v190_jw',
    (u) => {
      join('outskirts', { bridges: [...JW190.bridges], deckY, liftPx: lift })
      u.extend('world', 'rectBlocked', (prev) => (r, ignore) => {
        const [x0, y0, x1, y1] = r
        const b = inTown() && bridgeAt((x0 + x1) / 64, (y1 - 3) / 32, 0)
        const inside =
          b &&
          x0 >= b.lock[0] * 32 &&
          x1 <= b.lock[1] * 32 &&
          y0 >= (b.yc - b.hw) * 32 &&
          y1 <= (b.yc + b.hw) * 32 + 4
        return !inside && prev(r, ignore)
      })
      u.extend('world', 'tileSolid', (prev) => (tx, ty) => {
        const { x, y } = G.player
        const under = inTown() && tx === Math.floor(x / 32) && ty === Math.floor(y / 32)
        return !(under && bridgeAt(x / 32, y / 32, NEAR)) && prev(tx, ty)
      })
      u.extend('player', 'draw', lifted)
      u.extend('player', 'drawShadow', lifted)
      u.extend('player', 'drawOverhead', lifted)
    },
    2,
  ),
]
