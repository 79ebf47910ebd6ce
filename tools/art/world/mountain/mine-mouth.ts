/** The old mine's mouth: the mountain that comes down over it, and the timbered gate in its foot. */
import { glyph } from '../../kit/glyphs'
import { board, growth } from '../../kit/joinery'
import { clamp, hash, noise, rng } from '../../kit/noise'
import { Picture, stamp, tone } from '../../kit/picture'
import { rock } from '../nature/litter'
import { along, type Line, lip, mossAt, mossStep, rockAt } from './rock-face'

/** The gate's picture begins in this row of the mountain's, and its rock goes on in the same planes. */
const GATE = 104
/** Behind the gate runs the foot of the wall. */
const FOOT = 140
const SHADE = [0x22, 0x28, 0x46] as const
/** The planes of the buttress in which the gate stands; `u` runs from its middle. */
const buttress = (u: number, y: number): number =>
  rockAt(u, y - GATE, 9) + 0.6 + clamp(0.42 - y / FOOT, -0.45, 0.42) * 0.9

/**
 * The mountain over the mine's mouth. Out of it a buttress comes toward us, broadest at the wall's foot; from there its
 * own foot runs inward on both sides to where the gate stands, over broken rock on which one can walk.
 */
export function overMine(): Picture {
  const w = 316,
    h = 222,
    mid = w / 2,
    p = new Picture(w, h),
    left = (y: number) => 6 + noise(y, 1, 15, 860) * 9 + Math.max(0, 60 - y) * 0.25,
    right = (y: number) => w - 14 - noise(y, 2, 15, 860) * 9 - Math.max(0, 60 - y) * 0.2,
    top = (x: number) => along(RIM, x) + (noise(x, 3, 23, 861) - 0.5) * 6 + noise(x, 4, 8, 862) * 4,
    // how far the buttress reaches on both sides
    near = (y: number, side: number) =>
      along(side < 0 ? LEFT : RIGHT, y) +
      (noise(y, 5 + side, 13, 863) - 0.5) * 9 +
      (noise(y, side, 4, 864) - 0.5) * 4,
    foot = (x: number) => FOOT - 2 - noise(x, 6, 13, 864) * 5
  for (let x = 0; x < w; x++)
    for (let y = Math.round(top(x)); y < GATE + 100; y++) {
      const u = x - mid,
        side = Math.sign(u) || 1,
        reach = near(y, side),
        inner = reach - Math.abs(u),
        pillar = inner > 0
      if (!pillar && y > foot(x)) continue
      if (x < left(y)) continue
      if (x >= right(y)) {
        if (y > 58 && y < FOOT - 6 && x < right(y) + 5 + noise(y, 7, 9, 865) * 5) p.put(x, y, SHADE, 110)
        continue
      }
      let s = pillar ? buttress(u, y) : rockAt(u + 20, y - 30, 14) + (0.22 - y / FOOT) * 0.9
      if (pillar) {
        // its flanks turn away, the left one into the light
        const flank = clamp((Math.abs(u) - 50 - noise(y, side, 17, 872) * 10) / 8)
        s += flank * (side < 0 ? 0.5 : -1)
        if (inner < 3) s += side < 0 ? 0.9 : -1.2
      }
      // its shade on the wall to its right
      else if (side > 0 && -inner < 12 + y * 0.06 + noise(y, 8, 11, 866) * 9) s -= 1.7
      if (x - left(y) < 3) s += 0.8
      if (right(y) - x < 7) s -= 1.2
      const moss = mossAt(x, y, 867, 0.66)
      p.put(x, y, tone(moss ? 'leaf' : 'stone', clamp(moss ? mossStep(s) : s, 0, 5)))
    }
  for (let x = 0; x < w; x++) if (p.has(x, Math.round(top(x)) + 2)) lip(p, x, x + 1, top, 868, 7)
  const R = rng(869),
    stones: { x: number; y: number; size: number }[] = []
  // along the wall
  for (let k = 0; k < 16; k++) {
    const x = 8 + R() * (w - 34)
    if (Math.abs(x - mid) > 92) stones.push({ x, y: FOOT + 3, size: 7 + R() * R() * 20 })
  }
  // broken off the buttress: a few blocks at its foot, chips further out
  for (const side of [-1, 1])
    for (let k = 0; k < 34; k++) {
      const y = FOOT + 4 + R() * 70,
        far = R() ** 1.6 * 38,
        size = k % 7 ? 5 + R() * (8 - far * 0.13) : 15 + R() * 9
      stones.push({ x: mid + side * (near(Math.min(y, 205), side) - 3 + (k % 7 ? far : far * 0.1)), y, size })
    }
  // and before the timbers' feet
  for (let k = 0; k < 14; k++) {
    const u = (k & 1 ? 1 : -1) * (37 + R() * 32)
    stones.push({ x: mid + u, y: GATE + 106 + R() * 6, size: 6 + R() * R() * 12 })
  }
  stones.sort((a, b) => a.y - b.y)
  for (const [k, { x, y, size }] of stones.entries()) {
    if (size < 7) {
      chip(p, Math.round(x), Math.round(y), size > 5 ? 4 : 3)
      continue
    }
    const n = Math.round(size),
      stone = rock(n, Math.max(3, Math.round(n * (0.6 + hash(k, 1, 873) * 0.25))), 870 + k, 0.25),
      [X, Y] = [Math.round(x - n / 2), Math.round(y - stone.h)],
      // the buttress keeps the light from those to its right
      dim = x > mid && x - mid < near(Math.min(y, 205), 1) + 12 ? 0.74 : 1
    for (let j = 0; j < stone.h; j++)
      for (let i = 0; i < n; i++) {
        if (!stone.has(i, j)) continue
        if (dim < 1) stone.mul(i, j, dim)
        if (j > stone.h * 0.5 && !p.has(X + i + 2, Y + j + 1)) p.put(X + i + 2, Y + j + 1, SHADE, 90)
      }
    p.blit(stone, X, Y)
  }
  for (let x = 8; x < w - 14; x += 8) if (Math.abs(x - mid) > 96) growth(p, x, x + 8, FOOT - 1, 890, 0.45)
  return p
}
/** A splinter, with a lit back and its own shade. */
function chip(p: Picture, x: number, y: number, n: number) {
  p.rect(x, y - 2, n, 1, tone('stone', 4)).rect(x, y - 1, n, 1, tone('stone', 2))
  if (n > 3) p.rect(x + 1, y - 3, n - 2, 1, tone('stone', 4))
  for (let i = 1; i <= n; i++) if (!p.has(x + i, y)) p.put(x + i, y, SHADE, 90)
}
const RIM: Line = [
  [0, 44],
  [34, 38],
  [56, 25],
  [100, 17],
  [146, 6],
  [176, 11],
  [192, 22],
  [232, 27],
  [262, 39],
  [316, 45],
]
const LEFT: Line = [
  [0, 34],
  [44, 40],
  [66, 52],
  [104, 68],
  [134, 94],
  [150, 88],
  [176, 76],
  [210, 67],
]
const RIGHT: Line = [
  [0, 18],
  [30, 34],
  [70, 42],
  [104, 66],
  [136, 86],
  [156, 80],
  [180, 72],
  [210, 66],
]

