/** What hidden places hold for the cabin: old, worn, and each with a story. */
import { job, spriteOutputs } from '../../kit/job'
import { board, disc, drum } from '../../kit/joinery'
import { hash } from '../../kit/noise'
import { Picture, pic, stamp, tone } from '../../kit/picture'
import { sheet } from '../../kit/sheet'
import { swallow } from '../../kit/swallow'
import { turned } from '../../kit/vessels'

/**
 * Frame 0 is the picture at rest and 1 the moved one; the painters only test whether the number is
 * zero.
 */
const twoFrames = (cell: (frame: number) => Picture) => sheet([cell(0), cell(1)], 2)

/** Five copper bells one below the other; the draught swings them. */
const chimes = (frame: number) => {
  const p = pic(16, 48, (p) => board(p, 2, 0, 12, 3, 'wood', 3.4))
  const metal = {
    k: tone('gold', 0),
    d: tone('gold', 1),
    m: tone('gold', 3),
    h: tone('gold', 4),
    H: tone('gold', 5),
    c: tone('red', 2),
  }
  for (let bell = 0; bell < 5; bell++) {
    // At rest the bells stand at x = 4, 5, 4, 5, 4. In the second frame even ones go left and odd
    // ones right, to 3, 6, 3, 6, 3, so neighbours swing apart.
    const x = 4 + (bell & 1 ? 1 : -1) * (frame ? 1 : 0) + (bell & 1)
    // The stamp is seven rows high, the same as the step, so each bell touches the next without
    // covering it. The fifth ends at row 37, just above the tassel.
    stamp(p, x, 3 + bell * 7, '...c/..kkk/.kHmdk/.kHmdk/.khmdk/khhmmdk/kkkkkkk', metal)
  }
  // Rows 38 and 39 are a single thread, row 40 the dark knot, and below it the tassel is three
  // wide. Only rows from 43 on move with the frame, so the thread stays attached to the bell.
  for (let y = 38; y < 47; y++)
    for (let x = 0; x < 3; x++)
      if (y > 39 || x === 1) p.put(6 + x + (frame && y > 42 ? 1 : 0), y, tone('red', y === 40 ? 1 : 4 - x))
  return p
}
/** Round face, paws side by side; the knife's cuts show. */
const carving = () => {
  // The plinth begins at row 20, right under the twenty rows of the stamp. Adding a row to the
  // figure would make it overlap the wood.
  const p = pic(24, 24, (p) => board(p, 1, 20, 21, 4, 'dark', 3, 2))
  stamp(
    p,
    3,
    0,
    [
      '.kk...........kk.',
      '.khk.........klk.',
      '.khlkk.....kklmk.',
      '.khllhkkkkklllmk.',
      '.khhhhhhllllllmk.',
      'khhhhhhhlllllllmk',
      'khhhhhhhlllllllmk',
      'khhhkhhhllllklmmk',
      'khhkhkhhlllklkmmk',
      'khhhhhhkkkllllmdk',
      'klhhhhhlklllllmdk',
      '.klhhhhlllllmmdk.',
      '..kkllllllmmmkk..',
      '..klkkkkkkkkkdk..',
      '.khhlllllllmmmdkkk',
      '.khhlllllllmmmdkmdk',
      '.khhldlldllmmmdkmdk',
      '.khhldlldllmmmdkdk',
      '.khhldlldllmmmddk',
      '.kkkkkkkkkkkkkkk',
    ].join('/'),
    {
      k: tone('wood', 0),
      d: tone('wood', 2),
      m: tone('wood', 3),
      l: tone('wood', 4),
      h: tone('wood', 5),
    },
  )
  return p
}
/** Split bamboo woven around four posts, under a roof of halved canes. */
const dovecote = () =>
  pic(40, 48, (p) => {
    for (const x of [7, 30]) board(p, x, 36, 3, 11, 'bark', 3, x)
    for (let y = 15; y < 38; y++)
      for (let x = 7; x < 33; x++) {
        // The weave is a checker of cells four wide and two high. The roof later covers rows 15
        // and 16, so of the darkened rows 17 is the one that stays, as the shadow of the eave.
        const over = ((x >> 2) + (y >> 1)) & 1,
          shade = y < 18 ? 1.4 : 0
        p.put(x, y, tone('straw', 3.3 - (x - 7) / 22 + (over ? 0.5 : -0.4) - (y & 1 ? 0.5 : 0) - shade))
      }
    // the way in, a little straw behind it
    for (let y = 20; y < 35; y++)
      for (let x = 12; x < 23; x++)
        if (y > 24 || Math.hypot(x - 17, y - 25) < 5.6) p.put(x, y, tone('dark', y > 31 ? 1 : 0))
    for (let x = 12; x < 23; x++)
      p.rect(x, 33 - Math.floor(hash(x, 4) * 2.4), 1, 2, tone('straw', 2 + hash(x, 5) * 2))
    // its door stands open
    for (let y = 20; y < 36; y++)
      for (let x = 23; x < 29; x++)
        p.put(
          x,
          y + (x > 26 ? 1 : 0),
          tone('wood', x === 23 || x === 28 || y === 20 || y === 35 ? 2 : x & 1 ? 5 : 3.6),
        )
    for (const x of [6, 32]) board(p, x, 15, 2, 23, 'straw', 3.4, x)
    board(p, 3, 36, 34, 3, 'wood', 4, 3)
    for (let y = 2; y < 17; y++) {
      // Half the width grows from 11 at the ridge to about 19 at the eave.
      const half = 11 + (y - 2) * 0.58
      for (let x = Math.round(20 - half); x < 20 + half; x++) {
        // Dividing by half lets the canes fan out with the slope instead of running straight down.
        // The added 40 keeps the number positive, so the remainder is a valid index from 0 to 3;
        // the middle line gives 40 % 4 = 0, shade 3.2.
        const cane = Math.floor(((x + 0.5 - 20) / half) * 19.5 + 40) % 4
        p.put(
          x,
          y,
          tone(
            'bamboo',
            [3.2, 4.4, 3.4, 1.6][cane]! - (x - 20) / 26 - (y === 9 ? 1.4 : 0) - (y > 15 ? 0.9 : 0),
          ),
        )
      }
    }
    // The ridge goes on last to cover the narrow top rows of the roof.
    board(p, 8, 1, 24, 3, 'straw', 3.6, 1)
  })
