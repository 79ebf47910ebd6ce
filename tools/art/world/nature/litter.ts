/** What lies and grows wild in the yard: weeds, stones, fallen wood. */
import { disc } from '../../kit/joinery'
import { bowFoot, leaf, tuftFoot } from '../../kit/leaves'
import { hash, noise, rng } from '../../kit/noise'
import type { RampName } from '../../kit/palette'
import { Picture, stamp, tone } from '../../kit/picture'
import { Solid } from '../../kit/solid'

/**
 * Angles are radians and y grows downward, so a negative quarter turn points up the picture.
 */
const UP = -Math.PI / 2

/** Long grass that arches outward on all sides. */
function grass(
  p: Picture,
  cx: number,
  y: number,
  n: number,
  tall: number,
  spread: number,
  ramp: RampName,
  seed: number,
) {
  const R = rng(seed)
  // t runs from -1 at the left to 1 at the right before jitter, so n must be at least 2 or the
  // division yields NaN. Odd blades form the shorter front row. Sorting puts back blades first
  // and, within a row, outer before inner, so the middle overlaps the sides.
  const blades = Array.from({ length: n }, (_, i) => {
    const t = (i / (n - 1)) * 2 - 1,
      front = i % 2
    return {
      t: t + (R() - 0.5) * 0.12,
      front,
      len: tall * (front ? 0.68 : 1) * (1 - Math.abs(t) * 0.22) + R() * 3,
    }
  }).sort((a, b) => a.front - b.front || Math.abs(b.t) - Math.abs(a.t))
  for (const { t, front, len } of blades)
    leaf(p, {
      x: cx + t * spread * 0.32,
      y: y - (front ? 0 : 2),
      len,
      angle: UP + t * 1.02,
      half: 1.25,
      belly: 0.35,
      droop: 0.12 + Math.abs(t) * 0.42,
      ramp,
      s: front ? 3.4 - t * 0.5 : 2 - t * 0.4,
    })
}
export function weed(kind: number): Picture {
  const p = new Picture(32, 30)
  if (kind === 0) {
    tuftFoot(p, 16, 28, 8, 'leaf')
    grass(p, 16, 27, 15, 24, 15, 'leaf', 91)
  } else if (kind === 1) {
    // dock: upright broad leaves around a rusty seed spike
    for (let k = 0; k < 24; k++) p.put(17 + (k > 12 ? 1 : 0), 26 - k, tone('bamboo', 2))
    // The middle column is solid; the sides appear at k = 2, 4, 6 and 8, where k + q is odd for
    // both, giving a knobbly spike.
    for (let k = 0; k < 12; k++)
      for (let q = -1; q < 2; q++)
        if (q === 0 || (k > 0 && k < 10 && (k + q) & 1))
          p.put(18 + q, 2 + k, tone('autumn', 2.4 - q * 0.9 + (k & 1)))
    for (const [a, len, s] of [
      [-1.05, 17, 1.7],
      [-2, 18, 2.3],
      [-0.45, 13, 2],
      [-2.62, 14, 2.9],
      [-1.5, 12, 3.2],
    ] as const)
      leaf(p, {
        x: 16 + Math.cos(a) * 1.5,
        y: 27,
        len,
        angle: a,
        half: 2.3,
        belly: 0.62,
        droop: 0.1,
        ramp: 'tea',
        s,
        rib: true,
      })
    tuftFoot(p, 16, 28, 5, 'tea', 2)
  } else {
    // dandelions over saw-edged leaves
    for (const [x, y] of [
      [9, 9],
      [17, 4],
      [24, 11],
    ] as const)
      for (let k = 0; k < 26 - y; k++)
        p.put(Math.round(x + ((16 - x) * k) / (26 - y)), y + k, tone('bamboo', 3.6 - k / 14))
    tuftFoot(p, 16, 28, 8, 'leaf')
    for (const [a, len, s] of [
      [-0.2, 13, 2],
      [-2.95, 13, 2.7],
      [-0.8, 14, 2.3],
      [-2.35, 14, 3.1],
      [-1.5, 12, 3],
    ] as const)
      leaf(p, {
        x: 16,
        y: 26,
        len,
        angle: a,
        half: 2.4,
        belly: 0.7,
        droop: 0.3,
        ramp: 'bamboo',
        s,
        rib: true,
      })
    // stamp takes the upper left corner, hence two less than the stalk tops in both x and y; the
    // heads come last to cover those tops.
    for (const [x, y] of [
      [7, 7],
      [15, 2],
      [22, 9],
    ] as const)
      stamp(p, x, y, '.65./6554/5443/.32.', {
        6: tone('orange', 6),
        5: tone('orange', 5),
        4: tone('orange', 4),
        3: tone('orange', 3),
        2: tone('orange', 2),
      })
  }
  bowFoot(p, 16, 28, 16, 6)
  return p.rim(0.66, 0.92)
}
/** A thicket as high as the cat's chest, gone to seed. */
export function weedBig(): Picture {
  const p = new Picture(48, 40)
  tuftFoot(p, 24, 38, 16, 'leaf', 6)
  grass(p, 14, 36, 13, 26, 16, 'leaf', 95)
  grass(p, 34, 36, 13, 27, 16, 'leaf', 96)
  for (const [x, y, dx] of [
    [17, 3, -4],
    [25, 1, 1],
    [33, 4, 5],
  ] as const) {
    // The stalk starts at x + dx and closes in on x as it descends: with x 17 and dx -4 it goes
    // from 13 through 15 at k = 15 to 17.
    for (let k = 0; k < 30; k++) p.put(Math.round(x + dx - (dx * k) / 30), y + k, tone('straw', 3.5 - k / 16))
    for (let k = 0; k < 10; k++)
      for (let q = -1; q < 2; q++)
        if (k > 0 || q === 0)
          p.put(Math.round(x + dx - (dx * k) / 30) + q, y + k, tone('straw', 4.4 - q - (k & 1)))
  }
  grass(p, 24, 37, 15, 25, 20, 'leaf', 97)
  bowFoot(p, 24, 38, 24, 9)
  return p.rim(0.66, 0.92)
}

