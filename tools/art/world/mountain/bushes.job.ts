/** Bushes and ferns of the mountain. Those that are gathered look plainly different once they are. */
import { dots } from '../../kit/foliage'
import { job, spriteOutputs } from '../../kit/job'
import { leaf, tuftFoot } from '../../kit/leaves'
import { hash } from '../../kit/noise'
import { Picture, stamp, tone } from '../../kit/picture'
import { bush } from './bush'

const shrubs = {
  n_shrub_mt_a: () =>
    bush(
      33,
      36,
      [
        [10, 21, 10],
        [23, 20, 10],
        [16, 14, 12, -3],
        [17, 25, 10, 5],
      ],
      { ramp: 'leaf', seed: 700 },
    ),
  n_shrub_mt_b: () =>
    bush(
      32,
      34,
      [
        [9, 22, 9],
        [22, 21, 10],
        [17, 13, 11, -3],
        [15, 24, 11, 5],
      ],
      {
        ramp: 'osm',
        seed: 708,
      },
    ),
  n_shrub_mt_c: () =>
    bush(
      49,
      34,
      [
        [12, 22, 11],
        [36, 21, 12],
        [23, 13, 12, -3],
        [25, 24, 11, 5],
        [41, 26, 7, 4],
      ],
      {
        ...{ ramp: 'tea', seed: 704, bias: -0.5 },
      },
    ),
}
/** A wild bush of tea: loose and tall, bright buds at its tips until they are picked. */
function tea(w: number, h: number, picked: boolean): Picture {
  // The masses follow w and h because the two states differ in size: the lowest lobe is centred at
  // y 22 in the unpicked 32 rows and at y 18 in the picked 28.
  const p = bush(
    w,
    h,
    [
      [11, h - 12, 10],
      [w - 12, h - 12, 10],
      [w / 2, h - 19, 11, -2],
      [w / 2, h - 10, 10, 5],
    ],
    {
      ...{ ramp: 'tea', seed: 706, bias: picked ? -1.1 : -0.6, leaves: ['+0/.0', '.+/+0/.-', '+/0/-'] },
    },
  )
  // These are fixed pixels, fitted to the 39 by 32 canvas of the unpicked bush, so a change of
  // size must move them too. Three leaves fan out from each point, the middle one a pixel longer.
  if (!picked)
    for (const [x, y] of [
      [8, 12],
      [14, 6],
      [20, 3],
      [26, 7],
      [31, 12],
      [17, 12],
      [24, 14],
      [11, 19],
      [29, 20],
    ] as const)
      for (const angle of [-2.1, -1.1, -1.6])
        leaf(p, {
          x,
          y: y + 4,
          len: angle === -1.6 ? 5 : 4,
          angle,
          half: 1,
          ramp: 'sprout',
          s: 3.6,
          droop: 0,
        })
  return p
}
/** Hawthorn: thin and thorny, full of red berries. */
function berry(w: number, h: number, picked: boolean): Picture {
  const p = bush(
    w,
    h,
    [
      [9, 20, 8],
      [w - 10, 19, 9],
      [w / 2, 11, 10, -3],
      [w / 2, 25, 8, 5],
    ],
    {
      ...{ ramp: 'leaf', seed: 710, bias: picked ? -0.3 : 0, rag: 6 },
    },
  )
  if (!picked)
    for (const [x, y] of [
      [7, 16],
      [13, 8],
      [19, 5],
      [24, 12],
      [16, 15],
      [9, 23],
      [20, 22],
      [26, 20],
      [14, 28],
    ] as const)
      stamp(p, x, y, '.32/4321/5331/.21', {
        5: tone('berry', 5),
        4: tone('berry', 4),
        3: tone('berry', 3),
        2: tone('berry', 2),
        1: tone('berry', 1),
      })
  return p
}
/**
 * Both states use the same masses and seed, placed by w and h; bloom chooses between whole flowers
 * on a loose grid and mere dots.
 */
