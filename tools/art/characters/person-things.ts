/** What a villager wears on the head and carries in the hand. */
import type { Figure, Material } from '../kit/figure'
import { CLOTH, JADE, METAL, STRAW, TIMBER } from './people-colours'
import type { Person } from './person-rig'
import type { Facing } from '../kit/space'

/** A villager's cell on the sheet and where the feet stand in it. */
export const CELL = { w: 40, h: 56, footX: 20, ground: 52 }

/** Letters of drawn things: a material each. */
export const INKS = {
  t: TIMBER,
  c: CLOTH.cotton,
  r: CLOTH.madder,
  y: CLOTH.ochre,
  b: CLOTH.indigo,
  j: JADE,
  m: METAL,
  s: STRAW,
  l: CLOTH.leather,
  k: CLOTH.charcoal,
  p: CLOTH.plum,
  g: CLOTH.moss,
  h: CLOTH.hemp,
}
/** Things drawn letter by letter, placed from the hand. */
const STAMPED = {
  teapot: [-4, -1, ['...cc....', '..bbbb..b', 'b.bccbb.b', 'bbbbbbbb.', '.bbbbbb..', '..bbbb...']],
  gourd: [-2, -2, ['..r..', '.lll.', '.lll.', '..l..', '.lll.', 'lllll', 'lllll', '.lll.']],
  saw: [
    -3,
    -6,
    [
      '..tt...',
      '..mm...',
      '..mm...',
      '.mmm...',
      '..mm...',
      '.mmm...',
      '..mm...',
      '.mmm...',
      '..mm...',
      '...m...',
    ],
  ],
  sack: [-4, -2, ['...ss...', '..cccc..', '.cccccc.', 'cccccccc', 'cccccccc', 'cccccccc', '.cccccc.']],
  cloth: [-4, -1, ['pppppppp', 'pyppyppp', 'pppppypp', 'pypppppp', '.pppppp.', '..pppp..']],
  basin: [-6, -1, ['..bbccrr...', '.bbcccrrrc.', 'ttttttttttt', 'tyyyyyyyyyt', '.ttttttttt.', '..ttttttt..']],
  flute: [-2, -3, ['y....', 'yy...', '.yy..', '..yy.', '...yy', '....y']],
  goose: [
    -5,
    -7,
    [
      '.ccc.....',
      '.kcc.....',
      'y.cc.....',
      '..cc.....',
      '..cccccc.',
      '..ccccccc',
      '..cccccc.',
      '...cccc..',
      '....y.y..',
    ],
  ],
  fan: [-2, -9, ['.cccc..', 'cckccc.', 'ccckccc', '.ccckcc', '..cccc.', '...tt..', '...t...', '..t....']],
  scroll: [-4, -3, ['bbbbbbbbb', 'bcccbcccb', 'bckcbckcb', 'bckcbcccb', 'bcccbcccb', 'bbbbbbbbb']],
  drum: [
    -3,
    -9,
    ['.rrrr.', 'rccccr', 'yccccy', 'rccccr', '.rrrr.', '..t...', '..t...', '..t...', '..t...', '..t...'],
  ],
  sugar: [
    -4,
    -13,
    [
      '...yy....',
      'y.yyyyy..',
      'yyyyyyky.',
      'y.yyyyyy.',
      'y..yyyy..',
      '....t....',
      '....t....',
      '....t....',
      '....t....',
      '....t....',
      '....t....',
      '....t....',
      '....t....',
    ],
  ],
  packet: [-4, -2, ['.ccrcc..', 'cccrcccc', 'rrrrrrrr', 'cccrcccc', 'cgcrccgc', 'cccrcccc']],
  can: [-5, 0, ['...ttt....', '..t...t...', '.tttttt..m', '.tttttttmm', '.tttttt...', '.tttttt...']],
  ladle: [
    -2,
    -11,
    ['mmm.', 'mmmm', '.mmm', '..t.', '..t.', '..t.', '..t.', '..t.', '..t.', '..t.', '..t.', '..t.', '..t.'],
  ],
  herbs: [-3, -5, ['g.j.g..', '.gjg.j.', 'j.g.gj.', '.jgggj.', '..ggg..', '...r...', '..ggg..']],
} as const satisfies Record<string, readonly [dx: number, dy: number, rows: readonly string[]]>

