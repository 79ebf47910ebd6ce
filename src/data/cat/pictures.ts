import type { Layer } from '../merge'
import type { Manifest } from '../types'
import { sprites } from '../world/rows'

declare module '../types' {
  interface FarmPictures {
    /** What the cat carries: four cells like the cat's own (down, right, left, up). */
    carry: Record<string, string>
  }
}

const KEYS = ['c_basket_empty', 'c_basket_veg', 'c_basket_grain', 'c_hold_sack']
const carry = Object.fromEntries(KEYS.map((key) => [key, `assets/characters/cat/${key}.webp`]))

export const catPictures = {
  v110: { carry },
  objects: sprites('v193', { tool_shed: [80, 72, 72, [32, 22]] }),
} satisfies Layer<Manifest>
