/** What the mountain gives, and what one takes along up there. Honeysuckle and plantain grow with the harvest. */
import type { Draw } from '../item-families'
import type { RampName } from '../../kit/palette'

/** A woodman's knife: broad, with a beak that pulls branches in. */
export const machete =
  (blade: RampName, tone: number): Draw =>
  (i) => {
    // The grip and its binding keep fixed colours, so the two machetes differ by the blade alone.
    i.on('wood', 3).tube('9,15 3.6,20.4', 1.6).on('straw', 3).line('6,15 9,18', 3)
    // Ramp and tone come from the caller, and the highlight along the edge sits two tones above:
    // copper at 2 gets 4, iron at 3 gets 5.
    i.on(blade, tone)
      .poly('7,13 15,3 19,1 22,3 22,10 20,10 18,8 11,17')
      .on(blade, tone + 2)
      .line('11,15 18,7 20,8 21,9', tone + 2)
  }
/** A round cap on a stalk, a little tilted; `extra` paints on the cap. */
const toadstool =
  (cap: RampName, tone: number, stalk: RampName, extra: Draw): Draw =>
  (i) => {
    // The third number of a point is the thickness there, so the stalk swells from 2.2 under the
    // cap to 3 at the foot. It goes down before the cap, which has to cover its top.
    i.on(stalk, 4).tube('12,11,2.2 11.5,20,3')
    i.on(stalk, 2).blob(12, 12.4, 7.4, 2.4)
    i.on(cap, tone).blob(12, 9, 9.6, 6.4)
    // This pale band lies across the cap and so has to follow it. `extra` runs after that, which
    // keeps its spots on top of both.
    i.on(stalk, 3).box(5, 13, 14, 1)
    extra(i)
  }

/**
 * Each entry paints on the icon it is handed, on a grid about 24 pixels wide with y growing
 * downwards. Later shapes cover earlier ones, so the order of the calls is the order of depth.
 * `machete` and `toadstool` paint nothing while this table is built; they give back the function
 * that will.
 */
