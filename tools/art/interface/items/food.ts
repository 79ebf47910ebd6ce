/** Eaten, drunk and cooked with. */
import { type Draw, bowl, heap, jar, sack } from '../item-families'

export const FOOD: Record<string, Draw> = {
  rice_ball: (i) => {
    i.on('rice', 4).poly([
      [10, 4],
      [14, 4],
      [21, 16],
      [20, 20],
      [4, 20],
      [3, 16],
    ])
    i.dot(3, [9, 10], [14, 9], [6, 15], [17, 14], [11, 7])
      .on('pine', 1)
      .box(8, 13, 8, 7)
      .on('pine', 3)
      .dot(3, [9, 15], [12, 17], [14, 14])
  },
  tea_egg: (i) => {
    i.on('earth', 3)
      .blob(15, 9.5, 5.6, 7, 0.4)
      .on('wood', 1)
      .line(
        [
          [12, 6],
          [14, 8],
          [13, 11],
        ],
        1,
      )
      .line(
        [
          [14, 8],
          [18, 7],
        ],
        1,
      )
      .line(
        [
          [17, 11],
          [19, 13],
        ],
        1,
      )
    i.on('cream', 4).blob(8.5, 15, 6.2, 5.4, -0.3).on('orange', 4).blob(8.5, 15, 3.2, 2.8)
  },
  coarse_tea: heap('pine', 3, (i) => {
    i.on('pine', 5)
    i.dot(
      5,
      [8, 12],
      [9, 11],
      [13, 10],
      [14, 11],
      [11, 15],
      [12, 14],
      [17, 16],
      [16, 15],
      [5, 17],
      [6, 16],
      [9, 19],
    )
    i.on('leaf', 4).leaf(12, 9, 7, 4, 4).on('leaf', 5).leaf(13, 9, 18, 4, 4)
  }),
  rice_wine: jar('wood', 2, 'red', (i) =>
    i
      .on('red', 2)
      .line(
        [
          [12, 12],
          [12, 16],
        ],
        2,
      )
      .line(
        [
          [10, 14],
          [14, 14],
        ],
        2,
      ),
  ),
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
}
