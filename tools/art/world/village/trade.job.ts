/** Tools and goods of the smithy, the fair and the yard's benches. */
import { job, spriteOutputs } from '../../kit/job'
import { board, boards, disc } from '../../kit/joinery'
import { flames } from '../../kit/flames'
import { glyph } from '../../kit/glyphs'
import { heap, hungCloth, pole, sack, tub } from '../../kit/vessels'
import { hash, noise } from '../../kit/noise'
import { Picture, stamp, tone, pic } from '../../kit/picture'
import { sheet } from '../../kit/sheet'

/**
 * Key for the letter pictures passed to `stamp`: `a` is the lightest iron and each later letter is
 * one step darker.
 */
const IRON = {
  a: tone('iron', 5),
  b: tone('iron', 4),
  c: tone('iron', 3),
  d: tone('iron', 2),
  e: tone('iron', 1),
}
/** Seen from its side, the horn to the left; `x, y` is the corner of its iron, `tall` the height of its block. */
export function anvil(p: Picture, x: number, y: number, tall = 12) {
  // The iron picture has twelve rows, so with `y` at 4 it ends at row 15, while the block's top
  // disc is centred on row 19 and reaches up to about the same row. That is why the iron seems to
  // stand on the block; a picture with more or fewer rows needs another offset here.
  const top = y + 15
  // The last two rows, 10 and 11 of 12, step out by a pixel on both sides: they start at `x + 9`
  // and are 22 wide instead of 20.
  for (let k = 0; k < tall; k++)
    p.rect(x + 10 - (k > tall - 3 ? 1 : 0), top + k, 20 + (k > tall - 3 ? 2 : 0), 1, tone('wood', 3.2))
  for (let k = 10; k < 30; k += 5) p.rect(x + k, top + 1, 1, tall - 2, tone('wood', 2))
  for (const k of [0, 1]) p.rect(x + 10, top + 3 + k, 20, 1, tone('iron', 3 - k))
  // Painted after the seams and the hoop so that its front half covers the block's first rows, and
  // before the iron, which has to lie over it.
  disc(p, x + 20, top, 10, 3.6, 'wood', () => 4.4)
  stamp(
    p,
    x + 5,
    y,
    '..aaaaaaaaaaaaaaaaaaaaaaaa/abbbbbbbbbbbbbbbbbbbbbbbbaaa/.cccccccccccccccccccccccccc/...cccccccccccccccccccccc/......ddddddddddddddd/.........ccccccccc/.........cccccccdd/.........bcccccddd/........bbcccccdddd/.......bbcccccccdddd/......bbbccccccccddddd/......ccccccccccdddddd',
    IRON,
  )
}

/**
 * Each entry is a function, so nothing is painted until the job calls it. The key is also the name
 * handed to `spriteOutputs`, so renaming an entry renames its output.
 */
