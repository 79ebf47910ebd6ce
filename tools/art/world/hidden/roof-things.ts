/** What stands, hangs and flies on the roofs. */
import { lantern } from '../../kit/building-parts'
import { Icon } from '../../kit/icon'
import { board, boards, disc, lattice, roof } from '../../kit/joinery'
import { leaf } from '../../kit/leaves'
import { edgeLight, grounded } from '../../kit/light'
import { hash } from '../../kit/noise'
import type { RampName, RGB } from '../../kit/palette'
import { type Picture, pic, stamp, tone } from '../../kit/picture'
import { frames, sheet } from '../../kit/sheet'
import type { Layers } from '../../kit/sprite'
import { basket, hungCloth, pole } from '../../kit/vessels'
import { tom } from './tom'

/**
 * Warm colour handed to `edgeLight` for the pigeons, the chimney, the tile heap and the cat, so
 * that all four match; the strength goes from 0.45 to 0.8.
 */
const SUN: RGB = [255, 206, 140]

const chimney = () =>
  pic(32, 48, (p) => {
    for (let y = 12; y < 46; y++)
      for (let x = 7; x < 25; x++) {
        // Courses are five pixels high, the fifth row being mortar, and `a` pushes the odd ones
        // half a brick aside. In row 0 the first upright joint falls at x 7, where `a` is 7; in
        // row 1 at x 11, where `a` is 15.
        const row = Math.floor((y - 12) / 5),
          a = x + (row & 1) * 4,
          joint = (y - 12) % 5 === 4 || a % 8 === 7
        p.put(
          x,
          y,
          tone('red', joint ? 0.6 : 2.3 + hash(a >> 3, row, 7) * 1.1 - (x > 19 ? 1.2 : x < 10 ? -1.4 : 0)),
        )
      }
    // The cap has to come after the bricks, because its rows 8 to 13 cover their first two.
    for (let x = 4; x < 28; x++)
      for (let k = 0; k < 6; k++) p.put(x, 8 + k, tone('stone', k === 0 ? 5 : k > 4 ? 1 : x > 21 ? 2 : 3.6))
    for (let x = 9; x < 23; x++) for (let k = 0; k < 3; k++) p.put(x, 9 + k, [24, 18, 32])
  })
/** Three courses of old tiles, pale against the shade, with a yellow slip on top: what can be jumped. */
const tileHeap = () =>
  pic(36, 24, (p) => {
    // Each course sits six pixels above the last but is seven high, so it hides the top row of the
    // one beneath. The widths 30, 24 and 16 start at x 3, 6 and 10, which keeps them centred on
    // 18.
    for (const [k, wide] of [30, 24, 16].entries()) {
      const y = 17 - k * 6,
        x0 = 18 - wide / 2
      for (let i = 0; i < wide; i++)
        for (let j = 0; j < 7; j++) {
          // `f` is the place within an eight-pixel tile, shifted by three per course so that the
          // joints do not line up. `arch` leaves out two rows at a tile's edges and none in its
          // middle, and `slant` trims the upper corners by two pixels, then by one.
          const f = (i + k * 3) % 8,
            arch = Math.round(Math.abs(f - 3.5) * 0.5),
            slant = j < 3 && (i < 2 - j || i >= wide - 2 + j)
          if (slant || j < arch) continue
          p.put(x0 + i, y + j, tone('cream', j === arch ? 5 : f === 7 || j === 6 ? 0 : f > 4 ? 1.8 : 3.2))
        }
    }
    stamp(p, 15, 1, '.yyyy/yyrry/yyryy/.yyyy', { y: tone('gold', 4), r: tone('red', 3) })
  })
