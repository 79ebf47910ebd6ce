/** What the villagers' work leaves standing about in the course of a day. */
import { job, spriteOutputs } from '../../kit/job'
import { board, boards, disc } from '../../kit/joinery'
import { plume } from '../../kit/flames'
import { hash, noise } from '../../kit/noise'
import type { RampName } from '../../kit/palette'
import { pic, Picture, stamp, tone } from '../../kit/picture'
import { frames } from '../../kit/sheet'
import { basket, heap, jar, pole, sack, tub } from '../../kit/vessels'
import { clothRack, SHORT } from './cloths'
import { herbbed } from './gardens.job'
import { table } from './household.job'
import { stove, teaBowl } from './tea'
import { anvil } from './trade.job'

/**
 * Ink for the wood shavings stamped by planks; the digits are the characters used in that drawing.
 */
const CURL = { 5: tone('straw', 5), 4: tone('straw', 3) }

/**
 * Returns a painter and not a picture, so its result can stand directly in the day table, while
 * hotIron calls it at once. The anvil is painted anew on each call, so the frames do not draw over
 * each other. It sits 4 rows down, which leaves room for the work on top.
 */
const onAnvil = (lay: (p: Picture) => void) => () => {
  const p = pic(40, 32, (p) => anvil(p, 0, 4))
  lay(p)
  return p
}
const hotIron = (frame: number) =>
  onAnvil((p) => {
    // The second frame is one step duller, 5 in place of 6. The three bars are laid inside one
    // another, so the brightest tone ends up on the upper row.
    const s = frame ? 5 : 6
    pole(p, 0, 1, 10, 3, 1, 'iron', 3)
    p.rect(10, 2, 15, 3, tone('orange', s - 2))
      .rect(11, 2, 13, 1, tone('orange', s))
      .rect(12, 3, 9, 1, tone('orange', s - 1))
    for (const [x, y] of frame ? [[16, 0]] : [[21, 0]]) p.put(x!, y!, tone('orange', 4))
  })()

/**
 * Baskets are drawn in the order given, so one further down the list covers those before it. With
 * no baskets the shelf gets loose splints instead.
 */
function rack(
  ...baskets: readonly (readonly [x: number, y: number, r: number, h: number, ramp?: RampName])[]
) {
  return pic(64, 40, (p) => {
    for (const x of [4, 56]) board(p, x, 12, 4, 26, 'bamboo', 2.4, x)
    board(p, 2, 11, 60, 3, 'bamboo', 3.6, 2)
    boards(p, 3, 29, 58, 5, 'wood', 4, 5, 3, false)
    if (!baskets.length) {
      // splints for the next ones
      for (let k = 0; k < 7; k++)
        pole(p, 20 + k, 27 - (k & 1), 45 + k, 25 + (k % 3), 1, 'bamboo', 4 + (k & 1))
      p.rect(32, 23, 2, 6, tone('straw', 3))
    }
    for (const [x, y, r, h, ramp] of baskets) basket(p, x, y, r, h, { ramp, flare: 0.14 })
  })
}

/**
 * What lay draws comes last and covers the rest. The ink stone begins at column 31 and the pot at
 * 38, so books have to stay left of that; the open one ends at 28.
 */
const desk = (lay: (p: Picture) => void) =>
  pic(48, 30, (p) => {
    table(p, 2, 8, 44, 11, 9, { ramp: 'dark', seed: 8 })
    // brushes in their pot, the ink stone
    for (const [x, y] of [
      [39, 1],
      [41, 0],
      [43, 2],
    ] as const)
      p.rect(x, y, 1, 9, tone('wood', 5))
    // The pot is painted after the brushes and hides their lower ends, all of which reach down at
    // least to its top row, 8.
    p.rect(38, 8, 7, 6, tone('blue', 3)).rect(38, 8, 2, 6, tone('blue', 4))
    p.rect(31, 13, 5, 3, tone('ink', 1)).rect(32, 13, 3, 1, tone('ink', 3))
    lay(p)
  })

