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
    behind: (i) =>
      i.on('red', 2).poly('7,4 13,1 21,9 18,12').on('red', 3).line('3,11 1,14', 3).line('5,13 4,16', 3),
    mark: (i) => i.on('red', 3).dot(3, '9,7 10,8 12,9 13,10 15,11 11,8'),
  }),
  /** Long, thin and bent: no other fish is a ribbon. */
  fish_loach: (i) => {
    i.on('straw', 1).poly('18,7 22.5,4 22,11')
    i.on('straw', 2).tube('4,15,2.2 8,17.5,2.5 12,15.5,2.5 14.5,11,2.3 19,8,1.5')
    i.on('dark', 1)
      .dot(1, '6,15 8,16 10,16 12,14 13,11 15,9 17,8')
      .on('cream', 4)
      .tube('5,17.5 8,19 11,18', 0.7)
    i.on('ink', 0).dot(0, '3,14').on('straw', 4).line('1,17 2,19', 4)
  },
  /** A broad head with long whiskers, a body that thins out. */
  fish_catfish: (i) => {
    i.on('tile', 2).poly('18,8 22.5,3 21.5,13').poly('10,9 12,4 15,8')
    i.on('tile', 3).tube('7.5,14,5.6 13,12,4 19,8.5,1.6').on('rice', 3).tube('6,18 12,15.5', 1.2)
    i.on('ink', 0).line('2,15 7,17', 0).on('rice', 5).dot(5, '4,11').on('ink', 0).dot(0, '5,11')
    i.on('straw', 4).line('3,17 2,22', 4).line('8,18 10,22', 4).line('2,12 1,7', 4)
  },
  fish_mandarin: fish({
    back: 'straw',
    tone: 2,
    belly: 'cream',
    fin: 'straw',
    long: 8.8,
    deep: 5.6,
    // a row of spines
    behind: (i) =>
      i
        .on('dark', 3)
        .poly('7,6 8,1 11,6')
        .poly('10,7 12,1 14,7')
        .poly('13,9 16,2 17,9')
        .poly('15,11 20,5 19,12'),
    mark: (i) => i.on('dark', 1).dot(1, '8,6 9,6 9,7 12,8 13,8 13,9 16,11 17,12 12,12 13,12 9,10 15,14'),
  }),
  fish_black: fish({ back: 'tile', tone: 1, belly: 'stone', fin: 'tile', long: 10, deep: 4.8 }),
}
