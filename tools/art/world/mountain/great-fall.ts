/** The great fall: where the stream comes over the cliff, and where it strikes the pool. */
import { growth } from '../../kit/joinery'
import { clamp, hash, noise } from '../../kit/noise'
import { Picture, tone } from '../../kit/picture'
import { rock } from '../nature/litter'
import { curtain, foam } from './falling-water'
import { lip, mossAt, mossStep, rockAt } from './rock-face'

/** Where the stream comes over the cliff, between the faces to its left and right. */
export function brink(cell: number): Picture {
  const p = new Picture(160, 100)
  for (let x = 0; x < 160; x++)
    for (let y = 6; y < 98; y++) {
      const s = rockAt(x < 66 ? x + 54 : x - 135, y - 4, 2) + (0.45 - y / 100) * 1.1,
        moss = mossAt(x, y, 600, 0.64)
      p.put(x, y, tone(moss ? 'leaf' : 'stone', clamp(moss ? mossStep(s) : s, 0, 5)))
    }
  lip(p, 0, 160, () => 6, 601)
  for (const [x, n] of [
    [2, 14],
    [17, 10],
    [101, 12],
    [117, 17],
    [139, 11],
    [149, 9],
  ] as const)
    p.blit(rock(n, Math.round(n * 0.72), 602 + n, 0.4), x, 99 - Math.round(n * 0.66))
  growth(p, 0, 160, 99, 603, 0.55)
  curtain(
    p,
    cell,
    98,
    (y) => 29 + Math.sin(y / 15) * 1.5,
    (y) => 98 + Math.sin(y / 12) * 1.5,
  )
  return p
}
/** Takes up the water where the brink lets it go, between crags that lean on the cliff's foot. */
export function fall(cell: number): Picture {
  const w = 154,
    h = 176,
    p = new Picture(w, h),
    left = (y: number) => 42 - (y / 150) * 9 + Math.sin(y / 17) * 3,
    right = (y: number) => 111 + (y / 150) * 9 + Math.sin(y / 13 + 2) * 3
  for (let y = 40; y < 152; y++)
    for (let x = 0; x < w; x++) {
      const side = Math.min(x, w - 1 - x),
        foot = 132 + Math.min(18, side * 0.5) + noise(x, 2, 9, 590) * 4
      if (y > foot || side < noise(y, x < 77 ? 1 : 2, 12, 591) * 5) continue
      const near = Math.max(left(y) - x, x - right(y)),
        top = 44 + Math.max(0, near) * 0.55 + noise(x, 5, 8, 593) * 14
      if (near < -2 || y < top) continue
      const moss = mossAt(x, y, 592, 0.64 - Math.max(0, 14 - near) * 0.01)
      const s = rockAt(x - 77, y, 7) + (y < top + 4 ? 0.9 : 0) + (0.5 - y / 150) - (near < 6 ? 0.9 : 0)
      p.put(x, y, tone(moss ? 'leaf' : 'stone', clamp(moss ? mossStep(s) : s, 0, 5)))
    }
  p.rim(0.6, 0.9)
  curtain(p, cell, 158, left, right, (strand) => 32 + hash(strand, 3, 594) * 22)
  // two boulders part it
  p.blit(rock(24, 22, 597, 0.5), 53, 74).blit(rock(17, 15, 598, 0.5), 88, 108)
  for (const [x, y, n] of [
    [53, 73, 24],
    [88, 107, 17],
  ] as const)
    for (let i = 0; i < n; i++)
      for (let k = 0; k < 3 + ((i + cell) & 1); k++)
        p.put(x + i, y + k - Math.round(Math.sin((i / n) * 3.14) * 3) + 5, tone('rice', 5 - (k > 2 ? 1 : 0)))
  foam(p, cell, 77, 151, 38)
  return p
}
