/** Furniture, small: one mark that tells each piece, no more. */
import type { Icon, Pt } from '../../kit/icon'
import { points } from '../../kit/icon'
import type { RampName } from '../../kit/palette'
import type { Draw } from '../item-families'

/** A red lantern, `r` wide to either side. */
const lantern = (i: Icon, x: number, y: number, r: number) =>
  i
    .on('red', 3)
    .blob(x, y, r, r * 0.86)
    .on('gold', 3)
    .box(Math.round(x - r * 0.45), Math.round(y - r * 0.95) - 1, Math.round(r * 0.9), 2)
    .box(Math.round(x - r * 0.45), Math.round(y + r * 0.8) - 1, Math.round(r * 0.9), 2)
/** A blossom with its heart. */
const flower = (i: Icon, ramp: RampName, x: number, y: number, r = 2) =>
  i
    .on(ramp, 4)
    .blob(x, y, r)
    .on(ramp === 'gold' ? 'orange' : 'gold', 3)
    .dot(3, [Math.floor(x), Math.floor(y)])
/**
 * The rim is one tone above the body and juts out a pixel on both sides. The glaze therefore needs
 * a ramp with a step above `tone`. The icon is returned so that a plant can be chained on; it must
 * come after the pot.
 */
const pot = (i: Icon, glaze: RampName, tone = 3) =>
  i
    .on(glaze, tone)
    .poly('6,15 18,15 16,22 8,22')
    .on(glaze, tone + 1)
    .box(5, 14, 14, 3)
/** Table top on two legs. */
const table = (i: Icon, y: number, x = 2, w = 20) =>
  i
    .on('wood', 2)
    .box(x + 2, y + 3, 2, 21 - y - 2)
    .on('wood', 2)
    .box(x + w - 4, y + 3, 2, 21 - y - 2)
    .on('wood', 4)
    .box(x, y, w, 4)
/**
 * Makes a rug drawing from its colours. `middle` runs last, on top of border and field, and should
 * keep to columns 4 to 19 and rows 6 to 17 or it will paint over the border.
 */
const rug =
  (field: RampName, tone: number, border: RampName, middle: Draw): Draw =>
  (i) => {
    i.on(border, 4)
    // Fringe on both short ends: rows 5, 7 and so on to 19, in columns 1 and 22, just outside the
    // border box that spans 2 to 21.
    for (let y = 5; y < 20; y += 2) i.dot(4, [1, y], [22, y])
    // The 16 by 12 field sits inside the 20 by 16 border, two pixels in on all sides.
    i.on(border, 3).box(2, 4, 20, 16).on(field, tone).box(4, 6, 16, 12)
    middle(i)
  }