/**
 * clothRack counts the row from the pole, so a cloth stays put at row 0 and swings further the
 * lower it hangs. At row 30 the shift is 0.735 × 6 - 0.28, rounded to 4 pixels, in the first frame
 * and 0.735 × 9 - 0.44, rounded to 6, in the second.
 */
const wind = (t: number) =>
  clothRack(3, SHORT, (row) => (row / 38) ** 1.3 * (6 + t * 3) + Math.sin(row * 0.2 - t * 2.4) * (row / 30))

const scalesTable = (grain: boolean) =>
  pic(56, 40, (p) => {
    table(p, 2, 18, 52, 11, 10, { seed: 12 })
    // a measure, and scales on their stand
    p.rect(7, 14, 14, 9, tone('wood', 3)).rect(7, 14, 3, 9, tone('wood', 4))
    p.rect(6, 12, 16, 3, tone('wood', 5)).rect(8, 13, 12, 2, tone('dark', 0))
    board(p, 40, 4, 2, 18, 'dark', 4, 1)
    p.rect(35, 22, 12, 2, tone('dark', 3))
    // Grain tips the beam to the left: its ends go from 6 and 6 to 7 and 5. The pans below move by
    // the same single pixel, to 16 and 14, so that the strings keep their length of 8.
    pole(p, 29, grain ? 7 : 6, 53, grain ? 5 : 6, 1, 'straw', 4)
    for (const [x, y] of [
      [30, grain ? 16 : 15],
      [52, grain ? 14 : 15],
    ] as const) {
      for (const d of [-3, 3]) pole(p, x, y - 8, x + d, y, 1, 'straw', 2)
      disc(p, x + 0.5, y, 4, 1.6, 'orange', (u) => 3.6 - u)
    }
    // This leaves just the drawing callback; the empty table is finished here, and grain in the
    // measure, in the left pan and on the table is added otherwise.
    if (!grain) return
    heap(p, 14, 12.5, 6, 4, 'straw', 1.7, 3, 3.8)
    heap(p, 30.5, 15, 3.4, 2, 'straw', 1.3, 4, 3.8)
    for (let k = 0; k < 9; k++) p.put(23 + hash(k, 2) * 9, 21 + hash(k, 3) * 6, tone('straw', 5))
  })

/**
 * Both the jar and the surface of its wine are placed from these numbers, so they move together.
 */
const OPEN: readonly [x: number, y: number, r: number, h: number] = [10, 23, 8.5, 16]
/** The open jar in front is the one that is filled; the sealed ones go over the counter. */
const jars = (sealed: number, wine: number) =>
  pic(48, 40, (p) => {
    // The order serves twice: the two at the back are painted first, and a smaller sealed count
    // drops jars from the end of the list, the front ones first.
    const stock = [
      [21, 5, 8.5, 27],
      [38, 7, 8.5, 26],
      [27, 23, 6, 15],
      [40, 24, 6, 14],
    ] as const
    for (const [i, [x, y, r, h]] of stock.entries()) if (i < sealed) jar(p, x, y, r, h, 'dark', 3.4, 'red')
    jar(p, ...OPEN, 'dark', 3)
    const [x, y] = OPEN
    // The number is both switch and brightness: 0 leaves the jar empty, 3 gives a surface of tone
    // 4 in its middle.
    if (wine) disc(p, x, y + 0.4, 4.6, 2, 'orange', (u) => wine + 1 - u)
    // Below three sealed jars both front places are free, and the lid and ladle lie on that spot.
    if (sealed < 3) {
      // a lid and the ladle lie about
      disc(p, 30, 37, 5, 1.8, 'red', (u) => 3.4 - u)
      pole(p, 34, 36, 45, 31, 1, 'bamboo', 5)
    }
  })

