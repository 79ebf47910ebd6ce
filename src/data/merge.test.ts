/*
 * Pins down how mergeLayers joins layers in order: new rows and top-level lists add up, while an
 * existing row or a nested list changes only through override or more.
 */
import { expect, test } from 'vitest'
import { type Layer, mergeLayers, more, override } from './merge'

interface Shop {
  items: Record<string, { price: number }>
  shop: { open: number; stock: string[] }
  fish: string[]
}
const base = {
  items: { wood: { price: 2 }, stone: { price: 1 } },
  shop: { open: 480, stock: ['wood'] },
  fish: ['carp'],
} satisfies Layer<Shop>

test('a later file adds rows, and changes one only by saying so', () => {
  const tea: Layer<Shop> = {
    items: { tea: { price: 9 }, wood: override({ price: 3 }) },
    shop: { open: override(420), stock: more(['tea']) },
    fish: ['loach'],
  }
  // A layer given as a function receives what the layers before it have merged, so it has to come
  // after tea: 9 times 2 gives 18.
  const dearer: Layer<Shop> = ({ items }) => ({ items: { fine_tea: { price: items['tea']!.price * 2 } } })
  expect(mergeLayers<Shop>([base, tea, dearer])).toEqual({
    items: { wood: { price: 3 }, stone: { price: 1 }, tea: { price: 9 }, fine_tea: { price: 18 } },
    shop: { open: 420, stock: ['wood', 'tea'] },
    fish: ['carp', 'loach'],
  })
  // Merging must leave its input alone, or a base used again would carry changes over.
  expect(base.items.wood.price).toBe(2)
})

test.each<[Layer<Shop>, string]>([
  [{ items: { wood: { price: 3 } } }, 'items.wood comes twice'],
  [{ shop: { stock: ['tea'] } }, 'shop.stock comes twice'],
  [{ items: { wod: override({ price: 3 }) } }, 'items.wod: there is nothing to change'],
])('%j is a mistake', (layer, message) => {
  expect(() => mergeLayers<Shop>([base, layer])).toThrow(message)
})
