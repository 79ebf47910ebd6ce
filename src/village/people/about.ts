import { G } from '../../game'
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