const flour = {
  // both keep to the left: the miller's own tub stands beside them
  state_millflour_mouth: () =>
    pic(32, 28, (p) => {
      // A chute that drops one row for every two columns. Rows q 1 to 3 across it are flour and
      // the others its wooden sides. At the last column the flour lies on rows 6 to 8, where the
      // falling stream below takes over.
      for (let k = 0; k < 10; k++)
        for (let q = 0; q < 7; q++)
          p.put(
            k,
            1 + q + (k >> 1),
            q > 0 && q < 4 ? tone('cream', 4 + ((k + q) & 1)) : tone('wood', q ? 5.4 - q * 0.6 : 5),
          )
      for (let y = 6; y < 17; y++) p.rect(9 + (y & 1), y, 3, 1, tone('cream', 4 + (y % 3 ? 1 : 0)))
      tub(p, 10, 18, 9, 6, { hoop: 'dark' })
      heap(p, 10, 18, 6.4, 4, 'cream', 2, 5, 3.8)
    }),
  state_millflour_bags: () =>
    pic(32, 28, (p) => {
      // The sacks overlap, so the one at the back is painted first.
      sack(p, 14, 1, 12, 18, 'cream', undefined, 1)
      sack(p, 7, 8, 13, 19, 'cream', undefined, 2)
      sack(p, 17, 14, 10, 13, 'cream', undefined, 3)
    }),
}

/** Ice as it lies on the standing wheel: a cap on every upper edge, icicles below. */
function wheelIce() {
  // Nothing of the wheel itself is drawn. The centre and the radii 30.5 and 20 used below describe
  // its outer and inner ring, and the ice fits just as long as the wheel keeps them.
  const p = new Picture(72, 72),
    cx = 36,
    cy = 38
  const cap = (x: number, y: number, thick: number) => {
    for (let k = 0; k < thick; k++)
      p.put(x, y + k, tone(k < 1 ? 'rice' : 'water', k < 1 ? 5 : 6 - (k > 2 ? 1 : 0)), 235)
  }
  // The icicle is two pixels wide for the first 45 percent of its length and one after that: with
  // 10 rows, 5 wide ones and 5 thin ones.
  const icicle = (x: number, y: number, long: number) => {
    for (let k = 0; k < long; k++)
      for (let q = 0; q < (k < long * 0.45 ? 2 : 1); q++) p.put(x + q, y + k, tone('water', q ? 4 : 6), 235)
  }
  for (let x = 4; x < 68; x++) {
    // Half the height of each ring at this column, by Pythagoras from the column's middle. The
    // zero keeps the root defined beyond the ring: at x = 4 the difference is already negative.
    const out = Math.sqrt(Math.max(0, 30.5 ** 2 - (x + 0.5 - cx) ** 2)),
      ring = Math.sqrt(Math.max(0, 20 ** 2 - (x + 0.5 - cx) ** 2))
    // Near the sides, where the ring runs almost upright, a small half height means no cap. At x =
    // 36 the cap starts on row 7, one above the rounded edge of the ring.
    if (out > 4) cap(x, Math.round(cy - out) - 1, 2 + Math.round(noise(x, 1, 5, 3) * 2.6))
    if (ring > 5) cap(x, Math.round(cy - ring) - 1, 1 + Math.round(noise(x, 2, 5, 3) * 1.6))
    if (x % 4 === 1 && hash(x, 4) > 0.25) {
      if (out > 8) icicle(x, Math.round(cy - out) + 3, 3 + Math.round(hash(x, 5) * 7))
      if (ring > 7) icicle(x, Math.round(cy - ring) + 2, 2 + Math.round(hash(x, 6) * 5))
      // The lower icicles leave out the middle, where the ring comes down to row 67 and meets the
      // ice at the wheel's foot.
      if (out > 8 && out < 29) icicle(x, Math.round(cy + out), 2 + Math.round(hash(x, 7) * 4))
    }
  }
  // the water is frozen round its foot
  for (let x = 10; x < 62; x++)
    for (let y = 0; y < 3; y++)
      if (noise(x, y * 3, 8, 8) > 0.3 + y * 0.1) p.put(x, 66 + y, tone('water', y ? 5 : 6), 220)
  return p
}

