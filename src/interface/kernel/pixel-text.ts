import { free, fromPixels, surface } from '../../world/ground/surfaces'

/** Drawn for this very size: at any other one, or between two pixels, its strokes blur. */
const LETTERS = '12px "Fenno Pixel"'
/** Whatever the letters lack, and all of it until they have come, is written by the page's own hand. */
const FONT = `${LETTERS}, "Noto Sans SC", sans-serif`
/** Room for the letters, a rim round them, and what hangs below the line. */
const HEIGHT = 14
const LINE = 11
/** No letter takes more. */
const WIDEST = 16
/** The row in the middle of the letters. */
export const MIDDLE = 6
/** A pixel covered by less than this of a stroke stays empty. */
const COVERED = 110

/** As #rrggbb. */
type Ink = `#${string}`
const pixelOf = (ink: Ink): number[] =>
  [1, 3, 5].map((at) => Number.parseInt(ink.slice(at, at + 2), 16)).concat(255)

/** Ms until letters that a broken line kept back are sent for again. */
const ASK_AGAIN = 3000
let here = false
let asked = false
/** Whether the letters have come; the first to ask sends for them. */
export function lettersHere(): boolean {
  if (asked) return here
  asked = true
  document.fonts.load(LETTERS).then(
    () => {
      here = true
      for (const book of books) book.clear()
    },
    () => {
      setTimeout(() => {
        asked = false
      }, ASK_AGAIN)
    },
  )
  return here
}

const books: Map<unknown, HTMLCanvasElement>[] = []
/** Keeps pictures with writing on them: emptied once the letters have come, since all before was a stand-in. */
export function writings<K>(): Map<K, HTMLCanvasElement> {
  const book = new Map<K, HTMLCanvasElement>()
  books.push(book)
  return book
}

/** Writes a short text once; whoever keeps it does so in a book of `writings`. */
export function pixelText(text: string, ink: Ink, rim?: Ink): HTMLCanvasElement {
  lettersHere()
  const [cv, ctx] = surface(WIDEST * text.length + 2, HEIGHT, { willReadFrequently: true })
  ctx.font = FONT
  ctx.fillText(text, 1, LINE)
  // each letter ends with an empty column, which the rim takes
  const width = Math.round(ctx.measureText(text).width) + 1
  const from = ctx.getImageData(0, 0, width, HEIGHT).data
  free(cv)
  const at = (x: number, y: number): boolean =>
    x >= 0 && y >= 0 && x < width && y < HEIGHT && from[4 * (y * width + x) + 3]! > COVERED
  const [letter, edge] = [pixelOf(ink), rim && pixelOf(rim)]
  const out = new Uint8ClampedArray(from.length)
  for (let y = 0; y < HEIGHT; y++)
    for (let x = 0; x < width; x++) {
      const near = (): boolean => [-1, 0, 1].some((dy) => [-1, 0, 1].some((dx) => at(x + dx, y + dy)))
      const colour = at(x, y) ? letter : edge && near() ? edge : null
      if (colour) out.set(colour, 4 * (y * width + x))
    }
  return fromPixels(out, width, HEIGHT)
}

/**
 * Writes short texts in whole pixels, as everything in the world is drawn, with a rim round them when one is given.
 * Each is written once and then kept.
 */
export function pixelWriter(ink: Ink, rim?: Ink): (text: string) => HTMLCanvasElement {
  const written = writings<string>()
  return (text) => {
    let pic = written.get(text)
    if (!pic) written.set(text, (pic = pixelText(text, ink, rim)))
    return pic
  }
}
