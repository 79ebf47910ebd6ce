import { hash, noise } from '../kit/noise'

/** Rows of a field are this far apart, so that two fit a tile. */
const ROW = 16
/** Where in each row the ridge is highest: the plants stand there. */
const CREST = 10
const CELL = [5, 4] as const

/** Hoed earth at a point: about -2 in the furrow to +1.5 on a lit clod. `wrap` repeats it after so many pixels. */
export function tilth(x: number, y: number, wrap = 1 << 20): number {
  const round = (v: number, size: number) => ((v % size) + size) % size,
    bend = (f: number, seed: number) => {
      // two noises laid across each other meet themselves again at the seam
      const u = round(x, wrap) / wrap,
        row = Math.floor(round(y, wrap) / ROW)
      return (
        noise(u * wrap, row * 40, f, seed) * (1 - u) + noise(u * wrap - wrap, row * 40, f, seed) * u - 0.5
      )
    }
  const phase = round(y + bend(9, 501) * 3.4 - CREST, ROW),
    off = phase > ROW / 2 ? phase - ROW : phase // rows of pixels below the crest; above it negative
  let s =
    off > -5 && off < 0
      ? 0.5
      : off < 3 && off >= 0
        ? 0.25
        : off >= 3 && off < 6
          ? -0.75
          : off >= 6
            ? -1.5
            : -0.6

  // loose clods, each lit from the upper left, with a dark crumb line below
  const cols = Math.round(wrap / CELL[0]),
    rows = Math.round(wrap / CELL[1]),
    cw = wrap / cols,
    ch = wrap / rows,
    px = round(x, wrap),
    py = round(y, wrap),
    cx = Math.floor(px / cw),
    cy = Math.floor(py / ch)
  let near = 9,
    dx = 0,
    dy = 0,
    size = 0
  for (let j = -1; j <= 1; j++)
    for (let i = -1; i <= 1; i++) {
      const kx = round(cx + i, cols),
        ky = round(cy + j, rows),
        ox = px - (cx + i + 0.2 + hash(kx, ky, 503) * 0.6) * cw,
        oy = py - (cy + j + 0.2 + hash(kx, ky, 504) * 0.6) * ch,
        r = 1.5 + hash(kx, ky, 505) * 1.7,
        d = Math.hypot(ox, oy * 1.3) / r
      if (d < near) [near, dx, dy, size] = [d, ox, oy, r]
    }
  if (near < 1 && size > 2) s += dy < -0.4 ? 0.75 : dy > 0.8 || dx > 1.6 ? -0.5 : 0.2
  else if (near > 1.35) s -= 0.45
  return s
}
