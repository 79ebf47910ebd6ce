import { isMap } from '../../core/is-map'
import { join } from '../../core/join'
import type { State } from '../../core/saves/state'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import type { CargoKind, HaulJob, TownShop } from '../../data/types'
import { VEHICLES } from '../../data/vehicles/vehicles'
import { G } from '../../game'
import type { Commissions } from '../../village/quests/quests.types'
import { refresh } from '../../village/trade/purse'

/** Goods that the cat carts from the warehouse to a shop, one load at a time and on the day it took it. */
export interface HaulRecord {
  /** What was delivered: the day's key and the job's id. */
  done: Record<string, true>
  /** Copper earned, and deliveries made. */
  total: number
  count: number
  active: ActiveHaul | null
}
export interface ActiveHaul {
  id: string
  day: number
  cargo: string
  n: number
  to: string
  pay: number
}
/** Of `outskirts`. */
export interface Haulage {
  haul: () => HaulRecord
}
export const ownsCart = (): boolean => G.vehicles.has('cart')
const pushing = (): boolean => !!G.vehicles.pushing()
export const loaded = (item: string): number => G.vehicles.cargo()[item] ?? 0

const FIRST_TIP = 60
const KINDS: readonly CargoKind[] = ['grain', 'veg', 'box']

/** Replaces only what is missing or damaged. */
function repair(S: State): State {
  const { haul } = S.v190
  if (!isMap(haul.done)) haul.done = {}
  haul.total = Number(haul.total) || 0
  haul.count = Number(haul.count) || 0
  if (!isMap(haul.active)) haul.active = null
  return S
}
const haul = (): HaulRecord => repair(G.S).v190.haul

/** A load of each kind a day, the same on every device. */
export function jobsOfDay(): HaulJob[] {
  const { jobs } = DATA.v190.haul
  let seed = G.hooks.dayKey() * 7919
  return KINDS.map((kind) => {
    const choice = jobs.filter((job) => job.kind === kind)
    // rounded as doubles are: old saves count on the jobs that come out
    seed = (seed * 1103515245 + 12345) % 2 ** 31
    return choice[Math.floor((seed / (2 ** 31 - 1)) * choice.length)]!
  })
}
export const isDone = (job: HaulJob): boolean => !!haul().done[`${G.hooks.dayKey()}${job.id}`]

/** What wasn't delivered on its day goes back. */
export function expire(): void {
  const record = haul()
  const { active } = record
  if (!active || active.day === G.hooks.dayKey()) return
  G.vehicles.takeCargo(active.cargo, loaded(active.cargo))
  record.active = null
  G.ui.toast('货运委托过期了，货被货栈收回。', 3)
}

/** The load on its way, for the journal. */
function onTheWay(): ReturnType<Commissions['questRows']> {
  const { active } = haul()
  if (active?.day !== G.hooks.dayKey()) return []
  const { cargo, n, to } = active
  const [what, where] = [DATA.items[cargo]?.name ?? cargo, DATA.v190.shops[to]?.name ?? '指定铺子']
  const desc = `${what} ×${n} 装在手推车上，今天送到云溪郊外的「${where}」。`
  return [{ name: '货运委托', from: '钱小账', desc, done: false }]
}

const no = (why: string, seconds: number): void => G.ui.toast(why, seconds)
/** Loads the cart; `close` puts the board away before a word is said. */
export function accept(id: string, close = (): void => {}): void {
  const job = DATA.v190.haul.jobs.find((one) => one.id === id)
  if (!job) return
  const { kind, n, to, pay } = job
  const room = VEHICLES.cart.cap - G.vehicles.cargoN()
  if (haul().active) return no('手上还有一单没送完。', 1.8)
  if (!ownsCart()) return no('货运只有手推车能接。', 2)
  if (!pushing()) return no('得推着手推车过来，货才装得上车。', 2.2)
  if (room < n) return no(`车斗放不下：还剩 ${room} 格，这单要 ${n}。先卸一些。`, 3)
  const cargo = DATA.v190.haul.cargo[kind]
  G.vehicles.addCargo(cargo, n)
  haul().active = { id, day: G.hooks.dayKey(), cargo, n, to, pay }
  G.audio.sfx('success')
  close()
  const [what, where] = [DATA.items[cargo]!.name, DATA.v190.shops[to]!.name]
  G.ui.say('钱小账', `行，${what} 我给你装上了。送到「${where}」，今天之内，别颠散了。`)
  refresh()
  G.save.write('haul')
}

/** At a shop's door: true when the door was about a load. */
export function deliver(shop: string, { boss }: TownShop): boolean {
  expire()
  const record = haul()
  const { active } = record
  if (active?.to !== shop) return false
  const { id, cargo, n, pay } = active
  if (!pushing()) {
    G.ui.say('cat', '喵。', '【得把手推车推到门口，才卸得了货。】')
    return true
  }
  const have = loaded(cargo)
  if (have < n) {
    G.ui.say('伙计', `货不够数：要 ${n}，车斗里只有 ${have}。`)
    return true
  }
  const tip = record.count ? 0 : FIRST_TIP
  const wage = n * pay + tip
  G.vehicles.takeCargo(cargo, n)
  G.inv.earn(wage)
  record.total += wage
  record.count++
  record.done[`${G.hooks.dayKey()}${id}`] = true
  record.active = null
  G.audio.sfx('coin')
  G.outskirtsBook.note('renwu', 'qianxiaozhang')
  refresh()
  G.save.write('haul')
  G.ui.dialog([
    [
      boss || '伙计',
      `货齐了！这是工钱，${G.util.money(n * pay)}。${tip ? `头一回送货，另赏 ${tip} 文。` : ''}`,
    ],
    ['cat', '喵！', '【一趟货运跑完了。】'],
  ])
  return true
}

export const installers = [
  installer(
    'v190_npc',
    (u) => {
      join('outskirts', { haul })
      u.extend('hooks', 'migrate', (prev) => (S) => repair(prev(S)))
      u.extend('village', 'questRows', (prev) => () => [...prev(), ...onTheWay()])
    },
    4,
  ),
]
