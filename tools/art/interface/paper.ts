/** Paper, ink and wood for the interface. Everything is drawn at 2x; grey-scale masks are tinted by the CSS. */
import { clamp, hash, stretched } from '../kit/noise'
import { hex, mix, type RGB } from '../kit/palette'
import { Picture } from '../kit/picture'

const PAPER = hex('f4ead3'),
  INK = hex('2f2a2b')
/** Noise that repeats every `n` pixels in both directions. */
const tiled = (x: number, y: number, n: number, cell: number, seed: number) => {
  const k = n / cell,
    f = (a: number, b: number) => hash(((a % k) + k) % k, ((b % k) + k) % k, seed),
    X = Math.floor(x / cell),
    Y = Math.floor(y / cell)
  const e = (t: number) => t * t * (3 - 2 * t),
    u = e(x / cell - X),
    v = e(y / cell - Y)
  return (f(X, Y) * (1 - u) + f(X + 1, Y) * u) * (1 - v) + (f(X, Y + 1) * (1 - u) + f(X + 1, Y + 1) * u) * v
}
// rice paper: cloudy tone, long fibres, a few bark flecks
export function ricePaper() {
  // Few tones: the load screen waits for this picture, and finer grain would make it ten times as large.
  const N = 512,
    paper = new Picture(N, N)
  paper.each((x, y) => [
    mix(
      PAPER,
      hex('dcc9a2'),
      Math.round(
        24 * clamp((tiled(x, y, N, 64, 1) * 0.5 + tiled(x, y, N, 16, 2) * 0.3 + 0.1 - 0.42) * 0.42),
      ) / 24,
    ),
    1,
  ])
  for (let k = 0; k < 240; k++) {
    let x = hash(k, 1) * N,
      y = hash(k, 2) * N,
      a = hash(k, 3) * 6.28
    const c = k % 3 ? hex('fffaea') : hex('bda67c'),
      n = 10 + hash(k, 4) * 46
    for (let i = 0; i < n; i++) {
      paper.blend(((x % N) + N) % N, ((y % N) + N) % N, c, 0.32 * Math.sin((i / n) * 3.14))
      a += (hash(k, i) - 0.5) * 0.3
      x += Math.cos(a)
      y += Math.sin(a)
    }
  }
  return paper
}

/** Nine-slice sheet: torn paper edge with one ink line inside it. Slices repeat without a seam. */
export function frame(
  slice: number,
  mid: number,
  o: { inset: number; line: number; ink: RGB; a: number; torn: number; fill?: RGB },
) {
  const S = slice * 2 + mid,
    s = new Picture(S, S),
    T = (p: number, k: number) => {
      const t = ((p - slice) / mid) * 6.2832
      return Math.sin(t + k) * 0.45 + Math.sin(t * 3 + k * 2.3) * 0.35 + Math.sin(t * 7 + k * 3.1) * 0.2
    }
  return s.each((x, y) => {
    const e = [
      x + 0.5 - T(y, 1) * o.torn,
      S - x - 0.5 - T(y, 2) * o.torn,
      y + 0.5 - T(x, 3) * o.torn,
      S - y - 0.5 - T(x, 4) * o.torn,
    ]
    const rx = Math.min(e[0]!, e[1]!),
      ry = Math.min(e[2]!, e[3]!),
      r = o.inset * 0.9,
      d = rx < r && ry < r ? r - Math.hypot(r - rx, r - ry) : Math.min(rx, ry)
    const edge = clamp(d - o.torn * 1.2),
      side = e.indexOf(Math.min(...e)),
      along = side < 2 ? y : x
    const w = o.line * (0.72 + 0.3 * T(along, side + 5)),
      gap = Math.abs(d - o.inset - T(along, side + 9) * 0.5) - w / 2,
      ink = clamp(0.8 - gap) * (0.78 + 0.22 * T(along, side + 3))
    const base = mix(o.fill ?? PAPER, hex('b39a6d'), clamp(1 - (d - o.torn) / (o.inset * 0.9)) * 0.5)
    const inside = x >= slice && x < S - slice && y >= slice && y < S - slice
    return inside ? undefined : [mix(base, o.ink, clamp(ink * o.a)), edge]
  })
}
export const tornSheet = () => frame(48, 560, { inset: 13, line: 3, ink: INK, a: 0.85, torn: 1.7 })

/** A strip torn from a sheet: pale fibres show along its edges, most of all at the two ends. Its middle stretches. */
export function tornStrip() {
  const W = 720,
    H = 240,
    end = (y: number, seed: number) =>
      10 + stretched(y / 46, 1, seed) * 34 + stretched(y / 9, 2, seed) * 9 + stretched(y / 2.5, 3, seed) * 3,
    side = (x: number, seed: number) => 4 + stretched(x / 70, 4, seed) * 6 + stretched(x / 7, 5, seed) * 2.5
  return new Picture(W, H).each((x, y) => {
    const ends = Math.min(x - end(y, 1), W - 1 - x - end(y, 2)),
      sides = Math.min(y - side(x, 3), H - 1 - y - side(x, 4)),
      fibre = 3 + stretched(x / 11, y / 11, 6) * 5 + (ends < sides ? stretched(y / 7, 7, 7) * 9 : 0),
      d = Math.min(ends, sides)
    const sheet = mix(PAPER, hex('e6d6b2'), clamp(1 - (d - fibre) / 16) * 0.6)
    return [mix(hex('fffaeb'), sheet, clamp((d - fibre) / 2)), clamp(d)]
  })
}

// scroll rod, lying; end knobs in the outer 56 px
export function rod(upright: boolean) {
  const L = 320,
    T = 40,
    s = upright ? new Picture(T, L) : new Picture(L, T),
    wood = ['2e2026', '4b3030', '6d4637', '8f6144', 'b88a5c', 'dcb57f'].map(hex),
    gold = ['5a3c26', '8d6230', 'c2944b', 'e6c67f', 'f8e6b0'].map(hex)
  return s.each((x, y) => {
    const p = upright ? y : x,
      q = upright ? x : y,
      end = Math.min(p, L - 1 - p),
      v = (q - 19.5) / 20
    const R =
      end < 26
        ? 0.94 * Math.sqrt(clamp(1 - ((17 - Math.min(end, 30)) / 17) ** 2 * (end < 17 ? 1 : 0)))
        : end < 34
          ? 0.66
          : end < 42
            ? 0.84
            : 0.72
    if (Math.abs(v) > R) return undefined
    const u = v / R,
      lit = 0.62 - u * 0.5 - u * u * 0.28 + (u < -0.28 && u > -0.55 ? 0.18 : 0),
      set = end >= 34 && end < 42 ? gold : wood,
      g = (stretched(p / 26, q / 2.2, 4) - 0.5) * 0.2
    const k = clamp((lit + (set === wood ? g : 0)) * (set.length - 1), 0, set.length - 1.001),
      i = Math.floor(k)
    return [mix(set[i]!, set[i + 1]!, k - i), clamp((R - Math.abs(v)) * 20 + 0.3)]
  })
}
