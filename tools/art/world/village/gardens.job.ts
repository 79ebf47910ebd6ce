/** Ponds, herbs and flowers of the village, and what lies among them. */
import { job, spriteOutputs } from '../../kit/job'
import { board, boards, disc } from '../../kit/joinery'
import { leaf, tuftFoot } from '../../kit/leaves'
import { jar, logEnd, pole } from '../../kit/vessels'
import { hash, noise, rng } from '../../kit/noise'
import type { RampName } from '../../kit/palette'
import { Picture, stamp, tone, pic } from '../../kit/picture'

/**
 * Rows grow downward, so negative angles point up the picture and -PI / 2 is straight up; the
 * literal leaf fans write it as roughly -1.57.
 */
const UP = -Math.PI / 2

/** Herbs in a wooden frame: picked (0), young (0.5), or full grown and in flower (1). */
export const herbbed = (grown: number) =>
  pic(64, 30, (p) => {
    // Painting order makes the depth: the front boards go down first, the soil fills rows 8 to 18
    // behind their lip, and the back rail then covers rows 6 to 8, overlapping the first row of
    // soil.
    boards(p, 1, 20, 62, 9, 'wood', 3.2, 16, 3)
    board(p, 1, 19, 62, 2, 'wood', 4.8, 2)
    for (let y = 8; y < 19; y++)
      for (let x = 2; x < 62; x++) p.put(x, y, tone('soil', 2.2 + (noise(x, y, 4, 6) - 0.5) * 1.6))
    board(p, 1, 6, 62, 3, 'wood', 3.6, 4)
    for (let k = 0; k < 6; k++) {
      const x = 7 + k * 10
      // Angle, full length and shade of a leaf. The length scales from a stub of 2: a 7 long leaf
      // is 2 at grown 0, 4.5 at 0.5 and 7 at 1. The width does not scale but switches, and 0.5
      // itself already takes the wide 1.5.
      for (const [a, len, s] of [
        [-2.6, 7, 3],
        [-0.5, 7, 2.2],
        [-2, 9, 3.4],
        [-1.1, 9, 2.8],
        [-1.55, 8, 3.8],
      ] as const)
        leaf(p, {
          x,
          y: 17,
          len: 2 + (len - 2) * grown,
          angle: a,
          half: grown < 0.5 ? 0.6 : 1.5,
          ramp: k & 1 ? 'osm' : 'tea',
          s,
          droop: 0.2,
        })
      // Flowers need grown to be exactly 1, so 0.9 gives none, and they sit on the odd plants. The
      // offset -2 lands on row 6, while 1 and 3 land on row 8, which keeps the blossoms from
      // standing in a line.
      if (k & 1 && grown === 1)
        for (const d of [-2, 1, 3])
          stamp(p, x + d, 6 + ((d + 2) & 1) * 2, '5/4/3', {
            5: tone('plum', 5),
            4: tone('plum', 4),
            3: tone('plum', 3),
          })
    }
  })

/**
 * The keys become sprite names in the job below. The satisfies clause checks that the painters
 * return a Picture without widening the set of keys.
 */
