/** What the yard keeps and burns. */
import { job, spriteOutputs } from '../../kit/job'
import { board, bricks, disc, growth } from '../../kit/joinery'
import { leaf } from '../../kit/leaves'
import { flames } from '../../kit/flames'
import { pole, sack } from '../../kit/vessels'
import { hash, noise } from '../../kit/noise'
import { Picture, stamp, tone, pic } from '../../kit/picture'

/** A bin of wattle under a straw hat: empty, half full, heaped. */
const grainBin = (fill: number) =>
  pic(88, 96, (p) => {
    // wall bends each row into half an ellipse, up to 9 pixels lower in the middle than at the
    // sides. The asin makes the woven strips narrower toward the edges, as on a round body, and y
    // >> 2 swaps light and dark every four rows: at the middle 40 + 13 is odd and light, 40 + 14
    // even and dark. The 40 keeps the strip numbers positive.
    const cx = 44,
      wall = (y0: number, y1: number, r: number, inner = false) => {
        for (let y = y0; y < y1; y++)
          for (let x = Math.ceil(cx - r); x < cx + r; x++) {
            const u = (x + 0.5 - cx) / r,
              dip = Math.sqrt(Math.max(0, 1 - u * u)) * 9,
              Y = Math.round(y + (inner ? -dip : dip))
            p.put(
              x,
              Y,
              tone(
                'straw',
                inner
                  ? 0.6
                  : 3 +
                      (u < -0.4 ? 0.8 : u > 0.66 ? -1.6 : u > 0.25 ? -0.7 : 0) +
                      ((Math.floor(Math.asin(u) * 11 + 40) + (y >> 2)) & 1 ? 0.5 : -0.7),
              ),
            )
          }
      }
    for (const x of [14, 68]) board(p, x, 82, 7, 11, 'stone', 3, x)
    board(p, 40, 86, 8, 8, 'stone', 3.2, 3)
    for (const x of [12, 73]) board(p, x, 20, 4, 34, 'wood', 2.4, x)
    // From here on the order runs from back to front: dark inside, wall, rim, opening, grain,
    // bands and finally the hat.
    disc(p, cx, 51, 33, 10, 'dark', () => 0)
    wall(51, 78, 34)
    disc(p, cx, 50, 34, 10.6, 'straw', (u, v) => 4.4 - u * 0.6 - v * 0.2)
    disc(p, cx, 50.6, 31, 9, 'dark', () => 0)
    if (fill) {
      const up = fill === 2 ? 9 : 0
      for (let y = 38; y < 61; y++)
        for (let x = 12; x < 76; x++) {
          // Half full grain lies 4 rows deeper than a heap and is also cut to the ellipse of the
          // opening, so it cannot spill over the rim. A heap skips that test and gets an extra
          // rise that fades to nothing at its sides.
          const u = (x + 0.5 - cx) / 30,
            level = fill === 2 ? 50 : 54,
            v = (y - level) / 8.4
          const top = level - Math.sqrt(Math.max(0, 1 - u * u)) * 8.4 - up * Math.max(0, 1 - u * u)
          if (
            Math.abs(u) < 1 &&
            y > top &&
            v < Math.sqrt(1 - u * u) &&
            (fill === 2 || ((x + 0.5 - cx) / 31) ** 2 + ((y - 50.6) / 9) ** 2 < 0.94)
          )
            p.put(
              x,
              y,
              tone(
                'orange',
                4.2 - u * 0.8 - (y - top) * 0.04 + (hash(x, y, 5) > 0.7 ? 0.9 : hash(x, y, 6) > 0.8 ? -1 : 0),
              ),
            )
        }
    }
    // Two hoops of three rows, each row a tone darker than the one above. They use the same curve
    // as the wall and would slide off it if only one were changed.
    for (const y of [57, 72])
      for (let x = 11; x < 77; x++)
        for (let k = 0; k < 3; k++)
          p.put(
            x,
            Math.round(y + Math.sqrt(Math.max(0, 1 - ((x + 0.5 - cx) / 34) ** 2)) * 9) + k,
            tone('bamboo', 3.7 - k - (x > 56 ? 1 : 0)),
          )
    // the hat stands on its posts, the grain stays in sight
    for (let y = 3; y < 40; y++)
      for (let x = 0; x < 88; x++) {
        // The hat widens by 1.32 to each side per row and ends where half passes 42, after row 31.
        // Toward the sides end comes sooner, and the hash makes that edge ragged.
        const half = 4 + (y - 3) * 1.32,
          u = (x + 0.5 - cx) / half,
          end = 24 + Math.sqrt(Math.max(0, 1 - u * u)) * 8 + hash(x, 3) * 2.4
        // The test of u has to come first, because the root in the next line would be NaN beyond
        // 1.
        if (Math.abs(u) > 1 || half > 42 || y > end) continue
        // Rings of straw repeat every 9 rows and bend with the hat. Adding 40 keeps the remainder
        // positive near the top, where y - 7 falls below zero.
        const ring = (y - Math.sqrt(1 - u * u) * 7 + 40) % 9
        p.put(
          x,
          y,
          tone(
            'straw',
            y > end - 2
              ? 0.8
              : 3.9 -
                  u * 1.1 +
                  (noise(u * 34, y * 0.3, 3, 8) - 0.5) * 1.8 +
                  (ring < 1.4 ? -1.2 : ring < 3 ? 0.5 : 0),
          ),
        )
      }
    board(p, 41, 0, 6, 7, 'straw', 4, 2)
    if (fill) sack(p, 80, 76, 13, 18, 'cream')
    growth(p, 12, 74, 94, 501, 0.25)
  })
