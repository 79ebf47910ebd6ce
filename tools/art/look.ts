/** Puts built pictures on one sheet to judge them: `npx tsx tools/art/look.ts cat_bed lantern@0,0,28,20`.
 *  A name is that of a job (`trade`) or part of a built path (`trees/`, `tree_big`); `@x,y,w,h` cuts a piece out.
 *  --zoom 4, --on grass|earth|soil|paper|night, --width 1400, --out .gallery/look.png */
import { mkdirSync, writeFileSync } from 'node:fs'
import { dirname, resolve } from 'node:path'
import { parseArgs } from 'node:util'
import { createCanvas } from '@napi-rs/canvas'
import { builtFiles, builtPicture } from './built'
import { ROOT } from './jobs'
import { paintedBy } from './memory'
import { Picture } from './kit/picture'
import { paintGround } from './kit/ground/ground'

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    zoom: { type: 'string', default: '4' },
    on: { type: 'string', default: 'grass' },
    width: { type: 'string', default: '1400' },
    out: { type: 'string', default: '.gallery/look.png' },
  },
})
const zoom = Number(values.zoom),
  width = Number(values.width)
/**
 * A ground is either one flat colour here or a letter for real ground tiles in LETTER; `--on` must
 * be a key of one of the two, or the run stops before a picture is loaded.
 */
const PLAIN: Record<string, string> = { soil: '#634f43', paper: '#f4ead3', night: '#3c4a58' }
const LETTER: Record<string, string> = { grass: 'G', earth: 'D' }
if (!PLAIN[values.on] && !LETTER[values.on])
  throw new Error(`--on ${Object.keys({ ...LETTER, ...PLAIN }).join(' | ')}`)

interface Shown {
  name: string
  picture: Picture
}
async function find(wanted: string): Promise<Shown[]> {
  const [name, cut] = wanted.split('@'),
    files = builtFiles(),
    family = paintedBy(name!)
  const exact = files.filter(
    (file) =>
      file
        .replace(/\.\w+$/, '')
        .split('/')
        .at(-1) === name,
  )
  // The first rule that finds something wins: a job of that name, then a file whose bare name
  // matches exactly, then any path containing the text. The `_top` files are dropped because each
  // is laid over its own body further down.
  const found = (
    family.length
      ? files.filter((file) => family.includes(file))
      : exact.length
        ? exact
        : files.filter((file) => file.includes(name!))
  ).filter((file) => !/_top\.\w+$/.test(file))
  if (!found.length) throw new Error(`no built picture is called ${name}: run npm run art first`)
  return Promise.all(
    found.map(async (file) => {
      let picture = await builtPicture(file)
      const top = file.replace(/(\.\w+)$/, '_top$1')
      if (files.includes(top)) picture.blit(await builtPicture(top), 0, 0)
      if (cut) {
        const [x = 0, y = 0, w = 64, h = 64] = cut.split(',').map(Number)
        picture = new Picture(w, h).blit(picture, -x, -y)
      }
      return { name: file, picture }
    }),
  )
}

const shown = (await Promise.all(positionals.map(find))).flat(),
  LABEL = 16,
  GAP = 8
if (!shown.length) throw new Error('name at least one picture, e.g. tree_big')
/** Beside each enlarged picture stands the same at its real size. */
const side = (w: number) => (zoom > 1 ? (w + GAP) / zoom : 0)
let x = GAP,
  y = GAP,
  row = 0,
  right = 0
const places = shown.map(({ picture: { w, h }, name }) => {
  // With w 32 at zoom 4, `side` gives (32 + 8) / 4 = 10, so this is (32 + 10) * 4 = 168: 128
  // enlarged, 8 of gap and 32 at real size. A name of 28 letters needs 173.6 and wins.
  const across = Math.max((w + side(w)) * zoom, name.length * 6.2)
  // The test for x > GAP keeps a picture wider than the whole sheet from leaving an empty row
  // before it. It stands alone in its row, and `right` then makes the sheet wider than `--width`.
  if (x > GAP && x + across > width) {
    x = GAP
    y += row + LABEL + GAP
    row = 0
  }
  const place = { x, y }
  x += across + GAP
  row = Math.max(row, h * zoom)
  right = Math.max(right, x)
  return place
})
const sheet = createCanvas(Math.ceil(right), y + row + LABEL),
  g = sheet.getContext('2d')
// Without this the enlarged pixels would blur into each other.
g.imageSmoothingEnabled = false
if (PLAIN[values.on]) {
  g.fillStyle = PLAIN[values.on]!
  g.fillRect(0, 0, sheet.width, sheet.height)
} else {
  // the real ground, at the same zoom as the pictures on it
  const tiles = (px: number) => Math.ceil(px / zoom / 32)
  // One string is a row of ground and one letter a tile of 32 px. Rounding up covers the edges:
  // 1400 px at zoom 4 are 10.9 tiles, so 11.
  const ground = paintGround(Array(tiles(sheet.height)).fill(LETTER[values.on]!.repeat(tiles(sheet.width))))
  g.drawImage(ground.canvas(), 0, 0, ground.w * zoom, ground.h * zoom)
}
g.font = '11px sans-serif'
for (const [i, { name, picture }] of shown.entries()) {
  const at = places[i]!
  g.drawImage(picture.canvas(), at.x, at.y, picture.w * zoom, picture.h * zoom)
  if (zoom > 1) g.drawImage(picture.canvas(), at.x + picture.w * zoom + GAP, at.y)
  g.fillStyle = values.on === 'paper' ? '#2f2a2b' : '#fff'
  g.fillText(name, at.x, at.y + picture.h * zoom + 12)
}
/**
 * A relative `--out` counts from ROOT, not from the folder the command is run in; an absolute one
 * is kept.
 */
const out = resolve(ROOT, values.out)
mkdirSync(dirname(out), { recursive: true })
writeFileSync(out, sheet.toBuffer('image/png'))
console.log(`${shown.length} pictures, ${sheet.width} x ${sheet.height}: ${out}`)
