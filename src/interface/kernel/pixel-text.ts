import { free, fromPixels, readPixels, surface } from '../../world/ground/surfaces'

/** The smallest size at which a character keeps its strokes in whole pixels. */
const FONT = '400 12px "Noto Sans SC", sans-serif'
const HEIGHT = 17
/** A pixel covered by less than this of a stroke stays empty. */
const COVERED = 90

type Ink = readonly [r: number, g: number, b: number]

function write(text: string, ink: Ink, rim?: Ink): HTMLCanvasElement {
  const [probe, measure] = surface(1, 1)
  measure.font = FONT
  const width = Math.ceil(measure.measureText(text).width) + 4
  free(probe)
  const [cv, ctx] = surface(width, HEIGHT)
  Object.assign(ctx, { font: FONT, textBaseline: 'middle' })
  ctx.fillText(text, 2, 8)
  const from = readPixels(cv)
  free(cv)
  const at = (x: number, y: number): boolean =>
    x >= 0 && y >= 0 && x < width && y < HEIGHT && from[4 * (y * width + x) + 3]! > COVERED
  const out = new Uint8ClampedArray(from.length)
  for (let y = 0; y < HEIGHT; y++)
    for (let x = 0; x < width; x++) {
      const near = (): boolean => [-1, 0, 1].some((dy) => [-1, 0, 1].some((dx) => at(x + dx, y + dy)))
      const colour = at(x, y) ? ink : rim && near() ? rim : null
      if (colour) out.set([...colour, 255], 4 * (y * width + x))
    }
  return fromPixels(out, width, HEIGHT)
}

/**
 * Writes short texts in whole pixels, as everything in the world is drawn, with a rim round them when one is given.
 * Each is written once and then kept.
 */
export function pixelWriter(ink: Ink, rim?: Ink): (text: string) => HTMLCanvasElement {
  const written = new Map<string, HTMLCanvasElement>()
  return (text) => {
    const known = written.get(text)
    if (known) return known
    const pic = write(text, ink, rim)
    written.set(text, pic)
    // until its letters have come, the writing is only a stand-in
    if (!document.fonts.check(FONT, text))
      void document.fonts.load(FONT, text).then(() => {
        written.delete(text)
      })
    return pic
  }
}
