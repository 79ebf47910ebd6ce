/** The seasonal crops and their seed pouches: a pouch shows its crop in small. */
import { points, type Triple } from '../../kit/icon'
import type { RampName } from '../../kit/palette'
import { type Draw, fruit, pouch } from '../item-families'

/**
 * Drawings of the grown crops, by crop id. A drawing gets the icon `i` and paints straight onto
 * it; the block bodies return nothing, so a caller can only rely on what was painted. Paint order
 * is depth order: what comes later covers what came before. The ids go unchanged into FIELD_CROPS,
 * and the same ids with `seed_` in front name the pouches.
 */
const CROPS: Record<string, Draw> = {
  cucumber: (i) => {
    // A third number in a tube point is the thickness there, so the body swells from 2.4 to 3.6
    // and narrows to 2 at the far end.
    i.on('leaf', 3).tube('4.5,18,2.4 8.5,14,3.6 14,9,3.6 19,4.5,2')
    // There is no `on` here, because the icon keeps the last ramp: both sets of dots stay in leaf,
    // and the first argument picks only the tone. Moved below the next line they would turn grass.
    i.dot(5, '7,13 10,12 11,9 14,8 16,5').dot(1, '8,16 11,14 14,12 17,8')
    i.on('grass', 2).line('20,3 22,2', 2)
    i.on('straw', 5).blob(3.5, 19.5, 1.8).dot(3, '3,19')
  },
  eggplant: (i) => {
    i.on('plum', 2).tube('7.5,15.5,5.2 12,11,3.9 16,7.5,2.6')
    i.on('plum', 4).line('5,13 6,12', 4).line('10,9 12,7', 4)
    // The cap goes on after the plum body so that it overlaps the thin upper end, and the stalk
    // follows in a darker tone of the same leaf ramp.
    i.on('leaf', 3).poly('13,4 16,2 20,6 19,9 16,8 17,11 14,9').on('leaf', 2).tube('18,5 21.5,1.8', 1)
  },
  cowpea: (i) => {
    // Four pods leave from nearly the same spot, x 10 to 12 at y 4. The red box at the end is
    // painted over that spot and ties them.
    i.on('sprout', 1).tube('10,4 5.5,9 5,15 8,21', 1.3)
    i.on('sprout', 3).tube('12,4 17,8 19,14 17,21', 1.3)
    i.on('sprout', 2).tube('11,4 9.5,10 11,16 10.5,21.5', 1.3)
    i.on('sprout', 3).tube('12,4 14,10 14,16 15,20.5', 1.3)
    i.dot(1, '9,9 11,15 18,11 14,12').on('red', 3).box(9, 4, 6, 2)
  },
  watermelon: (i) => {
    i.on('leaf', 4).blob(10.5, 10.5, 8.8, 8.6)
    // The stripes borrow the leaf ramp from the melon above, so only their tone 1 sets them apart
    // from its tone 4. They must come before the slice, which lies in front.
    for (const stripe of ['7,3 5,6 5,10 6,14', '11,3 10,6 11,9 10,13', '15,4 16,7 15,10']) i.line(stripe, 1)
    i.on('leaf', 3).poly('9,14 22,11 22,16 18,21 13,21')
    // Rind, white and flesh share the left corner 9,14, while the right edge steps in from 22 to
    // 21 to 20 and the bottom from 21 to 19 to 18. The rind therefore shows only along the right
    // and lower edges. Painted in another order, the larger shapes would hide the smaller ones.
    i.on('rice', 4).poly('9,14 21,11 21,15 17,19 13,19').on('berry', 3).poly('9,14 20,11 20,14 16,18 12,17')
    i.on('ink', 0).dot(0, '12,15 15,14 18,13 14,16 17,15')
  },
  /** A fat foxtail. */
  millet: (i) => {
    i.on('grass', 3)
      .leaf(9, 20, 2, 12, 3.6)
      .on('grass', 3)
      .leaf(10, 20, 18, 15, 3.6)
      .on('grass', 4)
      .tube('10,22 9,13 10,8', 1)
    // The ear comes after leaves and stalk and starts at 10,7, just above the stalk's end at 10,8,
    // so it covers the join. Its thickness falls to 1.8 where it hangs down.
    i.on('straw', 3).tube('10,7,2.6 14,4.5,3.4 18.5,8,3.2 19.5,13,1.8')
    i.dot(1, '10,8 12,7 13,4 15,6 16,3 17,8 19,6 18,11 20,10 20,13').dot(
      5,
      '9,5 11,3 13,2 15,4 17,5 16,9 18,9',
    )
  },
  napa: (i) => {
    // The two outer leaves mirror each other about x = 12, at 6.5 and 17.5. They are darker and go
    // first, so the pale heart at 12 overlaps both.
    i.on('sprout', 2).blob(6.5, 10, 4.2, 7.5).on('sprout', 2).blob(17.5, 10, 4.2, 7.5)
    i.on('sprout', 4).blob(12, 10.5, 7, 9.5)
    i.on('rice', 4).poly('8,13 16,13 17,19 14,22 10,22 7,19').poly('11,5 13,5 13,13 11,13')
    i.on('sprout', 2)
      .line('9,6 8,10', 2)
      .line('15,6 16,10', 2)
      .on('rice', 2)
      .line('10,15 10,20', 2)
      .line('14,15 14,20', 2)
  },
  pumpkin: (i) => {
    // The ribs are painted from the outside in, with centres 5.5 and 18.5 in tone 2, then 9 and 15
    // in tone 3, then 12 in tone 4. Neighbours overlap, so this order keeps the middle rib whole
    // and makes the sides fall into shade.
    i.on('orange', 2).blob(5.5, 14, 4, 6).on('orange', 2).blob(18.5, 14, 4, 6)
    i.on('orange', 3)
      .blob(9, 14, 4.4, 7)
      .on('orange', 3)
      .blob(15, 14, 4.4, 7)
      .on('orange', 4)
      .blob(12, 14, 3.6, 7.4)
    // The stalk is last: its foot at 12,7 lies just inside the middle rib, whose top is at 14 -
    // 7.4 = 6.6.
    i.on('grass', 2).tube('12,7 12,4 15,2.5', 1.3)
  },
  taro: (i) => {
    i.on('wood', 3).blob(10, 10.5, 8.4, 7.4, 0.5).on('wood', 2).tube('4,5 2,2.5', 1)
    // The rings go on before the cut face. The third one runs down to 12,17, which is inside the
    // face painted next, so it seems to pass behind the cut.
    for (const ring of ['6,4 4,9 5,13', '11,4 8,10 8,16', '15,6 12,12 12,17']) i.line(ring, 1)
    i.on('wood', 2)
      .blob(16, 16.5, 6, 5.2)
      .on('rice', 4)
      .blob(15.6, 16, 4.8, 4)
      .on('plum', 3)
      .dot(3, '13,15 15,14 17,16 14,17 16,18 18,14 18,18')
  },
  // A sprig stands behind a heap of three mounds. The grains are six pixels shaded by hand: the
  // point 9,13 gives tone 5 at 9,12 and 8,13, tone 4 at 9,13, and tone 0 at 10,13, 10,14 and 9,14.
  // The upper left is thus lit and the lower right dark. The tones are read from the earth ramp,
  // so nothing may change the ramp between the mounds and the grains.
  buckwheat: (i) => {
    i.on('berry', 1).tube('12,14 15,8 18,4', 0.8)
    for (const [x, y] of points('14,6 19,7 18,3.5')) i.on('rice', 4).blob(x, y, 2.2, 2)
    i.on('earth', 4)
      .blob(7.5, 18, 5.5, 3.8)
      .on('earth', 4)
      .blob(16.5, 18, 5.5, 3.8)
      .on('earth', 4)
      .blob(11.5, 15.5, 6.4, 5.6)
    // three-edged grains
    for (const [x, y] of points('9,13 13,15 7,18 12,19 17,18'))
      i.dot(5, [x, y - 1], [x - 1, y])
        .dot(4, [x, y])
        .dot(0, [x + 1, y], [x + 1, y + 1], [x, y + 1])
  },
  /** Three ears, grain beside grain, with long beards. */
  wheat: (i) => {
    // Each triple is the ear's middle column, its top row and its lean: -1 to the left, 1 to the
    // right, 0 upright. The upright ear is last in the string and so stands in front.
    for (const [x, top, lean] of points<Triple>('5,7,-1 19,7,1 12,5,0')) {
      // The stalks of all three ears pass through 12,17. For the left ear the path is 10,22 to
      // 12,17 to 5,15, so the feet spread out again below the tie.
      i.on('straw', 2).tube(`${12 + lean * 2},22 12,17 ${x},${top + 8}`, 0.7)
      // The middle beard is one pixel longer than the outer two: for the ear at 12,5 it ends at
      // row 1, the others at row 2.
      for (const side of [-1, 0, 1])
        i.on('straw', 4).line(
          `${x + side * 2},${top + 1} ${x + side * 2 + lean},${top - 3 - (side ? 0 : 1)}`,
          4,
        )
      // Rows run from the bottom up, so a higher grain overlaps the one below it. The core pieces
      // are 4 tall but only 3 apart, which leaves no gap. Left grains use tones 4 and 3, right
      // grains 2 and 1, for light from the left.
      for (const row of [6, 3, 0]) {
        i.on('gold', 1).box(x, top + row, 1, 4)
        for (const side of [-1, 1])
          i.on('gold', 2)
            .line(`${x + side * 2},${top + row} ${x + side},${top + row + 2}`, side < 0 ? 4 : 2)
            .line(`${x + side},${top + row + 1} ${x + side},${top + row + 2}`, side < 0 ? 3 : 1)
      }
    }
    // The band is painted after the ears so that it covers the crossing of the stalks at 12,17.
    i.on('red', 3).box(10, 17, 5, 2)
  },
  rapeseed: (i) => {
    i.on('straw', 3)
      .blob(12, 17, 10, 4.6)
      .on('ink', 1)
      .blob(12, 15.4, 8, 3.4)
      .dot(4, '7,15 10,14 13,16 16,15 12,17 9,17')
    i.on('leaf', 3).tube('12,14 12,8', 0.8).leaf(12, 12, 18, 9, 3)
    // The centres may lie on half pixels, but the heart is one dot, so its place is rounded down:
    // 8.5,6 gives 8,6.
    for (const [x, y] of points('8.5,6 15.5,6 12,3'))
      i.on('straw', 4)
        .blob(x, y, 2.8, 2.6)
        .on('orange', 3)
        .dot(3, [Math.floor(x), Math.floor(y)])
  },
  spinach: (i) => {
    i.on('pine', 3).leaf(10, 15, 2.5, 9, 5.5).on('pine', 3).leaf(14, 15, 21.5, 9, 5.5)
    i.on('pine', 3).leaf(11, 14, 7, 1.5, 6).on('pine', 3).leaf(13, 14, 16.5, 1.5, 6)
    // All four ribs start at 12,18. The berry root below starts there too, 2 thick, and hides the
    // place where they meet.
    i.on('leaf', 5)
      .tube('12,18 9,11', 0.8)
      .tube('12,18 15,11', 0.8)
      .tube('12,18 7,13', 0.8)
      .tube('12,18 17,13', 0.8)
    i.on('berry', 4).tube('12,18,2 12,22,0.8')
  },
  /** One long panicle that bows under its single grains. */
  rice: (i) => {
    i.on('grass', 3).leaf(7, 21, 2.5, 7, 3.4).on('grass', 4).leaf(8, 21, 14, 12, 3)
    i.on('grass', 4).tube('7,22 7,11 10,4 15,3 19,6', 0.8)
    // The third number is the grain's tone, 3 or 4, and not a thickness. The grains follow the
    // bowed stem painted above.
    for (const [x, y, t] of points<Triple>(
      '10.5,7.5,3 13.5,6,4 13,10,3 16,8,4 16,12,3 19,9.5,4 18.5,14,3 21,13,4 20.5,17.5,4',
    ))
      i.on('straw', t).blob(x, y, 1.5, 2.3, -0.3)
  },
  /** White all through, short and straight. */
  baiyu: (i) => {
    i.on('leaf', 3).leaf(11, 9, 4, 4, 4.4).on('leaf', 4).leaf(13, 9, 20, 3, 4.4).leaf(12, 9, 12, 1, 4)
    // The root tapers from 5.2 to 0.6. The sprout blob at 12,9 comes after the leaves because all
    // three start on that row, and it hides their feet.
    i.on('rice', 4).tube('12,12,5.2 12,16,4.6 11.6,19,2.4 11,22.4,0.6').on('sprout', 5).blob(12, 9, 4, 1.8)
    i.on('rice', 2).line('9,15 11,15', 2).line('13,18 14,18', 2)
  },
  /** Wide, crimped leaves, purple with pale ribs. */
  zijie: (i) => {
    i.on('plum', 1)
      .leaf(10, 17, 2, 6, 8)
      .on('plum', 1)
      .leaf(14, 17, 22, 6, 8)
      .on('plum', 2)
      .leaf(12, 16, 12, 1, 9)
    // The ribs need the plum ramp still active from the leaves. The last rib on the next line uses
    // it too, before the switch to sprout for the stem.
    i.on('plum', 4).line('12,15 12,4', 4).line('12,10 9,7', 4).line('12,9 15,6', 4).line('9,15 4,8', 4)
    i.line('15,15 20,8', 4).on('sprout', 4).poly('8,15 16,15 17,20 13,22 11,22 7,20')
    i.on('red', 3).box(7, 17, 10, 2)
  },
  /** A golden melon with pale grooves and a piece of its vine. */
  jingua: (i) => {
    i.on('bamboo', 3).tube('4,4 8,2.5 12,5', 0.9).on('leaf', 4).leaf(12, 5, 20, 2, 5)
    i.on('gold', 2).blob(12, 13.6, 9.6, 8)
    i.on('gold', 4).line('7,8 5,13 7,19', 5).line('12,6 12,21', 5).line('17,8 19,13 17,19', 4)
  },
}

