/**
 * Where the cat and the villagers live and learn. The body ends at the top of the walls; the roof is a layer of its
 * own, so that a cat behind it can be seen.
 */
import { job, spriteOutputs } from '../../kit/job'
import { glyph } from '../../kit/glyphs'
import {
  adobe,
  board,
  bricks,
  disc,
  eaveShade,
  growth,
  plaster,
  plinth,
  roof,
  rubble,
  thatch,
} from '../../kit/joinery'
import { Picture, tone } from '../../kit/picture'
import type { Layers } from '../../kit/sprite'
import {
  doors,
  hallDoors,
  couplet,
  hanging,
  windowAt,
  steps,
  TALL,
  steppedGables,
  FOOT,
} from '../../kit/building-parts'

/** White walls between stepped gables: the oldest family of the village. */
function houseZhou(): Layers {
  // Body and roof are separate pictures of the same width and height, so one set of coordinates
  // serves both. The walls start at y0, well above the eave row 104, so that the roof overlaps
  // their top.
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
  // This small roof over the door is painted into the body, not the roof layer, so it stays with
  // the wall. Its eave at 118 meets the top of the door.
  roof(p, { cx: 104, ridge: 111, eave: 118, top: 26, bottom: 30, lift: 3, ridgeTall: 3 })
  for (const x of [51, 153]) windowAt(p, x, 125, 24, 28)
  steps(p, 104, 163, 44)
  growth(p, 10, 74, 170, 12, 0.4)
  growth(p, 134, 198, 170, 13, 0.4)
  const top = roof(new Picture(w, TALL), {
    cx: 104,
    ridge: 24,
    eave: 104,
    top: 88,
    bottom: 90,
    lift: 0,
    seed: 14,
  })
  steppedGables(top, L, R, 12, 28)
  return { body: p.rim(0.6, 0.85), top: eaveShade(top.rim(0.6, 0.9), L + 12, 102, R - L - 24, 8, 4) }
}
/** A farmer's house: tamped earth between posts, narrow windows, the harvest hung up to dry. */
function houseTian(): Layers {
  const w = 192,
    p = new Picture(w, TALL),
    L = 10,
    R = 182,
    y0 = 84
  adobe(p, L, y0, R - L, FOOT - y0, 21)
  rubble(p, L, FOOT - 17, R - L, 17, 4)
  // The outer posts stand two pixels beyond the wall on either side and hide the raw edges of the
  // earth and the rubble, so they come after both.
  for (const x of [L - 2, 66, 119, R - 5]) board(p, x, y0, 7, FOOT - y0 - 1, 'wood', 2.5, x)
  board(p, L - 2, 103, R - L + 4, 6, 'wood', 2.7, 7)
  doors(p, 96, 118, 34, 46)
  for (const x of [40, 151]) windowAt(p, x, 130, 15, 25, 5, 'wood')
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
function houseChen(): Layers {
  const w = 176,
    p = new Picture(w, TALL),
    L = 10,
    R = 166,
    y0 = 84
  plaster(p, L, y0, R - L, FOOT - y0, 31)
  bricks(p, L, FOOT - 22, R - L, 15, 'stone', 3, 8, 4, 3)
  plinth(p, L - 2, FOOT - 8, R - L + 4, 9)
  // Posts stop 7 above FOOT so that the plinth still shows beneath them.
  for (const x of [L - 2, 32, 62, 107, 139, R - 5]) board(p, x, y0, 6, FOOT - y0 - 7, 'dark', 2.7, x)
  for (const y of [102, 144]) board(p, L - 2, y, R - L + 4, 5, 'dark', 2.9, y)
  doors(p, 88, 118, 32, 46, 'wood')
  windowAt(p, 125, 123, 25, 24)
  windowAt(p, 50, 123, 22, 24)
  // indigo lengths over a pole, in front of the left window
  board(p, 14, 111, 50, 2, 'bamboo', 3, 1)
  for (const [x, n, ramp] of [
    [15, 30, 'blue'],
    [26, 22, 'cream'],
    [52, 27, 'blue'],
  ] as const)
    for (let i = 0; i < 10; i++)
      for (let j = 0; j < n; j++) {
        // Blue cloth has a dot in every fourth column and row, plus a full line three rows above
        // its last one. The cream cloth has a line at every seventh row instead: with 22 rows, at
        // 5, 12 and 19.
        const dot = ramp === 'blue' ? (i % 4 === 1 && j % 4 === 2) || j === n - 4 : j % 7 === 5
        // The cloth is painted over both pole and window. Its first two rows, which lie on the
        // pole, are 1 lighter, the last row is 1 darker, and two columns in five are darkened as
        // folds.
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
function school(): Layers {
  const w = 240,
    p = new Picture(w, TALL),
    L = 14,
    R = 226,
    y0 = 80
  plaster(p, L, y0, R - L, FOOT - y0, 51)
  plinth(p, L - 6, FOOT - 10, R - L + 12, 11)
  windowAt(p, 45, 130, 43, 30, 5)
  windowAt(p, 178, 130, 39, 30, 5)
  for (const [x, n] of [
    [24, 42],
    [159, 39],
  ] as const) {
    // The red panelling covers the foot of the windows painted before it. Its small boards are 6
    // wide and set 8 apart, which leaves two columns of the darker backing between them.
    board(p, x - 1, 146, n + 2, 12, 'red', 2, x)
    for (let i = 4; i < n - 2; i += 8) board(p, x + i, 148, 6, 8, 'red', 2.8, i)
  }
  hallDoors(p, 80, 114, 6, 11, 48)
  for (const x of [12, 70, 147, 220]) {
    board(p, x, y0, 7, FOOT - y0 - 7, 'red', 2.6, x)
    // The stone foot is one pixel wider than the column on both sides and has to come after it to
    // cover its lower end.
    board(p, x - 1, FOOT - 12, 9, 6, 'stone', 4, x)
  }
  board(p, 8, 102, 224, 6, 'dark', 2.6, 7)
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
  // The name board belongs to the roof layer, so it appears and disappears together with the roof.
  // The blue field is inset by 3 on every side, leaving the dark board as a frame.
  board(top, 96, 86, 36, 18, 'dark', 2.4, 9)
  board(top, 99, 89, 30, 12, 'blue', 1, 9)
  // The second value mirrors the shape, so both ends curve inward. Each tail rises from row 14 to
  // row 3, narrows from six pixels to three, and above the eighth row shifts one pixel further per
  // row.
  for (const [x, d] of [
    [22, 1],
    [218, -1],
  ] as const) {
    // fish-tail ends of the ridge
    for (let k = 0; k < 12; k++)
      for (let q = 0; q < 6 - k * 0.35; q++)
        top.put(x + d * (q + (k > 7 ? k - 7 : 0)), 14 - k, tone('tile', q === 0 ? 5 : 3.6 - q * 0.5))
  }
  // Rimmed here and not in the return as in the other houses, because the character is written
  // afterwards and must not be changed by the rim.
  top.rim(0.6, 0.9)
  glyph(top, '学', 109, 90, tone('orange', 5))
  return { body: p.rim(0.6, 0.85), top: eaveShade(top, 10, 98, 220, 10, 4) }
}
/** Field stone under straw: the mill and the basket maker's. */
function houseMill(): Layers {
  const w = 176,
    p = new Picture(w, TALL),
    L = 12,
    R = 164,
    y0 = 86
  rubble(p, L, y0, R - L, FOOT - y0, 61)
  for (const x of [L - 2, R - 5]) board(p, x, y0, 7, FOOT - y0, 'wood', 2.2, x)
  board(p, L - 2, 106, R - L + 4, 6, 'wood', 2.4, 3)
  doors(p, 86, 118, 32, 46)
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
  for (const [x, y, r] of [
    [27, 155, 'cream'],
    [38, 159, 'straw'],
  ] as const) {
    // The sack goes first, since its neck overlaps the top of the disc, and the red tie sits on
    // the row between neck and body. The second sack overlaps the first and so stands in front.
    disc(p, x, y, 7.5, 9, r, (u, v) => 3.7 - u * 1.2 - v * 0.4)
    p.rect(x - 3, y - 10, 6, 3, tone(r, 4))
    p.rect(x - 3, y - 7, 6, 1, tone('red', 2))
  }
  steps(p, 86, 163, 38)
  growth(p, 46, 66, 170, 25, 0.6)
  growth(p, 108, 134, 170, 26, 0.6)
  // Straw takes the place of tiles, but the result is a picture of the same size, so it is rimmed,
  // shaded and returned like the other roofs.
  const top = thatch(new Picture(w, TALL), { cx: 88, ridge: 32, eave: 106, top: 62, bottom: 86, seed: 64 })
  return { body: p.rim(0.6, 0.85), top: eaveShade(top.rim(0.66, 0.92), L - 2, 108, R - L + 4, 7, 4) }
}

/**
 * Unlike the single pictures of the other village sprites, these entries are a body and a top,
 * handed on together under one name.
 */
export default job('village-houses', () =>
  spriteOutputs('tiles/village', {
    vh_zhou: houseZhou(),
    vh_tian: houseTian(),
    vh_chen: houseChen(),
    vh_school: school(),
    vh_mill: houseMill(),
  }),
)
