import { refuse } from '../../core/declare'
import { G } from '../../game'
import type { SoundName } from '../../data/sound/names'
import type { HubButton } from './services/service-desk.panel'

/** The cat's money: what it pays, and what it gets for it. */

export const refresh = (): void => {
  G.ui.hud()
  G.ui.hotbar()
}
/** A short refusal at a counter; nothing has changed. */
export const no = (why: string): false => refuse(why, 1.8)

/** Takes the price, or says that there isn't enough. */
export function pay(price: number, sound: SoundName = 'coin'): boolean {
  if (G.S.copper < price) return no('钱不够。')
  G.S.copper -= price
  G.audio.sfx(sound)
  refresh()
  return true
}
/** Sells goods to the cat, piece by piece, so that only what finds a place is paid; how many it got. */
export function buy(id: string, n: number, price: number): number {
  if (G.S.copper < n * price) {
    no('钱不够。')
    return 0
  }
  let got = 0
  while (got < n && G.inv.add(id, 1, true) === 0) got++
  if (got) pay(got * price)
  else no('行囊满了。')
  return got
}
/** A button that costs copper, and says so where there isn't enough. */
export const paid = (t: string, cost: number, fn: HubButton['fn'], more?: Partial<HubButton>): HubButton => {
  const poor = G.S.copper < cost
  return { t: poor ? '钱不够' : t, fn, off: poor, ...more }
}
