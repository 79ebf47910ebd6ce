/** Old things out of the mine: chipped, faded, with earth in their folds. */
import { points } from '../../kit/icon'
import type { RampName } from '../../kit/palette'
import type { Draw } from '../item-families'

/** A round coin with a square hole and four strokes around it. */
const coin =
  (bronze: RampName, tone: number, strokes: string, worn: string): Draw =>
  (i) => {
    // The shaded disc goes down first, then the loop lays one even tone over its middle, out to a
    // radius of about 7.6. It measures from 11.5, the middle of a 24-pixel grid: 4,11 gives 56.5
    // and is filled, 4,10 gives 58.5 and is left as rim. The hole and the strokes must come after
    // the loop, which would paint them over.
    i.on(bronze, tone).blob(12, 12, 10)
    // flat within its rim
    for (let y = 4; y < 20; y++)
      for (let x = 4; x < 20; x++) if ((x - 11.5) ** 2 + (y - 11.5) ** 2 < 58) i.dot(tone, [x, y])
    i.on(bronze, tone).line('5,8 8,5', tone + 2)
    // The frame is 6 by 6 and the hole 4 by 4, which leaves a border one pixel wide. The border
    // and strokes use `tone - 2`, so a coin needs a tone of at least 2; `coin_b` sits right at
    // that limit and gets 0.
    i.on(bronze, tone - 2)
      .box(9, 9, 6, 6)
      .on('ink', 0)
      .box(10, 10, 4, 4)
    // The bar separates strokes. Without the split, all the points would form one line that ran
    // from stroke to stroke.
    for (const stroke of strokes.split('|')) i.on(bronze, tone).line(stroke, tone - 2)
    // The worn spots are in glaze whatever the metal is, and come last so that they can lie across
    // strokes and rim.
    i.on('glaze', 5).dot(5, worn)
  }
/** A piece broken from a vessel: the glaze outside, the pale clay along the break. */
const shard =
  (outline: string, face: string, glaze: RampName, tone: number, mark: Draw): Draw =>
  (i) => {
    // The face is drawn a little inside the outline, and the earth left showing between the two is
    // the break. The ramp and tone of the glaze are still chosen when `mark` starts; the cracks of
    // `celadon_shard` rely on that and set no ramp.
    i.on('earth', 4).poly(outline).on(glaze, tone).poly(face)
    mark(i)
  }
/** White on black, on a sheet that was folded. */
const rubbing =
  (mark: Draw): Draw =>
  (i) => {
    // The black is smaller than the sheet, so a pale margin remains. Marks have to be light to
    // show on it.
    i.on('cream', 3).poly('3,2 20,3 21,21 4,22').on('ink', 1).poly('5,4 18,5 19,19 6,20')
    mark(i)
    // The crease shows as two short strokes at the same height, y 12, at the left and right edges;
    // the middle is left to the mark.
    i.on('cream', 2).line('4,12 6,12', 2).line('18,12 20,12', 2)
  }

