/*
 * Turns ore and fuel, or the goods for steel, into ingots. Each job wraps the removal of its goods
 * in a `take` closure and hands it to one shared routine, which makes the exchange, moves the
 * clock and saves within the fade. A count of zero or less gets a spoken refusal; beyond that the
 * caller must pass no more than the bag can pay for.
 */
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import { refresh } from '../../village/trade/purse'
import { nameOf } from './orders'

/** Of `mine`: the smith's furnace. Both work in the dark of a fade and take their time. */
export interface Furnace {
  /** Melts ore to so many ingots. */
  smelt: (ore: string, ingots: number, smith: string) => void
  forgeSteel: (ingots: number, smith: string) => void
}

/** What an ingot takes. */
export const MINUTES = { melt: 20, steel: 60 }

/**
 * `minutes` is for one ingot: 7 ingots at 20 move the clock by 140.
 */
function work(minutes: number, take: () => void, ingot: string, n: number, told: string): void {
  G.transition.run(
    () => {
      // Goods leave before the ingots come in, and the save is written last so that it holds both
      // sides of the exchange and the new time.
      take()
      G.S.minutes += minutes * n
      G.inv.hold182(ingot, n)
      refresh()
      G.save.write('furnace')
    },
    {
      time: 0.5,
      hold: 500,
      done: () => {
        G.audio.sfx('forge')
        G.ui.toast(told, 2.2)
      },
    },
  )
}
/** Coal burns first: charcoal is dear. */
function burn(n: number): void {
  // For 7 fuel with 3 coal in the bag, 3 coal and 4 charcoal go.
  const coal = Math.min(n, G.inv.count('coal'))
  if (coal) G.inv.takeId('coal', coal)
  if (n > coal) G.inv.takeId('charcoal', n - coal)
}

export const installers = [
  installer(
    'v117_econ',
    () => {
      join('mine', {
        smelt: (ore, n, smith) => {
          if (n <= 0) return G.ui.say(smith, '料不够。矿石凑齐了，再备炭（煤块也行）。')
          const [ingot, perOre, fuel] = DATA.v117.smelt[ore]!
          const take = (): void => {
            G.inv.takeId(ore, n * perOre)
            burn(n * fuel)
          }
          work(MINUTES.melt, take, ingot, n, `熔出了 ${n} 块${nameOf(ingot)}。`)
        },
        forgeSteel: (n, smith) => {
          if (n <= 0) return G.ui.say(smith, '钢不好炼：两锭铁，三块炭，才出一锭精钢。')
          const { need, out } = DATA.v117.steel
          const take = (): void => {
            for (const [id, k] of Object.entries(need)) G.inv.takeId(id, k * n)
          }
          work(MINUTES.steel, take, out, n, `锻出了 ${n} 锭精钢。`)
        },
      })
    },
    2,
  ),
]
