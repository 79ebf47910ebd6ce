/** The game's own recolouring of the cat, to prove that the drawn colours survive it. */
import { recolorPixels } from '../../../src/core/title/coats'
import { COATS } from '../../../src/data/core/coats'
import type { RGB } from '../kit/palette'
import { Picture } from '../kit/picture'

export function inCoat({ w, h, px }: Picture, coat: string, cell = { w: 40, h: 48 }): Picture {
  const data = new Uint8ClampedArray(px)
  recolorPixels(data, w, COATS[coat]!, cell.w, cell.h)
  return new Picture(w, h, data)
}

const RED = ['#ff0000', '#ff0000', '#ff0000'] as const,
  BLUE = ['#0000ff', '#0000ff', '#0000ff'] as const
/** What the recolouring takes a colour for. */
export function kindOf(colour: RGB): 'kept' | 'fur' | 'pale' {
  const pixel = new Uint8ClampedArray([...colour, 255])
  recolorPixels(pixel, 1, { name: '', body: RED, pale: BLUE }, 1, 1)
  return String([...pixel]) === '255,0,0,255' ? 'fur' : String([...pixel]) === '0,0,255,255' ? 'pale' : 'kept'
}
