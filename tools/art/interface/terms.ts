/** The year in 24 small views, one for each solar term. */
import { Icon, points, type Triple } from '../kit/icon'
import { bayer, clamp, clouds, hash } from '../kit/noise'
import { mix, RAMPS, type RampName, type RGB, tones } from '../kit/palette'
import { Picture, tone } from '../kit/picture'

const W = 80,
  H = 64
type Fall = 'rain' | 'drizzle' | 'snow' | 'blizzard' | 'petals' | 'leaves'
interface View {
  /** Top to horizon. */
  sky: string
  hills: readonly [RampName, number]
  ground: readonly [RampName, number]
  horizon?: number
  /** Sun or moon: place, radius, and its colours from rim to middle. */
  light?: readonly [x: number, y: number, radius: number, colours: string]
  /** Snow lies on this share of the ground. */
  snow?: number
  fall?: Fall
  things: (i: Icon) => void
}

const MORNING = 'a9cbc8 c4dccb e2e8cf f6ebcd',
  NOON = '86bcd0 a3cdd2 c6dfd4 e6ecd2',
  GOLD = '9fc0c0 cfd3b4 f0dca8 fbd79a',
  GREY = '8d9fae a9b6ba c5cbc5 dcd9c9',
  COLD = 'a5b8c6 c0ced3 d9dfdb eeece0',
  NIGHT = '26304f 324568 456086 6a87a0'

