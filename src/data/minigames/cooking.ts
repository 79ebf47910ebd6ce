import type { Layer } from '../merge'
import type { Manifest } from '../types'

/** What a dish takes by item, in the order it goes in; "fish" is any fish. Each takes one firewood too. */
export type Needs = Readonly<Record<string, number>>
export type Recipe = readonly [dish: string, needs: Needs]

/** The leaves of the recipe book, and the dishes of each. */
export const TAB = { fish: '鱼', meat: '肉', soup: '汤粥', fire: '蒸烤', veg: '菜蔬' } as const
export type Tab = keyof typeof TAB
export const R: Record<Tab, readonly Recipe[]> = {
  fish: [
    ['cm_fish', { rice_ball: 1, fish: 1 }],
    ['cm_dried', { rice_ball: 1, dried_fish: 2 }],
    ['cm_stew', { fish: 2, rice_ball: 1 }],
  ],
  meat: [
    ['cm_meat', { rice_ball: 1, meat_mince: 1 }],
    ['cm_chicken', { rice_ball: 1, chicken_bits: 1 }],
    ['cm_mix', { fish: 1, meat_mince: 1, egg_yolk: 1, rice_ball: 1 }],
  ],
  soup: [
    ['cm_yolk', { rice_ball: 1, egg_yolk: 1 }],
    ['cm_bone', { fish_bone: 2, rice_ball: 1 }],
  ],
  fire: [
    ['cm_steam', { fish: 1, egg_yolk: 1 }],
    ['cm_grill', { fish: 1, scallion: 1 }],
  ],
  veg: [
    ['cm_cold', { dried_fish: 1, cucumber: 1 }],
    ['cm_pumpkin', { pumpkin: 1, millet: 1 }],
    ['cm_taro', { taro: 1, meat_mince: 1 }],
    ['cm_spin', { spinach: 1, egg_yolk: 1 }],
  ],
}
/** Dishes that leave a bone. */
export const BONY: readonly string[] = ['cm_fish', 'cm_stew']

/** The stove from close by: a row of four moments for each of five strengths of the fire; and the paw with a log. */
export const STOVE = { sheet: 'assets/minigames/stove.webp', w: 200, h: 196, moments: 4, heats: 5 } as const
export const PAW = 'assets/minigames/paw.webp'
export const cookingPictures = {
  later: [{ loads: 'cooking', pictures: [STOVE.sheet, PAW] }],
} satisfies Layer<Manifest>
