/** Old pines with their needles in flat clouds, oaks, and chestnuts in autumn. */
import { bark, crown, masses, shadeUnder } from '../../kit/foliage'
import { job, spriteOutputs } from '../../kit/job'
import { hash, rng } from '../../kit/noise'
import { Picture, stamp, tone } from '../../kit/picture'
import { Solid } from '../../kit/solid'
import type { Layers } from '../../kit/sprite'

/**
 * Builds each tree as two layers, wood and foliage, which stay separate up to the job. The wood is
 * modelled from tapering limbs in a `Solid` and darkened where the crown hangs over it; the
 * foliage is painted flat on top. `pine` is driven by lists of limbs and clouds, so a new pine
 * needs only new numbers, while `oak` has its limbs built in and serves for the chestnut too.
 */
const NEEDLES = ['0.+.0/.0+0./..-', '.+.+/0.0./.0-', '+.0.+/.000./..-', '.0+/+0./.-0']
type Limb = readonly [x0: number, y0: number, x1: number, y1: number, r0: number, r1: number]
/** A cloud of needles at the end of a branch; the later in the list, the nearer. */
type Cloud = readonly [x: number, y: number, half: number, tall: number]

function pine(
  w: number,
  h: number,
  trunk: readonly Limb[],
  clouds: readonly Cloud[],
  seed: number,
  shade: readonly [number, number],
): Layers {
  const s = new Solid(w, h),
    b = { ...bark(seed, 'wood'), bias: -0.4 }
  // The first limb lies at depth 0 and all later ones at 1, so the foot of the trunk has to lead
  // the list.
  for (const [i, [x0, y0, x1, y1, r0, r1]] of trunk.entries())
    s.limb([x0, y0, i ? 1 : 0], [x1, y1, i ? 1 : 0], r0, r1, b)
  const body = s.render(),
    top = new Picture(w, h)
  shadeUnder(body, ...shade)
  for (const [i, [x, y, half, tall]] of clouds.entries()) {
    // At least 3, because `k / (n - 1)` below must not divide by zero. A half width of 43 gives 5
    // lobes.
    const R = rng(seed + i * 7),
      n = Math.max(3, Math.round(half / 9)),
      lobes = [{ x, y: y + tall * 0.15, rx: half * 0.86, ry: tall * 0.62, z: -6 }]
    for (let k = 0; k < n; k++) {
      // Runs from -1 at the left end to 1 at the right. Its square lowers the outer lobes, so the
      // cloud droops at both ends: by about 6 px for a height of 19.
      const t = (k / (n - 1)) * 2 - 1,
        r = (half / n) * 1.5 * (0.9 + R() * 0.3)
      lobes.push({
        x: x + t * (half - r * 0.9),
        y: y + t * t * tall * 0.34 + R() * 3 - 2,
        rx: r,
        ry: Math.min(tall * 0.8, r * 0.74),
        z: 4 - Math.abs(t) * 5 + R() * 4,
      })
    }
    // Painted on a picture of its own, so that `has` below answers for this cloud alone. `bias`
    // rises along the list from -0.25 to just under 0.25.
    const cloud = crown(new Picture(w, h), lobes, {
      ...{ ramp: 'pine', seed: seed + 20 + i, leaves: NEEDLES, gap: 2.5, rag: 6, mass: 0.6 },
      ...{ cover: 0.72, bias: -0.25 + (i / clouds.length) * 0.5 },
    })
    // every cloud throws its shade on the ones below
    for (let Y = 0; Y < h - 4; Y++)
      for (let X = 0; X < w - 2; X++)
        if (cloud.has(X, Y) && !cloud.has(X + 2, Y + 4)) top.mul(X + 2, Y + 4, 0.74)
    // Comes after the shading, which works on the clouds already there; later clouds stay free of
    // this one's shade. Where two shades overlap they multiply, 0.74 twice giving about 0.55.
    top.blit(cloud, 0, 0)
  }
  return { body, top }
}
/**
 * Functions, so that nothing is painted until the job calls them. The clouds go roughly from the
 * lowest up, which lets the higher ones shade those beneath.
 */