// ---------- what stands in the views
function tree(i: Icon, x: number, y: number, ramp: RampName, t: number, size = 1) {
  i.on('bark', 3).tube([
    [x, y, 2 * size],
    [x + 1, y - 9 * size, 1.3 * size],
    [x - 1, y - 16 * size, 1],
  ])
  for (const [dx, dy, r] of points<Triple>('-7,-16,6 7,-17,6.5 -3,-23,6.5 4,-24,5.5 0,-17,7'))
    i.on(ramp, t).blob(x + dx * size, y + dy * size, r * size, r * 0.82 * size)
}
function bareTree(i: Icon, x: number, y: number, ramp: RampName = 'bark') {
  i.on(ramp, 2).tube([
    [x, y, 2.2],
    [x + 1, y - 12, 1.6],
    [x - 1, y - 22, 1],
    [x + 1, y - 32, 0.7],
  ])
  i.tube([
    [x, y - 12, 1.1],
    [x + 9, y - 20, 0.8],
    [x + 16, y - 29, 0.6],
  ]).tube([
    [x, y - 17, 1],
    [x - 9, y - 24, 0.8],
    [x - 12, y - 32, 0.6],
  ])
  i.tube([
    [x + 9, y - 20, 0.7],
    [x + 19, y - 21, 0.6],
  ]).tube([
    [x - 6, y - 22, 0.7],
    [x - 15, y - 22, 0.6],
  ])
}
function hut(i: Icon, x: number, y: number, { snow = false, lit = false } = {}) {
  i.on('plaster', 3)
    .box(x, y - 11, 24, 11)
    .on('wood', 2)
    .box(x + 10, y - 8, 5, 8)
  i.on(lit ? 'orange' : 'wood', lit ? 5 : 3)
    .box(x + 3, y - 8, 5, 4)
    .box(x + 17, y - 8, 5, 4)
  i.on('tile', 3).poly([
    [x - 4, y - 10],
    [x + 3, y - 20],
    [x + 21, y - 20],
    [x + 28, y - 10],
  ])
  if (snow)
    i.on('rice', 4).poly([
      [x - 3, y - 12],
      [x + 3, y - 21],
      [x + 21, y - 21],
      [x + 27, y - 12],
      [x + 20, y - 14],
      [x + 12, y - 12],
      [x + 5, y - 14],
    ])
}
function shoot(i: Icon, x: number, y: number, h: number) {
  const w = h * 0.4
  i.on('wood', 3).poly([
    [x, y - h],
    [x + w * 0.6, y - h * 0.55],
    [x + w, y],
    [x - w, y],
    [x - w * 0.6, y - h * 0.55],
  ])
  i.on('wood', 4).poly([
    [x - w * 0.6, y - h * 0.55],
    [x + w * 0.3, y - h * 0.2],
    [x - w * 0.2, y],
    [x - w, y],
  ])
  i.on('wood', 5)
    .poly([
      [x + w * 0.5, y - h * 0.35],
      [x + w, y],
      [x, y],
    ])
    .on('sprout', 3)
    .poly([
      [x, y - h - 3],
      [x + 2, y - h * 0.8],
      [x - 2, y - h * 0.8],
    ])
}
function seedlings(i: Icon, rows: readonly number[], size = 1) {
  for (const [k, y] of rows.entries())
    for (let x = 7 + (k % 2) * 7; x < 78; x += 14)
      i.on('sprout', 2)
        .leaf(x, y, x - 5 * size, y - 3 * size, 3 * size)
        .on('sprout', 3)
        .leaf(x, y, x + 5 * size, y - 4 * size, 3 * size)
}
function furrows(i: Icon, from: number) {
  i.on('soil', 3).box(0, from, W, H - from)
  for (let y = from + 3; y < H; y += 6)
    i.line(
      [
        [0, y],
        [W, y],
      ],
      1,
    ).line(
      [
        [0, y + 1],
        [W, y + 1],
      ],
      2,
    )
}
function blossomTwig(i: Icon, path: string, spots: string, ramp: RampName, t: number) {
  i.on('bark', 2).tube(path, 1.3)
  for (const [x, y] of points(spots))
    i.on(ramp, t)
      .blob(x - 2, y, 2.2)
      .blob(x + 2, y, 2.2)
      .blob(x, y - 2, 2.2)
      .blob(x, y + 2, 2.2)
      .on('orange', 4)
      .dot(4, [Math.floor(x), Math.floor(y)])
}
/** Tall ears in front, as one sees a field from its edge: upright and bearded, or heavy and bowed. */
function ears(i: Icon, ramp: RampName, bowed: boolean) {
  for (let k = 0; k < 9; k++) {
    const x = 4 + k * 9,
      y = 30 + ((k * 5) % 11)
    if (bowed) {
      i.on('grass', 3).tube(
        [
          [x, 64],
          [x, y + 10],
          [x + 2, y + 3],
        ],
        0.8,
      )
      i.on(ramp, 3)
        .tube([
          [x + 3, y + 2, 1.8],
          [x + 6, y + 3, 2.6],
          [x + 7, y + 10, 1.4],
        ])
        .dot(1, [x + 5, y + 3], [x + 7, y + 5], [x + 6, y + 8])
        .dot(5, [x + 4, y + 1], [x + 5, y + 5])
      continue
    }
    i.on('grass', 4).tube(
      [
        [x, 64],
        [x + 1, y + 10],
      ],
      0.8,
    )
    i.on(ramp, 4)
      .line(
        [
          [x - 2, y - 2],
          [x - 3, y - 6],
        ],
        4,
      )
      .line(
        [
          [x + 1, y - 3],
          [x + 1, y - 7],
        ],
        4,
      )
      .line(
        [
          [x + 3, y - 2],
          [x + 5, y - 6],
        ],
        4,
      )
    for (let row = 0; row < 4; row++)
      i.on(ramp, 3)
        .blob(x - 0.6, y + row * 3, 1.8, 2)
        .on(ramp, 4)
        .blob(x + 2.6, y + row * 3 - 1, 1.8, 2)
  }
}
const geese = (i: Icon, at: string) => {
  for (const [x, y] of points(at))
    i.on('ink', 1).line(
      [
        [x - 3, y - 1],
        [x, y + 1],
        [x + 3, y - 1],
      ],
      1,
    )
}
/** Long wings, forked tail. */
function swallow(i: Icon, x: number, y: number) {
  i.on('ink', 1)
  for (const [dx, dy, n] of points<Triple>(
    '-9,-4,3 -6,-5,4 -3,-4,3 -1,-3,5 1,-2,3 4,-4,3 6,-6,3 1,-1,2 2,0,2 3,1,2 4,2,1 6,3,2 4,4,1 5,5,1',
  ))
    for (let k = 0; k < n; k++) i.dot(1, [x + dx + k, y + dy])
  i.on('rice', 4).dot(4, [x + 1, y], [x + 2, y + 1])
}
function lantern(i: Icon, x: number, y: number) {
  i.on('wood', 2)
    .line(
      [
        [x, y - 8],
        [x, y - 5],
      ],
      2,
    )
    .on('red', 3)
    .blob(x + 0.5, y, 5, 4.6)
    .on('straw', 4)
    .box(x - 2, y - 5, 5, 1)
    .box(x - 2, y + 4, 5, 1)
    .line(
      [
        [x, y + 6],
        [x, y + 8],
      ],
      3,
    )
}
const water = (i: Icon, from: number, to = H) => {
  i.on('water', 3).box(0, from, W, to - from)
  for (let k = 0; k < 14; k++) {
    const x = Math.floor(hash(k, 3) * 70),
      y = from + 2 + Math.floor(hash(k, 4) * (to - from - 3))
    i.line(
      [
        [x, y],
        [x + 3 + (k % 4), y],
      ],
      5,
    )
  }
}

