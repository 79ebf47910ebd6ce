/*
 * Paints the trees and the bamboo as sprites in two layers, the stems in body and the leaves in
 * top. The three trees share one path: limbs are added to a Solid and rendered, the trunk is
 * darkened where the crown hangs over it, and lobes are then turned into foliage. Bamboo skips the
 * solid and sets its pixels itself, first the culms and then the sprays that hang from points
 * collected along them. Fixed seeds drive the variation, so the numbers passed as seeds are part
 * of the look.
 */
import { type Lobe, crown, dots, masses } from './foliage'
import { hash, noise, rng } from '../kit/noise'
import type { RampName } from '../kit/palette'
import { Picture, tone } from '../kit/picture'
import { Solid } from '../kit/solid'
import type { Sprite } from '../kit/sprite'

const bark = (seed: number, ramp: RampName = 'bark') => ({
  ramp,
  bias: 0.1,
  // Stretching x by 4.2 makes the noise change faster across the trunk than along it, which draws
  // furrows that run upward. The second noise adds lighter streaks where there is no furrow.
  texture: (x: number, y: number) =>
    noise(x * 4.2, y, 11, seed) > 0.6 ? -1 : noise(x * 4.2, y, 9, seed + 1) > 0.7 ? 0.8 : 0,
})

/**
 * seed moves the lobes of the crown; bark and leaf pattern keep their own fixed seeds.
 */
export function treeBig(seed = 5): Sprite {
  const w = 176,
    h = 208,
    s = new Solid(w, h),
    b = bark(3)
  // The second limb starts at the point and radius where the first ends, 9.5 at (86, 168), so the
  // trunk shows no step.
  s.limb([88, 198, 0], [86, 168, 0], 13, 9.5, b).limb([86, 168, 0], [90, 110, 0], 9.5, 8, b)
  s.limb([88, 194, 0], [70, 203, 3], 7, 2.5, b)
    .limb([89, 194, 0], [108, 202, 3], 7, 2.5, b)
    .limb([88, 195, 4], [92, 205, 5], 7, 3, b)
  s.nextPart().limb([87, 150, 2], [58, 118, 0], 5.5, 3.5, b).limb([88, 146, 2], [124, 112, 0], 5.5, 3.5, b)
  const body = s.render()
  shadeUnder(body, 128, 168)
  const top = crown(new Picture(w, h), masses(88, 78, 85, 75, 31, 12, seed), { ramp: 'leaf', seed: 11 })
  return { w, h, foot: [88, 202], body, top, base: [-20, -8, 20, 2] }
}
export function treeOsm(seed = 8): Sprite {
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
  // The blossoms go over the finished crown; painted earlier they would be lost under its leaves.
  dots(top, 'orange', 31, 0.34, '32/2.')
  return { w, h, foot: [66, 150], body, top, base: [-13, -6, 13, 2] }
}
export function treePeach(): Sprite {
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
  // Lobes placed by hand as x, y and radius, with the depths in a second list matched by index.
  // The first becomes rx 30, ry 24, z 0. A lobe added here needs its depth there too, or its z is
  // undefined.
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
  return { w, h, foot: [64, 130], body, top, base: [-12, -5, 12, 2] }
}
/** The light under a crown: the upper trunk lies in its shade. */
function shadeUnder(p: Picture, y0: number, y1: number) {
  // Above y0 everything is darkened; from there to y1 the noise lets go bit by bit. With 128 and
  // 168, row 138 is dark where the noise exceeds 0.25 and row 158 only above 0.75, so the shade
  // ends raggedly.
  for (let y = 0; y < y1; y++)
    for (let x = 0; x < p.w; x++) if (y < y0 || noise(x, y, 9, 4) * (y1 - y0) > y - y0) p.mul(x, y, 0.66)
}

/** Bamboo: jointed culms that lean out, and drooping leaf sprays in three depths. */
export function bamboo(kind: number): Sprite {
  // kind has to be 0, 1 or 2, as it picks the number of culms. All chance comes from the one
  // generator R, so adding or moving a call to it changes everything drawn afterwards.
  const w = 104,
    h = 160,
    body = new Picture(w, h),
    top = new Picture(w, h),
    R = rng(50 + kind),
    n = [9, 7, 11][kind]!,
    tips: [number, number, number][] = []
  // Counting from the middle spreads the culms and leans them outward: with nine, the first stands
  // near x = 31.6 and leans about 20 px left. Sorting by y puts the nearer ones over the farther.
  const culms = Array.from({ length: n }, (_, i) => ({
    x: 52 + (i - (n - 1) / 2) * (46 / n) + R() * 4 - 2,
    y: 142 + R() * 12,
    lean: ((i - (n - 1) / 2) / n) * 44 + R() * 10 - 5,
    tall: 96 + R() * 38,
    t: R(),
  })).sort((a, b) => a.y - b.y)
  for (const c of culms) {
    for (let k = 0; k < c.tall; k++) {
      // Squaring u keeps the foot upright and bends the tip: halfway up, a culm has moved by a
      // quarter of its lean. Joints come every 14 rows, shifted per culm so that they don't line
      // up.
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
    // Six points from 42% of the height to the very tip, scattered about the same curve that the
    // culm follows.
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
    // A leaf is at most 12 px long, so holding x0 13 px from either side keeps the fan inside the
    // picture. Sprays grow lighter towards the front, the left and the top.
    const x0 = Math.min(w - 13, Math.max(13, q.x)),
      y0 = Math.max(3, q.y),
      s = 0.5 + q.t * 4.2 + (52 - x0) / 50 + (60 - y0) / 80
    for (let i = 0; i < 6; i++) {
      // Six leaves fan out over roughly half a turn, from right through down to left; the u * u
      // term makes their ends droop.
      const a = 0.15 + (i / 5) * 2.85 + R() * 0.3,
        len = 7 + R() * 5
      for (let k = 0; k < len; k++) {
        const u = k / len,
          x = Math.round(x0 + Math.cos(a) * k),
          y = Math.round(y0 + Math.sin(a) * k * 0.62 + u * u * 3)
        top.put(x, y, tone('bamboo', s + (i < 3 ? -0.6 : 0.3) + (u < 0.3 ? -0.5 : 0.3)))
        if (u > 0.15 && u < 0.72) top.put(x, y + 1, tone('bamboo', s - 1))
      }
    }
  }
  top.rim(0.7, 0.95)
  // Short slanted strokes at the foot, in turn to the right and to the left. They come after the
  // rim pass on body and keep their plain tones.
  for (let i = 0; i < 9; i++) {
    const x = 22 + R() * 58,
      y = 146 + R() * 8
    for (let k = 0; k < 5; k++)
      body.put(x + k * (i % 2 ? 1 : -1), y - 5 + k, tone('bamboo', 2 + hash(i, k) * 2))
  }
  return { w, h, foot: [52, 153], body, top, base: [-26, -9, 26, 2] }
}
