import { itemCells } from '../../../src/data/world/icon-cells'
import { drawIcon } from '../kit/icon'
import { job } from '../kit/job'
import type { Picture } from '../kit/picture'
import { namedSheet } from '../kit/sheet'
import type { Draw } from './item-families'
import { FIELD_CROPS } from './items/field-crops'
import { FISH } from './items/fish'
import { FOOD } from './items/food'
import { HARVEST } from './items/harvest'
import { KITCHEN } from './items/kitchen'
import { MATERIALS } from './items/materials'
import { TOOLS } from './items/tools'
import { SIGNS } from './signs'

/** Every table of item icons; a later one may redraw an earlier item. */
const ITEMS: Record<string, Draw> = {
  ...TOOLS,
  ...HARVEST,
  ...FIELD_CROPS,
  ...FISH,
  ...MATERIALS,
  ...FOOD,
  ...KITCHEN,
}

const drawn = (table: Record<string, Draw>, size: number): Record<string, Picture> =>
  Object.fromEntries(Object.entries(table).map(([id, draw]) => [id, drawIcon(draw, size)]))

export default job('icons', () => {
  const items = namedSheet(drawn(ITEMS, 24), 8, itemCells)
  const signs = namedSheet(drawn(SIGNS, 16), Object.keys(SIGNS).length)
  return {
    'items/items.png': items.picture,
    'items/items.json': items.index,
    'ui/signs.png': signs.picture,
    'ui/signs.json': signs.index,
  }
})
