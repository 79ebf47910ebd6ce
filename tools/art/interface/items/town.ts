/** What the market town sells, hides and has carried. */
import { points } from '../../kit/icon'
import { type Draw, dish } from '../item-families'

/** Goods for the cart hang from a red tag. */
const tag: Draw = (i) => i.on('red', 3).poly('17,3 22,3 22,9 19.5,11 17,9').on('cream', 4).dot(4, '19,5 19,7')

/**
 * The cargo entries call `tag` as their last step, so that the label, at x 17 to 22 and y 3 to 11,
 * lies over the goods. `gui_cake` leaves its plate to `dish` and paints just what lies on it.
 */
export const TOWN: Record<string, Draw> = {
  wind_chime: (i) => {
    // The chime is built from the top down: cord, glazed body, gold rim, then the strip below.
    i.on('straw', 3).line('12,1 12,4', 3).on('glaze', 3).poly('9,4 15,4 18,8 20,14 4,14 6,8')
    i.on('glaze', 5).line('8,7 7,11', 5).on('gold', 2).box(4, 13, 16, 2)
    i.on('straw', 3).line('12,15 12,17', 3).on('red', 3).poly('9,17 15,17 14,23 10,23')
    i.on('cream', 4).dot(4, '12,19 12,21')
  },
  /** Folded and sealed, with a red slip and no name. */
  letter_red: (i) => {
    // The flap is a triangle one tone lighter on the upper edge of the sheet; the red slip comes
    // next and crosses both.
    i.on('cream', 3).poly('3,7 19,4 21,17 5,20').on('cream', 4).poly('3,7 19,4 12,12')
    i.on('red', 3).poly('9,5 13,4.4 15.5,18 11.5,18.8').on('red', 4).line('11,7 13,16', 4)
  },
  gui_cake: dish('blue', (i) => {
    i.on('straw', 4).poly('4,9 12,6 12,12 4,15').on('straw', 5).poly('4,9 9,5 17,4 12,7')
    // The right-hand piece repeats the left one a little lower, so the two tops read as separate
    // slices; the pale shape then covers the back.
    i.on('straw', 3)
      .poly('12,7 20,5 20,12 12,15')
      .on('straw', 5)
      .poly('12,8 20,6 20,12 12,15')
      .on('cream', 4)
      .poly('4,9 12,7 20,5 13,3')
    i.on('orange', 3).dot(3, '9,6 13,4 14,6 11,8 17,5 7,8').on('orange', 3).line('13,11 19,9', 4)
  }),
  /** Two green balls on a bamboo leaf. */
  qingtuan: (i) => {
    i.on('straw', 3).poly('1,17 7,13 18,13 23,17 17,21 6,21').on('straw', 4).line('3,17 20,17', 4)
    // The right ball is the rear one: it reaches left to 10.6 and the front ball right to 13.2, so
    // the order decides which is whole. The dark line on the next row marks the seam between them.
    i.on('osm', 3).blob(16, 11.4, 5.4, 5.2).on('osm', 4).blob(7.6, 12.4, 5.6, 5.4)
    i.on('osm', 6).dot(6, '5,9 6,9 5,10 14,8 15,8').on('osm', 2).line('12,9 11,16', 0)
  },
  /** A fish drawn in clear brown sugar. */
  tanghua: (i) => {
    i.on('wood', 4).tube('12,12 12,23', 0.8)
    // A single thread of sugar draws the whole fish: from 17,9 round the body and back to 17,9,
    // then out round the tail and back again. The body is not filled, so the strokes inside it are
    // part of the drawing.
    i.on('orange', 2).tube('17,9 13,4.5 7,4.5 3,8.5 7,12.5 13,12.5 17,9 21.5,4 21,9 21.5,14 17,9', 1.1)
    i.on('orange', 3).line('9,5 11,8 9,12', 4).line('13,6 15,9 13,11', 4).on('orange', 1).dot(0, '6,8')
    i.on('orange', 5).dot(5, '7,4 8,4 12,4 21,5')
  },
  cargo_grain: (i) => {
    i.on('straw', 2)
      .poly('8,2 14,2 13,6 9,6')
      .on('straw', 2)
      .poly('8,6 14,6 19,12 20,20 17,22 5,22 2,20 3,12')
    i.on('red', 2).line('8,6 14,6', 2).on('straw', 1).line('6,13 5,18', 1).line('15,12 17,17', 1)
    // The pale patch carries a dark cross whose arms meet at its centre, 11,15.
    i.on('straw', 4).blob(11, 15, 3.4, 3).on('dark', 2).line('11,13 11,17', 2).line('9,15 13,15', 2)
    tag(i)
  },
  cargo_veg: (i) => {
    // The vegetables come first, and the basket, whose edge starts at y 10, hides their lower
    // halves.
    i.on('leaf', 3).blob(7, 8, 4.4, 4).on('sprout', 3).blob(13, 7, 5, 4.6).on('leaf', 4).blob(17, 9.5, 3.6, 3)
    i.on('sprout', 5).line('11,5 13,8', 5).line('15,5 14,8', 5)
    i.on('straw', 3).poly('2,10 21,10 19,22 4,22').on('straw', 1)
    // Each point becomes two dark pixels side by side, 5,13 and 6,13 for the first. The middle row
    // is shifted by two, which gives the look of weaving. The dark straw tone was set at the end
    // of the line above.
    for (const [x, y] of points('5,13 9,13 13,13 17,13 7,16 11,16 15,16 5,19 9,19 13,19 17,19'))
      i.dot(1, [x, y], [x + 1, y])
    i.on('straw', 4).box(2, 10, 19, 2)
    tag(i)
  },
  cargo_box: (i) => {
    // The three visible sides get a tone each: front 4, lid 5, right side 3. The shared corners,
    // such as 15,8, have to stay equal, or gaps open between the sides.
    i.on('wood', 4).poly('2,8 15,8 15,21 2,21').on('wood', 5).poly('2,8 7,4 20,4 15,8')
    i.on('wood', 3).poly('15,8 20,4 20,16 15,21').on('wood', 3).line('3,12 14,12', 2).line('3,16 14,16', 2)
    i.on('dark', 3)
      .box(2, 8, 2, 13)
      .on('dark', 3)
      .box(13, 8, 2, 13)
      .on('iron', 4)
      .dot(4, '2,10 2,18 13,10 13,18')
    tag(i)
  },
}
