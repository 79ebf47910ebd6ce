import { installer } from '../../core/units'
import { DATA, MANIFEST } from '../../data'
import type { TownThing } from '../../data/maps/jiaowai'
import { G } from '../../game'
import { thingsWhere } from '../../world/things'
import type { Entity } from '../../world/world.types'
import { hourNow } from '../outskirts'

declare module '../../world/world.types' {
  interface Entity extends TownThing {}
}

const waving = thingsWhere((e) => !!e.fl)
const fronts = thingsWhere((e) => !!e.front || e.jt === 'B04' || e.jt === 'B36')
/** Frames a second: cloth with two pictures swings, with four it waves. */
const SWING = 1.6
const WAVE = 3.4
/** Far below everything on the map, so that it is drawn over all of it. */
const SKY = 90_000

function wave(): void {
  for (const e of waving()) {
    const { frames = 1 } = e.s
    e.frame = Math.floor(G.world.time * (frames === 2 ? SWING : WAVE) + 2 * (e.ph ?? 0)) % frames
  }
}

/** Boards are up at night, and outside a shop's own hours. */
function shut(e: Entity): boolean {
  const hours = DATA.v190.shops[e.front!]?.hours
  return G.outskirts.night() || (!!hours && (hourNow() < hours[0] || hourNow() >= hours[1]))
}
function lookOf(e: Entity): string {
  if (e.jt === 'B04') return G.outskirts.night() ? 'jw_B04' : 'jw_B04_open'
  if (e.jt === 'B36') return G.outskirts.st().chen?.door ? 'jw_B36_open' : 'jw_B36'
  const closed = `jw_${e.jt}_closed`
  return shut(e) && MANIFEST.objects[closed] ? closed : `jw_${e.jt}`
}
/** Gives every front the picture of this hour. */
function refresh(): void {
  for (const e of fronts()) {
    const t = lookOf(e)
    if (e.t === t) continue
    e.t = t
    e.s = MANIFEST.objects[t]!
    G.calendar.dress(e, G.world)
  }
}

export const installers = [
  installer(
    'v190_jw',
    (u) => {
      let next = 0
      u.extend('outskirts', 'onLoad', (prev) => (world) => {
        prev(world)
        for (const e of world.ents) if (e.sky) e.y += SKY
        refresh()
      })
      u.extend('outskirts', 'tick', (prev) => (dt) => {
        prev(dt)
        wave()
        const { time } = G.world
        if (time < next) return
        next = time + 1
        refresh()
      })
    },
    4,
  ),
]
