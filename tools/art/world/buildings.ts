import { board, boards, eaveShade, lattice, plaster, plinth, roof } from './joinery'
import { hash, noise } from '../kit/noise'
import { Picture, tone } from '../kit/picture'
import type { Sprite } from '../kit/sprite'

function doors(
  p: Picture,
  cx: number,
  y: number,
  w: number,
  h: number,
  ramp: 'wood' | 'red' | 'dark' = 'wood',
) {
  board(p, cx - w / 2 - 4, y - 5, w + 8, h + 5, 'dark', 2.2, 3)
  for (const s of [0, 1]) {
    const x = cx - w / 2 + (s * w) / 2
    boards(p, x, y, w / 2, h, ramp, 2.9, 6, 30 + s)
    board(p, x, y + 4, w / 2, 3, ramp, 3.4, 7)
    board(p, x, y + h - 9, w / 2, 3, ramp, 3.4, 8)
    p.rect(cx - 4 + s * 6, y + (h >> 1), 2, 3, tone('straw', 4))
    p.put(cx - 4 + s * 6, y + (h >> 1) + 3, tone('dark', 0))
  }
  for (let j = 0; j < h; j++) p.put(cx, y + j, tone('dark', 0))
}
function couplet(p: Picture, x: number, y: number, h: number) {
  // red paper strips beside the door
  p.rect(x, y, 6, h, tone('red', 3))
  for (let j = 0; j < h; j++) {
    p.put(x, y + j, tone('red', 4))
    p.put(x + 5, y + j, tone('red', 2))
  }
  for (let j = 4; j < h - 4; j += 6) {
    p.rect(x + 2, y + j, 2, 3, tone('straw', 4))
    p.put(x + 1, y + j + 1, tone('red', 1))
  }
}
function hanging(p: Picture, x: number, y: number, n: number, kind: 'red' | 'orange') {
  // strings of chillies or maize under the eave
  for (let j = 0; j < n; j++)
    for (const d of [-2, 0, 2]) {
      p.rect(x + d + (j & 1), y + j * 2, 2, 2, tone(kind, 3 + (d < 0 ? 1 : d > 0 ? -1 : 0)))
    }
  p.put(x, y - 1, tone('straw', 3))
  p.put(x, y - 2, tone('straw', 2))
}

/** The cabin: timber walls on a stone foot, grey tile roof. The roof is a layer of its own. */
export function house(): Sprite {
  const w = 192,
    h = 176,
    p = new Picture(w, h),
    L = 12,
    R = 180,
    y0 = 84,
    y1 = 162
  boards(p, L, y0, R - L, y1 - y0, 'wood', 3.5, 9, 11, false)
  plaster(p, 66, y0, 60, y1 - y0, 3)
  for (const x of [L - 2, 60, 125, R - 6]) board(p, x, y0, 8, y1 - y0 + 2, 'dark', 3.3, x)
  board(p, L - 2, 104, R - L + 4, 6, 'dark', 3.4, 77)
  plinth(p, L - 4, y1 - 2, R - L + 8, 9)
  doors(p, 96, 116, 32, 46)
  couplet(p, 69, 118, 36)
  couplet(p, 117, 118, 36)
  lattice(p, 25, 113, 26, 21)
  lattice(p, 141, 113, 26, 21)
  hanging(p, 15 + 43, 112, 8, 'red')
  hanging(p, 135, 112, 7, 'orange')
  for (const [x, y, ww] of [
    [74, 162, 44],
    [70, 167, 52],
  ] as const)
    board(p, x, y, ww, 6, 'stone', 4, y)
  for (let x = 12; x < 60; x++)
    if (noise(x, 1, 5, 8) > 0.45) {
      const n = 2 + hash(x, 3) * 6
      for (let k = 0; k < n; k++) p.put(x, 170 - k, tone('leaf', 1.5 + (k / n) * 3))
    }
  for (let x = 132; x < 182; x++)
    if (noise(x, 1, 5, 8) > 0.5) {
      const n = 2 + hash(x, 3) * 5
      for (let k = 0; k < n; k++) p.put(x, 170 - k, tone('leaf', 1.5 + (k / n) * 3))
    }
  const top = roof(new Picture(w, h), { cx: 96, ridge: 20, eave: 103, top: 84, bottom: 95, lift: 9, seed: 4 })
  return {
    w,
    h,
    foot: [96, 174],
    body: p.rim(0.6, 0.85),
    top: eaveShade(top.rim(0.6, 0.9), L - 2, 98, R - L + 4, 10, 4),
    light: [
      [-58, -52],
      [58, -52],
    ],
    base: [-86, -80, 86, -4],
  }
}

