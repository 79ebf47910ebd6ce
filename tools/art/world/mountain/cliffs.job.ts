/** Cliffs that join, and what leads over them: steps, bridges and the waterfall. */
import { INK, INKS } from '../../kit/ground/inks'
import { job, spriteOutputs } from '../../kit/job'
import { board, disc, growth } from '../../kit/joinery'
import { clamp, hash, noise, rng } from '../../kit/noise'
import { Picture, tone } from '../../kit/picture'
import { sheet } from '../../kit/sheet'
import { logEnd } from '../../kit/vessels'
import { rock } from '../nature/litter'
import { lip, mossAt, mossStep, rockAt } from './rock-face'
import { upperFall } from './upper-fall'
import { walls } from './walls'

/** Broad flanks turn toward the light or away from it, so that a wall of many faces is no fence. */
const relief = (u: number, y: number, own: number) => {
  const fold = noise(u + y * 0.3, own * 9, 34, 526)
  return fold > 0.56 ? 0.7 : fold < 0.42 ? -0.9 : 0
}
const SHADE = [0x22, 0x2c, 0x54] as const
/** A rib of harder rock stands out from the wall, throws its shade to the right and looks over the edge. */
function crag(w: number, h: number, own: number): Picture {
  const p = new Picture(w, h),
    room = 10,
    mid = (w - room) / 2,
    half = (y: number) => mid * (0.52 + 0.42 * (y / h) ** 0.8) + (noise(y, own, 13, 535) - 0.5) * 7,
    lean = (y: number) => mid + (1 - y / h) * (hash(own, 1, 536) - 0.5) * 12,
    top = (x: number) => 3 + Math.abs(x - lean(0)) * 0.3 + noise(x, own, 9, 537) * 7
  for (let y = 0; y < h - 2; y++)
    for (let x = 0; x < w; x++) {
      const l = lean(y) - half(y),
        r = lean(y) + half(y)
      if (y < top(x) || x < l) continue
      if (x >= r) {
        if (y > h - 82 && y < h - 5 && x < r + 4 + noise(y, own, 9, 538) * 6) p.put(x, y, SHADE, 110)
        continue
      }
      let s = rockAt(x - mid + own * 13, y + own * 17, own) + 0.7 - (y / h) * 1.1
      if (x - l < 3) s += 0.9
      if (r - x < 9) s -= r - x < 3 ? 2.2 : 1.2
      const moss = mossAt(x, y, 539 + own, 0.68)
      p.put(x, y, tone(moss ? 'leaf' : 'stone', clamp(moss ? mossStep(s) : s, 0, 5)))
    }
  const [l, r] = [Math.ceil(lean(9) - half(9)), Math.floor(lean(9) + half(9))]
  for (let x = l - 4; x < r + 5; x++)
    if (p.has(x, Math.round(top(x)) + 2)) lip(p, x, x + 1, top, 540 + own, 6)
  for (const [k, x] of [0.04, 0.3, 0.62, 0.8].entries()) {
    const size = 9 + Math.floor(hash(k, own, 541) * 10)
    p.blit(
      rock(size, Math.round(size * 0.72), 542 + own * 5 + k, 0.4),
      Math.round(x * (w - room)),
      h - Math.round(size * 0.68),
    )
  }
  growth(p, 3, w - room, h - 1, 543 + own, 0.45)
  return p
}
/**
 * The mountain over the mine's mouth: higher than the wall on both sides, and in its middle a broad pillar comes down
 * to meet the rock round the gate, which stands nearer to us.
 */
function overMine(): Picture {
  const w = 316,
    h = 152,
    foot = 140,
    mid = w / 2,
    // the gate's picture begins here, and its rock goes on in the same planes
    GATE = 104,
    p = new Picture(w, h),
    left = (y: number) => 6 + noise(y, 1, 15, 860) * 9 + Math.max(0, 60 - y) * 0.25,
    right = (y: number) => w - 14 - noise(y, 2, 15, 860) * 9 - Math.max(0, 60 - y) * 0.2,
    top = (x: number) =>
      10 +
      Math.max(0, Math.abs(x - mid + 8) - 52) * 0.37 +
      (noise(x, 3, 27, 861) - 0.5) * 12 +
      noise(x, 4, 9, 862) * 4,
    near = (y: number) => 65 - Math.max(0, GATE - y) * 0.19 + (noise(y, 5, 14, 863) - 0.5) * 5
  for (let x = 0; x < w; x++)
    for (let y = Math.round(top(x)); y < foot - 2 - noise(x, 6, 13, 864) * 5; y++) {
      if (x < left(y)) continue
      if (x >= right(y)) {
        if (y > 58 && y < foot - 6 && x < right(y) + 5 + noise(y, 7, 9, 865) * 5) p.put(x, y, SHADE, 110)
        continue
      }
      const u = x - mid,
        pillar = Math.abs(u) < near(y)
      let s = pillar
        ? rockAt(u, y - GATE, 9) + 0.7
        : rockAt(u + 20, y - 30, 14) + relief(u, y, 14) * 0.8 - 0.2
      s += (0.42 - y / foot) * 0.9
      if (pillar && u + near(y) < 3) s += 1
      if (pillar && near(y) - u < 8) s -= near(y) - u < 3 ? 2 : 0.9
      // the pillar's own shade on the wall to its right
      if (!pillar && u > 0 && u < near(y) + 9 + noise(y, 8, 11, 866) * 7) s -= 1.6
      if (x - left(y) < 3) s += 0.8
      if (right(y) - x < 7) s -= 1.2
      const moss = mossAt(x, y, 867, 0.67)
      p.put(x, y, tone(moss ? 'leaf' : 'stone', clamp(moss ? mossStep(s) : s, 0, 5)))
    }
  lip(p, Math.ceil(left(40)) + 1, Math.floor(right(40)), top, 868, 7)
  const R = rng(869)
  for (let k = 0; k < 18; k++) {
    const size = 8 + Math.floor(R() * R() * 22),
      x = Math.round(6 + R() * (w - 30))
    if (Math.abs(x + size / 2 - mid) > 58)
      p.blit(rock(size, Math.round(size * 0.72), 870 + k, 0.4), x, foot + 4 - Math.round(size * 0.66))
  }
  for (let x = 8; x < w - 14; x += 8) if (Math.abs(x - mid) > 66) growth(p, x, x + 8, foot - 1, 890, 0.45)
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
const running = (paint: (cell: number) => Picture) => sheet([0, 1, 2, 3].map(paint), 4)

export default [
  job('cliffs', () =>
    spriteOutputs('v116/spr', {
      ...walls(),
      cliff_crag_a: crag(70, 112, 11),
      cliff_crag_b: crag(54, 106, 12),
      cliff_crag_c: crag(88, 116, 13),
      cliff_mine: overMine(),
    }),
  ),
  job('ways over rock', () =>
    spriteOutputs('v116/spr', {
      set_plank_a: planks(),
      set_log_bridge_h: logBridge(),
      set_rest_shed_site: site(),
      set_waterfall_upper: running(upperFall),
      set_ford: ford(),
    }),
  ),
]
