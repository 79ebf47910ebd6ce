/** The game's coat recolouring, kept here to prove that the drawn colours survive it. */
import { Picture } from '../kit/picture'
import { tones, type RGB } from '../kit/palette'

interface Coat {
  body: readonly RGB[]
  pale: readonly RGB[]
  spots?: readonly RGB[]
}
export const COATS: Record<string, Coat | undefined> = {
  orange: undefined,
  black: { body: tones('14100f 2a2422 463c38'), pale: tones('2a2422 3e3532 5a4d47') },
  white: { body: tones('b8aea4 e0d8cc f6f0e6'), pale: tones('c4bbb0 e6dfd3 faf6ee') },
  silver: { body: tones('4a4d52 7d8187 aeb2b6'), pale: tones('8e9297 c3c6c8 e6e7e6') },
  cream: { body: tones('b99a6c e0c496 f3e2bc'), pale: tones('d8c8a8 efe3c8 faf3e2') },
  brown: { body: tones('2f1c14 5e3a28 8a5c40'), pale: tones('8a6a52 bd9a7c e0c6aa') },
  tabby: { body: tones('2c2a26 5d5648 8c846e'), pale: tones('8a8272 bdb5a0 e4ddc8') },
  cow: {
    body: tones('c8bfb2 ebe4d8 faf6ee'),
    pale: tones('c8bfb2 ebe4d8 faf6ee'),
    spots: tones('17120f 2a221e 443a34'),
  },
}
const clamp = (t: number) => Math.max(0, Math.min(1, t))
function ramp(stops: readonly RGB[], t: number): number[] {
  const from = stops[t < 0.5 ? 0 : 1]!,
    to = stops[t < 0.5 ? 1 : 2]!,
    part = t < 0.5 ? t * 2 : t * 2 - 1
  return from.map((c, i) => c + (to[i]! - c) * part)
}
/** What the recolouring takes a colour for. */
export function kindOf([r, g, b]: RGB): 'kept' | 'fur' | 'pale' {
  const most = Math.max(r, g, b),
    saturation = most ? (most - Math.min(r, g, b)) / most : 0
  if (lightness([r, g, b]) < 0.27) return 'kept'
  return saturation <= 0.2 ? 'pale' : r > b + 30 ? 'fur' : 'kept'
}
const lightness = ([r, g, b]: RGB) => (0.299 * r + 0.587 * g + 0.114 * b) / 255

export function recolour(picture: Picture, coat: Coat | undefined, cell = { w: 40, h: 48 }): Picture {
  if (!coat) return picture
  const px = new Uint8ClampedArray(picture.px)
  for (let i = 0; i < px.length; i += 4) {
    const colour: RGB = [px[i]!, px[i + 1]!, px[i + 2]!],
      kind = kindOf(colour)
    if (!px[i + 3] || kind === 'kept') continue
    const x = ((i / 4) % picture.w) % cell.w,
      y = Math.floor(i / 4 / picture.w) % cell.h,
      l = lightness(colour)
    const t = clamp((l - (kind === 'fur' ? 0.36 : 0.45)) / 0.5)
    const wave =
      Math.sin(0.55 * Math.floor(0.9 * x + 0.4 * y) + 1.3) +
      1.2 * Math.sin(0.5 * y + 0.4) +
      Math.sin(0.35 * (x - y))
    const stops = kind === 'pale' ? coat.pale : coat.spots && wave > 1.15 ? coat.spots : coat.body
    px.set(ramp(stops, t), i)
  }
  return new Picture(picture.w, picture.h, px)
}
