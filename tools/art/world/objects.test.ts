/** Needs the painted pictures: `npm run art`. */
import { existsSync } from 'node:fs'
import { join } from 'node:path'
import { loadImage } from '@napi-rs/canvas'
import { expect, test } from 'vitest'
import { manifest } from '../../../src/data/manifest'
import { fileOf } from '../built'
import { ASSETS } from '../jobs'

test('every thing of the world is painted at the size that its row states', async () => {
  // Gathers faults instead of throwing, so one run names each picture that is missing or has the
  // wrong size.
  const rows = Object.entries(manifest.objects),
    faults: string[] = []
  const check = async (key: string, path: string, w: number, h: number) => {
    const file = join(ASSETS, fileOf(path))
    if (!existsSync(file)) return faults.push(`${key}: ${path} is missing`)
    const { width, height } = await loadImage(file)
    if (width !== w || height !== h) faults.push(`${key}: ${path} is ${width} × ${height}, not ${w} × ${h}`)
  }
  // A `body` holds its frames side by side: a row with `w` 48 and 4 frames needs a picture 192
  // wide. A `top` is a single frame. Paths outside `assets/` yield a falsy value, which
  // `Promise.all` lets through.
  await Promise.all(
    rows.flatMap(([key, { body, top, w, h, frames = 1 }]) => [
      body?.startsWith('assets/') && check(key, body, w * frames, h),
      top?.startsWith('assets/') && check(key, top, w, h),
    ]),
  )
  // Without this floor an empty manifest would pass, as no faults would be found.
  expect(rows.length).toBeGreaterThan(177)
  expect(faults).toEqual([])
})
