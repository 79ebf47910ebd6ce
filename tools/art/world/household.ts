/** What stands in courtyards and lanes. */
import { board, boards, disc, growth } from './joinery'
import { glyph } from './glyphs'
import { leaf, tuftFoot } from './leaves'
import { basket, heap, hungCloth, jar, logEnd, pole, tub } from './vessels'
import { hash, noise, rng } from '../kit/noise'
import type { RampName } from '../kit/palette'
import { Picture, stamp, tone } from '../kit/picture'

/**
 * `as const` keeps the literal types 'water' and 'dark', which would otherwise widen to string, so
 * the pair can be spread into options that expect ramp names.
 */
const WATER = { inside: 'water' as const, hoop: 'dark' as const }
/**
 * Rows count downward, so straight up is minus a quarter turn. The fans of leaves further down
 * spread to both sides of this angle.
 */
const UP = -Math.PI / 2
/**
 * Runs the painter on a blank picture and calls rim only afterwards, so the rim is worked out from
 * the finished shape. Whatever is put on the returned picture later, like the handles of the
 * buckets, comes after that step.
 */
const pic = (w: number, h: number, paint: (p: Picture) => void, strong = 0.58, weak = 0.86) => {
  const p = new Picture(w, h)
  paint(p)
  return p.rim(strong, weak)
}
/** Four legs and a top seen from above; the far legs stand in the shade. */
function table(
  p: Picture,
  x: number,
  y: number,
  w: number,
  deep: number,
  tall: number,
  o: { ramp?: RampName; leg?: number; thick?: number; seed?: number } = {},
) {
  // foot is the row just below the near legs. For v_table that is 3 + 12 + 13 = 28, which leaves
  // two free rows in a picture 30 high.
  const { ramp = 'wood', leg = 4, thick = 3, seed = 1 } = o,
    foot = y + deep + tall
  // The far legs stand 4 px further in and end 5 px higher than the near ones, which puts them at
  // the back. In v_table the left pair fills columns 7 to 10 and 3 to 6, side by side without
  // overlap.
  for (const lx of [x + 5, x + w - 5 - leg]) p.rect(lx, y + deep, leg, tall - 5, tone(ramp, 0.6))
  for (const lx of [x + 1, x + w - 1 - leg]) board(p, lx, y + deep, leg, foot - y - deep, ramp, 2.8, lx)
  boards(p, x, y, w, deep, ramp, 4.7, 6, seed, false)
  // The front edge goes on last because it shares its rows with the upper ends of all four legs
  // and has to cover them.
  board(p, x, y + deep, w, thick, ramp, 2.7, seed)
}

/**
 * The keys are the tile names the job writes out. Each value is a function, so nothing is painted
 * until it is called, and `satisfies` checks every entry while keeping the exact keys in the type.
 */
