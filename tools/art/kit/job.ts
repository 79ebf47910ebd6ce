import type { Picture } from './picture'
import type { Sprite } from './sprite'

/** Paths below `public/assets/`. Pictures end in `.png` or `.webp` (lossless, for the big ones); anything else is
 *  written to a `.json` file. */
export type Outputs = Record<string, Picture | object>

/** One family of pictures, painted and cached together. */
export interface Job {
  name: string
  /** Files besides the imported code that the pictures depend on, from the repository's root. */
  inputs?: readonly string[]
  paint: () => Outputs
}
export const job = (name: string, paint: () => Outputs, inputs?: readonly string[]): Job => ({
  name,
  paint,
  inputs,
})

/** What the game's sprite records need to know, and the pictures they name. */
export function spriteOutputs(folder: string, sprites: Record<string, Sprite>): Outputs {
  const out: Outputs = {},
    records: Record<string, object> = {}
  for (const [key, { w, h, foot, body, top, light, flat, frames, base }] of Object.entries(sprites)) {
    out[`${folder}/${key}.png`] = body
    if (top) out[`${folder}/${key}_top.png`] = top
    records[key] = { w, h, foot, light, flat, frames, base, top: !!top }
  }
  out[`${folder}/sprites.json`] = records
  return out
}
