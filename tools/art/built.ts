/** Reading back what was built, to look at it. */
import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { createCanvas, loadImage } from '@napi-rs/canvas'
import { ASSETS } from './jobs'
import { Picture } from './kit/picture'
import type { Sprite } from './kit/sprite'

export const builtFiles = () =>
  existsSync(ASSETS)
    ? readdirSync(ASSETS, { recursive: true })
        .map((file) => String(file).replaceAll('\\', '/'))
        .filter((file) => /\.(png|webp)$/.test(file))
        .sort()
    : []

export async function builtPicture(path: string): Promise<Picture> {
  const image = await loadImage(join(ASSETS, path))
  const g = createCanvas(image.width, image.height).getContext('2d')
  g.drawImage(image, 0, 0)
  return new Picture(image.width, image.height, g.getImageData(0, 0, image.width, image.height).data)
}

/** Every sprite that was built, by its key. */
export async function builtSprites(): Promise<Record<string, Sprite>> {
  const sprites: Record<string, Sprite> = {}
  for (const folder of readdirSync(ASSETS)) {
    const list = join(ASSETS, folder, 'sprites.json')
    if (!existsSync(list)) continue
    for (const [key, record] of Object.entries<any>(JSON.parse(readFileSync(list, 'utf8')))) {
      const body = await builtPicture(`${folder}/${key}.png`)
      sprites[key] = {
        ...record,
        body,
        top: record.top ? await builtPicture(`${folder}/${key}_top.png`) : undefined,
      }
    }
  }
  return sprites
}

/** The first cell of one of the cat's clips. */
export async function builtCat(clip: string): Promise<Picture> {
  const { w, h, columns, clips } = JSON.parse(readFileSync(join(ASSETS, 'cat/cat.json'), 'utf8')),
    [cell] = clips[clip]
  return new Picture(w, h).blit(
    await builtPicture('cat/cat.png'),
    -(cell % columns) * w,
    -Math.floor(cell / columns) * h,
  )
}
