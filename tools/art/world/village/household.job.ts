/** Benches, tubs, baskets and carts of the village. */
import { job, spriteOutputs } from '../../kit/job'
import { board, boards, disc, growth } from '../../kit/joinery'
import { basket, heap, jar, logEnd, pole, tub } from '../../kit/vessels'
import { hash, noise } from '../../kit/noise'
import type { RampName } from '../../kit/palette'
import { type Picture, stamp, tone, pic } from '../../kit/picture'

/**
 * The const assertions keep these as literal types, so the object can be spread into the options
 * of tub.
 */
const WATER = { inside: 'water' as const, hoop: 'dark' as const }
/** Four legs and a top seen from above; the far legs stand in the shade. */
export function table(
  p: Picture,
  x: number,
  y: number,
  w: number,
  deep: number,
  tall: number,
  o: { ramp?: RampName; leg?: number; thick?: number; seed?: number } = {},
) {
  const { ramp = 'wood', leg = 4, thick = 3, seed = 1 } = o,
    foot = y + deep + tall
  // The far legs go first and end five rows higher than the near ones, which puts them further
  // back. The front edge of the top later covers the first `thick` rows below it, so they show
  // only where tall - 5 is more than thick.
  for (const lx of [x + 5, x + w - 5 - leg]) p.rect(lx, y + deep, leg, tall - 5, tone(ramp, 0.6))
  for (const lx of [x + 1, x + w - 1 - leg]) board(p, lx, y + deep, leg, foot - y - deep, ramp, 2.8, lx)
  boards(p, x, y, w, deep, ramp, 4.7, 6, seed, false)
  board(p, x, y + deep, w, thick, ramp, 2.7, seed)
}

/** A log on trestles, half sawn through; `low` takes that much off the legs. */
export const sawhorse = (low = 0) =>
  pic(48, 30 - low, (p) => {
    // Only the feet, the sawdust and the height of the picture follow `low`; the log keeps its
    // rows. With low at 6 the picture is 24 high and the feet stand on row 21 instead of 27.
    for (const x of [8, 34]) {
      pole(p, x - 3, 27 - low, x + 5, 8, 3, 'wood', 2.4)
      pole(p, x + 8, 27 - low, x, 8, 3, 'wood', 3.4)
    }
    // Shade drops from 5 at the top of the log to about 2 underneath. Multiplying k by 6 makes the
    // noise change much faster across the log than along it, which turns the dark spots into
    // grain.
    for (let i = 0; i < 44; i++)
      for (let k = 0; k < 8; k++)
        p.put(2 + i, 5 + k, tone('wood', 5 - k * 0.42 - (noise(i, k * 6, 9, 3) > 0.7 ? 0.8 : 0)))
    logEnd(p, 4, 9, 4)
    // Covers rows 4 to 11 while the log fills rows 5 to 12, so the lowest row stays joined.
    p.rect(27, 4, 1, 8, tone('dark', 0)) // the cut
    for (let i = 0; i < 9; i++) p.put(22 + ((hash(i, 3) * 12) | 0), 26 - low + (i & 1), tone('straw', 4))
  })

