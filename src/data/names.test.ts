/*
 * Walks dotted paths through the game tables and checks that each name found there is a known
 * item, crop or sprite. NAMED sorts the paths by what they should lead to, find collects the
 * values at the end of a path, and the test gathers the unknown names before it fails, so one run
 * shows them together.
 */
import { expect, test } from 'vitest'
import { DATA, MANIFEST } from '.'
import { GROVE, SAPLINGS } from './farm/saplings'

/**
 * Where the tables name items and sprites: `*` stands for every row, `#` for the keys of the rows. Sounds and maps
 * need no line, their types hold them. A new table adds its lines.
 */
const NAMED = {
  items: `crops.*.item fish.*.id items.*.dry items.*.base shop.stock.* repairCost.# quests.*.reward.item
    v110.compost.inputs.* v110.burn.need.*.0 sites.*.need.# v110.merchant.buys.* v110.tax.item
    v110.afuBuys.ids.* v113.wood.* v113.shedTakes.* v114.orders.*.need.# v115.market.winterFresh.ids.*
    v192.drops.*.0 saplings.*.item village.quests.*.reward.item village.quests.*.reward.items.*.0
    v119.econ.afuCap.goods.# crafts.*.out crafts.*.need.# pcCrafts.*.out pcCrafts.*.need.#
    furnRecipes193.*.1.# v116.goods.* v116.sellYue.* v116.sellWei.* v116.buyYue.# v116.buyWei.#
    v116.machete.*.need.# v116.restShed.need.#
    v117.relicOrder.* v117.toolIds.* v117.oreItem.* v117.stashIds.* v117.orders.*.need.# v117.orders.*.from
    v117.smelt.# v117.smelt.*.0 v117.steel.need.# v117.smithBuy.ids.* v117.rest.repair.# v117.gate.hoist.#
    v190.shops.*.sells.# v190.fair.sells.*.* v190.haul.cargo.* v190.cats.*.gift v190.book.entries.wuchan.*.0`,
  crops: 'items.*.crop',
  objects: `sites.*.type saplings.*.sprite grove.*.t v110.village.remove.*.0 v110.village.add.*.0
    v110.village.fair.*.0 v110.village.merchant.*.0 v119.furn.*.keys.*`,
}

/**
 * Takes one step and recurses on the rest. For v110.burn.need.*.0 it fans out over the rows of
 * need and returns the first cell of each.
 */
const find = (table: unknown, [step, ...rest]: readonly string[]): unknown[] => {
  // An optional field that a row leaves out counts as no name, not as an unknown one.
  if (step === undefined) return table === undefined ? [] : [table]
  if (table === null || typeof table !== 'object') return []
  if (step === '#') return Object.keys(table)
  const rows = step === '*' ? Object.values(table) : [(table as Record<string, unknown>)[step]]
  return rows.flatMap((row) => find(row, rest))
}

test('every item, crop and sprite that a table names exists', () => {
  const tables = { ...DATA, saplings: SAPLINGS, grove: GROVE }
  const known = { items: DATA.items, crops: DATA.crops, objects: MANIFEST.objects }
  const missing = new Set<unknown>()
  for (const kind of ['items', 'crops', 'objects'] as const)
    for (const path of NAMED[kind].split(/\s+/)) {
      const names = find(tables, path.split('.'))
      // A path that leads nowhere would otherwise pass unseen, so a renamed or emptied table fails
      // here.
      expect(names, path).not.toEqual([])
      // hasOwn keeps inherited names such as toString from passing as known.
      for (const name of names) if (!Object.hasOwn(known[kind], String(name))) missing.add(name)
    }
  expect([...missing].sort()).toEqual([])
})
