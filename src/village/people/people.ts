/*
 * Keeps the people of the village and answers who can be seen, drawn or talked to. Loading fills
 * the list of villagers and scatters the passers-by; each update then moves animals and passers-by
 * and runs the clocks of the stall keepers. Drawing the tags, finding a person at a point and
 * offering a talk all build on that list, and `visible` decides by hour and fair who of the three
 * groups is about.
 */
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import { placeFinds } from '../quests/finds'
import { gatherAnimals, moveAnimals } from './animals'
import { isDark } from './night'
import { bringPassersBy, cellOf, movePassersBy, passersBy } from './passers-by'
import { drawPerson, drawPersonShadow, drawTag, drawTwinkles } from './people.draw'
import type { Folk, People, Person } from './people.types'
import { route } from './roads'

const TILE = 32
/** How near a person must be to be talked to, measured to the middle of the body. */
const REACH = 26
const CHEST = 14
const OVERHEAD = 66
/** The foot of 阿福's shop, in tiles. */
const COUNTER = 20.35
/** Stall keepers come with the morning, not before. */
const MORNING = 300

export const inVillage = (): boolean => G.world.id === 'yunxi'

const villager = (id: string): Folk => ({
  id,
  n: DATA.village.npcs[id]!,
  x: DATA.v115.homes[id]?.door[0] ?? 0,
  y: DATA.v115.homes[id]?.door[1] ?? 0,
  path: [],
  t: G.util.rnd(0, 4),
  frame: 0,
  moving: false,
  dirX: 1,
  // A getter, because the answer changes as he walks: north of the counter line he is sorted 14
  // pixels further down, elsewhere not at all.
  get sortBias() {
    // behind his counter, but drawn before it
    return id === 'afu' && this.y < COUNTER ? 14 : 0
  },
})
/**
 * The spread reads `sortBias` once, so a keeper carries a plain number rather than the getter.
 * Name and place from the row replace those of the villager.
 */
const vendors = (): Folk[] =>
  DATA.v110.village.fairVendors.map(([id, x, y, name]) => ({
    ...villager(id),
    n: { name, fairVendor: true },
    fairVendor: true,
    x,
    y,
  }))

/** With the tag over the head. */
function inView({ x, y }: Person): boolean {
  // The foot may lie up to three tiles below the view: with the foot 60 pixels under the edge, a
  // tag 64 pixels higher still shows.
  const { camera, view } = G
  const [dx, dy] = [x * TILE - camera.x, y * TILE - camera.y]
  return dx > -TILE && dx < view.w + TILE && dy > 0 && dy < view.h + 3 * TILE
}

const people = (): People => {
  // Made when `visible` first finds the fair open, then kept, so that clocks and frames run on
  // between calls.
  let fairPeople: Folk[] | undefined
  return {
    people: [],
    talkWith: null,
    talking: (p) => G.village.talkWith === p.id && G.ui.blocking(),

    onLoad: (world) => {
      // Emptied for any map, so that villagers of the last load don't linger elsewhere.
      G.village.people = []
      gatherAnimals(world)
      if (world.id !== 'yunxi') return
      G.village.people = Object.keys(DATA.village.npcs).map(villager)
      bringPassersBy()
      placeFinds()
    },
    update: (dt) => {
      moveAnimals(dt)
      if (!inVillage()) return
      movePassersBy(dt)
      for (const p of fairPeople ?? []) {
        p.t += dt
        p.frame = cellOf(p)
      }
    },
    visible: () => {
      if (!inVillage() || isDark()) return []
      const list: Person[] = G.village.people.filter((p) => !p.inside)
      // Until 5:00 only villagers are about, neither keepers nor passers-by.
      if (G.S.minutes < MORNING) return list
      const keepers = G.market.fairOpen() ? (fairPeople ??= vendors()) : []
      // three of the passers-by keep the stalls then: nobody is about twice
      return [...list, ...keepers, ...passersBy().filter(({ id }) => !keepers.some((p) => p.id === id))]
    },
    route,

    draw: drawPerson,
    drawShadow: (ctx, p) => {
      if (!p.inside) drawPersonShadow(ctx, p)
    },
    drawWorld: (ctx) => {
      if (!inVillage()) return
      drawTwinkles(ctx)
      if (isDark()) return
      for (const p of G.village.people) if (!p.inside && inView(p) && G.village.hasNews(p.id)) drawTag(ctx, p)
    },

    at: (px, py) => {
      let nearest: Person | null = null
      let least = REACH
      for (const p of G.village.visible()) {
        if (p.inside) continue
        const away = Math.hypot(p.x * TILE - px, p.y * TILE - CHEST - py)
        // The bar drops with each find, so the nearest wins; on a tie the earlier in the list
        // stays.
        if (away < least) [nearest, least] = [p, away]
      }
      // whoever works beside a commission's find doesn't keep the cat from it
      const find = nearest && G.world.actAt(px, py)
      return find?.vq && Math.hypot(find.x - px, find.y - py) < least ? null : nearest
    },
    probe: (px, py) => {
      const p = G.village.at(px, py)
      return p && { label: `和${p.n?.name ?? ''}说话`, x: p.x * TILE, y: p.y * TILE - OVERHEAD }
    },
  }
}

export const installers = [installer('village', () => void join('village', people()))]
