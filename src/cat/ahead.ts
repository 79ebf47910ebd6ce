import { tileChanges } from '../farm/tiles'
import { G } from '../game'
import type { PreviewInfo, ProbeResult } from './cat.types'

/**
 * For what is drawn: each question is asked on every other frame, and at once when the cat turns, does something or
 * takes up another item. `turn` keeps the two questions on different frames.
 */
function now<T>(turn: 0 | 1, ask: () => T): () => T {
  let answer: T
  let frame = Number.NEGATIVE_INFINITY
  let changes = -1
  const was = { map: undefined as unknown, dir: '', state: '', item: undefined as unknown }
  return () => {
    const { frameNo, player: P, world } = G
    const item = G.S.inv[G.S.sel]
    if (
      frameNo - frame > 1 ||
      (frameNo !== frame && frameNo % 2 === turn) ||
      tileChanges() !== changes ||
      world.map !== was.map ||
      P.dir !== was.dir ||
      P.state !== was.state ||
      item !== was.item ||
      world.plain
    ) {
      answer = ask()
      frame = world.plain ? Number.NEGATIVE_INFINITY : frameNo
      changes = tileChanges()
      was.map = world.map
      was.dir = P.dir
      was.state = P.state
      was.item = item
    }
    return answer
  }
}
/** What the button would do with the item in hand. */
export const planAhead: () => PreviewInfo | null = now(0, () =>
  G.occupation.now ? null : G.player.smartPreview(),
)
/** What stands ahead to be used. */
export const thingAhead: () => ProbeResult | null = now(1, () => (G.occupation.now ? null : G.player.probe()))
