/** Cliffs that join, and what leads over them: steps, bridges and the waterfall. */
import { INK, INKS } from '../../kit/ground/inks'
import { job, spriteOutputs } from '../../kit/job'
import { board, disc, growth } from '../../kit/joinery'
import { leaf } from '../../kit/leaves'
import { clamp, hash, noise, rng } from '../../kit/noise'
import { Picture, tone } from '../../kit/picture'
import { sheet } from '../../kit/sheet'
import { logEnd } from '../../kit/vessels'
import { rock } from '../nature/litter'
import { lip, PERIOD, rockAt } from './rock-face'

interface Face {
  w: number
  h: number
  own: number
  /** Room above the edge for what grows there. */
  above?: number
  /** The rock falls away toward this side. */
  end?: 'left' | 'right'
  wet?: boolean
}
/** Joins its neighbours in outline too: the edge above and the foot are the same at both sides. */
function face({ w, h, own, above = 0, end, wet }: Face): Picture {
  const p = new Picture(w, h),
    mid = Math.floor(w / 2),
    bow = (u: number) => Math.cos((u / PERIOD) * Math.PI) ** 2,
    edge = (x: number) => above + 3 + bow(x - mid) * (noise(x, own, 16, 520) * 6 - 3),
    cut = (y: number) =>
      noise(y, own, 11, 521) * (end === 'left' ? 4 : 10) + (end === 'left' ? 0 : 5 - (y / h) * 4)
  for (let x = 0; x < w; x++)
    for (let y = Math.round(edge(x)); y < h - 2; y++) {
      const u = x - mid,
        inward = end === 'left' ? x : end === 'right' ? w - 1 - x : 99
      if (inward < cut(y)) continue
      let s = rockAt(u, y - above, own)
      const v = (y - above) / (h - above)
      s += (0.45 - v) * 1.1
      if (end === 'right' && inward < cut(y) + 7) s -= 1.2
      if (end === 'left' && inward < cut(y) + 3) s += 0.8
      if (wet) s -= 0.5 * bow(u)
      const moss = noise(x, y * 1.5, 10, 523 + own) * bow(u) > (wet ? 0.5 : 0.7) - v * 0.1
      p.put(x, y, tone(moss ? 'leaf' : 'stone', clamp(moss ? s * 0.9 : s, 0, 5)))
    }
  lip(p, end === 'left' ? 2 : 0, end === 'right' ? w - 12 : w, edge, 524)
  if (wet)
    for (const x0 of [31, 52, 57, 78])
      for (let y = above + 9, x = x0; y < h - 6; y++) {
        if (hash(y, x0) > 0.86) x += hash(y, x0, 2) > 0.5 ? 1 : -1
        p.put(x, y, tone('water', (y + x0) % 9 < 3 ? 5 : 3.4))
        if (hash(y, x0, 3) > 0.4) p.put(x + 1, y, tone('water', 2.4))
      }
  // broken pieces lie along the foot
  const R = rng(530 + own)
  for (let k = 0; k < 7; k++) {
    const size = 8 + Math.floor(R() * 9),
      x = Math.round(10 + ((w - 20) * (k + R() * 0.6)) / 7 - size / 2)
    if ((end === 'left' && x < 8) || (end === 'right' && x + size > w - 8)) continue
    p.blit(rock(size, Math.round(size * 0.72), 531 + own * 9 + k, 0.4), x, h - Math.round(size * 0.66) - 1)
  }
  growth(p, end === 'left' ? 3 : 0, end === 'right' ? w - 8 : w, h - 1, 532 + own, 0.55)
  return p
}
/** Ivy that hangs down from a shrub at the edge. */
function vines(): Picture {
  const p = face({ w: 108, h: 112, own: 5, above: 15 }),
    R = rng(540),
    strands = Array.from({ length: 15 }, (_, k) => ({
      x: 20 + k * 4.7 + R() * 4,
      long: 26 + R() * 46 * Math.sin(((k + 1) / 16) * Math.PI),
      s: 1.4 + R() * 1.8,
    })).sort((a, b) => a.s - b.s)
  for (const { x, long, s } of strands)
    for (let k = 0; k < long; k += 3) {
      const X = x + Math.sin(k / 9 + x) * 2
      p.put(X, 14 + k, tone('leaf', 0))
      p.put(X, 15 + k, tone('leaf', 0))
      for (const side of [-1, 1])
        leaf(p, {
          ...{ x: X, y: 13 + k, len: 4.4 * (1 - (k / long) * 0.4), half: 1.5, ramp: 'leaf' as const },
          ...{ s: s + (1 - k / long) * 1.2, angle: Math.PI / 2 - side * (0.8 + R() * 0.5) },
        })
    }
  for (let k = 0; k < 34; k++)
    leaf(p, {
      ...{ x: 24 + R() * 62, y: 15 + R() * 6, len: 6 + R() * 7, half: 1.9, ramp: 'leaf' as const },
      ...{ s: 2.2 + R() * 1.8, angle: -Math.PI * (0.1 + R() * 0.8), droop: 0.4 },
    })
  return p
}

