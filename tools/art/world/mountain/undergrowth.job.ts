/** What grows and lies under the mountain's trees. Plants that are gathered look plainly different once they are. */
import { job, spriteOutputs } from '../../kit/job'
import { disc, growth } from '../../kit/joinery'
import { leaf, tuftFoot } from '../../kit/leaves'
import { hash, noise } from '../../kit/noise'
import { Picture, stamp, tone } from '../../kit/picture'
import { Solid } from '../../kit/solid'
import { logEnd } from '../../kit/vessels'
import { rock } from '../nature/litter'
import { bush } from './bush'

/**
 * Paints each plant, log, stump and nest pixel by pixel into a Picture of its own and hands the
 * pictures to the job under their sprite names. Herbs and mushrooms are tables of painters whose
 * keys become those names; the painters run only when the job's callback does. Later strokes cover
 * earlier ones, so within a painter the order of calls decides what lies in front.
 */
const herbs = {
  /** An arching stem: leaves above, little bells below. */
  n_huangjing_s: () => {
    const p = new Picture(26, 26)
    for (const [x0, side, s] of [
      [10, -1, 2.4],
      [13, 1, 3.2],
    ] as const)
      for (let k = 0; k < 20; k++) {
        // t runs from 0 to 1. The sideways shift grows with its square, 2.25 of 9 pixels at half
        // way, so the stem starts upright. The sine passes its peak near t = 0.9, which lets the
        // tip nod: y is 6 there and about 6.3 at the end.
        const t = k / 19,
          x = x0 + side * t * t * 9,
          y = 24 - Math.sin(t * 1.75) * 18
        p.put(Math.round(x), Math.round(y), tone('bamboo', 3))
        // Leaves and bells sit at k = 3, 7, 11, 15 and 19, so the foot stays bare and the last
        // pair is at the tip.
        if (k % 4 === 3) {
          for (const a of [-0.5, 0.6])
            leaf(p, {
              x,
              y,
              len: 7,
              angle: -Math.PI / 2 + side * (0.7 + a),
              half: 1.5,
              ramp: 'leaf',
              s: s + t,
              droop: 0.3,
            })
          // The green pixel is the lower right corner of the cream bell, so it must be put after
          // the rectangle.
          p.rect(Math.round(x), Math.round(y) + 2, 2, 3, tone('cream', 5)).put(
            Math.round(x) + 1,
            Math.round(y) + 4,
            tone('sprout', 4),
          )
        }
      }
    tuftFoot(p, 12, 25, 4, 'leaf', 3)
    return p.rim(0.66, 0.92)
  },
  /** It climbs over a dead branch; white flowers turn yellow. */
  n_honeysuckle_s: () => {
    const p = bush(
      28,
      28,
      [
        [8, 19, 7],
        [20, 18, 7],
        [14, 11, 8, -2],
        [14, 21, 7, 4],
      ],
      { ramp: 'leaf', seed: 724 },
    )
    for (const [x, y, r] of [
      [4, 13, 'rice'],
      [10, 6, 'gold'],
      [17, 5, 'rice'],
      [21, 12, 'gold'],
      [12, 14, 'rice'],
      [7, 20, 'gold'],
      [18, 19, 'rice'],
    ] as const)
      stamp(p, x, y, 'a.a/.ab/.b./.c.', { a: tone(r, 5), b: tone(r, 4), c: tone(r, 3) })
    return p
  },
  /** Ribbed leaves flat on the ground and thin brown spikes. */
  n_plantain_s: () => {
    const p = new Picture(22, 24)
    for (const [x, top] of [
      [8, 5],
      [12, 2],
      [15, 7],
    ] as const) {
      for (let y = top; y < 18; y++) p.put(x, y, tone('sprout', 3))
      // The dark column starts a row lower than the spike, which keeps the top right pixel light.
      p.rect(x, top, 2, 7, tone('wood', 4)).rect(x + 1, top + 1, 1, 6, tone('wood', 2))
    }
    // The leaves come after the stalks and share one root at (11, 17), so they hide where the
    // stalks end.
    for (const [angle, len, s] of [
      [-0.35, 10, 2.2],
      [-2.8, 10, 2.8],
      [0.25, 9, 2.4],
      [2.9, 9, 3],
      [-1.1, 9, 2.8],
      [-2.1, 9, 3.2],
      [1.4, 6, 3.6],
    ] as const)
      leaf(p, { x: 11, y: 17, len, angle, half: 2.4, belly: 0.6, droop: 0.15, ramp: 'leaf', s, rib: true })
    return p.rim(0.66, 0.92)
  },
}
/**
 * One letter is one tone, and case matters. Upper case is not always the higher step: C is cream
 * 3, c is cream 4.
 */