/** Seen from above: a square pit edged with logs. Empty, filling, sealed with mud, ripe. */
const compostPit = (state: number) =>
  pic(64, 64, (p) => {
    // The first rows stay darker than the rest, as the shaded far side of the pit.
    for (let y = 6; y < 60; y++)
      for (let x = 4; x < 60; x++)
        p.put(x, y, tone('soil', y < 17 ? 0.4 : 1.1 + (noise(x, y, 6, 3) > 0.6 ? 0.7 : 0)))
    if (state === 1) {
      for (let k = 0; k < 46; k++) {
        const x = 12 + hash(k, 1) * 38,
          y = 22 + hash(k, 2) * 30
        leaf(p, {
          x,
          y,
          len: 6 + hash(k, 3) * 6,
          angle: hash(k, 4) * 6.28,
          half: 1.2,
          ramp: k % 3 ? 'bamboo' : 'straw',
          s: 1.8 + hash(k, 5) * 2,
          droop: 0,
        })
      }
    } else if (state > 1) {
      for (let y = 12; y < 56; y++)
        for (let x = 9; x < 55; x++) {
          // d is 1 on the edge of the mound. Up to 1.12 it goes on as a darker skirt, and beyond
          // that the pit's floor shows. Subtracting u and v lights it from the upper left. Mud
          // uses broad, weak noise and looks smooth; ripe compost uses fine, strong noise and
          // looks crumbly.
          const u = (x - 32) / 23,
            v = (y - 34) / 21,
            d = Math.hypot(u, v)
          if (d > 1.12) continue
          const lump = noise(x, y, state === 2 ? 9 : 4, 7) - 0.5
          p.put(
            x,
            y,
            tone(
              state === 2 ? 'earth' : 'soil',
              (state === 2 ? 3.1 : 1.7) -
                u * 0.7 -
                v * 0.9 +
                lump * (state === 2 ? 1.6 : 3) -
                (d > 1 ? 0.8 : 0),
            ),
          )
        }
      if (state === 2)
        for (const [x, y] of [
          [22, 26],
          [36, 22],
          [44, 37],
          [27, 43],
        ] as const)
          for (let k = 0; k < 9; k++) p.put(x + k, y + ((hash(k, x) * 2) | 0), tone('earth', 1.6)) // cracks
      else
        for (const [x, y] of [
          [18, 30],
          [31, 19],
          [42, 29],
          [28, 42],
        ] as const) {
          stamp(p, x, y, '.g.g/ggg/.g', { g: tone('sprout', 3) })
          p.put(x + 5, y + 3, tone('orange', 4))
        }
    }
    const log = (x: number, y: number, w: number, h: number) => {
      // The shading runs across the log, from 4.9 down by up to 3.2, and the noise is four times
      // denser in that direction, so the grain runs lengthwise.
      const flat = w > h
      for (let j = 0; j < h; j++)
        for (let i = 0; i < w; i++)
          p.put(
            x + i,
            y + j,
            tone(
              'wood',
              4.9 -
                ((flat ? j : i) / (flat ? h : w)) * 3.2 +
                (noise(flat ? i : i * 4, flat ? j * 4 : j, 9, x + y) - 0.5),
            ),
          )
    }
    // The logs follow the filling and hide its edges. The two lying across come last and cover the
    // ends of the upright ones.
    log(2, 8, 7, 50)
    log(55, 8, 7, 50)
    log(1, 4, 62, 7)
    log(1, 54, 62, 8)
    for (const [x, y] of [
      [1, 2],
      [57, 2],
      [1, 53],
      [57, 53],
    ] as const)
      disc(p, x + 3, y + 3, 3.4, 3, 'wood', (u, v) => 5.4 - u - v)
  })
