/*
 * Offers melting and steel forging as rows at the smith's desk. Each row limits its batch by the
 * goods in the bag, by what the furnace holds and by the time left before bed. A button closes the
 * desk, starts the work through `G.mine`, then waits for the fade to end before the desk is shown
 * again.
 */
import { beforeBed } from '../../core/time/bedtime'
import { DATA } from '../../data'
import { G } from '../../game'
import { feasting } from '../../village/people/about'
import type { Person } from '../../village/people/people.types'
import type { HubRow, HubTab } from '../../village/trade/services/service-desk.panel'
import { MINUTES } from './furnace'
import { nameOf } from './orders'

/** Ingots that go into the furnace at a time. */
const MOST = { melt: 12, steel: 2 }
const LOOK_AGAIN = 250

/** Shows the desk again after the furnace, unless the day went on elsewhere meanwhile. */
function comeBack(name: string, person: Person): void {
  // Place and day are noted before the wait, to be compared once it is over.
  const { id } = G.world
  const today = G.hooks.dayKey()
  const look = (): void => {
    // A running fade means another look 250 ms later. The tests below it are made once, so a panel
    // open at that moment leaves the desk closed for good.
    if (G.transition.busy) return void setTimeout(look, LOOK_AGAIN)
    if (G.world.id === id && G.hooks.dayKey() === today && !G.ui.blocking())
      G.serviceDesk.smith(name, person, 'smelt')
  }
  setTimeout(look, 400)
}

function rows(smith: string, person: Person): HubRow[] {
  const { smelt, steel } = DATA.v117
  const [coal, charcoal] = ['coal', 'charcoal'].map((id) => G.inv.count(id)) as [number, number]
  const row = (
    icon: string,
    name: string,
    desc: string,
    most: number,
    minutes: number,
    verb: string,
    run: (k: number) => void,
  ): HubRow => {
    // he begins nothing that would keep the cat from its bed
    const n = Math.min(most, beforeBed(minutes))
    // Two steps, because the outer call fixes the amount while the row is built and the inner one
    // runs on the click.
    const start = (k: number) => (): false => {
      G.serviceDesk.close()
      run(k)
      comeBack(smith, person)
      return false
    }
    // Lack of goods is told before lateness. With goods for 12 but time for 4, the price line says
    // that 4 can be done before bed.
    return {
      ...{ icon, name, desc, dim: !n },
      price: !most ? '料不够' : !n ? '太晚了，明天来' : `${n < most ? '睡前' : ''}能${verb} ${n} 锭`,
      btns: [
        { t: `${verb} 1`, off: n < 1, fn: start(1) },
        { t: `全${verb} ${n}`, off: n < 2, fn: start(n) },
      ],
    }
  }
  const melting = Object.entries(smelt).map(([ore, [ingot, perOre, perFuel]]) => {
    const [held, fuel] = [G.inv.count(ore), coal + charcoal]
    // The scarcest thing decides: at 2 ore and 1 fuel an ingot, 40 ore and 20 fuel would give 20,
    // which the furnace cuts to 12.
    const n = Math.min(Math.floor(held / perOre), Math.floor(fuel / perFuel), MOST.melt)
    const desc = `${perOre} 块矿 + 炭 ${perFuel}（现有矿 ${held} · 炭 ${fuel}）`
    return row(ingot, `${nameOf(ore)} → ${nameOf(ingot)}`, desc, n, MINUTES.melt, '熔', (k) =>
      G.mine.smelt(ore, k, smith),
    )
  })
  const parts = Object.entries(steel.need)
  const n = Math.min(...parts.map(([id, k]) => Math.floor(G.inv.count(id) / k)), MOST.steel)
  const desc = `${parts.map(([id, k]) => `${nameOf(id)} ${k}`).join(' + ')}（锻一锭一个钟头）`
  const forging = row(steel.out, `铁锭 → ${nameOf(steel.out)}`, desc, n, MINUTES.steel, '锻', (k) =>
    G.mine.forgeSteel(k, smith),
  )
  return [...melting, forging]
}

export const furnaceTab = (smith: string, person: Person): HubTab => ({
  id: 'smelt',
  name: '熔炼',
  // The forging row is there even with an empty bag, so the list is empty at a feast and at no
  // other time, which is what `empty` speaks of.
  rows: () => (feasting(person.id) ? [] : rows(smith, person)),
  note: () => '炉子一烧要些时辰，熔多少算多少时间。',
  empty: '炉子在铺子里，过完节再来。',
})