/** What hidden places hold. */
const KEEPSAKES: Record<string, Draw> = {
  furn_chime_string: (i) => {
    i.on('wood', 3).box(3, 2, 18, 2)
    // The second number sets how low a bell hangs. For 10,10 the string fills rows 4 to 10, the
    // bell runs from row 11 to 17, and the clapper starts at row 18. A larger value soon runs off
    // the bottom.
    for (const [x, y] of [
      [4, 6],
      [10, 10],
      [16, 7],
    ] as const) {
      i.on('straw', 2)
        .box(x + 1, 4, 1, y - 3)
        .on('gold', 3)
        .poly(`${x},${y + 1} ${x + 4},${y + 1} ${x + 5},${y + 7} ${x - 1},${y + 7}`)
      i.on('blue', 3).box(x + 1, y + 8, 2, 4)
    }
  },
  // Ears and head are painted under one `on` and so share a single tone. The face dots at the end
  // take the wood ramp from the base, though they lie on the head.
  furn_cat_carving: (i) =>
    i
      .on('wood', 4)
      .blob(12, 16, 6, 6)
      .on('wood', 5)
      .poly('6,3 10,6 14,6 18,3 18,11 6,11')
      .blob(12, 10, 6, 4.6)
      .on('wood', 2)
      .box(5, 20, 14, 3)
      .dot(1, '9,9 14,9 11,11 12,11'),
  furn_dovecote: (i) => {
    i.on('bamboo', 4).poly('12,1 21,8 3,8').on('straw', 4).box(4, 8, 16, 13).on('wood', 2).box(3, 20, 18, 2)
    // Both posts stand two pixels in from the wall's edges, which are columns 4 and 19.
    for (const x of [6, 17]) i.on('bamboo', 3).box(x, 8, 1, 12)
    i.on('ink', 1).blob(12, 14, 3.4, 4)
  },
  furn_old_kite: (i) =>
    i
      .on('straw', 4)
      .poly('12,9 2,3 5,12 11,14 7,22 12,18 17,22 13,14 19,12 22,3')
      .on('ink', 2)
      .poly('12,10 4,5 6,9 11,13')
      .poly('12,10 20,5 18,9 13,13')
      .on('red', 3)
      .blob(12, 9, 2, 2),
  // Outer wall, rim and hollow are stacked in that order, each smaller than the last. The closing
  // twigs are in the earth ramp that the hollow set.
  furn_old_nest: (i) =>
    i
      .on('straw', 2)
      .blob(12, 15, 10, 6)
      .on('straw', 4)
      .blob(12, 12, 10, 5)
      .on('earth', 1)
      .blob(12, 12, 6.6, 2.8)
      .line('3,16 7,18', 4)
      .line('16,18 20,15', 4),
  furn_roof_lamp: (i) =>
    i
      .on('iron', 1)
      .box(11, 13, 2, 7)
      .on('iron', 2)
      .box(7, 20, 10, 2)
      .on('gold', 2)
      .poly('6,10 18,10 15,14 9,14')
      .on('orange', 4)
      .poly('12,2 15,7 12,10 9,7')
      .on('gold', 5)
      .box(11, 6, 2, 3),
}
/**
 * Furniture drawings by item id. The keepsakes are spread in first, so an entry below with the
 * same key would replace one of them. Shared parts come from `lantern`, `flower`, `pot`, `table`
 * and `rug`; most pieces are painted from back to front by their own function.
 */
