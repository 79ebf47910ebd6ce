/** What things are made of, and what is made. */
import { type Icon, points, type Pt } from '../../kit/icon'
import type { RampName } from '../../kit/palette'
import { type Draw, culm, heap, ingot, log, stones } from '../item-families'

/**
 * Draws the body that both book items share; only the ramp of the cover differs. The dark back
 * spans x 5 to 20 and y 3 to 21, the front starts at x 7 and ends at y 20, so a spine two units
 * wide and one dark row at the bottom stay visible.
 */
function book(i: Icon, cover: RampName): void {
  i.on(cover, 1).box(5, 3, 15, 18).on(cover, 2).box(7, 3, 13, 17).on(cover, 3).box(7, 3, 13, 2)
  i.on('cream', 4).box(9, 6, 4, 10).on('ink', 1).box(10, 7, 2, 3).box(10, 11, 2, 4)
  i.on('cream', 4)
  // The stitches are two units wide from x 5, exactly the width of the spine left uncovered above.
  for (const y of [5, 9, 13, 17]) i.box(5, y, 2, 1)
}

export const MATERIALS: Record<string, Draw> = {
  /** A small stoppered bottle of clay, with a drop of oil on its belly. */
  lamp_oil: (i) => {
    // The neck, y 5 to 8, covers the top of the body at y 7, and the stopper ends at y 5, right
    // where the neck begins.
    i.on('earth', 3).poly('9,7 15,7 19,12 19,18 16,22 8,22 5,18 5,12').on('earth', 4).box(8, 5, 8, 3)
    i.on('straw', 4).box(10, 1, 4, 4)
    i.on('straw', 5).poly('12,11 15,16 14,19 10,19 9,16')
  },
  /** Thin sticks in a sleeve of red paper. */
  incense: (i) => {
    // A height of 20 - top makes the sticks end together at y 20 however high they start: top 4
    // gives 16, top 1 gives 19. The remainder test alternates the tones, since 7, 11 and 15 leave
    // 3 and get tone 4, while 9 and 13 leave 1 and get 3.
    for (const [x, top] of [
      [7, 4],
      [9, 2],
      [11, 3],
      [13, 1],
      [15, 3],
    ] as Pt[])
      i.on('earth', x % 4 === 3 ? 4 : 3).box(x, top, 2, 20 - top)
    // The sleeve ends at y 18, so the sticks still show for two units below it.
    i.on('red', 3).box(6, 10, 12, 8).on('red', 4).box(7, 11, 3, 6)
    i.on('straw', 5).box(6, 13, 12, 2)
  },
  /** Two sewn books with a paper label; the one about people bears a seal. */
  village_book: (i) => book(i, 'water'),
  people_book: (i) => {
    book(i, 'red')
    i.on('cream', 3).box(15, 13, 3, 3).on('red', 1).dot(1, '16,14')
  },
  wood: (i) => {
    log(i, 7.5, 8)
    log(i, 5, 15.5)
    log(i, 10, 18)
    i.on('straw', 3).line('14,3 18,18', 4)
  },
  stone: (i) => {
    stones(i, 'stone', 4)
  },
  fiber: (i) => {
    // The ring closes because its last point repeats the first, 5,9; changing one means changing
    // the other. The second tube is the loose end.
    i.on('straw', 3).tube('5,9 12,5.5 19,9 19,14 12,18 5,14 5,9', 2.5).on('straw', 3).tube('15,17 20,21', 1.4)
    i.on('straw', 1)
    // Twelve places clockwise round the ring, each marked with two diagonal dots: 5,8 also marks
    // 6,9. This gives the look of twisted strands.
    for (const [x, y] of [
      [5, 8],
      [8, 6],
      [11, 5],
      [14, 6],
      [17, 7],
      [19, 10],
      [18, 14],
      [15, 16],
      [12, 18],
      [9, 17],
      [6, 15],
      [4, 12],
    ] as Pt[])
      i.dot(1, [x, y], [x + 1, y + 1])
  },
  iron_ingot: ingot('iron'),
  fence_panel: (i) => {
    for (const x of [2, 7, 13, 18]) {
      // The remainder is 2 for x 2 and 7, which pass 4, and 3 for x 13 and 18, which pass 3, so
      // the left and right halves of the panel differ.
      culm(i, x, x % 5 === 2 ? 4 : 3, 21)
    }
    i.on('iron', 2).box(1, 8, 22, 2).box(1, 16, 22, 2)
  },
  lantern_kit: (i) => {
    i.on('wood', 2)
      .box(11, 14, 2, 7)
      .on('stone', 3)
      .box(7, 20, 10, 2)
      .on('tile', 2)
      .poly('4,7 12,2 20,7')
      .on('wood', 2)
      .box(6, 7, 12, 9)
    // The panes cover x 7 to 11 and 13 to 17 of a wooden box from 6 to 18, leaving a bar of two
    // units between them and a frame of one unit at either side.
    i.on('orange', 5)
      .box(7, 8, 4, 6)
      .box(13, 8, 4, 6)
      .on('orange', 6)
      .dot(6, '9,11 9,12 14,11 14,12 8,10 15,10')
  },
  basket: (i) => {
    i.on('red', 2).tube('6,9 5,15 7,19', 1).on('straw', 3).poly('4,7 20,7 18,21 6,21')
    i.on('straw', 1)
    // Rows at y 10, 13, 16 and 19 alternate between even and odd, so they start at x 6, 8, 6 and
    // 8. With a step of 4 the marks are staggered like bricks: 6, 10, 14 and then 8, 12, 16.
    for (let y = 10; y < 20; y += 3)
      for (let x = 6 + (y % 2) * 2; x < 18; x += 4) i.dot(1, [x, y], [x + 1, y])
    i.on('straw', 4)
      .blob(12, 7, 9, 3.2)
      .on('wood', 1)
      .blob(12, 7, 6.6, 1.8)
      .on('leaf', 4)
      .leaf(9, 7, 6, 2, 3.6)
      .on('leaf', 4)
      .leaf(11, 7, 13, 1.5, 3.6)
      .on('berry', 3)
      .blob(15.5, 5.8, 2.6, 2.4)
  },
  bamboo_strip: (i) => {
    // The remainders make the ends uneven without a table of heights: x 4 runs from y 19 to 4, x 8
    // from 20 to 5, x 12 from 19 to 3.
    for (const [x, t] of points('4,3 8,4 12,3 16,4'))
      i.on('bamboo', t).tube(
        [
          [x, 20 - (x % 8) / 4],
          [x + 3, 3 + (x % 3)],
        ],
        1.2,
      )
    i.on('red', 3).poly('3,11 21,11 21,14 3,14')
  },
  green_bamboo: (i) => {
    culm(i, 4, 3, 21)
    culm(i, 15, 5, 21)
    // The middle culm is drawn last so that it stands in front of the other two.
    culm(i, 9, 1, 22)
    i.on('straw', 3).box(3, 13, 17, 2).on('leaf', 4).leaf(18, 5, 23, 2, 3)
  },
  nails: (i) => {
    // x and y place the top of the shaft and d shifts its point sideways, 14 units lower. For
    // 17,4,-4 the point is at 13,18 and the head spans x 14 to 20.
    const nail = (x: number, y: number, d: number) =>
      i
        .on('iron', 3)
        .tube([
          [x, y, 1.2],
          [x + d, y + 14, 0.6],
        ])
        .on('iron', 4)
        .box(x - 3, y - 1, 6, 2)
    nail(6, 5, 3)
    nail(17, 4, -4)
    nail(12, 7, 1)
  },
  timber: (i) => {
    // The beams are 5 high and their y values 5 apart, so they stack without a gap; the top one is
    // shifted two units to the right.
    for (const [x, y] of points('2,14 2,9 4,4'))
      i.on('wood', 4)
        .poly([
          [x, y],
          [x + 18, y],
          [x + 18, y + 5],
          [x, y + 5],
        ])
        .line(
          [
            [x + 7, y + 2],
            [x + 15, y + 2],
          ],
          3,
        )
        .on('wood', 6)
        .box(x, y, 3, 5)
  },
  ash: heap('stone', 4),
  compost: heap('earth', 1, (i) => i.on('leaf', 4).leaf(12, 9, 17, 5, 3.6)),
  /** Wet: it shines and runs. */
  mud: (i) => {
    i.on('tile', 1)
      .blob(12, 18, 10, 3.8)
      .on('tile', 2)
      .blob(8, 15, 5, 4.4)
      .on('tile', 2)
      .blob(14.5, 13.5, 5.6, 5.8)
    i.dot(5, '12,9 13,9 11,10 6,12 7,12 18,18 19,18').dot(0, '15,15 9,17')
  },
  manure: (i) => {
    i.on('wood', 3).tube('5,9 8,2.5 16,2.5 19,9', 0.9).on('wood', 4).poly('3,9 21,9 19,21 5,21')
    i.on('wood', 2)
      .line('9,10 9,20', 2)
      .line('14,10 14,20', 2)
      .on('straw', 3)
      .box(4, 16, 16, 2)
      .on('wood', 5)
      .blob(12, 9, 9.4, 3)
    // This soil blob is two units narrower on each side than the wooden one before it, which
    // leaves a rim around the load.
    i.on('soil', 1).blob(12, 8, 7.4, 3).dot(3, '9,7 13,6 15,8').on('straw', 4).dot(4, '11,8 16,7 8,8')
  },
  /** The board of a sluice, with the bar to lift it by. */
  gate_board: (i) => {
    i.on('wood', 3).box(5, 5, 14, 17).on('wood', 2).line('9,6 9,20', 2).line('14,6 14,20', 2)
    // The bar reaches three units past the board on each side.
    i.on('wood', 5).box(2, 2, 20, 4).on('iron', 3).box(5, 12, 14, 2).dot(5, '6,12 17,12')
    i.on('water', 3).box(4, 20, 16, 2)
  },
  straw_mat: (i) => {
    i.on('straw', 3).poly('5,5 19,3 22,15 8,18')
    // The lines drop from y to y - 2 towards the right, the same slope as the mat's upper edge,
    // which runs from 5 to 3. They use the straw ramp selected above.
    for (const y of [7, 10, 13])
      i.line(
        [
          [6, y],
          [20, y - 2],
        ],
        1,
      )
    i.on('red', 3).line('9,5 12,16', 3).line('16,4 19,15', 3)
    i.on('straw', 4).tube('6,19.5 20,16.5', 2.6).on('straw', 1).blob(5.5, 19.5, 1.4)
  },
  woodbench_kit: (i) => {
    // The legs start at y 13 and the top ends at 14, so the seat drawn over them hides where they
    // join.
    i.on('wood', 2)
      .box(4, 13, 3, 9)
      .box(17, 13, 3, 9)
      .on('wood', 3)
      .box(5, 17, 14, 2)
      .on('wood', 5)
      .box(1, 10, 22, 4)
    i.on('iron', 4)
      .poly('3,4 15,7 15,10 3,7')
      .dot(2, '4,7 6,8 8,8 10,9 12,9')
      .on('wood', 3)
      .tube('16,8 20,6', 1.7)
  },
  jiegao_kit: (i) => {
    // At x 12 the beam is at about y 6.8, so it rests on the post's upper end at y 7. Shift either
    // one and they come apart.
    i.on('wood', 3).tube('12,21 12,7', 1.4).on('wood', 4).tube('2,11 21,3', 1.2)
    // The weight hangs at the low end of the beam; the rope runs from the high end to y 13, the
    // bucket's upper edge.
    i.on('stone', 3)
      .blob(4, 12, 3.2, 3)
      .on('straw', 3)
      .line('20,4 20,13', 3)
      .on('wood', 4)
      .poly('17,13 23,13 22,19 18,19')
      .on('wood', 2)
      .box(17, 15, 6, 1)
    i.on('earth', 3).blob(12, 21, 5, 1.6)
  },
  granary_tag: (i) => {
    i.on('red', 3).tube('12,6 8,2 15,1.8 12,6', 0.7).on('wood', 4).poly('8,6 16,6 19,9 19,21 5,21 5,9')
    i.on('wood', 1)
      .blob(12, 9, 1.4)
      .on('ink', 1)
      .line('9,13 15,13', 1)
      .line('12,12 12,19', 1)
      .line('9,15 10,18', 1)
      .line('15,15 14,18', 1)
  },
  fair_flag: (i) => {
    i.on('wood', 4)
      .tube('4,2 6,22', 1.1)
      .on('straw', 4)
      .poly('5,3 21,5 22,14 6,16')
      .on('red', 3)
      .poly('6,5 19,6 20,12 7,14')
    i.on('cream', 5).line('10,8 16,8', 5).line('13,7 13,12', 5).line('10,10 16,10', 5)
  },
  couplet: (i) => {
    // Each strip is 7 wide, so x + 3 is its middle column. The strokes take turns upright and
    // level down that column, and the strips at 4 and 13 leave a gap of two units.
    for (const x of [4, 13]) {
      i.on('red', 3)
        .box(x, 2, 7, 20)
        .on('straw', 4)
        .line(
          [
            [x + 3, 5],
            [x + 3, 7],
          ],
          4,
        )
        .line(
          [
            [x + 2, 10],
            [x + 4, 10],
          ],
          4,
        )
        .line(
          [
            [x + 3, 13],
            [x + 3, 15],
          ],
          4,
        )
        .line(
          [
            [x + 2, 18],
            [x + 4, 18],
          ],
          4,
        )
    }
  },
}
