/** What the miners built: their shed, the hoist, racks for ore, gates, rails and bridges. */
import { board, boards, disc } from '../../kit/joinery'
import { hash, noise } from '../../kit/noise'
import { type Picture, pic, tone } from '../../kit/picture'
import type { Layers } from '../../kit/sprite'
import { logEnd, pole } from '../../kit/vessels'
import { ORE_CUTS, ROCKS, stone } from './stones'
import { beam, trunk } from './timber'

/** A lamp behind paper, warm in the middle. */
const pane = (p: Picture, x: number, y: number, w: number, h: number) => {
  // The brightest spot sits at half the width and 0.6 of the height, a little low. Distances are
  // shares of w and h, so the glow stretches with the pane: from 5.9 there to about 3.9 in the top
  // left corner.
  for (let j = 0; j < h; j++)
    for (let i = 0; i < w; i++)
      p.put(x + i, y + j, tone('orange', 5.9 - Math.hypot((i - w / 2) / w, (j - h * 0.6) / h) * 2.6))
}
const rope = (p: Picture, x: number, y0: number, y1: number) => {
  // The last row, y1, is left out, and y1 at or below y0 draws nothing. The light changes every
  // two rows by absolute y, so two lengths that meet keep one twist.
  for (let y = y0; y < y1; y++)
    p.rect(x, y, 2, 1, tone('straw', (y >> 1) & 1 ? 3 : 4)).put(x + 1, y, tone('straw', 2))
}

// —— the shed ——
const shedWalls = () =>
  pic(180, 124, (p) => {
    boards(p, 12, 58, 156, 60, 'wood', 2.7, 9, 4)
    // a seam of daylight-grey lichen and knots keeps the boards from being one plane
    for (let k = 0; k < 26; k++)
      p.rect(16 + hash(k, 1) * 146, 70 + hash(k, 2) * 42, 2, 1, tone('dark', 1 + hash(k, 3)))
    // Posts come after the wall and its flecks so they stand in front; the door frame later covers
    // part of the post at 62.
    for (const x of [10, 62, 112, 163]) trunk(p, x, 56, 7, 64, x, 3.6)
    beam(p, 10, 82, 52, 4, 9, 3.2)
    // the door stands open on a lamp-lit room
    p.rect(70, 72, 34, 46, tone('dark', 0))
    for (let j = 0; j < 44; j++)
      for (let i = 0; i < 30; i++) {
        // Distance from a point near the lamp is cut into three flat steps instead of a gradient.
        // Along row 16, column 20 gives 0.64 and takes step 3, column 24 gives 0.45 and takes 1.4,
        // and column 29 gives 0.23 and stays at 0.
        const glow = 1 - Math.hypot((i - 12) / 22, (j - 16) / 34)
        p.put(72 + i, 74 + j, tone('orange', glow > 0.62 ? 3 : glow > 0.34 ? 1.4 : 0))
      }
    board(p, 74, 98, 18, 3, 'dark', 3, 2)
    // The lamp's iron base is on row 97, directly on the shelf that starts at row 98. Move one and
    // the other must follow.
    p.rect(80, 89, 5, 8, tone('orange', 5))
      .rect(81, 91, 3, 5, tone('orange', 6))
      .rect(79, 97, 7, 1, tone('iron', 3))
    for (const [x, w] of [
      [67, 4],
      [103, 4],
    ] as const)
      board(p, x, 69, w, 50, 'wood', 4, x)
    // The lintel goes over the tops of both jambs, which themselves hide the raw edges of the
    // doorway.
    board(p, 66, 68, 42, 5, 'wood', 4.4, 3)
    boards(p, 107, 73, 4, 45, 'wood', 3.6, 4, 5)
    // window
    board(p, 124, 76, 32, 24, 'dark', 3, 7)
    // The pane leaves three pixels of the dark board showing on each side as a frame. The bars
    // must come after it or the light would paint them out.
    pane(p, 127, 79, 26, 18)
    for (const x of [135, 144]) p.rect(x, 79, 2, 18, tone('dark', 2))
    p.rect(127, 87, 26, 2, tone('dark', 2))
    board(p, 121, 100, 38, 3, 'wood', 4.4, 8)
    // tools hang by the door
    pole(p, 24, 90, 24, 116, 2, 'wood', 4)
    for (let i = -8; i <= 8; i++)
      p.rect(25 + i, 89 + Math.round(i * i * 0.06), 1, 3, tone('iron', i < -1 ? 4 : 3))
    // A step of 0.06 is less than half a pixel at radius 7, so the rings have no gaps. The angles
    // from 2.4 to 5.4 are the upper left, which is lit.
    for (let a = 0; a < 6.3; a += 0.06)
      for (const r of [7, 5])
        p.put(
          Math.round(46 + Math.cos(a) * r),
          Math.round(99 + Math.sin(a) * r),
          tone('straw', a > 2.4 && a < 5.4 ? 4 : 2),
        )
    // stones hold the foot
    for (let k = 0; k < 15; k++)
      if (k < 5 || k > 8)
        stone(p, 15 + k * 10.6, 119 + (k & 1), 3.6 + hash(k, 4) * 1.4, { ...ROCKS, bias: -0.4 }, k)
  })
