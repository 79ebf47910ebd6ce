import type { Layer } from '../merge'
import type { Manifest, SpriteDef } from '../types'
import { sprites } from '../world/rows'

declare module '../types' {
  interface FarmPictures {
    /** What the cat carries: four cells like the cat's own (down, right, left, up). */
    carry: Record<string, string>
  }
}

const KEYS = ['c_basket_empty', 'c_basket_veg', 'c_basket_grain', 'c_hold_sack']
const carry = Object.fromEntries(KEYS.map((key) => [key, `assets/characters/cat/${key}.webp`]))

/** What the tool shed's bins look like inside it. */
const bin = (name: string): SpriteDef =>
  sprites('v193', { [name]: [64, 48, 46, [28, 17]] }, { loads: 'toolroom193' })[name]!

export const catPictures = {
  v110: { carry },
  objects: {
    ...sprites('v193', { tool_shed: [80, 72, 72, [32, 22], { top: true }] }),
    shedrack193: bin('tool_rack'),
    shedcab193: bin('tool_cabinet'),
    shedcube193: bin('tool_cubby'),
  },
} satisfies Layer<Manifest>
