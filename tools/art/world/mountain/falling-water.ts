/** Water that falls in four cells, and the foam where it lands. */
import { clamp, hash, noise } from '../../kit/noise'
import { Picture, tone } from '../../kit/picture'

type Edge = (y: number) => number
/** Water runs down through the cells by a quarter of its pattern each, so that it never jumps. */
export function curtain(
  p: Picture,
  cell: number,
  end: number,
  left: Edge,
  right: Edge,
  start: Edge = () => 0,
) {
  const LOOP = 48
  for (let y = 0; y < end; y++)
    for (let x = Math.round(left(y)); x < right(y); x++) {
      const strand = Math.floor((x + Math.sin(y / 21) * 2) / 2),
        run = (((y + hash(strand, 1, 595) * LOOP - (cell * LOOP) / 4) % LOOP) + LOOP) % LOOP,
        edge = Math.min(x - left(y), right(y) - x),
        streak = run < 9 + hash(strand, 2, 595) * 17
      if (y < start(strand)) continue
      let s = 3.2 + (streak ? 1.5 : 0) + (run < 3 && streak ? 0.6 : 0) + (noise(x, 0, 13, 596) - 0.5) * 1.8
      if (edge < 3) s -= 1.2
      if (y < 9) s = 3.6 + (y < 3 ? 0 : 1.4) // it bends over the edge
      p.put(x, y, tone('water', clamp(s, 1, 6)))
    }
}
/** Foam boils up where water strikes a pool, and drifts outward; `wet` keeps it off the banks. */
export function foam(
  p: Picture,
  cell: number,
  mid: number,
  y0: number,
  half: number,
  wet: (x: number, y: number) => boolean = () => true,
) {
  const [white, adrift] = [new Picture(p.w, p.h), new Picture(p.w, p.h)]
  for (let k = 0; k < half * 2.5; k++) {
    const t = (hash(k, 1, 599) + cell / 4) % 1,
      a = hash(k, 2, 599) * 2 - 1,
      x = mid + a * (half + t * 28 * (half / 38)),
      y = y0 + (1 - a * a) * 8 + t * 15 - Math.sin(t * 3.14) * 5,
      r = (1 - t) * (2.4 + hash(k, 3, 599) * 3) + 1.2
    for (let j = -r * 0.7; j <= r * 0.7; j++)
      for (let i = -r; i <= r; i++)
        if ((i / r) ** 2 + (j / r / 0.7) ** 2 <= 1)
          (t > 0.6 ? adrift : white).put(Math.round(x + i), Math.round(y + j), tone('water', 5))
  }
  for (let y = 0; y < p.h; y++)
    for (let x = 0; x < p.w; x++) {
      if (!wet(x, y)) continue
      if (white.has(x, y)) {
        // round heads in the light, their undersides in the colour of the water
        const head = !white.has(x, y - 2) || !white.has(x - 2, y - 1),
          low = !white.has(x, y + 2) || noise(x + cell * 7, y * 1.4, 5, 615) > 0.58
        p.put(x, y, head ? tone('rice', 5) : tone('water', low ? 5 : 6))
      } else if (adrift.has(x, y)) p.put(x, y, tone('water', 5))
    }
}