/** Split planks in two rows, weighed down with stones. */
const shedRoof = () =>
  pic(180, 124, (p) => {
    const slope = (y0: number, y1: number, top: number, bottom: number, seed: number, s: number) => {
      for (let y = y0; y < y1; y++) {
        const v = (y - y0) / (y1 - y0),
          half = top + (bottom - top) * v
        for (let x = Math.ceil(-half); x < half; x++) {
          // Scaling x by the row's half width makes the planks fan out with the slope, keeping the
          // same number in each row. The 900 keeps u positive, since the scaled x reaches almost
          // -bottom on the left.
          const u = ((x + 0.5) / half) * bottom + 900,
            col = Math.floor(u / 8),
            f = u - col * 8,
            end = y1 - Math.floor(hash(col, seed) * 5)
          // Each plank stops up to four pixels short of y1, so the edge is ragged. Skipped pixels
          // are left untouched and show whatever was drawn there before.
          if (y > end) continue
          let t =
            s +
            (hash(col, 1, seed) - 0.5) * 1.1 +
            (noise(u * 3, y * 0.5, 8, seed) - 0.5) * 1.5 -
            (x / half) * 0.4
          if (f < 1) t -= 1.7
          else if (f < 2) t += 0.9
          if (y >= end - 1) t = 0.8
          else if (y === end - 2) t += 1
          p.put(90 + x, y, tone('wood', t))
        }
      }
    }
    // The lower row has to come first: the upper one runs down to row 43 and its uneven ends lap
    // over the lower row, which starts at 36.
    slope(36, 70, 82, 89, 3, 3)
    slope(14, 44, 76, 84, 7, 3.5)
    // The ridge covers rows 9 to 14, hiding the straight top edge of the upper planks. A darker
    // binding two pixels wide returns every 26 columns.
    for (let x = 12; x < 168; x++)
      for (let k = 0; k < 6; k++)
        p.put(x, 9 + k, tone('wood', (x % 26 < 2 ? 2 : 5) - k * 0.75 + (noise(x, k, 9, 2) - 0.5)))
    for (const [k, [x, y, r]] of (
      [
        [30, 40, 5],
        [62, 37, 4.4],
        [98, 41, 5.4],
        [129, 37, 4.6],
        [153, 41, 5],
        [46, 62, 4.4],
        [113, 63, 4.8],
      ] as const
    ).entries()) {
      // The dark strip goes down before its stone, so only what sticks out below and to the right
      // remains as a shadow.
      for (let i = -5; i < 6; i++) p.rect(x + i + 1, y + r * 0.7, 1, 2, tone('dark', 0))
      stone(p, x, y, r, ROCKS, k + 8)
    }
    // shade under the eave belongs to the roof
    for (let x = 12; x < 168; x++)
      for (let y = 66; y < 78; y++) if (!p.has(x, y)) p.put(x, y, [24, 18, 40], y < 73 ? 120 : 60)
  })