function azalea(w: number, h: number, bloom: boolean): Picture {
  const p = bush(
    w,
    h,
    [
      [11, h - 11, 10],
      [w - 12, h - 12, 11],
      [w / 2, h - 20, 12, -3],
      [w / 2, h - 10, 10, 5],
    ],
    {
      ...{ ramp: 'osm', seed: 714 },
    },
  )
  if (bloom) {
    const petal = {
      a: tone('blossom', 5),
      b: tone('blossom', 4),
      c: tone('blossom', 3),
      d: tone('blossom', 2),
      e: tone('berry', 2),
    }
    for (let y = 4; y < h - 7; y += 5)
      for (let x = 3; x < w - 6; x += 6) {
        // Each flower is shifted right and down from its grid point so that the rows don't show: a
        // hash of 0.5 moves it 2 across and 1 down.
        const X = x + Math.floor(hash(x, y, 715) * 4),
          Y = y + Math.floor(hash(x, y, 716) * 3)
        // Two opposite corners just outside the four by four flower must lie on the bush, which
        // holds blossoms back from its outline; the last test thins out the rest.
        if (p.has(X - 1, Y) && p.has(X + 5, Y + 4) && hash(x, y, 717) < 0.82)
          stamp(p, X, Y, '.ab./abec/bcec/.dc.', petal)
      }
  } else dots(p, 'blossom', 718, 0.16, '3./2.')
  return p
}

/** Fronds that rise and hang over: a dark blade with light teeth on it. `reach` and `rise` of each, back to front. */
function fern(w: number, h: number, fronds: readonly (readonly [reach: number, rise: number])[]): Picture {
  const p = new Picture(w, h),
    base = h - 3
  for (const [i, [reach, rise]] of fronds.entries()) {
    // Later fronds are lighter, and so are those that reach left: in n_fern_a the first starts at
    // 2.1 and the last at 3.1. The curve is highest near t 0.73 and sinks to 84 percent of the
    // rise at t 1, which makes the tip hang.
    const s = 1.9 + (i / fronds.length) * 1.5 - reach / 40,
      at = (t: number) => [w / 2 + reach * t ** 1.25, base - rise * Math.sin(t * 2.15)] as const,
      n = Math.ceil(Math.hypot(reach, rise) * 1.5)
    // Each pass runs along the whole frond before the next: shadow, blade, midrib. Mixed step by
    // step, the shadow, which lies one row lower, would darken blade already painted.
    for (const pass of [0, 1, 2])
      for (let k = 0; k <= n; k++) {
        // A point slightly further on gives the direction, and its normal the line across the
        // blade. Half the width is 0 at the root, about 3 a third of the way along, and 0 again at
        // the tip.
        const t = k / n,
          [x, y] = at(t),
          [x2, y2] = at(t + 0.03),
          d = Math.hypot(x2 - x, y2 - y) || 1,
          [nx, ny] = [-(y2 - y) / d, (x2 - x) / d],
          wide = 3.7 * Math.min(1, t * 3) * (1 - t) ** 0.55
        if (pass === 2) {
          p.put(Math.round(x), Math.round(y), tone('tea', s + 1.9))
          continue
        }
        for (let q = -wide; q <= wide; q += 0.5) {
          // Teeth take two steps out of four, and adding the distance from the midrib slants them.
          // Between teeth the outer 1.1 pixels are skipped, so the edge is notched while the
          // inside stays filled.
          const tooth = (k + Math.round(Math.abs(q))) % 4 < 2
          if (Math.abs(q) > wide - 1.1 && !tooth) continue
          const X = Math.round(x + nx * q),
            Y = Math.round(y + ny * q)
          if (!pass) p.put(X, Y + 1, tone('tea', s - 1.7))
          else p.put(X, Y, tone('tea', s + (tooth ? 0.7 : -0.8) + (ny * q + nx * q * 0.5 < 0 ? 0.4 : -0.3)))
        }
      }
  }
  tuftFoot(p, w >> 1, h - 1, 3, 'tea', 2)
  return p
}

export default job('mountain bushes', () =>
  spriteOutputs('v116/spr', {
    ...Object.fromEntries(Object.entries(shrubs).map(([key, paint]) => [key, paint()])),
    n_wild_tea: tea(39, 32, false),
    n_wild_tea_picked: tea(38, 28, true),
    n_berry: berry(33, 36, false),
    n_berry_picked: berry(30, 34, true),
    n_azalea: azalea(44, 34, false),
    n_azalea_bloom: azalea(42, 36, true),
    n_fern_a: fern(39, 30, [
      [-9, 25],
      [8, 24],
      [-17, 18],
      [17, 17],
      [-13, 10],
      [12, 9],
      [2, 17],
    ]),
    n_fern_b: fern(47, 24, [
      [-6, 20],
      [9, 19],
      [-21, 15],
      [21, 14],
      [-16, 8],
      [15, 7],
      [-1, 12],
    ]),
    n_fern_c: fern(33, 28, [
      [4, 24],
      [-8, 22],
      [14, 17],
      [-14, 15],
      [10, 8],
      [-9, 9],
    ]),
  }),
)
