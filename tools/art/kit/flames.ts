import { type Picture, tone } from './picture'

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
