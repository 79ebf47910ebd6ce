/*
 * Paints the strip of landscape above the map from back to front. For each pixel a sky band is
 * chosen first, then the three ridge functions are asked in turn, and a nearer range replaces the
 * colour of a farther one. The waterfall, when asked for, goes over the ranges, and the tree
 * crowns come last and leave its columns free. Noise and hash with fixed seeds give the shapes and
 * the shading.
 */
import { clamp, hash, noise, smooth } from '../kit/noise'
import { type RGB, mix, tones } from '../kit/palette'
import type { Picture } from '../kit/picture'

const SKY = tones('b9d3d2 c9dcd3 dae4d2 e8e9d6')
/** From far to near: shade, slope, light. */
const RANGES = [tones('9fbfbe adcac4 bfd6ca'), tones('7fa9a4 92b8aa aac8b2'), tones('5e8f80 75a386 93b896')]
const WOOD = tones('2f5144 3d6547 4f7b4b 689352 86ab5d')

/** The land beyond the map's upper edge: steep hills in the haze, and a wood at their foot that ends `deep` px down. */
export function hills(p: Picture, deep: number, fall?: readonly [x: number, wide: number]) {
  // Each function gives the row of its ridge at column x, counted from the top, so a higher peak
  // means a smaller number. Where the noise stays under 0.32 there is no peak, and the far range
  // rests near 0.62 of `deep`.
  const tops = RANGES.map((_, k) => (x: number) => {
    const wide = [150, 210, 170][k]!,
      peak = Math.max(0, noise(x, k * 50, wide, 610) - 0.32) * 1.5,
      crag = (noise(x, 3, 23, 611 + k) - 0.5) * 9 + (noise(x, 9, 7, 614 + k) - 0.5) * 3
    return deep * [0.62, 0.78, 0.9][k]! - peak * deep * [0.62, 0.62, 0.42][k]! - crag
  })
  for (let x = 0; x < p.w; x++)
    for (let y = 0; y < deep; y++) {
      let c: RGB = SKY[clamp(Math.floor((y / deep) * 5 + (noise(x, y * 6, 90, 620) - 0.5) * 1.2), 0, 3)]!
      for (const [k, top] of tops.entries()) {
        const under = y - top(x)
        if (under < 0) continue
        // upright strokes of rock and scrub, lit on the left flank
        const flank = top(x + 5) - top(x - 5),
          rib = noise(x, y * 0.22, 6, 630 + k) + clamp(-flank / 26, -0.3, 0.3)
        // Rows grow downward, so ground rising to the right has a negative flank, which lifts rib
        // towards the light tone: a rise of 5 px adds 5 / 26, about 0.19.
        c = RANGES[k]![under < 1.5 || rib > 0.72 ? 2 : rib > 0.34 ? 1 : 0]!
        // haze gathers in the valleys
        const haze = smooth(under, 16, 46 - k * 6) * 0.6
        c = mix(c, SKY[2]!, Math.floor(haze * 4) / 4)
      }
      p.put(x, y, c)
    }
  if (fall) waterfall(p, deep, ...fall)
  // crowns of the wood, back row first
  for (const row of [0, 1])
    for (let x = -10 + row * 8, n = 0; x < p.w + 10; x += 13 + hash(n, row, 650) * 9, n++) {
      const r = 9 + hash(n, row, 651) * 6,
        cy = deep - 9 + row * 9 + hash(n, row, 652) * 4
      // A crown that would come within 2 px of the stream is dropped whole; n still advances, so
      // the other crowns keep their places.
      if (fall && x + r > fall[0] - 2 && x - r < fall[0] + fall[1] + 2) continue
      for (let j = -Math.ceil(r); j < 16; j++)
        for (let i = -Math.ceil(r); i <= r; i++) {
          if (j > 9 + noise(x + i, row, 4, 655) * 6) continue
          // Only the upper half is round. Below the centre j counts as 0, so the sides run
          // straight down to the ragged foot.
          const q = Math.hypot(i, Math.min(0, j)) / r + (noise(x + i, cy + j, 4, 653) - 0.5) * 0.35
          if (q > 0.94) continue
          const lit = 2.6 - j / 5 - i / 9 + (noise(x + i, cy + j, 3.5, 654) - 0.5) * 2.2 + row * 0.4
          p.put(x + i, cy + j, WOOD[clamp(Math.floor(lit), 0, 4)]!)
        }
    }
}

/** A cleft crag with the stream coming down its face. */
function waterfall(p: Picture, deep: number, x0: number, wide: number) {
  const mid = x0 + wide / 2,
    rock = tones('4d6f72 628a84 7ba596 9dbfa6 bdd4b8')
  for (let x = Math.floor(mid - 62); x < mid + 62; x++) {
    // The crag climbs from 0.82 of `deep` at its sides to 0.2 in the middle, where lip cuts a
    // notch 5 px lower for the water.
    const away = Math.abs(x - mid) / 62,
      lip = Math.abs(x - mid) < wide / 2 + 1 ? 5 : 0,
      top = deep * (0.2 + 0.62 * away ** 1.7) + lip + (noise(x, 0, 9, 660) - 0.5) * 10
    for (let y = Math.ceil(top); y < deep + 4; y++) {
      const face = noise(x, y * 0.2, 7, 661) * 3.4 + (x < mid ? 0.2 : 0.9) - (y - top < 2 ? -2 : 0)
      p.put(x, y, rock[clamp(Math.floor(face), 0, 4)]!)
    }
  }
  const water = tones('6da3a2 a9cdbe dcebdc f6f8ee')
  for (let y = Math.floor(deep * 0.2) + 8; y < deep + 12; y++) {
    // it widens and breaks over two ledges
    const half = wide * (y < deep * 0.45 ? 0.26 : y < deep * 0.7 ? 0.36 : 0.48),
      foam = Math.abs(y - deep * 0.45) < 2 || Math.abs(y - deep * 0.7) < 2 || y > deep + 5
    for (let x = Math.round(mid - half); x < mid + half; x++) {
      const rough = noise(x * 9, y * 0.7, 8, 640) + (foam ? 0.35 : 0),
        edge = Math.abs(x + 0.5 - mid) > half - 1.2
      p.put(x, y, water[edge && !foam ? 0 : rough > 0.62 ? 3 : rough > 0.36 ? 2 : 1]!)
    }
  }
  for (let i = -wide; i < wide; i++)
    if (noise(x0 + i, 1, 5, 662) > 0.4)
      for (let k = 0; k < 2; k++)
        p.put(
          mid + i * 0.8,
          deep + 11 + k + Math.round(noise(i, 0, 6, 663) * 4 - Math.abs(i) * 0.15),
          water[k ? 1 : 3]!,
        )
}
