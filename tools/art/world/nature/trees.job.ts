/*
 * Paints trees as two pictures of equal size, a body of wood and a top of foliage, returned as
 * separate layers. Those with a trunk share a path: limbs are gathered in a Solid, rendered and
 * shaded, then leaf lobes are filled by crown(), with dots or hanging curtains added on some.
 * Bamboo is put pixel by pixel instead, from one seeded generator. The order of painting decides
 * what lies in front.
 */
import { job, spriteOutputs } from '../../kit/job'
import { type Lobe, bark, crown, dots, masses, shadeUnder } from '../../kit/foliage'
import { hash, rng } from '../../kit/noise'
import { Picture, tone } from '../../kit/picture'
import { Solid } from '../../kit/solid'
import type { Layers } from '../../kit/sprite'

function treeBig(seed = 5): Layers {
  const w = 176,
    h = 208,
    s = new Solid(w, h),
    b = bark(3)
  s.limb([88, 198, 0], [86, 168, 0], 13, 9.5, b).limb([86, 168, 0], [90, 110, 0], 9.5, 8, b)
  s.limb([88, 194, 0], [70, 203, 3], 7, 2.5, b)
    .limb([89, 194, 0], [108, 202, 3], 7, 2.5, b)
    .limb([88, 195, 4], [92, 205, 5], 7, 3, b)
  s.nextPart().limb([87, 150, 2], [58, 118, 0], 5.5, 3.5, b).limb([88, 146, 2], [124, 112, 0], 5.5, 3.5, b)
  const body = s.render()
  shadeUnder(body, 128, 168)
  const top = crown(new Picture(w, h), masses(88, 78, 85, 75, 31, 12, seed), { ramp: 'leaf', seed: 11 })
  return { body, top }
}
function treeOsm(seed = 8): Layers {
  const w = 132,
    h = 156,
    s = new Solid(w, h),
    b = bark(13)
  s.limb([66, 148, 0], [62, 118, 0], 8, 6, b)
    .limb([62, 122, 0], [46, 96, 0], 5, 3.5, b)
    .limb([63, 122, 0], [84, 94, 0], 5, 3.5, b)
    .limb([66, 147, 0], [54, 152, 2], 4, 2, b)
    .limb([66, 147, 0], [78, 152, 2], 4, 2, b)
  const body = s.render()
  shadeUnder(body, 104, 130)
  const top = crown(new Picture(w, h), masses(66, 62, 62, 58, 25, 11, seed), {
    ramp: 'osm',
    seed: 21,
    gap: 2.8,
  })
  dots(top, 'orange', 31, 0.34, '32/2.')
  return { body, top }
}
function treePeach(): Layers {
  const w = 128,
    h = 136,
    s = new Solid(w, h),
    b = bark(23, 'dark')
  s.limb([64, 128, 0], [58, 104, 0], 7, 5.5, b)
    .limb([58, 104, 0], [70, 82, 0], 5.5, 4, b)
    .limb([59, 106, 0], [34, 80, 0], 4.5, 2.5, b)
    .limb([66, 90, 0], [96, 70, 0], 4, 2, b)
    .limb([64, 127, 0], [74, 132, 2], 4, 2, b)
    .limb([63, 127, 0], [53, 132, 2], 4, 2, b)
  const body = s.render()
  shadeUnder(body, 86, 108)
  // The depths sit in a parallel list read by index, so it must stay as long as the list of lobes;
  // the ! hides a gap from the compiler.
  const m: Lobe[] = [
    [34, 62, 30],
    [94, 54, 31],
    [64, 34, 32],
    [46, 44, 25],
    [84, 38, 24],
    [66, 62, 27],
    [22, 74, 15],
    [108, 68, 16],
    [80, 72, 17],
  ].map(([x, y, r], i) => ({ x: x!, y: y!, rx: r!, ry: r! * 0.8, z: [0, 2, 0, 7, 8, 12, 3, 3, 12][i]! }))
  const top = crown(new Picture(w, h), m, {
    ramp: 'blossom',
    seed: 33,
    gap: 2.6,
    leaves: ['.+./+0+/.0.', '+0/00', '.+/+0/.0', '+0./.0-'],
  })
  dots(top, 'leaf', 41, 0.16, '3./23')
  return { body, top }
}
/** Bamboo: jointed culms that lean out, and drooping leaf sprays in three depths. */
const bamboo = (kind: number) => clump(104, 160, [9, 7, 11][kind]!, 96, 38, 50 + kind)
/** A few culms at the edge of a grove. */
const bambooSlim = (kind: number) => clump(72, 128, [4, 5][kind]!, 82, 22, 66 + kind * 3)
function clump(w: number, h: number, n: number, least: number, more: number, seed: number): Layers {
  // One generator runs through culms, tips, sprays and the strokes at the foot, so an added or
  // dropped draw changes what is painted after it.
  const body = new Picture(w, h),
    top = new Picture(w, h),
    R = rng(seed),
    cx = w / 2,
    ground = h - 18,
    tips: [number, number, number][] = []
  // Outer culms stand further out and lean further the same way: for 9 culms in a width of 104 the
  // last is offset about 20 and leans about 19 before jitter. Sorting by y paints the lower,
  // nearer ones over the rest.
  const culms = Array.from({ length: n }, (_, i) => ({
    x: cx + (i - (n - 1) / 2) * ((w * 0.44) / n) + R() * 4 - 2,
    y: ground + R() * 12,
    lean: ((i - (n - 1) / 2) / n) * w * 0.42 + R() * 10 - 5,
    tall: least + R() * more,
    t: R(),
  })).sort((a, b) => a.y - b.y)
  for (const c of culms) {
    for (let k = 0; k < c.tall; k++) {
      // Squaring u keeps the foot straight and bends the top: halfway up, a quarter of the lean is
      // reached. Joints recur every 14 pixels, a bright row under a dark one.
      const u = k / c.tall,
        x = Math.round(c.x + c.lean * u * u),
        y = Math.round(c.y - k),
        th = u < 0.55 ? 4 : u < 0.85 ? 3 : 2,
        joint = (k + Math.floor(c.t * 14)) % 14
      for (let q = 0; q < th; q++)
        body.put(
          x + q,
          y,
          tone(
            'bamboo',
            (joint === 0 ? 5 : joint === 1 ? 1.2 : 3.6) +
              c.t * 0.7 -
              (q === th - 1 ? 2 : q === 0 ? 0.3 : 0) -
              (u > 0.5 ? 1 : 0),
          ),
        )
    }
    for (let k = 0; k < 6; k++) {
      const u = 0.42 + k * 0.116
      tips.push([c.x + c.lean * u * u + R() * 26 - 13, c.y - c.tall * u + R() * 8, R()])
    }
    tips.push([c.x + c.lean, c.y - c.tall, 0.8])
  }
  body.rim(0.6, 0.85)
  // sprays: a fan of long leaves hanging from a point, far and dark ones first
  const sprays = tips
    .flatMap(([x, y, t]) =>
      Array.from({ length: 3 }, () => ({
        x: x + R() * 20 - 10,
        y: y + R() * 16 - 8,
        t: t * 0.5 + R() * 0.5,
      })),
    )
    .sort((a, b) => a.t - b.t)
  for (const q of sprays) {
    // Leaves are shorter than 12, so a margin of 13 keeps them inside the sides. Nearer sprays are
    // lighter, as are those to the left and higher up.
    const x0 = Math.min(w - 13, Math.max(13, q.x)),
      y0 = Math.max(3, q.y),
      s = 0.5 + q.t * 4.2 + (cx - x0) / 50 + (h * 0.38 - y0) / 80
    for (let i = 0; i < 6; i++) {
      // The fan opens from right, through straight down, to left, since y grows downward and a
      // runs from 0.15 to 3 before jitter.
      const a = 0.15 + (i / 5) * 2.85 + R() * 0.3,
        len = 7 + R() * 5
      for (let k = 0; k < len; k++) {
        const u = k / len,
          x = Math.round(x0 + Math.cos(a) * k),
          y = Math.round(y0 + Math.sin(a) * k * 0.62 + u * u * 3)
        top.put(x, y, tone('bamboo', s + (i < 3 ? -0.6 : 0.3) + (u < 0.3 ? -0.5 : 0.3)))
        // A darker second pixel thickens the middle of the leaf, leaving base and tip thin.
        if (u > 0.15 && u < 0.72) top.put(x, y + 1, tone('bamboo', s - 1))
      }
    }
  }
  top.rim(0.7, 0.95)
  for (let i = 0; i < 9; i++) {
    const x = w * 0.22 + R() * w * 0.56,
      y = ground + 4 + R() * 8
    for (let k = 0; k < 5; k++)
      body.put(x + k * (i % 2 ? 1 : -1), y - 5 + k, tone('bamboo', 2 + hash(i, k) * 2))
  }
  return { body, top }
}

