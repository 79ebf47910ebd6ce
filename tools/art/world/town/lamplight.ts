import { bayer, clamp } from '../../kit/noise'
import { mix, type RGB } from '../../kit/palette'
import { Picture, tone } from '../../kit/picture'
import { sheet } from '../../kit/sheet'
import type { BayBox } from './fronts'

/** How a house looks lit from within, in two cells, the second a little lower: to lay over its floors at night. */
export interface Lit {
  glow?: Picture
  high?: Picture
}
const LAMP = tone('orange', 5)
/** Window paper is the palest and warmest thing in a closed bay. */
const isPaper = ([r, g, b]: RGB) => r > 150 && r > b + 26 && g > b + 8

export function lamplight(house: Picture, bays: readonly (readonly [BayBox, open: boolean])[]): Picture {
  const cell = (strength: number) => {
    const out = new Picture(house.w, house.h)
    for (const [{ x, y, w, h }, open] of bays)
      for (let j = 0; j < h; j++)
        for (let i = 0; i < w; i++) {
          if (!house.has(x + i, y + j)) continue
          const own = house.get(x + i, y + j),
            // the lamp hangs in the middle, under the beam
            far = Math.hypot((i - w / 2) / (w * 0.62), (j - h * 0.34) / (h * 0.8)),
            band = clamp(far * 2.4 + bayer(x + i, y + j) * 0.8, 0, 2)
          if (open) out.put(x + i, y + j, mix(own, LAMP, (0.46 - 0.15 * band) * strength))
          else if (isPaper(own)) out.put(x + i, y + j, mix(own, tone('orange', 6 - band), 0.86 * strength))
        }
    return out
  }
  return sheet([cell(1), cell(0.84)], 2)
}
