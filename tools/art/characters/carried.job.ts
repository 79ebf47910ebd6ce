/** What villagers carry from one work to the next: a row a thing, seen from the front and from the side. */
import { job } from '../kit/job'
import { Picture } from '../kit/picture'
import { sheet } from '../kit/sheet'
import { thing } from './held'

/**
 * Width and height of each cell. A drawing must fit into 24 rows of 24 characters, or the offsets
 * worked out below turn negative.
 */
const CELL = 24
/**
 * Slashes part the rows. The bucket, the jar and the sack have a name of their own because the
 * same drawing serves for front and side.
 */
const BUCKET =
  '...TTT.../..t...t../.t.....t./.t.....t./TbBBbbbbt/tTtttttlt/.mmmmmmm./.Ttttttl./.Tttttll./..mmmmm../..Ttttl..'
/**
 * Used as it is for the side. For the front each row gets two dots at either end: the replacement
 * closes one row and opens the next, and the outer dots see to the first and the last.
 */
const TRAY = '...CCCc...../.CCccccc..../.CbbbbbcCCc./..cccc.Cccc./TTTTTTTTTTTTT/tttttttttttll'
const JAR = '..rRrr../.rRrrrr./..rrrr../.lLllll./lLLlllll/lLlrrlll/lLlrrlll/lLllllll/.llllll./..llll..'
const SACK =
  '.......hh......./.HHHHHhrrhhhh.../HHHHHHHHhhhhhhh./HHHHHHHhhhhhhhhh/hHHhhhhhhhhhhhhh/.hhhhhhhhhhhhhh./...hhhhhhhhhh...'
/** In the order in which the game counts them. */
const THINGS: Record<string, readonly [front: string, side: string]> = {
  bucket: [BUCKET, BUCKET],
  teatray: [`..${TRAY.replaceAll('/', '../..')}..`, TRAY],
  teapot: [
    '....r..../...CCC.../..CCCccc./.bbbbbbbb/.CCCccccc/.CCccjccc/.Cccccccc/..cccccc.',
    '.....r...../....CCC..tt/...CCCcc..t/CcbbbbbbbtT/.cCCccccc../..CccjccC../...cccccc../....cccc...',
  ],
  jar: [JAR, JAR],
  plank: [
    'TTTTTTTTTTTTTTTTTTTTT/TTtTTTTTTtTTTTTTtTTTt/tttttttttttttttttttll',
    'TTTTTTTTTTTTTTTTTTTTTT/TtTTTTTTtTTTTTTtTTTTTt/ttttttttttttttttttttll',
  ],
  herbbasket: [
    '..G.J.GG.../.GgJGgJgG../gGjgGgjgGg./SSSSSSSSSSs/sSlSsSlSsSs/SsSsSsSsSss/.SsSsSsSss./.sSsSsSsss.',
    '.G.JG.G../GgJGgJgG./gGjgGgjgG/SSSSSSSSs/SsSlSsSls/sSsSsSsss/.sSsSsSs./.SsSsSss.',
  ],
  clothbag: [
    '...pPp.../..p...p../..p...p../.pPPPppp./pPPPpyppp/pPPyppppp/pPppppypp/pppyppppp/.ppppppp.',
    '..pPp../.p...p./.p...p./pPPpppp/pPPpypp/pPypppp/pPpppyp/ppypppp/.ppppp.',
  ],
  tongs: [
    'm.....m/mm...mm/.m...m./.mM.Mm./..mMm../...k.../..MmM../..M.m../.MM.mm./.M...m./.M...m./.t...t.',
    '..mm../.m..m./.M..m./.M..m./..Mm../..km../..Mm../..Mm../..M.m./..M.m./..t.t.',
  ],
  bamboobasket: [
    '...SSSSS.../..S.....s../.S.......s./SSSSSSSSSSs/sSsSsSsSsSs/SsSsSsSsSss/sSsSsSsSsSs/SsSsSsSsSss/.SsSsSsSss./..sssssss..',
    '..SSSS.../.S....s../.S....s../SSSSSSSSs/sSsSsSsSs/SsSsSsSss/sSsSsSsSs/SsSsSsSss/.sSsSsSs./..sssss..',
  ],
  ledger: [
    'bBBBBBBBbb/bBbbbbbbcb/bBbCCbbbcb/bBbCCbbbcb/bBbCCbbbcb/bBbCCbbbcb/bBbbbbbbcb/bbbbbbbbbb',
    'bbbbb/bBbcb/bBbcb/bBbcb/bBbcb/bBbcb/bBbcb/bbbbb',
  ],
  scroll: [
    't.......t/tCCCCCCCt/tCCCCCCct/tcCrrCcct/tccccccct/t.......t',
    '.....tt/...CCct/..CCcc./.CCrc../CCrcc../tccc.../tt.....',
  ],
  kite: [
    'kk...........kk/krrk..kyk..krrk/.krRrkkyykkrrk./..krRRrrrrrrk../...krRRyyrrk.../.....krRrk...../......kyk....../.....kkykk...../....kk...kk..../...kk.....kk...',
    'kk.......kk/krk.ky.krrk/.krrkykrrk./..krRrrrk../...krRrk.../....kyk..../...kkykk.../..kk...kk..',
  ],
  flourbag: [SACK, SACK],
  broom: [
    '..t../..t../..t../..t../..t../..t../.rrr./.sSs./SsSss/SsSss/SsSss/SsSsS/S.S.s',
    '..t../..t../..t../..t../..t../..t../.rrr./.sSs./.SsSs/SsSss/SsSss/SsSs./S.S..',
  ],
  ash: [
    '..kmMmmk.../.kMmMmmmkm./TTTTTTTTTTT/tTttttttttt/tTttttttttt/.ttttttttt.',
    '.kmMmk../kMmMmmk./TTTTTTTT/tTtttttt/tTtttttt/.tttttt.',
  ],
}

/** The rest hangs low in its cell, where the hands are. */
const OVERHEAD = ['kite', 'flourbag']

export default job('carried things', () => {
  // Each thing gives two cells, front and then side, and the sheet is two cells wide, so the order
  // of the keys above is the order of the rows. A thing put in between moves all the rows after
  // it.
  const cells = Object.entries(THINGS).flatMap(([name, views]) =>
    views.map((rows) => {
      // Rows may differ in length, so the longest one decides how the drawing is centred.
      const lines = rows.split('/'),
        wide = Math.max(...lines.map((line) => line.length)),
        p = new Picture(CELL, CELL)
      // Lines of the cell the drawing leaves empty. The jar has 10 rows, so 14 are free and it
      // starts at 13, with one empty line below it. The kite's front is as high but starts at 7,
      // in the middle of the cell.
      const free = CELL - lines.length
      // An odd width starts on a half: 9 characters begin at 7.5, and nothing is rounded here.
      thing(p, (CELL - wide) / 2, OVERHEAD.includes(name) ? free / 2 : free - 1, rows)
      return p
    }),
  )
  return { 'v115/props.webp': sheet(cells, 2) }
})