// —— the hoist ——
const HOIST = { w: 84, h: 92 }
/** Two braced legs on each side, a beam across. */
function hoistFrame(p: Picture, w: number) {
  // side is 1 for the left leg and -1 for the right, and flips the lean of the brace so that both
  // spread outward toward the ground. The right leg is placed from w, so a wider hoist keeps the
  // same margins.
  for (const [x, side] of [
    [8, 1],
    [w - 15, -1],
  ] as const) {
    for (let k = 0; k < 46; k++)
      p.rect(x + 2 - side * Math.round(k * 0.16) + (side > 0 ? 0 : 1), 42 + k, 4, 1, tone('wood', 2.2))
    // The post hides the upper part of its brace, and the stone footing then hides the foot of the
    // post.
    trunk(p, x, 10, 7, 79, x)
    p.rect(x - 2, 85, 11, 4, tone('stone', 2.6)).rect(x - 2, 85, 11, 1, tone('stone', 4))
  }
  beam(p, 2, 6, w - 4, 8, 4, 4)
  for (const x of [9, w - 14]) p.rect(x, 4, 5, 11, tone('straw', 3)).rect(x, 4, 2, 11, tone('straw', 4.4))
}
const drum = (p: Picture, x0: number, x1: number, y: number) => {
  for (let x = x0; x < x1; x++)
    for (let j = 0; j < 11; j++) {
      // The rope leaves bare wood at both ends. In the wound part one column in four is dark, and
      // that pattern shifts by a column every four rows, which makes the turns slant.
      const wound = x > x0 + 9 && x < x1 - 9,
        v = j / 10
      p.put(
        x,
        y + j,
        tone(wound ? 'straw' : 'wood', (wound ? ((x + (j >> 2)) & 3 ? 4 : 2) : 4) + 0.9 - v * 3.4),
      )
    }
}
const crank = (p: Picture, x: number, y: number) => {
  p.rect(x, y, 5, 2, tone('iron', 4))
    .rect(x + 3, y, 2, 12, tone('iron', 3))
    .rect(x + 3, y + 11, 8, 3, tone('wood', 5))
  p.rect(x + 3, y + 13, 8, 1, tone('wood', 2))
}
/** Woven, on four ropes, big enough for a cat. */
const car = (p: Picture, cx: number, y: number) => {
  for (let k = 0; k < 15; k++) {
    p.put(cx - Math.round(k * 0.95), y + k, tone('straw', 4))
    p.put(cx + Math.round(k * 0.95), y + k, tone('straw', 3))
  }
  disc(p, cx, y + 17, 16, 5, 'straw', (u, v) => 4.6 - u * 0.8 - v * 0.4)
  // Smaller than the rim and a little lower, this dark ellipse leaves a ring of straw and turns
  // the basket hollow. The front wall must come after both.
  disc(p, cx, y + 17.6, 13.4, 3.6, 'dark', () => 0.4)
  for (let j = 0; j < 17; j++) {
    // The wall narrows slowly, then by a further 1.1 a row after row 13, rounding the bottom: r is
    // 13.9 at row 13 and 10.1 at row 16.
    const r = 16 - j * 0.16 - (j > 13 ? (j - 13) * 1.1 : 0)
    for (let x = Math.ceil(-r); x < r; x++) {
      // The dip is 4 in the middle and 0 at the sides, so the wall hangs from the near half of the
      // rim ellipse instead of from a straight line.
      const dip = Math.round(Math.sqrt(Math.max(0, 1 - (x / r) ** 2)) * 4.4),
        u = x / r,
        weave = (Math.floor((x + 40) / 3) + Math.floor(j / 3)) & 1
      p.put(
        cx + x,
        y + 18 + dip + j - 1,
        tone('straw', (j < 2 ? 4.6 : weave ? 3.4 : 2.3) - (u > 0.4 ? 1.2 : u < -0.4 ? -0.4 : 0)),
      )
    }
  }
}
const hoist = (fitted: boolean, w = HOIST.w) =>
  pic(w, HOIST.h, (p) => {
    hoistFrame(p, w)
    const middle = w >> 1
    // The unfitted hoist ends here with just its frame. The bearings take up the first and last
    // five columns of the drum's span, 15 to w - 15, so the fitted picture can replace this one
    // without a jump.
    if (!fitted) {
      // only the bearings wait for their drum
      for (const x of [15, w - 20])
        p.rect(x, 26, 5, 5, tone('iron', 3)).rect(x + 1, 27, 3, 3, tone('dark', 0))
      return
    }
    drum(p, 15, w - 15, 22)
    crank(p, w - 11, 26)
    // The rope starts on the drum's last row and runs to row 45, overlapping the top of the car at
    // 44 so that no gap shows.
    rope(p, middle - 1, 32, 46)
    car(p, middle, 44)
    // Only a hoist wider than the standard 84 gets the wheel. Coming last, it stands in front of
    // the left post and the end of the drum.
    if (w > HOIST.w)
      for (let a = 0; a < 6.283; a += 0.02)
        for (const r of [12, 11, 10])
          p.put(
            Math.round(25 + Math.cos(a) * r),
            Math.round(28 + Math.sin(a) * r),
            tone('wood', a > 2.6 && a < 5.2 ? 5 : 3),
          )
  })

