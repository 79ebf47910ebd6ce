import { G } from '../../../game'
import type { Tally } from './granary'

/** The cat stands outside by then; whoever dropped asleep over the hunt is paid in the morning. In ms, as the beat. */
const ARRIVES = 900
const AGAIN = 300
const BEAT = 130
/** Coins are counted out one a rat, but nobody waits for more than these. */
const COUNTED = 8

/** The keeper counts the coppers into the cat's paws, and each rings a little higher. */
export function payOut({ n, pay }: Tally): void {
  if (!n) return
  G.inv.earn(pay)
  G.ui.hud()
  const count = (): void => {
    if (G.ui.blocking() || G.transition.busy) return void setTimeout(count, AGAIN)
    const coins = Math.min(n, COUNTED)
    for (let k = 0; k < coins; k++)
      setTimeout(() => {
        G.audio.sfx('coin', 1 + 0.06 * k)
        G.world.burst(G.player.x, G.player.y - 26, 'coin', 3)
      }, k * BEAT)
    setTimeout(() => {
      G.ui.floatText(G.player.x, G.player.y - 50, `+${pay} 文`)
      G.ui.toast(`周仓头结了工钱：${pay} 文（抓了 ${n} 只）`, 3.2)
    }, coins * BEAT)
  }
  setTimeout(count, ARRIVES)
}
