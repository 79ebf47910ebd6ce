import { job } from '../kit/job'
import { Picture, stamp, tone } from '../kit/picture'
import { disc, drum } from '../kit/joinery'

/**
 * What the cat carries, one cell for each facing, laid over (or under) the cat's own cell of 40 × 48.
 * Facing the viewer the basket stands behind the cat, so only its sides show.
 */
type Fill = 'empty' | 'veg' | 'grain'

/** Woven splints: light and dark change from row to row. */
const weave = (u: number, v: number): number => {
  const column = Math.floor((u + 1) * 4.5),
    row = Math.floor(v * 6),
    band = v < 0.14 || v > 0.9
  return (band ? 4.6 : (column + row) & 1 ? 3.9 : 2.6) - u * 0.9
}
function basket(p: Picture, cx: number, y: number, rx: number, h: number, fill: Fill) {
  drum(p, cx, y, rx, rx * 0.36, h, 'straw', weave)
  disc(p, cx, y, rx, rx * 0.36, 'wood', () => 0.6)
  if (fill === 'grain') disc(p, cx, y - 1, rx - 1, rx * 0.36, 'straw', (u, v) => 5.4 - u - v)
  if (fill === 'veg') {
    disc(p, cx, y - 1, rx - 1, rx * 0.36, 'leaf', (u) => 2.6 - u)
    const red = { a: tone('red', 5), b: tone('red', 4), c: tone('red', 3) },
      leaf = { a: tone('leaf', 5), b: tone('leaf', 4), c: tone('leaf', 3) }
    stamp(p, cx - rx + 1, y - 4, '.ab./abbc/bbcc', red)
    if (rx > 6) stamp(p, cx + rx - 6, y - 5, '.a.a./abab./.bbc./.bcc.', leaf)
    else stamp(p, cx, y - 5, 'a.a/abc/.bc', leaf)
  }
}
/** A cloth bundle, knotted on top: dark and patterned, or it would pass for the cat's belly. */
function bundle(p: Picture, x: number, y: number, rows: string) {
  const cloth = { a: tone('plum', 4), b: tone('plum', 3), c: tone('plum', 2), d: tone('plum', 1) }
  stamp(p, x, y, rows, { ...cloth, o: tone('cream', 4), r: tone('gold', 4), s: tone('gold', 3) })
}
const FRONT = '.ab...bc./..abbbc../...rrs.../.abbbbcc./abobbbocd/bbbbobccd/bbobbbccd/.bbbocdd./..ccddd..'
/** The cat's own outline: one dark pixel all round. */
function outline(p: Picture): Picture {
  const edge: [number, number][] = []
  for (let y = 0; y < p.h; y++)
    for (let x = 0; x < p.w; x++)
      if (!p.has(x, y) && (p.has(x - 1, y) || p.has(x + 1, y) || p.has(x, y - 1) || p.has(x, y + 1)))
        edge.push([x, y])
  for (const [x, y] of edge) p.put(x, y, tone('wood', 0.6))
  return p
}

const sheet = (cells: ((p: Picture) => void)[]): Picture => {
  const all = new Picture(160, 48)
  cells.forEach((paint, i) => {
    const cell = new Picture(40, 48)
    paint(cell)
    all.blit(outline(cell), i * 40, 0)
  })
  return all
}
const worn = (fill: Fill): Picture =>
  sheet([
    // its foot stays above the paws, or a running cat would sit in it
    (p) => basket(p, 20, 24, 13, 9, fill),
    (p) => basket(p, 12, 27, 6, 11, fill),
    (p) => basket(p, 28, 27, 6, 11, fill),
    (p) => basket(p, 20, 28, 8, 11, fill),
  ])

export default job('carry', () => ({
  'characters/cat/c_basket_empty.webp': worn('empty'),
  'characters/cat/c_basket_veg.webp': worn('veg'),
  'characters/cat/c_basket_grain.webp': worn('grain'),
  'characters/cat/c_hold_sack.webp': sheet([
    (p) => bundle(p, 16, 31, FRONT),
    (p) => bundle(p, 22, 31, FRONT),
    (p) => bundle(p, 9, 31, FRONT),
    // from behind only its sides show past the cat
    (p) => {
      bundle(p, 11, 33, 'ab/bo/bb/.c')
      bundle(p, 27, 33, 'bc/oc/cd/d.')
    },
  ]),
}))