const SPRING = { hills: ['pine', 3], ground: ['grass', 3] } as const,
  SUMMER = { hills: ['leaf', 3], ground: ['grass', 2] } as const,
  AUTUMN = { hills: ['bark', 4], ground: ['straw', 2] } as const,
  WINTER = { hills: ['tile', 5], ground: ['bark', 4] } as const

/** In the year's order. */
const VIEWS: readonly View[] = [
  // the east wind thaws the ground: shoots, a twig in bud, the last snow
  {
    ...SPRING,
    sky: MORNING,
    ground: ['grass', 2],
    snow: 0.32,
    things: (i) => {
      blossomTwig(i, '80,6 62,12 46,10 34,15', '60,9 48,13 37,11', 'blossom', 3)
      shoot(i, 22, 57, 17)
      shoot(i, 34, 61, 11)
      shoot(i, 12, 61, 8)
    },
  },
  // rain, and an umbrella of oiled paper
  {
    ...SPRING,
    sky: GREY,
    fall: 'rain',
    things: (i) => {
      hut(i, 50, 42)
      i.on('water', 3).blob(60, 56, 13, 3.4).blob(16, 60, 10, 2.4)
      i.on('wood', 4).tube('31,38 38,58', 0.9)
      i.on('red', 3)
        .poly('14,44 20,34 30,30 41,32 49,41 40,41 33,42 23,44')
        .on('red', 4)
        .line('30,31 23,43', 5)
        .line('30,31 33,41', 5)
        .line('30,31 41,40', 5)
    },
  },
  // thunder wakes what sleeps in the earth
  {
    ...SPRING,
    sky: '3c4a68 586a86 8394a0 b9c0b0',
    fall: 'drizzle',
    things: (i) => {
      i.on('straw', 5).poly('50,2 58,2 52,13 59,13 44,31 48,18 42,18')
      furrows(i, 46)
      seedlings(i, [53, 61])
      i.on('leaf', 3)
        .blob(16, 42, 6, 4.4)
        .blob(11, 38.5, 2.2)
        .blob(18, 37.5, 2.2)
        .on('ink', 0)
        .dot(0, '10,38 18,37')
        .on('sprout', 4)
        .line('12,43 19,43', 4)
    },
  },
  // swallows, a peach tree, sown beds
  {
    ...SPRING,
    sky: MORNING,
    fall: 'petals',
    things: (i) => {
      furrows(i, 50)
      seedlings(i, [57])
      tree(i, 60, 50, 'blossom', 4, 1.15)
      swallow(i, 13, 12)
      swallow(i, 32, 24)
    },
  },
  // willows and a kite
  {
    ...SPRING,
    sky: MORNING,
    fall: 'drizzle',
    things: (i) => {
      i.on('bark', 3).tube('74,64,3.6 72,30,2.6 66,4,2')
      for (let k = 0; k < 9; k++)
        i.on('sprout', k % 2 ? 2 : 3).tube(
          [
            [50 + k * 4, 0],
            [47 + k * 4 + (k % 3), 14],
            [48 + k * 4, 26 + ((k * 7) % 15)],
          ],
          1,
        )
      i.on('red', 3)
        .poly('20,6 30,16 20,28 11,16')
        .on('straw', 4)
        .line('20,7 20,27', 4)
        .line('12,16 29,16', 4)
      i.on('red', 3).line('20,29 17,34 21,38 18,43', 3)
    },
  },
  // rain on the last spring sowing
  {
    ...SPRING,
    sky: GREY,
    fall: 'rain',
    things: (i) => {
      furrows(i, 42)
      seedlings(i, [49, 59], 1.15)
      i.on('straw', 3)
        .poly('50,46 58,34 62,34 72,46 66,48 56,48')
        .line('55,42 67,42', 1)
        .line('53,45 69,45', 1)
    },
  },
  // the trellis turns green
  {
    ...SUMMER,
    sky: NOON,
    light: [14, 12, 6, 'f4c46a fbe49a'],
    things: (i) => {
      for (const x of [22, 44, 66])
        i.on('bamboo', 4).tube(
          [
            [x, 62],
            [x + 2, 14],
          ],
          1.2,
        )
      i.on('bamboo', 4).tube('16,18 76,15', 1.2).tube('16,32 76,30', 1.1)
      for (let k = 0; k < 17; k++)
        i.on('leaf', 3 + (k % 2)).blob(20 + ((k * 13) % 54), 15 + ((k * 7) % 26), 4.6, 3.6)
      for (const [x, y] of points('32,36 52,40 61,34'))
        i.on('leaf', 4)
          .tube([
            [x, y, 1.6],
            [x - 1, y + 11, 2.2],
          ])
          .on('straw', 5)
          .dot(5, [x - 1, y + 13])
    },
  },
  // the wheat fills
  { ...SUMMER, sky: NOON, things: (i) => ears(i, 'straw', false) },
  // seedlings set in flooded fields
  {
    ...SUMMER,
    sky: GREY,
    fall: 'drizzle',
    horizon: 30,
    things: (i) => {
      hut(i, 8, 33)
      water(i, 36)
      i.on('earth', 3).box(0, 35, W, 2).box(0, 49, W, 2)
      for (const y of [44, 59])
        for (let x = 7; x < 78; x += 10)
          i.on('sprout', 3)
            .line(
              [
                [x, y],
                [x - 2, y - 5],
              ],
              4,
            )
            .line(
              [
                [x, y],
                [x, y - 6],
              ],
              3,
            )
            .line(
              [
                [x, y],
                [x + 2, y - 5],
              ],
              4,
            )
    },
  },
  // the longest day: the sun stands high, the shade is small
  {
    ...SUMMER,
    sky: NOON,
    light: [24, 14, 10, 'f6b24e fbd77e fff2b8'],
    things: (i) => {
      i.on('grass', 0).blob(56, 55, 17, 3.6)
      tree(i, 56, 54, 'leaf', 4, 1.25)
      i.on('stone', 4).poly('8,50 24,50 22,58 10,58').on('water', 3).blob(16, 50, 7, 2.2)
    },
  },
  // lotus
  {
    ...SUMMER,
    sky: NOON,
    horizon: 26,
    things: (i) => {
      water(i, 30)
      for (const [x, y, r] of points<Triple>('14,50,12 64,55,13 38,37,8 72,37,7'))
        i.on('leaf', 3)
          .blob(x, y, r, r * 0.42)
          .line(
            [
              [x, y],
              [x + r * 0.7, y - 2],
            ],
            5,
          )
      i.on('leaf', 3).tube('42,62 40,36', 1)
      i.on('blossom', 2)
        .leaf(40, 36, 28, 27, 8)
        .on('blossom', 2)
        .leaf(40, 36, 52, 27, 8)
        .on('blossom', 3)
        .leaf(40, 37, 33, 20, 8)
        .on('blossom', 3)
        .leaf(40, 37, 47, 20, 8)
        .on('blossom', 4)
        .leaf(40, 38, 40, 18, 9)
    },
  },
  // melon and fan against the heat
  {
    ...SUMMER,
    sky: 'd8b070 e8c884 f2dca0 f8eabc',
    light: [62, 12, 8, 'dd6a40 f09a58'],
    things: (i) => {
      i.on('straw', 3).poly('4,50 76,50 80,64 0,64').line('6,55 74,55', 1).line('3,60 77,60', 1)
      i.on('leaf', 3).blob(24, 44, 15, 13)
      for (const stripe of ['16,33 13,41 15,52', '24,31 22,42 24,55', '32,33 34,42 32,53']) i.line(stripe, 1)
      i.on('leaf', 4)
        .poly('38,46 68,42 66,52 58,58 46,57')
        .on('rice', 4)
        .poly('39,46 67,42 64,50 57,55 47,54')
        .on('berry', 3)
        .poly('41,46 65,43 62,49 56,53 48,52')
        .on('ink', 0)
        .dot(0, '48,48 54,49 59,46 53,46')
    },
  },
  // the first leaf falls
  {
    ...AUTUMN,
    sky: GOLD,
    fall: 'leaves',
    ground: ['grass', 3],
    things: (i) => {
      tree(i, 54, 54, 'autumn', 3, 1.35)
      for (const [x, y] of points('12,58 24,53 35,60 70,59')) i.on('orange', 3).leaf(x, y, x + 6, y - 2, 3.6)
    },
  },
  // millet bows
  {
    ...AUTUMN,
    sky: NOON,
    things: (i) => {
      i.on('rice', 4).blob(16, 10, 9, 3.4).blob(24, 8, 7, 3.6).blob(60, 16, 8, 2.6)
      ears(i, 'orange', true)
    },
  },
  // dew on the grass, osmanthus in flower
  {
    ...AUTUMN,
    sky: MORNING,
    ground: ['grass', 3],
    things: (i) => {
      tree(i, 60, 44, 'osm', 3, 1.1)
      for (let k = 0; k < 16; k++) i.on('orange', 4).dot(4, [46 + ((k * 11) % 28), 14 + ((k * 7) % 20)])
      for (let k = 0; k < 8; k++) {
        const x = 4 + k * 9,
          tip = k % 2 ? x + 8 : x - 5,
          y = 40 + ((k * 5) % 9)
        i.on('leaf', 2 + (k % 2))
          .leaf(x, 66, tip, y, 4)
          .on('water', 5)
          .blob(tip, y + 2, 1.6)
      }
    },
  },
  // harvest under a round moon
  {
    ...AUTUMN,
    sky: '5d7a98 93a0a4 d8bd92 f3cc88',
    light: [56, 13, 8, 'f2dc9c fff4cc'],
    things: (i) => {
      for (const [x, y, s] of points<Triple>('18,58,1.1 44,54,0.85 66,60,1.05')) {
        i.on('straw', 3).poly([
          [x, y - 27 * s],
          [x + 5 * s, y - 19 * s],
          [x + 12 * s, y],
          [x - 12 * s, y],
          [x - 5 * s, y - 19 * s],
        ])
        i.line(
          [
            [Math.round(x - 3 * s), Math.round(y - 15 * s)],
            [Math.round(x - 7 * s), Math.round(y - 2)],
          ],
          1,
        )
          .line(
            [
              [x, Math.round(y - 15 * s)],
              [x, Math.round(y - 2)],
            ],
            1,
          )
          .line(
            [
              [Math.round(x + 3 * s), Math.round(y - 15 * s)],
              [Math.round(x + 7 * s), Math.round(y - 2)],
            ],
            1,
          )
        i.on('red', 3).box(Math.round(x - 5 * s), Math.round(y - 19 * s), Math.round(10 * s), 2)
      }
    },
  },
  // geese leave, chrysanthemums open
  {
    ...AUTUMN,
    sky: GOLD,
    things: (i) => {
      geese(i, '14,5 25,9 36,14 47,10 58,6')
      for (const [x, y, ramp] of [
        [16, 44, 'orange'],
        [40, 38, 'straw'],
        [62, 45, 'blossom'],
      ] as const) {
        i.on('leaf', 2)
          .tube(
            [
              [x, 64],
              [x, y],
            ],
            1.1,
          )
          .on('leaf', 3)
          .leaf(x, 58, x - 9, 53, 4)
          .leaf(x, 55, x + 9, 50, 4)
        for (let a = 0; a < 10; a++)
          i.on(ramp, 3 + (a % 2)).leaf(x, y, x + Math.cos(a * 0.63) * 10, y + Math.sin(a * 0.63) * 8, 4)
        i.on(ramp, 4).blob(x, y - 1, 4, 3.4)
      }
    },
  },
  // frost, and the last persimmons
  {
    ...AUTUMN,
    sky: COLD,
    snow: 0.5,
    things: (i) => {
      bareTree(i, 42, 58)
      for (const [x, y] of points('28,37 32,28 51,40 57,31 60,39 43,26 38,33'))
        i.on('orange', 3)
          .blob(x, y, 3.2, 2.9)
          .on('leaf', 2)
          .dot(2, [x, y - 3])
    },
  },
  // smoke over the roof, wood at the wall
  {
    ...WINTER,
    sky: GREY,
    things: (i) => {
      for (const [x, y, r] of points<Triple>('30,16,3 33,10,4 39,5,5'))
        i.on('rice', 3).blob(x, y, r, r * 0.75)
      bareTree(i, 66, 48)
      hut(i, 14, 50, { lit: true })
      for (const [x, y] of points('48,56 55,56 62,56 51.5,50 58.5,50'))
        i.on('bark', 3)
          .blob(x, y, 3.6)
          .on('wood', 5)
          .blob(x, y, 2.4)
          .dot(3, [Math.floor(x), Math.floor(y)])
    },
  },
  // the first flakes settle on bamboo
  {
    ...WINTER,
    sky: COLD,
    snow: 0.55,
    fall: 'snow',
    things: (i) => {
      for (const [x, lean] of points('14,3 26,-2 60,4 70,0')) {
        i.on('bamboo', 3).tube([
          [x, 64, 1.9],
          [x + lean, 0, 1.5],
        ])
        for (let y = 8; y < 60; y += 11)
          i.dot(5, [Math.round(x + lean * (1 - y / 64)) - 1, y], [Math.round(x + lean * (1 - y / 64)), y])
        for (let k = 0; k < 4; k++)
          i.on('leaf', 3).leaf(x + lean * 0.7, 8 + k * 8, x + (k % 2 ? 13 : -12), 13 + k * 8, 4)
      }
      shoot(i, 42, 60, 13)
    },
  },
  // ice on the stream, a hole, a line
  {
    ...WINTER,
    sky: COLD,
    snow: 1,
    fall: 'blizzard',
    horizon: 28,
    things: (i) => {
      i.on('water', 5).poly('0,40 80,34 80,58 0,62').line('6,48 18,46 24,50', 6).line('54,40 62,44 74,41', 6)
      i.on('water', 4).blob(36, 50, 11, 4.4).on('water', 1).blob(36, 50.5, 9, 3.2)
      i.on('bamboo', 4)
        .tube('66,58,1.4 50,36,1 37,26,0.6')
        .on('rice', 4)
        .line('36,26 36,49', 3)
        .on('red', 3)
        .blob(36.5, 47, 1.8)
      i.on('wood', 4).poly('60,54 74,54 73,60 61,60').on('rice', 5).box(60, 53, 14, 2)
    },
  },
  // the longest night
  {
    ...WINTER,
    sky: NIGHT,
    hills: ['blue', 2],
    snow: 1,
    light: [62, 12, 6, 'd8dcc4 f8f2d4'],
    things: (i) => {
      i.on('rice', 5).dot(5, '8,6 21,13 34,5 45,16 74,24 15,22')
      hut(i, 26, 52, { snow: true, lit: true })
      i.on('orange', 4).poly('29,55 34,55 36,60 26,60').poly('43,55 48,55 51,60 42,60')
      bareTree(i, 68, 54, 'ink')
    },
  },
  // plum blossom in the cold
  {
    ...WINTER,
    sky: COLD,
    snow: 1,
    fall: 'snow',
    things: (i) => {
      i.on('bark', 2)
        .tube('0,58,4 16,46,3.2 30,38,2.4 50,34,1.8 76,16,0.9')
        .tube('30,38,1.8 36,22,1.2 50,8,0.8')
        .tube('16,46,1.6 18,28,1.1 10,12,0.8')
        .tube('52,33,1.2 66,40,0.8')
      i.on('rice', 4).tube('14,44 28,36', 1.3).tube('36,35 48,32', 1.2)
      for (const [x, y] of points('37,20 48,10 12,17 19,30 60,26 72,18 64,39 45,28'))
        i.on('berry', 3)
          .blob(x - 2.4, y, 2.5)
          .blob(x + 2.4, y, 2.5)
          .blob(x, y - 2.6, 2.5)
          .blob(x, y + 2.2, 2.5)
          .on('straw', 5)
          .dot(5, [x, y], [x - 1, y])
    },
  },
  // the year ends: lanterns and new couplets on the gate
  {
    ...WINTER,
    sky: 'b9a9a4 d3c1b0 e8d6bc f5e6cc',
    snow: 1,
    fall: 'snow',
    things: (i) => {
      i.on('plaster', 3)
        .box(0, 26, 16, 36)
        .box(64, 26, 16, 36)
        .on('wood', 2)
        .box(17, 22, 46, 40)
        .on('wood', 3)
        .box(21, 26, 18, 36)
        .box(41, 26, 18, 36)
      i.on('tile', 3)
        .poly('-4,26 4,12 76,12 84,26')
        .on('rice', 4)
        .poly('-2,22 5,9 75,9 82,22 70,18 55,21 40,17 26,21 12,18')
      i.on('red', 3).box(23, 32, 5, 24).box(52, 32, 5, 24).box(30, 23, 20, 5)
      for (const x of [25, 54])
        i.on('straw', 4).dot(4, [x, 35], [x, 38], [x - 1, 41], [x + 1, 41], [x, 45], [x, 49], [x, 52])
      lantern(i, 9, 38)
      lantern(i, 70, 38)
    },
  },
]

