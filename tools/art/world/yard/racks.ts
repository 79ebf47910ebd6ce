/** Racks and what dries on them. */
import { disc } from '../../kit/joinery'
import { leaf } from '../../kit/leaves'
import { hash } from '../../kit/noise'
import type { RampName } from '../../kit/palette'
import { type Picture, tone } from '../../kit/picture'
import { pole } from '../../kit/vessels'

/** A bundle hung by its stalks, `h` px long: rice with heavy ears, or leaves that wilt. */
export function bundle(p: Picture, cx: number, y: number, h: number, kind: 'rice' | 'greens', seed = 0) {
  if (kind === 'greens') {
    // Outer leaves come first and the middle one last, so it lies on top, brightest and longest:
    // with h = 22 it is 19 px against 15 for the outermost.
    for (const [k, dx] of [-4, 4, -2, 2, 0].entries())
      leaf(p, {
        x: cx + dx * 0.3,
        y: y + 2,
        len: h - 3 - Math.abs(dx),
        angle: Math.PI / 2 - dx * 0.13,
        half: 1.7,
        belly: 0.75,
        rib: true,
        ramp: k & 1 ? 'bamboo' : 'tea',
        s: 1.8 + (k > 3 ? 1.4 : k > 1 ? 0.7 : 0) - dx * 0.12,
        droop: 0,
      })
  } else
    for (let k = -4; k <= 4; k++) {
      const long = h - Math.abs(k) * 0.6 - hash(k, seed, 3) * 3
      for (let j = 2; j < long; j++) {
        // Stalks spread downward from the tie: the outermost, k = 4, is about 1.7 px off centre at
        // j = 2 and near 4.5 toward its end. With h = 26 the ears start at j = 11, the first row
        // with v above 0.4.
        const v = j / h,
          x = Math.round(cx + k * (0.35 + v * 0.85)),
          ear = v > 0.4
        p.put(
          x,
          y + j,
          ear
            ? tone('gold', 2.6 - k * 0.22 + ((j + k) & 1 ? 1 : -0.3) - (j > long - 2 ? 1 : 0))
            : tone('straw', 3 - k * 0.25 + (k & 1 ? 0.5 : -0.5)),
        )
      }
    }
  // Painted last, so the band runs across all the stalks.
  for (let x = -2; x <= 2; x++) {
    p.put(cx + x, y + 3, tone('red', 3 - x * 0.3))
    p.put(cx + x, y + 4, tone('red', 1.4))
  }
}
/** A fish split open, hung by its tail. */
export function driedFish(p: Picture, x: number, y: number, h = 17) {
  for (let j = 0; j < h; j++) {
    // h must be at least 2, or v becomes 0 / 0. half narrows from 2.4 at the tail to about 0.64,
    // then swells to 3.4 at v = 0.6 and closes to 0.8 at the nose.
    const v = j / (h - 1),
      half = v < 0.22 ? 2.4 - v * 8 : 0.8 + Math.sin(((v - 0.2) / 0.8) * Math.PI) ** 0.7 * 2.6
    for (let i = -Math.round(half); i <= half; i++)
      p.put(
        x + i,
        y + j,
        tone('earth', (v < 0.22 ? 2 : 4) - i * 0.45 + (i === 0 ? -1 : 0) + (j % 4 === 0 ? -0.5 : 0)),
      )
  }
  p.put(x - 1, y + h - 3, tone('dark', 0))
}
/** Chillies on a string. */
export function chillies(p: Picture, x: number, y: number, n: number, ramp: RampName = 'red') {
  for (let k = 0; k < n; k++)
    for (const d of [-1, 1]) {
      // The right pod hangs a row lower than its neighbour, so n steps take 3n rows: 9 for n = 3.
      const Y = y + k * 3 + (d > 0 ? 1 : 0)
      p.rect(x + (d < 0 ? -3 : 0), Y, 4, 1, tone(ramp, d < 0 ? 4.4 : 3.2))
      p.rect(x + (d < 0 ? -3 : 1), Y + 1, 3, 1, tone(ramp, d < 0 ? 3 : 2))
    }
  p.put(x, y - 1, tone('straw', 4))
}

/**
 * `at` is an x in rackAcross and a y in rackAlong; either rack fills in the other coordinate
 * before calling hang.
 */
type Hang = readonly [at: number, hang: (x: number, y: number) => void]
/** Two crossed pairs of legs and a pole between them. */
export function rackAcross(p: Picture, ramp: 'wood' | 'bamboo', hung: readonly Hang[]) {
  const { w, h } = p,
    low = h - 2
  for (const x of [8, w - 10]) {
    pole(p, x + 5, 2, x - 5, low - 2, 2, ramp, 2.4)
    pole(p, x - 4, 2, x + 5, low, 3, ramp, 3.6)
  }
  pole(p, 5, h - 15, w - 6, h - 15, 2, ramp, 2.6)
  pole(p, 1, 7, w - 2, 7, 3, ramp, 4)
  for (const [at, hang] of hung) hang(at, 8)
  for (const x of [8, w - 10]) for (let k = 0; k < 4; k++) p.put(x - 1 + k, 6 + (k & 1) * 3, tone('straw', 4))
}
/** The same rack seen along its pole, which runs away from us. */
export function rackAlong(p: Picture, ramp: 'wood' | 'bamboo', hung: readonly Hang[]) {
  const { w, h } = p,
    mid = w / 2
  const legs = (foot: number, s: number) => {
    const top = foot - 38
    pole(p, mid - 2, top, 4, foot, 3, ramp, s + 0.4)
    pole(p, mid, top, w - 7, foot, 3, ramp, s - 0.5)
    pole(p, 8, foot - 12, w - 10, foot - 12, 2, ramp, s - 0.5)
  }
  // Back to front: far legs, bundles, the pole over their tied ends, near legs, then the cut end
  // of the pole. With h = 80 the pole stops at y = 43 and the near legs start at 39, so they cross
  // over its end.
  legs(h - 37, 3)
  for (const [y, hang] of hung) hang(mid, y)
  for (let y = 3; y < h - 36; y++)
    for (let k = 0; k < 3; k++)
      p.put(mid - 1 + k, y, tone(ramp, [5, 4, 2][k]! + (ramp === 'bamboo' && y % 11 === 10 ? 1 : 0)))
  legs(h - 3, 3.6)
  disc(p, mid + 0.5, h - 37, 2.4, 2.4, ramp, (u, v) => 5 - u - v)
}
