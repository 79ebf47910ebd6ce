/** Ornaments of the yard. `_v`: laid crosswise, seen end on. */
import { job, spriteOutputs } from '../../kit/job'
import { board, disc, drum, growth } from '../../kit/joinery'
import { bark, crown } from '../../kit/foliage'
import { hash, noise } from '../../kit/noise'
import { lotus } from '../../kit/leaves'
import { Picture, pic, stamp, tone } from '../../kit/picture'
import { frames } from '../../kit/sheet'
import { Solid } from '../../kit/solid'
import { basket, jar, pole } from '../../kit/vessels'
import { bundle, chillies, driedFish, rackAcross, rackAlong } from '../yard/racks'

/** A drum of stone with two rows of studs. */
const stool = (p: Picture, cx: number, y: number) => {
  // The sine swells at half height, which lights the belly of the drum by up to 0.7; the lowest
  // part is darkened where it meets the ground.
  drum(p, cx, y, 7, 3, 10, 'stone', (u, v) => 3.3 - u * 1.2 + Math.sin(v * 3.1) * 0.7 - (v > 0.85 ? 1.5 : 0))
  // The studs follow the curved front: at x = -5 the drop is 2 px, at x = 1 it is 3. x stays
  // inside the radius of 7, so the root never gets a negative number.
  for (const v of [2, 7])
    for (let x = -5; x < 6; x += 3)
      p.put(cx + x, y + v + Math.round(Math.sqrt(1 - (x / 7) ** 2) * 3), tone('stone', 1))
  disc(p, cx, y, 7, 3.2, 'stone', (u, v) => 5.2 - u * 0.6 - v * 0.3)
}
const chessTable = (p: Picture, cx: number, y: number, r: number) => {
  // Leg and foot have a fixed size and only the slab follows r. The parts are drawn from the
  // ground up, since the slab has to hide the top of the leg.
  drum(p, cx, y + 7, 6, 2.6, 17, 'stone', (u, v) => 2.6 - u - (v > 0.8 ? 0.8 : 0))
  disc(p, cx, y + 26, 9, 3.4, 'stone', (u) => 2.6 - u)
  drum(p, cx, y, r, r * 0.5, 4, 'stone', (u) => 2.6 - u * 0.9)
  disc(
    p,
    cx,
    y,
    r,
    r * 0.5,
    'stone',
    (u, v) => 5 - u * 0.6 - v * 0.3 - (noise(u * 20, v * 12, 4, 3) > 0.7 ? 0.5 : 0),
  )
  // Lines fall on every third column and every odd row. The row test is `!== 0` because the
  // remainder of a negative odd number is -1 in JavaScript, and a test for 1 would lose the lines
  // in the upper half.
  for (let j = -5; j <= 5; j++)
    for (let i = -9; i <= 9; i++)
      p.put(cx + i, y + j, i % 3 === 0 || j % 2 !== 0 ? tone('wood', 5) : tone('wood', 4))
  // Columns are multiples of 3 and rows are odd, so each piece starts on a crossing. Keep to that
  // when adding one.
  for (const [i, j, c] of [
    [-6, -3, 0],
    [-3, 1, 1],
    [0, -1, 0],
    [3, 3, 1],
    [3, -3, 1],
    [6, 1, 0],
    [-6, 3, 0],
  ] as const)
    p.rect(cx + i, y + j, 2, 2, c ? tone('rice', 5) : tone('ink', 0))
}
const stoneTable = () =>
  pic(64, 48, (p) => {
    stool(p, 9, 31)
    stool(p, 55, 31)
    chessTable(p, 32, 15, 19)
  })
const stoneTableAlong = () =>
  pic(32, 70, (p) => {
    stool(p, 16, 5)
    chessTable(p, 16, 29, 15)
    // The near stool comes last because it overlaps the foot of the table, whose centre lies at y
    // = 55 as well.
    stool(p, 16, 55)
  })

