/** Shop signs and signposts. */
import { job, spriteOutputs } from '../../kit/job'
import { board, disc } from '../../kit/joinery'
import { pole } from '../../kit/vessels'
import { hash, noise } from '../../kit/noise'
import type { RampName } from '../../kit/palette'
import { Picture, stamp, tone } from '../../kit/picture'

/**
 * One letter for each colour in the pictures below. Where a letter has both cases, the capital is
 * the lighter shade of the same colour.
 */
const INK = {
  d: tone('dark', 0),
  w: tone('rice', 5),
  v: tone('rice', 3),
  r: tone('red', 3),
  R: tone('red', 4),
  o: tone('orange', 3),
  O: tone('orange', 4),
  y: tone('straw', 4),
  Y: tone('straw', 5),
  b: tone('blue', 2),
  B: tone('blue', 4),
  g: tone('leaf', 3),
  G: tone('leaf', 4),
  i: tone('iron', 3),
  I: tone('iron', 5),
  k: tone('iron', 1),
  t: tone('wood', 3),
  T: tone('wood', 5),
}
/** What hangs out in front: 16 × 14 px drawn on the board, and the board's own colour. */
const SHOPS: Record<string, readonly [RampName, number, string]> = {
  wine: [
    'red',
    2,
    '......tt/......gg/.....OOO/....OYOOo/....OOOoo/.....ooo/......rr/.....OOoo/....OYOOooo/...OYOOOOooo/...OYOOOOooo/...OOOOooooo/....OOoooo',
  ],
  tea: [
    'leaf',
    1,
    '.....v..v/......v..v/.....v..v//..wwwwwwwww/..wbbbbbbbv.ww/..wwwwwwwvv..w/..wwwwwwwvv..w/...wwwwwvv.ww/....wwwvv/.vvvvvvvvvvv/...wwwwwww',
  ],
  anvil: [
    'wood',
    2,
    '//..IIIIIIIIIIIII/IIIiiiiiiiiiiii/.iiiiiiiiiiiik/....iiiiiikk/......iiik/......iiik/.....iiiikk/....IIiiikkk/...IIiiiikkkk/...iiiiiikkkk',
  ],
  cloth: [
    'plum',
    1,
    '/..BBBBBBBBBBB/.BbBBBBBBBBBBb/.BdBBBBBBBBBBb/.BbbbbbbbbbbbB/..wwwwwwwwwww/.wvwwwrwwwrwwv/.wdwwwwwrwwwwv/.wvvvvvvvvvvvw/..RRRRRRRRRRR/.RrRRRRRRRRRRr/.RdRRRRRRRRRRr/..rrrrrrrrrrr',
  ],
  ink: [
    'stone',
    1,
    '..........tT/.........tT/........tT/.......tT/......tT/.....tT/....ww/...ww/..dd/..d/dddddddddddd/diiiiiiiikkd/dikkkkkkkkkd/.dddddddddd',
  ],
  basket: [
    'bamboo',
    1,
    '.....tttt/...tt....tt/..t........t/..t........t/.YYYYYYYYYYYY/.yYyYyYyYyYyY/..YyYyYyYyYyY/..yYyYyYyYyY/...yYyYyYyYy/...YyYyYyYyY/....yyyyyyyy',
  ],
  school: [
    'blue',
    1,
    '//.wwwww..wwwww/wwwwwwwwwwwwwww/wvvvwwwvwwvvvww/wwwwwwwvwwwwwww/wvvvwwwvwwvvvww/wwwwwwwvwwwwwww/wvvwwwwvwwvvwww/wwwwwwwvwwwwwww/.vvvvvv.vvvvvv',
  ],
  grain: [
    'orange',
    1,
    '.......Y/......YyY/....Y.Yy.Y/...YyYYyYyY/....YyYyYy/...Y.YyYy.Y/...yYYyYYyy/....yYyyYy/......yy/......gg/....G.gg.G/.....Gggg/......gg',
  ],
}
/**
 * The keys of SHOPS are the list of signs; a new entry there gets its own sprite, named after the
 * key, without further changes.
 */
