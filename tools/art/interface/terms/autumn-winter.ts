/** From the first falling leaf to the last day of the year, in the year's order. */
import { points, type Triple } from '../../kit/icon'
import { tree, bareTree, hut, shoot, ears, geese, lantern } from './marks'
import { type View, MORNING, NOON, GOLD, GREY, COLD, NIGHT, AUTUMN, WINTER } from './view'

/**
 * Each entry spreads its season first, so the fields written after it win. The position counts
 * too: termViews derives the seed of the backdrop from it.
 */
export const AUTUMN_WINTER: readonly View[] = [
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
      // Scatters flowers over the box round the crown, 46 to 73 across and 14 to 33 down. The
      // remainders stand in for chance: k = 3 gives 33 % 28 = 5 and 21 % 20 = 1, so (51, 15).
      // Moving the tree means moving these bounds.
      for (let k = 0; k < 16; k++) i.on('orange', 4).dot(4, [46 + ((k * 11) % 28), 14 + ((k * 7) % 20)])
      for (let k = 0; k < 8; k++) {
        // Blades lean right and left by turns. Since 5 and 9 share no factor, the eight tips all
        // get different heights: 40, 45, 41, 46 and so on.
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
        // The sheaf stands on (x, y) and s scales it from there. The outline takes fractions,
        // while the stalks and the band below are rounded to whole pixels.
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
        // Ties the sheaf where its outline bends, over the upper ends of the stalks. For the first
        // one, with s = 1.1, the band starts at (13, 37) and is 11 wide.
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
      // The const assertion keeps the ramp names as literals; a plain array would widen them to
      // string.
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
        // Ten petals at steps of 0.63 radians make almost exactly one full turn. They reach 10
        // across but 8 down, which tilts the flower a little.
        for (let a = 0; a < 10; a++)
          i.on(ramp, 3 + (a % 2)).leaf(x, y, x + Math.cos(a * 0.63) * 10, y + Math.sin(a * 0.63) * 8, 4)
        // Drawn last, because the heart covers the point where the petals meet.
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
      // The fruits are placed by hand to fit the tree at (42, 58): 43,26 is the top of its trunk
      // and 57,31 hangs by the end of a branch. If the tree moves, these must move with it.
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
      // The puffs grow from 3 to 5 as they rise and drift to the right, starting above the roof,
      // whose ridge is at y = 30.
      for (const [x, y, r] of points<Triple>('30,16,3 33,10,4 39,5,5'))
        i.on('rice', 3).blob(x, y, r, r * 0.75)
      bareTree(i, 66, 48)
      hut(i, 14, 50, { lit: true })
      // Three logs lie below and two rest in the gaps, halfway between their neighbours. The paler
      // blob leaves a ring of bark 1.2 wide, and the floor brings 51.5 to a whole pixel.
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
        // The joints follow the lean of the cane: at y = 8 the first has moved 3 * 0.875 = 2.6
        // from x = 14, so its dots fall on 16 and 17. They come before the leaves, while the
        // bamboo ramp is still set.
        for (let y = 8; y < 60; y += 11)
          i.dot(5, [Math.round(x + lean * (1 - y / 64)) - 1, y], [Math.round(x + lean * (1 - y / 64)), y])
        // One anchor serves all four leaves: 0.7 of the lean is about the mean offset of the cane
        // between y = 8 and y = 32.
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
      // The dark water lies inside a wider, paler blob, which remains visible as the rim of the
      // hole.
      i.on('water', 4).blob(36, 50, 11, 4.4).on('water', 1).blob(36, 50.5, 9, 3.2)
      // The line hangs from the tip of the rod and ends inside the hole, so rod, line and hole
      // must move together.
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
      // The stars keep clear of the moon at (62, 12), whose glow reaches 10 pixels: its radius of
      // 6 and 4 more.
      i.on('rice', 5).dot(5, '8,6 21,13 34,5 45,16 74,24 15,22')
      hut(i, 26, 52, { snow: true, lit: true })
      // Light falls from the two windows, which the hut at x = 26 puts at 29 and 43. Each patch
      // starts at that width and spreads towards the viewer.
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
      // The side twigs start on or close to the main branch, 30,38 and 16,46 being points of its
      // own path, so they grow out of it without a gap.
      i.on('bark', 2)
        .tube('0,58,4 16,46,3.2 30,38,2.4 50,34,1.8 76,16,0.9')
        .tube('30,38,1.8 36,22,1.2 50,8,0.8')
        .tube('16,46,1.6 18,28,1.1 10,12,0.8')
        .tube('52,33,1.2 66,40,0.8')
      // Snow lies on the upper side: the first strip is the stretch from 16,46 to 30,38 moved 2
      // left and 2 up.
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
      // The doors leave two columns of the darker frame between them, at 39 and 40, which reads as
      // the gap where they meet.
      i.on('plaster', 3)
        .box(0, 26, 16, 36)
        .box(64, 26, 16, 36)
        .on('wood', 2)
        .box(17, 22, 46, 40)
        .on('wood', 3)
        .box(21, 26, 18, 36)
        .box(41, 26, 18, 36)
      // The roof comes after the walls and hides their tops. Its snow ends above the eaves, so a
      // strip of tile stays visible.
      i.on('tile', 3)
        .poly('-4,26 4,12 76,12 84,26')
        .on('rice', 4)
        .poly('-2,22 5,9 75,9 82,22 70,18 55,21 40,17 26,21 12,18')
      // The board reaches up to y = 23, over the eaves at 26, and so has to follow the roof.
      i.on('red', 3).box(23, 32, 5, 24).box(52, 32, 5, 24).box(30, 23, 20, 5)
      // 25 and 54 are the middle columns of the two red strips, which are 5 wide.
      for (const x of [25, 54])
        i.on('straw', 4).dot(4, [x, 35], [x, 38], [x - 1, 41], [x + 1, 41], [x, 45], [x, 49], [x, 52])
      lantern(i, 9, 38)
      lantern(i, 70, 38)
    },
  },
]
