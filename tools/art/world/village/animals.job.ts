/** The village's animals, two cells each: standing, and a step with a peck, paddle or wag. All look to the right. */
import { job, spriteOutputs } from '../../kit/job'
import { Picture, stamp, tone } from '../../kit/picture'
import { sheet } from '../../kit/sheet'
import type { RGB } from '../../kit/palette'

/**
 * The frames are painted separately and joined by sheet in one row, because the column count
 * passed is the number of frames. Rows within a frame string are divided by "/", so a leading
 * slash is an empty row that pushes the drawing down.
 */
const cells = (w: number, h: number, key: Record<string, RGB>, ...frames: string[]) =>
  sheet(
    frames.map((rows) => {
      const p = new Picture(w, h)
      stamp(p, 0, 0, rows, key)
      return p
    }),
    frames.length,
  )
/**
 * Both drawings fill the 14 rows that hen passes on. Counted from 0, the comb starts on row 2
 * standing and on row 5 in the peck, while the tail tip goes up from row 4 to row 3.
 */
const HEN = [
  '//..........rr/.........rRww/.d.......owweo/dwd......wwwo/dwwd....wwwwr/dwwwwwwwwwwd/.dwwwsswwwwd/.dmwsssswwmd/..dmwwsswmmd/...dmmmmmdd/.....y..y/....yy.yy',
  '///.d/dwd/dwwd......rr/dwwwdwwwww.rRw/.dwwwssswwwwwww/.dmwsssswwwwweoo/..dmwwsswmmwwr/...dmmmmmdd/.....y..y/.....y.yy/....yy',
]
/**
 * Both hens share the same drawing, and the flag just swaps the tones behind the letters. In
 * brown, s and m fall on the same autumn step, so the wing and the underside shade alike.
 */
export const hen = (brown: boolean) =>
  cells(
    16,
    14,
    {
      w: tone(brown ? 'autumn' : 'rice', brown ? 2 : 4),
      s: tone(brown ? 'autumn' : 'rice', brown ? 1 : 3),
      m: tone(brown ? 'autumn' : 'rice', brown ? 1 : 2),
      d: tone(brown ? 'autumn' : 'rice', 0),
      r: tone('red', 3),
      R: tone('red', 4),
      o: tone('orange', 4),
      y: tone('orange', 3),
      e: tone('dark', 0),
    },
    ...HEN,
  )
/**
 * In the second cell the head sits one row lower and the tail tip one row higher. The letter v
 * appears there alone, on the last row, beside the dark underside.
 */
const DUCK = [
  '/............ggg/...........gGgg/...........gGeg/...........ggggyy/...........wwwyyy/.w.........sbb/wwww...wwwwbbbd/dwwwwwwwwwwbbbd/.dwwssssswwbbmd/.dmwwwsswwwmmd/..dmmmmmmmmdd/....dddddd',
  '//............ggg/...........gGgg/...........gGeg/.w.........ggggyy/www........wwwyyy/dwwww..wwwwbbb/.dwwwwwwwwwbbbd/.dmwssssswwbbmd/..dmwwsswwwmmd/...dmmmmmmdd/....vdddddvv',
]
const duck = () =>
  cells(
    20,
    13,
    {
      w: tone('rice', 4),
      s: tone('rice', 2),
      m: tone('rice', 1),
      d: tone('rice', 0),
      b: tone('wood', 3),
      g: tone('leaf', 2),
      G: tone('leaf', 4),
      y: tone('orange', 4),
      e: tone('dark', 0),
      v: tone('water', 4),
    },
    ...DUCK,
  )
/**
 * The tail tip swings from row 3, column 2 to row 2, column 0, and the hind foot moves two columns
 * back. The ears stay in place, so the cells line up at the head.
 */
const DOG = [
  '/...................a..aa/..................bbabba/..dd..............bbbbbbb/.dbbd............abbbebbd/.dbwd............abbbbwwnn/.dbbd............dbbwwwwd/..dbbdddddddddddbbbrrrd/..dbbbbbbbbbbbbbbbbyrd/...dbbbbbbbbbbbbbbwwd/...dmbbbbbbbbbbbbwwwd/...dmbbmwwwwwmbbbwwd/...dmbmddddddmmbmwd/...dbbd......dbddbd/...dbbd......dbddbd/...dwbd......dwddwd/...dwwd......dwwdww/...dddd......dddddd',
  '/...................a..aa/dd................bbabba/dwbd..............bbbbbbb/.dbbd............abbbebbd/..dbbd...........abbbbwwnn/..dbbd...........dbbwwwwd/..dbbbddddddddddbbbrrrrd/..dbbbbbbbbbbbbbbbbyrd/...dbbbbbbbbbbbbbbwwd/...dmbbbbbbbbbbbbwwwd/...dmbbmwwwwwmbbbwwd/...dmbmdddddddmbmwd/..dbbdd.......dbddbd/..dbbd.......dbd.dbd/.dwbd.......dwbd.dwd/.dwwd.......dwwd.dww/.dddd.......dddd.ddd',
]
const dog = () =>
  cells(
    28,
    18,
    {
      a: tone('autumn', 1),
      b: tone('orange', 3),
      m: tone('orange', 2),
      d: tone('orange', 0),
      w: tone('cream', 4),
      r: tone('red', 3),
      y: tone('straw', 4),
      n: tone('dark', 0),
      e: tone('dark', 0),
    },
    ...DOG,
  )

export default job('animals', () =>
  spriteOutputs('tiles/village', { hen_w: hen(false), hen_b: hen(true), duck: duck(), dog: dog() }),
)