const SIGNS = Object.keys(SHOPS)
function shopSign(kind: string): Picture {
  // kind has to be a key of SHOPS. There is no fallback, and an unknown name would fail right here
  // when the entry is taken apart.
  const [ramp, s, picture] = SHOPS[kind]!,
    p = new Picture(28, 36)
  pole(p, 1, 2, 26, 2, 3, 'wood', 3.8)
  for (const x of [6, 20]) for (let k = 5; k < 10; k++) p.put(x + (k & 1), k, tone('straw', 3))
  board(p, 1, 10, 26, 23, 'wood', 4.2, s)
  // The coloured face covers columns 3 to 24 and rows 12 to 30, which leaves two pixels of the
  // wooden board as a frame on all sides. A darker top row and left column make it look sunk in.
  for (let y = 0; y < 19; y++)
    for (let x = 0; x < 22; x++)
      p.put(
        3 + x,
        12 + y,
        tone(ramp, s + (y === 0 || x === 0 ? -1 : 0) + (noise(x, y, 9, 4) > 0.62 ? 0.5 : 0)),
      )
  p.rim(0.6, 0.86)
  // The picture goes on after the rim, so the rim does not alter its colours.
  stamp(p, 6, 15, picture, INK)
  return p
}
/**
 * The end on the chosen side is cut to a point. cut is 4 in the top row, falls by one with each
 * row to 0 near the middle and grows again below, so the middle rows keep the full width w.
 */
function arm(p: Picture, x: number, y: number, w: number, right: boolean) {
  for (let j = 0; j < 11; j++) {
    const cut = Math.floor(Math.abs(j - 5) * 0.9)
    for (let i = 0; i < w; i++)
      if (right ? i < w - cut : i >= cut)
        p.put(x + i, y + j, tone('wood', j === 0 ? 6 : j === 10 ? 1.5 : 4.5 + (noise(i, j * 7, 11, y) - 0.5)))
  }
  // The marks stand for writing, one every 6 columns, and stop 8 short of w to keep clear of the
  // point. With w 31 they sit at 6, 12 and 18. The row y goes into the hash, so arms at different
  // heights read differently.
  for (let i = 6; i < w - 8; i += 6)
    stamp(p, x + i, y + 3, hash(i, y) > 0.5 ? '###/.#/###/#.#' : '.#/###/.#/###', { '#': tone('wood', 1) })
}
/**
 * The blades grow upwards from y, 2 to 6 pixels tall and lighter at the tips. The height depends
 * on the column alone, so it stays the same while a blade is drawn.
 */
const grassFoot = (p: Picture, cx: number, y: number) => {
  for (let x = cx - 7; x < cx + 8; x++)
    for (let k = 0; k < 2 + hash(x, 5) * 4; k++) p.put(x, y - k, tone('leaf', 1.6 + k * 0.7))
}
function signpost(): Picture {
  const p = new Picture(40, 50)
  // The post comes first so that the arms lie across it. It ends at row 47, and the grass, rooted
  // at row 48, is painted last and hides the foot.
  board(p, 17, 3, 6, 45, 'wood', 3, 1)
  disc(p, 20, 3, 4, 2, 'wood', () => 5.4)
  arm(p, 8, 8, 31, true)
  arm(p, 1, 21, 29, false)
  grassFoot(p, 20, 48)
  return p.rim(0.58, 0.86)
}
function postOne(): Picture {
  const p = new Picture(40, 56)
  board(p, 17, 6, 6, 48, 'wood', 3, 2)
  arm(p, 5, 11, 34, true)
  stamp(p, 14, 1, '...44/..4444/.444444/33333333/22222222', {
    4: tone('tile', 4),
    3: tone('tile', 3),
    2: tone('tile', 1),
  })
  grassFoot(p, 20, 54)
  return p.rim(0.58, 0.86)
}
function postFork(): Picture {
  const p = new Picture(48, 60)
  board(p, 21, 6, 6, 52, 'wood', 3, 3)
  stamp(p, 18, 1, '...44/..4444/.444444/33333333/22222222', {
    4: tone('tile', 4),
    3: tone('tile', 3),
    2: tone('tile', 1),
  })
  // Three arms point right, left and right, 12 rows apart. Each is 11 rows high, so one row of the
  // post stays visible between them.
  arm(p, 12, 10, 34, true)
  arm(p, 1, 22, 32, false)
  arm(p, 14, 34, 28, true)
  grassFoot(p, 24, 58)
  return p.rim(0.58, 0.86)
}

export default job('signs', () => ({
  ...spriteOutputs('tiles/building', { signpost: signpost() }),
  ...spriteOutputs('v118/spr', {
    ...Object.fromEntries(SIGNS.map((kind) => [`v18_sign_${kind}`, shopSign(kind)])),
    v18_post_one: postOne(),
    v18_post_fork: postFork(),
  }),
}))
