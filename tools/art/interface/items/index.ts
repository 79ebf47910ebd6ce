import type { Draw } from '../item-families'
import { FIELD_CROPS } from './field-crops'
import { FISH } from './fish'
import { FOOD } from './food'
import { FURNITURE } from './furniture'
import { HARVEST } from './harvest'
import { KITCHEN } from './kitchen'
import { MATERIALS } from './materials'
import { MINE } from './mine'
import { MOUNTAIN } from './mountain'
import { RELICS } from './relics'
import { TOOLS } from './tools'
import { TOWN } from './town'
import { YARD_PIECES } from './yard-pieces'

/** Every item's icon. */
export const ITEMS: Record<string, Draw> = {
  ...TOOLS,
  ...HARVEST,
  ...FIELD_CROPS,
  ...FISH,
  ...MATERIALS,
  ...MOUNTAIN,
  ...MINE,
  ...RELICS,
  ...TOWN,
  ...FOOD,
  ...KITCHEN,
  ...YARD_PIECES,
  ...FURNITURE,
}