/** A flat pot on a little stand; what grows in it stands at `y`. */
const dishPot = (
  p: Picture,
  cx: number,
  y: number,
  r: number,
  h: number,
  glaze: 'blue' | 'earth' | 'red' | 'leaf',
  feet = true,
) => {
  if (feet) {
    // The offsets are the left edges of feet 3 px wide. For r = 12 they are -10 and 7, so the feet
    // cover -10 to -8 and 7 to 9 and stand evenly under the pot.
    for (const d of [-r + 2, r - 5]) board(p, cx + d, y + h + 1, 3, 5, 'wood', 2, d)
    board(p, cx - r + 1, y + h + 1, r * 2 - 2, 3, 'wood', 3.2, 3)
  }
  // The lip is 0.8 lighter and the bottom 0.8 darker than the wall between. The two discs after it
  // close the top: first the rim, then the soil set in by 1.8 px.
  drum(p, cx, y, r, r * 0.3, h, glaze, (u, v) => 3 - u - (v < 0.22 ? -0.8 : v > 0.8 ? 0.8 : 0))
  disc(p, cx, y, r, r * 0.34, glaze, (u) => 4.3 - u * 0.6)
  disc(p, cx, y + 0.4, r - 1.8, r * 0.24, 'soil', () => 1.6)
}
/** A pine that wind and scissors have bent, its needles in flat clouds. */
const bonsai = () => {
  const p = pic(32, 44, (p) => dishPot(p, 16, 29, 12, 7, 'blue'))
  const trunk = new Solid(32, 44)
  const look = bark(3)
  // Each limb starts at the point and with the thickness where the last one ended, so the bends of
  // the trunk show no step. The first point lies just inside the soil of the pot.
  trunk.limb([16, 30, 0], [12, 24, 1], 2.8, 2.2, look).limb([12, 24, 1], [18, 16, 1], 2.2, 1.6, look)
  trunk
    .limb([18, 16, 1], [14, 8, 0], 1.6, 1, look)
    .limb([16, 20, 1], [25, 17, 0], 1.2, 0.8, look)
    .limb([13, 23, 1], [6, 19, 0], 1.2, 0.8, look)
  p.blit(trunk.render(), 0, 0)
  // The clouds sit on the ends of the three upper limbs. Each has its own layer and outline, so
  // they stay apart where they come close to one another.
  for (const [k, [x, y, rx]] of (
    [
      [6, 17, 6],
      [25, 15, 6.6],
      [15, 7, 8.6],
    ] as const
  ).entries()) {
    const cloud = new Picture(32, 44)
    for (let j = -5; j < 5; j++)
      for (let i = -9; i < 10; i++) {
        // u and v measure the cloud in its own radii, about half as high as wide. The hash
        // roughens the edge, and k changes its pattern from cloud to cloud. The loop's box leaves
        // room for the widest one, rx = 8.6, so a larger radius needs a larger box.
        const u = (i + 0.5) / rx,
          v = (j + 0.5) / (rx * 0.52),
          d = u * u + v * v + (hash(x + i, y + j, k) - 0.5) * 0.3
        if (d < 1) cloud.put(x + i, y + j, tone('pine', 3.2 - u * 0.7 - v * 1.5 + ((i + j) & 1 ? 0.5 : -0.3)))
      }
    p.blit(cloud.rim(0.6, 0.9), 0, 0)
  }
  return p
}
const lotusVat = () => {
  const p = pic(48, 44, (p) => {
    jar(p, 24, 18, 21, 25, 'blue', 2.4)
    // Three columns of every six are painted, as a broken band that follows the belly: its top is
    // y = 34 in the middle and y = 32 at x = 5. `Math.max` keeps the root from a negative number
    // should the band be widened past the jar.
    for (let x = 5; x < 43; x++)
      if (x % 6 < 3)
        p.rect(
          x,
          30 + Math.round(Math.sqrt(Math.max(0, 1 - ((x - 24) / 21) ** 2)) * 4),
          1,
          2,
          tone('rice', 5 - x * 0.05),
        )
    disc(p, 24, 18, 19, 6.4, 'blue', (u) => 4.6 - u * 0.7)
    // The back of the water is darkest, under the far rim, with a pale reflection at the front
    // left.
    disc(p, 24, 18.6, 16.6, 5, 'water', (u, v) => (v < -0.3 ? 0 : 1.6 + (u < 0 && v > 0.1 ? 1 : 0)))
    for (const [x, y, r] of [
      [14, 17, 6],
      [33, 19, 6.4],
      [25, 21, 5],
    ] as const) {
      disc(p, x, y + 1, r, r * 0.46, 'leaf', () => 0.6)
      // The wedge with u > 0.1 and a small v is the slit of the lily pad. The darker disc one
      // pixel lower, drawn before it, gives the pad its shadow.
      disc(p, x, y, r, r * 0.46, 'bamboo', (u, v) =>
        u > 0.1 && Math.abs(v) < 0.16 ? 1 : 3.5 - u * 0.8 - v * 0.5,
      )
    }
    // Both stems end at y = 17, just above the middle of the water, and come after the pads so
    // that they rise in front of them.
    p.rect(23, 8, 2, 10, tone('bamboo', 2.6))
    p.rect(36, 9, 1, 9, tone('bamboo', 2))
    stamp(p, 35, 5, '.5/554/544/.3', { 5: tone('blossom', 4), 4: tone('blossom', 2), 3: tone('blossom', 1) })
  })
  lotus(p, 18, 2)
  return p
}

