/** The mountain's flank: faces that join side by side, each with buttresses, hollows and ledges of its own. */
import { growth } from '../../kit/joinery'
import { leaf } from '../../kit/leaves'
import { clamp, hash, noise, rng } from '../../kit/noise'
import { Picture, tone } from '../../kit/picture'
import { rock } from '../nature/litter'
import { along, type Line, lip, mossAt, mossStep, PERIOD, RISE, relief, rockAt } from './rock-face'

/** A face seen from above and from the front; points run from its left joint (0) to its right one (107). */
export interface Wall {
  w: number
  h: number
  own: number
  /** So far it stands out toward us, or back: its foot and its edge move down or up the picture. */
  plan: Line
  /** So much higher or lower than others is its edge. */
  rise?: Line
  /** Rows below the line on which it stands, for what lies before it. */
  below?: number
  /** Steps in the rock on which things grow: from, to and how high above the foot. */
  ledges?: readonly (readonly [from: number, to: number, up: number])[]
  /** How its slabs lean in the middle. */
  lean?: number
  moss?: number
  /** Here roots hang over the edge. */
  roots?: readonly number[]
  /** Trickles run down here. */
  wet?: readonly number[]
}

/** A ledge runs in steps, as the slabs broke. */
const broken = (x: number, up: number): number => Math.round((noise(x, up, 19, 704) - 0.5) * 8) * 3

