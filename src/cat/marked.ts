import { G } from '../game'
import { usableThings } from '../world/things'
import type { Entity } from '../world/world.types'

/** From the middle of the ring: whoever stands on it or right beside it. */
const [ACROSS, ALONG] = [40, 32]
/** A mark points at the foot of its thing, or a little in front of it. */
const SLACK = 12
/** The ground itself can wait; whatever else the item in hand would work lies there to be worked. */
const GROUND = ['till', 'untill']

/** The marked thing beside the cat, wherever it looks: it answers when nothing right ahead does. */
export function markedThing(): Entity | null {
  const P = G.player
  const beside = (x: number, y: number): boolean => Math.abs(x - P.x) <= ACROSS && Math.abs(y - P.y) <= ALONG
  const { target } = G.guide
  const spot =
    target && beside(target[0], target[1])
      ? { x: target[0], fy: target[1] }
      : G.markers.targets().find(({ x, fy }) => beside(x, fy))
  if (!spot || P.aimVec()) return null
  const plan = P.smartPreview()
  // a pick or a torch is ready anywhere: only what has a name lies there
  if (plan?.ok && plan.label && !GROUND.includes(plan.kind)) return null
  const marks = (e: Entity): boolean => Math.abs(e.x - spot.x) <= SLACK && Math.abs(e.y - spot.fy) <= SLACK
  return usableThings().find((e) => e.act && marks(e)) ?? null
}