/**
 * The stamped names come from the table's keys, so a new entry there is a valid prop at once. A
 * thing drawn with strokes needs its name here and a case in drawProp; without the case the hand
 * would hold nothing.
 */
export type PropName =
  | keyof typeof STAMPED
  | 'abacus'
  | 'cane'
  | 'hammer'
  | 'hoe'
  | 'spear'
  | 'oar'
  | 'rod'
  | 'book'
  | 'pinwheel'
  | 'fish'
  | 'purse'
  | 'basket'
  /** Drawn by the game: here only the hand reaches out for it. */
  | 'load'

/** What rests on the shoulders: a pole with two buckets or boxes, or a pedlar's pack. */
export function drawLoad(
  figure: Figure,
  load: 'pole' | 'pack' | 'boxes',
  x: number,
  y: number,
  facing: Facing,
) {
  // The pack sits on the back: facing right it moves 7 to the left, facing left 7 to the right.
  // From the front it lies behind the body at -40, so only its edges show; from behind it is at
  // 48, over the clothes but still under the head at 50.
  if (load === 'pack') {
    const side = facing === 'right' ? -1 : facing === 'left' ? 1 : 0
    figure
      .part(facing === 'up' ? 48 : -40)
      .lump(x + side * 7, y + 2, side ? 7 : 11, 9, CLOTH.indigo, { power: 3 })
      .drape([x + side * 7, y - 9, side ? 6 : 10], [x + side * 7, y - 5, side ? 6 : 10], STRAW, { height: 9 })
    return
  }
  // Seen from the side the pole points towards the viewer, so its half length shrinks from 13 to
  // 5. It reaches 2 pixels past the points where the loads hang.
  const half = facing === 'down' || facing === 'up' ? 13 : 5
  figure
    .part(facing === 'up' ? 47 : 44, { shadow: 'line' })
    .drape([x, y, half + 2], [x, y + 2, half + 2], TIMBER)
  for (const side of [-1, 1]) {
    // With x at 20 the loads hang at 7 and 33. The widest piece, a box lid with a half width of
    // 5.5, then reaches from 1.5 to 38.5, which only just fits the cell's 40 columns.
    const bucket = x + side * half
    if (load === 'boxes') {
      // The colour goes by the side of the picture, not of the wearer: the madder box is on the
      // left from the front and from behind alike. The ochre strips have a greater height than the
      // box, so they show as lid and band on it.
      figure
        .part(61)
        .drape([bucket + 0.5, y + 2, 0.7], [bucket + 0.5, y + 8, 3], STRAW)
        .drape([bucket, y + 8, 5], [bucket, y + 19, 5], side < 0 ? CLOTH.madder : CLOTH.indigo, { height: 3 })
        .drape([bucket, y + 8, 5.5], [bucket, y + 10, 5.5], CLOTH.ochre, { height: 9 })
        .drape([bucket, y + 14, 5], [bucket, y + 15, 5], CLOTH.ochre, { height: 9 })
      continue
    }
    // The rope runs down to y + 11, just where the bucket's upper edge begins, so the two must be
    // moved together.
    figure
      .part(61)
      .limb(
        [
          [bucket + 0.5, y + 2, 0.7],
          [bucket + 0.5, y + 11, 0.7],
        ],
        STRAW,
      )
      .drape([bucket, y + 11, 4], [bucket, y + 18, 3.2], TIMBER, { height: 3 })
      .drape([bucket, y + 11, 3], [bucket, y + 12, 3], METAL, { height: 9 })
  }
}

