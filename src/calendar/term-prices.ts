import { WINTER } from '../data/seasons'
import { join } from '../core/join'
import { installer } from '../core/units'
import { DATA, MANIFEST } from '../data'
import { G } from '../game'
import type { Risks } from './calendar.types'

const LAST_OF_SEASON = 5
const plainCrop = (item: string): string => DATA.items[item]?.base ?? item

/** Early vegetables are cheap, the last of a season dear, and so is green food in winter. */
const termMul: Risks['termMul'] = (item) => {
  const id = plainCrop(item)
  const crop = DATA.crops[id]
  if (!crop || DATA.items[item]?.grain) return 1
  const { newCrop, lastTerm, winterFresh } = DATA.v115.market
  const { season, day } = G.S
  const k = G.term.k(day)
  let mul = 1
  if (crop.seasons[0] === season && k === 0) mul *= newCrop
  if (crop.seasons.at(-1) === season && k === LAST_OF_SEASON) mul *= lastTerm
  if (season === WINTER && winterFresh.ids.includes(id)) mul *= winterFresh.mul
  return mul
}
/** Grain is dear in mid-autumn, new wheat in its own term. */
function grainMul(item: string): number {
  const { grainAutumn, newWheat } = DATA.v115.market
  const term = G.term.idx()
  if (grainAutumn.terms.includes(term)) return grainAutumn.mul
  return term === newWheat.term && plainCrop(item) === 'wheat' ? newWheat.mul : 1
}

/** Items that look like another one: the second tea by the first, damp grain by its plain crop. */
function shareIcons(): void {
  const { index } = MANIFEST.items
  const share = (id: string, like: string): void => {
    if (index[like]) index[id] = index[like]
  }
  share('tea_leaf_yu', 'tea_leaf')
  for (const [id, item] of Object.entries(DATA.items)) if (item.damp) share(id, item.base!)
}

export const installers = [
  installer('v115', (u) => {
    join('risks', { termMul })
    shareIcons()
    u.extend(
      'market',
      'fairPrice',
      (prev) => (item) => Math.max(1, Math.round(prev(item) * G.risks.termMul(item))),
    )
    u.extend('market', 'merchantPrice', (prev) => (item) => Math.round(prev(item) * grainMul(item)))
    u.extend('ui', 'icon', (prev) => (item, cls = '') => {
      const def = DATA.items[item]
      return def?.damp ? prev(def.dry!, `${cls} damp`) : prev(item, cls)
    })
  }),
]
