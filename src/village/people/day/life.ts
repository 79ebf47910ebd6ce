import { join } from '../../../core/join'
import { random } from '../../../core/random'
import { standing, things } from '../../../core/declare'
import { installer } from '../../../core/units'
import { DATA } from '../../../data'
import type { Festival, Point } from '../../../data/types'
import type { Entity, Standing } from '../../../world/world.types'
import { G } from '../../../game'
import { hourNow, inDusk, nightCut } from '../night'
import { aroundThings, placeNear } from '../detours'
import { cellOf, stepAlong } from '../passers-by'
import type { Folk, Person } from '../people.types'
import { inVillage } from '../people'
import { millTea, setScene, showScene } from './scene'
import { drawProp, drawVillager } from './villager.draw'
import {
  ASLEEP,
  AWAY,
  type DayPlan,
  festivalNow,
  festivalToday,
  forgetPlans,
  planOf,
  type PlannedTask,
  targetOf,
} from './plans'

declare module '../people.types' {
  interface Folk {
    /** Index of the task it is on, in its plan. */
    ti?: number
    /** At the place of its task. */
    arr?: boolean
    /** Has something else to do than the day's work: whoever says so moves the person. */
    busy?: boolean
    /** Seconds to the next stroll. */
    ww?: number
  }
}
/** Of `villageLife`: the villagers' day. */
export interface VillageLife {
  life: {
    /** From this hour on nobody is out. */
    nightCut: () => number
    plan: (villager: string) => DayPlan | null
    fest: () => Festival | null
    /** Today's festival, from half an hour before it to an hour after. */
    festOn: () => Festival | null
    task: (villager: Person) => PlannedTask | null
    /** Sends a villager along the roads to a place. */
    go: (villager: Folk, x: number, y: number) => void
    /** Puts everyone where the clock says. */
    place: () => void
    /** A villager stands somewhere all of a sudden, and goes back to the day's work from there. */
    fetch: (villager: Folk, to: Point) => void
  }
}

/** Tiles a second at the clock's usual pace. */
const PACE = 1.45
const CHILD_PACE = 2.1
const LANES = 5
const LANE = 0.18
const STROLL = 9
/** Seconds between two looks at what the work has changed. */
const SCENE_EVERY = 0.5

/** 柳青's tea at the mill. */
const TEA = { x: 63 * 32, y: 50.35 * 32 }
const TEAPOT: readonly Standing[] = [{ ...TEA, draw: (ctx) => drawProp(ctx, 'teapot', TEA.x, TEA.y - 4) }]
const TEA_GONE = 19

/** Villagers on one road walk side by side. */
function laneOf(id: string): number {
  return ((Object.keys(DATA.v115.routines).indexOf(id) % LANES) - 2) * LANE
}
const taskOf = (p: Person): PlannedTask | null => {
  const { ti, busy } = p as Folk
  return busy || ti === undefined || ti < 0 ? null : (planOf(p.id)?.tasks[ti] ?? null)
}

function go(p: Folk, x: number, y: number): void {
  const lane = laneOf(p.id)
  const way = G.village.route(p.x, p.y, x, y)
  const beside = way.map(
    ([wx, wy], i): Point => (i < way.length - 1 ? [wx + lane, wy + 0.6 * lane] : [wx, wy]),
  )
  p.path = aroundThings([p.x, p.y], beside)
  p.arr = false
}
function stand(p: Folk, [x, y]: Point, inside: boolean): void {
  p.x = x
  p.y = y
  p.inside = inside
}

function place(): void {
  for (const p of G.village.people) {
    const plan = planOf(p.id)
    if (!plan) continue
    p.ti = targetOf(plan)
    p.path = []
    p.moving = false
    const task = plan.tasks[p.ti]
    stand(p, task?.at ?? plan.door, !task)
    p.arr = !!task
  }
}

function fetch(p: Folk, to: Point): void {
  const plan = planOf(p.id)
  if (!plan) return
  p.ti = targetOf(plan)
  stand(p, to, false)
  go(p, ...(plan.tasks[p.ti]?.at ?? plan.door))
}

