/*
 * Keeps the one meal of the cat's bowl in the save and picks the sprite that shows it.
 */
import { DATA } from '../../data'
import { G } from '../../game'

declare module '../../core/saves/state' {
  interface V1179State {
    /** The meal in the cat's bowl. */
    bowl?: { food: string | null }
  }
}

export const BOWL = 'furn_cat_bowls'
export function bowl(): { food: string | null } {
  const state = (G.S.v1179 ??= {})
  const record = (state.bowl ??= { food: null })
  // A food id that the item table doesn't know empties the bowl, so callers can look the meal up
  // unchecked.
  if (record.food && !DATA.items[record.food]) record.food = null
  return record
}
export const bowlSprite = (): string => {
  const { food } = bowl()
  return food ? `release_bowl_${/meat|chicken|mix/.test(food) ? 'meat' : 'fish'}` : BOWL
}
