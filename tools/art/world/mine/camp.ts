/** What miners left at their resting places, and the lamps they saw by. */
import { disc } from '../../kit/joinery'
import { hash, noise } from '../../kit/noise'
import { type Picture, pic, stamp, tone } from '../../kit/picture'
import { basket, pole } from '../../kit/vessels'
import { CLOD, ORE_CUTS, stone } from './stones'
import { beam, flame, trunk } from './timber'

/**
 * Paints the small props of the mine camp and three kinds of lamp, each on its own canvas from
 * back to front, so a later stroke covers an earlier one. The still props are gathered under their
 * keys by camp. The lamp painters take a frame number and are run by lamps over 0, 1 and 2, where
 * that number changes the flame, the sway or the glow. No painter reads what another has drawn, so
 * a prop can be changed alone.
 */
const bench = () =>
  pic(60, 30, (p) => {
    for (const x of [7, 46]) {
      trunk(p, x, 14, 6, 14, x, 2.6)
      p.rect(x - 1, 26, 8, 2, tone('wood', 1))
    }
    // The legs and this rail go down before the seat, whose rows 5 to 16 then hide the leg tops
    // that start at row 14.
    beam(p, 9, 19, 42, 3, 4, 2.4)
    // half a log, flat side up
    for (let x = 1; x < 59; x++)
      for (let y = 0; y < 12; y++) {
        const grain = (noise(x, y * 5, 11, 3) - 0.5) * 1.5
        p.put(x, 5 + y, tone('wood', y < 7 ? 4.7 - y * 0.1 + grain : 2.8 - (y - 7) * 0.5 + grain * 0.5))
      }
    for (const [x, y] of [
      [14, 8],
      [37, 10],
    ] as const)
      p.rect(x, y, 3, 1, tone('wood', 2)).put(x + 1, y + 1, tone('wood', 2))
    // a folded cloth to sit on
    for (let x = 0; x < 15; x++)
      for (let y = 0; y < 9; y++)
        p.put(36 + x, 4 + y, tone('blue', (y > 6 ? 2 : 3.6) - (x > 11 ? 0.8 : 0) + (x % 5 === 2 ? 0.8 : 0)))
  })
const bedroll = () =>
  pic(44, 24, (p) => {
    // a straw mat under it, its pillow rolled at the left
    for (let y = 0; y < 9; y++)
      for (let x = 0; x < 42; x++) p.put(1 + x, 13 + y, tone('straw', (x % 4 === 0 ? 1.6 : 3.2) - y * 0.1))
    for (let x = 0; x < 34; x++) {
      // The sine rounds the left end of the blanket: top is 0 at x 0, 2 at x 2 and 3 from x 4 on.
      // Capping the angle at 1.57, a quarter turn, holds it at 3; without the cap the top edge
      // would sink again and ripple along the whole length.
      const top = Math.round(Math.sin(Math.min(1.57, x * 0.3)) * 3)
      for (let y = 9 - top; y < 19; y++) {
        const v = (y - 9 + top) / 13
        p.put(
          8 + x,
          y,
          tone(x < 7 ? 'cream' : 'red', (x < 7 ? 4 : 3.4) + 0.7 - v * 2 + Math.sin(x * 0.8 + y * 0.2) * 0.4),
        )
      }
      // The bands fall on columns 9-10, 18-19 and 27-28 and stop short of the top and bottom rows,
      // so the blanket keeps its own lit edge and hem.
      if (x > 7 && x % 9 < 2) for (let y = 8; y < 18; y++) p.put(8 + x, y, tone('gold', 3 - (y - 8) * 0.1))
    }
    disc(p, 7, 11, 5.4, 6, 'cream', (u, v) => 4 - u * 0.5 - v * 1.1)
    // Must follow the pillow: a dark ring round a lighter core turns its left end into the end of
    // a roll.
    disc(p, 5, 11, 2.6, 3.6, 'cream', (u, v) => (Math.hypot(u, v) > 0.5 ? 2 : 3.4))
  })
const hat = () =>
  pic(24, 16, (p) => {
    // Rounding five times the angle and taking its parity cuts the brim into rays a fifth of a
    // radian wide, light and dark by turns.
    disc(
      p,
      12,
      10,
      11.4,
      4.6,
      'straw',
      (u, v) => 3.7 - u * 0.9 - v * 0.6 + (Math.round(Math.atan2(v, u) * 5) & 1 ? 0.5 : -0.4),
    )
    for (let y = 0; y < 9; y++) {
      const r = 1.6 + y * 0.78
      for (let x = Math.ceil(-r); x < r; x++)
        p.put(12 + x, 2 + y, tone('straw', 4.4 - (x / r) * 1.4 - (y % 3 === 2 ? 0.8 : 0)))
    }
    // The band bows with the near side of the crown: row 12 in the middle, row 10 at x 6 either
    // way.
    for (let x = -6; x < 7; x++) p.put(12 + x, 10 + Math.round(2 - x * x * 0.05), tone('red', 3 - x * 0.1))
  })