const planks = (planed: boolean) =>
  pic(48, 30, (p) => {
    for (const x of [8, 36]) board(p, x, 24, 5, 5, 'wood', 2, x)
    for (const row of [0, 1, 2]) {
      // Row 0 is the lowest layer. Going up, a layer starts 2 pixels further right and is 4
      // shorter, which keeps the pile centred. Rough planks are also shifted by up to 2 rows and 3
      // columns, taking hash as 0 to 1.
      const y = 20 - row * 6 + (planed ? 0 : Math.round(hash(row, 2) * 2)),
        x = 2 + row * 2 + (planed ? 0 : Math.round(hash(row, 0, 3) * 3))
      board(p, x, y - 4, 44 - row * 4, 5, planed ? 'straw' : 'wood', planed ? 4.2 : 4, row * 3 + 1)
      board(p, x, y + 1, 44 - row * 4, 4, planed ? 'straw' : 'bark', planed ? 2.8 : 3, row * 5 + 2)
      if (!planed) for (let q = 0; q < 6; q++) p.rect(x + 4 + q * 6, y + 3, 3, 2, tone('bark', 1))
    }
    if (planed)
      for (const [x, y] of [
        [3, 25],
        [22, 26],
        [41, 25],
      ] as const)
        stamp(p, x, y, '.555/5..4/.44', CURL)
  })

const GOODS: readonly [ramp: RampName, s: number][] = [
  ['red', 3],
  ['straw', 4],
  ['blue', 3],
  ['bamboo', 3],
  ['cream', 4],
  ['orange', 3],
  ['plum', 3],
]
/** Seeds in paper, jars and rolls; `gap` is what sold out. */
const shelf = (gap: boolean) =>
  pic(64, 48, (p) => {
    p.rect(4, 4, 56, 41, tone('dark', 1))
    // y is the top of the shelf board and the foot of the goods standing on it, so goods are
    // measured upwards from it.
    for (const [row, y] of [17, 30, 43].entries()) {
      for (let k = 0; k < 6; k++) {
        // Steps of 2 through seven goods give 0, 2, 4, 6, 1, 3 on the first row, so nothing
        // repeats within a row. The 7 has to match the length of GOODS.
        const [ramp, s] = GOODS[(k * 2 + row * 3) % 7]!,
          x = 7 + k * 9,
          tall = [8, 7, 9][(k + row) % 3]!
        // The sold out places are 2 to 4 on the middle board, and the red tag is hung over the
        // edge of that board further down.
        if (gap && row === 1 && k > 1 && k < 5) continue
        // This is the same remainder that picked the height, so jars are always the 7 tall ones.
        if ((k + row) % 3 === 1) {
          jar(p, x + 3.5, y - tall + 1, 3.6, tall, ramp, s)
          continue
        }
        p.rect(x, y - tall, 7, tall, tone(ramp, s)).rect(x, y - tall, 2, tall, tone(ramp, s + 1))
        p.rect(x + 2, y - tall + 3, 4, 3, tone('cream', 4)).rect(x + 3, y - tall + 4, 2, 1, tone('leaf', 3))
      }
      board(p, 3, y, 58, 3, 'wood', 4.4, y)
    }
    for (const x of [1, 59]) board(p, x, 2, 4, 45, 'wood', 2.9, x)
    board(p, 0, 1, 64, 4, 'wood', 4.6, 5)
    if (gap) {
      p.rect(31, 29, 9, 5, tone('red', 4))
      for (const x of [33, 36]) p.rect(x, 30, 2, 3, tone('ink', 0))
    }
  })

const bowls = (...tea: readonly boolean[]) => {
  const p = new Picture(40, 16)
  // There are four places, so four bowls at most. Odd ones stand 2 pixels lower. The number of
  // arguments is the number of bowls, and a false one is still drawn, without tea.
  for (const [i, full] of tea.entries()) teaBowl(p, [2, 12, 21, 30][i]!, i & 1 ? 2 : 0, full)
  return p
}

