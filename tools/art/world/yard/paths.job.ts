/** Paths and bridges that the cat lays: pictures that join tile by tile. */
import { job, spriteOutputs } from '../../kit/job'
import { board } from '../../kit/joinery'
import { clamp, hash, lap, noise } from '../../kit/noise'
import { INK, INKS } from '../../kit/ground/inks'
import { Picture, tone } from '../../kit/picture'
import { sheet } from '../../kit/sheet'

const T = 32
/** Sides that go on as the same path. */
const [UP, RIGHT, DOWN, LEFT] = [1, 2, 4, 8]
/** Cell m at column m mod 4, row m / 4; m names the sides that go on. */
const joined = (paint: (mask: number) => Picture) =>
  sheet(
    Array.from({ length: 16 }, (_, m) => paint(m)),
    4,
  )

const EARTH = INKS[INK.earth]!,
  STONE = INKS[INK.stone]!
/** Trodden earth in the yard's own colours, frayed where grass takes over. */
const dirt = (m: number) => {
  const p = new Picture(T, T)
  // nearly full at both ends, so that an edge runs on in the next tile and round a corner
  const edge = (along: number, seed: number) =>
    0.6 + Math.sin(((along + 0.5) / T) * Math.PI) ** 0.6 * (0.6 + noise(along, m, 6, seed) * 4)
  const depth = (x: number, y: number) =>
    Math.min(
      m & UP ? 99 : y - edge(x, 601),
      m & RIGHT ? 99 : T - 1 - x - edge(y, 602),
      m & DOWN ? 99 : T - 1 - y - edge(x, 603),
      m & LEFT ? 99 : x - edge(y, 604),
      // round corners where two open sides meet
      ...(
        [
          [UP | LEFT, 0, 0],
          [UP | RIGHT, T - 1, 0],
          [DOWN | LEFT, 0, T - 1],
          [DOWN | RIGHT, T - 1, T - 1],
        ] as const
      ).map(([sides, cx, cy]) => (m & sides ? 99 : Math.hypot(x - cx, y - cy) * 0.9 - 8)),
    )
  for (let y = 0; y < T; y++)
    for (let x = 0; x < T; x++) {
      const d = depth(x, y)
      if (d < 0) continue
      let s = 8.3 + (lap(x, y, 13, 605) - 0.5) * 3 + (lap(x, y * 1.6, 5, 606) > 0.72 ? 0.8 : 0)
      if (d < 1) s -= 2.6
      else if (d < 2.4) s -= 1.1
      p.put(x, y, EARTH[clamp(Math.floor(s), 0, 13)]!)
    }
  // pebbles at the sides, scuffs in the middle
  for (const [x, y] of [
    [7, 9],
    [22, 6],
    [25, 23],
    [10, 24],
  ] as const) {
    const d = depth(x, y)
    if (d < 2) continue
    if (d < 9 && hash(x, m, 607) < 0.4) {
      p.rect(x, y, 2, 1, tone('stone', 5))
      p.rect(x, y + 1, 3, 1, tone('stone', 3))
      p.put(x + 2, y, tone('stone', 4))
      for (let k = 0; k < 3; k++) p.put(x + k, y + 2, EARTH[5]!)
    } else for (let k = 0; k < 4; k++) p.put(x + k, y, EARTH[hash(x, m, 608) < 0.5 ? 6 : 10]!)
  }
  // turf leans over the edge
  for (let x = 0; x < T; x++)
    for (let y = 1; y < T; y++) {
      const d = depth(x, y)
      if (d >= 0 && d < 1.6 && hash(x, y, 609) < 0.3)
        for (let k = 0; k < 2; k++) p.put(x, y - k, tone('grass', 2.6 + k))
    }
  return p
}

