import type { Ctx, Picture } from '../../core/core.types'

/** A drawing surface that is never shown itself; works in the background too, where there is no page. */
export function surface(
  w: number,
  h: number,
  options?: CanvasRenderingContext2DSettings,
): [HTMLCanvasElement, Ctx] {
  const cv =
    typeof document === 'undefined'
      ? (new OffscreenCanvas(w, h) as unknown as HTMLCanvasElement)
      : Object.assign(document.createElement('canvas'), { width: w, height: h })
  return [cv, cv.getContext('2d', options) as Ctx]
}
/** Gives a surface's memory back at once instead of when the platform gets round to it. */
export const free = (cv: HTMLCanvasElement): void => {
  cv.width = 0
}
const leaving: HTMLCanvasElement[] = []
/** For many surfaces: giving back hundreds at once holds up a weak phone, so they go a few at a time. */
export function freeSoon(cv: HTMLCanvasElement): void {
  if (leaving.push(cv) === 1) setTimeout(freeSome)
}
function freeSome(): void {
  leaving.splice(0, 16).forEach(free)
  if (leaving.length) setTimeout(freeSome)
}
/** A picture's pixels, shrunk or stretched to a size. For bakes only, never for a frame. */
export function readPixels(pic: Picture, w = pic.width, h = pic.height): Uint8ClampedArray<ArrayBuffer> {
  const [cv, ctx] = surface(w, h, { willReadFrequently: true })
  ctx.imageSmoothingQuality = 'high'
  ctx.drawImage(pic, 0, 0, w, h)
  const { data } = ctx.getImageData(0, 0, w, h)
  free(cv)
  return data as Uint8ClampedArray<ArrayBuffer>
}
export function fromPixels(data: Uint8ClampedArray<ArrayBuffer>, w: number, h: number): HTMLCanvasElement {
  const [cv, ctx] = surface(w, h)
  ctx.putImageData(new ImageData(data, w, h), 0, 0)
  return cv
}