/** Long worn steps, seen from above: a light tread, a dark riser, moss in the corners. */
function steps(): Picture {
  const p = new Picture(85, 160)
  for (let row = 0; row < 16; row++) {
    const y = row * 10,
      wide = 33 + Math.round(noise(row * 7, 0, 9, 550) * 7)
    for (let x = 42 - wide; x < 43 + wide; x++)
      for (let j = 0; j < 10; j++) {
        const u = x - 42 + row * 13,
          stone = Math.floor((u + 400) / 23),
          joint = (u + 400) % 23 < 1 && j < 8,
          moss = noise(x, y + j, 8, 551) + (Math.abs(x - 42) / wide) * 0.42 > 0.92
        let s = j === 0 ? 4.9 : j < 7 ? 3.8 + (hash(stone, row, 552) - 0.5) * 0.9 : j === 7 ? 1.8 : 0.8
        if (joint) s -= 1.7
        if (j < 7 && Math.abs(x - 42) < 14 && noise(x, y, 9, 553) > 0.35) s += 0.3 // worn where feet go
        p.put(x, y + j, tone(moss ? 'leaf' : 'stone', moss ? s * 0.85 : s))
      }
  }
  p.rim(0.6, 0.85)
  for (let row = 0; row < 16; row += 2)
    for (const x of [0, 71])
      if (hash(row, x, 554) > 0.3)
        p.blit(rock(13, 10, 555 + row + x, 0.7), x + Math.round(hash(row, x, 556) * 2), row * 10 + 3)
  return p
}
/** Sawn planks across two beams, walked from left to right. */
function planks(): Picture {
  const p = new Picture(77, 48)
  for (const y of [7, 38]) board(p, 0, y, 77, 5, 'dark', 2.6, y)
  for (let k = 0; k < 9; k++) {
    const off = Math.round((hash(k, 3, 560) - 0.5) * 3)
    board(p, 2 + k * 8, 3 + off, 8, 42, 'wood', 3.4 + hash(k, 4, 560) * 0.9, 561 + k)
    for (const y of [9, 40]) p.put(5 + k * 8, y, tone('iron', 1))
  }
  for (const x of [3, 70]) board(p, x, 0, 4, 48, 'dark', 3, x)
  return p.rim(0.55, 0.86)
}
/** Three trunks side by side, flattened on top by many feet. */
function logBridge(): Picture {
  const p = new Picture(132, 40)
  for (const [k, [x, y, w]] of (
    [
      [4, 2, 124],
      [1, 13, 127],
      [6, 25, 122],
    ] as const
  ).entries()) {
    for (let j = 0; j < 12; j++)
      for (let i = 0; i < w; i++) {
        const worn = j > 1 && j < 7,
          grain = noise(i, j * 6, 14, 570 + k) - 0.5,
          bump = j === 0 || j === 11 ? noise(i, k, 9, 571) > 0.8 : false
        if (bump) continue
        p.put(
          x + i,
          y + j,
          tone(
            worn ? 'wood' : 'bark',
            worn ? 4 + grain * 1.7 - (j === 6 ? 0.6 : 0) : j < 2 ? 4 + grain : 2.7 - (j - 7) * 0.5 + grain,
          ),
        )
      }
    logEnd(p, x + 4, y + 6, 5)
  }
  for (const x of [24, 104])
    for (let j = 1; j < 38; j++)
      for (let i = 0; i < 4; i++) p.put(x + i, j, tone('straw', ((i + j) & 3) < 2 ? 3.4 : 2))
  p.rim(0.55, 0.86)
  for (let x = 8; x < 124; x++)
    if (noise(x, 4, 8, 573) > 0.64) for (let j = 0; j < 3; j++) p.put(x, 35 - j, tone('leaf', 1.6 + j))
  return p
}
/** Where a shelter could stand: levelled earth, a cord from peg to peg, and four holes for its posts between stones. */
function site(): Picture {
  const p = new Picture(101, 60)
  for (let y = 0; y < 60; y++)
    for (let x = 0; x < 101; x++) {
      const inner = Math.min(x, 100 - x, y, 59 - y) - noise(x, y, 8, 580) * 7
      if (inner < 0 || (inner < 2 && hash(x, y, 581) > 0.5)) continue
      p.put(x, y, tone('earth', 3.7 + (noise(x, y * 1.6, 13, 582) - 0.5) * 1.8 - (inner < 2 ? 0.9 : 0)))
    }
  const corners = [
    [15, 12],
    [86, 12],
    [15, 48],
    [86, 48],
  ] as const
  for (const [x, y] of corners) {
    for (const [dx, dy, r] of [
      [-7, 1, 4],
      [6, -2, 4.4],
      [1, 6, 4],
      [-2, -5, 3.4],
    ] as const)
      disc(p, x + dx, y + dy, r, r * 0.7, 'stone', (u, v) => 3.8 - u * 0.6 - v * 0.9)
    disc(p, x, y, 4, 3, 'dark', (_, v) => (v < 0 ? 0 : 1))
  }
  for (let x = 22; x < 80; x++)
    for (const y of [11, 47]) {
      const sag = Math.round(Math.sin(((x - 22) / 58) * Math.PI) * 2)
      p.put(x, y + sag, tone('straw', 4.4 - (x & 1)))
      p.mul(x, y + sag + 1, 0.78)
    }
  for (const x of [22, 79]) for (const y of [11, 47]) board(p, x - 1, y - 4, 3, 8, 'wood', 4, x)
  return p
}

