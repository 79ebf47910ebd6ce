/*
 * Paints one picture with a row for each crop in the data tables and six columns for its stages.
 * The job at the end hands the table to cropSheet, which looks each id up in CROPS, gives a fresh
 * Plant to a shared seedling painter or to the crop's own grow, and copies the painted cell into
 * place. The grow functions keep no state: size picks heights and widths from small arrays, and
 * bears adds flowers or fruit. Shared shapes come from fan, climber and blades, and many positions
 * are written as text that spots reads. Order matters within a plant, since later strokes lie over
 * earlier ones.
 */
import { tables } from '../../../../src/data/tables'
import { job } from '../../kit/job'
import type { RampName } from '../../kit/palette'
import { Picture } from '../../kit/picture'
import { CELL, Plant } from './plant'

/** `size` 1 young, 2 half grown, 3 full grown. */
type Grow = (p: Plant, size: 1 | 2 | 3, bears: 'nothing' | 'flowers' | 'fruit') => void
interface Crop {
  /**
   * Picks one of the shared painters in seedlings, so the sown stage needs no drawing of its own
   * per crop.
   */
  seedling: 'pair' | 'blade' | 'round'
  /**
   * cropSheet asks for 'flowers' only at size 2 and for 'fruit' only at size 3, while 'nothing'
   * comes at any size. Flower and fruit positions can therefore be fixed numbers that suit the one
   * height they are drawn at; a new pairing of size and bears would need them checked again.
   */
  grow: Grow
}

/** Places written as '-8,5 8,6': steps to the right, up, and whatever else each needs. */
const spots = (list: string) =>
  list.split(' ').map((spot) => spot.split(',').map(Number) as [number, number, number, number])

const seedlings: Record<Crop['seedling'], (p: Plant) => void> = {
  pair: (p) => {
    // Numbers that a spot leaves out are undefined at run time although the type promises four, so
    // destructure only what the list gives. Two blanks in a row would read as an extra spot [0]
    // without a height, and NaN would follow from it.
    for (const [x, up] of spots('-8.5,5 8.5,6 0,1'))
      p.stalk('sprout', 2, 0.5, [x, up], [x, up + 2])
        .leaf(x, up + 2, x - 3.2, up + 4, 2.4, 'sprout', 3)
        .leaf(x, up + 2, x + 3.2, up + 4.4, 2.4, 'sprout', 4)
  },
  blade: (p) => {
    // Each of the five sprouts is two blades from one foot that part to the left and right, the
    // right one a step taller and lighter.
    for (const [x, up] of spots('-9,4 -3,6 4,5 9,3 0,1'))
      p.stalk('sprout', 3, 0.5, [x, up], [x - 1.5, up + 5]).stalk(
        'sprout',
        4,
        0.5,
        [x, up],
        [x + 1.5, up + 6],
      )
  },
  round: (p) => {
    p.stalk('sprout', 3, 0.7, [0, 1], [0, 5])
      .leaf(0, 5, -8, 8, 5, 'sprout', 3)
      .leaf(0, 5, 8, 9, 5, 'sprout', 4)
      .leaf(0, 5, 0.5, 11, 3, 'sprout', 4)
  },
}

/** Leaves in a fan: [angle from upright in sixths of a half turn, length, tone]. The first stand at the back. */
function fan(
  p: Plant,
  up: number,
  long: number,
  wide: number,
  ramp: RampName,
  leaves: readonly (readonly number[])[],
) {
  // Sine gives the way sideways and cosine the way up, so turn 0 is upright, 1 is 30 degrees to
  // the right and 3 would lie flat. With long 20, up 0 and a leaf [1, 1, 2], the tip lands at x
  // 10, up 17.3, and the foot at x 0.75. The small sideways shift of the foot keeps the leaves
  // from all starting in one point.
  for (const [turn, share, tone] of leaves as [number, number, number][]) {
    const a = (turn * Math.PI) / 6,
      l = long * share
    p.leaf(Math.sin(a) * 1.5, up, Math.sin(a) * l, up + Math.cos(a) * l, wide, ramp, tone)
  }
}
/**
 * The long leaves come first and the two short ones last, so the short ones lie in front. Callers
 * slice this list by position: the ripe radish drops the last two and the grown rapeseed the first
 * two, so a new order changes those crops as well.
 */
const ROSETTE = [
  [-0.5, 1, 2],
  [0.6, 1, 2],
  [-1.6, 1, 3],
  [1.7, 1, 2],
  [0, 0.92, 3],
  [-2.5, 0.92, 3],
  [2.5, 0.92, 2],
  [-1, 0.66, 4],
  [1.1, 0.62, 3],
] as const