// —— racks for ore ——
const heapOn = (p: Picture, x: number, y: number, ore: string, n: number, seed: number) => {
  for (let k = 0; k < n; k++) {
    // About three fifths of the stones form the bottom row and the rest lie on it, shifted 3 right
    // and 4.4 up. With n 7 that is five below and two above; with n 4, three and one. Bottom
    // stones are drawn first.
    const row = k < n * 0.6 ? 0 : 1,
      at = row ? k - Math.ceil(n * 0.6) : k
    stone(p, x + at * 5 + row * 3, y - row * 4.4 + (hash(k, seed) - 0.5), 3.7, ORE_CUTS[ore]!, k + seed)
  }
}
const rack = (fill: 0 | 1 | 2, logs = false) =>
  pic(92, 64, (p) => {
    for (const x of [10, 43, 76]) p.rect(x, 6, 4, 50, tone('dark', 1.4))
    // a back of boards, dark behind the shelves
    boards(p, 6, 8, 80, 46, 'dark', 0.9, 8, 5)
    // These bands lie directly under the top beam and the upper shelf, as the shade they throw on
    // the back boards.
    for (const y of [9, 38]) for (let k = 0; k < 5; k++) p.rect(6, y + k, 80, 1, tone('dark', k < 3 ? 0 : 1))
    // k 0 is the upper shelf and k 1 the lower. With fill 1 the lower one is stocked and the upper
    // holds just three pieces of copper; with fill 2 both are full, and with 0 both are empty.
    // Logs take over whatever fill says. The shelf beam follows its load and covers the bottom of
    // it.
    for (const [k, y] of [33, 54].entries()) {
      if (logs) for (let i = 0; i < 9; i++) logEnd(p, 13 + i * 8.2, y - 4, 4)
      else if (fill > (k ? 0 : 1)) {
        heapOn(p, 13, y - 3, k ? 'iron' : 'silver', fill === 2 ? 7 : 5, k * 9 + 1)
        heapOn(p, 51, y - 3, k ? 'coal' : 'copper', fill === 2 ? 7 : 4, k * 9 + 2)
      } else if (fill === 1) heapOn(p, 53, y - 3, 'copper', 3, 5)
      beam(p, 4, y, 84, 5, k + 3, 4)
    }
    for (const x of [4, 43, 82]) trunk(p, x, 3, 6, 59, x)
    beam(p, 2, 4, 88, 5, 8, 4.2)
  })
const rackRoof = () =>
  pic(92, 64, (p) => {
    // The canvas is as large as the rack's, so the two line up when laid over each other. The roof
    // widens by a pixel on each side every four rows and reaches the full 92 on its last row.
    for (let y = 0; y < 17; y++)
      for (let x = 4 - (y >> 2); x < 88 + (y >> 2); x++)
        p.put(
          x,
          y + 1,
          tone(
            'wood',
            3.6 +
              (hash(Math.floor(x / 8), 3) - 0.5) +
              (x % 8 === 0 ? -1.6 : x % 8 === 1 ? 0.8 : 0) -
              (y > 14 ? 2 : 0),
          ),
        )
  })

// —— gates, rails, bridges ——
const gate = (open: boolean) =>
  pic(104, 84, (p) => {
    for (let j = 14; j < 82; j++) for (let i = 14; i < 90; i++) p.put(i, j, tone('dark', j < 26 ? 0.8 : 0))
    // The closed leaf fills the opening, and its diagonal brace is built from slices two pixels
    // wide set one apart, rising from row 70 to 31 without breaks. The open leaf is a narrow strip
    // beside the right post. Posts and lintel follow in either case and cover the edges.
    if (!open) {
      boards(p, 16, 18, 72, 64, 'wood', 2.8, 10, 3)
      for (let k = 0; k < 66; k++) beam(p, 18 + k, 70 - Math.round(k * 0.6), 2, 6, 4, 3.8)
    } else boards(p, 76, 18, 12, 64, 'wood', 2.4, 6, 3)
    trunk(p, 6, 10, 10, 73, 1)
    trunk(p, 88, 10, 10, 73, 2)
    beam(p, 0, 3, 104, 12, 5, 4)
  })
