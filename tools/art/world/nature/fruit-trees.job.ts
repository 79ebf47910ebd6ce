/*
 * Builds fruit trees from a table: a wooden body made of limbs, a crown of leaf lobes laid over it
 * and, for the ripe variant, fruit stamped on the crown. The table entry supplies shapes, colours
 * and seeds, and the job runs through the table's keys, painting a ripe and a bare sprite per
 * entry. Both variants take the same seeds and positions, so they differ in the fruit alone.
 */
import { job, spriteOutputs } from '../../kit/job'
import { crown, type Lobe } from '../../kit/foliage'
import { bark, shadeUnder } from '../../kit/foliage'
import { hash, noise } from '../../kit/noise'
import type { RampName } from '../../kit/palette'
import { Picture, stamp, tone } from '../../kit/picture'
import { Solid } from '../../kit/solid'

interface Kind {
  leaves: RampName
  bark: RampName
  /** Where the trunk forks, and how far the limbs reach. */
  fork: number
  /**
   * Multiplies the sideways reach of the three upper limbs around x 62: an offset of 34 ends at
   * 99.4 with 1.1 and at 89.2 with 0.8.
   */
  spread: number
  lobes: readonly (readonly [x: number, y: number, r: number, z: number])[]
  /** Rows of steps of its ramp; g is a small leaf over the stalk. */
  fruit: string
  colour: RampName
  /** px between fruits */
  gap: number
  seed: number
  bias?: number
}
const KINDS = {
  peach: {
    leaves: 'tea',
    bark: 'dark',
    fork: 104,
    spread: 1,
    seed: 211,
    gap: 13,
    colour: 'berry',
    lobes: [
      [32, 66, 27, 0],
      [96, 62, 28, 0],
      [64, 40, 32, 2],
      [44, 46, 25, 6],
      [86, 44, 25, 7],
      [62, 70, 26, 11],
      [20, 76, 14, 4],
      [108, 76, 15, 4],
      [82, 78, 17, 12],
    ],
    fruit: '..g/.554/55443/54432/.332',
  },
  apricot: {
    leaves: 'osm',
    bark: 'bark',
    fork: 100,
    spread: 0.8,
    seed: 223,
    gap: 10,
    colour: 'orange',
    lobes: [
      [38, 62, 25, 0],
      [90, 60, 25, 0],
      [64, 34, 29, 1],
      [50, 46, 24, 7],
      [80, 42, 23, 7],
      [64, 66, 25, 11],
      [30, 78, 14, 4],
      [98, 78, 14, 4],
    ],
    fruit: '.55/5543/4332/.22',
  },
  persimmon: {
    leaves: 'leaf',
    bark: 'bark',
    fork: 98,
    spread: 0.9,
    seed: 227,
    gap: 13,
    colour: 'orange',
    bias: -0.2,
    lobes: [
      [36, 56, 26, 0],
      [92, 54, 26, 0],
      [64, 30, 28, 1],
      [46, 38, 24, 6],
      [82, 36, 24, 7],
      [64, 62, 28, 10],
      [22, 70, 16, 3],
      [106, 68, 16, 3],
      [44, 76, 15, 12],
      [86, 76, 15, 12],
    ],
    fruit: '.ggg/44433/543322/433221/.2211',
  },
  jujube: {
    leaves: 'bamboo',
    bark: 'dark',
    fork: 106,
    spread: 1.1,
    seed: 229,
    gap: 7,
    colour: 'berry',
    bias: -0.5,
    lobes: [
      [30, 58, 18, 0],
      [98, 52, 19, 0],
      [64, 26, 21, 1],
      [44, 36, 18, 5],
      [86, 34, 17, 6],
      [58, 54, 21, 10],
      [80, 64, 18, 9],
      [22, 74, 12, 4],
      [108, 68, 12, 4],
      [42, 74, 15, 11],
      [66, 76, 14, 12],
    ],
    fruit: '43/32/21',
  },
} satisfies Record<string, Kind>
type FruitKind = keyof typeof KINDS
/**
 * Object.keys is typed as string[], so the cast restores the literal names.
 */
const FRUIT_KINDS = Object.keys(KINDS) as FruitKind[]

/** The same tree with and without its fruit: picking it must not move a leaf. */
function fruitTree(kind: FruitKind, ripe: boolean): Picture {
  // Widened to Kind so that bias can be read even for entries that leave it out; those fall back
  // to 0 below.
  const k: Kind = KINDS[kind],
    s = new Solid(128, 136),
    b = bark(k.seed, k.bark),
    at = (dx: number) => 62 + dx * k.spread
  s.limb([64, 127, 0], [61, k.fork, 0], 7, 5.5, b)
    .limb([61, k.fork, 0], [at(10), k.fork - 26, 0], 5.5, 3.5, b)
    .limb([61, k.fork + 2, 0], [at(-28), k.fork - 26, 0], 4.5, 2.5, b)
    .limb([63, k.fork - 6, 0], [at(34), k.fork - 32, 0], 4, 2, b)
    .limb([64, 126, 0], [75, 131, 2], 4, 2, b)
    .limb([63, 126, 0], [52, 131, 2], 4, 2, b)
  const body = s.render()
  shadeUnder(body, 88, 110)
  const lobes: Lobe[] = k.lobes.map(([x, y, r, z]) => ({ x, y, rx: r, ry: r * 0.8, z })),
    top = crown(new Picture(128, 136), lobes, { ramp: k.leaves, seed: k.seed, gap: 2.7, bias: k.bias ?? 0 })
  if (ripe) hang(top, k)
  return body.blit(top, 0, 0)
}
/**
 * Walks a jittered grid, with odd rows shifted half a gap, and stamps a fruit where the crown is
 * solid enough. At gap 13, cell (4, 3) with both hashes at 0.5 lands on x 62, y 42.
 */
function hang(p: Picture, k: Kind) {
  const rows = k.fruit.split('/'),
    w = Math.max(...rows.map((r) => r.length)),
    key = Object.fromEntries([...'12345'].map((c) => [c, tone(k.colour, +c)]))
  key.g = tone('leaf', 1)
  for (let gy = 1; gy * k.gap < p.h; gy++)
    for (let gx = 0; gx * k.gap < p.w; gx++) {
      const x = Math.floor((gx + (gy & 1) / 2 + hash(gx, gy, k.seed) * 0.6) * k.gap),
        y = Math.floor((gy + hash(gx, gy, k.seed + 1) * 0.6) * k.gap)
      // The fruit's box, widened by a small margin, must have crown at its upper left and lower
      // right corners, which holds fruit off the ragged edge; low noise leaves bare patches.
      if (!p.has(x - 3, y - 2) || !p.has(x + w + 2, y + rows.length + 2) || noise(x, y, 26, k.seed) < 0.3)
        continue
      // a dark bed parts the fruit from the leaves
      for (const [j, row] of rows.entries())
        for (let i = 0; i <= row.length; i++) p.mul(x + i, y + j + 1, 0.62)
      // Stamped after the darkening, which would otherwise dull the fruit too.
      stamp(p, x, y, k.fruit, key)
    }
}

export default job('fruit-trees', () =>
  spriteOutputs(
    'v118/spr',
    Object.fromEntries(
      FRUIT_KINDS.flatMap((kind) => [
        [`v18_tree_${kind}_ripe`, fruitTree(kind, true)],
        [`v18_tree_${kind}_bare`, fruitTree(kind, false)],
      ]),
    ),
  ),
)
