/** Fences and railings: each period divides 32, so that neighbours join, and each end is finished. */
import { job, spriteOutputs } from '../../kit/job'
import { board, TILE, mirrored } from '../../kit/joinery'
import { noise } from '../../kit/noise'
import type { RampName } from '../../kit/palette'
import { Picture, tone } from '../../kit/picture'

const picket = (
  p: Picture,
  x: number,
  y0: number,
  y1: number,
  w: number,
  seed: number,
  ramp: RampName = 'wood',
) => {
  board(p, x, y0 + 2, w, y1 - y0 - 2, ramp, 3.9, seed)
  // a cut top in the light
  for (let i = 1; i < w - 1; i++) {
    p.put(x + i, y0, tone(ramp, 6))
    p.put(x + i, y0 + 1, tone(ramp, 5.4))
    p.put(x + i, y0 + 2, tone(ramp, 4.6))
  }
  p.put(x, y0 + 1, tone(ramp, 5))
  p.put(x + w - 1, y0 + 1, tone(ramp, 3))
  for (let y = y0 + 2; y < y1; y++) {
    p.put(x - 1, y, tone(ramp, 1))
    p.put(x + w, y, tone(ramp, 0.4))
  }
  for (let i = -1; i <= w; i++) p.put(x + i, y1, tone(ramp, 0))
}
function fenceH(): Picture {
  const p = new Picture(TILE, 36)
  for (const y of [12, 22])
    for (let x = 0; x < TILE; x++)
      for (let k = 0; k < 5; k++)
        p.put(
          x,
          y + k,
          tone('wood', [5, 4, 3.3, 1.6, 0.4][k]! + (k < 3 ? noise(mirrored(x), k * 8, 9, y) - 0.5 : 0)),
        )
  for (const x of [4, 20]) {
    picket(p, x, 3, 34, 8, x)
    for (const y of [14, 24]) {
      p.put(x + 3, y, tone('dark', 0))
      p.put(x + 2, y - 1, tone('wood', 5.6))
    }
  }
  return p
}
/** Seen along its length: every picket hides the foot of the one behind, the rails show at one side. */
function fenceV(): Picture {
  const p = new Picture(12, 44)
  for (const foot of [26, 42]) {
    for (let y = foot - 14; y < foot - 3; y++)
      for (let k = 0; k < 2; k++) p.put(9 + k, y, tone('wood', y < foot - 12 ? 4.6 : k ? 0.4 : 2.2))
    picket(p, 3, foot - 25, foot, 6, foot)
  }
  return p
}
/** The railing of a bridge: posts with round heads at both ends and every second tile, a broad handrail, crossed bars. */
function railing(tiles: number): Picture {
  const w = tiles * TILE,
    p = new Picture(w, 30),
    posts = Array.from({ length: tiles + 1 }, (_, i) => Math.round((i * (w - 8)) / tiles))
  for (let k = 0; k < posts.length - 1; k++) {
    const a = posts[k]! + 8,
      b = posts[k + 1]!
    for (let x = a; x < b; x++) {
      const u = (x - a) / (b - a - 1)
      for (const y of [14 + u * 8, 22 - u * 8])
        for (let q = 0; q < 3; q++) p.put(x, Math.round(y) + q, tone('wood', [4.2, 3, 0.8][q]!))
    }
    board(p, a, 8, b - a, 4, 'wood', 4.6, k)
    board(p, a, 24, b - a, 3, 'wood', 3.2, k + 9)
    for (let x = a; x < b; x++) p.put(x, 12, tone('dark', 0))
  }
  for (const x of posts) {
    board(p, x + 1, 5, 6, 24, 'wood', 3.4, x)
    for (let j = 0; j < 5; j++)
      for (let i = 0; i < 8; i++)
        if (j > 0 && j < 4 ? true : i > 0 && i < 7)
          p.put(x + i, j, tone('wood', j < 1 ? 6 : j === 4 ? 1 : 5.2 - i * 0.35))
  }
  return p.rim(0.58, 0.88)
}

export default job('fences', () =>
  spriteOutputs('tiles/building', {
    fence_h: fenceH(),
    fence_v: fenceV(),
    rail3: railing(3),
    rail5: railing(5),
    rail7: railing(7),
  }),
)
