/** What grows, in the beds and outside. */
import { points, type Triple } from '../../kit/icon'
import { type Draw, fruit, sapling } from '../item-families'

/**
 * The keys become keys of ITEMS in index.ts, where this table is spread right after TOOLS, so the
 * same key in any later table would replace the drawing given here. The entries written inline
 * draw on the icon they receive; the fruit and sapling ones are built once, when the module loads.
 */
export const HARVEST: Record<string, Draw> = {
  radish: (i) => {
    i.on('leaf', 3)
      .leaf(12, 9, 5, 3, 4.6)
      .on('leaf', 4)
      .leaf(13, 9, 20, 4, 4.6)
      .on('leaf', 4)
      .leaf(12.5, 9, 13, 1, 4.4)
    // The root is drawn after the leaves so that it covers their lower ends: the berry blob is
    // centred at y 13.5 with a half-height of 5.6, so its top is at 7.9, just above the leaf bases
    // at y 9.
    i.on('rice', 4)
      .tube('12,17,2 10,22,0.6')
      .on('berry', 3)
      .blob(12.5, 13.5, 6.3, 5.6)
      .on('rice', 4)
      .blob(12, 18, 3, 1.6)
  },
  bokchoy: (i) => {
    i.on('leaf', 2)
      .leaf(9, 14, 3.5, 5, 7.5)
      .on('leaf', 2)
      .leaf(15, 14, 20.5, 5, 7.5)
      .on('leaf', 3)
      .leaf(12, 13, 12, 1.5, 8.5)
    // The stalks begin at y 11 and 12 while the leaves end at 13 and 14, and this overlap keeps a
    // gap from opening between green and white.
    i.on('sprout', 5)
      .poly('7,12 9,12 11,20 8,21 5.5,18')
      .poly('15,12 17,12 18.5,18 16,21 13,20')
      .on('rice', 4)
      .poly('10,11 14,11 16,18 14,22 10,22 8,18')
  },
  scallion: (i) => {
    i.on('leaf', 3)
      .tube('10,14 5,3', 1.3)
      .on('leaf', 4)
      .tube('12,14 11,1.8', 1.4)
      .on('leaf', 3)
      .tube('13,14 17,3', 1.3)
      .on('leaf', 2)
      .tube('14,14 21,6', 1.1)
    // The white stems start at y 13, one unit inside the green blades that end at 14. The red
    // band, y 12 to 14, then hides the joint.
    i.on('rice', 4)
      .tube('10.5,13 9,20', 1.5)
      .on('rice', 4)
      .tube('13,13 12.5,21', 1.5)
      .on('rice', 4)
      .tube('14.5,13 16,19.5', 1.4)
      .on('red', 3)
      .box(9, 12, 7, 2)
    i.on('straw', 3).dot(3, '8,21 10,21 12,22 16,21')
  },
  strawberry: (i) => {
    // The shoulders span x 3 to 13 and 11 to 21, so they overlap in the middle, and the polygon
    // carries them down to a narrow point at y 21.6.
    i.on('berry', 3)
      .blob(8, 11.5, 5, 5)
      .blob(16, 11.5, 5, 5)
      .poly('3.6,13 20.4,13 16,19 12.8,21.6 11.2,21.6 8,19')
    // The first dots name no ramp and take berry from the statement above, so this line has to
    // stay behind it.
    i.dot(4, '6,9 7,8 6,10').on('straw', 5).dot(5, '8,12 13,12 17,12 10,15 15,15 12,18 6,14')
    i.on('leaf', 4)
      .poly('5,7 11,5 12,3 13,5 19,7 15,8 14,10 12,8 10,10 9,8')
      .on('leaf', 2)
      .line('12,2 13,4', 2)
  },
  soybean: (i) => {
    // The third number of each point sets the pod's thickness there, swelling to 3 and thinning to
    // 1 at the tip. The three beans follow the same bend.
    i.on('sprout', 3)
      .tube('5,17,2.2 9,11,3 15,7,3 20,4,1')
      .on('sprout', 4)
      .blob(7.5, 14, 2.4)
      .on('sprout', 4)
      .blob(11.5, 9.8, 2.6)
      .on('sprout', 4)
      .blob(16, 7, 2.2)
    i.on('straw', 4).blob(14, 17, 2.8).on('straw', 4).blob(19, 16, 2.6)
  },
  bamboo_shoot: (i) => {
    i.on('wood', 3)
      .poly('12,1 14,5 19,18 17,22 7,22 5,18 10,5')
      .on('earth', 4)
      .poly('12,6 15,11 8,17 8,13')
      .on('wood', 4)
      .poly('16,11 19,18 10,21 9,18')
      .on('sprout', 4)
      .poly('12,1 14,6 10,6')
      .on('cream', 4)
      .box(7, 21, 10, 1)
  },
  mushroom: (i) => {
    i.on('cream', 4)
      .tube('12,12,2.6 12,19,3.3')
      .on('cream', 2)
      .blob(12, 11.5, 7, 2.6)
      .on('wood', 4)
      .blob(12, 8.6, 9.2, 5.6)
    i.erase().on('cream', 2).box(5, 12, 14, 1).on('wood', 6).dot(6, '8,6 9,6 13,8 16,7 6,9')
  },
  /** White and yellow trumpets on one twig. */
  honeysuckle: (i) => {
    i.on('bark', 3).tube('5,21 12,15 19,14', 0.9)
    i.on('leaf', 3).leaf(10, 17, 2, 15, 4.4).on('leaf', 4).leaf(14, 15, 21, 19, 4.4)
    // The tube thickens from 0.8 at the twig to 1.6 at the mouth, 7,7, and both petals start from
    // that same point. Move the mouth and the petals must move with it; the yellow flower below is
    // built the same way around 16,6.
    i.on('rice', 4)
      .tube('11,15,0.8 8,10,1.2 7,7,1.6')
      .on('rice', 5)
      .leaf(7, 7, 1.5, 5, 2.6)
      .leaf(7, 7, 9, 1.5, 2.6)
    i.on('straw', 4)
      .tube('14,14,0.8 15,9,1.2 16,6,1.6')
      .on('straw', 5)
      .leaf(16, 6, 12, 2, 2.6)
      .leaf(16, 6, 22, 4, 2.6)
  },
  /** A rosette of broad ribbed leaves and thin spikes. */
  plantain: (i) => {
    // The stalks come first so that the leaves, which spread from 12,19, can cover their feet at y
    // 17.
    i.on('sprout', 3).tube('11,17 9,8', 0.7).tube('13,17 15,7', 0.7)
    i.on('wood', 4).tube('9,9,1 8,2,0.6').on('wood', 4).tube('15,8,1 16.5,3,0.6')
    // Both leaf pairs mirror each other about x 12: tips at 2 and 22, then at 5 and 19.
    i.on('leaf', 3).leaf(12, 19, 2, 11, 5.4).on('leaf', 3).leaf(12, 19, 22, 11, 5.4)
    i.on('leaf', 4).leaf(12, 20, 5, 20, 4.6).on('leaf', 4).leaf(12, 20, 19, 20, 4.6)
    i.on('leaf', 5).line('11,18 5,13', 5).line('13,18 19,13', 5)
  },
  weed_bundle: (i) => {
    i.on('grass', 3)
      .leaf(11, 12, 4, 3, 3.6)
      .leaf(13, 12, 20, 3, 3.6)
      .on('grass', 4)
      .leaf(12, 12, 9, 1, 3.4)
      .leaf(12, 12, 15, 1.5, 3.4)
      .on('grass', 2)
      .poly('9,14 15,14 19,21 5,21')
      .on('straw', 4)
      .box(8, 12, 8, 3)
    i.on('grass', 4).dot(4, '8,18 11,17 14,19 12,20')
  },
  peach: fruit('blossom', 4, 8.2, 7.6, (i) => i.on('blossom', 2).line('12,8 10,12 11,15', 2)),
  persimmon: fruit('orange', 3, 8.8, 7, (i) => i.on('leaf', 3).poly('7,8 12,6 17,8 14,10 12,12 10,10')),
  jujube: (i) => {
    i.on('red', 2)
      .blob(9, 12, 4.6, 6, -0.3)
      .on('red', 2)
      .blob(16, 15, 4.4, 5.6, 0.3)
      .on('leaf', 4)
      .leaf(10, 6, 16, 2.5, 4)
  },
  raw_grass: (i) => {
    // The third number is a tone here, not a thickness. The middle point goes only 45% of the way
    // sideways: for a tip at x 21 it is 12 + 9 * 0.45 = 16.05, well inside a straight line to the
    // tip, so the blade rises steeply and then bends outward.
    for (const [x, y, t] of points<Triple>('3,10,2 21,9,2 6,4,3 18,3.5,3 10,2,4 14.5,5,4'))
      i.on('grass', t).tube([
        [12, 21, 1.3],
        [12 + (x - 12) * 0.45, 12, 1.4],
        [x, y, 0.6],
      ])
  },
  /** Short, fat and golden, fresh out of the earth. */
  winter_shoot: (i) => {
    // The darkest tone fills the whole outline first; the lighter sheaths laid inside it leave it
    // showing as an edge.
    i.on('straw', 2).poly('12,4 15,4 19,11 21,17 18,22 7,22 4,17 6,11')
    i.on('straw', 4)
      .poly('12,4 14,4 13,13 9,20 5,17 7,11')
      .on('straw', 3)
      .poly('13,9 18,13 17,20 10,21 11,16')
    i.on('wood', 3).line('7,10 10,12 14,8', 3).line('5,16 9,19 13,14', 3).line('12,19 17,16 19,12', 3)
    i.on('cream', 4).poly('7,20 18,20 17,22 8,22').on('sprout', 3).poly('13,1 16,5 11,5')
    i.on('earth', 2).dot(2, '3,21 4,20 20,21 21,20')
  },
  tea_leaf: (i) => {
    i.on('sprout', 2)
      .tube('12,22 12,13', 1)
      .on('sprout', 2)
      .leaf(12, 15, 3, 9, 5.6)
      .on('sprout', 2)
      .leaf(12, 15, 21, 8, 5.6)
    // The middle leaf comes last and two tones up, so it stands out over the point where the side
    // leaves meet.
    i.on('sprout', 4).leaf(12, 14, 12, 2, 4.6)
  },
  osmanthus: (i) => {
    // The handle ends at y 13, exactly on the basket's top edge. The heap drawn later reaches down
    // to 15.4 and so hides the front of that edge.
    i.on('wood', 2).tube('4,13 7,5 17,5 20,13', 0.9)
    i.on('wood', 3).poly('2,13 22,13 18,21 6,21').line('4,16 19,16', 5).line('6,19 17,19', 5)
    i.on('orange', 4)
      .blob(12, 12, 9, 3.4)
      .dot(6, '6,11 9,10 12,12 15,10 18,11 8,13 14,13')
      .dot(3, '7,12 11,11 13,10 16,12')
    i.on('osm', 3).leaf(17, 12, 22, 8, 3.4)
  },
  sapling_big: sapling('leaf', 4),
  sapling_blossom: sapling('blossom', 4),
  sapling_osm: sapling('osm', 3, (i) => i.on('orange', 4).dot(4, '7,9 10,5 13,8 16,9 14,4 11,8 18,8')),
  sapling_peach: sapling('leaf', 4, (i) =>
    i.on('blossom', 3).blob(8, 10, 2.2).on('blossom', 3).blob(15, 7, 2.2),
  ),
  sapling_apricot: sapling('grass', 4, (i) =>
    i.on('orange', 4).blob(8, 8, 2).on('orange', 4).blob(16.5, 10, 2).on('orange', 4).blob(13, 4.5, 1.8),
  ),
  sapling_persimmon: sapling('autumn', 3, (i) =>
    i.on('orange', 2).blob(9, 9, 2.4, 2.1).on('orange', 2).blob(16, 7.5, 2.4, 2.1),
  ),
  sapling_jujube: sapling('pine', 4, (i) =>
    i.on('red', 3).blob(7.5, 10, 1.5, 2).on('red', 3).blob(12, 7, 1.5, 2).on('red', 3).blob(17, 9.5, 1.5, 2),
  ),
}
