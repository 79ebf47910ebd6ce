import { join } from '../../../core/join'
import { installer } from '../../../core/units'
import { DATA } from '../../../data'
import type { ItemId } from '../../../data/tables'
import { G } from '../../../game'
import type { Option } from '../../../interface/interface.types'

/** What a spare one costs at the store. */
const PRICES = { hoe: 40, can: 30, rod: 30 } as const satisfies Partial<Record<ItemId, number>>
type Tool = keyof typeof PRICES
const TOOLS = Object.keys(PRICES) as Tool[]
const nameOf = (id: Tool): string => DATA.items[id]!.name
const missing = (): Tool[] => TOOLS.filter((id) => G.inv.slotOf(id) < 0)

/** Nobody is left without tools: who has too little pays what there is. */
function replace(id: Tool): void {
  if (!missing().includes(id)) return
  if (!G.safeStore.fits([[id, 1]])) return G.ui.toast('行囊没有空格了，腾出一格再来。', 2)
  const paid = Math.min(PRICES[id], G.S.copper)
  G.S.copper -= paid
  G.inv.add(id)
  G.audio.sfx('coin')
  G.ui.hud()
  G.ui.hotbar()
  G.save.write('starter-tool')
  const text =
    paid === PRICES[id]
      ? `买回了${nameOf(id)}（${paid} 文）。`
      : `${nameOf(id)}先拿去用，${paid ? `阿福只收了 ${paid} 文` : '阿福说钱以后再说'}。`
  G.ui.toast(text, 2.4)
  offer()
}
function offer(): void {
  const lost = missing()
  if (!lost.length) return G.ui.say('阿福', '你的家什都带着呢。')
  G.ui.choice('阿福：家什丢了不打紧，铺子里有备用的，便宜卖你。', [
    ...lost.map((id): Option => [`${nameOf(id)}（${PRICES[id]} 文）`, () => replace(id)]),
    ['不用了', null],
  ])
}
/** The store's offer while a tool of the first day is missing. */
export function replacements(): Option[] {
  const lost = missing()
  return lost.length ? [[`补置随身工具（${lost.map(nameOf).join('、')}）`, offer]] : []
}

const EVERY = 20_000
const told = new Set<Tool>()
/** Points to the store once for every lost tool, when the player can read it. */
export function remind(): void {
  if (!G.run.playing || !G.S.flags['guideDone'] || G.ui.blocking()) return
  const lost = missing().find((id) => !told.has(id))
  if (!lost) return
  told.add(lost)
  G.ui.toast(`${nameOf(lost)}没带在身上。要是丢了，阿福的杂货铺有备用的。`, 3.4)
}

export const installers = [
  installer(
    'v182_safe',
    () => {
      join('safeStore', { missingTools: missing })
      if (typeof document !== 'undefined') setInterval(remind, EVERY)
    },
    2,
  ),
]
