/** Roofs on posts, stalls and small huts. Like the houses, they carry their roof in a layer of its own. */
import { job, spriteOutputs } from '../../kit/job'
import {
  awning,
  board,
  boards,
  bricks,
  disc,
  growth,
  lattice,
  plaster,
  roof,
  thatch,
} from '../../kit/joinery'
import { basket, heap, jar, pole } from '../../kit/vessels'
import { finish } from '../../kit/building-parts'
import { hash, noise } from '../../kit/noise'
import type { RampName } from '../../kit/palette'
import { Picture, stamp, tone } from '../../kit/picture'
import type { Layers } from '../../kit/sprite'

/**
 * Climbs one row per step from its foot at x, y and moves d columns each time, so d is 1 or -1 for
 * the direction of the lean. Each step is three pixels deep, darkening downwards.
 */
const brace = (p: Picture, x: number, y: number, n: number, d: number) => {
  for (let k = 0; k < n; k++) for (let q = 0; q < 3; q++) p.put(x + d * k, y - k + q, tone('wood', 3.4 - q))
}

/** Front posts stand at the given columns; two more, shorter, behind. */
function postShed(w: number, h: number, foot: number, left: number, right: number, eave: number): Picture {
  // Painted from back to front: rear posts, beam, front posts, braces. The rear posts stop 14 rows
  // short of the foot, which makes them look further away. With eave 50 and foot 113 they cover
  // rows 46 to 98, while the front posts reach row 111 and their stone bases row 113.
  const p = new Picture(w, h)
  for (const x of [left + 6, right - 6]) board(p, x - 1, eave - 4, 4, foot - eave - 10, 'dark', 1.8, x)
  board(p, left, eave - 2, right - left, 4, 'dark', 2.2, 3)
  for (const x of [left, right]) {
    board(p, x - 2, eave - 6, 5, foot - eave + 5, 'wood', 3, x)
    board(p, x - 4, foot - 4, 9, 5, 'stone', 3.8, x)
  }
  // Nine steps up from eave + 10 end at eave + 2, just under the beam, whose last row is eave + 1.
  // Change the length and the start together or the brace misses the beam.
  brace(p, left + 3, eave + 10, 9, 1)
  brace(p, right - 3, eave + 10, 9, -1)
  return p
}
const shed = () => {
  // The roof gets a canvas of the same size as the body, so that both layers share one set of
  // coordinates.
  const top = roof(new Picture(128, 118), {
    cx: 64,
    ridge: 12,
    eave: 54,
    top: 50,
    bottom: 62,
    lift: 6,
    seed: 301,
    ridgeTall: 5,
  })
  // The 17 and the 94 repeat the left post and the span of the posts, 110 - 17 + 1. They belong
  // with the columns given to postShed and should change with them.
  return finish(postShed(128, 118, 113, 17, 110, 50), top, [17, 52, 94])
}
const shedSmall = () => {
  const top = thatch(new Picture(80, 96), { cx: 40, ridge: 9, eave: 39, top: 26, bottom: 38, seed: 302 })
  return finish(postShed(80, 96, 92, 18, 63, 38), top, [17, 44, 48])
}
const fairShed = () => {
  const top = new Picture(128, 112)
  awning(top, 4, 14, 120, 42, 'red', 'cream', 10)
  for (let x = 4; x < 124; x++) top.put(x, 13, tone('wood', 4))
  const p = postShed(128, 112, 107, 14, 113, 50)
  // The bitwise test drops the fraction, so the colours alternate along the string: 14 / 9 gives 1
  // and straw, 23 / 9 gives 2 and red. The pennants go on the body, so they lie beneath the cloth
  // layer.
  for (let x = 14; x < 114; x += 9)
    stamp(p, x, 57, '33333/.333/..3', { 3: tone((x / 9) & 1 ? 'straw' : 'red', 3) })
  return finish(p, top, [14, 55, 100])
}
/** Where one waits for the boat: a plank hut, an oar, a coil of rope. */
const ferryShed = () => {
  const p = new Picture(112, 96)
  boards(p, 10, 42, 92, 50, 'wood', 2.9, 8, 303)
  p.rect(40, 52, 36, 40, tone('dark', 0))
  board(p, 42, 78, 32, 5, 'wood', 4, 2)
  // The posts come after the wall and the dark doorway; those at 36 and 74 cover its two side
  // edges.
  for (const x of [8, 36, 74, 98]) board(p, x, 40, 5, 53, 'dark', 2.7, x)
  lattice(p, 18, 58, 14, 12, 5)
  pole(p, 84, 91, 90, 46, 2, 'bamboo', 4)
  board(p, 82, 84, 5, 9, 'wood', 4.4, 3)
  // The distance from the centre runs from 0 to 1 at the edge. Below 0.35 is the dark hole; beyond
  // it the remainder of 0.3 darkens rings from 0.6 to 0.72 and again from 0.9, which reads as
  // turns of rope.
  disc(p, 28, 87, 7, 4, 'straw', (u, v) =>
    Math.hypot(u, v) < 0.35 ? 0 : 3.6 - u + (Math.hypot(u, v) % 0.3 < 0.12 ? -1 : 0),
  )
  const top = thatch(new Picture(112, 96), { cx: 56, ridge: 10, eave: 44, top: 40, bottom: 54, seed: 304 })
  return finish(p, top, [8, 48, 96])
}
/** A grain store on short legs, round as a drum, under a pointed straw hat. */
const granary = () => {
  const p = new Picture(112, 136)
  for (const x of [22, 52, 84]) board(p, x, 112, 8, 19, 'stone', 3, x)
  for (let y = 58; y < 120; y++)
    for (let x = 12; x < 100; x++) {
      // u runs from -1 to 1 across the drum, whose radius is 44 around column 56. dip is the
      // matching ellipse, 9 rows deep in the middle and almost nothing at the sides; it bends the
      // lower edge and the weave so that the flat shape looks round.
      const u = (x + 0.5 - 56) / 44,
        dip = Math.sqrt(Math.max(0, 1 - u * u)) * 9
      if (Math.abs(u) >= 1 || y > 108 + dip) continue
      // The arcsine turns the sideways offset into an angle around the drum, so the checks get
      // narrower towards the sides, as they would on a real cylinder. They are about three pixels
      // wide in the middle.
      const weave = ((Math.floor(Math.asin(u) * 14 + 60) + Math.floor((y - dip) / 4)) & 1) === 0
      p.put(
        x,
        y,
        tone('straw', 3.2 + (u < -0.4 ? 0.7 : u > 0.7 ? -1.6 : u > 0.3 ? -0.8 : 0) + (weave ? 0.5 : -0.6)),
      )
    }
  // Three hoops, four rows deep, follow the same curve as the lower edge. The first has its top at
  // row 69 in the middle and row 61 at the left end.
  for (const y of [66, 86, 106])
    for (let x = 12; x < 100; x++) {
      const u = (x + 0.5 - 56) / 44,
        dip = Math.round(Math.sqrt(Math.max(0, 1 - u * u)) * 9)
      for (let k = 0; k < 4; k++) p.put(x, y - 6 + dip + k, tone('bamboo', 3.4 - k * 0.7 - u * 0.8))
    }
  // The door frame is a single board; the planks laid over it are two pixels smaller on each side,
  // and what remains visible is the frame.
  board(p, 43, 74, 26, 28, 'wood', 2.4, 3)
  boards(p, 45, 76, 22, 24, 'wood', 3.7, 6, 305)
  p.rect(61, 86, 3, 4, tone('straw', 4))
  disc(p, 56, 85, 6.4, 6.4, 'red', () => 3)
  stamp(p, 52, 81, GRAIN, { '#': tone('straw', 5) })
  pole(p, 36, 130, 44, 102, 2, 'wood', 4)
  pole(p, 48, 130, 52, 104, 2, 'wood', 3.4)
  // The rungs start further right and get shorter as they rise, 11, 10, 9 and 8 columns, to stay
  // between the two rails, which lean closer together towards the top.
  for (let k = 0; k < 4; k++) pole(p, 37 + k * 2, 126 - k * 6, 48 + k, 126 - k * 6, 2, 'wood', 4)
  growth(p, 14, 100, 132, 306, 0.3)
  const top = new Picture(112, 136)
  for (let y = 6; y < 72; y++)
    for (let x = 0; x < 112; x++) {
      // half is the half-width of the cone, 3 at row 6 and 0.86 more with each row, so 20.2 at row
      // 26. Because u is measured against it, noise taken from u makes streaks that fan out from
      // the tip.
      const half = 3 + (y - 6) * 0.86,
        u = (x + 0.5 - 56) / half,
        dip = Math.sqrt(Math.max(0, 1 - u * u)) * 12,
        end = 56 + dip + hash(x, 3) * 3
      if (Math.abs(u) > 1 || half > 54 || y > end) continue
      // Every 12 rows a dark line and a light band below it mark a new layer of straw. Near the
      // tip y - dip * 0.9 can be negative, and the remainder would be too; adding 60, a multiple
      // of 12, prevents that without moving the bands.
      const ring = (y - dip * 0.9 + 60) % 12
      top.put(
        x,
        y,
        tone(
          'straw',
          y > end - 2
            ? 0.8
            : 3.9 -
                u * 1.1 +
                (noise(u * 40, y * 0.3, 3, 8) - 0.5) * 2 +
                (ring < 1.5 ? -1.2 : ring < 4 ? 0.5 : 0),
        ),
      )
    }
  board(top, 52, 1, 8, 10, 'straw', 4, 2)
  top.rect(51, 7, 10, 2, tone('red', 3))
  return finish(p, top)
}
/**
 * This stands below the granary that uses it, which works because the granary is only painted from
 * the job at the end, after this line has run. The pattern is nine by nine and centred on the red
 * disc: stamped at 52, 81 for a centre of 56, 85.
 */