export const household = {
  v_bench: () =>
    pic(48, 40, (p) => {
      // a seat with a back of turned bars
      for (const x of [4, 40]) board(p, x, 3, 4, 34, 'wood', 3, x)
      board(p, 3, 4, 42, 4, 'wood', 4.4, 1)
      for (let x = 11; x < 40; x += 6) board(p, x, 8, 3, 13, 'wood', 3.4, x)
      // The bars of the back reach down to row 20 and the seat starts at row 19, so the seat has
      // to be laid after them to hide their ends.
      boards(p, 2, 19, 44, 9, 'wood', 4.7, 5, 2, false)
      board(p, 2, 28, 44, 3, 'wood', 2.5, 3)
      for (const x of [4, 40]) board(p, x, 31, 4, 7, 'wood', 2.6, x)
    }),
  v_stool: () =>
    pic(18, 18, (p) => {
      for (const x of [3, 12]) board(p, x, 7, 3, 9, 'wood', 2.6, x)
      disc(p, 9, 6.4, 8, 4.4, 'wood', () => 2)
      // Drawn 1.4 above a darker disc, which stays visible as the edge of the seat. The remainder
      // by 0.5 darkens the centre and a ring halfway out.
      disc(p, 9, 5, 8, 4, 'wood', (u, v) => 5 - u * 0.6 - (Math.hypot(u, v) % 0.5 < 0.12 ? 0.9 : 0))
    }),
  v_table: () => pic(48, 30, (p) => table(p, 2, 8, 44, 12, 8, { seed: 4 })),
  v_restbench: () =>
    pic(48, 22, (p) => {
      // one slab of stone on two blocks
      for (const x of [6, 34]) board(p, x, 11, 8, 9, 'stone', 2.2, x)
      board(p, 2, 2, 44, 8, 'stone', 4.8, 3)
      board(p, 2, 9, 44, 4, 'stone', 2.9, 4)
      growth(p, 3, 46, 20, 4, 0.4)
    }),
  bench2: () =>
    pic(56, 26, (p) => {
      for (const x of [6, 45]) {
        board(p, x, 12, 5, 12, 'wood', 2.6, x)
        // The far leg stands one pixel inside the near one on both sides: 6 to the right of the
        // left leg, 4 to the left of the right one. It ends four rows higher.
        board(p, x + (x < 20 ? 6 : -4), 11, 3, 9, 'wood', 1, x)
      }
      boards(p, 2, 4, 52, 7, 'wood', 4.9, 4, 5, false)
      board(p, 2, 11, 52, 3, 'wood', 2.8, 6)
    }),
  v_logs: () =>
    pic(56, 38, (p) => {
      // Left edge, height and length of the two lower logs. The bark covers rows y - 2 to y + 8,
      // so its middle is y + 3, where the sawn end is centred. The height also seeds the noise,
      // giving the two logs different bark.
      for (const [x, y, n] of [
        [10, 14, 30],
        [4, 25, 40],
      ] as const) {
        for (let i = 0; i < n; i++)
          for (let k = 0; k < 11; k++)
            p.put(
              x + i + 4,
              y + k - 5 + 3,
              tone('bark', 4.4 - k * 0.34 - (noise(i * 0.7, k * 4, 6, y) > 0.66 ? 1.1 : 0)),
            )
        logEnd(p, x + 4, y + 3, 5.8)
      }
      for (let i = 0; i < 32; i++)
        for (let k = 0; k < 10; k++)
          p.put(18 + i, 2 + k, tone('bark', 4.8 - k * 0.36 - (noise(i * 0.7, k * 4, 6, 8) > 0.66 ? 1.1 : 0)))
      logEnd(p, 18, 7, 5.4)
      growth(p, 12, 46, 36, 7, 0.45)
    }),
  firewood: () =>
    pic(56, 40, (p) => {
      board(p, 3, 4, 4, 34, 'wood', 2.6, 1)
      board(p, 49, 4, 4, 34, 'wood', 2.4, 2)
      p.rect(7, 8, 42, 29, tone('dark', 0))
      // Rows are stacked upwards from 33 in steps of 6. Odd rows hold seven logs instead of six
      // and start 3.4 further left, so they rest in the gaps of the row below.
      for (let row = 0; row < 5; row++)
        for (let i = 0; i < 6 + (row & 1); i++)
          logEnd(p, 11 + i * 7 - (row & 1) * 3.4, 33 - row * 6, 3.5 + hash(i, row) * 0.4)
      for (const x of [0, 1]) p.clear(x, 0)
      board(p, 1, 1, 54, 5, 'wood', 4.6, 3)
    }),
  v_sawhorse: () => sawhorse(),
  v_jar: () => pic(24, 30, (p) => jar(p, 12, 5, 10.5, 24, 'dark', 3.4, 'red')),
  v_vat: () =>
    pic(34, 30, (p) => {
      jar(p, 17, 7, 15, 21, 'dark', 2.8)
      disc(p, 17, 7, 14.6, 5.4, 'dark', (u) => 4.6 - u * 0.6)
      // The water disc is smaller than the one before it, which leaves the rim of the vat. The far
      // part, v below -0.3, is darkest, and a patch on the left is raised by 1.3 as a reflection.
      disc(p, 17, 7.6, 12.6, 4.2, 'water', (u, v) =>
        v < -0.3 ? 0 : 1.6 - u * 0.5 + (u < -0.2 && v > -0.1 ? 1.3 : 0),
      )
      for (const [x, y] of [
        [21, 8],
        [13, 9],
      ] as const)
        disc(p, x, y, 2.6, 1.3, 'bamboo', (u) => 3.5 - u)
    }),
  barrel: () =>
    pic(26, 34, (p) => {
      tub(p, 13, 6, 10, 21, { bulge: 2 })
      // The lid is split into seven strips by (u + 1) * 3.4, every second one 0.6 darker, to look
      // like boards.
      disc(p, 13, 6, 8.4, 3.2, 'wood', (u) => 4 - u * 0.5 - (Math.floor((u + 1) * 3.4) & 1 ? 0.6 : 0))
    }),
  washtub: () =>
    pic(32, 22, (p) => {
      tub(p, 16, 7, 14.5, 7, { ...WATER, taper: 0.1 })
      heap(p, 20, 7, 7, 3, 'blue', 3.2, 8, 3)
      for (const [x, y] of [
        [8, 7],
        [11, 9],
        [9, 9],
      ] as const)
        p.rect(x, y, 2, 1, tone('rice', 5))
    }),
  buckets: () => {
    // Tubs and handles read the same positions, so a bucket moved here takes its handle along. The
    // handles are put on after pic has returned its picture.
    const at = [
        [10, 12],
        [26, 14],
      ] as const,
      p = pic(36, 28, (p) => {
        for (const [x, y] of at) tub(p, x, y, 8, 8, { taper: 0.16, inside: 'water', hoop: 'dark' })
      })
    for (const [x, y] of at)
      for (let k = 0; k < 24; k++) {
        // Dividing by 23 lets the last of the 24 steps reach PI exactly, so the arc ends level
        // with its start. For the bucket at (10, 12) it runs from column 3 over row 3 to column
        // 17, with a darker row beneath as thickness.
        const a = (k / 23) * Math.PI
        for (const q of [0, 1])
          p.put(
            Math.round(x - 0.5 - Math.cos(a) * 7),
            Math.round(y - Math.sin(a) * 9) + q,
            tone('wood', 4.6 - q * 2.6 - k * 0.04),
          )
      }
    return p
  },
  crates: () =>
    pic(44, 42, (p) => {
      // Dark opening and produce come first, so the slats hide the lower part of the heap. Slats
      // start at y + 7, y + 12 and y + 17 and are 4 high; the dark lines at y + 11 and y + 16 fill
      // the gaps between them.
      const crate = (x: number, y: number, w: number, s: number, veg: RampName, seed: number) => {
        p.rect(x, y, w, 7, tone('dark', 0))
        heap(p, x + w / 2, y + 4, w / 2 - 1, 2, veg, 2.6, seed, 3.3)
        for (const k of [0, 5, 10]) board(p, x, y + 7 + k, w, 4, 'wood', s, seed + k)
        for (const q of [x, x + w - 3]) board(p, q, y + 5, 3, 17, 'wood', s + 0.8, q)
        for (let k = 0; k < 2; k++) p.rect(x + 3, y + 11 + k * 5, w - 6, 1, tone('dark', 0))
      }
      // The upper crate reaches down to row 22 and the two in front start at row 18, so it must be
      // painted before them.
      crate(9, 1, 24, 3, 'orange', 2)
      crate(2, 18, 20, 3.8, 'sprout', 5)
      crate(23, 18, 19, 3.5, 'berry', 9)
    }),
  cart: () =>
    pic(72, 48, (p) => {
      // two shafts to the right, one big wheel in front, hay on it
      for (const y of [23, 30]) pole(p, 38, y, 70, y + 3, 3, 'wood', 3.3)
      for (let i = 0; i < 46; i++) {
        // A parabola with its peak at column 22: about row 4 there and row 14.6 at the left end,
        // before the hash roughens it. The hay runs down to row 19 and the boards, which start at
        // 18, cover its lower edge.
        const top = 4 + Math.abs(i - 22) ** 2 * 0.022 + hash(i, 3) * 2.4
        for (let y = Math.floor(top); y < 20; y++)
          p.put(
            2 + i,
            y,
            tone('straw', 4.4 - (y - top) * 0.1 - i * 0.018 + (noise(i * 2.4, y, 4, 5) - 0.5) * 2.4),
          )
      }
      boards(p, 1, 18, 48, 12, 'wood', 3.6, 6, 6, false)
      for (const x of [1, 24, 46]) board(p, x, 15, 4, 16, 'wood', 2.8, x)
      const wheel = (cx: number, cy: number, r: number) => {
        disc(p, cx, cy, r, r, 'dark', (u, v) => (Math.hypot(u, v) > 0.74 ? 3 - u * 0.8 - v * 0.5 : -1))
        for (let y = Math.floor(cy - r * 0.72); y < cy + r * 0.72; y++)
          for (let x = Math.floor(cx - r * 0.72); x < cx + r * 0.72; x++) {
            const d = Math.hypot(x + 0.5 - cx, y + 0.5 - cy)
            if (d > r * 0.73) continue
            const a = Math.atan2(y + 0.5 - cy, x + 0.5 - cx),
              spoke = Math.abs((((a * 8) / 6.283 + 16.5) % 1) - 0.5) * d < 0.85
            if (d < 3.4) p.put(x, y, tone('iron', 3.4 - (x - cx) * 0.3))
            else if (spoke) p.put(x, y, tone('wood', 3.8))
            else p.clear(x, y)
          }
      }
      wheel(24, 33, 13)
      for (let y = 34; y < 46; y++) p.rect(62, y, 2, 1, tone('wood', 2)) // the prop that keeps it level
    }),
  stonemill: () =>
    pic(60, 48, (p) => {
      const stone = (y: number, r: number, h: number, s: number) => {
        // Discs are stacked from the bottom up, each covering most of the last, which leaves the
        // side of the stone visible. The top face is drawn over them with alternating sectors as
        // grooves.
        for (let k = h; k >= 0; k--)
          disc(p, 30, y + k, r, r * 0.42, 'stone', (u) => s - 1 - u * 0.9 - (k % 7 === 3 ? 0.3 : 0))
        disc(
          p,
          30,
          y,
          r,
          r * 0.42,
          'stone',
          (u, v) => s + 1.2 - u * 0.5 + (Math.floor(Math.atan2(v, u) * 4) & 1 ? 0 : -0.5),
        )
      }
      stone(27, 27, 9, 2.7)
      disc(p, 30, 26, 23, 8.6, 'cream', (u, v) => (hash(u * 30, v * 20, 4) > 0.3 ? 3.6 : 2.6)) // flour in the channel
      stone(14, 17, 9, 3.2)
      disc(p, 33, 13, 3, 1.6, 'dark', () => 0)
      pole(p, 40, 13, 58, 7, 3, 'wood', 3.8)
      board(p, 56, 3, 3, 8, 'wood', 4, 2)
    }),
  v_baskets: () =>
    pic(64, 56, (p) => {
      // a stall of wicker: big ones below, small ones on the shelf, a hat on the post
      for (const x of [4, 57]) board(p, x, 4, 3, 48, 'bamboo', 2.4, x)
      board(p, 2, 22, 60, 4, 'wood', 3.8, 2)
      for (const [x, r] of [
        [14, 7],
        [31, 8],
        [48, 7],
      ] as const)
        basket(p, x, 13, r, 7)
      board(p, 3, 3, 58, 3, 'wood', 3.4, 3)
      basket(p, 15, 36, 11, 14, { flare: 0.12 })
      // The fill callback receives the position and radius to use, so the heap follows the basket
      // when that is moved or resized.
      basket(p, 49, 37, 11, 13, { flare: 0.24, fill: (x, y, r) => heap(p, x, y, r, 3, 'bamboo', 2.2, 7) })
      basket(p, 32, 41, 9, 9, { ramp: 'earth', flare: 0.1 })
    }),
  v_fishbasket: () =>
    pic(24, 22, (p) => {
      basket(p, 12, 8, 10, 9, { flare: 0.12 })
      for (const [x, y] of [
        [8, 6],
        [13, 5],
      ] as const)
        stamp(p, x - 3, y - 2, '....3/.4443.3/4e44433/.5553.3', {
          3: tone('blue', 2),
          4: tone('blue', 4),
          5: tone('rice', 4),
          e: tone('dark', 0),
        })
    }),
} satisfies Record<string, () => Picture>

export default job('household', () =>
  spriteOutputs(
    'tiles/village',
    Object.fromEntries(Object.entries(household).map(([key, paint]) => [key, paint()])),
  ),
)