export const trade = {
  s_anvil: () =>
    pic(40, 32, (p) => {
      // Four rows stay free above the anvil for the hammer, whose head fills rows 0 to 4 and so
      // just touches the anvil's face.
      anvil(p, 0, 4)
      pole(p, 23, 3, 34, 1, 2, 'wood', 4)
      p.rect(20, 0, 5, 5, tone('iron', 2))
    }),
  s_quench: () =>
    pic(36, 32, (p) => {
      tub(p, 17, 12, 14.5, 13, { inside: 'water', hoop: 'iron' })
      pole(p, 22, 14, 31, 2, 2, 'iron', 3)
      pole(p, 25, 15, 34, 4, 2, 'iron', 2.4)
    }),
  s_toolrack: () =>
    pic(56, 56, (p) => {
      for (const x of [4, 48]) board(p, x, 3, 4, 51, 'wood', 2.8, x)
      for (const y of [8, 34]) board(p, 2, y, 52, 4, 'wood', 3.9, y)
      // `x, y` is the top of the handle and `n` its length. The head starts on the handle's last
      // row, three pixels to the left, so no gap can open: with `y` 6 and `n` 17 the handle ends
      // on row 22 and the head begins there. Handles start two rows above their rail, at 6 for the
      // rail at 8 and at 32 for the one at 34.
      const tool = (x: number, y: number, n: number, head: string) => {
        p.rect(x, y, 2, n, tone('wood', 4.4))
        p.rect(x + 1, y, 1, n, tone('wood', 3))
        stamp(p, x - 3, y + n - 1, head, IRON)
      }
      tool(13, 6, 17, 'abbbbbbb/abbccccd/abccccdd')
      tool(24, 6, 16, '..abbc/.abbccd/.abccdd/.abccdd/..accd/...cd')
      tool(35, 6, 18, 'abbbbbbbb/..bccdd/....dd')
      tool(43, 6, 14, '.ab.cd/.b...d/.b...d/.bb.dd')
      tool(12, 32, 13, '.abbbcd/.bccccd')
      tool(22, 32, 11, 'aabbbbcc/abbbcccd/.bcccdd')
      for (const [x, a] of [
        [32, 9],
        [40, 11],
      ] as const) {
        p.rect(x, 36, 1, a, tone('iron', 4))
        p.rect(x + 3, 36, 1, a, tone('iron', 2))
        stamp(p, x, 35 + a, '.ad/a..d/a..d/.ad', IRON)
      }
    }),
  s_charcoal: () =>
    pic(44, 32, (p) => {
      // A dark bed, so that gaps between the sticks look deep instead of being holes in the
      // picture.
      p.rect(5, 9, 34, 10, tone('dark', 0))
      // The reach upwards shrinks away from x 21, which makes a mound: a hash of 1 lifts a stick
      // there by 12 rows, to row 4, but one at x 10 by only 6, to row 10.
      for (let k = 0; k < 34; k++) {
        // broken sticks, black with a cold shine
        const x = 7 + hash(k, 1) * 27,
          y = 16 - hash(k, 2) * 12 * (1 - Math.abs(x - 21) / 22)
        p.rect(Math.round(x), Math.round(y), 5, 3, tone('ink', 1.2))
        p.rect(Math.round(x), Math.round(y), 4, 1, tone('ink', 2.6 + hash(k, 3) * 1.4))
        p.rect(Math.round(x), Math.round(y) + 3, 5, 1, tone('ink', 0))
      }
      // The crate's front comes last and hides the foot of the heap.
      for (const y of [17, 23]) board(p, 3, y, 38, 6, 'wood', 3.4, y)
      for (const x of [3, 37]) board(p, x, 14, 4, 16, 'wood', 4, x)
    }),
  s_ingots: () =>
    pic(36, 26, (p) => {
      board(p, 2, 19, 32, 5, 'wood', 3.4, 2)
      const bar = (x: number, y: number, copper: boolean) => {
        const r = copper ? 'orange' : 'iron',
          s = copper ? 2.4 : 3
        // The top three rows are bevelled, 6, 8 and 10 pixels wide, above four full rows of 11.
        // Those three also take the lighter tones, so they read as the upper face.
        for (let j = 0; j < 7; j++)
          for (let i = 0; i < 11; i++)
            if (j > 2 || (i >= 3 - j && i < 11 - (2 - j)))
              p.put(
                x + i,
                y + j,
                tone(r, j < 3 ? s + 1.6 - i * 0.05 : s - (i > 8 ? 1 : 0) - (j === 6 ? 1.2 : 0)),
              )
      }
      // Listed from the bottom layer up, because each bar is 7 rows high but layers are only 6
      // apart: the upper bar must cover the first row of those below it.
      for (const [x, y, c] of [
        [2, 13, 0],
        [13, 13, 0],
        [24, 13, 1],
        [7, 7, 0],
        [18, 7, 1],
        [13, 1, 0],
      ] as const)
        bar(x, y, !!c)
    }),
  m_steelyard: () =>
    pic(40, 56, (p) => {
      for (const [a, b] of [
        [8, 18],
        [32, 21],
      ] as const)
        pole(p, a, 53, b, 4, 2, 'wood', a < 20 ? 3.6 : 2.6)
      pole(p, 20, 50, 20, 4, 2, 'wood', 3)
      board(p, 16, 2, 9, 4, 'wood', 4.4, 1)
      p.rect(19, 6, 2, 7, tone('straw', 3))
      pole(p, 2, 16, 38, 11, 2, 'dark', 4)
      // The marks follow the beam by hand: it climbs 5 rows over 36 pixels, about 0.56 for every
      // 4, so each mark rises by 0.6, from (12, 14) to (36, 10). Moving an end of the beam means
      // changing these numbers too.
      for (let k = 0; k < 7; k++) p.put(12 + k * 4, 14 - Math.round(k * 0.6), tone('straw', 5))
      // Three cords leave the beam together at x 7 and have spread to x 2, 7 and 12 by row 28,
      // just inside the edge of the pan.
      for (const d of [-5, 0, 5])
        for (let k = 0; k < 12; k++) p.put(Math.round(7 + (d * k) / 12), 17 + k, tone('straw', 2))
      disc(p, 7, 30, 6.5, 3, 'orange', (u, v) => 3.4 - u - v)
      heap(p, 7, 29, 5, 2, 'straw', 1.8, 3, 3.6)
      p.rect(32, 13, 1, 8, tone('straw', 2))
      p.rect(30, 20, 5, 7, tone('iron', 3))
      p.rect(30, 20, 2, 7, tone('iron', 4))
    }),
  m_sign_fair: () =>
    pic(36, 60, (p) => {
      board(p, 16, 8, 4, 50, 'wood', 2.8, 1)
      for (const x of [3, 31]) pole(p, x, 6, x, 10, 2, 'wood', 3)
      pole(p, 1, 6, 34, 6, 3, 'wood', 4)
      // The callback picks out the border in straw: two columns at either side, two rows at the
      // top and a single line at row 25, with three rows of plain red below it.
      hungCloth(
        p,
        5,
        9,
        26,
        29,
        'red',
        3,
        (i, j) => (i < 2 || i > 23 || j < 2 || j === 25 ? ['straw', 4] : undefined),
        1,
      )
      disc(p, 18, 22, 8.6, 8.6, 'straw', () => 5)
      glyph(p, '市', 14, 18, tone('red', 1))
      for (const x of [3, 32]) p.rect(x, 11, 1, 12, tone('straw', 4))
      board(p, 11, 53, 14, 5, 'stone', 3.6, 3)
    }),
  m_bamboo_bundle: () =>
    pic(56, 36, (p) => {
      // Row 0 is the lowest and longest cane, 50 pixels from x 3; row 3 is 35 long from x 9. Canes
      // are six pixels thick and six rows apart, so they touch without overlapping.
      for (let row = 0; row < 4; row++) {
        const x = 3 + row * 2,
          y = 28 - row * 6
        // A joint is a light pixel followed by a dark one, every 15 along the cane. The shift of 7
        // per row keeps joints from lining up: they fall at 0, 15, 30 in row 0 but at 8, 23, 38 in
        // row 1.
        for (let q = 0; q < 6; q++)
          for (let i = 0; i < 50 - row * 5; i++)
            p.put(
              x + i,
              y + q,
              tone(
                'bamboo',
                [4.6, 4, 3.4, 2.8, 2, 0.8][q]! +
                  ((i + row * 7) % 15 === 0 ? 1 : (i + row * 7) % 15 === 1 ? -1.4 : 0),
              ),
            )
        disc(p, x + 1, y + 2.6, 2.4, 3, 'straw', (u, v) => (Math.hypot(u, v) < 0.5 ? 0 : 4))
      }
      // The ties need the canes already painted, since `has` keeps the straw to the bundle's
      // outline; rows 8 and 9 are above the top cane and stay empty.
      for (const x of [15, 38])
        for (let y = 8; y < 34; y++)
          for (let q = 0; q < 3; q++)
            if (p.has(x + q, y)) p.put(x + q, y, tone('straw', 4 - q - ((y >> 1) & 1)))
    }),
  f_bamboo_bench: () =>
    pic(64, 44, (p) => {
      // a weaver's bench: split cane, a half-made basket, the knife
      for (const x of [5, 53]) pole(p, x, 22, x + 1, 41, 4, 'bamboo', 3)
      p.rect(10, 26, 42, 2, tone('bamboo', 1))
      for (let k = 0; k < 4; k++) pole(p, 2, 13 + k * 3, 61, 13 + k * 3, 3, 'bamboo', 4.2 - (k & 1) * 0.4)
      // Stakes start 1.9 apart and end 2.7 apart, so the basket opens upwards: the first leans
      // from x 8 to 4, the last from 27 to 31. The weave is painted over their feet afterwards.
      for (let k = 0; k < 11; k++) pole(p, 8 + k * 1.9, 14, 4 + k * 2.7, 2 + (k & 1) * 2, 1, 'straw', 4)
      disc(p, 17, 15, 11, 4, 'straw', (u, v) => 4 - u - ((Math.floor(u * 8 + 9) + Math.floor(v * 4 + 5)) & 1))
      // Five woven rows climb from row 14 to 10, light and dark swapping with each pixel and row.
      // Where the hash is 0.1 or less nothing is put, and what lies behind shows through.
      for (let k = 0; k < 5; k++)
        for (let x = 7; x < 29; x++)
          if (hash(x, k) > 0.1)
            p.put(x - (k >> 1), 14 - k, tone('straw', 3.2 + ((x + k) & 1 ? 1 : -0.5) - (x - 8) * 0.03))
      stamp(p, 37, 13, 'abbbbbbbc/.bccccdwwww/........wwww', { ...IRON, w: tone('wood', 4) })
      for (let k = 0; k < 4; k++) pole(p, 44 + k * 3, 10, 58 + k, 3 + k, 1, 'bamboo', 5)
    }),
  f_woodbench: () =>
    pic(72, 48, (p) => {
      for (const x of [6, 60]) board(p, x, 26, 6, 20, 'wood', 2.6, x)
      board(p, 10, 36, 52, 5, 'wood', 2.2, 4)
      boards(p, 2, 12, 68, 13, 'wood', 4.6, 6, 401, false)
      board(p, 2, 25, 68, 5, 'wood', 2.8, 3)
      // plane, curls, a board in the vice, a saw
      board(p, 22, 14, 36, 5, 'straw', 4, 5)
      board(p, 38, 8, 15, 7, 'wood', 3, 6)
      p.rect(44, 5, 4, 4, tone('iron', 4))
      p.rect(39, 6, 3, 3, tone('wood', 4))
      for (const [x, y] of [
        [29, 12],
        [33, 10],
        [57, 12],
        [61, 20],
        [18, 22],
      ] as const)
        stamp(p, x, y, '.55/5..4/.544', { 5: tone('straw', 5), 4: tone('straw', 3) })
      stamp(p, 6, 15, 'wwa/w.abb/wwabbbb/..abbbbbb/...d.d.d.d', { ...IRON, w: tone('wood', 2) })
      board(p, 64, 19, 6, 12, 'wood', 3.8, 7)
    }),
  counter: () =>
    pic(64, 40, (p) => {
      boards(p, 3, 16, 58, 22, 'wood', 3, 10, 402)
      boards(p, 1, 5, 62, 11, 'wood', 4.7, 5, 403, false)
      // Covers the seam on rows 15 and 16, where the counter's top meets its front.
      board(p, 1, 15, 62, 3, 'wood', 2.4, 4)
      board(p, 9, 5, 16, 7, 'cream', 4, 2)
      for (let k = 0; k < 3; k++) p.rect(11, 6 + k * 2, 11 - k * 2, 1, tone('dark', 2))
      for (const [x, y] of [
        [36, 10],
        [40, 9],
        [38, 7],
      ] as const)
        disc(p, x, y, 2.6, 1.6, 'orange', (u) => 3.6 - u)
      sack(p, 53, 0, 12, 12, 'cream')
    }),
  ship_box: () =>
    pic(48, 44, (p) => {
      boards(p, 3, 18, 42, 24, 'wood', 3.2, 8, 404, false)
      for (const x of [3, 40]) board(p, x, 16, 5, 26, 'dark', 3, x)
      // The lid widens by a quarter pixel per row on each side, from 40 pixels at the back to 47
      // in front, so it seems to lie flat. Multiplying `y` by 6 in the noise draws the grain out
      // sideways.
      for (let y = 0; y < 15; y++)
        for (let x = 0; x < 48; x++)
          if (x >= 4 - y * 0.25 && x < 44 + y * 0.25)
            p.put(
              x,
              3 + y,
              tone('wood', (y === 0 ? 6 : 4.6) - (y % 5 === 4 ? 1.4 : 0) + (noise(x, y * 6, 10, 4) - 0.5)),
            )
      board(p, 1, 17, 46, 3, 'wood', 2.2, 5)
      disc(p, 24, 31, 8.5, 8.5, 'red', () => 3)
      stamp(p, 20, 26, '.c.cc.c/cc.cc.cc/c......c/..cccc/.cccccc/.cccccc/..c..c', { c: tone('cream', 5) })
    }),
  board: () =>
    pic(72, 60, (p) => {
      for (const x of [8, 59]) board(p, x, 10, 5, 48, 'wood', 2.8, x)
      board(p, 4, 13, 64, 31, 'wood', 2.6, 2)
      boards(p, 7, 16, 58, 25, 'wood', 4, 6, 405, false)
      for (const [x, y, w, h, r, s] of [
        [11, 18, 13, 17, 'cream', 4],
        [28, 19, 11, 12, 'straw', 4],
        [43, 18, 9, 14, 'cream', 5],
        [54, 21, 9, 12, 'red', 3],
      ] as const) {
        p.rect(x, y, w, h, tone(r, s))
        p.rect(x, y + h, w, 1, tone('wood', 1))
        // Lines of writing, three rows apart and uneven in length: on the sheet 13 wide they are
        // 8, 7, 6 and 9 long.
        for (let k = 3; k < h - 2; k += 3)
          p.rect(
            x + 2,
            y + k,
            w - 4 - ((k * 3) % 4),
            1,
            tone(r === 'red' ? 'straw' : 'dark', r === 'red' ? 4 : 2),
          )
        p.put(x + (w >> 1), y, tone('red', 4))
      }
      // Painted last, because the little roof has to cover the tops of the posts and the frame's
      // first row.
      for (let y = 0; y < 12; y++)
        for (let x = 0; x < 72; x++)
          if (x >= 8 - y * 0.7 && x < 64 + y * 0.7)
            p.put(
              x,
              2 + y,
              tone(
                'tile',
                y < 2
                  ? 5 - y
                  : y > 10
                    ? 0.8
                    : (x & 7) > 5
                      ? 1.2
                      : (x & 7) < 2
                        ? 4
                        : 3 - (y % 6 === 5 ? 1 : 0),
              ),
            )
    }),
} satisfies Record<string, () => Picture>