/** Long curtains of leaves from a low dome, moved a little by the wind. */
function willow(): Layers {
  const w = 144,
    h = 168,
    s = new Solid(w, h),
    b = bark(33)
  s.limb([72, 158, 0], [66, 118, 0], 10, 7.5, b)
    .limb([66, 120, 0], [46, 78, 0], 6, 4, b)
    .limb([67, 120, 0], [94, 72, 0], 6, 4, b)
    .limb([66, 112, 0], [70, 66, 0], 5.5, 4, b)
    .limb([72, 157, 2], [57, 163, 3], 5, 2, b)
    .limb([73, 157, 2], [89, 163, 3], 5, 2, b)
  const body = s.render()
  shadeUnder(body, 92, 124)
  const top = crown(new Picture(w, h), masses(72, 44, 58, 36, 20, 10, 35), {
    ramp: 'tea',
    seed: 36,
    gap: 2.6,
    mass: 0.5,
  })
  // each curtain is broad where it leaves the dome and ends in a few tips; far ones first
  const R = rng(37),
    curtains = Array.from({ length: 26 }, (_, i) => {
      // Steps of 0.618 spread the curtains without clumping: the first values of a are -1, 0.236
      // and -0.528. a stays within -1 to 1, as the square root below requires.
      const a = ((i * 0.618) % 1) * 2 - 1,
        depth = i / 25
      return {
        a,
        depth,
        x: 72 + a * 60,
        y: 50 - Math.sqrt(1 - a * a) * 24 * (1 - depth * 0.7) + depth * 10,
        len: 52 + R() * 30 - Math.abs(a) * 8,
        half: 5 + R() * 7,
      }
    })
  for (const { a, depth, x, y, len, half } of curtains)
    for (let q = -half; q <= half; q++) {
      // u0 nears -1 and 1 at the sides, where strands start about 7 lower and reach some 55% of
      // the length, so the curtain is longest in its middle.
      const u0 = q / half,
        long = len * (1 - u0 * u0 * 0.45) * (0.82 + R() * 0.26),
        start = y + u0 * u0 * 7,
        phase = Math.floor(R() * 7)
      // The limit of 148 stops strands above the trunk's foot at 158.
      for (let k = 0; k < long && start + k < 148; k++) {
        const u = k / len,
          X = Math.round(x + q * (1 - u * 0.42) + a * 5 * u * u),
          s0 = 1.6 + depth * 1.7 - a * 0.6 - u0 * 0.8 - u * 0.9 + Math.max(0, 0.3 - u) * 4.5
        // Light repeats every 7 pixels: three brighter, three plain, one dark, shifted per strand
        // by phase.
        top.put(
          X,
          Math.round(start + k),
          tone('tea', s0 + ((k + phase) % 7 < 3 ? 0.7 : (k + phase) % 7 > 5 ? -0.9 : 0)),
        )
      }
    }
  return { body, top: top.rim(0.74, 0.95) }
}

export default job('trees', () => ({
  ...spriteOutputs('tiles/nature', {
    tree_big: treeBig(),
    tree_osm: treeOsm(),
    tree_peach: treePeach(),
    bamboo0: bamboo(0),
    bamboo1: bamboo(1),
    bamboo2: bamboo(2),
  }),
  ...spriteOutputs('tiles/village', { willow: willow() }),
  ...spriteOutputs('tiles/v110', { n_bamboo0: bambooSlim(0), n_bamboo1: bambooSlim(1) }),
}))
