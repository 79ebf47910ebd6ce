/** The big tabby of the roofs: on all fours, heavy in the shoulders, with the frown that gives him away. */
import { EAR_LINING, FUR, INK, PALE, SCARF } from '../../characters/cat/colours'
import { CLIPS, poseOf } from '../../characters/cat/poses'
import { drawCat, type Pose } from '../../characters/cat/rig'
import { type RGB, tones } from '../../kit/palette'
import { Picture } from '../../kit/picture'

const COAT = tones('4a3236 6a4a40 8f6a4e b48a60 d0ac7c'),
  MUZZLE = tones('8a7468 b8a088 e0cdb0 f4e8d0'),
  STRIPE: RGB = [58, 36, 42]
const same = (a: RGB, b: RGB) => a[0] === b[0] && a[1] === b[1] && a[2] === b[2]

/** Another cat's colours on the rig: fur, breast and, in place of the scarf, a ruff. */
function dress(p: Picture): Picture {
  const out = new Picture(p.w, p.h, new Uint8ClampedArray(p.px))
  for (let y = 0; y < p.h; y++)
    for (let x = 0; x < p.w; x++) {
      if (!p.has(x, y)) continue
      const c = p.get(x, y),
        fur = FUR.tones.findIndex((t) => same(t, c)),
        pale = PALE.tones.findIndex((t) => same(t, c)),
        ruff = SCARF.tones.findIndex((t) => same(t, c))
      if (fur >= 0) {
        // broken bands round body and tail, wider apart toward the belly
        const band = (x * 0.9 + Math.sin(y * 0.9) * 1.2 + y * 0.35) % 6.2
        out.put(x, y, y > 13 && band < 1.9 && fur > 0 ? STRIPE : COAT[fur]!)
      } else if (pale >= 0) out.put(x, y, MUZZLE[pale]!)
      else if (ruff >= 0) out.put(x, y, MUZZLE[Math.min(3, ruff)]!)
      else if (same(c, INK.iris)) out.put(x, y, [255, 206, 92])
      else if (same(c, INK.irisDeep)) out.put(x, y, [226, 140, 44])
      else if (EAR_LINING.tones.some((t) => same(t, c))) out.put(x, y, [150, 96, 92])
    }
  return out
}
/** The eye's upper rim drops toward the nose. */
function frown(p: Picture): Picture {
  for (let y = 2; y < p.h - 2; y++)
    for (let x = 2; x < p.w - 4; x++)
      if (
        same(p.get(x, y), INK.eye) &&
        same(p.get(x + 1, y), INK.eye) &&
        !same(p.get(x, y - 1), INK.eye) &&
        !same(p.get(x - 1, y), INK.eye) &&
        !same(p.get(x + 2, y), INK.eye)
      ) {
        for (const [dx, dy] of [
          [-1, -1],
          [0, -1],
          [1, 0],
          [2, 1],
        ] as const)
          p.put(x + dx, y + dy, STRIPE)
        return p
      }
  return p
}
const heavy = (pose: Pose): Pose => ({
  ...pose,
  body: [pose.body[0] + 1.3, pose.body[1] + 1.9],
  ears: pose.ears + 1,
})
/** Eight cells of running, one in the air, one sitting. */
export const tom = (): Picture[] => [
  ...Array.from({ length: 8 }, (_, k) =>
    frown(dress(drawCat(heavy(poseOf(CLIPS.run, k, 'right')), 'right'))),
  ),
  frown(dress(drawCat(heavy(poseOf(CLIPS.hop, 3, 'right')), 'right'))),
  dress(drawCat(heavy(poseOf(CLIPS.sit, 0, 'right')), 'right')),
]