/**
 * x and y are the pixel of the holding hand, and everything is measured from there. Strokes use x
 * + 0.5, the middle of that pixel, so that thin shafts stay even.
 */
export function drawProp(figure: Figure, prop: PropName, x: number, y: number, depth: number) {
  const part = figure.part(depth, { shadow: 'line' })
  if (prop in STAMPED) {
    // The offset leads from the hand to the top left corner of the rows: with the hand at 20, 40
    // the teapot starts at 16, 39. Each letter in the rows needs an ink in INKS.
    const [dx, dy, rows] = STAMPED[prop as keyof typeof STAMPED]
    part.stamp(x + dx, y + dy, rows, INKS)
    return
  }
  // load has no case, so nothing is drawn for it and the empty hand remains.
  switch (prop) {
    case 'hoe':
      part
        .limb(
          [
            [x + 0.5, y + 10, 0.9],
            [x + 0.5, y - 16, 0.9],
          ],
          TIMBER,
        )
        .stamp(x - 5, y - 18, ['.mmmmmm', 'mmm....', 'mmm....', 'mm.....'], INKS)
      break
    case 'abacus':
      // Props with inks of their own may use a letter differently from INKS: b is cotton here but
      // indigo there, and in the book c is indigo instead of cotton.
      part.stamp(
        x - 4,
        y - 1,
        ['ttttttttt', 'tbtbtbtbt', 'ttttttttt', 'tbtbtbtbt', 'tbtbtbtbt', 'ttttttttt'],
        { t: TIMBER, b: CLOTH.cotton },
      )
      break
    case 'cane':
      // The lower end is tied to the ground row and not to the hand, so the tip stays put while
      // the hand moves with the body. This counts on a cell whose ground is that of CELL.
      part
        .limb(
          [
            [x + 0.5, y - 7, 1],
            [x + 1.5, CELL.ground - 0.5, 1],
          ],
          TIMBER,
        )
        .lump(x - 0.5, y - 7, 2, 1.5, TIMBER)
      break
    case 'spear':
    case 'oar':
    case 'rod': {
      // A spear or an oar stands on the ground and rises 20 above the hand. A rod is thinner at
      // its tip, rises 22 and ends 4 below the hand, so it is held free.
      const top = prop === 'rod' ? -22 : -20
      part.limb(
        [
          [x + 0.5, y + top, prop === 'rod' ? 0.6 : 0.9],
          [x + 0.5, prop === 'rod' ? y + 4 : CELL.ground - 0.5, 0.9],
        ],
        prop === 'spear' ? TIMBER : JADE,
      )
      // The six rows of the head run from y - 25 to y - 20, so the last one meets the top of the
      // shaft.
      if (prop === 'spear') part.stamp(x - 1, y + top - 5, ['.m.', 'mmm', 'mmm', '.m.', 'rrr', 'r.r'], INKS)
      break
    }
    case 'hammer':
      part
        .limb(
          [
            [x + 0.5, y + 3, 1],
            [x + 0.5, y - 8, 1],
          ],
          TIMBER,
        )
        .drape([x + 0.5, y - 12, 4], [x + 0.5, y - 7, 4], METAL, { height: 3 })
      break
    case 'book':
      part.stamp(x - 4, y - 4, ['ccccccc', 'cwwwwwc', 'cwwwwwc', 'cwwwwwc', 'cwwwwwc', 'ccccccc'], {
        c: CLOTH.indigo,
        w: CLOTH.cotton,
      })
      break
    case 'pinwheel':
      // The stick ends at y - 7, the last of the six rows of sails that begin at y - 12, so the
      // sails seem to be pinned to it.
      part
        .limb(
          [
            [x + 0.5, y + 2, 0.8],
            [x + 0.5, y - 7, 0.8],
          ],
          TIMBER,
        )
        .stamp(x - 2, y - 12, ['rr..y..', '.rryy..', '..ryyy.', '.gggb..', '..ggbb.', '..g..bb'], {
          r: CLOTH.madder,
          y: CLOTH.ochre,
          g: JADE,
          b: CLOTH.indigo,
        })
      break
    case 'fish':
      // The fish hangs from a short string. The tail's point at y + 8 lies inside the body, which
      // reaches y + 10, so no gap opens between them.
      part
        .limb(
          [
            [x + 0.5, y - 1, 0.7],
            [x + 0.5, y + 3, 0.7],
          ],
          STRAW,
        )
        .lump(x + 0.5, y + 6, 2.2, 4, METAL)
        .patch(
          [
            [x - 2, y + 12],
            [x + 3, y + 12],
            [x + 0.5, y + 8],
          ],
          METAL,
          1,
        )
      break
    case 'purse':
      part.lump(x + 0.5, y + 4, 3.2, 3.2, CLOTH.madder).stamp(x - 1, y, ['yyy'], { y: CLOTH.ochre })
      break
    case 'basket':
      // The goods come down to about y + 2 while the basket's wall starts at y + 1 with a greater
      // height, so they look out of it instead of standing on it.
      part
        .lump(x + 0.5, y - 1, 3, 3, JADE)
        .lump(x - 2, y - 1, 2.4, 2.6, CLOTH.madder, { height: 1 })
        .lump(x + 3, y, 2.4, 2.6, CLOTH.cotton, { height: 1 })
        .drape([x + 0.5, y + 1, 5], [x + 0.5, y + 6, 4], STRAW, { height: 6 })
      break
  }
}

