import type { Entity } from '../../world/world.types'
import { latticeHash } from '../../world/ground/noise'

/** The colours in which crowns turn. */
export type Hue = 'gold' | 'rust' | 'red' | 'willow'

/** Trees of one kind don't all turn alike, and one that stands in the same place always turns the same. */
const HUES: readonly (readonly [kind: RegExp, hues: readonly Hue[]])[] = [
  [/^tree_big/, ['gold', 'rust', 'gold', 'red', 'rust']],
  [/^willow/, ['willow']],
  [/^n_oak/, ['rust', 'red', 'rust']],
  [/^n_chestnut/, ['gold']],
  [/^v18_tree_(peach|apricot)/, ['gold', 'rust']],
  [/^v18_tree_persimmon/, ['red']],
  [/^v18_tree_jujube/, ['gold']],
  [/^n_shrub|^bush$/, ['rust', 'gold', 'red']],
]
export function hueOf({ t, x, y }: Pick<Entity, 't' | 'x' | 'y'>): Hue | undefined {
  const hues = HUES.find(([kind]) => kind.test(t))?.[1]
  return hues?.[Math.floor(latticeHash(Math.round(x), Math.round(y), 4) * hues.length)]
}

/** Where such a tree has dropped its leaves. */
export const FALLEN: Record<Hue, readonly string[]> = {
  gold: ['#d9a63a', '#efcb58', '#b27c30', '#f6df86'],
  rust: ['#b8612f', '#d68a42', '#8c4630', '#e8ae62'],
  red: ['#a63f37', '#cf6447', '#7c2d34', '#e08a5c'],
  willow: ['#c2b456', '#a39a44', '#dccf78'],
}