type Edge = (y: number) => number
/** Water runs down through the cells by a quarter of its pattern each, so that it never jumps. */
function curtain(p: Picture, cell: number, end: number, left: Edge, right: Edge, start: Edge = () => 0) {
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
/** Where the stream comes over the cliff, between the faces to its left and right. */
function brink(cell: number): Picture {
  const p = new Picture(160, 100)
  for (let x = 0; x < 160; x++)
    for (let y = 6; y < 98; y++) {
      const s = rockAt(x < 66 ? x + 54 : x - 135, y - 4, 2) + (0.45 - y / 100) * 1.1,
        moss = noise(x, y * 1.4, 9, 600) > 0.64
      p.put(x, y, tone(moss ? 'leaf' : 'stone', clamp(moss ? s * 0.9 : s, 0, 5)))
    }
  lip(p, 0, 160, () => 6, 601)
  curtain(
    p,
    cell,
    98,
    (y) => 29 + Math.sin(y / 15) * 1.5,
    (y) => 98 + Math.sin(y / 12) * 1.5,
  )
  return p
}
/** The stream runs shallow to the brink; flat stones lead across. */
function ford(): Picture {
  const w = 110,
    h = 140,
    p = new Picture(w, h),
    ramp = INKS[INK.water]!,
    bank = INKS[INK.earth]!
  for (let y = 0; y < h; y++) {
    const t = y / h,
      left = 3 + t * 16 + (noise(y, 1, 15, 610) - 0.5) * 13 * (1 - t) + hash(y >> 1, 1, 614),
      right = w - 3 - t * 17 + (noise(y, 2, 15, 610) - 0.5) * 13 * (1 - t) - hash(y >> 1, 2, 614)
    for (let x = Math.round(left); x < right; x++) {
      const edge = Math.min(x - left, right - x),
        long = noise(x, y * 3, 30, 611),
        s =
          4.4 +
          (long - 0.5) * 2 +
          (edge < 5 ? 0.9 : 0) +
          (t > 0.86 ? 1.2 : 0) +
          (noise(x * 3, y * 0.4, 9, 612) > 0.82 ? 1.6 : 0)
      // it grows out of the stream above
      p.put(x, y, edge < 1.5 && y > 40 ? bank[2]! : ramp[Math.round(clamp(s, 2, 12))]!, Math.min(255, y * 9))
    }
  }
  for (const [x, y, r] of [
    [13, 92, 9],
    [33, 87, 10],
    [54, 92, 11],
    [75, 88, 10],
    [95, 93, 8],
    [42, 112, 6],
    [68, 64, 7],
  ] as const) {
    disc(p, x, y + 3, r + 1.6, r * 0.56 + 1, 'water', () => 5)
    disc(p, x, y + 2, r, r * 0.56, 'stone', () => 1)
    disc(
      p,
      x,
      y,
      r,
      r * 0.56,
      'stone',
      (u, v) => 3.9 - u * 0.5 - v * 0.6 + (noise(x + u * r, y + v * r, 5, 613) - 0.5),
    )
  }
  return p
}
/** Takes up the water where the brink lets it go, between crags that lean on the cliff's foot. */
function fall(cell: number): Picture {
  const w = 154,
    h = 176,
    p = new Picture(w, h),
    left = (y: number) => 42 - (y / 150) * 9 + Math.sin(y / 17) * 3,
    right = (y: number) => 111 + (y / 150) * 9 + Math.sin(y / 13 + 2) * 3
  for (let y = 40; y < 152; y++)
    for (let x = 0; x < w; x++) {
      const side = Math.min(x, w - 1 - x),
        foot = 132 + Math.min(18, side * 0.5) + noise(x, 2, 9, 590) * 4
      if (y > foot || side < noise(y, x < 77 ? 1 : 2, 12, 591) * 5) continue
      const near = Math.max(left(y) - x, x - right(y)),
        top = 44 + Math.max(0, near) * 0.55 + noise(x, 5, 8, 593) * 14
      if (near < -2 || y < top) continue
      const moss = noise(x, y * 1.4, 9, 592) > 0.62 - Math.max(0, 14 - near) * 0.01
      const s = rockAt(x - 77, y, 7) + (y < top + 4 ? 0.9 : 0) + (0.5 - y / 150) - (near < 6 ? 0.9 : 0)
      p.put(x, y, tone(moss ? 'leaf' : 'stone', clamp(moss ? s * 0.9 : s, 0, 5)))
    }
  p.rim(0.6, 0.9)
  curtain(p, cell, 158, left, right, (strand) => 32 + hash(strand, 3, 594) * 22)
  // two boulders part it
  p.blit(rock(24, 22, 597, 0.5), 53, 74).blit(rock(17, 15, 598, 0.5), 88, 108)
  for (const [x, y, n] of [
    [53, 73, 24],
    [88, 107, 17],
  ] as const)
    for (let i = 0; i < n; i++)
      for (let k = 0; k < 3 + ((i + cell) & 1); k++)
        p.put(x + i, y + k - Math.round(Math.sin((i / n) * 3.14) * 3) + 3, tone('rice', 5 - (k > 2 ? 1 : 0)))
  // foam boils up where it strikes the pool and drifts outward
  for (let k = 0; k < 96; k++) {
    const t = (hash(k, 1, 599) + cell / 4) % 1,
      a = hash(k, 2, 599) * 2 - 1,
      x = 77 + a * (38 + t * 28),
      y = 151 + (1 - a * a) * 8 + t * 15 - Math.sin(t * 3.14) * 5,
      r = (1 - t) * 5 + 1.2
    for (let j = -r * 0.7; j <= r * 0.7; j++)
      for (let i = -r; i <= r; i++)
        if ((i / r) ** 2 + (j / r / 0.7) ** 2 <= 1)
          p.put(
            Math.round(x + i),
            Math.round(y + j),
            tone(t > 0.6 ? 'water' : 'rice', t > 0.6 ? 5 : j > r * 0.2 ? 4 : 5),
          )
  }
  return p
}
const running = (paint: (cell: number) => Picture) => sheet([0, 1, 2, 3].map(paint), 4)

export default [
  job('cliffs', () =>
    spriteOutputs('v116/spr', {
      cliff_s1: face({ w: 114, h: 96, own: 1 }),
      cliff_s2: face({ w: 114, h: 95, own: 2 }),
      cliff_s3: face({ w: 111, h: 98, own: 3 }),
      cliff_s4: face({ w: 107, h: 95, own: 4 }),
      cliff_vine: vines(),
      cliff_wet: face({ w: 112, h: 106, own: 6, above: 8, wet: true }),
      cliff_end_l: face({ w: 109, h: 102, own: 8, above: 4, end: 'left' }),
      cliff_end_r: face({ w: 92, h: 105, own: 9, above: 7, end: 'right' }),
    }),
  ),
  job('ways over rock', () =>
    spriteOutputs('v116/spr', {
      set_steps_long: steps(),
      set_plank_a: planks(),
      set_log_bridge_h: logBridge(),
      set_rest_shed_site: site(),
      set_waterfall: running(fall),
      set_waterfall_top: running(brink),
      set_ford: ford(),
    }),
  ),
]
