import type { Act } from '../../data/acts'
import { G } from '../../game'
import { isDark } from './night'
import type { Folk, Person } from './people.types'

let list: readonly Person[] = []
let frame = -1
let map: unknown
let minutes = -1
/** Who is about on the loaded map, for whatever draws on every frame: the village is asked only once a frame. */
export function peopleAbout(): readonly Person[] {
  if (G.frameNo !== frame || G.world.map !== map || G.S.minutes !== minutes) {
    list = G.village.visible()
    frame = G.frameNo
    map = G.world.map
    minutes = G.S.minutes
  }
  return list
}

const villager = (id: string): Folk | undefined => G.village.people.find((p) => p.id === id)
/** The villager is within so many pixels of what the cat uses there. */
export function isAt(id: string, act: Act, within: number): boolean {
  const p = villager(id)
  return (
    !!p && G.world.ents.some((e) => e.act === act && Math.hypot(p.x * 32 - e.x, p.y * 32 - e.y) <= within)
  )
}
/** What a cat thinks that looks for the villager at work during a feast. */
export function feasting(id: string): string | undefined {
  const p = villager(id)
  const place = p && G.villageLife.life.task(p)?.fest
  return place && `没人应，${p.n.name}在${place}过节。`
}

/** How near a villager hears what the cat does, in pixels. */
const EARSHOT = 300
/** The villager, when out of doors and near enough to have heard the cat. */
export const heard = (id: string): Person | undefined =>
  isDark()
    ? undefined
    : G.village.people.find(
        (p) =>
          p.id === id && !p.inside && Math.hypot(p.x * 32 - G.player.x, p.y * 32 - G.player.y) <= EARSHOT,
      )