const airingRack = () =>
  pic(64, 56, (p) =>
    rackAcross(p, 'bamboo', [
      [15, (x, y) => driedFish(p, x, y)],
      [23, (x, y) => driedFish(p, x, y, 20)],
      [31, (x, y) => driedFish(p, x, y)],
      [40, (x, y) => chillies(p, x, y + 1, 8)],
      [49, (x, y) => driedFish(p, x, y, 19)],
    ]),
  )
/**
 * Seen end on, the goods hang on two sides, 6 px left and right of the position the rack hands to
 * each callback.
 */
const airingRackAlong = () =>
  pic(32, 80, (p) =>
    rackAlong(p, 'bamboo', [
      [7, (x, y) => driedFish(p, x - 6, y)],
      [10, (x, y) => driedFish(p, x + 6, y)],
      [25, (x, y) => chillies(p, x - 6, y, 6)],
      [27, (x, y) => driedFish(p, x + 6, y, 18)],
      [42, (x, y) => driedFish(p, x - 6, y, 18)],
      [40, (x, y) => bundle(p, x + 6, y, 18, 'greens')],
    ]),
  )

/** Morning glories on a bamboo lattice. */
const trellis = () => {
  const p = pic(48, 64, (p) => {
    // The remainder test sets the heights: 7 and 18 both leave 7 and start at y = 6, while 28 and
    // 39 leave 6 and reach up to y = 2. The cross poles follow and lie over the uprights.
    for (const x of [7, 18, 28, 39]) pole(p, x, x % 11 === 7 ? 6 : 2, x, 62, 2, 'bamboo', 3.6)
    for (const y of [10, 24, 38, 52]) pole(p, 3, y, 44, y, 2, 'bamboo', 3.2)
  })
  const green = new Picture(48, 64)
  crown(
    green,
    [
      { x: 12, y: 14, rx: 10, ry: 9, z: 0 },
      { x: 33, y: 12, rx: 12, ry: 9, z: 1 },
      { x: 24, y: 25, rx: 13, ry: 10, z: 3 },
      { x: 10, y: 35, rx: 8, ry: 11, z: 2 },
      { x: 38, y: 36, rx: 8, ry: 13, z: 2 },
      { x: 16, y: 53, rx: 9, ry: 8, z: 3 },
      { x: 36, y: 54, rx: 9, ry: 7, z: 3 },
    ],
    { ramp: 'leaf', seed: 731, cover: 0.8, rag: 6 },
  )
  // The foliage covers the lattice, and the flowers are stamped after it, or the leaves would hide
  // them.
  p.blit(green, 0, 0)
  for (const [k, [x, y]] of (
    [
      [7, 8],
      [18, 15],
      [32, 5],
      [38, 15],
      [26, 24],
      [8, 27],
      [37, 29],
      [16, 33],
      [11, 41],
      [35, 43],
      [20, 52],
      [10, 54],
      [33, 54],
    ] as const
  ).entries()) {
    // Every third flower from the second on is plum, which makes four of the thirteen; the others
    // are blue.
    const ramp = k % 3 === 1 ? 'plum' : 'blue'
    stamp(p, x, y, '.454/45554/5*w*5/34543/.333', {
      5: tone(ramp, 4),
      4: tone(ramp, 3),
      3: tone(ramp, 1.6),
      '*': tone('rice', 4),
      w: tone('rice', 5),
    })
  }
  return p
}
/** An old stump, two boards and a rope: no cat can walk past it. */
const catTree = () =>
  pic(40, 64, (p) => {
    const stump = new Solid(40, 64)
    const look = bark(741)
    stump.limb([18, 60, 0], [19, 18, 0], 7.6, 5, look)
    // The roots start inside the trunk, so their upper ends vanish in it and only the spread at
    // the ground shows.
    stump.limb([14, 58, 1], [6, 61, 2], 3, 1.6, look).limb([23, 58, 1], [31, 61, 2], 3, 1.6, look)
    stump.limb([21, 28, 1], [30, 17, 0], 2.6, 1.8, look)
    p.blit(stump.render(), 0, 0)
    // The rope is painted only where the stump already has pixels, so it takes the stump's
    // outline. This has to run before the decks are drawn, or it could wind round them too.
    for (let y = 40; y < 52; y++)
      for (let x = 11; x < 27; x++)
        if (p.has(x, y)) p.put(x, y, tone('straw', (y & 1 ? 4 : 2.4) - (x - 14) * 0.1))
    // A deck is a thin edge with the planked top over it. The lower one and its cushion come
    // first, and the upper one after them.
    const deck = (x: number, y: number, r: number) => {
      drum(p, x, y, r, r * 0.36, 3, 'wood', (u) => 2.6 - u)
      disc(p, x, y, r, r * 0.38, 'wood', (u, v) => 4.9 - u * 0.5 - (Math.floor((v + 1) * 3) & 1 ? 0.5 : 0))
    }
    deck(27, 33, 11.5)
    disc(p, 28, 32, 7, 2, 'red', (u) => 3.6 - u)
    deck(18, 12, 13)
    disc(p, 18, 11, 9, 3, 'cream', (u, v) => 4 - u * 0.6 - v * 0.5)
    // The string shifts by a pixel on odd rows, so it looks twisted; the red ball hangs at its
    // end.
    for (let y = 15; y < 27; y++) p.rect(7 + (y & 1), y, 1, 1, tone('straw', 4))
    disc(p, 7.5, 28, 2.8, 2.8, 'red', (u, v) => 3.6 - u - v)
  })
