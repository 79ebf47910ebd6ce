/** Out of the stream. */
import { type Draw, fish } from '../item-families'

/**
 * Fish drawings by item id. Most come from `fish`, called at load with a back ramp, a tone and two
 * sizes: `long: 8, deep: 6` is a stout fish, `long: 8.4, deep: 3.4` a slim one. The loach and the
 * catfish do not fit that form and are painted by hand.
 */
export const FISH: Record<string, Draw> = {
  fish_crucian: fish({ back: 'stone', tone: 2, long: 8, deep: 6 }),
  fish_minnow: fish({ back: 'blue', tone: 2, long: 8.4, deep: 3.4 }),
  fish_grass_carp: fish({ back: 'grass', tone: 1, belly: 'straw', long: 8.6, deep: 4.8 }),
  fish_carp: fish({
    back: 'orange',
    tone: 2,
    belly: 'orange',
    fin: 'red',
    long: 8,
    deep: 5.8,
    // barbels, and patches of white
    behind: (i) => i.on('red', 3).line('3,13 1,16', 3).line('5,15 4,18', 3),
    // Two patches, one around x 9 to 11 and one at 15 to 16. The hook names its own ramp.
    mark: (i) => i.on('cream', 4).dot(4, '9,6 10,6 9,7 10,7 11,7 15,11 16,11 15,12 16,12'),
  }),
  /** Long, thin and bent: no other fish is a ribbon. */
  fish_loach: (i) => {
    // The tail goes first, so the thin end of the body at 19,8 covers its root.
    i.on('straw', 1).poly('18,7 22.5,4 22,11')
    i.on('straw', 2).tube('4,15,2.2 8,17.5,2.5 12,15.5,2.5 14.5,11,2.3 19,8,1.5')
    i.on('dark', 1).dot(1, '6,15 8,16 10,16 12,14 13,11 15,9 17,8').on('cream', 4).tube('7,19 11,17.6', 0.6)
    i.on('ink', 0).dot(0, '3,14').on('straw', 4).line('1,17 2,19', 4)
  },
  /** A broad head with long whiskers, a body that thins out. */
  fish_catfish: (i) => {
    // Fins before body: the tube on the next lines hides their inner edges.
    i.on('tile', 4).poly('18,8 23,3 22,9 23,15 18,12').on('tile', 4).poly('10,9 12,3 15,9')
    i.on('tile', 4).poly('11,16 17,13 16,19')
    i.on('tile', 3).tube('8,12.5,5.6 13,12,4 19,10.5,1.6').on('rice', 3).tube('6,16.6 11,16', 1)
    // The eye is a 2 by 2 white square whose left column is then inked. In reverse order the white
    // would cover the pupil.
    i.on('ink', 0)
      .line('2,13 6,15', 0)
      .on('rice', 5)
      .dot(5, '5,9 5,10 6,9 6,10')
      .on('ink', 0)
      .dot(0, '5,9 5,10')
    i.on('tile', 4).line('3,16 2,19 4,21', 4).line('7,18 7,21 9,22', 4).line('2,10 1,6 3,3', 4)
  },
  fish_mandarin: fish({
    back: 'straw',
    tone: 2,
    belly: 'cream',
    fin: 'straw',
    long: 8.2,
    deep: 5.8,
    // a row of spines
    behind: (i) =>
      i
        .on('dark', 3)
        .poly('5,8 6,2 10,7')
        .poly('8,7 10,1 13,7')
        .poly('11,8 14,1 16,8')
        .poly('14,10 18,4 18,11'),
    mark: (i) => i.on('dark', 1).dot(1, '8,6 9,6 9,7 12,8 13,8 13,9 16,11 17,12 12,12 13,12 9,10 15,14'),
  }),
  fish_black: fish({ back: 'tile', tone: 1, belly: 'stone', fin: 'tile', long: 8.8, deep: 4.4 }),
}