const INKS = {
  d: tone('bark', 0),
  b: tone('bark', 2),
  m: tone('bark', 3),
  l: tone('bark', 4),
  c: tone('cream', 4),
  C: tone('cream', 3),
  k: tone('cream', 1),
  o: tone('orange', 3),
  O: tone('orange', 4),
  p: tone('orange', 5),
  q: tone('orange', 2),
  n: tone('orange', 1),
  r: tone('berry', 2),
  R: tone('berry', 3),
  s: tone('berry', 1),
  w: tone('rice', 5),
  v: tone('rice', 3),
  u: tone('rice', 1),
  g: tone('leaf', 2),
  G: tone('leaf', 4),
}
/** Mushrooms stand in small families: a grown one and its young. */
const drawn = (w: number, h: number, rows: string) => {
  const p = new Picture(w, h)
  // Rows are counted by their slashes and set against the bottom edge: 14 rows in a height of 18
  // start at y = 4.
  stamp(p, 0, h - rows.split('/').length, rows, INKS)
  return p
}
const mushrooms = {
  n_shiitake: () =>
    drawn(
      19,
      18,
      '......lllm/....llcmmmbb/...lmmmcmmmbb/..lmcmmmmcmbbd/..mmmmcmmmmbbd/..dbbbbbbbbbdd.lm/...kkCCCCCkk..lmmb/.lm...CCCk...lmcmbd/lmmb..cCCk...mmmbbd/mcmbd.cCCk...dbbbdd/dbbdd.cCCk....CCk/.cCk..cCCk....cCk/.cCk..cCCk...GcCkg/GgCkgGgCCkgGg.gGg.g',
    ),
  n_milkcap: () =>
    drawn(
      18,
      16,
      '...pppOOOo/.pOOooooOOOo/pOooqqqqqoOOoq/OOoqqnnqqooOoq/.qooooooooooqn..pO/..nqoqoqoqqn..pOOoq/...nqqoqqqn..pOqqoq/.....OoqG....noooqn/.....OoqgG....nqqn/..G..Ooq.g.G...Oq/.gG..Oooq.gGg..OqG/..gGgooqqgGg.gGgqg',
    ),
  n_toadstool: () =>
    drawn(
      17,
      18,
      '....RRRRr/...RwwRRRrr/..RRwwRRwRrs/.RRRRRRRRRrrs/.RwRRwwRRRwrs/RRRRRwwRRrrrrs/srrrrrrrrrrrss/..uvvwwwvvuu..RRr/....wvvvu...RwRrs/....wwvvu...Rrwrs/...vwwwvvu..srrss/....wwvu.....wvu/....wwvu.....wvu/.G..wwvu..G..wvuG/.gG.wwvvu.gGgwvugG/..gGwwvvugGg.gGgGg',
    ),
}

