import type { Picture } from '../../core/core.types'
import { free, freeSoon, surface } from '../../world/ground/surfaces'

/** A picture made from a loaded one. */
export interface Copy {
  of: Picture
  /** What it was made for. */
  look: number
  pic: HTMLCanvasElement
}
export type Copies = Record<string, Copy | undefined>

/** A surface of the source's size with the source on it, for a copy that is missing or out of date. */
export function copy(copies: Copies, path: string, of: Picture, look = 0): CanvasRenderingContext2D {
  const old = copies[path]
  const fits = old?.pic.width === of.width && old.pic.height === of.height
  if (old && !fits) free(old.pic)
  const pic = old && fits ? old.pic : surface(of.width, of.height)[0]
  copies[path] = { of, look, pic }
  const ctx = pic.getContext('2d')!
  ctx.globalAlpha = 1
  ctx.globalCompositeOperation = 'copy'
  ctx.drawImage(of, 0, 0)
  return ctx
}

/** Forgets copies and gives their memory back. */
export function dropCopies(copies: Copies): void {
  for (const path in copies) {
    freeSoon(copies[path]!.pic)
    delete copies[path]
  }
}