/** A timbered mouth in the rock: boards nailed across it, or the dark behind, with the rails of the ore carts. */
export function mineGate(w: number, open: boolean): Picture {
  const h = 104,
    p = new Picture(w, h),
    c = w >> 1
  // the mountain's own rock, hewn back round the timbers
  for (let x = 0; x < w; x++)
    for (let y = 0; y < h - 2; y++) {
      const u = x - c,
        out = Math.max(Math.abs(u) - 34, 26 - y)
      if (y > 60 && c - Math.abs(u) < noise(y, u < 0 ? 1 : 2, 9, 841) * 5) continue
      const flank = clamp((Math.abs(u) - 50 - noise(GATE + y, Math.sign(u), 17, 872) * 10) / 8)
      let s = buttress(u, GATE + y) + flank * (u < 0 ? 0.5 : -1)
      if (out < 1 + noise(x, y, 9, 843) * 12) s -= u > 0 || y < 27 ? 1.1 : 0.6
      // up here it would be taken for a ledge, and lie full of snow
      const moss = y > 22 && mossAt(x, y, 842, 0.67)
      p.put(x, y, tone(moss ? 'leaf' : 'stone', clamp(moss ? mossStep(s) : s, 0, 5)))
    }
  for (let y = 36; y < 102; y++)
    for (let x = c - 27; x < c + 27; x++) {
      const deep = Math.hypot((x - c) / 27, (y - 102) / 66)
      p.put(x, y, tone('dark', deep > 0.9 && hash(x >> 2, y >> 2, 844) > 0.5 ? 1 : 0))
    }
  if (open) {
    // the first frames of the gallery fade into the dark
    for (const [d, s] of [
      [9, 1.6],
      [16, 0.9],
    ] as const) {
      for (const x of [c - 27 + d, c + 24 - d]) p.rect(x, 38 + d, 3, 62 - d * 1.6, tone('wood', s))
      p.rect(c - 27 + d, 38 + d, 54 - d * 2, 3, tone('wood', s + 0.3))
    }
    for (let k = 0; k < 5; k++) p.rect(c - 12 + k, 98 - k * 6, 24 - k * 2, 3, tone('wood', 2.6 - k * 0.5))
    for (let k = 0; k < 30; k++)
      for (const side of [-1, 1])
        p.rect(Math.round(c + side * (9 - k * 0.14)) - 1, 101 - k, 2, 1, tone('iron', 4 - k / 9))
  }
  for (const x of [c - 33, c + 26]) board(p, x, 34, 7, 68, 'wood', 3, x)
  board(p, c - 38, 27, 76, 9, 'wood', 3.6, 845)
  for (const [x, d] of [
    [c - 26, 1],
    [c + 23, -1],
  ] as const)
    for (let k = 0; k < 10; k++) p.rect(x + k * d, 46 - k, 3, 3, tone('wood', 2.6))
  for (const x of [c - 31, c + 29]) for (const y of [30, 38]) p.rect(x, y, 2, 2, tone('iron', 4))
  if (!open) {
    for (const [y, tilt, s] of [
      [46, 5, 3.6],
      [61, -4, 3.1],
      [76, 3, 3.9],
      [89, -2, 3.3],
    ] as const)
      for (let i = -31; i < 32; i++)
        for (let j = 0; j < 9; j++) {
          const Y = Math.round(y + (i / 31) * tilt) + j
          p.put(
            c + i,
            Y,
            tone(
              'wood',
              s + (j === 0 ? 0.9 : j === 8 ? -1.6 : 0) + (noise(i, j * 6 + y, 13, 846) - 0.5) * 1.5,
            ),
          )
          if (Math.abs(Math.abs(i) - 27) < 1 && j > 2 && j < 5) p.put(c + i, Y, tone('iron', 1))
        }
    // a warning, nailed on long ago
    board(p, c - 8, 55, 17, 14, 'straw', 3.6, 847)
    glyph(p, '止', c - 4, 58, tone('red', 2))
  } else {
    for (const [x, y] of [
      [c - 23, 44],
      [c + 18, 44],
    ] as const)
      stamp(p, x, y, '.k./kkk/aba/aba/kkk', {
        k: tone('dark', 1),
        a: tone('orange', 4),
        b: tone('orange', 6),
      })
  }
  for (const [x, n] of [
    [3, 17],
    [18, 13],
    [w - 21, 18],
    [w - 34, 12],
  ] as const)
    p.blit(rock(n, Math.round(n * 0.75), 850 + n, 0.5), x, h - Math.round(n * 0.72) - 1)
  growth(p, 2, c - 32, h - 1, 848, 0.6)
  growth(p, c + 32, w - 2, h - 1, 849, 0.6)
  return p
}
