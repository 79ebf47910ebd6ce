import { job, spriteOutputs } from '../../kit/job'
import type { RampName } from '../../kit/palette'
import { Picture, stamp, tone } from '../../kit/picture'
import { leaf } from '../../kit/leaves'

/** Back to front: where a leaf leaves its twig, its length, its way, and its light. */
const LEAVES = [
  [16, 15, 12, -2.5, 2],
  [17, 15, 12, -0.6, 1.6],
  [16, 26, 12, 2.7, 1.8],
  [17, 25, 12, 0.35, 1.4],
  [16, 13, 12, -1.95, 3.4],
  [17, 13, 11, -1.2, 2.8],
  [15, 21, 12, -2.95, 3],
  [18, 20, 12, -0.2, 2.2],
  [16, 19, 9, -2.2, 4],
  [17, 20, 9, -0.95, 3.2],
  [16, 23, 8, 2.3, 3.6],
  [17, 23, 8, 0.8, 2.6],
] as const

/** A knee-high tree, all leaves, in its little mound of earth. Fruit trees show their first two fruits. */
function sapling(ramp: RampName, fruit: boolean): Picture {
  const p = new Picture(32, 44)
  for (let y = 8; y < 41; y++) {
    const x = y < 18 ? 16 : 15
    p.put(x, y, tone('bark', 4))
    p.put(x + 1, y, tone('bark', 2))
  }
  stamp(
    p,
    10,
    37,
    '...5544../.55444433./5544433322/443332221./.3222211',
    Object.fromEntries([...'12345'].map((c) => [c, tone('soil', +c)])),
  )
  for (const [x, y, len, angle, s] of LEAVES)
    leaf(p, { x, y, len, angle, half: 2.7, belly: 0.5, droop: 0.22, ramp, s: s + 0.5, rib: true })
  if (fruit)
    for (const [x, y] of [
      [6, 22],
      [21, 25],
    ] as const)
      stamp(p, x, y, '.g../5543/5432/.32.', {
        g: tone('leaf', 1),
        ...Object.fromEntries([...'2345'].map((c) => [c, tone('berry', +c)])),
      })
  return p.rim(0.6, 0.88)
}

export default job('saplings', () =>
  spriteOutputs('tiles/nature', { sapling181: sapling('leaf', false), sapling181f: sapling('tea', true) }),
)