const millstone = () =>
  pic(48, 36, (p) => {
    // A turn has 18 parts, alternately lighter and darker. The number must stay even, or two equal
    // parts would meet where the angle wraps round.
    const groove = (u: number, v: number) =>
      Math.floor((Math.atan2(v, u) / 6.283 + 1) * 18) & 1 ? 0.3 : -0.5
    drum(p, 18, 19, 16, 6.4, 7, 'stone', (u, v) => 2.7 - u - (v > 0.7 ? 0.8 : 0))
    disc(p, 18, 19, 16, 6.8, 'stone', (u, v) => 4.3 - u * 0.6 + groove(u, v))
    // The upper stone is smaller, 11.5 against 16, so the grooves show only on the ring it leaves
    // free. The dark hole and the handle follow on top of it.
    drum(p, 18, 11, 11.5, 4.6, 7, 'stone', (u, v) => 3 - u - (v > 0.75 ? 1 : 0))
    disc(p, 18, 11, 11.5, 4.8, 'stone', (u, v) => 5.2 - u * 0.6 - v * 0.3)
    disc(p, 19, 11, 2.6, 1.3, 'dark', () => 0)
    pole(p, 28, 11, 35, 8, 2, 'wood', 4)
    basket(p, 37, 27, 10, 3, {
      fill: (x, y, r) =>
        disc(p, x, y, r, r * 0.36, 'gold', (u, v) => 3.4 - u * 0.6 + (hash(u * 11, v * 8, 4) > 0.6 ? 1 : 0)),
    })
    stamp(p, 4, 26, 'a.a/ba.b/.bb', { a: tone('leaf', 4), b: tone('leaf', 2) })
  })

