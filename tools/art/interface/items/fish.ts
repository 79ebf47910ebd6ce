/** Out of the stream. */
import { type Draw, fish } from '../item-families'

export const FISH: Record<string, Draw> = {
  fish_crucian: fish({ back: 'stone', tone: 2, long: 8.2, deep: 5.6 }),
  fish_minnow: fish({ back: 'blue', tone: 3, long: 9, deep: 3.2 }),
  fish_grass_carp: fish({ back: 'grass', tone: 1, belly: 'straw', long: 9.2, deep: 4.5 }),
  fish_carp: fish({
    back: 'orange',
    tone: 2,
    belly: 'orange',
    fin: 'red',
    long: 8.6,
    deep: 5.4,
    mark: (i) => i.on('red', 3).dot(3, [9, 7], [10, 8], [12, 9], [13, 10], [15, 11], [11, 8]),
  }),
  fish_loach: (i) => {
    i.on('earth', 3)
      .poly([
        [18, 12],
        [22.5, 7],
        [22.5, 14],
      ])
      .on('earth', 3)
      .tube([
        [4.5, 9, 2.2],
        [8, 8, 2.6],
        [12, 12, 2.7],
        [16, 15, 2.3],
        [20, 12, 1.2],
      ])
    i.on('straw', 4)
      .tube(
        [
          [6, 11],
          [11, 15],
          [15, 17],
        ],
        0.7,
      )
      .on('earth', 1)
      .dot(1, [8, 6], [10, 8], [12, 10], [15, 13], [17, 13])
      .on('ink', 0)
      .dot(0, [4, 8])
      .on('straw', 3)
      .line(
        [
          [2, 10],
          [1, 12],
        ],
        3,
      )
      .line(
        [
          [4, 12],
          [4, 13],
        ],
        3,
      )
  },
  fish_catfish: (i) => {
    i.on('ink', 3)
      .poly([
        [17, 14],
        [22.5, 11],
        [21.5, 16],
        [22.5, 21],
      ])
      .poly([
        [10, 8],
        [14, 4],
        [16, 11],
      ])
      .on('ink', 3)
      .tube([
        [7.5, 11, 5],
        [13, 13, 3.9],
        [19, 15.5, 1.7],
      ])
      .on('stone', 5)
      .tube([
        [6, 14.5, 1.4],
        [13, 16, 1.3],
      ])
    i.on('ink', 4)
      .line(
        [
          [3, 14],
          [1, 17],
        ],
        4,
      )
      .line(
        [
          [6, 16],
          [6, 19],
        ],
        4,
      )
      .line(
        [
          [3, 8],
          [1, 6],
        ],
        4,
      )
      .on('rice', 5)
      .dot(5, [5, 9], [5, 10])
      .on('ink', 0)
      .dot(0, [6, 10])
      .on('ink', 0)
      .line(
        [
          [2, 13],
          [5, 13],
        ],
        0,
      )
  },
  dried_fish: (i) => {
    fish({ back: 'earth', tone: 2, belly: 'earth', long: 7.5, deep: 3.4 })(i)
    i.on('straw', 4).line(
      [
        [4, 8],
        [2, 3],
      ],
      4,
    )
  },
}
