import { clamp, hash, rng } from '../kit/noise'

/** Rows of a field are this far apart, so that two fit a tile; the plants stand on the ridges. */
const ROW = 16
const CREST = 10
/** Light on a ridge from 8 px above its crest to 7 px below it. */
const RIDGE = [-1.5, -0.9, -0.3, 0.2, 0.5, 0.7, 0.8, 0.7, 0.5, 0.3, 0.1, -0.2, -0.5, -0.9, -1.4, -1.9]

/** Loose clods as changes of step: 1 to 3 lighter, a to c darker. */
const CLODS = [
  '.221./2211a/111ab/.aabb',
  '.32./2211/11ab/.abb',
  '221./11.ab/.abb.',
  '.21./211a/.abb',
  '21/ab',
  '32.a/1.ab',
  '2.a/.ab',
]
const STEP: Record<string, number> = { 1: 1.1, 2: 2.2, 3: 3.2, a: -1, b: -1.9 }

/** A smooth line of noise that meets itself after `wrap` px. */
function bend(x: number, f: number, wrap: number, seed: number) {
  const n = wrap / f,
    u = (((x / f) % n) + n) % n,
    i = Math.floor(u),
    t = u - i,
    k = t * t * (3 - 2 * t)
  return hash(i, 0, seed) * (1 - k) + hash((i + 1) % n, 0, seed) * k - 0.5
}

/** Light and shade of hoed earth, without its clods. */
export function ridges(x: number, y: number, wrap = 4096): number {
  const row = Math.floor((((y - 2) % wrap) + wrap) / ROW) % (wrap / ROW),
    phase =
      (((Math.round(y + bend(x, 8, wrap, 510 + row) * 4 + bend(x, 4, wrap, 530 + row) * 2) - CREST + 8) %
        ROW) +
        ROW) %
      ROW
  return RIDGE[phase]!
}

/** Strews clods over a piece of ground; `shift` changes the step of one pixel. */
export function clods(
  x0: number,
  y0: number,
  w: number,
  h: number,
  seed: number,
  shift: (x: number, y: number, by: number) => void,
) {
  const r = rng(seed)
  for (let n = Math.round((w * h) / 30); n > 0; n--) {
    const rows = CLODS[Math.floor(r() * CLODS.length)]!.split('/'),
      x = x0 + Math.floor(r() * (w - rows[0]!.length + 1)),
      y = y0 + Math.floor(r() * (h - rows.length + 1)),
      soft = clamp(0.6 + r() * 0.6)
    rows.forEach((row, j) => {
      ;[...row].forEach((c, i) => {
        if (STEP[c]) shift(x + i, y + j, STEP[c] * soft)
      })
    })
  }
}