export function wall(f: Wall): Picture {
  const { w, h, own, plan, below = 0, ledges = [], lean = 0, wet = [] } = f,
    p = new Picture(w, h),
    mid = Math.floor(w / 2),
    base = h - below - 2,
    bow = (u: number) => (Math.abs(u) < PERIOD / 2 ? Math.cos((u / PERIOD) * Math.PI) ** 2 : 0),
    // corners of the rock are no plumb lines
    bent = (u: number, y: number) =>
      u + PERIOD / 2 + bow(u) * ((noise(y, own, 17, 700) - 0.5) * 12 + (y - base + 46) * lean * 0.4),
    out = (u: number, y: number) => along(plan, bent(u, y)),
    rim = (x: number) => {
      const u = x - mid,
        X = u + PERIOD / 2
      return (
        base +
        2 -
        RISE +
        along(plan, X) -
        (f.rise ? along(f.rise, X) : 0) +
        bow(u) * (noise(x, own, 15, 701) * 5 - 2)
      )
    },
    foot = (x: number) => base + along(plan, x - mid + PERIOD / 2) - bow(x - mid) * noise(x, own, 11, 702) * 3
  for (let x = 0; x < w; x++) {
    const u = x - mid,
      b = bow(u),
      [top, end] = [Math.round(rim(x)), Math.round(foot(x))]
    for (let y = top; y < end; y++) {
      const d = out(u, y),
        v = (y - top) / (end - top),
        // leaning slabs, broken at another height behind every corner
        grain = rockAt(u + b * lean * (y - base + 46), y - base + 94 - d * 4, own),
        slope = (out(u + 3, y) - out(u - 3, y)) / 6
      let s = grain + (0.45 - v) * 1.1
      // broad planes are calmer than their cracks
      s += b * (2.5 - s) * 0.22
      s += slope > 0 ? Math.min(1.1, slope * 3) : Math.max(-1.7, slope * 3)
      // what stands out throws its shade to the right, longer toward its foot
      for (let k = 3; k < 26; k += 2)
        if (out(u - k, y) - d > k * (0.44 - v * 0.1) + noise(y, own, 7, 703) * 1.5) {
          s -= 1.5
          break
        }
      let shelf = false
      for (const [from, to, up] of ledges) {
        const X = u + PERIOD / 2
        if (X < from || X > to) continue
        const edge = base + d - up + broken(X, up),
          far = Math.min(X - from, to - X),
          thick = Math.min(1 + noise(X, up, 7, 713) * 4, far * 0.4)
        if (y > edge - thick && y <= edge) {
          s = 4 + hash(x >> 1, y, 705)
          shelf = true
        } else if (y > edge && y < edge + thick * 2.2) s -= 1.2 - (y - edge) * 0.12
      }
      // the edge hangs over
      if (y < top + 12 + noise(x, own, 13, 706) * 8) s -= 0.8 * b
      for (const t of wet) if (Math.abs(X0(u, y, t, own)) < 7 + noise(y, t, 9, 707) * 5) s -= 0.9
      const moss = !shelf && mossAt(x, y, 523 + own, (f.moss ?? 0.66) - v * 0.06 + (1 - b) * 0.3)
      p.put(x, y, tone(moss ? 'leaf' : 'stone', clamp(moss ? mossStep(s) : s, 0, 5)))
    }
  }
  for (const t of wet) trickle(p, mid, t, own, Math.round(rim(mid + t)) + 8, base)
  for (const t of f.roots ?? []) root(p, mid + t, Math.round(rim(mid + t)) + 5, own + t)
  lip(p, 0, w, rim, 524)
  for (const [k, [from, to, up]] of ledges.entries()) {
    const R = rng(710 + own * 7 + k)
    for (let n = 0; n < (to - from) / 9; n++) {
      const X = from + 5 + R() * (to - from - 10),
        x = Math.round(X - PERIOD / 2 + mid),
        y = Math.round(base + along(plan, X) - up + broken(X, up) - 1)
      tuft(p, x, y, 4 + R() * 4, R)
    }
  }
  // broken pieces lie along the foot
  const R = rng(530 + own)
  for (let k = 0; k < 8; k++) {
    const size = 6 + Math.floor(R() * R() * 20),
      x = Math.round(6 + ((w - 16) * (k + R() * 0.7)) / 8 - size / 2)
    p.blit(
      rock(size, Math.round(size * 0.72), 531 + own * 9 + k, 0.4),
      x,
      Math.round(foot(x + size / 2)) - Math.round(size * 0.5) + 1,
    )
  }
  for (let x = 0; x < w; x += 4)
    growth(p, x, x + 4, Math.min(h - 1, Math.round(foot(x + 2)) + 2), 532 + own, 0.5)
  return p
}
const X0 = (u: number, y: number, t: number, own: number) => u - t - (noise(y, own + t, 19, 708) - 0.5) * 7
function trickle(p: Picture, mid: number, t: number, own: number, from: number, to: number) {
  for (let y = from; y < to; y++) {
    const x = Math.round(mid + t + (noise(y, own + t, 19, 708) - 0.5) * 7),
      wide = 1 + Math.floor(noise(y, t, 13, 709) * 2.6)
    // here and there it runs behind a slab
    if (noise(y, t, 8, 711) < 0.22) continue
    for (let k = 0; k < wide; k++)
      p.put(x + k, y, tone('water', (y * 2 + k * 5 + t) % 13 < 4 ? 4 : 2.7 - k * 0.6))
  }
  for (let k = -3; k < 5; k++)
    if (hash(k, t, 712) > 0.3) p.put(mid + t + k, to - 1 - (k & 1), tone('water', 5))
}
/** It feels its way down the rock, forks, and throws a thin shade. */
function root(
  p: Picture,
  x0: number,
  y0: number,
  seed: number,
  long = 16 + hash(seed, 1, 714) * 20,
  fork = true,
) {
  for (let k = 0; k < long; k++) {
    const x = Math.round(x0 + (noise(k, seed, 9, 715) - noise(0, seed, 9, 715)) * 13),
      wide = k < long * 0.45 && fork ? 2 : 1
    for (let i = 0; i < wide; i++) p.put(x + i, y0 + k, tone('bark', 3.6 - i * 1.6 - k / long))
    p.mul(x + wide, y0 + k, 0.72)
    if (fork && k === Math.round(long * 0.4)) root(p, x, y0 + k, seed + 31, long * 0.5, false)
  }
}
/** Grass in a crack. */
function tuft(p: Picture, x: number, y: number, tall: number, R: () => number) {
  for (let k = -3; k <= 3; k++) {
    const n = Math.round(tall * (1 - Math.abs(k) / 5) * (0.6 + R() * 0.5))
    for (let j = 0; j < n; j++)
      p.put(x + k + (j > 3 ? Math.sign(k) : 0), y + 1 - j, tone('leaf', 1 + (j / n) * 2))
  }
}