/** A pouch's cloth and the crop on its label, about 7 px wide around 12, 15. */
const SEEDS: Record<string, readonly [cloth: RampName, tone: number, crop: Draw]> = {
  cucumber: ['grass', 2, (i) => i.on('leaf', 3).tube('10,17 14,13', 1.6).on('straw', 5).dot(5, '9,18')],
  eggplant: [
    'plum',
    3,
    (i) => i.on('plum', 1).tube('10.8,16.5,2.2 13,14,1.4').on('leaf', 4).dot(4, '14,12 14,13 13,12'),
  ],
  cowpea: [
    'sprout',
    1,
    (i) => i.on('leaf', 4).line('10,12 9,15 10,18', 4).line('12,12 12,18', 3).line('14,12 15,15 14,18', 4),
  ],
  watermelon: [
    'berry',
    1,
    (i) => i.on('leaf', 4).blob(12, 15, 3.4, 3.2).line('11,12 11,17', 1).line('13,12 13,17', 1),
  ],
  millet: [
    'orange',
    3,
    (i) => i.on('grass', 3).line('10,18 10,14', 3).on('straw', 3).tube('11,12.5 14,13 14,16.5', 1.3),
  ],
  napa: ['bamboo', 4, (i) => i.on('sprout', 3).blob(12, 14.3, 2.8, 3.4).on('rice', 4).box(11, 15, 3, 4)],
  pumpkin: [
    'orange',
    1,
    (i) => i.on('orange', 3).blob(12, 15.5, 3.8, 2.9).line('12,13 12,17', 1).on('leaf', 3).dot(3, '12,12'),
  ],
  taro: [
    'earth',
    3,
    (i) => i.on('wood', 3).blob(12, 15, 2.8, 3.4).line('10,14 13,14', 1).line('10,16 13,16', 1),
  ],
  buckwheat: [
    'stone',
    2,
    (i) => i.on('bark', 2).poly('12,11 16,18 8,18').on('bark', 5).poly('12,12 12,18 9,18'),
  ],
  wheat: [
    'straw',
    1,
    (i) =>
      i
        .on('straw', 2)
        .line('12,19 12,16', 2)
        .on('straw', 3)
        .blob(11, 15, 1.4)
        .blob(13.6, 15, 1.4)
        .blob(11, 12.6, 1.4)
        .blob(13.6, 12.6, 1.4),
  ],
  rapeseed: [
    'ink',
    2,
    (i) =>
      i
        .on('straw', 4)
        .blob(12.5, 13, 1.6)
        .blob(12.5, 17, 1.6)
        .blob(10.5, 15, 1.6)
        .blob(14.5, 15, 1.6)
        .dot(2, '12,15'),
  ],
  spinach: [
    'pine',
    2,
    (i) =>
      i
        .on('pine', 3)
        .leaf(12, 16, 9, 12, 2.6)
        .leaf(12, 16, 15, 12, 2.6)
        .on('berry', 3)
        .dot(3, '12,16 12,17 12,18'),
  ],
  rice: [
    'blue',
    2,
    (i) =>
      i
        .on('grass', 3)
        .line('11,18 11,13 13,12', 3)
        .on('straw', 4)
        .dot(4, '13,13 14,13 14,15 15,14 13,15 15,16'),
  ],
  baiyu: [
    'cream',
    3,
    (i) => i.on('leaf', 4).line('10,11 12,13 14,11', 4).on('rice', 3).tube('12,14,2 12,18,0.8'),
  ],
  zijie: ['cream', 3, (i) => i.on('plum', 2).leaf(12, 18, 9, 12, 3.4).leaf(12, 18, 15, 12, 3.4)],
  jingua: [
    'cream',
    3,
    (i) => i.on('gold', 2).blob(12, 15.5, 3.4, 3).line('12,13 12,17', 4).on('leaf', 3).dot(3, '12,12'),
  ],
}

/**
 * The full table, built once when the module loads. A SEEDS entry becomes a drawing through
 * `pouch`, so `cucumber` gives the key `seed_cucumber` with grass cloth in tone 2. The two tables
 * now hold the same ids, but both are typed by plain string, so the compiler does not notice a
 * crop without a pouch. On equal keys the later entry wins. The apricot has no pouch.
 */
export const FIELD_CROPS: Record<string, Draw> = {
  ...CROPS,
  ...Object.fromEntries(
    Object.entries(SEEDS).map(([id, [cloth, tone, crop]]) => [`seed_${id}`, pouch(cloth, tone, crop)]),
  ),
  apricot: fruit('orange', 5, 7.2, 6.8, (i) =>
    i.on('orange', 3).line('12,8 11,11 12,15', 3).dot(3, '16,17 17,16 15,18'),
  ),
}
