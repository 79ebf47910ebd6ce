/** Needs the painted pictures: `npm run art`. */
import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { loadImage } from '@napi-rs/canvas'
import { expect, test } from 'vitest'
import { DATA, MANIFEST } from '../../src/data'
import { CAT_SHEET } from '../../src/data/cat/sheet'
import type { CellSheet } from '../../src/data/types'
import { fileOf } from './built'
import { ASSETS, ROOT } from './jobs'

const painted = (path: string) => existsSync(join(ASSETS, fileOf(path)))

test('every picture that the tables, the styles and the code name is painted', () => {
  const named = new Set<string>([CAT_SHEET.picture])
  // Walks lists and objects alike to any depth and skips null. The set holds a path once, however
  // often it is named.
  const collect = (value: unknown): void => {
    if (typeof value === 'string') {
      if (/^assets\/.*\.(webp|png)/.test(value)) named.add(value)
    } else if (value && typeof value === 'object') for (const part of Object.values(value)) collect(part)
  }
  collect(MANIFEST)
  collect(DATA)
  for (const file of readdirSync(join(ROOT, 'src'), { recursive: true, encoding: 'utf8' })) {
    if (!/\.(css|ts)$/.test(file) || file.endsWith('.test.ts')) continue
    // This finds only paths written out in full; one put together while the game runs has to be
    // found through the tables. Test files are passed over.
    for (const [path] of readFileSync(join(ROOT, 'src', file), 'utf8').matchAll(
      /assets\/[\w/.-]+\.(webp|png)/g,
    ))
      named.add(path)
  }
  // Comparing with an empty list makes a failure print the missing paths.
  expect([...named].filter((path) => !painted(path))).toEqual([])
})

test('people, portraits and sheets have the size that the game cuts them by', async () => {
  const faults: string[] = []
  const check = async (path: string, w: number, h: number) => {
    // A missing picture is passed over because loading it would throw and hide the sizes of the
    // rest.
    if (!painted(path)) return
    const { width, height } = await loadImage(join(ASSETS, fileOf(path)))
    if (width !== w || height !== h) faults.push(`${path} is ${width} × ${height}, not ${w} × ${h}`)
  }
  const { frameW, frameH, frames, picture } = CAT_SHEET
  // The cat's sheet has 16 frames to a row and its last row may be part empty: 40 frames need 3
  // rows.
  await check(picture, frameW * 16, frameH * Math.ceil(frames.length / 16))
  for (const { sheet, fw, fh, frames } of Object.values(MANIFEST.npc)) await check(sheet, fw * frames, fh)
  for (const path of Object.values(MANIFEST.v118.portrait)) await check(path, 64, 64)
  for (const path of Object.values(MANIFEST.v110.carry)) await check(path, frameW * 4, frameH)
  const sheets: CellSheet[] = [MANIFEST.v114.terms, ...Object.values(MANIFEST.farm)]
  for (const { sheet, w, h, cols, rows } of sheets) await check(sheet, w * cols, h * rows)
  // `n` holds the number of frames in each row, so the longest row sets the width: [4, 6] means 6
  // * fw by 2 * fh.
  for (const { sheet, fw, fh, n } of [MANIFEST.v116.cat, ...Object.values(MANIFEST.v116.anim)])
    await check(sheet, fw * Math.max(...n), fh * n.length)
  expect(faults).toEqual([])
})