/** A stone with planes instead of a ball: the light is snapped to a few directions, moss sits on the lower left. */
export function rock(w: number, h: number, seed: number, moss = 0.5, flat = 1): Picture {
  // Lump 0 is the big central one and takes no random draws; the others scatter round it. flat
  // multiplies the height radius, so a value above 1 makes the lumps taller.
  const p = new Picture(w, h),
    cx = w / 2,
    cy = h * 0.56,
    R = rng(seed),
    lumps = Array.from({ length: w > 40 ? 5 : 3 }, (_, i) => ({
      x: cx + (i ? (R() - 0.5) * w * 0.44 : 0),
      y: cy + (i ? (R() * 0.42 - 0.12) * h : -h * 0.05),
      rx: w * (i ? 0.2 + R() * 0.1 : 0.38),
      ry: h * (i ? 0.2 + R() * 0.1 : 0.36) * flat,
    }))
  // Sixteen facet directions, at 0.2 to 1.1 from the centre of a lump's own coordinates. Pixels
  // nearest the same one share its light, which makes the flat planes.
  const cuts = Array.from({ length: 16 }, () => {
    const a = R() * 6.28,
      t = 0.2 + R() * 0.9
    return [Math.cos(a) * t, Math.sin(a) * t] as const
  })
  for (let y = 0; y < h; y++)
    for (let x = 0; x < w; x++) {
      let best = 0,
        n = [0, 0]
      for (const l of lumps) {
        // Mixing the square and round distances gives a blunt, boxy outline: along an axis the
        // edge falls at about 0.93 of the radius, on the diagonal at about 0.75 in both u and v,
        // against 0.71 for a circle.
        const u = (x + 0.5 - l.x) / l.rx,
          v = (y + 0.5 - l.y) / l.ry,
          m = Math.max(Math.abs(u), Math.abs(v)) * 0.45 + Math.hypot(u, v) * 0.62,
          q = 1 - m
        // Keeps the lump in which this pixel lies deepest; best stays 0 outside them all and the
        // pixel is skipped.
        if (q > best) {
          best = q
          n = [u, v]
        }
      }
      if (best <= 0) continue
      let cut = cuts[0]!,
        near = 9
      for (const c of cuts) {
        const d = (c[0] - n[0]!) ** 2 + (c[1] - n[1]!) ** 2
        if (d < near) {
          near = d
          cut = c
        }
      }
      // Light comes from above and a little from the left: a cut of (-0.5, -0.5) gives about 5.0,
      // the opposite one about 1.2, before the noise.
      let s = 3.1 + (-cut[0] * 0.9 - cut[1] * 1.35) * 1.7 + (noise(x, y, 6, seed) > 0.8 ? -0.7 : 0)
      if (y > h * 0.78) s -= 1
      // The chance of moss grows downward and to the left. On the 36 by 30 rock with moss 0.75, y
      // 24 has a limit of 0.74 at x 9 but 0.35 at x 27.
      const green = noise(x, y, 9, seed + 3) < moss * (y / h) * (1.2 - x / w) * 1.3
      p.put(x, y, tone(green ? 'leaf' : 'stone', green ? s * 0.8 + 0.6 : s))
    }
  return p.rim(0.55, 0.85)
}
/** Small stones close together: each one light plane on top, one mid, one dark. */
export function pebbles(
  list: readonly (readonly [x: number, y: number, w: number, h: number])[],
  seed: number,
): Picture {
  const p = new Picture(32, 26)
  for (const [i, [x, y, w, h]] of list.entries()) p.blit(rock(w, h, seed + i * 3, 0, 1.06), x, y)
  return p
}