/**
 * cx and cy are the centre of the head from drawHead, whose hair has a radius of 7.5. Each hat is
 * wider than that somewhere, so it sits around the hair. With no hat the switch matches nothing
 * and the part stays empty.
 */
export function drawHat(
  figure: Figure,
  hat: Person['hat'],
  cloth: Material,
  cx: number,
  cy: number,
  facing: Facing,
) {
  const part = figure.part(60),
    x = Math.floor(cx)
  /** The jade on a hat's brow turns with the face. */
  const jade = (dy: number, rows: readonly string[]) => {
    // The stone moves 4 pixels to the side, twice as far as the face, because it sits on the front
    // of a round hat. From behind it is left out.
    if (facing !== 'up')
      part.stamp(x - 1 + (facing === 'right' ? 4 : facing === 'left' ? -4 : 0), cy + dy, rows, { j: JADE })
  }
  switch (hat) {
    case 'skullcap':
      part
        .lump(cx, cy - 5.5, 7.9, 5, cloth, { power: 2.3 })
        .lump(cx, cy - 10.5, 1.6, 1.6, CLOTH.madder, { height: 9 })
      for (const seam of [-3, 3]) for (let dy = -8; dy < -2; dy++) part.tint(x + seam, cy + dy, 1)
      break
    case 'headband':
      // The second drape is the loose end of the knot. It hangs on the right of the picture in
      // every facing.
      part
        .drape([cx, cy - 4, 7.6], [cx, cy - 2, 7.8], cloth)
        .drape([cx + 8, cy - 3, 1], [cx + 9.5, cy + 3, 1.5], cloth)
      break
    case 'scholar':
      // Wider at the top than at the brow, 8.2 against 7.4, which gives the stiff box shape; the
      // shaded row below it marks the fold.
      part.drape([cx, cy - 10, 8.2], [cx, cy - 3, 7.4], cloth)
      for (let dx = -8; dx <= 8; dx++) part.tint(x + dx, cy - 5, -1)
      jade(-8, ['jj', 'jj'])
      break
    case 'strawhat':
      part.patch(
        [
          [cx - 12.5, cy - 1],
          [cx - 11, cy - 3],
          [cx - 1.5, cy - 10],
          [cx + 1.5, cy - 10],
          [cx + 11, cy - 3],
          [cx + 12.5, cy - 1],
        ],
        STRAW,
      )
      for (let dx = -13; dx <= 13; dx++)
        for (let dy = -10; dy < 0; dy++) {
          // Dividing by the distance from a point just above the hat's tip makes the shading
          // follow straight lines that spread out from there. The divisor goes from 1.5 at dy -10
          // to 10.5 at dy -1 and so is never 0. At dy -1 a dx of 4 gives 0.38 and stays plain,
          // while 5 gives 0.48 and is darkened.
          const across = dx / (dy + 11.5)
          // Light falls from the left. The rows at -4 and -7 lose one more tone as rings of
          // plaiting, so on the lit side they come out even with the plain straw.
          part.tint(
            x + dx,
            cy + dy,
            (across < -0.35 ? 1 : across > 0.45 ? -1 : 0) - (dy === -4 || dy === -7 ? 1 : 0),
          )
        }
      break
    case 'gauzehat':
      part
        .drape([cx, cy - 5, 8.4], [cx, cy - 2, 8.6], CLOTH.madder)
        .lump(cx, cy - 6, 7.4, 5, cloth, { power: 2.6 })
      jade(-5, ['.j.', 'jjj', '.j.'])
      break
    case 'furhat':
      // The fur brim is wider than the cap and lies over it by its greater height; the two flaps
      // then cover the sides of the head down to about cy + 4.6.
      part
        .lump(cx, cy - 6, 8, 5, cloth, { power: 2.4 })
        .drape([cx, cy - 5, 9], [cx, cy - 2, 9], CLOTH.hemp, { height: 9 })
      for (const side of [-1, 1]) part.lump(cx + side * 7.5, cy + 1, 2, 3.6, CLOTH.hemp)
      break
    case 'turban':
      part.lump(cx, cy - 6, 9, 5.4, cloth, { power: 2.3 })
      // Each pair gives the height of a fold at its left and right ends. The first runs from cy -
      // 3.5 over cy - 4.75 to cy - 5: it climbs to the right, and the extra 1.5 in the middle
      // makes it bulge with the cloth.
      for (const [from, to] of [
        [-1.5, -5],
        [-4.5, -9],
      ] as const)
        part.limb(
          [
            [cx - 8, cy + from - 2, 1.3],
            [cx + 1, cy + (from + to) / 2 - 1.5, 1.5],
            [cx + 8, cy + to, 1.3],
          ],
          CLOTH.plum,
          { height: 9 },
        )
      jade(-8, ['.j.', 'jjj'])
      break
    case 'helmet':
      // The rim flares from 8.8 to 9.4 and stands out from the dome by its greater height, as both
      // are of the same metal.
      part
        .lump(cx, cy - 5.5, 8, 5.4, METAL, { power: 2.2 })
        .drape([cx, cy - 4, 8.8], [cx, cy - 2, 9.4], METAL, { height: 9 })
        .lump(cx, cy - 12, 1.6, 3, CLOTH.madder, { height: 9 })
      break
    case 'headscarf':
      // The patch is the corner of the knot, sticking out at the right of the picture whichever
      // way the person faces.
      part.lump(cx, cy - 5.5, 8.2, 4.8, cloth, { power: 2.4 }).patch(
        [
          [cx + 6, cy - 3],
          [cx + 11, cy - 2],
          [cx + 9, cy + 3],
        ],
        cloth,
        1,
      )
      // The dots are placed by hand, relative to the head's centre, to stay on the scarf and look
      // scattered; a change to the scarf's shape means checking them again.
      for (const [dx, dy] of [
        [-5, -5],
        [-1, -7],
        [3, -5],
        [-2, -3],
        [6, -4],
        [2, -8],
      ] as const)
        part.stamp(x + dx, cy + dy, ['c'], { c: CLOTH.cotton })
      break
  }
}
