import { treeDay } from '../../calendar/days'
import { loadStep, things } from '../../core/declare'
import { isMap } from '../../core/is-map'
import { installer } from '../../core/units'
import { findFree, obstacle, tilesOf } from '../../build/plan/ground'
import { putSite } from '../../build/sites'
import { DATA } from '../../data'
import { BONY, type Needs, type R, type Tab, type TAB } from '../../data/minigames/cooking'
import { wear } from '../../farm/yard-trees/orchard'
import { G } from '../../game'
import type { Entity, World } from '../../world/world.types'

declare module '../../core/saves/state' {
  interface V180State {
    /** Dishes finished on the day of the number. */
    cook?: { day: number; n: number }
  }
}
declare module '../../core/core.types' {
  interface Creation {
    cook: Cooking
  }
}
/** The yard's stove. */
export interface Cooking {
  R: typeof R
  TAB: typeof TAB
  /** Shows the recipes, on one of their leaves. */
  open: (tab: Tab) => void
}

const MAXDAY = 5
const SITE = 'stove226'

/** Today's count. */
export function today(): { day: number; n: number } {
  const S = (G.S.v180 ??= {})
  const old = isMap(S.cook) ? S.cook : null
  if (old?.day === treeDay() && Number.isFinite(old.n)) return old
  return (S.cook = { day: treeDay(), n: 0 })
}
export const mealsLeft = (): number => Math.max(0, MAXDAY - today().n)

const isFish = (id: string): boolean => DATA.items[id]?.type === 'fish'
/** The fish that would go into the pot, one by one: the first of the bag, whatever they are worth. */
export function nextFish(n: number): string[] {
  const found: string[] = []
  for (const slot of G.S.inv)
    if (slot && isFish(slot.id)) for (let i = 0; i < slot.n && found.length < n; i++) found.push(slot.id)
  return found
}
export const held = (need: string, n: number): boolean =>
  need === 'fish' ? nextFish(n).length >= n : G.inv.count(need) >= n
export const covered = (needs: Needs): boolean =>
  Object.entries({ ...needs, wood: 1 }).every(([id, n]) => held(id, n))
/** The needs as single things, in the order in which they go in. */
export const units = (needs: Needs): string[] =>
  Object.entries(needs).flatMap(([id, n]) => (id === 'fish' ? nextFish(n) : Array<string>(n).fill(id)))

/** Takes what the dish needs and hands it over; null, with everything left alone, when something is missing. */
export function finish(dish: string, needs: Needs, stars: number): { n: number; aside: number } | null {
  if (!covered(needs)) return null
  for (const id of [...units(needs), 'wood']) G.inv.takeId(id, 1)
  const n = stars === 2 ? 2 : 1
  today().n++
  const aside = G.inv.hold182(dish, n, true)
  if (BONY.includes(dish)) G.inv.hold182('fish_bone', 1, true)
  G.save.write('cook-finished')
  G.audio.sfx('success')
  G.ui.hotbar()
  G.ui.hud()
  return { n, aside }
}

let stove: Entity | null = null
let burning = false
function look(): void {
  if (!stove) return
  const state = burning ? `f${Math.floor(G.world.time / 0.14) % 4}` : mealsLeft() ? 'cold' : 'used'
  wear(stove, `v18_stove_${state}`)
}
export function burn(on: boolean): void {
  burning = on
  look()
}

/** What the cat has laid out stays: the stove gives way to it, but not to a weed of last night. */
function makeRoom(): void {
  if (G.S.farm.sitePositions?.[SITE]) return
  const { x, y } = DATA.sites[SITE]!
  const [tx, ty] = [Math.floor((x - 1) / 32), Math.floor((y - 1) / 32)]
  if (tilesOf(tx, ty, SITE).every(([a, b]) => G.world.entAtTile(a, b) || !obstacle(a, b, SITE))) return
  const [fx, fy] = findFree(tx, ty, SITE)
  putSite(SITE, { x: 32 * fx + 16, y: 32 * (fy + 1) })
}
function place(world: World): void {
  makeRoom()
  const { x, y } = DATA.sites[SITE]!
  stove = world.addObj('v18_stove_cold', x, y, { act: 'v18', box: [-30, -16, 30, 2] })
  if (!stove) return
  stove.v18 = { kind: 'stove', label: '灶台' }
  look()
  world.rebuild()
}

export const installers = [
  installer('v180_cook', (u) => {
    things(u, { v18: { use: (e) => (e.v18?.kind === 'stove' ? G.creation.cook.open('fish') : false) } })
    u.extend('hooks', 'update', (prev) => (dt) => {
      prev(dt)
      if (burning) look()
    })
    loadStep(u, '*', 'no stove', () => {
      stove = null
      burning = false
    })
  }),
  // after everything else that stands in the yard, to see where there is room
  installer('v226_catalog', (u) => loadStep(u, 'farm', 'stove', place), 5),
]