const wood = (seed: number, ramp: RampName = 'wood') => ({
  ramp,
  bias: 0.3,
  // Halving x gives neighbours such as 4 and 5 the same hash, so dark flecks are two pixels wide.
  texture: (x: number, y: number) => (hash(x >> 1, y, seed) > 0.78 ? -0.9 : 0),
})
type Stick = readonly [x0: number, y0: number, x1: number, y1: number, r0: number, r1: number]
/** Fallen branches, laid one over the other, with a sawn or torn end and a few leaves that still hang on. */
export function branches(
  sticks: readonly Stick[],
  leaves: readonly (readonly [number, number, number])[],
  seed: number,
  ramp: RampName = 'wood',
): Picture {
  const s = new Solid(32, 24)
  sticks.forEach(([x0, y0, x1, y1, r0, r1], i) => {
    s.nextPart().limb([x0, y0, i * 4], [x1, y1, i * 4], r0, r1, wood(seed + i, ramp))
  })
  const p = s.render()
  for (const [x0, y0, , , r] of sticks)
    if (r > 2) {
      // the torn end shows pale wood
      p.rect(Math.round(x0) - 1, Math.round(y0) - 1, 2, 3, tone('straw', 4))
      p.put(Math.round(x0) - 1, Math.round(y0) + 1, tone('straw', 2))
    }
  for (const [x, y, angle] of leaves)
    leaf(p, { x, y, len: 6, angle, half: 1.6, ramp: 'leaf', s: 3.6, droop: 0.15 })
  return p
}