export const household = {
  v_bench: () =>
    pic(48, 40, (p) => {
      // a seat with a back of turned bars
      for (const x of [4, 40]) board(p, x, 3, 4, 34, 'wood', 3, x)
      board(p, 3, 4, 42, 4, 'wood', 4.4, 1)
      for (let x = 11; x < 40; x += 6) board(p, x, 8, 3, 13, 'wood', 3.4, x)
      // The seat must follow the turned bars: they run down to row 20 and it starts at row 19, so
      // it hides their lower ends.
      boards(p, 2, 19, 44, 9, 'wood', 4.7, 5, 2, false)
      board(p, 2, 28, 44, 3, 'wood', 2.5, 3)
      for (const x of [4, 40]) board(p, x, 31, 4, 7, 'wood', 2.6, x)
    }),
  v_stool: () =>
    pic(18, 18, (p) => {
      for (const x of [3, 12]) board(p, x, 7, 3, 9, 'wood', 2.6, x)
      // The same round seat twice: a flat dark one 1.4 px lower shows as the thickness under the
      // light one painted next.
      disc(p, 9, 6.4, 8, 4.4, 'wood', () => 2)
      // u and v run from -1 to 1 across the disc. The remainder by 0.5 darkens thin rings at the
      // centre and about half way out: a radius of 0.55 leaves 0.05, which is under 0.12.
      disc(p, 9, 5, 8, 4, 'wood', (u, v) => 5 - u * 0.6 - (Math.hypot(u, v) % 0.5 < 0.12 ? 0.9 : 0))
    }),
  v_table: () => pic(48, 30, (p) => table(p, 2, 3, 44, 12, 13, { seed: 4 })),
  v_restbench: () =>
    pic(48, 22, (p) => {
      // one slab of stone on two blocks
      for (const x of [6, 34]) board(p, x, 11, 8, 9, 'stone', 2.2, x)
      // The bright board is the upper face and the darker one after it the front. They share row
      // 9, where the front wins, so no gap can open between them.
      board(p, 2, 2, 44, 8, 'stone', 4.8, 3)
      board(p, 2, 9, 44, 4, 'stone', 2.9, 4)
      growth(p, 3, 46, 20, 4, 0.4)
    }),
  bench2: () =>
    pic(56, 26, (p) => {
      for (const x of [6, 45]) {
        board(p, x, 12, 5, 12, 'wood', 2.6, x)
        // The far leg stands inward of the near one at either end: 6 px right of the left leg, 4
        // px left of the right one. It ends at row 19 and the near leg at row 23, so it seems to
        // stand further back.
        board(p, x + (x < 20 ? 6 : -4), 11, 3, 9, 'wood', 1, x)
      }
      boards(p, 2, 4, 52, 7, 'wood', 4.9, 4, 5, false)
      board(p, 2, 11, 52, 3, 'wood', 2.8, 6)
    }),
  v_logs: () =>
    pic(56, 38, (p) => {
      for (const [x, y, n] of [
        [10, 14, 30],
        [4, 25, 40],
      ] as const) {
        // Each trunk is eleven rows that darken downward from 4.4 to 1.0, which makes it round.
        // The noise moves slowly along i and fast across k, so the bark streaks follow the length.
        // For y = 14 the rows are 12 to 22, and the cut end sits on their middle, row 17.
        for (let i = 0; i < n; i++)
          for (let k = 0; k < 11; k++)
            p.put(
              x + i + 4,
              y + k - 5 + 3,
              tone('bark', 4.4 - k * 0.34 - (noise(i * 0.7, k * 4, 6, y) > 0.66 ? 1.1 : 0)),
            )
        logEnd(p, x + 4, y + 3, 5.8)
      }
      // The third trunk is painted after the lower two, because it lies on them and has to cover
      // their upper rows.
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
      // The dark ground goes in before the logs and shows through wherever their round ends leave
      // a gap.
      p.rect(7, 8, 42, 29, tone('dark', 0))
      // Rows are stacked from the bottom up. Odd rows hold seven logs instead of six and shift 3.4
      // px left, so each log rests between two below: centres 11, 18, 25 under 7.6, 14.6, 21.6.
      for (let row = 0; row < 5; row++)
        for (let i = 0; i < 6 + (row & 1); i++)
          logEnd(p, 11 + i * 7 - (row & 1) * 3.4, 33 - row * 6, 3.5 + hash(i, row) * 0.4)
      for (const x of [0, 1]) p.clear(x, 0)
      // The cover board comes after the logs and the posts, so its rows 1 to 5 lie over the tops
      // of both posts.
      board(p, 1, 1, 54, 5, 'wood', 4.6, 3)
    }),
  v_sawhorse: () =>
    pic(48, 30, (p) => {
      for (const x of [8, 34]) {
        // The two legs lean against each other and cross near row 14, just below the beam, which
        // fills rows 5 to 12. The beam is painted later and hides the leg tops at row 8.
        pole(p, x - 3, 27, x + 5, 8, 3, 'wood', 2.4)
        pole(p, x + 8, 27, x, 8, 3, 'wood', 3.4)
      }
      for (let i = 0; i < 44; i++)
        for (let k = 0; k < 8; k++)
          p.put(2 + i, 5 + k, tone('wood', 5 - k * 0.42 - (noise(i, k * 6, 9, 3) > 0.7 ? 0.8 : 0)))
      logEnd(p, 4, 9, 4)
      p.rect(27, 4, 1, 8, tone('dark', 0)) // the cut
      // Nine bits of sawdust fall in columns 22 to 33, around the cut at column 27, and alternate
      // between two rows.
      for (let i = 0; i < 9; i++) p.put(22 + ((hash(i, 3) * 12) | 0), 26 + (i & 1), tone('straw', 4))
    }),
  v_jar: () => pic(24, 30, (p) => jar(p, 12, 5, 10.5, 24, 'dark', 3.4, 'red')),
  v_vat: () =>
    pic(34, 30, (p) => {
      jar(p, 17, 7, 15, 21, 'dark', 2.8)
      // The mouth is a light disc with a smaller one of water on it. The water sits 0.6 px lower,
      // so the rim shows about 1.8 px wide at the far side and 0.6 px at the near side.
      disc(p, 17, 7, 14.6, 5.4, 'dark', (u) => 4.6 - u * 0.6)
      // The far part of the water, v below -0.3, lies in the shade of the rim. The extra 1.3 on
      // the left is a glint.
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
      // (u + 1) * 3.4 runs from 0 to 6.8 across the lid, which gives seven strips. Every other one
      // is 0.6 darker, so they read as separate boards.
      disc(p, 13, 6, 8.4, 3.2, 'wood', (u) => 4 - u * 0.5 - (Math.floor((u + 1) * 3.4) & 1 ? 0.6 : 0))
    }),
  washtub: () =>
    pic(32, 22, (p) => {
      // The options after the spread would win over WATER if they named the same key; taper does
      // not, so both water settings stay.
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
    // Both the tubs and their handles are placed from this one list, so moving a bucket here moves
    // its handle as well.
    const at = [
        [10, 12],
        [26, 14],
      ] as const,
      p = pic(36, 28, (p) => {
        for (const [x, y] of at) tub(p, x, y, 8, 8, { taper: 0.16, inside: 'water', hoop: 'dark' })
      })
    for (const [x, y] of at)
      for (let k = 0; k < 24; k++) {
        // k walks half a turn from the left end of the handle to the right. For the bucket at 10,
        // 12 the arch begins at column 3 in row 12, peaks at row 3 and ends at column 17.
        const a = (k / 23) * Math.PI
        // The second row repeats the arch 1 px lower and 2.6 tones darker, as the underside. These
        // pixels are put after pic has returned, so the rim is not worked out for them.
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
      // One open crate: dark inside, then the heap, then three slats and two corner posts over it.
      // The slats are 4 px high at a step of 5, and the dark lines fill the one row left between
      // them, y + 11 and y + 16.
      const crate = (x: number, y: number, w: number, s: number, veg: RampName, seed: number) => {
        p.rect(x, y, w, 7, tone('dark', 0))
        heap(p, x + w / 2, y + 4, w / 2 - 1, 2, veg, 2.6, seed, 3.3)
        for (const k of [0, 5, 10]) board(p, x, y + 7 + k, w, 4, 'wood', s, seed + k)
        for (const q of [x, x + w - 3]) board(p, q, y + 5, 3, 17, 'wood', s + 0.8, q)
        for (let k = 0; k < 2; k++) p.rect(x + 3, y + 11 + k * 5, w - 6, 1, tone('dark', 0))
      }
      // The upper crate comes first. Its posts reach down to row 22 while the lower crates start
      // at row 18, so the produce in front covers its foot.
      crate(9, 1, 24, 3, 'orange', 2)
      crate(2, 18, 20, 3.8, 'sprout', 5)
      crate(23, 18, 19, 3.5, 'berry', 9)
    }),
  cart: () =>
    pic(72, 48, (p) => {
      // two shafts to the right, one big wheel in front, hay on it
      for (const y of [23, 30]) pole(p, 38, y, 70, y + 3, 3, 'wood', 3.3)
      for (let i = 0; i < 46; i++) {
        // The heap is a parabola with its crown at i = 22: top is 4 there and about 14.6 at i = 0,
        // before the hash roughens it by up to 2.4. The hay runs to row 19, and the boards from
        // row 18 on cover its lower edge.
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
        // This ring is the tyre. The loop after it fills the inside up to 0.73 of the radius, just
        // within the ring's inner edge at 0.74.
        disc(p, cx, cy, r, r, 'dark', (u, v) => (Math.hypot(u, v) > 0.74 ? 3 - u * 0.8 - v * 0.5 : -1))
        for (let y = Math.floor(cy - r * 0.72); y < cy + r * 0.72; y++)
          for (let x = Math.floor(cx - r * 0.72); x < cx + r * 0.72; x++) {
            const d = Math.hypot(x + 0.5 - cx, y + 0.5 - cy)
            if (d > r * 0.73) continue
            // Eight spokes to a full turn. Adding 16.5 keeps the value positive, since % keeps the
            // sign in JavaScript, and puts a spoke exactly at angle 0. Multiplying by d turns the
            // angle into a distance, so a spoke is equally wide at the hub and at the tyre.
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
      // Builds a round block from below: discs from k = h up to k = 0, each covering most of the
      // one before, so only their front edges remain as the side wall. With h = 9 only k = 3 meets
      // the remainder test and draws one faint line around it.
      const stone = (y: number, r: number, h: number, s: number) => {
        for (let k = h; k >= 0; k--)
          disc(p, 30, y + k, r, r * 0.42, 'stone', (u) => s - 1 - u * 0.9 - (k % 7 === 3 ? 0.3 : 0))
        // The upper face goes on last. Its angle is cut into wedges a quarter of a radian wide,
        // and every other one is half a tone darker, like grooves running out from the middle.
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
      // The flour has to lie between the two stones in the painting order. Its radius is 23 and
      // the upper stone's 17, so a pale ring stays visible around the latter.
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
      // fill is called back with a place and a radius, so the heap takes its position from the
      // basket instead of repeating the numbers.
      basket(p, 49, 37, 11, 13, { flare: 0.24, fill: (x, y, r) => heap(p, x, y, r, 3, 'bamboo', 2.2, 7) })
      // The small basket stands in front and is painted last: it spans columns 23 to 41 and
      // overlaps both neighbours, whose mouths reach to 26 and from 38.
      basket(p, 32, 41, 9, 9, { ramp: 'earth', flare: 0.1 })
    }),
  v_fishbasket: () =>
    pic(24, 22, (p) => {
      basket(p, 12, 8, 10, 9, { flare: 0.12 })
      // In a stamp the rows are parted by slashes and each character is looked up in the list of
      // tones; the dot has no entry. Taking 3 and 2 off centres the little fish on its point.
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
  fishrack: () =>
    pic(64, 52, (p) => {
      for (const x of [4, 56]) {
        pole(p, x - 2, 49, x + 2, 4, 3, 'wood', 2.6)
        pole(p, x + 5, 49, x + 1, 4, 3, 'wood', 3.4)
      }
      for (const y of [6, 24]) {
        pole(p, 1, y, 62, y, 3, 'bamboo', 3.6)
        for (let i = 0; i < 7; i++) {
          // Seven fish hang 7 px apart and are 11 to 13 px long. On the upper pole the longest
          // ends at row 21, clear of the lower pole at row 24.
          const x = 9 + i * 7,
            n = 11 + ((hash(i, y) * 3) | 0)
          for (let k = 0; k < n; k++) {
            // Half the width of the fish at each step down. For n = 11 it reads 0 1 2 2 2 2 1 0 0
            // 1 2: snout, belly, thin stalk and spreading tail. The order of the tests matters,
            // because the stalk rows would also meet k > n - 6.
            const half =
              k === 0 || k === n - 4 || k === n - 3 ? 0 : k === n - 1 ? 2 : k === 1 || k > n - 6 ? 1 : 2
            for (let q = -half; q <= half; q++)
              if (k < n - 1 || q)
                p.put(
                  x + q,
                  y + 3 + k,
                  tone(i % 3 ? 'blue' : 'earth', (i % 3 ? 3.2 : 4.2) - q * 0.7 + (k === 3 ? 1 : 0)),
                )
          }
        }
      }
    }),
  chilirack: () =>
    pic(64, 56, (p) => {
      for (const x of [4, 57]) board(p, x, 2, 4, 52, 'wood', 3, x)
      for (const y of [5, 27]) pole(p, 1, y, 62, y, 3, 'bamboo', 3.4)
      for (const [y, n] of [
        [8, 15],
        [30, 17],
      ] as const)
        for (let i = 0; i < 7; i++) {
          // Every third string is corn. The lower pole is shifted by one, so corn hangs at i = 2
          // and 5 above but at 1 and 4 below, never straight under itself.
          const x = 11 + i * 7,
            corn = (i + (y > 20 ? 1 : 0)) % 3 === 2
          for (let k = 0; k < n - (i & 1) * 2; k++)
            for (let q = -2; q < 3; q++)
              if ((k + q * 2 + 20) % 5 > 0 || k < 2)
                p.put(
                  x + q,
                  y + k,
                  tone(corn ? 'orange' : 'red', (corn ? 4.2 : 3.4) - q * 0.45 - ((k + q) & 1 ? 0.6 : 0)),
                )
        }
    }),
  v_cloth: () =>
    pic(96, 56, (p) => {
      for (const x of [5, 87]) {
        pole(p, x - 3, 53, x + 1, 2, 3, 'bamboo', 2.8)
        pole(p, x + 6, 53, x + 1, 2, 3, 'bamboo', 3.8)
      }
      pole(p, 2, 7, 93, 7, 3, 'bamboo', 3.8)
      // The function decides the weave pixel by pixel, i across and j down: a pair sets ramp and
      // tone, undefined keeps the plain cloth. Here dots fall at i = 2, 8, 14, and since j must
      // exceed 3 the first row of them is j = 9.
      hungCloth(
        p,
        14,
        7,
        20,
        36,
        'blue',
        2.6,
        (i, j) => (j > 3 && i % 6 === 2 && j % 6 === 3 ? ['rice', 4] : undefined),
        1,
      )
      hungCloth(p, 37, 7, 22, 32, 'rice', 4, (i, j) => (j % 9 === 7 ? ['blue', 3] : undefined), 2)
      hungCloth(p, 62, 7, 19, 38, 'red', 2.9, (i, j) => (j > 30 && j < 34 ? ['straw', 4] : undefined), 4)
    }),
  v_flag: () =>
    pic(32, 84, (p) => {
      pole(p, 4, 2, 4, 79, 3, 'bamboo', 3.6)
      pole(p, 4, 7, 28, 7, 2, 'bamboo', 4)
      // The cloth is 18 px wide, so i = 0 and i = 17 are its outer columns and get the pale
      // border. It ends at row 51, where the fringe below takes over.
      hungCloth(
        p,
        9,
        8,
        18,
        44,
        'blue',
        2.5,
        (i, j) => (i === 0 || i === 17 || j < 2 ? ['rice', 4] : undefined),
        2,
      )
      // The pale disc has to be there before the sign, which is written on it in red.
      disc(p, 18, 26, 8.4, 8.4, 'rice', () => 4)
      glyph(p, '酒', 13, 22, tone('red', 2))
      for (let i = 9; i < 27; i += 3) p.rect(i, 52, 1, 4, tone('rice', 4))
      board(p, 1, 76, 9, 5, 'stone', 3.4, 2)
    }),
  v_post: () =>
    pic(40, 32, (p) => {
      // papers on a low board
      for (const x of [6, 31]) board(p, x, 8, 4, 21, 'wood', 2.7, x)
      board(p, 2, 6, 36, 17, 'wood', 3.2, 3)
      for (const [x, y, w, h, r] of [
        [5, 8, 9, 11, 'cream'],
        [16, 9, 8, 9, 'straw'],
        [26, 8, 9, 12, 'cream'],
      ] as const) {
        p.rect(x, y, w, h, tone(r, 4))
        p.rect(x, y + h - 1, w, 1, tone(r, 2))
        // Lines of writing on every second row. k & 2 makes them alternate: on a sheet 9 px wide
        // they are 3, 5, 3 and 5 px long.
        for (let k = 2; k < h - 2; k += 2) p.rect(x + 2, y + k, w - 4 - (k & 2), 1, tone('dark', 2))
        p.put(x + (w >> 1), y, tone('red', 3))
      }
      // The little roof widens by one pixel on each side per row, from columns 4 to 35 until it
      // fills the picture at y = 4. Painted last, it covers the upper edge of the board.
      for (let y = 0; y < 6; y++)
        for (let x = 0; x < 40; x++)
          if (x >= 4 - y && x < 36 + y)
            p.put(x, y + 1, tone('tile', y === 0 ? 5 : y === 5 ? 1 : (x & 3) === 3 ? 1.6 : 3.4))
    }),
  v_hay: () =>
    pic(56, 44, (p) => {
      for (let x = 0; x < 54; x++) {
        // u runs from about -1 to 1 across the stack. Its square lowers the top by up to 30 px
        // towards the sides and lifts the bottom by 3, which gives the dome.
        const u = (x - 26.5) / 27,
          top = 3 + u * u * 30 + hash(x, 2) * 2.4 + noise(x, 2, 7, 3) * 4
        for (let y = Math.floor(top); y < 41 - u * u * 3 + hash(x, 8) * 2; y++) {
          // The sign of the y term changes at the middle, so the straws slope outward and down on
          // both sides.
          const strand = noise(x * 1.8 + y * (u > 0 ? -0.9 : 0.9), y * 0.5, 4, 6)
          p.put(x + 1, y, tone('straw', 4.3 - u * 0.9 - Math.max(0, y - 28) * 0.09 + (strand - 0.5) * 2.6))
        }
      }
      pole(p, 38, 34, 50, 3, 2, 'wood', 3)
      for (const d of [-3, 0, 3]) pole(p, 50 + d, 6, 50 + d, 0, 1, 'iron', 3)
    }),
  v_coop: () =>
    pic(48, 44, (p) => {
      for (const x of [6, 38]) board(p, x, 34, 4, 8, 'wood', 2.4, x)
      boards(p, 5, 16, 38, 20, 'wood', 3.4, 6, 4)
      p.rect(11, 21, 11, 14, tone('dark', 0))
      for (const x of [27, 31, 35, 39]) p.rect(x, 22, 2, 9, tone('dark', 0))
      board(p, 25, 20, 17, 2, 'wood', 4.6, 2)
      // The ramp starts inside the doorway and leads down to the left. Its three dark rungs step 2
      // px right and 2 px up each time.
      pole(p, 14, 34, 7, 42, 4, 'wood', 4)
      for (let k = 0; k < 3; k++) p.rect(9 + k * 2, 40 - k * 2, 4, 1, tone('wood', 1))
      for (let y = 0; y < 16; y++)
        for (let x = 0; x < 48; x++) {
          // The thatch widens downward: columns 5 to 42 in its first row, the full 48 in its last.
          // It is painted after the walls and hides their upper edge.
          if (x < 5 - y * 0.35 || x > 42 + y * 0.35) continue
          p.put(
            x,
            y + 2,
            tone(
              'straw',
              (y === 0 ? 5 : 3.8) -
                x * 0.02 +
                (noise(x * 3, y, 5, 8) - 0.5) * 1.8 -
                (y % 6 === 5 ? 1.1 : 0) -
                (y > 13 ? 1.4 : 0),
            ),
          )
        }
      // The hen comes last, because she must lie over the dark doorway. She fills columns 13 to 19
      // and rows 25 to 31, well within it.
      stamp(p, 13, 25, '.rr/.www/wweww/owwww/.rwwww/..wwwww/..wwwww', {
        w: tone('rice', 4),
        e: tone('dark', 0),
        r: tone('red', 3),
        o: tone('orange', 4),
      }) // somebody looks out
    }),
  v_trough: () =>
    pic(48, 26, (p) => {
      board(p, 2, 12, 44, 12, 'stone', 2.7, 2)
      board(p, 2, 4, 44, 9, 'stone', 4.3, 3)
      // The dark hollow is one pixel larger than the water at the left, the right and the top, so
      // a shadow line remains along those walls.
      p.rect(5, 6, 38, 6, tone('stone', 0))
      for (let x = 6; x < 42; x++)
        for (let y = 7; y < 12; y++)
          p.put(x, y, tone('water', y === 7 ? 1 : 2.4 + (noise(x, y * 3, 8, 2) > 0.6 ? 1.2 : 0)))
      growth(p, 3, 46, 24, 14, 0.4)
    }),
  v_grainmat: () =>
    pic(
      72,
      44,
      (p) => {
        for (let y = 2; y < 42; y++)
          for (let x = 1; x < 71; x++) {
            // Distance to the nearest edge of the mat. The outer two pixels become a dark border;
            // inside, the shifts by one give a chequer of 2 by 2 px for the weave.
            const e = Math.min(x - 1, 70 - x, y - 2, 41 - y)
            p.put(x, y, tone('straw', e < 2 ? 2 : 3.3 + (((x >> 1) + (y >> 1)) & 1 ? 0.6 : -0.2)))
          }
        // grain raked into waves
        for (let y = 6; y < 38; y++)
          for (let x = 6; x < 66; x++) {
            // The noise makes the outline of the grain uneven. Where it is 0.3 the sum starts at
            // -2, so the grain begins 2 px in; where it is 0.7 or more it reaches the full limit.
            const edge = Math.min(x - 6, 65 - x, y - 6, 37 - y) + noise(x, y, 6, 3) * 5 - 3.5
            if (edge < 0) continue
            // Position within a wave 6 px high, bent sideways by the sine. Below 1.6 is the lit
            // crest, above 4.2 the dark furrow, and the rest keeps the base tone.
            const w = (y + Math.sin(x * 0.16) * 2.2) % 6
            p.put(
              x,
              y,
              tone(
                'orange',
                4.3 + (w < 1.6 ? 0.9 : w > 4.2 ? -1 : 0) + (hash(x, y) > 0.85 ? 0.7 : 0) - (edge < 1 ? 1 : 0),
              ),
            )
          }
        pole(p, 48, 12, 69, 4, 2, 'wood', 3.4)
        board(p, 42, 8, 4, 10, 'wood', 4, 2)
      },
      0.7,
    ),
  v_boat: () =>
    pic(76, 40, (p) => {
      // Half the beam of the hull at column x: 12 px amidships, closing to a point at both ends.
      // The exponent 2.6 keeps the sides fuller than an ellipse would.
      const half = (x: number) => 12 * Math.sqrt(Math.max(0, 1 - (Math.abs(x - 38) / 37) ** 2.6))
      for (let x = 1; x < 75; x++) {
        // y0 is the far edge and y1 the near one, flattened by 0.72 for the slanted view; sheer
        // lifts both by up to 5 px at bow and stern. Amidships that is 17 - 8.64 and 17 + 8.64, so
        // about rows 8 to 26, with the outer planks about 9 px below.
        const h = half(x + 0.5),
          sheer = ((x - 38) / 37) ** 2 * 5,
          y0 = 17 - sheer - h * 0.72,
          y1 = 17 - sheer + h * 0.72
        for (let y = Math.round(y0); y < y1 + 9 - Math.abs(x - 38) * 0.08; y++) {
          const rim = y < y0 + 2 || (y > y1 - 2 && y <= y1)
          p.put(
            x,
            y,
            y > y1
              ? tone('wood', 2.6 - (Math.round(y - y1) % 4 === 3 ? 1 : 0) - (x > 50 ? 0.5 : 0))
              : rim
                ? tone('wood', 5 - (x > 50 ? 0.5 : 0))
                : tone('wood', y < y0 + 5 ? 0.6 : 2.2 + ((y + 60) % 4 === 0 ? -0.9 : 0)),
          )
        }
      }
      // The thwarts come after the hull, since they lie across its dark inside.
      for (const x of [20, 40, 56]) board(p, x, 9, 5, 16, 'wood', 4.3, x)
      pole(p, 10, 29, 62, 6, 2, 'bamboo', 4)
    }),
  lanternpole: () =>
    pic(24, 62, (p) => {
      board(p, 4, 5, 4, 55, 'wood', 3, 1)
      pole(p, 3, 8, 21, 8, 3, 'wood', 3.8)
      for (let k = 0; k < 7; k++) p.put(8 + k, 17 - k, tone('wood', 2.4))
      p.rect(16, 11, 1, 3, tone('dark', 1))
      // paper lantern, its middle 38 px above the ground
      for (let j = 0; j < 18; j++) {
        // Two rows at either end are the narrow caps. Between them the power 0.4 flattens the
        // sine, so the paper is already 4.8 px wide to each side at j = 2 and swells only to 6.
        const half = j < 2 || j > 15 ? 3 : 6 * Math.sin(((j + 2) / 21) * Math.PI) ** 0.4
        for (let i = Math.ceil(16.5 - half); i < 16.5 + half; i++)
          p.put(
            i,
            14 + j,
            j < 2 || j > 15
              ? tone('dark', 3 - (i > 17 ? 1 : 0))
              : tone(
                  j > 5 && j < 13 && i > 13 && i < 19 ? 'orange' : 'red',
                  (j > 5 && j < 13 && i > 13 && i < 19 ? 5.4 : 3.8) -
                    (i - 13) * 0.16 -
                    (i % 3 === 0 ? 0.7 : 0),
                ),
          )
      }
      for (const x of [15, 17]) p.rect(x, 32, 1, 5, tone('red', 3))
      for (const [x, y, w] of [
        [1, 57, 10],
        [3, 55, 6],
      ] as const)
        board(p, x, y, w, 4, 'stone', 3.6, y)
    }),
  steppers: () =>
    pic(96, 32, (p) => {
      for (const [x, y, r] of [
        [10, 17, 9],
        [31, 13, 10],
        [53, 18, 10],
        [75, 14, 9],
        [90, 20, 5],
      ] as const) {
        // A dark copy 3 px lower becomes the side of the stone once the lighter face covers the
        // rest.
        disc(p, x, y + 3, r, r * 0.62, 'stone', (u) => 1.8 - u * 0.5)
        disc(
          p,
          x,
          y,
          r,
          r * 0.62,
          'stone',
          (u, v) => 4.4 - u * 0.7 - v * 0.6 - (noise(x + u * r, y + v * r, 4, 9) > 0.72 ? 0.9 : 0),
        )
        // Four bits of moss at the lower left edge; k & 1 lifts every second one, so they zigzag.
        for (let k = 0; k < 4; k++)
          p.put(Math.round(x - r * 0.6 + k), Math.round(y + r * 0.5 - (k & 1)), tone('leaf', 3))
      }
    }),
  lotuspond: () =>
    pic(112, 72, (p) => {
      // Measures how far out a point lies: 0 in the middle, about 1 on the shore, with the noise
      // shifting it by up to 0.07 so the line wavers. s shrinks both half axes; with 7 they are 47
      // and 26.
      const inside = (x: number, y: number, s: number) =>
        ((x - 56) / (54 - s)) ** 2 + ((y - 36) / (33 - s)) ** 2 + (noise(x, y, 17, 3) - 0.5) * 0.14
      for (let y = 0; y < 72; y++)
        for (let x = 0; x < 112; x++) {
          if (inside(x, y, 0) > 0.93) continue
          // The water is painted on the shrunken shape. Its outer band, from 0.86 on, is dark
          // along the far bank and bright along the near one.
          const d = inside(x, y, 7)
          if (d > 0.96) continue
          p.put(
            x,
            y,
            tone(
              'water',
              d > 0.86
                ? y < 36
                  ? 0.6
                  : 3.2
                : y < 22
                  ? 1 + noise(x, y * 2, 12, 4)
                  : 1.9 + (noise(x * 0.6, y * 3, 8, 5) > 0.68 ? 1.2 : 0),
            ),
          )
        }
      // The uneven step of 0.21 to 0.26 sets some 25 to 30 stones around. Their centres lie
      // outside the water, but each reaches far enough inward to cover its edge, so they have to
      // follow it.
      for (let a = 0; a < 6.28; a += 0.21 + hash(a * 50, 2) * 0.05) {
        // field stones all around
        const x = 56 + Math.cos(a) * 49.5,
          y = 36 + Math.sin(a) * 29.5,
          r = 4.4 + hash(a * 40, 1) * 2
        disc(p, x, y + 1.6, r, r * 0.72, 'stone', () => 0.8)
        disc(p, x, y, r, r * 0.72, 'stone', (u, v) => 3.6 - u * 0.9 - v + hash(a * 31, 3) * 0.8)
      }
      for (const [x, y, r] of [
        [28, 30, 8],
        [41, 40, 9],
        [62, 46, 8],
        [80, 34, 9],
        [70, 27, 6],
        [50, 27, 6],
        [30, 45, 5],
        [86, 45, 5],
      ] as const) {
        disc(p, x, y + 1.4, r, r * 0.56, 'leaf', () => 0.6)
        // The thin wedge to the right of the centre gets -1 instead of a leaf tone and forms the
        // slit of the pad. Elsewhere sectors alternate by half a tone as veins.
        disc(p, x, y, r, r * 0.56, 'bamboo', (u, v) =>
          u > 0.1 && Math.abs(v - u * 0.2) < 0.1
            ? -1
            : 3.4 - u * 0.9 - v * 0.5 + (Math.floor(Math.atan2(v, u) * 2.6 + 9) & 1 ? 0.5 : 0),
        )
      }
      for (const [x, y] of [
        [36, 24],
        [74, 38],
        [57, 36],
      ] as const) {
        for (let k = 0; k < 6; k++) p.put(x + 4, y + 8 + k, tone('bamboo', 2))
        stamp(p, x, y, '....6/..5.6.5/.45.6.54/4456.6544/.4556554/..33333', {
          6: tone('blossom', 6),
          5: tone('blossom', 5),
          4: tone('blossom', 3),
          3: tone('blossom', 2),
        })
      }
    }),
  scarecrow: () =>
    pic(40, 60, (p) => {
      board(p, 18, 20, 4, 38, 'wood', 2.8, 1)
      pole(p, 3, 26, 37, 26, 3, 'wood', 3)
      for (const x of [2, 35]) for (let k = 0; k < 5; k++) p.put(x + (k % 3), 24 + k * 2, tone('straw', 4))
      // an old blue coat, patched
      for (let y = 0; y < 22; y++)
        for (let x = 6; x < 34; x++) {
          // The first eight rows are the stretched sleeves, 14 px to each side. From y = 8 the
          // coat drops to about 7.6 px and flares to 9.4 at the hem.
          const arm = y < 8,
            half = arm ? 14 : 6.5 + y * 0.14
          if (Math.abs(x + 0.5 - 20) > half) continue
          p.put(
            x,
            23 + y,
            tone(
              'blue',
              2.9 -
                (x - 14) * 0.07 -
                (y === 7 && Math.abs(x - 20) > 7 ? 1.4 : 0) -
                (x === 20 ? 1 : 0) -
                (y > 19 ? 0.8 : 0),
            ),
          )
        }
      p.rect(23, 36, 5, 5, tone('red', 3))
      for (let x = 13; x < 28; x++) p.rect(x, 45, 1, 2 + ((x * 3) % 4), tone('straw', 3 + (x & 1)))
      disc(p, 20, 16, 6.5, 6.5, 'straw', (u, v) => 4.2 - u * 0.8 - v * 0.4)
      for (const x of [17, 22]) p.rect(x, 15, 2, 2, tone('dark', 0))
      p.rect(18, 19, 5, 1, tone('red', 2))
      // The hat is painted after head and eyes and covers the crown down to row 12, while the eyes
      // start at row 15. It spreads from 1.5 to about 15 px to each side, and its last two rows
      // are the shaded brim.
      for (let y = 0; y < 10; y++)
        for (let x = 0; x < 40; x++)
          if (Math.abs(x + 0.5 - 20) < 1.5 + y * 1.55)
            p.put(
              x,
              3 + y,
              tone('straw', y > 7 ? 1.6 : 4.6 - (x - 14) * 0.08 - ((x + y) % 4 === 0 ? 0.8 : 0)),
            )
    }),
  v_herbbed: () =>
    pic(64, 30, (p) => {
      boards(p, 1, 20, 62, 9, 'wood', 3.2, 16, 3)
      board(p, 1, 19, 62, 2, 'wood', 4.8, 2)
      // The soil must be down before the plants, whose leaves start from row 17 inside it.
      for (let y = 8; y < 19; y++)
        for (let x = 2; x < 62; x++) p.put(x, y, tone('soil', 2.2 + (noise(x, y, 4, 6) - 0.5) * 1.6))
      board(p, 1, 6, 62, 3, 'wood', 3.6, 4)
      for (let k = 0; k < 6; k++) {
        const x = 7 + k * 10
        // Angle, length and tone of each leaf. The flat outer ones come first and the upright one
        // last, so the brightest leaf lies on top.
        for (const [a, len, s] of [
          [-2.6, 7, 3],
          [-0.5, 7, 2.2],
          [-2, 9, 3.4],
          [-1.1, 9, 2.8],
          [-1.55, 8, 3.8],
        ] as const)
          leaf(p, { x, y: 17, len, angle: a, half: 1.5, ramp: k & 1 ? 'osm' : 'tea', s, droop: 0.2 })
        // Odd plants, which also use the other leaf ramp, carry three blossoms. The first starts
        // at row 6; for d = 1 and 3 the sum is odd, so those start at row 8.
        if (k & 1)
          for (const d of [-2, 1, 3])
            stamp(p, x + d, 6 + ((d + 2) & 1) * 2, '5/4/3', {
              5: tone('plum', 5),
              4: tone('plum', 4),
              3: tone('plum', 3),
            })
      }
    }),
  v_herbspot: () =>
    pic(24, 22, (p) => {
      tuftFoot(p, 12, 20, 6, 'leaf', 3)
      for (const [a, len, s] of [
        [-2.7, 11, 2.6],
        [-0.45, 11, 2],
        [-2.1, 12, 3],
        [-1.05, 12, 2.4],
        [-1.57, 10, 3.6],
      ] as const)
        leaf(p, { x: 12, y: 19, len, angle: a, half: 2, belly: 0.6, ramp: 'tea', s, droop: 0.2, rib: true })
      for (const [x, y] of [
        [7, 3],
        [12, 0],
        [16, 4],
      ] as const) {
        // The stalk bends towards column 12, where the plant stands. For the bloom at 7, 3 it
        // begins at column 9 and ends at 11. The limit 14 - y lets all three stalks end at row 13,
        // among the leaves.
        for (let k = 2; k < 14 - y; k++)
          p.put(x + 1 + Math.round(((11 - x) * k) / 14), y + k, tone('bamboo', 3))
        stamp(p, x, y, '.5/545/.5', { 5: tone('blue', 5), 4: tone('orange', 4) })
      }
    }),
  q_label: () =>
    pic(16, 16, (p) => {
      // the red paper off a wine jar
      stamp(p, 2, 3, '..rrrrrrrr/.RrrssrrrrD/.RrssssrrrD/RRrrssrrrD/RRrssssrrD/RrrrrrrrrD/.DDDDDDDD', {
        r: tone('red', 3),
        R: tone('red', 4),
        s: tone('straw', 4),
        D: tone('red', 1),
      })
    }),
  q_dragonfly: () =>
    pic(16, 16, (p) => {
      pole(p, 8, 5, 6, 14, 2, 'bamboo', 3.6)
      // Two straw leaves serve as wings. With droop 0 they stay straight, and the angles tilt one
      // up and the other down, so together they form nearly one slanting line.
      leaf(p, { x: 8, y: 5, len: 7, angle: -0.25, half: 1.6, ramp: 'straw', s: 4, droop: 0 })
      leaf(p, { x: 8, y: 5, len: 7, angle: Math.PI - 0.15, half: 1.6, ramp: 'straw', s: 4.4, droop: 0 })
      p.rect(7, 4, 3, 2, tone('red', 3))
    }),
  q_cloth: () =>
    pic(24, 14, (p) => {
      for (let x = 1; x < 23; x++) {
        // Upper and lower edge follow different sine waves, so the scrap looks crumpled and its
        // height varies from column to column.
        const y0 = 3 + Math.round(Math.sin(x * 0.6) * 1.4)
        for (let y = y0; y < 11 + Math.round(Math.sin(x * 0.45 + 1)); y++)
          p.put(
            x,
            y,
            tone(
              x % 6 === 2 && y % 4 === 2 ? 'rice' : 'blue',
              (x % 6 === 2 && y % 4 === 2 ? 4 : 3.2) + Math.sin(x * 0.9) * 0.8 - (y > 9 ? 1 : 0),
            ),
          )
      }
    }),
  q_block: () =>
    pic(36, 20, (p) => {
      // a beam that got caught
      for (let i = 0; i < 30; i++)
        for (let k = 0; k < 9; k++)
          p.put(
            5 + i,
            6 + k - Math.round(i * 0.1),
            tone('wood', 4.8 - k * 0.4 - (noise(i, k * 5, 8, 4) > 0.68 ? 1 : 0)),
          )
      logEnd(p, 6, 10, 4.5)
      for (const [x, y, a] of [
        [27, 5, -1],
        [20, 7, -2.2],
      ] as const)
        leaf(p, { x, y, len: 7, angle: a, half: 1.6, ramp: 'leaf', s: 3.4 })
    }),
  // A single pixel that is never painted. It does not go through pic, so rim is not called on it
  // either.
  blk: () => new Picture(1, 1),
} satisfies Record<string, () => Picture>

/** A glazed pot of flowers. */
export const flowerPot = (kind: 'red' | 'pink' | 'green') =>
  pic(
    22,
    32,
    (p) => {
      // The lookup gives plain strings to the type checker, hence the cast. A new kind needs its
      // own entry here, since the cast would hide a wrong ramp name.
      const glaze: RampName = { red: 'blue', pink: 'orange', green: 'cream' }[kind] as RampName
      jar(p, 11, 20, 8.5, 10, glaze, kind === 'pink' ? 1.9 : 3)
      disc(p, 11, 20, 8.6, 3, glaze, (u) => (kind === 'pink' ? 3.4 : 4.4) - u * 0.5)
      disc(p, 11, 20.4, 7, 2, 'soil', () => 1)
      if (kind === 'green') {
        // orchid: long arching leaves and two pale flowers
        for (const [a, len, s] of [
          [-2.5, 14, 2.4],
          [-0.6, 14, 1.9],
          [-2.1, 18, 2.8],
          [-1, 18, 2.3],
          [-1.6, 19, 3.2],
        ] as const)
          leaf(p, { x: 11, y: 20, len, angle: a, half: 1.2, ramp: 'leaf', s, droop: 0.35 })
        for (const [x, y] of [
          [4, 5],
          [14, 2],
        ] as const)
          stamp(p, x, y, '5.5/.6/454', { 6: tone('orange', 5), 5: tone('cream', 5), 4: tone('cream', 3) })
        // Leaves only the painter, not pic, so the orchid is still given its rim.
        return
      }
      // Nine leaves fan out by 0.27 each, about 1.1 to either side of upright. k % 3 spreads their
      // feet over columns 8, 11 and 14.
      for (let k = 0; k < 9; k++)
        leaf(p, {
          x: 11 + ((k % 3) - 1) * 3,
          y: 20,
          len: 10 + (k % 4) * 2,
          angle: UP + (k - 4) * 0.27,
          half: 1.7,
          ramp: 'leaf',
          s: 2.2 + (k & 1) - (k - 4) * 0.1,
          droop: 0.12,
        })
      // The pink blossoms use the same stamp one tone higher, 5 to 2 where the red ones have 4 to
      // 1.
      const ramp: RampName = kind === 'red' ? 'red' : 'blossom',
        up = kind === 'red' ? 0 : 1
      for (const [x, y] of [
        [2, 9],
        [14, 10],
        [8, 3],
        [5, 12],
        [12, 5],
      ] as const)
        stamp(p, x, y, '.54/5554/4s43/.32', {
          5: tone(ramp, 4 + up),
          4: tone(ramp, 3 + up),
          3: tone(ramp, 2 + up),
          2: tone(ramp, 1 + up),
          s: tone('orange', 5),
        })
    },
    0.66,
    0.92,
  )

/** What grows on the village's field beds. */
export const fieldCrop = (kind: 'radish' | 'bokchoy' | 'scallion' | 'strawberry') =>
  pic(
    28,
    30,
    (p) => {
      // The seed is the length of the name, 8 for scallion, so renaming a kind would change its
      // random numbers. Only the scallion branch draws any.
      const x = 14,
        R = rng(kind.length)
      disc(p, x, 26, 11, 3.4, 'soil', (u, v) => (v < 0 ? 3.6 : 2) - u * 0.5)
      if (kind === 'radish') {
        // Root first, then its pink shoulder, then the leaves, which start at row 20 and cover the
        // upper part of both.
        disc(p, x, 23.5, 5, 4.4, 'rice', (u, v) => 4.6 - u - v * 0.4)
        disc(p, x, 21, 4.4, 2, 'blossom', (u) => 3.6 - u)
        for (const [a, len, s] of [
          [-2.7, 12, 2.6],
          [-0.4, 12, 2],
          [-2.2, 16, 3],
          [-0.95, 16, 2.5],
          [-1.57, 17, 3.5],
        ] as const)
          leaf(p, { x, y: 20, len, angle: a, half: 2.3, belly: 0.7, ramp: 'leaf', s, droop: 0.18, rib: true })
      } else if (kind === 'bokchoy') {
        for (const [a, len, s] of [
          [-2.5, 15, 2.4],
          [-0.6, 15, 1.9],
          [-2.05, 18, 2.9],
          [-1.1, 18, 2.4],
          [-1.57, 16, 3.4],
        ] as const) {
          leaf(p, { x, y: 25, len, angle: a, half: 3.6, belly: 0.72, ramp: 'osm', s: s + 0.4, droop: 0.08 })
        }
        // thick white stalks close round the heart
        stamp(p, x - 6, 18, '...5.55.4/..55.554.4/.455.5544.3/.4554554433/.3455554433/..34555433/...34443', {
          5: tone('rice', 5),
          4: tone('rice', 4),
          3: tone('rice', 2),
        })
      } else if (kind === 'scallion') {
        // Each blade draws two numbers from R, first for its length and then for its angle. They
        // are taken in the order the properties are written, so reordering these lines would
        // reshape the whole bunch.
        for (let k = 0; k < 9; k++)
          leaf(p, {
            x: x + (k - 4) * 0.9,
            y: 25,
            len: 17 + R() * 6,
            angle: UP + (k - 4) * 0.16 + (R() - 0.5) * 0.1,
            half: 1.3,
            belly: 0.3,
            ramp: 'leaf',
            s: 3 + (k & 1) * 0.9 - (k - 4) * 0.12,
            droop: 0.03 + Math.abs(k - 4) * 0.03,
          })
        // The white shafts cover the feet of the blades. k + 4 runs from 1 to 7, so the remainder
        // repeats and the tones go 4, 3, 5 across the columns.
        for (let k = -3; k < 4; k++) p.rect(x + k, 22, 1, 4, tone('rice', 5 - ((k + 4) % 3)))
      } else {
        for (const [a, len, s] of [
          [-2.8, 11, 2.6],
          [-0.3, 11, 2],
          [-2.2, 13, 3],
          [-0.9, 13, 2.5],
          [-1.57, 11, 3.5],
        ] as const)
          leaf(p, {
            x,
            y: 23,
            len,
            angle: a,
            half: 3.3,
            belly: 0.65,
            ramp: 'leaf',
            s,
            droop: 0.16,
            rib: true,
          })
        // The berries are stamped over the leaves, low on the plant, so they hang in front. Each
        // pair is the upper left corner of a stamp, not its centre.
        for (const [a, b] of [
          [3, 20],
          [19, 21],
          [11, 22],
        ] as const)
          stamp(p, a, b, '.ggg/44443/45433/.433/..2', {
            g: tone('leaf', 4),
            5: tone('straw', 5),
            4: tone('berry', 3),
            3: tone('berry', 2),
            2: tone('berry', 1),
          })
        stamp(p, 17, 9, '.5/545/.5', { 5: tone('rice', 5), 4: tone('orange', 4) })
      }
    },
    0.66,
    0.92,
  )
