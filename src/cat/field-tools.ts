import { DATA } from '../data'
import { G } from '../game'

const TOOLS = new Set(['hoe', 'can', 'iron_spade'])
const ITEMS = new Set(['seed', 'placeable', 'piece'])

/** Whether what is in hand works the ground. */
export const holdsFieldTool = (): boolean => {
  const id = G.inv.sel()?.id
  const type = id && DATA.items[id]?.type
  return Boolean(id && (TOOLS.has(id) || ITEMS.has(type ?? '')))
}
