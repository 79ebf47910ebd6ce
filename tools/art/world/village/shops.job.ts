/** Where the village works and trades. */
import { job, spriteOutputs } from '../../kit/job'
import { glyph } from '../../kit/glyphs'
import {
  awning,
  board,
  boards,
  bricks,
  disc,
  drum,
  eaveShade,
  growth,
  plaster,
  plinth,
  roof,
} from '../../kit/joinery'
import { lantern } from '../../kit/building-parts'
import { hash, noise } from '../../kit/noise'
import type { RampName } from '../../kit/palette'
import { Picture, stamp, tone } from '../../kit/picture'
import type { Layers } from '../../kit/sprite'
import { windowAt } from '../../kit/building-parts'

/**
 * The outline comes from v, the share of the height. The neck starts at 0.62 of the radius and
 * widens quickly; from 0.2 a cosine takes over, reaching the full radius at 0.3 and narrowing to
 * about 0.6 at the foot. The red cover reaches two rows above y, so leave room for it.
 */
function winePot(p: Picture, cx: number, y: number, r: number, tall: number, ramp: RampName = 'dark') {
  for (let j = 0; j < tall; j++) {
    const v = j / tall,
      half = r * (v < 0.2 ? 0.62 + v * 1.6 : Math.cos((v - 0.3) * 1.3))
    for (let i = Math.ceil(cx - half); i < cx + half; i++) {
      const u = (i + 0.5 - cx) / half
      p.put(i, y + j, tone(ramp, u < -0.85 ? 2.6 : u < -0.2 ? 4 : u < 0.4 ? 3 : 1.8))
    }
  }
  p.rect(Math.round(cx - r * 0.7), y - 2, Math.round(r * 1.4), 3, tone('red', 3))
  p.rect(Math.round(cx - r * 0.7), y - 2, Math.round(r * 0.7), 1, tone('red', 4))
}
/** The wine house: an open counter, big jars, a lantern on each side. */
function wineHouse(): Layers {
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
  for (let i = 0; i < 8; i++) {
    const x = 42 + i * 10
    // A pot 8 rows tall set at 89 ends at row 96, right on the shelf at 97; the lower row does the
    // same with 103 and 111. Move a shelf and its pots together.
    winePot(p, x + 2, 89, 3.4, 8, i % 3 ? 'dark' : 'blue')
    if (i !== 3 && i !== 4) winePot(p, x + 2, 103, 3.4, 8, i % 2 ? 'orange' : 'dark')
  }
  // The posts come after the wall and the dark room. Those at 31 and 123 frame the opening, which
  // spans columns 36 to 122.
  for (const x of [L - 2, 31, 123, R - 5]) board(p, x, y0, 6, y1 - y0, 'dark', 2.8, x)
  board(p, L - 2, 80, R - L + 4, 5, 'dark', 3, 5)
  boards(p, 34, 119, 92, 17, 'wood', 3.2, 11, 73)
  board(p, 30, 114, 100, 6, 'wood', 4.8, 74)
  // Two dark rows right under the counter plank, which ends at row 119, make it stick out over the
  // front.
  p.rect(34, 120, 92, 2, tone('wood', 0))
  for (const [x, c] of [
    [44, 'cream'],
    [52, 'cream'],
    [108, 'blue'],
  ] as const) {
    p.rect(x, 111, 5, 3, tone(c, 4))
    // The darker top row makes the cup look open.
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
  glyph(top, '酒', 64, 76, tone('orange', 5))
  glyph(top, '铺', 81, 76, tone('orange', 5))
  // The eave shade goes on last, over the finished roof layer, and takes its place and width from
  // the beam painted on the body at L - 2, row 80.
  return { body: p, top: eaveShade(top, L - 2, 80, R - L + 4, 7, 3) }
}
/** The general store: the front stands open on a wall of goods, under a striped cloth. */
function store(): Layers {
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
  // y is the top row of a shelf, and the wares are built upwards from it. The row number also goes
  // into the hash, so each shelf gets its own mix, the same on every run.
  for (const [row, y] of [86, 100, 114].entries()) {
    board(p, 37, y, 117, 3, 'wood', 2.8, y)
    // x moves on by the width of the ware and a gap of 2 to 4. The last ware may start at 147 and
    // be 9 wide, reaching column 155, where the post painted afterwards covers it.
    for (let x = 39, k = row * 5; x < 148; k++) {
      // The index relies on hash staying below 1; a value of exactly 1 would pick entry 7 of
      // seven, which does not exist, and the exclamation mark would hide that from the type check.
      const [ramp, s] = goods[Math.floor(hash(k, row, 82) * goods.length)]!,
        kind = hash(k, row, 83),
        ww = kind < 0.4 ? 6 : kind < 0.7 ? 9 : 8,
        tall = kind < 0.4 ? 9 : kind < 0.7 ? 5 : 7
      for (let i = 0; i < ww; i++)
        for (let j = 0; j < tall; j++) {
          // The tall kind is 6 wide and 9 high. Leaving out all but columns 2 and 3 in its top
          // three rows gives it the neck of a bottle.
          if (kind < 0.4 && j < 3 && (i < 2 || i > 3)) continue
          p.put(
            x + i,
            y - tall + j,
            tone(ramp, s - (i > ww * 0.6 ? 1 : 0) + (i === 0 ? 0.7 : 0) + (j === 0 ? 0.6 : 0)),
          )
        }
      // The third kind is 7 rows high, from y - 7 to y - 1, so this dark band runs exactly through
      // its middle.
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
  p.rect(113, 107, 16, 1, tone('straw', 4))
  for (const x of [111, 125]) disc(p, x + 2, 113, 4, 1.6, 'straw', () => 4)
  board(p, 52, 112, 20, 5, 'dark', 3, 4)
  // The odd and even beads take shades 4 and 2, so that they stay apart although they are only two
  // columns from each other.
  for (let i = 0; i < 8; i++) p.rect(54 + i * 2, 113, 1, 3, tone('red', 2 + (i & 1) * 2))
  // sacks of grain before the wall
  for (const [x, g] of [
    [19, 'orange'],
    [173, 'leaf'],
  ] as const) {
    // Sack, dark mouth and grain are painted in this order; the grain is smaller than the mouth
    // and leaves a dark edge around it.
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
  const cloth = new Picture(w, h)
  awning(cloth, 28, 66, 136, 19, 'blue', 'cream', 8)
  // The cloth gets its rim on a canvas of its own before it is laid on the roof. Painted straight
  // onto the roof, it would lose its own outline.
  top.blit(cloth.rim(0.62, 0.95), 0, 0)
  board(top, 75, 49, 42, 18, 'dark', 2.4, 8)
  board(top, 77, 51, 38, 14, 'dark', 0.8, 8)
  glyph(top, '杂', 79, 53, tone('orange', 5))
  glyph(top, '货', 91, 52, tone('orange', 5))
  glyph(top, '铺', 103, 53, tone('orange', 5))
  return { body: p.rim(0.6, 0.85), top: eaveShade(top, L - 2, 67, R - L + 4, 8, 4) }
}
/** The smithy: brick, open to the yard, a chimney that has seen fire. */
function smithy(): Layers {
  const w = 224,
    h = 176,
    p = new Picture(w, h),
    L = 14,
    R = 210,
    y0 = 76,
    y1 = 170
  bricks(p, L, y0, R - L, y1 - y0, 'stone', 2.5, 10, 5, 91)
  // The soot darkens what is already there, so it has to follow the bricks; the plinth comes after
  // it and keeps its colour.
  for (let y = y0; y < y1; y++) for (let x = L; x < R; x++) if (noise(x, y, 24, 92) > 0.66) p.mul(x, y, 0.8) // soot
  plinth(p, L - 2, y1 - 8, R - L + 4, 9)
  // the open workshop: 78 x 61 px around (113, 115), and its floor
  const X = 74,
    W = 79
  p.rect(X, 84, W, 79, tone('dark', 0))
  bricks(p, X, 84, W, 56, 'dark', 0.9, 10, 5, 93)
  for (let y = 140; y < 164; y++)
    for (let x = X; x < X + W; x++) p.put(x, y, tone('soil', 1.6 + noise(x, y * 2, 9, 94)))
  // forge: a brick hearth under a hood, coals glowing
  bricks(p, 96, 126, 40, 26, 'stone', 2.2, 8, 5, 95)
  board(p, 93, 122, 46, 5, 'stone', 3.6, 96)
  // The hood widens as it comes down, from 14 to 23.5 columns on either side of 116. The last two
  // rows are lighter and form its lip, and the darker lines at every ninth column and sixth row
  // are the joints.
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
  // The bright coals cover less than the red bed below them, so a dull edge stays visible. The
  // hash breaks up the smooth fall from the middle to the edge into single embers.
  disc(
    p,
    116,
    119.5,
    13,
    4.4,
    'orange',
    (u, v) => 5.2 - Math.hypot(u, v) * 2.6 + (hash(u * 9, v * 7, 97) - 0.5) * 2.4,
  )
  // Each pair is a column and a flame height. A flame is 4 wide in its lower half, then 2, then 1:
  // at height 12 these are steps 0 to 5, 6 to 9 and 10 to 11. Above six tenths it shifts one
  // column right, so the tip bends, and it cools in colour towards the top.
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
    // The handle ends at row 97 + n, where the head begins; the one shared row leaves no gap
    // between them.
    p.rect(x, 98, 2, n, tone('wood', 3))
    p.rect(x - 2, 97 + n, 6, 4, tone('iron', 3))
    p.rect(x - 2, 97 + n, 6, 1, tone('iron', 4))
  }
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
  // The logs are stacked from the bottom up, every second row shifted by 3. In those rows the
  // sixth log would fall at 204 and is left out, so the rows hold six and five in turn.
  for (let j = 0; j < 5; j++)
    for (let i = 0; i < 6; i++) {
      const a = 166 + i * 7 + (j & 1) * 3
      if (a < 204)
        disc(p, a, 163 - j * 6, 3.6, 3.3, 'wood', (u, v) =>
          Math.hypot(u, v) > 0.72 ? 2 : Math.hypot(u, v) < 0.3 ? 4 : 5 - u * 0.5,
        )
    }
  board(p, 163, 129, 43, 4, 'wood', 3.6, 6)
  // On the side of the barrel, v runs from top to bottom: the narrow bands at 0.3 and 0.8 are
  // hoops, and the tenfold split of u gives staves in two shades.
  drum(p, 30, 146, 10, 4, 18, 'wood', (u, v) =>
    Math.abs(v - 0.3) < 0.07 || Math.abs(v - 0.8) < 0.07
      ? 1
      : 3.4 - u * 1.2 - (Math.floor((u + 1) * 5) & 1 ? 0.4 : 0),
  )
  disc(p, 30, 146, 10, 4, 'dark', () => 0)
  // The rods come after the dark mouth of the barrel and all end at row 146, its middle, so they
  // seem to stand inside it.
  for (const [x, y, n] of [
    [24, 134, 13],
    [29, 131, 16],
    [34, 135, 12],
  ] as const)
    p.rect(x, y, 2, n, tone('iron', 3 + (x & 1)))
  growth(p, 44, 68, 171, 29, 0.3)
  const top = new Picture(w, h)
  // The chimney is painted before the roof on the same canvas, so the roof hides its lower part
  // and it seems to rise from behind the ridge.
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

export default job('shops', () => ({
  ...spriteOutputs('tiles/village', { v_wine: wineHouse() }),
  ...spriteOutputs('tiles/v110', { v_shop_afu: store(), v_smithy: smithy() }),
}))