/** Fallen long ago: the bark comes off, moss and young mushrooms settle. */
function fallenLog(): Picture {
  const s = new Solid(60, 30),
    b = {
      ramp: 'bark' as const,
      // Multiplying y by 4 squeezes the noise into streaks along the log. A dark streak wins where
      // both would apply.
      texture: (x: number, y: number) =>
        noise(x, y * 4, 11, 730) > 0.62 ? -1 : noise(x, y * 4, 9, 731) > 0.7 ? 0.8 : 0,
    }
  s.limb([10, 18, 0], [51, 16, 0], 9, 7.4, b)
  s.nextPart().limb([36, 12, 6], [42, 3, 7], 2.4, 1.6, b)
  const p = s.render()
  // Moss needs the rendered log, since it settles only on pixels already there. Downward it gets
  // rarer and darker: from y = 7 to 16 the threshold climbs from 0.5 to about 0.82 and the tone
  // falls from 4.4 to about 1.3.
  for (let x = 13; x < 50; x++)
    for (let y = 7; y < 17; y++)
      if (p.has(x, y) && noise(x, y * 1.4, 8, 732) > 0.5 + (y - 7) * 0.035)
        p.put(x, y, tone('leaf', 4.4 - (y - 7) * 0.34))
  logEnd(p, 9, 18, 7.6)
  for (const [x, y] of [
    [26, 19],
    [31, 21],
    [45, 17],
  ] as const) {
    disc(p, x, y, 3.2, 1.7, 'straw', (u, v) => 4.6 - u - v)
    p.rect(x - 2, y + 2, 4, 1, tone('bark', 0))
  }
  growth(p, 2, 57, 28, 733, 0.5)
  return p
}
/** A bush cut close to the ground. */
function stubble(): Picture {
  const p = new Picture(23, 18)
  for (const [x, y, n] of [
    [4, 15, 6],
    [8, 16, 9],
    [12, 16, 7],
    [15, 15, 10],
    [18, 14, 5],
    [10, 13, 8],
  ] as const) {
    p.rect(x, y - n, 3, n, tone('bark', 2)).rect(x, y - n, 1, n, tone('bark', 4))
    // The pale cut overlaps the stem's top row: for y = 16 and n = 9 the stem fills rows 7 to 15,
    // the cut rows 6 and 7.
    p.rect(x, y - n - 1, 3, 2, tone('straw', 4))
  }
  // The rim comes before the new leaves and the growth, so it does not touch them.
  p.rim(0.6, 0.9)
  for (const [x, angle] of [
    [5, -2.4],
    [17, -0.8],
    [11, -1.9],
  ] as const)
    leaf(p, { x, y: 15, len: 6, angle, half: 1.5, ramp: 'leaf', s: 3.6 })
  growth(p, 2, 21, 17, 735, 0.5)
  return p
}
/** Paper in bands around a dark door; left alone it hangs torn. */
function nest(w: number, h: number, empty: boolean): Picture {
  const p = new Picture(w, h),
    c = w / 2
  for (let y = 3; y < h - 1; y++)
    for (let x = 0; x < w; x++) {
      // v goes down the nest, u across it from -1 to 1. The half width starts at about a third, is
      // widest around the middle, and is rounded off below v = 0.55. The floor of 1 keeps the
      // division sound.
      const v = (y - 3) / (h - 4),
        half =
          (c - 1.5) *
          Math.sin(Math.min(1, v * 1.25 + 0.22) * 1.57) *
          (v > 0.55 ? Math.sqrt(Math.max(0, 1 - ((v - 0.55) / 0.47) ** 2)) : 1),
        u = (x + 0.5 - c) / Math.max(1, half)
      // Halving x gives two neighbouring columns the same cut, so the torn edge hangs in strips.
      if (Math.abs(u) > 1 || (empty && v > 0.66 + hash(x >> 1, 2, 740) * 0.3)) continue
      // The cosine shifts the six-row pattern by 3 rows in the middle and by none at the sides, so
      // the bands arch upward.
      const band = (y + Math.round(Math.cos(u * 1.5) * 3) + 40) % 6,
        light = u < -0.5 ? 0.7 : u < 0.2 ? 0.3 : u < 0.65 ? -0.6 : -1.5
      p.put(
        x,
        y,
        tone(
          empty ? 'bark' : 'straw',
          (empty ? 3.2 : 3) + light + (band < 1 ? -1.3 : band < 3 ? 0.6 : 0) - v * 0.5,
        ),
      )
    }
  disc(p, c - 1, h * 0.66, empty ? 3.6 : 3, empty ? 3.4 : 2.6, 'dark', (_, v) => (v > 0.6 ? 2 : 0))
  p.rim(0.58, 0.86)
  // it hangs out of the leaves
  for (let k = 0; k < w; k++) {
    // One leaf per pixel of width keeps both nest sizes equally covered. Leaves grow longer toward
    // the sides, by up to nearly 3 pixels.
    const x = 2 + hash(k, 1, 741) * (w - 4),
      edge = Math.abs(x / w - 0.5) * 2
    leaf(p, {
      ...{ x, y: 1 + hash(k, 2, 741) * 3, len: 2.5 + hash(k, 3, 741) * 2.5 + edge * 3, half: 1.3 },
      ...{
        ramp: 'leaf' as const,
        s: 1.4 + hash(k, 4, 741) * 2,
        angle: Math.PI * (0.25 + hash(k, 5, 741) * 0.5),
      },
    })
  }
  // Hornets come last, over paper and leaves. An odd width makes c a half, hence the rounding
  // below.
  if (!empty)
    for (const [x, y] of [
      [4, 8],
      [w - 7, 14],
      [c + 3, h - 9],
      [c - 8, h - 7],
    ] as const)
      stamp(p, Math.round(x), Math.round(y), 'w.w/kyk', {
        w: tone('rice', 5),
        k: tone('dark', 0),
        y: tone('gold', 3),
      })
  return p
}

export default job('undergrowth', () =>
  spriteOutputs('v116/spr', {
    ...Object.fromEntries(Object.entries({ ...herbs, ...mushrooms }).map(([key, paint]) => [key, paint()])),
    n_shrub_stump: stubble(),
    n_fallen_log: fallenLog(),
    n_hornet_nest: nest(33, 34, false),
    n_hornet_nest_empty: nest(25, 28, true),
    n_rock_mt_small_a: rock(37, 22, 905, 0.25, 1.1),
    n_rock_mt_small_b: rock(35, 26, 961, 0.2, 1.05),
    n_rock_mt_big_a: rock(50, 38, 996, 0.35, 1.05),
    n_moss_rock: rock(40, 28, 1026, 1.1, 1.1),
  }),
)
