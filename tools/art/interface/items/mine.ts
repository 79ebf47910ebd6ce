/** What is dug and smelted, and what a miner carries. Each ore has a shape of its own, as in the rock. */
import { points, type Triple } from '../../kit/icon'
import type { RampName } from '../../kit/palette'
import { type Draw, ingot } from '../item-families'
import { machete } from './mountain'

/** A broken piece of rock, its outline `shape`; the ore sits in its open side. */
const inRock =
  (shape: string, ore: Draw, ramp: RampName = 'stone', tone = 2): Draw =>
  (i) => {
    // The steps run from back to front: the rock, a hollow in the darkest tone of the same ramp,
    // then the ore. The hollow spans x 5 to 19 and y 7.4 to 18.6, whatever shape is passed, so an
    // outline has to surround that area.
    i.on(ramp, tone).poly(shape)
    i.on(ramp, 0).blob(12, 13, 7, 5.6)
    ore(i)
  }
/** Two points and a long handle. */
const pick =
  (iron: RampName, tone: number): Draw =>
  (i) => {
    i.on('wood', 4).tube('5,21 14.5,7.5', 1.4).on('straw', 3).line('5,18 8,20', 3)
    // The third numbers narrow the head to 0.7 at both tips and thicken it to 2.1 near the shaft.
    i.on(iron, tone).tube('2.5,7,0.7 8,3.8,1.5 14,4.6,2.1 19,9.6,1.6 21,16,0.7')
    // Light dots sit two tones above the head and the socket one below, so a tone of 2 uses 4 and
    // 1. The dots take the ramp selected for the head, and the socket covers the end of the shaft.
    i.dot(tone + 2, '6,4 7,4 8,3 9,3 10,3 11,3')
      .on(iron, tone - 1)
      .poly('13,3 17,5 16,9 12,7')
  }
/** A goose neck carries the wide blade clear of the shaft. */
const hoe =
  (iron: RampName, tone: number, ring: RampName): Draw =>
  (i) => {
    i.on('wood', 3).tube('3.5,20.5 13,4', 1.4).on(ring, 3).line('8,10 11,12', 3)
    // The neck ends at 18.5,8, on the blade's upper edge, which lies at y 8.
    i.on(iron, tone).tube('12.5,3.5 17,3.5 18.5,8', 1.3)
    // The cutting edge is the lowest two units of the blade, y 16 to 18, redrawn two tones
    // lighter.
    i.on(iron, tone)
      .poly('15,8 22,8 23,18 12,18')
      .on(iron, tone + 2)
      .poly('12,16 23,16 23,18 12,18')
  }

/**
 * Used as it stands for the wooden prop and as the base of the iron one. The beam covers y 3 to 8
 * and the posts begin at 8, so it rests on them, and both braces meet under its middle at 12,8.
 */
const propFrame: Draw = (i) => {
  i.on('wood', 3).box(4, 8, 4, 14).on('wood', 3).box(16, 8, 4, 14)
  i.on('wood', 4).tube('8,13 12,8', 1).on('wood', 4).tube('16,13 12,8', 1)
  i.on('wood', 4).box(1, 3, 22, 5).line('4,5 12,5', 3).line('15,6 20,6', 3)
}