export const MOUNTAIN: Record<string, Draw> = {
  copper_machete: machete('orange', 2),
  iron_machete: machete('iron', 3),
  bamboo_staff: (i) => {
    i.on('bamboo', 4).tube('3.5,20.5 20,4', 1.5)
    // Each joint is this dark line plus a light one, moved one pixel right and one up: 6,16 to
    // 8,18 is answered by 7,15 to 9,17. Move them in pairs.
    i.on('bamboo', 1).line('6,16 8,18', 1).line('10,12 12,14', 1).line('14,8 16,10', 1)
    i.on('bamboo', 5).line('7,15 9,17', 5).line('11,11 13,13', 5).line('15,7 17,9', 5)
    i.on('red', 3).tube('16.5,6.6 18.4,8.4', 1).on('red', 3).tube('18,9 20,13', 0.7)
  },
  pine_torch: (i) => {
    i.on('bark', 3).tube('4,21 11,13', 1.6)
    i.on('wood', 3).tube('10,14.5 14,10', 2.9).on('straw', 4).line('8,12 12,16', 4).line('10,10 14,14', 4)
    // The flame rises out of the torch head, so it comes after it; the brighter tongue lies inside
    // this outline and has to follow in turn.
    i.on('orange', 3).poly('11,9 11,5 14,6 15,1 18,4 20,3 21,8 19,12 15,13')
    i.on('orange', 5).poly('13,9 14,7 16,5 18,7 18,10 15,12').dot(6, '15,9 16,8 16,9 15,10')
  },
  bronze_gong: (i) => {
    i.on('red', 3).line('7,5 12,1 17,5', 3)
    // Three discs share the centre 12,12.5. The second is 1.6 smaller in radius than the first,
    // and that difference is the dark rim that stays visible.
    i.on('gold', 1).blob(12, 12.5, 9.4).on('gold', 3).blob(12, 12.5, 7.8).on('gold', 3).blob(12, 12.5, 3.2)
    i.on('wood', 3).tube('15,15 20.5,20.5', 1.1).on('red', 3).blob(14.6, 14.8, 2.6)
  },
  bamboo_whistle: (i) => {
    // The cord starts at 18,7, inside the thickness of the pipe, and is painted first so that the
    // pipe hides its end.
    i.on('red', 3).tube('18,7 21,10 20,14', 0.7).on('red', 3).poly('18,14 22,14 23,20 17,20')
    i.on('bamboo', 4).tube('5,19 19,5', 2.8).on('bamboo', 2).line('8,14 11,17', 2).line('14,8 17,11', 2)
    i.on('ink', 1).dot(1, '8,17 11,13 12,12 13,11 16,7').on('straw', 4).tube('3.5,20.5 5,19', 2.2)
  },
  detox_herbs: (i) => {
    i.on('leaf', 2).leaf(11, 14, 3, 5, 5).leaf(13, 14, 21, 5, 5)
    i.on('leaf', 4).leaf(12, 14, 8, 1.5, 4.6).on('sprout', 3).leaf(12, 14, 16, 1.5, 4.6)
    i.on('plum', 4).blob(12, 5, 2).dot(5, '11,4')
    // The red band comes last because it covers the place where the leaves meet the stalks, around
    // y 14.
    i.on('leaf', 2).poly('10,15 14,15 17,22 7,22').on('red', 3).box(8, 14, 8, 3)
  },
  ointment: (i) => {
    i.on('rice', 3).poly('3,12 21,12 20,19 17,21 7,21 4,19').on('rice', 4).blob(12, 12, 9.4, 3.6)
    i.on('leaf', 4).blob(12, 11.4, 7.2, 2.8).blob(11, 9.6, 4.2, 2.4)
    i.on('blue', 3).line('4,16 20,16', 3).dot(3, '6,18 10,18 14,18 18,18')
    i.on('wood', 4).tube('14,10 19,3', 1.1)
  },
  resin: (i) => {
    i.on('bark', 2).poly('2,12 8,8 19,10 22,16 19,21 6,21')
    i.on('gold', 2)
      .blob(8.5, 12.5, 5.4, 5.6)
      .on('gold', 2)
      .blob(15, 14.6, 4.6, 4.4)
      .on('gold', 3)
      .blob(12, 8, 4, 4.4)
    // There is no `on` here: the glints take the gold chosen just above, so a change of ramp in
    // between would recolour them.
    i.dot(5, '10,6 6,10 7,10 6,11 13,12')
  },
  wild_tea: (i) => {
    i.on('leaf', 2).leaf(11, 16, 2, 14, 5.4).leaf(13, 16, 22, 15, 5.4)
    i.on('tea', 3)
      .tube('12,22 12,12', 0.9)
      .on('tea', 3)
      .leaf(11.5, 14, 4, 5, 5.6)
      .on('tea', 4)
      .leaf(12.5, 14, 20, 5, 5.6)
    i.on('tea', 5).leaf(12, 12, 12, 1.5, 3.8)
  },
  /** One still sits in its spiny husk. */
  chestnut: (i) => {
    i.on('sprout', 1).blob(13, 9, 7.4, 6.4)
    i.on('sprout', 3)
    // The eleven spines fan from -3.5 to 0.5 radians, over the top of the husk, and leave the
    // underside free for the nuts in front. Both ends are rounded to whole pixels: k = 0 runs from
    // 8,11 to 5,12, and k = 10 from 17,11 to 21,13. Odd spines are darker.
    for (let k = 0; k < 11; k++) {
      const a = -3.5 + k * 0.4
      i.line(
        [
          [Math.round(13 + Math.cos(a) * 5), Math.round(9 + Math.sin(a) * 4.4)],
          [Math.round(13 + Math.cos(a) * 9), Math.round(9.6 + Math.sin(a) * 8)],
        ],
        k & 1 ? 2 : 4,
      )
    }
    i.on('autumn', 1).blob(13, 10, 4.6, 4)
    // The point of a nut shares the ramp of its body, while the pale base needs an `on` of its
    // own. These two nuts stand in front of the one in the husk, so they follow it.
    i.on('autumn', 1).blob(7.5, 16, 5.4, 5).poly('6,12 8,9 10,12').on('straw', 3).blob(8, 19.6, 3.6, 1.4)
    i.on('autumn', 2).blob(16.8, 17, 5, 4.6).poly('15,13 17,10 19,13').on('straw', 3).blob(17, 20.4, 3.4, 1.2)
  },
  /** The dark cap has cracked open in a star. */
  shiitake: (i) => {
    i.on('cream', 3).tube('12,12,2.4 10,20,2.6').on('cream', 3).blob(12, 12.6, 8, 2.6)
    i.on('bark', 2).blob(12, 9, 9.8, 6)
    i.on('cream', 4).line('8,7 11,9 16,7', 4).line('11,9 11,13', 4).line('11,5 11,8', 4).line('6,10 8,11', 4)
    // One more crack, still in the cream chosen on the line before.
    i.line('15,11 18,10', 4)
  },
  /** A funnel with rings, gills below. */
  pine_milk_cap: (i) => {
    i.on('orange', 4).tube('12,13,2.6 12,20.4,2.4')
    // The funnel narrows from 20 pixels at the top to 8 at the stalk, and the gill lines lean
    // inwards with it.
    i.on('orange', 2)
      .poly('2,8 22,8 16,15 8,15')
      .line('6,10 9,14', 4)
      .line('10,11 11,14', 4)
      .line('14,11 13,14', 4)
      .line('18,10 15,14', 4)
    // The rings are three ovals on one centre, each 3.2 narrower in radius than the last. They
    // must run from large to small, or the big one would bury the others.
    i.on('orange', 3)
      .blob(12, 7.6, 10, 4.2)
      .on('orange', 4)
      .blob(12, 7.6, 6.8, 2.6)
      .on('orange', 2)
      .blob(12, 7.6, 3.6, 1.5)
  },
  red_toadstool: toadstool('berry', 2, 'rice', (i) =>
    i.on('rice', 5).dot(5, '7,6 8,6 7,7 12,4 13,4 12,5 16,8 17,8 16,9 10,10 11,10 5,10 19,11'),
  ),
  /** A knotted root, with the scar of every year's stem. */
  huangjing: (i) => {
    // The stem starts at 15,9, inside the third lobe of the root, which is painted later and
    // covers its foot.
    i.on('leaf', 4).tube('15,9 18,5', 0.8).on('leaf', 4).leaf(17, 6, 21, 1.5, 3.4).leaf(17, 6, 12, 2, 3.4)
    i.on('straw', 3)
      .blob(5.6, 17.4, 4, 3.6)
      .on('straw', 3)
      .blob(10.6, 14.6, 4.6, 4.2)
      .on('straw', 3)
      .blob(16, 11.6, 4.4, 4)
    i.on('straw', 3).blob(14.6, 18, 3.6, 3)
    // The scars sit on the other four-lobe parts of the root: 5,16 on the first, 10,13 on the
    // second, 15,17 on the lowest. The lobe that bears the stem has none.
    i.on('straw', 1).dot(1, '5,16 6,16 10,13 11,13 15,17')
    i.on('wood', 4).line('4,20 3,22', 4).line('9,18 9,21', 4).line('17,20 19,22', 4).line('19,14 21,15', 4)
  },
  honey: (i) => {
    i.on('straw', 2).poly('3,5 14,2 21,8 20,17 12,21 4,16')
    i.on('orange', 4)
    // Each pair is the middle of a cell: 6,7 gives a 3 by 3 box starting at 5,6, with a glint on
    // that same corner. The orange is set once, before the loop.
    for (const [x, y] of [
      [6, 7],
      [11, 6],
      [16, 8],
      [8, 11],
      [13, 11],
      [6, 15],
      [11, 16],
      [17, 13],
    ] as const)
      i.box(x - 1, y - 1, 3, 3).dot(6, [x - 1, y - 1])
    i.on('gold', 3).tube('15,17,2 15.5,20,1.6').on('gold', 3).blob(15.5, 20.6, 2.2, 1.8).dot(5, '14,18 14,20')
  },
  hawthorn: (i) => {
    i.on('bark', 3).line('12,3 6,9', 3).line('12,3 17,9', 3).line('12,3 12,14', 3)
    i.on('leaf', 4).leaf(12, 3, 3, 3, 4.6).on('leaf', 3).leaf(12, 3, 21, 3, 4.6)
    // The berries cover the lower ends of their stems. The dots are floored to whole pixels: the
    // berry at 12,17.5 gets its glint at 10,16 and its dark end at 12,20 and 11,20.
    for (const [x, y] of [
      [6, 11],
      [18, 11],
      [12, 17.5],
    ] as const)
      i.on('berry', 2)
        .blob(x, y, 4.2, 4)
        .dot(5, [x - 2, Math.floor(y) - 1])
        .on('ink', 1)
        .dot(1, [x, Math.floor(y) + 3], [x - 1, Math.floor(y) + 3])
  },
  /** Split, so that its red heart shows. */
  pine_timber: (i) => {
    // A log is a bark shape with the pale split face laid higher over it, so a strip of bark stays
    // visible below. The front log repeats this and overlaps the back one, so it has to come
    // second.
    i.on('bark', 2).poly('2,11 16,4 22,7 22,10 8,18 2,15').on('wood', 5).poly('2,9 16,3 22,6 8,13')
    i.on('orange', 3).line('7,9 17,5', 3).line('9,11 18,7', 3)
    i.on('bark', 2).poly('3,17 17,11 22,14 22,17 9,22 3,20').on('wood', 5).poly('3,15 17,9 22,12 8,19')
    i.on('orange', 3).line('8,15 18,11', 3).line('9,17 19,13', 3)
  },
}
