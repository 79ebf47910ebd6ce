/*
 * Recolours a cat's pixels in place: fur first, then the marks blended over it, pixel by pixel.
 */
import type { WildCat } from '../../data/types'

type Colour = readonly [number, number, number]
const rgb = (hex: string): Colour => [1, 3, 5].map((i) => Number.parseInt(hex.slice(i, i + 2), 16)) as never
const FULL = 212

/** Gives grey fur the coat's colour, and lays the marks over it; eyes, nose and outline stay. */
export function recolour(
  px: Uint8ClampedArray,
  { coat, patCol = [] }: WildCat,
  marks?: Uint8ClampedArray,
): void {
  const fur = rgb(coat)
  const [light, dark] = [patCol[0], patCol.at(-1)].map((hex) => (hex ? rgb(hex) : fur)) as [Colour, Colour]
  for (let i = 0; i < px.length; i += 4) {
    if (!px[i + 3]) continue
    const [r, g, b] = [px[i]!, px[i + 1]!, px[i + 2]!]
    const lit = (r + g + b) / 3
    // Fur is nearly grey and not dark: channels at most 22 apart, average at least 70. At an
    // average of 106 the coat comes out at half strength, 106 / 212.
    if (Math.max(r, g, b) - Math.min(r, g, b) <= 22 && lit >= 70)
      for (let k = 0; k < 3; k++) px[i + k] = fur[k]! * Math.min(1.25, lit / FULL)
    const cover = (marks?.[i + 3] ?? 0) / 255
    if (!marks || !cover) continue
    const shade = (marks[i]! + marks[i + 1]! + marks[i + 2]!) / 3
    const colour = shade < 72 ? dark : light
    // A mark of shade 90 gets 0.55 + 0.45 = 1, its plain colour; from 130 up the cap of 1.2 holds.
    const bright = Math.min(1.2, 0.55 + shade / 200)
    for (let k = 0; k < 3; k++)
      px[i + k] = px[i + k]! * (1 - cover) + Math.min(255, colour[k]! * bright) * cover
  }
}