/** What is left of a felled tree, roots gripping the ground. */
export function stump(kind: number): Picture {
  const w = 48,
    s = new Solid(w, 48),
    b = {
      ramp: 'bark' as const,
      bias: 0.1,
      // Scaling x by 4.2 makes the noise change faster sideways than downward, so the bark runs in
      // upright streaks.
      texture: (x: number, y: number) =>
        noise(x * 4.2, y, 11, 40 + kind) > 0.6 ? -1 : noise(x * 4.2, y, 9, 41 + kind) > 0.7 ? 0.8 : 0,
    }
  const [tall, r] = kind ? [15, 13] : [20, 12]
  s.limb([24, 36, 0], [24, 38 - tall, 0], r, r - 1.5, b)
  for (const [x, y, q] of kind
    ? [
        [5, 42, 4],
        [42, 43, 4],
        [18, 45, 4.5],
        [33, 45, 4],
      ]
    : [
        [7, 43, 4],
        [41, 41, 4],
        [27, 45, 4.5],
      ])
    s.limb([24 + (x! - 24) * 0.4, 36, 5], [x!, y!, 6], q!, 1.6, b)
  const p = s.render()
  const top = 38 - tall - 2
  // Wipes whatever the limb drew above the cut. This has to precede the discs, which reach up into
  // the cleared rows: for kind 0 rows 0 to 17 go, and the first disc starts near 13.
  for (let y = 0; y < top + 2; y++) for (let x = 0; x < w; x++) p.clear(x, y)
  disc(p, 24, top + 3, r, r * 0.52, 'bark', () => 2)
  disc(p, 24, top + 2.4, r - 1.4, r * 0.52 - 1, 'straw', (u, v) => {
    // The fraction of d marks the growth rings: 2.1 falls in a dark ring, 2.5 in pale wood. The
    // 0.1 moves their centre slightly up.
    const d = Math.hypot(u, v + 0.1) * 4.2
    return d % 1 < 0.3 ? 2.5 : 4.3 - u * 0.5 - (noise(u * 9, v * 9, 4, kind) > 0.75 ? 1 : 0)
  })
  if (kind) {
    for (let k = 0; k < 9; k++) p.put(24 + k, top + 2 + (k >> 2), tone('wood', 1))
    leaf(p, { x: 11, y: 38, len: 11, angle: -2, half: 2.2, ramp: 'leaf', s: 3.4 })
    leaf(p, { x: 11, y: 38, len: 9, angle: -1.2, half: 2, ramp: 'leaf', s: 4 })
  } else
    for (const [x, y] of [
      [33, 30],
      [36, 33],
      [31, 34],
    ] as const) {
      // bracket fungus
      disc(p, x, y, 3, 1.5, 'orange', (u, v) => 4.6 - v - u)
      p.rect(x - 2, y + 1, 5, 1, tone('cream', 3))
    }
  for (let x = 12; x < 37; x++)
    if (noise(x, 2, 4, 60 + kind) > 0.5) {
      const n = 2 + hash(x, kind) * 4
      // Tufts grow up from row 46 and lighten toward the tip: n = 4 gives steps 1.3, 2.05, 2.8 and
      // 3.55.
      for (let k = 0; k < n; k++) p.put(x, 46 - k, tone('leaf', 1.3 + (k / n) * 3))
    }
  return p.rim(0.62, 0.9)
}
/**
 * One letter per colour, case-sensitive; a dot has no entry and leaves the cell empty.
 */
const SHEATHS = {
  d: tone('bark', 1),
  b: tone('wood', 2),
  m: tone('wood', 3),
  l: tone('earth', 4),
  h: tone('straw', 4),
  g: tone('bamboo', 2),
  G: tone('bamboo', 4),
  s: tone('soil', 1),
  S: tone('soil', 3),
  T: tone('soil', 5),
  w: tone('rice', 5),
  v: tone('rice', 3),
}
/** Bamboo shoots in their overlapping sheaths: just breaking ground, ready to dig, and half hidden under winter snow. */
export const shoots = {
  // Leading slashes are empty rows, so six of them put the first painted row at y 6.
  small: () =>
    drawn(
      16,
      16,
      '//////......gG/.....gGg/.....lGb/....lhmbd/....lmmbd/...lhmbmbd/...TSmbbdSs/..TTSSSSSSss/...sSSSSSss',
    ),
  tall: () =>
    drawn(
      16,
      16,
      '.......g/....G.gG/.....GGg.g/.....lGgg/.....lhbd/....lhmbd/....lmmdbd/....lmbhmd/...lhmdlmbd/...lmmbhmbd/...lmbhmmdbd/..lhmdlmmbbd/..lmmbhmmdbd/.TTmbhmmbbdSs/.TTSSSSSSSSss/...sSSSSSss',
    ),
  winter: () =>
    drawn(
      18,
      20,
      '//........G/......G.Gg/.......GGg.g/.......hGgg/......hhlbd/......hllmd/.....hhlmdbd/.....hllbhmd/....hhlmdhlmd/....hllmbhlmbd/....hlmbhllmbd/...hhlmdhllmmbd/..ww.lmbhllmd.wv/.wwwww.bmb..wwwv/.wwwwwwwwwwwwwwv/..vvwwwwwwwwvvv/....vvvvvvvv',
    ),
}
function drawn(w: number, h: number, rows: string) {
  const p = new Picture(w, h)
  stamp(p, 0, 0, rows, SHEATHS)
  return p
}