/** Seen from the front: the seat comes forward and goes back. */
const swing = () =>
  frames(2, (f) =>
    pic(64, 80, (p) => {
      for (const [x, d] of [
        [9, -1],
        [51, 1],
      ] as const) {
        // `d` turns the slant outward on both sides: the rear leg runs from 10 to 5 on the left
        // and from 52 to 57 on the right. The front post then covers its upper end.
        pole(p, x + 1, 8, x + 1 + d * 5, 72, 3, 'wood', 2.2)
        board(p, x, 6, 5, 72, 'wood', 3.4, x)
      }
      board(p, 2, 3, 60, 6, 'wood', 4, 5)
      // In the second cell the seat comes toward the viewer: it is 4 px higher, 2 px wider and 2
      // px deeper.
      const y = f ? 53 : 57
      for (const x of [20, 42]) {
        p.rect(x - 1, 3, 4, 7, tone('straw', 3.6))
        // The ropes spread with their length in that cell. At k = 50 the shift is 0.8, rounded to
        // 1 px outward, which matches the seat growing by one pixel on each side.
        for (let k = 10; k < y; k++)
          p.rect(
            x + (f ? Math.round(((k - 10) / 50) * (x < 30 ? -1 : 1)) : 0),
            k,
            2,
            1,
            tone('straw', k % 3 ? 4 : 2),
          )
      }
      board(p, f ? 16 : 17, y, f ? 32 : 30, f ? 6 : 4, 'wood', 4.7, 7)
      board(p, f ? 16 : 17, y + (f ? 5 : 4), f ? 32 : 30, 3, 'wood', 2.4, 8)
      for (const [x, ramp] of [
        [12, 'blossom'],
        [16, 'rice'],
        [46, 'blossom'],
        [50, 'gold'],
      ] as const) {
        stamp(p, x - 2, 0, '.aa/aaba/.ba', { a: tone('leaf', 3), b: tone('leaf', 4) })
        p.rect(x, 1, 2, 2, tone(ramp, 4))
      }
      growth(p, 7, 17, 78, 751, 0.6)
      growth(p, 48, 58, 78, 752, 0.6)
    }),
  )
/** Four vanes of oiled paper that turn a quarter in four cells. */
const windmill = () =>
  frames(4, (f) =>
    pic(28, 56, (p) => {
      board(p, 12, 16, 4, 38, 'wood', 3.6, 3)
      pole(p, 13, 40, 6, 54, 2, 'bamboo', 3.4)
      pole(p, 14, 40, 21, 54, 2, 'bamboo', 2.4)
      // The vanes get their own layer, so their outline is drawn round them without touching the
      // post.
      const vanes = new Picture(28, 56)
      for (let y = 0; y < 28; y++)
        for (let x = 0; x < 28; x++) {
          const dx = x + 0.5 - 14,
            dy = y + 0.5 - 14,
            r = Math.hypot(dx, dy)
          if (r > 13 || r < 1) continue
          // The angle is counted in quarter turns, and `turn` is the place within one quarter.
          // Each cell takes off a quarter of that, or 22.5 degrees. Adding 2 keeps the value
          // positive for `%` and `&`. Below 0.08 lies the spar; at r = 10 the sail reaches to 0.48
          // of the quarter, and the rest is open air.
          const turn = ((Math.atan2(dy, dx) / 6.283 + 2) * 4 - f / 4) % 1,
            vane = Math.floor((Math.atan2(dy, dx) / 6.283 + 2) * 4 - f / 4) & 1
          // narrow at the hub, a broad skewed sail outside
          if (turn < 0.08) vanes.put(x, y, tone('wood', 3))
          else if (turn < 0.2 + r * 0.028 && r > 3)
            vanes.put(
              x,
              y,
              tone(vane ? 'red' : 'cream', (vane ? 3.6 : 4.6) - turn * 2.4 + (r > 11.6 ? -0.8 : 0)),
            )
        }
      p.blit(vanes.rim(0.62, 0.9), 0, 0)
      // The hub covers the middle, where the spars start, and goes on after the outlined vanes.
      disc(p, 14, 14, 2.6, 2.6, 'gold', (u, v) => 3.6 - u - v)
    }),
  )

export default job('yard furniture', () => ({
  ...spriteOutputs('v119/furn', {
    furn_stone_table: stoneTable(),
    furn_bonsai: bonsai(),
    furn_lotus_vat: lotusVat(),
    furn_drying_rack: airingRack(),
    furn_flower_trellis: trellis(),
    furn_cat_tree: catTree(),
    furn_millstone: millstone(),
    furn_swing: swing(),
    furn_windmill: windmill(),
  }),
  ...spriteOutputs('v193', {
    furn_stone_table_v: stoneTableAlong(),
    furn_drying_rack_v: airingRackAlong(),
  }),
}))