/** Posts with a rope between them; an end has its post at the outside. */
const rail = (post: 'left' | 'right' | 'middle' | 'none') =>
  pic(32, 28, (p) => {
    for (let x = 0; x < 32; x++)
      for (const y of [6, 15]) {
        // The sag is 2 in the middle and rounds to 0 at x 0 and x 31, so the ropes of neighbouring
        // tiles meet at the same height. A change to the curve must keep both ends at 0.
        const sag = Math.round(Math.sin((x / 32) * Math.PI) * 2.4)
        p.put(x, y + sag, tone('straw', (x >> 1) & 1 ? 4 : 3))
        p.put(x, y + sag + 1, tone('straw', 1.6))
      }
    if (post !== 'none') {
      const x = { left: 0, right: 27, middle: 13 }[post]
      trunk(p, x, 1, 5, 25, x + 3)
      for (const y of [6, 15]) p.rect(x, y, 5, 2, tone('straw', 4))
    }
  })
/** Planks laid across the way on two beams. */
const bridge = (w: number, h: number, across: boolean) =>
  pic(w, h, (p) => {
    const long = across ? w : h,
      wide = across ? h : w
    // Lets the loop below think in length and width only; a bridge running down the picture has
    // its two coordinates swapped here.
    const put = (a: number, b: number, s: number) =>
      across ? p.put(a, b, tone('wood', s)) : p.put(b, a, tone('wood', s))
    for (let a = 0; a < long; a++) {
      // Planks are eight pixels wide, the last being the dark gap. Their ends vary by up to three
      // pixels: on a 64 wide bridge they start at 3 to 6. The lengths used, 64 and 128, divide by
      // eight, so no plank is cut short.
      const plank = Math.floor(a / 8),
        f = a % 8,
        [from, to] = [3 + Math.floor(hash(plank, 1) * 4), wide - 3 - Math.floor(hash(plank, 2) * 4)]
      for (let b = from; b < to; b++)
        put(
          a,
          b,
          f === 7
            ? 0.6
            : 3.3 +
                (hash(plank, 3) - 0.5) * 1.2 +
                (f === 0 ? 1 : 0) +
                (noise(across ? a * 4 : a, b, 9, plank) - 0.5) * 1.4,
        )
      for (const b of [9, wide - 11]) if (f === 3) put(a, b, 1)
    }
  })
const step = (v: number) =>
  pic(40, 20, (p) => {
    for (let k = 0; k < 2; k++)
      for (let j = 0; j < 8; j++)
        for (let i = 0; i < 34 - k * 2; i++) {
          // Only variant 2 is broken. Columns are dropped in groups of four, over the full height
          // because j plays no part, and only right of column 20 on the upper tread or 23 on the
          // lower.
          if (v === 2 && i > 20 + k * 3 && hash(i >> 2, k) > 0.4) continue
          const s = (j < 5 ? 4 - j * 0.2 : 1.8) + (noise(i, j, 6, v * 3 + k) - 0.5) * 1.5
          p.put(3 + k + i, 1 + k * 9 + j, tone(v === 1 ? 'wood' : 'stone', s))
        }
  })

/**
 * Paints everything afresh on each call. The shed alone comes as two layers, so its roof can be
 * handled apart from its walls; both are 180 by 124 and share one origin. The small spread objects
 * merely group related keys, and as no key repeats, their order has no effect.
 */
export const works = (): Record<string, Picture | Layers> => ({
  shed: { body: shedWalls(), top: shedRoof() },
  hoist_a: hoist(true),
  hoist_b: hoist(true, 116),
  hoist_beam: hoist(false),
  ...{ gate_a: gate(false), gate_b: gate(true) },
  rope: pic(10, 64, (p) => rope(p, 4, 0, 62)),
  ...{ bridge_v2: bridge(64, 64, false), bridge_v4: bridge(64, 128, false) },
  ...{ bridge_h2: bridge(64, 64, true), bridge_h4: bridge(128, 64, true) },
  ...{ rail_l: rail('left'), rail_r: rail('right'), rail_m0: rail('middle'), rail_m1: rail('none') },
  ...{ orerack_0: rack(0), orerack_1: rack(1), orerack_2: rack(2) },
  ...{ orerack_logs: rack(0, true), orerack_roof: rackRoof() },
  ...{ step_0: step(0), step_1: step(1), step_2: step(2) },
})