/** A vine up two crossed poles; leaves sit on it in pairs. */
function climber(p: Plant, size: number, lean: number, wide: number, ramp: RampName) {
  // Sizes run from 1 to 3, so slot 0 in this and the other size arrays only fills the place and is
  // never read.
  const top = [0, 12, 20, 27][size]!
  // The poles stand at full height from the first size on, and the vine climbs them as it grows.
  // They cross at about three quarters of their height, because each ends 0.35 of the lean past
  // the middle.
  p.pole(-lean, 0, lean * 0.35, 30).pole(lean, 0, -lean * 0.35, 30)
  const n = [0, 3, 5, 7][size]!
  for (let k = 0; k < n; k++) {
    // At size 3 the seven pairs start at 3 and rise by 27 / 7, so the last sits at about 26.1.
    // There narrow is about 0.56 and the long leaf reaches 6.2 to the side instead of nearly 11,
    // which tapers the vine toward the crossing of the poles.
    const up = 3 + (k / n) * top,
      narrow = 1 - (up / 30) * 0.5,
      side = k % 2 ? 1 : -1
    p.leaf(0, up, side * 11 * narrow, up + 1.5, wide, ramp, side < 0 ? 3 : 2)
    p.leaf(0, up + 1, -side * 7 * narrow, up + 4, wide * 0.85, ramp, side < 0 ? 3 : 4)
  }
  // A single small leaf closes the tip, above the last pair.
  p.leaf(0, top, -2, top + 5, wide * 0.7, ramp, 4)
}

/** Blades of a cereal; the ears come on their own stalks. */
function blades(p: Plant, tall: number, ramp: RampName, tone: number, arch = 1) {
  // Each spot is foot, lean, share of the height and a shift of the tone. The bend takes 0.3 of
  // the lean whatever arch is; only the tip is scaled by it. With tall 20 and arch 0.8 the first
  // blade runs from x -6 through (-7.8, 10.5) to (-10.8, 15). A higher arch thus makes the upper
  // part droop further out without moving the lower part.
  for (const [x, lean, share, t] of spots(
    '-6,-6,0.75,-1 6,6,0.72,-1 -2,3,0.95,-1 3,-2,0.9,0 -8,-3,0.62,0 8,4,0.6,-1 -4,-4,0.85,1 5,4,0.8,0 0,1,0.7,1',
  ))
    p.stalk(
      ramp,
      tone + t,
      0.8,
      [x, 0],
      [x + lean * 0.3, tall * share * 0.7],
      [x + lean * arch, tall * share, 0.4],
    )
}

/**
 * The keys must match the ids in tables.crops. An id without a recipe stops the job in cropSheet,
 * while a recipe without a table row is simply never drawn.
 */