const pines = {
  n_pine_big: () =>
    pine(
      200,
      196,
      [
        [100, 187, 95, 140, 10, 8],
        [95, 140, 106, 84, 8, 6],
        [106, 84, 98, 34, 6, 3],
        [97, 132, 46, 102, 4.5, 2.5],
        [102, 112, 156, 92, 4.5, 2.5],
        [105, 84, 60, 64, 3.6, 2],
        [103, 70, 142, 52, 3.4, 2],
        [99, 186, 84, 191, 5, 2],
        [102, 186, 118, 191, 5, 2],
      ],
      [
        [48, 108, 43, 19],
        [154, 98, 43, 20],
        [102, 92, 36, 17],
        [54, 70, 40, 18],
        [146, 60, 42, 18],
        [98, 50, 40, 18],
        [102, 25, 35, 19],
      ],
      600,
      [112, 146],
    ),
  n_pine_small_a: () =>
    pine(
      134,
      112,
      [
        [67, 105, 72, 66, 6.5, 4.6],
        [72, 66, 64, 24, 4.6, 2.4],
        [71, 76, 34, 62, 3.2, 2],
        [70, 62, 104, 50, 3.2, 2],
        [66, 105, 57, 109, 3.4, 1.5],
        [68, 105, 79, 109, 3.4, 1.5],
      ],
      [
        [35, 64, 31, 14],
        [101, 56, 30, 14],
        [66, 48, 32, 14],
        [44, 33, 28, 13],
        [82, 29, 28, 13],
        [64, 16, 24, 12],
      ],
      620,
      [62, 84],
    ),
  /** Bent by the wind, wider than it is tall. */
  n_pine_small_b: () =>
    pine(
      157,
      100,
      [
        [78, 93, 66, 66, 6.5, 4.8],
        [66, 66, 84, 34, 4.8, 3],
        [68, 62, 30, 50, 3.4, 2],
        [80, 42, 124, 42, 3.6, 2],
        [77, 93, 66, 97, 3.4, 1.5],
        [79, 93, 91, 97, 3.4, 1.5],
      ],
      [
        [32, 52, 30, 13],
        [120, 50, 35, 14],
        [72, 44, 30, 13],
        [56, 28, 34, 13],
        [112, 29, 33, 13],
        [84, 14, 34, 13],
      ],
      640,
      [54, 76],
    ),
}

/** Broad and knotty; `fruit` hangs the burst husks of autumn in it. */
function oak(w: number, fruit: boolean): Layers {
  const h = 150,
    c = w >> 1,
    s = new Solid(w, h),
    b = bark(660)
  // Trunk and branches share depth 0; the two roots start at 2 and run forward to 3.
  s.limb([c, 141, 0], [c - 2, 112, 0], 10, 7.6, b)
    .limb([c - 3, 116, 0], [c - 34, 82, 0], 5.6, 3.4, b)
    .limb([c - 1, 114, 0], [c + 6, 74, 0], 6, 4, b)
    .limb([c + 1, 112, 0], [c + 38, 84, 0], 5.2, 3.2, b)
    .limb([c - 2, 140, 2], [c - 17, 145, 3], 5, 2, b)
    .limb([c + 2, 140, 2], [c + 17, 145, 3], 5, 2, b)
  const body = s.render()
  shadeUnder(body, 96, 124)
  const top = crown(new Picture(w, h), masses(c, 57, w / 2 - 4, 53, 23, 13, 661), {
    ...{ ramp: fruit ? 'grass' : 'tea', seed: 662, gap: 3, mass: 0.64, bias: fruit ? -0.3 : -0.35 },
    leaves: ['.+0/+00/0-.', '+00./.00-', '.+/+0/00/-.', '+0.+/000-'],
  })
  if (fruit) {
    const husk = {
      a: tone('straw', 4),
      b: tone('straw', 3),
      c: tone('straw', 1),
      n: tone('autumn', 1),
      N: tone('autumn', 3),
      d: tone('autumn', 0),
    }
    for (let y = 8; y < 106; y += 12)
      for (let x = 8; x < w - 10; x += 13) {
        // Shifts each husk within its grid cell by up to 10 and 9 px, so the rows do not show.
        const X = Math.round(x + hash(x, y, 663) * 10),
          Y = Math.round(y + hash(x, y, 664) * 9)
        // Besides the random choice, leaves are required at two opposite corners just outside the
        // husk, so that it does not hang over the crown's edge.
        if (hash(x, y, 665) > 0.56 || !top.has(X - 2, Y - 2) || !top.has(X + 9, Y + 8)) continue
        stamp(
          top,
          X,
          Y,
          hash(x, y, 666) > 0.4 ? '.a.b.a/babbbc/.bNnbc/abnndc/.cbdcc/c.c.c' : 'a.b.a/.abbc/babbc/.cbc/c.c.c',
          husk,
        )
      }
    // Ninety tries, not ninety marks: a fleck is set only with foliage on both sides of it. `k &
    // 1` alternates two tones.
    for (let k = 0; k < 90; k++) {
      const x = Math.floor(hash(k, 1, 667) * w),
        y = Math.floor(hash(k, 2, 667) * 108)
      if (top.has(x - 1, y) && top.has(x + 2, y + 1)) top.rect(x, y, 2, 1, tone('autumn', 3 + (k & 1)))
    }
  }
  return { body, top }
}

export default job('mountain trees', () =>
  spriteOutputs('v116/spr', {
    ...Object.fromEntries(Object.entries(pines).map(([key, paint]) => [key, paint()])),
    n_oak: oak(167, false),
    n_chestnut_fruit: oak(172, true),
  }),
)