/** White walls between stepped gable walls, each step capped with tiles. */
export function villageHouse(): Sprite {
  const w = 208,
    h = 188,
    p = new Picture(w, h),
    L = 12,
    R = 196,
    y0 = 92,
    y1 = 176
  plaster(p, L - 7, y0, R - L + 14, y1 - y0, 9)
  board(p, L - 7, y0, R - L + 14, 6, 'dark', 3, 2) // the wall plate, seen when the roof fades
  plinth(p, L - 8, y1 - 6, R - L + 16, 10)
  doors(p, 104, 128, 34, 46, 'dark')
  couplet(p, 74, 132, 36)
  couplet(p, 129, 132, 36)
  roof(p, { cx: 104, ridge: 122, eave: 130, top: 26, bottom: 30, lift: 3, ridgeTall: 3 })
  lattice(p, 32, 128, 28, 22)
  lattice(p, 148, 128, 28, 22)
  const top = roof(new Picture(w, h), {
    cx: 104,
    ridge: 30,
    eave: 114,
    top: 88,
    bottom: 90,
    lift: 0,
    seed: 14,
  })
  for (const side of [0, 1])
    for (let k = 0; k < 3; k++) {
      // steps come down toward the viewer
      const x = side ? R - 5 : L - 7,
        y = 18 + k * 29,
        last = k === 2
      plaster(top, x, y, 12, last ? 42 : 33, 20 + k + side)
      for (let j = 0; j < (last ? 42 : 33); j++)
        if (side) top.mul(x + 11, y + j, 0.8)
        else top.mul(x + 11, y + j, 0.72)
      for (let j = 0; j < 6; j++)
        for (let i = -3; i < 15; i++)
          if (j > 0 || (i > -3 && i < 14))
            top.put(
              x + i,
              y - 3 + j + (i < -1 || i > 12 ? -1 : 0),
              tone('tile', j === 0 ? 5 : j === 1 ? 4 : j < 4 ? (i & 3 ? 3 : 1) : 0.6),
            )
      for (let i = 0; i < 12; i++) {
        top.mul(x + i, y + 3, 0.72)
        top.mul(x + i, y + 4, 0.84)
      }
    }
  return {
    w,
    h,
    foot: [104, 184],
    body: p.rim(0.6, 0.85),
    top: eaveShade(top.rim(0.6, 0.9), L + 5, 112, R - L - 10, 8, 4),
    light: [
      [-58, -46],
      [58, -46],
    ],
    base: [-92, -84, 92, -4],
  }
}

/** One wall section; its tile period divides 32, so sections join without a seam. */
export function wallH(): Sprite {
  const w = 32,
    h = 46,
    p = new Picture(w, h)
  for (let y = 8; y < 40; y++)
    for (let x = 0; x < w; x++)
      p.put(x, y, tone('plaster', 4.5 - (y > 33 ? 1 : 0) + (noise(x < 16 ? x : 32 - x, y, 9, 3) - 0.5)))
  for (let y = 39; y < 46; y++)
    for (let x = 0; x < w; x++)
      p.put(
        x,
        y,
        tone(
          'stone',
          (x % 16 === 15 && y < 43) || ((x + 8) % 16 === 15 && y >= 43) || y === 45
            ? 1.2
            : y === 39 || y === 43
              ? 3.8
              : 3,
        ),
      )
  for (let x = 0; x < w; x++) {
    for (let y = 14; y < 18; y++) p.mul(x, y, 0.66)
    p.mul(x, 18, 0.84)
  }
  return { w, h, foot: [16, 45], body: p, top: coping(new Picture(w, h), 0, 1, 32), base: [-16, -8, 16, 0] }
}
function coping(p: Picture, x0: number, y0: number, w: number) {
  for (let x = 0; x < w; x++)
    for (let y = 0; y < 14; y++) {
      const f = (x & 7) / 8
      let s = f < 0.15 ? 2.9 : f < 0.4 ? 4 : f < 0.65 ? 3.2 : f < 0.8 ? 2.2 : 0.9
      if (y < 4) s = y === 0 ? 5 : y === 3 ? 0.8 : 3.2
      else if (y === 9) s -= 0.9
      else if (y > 11) s = f < 0.8 ? (y === 13 ? 1 : 4.4) : 0.3
      p.put(x0 + x, y0 + y, tone('tile', s))
    }
  return p
}
export function gate(): Sprite {
  const w = 96,
    h = 109,
    p = new Picture(w, h)
  for (const x of [6, 74]) {
    plaster(p, x, 38, 16, 62, x)
    plinth(p, x - 1, 97, 18, 10)
    board(p, x === 6 ? 21 : 71, 38, 4, 67, 'dark', 3, x)
  }
  board(p, 20, 40, 56, 12, 'dark', 3.2, 4)
  board(p, 33, 42, 30, 8, 'wood', 5, 5)
  for (let i = 0; i < 4; i++) p.rect(37 + i * 6, 44, 3, 4, tone('dark', 1))
  board(p, 21, 103, 54, 4, 'stone', 3.6, 6)
  for (const x of [20, 76])
    for (let j = 0; j < 13; j++)
      for (let i = -4; i < 4; i++)
        if (Math.abs(i + 0.5) < (j < 2 || j > 10 ? 2.5 : 4.2))
          p.put(x + i, 51 + j, tone(j < 2 || j > 10 ? 'straw' : 'red', j < 2 || j > 10 ? 2 : 3.6 - i * 0.35)) // lanterns
  const top = roof(new Picture(w, h), {
    cx: 48,
    ridge: 12,
    eave: 38,
    top: 42,
    bottom: 47,
    lift: 6,
    seed: 24,
    ridgeTall: 5,
  })
  return {
    w,
    h,
    foot: [48, 107],
    body: p.rim(0.6, 0.85),
    top: eaveShade(top.rim(0.6, 0.9), 6, 36, 84, 7, 3),
    light: [
      [-28, -52],
      [28, -52],
    ],
    base: [-44, -8, 44, 0],
  }
}