/** Ivy that hangs down from a shrub at the edge. */
export function vines(): Picture {
  const p = wall({
      ...{ w: 108, h: 112, own: 5, lean: 0.1 },
      plan: [
        [0, 0],
        [14, 0],
        [24, 5],
        [40, 5],
        [48, -5],
        [84, -5],
        [94, 0],
        [107, 0],
      ],
    }),
    R = rng(540),
    // in three curtains, none as long as the next
    strands = [
      [17, 5, 34],
      [41, 6, 66],
      [72, 4, 46],
    ]
      .flatMap(([from, n, most]) =>
        Array.from({ length: n! }, (_, k) => ({
          x: from! + k * 4.4 + R() * 3,
          long:
            12 +
            (most! - 12) * (0.25 + 0.75 * Math.sin(((k + 0.8) / n!) * Math.PI * 0.8)) * (0.6 + R() * 0.5),
          s: 0.9 + R() * 1.7,
        })),
      )
      .sort((a, b) => a.s - b.s)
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
  // the shrub they hang from sits in two humps
  for (let k = 0; k < 40; k++) {
    const x = 20 + R() * 64,
      hump = Math.abs(Math.sin(((x - 14) / 76) * Math.PI * 1.7))
    leaf(p, {
      ...{ x, y: 19 + R() * 5 - hump * 9, len: 4 + R() * 5 + hump * 2, half: 1.9, ramp: 'leaf' as const },
      ...{ s: 1.6 + hump * 0.9 + R() * 1.5, angle: -Math.PI * (0.05 + R() * 0.9), droop: 0.4 },
    })
  }
  return p
}

const SHADE = [0x22, 0x28, 0x46] as const
/** A rib of harder rock stands out from the wall, throws its shade to the right and looks over the edge. */
function crag(w: number, h: number, own: number): Picture {
  const p = new Picture(w, h),
    room = 10,
    // a whole peak is folded
    broad = w > 150 ? 0.9 : 0,
    mid = (w - room) / 2,
    half = (y: number) => mid * (0.52 + 0.42 * (y / h) ** 0.8) + (noise(y, own, 13, 535) - 0.5) * 7,
    lean = (y: number) => mid + (1 - y / h) * (hash(own, 1, 536) - 0.5) * 12,
    top = (x: number) => 3 + Math.abs(x - lean(0)) * 0.3 + noise(x, own, 9, 537) * 7
  const foot = (x: number) => h - 2 - ((x - mid) / mid) ** 2 * w * 0.04 - noise(x, own, 12, 534) * 4
  for (let y = 0; y < h - 2; y++)
    for (let x = 0; x < w; x++) {
      if (y > foot(x)) continue
      const l = lean(y) - half(y),
        r = lean(y) + half(y)
      if (y < top(x) || x < l) continue
      if (x >= r) {
        if (y > h - 82 && y < h - 5 && x < r + 4 + noise(y, own, 9, 538) * 6) p.put(x, y, SHADE, 110)
        continue
      }
      let s = rockAt(x - mid + own * 13, y + own * 17, own) + 0.7 - (y / h) * 1.1 + broad * relief(x, y, own)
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
      Math.round(foot(x * (w - room) + size / 2)) + 2 - Math.round(size * 0.68),
    )
  }
  for (let x = 3; x < w - room; x += 4) growth(p, x, x + 4, Math.round(foot(x + 2)) + 1, 543 + own, 0.45)
  return p
}

