/** Tools, seeds and what hangs at the belt. */
import { points, type Triple } from '../../kit/icon'
import { type Draw, pouch, radishMini } from '../item-families'

/**
 * The seed entries share one `pouch` and differ in its ramp, its tone and the small crop painted
 * on it. The crops written out here stay roughly within x 8 to 16 and y 10 to 19.
 */
export const TOOLS: Record<string, Draw> = {
  /** A goose neck carries the wide blade clear of the shaft. */
  hoe: (i) => {
    i.on('wood', 4).tube('3.5,20.5 13,4', 1.3)
    i.on('iron', 2).tube('12.5,3.5 17,3.5 18.5,8', 1.1)
    // The two rows of dots are the bright cutting edge. The lower one is a pixel longer, 14 to 21
    // against 14 to 20, as the blade widens downwards.
    i.on('iron', 3)
      .poly('16,8 21,8 22,16 13,16')
      .dot(5, '14,14 15,14 16,14 17,14 18,14 19,14 20,14 14,15 15,15 16,15 17,15 18,15 19,15 20,15 21,15')
  },
  /** Bamboo, with a long spout and a handle behind. */
  can: (i) => {
    // Handle and spout come before the body, which covers both ends of the handle and the root of
    // the spout at 10,19.
    i.on('bamboo', 2).tube('18,10 22,11 21.5,16 18,19', 0.9)
    i.on('bamboo', 3).tube('10,19 6.5,15 4,8', 1.2)
    i.on('bamboo', 4).poly('1,7 6,4 7,7 2,10').on('blue', 4).dot(4, '1,12 2,14 1,16')
    // A joint of the bamboo is a light line with a dark one directly below: 13 and 14, then 18 and
    // 19.
    i.on('bamboo', 3)
      .poly('10,9 19,9 19,22 10,22')
      .on('bamboo', 5)
      .line('10,13 18,13', 5)
      .line('10,18 18,18', 5)
      .line('10,14 18,14', 1)
      .line('10,19 18,19', 1)
    i.on('bamboo', 4).tube('11,9 12,4 17,4 18,9', 0.9).on('water', 4).blob(14.5, 9.4, 4, 1.5)
  },
  rod: (i) => {
    // One tube tapers from 1.6 at the hand to 0.7 at the tip. The line starts at that tip, 18,3,
    // so the two have to be moved together.
    i.on('bamboo', 4).tube('3,21,1.6 10,11,1 18,3,0.7').on('wood', 2).tube('3,21 6,17', 1.7)
    i.on('rice', 3)
      .line('18,3 20,6 20,13', 3)
      .on('red', 3)
      .blob(20, 15, 1.9, 2.2)
      .on('rice', 4)
      .box(18, 15, 4, 1)
      .on('iron', 3)
      .line('20,18 20,20 18,21 17,19', 3)
  },
  iron_spade: (i) => {
    i.on('wood', 4)
      .tube('18.5,2.5 9,13', 1.3)
      .on('wood', 3)
      .tube('16,1.8 21.5,6', 1.2)
      .on('iron', 3)
      .poly('7,10 13,16 9,20 3,21.5 2.5,16')
      .dot(5, '7,13 6,14 5,15')
  },
  cloth_bag: (i) => {
    // The strap ends at y 9, just below the top of the bag, which is painted over it.
    i.on('blue', 3)
      .tube('6,9 8,3 16,3 18,9', 1)
      .on('blue', 2)
      .poly('4,8 20,8 21,20 18,22 6,22 3,20')
      .on('cream', 4)
      .dot(4, '7,12 11,12 15,12 9,15 13,15 17,15 7,18 11,18 15,18')
  },
  straw_cape: (i) => {
    i.on('straw', 2).poly('8,4 16,4 22,18 20,21 4,21 2,18')
    // Each triple is the lower edge of a layer of straw and its left and right ends. They run from
    // the hem upwards, 5 pixels apart but 6 high, so each layer overlaps the one below like
    // thatch. For 15,4,19 the layer goes from 5,9 and 19,9 down to 21,15 and 3,15, with dark ticks
    // at x 4, 7 and on to 19, on rows 14 and 13.
    for (const [y, a, b] of points<Triple>('20,3,20 15,4,19 10,6,17')) {
      i.on('straw', 3).poly([
        [a + 1, y - 6],
        [b, y - 6],
        [b + 2, y],
        [a - 1, y],
      ])
      for (let x = a; x <= b + 1; x += 3) i.dot(1, [x, y - 1], [x, y - 2])
    }
    // The opening and the red collar come after the layers, which would otherwise close over them.
    i.on('wood', 1).poly('11,5 13,5 14,21 10,21').on('red', 3).box(8, 3, 8, 2).dot(4, '11,6 13,7 10,7')
  },
  dragonfly: (i) => {
    i.on('bamboo', 4)
      .tube('12,7 12,21', 1)
      .on('bamboo', 5)
      .poly('1,5 11,6 11,9 3,8')
      .poly('13,6 22,3 23,6 13,9')
      .on('red', 3)
      .box(11, 6, 2, 3)
  },
  recipe: (i) => {
    // The two rollers cover the ends of the sheet; the writing is two columns of different length,
    // and the red box is a stamp below on the left.
    i.on('cream', 4)
      .poly('5,5 19,5 19,20 5,20')
      .on('wood', 3)
      .tube('3,4 21,4', 1.6)
      .on('wood', 3)
      .tube('3,20.5 21,20.5', 1.6)
      .on('ink', 2)
      .line('15,8 15,15', 2)
      .line('12,8 12,13', 2)
      .on('red', 3)
      .box(7, 14, 3, 3)
  },
  seed_radish: pouch('blossom', 3, radishMini),
  seed_bokchoy: pouch('leaf', 3, (i) =>
    i
      .on('leaf', 3)
      .blob(10, 13.5, 1.8, 2.4)
      .blob(14, 13.5, 1.8, 2.4)
      .on('sprout', 4)
      .blob(12, 13, 1.7, 2.6)
      .on('rice', 4)
      .poly('10,15 14,15 14,18 10,18'),
  ),
  seed_scallion: pouch('water', 3, (i) =>
    i
      .on('leaf', 3)
      .line('12,16 10,11', 3)
      .line('12,16 14,11', 3)
      .line('12,16 12,11', 4)
      .on('rice', 4)
      .box(11, 16, 3, 3),
  ),
  seed_strawberry: pouch('red', 2, (i) =>
    i
      .on('berry', 3)
      .poly('9,13 15,13 14,17 12,19 10,17')
      .on('leaf', 3)
      .box(10, 12, 5, 1)
      .on('straw', 5)
      .dot(5, '11,15 13,16'),
  ),
  seed_soybean: pouch('straw', 2, (i) =>
    i
      .on('straw', 4)
      .blob(10.5, 14, 2, 2)
      .on('straw', 4)
      .blob(14, 15, 2, 2)
      .on('straw', 4)
      .blob(11.3, 17.3, 2, 1.8),
  ),
}