const GRAIN = '....#/.#..#..#/..#.#.#/#########/...###/..#.#.#/.#..#..#/#...#...#/....#'
/** A wayside shrine: a red niche with a lamp, fruit and incense before it. */
const shrine = () => {
  const p = new Picture(72, 104)
  plaster(p, 12, 40, 48, 56, 307)
  bricks(p, 12, 78, 48, 18, 'stone', 3, 10, 5, 3)
  p.rect(22, 46, 28, 32, tone('red', 1))
  for (const x of [19, 49]) board(p, x, 42, 4, 37, 'red', 2.8, x)
  board(p, 18, 42, 36, 5, 'red', 3.2, 2)
  // the earth god, small and round
  disc(p, 36, 70, 8, 8, 'orange', (u, v) => 3.4 - u - v * 0.5)
  disc(p, 36, 59, 5, 5, 'cream', (u) => 3.8 - u)
  stamp(p, 33, 53, '..11/111111/1111111', { 1: tone('dark', 1) })
  for (const x of [34, 38]) p.put(x, 59, tone('dark', 0))
  p.rect(34, 62, 5, 5, tone('rice', 4))
  // lamp over the altar
  p.rect(28, 48, 1, 3, tone('dark', 0))
  board(p, 9, 78, 54, 5, 'stone', 4.6, 4)
  disc(p, 36, 76, 5, 2.6, 'iron', (u) => 2.6 - u)
  for (const x of [34, 36, 38]) {
    p.rect(x, 69, 1, 6, tone('earth', 3))
    p.put(x, 68, tone('orange', 5))
  }
  // Each plate is painted before its fruit, and the two lower fruits before the third, which then
  // rests on top of them.
  for (const [x, r] of [
    [17, 'orange'],
    [53, 'berry'],
  ] as const) {
    disc(p, x, 77.5, 5, 2, 'cream', () => 4)
    for (const [a, b] of [
      [-3, -3],
      [1, -3],
      [-1, -6],
    ] as const)
      disc(p, x + a + 1, 77 + b, 2.2, 2.2, r, (u, v) => 3.6 - u - v)
  }
  for (const x of [24, 46]) {
    p.rect(x, 70, 3, 8, tone('red', 3))
    p.rect(x, 67, 3, 3, tone('orange', 6))
  }
  board(p, 6, 94, 60, 6, 'stone', 3.6, 5)
  growth(p, 6, 66, 101, 308, 0.4)
  const top = roof(new Picture(72, 104), {
    cx: 36,
    ridge: 12,
    eave: 42,
    top: 24,
    bottom: 34,
    lift: 8,
    seed: 309,
    ridgeTall: 5,
  })
  return finish(p, top, [10, 40, 52])
}