export const RELICS: Record<string, Draw> = {
  tile_shard: (i) => {
    i.on('tile', 3).poly('2,9 7,4 17,4 22,10 19,14 20,19 14,17 10,21 4,17')
    // The curved ridge is drawn in a darker tone than the tile, and the light stroke runs near the
    // upper edge.
    i.on('tile', 2).tube('5,13 9,8 15,8 19,12', 1.3).on('tile', 4).line('7,6 16,5', 5)
    i.on('moss', 3).dot(3, '6,15 7,16 8,16 16,15').dot(2, '9,18 17,16')
  },
  rusty_pick: (i) => {
    i.on('bark', 2).tube('12,13 9,17', 1.5).dot(0, '8,18 9,19')
    // The thickness is given point by point: 0.7 at the left tip, 2.4 near the middle and 0.8 at
    // the right tip. That tapers both ends in a single tube, and the blob thickens the part around
    // the shaft.
    i.on('red', 1).tube('2.5,15,0.7 5,8.5,1.5 11,6,2.4 18,7,1.7 22,11,0.8').on('red', 1).blob(12, 8, 3.4, 3)
    i.on('orange', 2).dot(3, '6,8 9,5 10,6 15,6 18,7 4,11 12,10').dot(2, '8,7 13,5 16,8')
  },
  coin_a: coin('glaze', 4, '12,4 12,7|10,5 14,5|12,16 12,19|10,18 14,18', '5,9 6,8 17,16'),
  coin_b: coin('gold', 2, '12,4 12,7|11,16 13,19|4,12 7,12|17,11 19,13|5,10 6,10', '16,6 17,7 7,17'),
  /** A spade with a hollow socket. */
  coin_c: (i) => {
    i.on('glaze', 3).poly('9,1 15,1 15,7 20,8 21,22 15,19 12,17 9,19 3,22 4,8 9,7')
    i.on('ink', 1).box(11, 3, 2, 2).on('glaze', 3).line('12,8 12,14', 1).line('8,11 8,16', 1)
    // This stroke continues the glaze from the line above, before the dots change ramp twice.
    i.line('16,11 16,16', 1).on('glaze', 5).dot(6, '6,9 10,2 5,18').on('earth', 3).dot(3, '18,18 19,19 7,18')
  },
  /** Crackled like thin ice. */
  celadon_shard: shard('2,10 9,3 20,5 22,13 15,21 6,19', '3,10 9,4 19,6 20,12 14,19 7,17', 'glaze', 5, (i) =>
    i.line('5,11 9,9 12,12 18,9', 3).line('9,9 10,5', 3).line('12,12 11,17', 3).dot(6, '7,7 8,6 14,7'),
  ),
  white_porcelain: shard(
    '4,4 15,2 21,9 20,18 10,22 3,14',
    '5,5 15,3 19,9 18,16 10,20 4,13',
    'rice',
    4,
    (i) => {
      i.on('blue', 2).line('8,16 10,11 14,7', 2).line('10,11 7,8', 2).line('11,12 16,12', 2)
      i.on('blue', 2).dot(2, '14,6 15,7 13,6 15,5 6,7 17,13 12,9')
    },
  ),
  painted_shard: shard(
    '2,6 12,2 21,6 19,16 12,22 5,17',
    '4,7 12,3 19,7 17,15 12,20 6,15',
    'cream',
    4,
    (i) => {
      // `points` turns the string into pairs of numbers. The five petals stand about 3.5 to 4
      // pixels from 12,11, and the gold heart is painted there afterwards, over their inner edges.
      for (const [x, y] of points('12,7 8.6,10 15.4,10 10,14 14,14')) i.on('red', 4).blob(x, y, 2.2)
      i.on('gold', 3).blob(12, 11, 1.8)
      i.on('leaf', 4).line('12,17 9,16', 4).line('13,17 15,16', 4)
    },
  ),
  /** It lies with its head up and its tail round its side. */
  rubbing_tiger: rubbing((i) => {
    i.on('rice', 4).blob(13, 14, 5.4, 3).on('rice', 4).blob(9, 10, 2.8).dot(4, '7,7 11,7')
    // Tail, eyes and stripes all stay on the rice ramp of the body; tone 0 makes the dark ones,
    // tone 4 the tail.
    i.line('17,13 18,10 16,8', 4).dot(0, '8,10 10,10 9,12 12,12 12,13 14,12 14,13 16,13')
    i.dot(4, '8,17 9,17 14,17 15,17')
  }),
  rubbing_floral: rubbing((i) => {
    i.on('rice', 4).line('8,18 8,15 11,13 14,12 15,9 13,7 11,8 11,10', 4).line('8,15 7,12 8,10', 4)
    i.line('14,12 16,14 16,16 14,17', 4).dot(4, '9,6 8,7 9,8 10,7 12,16 11,17 12,18')
  }),
  /** Slips that have slid apart, the cord loose. */
  bamboo_slips: (i) => {
    // The slips start 4 pixels apart and are 3 wide, so one pixel of ground shows between them.
    // The writing is measured from the top of its slip and shifts with it: the slip at 6,4 has its
    // marks at 7,7, 7,9, 7,11 and 7,15. The cord goes over them all afterwards.
    for (const [x, y] of points('2,6 6,4 10,5 14,3 18,6')) {
      i.on('straw', 3).box(x, y, 3, 15)
      i.on('ink', 1).dot(1, [x + 1, y + 3], [x + 1, y + 5], [x + 1, y + 7], [x + 1, y + 11])
    }
    i.on('red', 2).line('2,9 6,8 12,10 16,8 20,10 22,13', 2).line('1,17 7,16 13,17 18,20', 2)
  },
  paper_scroll: (i) => {
    i.on('straw', 4).poly('5,5 19,4 20,13 17,14 19,18 6,20')
    // The two rollers come after the sheet and cover its upper and lower edges.
    i.on('straw', 3).tube('3.5,5 19.5,3.6', 1.9).on('straw', 2).tube('4,20 17,19', 1.9)
    for (const x of [8, 11, 14])
      i.on('dark', 3).line(
        [
          [x, 8],
          [x, 11 + (x % 3) * 2],
        ],
        2,
      )
    i.on('orange', 1).dot(1, '18,13 17,14 18,17 6,17').dot(2, '17,12 7,16')
  },
  /** A wooden tag with a mountain cut into it. */
  miner_tag: (i) => {
    // The loop of cord starts and ends at 12,5; the tag is painted over that spot, so the cord
    // seems to come from behind it.
    i.on('red', 3).tube('12,5 9,1 15,1 12,5', 0.8)
    i.on('wood', 4).poly('7,4 17,4 19,7 19,20 17,22 7,22 5,20 5,7').on('ink', 1).box(11, 6, 2, 2)
    i.on('dark', 1).line('8,17 8,14', 1).line('12,17 12,11', 1).line('16,17 16,14', 1).line('8,17 16,17', 1)
    i.on('red', 2).line('12,22 11,23', 2)
  },
  /** A brass lantern; one pane is gone. */
  old_lamp: (i) => {
    i.on('gold', 1)
      .line('8,5 8,2 10,1 14,1 16,2 16,5', 2)
      .on('gold', 1)
      .poly('9,4 15,4 19,8 5,8')
      .on('dark', 1)
    // The box still uses the dark ramp from the end of the chain above and is the inside of the
    // lantern. Glass, candle and side posts are laid over it in that order. The left pane keeps
    // most of its height, the right one just a splinter.
    i.box(6, 8, 12, 9)
      .on('water', 4)
      .poly('7,8 11,8 9,12 10,17 7,17')
      .on('water', 3)
      .poly('14,14 17,11 17,17')
    i.on('cream', 3).box(12, 12, 1, 4).on('gold', 1).box(5, 8, 2, 9).on('gold', 1).box(17, 8, 2, 9)
    i.on('gold', 1).poly('4,17 20,17 21,21 3,21').on('glaze', 4).dot(4, '6,19 15,18 16,19 8,6')
  },
  ledger: (i) => {
    // The pages are set about two pixels to the right of the cover and painted before it, so they
    // show along the right side and the bottom.
    i.on('cream', 2).poly('6,4 20,3 21,20 7,22').on('blue', 1).poly('4,4 18,3 19,19 5,21')
    i.on('cream', 3).poly('12,5 16,5 16,13 13,13').on('ink', 1).dot(1, '14,6 14,8 14,10 13,7 15,9')
    i.on('cream', 4).dot(4, '6,6 6,10 6,14 6,18').on('moss', 3).blob(9, 17, 2.6, 2).dot(2, '14,17 16,18 8,12')
  },
  /** Round, with a slit and a ring to hang it by. */
  copper_whistle: (i) => {
    i.on('red', 3).line('12,5 9,2 13,1 15,3 13,5', 3).on('orange', 1).tube('12,6 12,8', 1.6)
    // The slit is a wide box, 10 by 2, with a small one of 2 by 2 under its middle; both go over
    // the body.
    i.on('orange', 2).blob(12, 14.5, 7.4, 7).on('ink', 0).box(7, 14, 10, 2).on('ink', 0).box(11, 16, 2, 2)
    i.on('orange', 4).dot(5, '8,10 9,9 10,9 8,11').on('glaze', 4).dot(4, '16,18 15,19 17,12 6,17 7,18')
  },
  bronze_bell: (i) => {
    i.on('glaze', 2).tube('10,4 10,1.5 14,1.5 14,4', 0.9)
    i.on('glaze', 4).poly('9,4 15,4 18,9 20,18 16,16 12,18 8,16 4,18 6,9')
    i.on('glaze', 2).line('6,10 17,10', 2).line('6,13 18,13', 2).dot(6, '9,6 8,7 8,8')
    // The clapper follows the bell because it hangs across the lower edge, from 12,17 down to the
    // ball at 20.6.
    i.on('gold', 2).tube('12,17 12,20', 0.8).on('gold', 3).blob(12, 20.6, 2.2, 1.8)
  },
  broken_censer: (i) => {
    // The stick of incense is painted first. Its foot at 13,8 then disappears under the rim and
    // the ash, so that it seems to stand in the bowl.
    i.on('red', 2).line('13,8 14,2', 2).on('rice', 3).line('14,2 13,1', 3)
    // The tops of the three feet lie inside the oval of the bowl, which is painted over them.
    i.on('gold', 1).tube('6,18 4.5,22', 1.3).on('gold', 1).tube('18,18 19.5,22', 1.3)
    i.on('gold', 1).tube('12,19 12,22.5', 1.3)
    i.on('gold', 1)
      .tube('4,9 2,5 5,5', 1)
      .on('gold', 1)
      .blob(12, 14, 8.6, 6)
      .on('gold', 2)
      .blob(12, 9, 8.2, 2.6)
    i.on('stone', 4).blob(12, 9, 6, 1.5).on('ink', 0).line('16,9 15,12 17,14 16,17', 0)
    i.on('glaze', 4).dot(4, '7,15 8,16 11,18')
  },
  /** Head and shoulders, smiling; the rest is gone. */
  wood_deity: (i) => {
    i.on('wood', 3).poly('3,21 4,15 9,12 15,12 20,15 21,19 17,18 14,22 10,19 7,22')
    // The head overlaps the shoulders and comes after them; the hair then covers the top of the
    // head but leaves the face free.
    i.on('wood', 4).blob(12, 8.6, 5, 5.6).on('dark', 2).poly('6,5 9,1 15,1 18,5 16,4 8,4')
    i.on('dark', 0).dot(0, '9,8 10,7 11,8 13,8 14,7 15,8').line('10,11 11,12 13,12 14,11', 0)
    i.on('red', 2).line('8,14 12,17 16,14', 2).on('gold', 2).dot(3, '12,2 12,17')
  },
  offering_tablet: (i) => {
    // The red board hides the lower edge of the gold crest, and the foot, painted two lines on,
    // hides the end of the board.
    i.on('gold', 2).poly('8,4 10,1 14,1 16,4 15,6 9,6').on('red', 2).box(7, 5, 10, 14)
    i.on('gold', 3).line('12,7 12,10', 3).line('10,9 14,9', 3).line('10,13 14,13', 3).line('12,12 12,16', 3)
    i.on('red', 1).poly('4,18 20,18 21,22 3,22').on('gold', 2).dot(3, '8,20 12,20 16,20')
    i.on('dark', 1).dot(1, '16,15 15,16 16,16 8,6')
  },
}