/** Strips: a fire to lay over a hearth, and the bellows drawing breath. */
const smithyFire = () =>
  sheet(
    [0, 1, 2].map((t) => {
      const p = new Picture(32, 24)
      flames(p, 5, 18, 22, 17, t)
      disc(
        p,
        16,
        19,
        12,
        3.4,
        'orange',
        (u, v) => 4.9 - Math.hypot(u, v) * 2.4 + (hash(u * 9 + t, v * 7, 9) - 0.5) * 2,
      )
      // Multiplying and wrapping scatters the sparks without chance, always within x 8 to 24 and
      // rows 1 to 6: the first is at (8, 1) for `t` 0 and at (13, 4) for `t` 1.
      for (const k of [0, 1, 2])
        p.put(8 + ((k * 7 + t * 5) % 17), 1 + ((k * 5 + t * 3) % 6), tone('orange', 5))
      return p
    }),
    3,
  )
/** The nozzle to the right; `lift` is how far its upper board stands open, `legs` how high it stands. */
export const bellows = (lift: number, legs = 10) =>
  pic(48, 26 + legs, (p) => {
    for (const x of [6, 34]) board(p, x, 24, 4, legs, 'wood', 2.6, x)
    board(p, 3, 24, 36, 5, 'wood', 3.6, 2)
    // leather folds between two boards, joined at the nozzle
    const y = (x: number) => 21 - (lift + 4) * (1 - (x - 4) / 36)
    // The leather fills whatever is open between the slanting line `y` and the lower board at row
    // 24, in folds two rows deep counted from the top, so they move with the board.
    for (let x = 4; x < 38; x++)
      for (let k = Math.round(y(x)); k < 24; k++)
        p.put(x, k, tone('red', 1.6 + (((k - Math.round(y(x))) >> 1) & 1 ? 0.9 : -0.4)))
    // Same line as the leather, so the two cannot part. At x 4 it lies on row 17 for a lift of 0
    // and on row 9 for 8, while near the nozzle it hardly moves. The picture does not grow with
    // `lift`: above 12 the grip at the back would leave its top edge.
    for (let x = 2; x < 39; x++)
      for (let k = 0; k < 4; k++) p.put(x, Math.round(y(x)) - 3 + k, tone('wood', [5.4, 4.4, 3.4, 1][k]!))
    pole(p, 38, 22, 46, 24, 4, 'iron', 3)
    board(p, 0, Math.round(y(4)) - 5, 6, 3, 'wood', 4.4, 3)
  })

/**
 * Three entries are taken out for `tiles/building`; whatever else `trade` holds goes to
 * `tiles/v110`, so a new entry lands there by itself. Inside this function `board` is the notice
 * board's painter and hides the imported one.
 */
export default job('trade', () => {
  const { counter, ship_box, board, ...rest } = trade
  return {
    ...spriteOutputs('tiles/building', { counter: counter(), ship_box: ship_box(), board: board() }),
    ...spriteOutputs('tiles/v110', {
      ...Object.fromEntries(Object.entries(rest).map(([key, paint]) => [key, paint()])),
      v_smithy_fire: smithyFire(),
      s_bellows: sheet(
        [0, 4, 8].map((lift) => bellows(lift)),
        3,
      ),
    }),
  }
})