/** A counter under a cloth roof, with somebody's goods on it. */
function stallOf(
  w: number,
  h: number,
  foot: number,
  a: RampName,
  b: RampName,
  goods: (p: Picture, y: number) => void,
): Layers {
  // y is the back edge of the counter and everything is placed from it: the top covers y to y +
  // 10, its edge y + 11 to y + 13, the front goes down to y + 29. With foot 92 the counter starts
  // at row 60.
  const p = new Picture(w, h),
    y = foot - 32
  for (const x of [6, w - 10]) board(p, x, 16, 4, foot - 15, 'wood', 2.7, x)
  p.rect(8, y + 14, w - 16, 15, tone('dark', 0))
  boards(p, 4, y + 12, w - 8, 18, 'wood', 3.2, 10, w, true)
  boards(p, 2, y, w - 4, 11, 'wood', 4.5, 5, w + 1, false)
  board(p, 2, y + 11, w - 4, 3, 'wood', 2.2, 4)
  // The goods come after the counter so that they stand on it, and before the finish. They get y
  // so that their places follow the foot given to the stall.
  goods(p, y)
  const top = new Picture(w, h)
  awning(top, 0, 4, w, 25, a, b, 8)
  for (let x = 1; x < w - 1; x++) top.put(x, 3, tone('wood', 4.6))
  return finish(p, top, [4, 27, w - 8])
}
/**
 * The keys are used as sprite names by the job below. satisfies checks each painter but keeps the
 * exact keys, so that stall can be taken out by name.
 */