export const MINE: Record<string, Draw> = {
  coal: (i) => {
    i.on('ink', 1).poly('2,14 6,9 11,10 13,15 10,21 4,21')
    i.on('ink', 1).poly('11,14 15,10 21,12 22,18 18,21 11,21')
    // The third lump comes last and one tone lighter, so it sits on top of the other two.
    i.on('ink', 2).poly('7,8 11,3 17,4 19,10 14,14 9,13')
    i.on('ink', 4)
      .line('9,7 12,4 15,5', 4)
      .line('4,14 7,11', 4)
      .line('14,14 17,12', 4)
      .dot(3, '13,9 14,8 6,16 17,17')
  },
  /** Round beads, gone green where the air reached them. */
  copper_ore: inRock('2,9 9,4 18,5 22,11 20,19 13,22 5,20', (i) => {
    // The third number is the bead's radius. Each bead just fits the hollow drawn by inRock: the
    // lowest reaches 15.4 + 3.2 = 18.6, the hollow's own bottom.
    for (const [x, y, r] of points<Triple>('8.4,11,3.1 14.6,10,3.5 11.6,15.4,3.2'))
      i.on('orange', 3).blob(x, y, r)
    i.on('glaze', 5).dot(5, '6,13 17,12 18,11 13,18 9,8 10,8').dot(6, '17,13 10,18')
  }),
  /** Dice, rusty with bright faces. */
  iron_ore: inRock('4,5 13,3 21,7 21,18 15,21 3,20 2,13', (i) => {
    // cubes: a steel face on top, rust in front and to the right
    for (const [x, y] of points('12,5 5,8 11,13')) {
      // The three faces fill a square of 6 by 6 without gaps: a top of 6 by 2, then a front of 4
      // by 4 beside a side of 2 by 4. For 12,5 the front starts at y 7 and the side at x 16.
      i.on('iron', 5).box(x, y, 6, 2)
      i.on('red', 3).box(x, y + 2, 4, 4)
      i.on('red', 1).box(x + 4, y + 2, 2, 4)
    }
  }),
  silver_ore: inRock(
    '2,15 6,6 13,7 18,2 22,9 21,19 9,22',
    (i) => {
      // splinters that grow out of one point
      i.on('rice', 4).poly('10,18 3,11 7,10 12,16').on('rice', 3).poly('12,18 17,7 20,10 15,18')
      i.on('rice', 4)
        .poly('10,17 9,5 12,3 14,7 13,18')
        .on('blue', 5)
        .line('12,6 12,15', 5)
        .line('17,10 15,15', 5)
      i.on('rice', 5).dot(5, '10,6 10,7 10,8 5,11 6,12')
    },
    'tile',
  ),
  crystal: (i) => {
    i.on('stone', 2).blob(12, 19, 9.5, 3.6)
    // The foot stays at y 19 and only the upper points move by lean. With 4, 8, 5, -2 the foot
    // spans x 4 to 9, the shoulders x 2 to 7 at y 11, and the tip is at 4.5,8.
    const column = (x: number, top: number, wide: number, lean: number) => {
      i.on('plum', 3).poly([
        [x, 19],
        [x + lean, top + 3],
        [x + lean + wide / 2, top],
        [x + lean + wide, top + 3],
        [x + wide, 19],
      ])
      i.line(
        [
          [x + 1, 17],
          [x + lean + 1, top + 4],
        ],
        5,
      )
    }
    column(4, 8, 5, -2)
    column(15, 6, 5, 2)
    // The tall upright column is drawn after the leaning ones, so it stands in front of them.
    column(9, 1, 6, 0)
    // These small points cover the feet of the columns and hide their flat ends on the rock.
    i.on('plum', 4).poly('6,20 8,14 11,20').poly('13,20 16,15 17,20')
  },
  /** A river-worn lump, cut open to its green heart. */
  jade: (i) => {
    i.on('earth', 2).poly('2,14 5,7 12,3 19,6 22,13 19,19 11,21 4,19')
    i.on('osm', 4).poly('6,14 9,8 14,6 19,9 20,14 16,18 9,18')
    i.on('osm', 5).poly('9,13 11,9 15,8 17,11 13,14').dot(6, '11,10 12,9 13,9').on('osm', 2)
    i.line('9,17 13,15 18,14', 3)
  },
  gold_dust: (i) => {
    i.on('straw', 2).poly('3,8 11,5 18,8 20,17 17,21 5,21 2,17').on('gold', 2).blob(11, 8.4, 7, 3.4)
    i.on('gold', 3).dot(5, '8,7 9,6 13,7 11,8 15,8').dot(1, '10,9 13,9')
    i.on('red', 3).line('3,12 11,14 18,12', 3).on('straw', 4).line('5,10 6,16 6,19', 4)
    // The spilled heap spans x 15 to 23 and is drawn last, so it lies in front of the pouch.
    i.on('gold', 3).blob(19, 20, 4, 2.6).dot(5, '17,19 20,19 18,20')
  },
  copper_ingot: ingot('orange', 2),
  silver_ingot: ingot('rice', 3),
  /** Folded again and again: the layers show. */
  steel_ingot: (i) => {
    // The plain ingot has to be finished first, since the fold lines are drawn over its faces.
    ingot('blue', 3)(i)
    i.on('blue', 2).line('5,14 8,15 12,14 15,15', 1).line('4,16 9,17 15,16', 1)
    i.on('blue', 5).line('8,9 13,8 17,9', 5).line('6,11 11,10 15,11', 5)
  },
  charcoal: (i) => {
    // Each stick runs from its listed point to 11 right and 7 up: 3,18 ends at 14,11. The list
    // order decides the overlap, so the stick at 6,12 lies over the others.
    for (const [x, y] of points('3,18 9,20 6,12')) {
      i.on('ink', 1).tube(
        [
          [x, y],
          [x + 11, y - 7],
        ],
        3,
      )
      // The round end face is centred on the tube's first point and drawn after it, which hides
      // the tube's own end.
      i.on('ink', 3)
        .blob(x, y, 2.6, 3)
        .dot(1, [x - 1, y - 1])
        .on('ink', 2)
        .line(
          [
            [x + 5, y - 4],
            [x + 9, y - 7],
          ],
          3,
        )
    }
    i.on('orange', 3).dot(3, '12,13 13,12').dot(4, '13,13')
  },
  copper_pick: pick('orange', 2),
  iron_pick: pick('iron', 2),
  steel_pick: (i) => {
    pick('blue', 4)(i)
    i.on('red', 3).line('8,14 11,16', 3).line('7,15 10,17', 3)
  },
  steel_machete: (i) => {
    // The knife itself comes from mountain.ts, so a change to its shape there changes this item
    // too, and the red binding may then need moving.
    machete('blue', 3)(i)
    i.on('red', 3).line('7,16 9,18', 3)
  },
  iron_hoe: hoe('iron', 2, 'straw'),
  steel_hoe: hoe('blue', 3, 'red'),
  steel_spade: (i) => {
    i.on('wood', 3).tube('18.5,2.5 9,13', 1.4).on('wood', 2).tube('16,1.8 21.5,6', 1.3)
    i.on('red', 3).line('13,7 15,9', 3)
    // The shaft ends at 9,13, inside this outline, so drawing the blade afterwards hides the
    // joint.
    i.on('blue', 3).poly('7,9 14,16 10,21 2,22 2,15').dot(5, '7,12 6,13 5,14 4,15 8,11')
    i.on('blue', 5).line('3,20 9,19 12,16', 5)
  },
  iron_axe: (i) => {
    i.on('wood', 4).tube('5,21.5 15,5', 1.5).on('straw', 3).line('5,18 8,20', 3)
    i.on('iron', 2).poly('11,4 16,1 21,5 23,12 20,14 15,12 12,8')
    i.on('iron', 4).line('20,4 22,8 22,12 20,13', 5)
  },
  /** A paper shade over a brass bowl, with a ring to hang it by. */
  oil_lamp: (i) => {
    // The ring's ends, 9,4 and 15,4, stand on the top edge of the cap. Below it the parts meet
    // edge to edge: cap to y 7, shade to 16, bowl to 20, foot to 22.
    i.on('iron', 3).line('9,4 9,2 11,1 13,1 15,2 15,4', 3)
    i.on('gold', 2).poly('8,4 16,4 18,7 6,7')
    i.on('orange', 4)
      .poly('6,7 18,7 19,16 5,16')
      .on('orange', 6)
      .blob(12, 12, 3, 4)
      .on('wood', 2)
      .line('9,7 8,15', 2)
    // The second rib names no ramp and depends on wood still being selected by the chain above.
    i.line('15,7 16,15', 2).on('gold', 3).poly('4,16 20,16 18,20 6,20').on('gold', 2).box(8, 20, 8, 2)
  },
  /** Smouldering paper in a tube of bamboo, its cap beside it. */
  fire_striker: (i) => {
    i.on('bamboo', 3).tube('5,20 13,10', 2.8).on('bamboo', 5).line('6,15 10,19', 5)
    i.on('ink', 1).tube('13.5,9.5 15.5,7', 2).on('orange', 3).poly('13,6 15,1 18,4 21,2 20,8 17,10')
    i.on('orange', 5).blob(17, 6.4, 2).dot(6, '16,5 17,6')
    i.on('bamboo', 4).tube('17,20 20,16', 2.5).on('red', 3).line('10,18 14,21 17,20', 3)
  },
  miasma_tea: (i) => {
    i.on('earth', 2).poly('3,11 21,11 19,18 16,21 8,21 5,18').on('earth', 3).blob(12, 11, 10, 4)
    // The liquid is two units narrower than the rim on each side, so a ring of earth stays visible
    // around it.
    i.on('dark', 2).blob(12, 11.2, 8, 2.8).on('leaf', 4).leaf(9, 12, 14, 10, 2.6)
    i.on('rice', 4).tube('9,8 8,5.4 10,3.6 9,1.6', 0.8).on('rice', 4).tube('14.4,7 15.6,5 14,3', 0.8)
    i.on('earth', 1).dot(1, '6,16 11,18 16,16')
  },
  mine_prop: propFrame,
  iron_prop: (i) => {
    propFrame(i)
    // The bands are 6 wide on posts of 4, so they stick out one unit on either side.
    i.on('iron', 3).box(3, 12, 6, 3).on('iron', 3).box(15, 12, 6, 3)
    // The straps run from y 2 to 9 and pass the beam, y 3 to 8, by one unit above and below.
    i.on('iron', 3).box(3, 2, 3, 7).on('iron', 3).box(18, 2, 3, 7).dot(5, '4,13 16,13 4,4 19,4')
  },
  iron_chain: (i) => {
    // Traces a link around its centre; the seventh point repeats the first to close it. The link
    // reaches three units each way, so 5,5 spans 2 to 8.
    const ring = (x: number, y: number): unknown =>
      i.on('iron', 3).tube(
        [
          [x - 3, y - 1],
          [x - 1, y - 3],
          [x + 2, y - 2],
          [x + 3, y + 1],
          [x + 1, y + 3],
          [x - 2, y + 2],
          [x - 3, y - 1],
        ],
        1,
      )
    for (const [x, y] of points('5,5 12,11.5 18.6,18.4')) ring(x, y)
    // The joining links are drawn after the rings and overlap them, which makes the chain look
    // threaded. The hook's upper end is at 5,9, just under the first ring.
    i.on('iron', 4).tube('7,7 10,9.6', 1.2).on('iron', 4).tube('14,13.6 16.8,16.4', 1.2)
    i.on('iron', 2).tube('5,9 4,13 6,15', 1.1).on('iron', 4).tube('6,15 8,18 6,21 3.5,19 4,16', 1)
  },
  /** Worn hollow in the middle, wet. */
  whetstone: (i) => {
    i.on('tile', 3).poly('2,13 14,5 22,9 22,14 10,22 2,18')
    // The upper face shares the corners 2,13, 14,5 and 22,9 with the block beneath, so only the
    // front sides stay in the darker tone.
    i.on('tile', 4).poly('2,13 14,5 22,9 10,17').on('tile', 5).line('7,12 12,10 16,8', 6)
    i.on('water', 5).dot(5, '9,14 10,14 13,12 18,9').dot(4, '6,20 7,21')
  },
  /** Folded, the hair outside. */
  /** Spread out, with its legs and tail. */
  pelt: (i) => {
    // The outline is symmetrical about x 12: each point at x has a partner at 24 - x on the same
    // y, such as 22,7 and 2,7. A moved point needs its partner moved too. The tail is the strip
    // from x 11 to 13 that ends at y 23.
    i.on('wood', 3).poly(
      '9,1 15,1 15,5 20,3 22,7 18,10 18,14 22,18 20,21 15,18 13,19 13,23 11,23 11,19 9,18 4,21 2,18 6,14 6,10 2,7 4,3 9,5',
    )
    i.on('cream', 2).poly('10,6 14,6 16,10 15,15 12,17 9,15 8,10')
    i.on('wood', 5).dot(5, '10,3 5,5 6,6 7,12 5,18').on('wood', 1).dot(1, '17,6 18,17 16,16 17,12 13,21')
    i.on('cream', 1).dot(3, '11,9 13,11 10,12 12,14')
  },
}
