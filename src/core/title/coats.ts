import { CAT_SHEET } from '../../data/cat/sheet'
import { COATS } from '../../data/core/coats'
import { G } from '../../game'
import type { Picture } from '../core.types'
import { installer } from '../units'

export interface Cats {
  COATS: Record<string, Coat>
  order: string[]
  /** The coat worn now. */
  coat: string
  recolor: (
    source: Picture,
    coat: string,
    frameW: number,
    frameH: number,
    tools?: boolean,
  ) => HTMLCanvasElement
  sheet: (coat?: string) => Picture | undefined
  /** The cat sitting and looking at us, as the address of a picture of one frame. Page styles have the worn one as --cat. */
  face: (coat?: string) => string
  /** Puts the coat on: every drawing of the cat follows. */
  apply: (coat?: string) => void
}

export interface Coat {
  name: string
  body?: Stops
  pale?: Stops
  spots?: Stops
}

export type Stops = readonly [dark: string, middle: string, light: string]

export const DEFAULT_COAT = 'orange'

type Color = readonly [r: number, g: number, b: number]
const color = (hex: string): Color => {
  const n = Number.parseInt(hex.slice(1), 16)
  return [n >> 16, (n >> 8) & 255, n & 255]
}

/**
 * Gives the orange cat another coat, in place. Outline, eyes and nose are dark or of another colour and stay;
 * spots are fixed in the frame, so that they move with the cat. On sheets with `tools`, wood and metal stay too.
 */
export function recolorPixels(
  data: Uint8ClampedArray,
  width: number,
  coat: Coat,
  fw: number,
  fh: number,
  tools = false,
): void {
  const ramps = [coat.body, coat.pale, coat.spots].map((stops?: Stops) => stops?.map(color))
  const [body, pale, spots] = ramps
  if (!body || !pale) return
  for (let i = 0, pixel = 0; i < data.length; i += 4, pixel++) {
    if (!data[i + 3]) continue
    const r = data[i]!
    const g = data[i + 1]!
    const b = data[i + 2]!
    const light = (0.299 * r + 0.587 * g + 0.114 * b) / 255
    if (light < 0.27) continue
    const max = Math.max(r, g, b)
    const saturation = max ? (max - Math.min(r, g, b)) / max : 0
    const fur = saturation > 0.2 && r > b + 30 && (!tools || r === max)
    if (!fur && (saturation > 0.2 || (tools && !(r > 200 && g > 190 && b > 170)))) continue
    const t = Math.min(1, Math.max(0, (light - (fur ? 0.36 : 0.45)) / 0.5))
    let ramp = fur ? body : pale
    if (spots && fur) {
      const x = (pixel % width) % fw
      const y = Math.floor(pixel / width) % fh
      const across = Math.floor(0.9 * x + 0.4 * y)
      const v = Math.sin(0.55 * across + 1.3) + 1.2 * Math.sin(0.5 * y + 0.4) + Math.sin(0.35 * (x - y))
      if (v > 1.15) ramp = spots
    }
    const upper = t < 0.5 ? 0 : 1
    const [from, to] = [ramp[upper]!, ramp[upper + 1]!]
    for (let c = 0; c < 3; c++) data[i + c] = from[c]! + (to[c]! - from[c]!) * 2 * (t - upper / 2)
  }
}

const surface = (w: number, h: number): HTMLCanvasElement =>
  Object.assign(document.createElement('canvas'), { width: w, height: h })

function makeCats(): Cats {
  const { picture, frameW, frameH } = CAT_SHEET
  /** The sheet as it is drawn, kept from before the first coat took its place in the cache. */
  let plain: Picture | undefined
  const sheets: Record<string, Picture> = {}
  const faces: Record<string, string> = {}

  const cats: Cats = {
    COATS,
    order: Object.keys(COATS),
    coat: DEFAULT_COAT,
    recolor(source, coat, fw, fh, tools) {
      const canvas = surface(source.width, source.height)
      const ctx = canvas.getContext('2d', { willReadFrequently: true })!
      ctx.drawImage(source, 0, 0)
      const image = ctx.getImageData(0, 0, canvas.width, canvas.height)
      recolorPixels(image.data, canvas.width, COATS[coat] ?? COATS[DEFAULT_COAT]!, fw, fh, tools)
      ctx.putImageData(image, 0, 0)
      return canvas
    },
    sheet(coat = DEFAULT_COAT) {
      plain ??= G.assets.img[picture]
      if (!plain || !COATS[coat]?.body) return plain
      sheets[coat] ??= cats.recolor(plain, coat, frameW, frameH)
      return sheets[coat]
    },
    face(coat = DEFAULT_COAT) {
      const sheet = cats.sheet(coat)
      if (!sheet) return ''
      if (!faces[coat]) {
        const canvas = surface(frameW, frameH)
        const [x, y] = CAT_SHEET.frames[CAT_SHEET.anims['idle']!.down![0]!]!
        canvas.getContext('2d')!.drawImage(sheet, x, y, frameW, frameH, 0, 0, frameW, frameH)
        faces[coat] = canvas.toDataURL()
      }
      return faces[coat]
    },
    apply(coat) {
      cats.coat = coat || DEFAULT_COAT
      const sheet = cats.sheet(cats.coat)
      if (!sheet) return
      G.assets.img[picture] = sheet
      document.documentElement.style.setProperty('--cat', `url(${cats.face(cats.coat)})`)
    },
  }
  return cats
}

export const installers = [
  installer('v180_create', () => {
    G.cat = makeCats()
  }),
]
