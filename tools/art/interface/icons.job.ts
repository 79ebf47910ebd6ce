/*
 * Draws the item table at 24 pixels and the sign table at 16, packs each into a sheet and writes
 * it together with its index. Items are also given the shared cell table, and one item is written
 * again as a picture of its own.
 */
import { itemCells } from '../../../src/data/world/icon-cells'
import { drawIcon } from '../kit/icon'
import { job } from '../kit/job'
import type { Picture } from '../kit/picture'
import { namedSheet } from '../kit/sheet'
import type { Draw } from './item-families'
import { ITEMS } from './items'
import { SIGNS } from './signs'

const drawn = (table: Record<string, Draw>, size: number): Record<string, Picture> =>
  Object.fromEntries(Object.entries(table).map(([id, draw]) => [id, drawIcon(draw, size)]))

export default job('icons', () => {
  const items = namedSheet(drawn(ITEMS, 24), 8, itemCells)
  const signs = namedSheet(drawn(SIGNS, 16), Object.keys(SIGNS).length)
  return {
    'items/items.png': items.picture,
    'items/items.json': items.index,
    'v220/raw_grass.webp': drawIcon(ITEMS.raw_grass!, 24),
    'ui/signs.png': signs.picture,
    'ui/signs.json': signs.index,
  }
})
