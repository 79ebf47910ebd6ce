/*
 * Paints three square ink blots in which the colour is constant and the alpha carries the shape.
 * Noise sampled by direction sets how far the outline reaches, a wider and fainter bleed surrounds
 * it, and a ring of flung drops is merged in. Seeds 700, 710 and 720 decide the outline and the
 * drops.
 */
import { job } from '../kit/job'
import { clamp, clouds, noise, rng } from '../kit/noise'
import { hex } from '../kit/palette'
import { Picture } from '../kit/picture'

const INK = hex('23221d')
const SIZE = 360
/** Ink dropped on wet paper: full in the middle, running out in tongues, with drops flung around it. */
const blot = (seed: number) => {
  const next = rng(seed),
    drops = Array.from({ length: 16 }, () => {
      const a = next() * 6.283,
        d = 122 + next() * 46
      // Cubing the draw keeps most drops small: 0.5 gives a radius of about 2.6, 1 would give
      // 10.5.
      return { x: SIZE / 2 + Math.cos(a) * d, y: SIZE / 2 + Math.sin(a) * d, r: 1.5 + next() ** 3 * 9 }
    })
  return new Picture(SIZE, SIZE).each((x, y) => {
    const dx = x + 0.5 - SIZE / 2,
      dy = y + 0.5 - SIZE / 2,
      r = Math.hypot(dx, dy),
      [u, v] = [dx / (r || 1), dy / (r || 1)],
      tongue =
        noise(u * 3.1 + 9, v * 3.1 + 9, 1, seed) * 34 + noise(u * 9 + 30, v * 9 + 30, 1, seed + 1) * 15,
      edge = 98 + tongue + (clouds(x / 11, y / 11, seed + 2, 3) - 0.5) * 16,
      bleed = clamp((edge + 13 - r) / 16) ** 2 * 0.45 * (0.6 + clouds(x / 24, y / 24, seed + 3) * 0.7)
    let a = Math.max(clamp((edge - r) / 2.4), bleed)
    // The larger alpha wins instead of a sum, so a drop touching the blot leaves no darker
    // overlap.
    for (const q of drops) a = Math.max(a, clamp((q.r - Math.hypot(x - q.x, (y - q.y) * 1.1)) / 1.6))
    return a ? [INK, a] : undefined
  })
}

export default job('blots', () =>
  Object.fromEntries([1, 2, 3].map((n) => [`ui/ink/blot${n}.webp`, blot(690 + n * 10)])),
)