const day: Record<string, () => Picture> = {
  state_anvil_empty: onAnvil(() => {}),
  state_anvil_finished: onAnvil((p) =>
    // the blade of a hoe: a broad edge, and the eye for its handle
    stamp(p, 9, 0, '.eeeee/eabbbbee/eabbbbbbeee.eee/eabbbbbccccedzde/eabbbbbbeee.eee/eabbbbee/.eeeee', {
      a: tone('rice', 5),
      b: tone('iron', 4),
      c: tone('iron', 2),
      d: tone('iron', 3),
      e: tone('iron', 0),
      z: tone('ink', 0),
    }),
  ),
  state_anvil_hot: () => frames(2, hotIron),
  state_baskets_empty: () => rack(),
  state_baskets_full: () =>
    rack(
      [14, 19, 9, 9],
      [33, 18, 9, 10, 'earth'],
      [50, 20, 7, 8],
      [15, 6, 7, 5],
      [33, 5, 6, 6],
      [49, 7, 6, 5, 'earth'],
    ),
  state_bookdesk_closed: () =>
    desk((p) => {
      p.rect(10, 8, 14, 7, tone('blue', 2))
        .rect(10, 8, 14, 1, tone('blue', 4))
        .rect(12, 10, 2, 4, tone('cream', 4))
      p.rect(10, 15, 14, 2, tone('cream', 3)).rect(10, 17, 14, 1, tone('blue', 1))
    }),
  state_bookdesk_open: () =>
    desk((p) => {
      p.rect(6, 8, 23, 9, tone('blue', 2))
        .rect(7, 8, 21, 8, tone('cream', 5))
        .rect(17, 8, 1, 8, tone('cream', 2))
      // The columns skip the fold at 17 and the margins. Leaving out pixels where the hash is low
      // breaks the strokes up into something like writing.
      for (const x of [9, 11, 13, 15, 20, 22, 24, 26])
        for (let y = 9; y < 15; y++) if (hash(x, y) > 0.4) p.put(x, y, tone('ink', 3))
    }),
  state_clothrack_zero: () => clothRack(0, SHORT),
  state_clothrack_one: () => clothRack(1, SHORT),
  state_clothrack_two: () => clothRack(2, SHORT),
  state_clothrack_three: () => clothRack(3, SHORT),
  state_clothrack_wind: () => frames(2, wind),
  state_grainjudge_empty: () => scalesTable(false),
  state_grainjudge_grain: () => scalesTable(true),
  state_herbbed_empty: () => herbbed(0),
  state_herbbed_half: () => herbbed(0.5),
  state_herbbed_full: () => herbbed(1),
  state_jars_full: () => jars(4, 3),
  state_jars_half: () => jars(2, 2),
  state_jars_low: () => jars(1, 0),
  ...flour,
  state_millice: wheelIce,
  state_planks_rough: () => planks(false),
  state_planks_planed: () => planks(true),
  state_shelf_full: () => shelf(false),
  state_shelf_missing: () => shelf(true),
  state_teacups_empty: () => bowls(false, false, false),
  state_teacups_half: () => bowls(true, false, true),
  state_teacups_full: () => bowls(true, true, true, true),
  state_teastove_fire: () =>
    frames(4, (t) => {
      // Each frame needs a picture of its own, as stove paints into the one it is handed.
      const p = new Picture(24, 24)
      stove(p, 12, 23, t)
      return p
    }),
  // The phase runs 0, 0.25, 0.5, 0.75 and stops short of 1, so the last frame does not reach the
  // end of the cycle.
  state_teastove_steam: () => frames(4, (t) => plume(24, 32, t / 4)),
}

export default job('village day', () =>
  spriteOutputs('v115/state', Object.fromEntries(Object.entries(day).map(([key, paint]) => [key, paint()]))),
)
