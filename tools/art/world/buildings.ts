/** Houses. The body ends at the top of the walls; the roof is a layer of its own, so a cat behind it can be seen. */
import { glyph } from './glyphs'
import {
  adobe,
  awning,
  board,
  boards,
  bricks,
  disc,
  drum,
  eaveShade,
  growth,
  lattice,
  plaster,
  plinth,
  roof,
  rubble,
  thatch,
} from './joinery'
import { lantern } from './walls'
import { hash, noise } from '../kit/noise'
import type { RampName } from '../kit/palette'
import { Picture, stamp, tone } from '../kit/picture'
import type { Layers } from '../kit/sprite'

/**
 * `cx` is the line where the leaves meet and `y` their top; the frame adds 4 px on each side and 5
 * above, none below. Keep `w` even so that both leaves start on whole pixels: cx = 104, w = 34
 * puts them at 87 and 104, each 17 wide.
 */
function doors(p: Picture, cx: number, y: number, w: number, h: number, ramp: RampName = 'wood') {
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
/** Half lattice, half panel: the doors of a hall. */
function hallDoors(p: Picture, x: number, y: number, n: number, w: number, h: number) {
  // The frame goes first and shows as 3 px at the sides and top. It ends level with the leaves at
  // the bottom, so nothing sticks out over the floor.
  board(p, x - 3, y - 3, n * w + 6, h + 3, 'dark', 2.4, 5)
  for (let k = 0; k < n; k++) {
    const a = x + k * w
    board(p, a, y, w, h, 'red', 1.9, k)
    // Bars are full columns where i % 4 is 1 and single dots on odd columns of every fourth row. A
    // leaf 11 px wide uses columns 2 to 8, so it gets one full bar, at 5.
    for (let j = 3; j < h * 0.58; j++)
      for (let i = 2; i < w - 2; i++)
        p.put(
          a + i,
          y + j,
          (i & 1 && j % 4 === 0) || i % 4 === 1 ? tone('red', 1) : tone('straw', j < 7 ? 3 : 4),
        )
    // The panel starts below the lattice, which stops at 0.58 of the height: for h = 48 it covers
    // rows 31 to 43.
    board(p, a + 2, y + Math.round(h * 0.64), w - 4, Math.round(h * 0.28), 'red', 2.6, k)
  }
}
function couplet(p: Picture, x: number, y: number, h: number) {
  p.rect(x, y, 6, h, tone('red', 3))
  // A light left edge and a dark right edge make the flat strip look raised.
  for (let j = 0; j < h; j++) {
    p.put(x, y + j, tone('red', 4))
    p.put(x + 5, y + j, tone('red', 2))
  }
  for (let j = 4; j < h - 4; j += 6) {
    p.rect(x + 2, y + j, 2, 3, tone('straw', 4))
    p.put(x + 1, y + j + 1, tone('red', 1))
  }
}
/** Strings of chillies or maize under the eave. */
function hanging(p: Picture, x: number, y: number, n: number, kind: 'red' | 'orange') {
  // Three columns of 2 x 2 px touch each other and go from light to dark, left to right. Odd rows
  // move one pixel right for a ragged outline, so a string covers x - 2 to x + 4 and is 2n px
  // long.
  for (let j = 0; j < n; j++)
    for (const d of [-2, 0, 2])
      p.rect(x + d + (j & 1), y + j * 2, 2, 2, tone(kind, 3 + (d < 0 ? 1 : d > 0 ? -1 : 0)))
  p.put(x, y - 1, tone('straw', 3))
  p.put(x, y - 2, tone('straw', 2))
}
/** A window whose frame fills exactly this rectangle, around its centre. */
function windowAt(
  p: Picture,
  cx: number,
  cy: number,
  w: number,
  h: number,
  step = 6,
  frame: RampName = 'dark',
) {
  // `w >> 1` drops the half of an odd width, so the centre may be off by half a pixel but the
  // edges stay whole.
  lattice(p, cx - (w >> 1) + 3, cy - (h >> 1) + 3, w - 6, h - 6, step, frame)
}
function steps(p: Picture, cx: number, y: number, w: number) {
  // The lower step is 4 px wider on both sides and a little darker; together they take ten rows
  // from `y`, so y = 163 ends at row 172, inside a canvas of 176.
  board(p, cx - w / 2, y, w, 5, 'stone', 4.2, y)
  board(p, cx - w / 2 - 4, y + 5, w + 8, 5, 'stone', 3.8, y + 5)
}
/** The clay cat that sits on a ridge and keeps bad luck away. */
function ridgeCat(p: Picture, x: number, y: number) {
  stamp(
    p,
    x,
    y,
    'a...a......d/ab.ab.....dc/abbbb......c/aebeb.....cc/abbbbbbb..c/.abbbbbbbcc/..abbbbbbc/..abbcbbbc/..ab.c.bbc',
    {
      a: tone('orange', 4),
      b: tone('orange', 3),
      c: tone('orange', 1),
      d: tone('orange', 2),
      e: tone('dark', 0),
    },
  )
}

/** The cat's cabin: timber walls on a stone foot, grey tiles, a stove pipe. */
export function cabin(): Layers {
  // Walls run from column L up to R and from row y0 to y1. The 12 px left free on both sides are
  // for the overhang of the roof.
  const w = 192,
    h = 176,
    p = new Picture(w, h),
    L = 12,
    R = 180,
    y0 = 84,
    y1 = 162
  boards(p, L, y0, R - L, y1 - y0, 'wood', 3.5, 9, 11, false)
  plaster(p, 70, y0, 54, y1 - y0, 3)
  // Posts come after the boards and the plaster to hide their joints: the plaster covers 70 to
  // 123, between the post ending at 69 and the one starting at 123.
  for (const x of [L - 2, 62, 123, R - 6]) board(p, x, y0, 8, y1 - y0 + 2, 'dark', 3.3, x)
  board(p, L - 2, 102, R - L + 4, 6, 'dark', 3.4, 77)
  plinth(p, L - 4, y1 - 2, R - L + 8, 9)
  // Everything here fits between the two inner posts: one strip on 70 to 75, the door frame on 76
  // to 115, the other strip on 117 to 122. A wider door would need the posts moved.
  doors(p, 96, 116, 32, 46)
  couplet(p, 70, 118, 36)
  couplet(p, 117, 118, 36)
  windowAt(p, 43, 125, 36, 30)
  windowAt(p, 152, 125, 36, 30)
  hanging(p, 21, 112, 9, 'red')
  hanging(p, 172, 112, 8, 'orange')
  // flower boxes on the sills
  for (const x of [27, 136]) {
    // Each column of leaves grows up from row 141, at least three pixels high, and gets lighter
    // toward its tip.
    for (let i = 0; i < 32; i++)
      for (let k = 0; k < 3 + hash(i, x) * 4; k++) p.put(x + i, 141 - k, tone('leaf', 2 + k * 0.6))
    // Flowers stand 4 px apart and their colours take turns, since i % 8 is 2 and 6 by turns. The
    // hash only shifts their height, cut to whole pixels.
    for (let i = 2; i < 31; i += 4)
      stamp(p, x + i, 136 + ((hash(i, x, 2) * 4) | 0), '.5/545/.4', {
        5: tone('blossom', 6),
        4: tone(i % 8 < 4 ? 'blossom' : 'orange', 3),
      })
    // The box begins at row 142, right below the lowest leaf, so the plants seem to grow out of
    // it.
    board(p, x, 142, 32, 6, 'wood', 3.8, x)
  }
  steps(p, 96, 162, 46)
  growth(p, 12, 68, 171, 8)
  growth(p, 124, 182, 171, 9)
  const top = new Picture(w, h)
  // stove pipe behind the ridge
  bricks(top, 138, 2, 13, 24, 'stone', 2.8, 6, 4, 3)
  // Pipe and cap go down before the roof, whose tiles then cover the foot of the pipe; the other
  // way round it would stand in front of the ridge.
  board(top, 136, 0, 17, 4, 'stone', 4.2, 8)
  roof(top, { cx: 96, ridge: 20, eave: 103, top: 84, bottom: 95, lift: 9, seed: 4 })
  ridgeCat(top, 50, 7)
  // `rim` works on the picture in place and also returns it. The shade under the eave is added
  // after it and belongs to the top layer, not to the wall.
  return { body: p.rim(0.6, 0.85), top: eaveShade(top.rim(0.6, 0.9), L - 2, 98, R - L + 4, 10, 4) }
}

/**
 * Canvas height and the row where the walls end, shared by the five houses that use them. The
 * seven rows below FOOT take the lower part of the steps and the plants at the wall.
 */
const TALL = 176,
  FOOT = 169
/** Gable walls that rise above the roof in steps, each with its own tiled cap. */
function steppedGables(top: Picture, L: number, R: number, y0: number, step: number) {
  // For y0 = 12 and step = 28 the pieces start at rows 12, 40 and 68. Each reaches 4 px past the
  // start of the next, whose cap covers the joint; the last is 36 deep and ends at row 103.
  for (const side of [0, 1])
    for (let k = 0; k < 3; k++) {
      const x = side ? R - 12 : L,
        y = y0 + k * step,
        deep = k === 2 ? step + 8 : step + 4
      plaster(top, x, y, 12, deep, 20 + k + side)
      // Only the last column of each piece is darkened, as its shaded edge, a little more on the
      // left gable than on the right.
      for (let j = 0; j < deep; j++) top.mul(x + 11, y + j, side ? 0.8 : 0.72)
      // From top to bottom the cap has a bright edge, a lighter row, two rows of tiles with a dark
      // joint every fourth pixel, and two dark rows as its underside.
      for (let j = 0; j < 6; j++)
        for (let i = -3; i < 15; i++)
          if (j > 0 || (i > -3 && i < 14))
            top.put(
              x + i,
              y - 3 + j + (i < -1 || i > 12 ? -1 : 0),
              tone('tile', j === 0 ? 5 : j === 1 ? 4 : j < 4 ? (i & 3 ? 3 : 1) : 0.6),
            )
      // The cap ends at row y + 2, so these two rows are its shadow on the plaster, fading
      // downward.
      for (let i = 0; i < 12; i++) {
        top.mul(x + i, y + 3, 0.72)
        top.mul(x + i, y + 4, 0.84)
      }
    }
}
/** White walls between stepped gables: the oldest family of the village. */
export function houseZhou(): Layers {
  const w = 208,
    p = new Picture(w, TALL),
    L = 6,
    R = 202,
    y0 = 84
  plaster(p, L, y0, R - L, FOOT - y0, 9)
  board(p, L, y0, R - L, 6, 'dark', 3, 2)
  plinth(p, L - 1, FOOT - 9, R - L + 2, 10)
  doors(p, 104, 118, 34, 46, 'dark')
  couplet(p, 75, 121, 36)
  couplet(p, 128, 121, 36)
  // A small roof over the door, painted on the body. It follows the doors so that it covers the
  // head of their frame at row 113, and the strips begin below it at 121.
  roof(p, { cx: 104, ridge: 111, eave: 118, top: 26, bottom: 30, lift: 3, ridgeTall: 3 })
  for (const x of [51, 153]) windowAt(p, x, 125, 24, 28)
  steps(p, 104, 163, 44)
  growth(p, 10, 74, 170, 12, 0.4)
  growth(p, 134, 198, 170, 13, 0.4)
  // `roof` hands back the picture it was given, so the canvas can be made and kept in one go.
  const top = roof(new Picture(w, TALL), {
    cx: 104,
    ridge: 24,
    eave: 104,
    top: 88,
    bottom: 90,
    lift: 0,
    seed: 14,
  })
  // After the roof, so that the gables cover the ends of its tiles.
  steppedGables(top, L, R, 12, 28)
  // The shade covers columns 18 to 189, exactly the space between the gables on 6 to 17 and 190 to
  // 201; wider, it would darken their faces.
  return { body: p.rim(0.6, 0.85), top: eaveShade(top.rim(0.6, 0.9), L + 12, 102, R - L - 24, 8, 4) }
}
/** A farmer's house: tamped earth between posts, narrow windows, the harvest hung up to dry. */
export function houseTian(): Layers {
  const w = 192,
    p = new Picture(w, TALL),
    L = 10,
    R = 182,
    y0 = 84
  adobe(p, L, y0, R - L, FOOT - y0, 21)
  // Stone goes over the lowest 17 rows of the earth wall, so the earth must be painted first.
  rubble(p, L, FOOT - 17, R - L, 17, 4)
  for (const x of [L - 2, 66, 119, R - 5]) board(p, x, y0, 7, FOOT - y0 - 1, 'wood', 2.5, x)
  board(p, L - 2, 103, R - L + 4, 6, 'wood', 2.7, 7)
  doors(p, 96, 118, 34, 46)
  for (const x of [40, 151]) windowAt(p, x, 130, 15, 25, 5, 'wood')
  // The strings hang in the gaps between posts and windows: this one covers 21 to 27, with a post
  // up to 14 and a window from 33.
  hanging(p, 23, 111, 12, 'orange')
  hanging(p, 56, 111, 10, 'orange')
  hanging(p, 134, 111, 9, 'red')
  hanging(p, 168, 111, 11, 'red')
  steps(p, 96, 163, 40)
  growth(p, 10, 74, 170, 15)
  growth(p, 120, 182, 170, 16)
  const top = roof(new Picture(w, TALL), {
    cx: 96,
    ridge: 28,
    eave: 104,
    top: 76,
    bottom: 94,
    lift: 8,
    seed: 34,
    ridgeTall: 5,
  })
  return { body: p.rim(0.6, 0.85), top: eaveShade(top.rim(0.6, 0.9), L - 2, 99, R - L + 4, 9, 4) }
}
/** Dark timber framing with white panels; cloth hangs in front of the workroom. */
export function houseChen(): Layers {
  const w = 176,
    p = new Picture(w, TALL),
    L = 10,
    R = 166,
    y0 = 84
  plaster(p, L, y0, R - L, FOOT - y0, 31)
  bricks(p, L, FOOT - 22, R - L, 15, 'stone', 3, 8, 4, 3)
  plinth(p, L - 2, FOOT - 8, R - L + 4, 9)
  for (const x of [L - 2, 32, 62, 107, 139, R - 5]) board(p, x, y0, 6, FOOT - y0 - 7, 'dark', 2.7, x)
  // The lower rail at row 144 hides the line where the brick begins, at 147, so it comes after the
  // brick.
  for (const y of [102, 144]) board(p, L - 2, y, R - L + 4, 5, 'dark', 2.9, y)
  doors(p, 88, 118, 32, 46, 'wood')
  windowAt(p, 125, 123, 25, 24)
  windowAt(p, 50, 123, 22, 24)
  // indigo lengths over a pole, in front of the left window
  board(p, 14, 111, 50, 2, 'bamboo', 3, 1)
  // Each entry is left column, length and ramp. The cloths start on the same row as the pole and
  // are painted over it, so they look folded over it; the pole shows in the gaps.
  for (const [x, n, ramp] of [
    [15, 30, 'blue'],
    [26, 22, 'cream'],
    [52, 27, 'blue'],
  ] as const)
    for (let i = 0; i < 10; i++)
      for (let j = 0; j < n; j++) {
        // Blue cloth has cream spots on columns 1, 5 and 9 of every fourth row and one cream line
        // three rows above its last; cream cloth has blue lines on rows 5, 12 and 19.
        const dot = ramp === 'blue' ? (i % 4 === 1 && j % 4 === 2) || j === n - 4 : j % 7 === 5
        p.put(
          x + i,
          111 + j,
          dot
            ? tone(ramp === 'blue' ? 'cream' : 'blue', 3)
            : tone(
                ramp,
                (ramp === 'blue' ? 2.6 : 4) - (i % 5 > 2 ? 0.8 : 0) + (j < 2 ? 1 : 0) - (j > n - 2 ? 1 : 0),
              ),
        )
      }
  // a winnowing tray on its nail
  disc(p, 153, 124, 7.5, 7.5, 'straw', (u, v) =>
    Math.hypot(u, v) > 0.8
      ? 2.4
      : 4 - u * 0.6 - ((Math.floor((u + 1) * 7) + Math.floor((v + 1) * 7)) & 1 ? 0.8 : 0),
  )
  steps(p, 88, 163, 38)
  growth(p, 10, 66, 170, 18, 0.35)
  growth(p, 112, 166, 170, 19, 0.45)
  const top = roof(new Picture(w, TALL), {
    cx: 88,
    ridge: 30,
    eave: 104,
    top: 80,
    bottom: 87,
    lift: 4,
    seed: 41,
    ridgeTall: 7,
  })
  return { body: p.rim(0.6, 0.85), top: eaveShade(top.rim(0.6, 0.9), L - 2, 101, R - L + 4, 9, 4) }
}
/** The schoolroom: red columns, lattice doors all along, a board over the middle. */
export function school(): Layers {
  const w = 240,
    p = new Picture(w, TALL),
    L = 14,
    R = 226,
    y0 = 80
  plaster(p, L, y0, R - L, FOOT - y0, 51)
  plinth(p, L - 6, FOOT - 10, R - L + 12, 11)
  windowAt(p, 45, 130, 43, 30, 5)
  windowAt(p, 178, 130, 39, 30, 5)
  // Left column and width of the windows above: the first window covers 24 to 66. Move a window
  // and these numbers must follow.
  for (const [x, n] of [
    [24, 42],
    [159, 39],
  ] as const) {
    board(p, x - 1, 146, n + 2, 12, 'red', 2, x)
    for (let i = 4; i < n - 2; i += 8) board(p, x + i, 148, 6, 8, 'red', 2.8, i)
  }
  hallDoors(p, 80, 114, 6, 11, 48)
  // Columns come after the doors: the third one, from 147, covers the right edge of the door
  // frame, which reaches 148. The stone base is wider and goes on last, over the foot of the
  // column.
  for (const x of [12, 70, 147, 220]) {
    board(p, x, y0, 7, FOOT - y0 - 7, 'red', 2.6, x)
    board(p, x - 1, FOOT - 12, 9, 6, 'stone', 4, x)
  }
  board(p, 8, 102, 224, 6, 'dark', 2.6, 7)
  // Six rectangles, each one pixel narrower and one taller, add up to a triangle: 6 px wide on row
  // 108, 1 px on row 113.
  for (const x of [19, 77, 140, 214])
    for (let k = 0; k < 6; k++) p.rect(x, 108, 6 - k, k + 1, tone('dark', 2))
  steps(p, 113, 163, 76)
  growth(p, 14, 70, 170, 22, 0.3)
  growth(p, 160, 226, 170, 23, 0.3)
  const top = roof(new Picture(w, TALL), {
    cx: 120,
    ridge: 26,
    eave: 104,
    top: 92,
    bottom: 118,
    lift: 14,
    seed: 54,
    ridgeTall: 8,
  })
  board(top, 96, 86, 36, 18, 'dark', 2.4, 9)
  board(top, 99, 89, 30, 12, 'blue', 1, 9)
  // `d` mirrors the tail, so both curl toward the middle of the roof. It narrows from 6 px at the
  // ridge to 3 at the tip, and from the ninth row up it moves inward by one pixel a row.
  for (const [x, d] of [
    [22, 1],
    [218, -1],
  ] as const) {
    // fish-tail ends of the ridge
    for (let k = 0; k < 12; k++)
      for (let q = 0; q < 6 - k * 0.35; q++)
        top.put(x + d * (q + (k > 7 ? k - 7 : 0)), 14 - k, tone('tile', q === 0 ? 5 : 3.6 - q * 0.5))
  }
  // Before the character, so that `rim` can't change its strokes; that is why the return below
  // passes `top` without another rim.
  top.rim(0.6, 0.9)
  glyph(top, '学', 109, 90, tone('orange', 5))
  return { body: p.rim(0.6, 0.85), top: eaveShade(top, 10, 98, 220, 10, 4) }
}
/** Field stone under straw: the mill and the basket maker's. */
export function houseMill(): Layers {
  const w = 176,
    p = new Picture(w, TALL),
    L = 12,
    R = 164,
    y0 = 86
  rubble(p, L, y0, R - L, FOOT - y0, 61)
  for (const x of [L - 2, R - 5]) board(p, x, y0, 7, FOOT - y0, 'wood', 2.2, x)
  board(p, L - 2, 106, R - L + 4, 6, 'wood', 2.4, 3)
  doors(p, 86, 118, 32, 46)
  // The lintel covers 62 to 109 and just fits between the windows, which end at 61 and begin at
  // 111.
  board(p, 62, 108, 48, 6, 'wood', 4, 6)
  for (const x of [52, 121]) windowAt(p, x, 131, x === 52 ? 20 : 21, 16, 5, 'wood')
  // a mill stone leans on the wall, sacks stand on the other side
  disc(p, 143, 156, 11, 11, 'stone', (u, v) =>
    Math.hypot(u, v) < 0.22
      ? 0
      : Math.hypot(u, v) > 0.86
        ? 2
        : Math.floor(Math.atan2(v, u) * 3.8) & 1
          ? 3
          : 4.2 - u * 0.6,
  )
  // The second sack overlaps the first and so stands in front of it; the order of the list
  // decides.
  for (const [x, y, r] of [
    [27, 155, 'cream'],
    [38, 159, 'straw'],
  ] as const) {
    disc(p, x, y, 7.5, 9, r, (u, v) => 3.7 - u * 1.2 - v * 0.4)
    // The neck goes over the top of the round body, and the red tie goes right under the neck.
    p.rect(x - 3, y - 10, 6, 3, tone(r, 4))
    p.rect(x - 3, y - 7, 6, 1, tone('red', 2))
  }
  steps(p, 86, 163, 38)
  growth(p, 46, 66, 170, 25, 0.6)
  growth(p, 108, 134, 170, 26, 0.6)
  const top = thatch(new Picture(w, TALL), { cx: 88, ridge: 32, eave: 106, top: 62, bottom: 86, seed: 64 })
  return { body: p.rim(0.6, 0.85), top: eaveShade(top.rim(0.66, 0.92), L - 2, 108, R - L + 4, 7, 4) }
}
function winePot(p: Picture, cx: number, y: number, r: number, tall: number, ramp: RampName = 'dark') {
  // The outline widens from 0.62 of `r` over the first fifth, is fullest at 0.3 of the height and
  // narrows again to about two thirds at the foot. For r = 9 and tall = 18 the half width is 5.6
  // at the top and 6 at the bottom.
  for (let j = 0; j < tall; j++) {
    const v = j / tall,
      half = r * (v < 0.2 ? 0.62 + v * 1.6 : Math.cos((v - 0.3) * 1.3))
    for (let i = Math.ceil(cx - half); i < cx + half; i++) {
      // `u` runs from -1 to 1 across the row, so the bands of light keep their share on a pot of
      // any size; the light comes from the left.
      const u = (i + 0.5 - cx) / half
      p.put(i, y + j, tone(ramp, u < -0.85 ? 2.6 : u < -0.2 ? 4 : u < 0.4 ? 3 : 1.8))
    }
  }
  // The lid covers the first row of the pot and two rows above it, so a pot needs two free rows
  // over `y`.
  p.rect(Math.round(cx - r * 0.7), y - 2, Math.round(r * 1.4), 3, tone('red', 3))
  p.rect(Math.round(cx - r * 0.7), y - 2, Math.round(r * 0.7), 1, tone('red', 4))
}
/** The wine house: an open counter, big jars, a lantern on each side. */
export function wineHouse(): Layers {
  const w = 160,
    h = 144,
    p = new Picture(w, h),
    L = 12,
    R = 148,
    y0 = 66,
    y1 = 138
  boards(p, L, y0, R - L, y1 - y0, 'wood', 2.8, 8, 71)
  // the room behind the counter
  p.rect(36, 84, 87, 32, tone('dark', 0))
  for (const y of [97, 111]) board(p, 37, y, 85, 3, 'wood', 2.2, y)
  // Pots are 8 px tall and stand on the shelves: rows 89 to 96 above the board at 97, rows 103 to
  // 110 above the one at 111. Two are left out below, which opens a gap in the middle.
  for (let i = 0; i < 8; i++) {
    const x = 42 + i * 10
    winePot(p, x + 2, 89, 3.4, 8, i % 3 ? 'dark' : 'blue')
    if (i !== 3 && i !== 4) winePot(p, x + 2, 103, 3.4, 8, i % 2 ? 'orange' : 'dark')
  }
  for (const x of [L - 2, 31, 123, R - 5]) board(p, x, y0, 6, y1 - y0, 'dark', 2.8, x)
  board(p, L - 2, 80, R - L + 4, 5, 'dark', 3, 5)
  boards(p, 34, 119, 92, 17, 'wood', 3.2, 11, 73)
  // The counter top overlaps the first row of its front and the bottom of the dark room, so it
  // comes after both; the dark line below is its shadow.
  board(p, 30, 114, 100, 6, 'wood', 4.8, 74)
  p.rect(34, 120, 92, 2, tone('wood', 0))
  for (const [x, c] of [
    [44, 'cream'],
    [52, 'cream'],
    [108, 'blue'],
  ] as const) {
    p.rect(x, 111, 5, 3, tone(c, 4))
    p.rect(x, 111, 5, 1, tone(c, 2))
  }
  winePot(p, 21, 119, 9, 18)
  winePot(p, 139, 117, 9.5, 20)
  p.rect(134, 123, 9, 9, tone('red', 3))
  glyph(p, '酒', 134, 122, tone('straw', 5))
  lantern(p, 29, 86)
  lantern(p, 132, 86)
  growth(p, 34, 60, 139, 28, 0.3)
  const top = roof(new Picture(w, h), {
    cx: 80,
    ridge: 18,
    eave: 83,
    top: 66,
    bottom: 79,
    lift: 8,
    seed: 74,
    ridgeTall: 5,
  })
  board(top, 60, 72, 41, 17, 'dark', 2.2, 6)
  p.rim(0.6, 0.85)
  top.rim(0.6, 0.9)
  // The signs on the roof are written after `rim`, which leaves their strokes as they are.
  glyph(top, '酒', 64, 76, tone('orange', 5))
  glyph(top, '店', 82, 76, tone('orange', 5))
  return { body: p, top: eaveShade(top, L - 2, 80, R - L + 4, 7, 3) }
}
/** The general store: the front stands open on a wall of goods, under a striped cloth. */
export function store(): Layers {
  const w = 192,
    h = 160,
    p = new Picture(w, h),
    L = 12,
    R = 180,
    y0 = 62,
    y1 = 154
  plaster(p, L, y0, R - L, y1 - y0, 81)
  plinth(p, L - 2, y1 - 9, R - L + 4, 10)
  // 118 x 43 px of open shop
  p.rect(36, 71, 119, 45, tone('dark', 0))
  const goods: [RampName, number][] = [
    ['red', 3],
    ['blue', 3],
    ['straw', 4],
    ['cream', 4],
    ['bamboo', 3],
    ['orange', 3],
    ['plum', 3],
  ]
  // `y` is the top of the shelf and the goods end on the row above it. Shelves are 14 px apart and
  // 3 thick, so goods may be up to 11 px tall; the tallest here are 9.
  for (const [row, y] of [86, 100, 114].entries()) {
    board(p, 37, y, 117, 3, 'wood', 2.8, y)
    // `x` moves on inside the loop by the width of the piece and a gap of 2 to 4 px. A piece that
    // starts at 147 can reach column 155, where the post painted later covers its end.
    for (let x = 39, k = row * 5; x < 148; k++) {
      const [ramp, s] = goods[Math.floor(hash(k, row, 82) * goods.length)]!,
        kind = hash(k, row, 83),
        ww = kind < 0.4 ? 6 : kind < 0.7 ? 9 : 8,
        tall = kind < 0.4 ? 9 : kind < 0.7 ? 5 : 7
      for (let i = 0; i < ww; i++)
        for (let j = 0; j < tall; j++) {
          // The tall kind keeps only its two middle columns in the first three rows, which makes
          // the neck of a bottle.
          if (kind < 0.4 && j < 3 && (i < 2 || i > 3)) continue
          p.put(
            x + i,
            y - tall + j,
            tone(ramp, s - (i > ww * 0.6 ? 1 : 0) + (i === 0 ? 0.7 : 0) + (j === 0 ? 0.6 : 0)),
          )
        }
      // A dark string around the middle of a parcel: it is 7 px tall, with three rows above and
      // three below.
      if (kind >= 0.7) for (let i = 0; i < ww; i++) p.put(x + i, y - 4, tone('dark', 2))
      x += ww + 2 + Math.floor(hash(k, 1, 84) * 3)
    }
  }
  for (const x of [L - 2, 30, 155, R - 5]) board(p, x, y0, 7, y1 - y0 - 6, 'wood', 2.6, x)
  board(p, L - 2, 66, R - L + 4, 5, 'wood', 2.8, 3)
  boards(p, 32, 122, 128, 26, 'wood', 3, 12, 85)
  board(p, 28, 116, 136, 7, 'wood', 4.9, 86)
  p.rect(32, 123, 128, 2, tone('wood', 0))
  for (let k = 0; k < 4; k++) {
    // panels of the counter
    board(p, 38 + k * 30, 129, 24, 14, 'wood', 3.8, k)
    board(p, 41 + k * 30, 132, 18, 8, 'wood', 2.6, k)
  }
  // scales, a bowl and an abacus on it
  p.rect(120, 108, 2, 8, tone('straw', 3))
  // The post of the scales ends at row 115, on the counter top at 116. The pans are centred on 113
  // and 127, near the ends of the beam.
  p.rect(113, 107, 16, 1, tone('straw', 4))
  for (const x of [111, 125]) disc(p, x + 2, 113, 4, 1.6, 'straw', () => 4)
  board(p, 52, 112, 20, 5, 'dark', 3, 4)
  for (let i = 0; i < 8; i++) p.rect(54 + i * 2, 113, 1, 3, tone('red', 2 + (i & 1) * 2))
  // sacks of grain before the wall
  for (const [x, g] of [
    [19, 'orange'],
    [173, 'leaf'],
  ] as const) {
    // Three discs, each smaller: the sack, its dark mouth, the grain. In this order a ring of the
    // mouth stays visible around the grain.
    disc(p, x, 144, 8, 9, 'cream', (u, v) => 3.4 - u * 1.2 - v * 0.3)
    disc(p, x, 136, 7, 3, 'cream', () => 2)
    disc(p, x, 135.5, 5.6, 2.2, g, (u) => 4 - u)
  }
  const top = roof(new Picture(w, h), {
    cx: 96,
    ridge: 14,
    eave: 70,
    top: 82,
    bottom: 95,
    lift: 8,
    seed: 87,
    ridgeTall: 5,
  })
  top.rim(0.6, 0.9)
  // The cloth gets a picture of its own so that it can have its own, softer rim; the roof already
  // has one by the time it is laid on.
  const cloth = new Picture(w, h)
  awning(cloth, 28, 66, 136, 19, 'blue', 'cream', 8)
  top.blit(cloth.rim(0.62, 0.95), 0, 0)
  board(top, 75, 49, 42, 18, 'dark', 2.4, 8)
  board(top, 77, 51, 38, 14, 'dark', 0.8, 8)
  glyph(top, '米', 81, 53, tone('orange', 5))
  glyph(top, '布', 93, 53, tone('orange', 5))
  glyph(top, '店', 104, 53, tone('orange', 5))
  return { body: p.rim(0.6, 0.85), top: eaveShade(top, L - 2, 67, R - L + 4, 8, 4) }
}
/** The smithy: brick, open to the yard, a chimney that has seen fire. */
export function smithy(): Layers {
  const w = 224,
    h = 176,
    p = new Picture(w, h),
    L = 14,
    R = 210,
    y0 = 76,
    y1 = 170
  bricks(p, L, y0, R - L, y1 - y0, 'stone', 2.5, 10, 5, 91)
  // Before the workshop and the posts, so that only the bare brick is darkened.
  for (let y = y0; y < y1; y++) for (let x = L; x < R; x++) if (noise(x, y, 24, 92) > 0.66) p.mul(x, y, 0.8) // soot
  plinth(p, L - 2, y1 - 8, R - L + 4, 9)
  // the open workshop: 78 x 61 px around (113, 115), and its floor
  const X = 74,
    W = 79
  p.rect(X, 84, W, 79, tone('dark', 0))
  bricks(p, X, 84, W, 56, 'dark', 0.9, 10, 5, 93)
  // Doubling `y` in the noise makes the patches half as tall as wide, which lays the floor flat.
  for (let y = 140; y < 164; y++)
    for (let x = X; x < X + W; x++) p.put(x, y, tone('soil', 1.6 + noise(x, y * 2, 9, 94)))
  // forge: a brick hearth under a hood, coals glowing
  bricks(p, 96, 126, 40, 26, 'stone', 2.2, 8, 5, 95)
  board(p, 93, 122, 46, 5, 'stone', 3.6, 96)
  // The hood widens from 14 px on each side of column 116 to 23.5. Its last two rows are lighter,
  // as a lip, and darker lines every 9 columns and 6 rows are the joints.
  for (let y = 0; y < 26; y++) {
    const half = 14 + y * 0.38
    for (let x = Math.ceil(116 - half); x < 116 + half; x++)
      p.put(
        x,
        84 + y,
        tone('stone', 1.7 - (x - 116) * 0.03 + (y > 23 ? 1.2 : 0) - (x % 9 === 0 || y % 6 === 5 ? 0.7 : 0)),
      )
  }
  disc(p, 116, 121, 17, 6, 'red', (u, v) => 2.4 - Math.hypot(u, v) * 2)
  disc(
    p,
    116,
    119.5,
    13,
    4.4,
    'orange',
    (u, v) => 5.2 - Math.hypot(u, v) * 2.6 + (hash(u * 9, v * 7, 97) - 0.5) * 2.4,
  )
  // Each flame is 4 px wide in its lower half, then 2, then 1, and leans one pixel right near the
  // top. The tallest, t = 12, reaches row 106 and passes in front of the hood, so flames come
  // after it.
  for (const [x, t] of [
    [106, 5],
    [112, 9],
    [117, 12],
    [122, 8],
    [127, 5],
  ] as const)
    for (let k = 0; k < t; k++)
      for (let q = 0; q < (k < t * 0.5 ? 4 : k < t * 0.8 ? 2 : 1); q++)
        p.put(x + q - 1 + (k > t * 0.6 ? 1 : 0), 117 - k, tone('orange', 5.9 - (k / t) * 2.6 - q * 0.3))
  for (let x = 97; x < 135; x++)
    for (let y = 128; y < 133; y++) if (hash(x, y, 98) > 0.55) p.put(x, y, tone('orange', 1.6))
  // tools on the back wall
  for (const [x, n] of [
    [80, 16],
    [86, 20],
    [144, 18],
    [149, 13],
  ] as const) {
    p.rect(x, 98, 2, n, tone('wood', 3))
    // The head starts on the last row of the handle, so the two stay joined whatever the length
    // `n`.
    p.rect(x - 2, 97 + n, 6, 4, tone('iron', 3))
    p.rect(x - 2, 97 + n, 6, 1, tone('iron', 4))
  }
  // The posts hide both side edges of the workshop, and the beam hides its top edge at row 84.
  for (const x of [X - 6, X + W]) board(p, x, y0, 7, y1 - y0 - 2, 'dark', 2.8, x)
  board(p, X - 8, 80, W + 17, 7, 'dark', 3, 4)
  windowAt(p, 55, 115, 21, 21, 5)
  // horse shoes for luck, a barrel of scrap, firewood
  for (const [x, y] of [
    [33, 112],
    [178, 110],
  ] as const)
    stamp(p, x, y, '.444./4...3/3...2/3...2/.3.2', {
      4: tone('iron', 4),
      3: tone('iron', 3),
      2: tone('iron', 2),
    })
  for (let j = 0; j < 5; j++)
    for (let i = 0; i < 6; i++) {
      // Odd rows move 3 px so that logs lie in the hollows between those below. The limit drops
      // the sixth log there, 204, so rows hold six and five by turns.
      const a = 166 + i * 7 + (j & 1) * 3
      if (a < 204)
        disc(p, a, 163 - j * 6, 3.6, 3.3, 'wood', (u, v) =>
          Math.hypot(u, v) > 0.72 ? 2 : Math.hypot(u, v) < 0.3 ? 4 : 5 - u * 0.5,
        )
    }
  board(p, 163, 129, 43, 4, 'wood', 3.6, 6)
  drum(p, 30, 146, 10, 4, 18, 'wood', (u, v) =>
    Math.abs(v - 0.3) < 0.07 || Math.abs(v - 0.8) < 0.07
      ? 1
      : 3.4 - u * 1.2 - (Math.floor((u + 1) * 5) & 1 ? 0.4 : 0),
  )
  // The dark mouth covers the top of the barrel and the iron is drawn over it; all three bars end
  // on row 146, the middle of the mouth, and so seem to stand inside.
  disc(p, 30, 146, 10, 4, 'dark', () => 0)
  for (const [x, y, n] of [
    [24, 134, 13],
    [29, 131, 16],
    [34, 135, 12],
  ] as const)
    p.rect(x, y, 2, n, tone('iron', 3 + (x & 1)))
  growth(p, 44, 68, 171, 29, 0.3)
  const top = new Picture(w, h)
  // The chimney goes down before the roof, which covers its lower part. The dark line on row 8 is
  // the shadow right under its cap.
  bricks(top, 150, 4, 24, 40, 'stone', 2.2, 8, 5, 99)
  board(top, 147, 2, 30, 6, 'stone', 3.4, 5)
  for (let x = 151; x < 173; x++) top.put(x, 8, tone('stone', 0))
  roof(top, {
    cx: 112,
    ridge: 24,
    eave: 84,
    top: 98,
    bottom: 110,
    lift: 6,
    seed: 104,
    ridgeTall: 5,
    ramp: 'dark',
  })
  return { body: p.rim(0.6, 0.85), top: eaveShade(top.rim(0.6, 0.9), L - 2, 81, R - L + 4, 9, 4) }
}
