/*
 * Makes straw mats and ash usable on the beds of the farm. For each item, a plan tells whether the
 * tile can take it and with what label, and an act plays the stroke and then changes the bed's
 * marks. The item is taken only when the stroke lands, after a second look at bed and bag.
 */
import { itemUses, type Plan, type Use } from '../../core/declare'
import type { Soil } from '../../core/saves/state'
import { installer } from '../../core/units'
import { G } from '../../game'
import { alive, mark, riskOf } from './risk-night'

const strike = (work: () => void): void => G.player.startAction('water', 0.45, work)
/** The crop that the stroke is meant for and one of the item; either may have gone meanwhile. */
function spend(item: string, tx: number, ty: number): Soil | null {
  const soil = G.farm.soilAt(tx, ty)
  // Without a crop or an item nothing is taken, and the caller stops at null.
  if (!soil?.crop || !G.inv.count(item)) return null
  G.inv.takeId(item)
  G.ui.hotbar()
  return soil
}

const mat: Use = {
  plan: (tx, ty) => {
    const soil = G.farm.soilAt(tx, ty)
    const no = (label: string): Plan => ({ ok: false, kind: 'mat', label })
    if (!soil) return no('草帘要盖在耕地上')
    if (!alive(soil)) return no('这格没有苗，不用盖')
    if (riskOf(soil).mat) return no('已经盖着草帘了')
    return { ok: true, kind: 'mat', label: '盖一夜草帘（挡霜 · 挡倒春寒）' }
  },
  act: (tx, ty) =>
    strike(() => {
      const soil = spend('straw_mat', tx, ty)
      if (!soil) return
      // The morning's round clears this mark and puts the mat back into the bag.
      mark(soil, 'mat', true)
      G.audio.sfx('place')
      G.ui.floatText(tx * 32 + 16, ty * 32, '盖上草帘')
    }),
}
const ash: Use = {
  plan: (tx, ty) => {
    const soil = G.farm.soilAt(tx, ty)
    // Ash has no refusal to show: where no pest sits there is no plan at all.
    return soil?.crop && soil.r?.bug ? { ok: true, label: '撒草木灰驱虫' } : null
  },
  act: (tx, ty) =>
    strike(() => {
      const soil = spend('ash', tx, ty)
      if (!soil) return
      // A zero deletes the mark, so the nightly count of the pest ends.
      mark(soil, 'bug', 0)
      // The pest sets `nq` again each night, so it has to go together with the mark; `spend` has
      // made sure of the crop.
      delete soil.crop!.nq
      G.world.burst(tx * 32 + 16, ty * 32 + 18, 'dirt', 6)
      G.audio.sfx('plant')
      G.ui.floatText(tx * 32 + 16, ty * 32, '虫子跑了')
    }),
}

export const installers = [
  installer('v115', (u) => {
    itemUses(u, { straw_mat: mat, ash })
  }),
]
