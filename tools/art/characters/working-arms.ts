import type { Figure, Joint } from '../kit/figure'
import { type Facing, joint, type Place, snap, type Spot } from '../kit/space'
import type { Body, Person, PersonPose, Reach } from './person-rig'
import { drawTool } from './tools'

/** Where an arm of this length bends on its way to the hand. Seen from the side the elbow hangs; from the front it
 *  turns `outward` (-1 or 1 on the picture) and half of the bend is out of sight. */
function elbow(from: Spot, to: Spot, arm: number, outward: number): Joint {
  const dx = to.x - from.x,
    dy = to.y - from.y,
    far = Math.hypot(dx, dy) || 1,
    spare = Math.sqrt(Math.max(0, arm * arm - far * far)) / (outward ? 4 : 2),
    way = outward ? (dy * outward > 0 ? -1 : 1) : dx < 0 ? -1 : 1
  return [(from.x + to.x) / 2 - (dy / far) * spare * way, (from.y + to.y) / 2 + (dx / far) * spare * way, 2.5]
}
/** Both arms at work, with the tool between them. */
export function drawWork(
  figure: Figure,
  person: Person,
  { hands, tool }: PersonPose,
  { shoulder, half, lean, arm }: Body,
  facing: Facing,
  place: Place,
) {
  const [right, left] = hands!,
    neck = place(0, 0, shoulder + 3).y,
    // a raised hand on the near side passes before the face
    depth = (hand: Spot) => hand.depth + (hand.y < neck && hand.depth > 0 ? 62 : 6),
    at = ([forward, up, out = half + 1]: Reach, side: number) => place(forward, side * out, up),
    grip = at(right, 1),
    angle = ((tool?.[1] ?? 0) * Math.PI) / 180
  const second =
    typeof left === 'number'
      ? {
          x: grip.x + Math.cos(angle) * left,
          y: grip.y - Math.sin(angle) * left,
          depth: facing === 'right' ? -half : grip.depth,
        }
      : at(left, -1)
  for (const [hand, side] of [
    [grip, 1],
    [second, -1],
  ] as const) {
    const top = place(lean, side * (half - 0.5), shoulder - 0.5),
      sleeve = person.bareArms ? person.skin : person.cloth,
      bent = elbow(top, hand, arm, facing === 'down' ? -side : 0),
      wrist: Joint = [hand.x + (bent[0] - hand.x) * 0.25, hand.y + (bent[1] - hand.y) * 0.25, 2.1]
    figure
      .part(depth(hand))
      .lump(snap(hand.x), snap(hand.y), 1.9, 1.9, person.skin, { height: 3 })
      .limb([joint(top, 2.5), bent, wrist], sleeve)
  }
  if (tool) drawTool(figure, tool[0], grip, angle, depth(grip) - 0.5)
}