const CROPS: Record<string, Crop> = {
  radish: {
    seedling: 'pair',
    grow: (p, size, bears) => {
      const ripe = bears === 'fruit'
      // When ripe, the leaves start at 7 instead of 1, so that they spring from the top of the
      // root drawn below and not from the soil.
      fan(
        p,
        ripe ? 7 : 1,
        [0, 9, 13, 14][size]!,
        [0, 3.6, 4.4, 5][size]!,
        'leaf',
        ripe ? ROSETTE.slice(0, 7) : ROSETTE,
      )
      // Drawn after the fan, so the root covers the leaf feet; the two extra leaves then cover the
      // root's crown.
      if (ripe)
        p.ball(0, 4.4, 5.8, 5.2, 'berry', 3)
          .leaf(-1, 8, -5, 12, 4, 'leaf', 4)
          .leaf(1, 8, 4.5, 12.5, 4, 'leaf', 3)
    },
  },
  bokchoy: {
    seedling: 'pair',
    // Takes no bears, so a plant resting at size 3 looks the same as the ripe one.
    grow: (p, size) => {
      const l = [0, 9, 13, 17][size]!
      for (const [turn, share, tone] of spots(
        '-0.5,1,1 0.6,1,1 -1.6,0.95,2 1.7,0.92,1 0,0.8,2 -1,0.62,3 1.1,0.6,2',
      )) {
        // at(k) is the point at share k along the ray from the origin to the leaf's tip. At size 3
        // the first leaf ends near (-4.4, 16.4). The pale stalk runs to k 0.5 while the leaf
        // starts at 0.38, and this overlap closes the joint between them.
        const a = (turn * Math.PI) / 6,
          at = (k: number) => [Math.sin(a) * l * share * k, Math.cos(a) * l * share * k] as const
        p.stalk('rice', 3, 0.6 + size * 0.4, [Math.sin(a) * 2, 0], at(0.5))
        p.leaf(...at(0.38), ...at(1), 3.4 + size * 1.5, 'tea', tone + 1)
      }
    },
  },
  scallion: {
    seedling: 'blade',
    grow: (p, size) => {
      const tall = [0, 11, 18, 26][size]!
      for (const [x, lean, share, tone] of spots(
        '-4,-2,1,2 4.5,2,0.94,2 -8,-4,0.72,3 8.5,4,0.7,2 0.5,0,0.84,3',
      )) {
        p.stalk('osm', tone + 1, 1, [x, 3], [x - 1, tall * share * 0.6], [x + lean - 2, tall * share, 0.4])
        p.stalk(
          'osm',
          tone + 2,
          1,
          [x, 3],
          [x + 1.4, tall * share * 0.5],
          [x + lean + 2.4, tall * share * 0.82, 0.4],
        )
        // The pale foot goes on last and reaches up to 2 + size. The green blades start at 3, so
        // at size 1 it just meets them and at larger sizes it covers their lower ends; a shorter
        // foot would leave a gap.
        p.stalk('rice', 4, 1.2, [x, 0], [x, 2 + size])
      }
    },
  },
  strawberry: {
    seedling: 'pair',
    grow: (p, size, bears) => {
      const l = [0, 7, 10, 11][size]!
      for (const [x, up, tone] of spots(
        '-0.35,0.95,2 0.45,0.9,2 -0.95,0.55,3 0.95,0.5,2 0.05,0.6,3 -0.5,0.25,4 0.55,0.22,3',
      )) {
        // Here x and up are shares of l, so the whole bush widens and rises together. Three
        // leaflets spread from each point, left, right and up, and the upper one is a tone
        // lighter.
        const [a, b] = [x * l, up * l + 1],
          w = 2.6 + size * 0.6
        p.leaf(a, b, a - w, b + 1, w, 'tea', tone)
          .leaf(a, b, a + w, b + 1, w, 'tea', tone)
          .leaf(a, b, a, b + w + 1, w, 'tea', tone + 1)
      }
      if (bears === 'flowers')
        for (const [x, up] of spots('-7,6 4,11 8,4'))
          p.ball(x + 0.5, up - 0.5, 2.2, 2.2, 'rice', 4).dots('gold', 3, [x, up])
      // A berry is one short thick stalk that ends narrower below its spot. The marks above it are
      // placed relative to the same spot, so moving a spot moves the whole fruit.
      if (bears === 'fruit')
        for (const [x, up] of spots('-9,5 9,6 3,10 -2,5'))
          p.stalk('berry', 3, 2.7, [x, up + 1], [x, up - 1.8, 0.9])
            .dots('sprout', 4, [x - 2, up + 3], [x, up + 4], [x - 1, up + 3], [x + 1, up + 3])
            .dots('gold', 4, [x - 1, up + 1])
    },
  },
  soybean: {
    seedling: 'pair',
    grow: (p, size, bears) => {
      const tall = [0, 9, 15, 21][size]!
      // The stems spread from feet at 0.4 of their final x and end at 0.8 of the height, so that
      // the leaves drawn next hide their tips.
      for (const x of [-5, 5, 0]) p.stalk('bamboo', 3, 0.7, [x * 0.4, 0], [x, tall * 0.8])
      // Both numbers are shares of tall: at size 3 the second spot becomes (-8.8, 17.2). The two
      // side leaflets end 1 lower than they start and hang a little, while the middle one stands
      // up.
      for (const [x, up, tone] of spots('-0.1,1,2 -0.42,0.82,3 0.36,0.84,2 -0.5,0.48,3 0.5,0.5,2 0,0.6,4')) {
        const [a, b] = [x * tall, up * tall],
          w = 2.6 + size * 0.7
        p.leaf(a, b, a - w * 1.3, b - 1, w, 'leaf', tone)
          .leaf(a, b, a + w * 1.3, b - 1, w, 'leaf', tone)
          .leaf(a, b, a, b + w * 1.2, w, 'leaf', tone + 1)
      }
      if (bears === 'flowers') p.dots('plum', 4, [-5, 6], [-4, 6], [3, 9], [4, 9], [0, 4], [7, 5])
      if (bears === 'fruit')
        for (const [x, up, lean] of spots('-7,8,-1.5 -2,6,-0.5 3,8,1 8,7,1.5 1,13,0.5'))
          p.stalk('sprout', 4, 1.5, [x, up], [x + lean, up - 5.5, 1]).dots('sprout', 3, [
            Math.round(x + lean * 0.5),
            up - 3,
          ])
    },
  },
  cucumber: {
    seedling: 'round',
    grow: (p, size, bears) => {
      const tall = [0, 11, 19, 25][size]!
      // The frame of two posts and a crossbar is drawn whole at each size, behind the leaves.
      p.pole(-10, 0, -9, 28).pole(10, 0, 9, 28).pole(-12, 24, 12, 25)
      for (const [x, up, tone] of spots(
        '-3,1,2 8,0.94,2 -9,0.8,3 3,0.72,3 9,0.55,2 -4,0.5,3 -9.5,0.26,3 3,0.24,2',
      ))
        if (up * tall > 3) {
          const r = 2.4 + size * 0.45
          p.leaf(x, up * tall + 2, x - r - 1, up * tall + 1, r, 'leaf', tone)
            .leaf(x, up * tall + 2, x + r + 1, up * tall + 1, r, 'leaf', tone)
            .leaf(x, up * tall + 3.4, x, up * tall - r, r * 1.7, 'leaf', tone + 1)
        }
      if (bears === 'flowers')
        p.ball(-6, 16, 2.2, 2, 'gold', 3).ball(6, 11, 2.2, 2, 'gold', 3).ball(0, 6, 2.2, 2, 'gold', 3)
      if (bears === 'fruit')
        for (const [x, up] of spots('-6,16 6,18 0,11'))
          p.stalk('bamboo', 4, 1.8, [x, up], [x, up - 8, 1.5])
            .dots('gold', 3, [x, up + 2], [x - 1, up + 2])
            .dots('sprout', 5, [x - 1, up - 1], [x - 1, up - 2], [x - 1, up - 4], [x - 1, up - 6])
    },
  },
  eggplant: {
    seedling: 'pair',
    grow: (p, size, bears) => {
      const tall = [0, 9, 15, 20][size]!
      p.stalk('plum', 2, 1, [0, 0], [0, tall * 0.8])
        .stalk('plum', 2, 0.8, [0, 3], [-7, tall * 0.6])
        .stalk('plum', 2, 0.8, [0, 3], [7, tall * 0.6])
      // The fan starts at 0.45 of the height and not at the ground, so the stems stay visible
      // beneath it.
      fan(
        p,
        tall * 0.45,
        tall * 0.62,
        4 + size * 1.2,
        'tea',
        spots('0,1,2 -1.1,1,3 1.1,1,2 -2.4,1.1,3 2.4,1.1,2 -0.4,0.6,4'),
      )
      if (bears === 'flowers')
        for (const [x, up] of spots('-6,8 5,12 7,6'))
          p.ball(x, up, 2.1, 2, 'plum', 4).dots('straw', 4, [x, up])
      // Each fruit hangs 7 down from its spot. The lowest spot is 7.5, which ends at 0.5, so lower
      // spots would push the fruit into the ground.
      if (bears === 'fruit')
        for (const [x, up] of spots('-7,10 7,10 0,7.5'))
          p.stalk('plum', 1, 1.9, [x, up], [x, up - 4, 2.7], [x, up - 7, 2.5])
            .dots('plum', 3, [x - 1, up - 3], [x - 1, up - 4], [x - 2, up - 5])
            .dots('bamboo', 4, [x - 1, up + 1], [x, up + 2], [x + 1, up + 1], [x, up + 1])
    },
  },
  cowpea: {
    seedling: 'pair',
    grow: (p, size, bears) => {
      climber(p, size, 6, 4.4, 'tea')
      if (bears === 'flowers')
        p.ball(-5, 12, 1.9, 1.7, 'plum', 4).ball(5, 16, 1.9, 1.7, 'plum', 4).ball(2, 7, 1.9, 1.7, 'plum', 4)
      // The third number is the pod's length, chosen along with the height so that the tips end
      // between 2 and 4 above the ground: 18 - 15 is 3, 13 - 11 is 2. The point at 0.6 of the
      // length is moved outward by 8 percent, which gives the pod a slight bow.
      if (bears === 'fruit')
        for (const [x, up, l] of spots('-8,18,15 -5.5,16,12 8,19,15 5.5,14,11 0,13,11'))
          p.stalk('sprout', 4, 0.95, [x, up], [x * 1.08, up - l * 0.6], [x, up - l])
    },
  },
  watermelon: {
    seedling: 'round',
    grow: (p, size, bears) => {
      const far = [0, 7, 9.5, 10.5][size]!,
        r = 2.2 + size * 0.5
      p.stalk('bamboo', 3, 0.6, [0, 1], [-far, 3], [-far, far * 0.7]).stalk(
        'bamboo',
        3,
        0.6,
        [0, 1],
        [far, 3],
        [far, far * 0.8],
      )
      // Spots are shares of far, raised by 2 to keep the lowest leaves off the soil.
      for (const [x, up, tone] of spots(
        '-0.45,1,2 0.5,1.1,2 -1,0.5,3 1,0.55,2 0,0.6,3 -0.6,0.12,3 0.6,0.1,3',
      )) {
        const [a, b] = [x * far, up * far + 2]
        // deeply cut leaves: five fingers
        p.leaf(a, b, a - r * 1.3, b - 0.5, r * 0.8, 'tea', tone)
          .leaf(a, b, a + r * 1.3, b - 0.5, r * 0.8, 'tea', tone)
          .leaf(a, b, a - r * 0.8, b + r, r * 0.8, 'tea', tone + 1)
          .leaf(a, b, a + r * 0.8, b + r, r * 0.8, 'tea', tone)
          .leaf(a, b - 1, a, b + r * 1.3, r * 0.8, 'tea', tone + 1)
      }
      if (bears === 'flowers') p.ball(-6, 5, 2.1, 2, 'gold', 3).ball(5, 10, 2.1, 2, 'gold', 3)
      if (bears === 'fruit') {
        p.ball(0, 7.4, 10, 8, 'sprout', 3)
        // dark bands from top to bottom, wavy, closer together toward the sides
        for (const [x, dark] of spots('-7.4,2 -3.2,2 2,1 6.4,1'))
          for (let up = 1; up <= 13; up++) {
            // The root is the half width of an ellipse around height 7, so the bands bend with the
            // fruit. At height 1 it is 0.7 and the band at -7.4 moves in to -5.2. Heights with up
            // % 4 of 2 or 3 shift one step right, which makes the wave.
            const at = x * Math.sqrt(Math.max(0, 1 - ((up - 7) / 8.4) ** 2)) + (up % 4 < 2 ? 0 : 1)
            // Where up % 4 is 1 the second dot lies beside the first and widens the band;
            // elsewhere both fall on the same place.
            p.dots('osm', dark, [at, up], [at + (up % 4 === 1 ? 1 : 0), up])
          }
        p.stalk('bamboo', 4, 0.6, [0, 14], [2, 16], [5, 15])
      }
    },
  },
  millet: {
    seedling: 'blade',
    grow: (p, size, bears) => {
      const tall = [0, 12, 19, 23][size]!
      blades(p, tall, bears === 'fruit' ? 'bamboo' : 'leaf', 3, 1.4)
      const ears: RampName = bears === 'fruit' ? 'gold' : 'sprout'
      if (bears !== 'nothing')
        for (const [x, up, dir] of spots('-5,24,-1 5,25,1 0,28,-1 8,19,1 -8,18,-1')) {
          // The spots give the ripe height. At size 2 the ears sit 6 lower, so that 28 becomes 22
          // beside blades of 19.
          const top = size === 3 ? up : up - 6
          p.stalk('straw', 3, 0.6, [x * 0.5, 6], [x, top])
          // Ripe ears bend over sideways and hang 6 below the stalk's top, while young ones stand
          // upright.
          if (bears === 'fruit')
            p.stalk(ears, 2, 1.9, [x, top], [x + dir * 3, top - 1, 2], [x + dir * 4.5, top - 6, 1.2])
          else p.stalk(ears, 3, 1.3, [x, top - 2], [x + dir, top + 2])
        }
    },
  },
  napa: {
    seedling: 'pair',
    grow: (p, size, bears) => {
      const l = [0, 8, 12, 15][size]!,
        w = 4 + size * 1.5
      // The open outer leaves come first in both cases, so the head or the inner leaves lie in
      // front of them.
      fan(p, 0, l, w, 'leaf', spots('-1,1,2 1.1,1,2 0,1.1,3 -2.1,1,3 2.2,1,2'))
      if (bears === 'fruit') {
        // the closed head, its leaves folded over each other
        p.ball(0.5, 10, 7, 10, 'sprout', 4)
          .ball(-2.6, 8, 4.4, 8.4, 'sprout', 4)
          .ball(3.8, 7, 3.8, 7.6, 'sprout', 3)
          .stalk('cream', 4, 1.6, [-2.4, 0], [-2.6, 8, 0.5])
          .stalk('cream', 3, 1.3, [3.8, 0], [3.8, 7, 0.5])
      } else fan(p, 0, l * 0.75, w * 0.9, 'sprout', spots('-0.9,1,3 0.9,1,3 0,0.9,4'))
    },
  },
  pumpkin: {
    seedling: 'round',
    grow: (p, size, bears) => {
      const far = [0, 6, 8, 9][size]!
      // The leaf is a ball with a leaf to either side, which makes it broad; its stem stops 2
      // short of the centre and disappears behind it.
      for (const [x, up, tone] of spots('-0.4,1.1,2 0.5,1.2,2 -1,0.5,3 1,0.55,2 0,0.45,3')) {
        const [a, b] = [x * far, up * far + 2]
        p.stalk('bamboo', 3, 0.7, [a * 0.4, 0], [a, b - 2])
        p.ball(a, b, 2.6 + size * 0.9, 1.9 + size * 0.7, 'leaf', tone + 1).leaf(
          a,
          b,
          a - 3 - size,
          b + 1,
          3.4,
          'leaf',
          tone + 1,
        )
        p.leaf(a, b, a + 3 + size, b + 1, 3.4, 'leaf', tone)
      }
      if (bears === 'flowers')
        p.ball(-5, 6, 2.9, 2.6, 'gold', 3)
          .ball(6, 12, 2.7, 2.4, 'gold', 3)
          .dots('orange', 3, [-5, 6], [6, 12])
      // Three overlapping balls make a single fruit. The middle one comes last, and the overlaps
      // read as ribs.
      if (bears === 'fruit')
        p.ball(-5.4, 5.4, 5, 5.6, 'orange', 3)
          .ball(5.4, 5.4, 5, 5.6, 'orange', 2)
          .ball(0, 5.6, 4.4, 6.2, 'orange', 3)
          .stalk('bamboo', 3, 1.1, [0, 11], [1.5, 14])
    },
  },
  taro: {
    seedling: 'round',
    grow: (p, size, bears) => {
      const w = [0, 4, 5.4, 6.6][size]!
      // The inner arrays hold a leaf's height by size, and 0 means that it has not grown yet. That
      // gives two leaves at size 1, three at size 2 and four at size 3.
      for (const [x, up, tone] of [
        [1.5, [0, 0, 19, 26][size]!, 3],
        [-8, [0, 10, 15, 19][size]!, 4],
        [8, [0, 7, 11, 15][size]!, 3],
        [-2, [0, 0, 0, 10][size]!, 4],
      ] as const) {
        if (!up) continue
        // The leaves also move apart with size: the factor is 0.7 at size 1 and 1 at size 3, so
        // the leaf at -8 starts out at -5.6.
        const a = x * (0.55 + size * 0.15)
        p.stalk('plum', 3, 0.9, [a * 0.2, 0], [a * 0.7, up * 0.7], [a, up + w * 0.4]).heart(
          a,
          up,
          w,
          'tea',
          tone,
        )
      }
      if (bears === 'fruit')
        p.ball(-4.5, 2.4, 3.8, 3.4, 'wood', 4)
          .ball(4.5, 2, 3.4, 3, 'wood', 4)
          .dots('blossom', 3, [-5, 5], [4, 4])
    },
  },
  buckwheat: {
    seedling: 'pair',
    grow: (p, size, bears) => {
      const tall = [0, 10, 17, 23][size]!
      // Stems and blossoms read the same list, so each blossom stays on its stem when a spot is
      // changed.
      const heads = spots('-7,0.8 7,0.78 -2.5,1 3.5,0.95 0,0.66')
      for (const [x, up] of heads) p.stalk('red', 2, 0.5, [x * 0.55, 0], [x, up * tall])
      for (const [x, up, side, tone] of spots(
        '-4,0.5,-1,3 4,0.52,1,2 -1,0.3,-1,4 2,0.3,1,3 -2,0.75,-1,3 3,0.72,1,3',
      ))
        p.leaf(x, up * tall, x + side * (3 + size), up * tall + 1.5, 2.6 + size * 0.7, 'leaf', tone)
      if (bears !== 'nothing')
        for (const [x, up] of heads) {
          // The marks are rounded first and shifted by whole steps afterwards, so their pattern
          // stays the same on every head. Math.round takes halves upward, so -2.5 becomes -2 and
          // 3.5 becomes 4.
          const y = up * tall + 1
          if (bears === 'flowers')
            p.ball(x, y, 3, 2.3, 'rice', 4).dots(
              'blossom',
              3,
              [Math.round(x), Math.round(y) - 1],
              [Math.round(x) - 2, Math.round(y)],
            )
          else
            p.ball(x, y, 3.2, 2.6, 'rice', 4)
              .dots(
                'bark',
                0,
                [Math.round(x) - 1, Math.round(y)],
                [Math.round(x) + 1, Math.round(y) - 1],
                [Math.round(x) + 1, Math.round(y) + 1],
              )
              .dots('red', 2, [Math.round(x) - 2, Math.round(y) - 1], [Math.round(x), Math.round(y) + 1])
        }
    },
  },
  wheat: {
    seedling: 'blade',
    grow: (p, size, bears) => {
      const ripe = bears === 'fruit',
        tall = [0, 9, 18, 20][size]!
      blades(p, tall, ripe ? 'straw' : 'leaf', 3, 0.8)
      if (bears !== 'nothing')
        for (const [x, lean, up] of spots('-8,-2,20 8,2,20 -4,-1,24 4.5,1,24 0,0,21')) {
          // The spots give the ripe height, and young ears start 5 lower. A ripe ear at -8 with
          // lean -2 runs from (-8, 20) to (-10, 26), its bristle goes on to (-11.2, 29), and the
          // two darker marks sit at heights 22 and 24.
          const y = ripe ? up : up - 5,
            ramp: RampName = ripe ? 'gold' : 'sprout'
          p.stalk(ramp, 2, 0.6, [x * 0.7, 2], [x, y])
          p.stalk(ramp, 4, 1.6, [x, y], [x + lean, y + 6, 1]).dots(
            ramp,
            2,
            [Math.round(x + lean * 0.3), y + 2],
            [Math.round(x + lean * 0.7), y + 4],
          )
          p.stalk(ramp, 4, 0.4, [x + lean, y + 6], [x + lean * 1.6, y + 9])
        }
    },
  },
  rapeseed: {
    seedling: 'pair',
    grow: (p, size, bears) => {
      const tall = [0, 8, 16, 25][size]!
      const heads = spots('-8,0.76 8,0.74 -4,0.95 4.5,0.93 0,0.8')
      // Size 1 is only a rosette on the ground. Once the stems are up, the fan below drops its
      // first two, nearly upright leaves, which would stand among them.
      if (size > 1) for (const [x, up] of heads) p.stalk('bamboo', 4, 0.7, [x * 0.3, 0], [x, up * tall])
      fan(p, 1, 6 + size * 1.6, 3.6 + size * 0.6, 'tea', ROSETTE.slice(size > 1 ? 2 : 0))
      // The 'flowers' stage only shows small green heads; the gold comes with 'fruit', so here
      // 'fruit' does not mean pods.
      if (bears === 'flowers') for (const [x, up] of heads) p.ball(x, up * tall + 1, 2, 1.8, 'sprout', 4)
      if (bears === 'fruit')
        for (const [x, up] of heads) {
          const y = Math.round(up * tall)
          p.ball(x, y + 1, 3.6, 3, 'gold', 3).dots(
            'gold',
            5,
            [Math.round(x) - 2, y + 3],
            [Math.round(x), y + 1],
          )
          p.dots('gold', 1, [Math.round(x) + 1, y], [Math.round(x) - 1, y], [Math.round(x) + 2, y + 2])
        }
    },
  },
  spinach: {
    seedling: 'pair',
    grow: (p, size, bears) => {
      fan(
        p,
        1,
        [0, 8, 11, 14][size]!,
        3.4 + size * 0.9,
        'osm',
        spots('-0.7,1,2 0.8,1,2 0,1.05,3 -2,1,3 2.1,1,2 -2.9,0.85,3 2.9,0.85,2 -1.2,0.7,4 1.2,0.66,3'),
      )
      // The short stems at the foot are the only part that bears changes: they turn from 'bamboo'
      // to 'berry' when ripe.
      for (const x of [-3, 0, 3])
        p.stalk(bears === 'fruit' ? 'berry' : 'bamboo', 4, 0.7, [x * 0.3, 0], [x, 2 + size])
    },
  },
  rice: {
    seedling: 'blade',
    grow: (p, size, bears) => {
      const ripe = bears === 'fruit',
        tall = [0, 12, 19, 22][size]!
      blades(p, tall, ripe ? 'bamboo' : 'sprout', ripe ? 4 : 2, 1.5)
      if (bears !== 'nothing')
        for (const [x, up, dir] of spots('-3,25,-1 4,25,1 -7,20,-1 8,19,1 0,21,1')) {
          // With up 25 and dir -1 the ripe panicle leaves the stalk at (-3, 25), bows through
          // (-8.5, 21) and ends at (-9, 17). Its marks at (-8, 22) and (-9, 19) follow that arc,
          // so change both together.
          const y = ripe ? up : up - 5,
            ramp: RampName = ripe ? 'gold' : 'sprout'
          p.stalk('bamboo', 4, 0.5, [x * 0.5, 4], [x, y])
          // a heavy panicle bows in an arc
          p.stalk(
            ramp,
            4,
            1.1,
            [x, y],
            [x + dir * 3.5, y],
            [x + dir * 5.5, y - 4, 1.5],
            [x + dir * 6, y - 8, 0.8],
          )
          p.dots(ramp, 2, [Math.round(x + dir * 5), y - 3], [Math.round(x + dir * 6), y - 6])
        }
    },
  },
  baiyu: {
    seedling: 'pair',
    grow: (p, size, bears) => {
      const ripe = bears === 'fruit'
      // upright leaves, cut like feathers; the white root pushes itself out of the earth
      const [foot, tall] = [ripe ? 7 : 0, [0, 9, 15, 15][size]!]
      for (const [side, share, tone] of spots('-1,0.7,2 1,0.66,2 -0.5,1,3 0.55,0.95,2 0,0.85,4')) {
        // Sideways grows with the square of k and height in a straight line, so a leaf leaves the
        // foot upright and bends outward later. A ripe outer leaf with share 0.7 passes (-2.8,
        // 12.25) at k 0.5 and ends at (-11.25, 17.5).
        const at = (k: number) => [side * tall * k * k * 0.75, foot + tall * share * k] as const
        p.stalk('sprout', 4, 0.5, at(0), at(0.5), at(1))
        for (const k of [0.55, 0.8])
          for (const way of [-1, 1]) {
            const [x, up] = at(k)
            p.leaf(x, up, x + way * (1.6 + size * 0.5), up + 1.6, 1.8, 'leaf', tone + (way < 0 ? 1 : 0))
          }
        // k may go past 1: the end leaf continues the curve beyond the tip of the rib.
        p.leaf(...at(0.75), ...at(1.15), 3, 'leaf', tone + 1)
      }
      if (ripe) p.ball(0, 4, 4.6, 5.8, 'rice', 3).ball(0, 8.4, 3, 1.4, 'sprout', 4)
    },
  },
  zijie: {
    seedling: 'round',
    grow: (p, size, bears) => {
      const l = [0, 9, 13, 17][size]!
      for (const [turn, share, tone] of spots(
        '-0.5,1,1 0.6,1,1 -1.7,0.95,2 1.8,0.92,1 0,0.8,2 -2.6,0.8,2 2.7,0.78,1 -1,0.6,3 1.1,0.58,2',
      )) {
        const a = (turn * Math.PI) / 6,
          at = (k: number) => [Math.sin(a) * l * share * k, Math.cos(a) * l * share * k] as const
        p.leaf(...at(0.2), ...at(1), 3.6 + size * 1.4, 'plum', tone)
        // The rib is drawn after its leaf and stays within it, from 0.1 to 0.75 of the ray. Its
        // colour is all that ripeness changes.
        p.stalk(bears === 'fruit' ? 'blossom' : 'sprout', 3, 0.5, at(0.1), at(0.75))
      }
    },
  },
  jingua: {
    seedling: 'round',
    grow: (p, size, bears) => {
      const far = [0, 7, 9, 10][size]!
      for (const [x, up, tone] of spots('-0.5,1.1,2 0.6,1.15,2 -1,0.5,3 1,0.55,2 0,0.8,3')) {
        const [a, b] = [x * far, up * far + 2]
        p.stalk('bamboo', 3, 0.7, [a * 0.4, 0], [a, b - 2]).heart(a, b, 3 + size * 1.1, 'leaf', tone + 1)
      }
      if (bears === 'flowers') p.ball(-6, 6, 2.6, 2.3, 'gold', 4).ball(5, 11, 2.4, 2.2, 'gold', 4)
      if (bears === 'fruit') {
        p.ball(0, 6.4, 8.4, 6.8, 'gold', 2)
        // The ribs follow an ellipse around height 6.4: the outer ones stand at 4.6 in the middle
        // and move in to about 3.6 at height 2, while the one at 0 stays straight.
        for (const x of [-4.6, 0, 4.6])
          for (let up = 2; up <= 11; up++)
            p.dots('gold', 4, [x * Math.sqrt(Math.max(0, 1 - ((up - 6.4) / 7) ** 2)), up])
        p.stalk('bamboo', 3, 0.7, [0, 12], [2, 14.5], [5, 14])
      }
    },
  },
}