/** Rust red, its handle driven into a heap of earth, a red thread round it. */
const pick = () =>
  pic(32, 34, (p) => {
    pole(p, 17, 6, 14, 29, 3, 'wood', 3.6)
    p.rect(16, 13, 4, 2, tone('red', 4)).rect(19, 15, 1, 4, tone('red', 3))
    for (let x = -13; x <= 13; x++) {
      const y = 4 + (x * x) / 24,
        thick = 5 - Math.abs(x) / 3.6
      // The head thins from five rows in the middle to two at the tips, where thick is about 1.39:
      // one light row and one dark. It is drawn after the handle so that it covers the handle's
      // top.
      for (let j = 0; j < thick; j++)
        p.put(
          17 + x,
          y + j,
          tone(hash(x, j) > 0.78 ? 'iron' : 'orange', j < 1 ? 3.4 : j > thick - 1.4 ? 0.6 : 2),
        )
    }
    for (const [k, x] of [7, 11, 21, 17, 13].entries())
      stone(p, x, 30 + (k & 1), 2.8 + (k % 3) * 0.5, CLOD, k)
  })
const lampFoot = (p: Picture, x: number, y: number) =>
  p
    .rect(x - 4, y, 9, 2, tone('gold', 3))
    .rect(x - 3, y - 1, 7, 1, tone('gold', 4))
    .rect(x - 4, y + 1, 9, 1, tone('gold', 1))
/** A dish of oil on a little stand. */
const oilLamp = (frame: number) => {
  const p = pic(14, 24, (q) => {
    lampFoot(q, 7, 21)
    q.rect(6, 15, 2, 6, tone('gold', 4)).rect(8, 15, 1, 6, tone('gold', 1))
    disc(q, 7, 14, 5.4, 2.4, 'gold', (u, v) => 4 - u - v)
    disc(q, 7, 13.4, 3.6, 1.2, 'orange', () => 2)
  })
  flame(p, 3, 5, frame)
  return p
}
/** Paper between bamboo hoops; it sways a little. */
const paperLamp = (frame: number) =>
  pic(24, 32, (p) => {
    // One offset per frame, so frame must be 0, 1 or 2; another number would give undefined and
    // spoil each x built from it. The hook above stays put while the cap, paper and tassel move.
    const dx = [0, 1, 0][frame]!
    p.rect(11, 0, 2, 5, tone('dark', 2)).rect(8 + dx, 5, 8, 2, tone('dark', 3))
    for (let y = 0; y < 18; y++) {
      const r = 5 + Math.sin((y / 17) * Math.PI) * 4.6
      for (let x = Math.ceil(-r); x < r; x++)
        p.put(
          12 + dx + x,
          7 + y,
          tone(
            'orange',
            (y % 5 === 4 ? 3.6 : 5.7) - Math.hypot(x / r, (y - 11) / 12) * 1.6 + (frame === 1 ? 0.3 : 0),
          ),
        )
    }
    p.rect(8 + dx, 25, 8, 2, tone('dark', 3)).rect(11 + dx, 27, 2, 4, tone('red', 3))
  })
/** On the cat's hip: a brass ring, a paper shade, an iron foot. */
const hipLamp = (frame: number) =>
  pic(16, 26, (p) => {
    const dx = [0, 0, 1][frame]!
    for (const [x, y] of ['6,4', '5,5', '5,6', '9,4', '10,5', '10,6', '7,3', '8,3'].map((s) =>
      s.split(',').map(Number),
    ) as [number, number][])
      p.put(x + dx, y, tone('gold', 4))
    p.rect(4 + dx, 7, 8, 2, tone('gold', 4)).rect(4 + dx, 8, 8, 1, tone('gold', 2))
    // The glow falls off from 6.4 around column 3.5, row 6. In frame 1 it falls more slowly, so
    // the top row at x 1 is about 4.8 instead of 4.2 and the light seems to swell without the
    // shade changing size.
    for (let y = 0; y < 11; y++)
      for (let x = 0; x < 8; x++)
        p.put(
          4 + dx + x,
          9 + y,
          tone(
            'orange',
            x === 0 || x === 7 ? 3 : 6.4 - Math.hypot((x - 3.5) / 4, (y - 6) / 5) * (frame === 1 ? 1.2 : 1.6),
          ),
        )
    p.rect(3 + dx, 20, 10, 2, tone('gold', 3)).rect(3 + dx, 21, 10, 1, tone('gold', 1))
  })
const striker = () =>
  pic(16, 16, (p) => {
    pole(p, 3, 12, 10, 5, 3, 'bamboo', 4)
    stamp(p, 10, 1, '..a./.ab./abba/.ab.', { a: tone('orange', 3), b: tone('orange', 5) })
  })

export const camp = (): Record<string, Picture> => ({
  x_bench: bench(),
  x_basket: pic(28, 32, (p) => {
    basket(p, 14, 9, 11.4, 17, {
      fill: (x, y) =>
        [0, 1, 2, 3].forEach((k) =>
          stone(p, x - 6 + k * 4, y - 1 - (k & 1) * 2, 3.4, ORE_CUTS[k & 1 ? 'copper' : 'coal']!, k),
        ),
    })
    // Two straps, mirrored by s. The lit line runs straight for eight rows, then steps inward by
    // one pixel a row, from 7 to 4 off the middle.
    for (const s of [-1, 1])
      for (let y = 0; y < 11; y++) {
        p.put(14 + s * (7 - (y > 7 ? y - 7 : 0)), 14 + y, tone('wood', 4))
        p.put(15 + s * 7, 14 + y, tone('wood', 2))
      }
  }),
  x_bedroll: bedroll(),
  x_hat: hat(),
  x_pickrust: pick(),
  striker: striker(),
})
export const lamps = () => ({
  oillamp: [0, 1, 2].map(oilLamp),
  lantern: [0, 1, 2].map(paperLamp),
  lamp_hand: [0, 1, 2].map(hipLamp),
})