/** The clock gives another task; false when the villager isn't out. */
function turnTo(p: Folk, plan: DayPlan, k: number): boolean {
  const before = p.ti ?? ASLEEP
  p.ti = k
  if (k === AWAY) {
    p.inside = true
    p.path = []
    return false
  }
  if (k === ASLEEP) {
    if (before < 0) stand(p, plan.door, true)
    return false
  }
  const task = plan.tasks[k]
  if (p.inside && task) stand(p, plan.door, false)
  go(p, ...(task?.at ?? plan.door))
  return true
}

function stroll(p: Folk, [x, y]: Point, dt: number): void {
  p.ww = (p.ww ?? 0) - dt
  if (p.ww > 0) return
  p.ww = 4 + 5 * random()
  const near = Object.values(DATA.village.roads.nodes).filter(
    ([nx, ny]) => Math.hypot(nx - x, ny - y) <= STROLL,
  )
  go(p, ...placeNear(near.length ? G.util.pick(near) : [x, y], 0.5, 0.3))
}

function live(p: Folk, dt: number): void {
  p.t += dt
  const plan = planOf(p.id)
  if (!plan || p.busy) return
  if (G.village.talking(p)) {
    p.moving = false
    p.dirX = G.player.x < p.x * 32 ? -1 : 1
    return
  }
  const k = targetOf(plan)
  if (k !== p.ti && !turnTo(p, plan, k)) return
  p.moving = false
  if (p.inside) return
  if (p.path.length) {
    p.moving = true
    if (stepAlong(p, (p.n.child ? CHILD_PACE : PACE) * dt * G.time.rate)) {
      p.arr = true
      if (p.ti === plan.tasks.length) p.inside = true
    }
    return
  }
  const task = plan.tasks[k]
  if (task?.do === 'wander' && p.arr) stroll(p, task.at, dt)
  if (task?.face) p.dirX = task.face === 'L' ? -1 : 1
}

/** What a cat hears and sees at a house's door. */
function knock(e: Entity): void {
  const { homes, houseNames } = DATA.v115
  const house = houseNames[e.id ?? ''] ?? '这户人家'
  const home = G.village.people.filter(({ id }) => homes[id]?.house === e.id)
  const inside = home.filter((p) => p.inside)
  const names = (list: readonly Folk[]): string => list.map(({ n }) => n.name).join('、')
  const h = hourNow() % 24
  const thought =
    inside.length && (h >= 17 || h < 7)
      ? `${house}的窗子亮着，${names(inside)}在屋里。`
      : home.length && !inside.length
        ? `${house}的门虚掩着，${names(home)}${home.some((p) => taskOf(p)?.fest) ? '过节' : '出门干活'}去了。`
        : h >= 20 || h < 5
          ? `${house}的门关上了，屋里透出灯光。`
          : `${house}的门虚掩着。`
  G.ui.say('cat', '喵。', `【${thought}】`)
}

export const installers = [
  installer(
    'v115',
    (u) => {
      let toScene = 0
      join('villageLife', {
        life: {
          nightCut,
          plan: planOf,
          fest: festivalToday,
          festOn: festivalNow,
          task: taskOf,
          go,
          place,
          fetch,
        },
      })
      // after the shop, the smithy and all else stand, and before the ground is baked
      u.extend('errands', 'loadVillage', (prev) => (world) => {
        prev(world)
        forgetPlans()
        place()
        setScene(world)
        toScene = SCENE_EVERY
      })
      u.extend('village', 'update', (prev) => (dt) => {
        prev(dt)
        if (!inVillage()) return
        for (const p of G.village.people) {
          live(p, dt)
          p.frame = cellOf(p)
        }
        toScene -= dt
        if (toScene > 0) return
        toScene = SCENE_EVERY
        showScene()
      })
      standing(u, 'tea', () => (inVillage() && millTea() && hourNow() < TEA_GONE ? TEAPOT : []))
      u.extend('village', 'draw', (prev) => (ctx, p) => {
        const before = ctx.globalAlpha
        ctx.globalAlpha = before * inDusk()
        if (!drawVillager(ctx, p, taskOf(p))) prev(ctx, p)
        ctx.globalAlpha = before
      })
      things(u, { vdoor: { label: '敲门', use: knock } })
    },
    3,
  ),
]
