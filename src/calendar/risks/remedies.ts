import type { PreviewInfo } from '../../cat/cat.types'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import type { FarmLayer } from '../../farm/farm.types'
import type { Fertility } from '../../farm/harvest'
import { G } from '../../game'
import { alive, mark, riskOf } from './risk-night'

type Answer = Pick<PreviewInfo, 'ok' | 'kind' | 'label'>

function matPreview(tx: number, ty: number): Answer {
  const soil = G.farm.soilAt(tx, ty)
  const no = (label: string): Answer => ({ ok: false, kind: 'mat', label })
  if (!soil) return no('草帘要盖在耕地上')
  if (!alive(soil)) return no('这格没有苗，不用盖')
  if (riskOf(soil).mat) return no('已经盖着草帘了')
  return { ok: true, kind: 'mat', label: '盖一夜草帘（挡霜 · 挡倒春寒）' }
}
const preview =
  (prev: FarmLayer['preview']): FarmLayer['preview'] =>
  (item, tx, ty) => {
    if (item === 'straw_mat') return { tx, ty, item, ...matPreview(tx, ty) }
    const soil = item === 'ash' ? G.farm.soilAt(tx, ty) : null
    if (!soil?.crop || !soil.r?.bug) return prev(item, tx, ty)
    return { tx, ty, item, ok: true, kind: 'ash', label: '撒草木灰驱虫' }
  }

/** What the cat's stroke does when it lands; the item may have gone meanwhile. */
function apply(kind: string, tx: number, ty: number): void {
  const soil = G.farm.soilAt(tx, ty)
  const item = kind === 'mat' ? 'straw_mat' : 'ash'
  if (!soil?.crop || !G.inv.count(item)) return
  G.inv.takeId(item)
  if (kind === 'mat') {
    mark(soil, 'mat', true)
    G.audio?.sfx('place')
    G.ui.floatText(tx * 32 + 16, ty * 32, '盖上草帘')
  } else {
    mark(soil, 'bug', 0)
    delete soil.crop.nq
    G.world.burst(tx * 32 + 16, ty * 32 + 18, 'dirt', 6)
    G.audio?.sfx('plant')
    G.ui.floatText(tx * 32 + 16, ty * 32, '虫子跑了')
  }
  G.ui.hotbar()
}
const useItem =
  (prev: FarmLayer['useItem']): FarmLayer['useItem'] =>
  (slot, tx, ty) => {
    const plan = slot.id === 'straw_mat' || slot.id === 'ash' ? G.v110.preview(slot.id, tx, ty) : null
    if (plan?.kind !== 'mat' && plan?.kind !== 'ash') return prev(slot, tx, ty)
    if (!plan.ok) {
      G.ui.toast(plan.label, 2)
      G.audio?.sfx('fail')
    } else G.player.startAction('water', 0.45, () => apply(plan.kind, tx, ty))
    return true
  }

/** A harmed crop is taken as from the poorest soil, and a poor one gives a piece less. */
const harvest =
  (prev: Fertility['harvest']): Fertility['harvest'] =>
  (tx, ty) => {
    const soil = G.farm.soilAt(tx, ty)
    if (!soil || !alive(soil) || soil.crop.stage < 3 || !(soil.crop.poor || soil.crop.nq)) return prev(tx, ty)
    const { crop } = soil
    const { start, harvestCost } = DATA.v110.fert
    const def = DATA.crops[crop.id]
    if (!def) return prev(tx, ty)
    const fert = soil.fert ?? start
    const pieces = (): number => G.inv.count(def.item) + G.inv.count(`${def.item}_q`)
    const before = pieces()
    let done = false
    soil.fert = 0
    try {
      done = prev(tx, ty)
    } finally {
      soil.fert = done ? G.util.clamp(fert - harvestCost + (def.fertGain ?? 0), 0, 100) : fert
    }
    if (done && crop.poor && pieces() - before >= 2) G.inv.takeId(def.item)
    return done
  }

export const installers = [
  installer('v115', (u) => {
    u.extend('v110', 'preview', preview)
    u.extend('v110', 'useItem', useItem)
    u.extend('v110', 'harvest', harvest)
  }),
]