/** A bell that swings in the wind, with its paper slip. */
const chime = (k: number, gold = false) =>
  pic(
    16,
    32,
    (p) => {
      // One swing takes four cells, so `k` must be 0 to 3. Cords, slip and marks all add this
      // `sway`, while the bell itself stays put.
      const sway = [0, 1, 0, -1][k]!,
        ramp: RampName = gold ? 'gold' : 'blue'
      for (let y = 0; y < 4; y++) p.put(8, y, [250, 226, 180])
      stamp(
        p,
        2,
        3,
        '....aaaa/..aabbbbcc/.aabbbbbccd/.aawbbbbccd/aaawbbbbbccd/aaabbbbbbccd/aabbbbbbbccd/eeeeeeeeeeee/.ffffffffff',
        {
          w: [255, 255, 246],
          ...{ a: tone(ramp, 5), b: tone(ramp, 4), c: tone(ramp, 3), d: tone(ramp, 2) },
          ...{ e: tone(ramp, 5), f: tone(ramp, 1) },
        },
      )
      // The shift grows downward: with `sway` 1, rows 12 and 13 stay and rows 14 to 16 move by
      // one, so the cords bend and remain joined to the bell.
      for (let y = 12; y < 17; y++)
        for (const d of [0, 1]) p.put(7 + d + Math.round((sway * (y - 11)) / 5), y, [250, 226, 180])
      // The foot of the slip leans further than its head. With `sway` 1, rows 16 to 21 move by one
      // pixel and the rows from 22 on by two.
      for (let y = 16; y < 30; y++)
        for (let x = -3; x < 4; x++)
          p.put(
            8 + x + sway + Math.round((sway * (y - 17)) / 9),
            y,
            tone('red', x === -3 ? 4.6 : y > 28 ? 2 : 3.5),
          )
      for (const [x, y] of [
        [0, 19],
        [-1, 21],
        [0, 21],
        [1, 21],
        [0, 23],
        [0, 25],
        [-1, 25],
      ] as const)
        p.put(8 + x + sway, y, [255, 232, 180])
    },
    0.5,
    0.8,
  )

/** Pigeons look to the left; the game mirrors them. */
function pigeon(head: number, peck = 0, tail = 0): Picture {
  const i = new Icon(24),
    y = 15
  for (const x of [11, 13])
    i.on('orange', 2).line(
      [
        [x, 19],
        [x, 21],
      ],
      2,
    )
  i.on('iron', 2).poly([
    [15, y - 2],
    [22, y - 1 + tail],
    [21, y + 2 + tail],
    [15, y + 2],
  ])
  i.on('rice', 3).blob(12.5, y, 5.6, 4.2, 0.2)
  i.on('iron', 3).leaf(10, y, 18, y - 1, 5)
  i.on('glaze', 3).blob(8, y - 2 + peck * 0.4, 2.6, 3)
  // At rest the head is at y 9. A `peck` of 9 brings it down to 18 and 2.7 pixels forward, and the
  // neck follows by 0.4 of the drop so that head and body stay joined.
  const Y = y - 6 + peck + head
  i.on('iron', 3).blob(7 - peck * 0.3, Y, 2.6, 2.5)
  i.on('orange', 3).dot(3, [Math.round(3.6 - peck * 0.3), Math.round(Y)])
  i.on('ink', 0).dot(0, [Math.round(5.6 - peck * 0.3), Math.round(Y - 1)])
  return i.render()
}
function flying(k: number): Picture {
  // Wing height for the four beats: 1 is raised, and a negative value hangs below the shoulder
  // because y grows downward. The tip is at y 1.6 for 1 and at about 18.5 for -0.8.
  const i = new Icon(24),
    up = [1, 0.25, -0.8, -0.1][k]!
  const wing = (x: number, s: number) =>
    i.on('rice', s).poly([
      [x - 3, 11],
      [x + 4, 11.5],
      [x + 7, 11 - up * 5],
      [x + 6, 11 - up * 9.4],
      [x, 11 - up * 6],
    ])
  // The far wing goes before the body, and darker; the near one follows after it, so the body lies
  // between them.
  wing(12, 1)
  i.on('iron', 2).poly([
    [16, 11],
    [23, 11.5],
    [22, 15],
    [16, 14.4],
  ])
  i.on('rice', 3).blob(12.5, 12.8, 6, 3.6, 0.1)
  i.on('iron', 3).blob(6.6, 10.4, 3, 2.8)
  i.on('orange', 3).dot(3, [2, 10], [3, 10], [3, 11])
  i.on('ink', 0).dot(0, [5, 9])
  wing(11, 3)
  return i.render()
}
/**
 * Four cells each for pecking, bobbing the head, moving the tail and flying. The heads need their
 * arrow function: `map(pigeon)` would pass the array index on as `peck`.
 */