const gardens = {
  lotuspond: () =>
    pic(112, 72, (p) => {
      // Squared distance from the centre (56, 36) in an ellipse of radii 54 - s and 33 - s, with
      // noise added to make the shore uneven. Without the noise it is 0 in the middle and 1 on the
      // edge; a larger s pulls that edge inward.
      const inside = (x: number, y: number, s: number) =>
        ((x - 56) / (54 - s)) ** 2 + ((y - 36) / (33 - s)) ** 2 + (noise(x, y, 17, 3) - 0.5) * 0.14
      for (let y = 0; y < 72; y++)
        for (let x = 0; x < 112; x++) {
          if (inside(x, y, 0) > 0.93) continue
          const d = inside(x, y, 7)
          if (d > 0.96) continue
          // The band where d is over 0.86 is the rim of the water, dark in the upper half and
          // light in the lower. Before noise, (56, 11) and (56, 61) both give d = 0.92, yet the
          // first gets shade 0.6 and the second 3.2. Inside the rim, the rows above 22 stay darker
          // than the rest.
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
      // The ring of stones comes after the water because it has to cover the uneven edge left by
      // the loop above. The step varies with the hash, so the stones are not evenly spaced.
      for (let a = 0; a < 6.28; a += 0.21 + hash(a * 50, 2) * 0.05) {
        // field stones all around
        const x = 56 + Math.cos(a) * 49.5,
          y = 36 + Math.sin(a) * 29.5,
          r = 4.4 + hash(a * 40, 1) * 2
        // A dark copy 1.6 lower goes first; the lit stone then covers all but a sliver, which
        // reads as its shadow. The lily pads below use the same pair of discs.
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
        // The slit that returns -1 starts just right of the centre and runs to the right edge,
        // following v = 0.2 * u. Elsewhere the angle times 2.6 splits the pad into about 16
        // sectors, and alternate ones are 0.5 lighter.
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
        // Characters of a stamp are keys into the map after it, not shades: here 4 stands for
        // blossom 3 and 3 for blossom 2.
        stamp(p, x, y, '....6/..5.6.5/.45.6.54/4456.6544/.4556554/..33333', {
          6: tone('blossom', 6),
          5: tone('blossom', 5),
          4: tone('blossom', 3),
          3: tone('blossom', 2),
        })
      }
    }),
  v_herbbed: () => herbbed(1),
  v_herbspot: () =>
    pic(24, 22, (p) => {
      tuftFoot(p, 12, 20, 6, 'leaf', 3)
      // The steeply slanted outer leaves come first and the upright one last, so that the middle
      // leaf lies on top where they share a root.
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
        // The stem leans from the flower towards the root as k grows and stops at row 13. For the
        // flower at (7, 3) it starts in column 9 on row 5 and ends in column 11 on row 13. The
        // flower is stamped afterwards and covers the top of the stem.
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
      leaf(p, { x: 8, y: 5, len: 7, angle: -0.25, half: 1.6, ramp: 'straw', s: 4, droop: 0 })
      leaf(p, { x: 8, y: 5, len: 7, angle: Math.PI - 0.15, half: 1.6, ramp: 'straw', s: 4.4, droop: 0 })
      // Body and wings all start from (8, 5), so the red block has to come last to hide the joint.
      p.rect(7, 4, 3, 2, tone('red', 3))
    }),
  q_cloth: () =>
    pic(24, 14, (p) => {
      for (let x = 1; x < 23; x++) {
        // Top and bottom edges follow sines of different pace, so the cloth seems to hang loosely.
        // The top lies between rows 2 and 4 and the bottom limit between 10 and 12, so no column
        // comes out empty.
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
      // The beam climbs to the right by round(i * 0.1), three pixels over its 30 columns. The sawn
      // end goes on afterwards, over the unraised left end.
      logEnd(p, 6, 10, 4.5)
      for (const [x, y, a] of [
        [27, 5, -1],
        [20, 7, -2.2],
      ] as const)
        leaf(p, { x, y, len: 7, angle: a, half: 1.6, ramp: 'leaf', s: 3.4 })
    }),
  blk: () => new Picture(1, 1),
} satisfies Record<string, () => Picture>

/** A glazed pot of flowers. */
const flowerPot = (kind: 'red' | 'pink' | 'green') =>
  pic(
    22,
    32,
    (p) => {
      // This is the colour of the pot, not of the bloom: red flowers stand in a blue pot, pink
      // ones in orange and the orchid in cream.
      const glaze: RampName = { red: 'blue', pink: 'orange', green: 'cream' }[kind] as RampName
      jar(p, 11, 20, 8.5, 10, glaze, kind === 'pink' ? 1.9 : 3)
      disc(p, 11, 20, 8.6, 3, glaze, (u) => (kind === 'pink' ? 3.4 : 4.4) - u * 0.5)
      // Soil smaller than the disc beneath it leaves a ring of glaze showing as the lip of the
      // pot.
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
        // The orchid is complete here; without the return it would also get the bushy leaves and
        // round blossoms below.
        return
      }
      // Nine leaves fan out about 1.08 radians to either side of straight up, from three root
      // columns at 8, 11 and 14. The shade falls by 0.1 per leaf from left to right, and odd
      // leaves are lifted by 1.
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
const fieldCrop = (kind: 'radish' | 'bokchoy' | 'scallion' | 'strawberry') =>
  pic(
    28,
    30,
    (p) => {
      // The generator is seeded from the length of the name, 8 for scallion, and only the scallion
      // branch draws from it. Length and angle are drawn in turn, so an extra draw would change
      // the leaves that follow.
      const x = 14,
        R = rng(kind.length)
      disc(p, x, 26, 11, 3.4, 'soil', (u, v) => (v < 0 ? 3.6 : 2) - u * 0.5)
      if (kind === 'radish') {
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
          // The five leaves meet at row 25, just below the stalks stamped on rows 18 to 24, which
          // therefore have to be painted after them.
          leaf(p, { x, y: 25, len, angle: a, half: 3.6, belly: 0.72, ramp: 'osm', s: s + 0.4, droop: 0.08 })
        }
        // thick white stalks close round the heart
        stamp(p, x - 6, 18, '...5.55.4/..55.554.4/.455.5544.3/.4554554433/.3455554433/..34555433/...34443', {
          5: tone('rice', 5),
          4: tone('rice', 4),
          3: tone('rice', 2),
        })
      } else if (kind === 'scallion') {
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
        // Adding 4 keeps the remainder from going negative for the left columns, so the white
        // stems repeat the shades 4, 3, 5.
        for (let k = -3; k < 4; k++) p.rect(x + k, 22, 1, 4, tone('rice', 5 - ((k + 4) % 3)))
      } else {
        // The last branch takes whatever the tests above did not match, so a kind added to the
        // union draws strawberries until it has a branch of its own.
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

/**
 * The painters run inside this callback. The kinds are listed again here, so one added to a union
 * above gets no sprite until its name is in the array too. On equal keys the later spread would
 * replace the earlier picture.
 */
export default job('gardens', () =>
  spriteOutputs('tiles/village', {
    ...Object.fromEntries(Object.entries(gardens).map(([key, paint]) => [key, paint()])),
    ...Object.fromEntries(
      (['red', 'pink', 'green'] as const).map((kind) => [`pot_${kind}`, flowerPot(kind)]),
    ),
    ...Object.fromEntries(
      (['radish', 'bokchoy', 'scallion', 'strawberry'] as const).map((kind) => [
        `v_crop_${kind}`,
        fieldCrop(kind),
      ]),
    ),
  }),
)