const stalls = {
  stall: () =>
    stallOf(112, 96, 92, 'orange', 'cream', (p, y) => {
      basket(p, 18, y + 1, 11, 5, { fill: (a, b, r) => heap(p, a, b, r, 4, 'berry', 2.6, 1) })
      basket(p, 45, y + 1, 11, 5, { fill: (a, b, r) => heap(p, a, b, r, 4, 'sprout', 3, 2) })
      basket(p, 72, y + 1, 11, 5, { fill: (a, b, r) => heap(p, a, b, r, 4, 'orange', 2.8, 3) })
      jar(p, 95, y - 9, 7, 15, 'blue', 3, 'red')
    }),
  m_stall_veg: () =>
    stallOf(88, 76, 73, 'bamboo', 'cream', (p, y) => {
      basket(p, 15, y + 1, 10, 4, { fill: (a, b, r) => heap(p, a, b, r, 4, 'sprout', 3.2, 4) })
      basket(p, 37, y + 1, 10, 4, { fill: (a, b, r) => heap(p, a, b, r, 4, 'rice', 2.6, 5, 3) })
      basket(p, 59, y + 1, 9, 4, { fill: (a, b, r) => heap(p, a, b, r, 4, 'berry', 2.4, 6) })
      for (let k = 0; k < 5; k++) pole(p, 72 + k * 2, y + 7, 74 + k * 2, y - 7, 2, 'leaf', 3 + (k & 1))
      // The tie goes on after the stalks, so it runs across all five and makes them a bundle.
      p.rect(71, y + 3, 12, 2, tone('straw', 3))
    }),
  m_stall_egg: () =>
    stallOf(88, 76, 73, 'blue', 'cream', (p, y) => {
      basket(p, 17, y + 1, 12, 4, { fill: (a, b, r) => heap(p, a, b, r, 4, 'cream', 2.4, 7, 3.4) })
      basket(p, 46, y + 1, 12, 4, { fill: (a, b, r) => heap(p, a, b, r, 4, 'skin', 2.4, 8, 2.8) })
      // one of the layers came along
      stamp(
        p,
        66,
        y - 12,
        '.......rr/......wwww/d.....wweoo/wwd..wwwwr/wwwwwwwwww/.wwsswwwww/..wssswww/...sssss',
        {
          r: tone('red', 3),
          w: tone('rice', 4),
          s: tone('rice', 2),
          d: tone('rice', 1),
          o: tone('orange', 4),
          e: tone('dark', 0),
        },
      )
      disc(p, 72, y + 1, 9, 4, 'straw', (u, v) => (v < -0.1 ? -1 : 4 - u + (hash(u * 20, v * 9) - 0.5) * 2))
    }),
  m_stall_misc: () =>
    stallOf(88, 76, 73, 'plum', 'cream', (p, y) => {
      // Every roll ends at the same row, y + 5, whatever its height, because the top is found by
      // subtracting h.
      for (const [x, r, h] of [
        [8, 'blue', 12],
        [18, 'red', 10],
        [27, 'bamboo', 13],
      ] as const) {
        // rolls of cloth on end
        p.rect(x, y + 6 - h, 8, h, tone(r, 3))
        p.rect(x, y + 6 - h, 2, h, tone(r, 4))
        disc(p, x + 4, y + 6 - h, 4, 1.9, r, () => 4)
        p.put(x + 4, y + 6 - h, tone('dark', 1))
      }
      jar(p, 46, y - 7, 6, 13, 'cream', 3.2)
      jar(p, 59, y - 4, 5, 10, 'blue', 3)
      disc(p, 74, y - 3, 7.4, 7.4, 'orange', (u, v) => (Math.hypot(u, v) > 0.8 ? 2 : 3.9 - u - v * 0.4)) // a drum
      for (let k = 0; k < 9; k++) p.put(66 + k * 2, y + 5 - (k & 1), tone('red', 3))
    }),
} satisfies Record<string, () => Layers>

export default job('sheds', () => {
  // Only stall goes to the building tiles. The others are painted in a loop, so a new entry in
  // stalls is exported with the market under its own key without further changes here.
  const { stall, ...market } = stalls
  return {
    ...spriteOutputs('tiles/building', { stall: stall() }),
    ...spriteOutputs('tiles/village', {
      v_shed: shed(),
      v_shed_s: shedSmall(),
      v_granary: granary(),
      v_shrine: shrine(),
    }),
    ...spriteOutputs('tiles/v110', {
      v_fair_shed: fairShed(),
      f_ferry_shed: ferryShed(),
      ...Object.fromEntries(Object.entries(market).map(([key, paint]) => [key, paint()])),
    }),
  }
})
