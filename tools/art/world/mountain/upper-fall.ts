import { INK, INKS } from '../../kit/ground/inks'
import { rock } from '../nature/litter'
import { clamp, noise } from '../../kit/noise'
import { Picture, tone } from '../../kit/picture'
import { curtain, foam } from './falling-water'
import { mossAt, mossStep, rockAt } from './rock-face'

/** The upper stream comes down the northern cliff in one leap, a little to the left, as it runs. */
export function upperFall(cell: number): Picture {
  const w = 136,
    h = 140,
    p = new Picture(w, h),
    left = (y: number) => 40 - (y / 112) * 13 + Math.sin(y / 17) * 2,
    right = (y: number) => 124 - (y / 112) * 27 + Math.sin(y / 13 + 2) * 2,
    // it wears the edge down most where it runs deepest
    brink = (x: number) => 12 + Math.sin(clamp((x - 38) / 88, 0, 1) * Math.PI) * 5 + noise(x, 2, 9, 605) * 4
  // wet rock on both sides, hollowed by the water
  for (let y = 12; y < 114; y++)
    for (let x = 0; x < w; x++) {
      const off = Math.max(left(y) - x, x - right(y)),
        wide = 9 + noise(y, x < 70 ? 1 : 2, 12, 606) * 9 - (y < 24 ? (24 - y) * 0.5 : 0)
      if (off > wide) continue
      const moss = mossAt(x, y, 607, 0.58),
        s = rockAt(x - 68, y + 20, 7) - (off < 3 ? 1.2 : 0.3) + (0.4 - y / 130)
      p.put(x, y, tone(moss ? 'leaf' : 'stone', clamp(moss ? mossStep(s) + 0.4 : s, 0, 5)))
    }
  const water = new Picture(w, h)
  curtain(water, cell, 122, left, right)
  for (let y = 0; y < 122; y++)
    for (let x = 0; x < w; x++) {
      if (!water.has(x, y) || y < 8) continue
      const into = y - brink(x)
      // the stream bends over the edge: first as smooth as above, then a bright fold
      if (into < 0) {
        const calm = 5.4 + (noise(x, y * 3, 26, 609) - 0.5) * 3 + (into > -3 ? 1.4 : 0)
        p.put(x, y, INKS[INK.water]![Math.round(calm)]!, Math.min(255, (y - 7) * 42))
      } else p.put(x, y, into < 2 ? tone('water', 4) : into < 5 ? tone('water', 5) : water.get(x, y))
    }
  for (const [x, y, n] of [
    [27, 6, 17],
    [116, 7, 16],
    [67, 62, 21],
  ] as const)
    p.blit(rock(n, Math.round(n * 0.85), 608 + n, 0.5), x, y)
  for (let i = -1; i < 22; i++)
    for (let k = 0; k < 3 + ((i + cell) & 1); k++)
      p.put(67 + i, 67 + k - Math.round(Math.sin(((i + 1) / 22) * 3.14) * 4), tone('rice', k > 2 ? 4 : 5))
  for (const [x, n] of [
    [10, 20],
    [94, 22],
  ] as const)
    p.blit(rock(n, Math.round(n * 0.75), 640 + n, 0.5), x, 102)
  foam(p, cell, 62, 113, 30)
  return p
}
