import { MANIFEST } from '../data'
import type { SpriteDef } from '../data/types'
import { G } from '../game'
import { surface } from './ground/surfaces'

/** One record a picture, so that two things of a kind still share it. */
const records = new Map<string, SpriteDef>()

/**
 * A sprite in two layers, cut at a part of its height: what is above gives way to a cat behind it, as the crowns
 * and roofs do that were painted apart. Null while its picture is not loaded.
 */
export function splitTop(key: string, part: number): SpriteDef | null {
  const row = MANIFEST.objects[key]
  const whole = row?.body ? G.assets.img[row.body] : undefined
  if (!row || !whole?.width) return null
  const [low, high] = [`${row.body}#lo`, `${row.body}#hi`]
  const cut = Math.round(row.h * part)
  for (const [path, y, h] of [
    [low, cut, row.h - cut],
    [high, 0, cut],
  ] as const) {
    if (G.assets.img[path]) continue
    const [cv, ctx] = surface(row.w, row.h)
    ctx.drawImage(whole, 0, y, row.w, h, 0, y, row.w, h)
    G.assets.img[path] = cv
  }
  let record = records.get(key)
  if (!record) records.set(key, (record = { ...row, body: low, top: high, fade: true }))
  return record
}