/** Slabs: left, top, width, height. They run on across the tile's sides. */
const SLABS = [
  [7, 0, 15, 9],
  [22, 0, 17, 11],
  [26, 11, 14, 10],
  [8, 9, 18, 12],
  [4, 21, 13, 11],
  [17, 21, 19, 11],
] as const
const slabs = (m: number) => {
  const p = new Picture(T, T),
    joint = (x: number, y: number) =>
      lap(x, y, 7, 613) > 0.5 ? tone('grass', 1.8 + hash(x, y, 614) * 1.5) : EARTH[4]!
  for (let y = 0; y < T; y++) for (let x = 0; x < T; x++) p.put(x, y, joint(x, y))
  for (const [left, top, w, h] of SLABS) {
    const t = hash(left, top, 611) * 1.3
    for (let j = 0; j < h - 1; j++)
      for (let i = 0; i < w - 1; i++) {
        if ((i === 0 || i === w - 2) && (j === 0 || j === h - 2)) continue
        const x = (left + i) % T,
          y = top + j
        let s = 8.6 + t + (lap(x, y, 9, 612) - 0.5) * 2
        if (j === 0 || i === 0) s += 1.5
        if (j === h - 2) s -= 2.8
        else if (i === w - 2) s -= 1.8
        p.put(x, y, STONE[clamp(Math.floor(s), 0, 13)]!)
      }
  }
  return trimmed(p, m, 'stone')
}
/** Boards across the way, nailed to two beams. */
const planks = (m: number) => {
  const p = new Picture(T, T),
    across = !(m & (UP | DOWN)) && !!(m & (LEFT | RIGHT)),
    put = (a: number, b: number, s: number) => p.put(across ? b : a, across ? a : b, tone('wood', s))
  for (let k = 0; k < 4; k++) {
    const t = 4.1 + (hash(k, 2, 621) - 0.5) * 1
    for (let a = 0; a < T; a++)
      for (let j = 0; j < 8; j++) {
        const b = k * 8 + j,
          grain = lap(a, 0, 9, 622 + k) + noise(0, j * 7, 5, 626 + k) - 1
        put(a, b, j === 7 ? 0.9 : t + grain * 1.2 + (j === 0 ? 0.9 : j === 6 ? -0.9 : 0))
      }
    for (const a of [5, 26]) {
      put(a, k * 8 + 3, 1)
      put(a, k * 8 + 2, 5.4)
    }
  }
  return trimmed(p, m, 'wood')
}
/** Darkens the outline of what lies on the ground and takes its corners off. */
const trimmed = (p: Picture, m: number, ramp: 'stone' | 'wood') => {
  for (let i = 0; i < T; i++) {
    if (!(m & DOWN)) p.put(i, T - 1, tone(ramp, 1.4))
    if (!(m & RIGHT)) p.put(T - 1, i, tone(ramp, 1.4))
    if (!(m & UP)) p.put(i, 0, tone(ramp, 3.6))
    if (!(m & LEFT)) p.put(0, i, tone(ramp, 3.6))
  }
  for (const [sides, x, y] of [
    [UP | LEFT, 0, 0],
    [UP | RIGHT, T - 1, 0],
    [DOWN | LEFT, 0, T - 1],
    [DOWN | RIGHT, T - 1, T - 1],
  ] as const)
    if (!(m & sides))
      for (const [dx, dy] of [
        [0, 0],
        [1, 0],
        [0, 1],
      ] as const)
        p.clear(x ? x - dx : dx, y ? y - dy : dy)
  return p
}

/** A bridge covers two tiles of a canal; its boards reach from bank to bank. `h`: the cat crosses sideways. */
const bridge = (way: 'h' | 'v') => {
  const h = way === 'h',
    p = h ? new Picture(T, 2 * T) : new Picture(2 * T, T)
  const lay = (at: number, size: number, s: number, seed: number) =>
    h ? board(p, 0, at, T, size, 'wood', s, seed) : board(p, at, 0, size, T, 'wood', s, seed)
  for (let k = 0; k < 8; k++) lay(4 + k * 7, 7, 3.9 + (hash(k, 1, 631) - 0.5) * 1.1, 632 + k)
  for (let k = 0; k < 8; k++)
    for (const a of [4, 27]) {
      const b = 7 + k * 7
      p.put(h ? a : b, h ? b : a, tone('wood', 0.6))
      p.put(h ? a - 1 : b - 1, h ? b : a, tone('wood', 5.8))
    }
  // a round rail keeps paws on the boards
  for (const at of [0, 2 * T - 5])
    for (let a = 0; a < T; a++)
      for (let j = 0; j < 5; j++) {
        const tie = a % 10 === 5 || a % 10 === 6,
          s = [5.4, 5, 4, 2.4, 0.6][j]! + (noise(a, j * 8, 7, 640 + at) - 0.5) * 0.8
        p.put(
          h ? a : at + j,
          h ? at + j : a,
          tie ? tone('straw', [4.6, 4.4, 3.4, 2, 0.5][j]!) : tone('wood', s),
        )
      }
  return p
}

export default job('paths', () => ({
  'v192/path_dirt.webp': joined(dirt),
  'v192/path_stone.webp': joined(slabs),
  'v192/path_plank.webp': joined(planks),
  ...spriteOutputs('v193', { canal_bridge_h: bridge('h'), canal_bridge_v: bridge('v') }),
}))
