import { disc } from './joinery'
import { hash } from './noise'
import { Picture, tone } from './picture'

/** Flames that lick upward, a few tongues; `t` runs through the cells. */
export function flames(p: Picture, x: number, y: number, w: number, tall: number, t: number) {
  const tongues = Math.max(2, Math.round(w / 5))
  for (let k = 0; k < tongues; k++) {
    const cx = x + ((k + 0.5) * w) / tongues,
      n = tall * (0.6 + 0.4 * Math.sin(k * 2.3 + t * 2.1)) * (1 - Math.abs((k + 0.5) / tongues - 0.5) * 0.7)
    for (let j = 0; j < n; j++) {
      const u = j / n,
        half = (w / tongues) * 0.8 * (1 - u) ** 0.7
      for (let i = Math.ceil(-half); i < half; i++)
        p.put(
          Math.round(cx + i + Math.sin(u * 3 + k + t * 1.6) * 1.3),
          y - j,
          tone('orange', 5.9 - u * 2.6 - (Math.abs(i) / (half + 0.1)) * 1.8),
        )
    }
  }
}
/** Sparks that fly up from a blow, each on its own arc; `age` counts the frames since. */
export function sparks(p: Picture, x: number, y: number, age: number) {
  for (let k = 0; k < 11; k++) {
    const way = -Math.PI * (0.08 + 0.84 * hash(k, 1)),
      far = (3 + hash(k, 2) * 5) * (1 + age * 1.3)
    if (age > 1 && k % 2) continue
    p.put(
      Math.round(x + Math.cos(way) * far * 1.3),
      Math.round(y + Math.sin(way) * far + age * age * 1.5),
      tone('orange', 6 - age),
    )
  }
}
/** Round puffs that rise, spread and thin out. */
export function steam(p: Picture, x: number, y: number, age: number) {
  const puff = new Picture(p.w, p.h)
  for (let k = 0; k < 5; k++) {
    const r = 2.2 + hash(k, 3) * 1.6 - Math.max(0, age - 1) * 0.6,
      cx = x + (k - 2) * (3 + age * 0.6),
      cy = y - age * 5 - (k & 1) * 4 - hash(k, 4) * 3
    disc(puff, cx, cy, r, r, 'rice', (u, v) => (u + v > 0.5 ? 3 : 5))
  }
  p.blit(puff, 0, 0)
}
/** One picture of a plume that rises without end: `t` runs from 0 to 1 through the cells. */
export function plume(w: number, h: number, t: number): Picture {
  const p = new Picture(w, h)
  for (let k = 0; k < 5; k++) {
    const age = (k / 5 + t / 5) % 1,
      r = 1.3 + age * 2.4,
      cx = w / 2 + Math.sin(age * 5 + k * 0.2) * (1 + age * 3),
      cy = h - 3 - age * (h - 8)
    for (let y = Math.floor(cy - r); y <= cy + r; y++)
      for (let x = Math.floor(cx - r); x <= cx + r; x++)
        if (Math.hypot(x + 0.5 - cx, y + 0.5 - cy) < r && !p.has(x, y))
          p.put(x, y, tone('rice', x + y > cx + cy ? 4 : 5), age < 0.5 ? 200 : age < 0.8 ? 140 : 80)
  }
  return p
}