const pigeons = () =>
  edgeLight(
    sheet(
      [
        ...[0, 5, 9, 5].map((peck) => pigeon(0, peck, peck * 0.1)),
        ...[0, -1, 0, -1].map((head) => pigeon(head)),
        ...[0, 1, 0, -1].map((tail) => pigeon(0, 0, tail)),
        ...[0, 1, 2, 3].map(flying),
      ],
      4,
    ),
    SUN,
    0.45,
  )

/** Planks on posts over the tiles, racks for drying, and a basket that waits for a letter. */
function deck(): Layers {
  const body = pic(128, 96, (p) => {
    for (const x of [8, 60, 112]) board(p, x, 74, 6, 20, 'wood', 2, x)
    boards(p, 4, 50, 120, 26, 'wood', 3.7, 6, 3, false)
    board(p, 2, 76, 124, 6, 'wood', 2.8, 4)
    for (const x of [8, 114]) pole(p, x, 12, x, 54, 3, 'bamboo', 3.6)
    basket(p, 98, 60, 11, 7, { ramp: 'straw' })
    // chillies and sliced radish on round trays
    for (const [x, ramp, n] of [
      [28, 'red', 16],
      [60, 'cream', 14],
    ] as const) {
      disc(p, x, 62, 15, 7, 'straw', (u, v) => 4 - u - v * 0.5)
      disc(p, x, 61.4, 13, 5.6, 'straw', () => 2.4)
      for (let k = 0; k < n; k++)
        p.rect(
          Math.round(x - 10 + hash(k, 1, n) * 19),
          Math.round(58 + hash(k, 2, n) * 6),
          3,
          1 + (k & 1),
          tone(ramp, 3 + hash(k, 3) * 2),
        )
    }
  })
  // The crossbar lies at y 12, where the uprights in `body` end, so the two pictures must keep the
  // same size and origin to meet.
  const top = pic(128, 96, (p) => {
    pole(p, 4, 12, 123, 12, 3, 'bamboo', 4)
    hungCloth(
      p,
      16,
      14,
      24,
      24,
      'blue',
      3,
      (i, j) => ((i + j) % 9 === 0 ? (['blue', 5] as const) : undefined),
      2,
    )
    hungCloth(p, 46, 14, 16, 20, 'cream', 4, undefined, 5)
    hungCloth(p, 68, 14, 28, 26, 'red', 3, (_, j) => (j > 20 ? (['gold', 3] as const) : undefined), 8)
  })
  return { body: grounded(body, 66, 91, 58, 4, 0.3), top }
}
/** Somebody's secret: a hut of old boards behind the ridge, a lamp in its window. */
function hut(): Layers {
  const body = pic(128, 112, (p) => {
    boards(p, 14, 52, 100, 56, 'wood', 3, 10, 4)
    board(p, 12, 104, 104, 6, 'stone', 3, 2)
    lattice(p, 28, 66, 24, 18, 6)
    // Lamp light fills only the panes, so the skipped columns and rows must match the cell size of
    // 6 given to `lattice`. Green falls by 3 a row, from 205 to 160, which turns the glow more
    // orange toward the sill.
    for (let j = 0; j < 18; j++)
      for (let i = 0; i < 24; i++)
        if (i % 6 !== 5 && j % 6 !== 5 && i && j) p.put(28 + i, 66 + j, [255, 208 - j * 3, 120])
    board(p, 70, 60, 28, 46, 'wood', 2.3, 7)
    boards(p, 73, 63, 22, 43, 'wood', 3.8, 6, 5)
    disc(p, 91, 86, 1.8, 1.8, 'gold', () => 4)
    board(p, 68, 58, 32, 4, 'dark', 3, 1)
    disc(p, 60, 100, 6, 5, 'red', (u, v) => 3 - u - v)
    for (let k = 0; k < 5; k++)
      leaf(p, {
        x: 60,
        y: 96,
        len: 10,
        angle: -1.57 + (k - 2) * 0.5,
        half: 1.6,
        ramp: 'leaf',
        s: 3 + (k & 1),
      })
    for (const [x, y] of [
      [55, 87],
      [61, 84],
      [66, 88],
    ] as const)
      disc(p, x, y, 2.2, 2, 'blossom', (u) => 4 - u)
  })
  const top = pic(128, 112, (p) => {
    // The eave at y 54 laps over the walls, which begin at 52 in the other layer, so no slit opens
    // between them.
    roof(p, { cx: 64, ridge: 16, eave: 54, top: 46, bottom: 60, lift: 7, seed: 5 })
    lantern(p, 108, 60)
  })
  return { body: grounded(body, 68, 108, 56, 4, 0.3), top }
}
const dovecote = () =>
  grounded(
    pic(60, 84, (p) => {
      pole(p, 28, 50, 28, 80, 5, 'wood', 3)
      for (const x of [14, 42]) pole(p, x, 54, x < 20 ? 27 : 31, 72, 2, 'wood', 2.6)
      boards(p, 8, 24, 44, 30, 'wood', 3.8, 7, 2)
      for (const x of [15, 27, 39])
        for (const y of [32, 45]) {
          disc(p, x + 3, y, 3.4, 3.8, 'dark', () => 0)
          p.rect(x - 1, y + 4, 8, 2, tone('wood', 5))
        }
      roof(p, { cx: 30, ridge: 8, eave: 25, top: 16, bottom: 28, lift: 4, seed: 2, gap: 6, ridgeTall: 3 })
      stamp(p, 46, 20, '..aa/.aab/aabb/.bb', { a: tone('rice', 4), b: tone('iron', 3) })
    }),
    33,
    80,
    18,
    4,
  )
