/*
 * Paints the small things that grow or lie on the ground and returns each as a sprite with its
 * size, foot point, picture and base. The bushes are lists of round lobes handed to `crown`, the
 * stone is worked out pixel by pixel, weeds are drawn blade by blade, and the twig is rendered
 * from limbs. Chance comes from seeds, so changing a seed or the order of draws changes the shape.
 */
import { type Lobe, crown, dots } from './foliage'
import { hash, noise, rng } from '../kit/noise'
import type { RampName } from '../kit/palette'
import { Picture, tone } from '../kit/picture'
import { Solid } from '../kit/solid'
import type { Sprite } from '../kit/sprite'

/**
 * Each entry is x, y, radius, z; lobes are flattened to 0.82 of their width, so r = 10 gives 8.2
 * px up and down.
 */
const lobes = (...a: [number, number, number, number][]): Lobe[] =>
  a.map(([x, y, r, z]) => ({ x, y, rx: r, ry: r * 0.82, z }))
export function bush(flower: boolean): Sprite {
  const p = crown(
    new Picture(52, 44),
    lobes(
      [14, 27, 12, 0],
      [37, 26, 13, 0],
      [25, 17, 14, -3],
      [26, 29, 13, 5],
      [42, 32, 8, 4],
      [10, 33, 7, 4],
    ),
    { ramp: flower ? 'osm' : 'leaf', seed: flower ? 73 : 71, gap: 2.7, mass: 0.5 },
  )
  if (flower) dots(p, 'blossom', 75, 0.75, '.5./545/.4.')
  return { w: 52, h: 44, foot: [26, 40], body: p, base: [-20, -8, 20, 1] }
}
/** Clipped into a soft loaf: rows of them must read as one hedge with a rhythm. */
export function teaBush(): Sprite {
  const p = crown(
    new Picture(40, 36),
    [
      { x: 20, y: 19, rx: 18, ry: 13, z: 0 },
      { x: 11, y: 20, rx: 9, ry: 9, z: 3 },
      { x: 28, y: 20, rx: 10, ry: 9, z: 3 },
      { x: 20, y: 16, rx: 11, ry: 8, z: 5 },
    ],
    { ramp: 'tea', seed: 81, gap: 2.4, mass: 0.35, rag: 3.5, leaves: ['+0/.0', '0+/0-', '.+/00', '+0/0-'] },
  )
  return { w: 40, h: 36, foot: [20, 32], body: p, base: [-16, -6, 16, 1] }
}
/** A stone with planes instead of a ball: the light is snapped to a few directions, moss sits on the lower left. */
export function rock(w: number, h: number, seed: number, moss = 0.5): Sprite {
  // The first lump is the large one near the centre and the others are scattered around it. All
  // draws share `R`, so one more here would change the cuts below too.
  const p = new Picture(w, h),
    cx = w / 2,
    cy = h * 0.56,
    R = rng(seed),
    lumps = Array.from({ length: w > 40 ? 5 : 3 }, (_, i) => ({
      x: cx + (i ? (R() - 0.5) * w * 0.44 : 0),
      y: cy + (i ? (R() * 0.42 - 0.12) * h : -h * 0.05),
      rx: w * (i ? 0.2 + R() * 0.1 : 0.38),
      ry: h * (i ? 0.2 + R() * 0.1 : 0.36),
    }))
  const cuts = Array.from({ length: 16 }, () => {
    const a = R() * 6.28,
      t = 0.2 + R() * 0.9
    return [Math.cos(a) * t, Math.sin(a) * t, 0.8] as const
  })
  for (let y = 0; y < h; y++)
    for (let x = 0; x < w; x++) {
      let best = 0,
        n = [0, 0]
      // The pixel belongs to the lump where it lies deepest. The distance mixes a box with a
      // circle, which makes the outline squarer than an ellipse; `q` is 1 at the centre and falls
      // to 0 at the edge.
      for (const l of lumps) {
        const u = (x + 0.5 - l.x) / l.rx,
          v = (y + 0.5 - l.y) / l.ry,
          m = Math.max(Math.abs(u), Math.abs(v)) * 0.45 + Math.hypot(u, v) * 0.62,
          q = 1 - m
        if (q > best) {
          best = q
          n = [u, v]
        }
      }
      if (best <= 0) continue
      let k = 0,
        dmin = 9
      // Taking the nearest cut instead of the true slope gives whole areas one light, and so flat
      // faces.
      cuts.forEach((c, i) => {
        const d = (c[0] - n[0]!) ** 2 + (c[1] - n[1]!) ** 2
        if (d < dmin) {
          dmin = d
          k = i
        }
      })
      // Cuts facing up and left are bright: (-0.5, -0.5) gives 1.125 and a step of about 5 before
      // the noise.
      const c = cuts[k]!,
        lit = -c[0] * 0.9 - c[1] * 1.35
      let s = 3.1 + lit * 1.7 + (noise(x, y, 5, seed) > 0.72 ? -0.8 : 0)
      if (y > h * 0.78) s -= 1
      const green = noise(x, y, 9, seed + 3) < moss * (y / h) * (1.2 - x / w) * 1.3
      p.put(x, y, tone(green ? 'leaf' : 'stone', green ? s * 0.8 + 0.6 : s))
    }
  return { w, h, foot: [(w / 2) | 0, h - 3], body: p.rim(0.55, 0.85), base: [-w * 0.4, -h * 0.2, w * 0.4, 0] }
}
/** Weeds: a fan of blades drawn back to front, each with a light side. */
export function weed(kind: number): Sprite {
  const p = new Picture(32, 30),
    R = rng(90 + kind),
    n = [11, 9, 12][kind]!,
    ramp: RampName = (['bamboo', 'grass', 'leaf'] as const)[kind]!
  for (let i = 0; i < n; i++) {
    // `t` runs from -1 for the first blade to 1 for the last: outer blades bend outward and are 6
    // px shorter than a middle one.
    const t = (i / (n - 1)) * 2 - 1,
      bend = t * (9 + R() * 4),
      tall = (kind === 1 ? 12 : 18) + R() * 7 - Math.abs(t) * 6,
      x0 = 16 + t * 4.5
    for (let k = 0; k <= tall; k++) {
      const u = k / tall,
        x = Math.round(x0 + bend * u * u),
        y = 28 - k + Math.round(Math.abs(bend) * 0.28 * u * u * u),
        fat = u < 0.5 ? (kind === 1 ? 4 : 3) : u < 0.82 ? 2 : 1
      for (let q = 0; q < fat; q++)
        p.put(
          x + q - (fat > 2 ? 1 : 0),
          y,
          tone(ramp, 1.9 + u * 1.3 + (q === 0 ? 1.3 : 0) - (i % 3 === 0 ? 0.7 : 0)),
        )
    }
    // Blades 1, 4, 7 and 10 of the third kind carry a flower, set one row above the tip with the
    // same bend and droop.
    if (kind === 2 && i % 3 === 1) {
      const x = Math.round(x0 + bend),
        y = 28 - Math.round(tall) - 1 + Math.round(Math.abs(bend) * 0.28)
      p.put(x, y, tone('orange', 5))
      p.put(x + 1, y, tone('orange', 4))
      p.put(x, y - 1, tone('orange', 6))
      p.put(x - 1, y, tone('orange', 4))
    }
  }
  return { w: 32, h: 30, foot: [16, 29], body: p.rim(0.74, 0.95), base: [-7, -2, 7, 0] }
}
export function twig(): Sprite {
  const s = new Solid(32, 24),
    b = { ramp: 'wood' as const, texture: (x: number, y: number) => (hash(x, y >> 1, 4) > 0.75 ? -0.9 : 0) }
  s.limb([4, 18, 0], [26, 10, 2], 2.4, 1.8, b)
    .nextPart()
    .limb([7, 9, 4], [25, 19, 4], 2.2, 1.8, b)
    .nextPart()
    .limb([16, 14, 6], [20, 6, 5], 1.3, 0.9, b)
  const p = s.render({ outline: true })
  // Painted after rendering, so the leaves get no outline.
  for (const [x, y] of [
    [20, 5],
    [21, 5],
    [21, 4],
    [22, 5],
  ] as const)
    p.put(x, y, tone('leaf', 5))
  return { w: 32, h: 24, foot: [16, 22], body: p, base: [-11, -5, 11, -1] }
}
