/** Reading back what was built, to look at it. */
import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { createCanvas, loadImage } from '@napi-rs/canvas'
import { mergeLayers } from '../../src/data/merge'
import { pictures } from '../../src/data/pictures'
import type { Manifest } from '../../src/data/types'
import { ASSETS } from './jobs'
import { Picture } from './kit/picture'
import type { Sprite } from './kit/sprite'

/**
 * Paths are relative to ASSETS with forward slashes on each platform, so they can be compared with
 * what `fileOf` returns. Without the folder the list is empty.
 */
export const builtFiles = () =>
  existsSync(ASSETS)
    ? readdirSync(ASSETS, { recursive: true })
        .map((file) => String(file).replaceAll('\\', '/'))
        .filter((file) => /\.(png|webp)$/.test(file))
        .sort()
    : []

export async function builtPicture(path: string): Promise<Picture> {
  const image = await loadImage(join(ASSETS, path))
  // Drawn at its own size onto a canvas, to read back the raw pixels that a `Picture` is made
  // from.
  const g = createCanvas(image.width, image.height).getContext('2d')
  g.drawImage(image, 0, 0)
  return new Picture(image.width, image.height, g.getImageData(0, 0, image.width, image.height).data)
}

/** The file that a path of the game's tables names. */
export const fileOf = (path: string) => path.replace(/^assets\//, '').replace(/\?.*$/, '')

/** Every thing of the game whose picture is built, by its key. */
export async function builtSprites(): Promise<Record<string, Sprite>> {
  const sprites: Record<string, Sprite> = {},
    files = new Set(builtFiles())
  // A path that is absent or not built gives undefined, not an error: without a body the thing is
  // left out, without a top it stays in.
  const read = (path?: string) => (path && files.has(fileOf(path)) ? builtPicture(fileOf(path)) : undefined)
  // A row without `collide` gets a base from its width: 40 wide gives -12 to 12 across and -5 to 0
  // in height.
  for (const [key, row] of Object.entries(mergeLayers<Manifest>(pictures).objects)) {
    const body = await read(row.body)
    if (body)
      sprites[key] = {
        ...row,
        base: row.collide ?? [-row.w * 0.3, -5, row.w * 0.3, 0],
        body,
        top: await read(row.top),
      }
  }
  return sprites
}

/** The first cell of one of the cat's clips. */
export async function builtCat(clip: string): Promise<Picture> {
  const { w, h, columns, clips } = JSON.parse(readFileSync(join(ASSETS, 'characters/cat/cat.json'), 'utf8')),
    [cell] = clips[clip]
  // Cells are counted row by row. With 8 columns, cell 10 is column 2 of row 1, so the sheet is
  // moved by -2w and -h to bring that cell to the corner.
  return new Picture(w, h).blit(
    await builtPicture('characters/cat/cat.webp'),
    -(cell % columns) * w,
    -Math.floor(cell / columns) * h,
  )
}
