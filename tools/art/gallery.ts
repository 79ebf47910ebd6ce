/** A page with every built picture at its real size and enlarged, on its own ground: `npm run gallery`, then open
 *  .gallery/index.html. With a name, paints that family and puts only it on one sheet, as `look.ts` does. */
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { pathToFileURL } from 'node:url'
import { COATS } from '../../src/data/core/coats'
import { builtFiles, builtPicture } from './built'
import { inCoat } from './characters/coats'
import { ASSETS, ROOT } from './jobs'
import { enlarge, scenes } from './scenes'
import { paintGround } from './kit/ground/ground'

const FOLDER = join(ROOT, '.gallery')
/** What each folder's pictures lie on in the game; grass where nothing is said. */
const GROUND: Record<string, string> = {
  items: 'paper',
  ui: 'paper',
  portraits: 'paper',
  title: 'paper',
  field: 'earth',
}

// Both modules do their work on being imported, and waiting for the first makes sure that the
// pictures are built before they are shown. The exit keeps the whole page below from being made as
// well.
if (process.argv.length > 2) {
  await import('./build')
  await import('./look')
  process.exit()
}
// This has to come before the first save; an existing folder is left as it is.
mkdirSync(FOLDER, { recursive: true })
const save = (name: string, data: Buffer) => writeFileSync(join(FOLDER, name), data)
for (const [name, letter] of [
  ['grass', 'G'],
  ['earth', 'D'],
]) {
  // A patch of 24 rows with 40 equal letters each, which the page's styles repeat as the ground
  // under a section.
  save(
    `${name}.png`,
    paintGround(Array(24).fill(letter!.repeat(40)))
      .canvas()
      .toBuffer('image/png'),
  )
}
const views = Object.entries(await scenes())
for (const [name, view] of views) save(`scene_${name}.png`, enlarge(view, 2).toBuffer('image/png'))

const folders: Record<string, string[]> = {}
/**
 * Kept as a list because the loop also searches it for the upper layer of each picture.
 */
const files = builtFiles()
for (const file of files) {
  // An upper layer gets no figure of its own, since it is shown together with its body: for
  // house.webp the loop looks for house_top.webp.
  if (/_top\.\w+$/.test(file)) continue
  const { w, h } = await builtPicture(file),
    name = file.split('/').pop()!,
    url = `../public/assets/${file}`
  // a roof or crown lies over its body, as in the game
  const top = file.replace(/(\.\w+)$/, '_top$1'),
    over = top !== file && files.includes(top) ? `../public/assets/${top}` : ''
  // The upper layer is the image itself and the body its background. A background size of 100%
  // makes the body grow with the image, so the two still fit when enlarged.
  const source = over ? `src="${over}" style="background: url(${url}) 0 0 / 100%"` : `src="${url}"`
  // Pictures of more than 200,000 pixels are shown at real size only; one of 500 by 400 is just
  // within the limit and still gets the fourfold view.
  const zooms = w * h > 200_000 ? [1] : [1, 4]
  const shown = zooms.map((zoom) => `<img ${source} width="${w * zoom}" height="${h * zoom}" loading="lazy">`)
  ;(folders[file.split('/')[0]!] ??= []).push(
    `<figure data-name="${file}">${shown.join('')}<figcaption>${name} ${w} × ${h}</figcaption></figure>`,
  )
}
/**
 * A clip is stored as its first cell and its number of cells, counted through the sheet row by
 * row. The width and height are those of a single cell.
 */
const { clips, columns, w, h } = JSON.parse(readFileSync(join(ASSETS, 'characters/cat/cat.json'), 'utf8'))
const playing = Object.entries<[number, number]>(clips).map(
  ([name, [first, cells]]) =>
    `<figure><i data-first="${first}" data-cells="${cells}"></i><figcaption>${name}</figcaption></figure>`,
)
/**
 * The sheet is loaded once and saved again in each coat, so the cells stay where the clip data
 * expects them.
 */
const cat = await builtPicture('characters/cat/cat.webp')
for (const coat of Object.keys(COATS))
  save(`cat_${coat}.png`, inCoat(cat, coat).canvas().toBuffer('image/png'))
const coats = Object.keys(COATS).flatMap((coat) =>
  ['idle_down', 'walk_right', 'run_right', 'run_up', 'sleep_right'].map((name) => {
    // The five clip names above must exist in the cat's data, or taking this pair apart throws and
    // no page is written. The inline image replaces the plain cat from the styles.
    const [first, cells] = clips[name]
    return `<figure><i data-first="${first}" data-cells="${cells}" style="background-image: url(cat_${coat}.png)"></i><figcaption>${coat}</figcaption></figure>`
  }),
)
/**
 * The name becomes the id that the links at the top jump to, and the ground becomes the class that
 * picks the background.
 */
const section = (name: string, ground: string, content: string[]) =>
  `<h2 id="${name}">${name}</h2><section class="${ground}">${content.join('\n')}</section>`

// The page refers to the built pictures by relative paths, so it works only from its place beside
// `public`. Its name filter reaches just the figures with a data-name, not scenes, clips or coats.
// The script runs every clip from one clock, a cell each 130 milliseconds. The cell number is
// split into column and row: with 8 columns, cell 10 is column 2 of row 1, counted from zero.
writeFileSync(
  join(FOLDER, 'index.html'),
  `<!doctype html><meta charset="utf-8"><title>Pictures</title>
<style>
body { margin: 1rem; background: #2f2a2b; color: #f4ead3; font: 13px sans-serif }
nav { position: sticky; top: 0; background: #2f2a2b; padding: .5rem 0; z-index: 1 } nav a { color: inherit; margin-right: .8rem }
section { display: flex; flex-wrap: wrap; gap: 16px; align-items: end; padding: 16px }
figure { margin: 0 } img, i { image-rendering: pixelated; vertical-align: bottom; margin-right: 8px }
figcaption { background: #2f2a2bcc; padding: 1px 4px; width: max-content }
.grass { background: url(grass.png) } .earth { background: url(earth.png) } .paper { background: url(../public/assets/ui/paper.png) 0 0 / 256px }
i { display: block; width: ${w}px; height: ${h}px; zoom: 3; background: url(../public/assets/characters/cat/cat.webp) }
</style>
<nav><input placeholder="name" oninput="for (const f of document.querySelectorAll('[data-name]')) f.hidden = !f.dataset.name.includes(value)">
<a href="#scenes">scenes</a><a href="#clips">clips</a><a href="#coats">coats</a>${Object.keys(folders)
    .map((name) => `<a href="#${name}">${name}</a>`)
    .join('')}</nav>
${section(
  'scenes',
  '',
  views.map(([name]) => `<img src="scene_${name}.png" width="640">`),
)}
${section('clips', 'grass', playing)}
${section('coats', 'grass', coats)}
${Object.entries(folders)
  .map(([name, pictures]) => section(name, GROUND[name] ?? 'grass', pictures))
  .join('\n')}
<script>
setInterval(() => {
  const now = Math.floor(performance.now() / 130)
  for (const { style, dataset } of document.querySelectorAll('i')) {
    const cell = Number(dataset.first) + (now % Number(dataset.cells))
    style.backgroundPosition = -(cell % ${columns}) * ${w} + 'px ' + -Math.floor(cell / ${columns}) * ${h} + 'px'
  }
}, 130)
</script>`,
)
// Printed as a file address that can be opened in a browser.
console.log(pathToFileURL(join(FOLDER, 'index.html')).href)
