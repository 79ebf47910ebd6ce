import { DATA } from '../../../data'
import type { Festival, Point } from '../../../data/types'
import type { Doing, Prop, Task } from '../../../data/village/people/routines'
import { G } from '../../../game'
import { hourNow, nightCut } from '../night'

/** A task with its hour. */
export interface PlannedTask extends Task {
  start: number
  /** At the gathering, and where that is. */
  fest?: '茶棚' | '晒谷场'
}
export interface DayPlan {
  wake: number
  /** From this hour on the villager heads home. */
  end: number
  tasks: PlannedTask[]
  door: Point
  merchant: boolean
}
/** Where in the day a villager is, beside the indexes of its tasks. */
export const AWAY = -2
export const ASLEEP = -1

/** Everyone is on the way home this long before the night. */
const WAY_HOME = 0.4
const EARLIEST_END = 17.4
const MERCHANT = 'qianzhanggui'
const WARES: Prop = 'bamboobasket'
/** The table on the threshing floor round which a festival gathers. */
export const GATHERING: Point = [30.5, 50.9]
const [CX, CY] = GATHERING
/** Whoever gathers further up the map does so at the tea stall. */
const TEA_STALL_ENDS = 40
/** The foot of the wall that runs up to the gathering from both sides. */
const WALL = 51.3

/** Today's festival, at any hour. */
export const festivalToday = (): Festival | null =>
  Object.values(DATA.v115.fest).find(({ season, day }) => season === G.S.season && day === G.S.day) ?? null

/** It is on from half an hour before the gathering until an hour after it. */
export function festivalNow(): Festival | null {
  const festival = festivalToday()
  const h = hourNow()
  return festival && h >= festival.from - 0.5 && h < festival.to + 1 ? festival : null
}

type Place = { at: Point; do?: Doing; face?: 'L' | 'R' }
const TEA_PARTY: Record<string, Place> = {
  liuqing: { at: [23.1, 29.4], do: 'a2' },
  xiaoman: { at: [29.4, 50.2], do: 'a2' },
  popo: { at: [21.8, 29.6] },
  shen: { at: [25.4, 29.9] },
  chenshen: { at: [20.9, 28.6] },
  zhoushen: { at: [26.3, 30.2] },
  tianshu: { at: [22.4, 30.6] },
  afu: { at: [24.6, 30.8] },
}
/** Where and how a villager takes part. */
function festivalPlace(id: string, { name, host }: Festival): Place {
  const ring = Object.keys(DATA.v115.routines).filter((one) => one !== MERCHANT)
  const round = (seat: string, x: number, y: number, w: number, h: number): Place => {
    const angle = (ring.indexOf(seat) / ring.length) * 2 * Math.PI
    const [px, py] = [x + w * Math.cos(angle), y + h * Math.sin(angle)]
    // a step back from the low wall, or it would hide all but a hat
    const hidden = Math.abs(px - CX) > 2 && py < WALL
    return { at: [px, hidden ? Math.min(py, WALL - 0.8) : py] }
  }
  if (name === '清明') return TEA_PARTY[id] ?? round(id, 28.5, 52, 2.6, 1.4)
  if (id === host)
    return { at: [CX + 0.2, CY - 0.9], face: 'R', ...(name === '冬至' && id === 'shen' && { do: 'a1' }) }
  const serves = name !== '秋分'
  if (id === 'liuqing' && serves) return { at: [CX - 1.4, CY - 0.3], do: 'a2' }
  // whoever would hide the host or the pot takes the place that is free instead
  const free: Record<string, string> = { chenshen: host, ...(serves && { xiaoman: 'liuqing' }) }
  return round(free[id] ?? id, CX, CY + 0.8, 3.2, 1.6)
}

type Variant = (typeof DATA.v115.variants)[number]
const holds = ({ rain, fair, terms, season }: Variant): boolean =>
  (!rain || G.S.weather === 'rain' || G.S.weather === 'snow') &&
  (!fair || G.market.isFairDay()) &&
  (!terms || terms.includes(G.term.idx())) &&
  (season === undefined || season === G.S.season)

function tasksOf(id: string): Task[] {
  let tasks: Task[] = DATA.v115.routines[id]!.tasks.map((task) => ({ ...task }))
  for (const variant of DATA.v115.variants) {
    if (variant.villager !== id || !holds(variant)) continue
    const { task, say } = variant
    if (task) tasks = [...tasks.filter(({ t }) => t !== task.t), { ...task }].sort((a, b) => a.t - b.t)
    if (say) tasks[0]!.say = say
  }
  if (id === 'zhoushen' && G.market.isFairDay() && G.S.shipped.length)
    for (const task of tasks)
      if (task.prop === WARES) task.say = '乡亲托我带卖的货，我都背着呢，卖了钱晚上结给你。'
  return tasks
}

/** The gathering takes the place of the work that falls into it; whoever left work behind takes it up again. */
function withFestival(id: string, tasks: PlannedTask[], end: number, festival: Festival): PlannedTask[] {
  // not all come and go at once
  const from = festival.from + (id.length % 4) * 0.25
  const to = festival.to - (id.length % 3) * 0.3
  const left = tasks.filter(({ start }) => start <= to).at(-1)
  const { at, do: doing = 'idle', face = at[0] < CX ? 'R' : 'L' } = festivalPlace(id, festival)
  const kept = tasks.filter(({ start }) => start < from || start > to)
  const fest = at[1] < TEA_STALL_ENDS ? '茶棚' : '晒谷场'
  kept.push({ t: 0, start: from, at, do: doing, fest, face })
  if (left && to < end) kept.push({ ...left, start: to })
  return kept.sort((a, b) => a.start - b.start)
}

function makePlan(id: string): DayPlan | null {
  const routine = DATA.v115.routines[id]
  if (!routine) return null
  const { rise, set } = G.time.sunTimes()
  const { open, close } = DATA.v110.merchant
  const merchant = id === MERCHANT
  const wake = merchant ? open / 60 : rise + routine.wake
  const end = merchant ? close / 60 : G.util.clamp(set + routine.end, EARLIEST_END, nightCut() - WAY_HOME)
  let tasks: PlannedTask[] = tasksOf(id).map((task) => ({ ...task, start: wake + task.t }))
  const festival = festivalToday()
  if (festival && !merchant) tasks = withFestival(id, tasks, end, festival)
  tasks = tasks.filter(({ start }) => start < end)
  return { wake, end, tasks, door: DATA.v115.homes[id]!.door, merchant }
}

const plans = new Map<string, DayPlan | null>()
let made: { day: number; weather: string } | undefined
export const forgetPlans = (): void => plans.clear()

/** A villager's day, asked for by everyone on every step: made once for the date and the weather. */
export function planOf(id: string): DayPlan | null {
  const day = G.hooks.dayKey()
  const { weather } = G.S
  if (made?.day !== day || made.weather !== weather) {
    plans.clear()
    made = { day, weather }
  }
  let plan = plans.get(id)
  if (plan === undefined) plans.set(id, (plan = makePlan(id)))
  return plan
}

/** Which task the clock gives: its index, their number when the villager heads home, or `ASLEEP` or `AWAY`. */
export function targetOf({ merchant, wake, end, tasks }: DayPlan): number {
  const h = hourNow()
  if (merchant && !G.market.merchantHere()) return AWAY
  if (h < wake) return ASLEEP
  if (h >= end) return tasks.length
  let k = 0
  while (k + 1 < tasks.length && tasks[k + 1]!.start <= h) k++
  return k
}