export const FURNITURE: Record<string, Draw> = {
  ...KEEPSAKES,
  furn_scroll_art: (i) => {
    // The paper leaves two pixels of blue at the sides and three above and below. The rods come
    // last and stick out two pixels past the mount on either side.
    i.on('blue', 3).box(5, 3, 14, 18).on('cream', 4).box(7, 6, 10, 12)
    i.on('ink', 3).poly('7,13 10,8 13,12 15,10 17,13 17,14 7,14').on('ink', 2).line('9,16 12,16', 2)
    i.on('red', 3).dot(3, '15,16').on('wood', 3).box(3, 2, 18, 2).on('wood', 3).box(3, 20, 18, 2)
  },
  furn_bamboo_blind: (i) => {
    i.on('straw', 4).box(3, 4, 18, 12)
    // The slat lines end at column 20, the last one of a box that starts at 3 and is 18 wide. They
    // keep the straw ramp of the blind.
    for (const y of [6, 9, 12])
      i.line(
        [
          [3, y],
          [20, y],
        ],
        2,
      )
    i.on('straw', 4).tube('3,16.5 20,16.5', 2.2).on('wood', 3).box(2, 2, 20, 3)
    // The cords are painted after the rolled-up end so that they hang in front of it. The tassels
    // are 3 wide and centred on cord columns 6 and 17.
    i.on('red', 3).box(6, 5, 1, 14).box(17, 5, 1, 14).box(5, 19, 3, 3).box(16, 19, 3, 3)
  },
  furn_red_lantern: (i) => {
    i.on('wood', 2).box(11, 1, 2, 3)
    // With a radius of 8 the gold caps are 7 wide, starting at column 8 on rows 1 and 15.
    // `lantern` leaves the gold ramp active, so the ribs must name red again.
    lantern(i, 12, 10, 8).on('red', 1).line('9,6 8,10 9,14', 2).line('15,6 16,10 15,14', 1)
    i.on('gold', 4).box(11, 18, 2, 5)
  },
  furn_screen: (i) => {
    // The middle panel is last in the list and two rows higher, so it stands in front and overlaps
    // the left one at column 8.
    for (const [x, y] of points('1,4 16,4 8,2')) {
      i.on('wood', 2)
        .box(x, y, 8, 18)
        .on('cream', 4)
        .box(x + 2, y + 2, 4, 11)
      i.on('wood', 1).box(x + 2, y + 14, 4, 2)
    }
    // These strokes are placed by hand inside the papers: the middle paper covers columns 10 to
    // 13, the outer ones 3 to 6 and 18 to 21. If a panel moves, they must move with it.
    i.on('ink', 2).line('11,6 11,13', 2).dot(2, '12,8 13,7 10,10').line('4,8 4,15', 3).line('19,8 19,15', 3)
  },
  furn_scholar_desk: (i) => {
    // The top is 22 wide from column 1 and the legs stand at columns 3 and 19. Leg height is 21 -
    // 12 - 2 = 7 from row 15, so they end on row 21; the formula gives that same last row for
    // other heights too.
    table(i, 12, 1, 22)
    i.on('cream', 4).poly('11,8 21,8 22,12 10,12').on('ink', 2).dot(2, '13,9 13,10 15,9 18,9 18,10 20,10')
    i.on('ink', 1).box(5, 9, 5, 3).on('bamboo', 4).line('3,3 3,9', 4).on('red', 3).line('6,3 6,8', 3)
  },
  furn_antique_shelf: (i) => {
    i.on('wood', 2).box(3, 1, 18, 21).on('dark', 0).box(5, 3, 14, 17)
    // A shelf on row 9 at the left and one on row 13 at the right, split by an upright at column
    // 12.
    i.on('wood', 4).box(5, 9, 8, 2).box(12, 3, 1, 17).box(12, 13, 7, 2)
    // Centre plus half height puts each piece on its shelf: 7 + 2.2 is about 9 and 10.5 + 2.6
    // about 13. The two lower ones reach 19.7, just above the floor at row 20.
    i.on('blue', 3)
      .blob(8.5, 7, 2.4, 2.2)
      .on('red', 3)
      .blob(8.5, 16.5, 2.8, 3.2)
      .on('leaf', 4)
      .blob(16, 10.5, 2.2, 2.6)
    i.on('rice', 4).blob(16, 17.5, 2.2)
  },
  furn_round_chair: (i) => {
    i.on('wood', 2).box(6, 14, 2, 8).on('wood', 2).box(16, 14, 2, 8).on('wood', 3).box(10, 4, 4, 9)
    i.on('straw', 4).poly('6,12 18,12 20,15 4,15').on('wood', 3).box(4, 15, 16, 2)
    // The curved rail is last and passes in front of the back board.
    i.on('wood', 4).tube('3,11 3.5,6 8,3 12,2.4 16,3 20.5,6 21,11', 1.2)
  },
  furn_incense_stand: (i) => {
    table(i, 14, 4, 16)
    // The feet fill rows 11 to 13 and so stand on the table top at row 14.
    i.on('gold', 2)
      .box(8, 11, 2, 3)
      .box(14, 11, 2, 3)
      .on('gold', 2)
      .blob(12, 9, 5, 3.4)
      .box(6, 5, 2, 4)
      .box(16, 5, 2, 4)
    i.on('red', 3).line('12,3 12,6', 3).on('rice', 4).line('12,1 13,2', 4)
  },
  furn_flower_stand: (i) => {
    table(i, 16, 4, 16)
    // The branches start at 12,11 and 12,10, where the vase and its neck are painted next, so they
    // seem to grow out of it. The blossoms follow on top of the twigs.
    i.on('bark', 2)
      .line('12,11 9,6 6,3', 2)
      .line('12,10 15,6 18,4', 2)
      .on('blue', 3)
      .blob(12, 13, 3.2, 3.4)
      .box(11, 9, 3, 2)
    for (const [x, y] of points('6.5,3.5 10,6.5 18,4.5 14.5,7')) flower(i, 'blossom', x, y, 2)
  },
  furn_rug_blue: rug('rice', 4, 'blue', (i) =>
    i
      .on('blue', 3)
      .blob(12, 12, 4.4, 3.6)
      .on('rice', 5)
      .blob(12, 12, 1.6, 1.4)
      .on('blue', 3)
      .dot(3, '6,8 7,9 6,15 7,14 17,8 16,9 17,15 16,14'),
  ),
  furn_rug_red: rug('red', 3, 'gold', (i) =>
    i
      .on('leaf', 3)
      .blob(7.5, 12, 2, 1.6)
      .blob(16.5, 12, 2, 1.6)
      .on('blossom', 4)
      .blob(12, 12, 4.4, 4)
      .on('gold', 4)
      .blob(12, 12, 1.5),
  ),
  furn_cat_bed_2: (i) => {
    i.on('straw', 3).poly('1,12 23,12 21,19 17,21 7,21 3,19').on('straw', 4).blob(12, 12, 11, 5.6)
    // Weave marks, pairs of slanting pixels every 4 columns, in the straw ramp of the basket.
    for (const x of [5, 9, 13, 17]) i.dot(1, [x, 18], [x + 1, 19])
    i.on('blue', 3).blob(12, 12.4, 8.8, 4).on('red', 3).blob(15.5, 9.5, 4, 2.2)
  },
  furn_cat_bed_3: (i) => {
    i.on('red', 3)
      .poly('4,11 20,11 21,20 18,22 6,22 3,20')
      .on('gold', 3)
      .blob(12, 18, 5.4, 5)
      .on('dark', 0)
      .blob(12, 18.4, 4, 4)
    // The cushion must follow the dark opening, or the opening would swallow it.
    i.on('cream', 4).blob(12, 20.5, 3.6, 1.4)
    // The roof reaches down to row 12 while the walls begin at 11, and the overlap closes the
    // seam.
    i.on('blue', 3)
      .poly('11,3 13,3 19,7 22,12 2,12 5,7')
      .line('8,6 6,11', 2)
      .line('12,4 12,11', 2)
      .line('16,6 18,11', 1)
    i.on('gold', 4).blob(12, 2.6, 1.8)
  },
  furn_scratch_post: (i) => {
    i.on('wood', 3).blob(12, 20, 8, 2.4).on('straw', 4).box(9, 6, 6, 14)
    // The rope turns slant by one pixel, from 9,9 to 14,8 for the first, and span the post's full
    // width of 6.
    for (const y of [8, 11, 14, 17])
      i.line(
        [
          [9, y + 1],
          [14, y],
        ],
        2,
      )
    // The ball reaches down to 4.4 + 3.4 = 7.8 and covers the top of the post.
    i.on('red', 3).blob(12, 4.4, 3.4)
  },
  furn_yarn_ball: (i) => {
    i.on('red', 3).blob(11, 11.5, 8.6)
    // Strands in tones 4 and 1 on a tone 3 ball, all in the same red ramp.
    i.line('5,9 10,5 16,6', 4)
      .line('4,13 9,9 17,9', 1)
      .line('6,16 11,13 18,13', 1)
      .line('9,18 13,16 17,16', 4)
    // The loose end starts just inside the ball's edge and so looks attached.
    i.on('red', 4).tube('16,18 19,21 22,20', 0.7)
  },
  furn_fish_toy: (i) => {
    i.on('blue', 3).poly('15,12 22,6 21,12 22,18').on('blue', 4).blob(9.5, 12, 8, 5.4)
    i.on('rice', 4).line('8,8 7,12 8,16', 4).dot(4, '11,9 14,11 11,14').on('ink', 0).box(4, 10, 2, 2)
  },
  furn_cat_bowls: (i) => {
    // The third number is a flag for the filling: 0 is the dark food, 1 is water. The water bowl
    // is second and overlaps the first.
    for (const [x, y, n] of points<readonly [number, number, number]>('8,9,0 15.5,15,1')) {
      // The sides are worked out from the rim's centre: 8,9 gives 1,9 and 15,9 at the top, 13,15
      // and 3,15 at the foot.
      i.on('earth', 3)
        .poly([
          [x - 7, y],
          [x + 7, y],
          [x + 5, y + 6],
          [x - 5, y + 6],
        ])
        .on('earth', 5)
        .blob(x, y, 6.8, 3)
      // The filling is smaller than the rim and sits 0.3 lower, which leaves a pale ring around
      // it.
      i.on(n ? 'water' : 'dark', n ? 4 : 1).blob(x, y + 0.3, 5, 1.9)
    }
    i.on('iron', 4).tube('4.5,8 8,7 11,8', 1).dot(1, '10,7')
  },
  furn_stone_table: (i) => {
    i.on('stone', 2)
      .box(10, 11, 4, 9)
      .on('stone', 3)
      .blob(4.5, 17.5, 3.4, 3.8)
      .on('stone', 3)
      .blob(19.5, 17.5, 3.4, 3.8)
    // Two nearly equal discs, the upper one two rows higher: what is left of the tone 2 disc below
    // is the slab's edge. Foot and stools are painted earlier, so the slab covers the foot's upper
    // end.
    i.on('stone', 2)
      .blob(12, 10.5, 10, 4)
      .on('stone', 5)
      .blob(12, 8.5, 10, 4.2)
      .on('wood', 4)
      .poly('8,6 16,6 17,11 7,11')
    i.on('ink', 0).dot(0, '9,7 12,8 14,9').on('rice', 5).dot(5, '11,7 14,7 10,9')
  },
  furn_bonsai: (i) => {
    i.on('blue', 3)
      .poly('4,17 20,17 18,21 6,21')
      .on('bark', 3)
      .tube('12,17 9,13 14,9 11,5', 1.3)
      .tube('11,11 18,9', 0.8)
    // The first two cushions of needles cover the tips at 11,5 and 18,9, which is why they follow
    // the trunk.
    i.on('pine', 3)
      .blob(10, 4.5, 5.6, 2.8)
      .on('pine', 3)
      .blob(18, 8.5, 4, 2.2)
      .on('pine', 3)
      .blob(5, 11, 3.6, 2)
  },
  furn_lotus_vat: (i) => {
    i.on('blue', 2)
      .poly('2,12 22,12 21,18 17,22 7,22 3,18')
      .on('blue', 4)
      .blob(12, 12, 10, 3.8)
      .on('water', 2)
      .blob(12, 12.2, 8, 2.6)
    // The stem is painted before the flower, whose petals then cover its upper end.
    i.on('bamboo', 4).blob(8, 12, 3.6, 1.6).on('bamboo', 3).line('14,7 14,11', 3)
    i.on('blossom', 4).poly('9,4 12,5 14,1 16,5 19,4 17,8 11,8').dot(6, '14,3 14,4')
  },
  furn_drying_rack: (i) => {
    i.on('bamboo', 3).tube('4,2 2,21', 0.6).tube('20,2 22,21', 0.6)
    // The outline is built around the column `x`. For 7 it is 5 to 9 at the top, 6 to 8 at the
    // neck on row 8, and 4 to 10 at the belly on row 12. Both highlights rest on the middle
    // column.
    for (const x of [7, 16])
      i.on('earth', 3)
        .poly([
          [x - 2, 6],
          [x + 2, 6],
          [x + 1, 8],
          [x + 3, 12],
          [x + 1, 17],
          [x - 1, 17],
          [x - 3, 12],
          [x - 1, 8],
        ])
        .dot(1, [x, 10], [x, 13])
    i.on('red', 3)
      .tube('11.5,7 11.5,18', 1.3)
      .dot(5, '11,9 11,12 11,15')
      .on('bamboo', 4)
      .tube('1,5 22,5', 0.9)
  },
  furn_flower_trellis: (i) => {
    for (const x of [5, 12, 18]) i.on('bamboo', 4).box(x, 2, 1, 20)
    i.on('bamboo', 4)
      .box(2, 6, 20, 1)
      .box(2, 17, 20, 1)
      .on('leaf', 3)
      .blob(7, 7, 5, 4.6)
      .blob(16, 10, 5, 5)
      .blob(9, 16, 6, 4.4)
    // The third number picks the colour, 1 for plum and 0 for blue. As neither is gold, `flower`
    // gives them all a gold heart.
    for (const [x, y, k] of points<readonly [number, number, number]>(
      '6,6,0 16,7,1 11.5,11.5,0 18,13,0 7,16,1 13,18,0',
    ))
      flower(i, k ? 'plum' : 'blue', x, y, 2)
  },
  furn_cat_tree: (i) => {
    i.on('bark', 3)
      .poly('9,4 13,4 15,19 18,22 5,22 8,19')
      .on('straw', 4)
      .box(8, 14, 7, 4)
      .line('8,16 14,16', 2)
    // The trunk is done by now, so the platforms cut across it. The ball's string, in the ball's
    // red ramp, runs from the upper platform's left end at 4,6 down to the ball.
    i.on('wood', 4)
      .blob(17, 11.5, 5.4, 1.9)
      .on('wood', 5)
      .blob(10, 4, 7, 2.4)
      .on('red', 3)
      .blob(4, 10, 1.9)
      .line('4,6 4,8', 2)
  },
  furn_millstone: (i) => {
    i.on('stone', 3).poly('2,14 18,14 18,18 14,21 6,21 2,18').on('stone', 4).blob(10, 14, 8.4, 3.2)
    // The upper stone rests on the lower disc and has to follow it; the dark hole comes after the
    // pale top.
    i.on('stone', 3)
      .poly('4,9 16,9 16,13 13,15 7,15 4,13')
      .on('stone', 5)
      .blob(10, 9, 6.4, 2.6)
      .on('dark', 0)
      .blob(10, 9, 1.4, 0.9)
    i.on('straw', 3)
      .blob(18, 19, 5, 2.8)
      .on('gold', 4)
      .blob(18, 18.6, 3.6, 1.6)
      .on('wood', 4)
      .tube('15,8 21,5', 0.9)
  },
  furn_swing: (i) => {
    i.on('wood', 3)
      .tube('3.5,4 2.5,21', 0.8)
      .on('wood', 3)
      .tube('20.5,4 21.5,21', 0.8)
      .on('wood', 4)
      .box(1, 2, 22, 3)
    // The ropes start on row 5, right under the beam, and end on row 16, where the seat covers
    // their ends.
    i.on('straw', 4).box(8, 5, 1, 12).box(15, 5, 1, 12).on('wood', 5).box(6, 16, 12, 3)
  },
  furn_windmill: (i) => {
    i.on('wood', 3).box(11, 12, 2, 10)
    // The blades are quarter turns of one another about 12,10: the red corner 12,1 lies 9 above
    // the hub and its cream partner 21,10 lies 9 to the right. To move the wheel, shift all four
    // blades and the hub together.
    i.on('red', 3).poly('12,10 12,1 19,4').on('red', 3).poly('12,10 12,19 5,16')
    i.on('cream', 4)
      .poly('12,10 21,10 18,17')
      .on('cream', 4)
      .poly('12,10 3,10 6,3')
      .on('gold', 4)
      .blob(12, 10, 1.8)
  },
  furn_yard_gate: (i) => {
    i.on('earth', 4)
      .box(1, 13, 22, 9)
      .on('wood', 2)
      .box(6, 9, 12, 13)
      .on('wood', 4)
      .box(8, 11, 4, 11)
      .on('wood', 3)
      .box(12, 11, 4, 11)
      .dot(6, '11,16')
      .on('gold', 4)
      .dot(4, '11,16 12,16')
    // The short caps lie on the yard wall at either side; the roof is painted last and hides the
    // top of the door frame.
    i.on('tile', 3)
      .box(1, 12, 5, 2)
      .box(18, 12, 5, 2)
      .on('tile', 3)
      .poly('6,2 18,2 22,9 2,9')
      .dot(1, '7,5 6,7 10,4 10,6 14,4 14,6 17,5 18,7')
  },
  furn_yard_wall: (i) => {
    i.on('earth', 4)
      .box(3, 8, 18, 11)
      .dot(2, '6,13 7,13 8,13 14,11 15,11 16,16 17,16')
      .on('stone', 3)
      .box(3, 18, 18, 3)
    // The tile course covers rows 4 to 8 and overlaps the first row of the wall. Its joints are 4
    // columns apart.
    i.on('tile', 3).box(1, 4, 22, 5).dot(1, '4,6 4,7 8,6 8,7 12,6 12,7 16,6 16,7 20,6 20,7')
  },
  furn_koi_pond: (i) => {
    i.on('stone', 3)
    // Eleven stones on an ellipse around 12,12. 6.283 is a full turn in radians, so `k` of 0 lands
    // at 20.8,12 and the others follow in equal steps of angle. The lowest bit of `k` switches
    // between tones 3 and 4; because 11 is odd, the first and last stones are neighbours with the
    // same tone.
    for (let k = 0; k < 11; k++) {
      const a = (k / 11) * 6.283
      i.on('stone', 3 + (k & 1)).blob(12 + Math.cos(a) * 8.8, 12 + Math.sin(a) * 6.8, 2.5)
    }
    // The water comes after the stones and covers their inner sides, which makes the shore. The
    // fish are thickest at the middle point and thin at both ends.
    i.on('water', 2)
      .blob(12, 12, 7.8, 5.8)
      .on('orange', 4)
      .tube('7,12,0.8 10,10,1.5 13,10,0.8', 1)
      .on('rice', 5)
      .tube('12,15,0.8 15,14,1.4 17,12,0.7', 1)
      .on('red', 3)
      .dot(3, '15,14 14,13')
  },
  furn_pavilion: (i) => {
    i.on('stone', 4)
      .box(2, 19, 20, 3)
      .on('red', 3)
      .box(4, 10, 2, 9)
      .on('red', 3)
      .box(18, 10, 2, 9)
      .on('red', 2)
      .box(6, 15, 12, 1)
    // The roof must follow the columns: they start on row 10 and its eaves come down to row 11.
    i.on('stone', 4)
      .blob(12, 17, 3, 1.4)
      .on('tile', 3)
      .poly('11,3 13,3 17,7 23,11 1,11 7,7')
      .dot(1, '9,7 7,9 12,5 12,7 12,9 15,7 17,9')
      .on('gold', 4)
      .blob(12, 2.4, 1.5)
  },
  furn_couplets: (i) => {
    // Two strips, 8 wide, in columns 2 to 9 and 14 to 21. The red inside is a pixel smaller all
    // round and leaves a gold edge.
    for (const x of [2, 14]) {
      i.on('gold', 3)
        .box(x, 1, 8, 21)
        .on('red', 3)
        .box(x + 1, 2, 6, 19)
      // One pattern of nine pixels, repeated three times on both strips, stands in for writing. It
      // is 4 rows tall and set every 6, so 2 rows stay free between the signs.
      for (const y of [4, 10, 16])
        i.on('ink', 0).dot(
          0,
          [x + 2, y + 1],
          [x + 3, y],
          [x + 3, y + 1],
          [x + 4, y + 1],
          [x + 5, y + 1],
          [x + 3, y + 2],
          [x + 2, y + 3],
          [x + 4, y + 2],
          [x + 5, y + 3],
        )
    }
  },
  furn_lantern_string: (i) => {
    i.on('bamboo', 4).box(4, 2, 2, 20).on('bamboo', 4).box(3, 2, 16, 1)
    // At this size and spacing the caps meet: the first lantern's lower cap fills rows 9 and 10,
    // the second one's upper cap rows 8 and 9, so they hang as one string.
    for (const y of [6.5, 12.5, 18.5]) lantern(i, 14, y, 3.8)
  },
  furn_mugwort: (i) => {
    // Each string holds a single point, so taking the first result with `!` holds. The stem gets
    // its thickness when drawn: 12,16 and 5,3 become 12,16,1.2 and 5,3,0.5, thinner towards the
    // tip. A plain string for each stem would do the same.
    for (const [a, b] of [
      ['12,16', '5,3'],
      ['12,16', '19,3'],
      ['12,16', '9,1.5'],
      ['12,16', '15,1.5'],
    ].map((ends) => ends.map((end) => points(end)[0]!)) as [Pt, Pt][])
      i.on('bamboo', 3).tube([
        [...a, 1.2],
        [...b, 0.5],
      ])
    i.on('pine', 4).leaf(10, 14, 3, 9, 4).leaf(14, 14, 21, 9, 4).leaf(12, 13, 12, 4, 4)
    // The holder and its red band come last and cover 12,16, where the four stems meet.
    i.on('bamboo', 3).poly('10,17 14,17 17,22 7,22').on('red', 3).box(9, 15, 6, 2)
  },
  furn_rabbit_lantern: (i) => {
    i.on('wood', 3)
      .blob(7, 20, 2.4)
      .on('wood', 3)
      .blob(17, 20, 2.4)
      .on('cream', 4)
      .tube('8,8 6,2', 1.4)
      .tube('10,8 12,2', 1.4)
    // Body before head, and both after the ears, so the head covers the ears' feet on row 8.
    i.on('cream', 4)
      .blob(14.5, 14, 7.4, 5)
      .on('cream', 5)
      .blob(8, 10.5, 5, 4.4)
      .on('berry', 3)
      .box(5, 10, 2, 2)
      .on('gold', 4)
      .blob(15, 14, 2.8, 2)
  },
  furn_osmanthus_pot: (i) => {
    // `pot` hands back the icon, and the trunk fills rows 10 to 13 to end right above the rim at
    // 14. The crown then covers the trunk's upper end.
    pot(i, 'red', 2)
      .on('bark', 3)
      .box(11, 10, 2, 4)
      .on('osm', 3)
      .blob(7.5, 8, 5, 4.2)
      .blob(16.5, 8, 5, 4.2)
      .on('osm', 3)
      .blob(12, 5.5, 6, 4.4)
    i.on('gold', 4).dot(4, '5,7 8,9 9,4 12,7 13,3 15,9 16,5 18,8 11,10')
  },
  furn_chrysanthemum_pot: (i) => {
    pot(i, 'blue').on('leaf', 3).blob(12, 12, 7.6, 3)
    // The third number picks the flower's colour, 1 for rice and 0 for gold. The low, wide leaves
    // are already painted, so the heads lie over them.
    for (const [x, y, k] of points<readonly [number, number, number]>('6.5,8.5,0 17.5,8.5,1 12,5,0')) {
      const ramp = k ? 'rice' : 'gold'
      i.on(ramp, k ? 4 : 3).blob(x, y, 4)
      // Five petal marks around the centre, rounded down to whole pixels: 6.5,8.5 with the offset
      // -2,-1 gives 4,7. They are darker than the head, tone 2 against 4 on rice and 1 against 3
      // on gold.
      for (const [dx, dy] of points('-2,-1 0,-3 2,-1 1,2 -1,2'))
        i.dot(k ? 2 : 1, [Math.floor(x + dx), Math.floor(y + dy)])
    }
  },
}