/** The paper has yellowed, one wing is mended. */
const kite = () => {
  const p = new Picture(48, 40)
  swallow(p, 9, 0, { wing: 'straw', bar: 'autumn', ink: 'bark', belly: 'cream' })
  p.rim(0.6, 0.9)
  // The patch follows the rim, so it lies flat on the wing without an outline of its own.
  stamp(p, 33, 7, 'sbbbs/bbbbb/bbbbb/sbbbs', { b: tone('blue', 3), s: tone('rice', 4) })
  return p
}
/** Ropes of straw laid round and round; where a cat slept, they sank in. */
const nest = () =>
  pic(48, 32, (p) => {
    // asin makes the strands narrower toward the sides, as on something round. turn = 0.5 shifts
    // them by half a strand, which sets the lower rope off from the upper one.
    const rope = (u: number, turn: number) =>
      (Math.floor(Math.asin(u) * 11 + 40 + turn) & 1) === 0 ? 0.5 : -0.4
    drum(
      p,
      24,
      13,
      22.5,
      9.5,
      8,
      'straw',
      (u, v) => 3.1 - u * 0.7 + rope(u, v > 0.5 ? 0.5 : 0) - (v % 0.5 > 0.3 ? 1.1 : 0),
    )
    disc(
      p,
      24,
      13,
      22.5,
      10,
      'straw',
      (u, v) => 4.1 - u * 0.4 + (Math.floor(Math.atan2(v, u) * 9 + 40) & 1 ? 0.5 : -0.3),
    )
    // The dark ellipse starts two rows above the straw that follows, and both end at nearly the
    // same row in front. Shadow therefore shows along the back of the hollow only.
    disc(p, 24, 13.6, 18, 7, 'straw', () => 0)
    // Within 0.6 of a point slightly left of the centre the straw is darker by 0.7, against 0.2
    // lighter outside; that step is the sunken place.
    disc(p, 24, 14.8, 17.2, 6, 'straw', (u, v) => {
      const straw = hash(Math.floor(u * 6 + v * 3 + 20), Math.floor(v * 6 + 20), 8)
      return 1.9 + u * 0.5 + v * 0.8 + (Math.hypot(u + 0.1, v) < 0.6 ? -0.7 : 0.2) + (straw > 0.7 ? 0.9 : 0)
    })
  })
/** An oil dish on a turned stem, its wick alight. */
const lamp = (frame: number) => {
  const p = pic(16, 40, (p) => {
    turned(p, 8, 33, 5, 0.3, 'bark', 3, (v) => 3 + v * 4)
    // The stem is slim at 1.4 and swells to 2.6 at one end and again near the middle.
    turned(p, 8, 17, 17, 0.2, 'bark', 3.4, (v) => (v < 0.14 || (v > 0.45 && v < 0.62) ? 2.6 : 1.4))
    turned(p, 8, 13, 5, 0.4, 'bark', 3.6, (v) => 7 - v * 3.6)
    disc(p, 8, 13, 7, 2, 'bark', (u) => 4.6 - u)
    disc(p, 8, 13.4, 5.4, 1.2, 'orange', () => 2)
  })
  // The tip leans to the other side in the second frame, but the last two rows are the same in
  // both, so the flame stays on its wick. Nine rows from 3 put the wick at row 11, where the rim
  // of the dish begins.
  stamp(
    p,
    5,
    3,
    frame
      ? '..r/..ro/.roo/.royr/royyor/roywyr/.oywo/..yy/..kk'
      : '....r/...or/..oor/.royr/royyor/rywyor/.owyo/..yy/..kk',
    {
      r: tone('orange', 3),
      o: tone('orange', 4),
      y: tone('gold', 4),
      w: tone('gold', 5),
      k: tone('dark', 0),
    },
  )
  return p
}

export default job('keepsake furniture', () =>
  spriteOutputs('v190/home', {
    furn_chime_string: twoFrames(chimes),
    furn_cat_carving: carving(),
    furn_dovecote: dovecote(),
    furn_old_kite: kite(),
    furn_old_nest: nest(),
    furn_roof_lamp: twoFrames(lamp),
  }),
)