/**
 * The hash seeds are fixed, so both pots carry their flowers in the same places and differ only in
 * the two ramps.
 */
const flowers = (ramp: RampName, pot: RampName) =>
  grounded(
    pic(26, 32, (p) => {
      disc(p, 13, 23, 8, 6.4, pot, (u, v) => 3.4 - u - v * 0.6)
      disc(p, 13, 18, 7.4, 2.6, 'soil', () => 2)
      for (let k = 0; k < 9; k++)
        leaf(p, {
          x: 13,
          y: 18,
          len: 9 + (k & 1) * 3,
          angle: -1.57 + (k - 4) * 0.3,
          half: 1.6,
          ramp: 'leaf',
          s: 2.6 + (k % 3) * 0.6,
        })
      for (let k = 0; k < 6; k++)
        disc(p, 5 + hash(k, 1, 3) * 16, 5 + hash(k, 2, 3) * 8, 2.4, 2.2, ramp, (u, v) => 4 - u - v)
    }),
    15,
    28,
    9,
    3,
  )
/** Its feet stand in the lane far below. */
const ladder = () =>
  pic(40, 150, (p) => {
    for (const x of [6, 29]) pole(p, x, 2, x, 146, 4, 'bamboo', 3.4)
    for (let y = 12; y < 142; y += 14) pole(p, 5, y, 34, y, 3, 'bamboo', 4.2)
    // The bindings lie on rungs: y 26 is the second and 82 the sixth, counted from 12 in steps of
    // 14. Another spacing of the rungs needs other numbers here.
    for (const y of [26, 82]) for (const x of [5, 28]) p.rect(x, y, 6, 3, tone('straw', 4))
  })

/**
 * Each value is one picture or a pair of layers. The 10 given to `frames` must match the list from
 * `tom`, which holds eight running cells, one in the air and one sitting. The first chimes pass
 * `k` alone, since an array index in second place would count as `gold`.
 */
export const roofThings = (): Record<string, Picture | Layers> => ({
  A05: pigeons(),
  B32: dovecote(),
  G57b: edgeLight(chimney(), SUN, 0.8),
  G57c: edgeLight(tileHeap(), SUN, 0.5),
  G58: sheet([...[0, 1, 2, 3].map((k) => chime(k)), ...[0, 1, 2, 3].map((k) => chime(k, true))], 4),
  G59: deck(),
  G60: hut(),
  G62: ladder(),
  G63a: flowers('blossom', 'blue'),
  G63b: flowers('gold', 'red'),
  huzi: frames(10, (k) => edgeLight(tom()[k]!, SUN, 0.7)),
})
