import { DATA, MANIFEST } from '../../../data'
import type { SceneState, Task } from '../../../data/village/people/routines'
import { snowDepth } from '../../../effects/winter/snow'
import { G } from '../../../game'
import { thingsChanged } from '../../../world/things'
import type { Entity, World } from '../../../world/world.types'
import { hourNow } from '../night'
import { festivalNow, GATHERING, planOf } from './plans'
import { workRow } from './villager.draw'

declare module '../../../world/world.types' {
  interface Entity {
    /** Hidden for good: something else stands in its place. */
    replaced?: boolean
  }
}

const DEFAULTS: SceneState = {
  teastove: 'off',
  teacups: 'empty',
  jars: 'full',
  herbbed: 'empty',
  cloth: 'zero',
  shelf: 'full',
  anvil: 'empty',
  flour: null,
  planks: 'rough',
  baskets: 'empty',
  desk: 'closed',
  judge: null,
  millTea: false,
  millice: false,
}
/** What a villager did stays to be seen this long after the day's end, in hours. */
const AFTERWARDS = 0.5
const FROZEN_FROM = 20
const FPS = 6
/** So little snow is swept away. */
const THIN = 0.15

/** What the village's things look like at this hour, by today's plans. */
function sceneNow(): SceneState {
  const h = hourNow()
  const done = Object.keys(DATA.v115.routines).flatMap((id) => {
    const plan = planOf(id)
    return plan && h < plan.end + AFTERWARDS ? plan.tasks.filter(({ set, start }) => set && start <= h) : []
  })
  done.sort((a, b) => a.start - b.start)
  const state: SceneState = Object.assign({}, DEFAULTS, ...done.map(({ set }) => set))
  if (G.S.weather === 'rain' || G.S.weather === 'snow')
    Object.assign(state, { cloth: 'zero', herbbed: 'empty' })
  if (h >= 21 || h < 5) Object.assign(state, { teastove: 'off', teacups: 'empty' })
  if (G.risks.afuShort()) state.shelf = 'missing'
  if (!G.market.merchantDay()) state.judge = null
  state.millice = G.term.idx() >= FROZEN_FROM
  if (state.millice) state.flour = null
  return state
}

const [CX, CY] = GATHERING
const HEAPS = 53.4
/** What a festival sets up on the threshing floor, by its name. */
const FESTIVE: readonly (readonly [festival: string, sprite: string, x: number, y: number, up?: number])[] = [
  ['夏至', 'folk_noodle_table', CX, CY],
  ['冬至', 'folk_tangyuan_table', CX - 0.2, CY],
  ['冬至', 'folk_tangyuan_steam', CX - 0.3, CY - 0.75],
  ['秋分', 'folk_grain_judge', CX, CY],
  ['秋分', 'folk_grainheap_small', 26, HEAPS],
  ['秋分', 'folk_grainheap_medium', 29, HEAPS],
  ['秋分', 'folk_grainheap_large', 32, HEAPS],
  // the long table fills the ring of guests: whoever stands there, stands at it
  ['夏至', 'folk_long_table', CX, CY + 1.45],
  ['冬至', 'folk_long_table', CX, CY + 1.45],
  ['清明', 'folk_long_table', 28.5, 52.3],
  ...['清明', '夏至', '秋分', '冬至'].map((day) => [day, 'folk_garland', CX, CY - 1.5] as const),
  ['清明', 'folk_garland', 22.6, 28.3],
  // its foot lies far south, so that it flies before everything
  ['清明', 'folk_qingming_kite', 30.4, 57.5, 307.2],
]

let state = DEFAULTS
let things: { key: string; e: Entity }[] = []
let festive: { festival: string; e: Entity }[] = []
/** Grain dries on them; those among the guests make room at a feast. */
let mats: Entity[] = []
const amongGuests = ({ y }: Entity): boolean => Math.abs(y / 32 - HEAPS) < 1
export const millTea = (): boolean => state.millTea
export const clothHangs = (): boolean => state.cloth !== 'zero'

const put = (sprite: string, x: number, y: number): Entity | null =>
  MANIFEST.objects[sprite] ? G.world.addObj(sprite, x * 32, y * 32, { nb: true }) : null

/** Puts the scene's things in the place of the map's own, once a load. */
export function setScene(world: World): void {
  things = []
  festive = []
  for (const [key, { at, sprite, hides = [] }] of Object.entries(DATA.v115.scene)) {
    const placed = at.map(([x, y]) => put(sprite, x, y)).filter((e) => e !== null)
    if (!placed.length) continue
    things.push(...placed.map((e) => ({ key, e })))
    for (const [type, x, y] of hides)
      for (const e of world.ents)
        if (e.t === type && (x === undefined || Math.hypot(e.x - x * 32, e.y - y! * 32) <= 6))
          e.hidden = e.replaced = true
  }
  for (const [festival, sprite, x, y, up = 0] of FESTIVE) {
    const e = put(sprite, x, y)
    if (!e) continue
    e.sy -= up
    e.fps = FPS
    e.anim = !!e.s.frames
    festive.push({ festival, e })
  }
  mats = world.ents.filter(({ t }) => t === 'v_grainmat')
  usedBy = new Map(
    Object.entries(DATA.v115.routines).flatMap(([id, { tasks }]) =>
      tasks.flatMap(({ hide }) => (hide ? [[hide, id] as const] : [])),
    ),
  )
  furniture = world.ents.filter((e) => !e.replaced && usedBy.has(e.t as Hide))
  showScene()
}

/** By kind of furniture, the villager whose picture of the work already shows it. */
type Hide = NonNullable<Task['hide']>
let usedBy = new Map<Hide, string>()
let furniture: Entity[] = []
function inUse(kind: Hide): boolean {
  const p = G.village.people.find(({ id }) => id === usedBy.get(kind))
  const task = p && G.villageLife.life.task(p)
  return task?.hide === kind && workRow(p!, task) >= 0
}

let changed = false
function show(e: Entity, shown: boolean): void {
  if (!e.hidden === shown) return
  e.hidden = !shown
  changed = true
}
/** Compared by name: in winter a thing wears a record of its own. */
function restyle(e: Entity, sprite: string): void {
  const s = MANIFEST.objects[sprite]
  if (e.t === sprite || !s) return
  Object.assign(e, { t: sprite, s, sx: e.x - s.foot[0], sy: e.y - s.foot[1] })
  G.calendar.dress(e, G.world)
  changed = true
}

/** Brings everything up to the hour. */
export function showScene(): void {
  state = sceneNow()
  changed = false
  for (const { key, e } of things) {
    const { of, stem, only } = DATA.v115.scene[key]!
    const value = state[of]
    const busy = (key === 'teacups' && inUse('v_table')) || (key === 'anvil' && inUse('s_anvil'))
    if (stem && value !== null)
      restyle(e, `state_${stem}_${key === 'cloth' && value === 'three' ? 'wind' : value}`)
    show(e, value !== null && (only === undefined || value === only) && !busy)
    e.anim = !!e.s.frames
    e.fps = FPS
  }
  const festival = festivalNow()?.name
  for (const { festival: own, e } of festive) show(e, own === festival)
  const snow = G.S.weather === 'snow' || snowDepth() > THIN
  for (const e of mats) {
    const lies = !snow && !(festival && amongGuests(e))
    // what is rolled up can't be turned over either
    if (!lies) delete e.act
    else if (e.vx) e.act = 'vx'
    show(e, lies)
  }
  for (const e of furniture) show(e, !inUse(e.t as Hide))
  if (changed) thingsChanged()
}
