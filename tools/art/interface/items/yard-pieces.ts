/** What the cat makes for its yard, small. */
import { points } from '../../kit/icon'
import type { Draw } from '../item-families'

/**
 * The entries follow the same rule of depth: what stands behind is painted first.
 */
export const YARD_PIECES: Record<string, Draw> = {
  pc_fence: (i) => {
    // The rails come before the posts. They are 3 high, so their middle rows are 10 and 16, and
    // the nails in each post sit on exactly those rows.
    i.on('wood', 3).box(1, 9, 22, 3).on('wood', 3).box(1, 15, 22, 3)
    for (const x of [3, 10, 17])
      i.on('wood', 4)
        .poly([
          [x, 6],
          [x + 2, 3],
          [x + 4, 6],
          [x + 4, 21],
          [x, 21],
        ])
        .dot(1, [x + 2, 10], [x + 2, 16])
  },
  pc_fence_stone: (i) => {
    // The darkest stone fills the whole wall and is what remains visible as joints. Each group of
    // four numbers is a stone: centre, half width and tone, while the half height is fixed at 3.
    // The rows run from the ground upwards, so upper stones overlap lower ones.
    i.on('stone', 0).box(2, 7, 20, 14)
    for (const [x, y, r, t] of points<readonly [number, number, number, number]>(
      '5,18.5,3.8,2 12,18.5,3.6,3 19,18.5,3.6,2 4,13,2.6,3 9,13,3.2,2 15,13,3.4,3 20.2,13,2.4,2 6,7.5,4,4 13,7,3.6,4 19,7.7,3.2,4',
    ))
      i.on('stone', t).blob(x, y, r, 3)
    i.on('leaf', 4).dot(4, '9,10 10,10 16,16').dot(3, '9,11 16,15')
  },
  pc_path_dirt: (i) => {
    i.on('leaf', 3).blob(12, 13, 10.8, 8.6)
    i.on('earth', 4).poly('7,6 15,5 18,8 16,12 18,17 15,21 6,21 4,16 7,12 5,9')
    // A print is one oval with three dots above it; the second, lower print follows the same
    // pattern.
    i.on('earth', 1).blob(10, 10.5, 1.7, 1.4).dot(1, '8,7 10,7 12,8')
    i.on('earth', 1).blob(12, 17.5, 1.7, 1.4).dot(1, '10,14 12,14 14,15')
  },
  pc_path_stone: (i) => {
    // The path widens from 18 pixels at the top to 22 at the bottom, as if seen lying away from
    // the viewer. The slabs leave narrow strips of green between them, and their tones alternate
    // crosswise.
    i.on('leaf', 2).poly('3,4 21,4 23,20 1,20')
    i.on('stone', 5).poly('4,5 12,5 11,11 3,11').on('stone', 4).poly('13,5 20,5 21,11 12,11')
    i.on('stone', 4).poly('3,12 8,12 7,19 2,19').on('stone', 5).poly('9,12 21,12 22,19 8,19')
  },
  pc_path_plank: (i) => {
    i.on('wood', 1).box(4, 4, 3, 18).on('wood', 1).box(17, 4, 3, 18)
    // The index drives it all: `n & 1` alternates the tones, and from the third plank on `n >> 1`
    // and `n & 2` widen the board. For n = 2 that gives a box at 1,13, 22 wide, in tone 4. The
    // nails at x 5 and 18 fall on the middle of the beams beneath.
    for (const [n, y] of [3, 8, 13, 18].entries())
      i.on('wood', 4 + (n & 1))
        .box(2 - (n >> 1), y, 20 + (n & 2), 4)
        .dot(1, [5, y + 2], [18, y + 2])
  },
  pc_crate: (i) => {
    i.on('wood', 5).poly('4,5 20,5 22,10 2,10')
    i.on('wood', 3).box(2, 10, 20, 11).line('3,14 20,14', 1).line('3,17 20,17', 2)
    // One `on` serves all four iron corners, which cover the ends of the slat lines.
    i.on('iron', 3).box(2, 10, 4, 3).box(18, 10, 4, 3).box(2, 18, 4, 3).box(18, 18, 4, 3)
    i.on('wood', 0).dot(0, '10,13 13,13 9,15 11,15 12,15 14,15 10,16 11,16 12,16 13,16')
  },
  pc_well_stone: (i) => {
    // The posts go first: the stone ring then covers their feet and the roof their tops.
    i.on('wood', 3).box(5, 8, 2, 9).on('wood', 3).box(17, 8, 2, 9)
    i.on('stone', 3).poly('3,15 21,15 20,21 17,22 7,22 4,21').on('stone', 5).blob(12, 15, 9, 3.4)
    i.on('water', 2).blob(12, 15.4, 6.4, 1.8).on('stone', 1).dot(1, '8,19 8,20 13,19 13,20 17,19')
    i.on('tile', 3).poly('7,2 17,2 22,9 2,9').dot(1, '7,5 7,6 6,7 12,4 12,5 12,6 12,7 16,5 17,6 17,7')
  },
  pc_bridge: (i) => {
    i.on('water', 2).poly('4,14 20,14 22,21 2,21').dot(4, '8,17 9,17 10,17 14,19 15,19 16,19')
    i.on('wood', 2).box(2, 12, 3, 9).on('wood', 2).box(19, 12, 3, 9)
    // The planks rise from y 12 to 10 and fall again, which makes the arch. Their left edges come
    // out at 1, 5, 8, 12, 16 and 20; as each is 4 wide, the rounding leaves no gap and the last
    // one ends at the right bank.
    for (const [n, y] of [12, 11, 10, 10, 11, 12].entries())
      i.on('wood', 3 + (n & 1)).box(1 + Math.round(n * 3.7), y, 4, 5)
    // The middle post starts two pixels higher to meet the handrail, which peaks at 12,4.
    for (const x of [3, 11, 19]) i.on('wood', 3).box(x, x === 11 ? 4 : 6, 2, 7)
    i.on('wood', 5).tube('2,7 7,5 12,4 17,5 22,7', 0.9)
  },
  pc_rain_barrel: (i) => {
    i.on('wood', 3).poly('5,6 19,6 21,13 19,21 16,22 8,22 5,21 3,13')
    // The staves use the wood of the barrel at a darker tone. They have to be drawn before the
    // hoops, which run across them.
    for (const x of [8, 12, 16])
      i.line(
        [
          [x, 9],
          [x, 20],
        ],
        2,
      )
    i.on('iron', 3).box(4, 10, 16, 2).box(4, 17, 16, 2)
    // Rim and water come last, since the opening covers the top ends of the barrel's sides.
    i.on('wood', 5).blob(12, 6, 7.8, 3.6).on('water', 3).blob(12, 6.4, 5.8, 2.2).dot(5, '9,6 10,6')
  },
  pc_stone_mill: (i) => {
    i.on('wood', 3).blob(12, 17.5, 10.8, 4.4).on('rice', 4).blob(12, 16.8, 8.8, 3)
    i.on('stone', 3).poly('5,9 19,9 19,16 16,18 8,18 5,16').line('6,13 17,13', 1)
    // The top stone is lighter than the side, and the dark hole lies slightly off its centre.
    i.on('stone', 5).blob(12, 8.6, 7.4, 3.4).on('dark', 0).blob(13, 8.6, 1.8, 1)
    i.on('wood', 4).box(16, 2, 2, 7)
  },
  pc_scarecrow: (i) => {
    // The straw arms are longer than the sleeves, 2 to 21 against 4 to 20, so a little straw
    // sticks out at both cuffs once the coat is on.
    i.on('wood', 2).box(11, 14, 2, 8).on('straw', 4).tube('2,13 21,13', 1.2)
    i.on('blue', 3).poly('4,11 20,11 20,15 16,15 17,20 7,20 8,15 4,15')
    i.on('straw', 4).blob(12, 8.5, 3.8, 3.6).dot(0, '10,8 13,8').on('red', 3).box(8, 11, 8, 2)
    i.on('straw', 3).poly('11,1 13,1 20,7 4,7')
  },
  pc_flowerbed: (i) => {
    i.on('soil', 2).poly('3,11 21,11 22,18 2,18').on('leaf', 3)
    i.blob(6.5, 12.5, 3.8, 3.6).blob(12, 11.5, 4, 4).blob(17.5, 12.5, 3.8, 3.6)
    // The index picks the colour, so the list must hold one for each point; a sixth point would
    // hand `undefined` to `on`, and the `!` would hide that from the compiler. The gold flower, n
    // = 2, gets a dark heart of tone 1, as gold 4 on gold 4 would vanish.
    for (const [n, [x, y]] of points('6,8.5 12,5.5 18,8.5 9,12 15.2,12.2').entries())
      i.on((['blossom', 'red', 'gold', 'rice', 'blue'] as const)[n]!, 4)
        .blob(x, y, 2.2)
        .on('gold', n === 2 ? 1 : 4)
        .dot(n === 2 ? 1 : 4, [Math.floor(x), Math.floor(y)])
    // Each hoop is 3.5 wide and the next begins 4 further on: x = 1 goes up at 2, across at y 17
    // and down at 5.5. They are painted last, in front of the soil.
    for (const x of [1, 5, 9, 13, 17])
      i.on('bamboo', 4).tube(
        [
          [x + 1, 21],
          [x + 1, 17],
          [x + 4.5, 17],
          [x + 4.5, 21],
        ],
        0.7,
      )
  },
  pc_drying_rack: (i) => {
    i.on('wood', 3).tube('4,3 2,21', 0.6).tube('20,3 22,21', 0.6)
    i.on('gold', 3).poly('7,7 10,7 11,17 6,17').dot(5, '8,12 7,14 9,14 8,16')
    i.on('leaf', 3).poly('12,7 15,7 17,13 15,17 12,17 11,13').dot(5, '13,9 13,11 14,14')
    // The red clips and the rail come after the pieces that hang from them and cover their upper
    // edges.
    i.on('red', 3).box(7, 7, 3, 1).box(12, 7, 3, 1).on('wood', 4).tube('1,5.5 22,5.5', 1)
  },
}
