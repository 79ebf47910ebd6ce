import { G } from '../../game'
import { isDark } from './night'
import type { Person } from './people.types'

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
