/** Eaten, drunk and cooked with. */
import { type Draw, bowl, heap, jar, sack } from '../item-families'

/**
 * Food drawings by item id. `heap`, `jar`, `bowl` and `sack` are called at load and return a
 * finished drawing; the callback adds what is special to the item, and the flour does without one.
 * The others paint directly.
 */
export const FOOD: Record<string, Draw> = {
  rice_ball: (i) => {
    i.on('rice', 4).poly('10,4 14,4 21,16 20,20 4,20 3,16')
    i.dot(3, '9,10 14,9 6,15 17,14 11,7')
      .on('pine', 1)
      .box(8, 13, 8, 7)
      .on('pine', 3)
      .dot(3, '9,15 12,17 14,14')
  },
  tea_egg: (i) => {
    i.on('earth', 3)
      .blob(15, 9.5, 5.6, 7, 0.4)
      .on('wood', 1)
      .line('12,6 14,8 13,11', 1)
      .line('14,8 18,7', 1)
      .line('17,11 19,13', 1)
    // White and yolk share the centre 8.5,15, and this half comes last to stand in front of the
    // whole egg.
    i.on('cream', 4).blob(8.5, 15, 6.2, 5.4, -0.3).on('orange', 4).blob(8.5, 15, 3.2, 2.8)
  },
  coarse_tea: heap('pine', 3, (i) => {
    i.on('pine', 5)
    i.dot(5, '8,12 9,11 13,10 14,11 11,15 12,14 17,16 16,15 5,17 6,16 9,19')
    i.on('leaf', 4).leaf(12, 9, 7, 4, 4).on('leaf', 5).leaf(13, 9, 18, 4, 4)
  }),
  rice_wine: jar('wood', 2, 'red', (i) => i.on('red', 2).line('12,12 12,16', 2).line('10,14 14,14', 2)),
  herb_tea: bowl('blue', 3, 'straw', 3, (i) => i.on('leaf', 4).leaf(9, 12, 14, 10, 2.6)),
  flour: sack('rice', 4),
  tangyuan: bowl('blue', 3, 'rice', 3, (i) =>
    i
      .on('rice', 4)
      .blob(8.5, 10, 3, 2.8)
      .on('rice', 4)
      .blob(15.5, 10, 3, 2.8)
      .on('rice', 4)
      .blob(12, 12, 3, 2.6),
  ),
  solstice_noodle: bowl('bamboo', 3, 'straw', 4, (i) => {
    // No ramp is named here, so the noodles take the one `bowl` leaves active when it calls back.
    // A change of paint order in `bowl` would recolour them.
    i.line('6,11 9,9 12,11 15,9 18,11', 2)
      .line('8,13 11,11 14,13 17,11', 5)
      .on('leaf', 4)
      .dot(4, '9,10 14,12 16,10')
    i.on('red', 3).line('13,9 20,2', 3).line('15,10 22,4', 3)
  }),
  tea_ming: (i) => {
    i.on('blue', 3).blob(12, 20, 9, 2.4)
    // Built upwards from the saucer: the cup's foot at row 20 covers the saucer's middle, then lid
    // and knob close the top.
    i.on('rice', 4).poly('4,10 20,10 18,16 15,20 9,20 6,16').on('blue', 3).line('6,13 17,13', 3)
    i.on('rice', 3).blob(12, 9, 8.8, 2.8).on('rice', 4).blob(12, 7, 6.6, 2.8).on('blue', 3).blob(12, 3.6, 1.7)
    i.on('leaf', 4).dot(4, '11,16 12,15 13,16 12,17')
  },
  /** A small clay pot. */
  tea_yu: (i) => {
    // Spout and handle start inside the pot's outline, so the body painted next hides their ends
    // and they look joined on.
    i.on('wood', 3).tube('6,14 2.5,9', 1.4).on('wood', 3).tube('18,10 22,11 21.5,16 18,17', 1.1)
    i.on('wood', 3).blob(12, 14, 7.6, 6.8).on('wood', 4).blob(12, 8.6, 5, 1.9).on('wood', 4).blob(12, 6, 1.8)
    i.on('leaf', 5).dot(5, '10,14 11,13 12,14 13,15 11,15')
  },
  cooltea: (i) => {
    i.on('earth', 3)
      .tube('18,10 22,12 21,17 17,18', 1.1)
      .on('earth', 4)
      .poly('4,8 19,8 18,21 5,21')
      .line('5,17 17,17', 2)
    // Rim 7.6 wide, tea 6 wide: the difference stays visible as the cup's edge.
    i.on('earth', 5)
      .blob(11.5, 8, 7.6, 3)
      .on('orange', 1)
      .blob(11.5, 8.2, 6, 2)
      .on('leaf', 4)
      .leaf(12, 8, 16, 3, 3.4)
      .on('leaf', 4)
      .leaf(11, 8, 9, 3, 3)
  },
  /** A square measure, heaped white. */
  rice_clean: (i) => {
    i.on('wood', 4).poly('3,10 21,10 19,21 5,21').line('5,15 18,15', 2).on('wood', 5).box(3, 9, 18, 2)
    // The heap's lower edge lies on row 9 and covers the rim's upper row there, while row 10 still
    // shows in front of it.
    i.on('rice', 4).poly('5,9 9,4 15,4 19,9').dot(2, '9,7 12,6 14,8 16,7 11,8')
  },
}