/** Brush piled to smoulder; afterwards a bed of ash. */
const burnPile = (ash: boolean) =>
  pic(56, 44, (p) => {
    // Twelve stones stand on an ellipse around (28, 31). Six have a positive sine and lie in
    // front; the other six go in before the pile, so that it sits inside the ring. Each stone has
    // its shadow drawn first, one pixel lower.
    const stones = (front: boolean) => {
      for (let k = 0; k < 12; k++) {
        const a = (k / 12) * 6.28 + 0.2,
          y = 31 + Math.sin(a) * 9
        if (Math.sin(a) > 0 === front) {
          disc(p, 28 + Math.cos(a) * 23, y + 1, 4, 3, 'stone', () => 0.8)
          disc(p, 28 + Math.cos(a) * 23, y, 4, 3, 'stone', (u, v) => 3.4 - u - v + hash(k, 2))
        }
      }
    }
    stones(false)
    disc(p, 28, 31, 21, 8, 'ink', () => 0.8)
    if (ash) {
      disc(p, 28, 28, 17, 8, 'stone', (u, v) => 4.2 - u - v * 0.8 + (noise(u * 22, v * 14, 3, 5) - 0.5) * 1.8)
      for (const [x, y, d] of [
        [15, 29, 12],
        [26, 23, 13],
        [30, 32, 10],
      ] as const)
        pole(p, x, y, x + d, y - 3, 3, 'ink', 1.6)
      for (const [x, y] of [
        [22, 27],
        [35, 29],
        [29, 24],
      ] as const)
        p.rect(x, y, 2, 1, tone('orange', 3))
    } else {
      for (let k = 0; k < 16; k++) {
        // The feet run from x 10 to x 46 while the tips run the other way, from 33 to 23, so the
        // sticks cross in the middle and form a cone. Even and odd sticks start two rows apart.
        const a = (k / 15) * Math.PI
        pole(
          p,
          28 - Math.cos(a) * 18,
          33 - (k & 1) * 2,
          28 + Math.cos(a) * 5,
          6 + hash(k, 4) * 8,
          2,
          k % 3 ? 'wood' : 'bark',
          2.6 + hash(k, 5) * 1.6,
        )
      }
      for (const [x, y, a] of [
        [17, 20, -2.6],
        [38, 18, -0.5],
        [28, 11, -1.9],
        [33, 26, -0.2],
        [21, 28, -2.9],
      ] as const)
        leaf(p, { x, y, len: 9, angle: a, half: 1.8, ramp: 'autumn', s: 2.6, droop: 0.2 })
    }
    stones(true)
  })