/** Where a face joins one that stands back. */
const BACK = -9
export const walls = (): Record<string, Picture> => ({
  cliff_s1: wall({
    ...{ w: 114, h: 96, own: 1, lean: 0.25 },
    plan: [
      [0, 0],
      [22, 0],
      [34, -5],
      [66, -6],
      [74, 0],
      [107, 0],
    ],
    rise: [
      [0, 0],
      [22, 0],
      [40, -8],
      [64, -6],
      [80, 0],
      [107, 0],
    ],
    ledges: [[30, 70, 52]],
  }),
  cliff_s2: wall({
    ...{ w: 114, h: 95, own: 2, lean: -0.3, roots: [-8] },
    plan: [
      [0, 0],
      [107, 0],
    ],
    rise: [
      [0, 0],
      [20, -2],
      [44, -11],
      [70, -9],
      [90, 0],
    ],
  }),
  cliff_s3: wall({
    ...{ w: 111, h: 98, own: 3, lean: 0.1, roots: [-24, -15, 4] },
    plan: [
      [0, 0],
      [16, 0],
      [20, -6],
      [52, -7],
      [78, 0],
      [107, 0],
    ],
    rise: [
      [0, 0],
      [20, -4],
      [60, -4],
      [80, 0],
    ],
    ledges: [[14, 50, 30]],
  }),
  cliff_s4: wall({
    ...{ w: 107, h: 95, own: 4, lean: 0.4 },
    plan: [
      [0, 0],
      [40, 0],
      [46, -5],
      [84, -6],
      [92, 0],
      [107, 0],
    ],
    rise: [
      [0, 0],
      [40, 0],
      [60, -10],
      [92, 0],
    ],
  }),
  cliff_vine: vines(),
  cliff_wet: wall({
    ...{ w: 112, h: 106, own: 6, wet: [-13, 6, 21] },
    plan: [
      [0, 0],
      [16, 0],
      [24, -6],
      [82, -6],
      [92, 0],
      [107, 0],
    ],
    moss: 0.56,
  }),
  cliff_out: wall({
    ...{ w: 112, h: 122, own: 21, below: 9, lean: -0.15 },
    plan: [
      [0, 0],
      [14, 0],
      [32, 8],
      [60, 7],
      [68, -8],
      [90, -9],
      [98, 0],
      [107, 0],
    ],
    rise: [
      [0, 0],
      [18, 2],
      [34, 14],
      [56, 12],
      [66, 2],
      [107, 0],
    ],
  }),
  cliff_in: wall({
    ...{ w: 112, h: 122, own: 22, below: 9 },
    plan: [
      [0, 0],
      [18, 0],
      [34, 5],
      [58, 6],
      [66, BACK - 4],
      [96, BACK],
      [107, BACK],
    ],
    rise: [
      [0, 0],
      [34, 6],
      [60, 4],
      [76, -4],
      [96, 0],
      [107, 0],
    ],
  }),
  cliff_deep: wall({
    ...{ w: 112, h: 122, own: 23, below: 9, lean: 0.3 },
    plan: [
      [0, BACK],
      [24, BACK],
      [40, BACK - 4],
      [84, BACK - 4],
      [92, BACK],
      [107, BACK],
    ],
    rise: [
      [0, 0],
      [40, 8],
      [70, 4],
      [92, 0],
    ],
    ledges: [[20, 80, 44]],
  }),
  cliff_hollow: wall({
    ...{ w: 112, h: 122, own: 24, below: 9, lean: -0.2 },
    plan: [
      [0, BACK],
      [16, BACK],
      [28, -2],
      [44, -3],
      [50, BACK - 8],
      [80, BACK - 8],
      [90, BACK],
      [107, BACK],
    ],
    rise: [
      [0, 0],
      [30, 5],
      [50, -4],
      [92, 0],
    ],
  }),
  cliff_fore: wall({
    ...{ w: 112, h: 122, own: 25, below: 9, lean: -0.1, roots: [24, 31] },
    plan: [
      [0, BACK],
      [20, BACK],
      [44, 4],
      [70, 5],
      [78, -3],
      [94, 0],
      [107, 0],
    ],
    rise: [
      [0, 0],
      [44, 6],
      [70, 6],
      [94, 0],
    ],
  }),
  cliff_crag_a: crag(70, 112, 11),
  cliff_crag_b: crag(54, 106, 12),
  cliff_crag_c: crag(88, 116, 13),
  cliff_high: crag(214, 142, 14),
})
