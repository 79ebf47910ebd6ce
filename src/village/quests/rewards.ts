import { DATA } from '../../data'
import type { CommissionDef } from '../../data/types'
import { G } from '../../game'

/** Hands over what a commission promised; what the bag can't take waits for the cat. */
export function pay(name: string, { copper = 0, item, n = 1, items = [] }: CommissionDef['reward']): void {
  const goods = item ? [[item, n] as const, ...items] : items
  G.S.copper += copper
  for (const [id, count] of goods) G.rewards.reward(id, count)
  if (G.S.v115) G.S.v115.fame++
  const parts = goods.map(([id, count]) => `${DATA.items[id]!.name}×${count}`)
  if (copper) parts.unshift(G.util.money(copper))
  G.audio.sfx('success')
  G.ui.toast(`委托完成「${name}」${parts.length ? `，奖励 ${parts.join('、')}` : ''}`, 3)
  G.ui.hud()
  G.ui.hotbar()
}