/** Black river mud at the water's edge: a ragged flat with wet furrows, or dug out and filled with water. */
const mudBank = (dug: boolean) => {
  const p = new Picture(64, 36)
  // 1 in the middle and 0 on the edge of an ellipse, with two layers of noise that make the
  // outline ragged. The loop below calls it again two pixels down and to the right: where the mud
  // is deeper there, the pixel gets lighter, which lights the upper left slope.
  const deep = (x: number, y: number) =>
    1 -
    Math.hypot((x - 32) / 31, (y - 18) / 16.5) +
    (noise(x, y, 9, 3) - 0.5) * 0.55 +
    (noise(x, y, 4, 5) - 0.5) * 0.2
  for (let y = 0; y < 36; y++)
    for (let x = 0; x < 64; x++) {
      const d = deep(x, y)
      // the rim dries and crumbles into the grass
      if (d < 0.06 || (d < 0.16 && hash(x >> 1, y, 6) > 0.55)) continue
      // Noise that changes faster in y than in x gives streaks lying along the bank. They hold
      // water only in the undug flat and away from its rim.
      const furrow = noise(x * 0.7, y * 2.6, 7, 9),
        wet = !dug && d > 0.3 && furrow > 0.66
      p.put(
        x,
        y,
        wet
          ? tone('iron', furrow > 0.78 && noise(x, y * 3, 5, 8) > 0.55 ? 3 : 1)
          : tone('soil', (d < 0.22 ? 3.2 : 1.9) + (deep(x + 2, y + 2) - d) * 5 + (furrow < 0.3 ? 0.9 : 0)),
      )
    }
  if (dug) {
    disc(p, 31, 17, 17, 8, 'soil', () => 0)
    // The water is smaller than the hole and lies two rows lower. Both end at row 25, so four dark
    // rows remain at the top as the far wall.
    disc(p, 31, 19, 15, 6, 'water', (u, v) =>
      v < -0.4 ? 0 : 1.2 + (Math.abs(u + 0.3) < 0.2 && v > 0 ? 1.2 : 0),
    )
    for (const [x, y] of [
      [51, 21],
      [47, 26],
      [12, 24],
    ] as const)
      disc(p, x, y, 5, 3, 'soil', (u, v) => 3.4 - u - v)
  }
  // blades and pebbles grow in from the bank
  for (const [x, y] of [
    [7, 14],
    [10, 25],
    [22, 6],
    [41, 31],
    [55, 12],
    [52, 27],
  ] as const)
    stamp(p, x, y - 4, 'a..b/a.ab/.aa./.ca.', { a: tone('leaf', 3), b: tone('leaf', 5), c: tone('leaf', 1) })
  return p
}
/** A cat's cooking stove: brick, a big pan, a bowl beside it. */
const stove = (state: 'cold' | 'f0' | 'f1' | 'f2' | 'f3' | 'done' | 'used') => {
  // Only the f states carry a frame number: 'f2' gives 2, while the second letter of 'cold',
  // 'done' or 'used' turns into NaN and then 0.
  const hot = state.startsWith('f'),
    t = Number(state[1]) || 0
  // The stove, the empty pan and the wood are the same in every state; what follows only adds to
  // them, and 'cold' adds nothing.
  const p = pic(72, 64, (p) => {
    bricks(p, 6, 30, 58, 32, 'earth', 3.2, 10, 5, 511)
    for (let x = 6; x < 64; x++) p.put(x, 61, tone('earth', 0))
    board(p, 3, 21, 64, 12, 'stone', 4.6, 2)
    board(p, 3, 32, 64, 3, 'stone', 2.4, 3)
    bricks(p, 50, 0, 13, 23, 'earth', 3, 7, 4, 512)
    board(p, 48, 0, 17, 3, 'stone', 4, 4)
    p.rect(15, 42, 22, 20, tone('dark', 0))
    p.rect(17, 40, 18, 2, tone('dark', 0))
    board(p, 13, 38, 26, 3, 'stone', 4, 6)
    for (const x of [17, 23, 29]) pole(p, x, 59, x + 6, 57, 2, 'wood', 2.6)
    disc(p, 26, 27, 17, 6.4, 'dark', () => 0.5)
    disc(p, 26, 25, 17, 6, 'iron', (u, v) => (Math.hypot(u, v) > 0.86 ? 2.8 - u : 1 - v * 0.5))
    // spare wood under the shelf
    for (const [x, y] of [
      [47, 57],
      [54, 57],
      [50, 51],
    ] as const)
      disc(p, x, y, 3.6, 3.6, 'wood', (u, v) => (Math.hypot(u, v) > 0.7 ? 2 : 5 - u))
  })
  const full = (ramp: 'orange' | 'cream') =>
    disc(
      p,
      26,
      25,
      13.6,
      4.4,
      ramp,
      (u, v) => 3.7 - u * 0.5 - v * 0.5 + (hash(u * 12, v * 9, 4) > 0.72 ? 1 : 0),
    )
  if (hot) {
    flames(p, 17, 58, 18, 15, t)
    for (let x = 16; x < 36; x++) p.put(x, 59, tone('orange', 5 - Math.abs(x - 26) * 0.2))
    full('orange')
    for (const k of [0, 1, 2])
      disc(p, 18 + ((k * 7 + t * 4) % 17), 24 + ((k + t) % 3), 1.9, 1.3, 'cream', () => 5)
    for (const [i, x] of [19, 27, 34].entries())
      for (let k = 0; k < 11; k++) {
        // steam
        const y = 17 - ((k + t * 3) % 13)
        p.blend(x + Math.round(Math.sin((k + i * 2 + t) * 0.7) * 2), y, tone('rice', 5), 0.62 - k * 0.045)
        p.blend(x + 1 + Math.round(Math.sin((k + i * 2 + t) * 0.7) * 2), y, tone('rice', 5), 0.4 - k * 0.03)
      }
  } else if (state === 'done') {
    full('cream')
    stamp(p, 17, 21, '....BBB..B/.BBBwBBBB/BeBwwwBB/.BBBBBBBB/....BB...B', {
      B: tone('blue', 4),
      w: tone('rice', 5),
      e: tone('dark', 0),
    })
    for (const x of [18, 36]) p.rect(x, 59, 2, 1, tone('orange', 3))
  } else if (state === 'used') {
    // scraped clean, bowls stacked, ash in the mouth
    for (const x of [20, 27, 31]) p.rect(x, 25 + (x & 1), 2, 1, tone('orange', 3))
    disc(p, 26, 59, 9, 2.6, 'stone', (u) => 4 - u)
    // Each bowl stands three rows above the last. The pale disc covers the blue one except for its
    // lower edge, so the stack must be drawn from the bottom up.
    for (let k = 0; k < 3; k++) {
      disc(p, 43, 22 - k * 3, 5.6, 2.2, 'blue', () => 2.6)
      disc(p, 43, 21 - k * 3, 5.6, 2, 'rice', () => 4.4)
    }
    pole(p, 31, 22, 41, 12, 2, 'wood', 4)
  }
  return p
}

/**
 * The digit at the end of each bin, pit, pile and bank name is the state it shows, 0 being the
 * first. The stove uses the state's own word, so renaming a state also renames its picture.
 */
export default job('farmstead', () => ({
  ...spriteOutputs('tiles/v110', {
    ...Object.fromEntries([0, 1, 2].map((fill) => [`f_granary${fill}`, grainBin(fill)])),
    ...Object.fromEntries([0, 1, 2, 3].map((state) => [`f_compost${state}`, compostPit(state)])),
    f_burnpile0: burnPile(false),
    f_burnpile1: burnPile(true),
    n_mudbank0: mudBank(false),
    n_mudbank1: mudBank(true),
  }),
  ...spriteOutputs(
    'v118/spr',
    Object.fromEntries(
      (['cold', 'f0', 'f1', 'f2', 'f3', 'done', 'used'] as const).map((state) => [
        `v18_stove_${state}`,
        stove(state),
      ]),
    ),
  ),
}))
