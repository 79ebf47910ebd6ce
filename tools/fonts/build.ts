/**
 * Prepares public/assets/fonts: the text face in its numbered slices, which a browser fetches as it meets their
 * characters, and the two display faces and that of the world's signs cut to the characters that the game's own
 * sources hold.
 */
import { createHash } from 'node:crypto'
import { cp, mkdir, readdir, readFile, rename, rm, writeFile } from 'node:fs/promises'
import { existsSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import subsetFont from 'subset-font'
import { outlines, redrawn } from './glyph'

const root = fileURLToPath(new URL('../../', import.meta.url))
const home = `${root}public/assets/fonts/`
/** Where the files are made; they move home whole, so that builds side by side don't spoil each other's. */
const out = `${root}node_modules/.cache/fonts-${process.pid}/`
const packages = `${root}node_modules/@fontsource/`

const display = [
  // Canvas texts ask for the brush by a name of its own. It writes 科 for 料.
  { name: 'ma-shan-zheng', families: ['Ma Shan Zheng', 'Fenno楷'], broken: '料' },
  // It draws the first two as solid blocks and the full stop as a Latin dot.
  { name: 'zcool-xiaowei', families: ['ZCOOL XiaoWei'], broken: '回圃。' },
]
/** The face of everything written in the world: drawn in whole pixels, and small enough for one file. */
const pixels = 'fusion-pixel-12px-proportional-sc'
/** Characters of one cut file: small enough that the title screen waits for little. */
const perFile = 350
/** What the head-up display and the date say in the first minutes: season, solar term, day and buttons. */
const early = '春夏秋冬立雨水惊蛰分清明谷满芒种小大暑处白露寒霜降雪至·初一二三四五六七八九十廿图鉴Ⅱ'

const unicodeRange = (characters: readonly string[]) =>
  characters.map((character) => `U+${character.codePointAt(0)!.toString(16).toUpperCase()}`).join(',')

const face = (family: string, file: string, range = 'U+0-10FFFF', weight = 400) =>
  `@font-face{font-family:'${family}';font-weight:${weight};font-display:swap;` +
  `src:url(${file}) format('woff2');unicode-range:${range}}`

/** The characters of the game's sources: the page's own first, then the most widespread. */
async function charactersUsed(): Promise<string[]> {
  const files = (await readdir(`${root}src`, { recursive: true }))
    .filter((name) => /\.(ts|css|html|json)$/.test(name) && !/\.test\.ts$/.test(name))
    .map((name) => `src/${name}`)
  const spread = new Map<string, number>()
  for (const name of ['index.html', ...files.sort()]) {
    const weight = /^index\.html$|title/.test(name) ? 1e6 : 1
    for (const character of new Set(await readFile(root + name, 'utf8'))) {
      if (character >= ' ') spread.set(character, (spread.get(character) ?? 0) + weight)
    }
  }
  for (const character of early) spread.set(character, 1e6)
  for (let code = 0x20; code < 0x7f; code++) spread.set(String.fromCharCode(code), 1e9)
  return [...spread].sort((a, b) => b[1] - a[1] || (a[0] < b[0] ? -1 : 1)).map(([character]) => character)
}

/** The text face's slices, each in both weights. */
async function textSlices() {
  const [light, bold] = await Promise.all(
    [400, 700].map(async (weight) => {
      const css = await readFile(`${packages}noto-sans-sc/${weight}.css`, 'utf8')
      const rules = css.matchAll(/url\(\.\/files\/([^)]+\.woff2)\)[^}]*?unicode-range:\s*([^;}]+)/g)
      return [...rules].map(([, file, range]) => ({ file: file!, range: range! }))
    }),
  )
  return light!.map((slice, i) => [slice, bold![i]!] as const)
}

/** 料 by the brush's own hand: the left half of 粮 beside the right half of what stands in its place. */
async function mendedBrush(source: Buffer): Promise<Buffer> {
  const only = (character: string) => subsetFont(source, character, { targetFormat: 'sfnt' })
  const font = await only('料')
  const [dot, , otherDot, , cross] = outlines(font)
  const rice = outlines(await only('粮'))[4]
  return subsetFont(redrawn(font, [rice!, dot!, otherDot!, cross!]), '料', { targetFormat: 'woff2' })
}

/** Its licence keeps the name for the whole font: the cut one bears another, of the same length. */
function renamed(font: Buffer): Buffer {
  const bytes = (name: string) => Buffer.from(name, 'utf16le').swap16()
  for (const gap of [' ', '-']) {
    const old = bytes(`Fusion${gap}Pixel${gap}12px`)
    for (let at = font.indexOf(old); at >= 0; at = font.indexOf(old))
      bytes(`Fenno${gap}Pixels`).copy(font, at)
  }
  return font
}

const characters = await charactersUsed()
const stamp = createHash('sha1')
  .update(characters.join(''))
  .update(await readFile(fileURLToPath(import.meta.url)))
  .update(await readFile(fileURLToPath(new URL('glyph.ts', import.meta.url))))
  .update(await readFile(`${root}package-lock.json`))
  .digest('hex')
const stampFile = `${home}.made-from`
if (!existsSync(stampFile) || (await readFile(stampFile, 'utf8')) !== stamp) {
  await rm(out, { recursive: true, force: true })
  await mkdir(out, { recursive: true })
  const css: string[] = []
  // First everything in the text face, under the display names too: a later rule wins, so what a display face
  // lacks (a rare character in a typed name) still comes from here. Rules of one slice stand together, which
  // packs them well.
  for (const [light, bold] of await textSlices()) {
    for (const { file } of [light, bold]) await cp(`${packages}noto-sans-sc/files/${file}`, out + file)
    css.push(face('Noto Sans SC', light.file, light.range), face('Noto Sans SC', bold.file, bold.range, 700))
    for (const { families } of display) {
      css.push(...families.map((family) => face(family, light.file, light.range)))
    }
  }
  for (const { name, families, broken } of display) {
    const source = await readFile(`${packages}${name}/files/${name}-chinese-simplified-400-normal.woff2`)
    const wanted = characters.filter((character) => !broken.includes(character))
    for (let from = 0; from < wanted.length; from += perFile) {
      const part = wanted.slice(from, from + perFile)
      const file = `${name}-${from / perFile + 1}.woff2`
      await writeFile(out + file, await subsetFont(source, part.join(''), { targetFormat: 'woff2' }))
      css.push(...families.map((family) => face(family, file, unicodeRange(part))))
    }
    if (broken !== '料') continue
    await writeFile(`${out}${name}-mended.woff2`, await mendedBrush(source))
    css.push(...families.map((family) => face(family, `${name}-mended.woff2`, unicodeRange(['料']))))
  }
  const drawn = await readFile(`${packages}${pixels}/files/${pixels}-latin-400-normal.woff2`)
  const text = characters.join('')
  const cut = renamed(await subsetFont(drawn, text, { targetFormat: 'sfnt' }))
  await writeFile(`${out}pixels.woff2`, await subsetFont(cut, text, { targetFormat: 'woff2' }))
  css.push(face('Fenno Pixel', 'pixels.woff2'))
  await writeFile(`${out}fonts.css`, `${css.join('\n')}\n`)
  await writeFile(`${out}.made-from`, stamp)
  await mkdir(`${root}public/assets`, { recursive: true })
  const old = out.replace(/\/$/, '-old')
  if (existsSync(home)) await rename(home, old)
  await rename(out, home)
  await rm(old, { recursive: true, force: true })
  console.log(`Fonts: ${characters.length} characters`)
}