/** The sheet of all crops: a row each, columns sown, young, half grown, ripe, resting, dead. */
function cropSheet(rows: Record<string, { row: number; dormant?: boolean }>): Picture {
  // The height follows the highest row number and not the count of crops, so a gap in the
  // numbering leaves an empty strip and no crop is cut off. Two crops with the same row would be
  // painted into the same cells.
  const [w, h] = CELL,
    out = new Picture(6 * w, (1 + Math.max(...Object.values(rows).map(({ row }) => row))) * h)
  for (const [id, { row, dormant }] of Object.entries(rows)) {
    const crop = CROPS[id]
    if (!crop) throw new Error(`No picture of the crop ${id}`)
    // Every cell gets its own Plant, so nothing carries over from one stage to the next.
    const cell = (column: number, paint: (p: Plant) => void, dead = false) => {
      const p = new Plant(dead)
      paint(p)
      out.blit(p.paint(), column * w, row * h)
    }
    cell(0, seedlings[crop.seedling])
    cell(1, (p) => crop.grow(p, 1, 'nothing'))
    cell(2, (p) => crop.grow(p, 2, 'flowers'))
    cell(3, (p) => crop.grow(p, 3, 'fruit'))
    // A dormant crop rests as a small plant of size 1, others at full size without their fruit.
    cell(4, (p) => crop.grow(p, dormant ? 1 : 3, 'nothing'))
    cell(5, (p) => crop.grow(p, 2, 'nothing'), true)
  }
  return out
}

/**
 * The path names the file and the picture is made inside the function, so painting waits until the
 * job calls it.
 */
export default job('crops', () => ({ 'tiles/nature/crops.webp': cropSheet(tables.crops) }))