function backdrop({ sky, hills, ground, horizon = 38, light, snow = 0 }: View, seed: number): Picture {
  const p = new Picture(W, H),
    bands = tones(sky),
    haze = bands.at(-1)!
  const band = (ramp: readonly RGB[], v: number, x: number, y: number) =>
    ramp[clamp(Math.round(v * (ramp.length - 1) + bayer(x, y) * 0.8), 0, ramp.length - 1)]!
  p.each((x, y) => [band(bands, y / (horizon - 6), x, y), 1])
  if (light) {
    const [cx, cy, r, colours] = light,
      disc = tones(colours)
    p.each((x, y) => {
      const d = Math.hypot(x - cx, y - cy)
      if (d < r) return [disc[Math.min(disc.length - 1, Math.floor((1 - d / r) * disc.length * 1.4))]!, 1]
      return d < r + 4 ? [disc.at(-1)!, 0.3] : undefined
    })
  }
  for (const [layer, [rise, far]] of (
    [
      [20, 0.62],
      [11, 0.34],
    ] as const
  ).entries())
    for (let x = 0; x < W; x++) {
      const top = Math.round(horizon - rise * (0.25 + clouds(x / 22, layer * 3, seed + layer * 9)))
      for (let y = top; y < horizon + 2; y++)
        p.put(x, y, mix(tone(hills[0], hills[1] - (y === top ? 1 : 0)), haze, far + (y - top) * 0.012))
    }
  for (let x = 0; x < W; x++)
    for (let y = horizon + Math.round(Math.sin(x / 13 + seed) * 1.2); y < H; y++) {
      const deep = (y - horizon) / (H - horizon),
        snowy = snow > 0 && clouds(x / 16, y / 5, seed + 40, 2) < snow * (snow < 1 ? 0.8 : 2)
      p.put(
        x,
        y,
        snowy
          ? band(RAMPS.rice.slice(2), 0.95 - deep * 0.4, x, y)
          : band(RAMPS[ground[0]].slice(ground[1] - 1, ground[1] + 2), 1 - deep * 0.9, x, y),
      )
    }
  return p
}
function weather(p: Picture, fall: Fall, seed: number) {
  const many = { rain: 70, drizzle: 32, snow: 46, blizzard: 110, petals: 22, leaves: 14 }[fall]
  for (let k = 0; k < many; k++) {
    const x = Math.floor(hash(k, 1, seed) * W),
      y = Math.floor(hash(k, 2, seed) * H)
    if (fall === 'rain' || fall === 'drizzle')
      for (let d = 0; d < (fall === 'rain' ? 5 : 3); d++)
        p.blend(x - Math.floor(d / 2), y + d, tone('water', 6), 0.62)
    else if (fall === 'snow' || fall === 'blizzard') {
      p.put(x, y, tone('rice', 5))
      if (k % 3 === 0) p.rect(x, y, 2, 2, tone('rice', 5))
    } else {
      const ramp = fall === 'petals' ? 'blossom' : 'orange'
      p.rect(x, y, 2, 1, tone(ramp, 4))
      p.put(x + (k % 2), y + 1, tone(ramp, 3))
    }
  }
}
export const termViews = (): Picture[] =>
  VIEWS.map((view, k) => {
    const p = backdrop(view, k * 7 + 3),
      things = new Icon(W, H)
    view.things(things)
    p.blit(things.render(), 0, 0)
    if (view.fall) weather(p, view.fall, k)
    return p
  })
