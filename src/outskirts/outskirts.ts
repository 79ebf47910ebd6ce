/*
 * Sets up the market town's shared object, to which other units add their parts, and ties it to
 * loading and play. On loading it empties people, runs onLoad and then rebuilds the world. In play
 * it runs tick after the world's own update, and only in this town.
 */
import { loadStep } from '../core/declare'
import { guard } from '../core/guard'
import { join } from '../core/join'
import { installer } from '../core/units'
import { DATA } from '../data'
import { G } from '../game'
import type { Outskirts } from './outskirts.types'

const TOWN = 'jiaowai'
const NIGHT = 19.5
const DAWN = 5.5
/** Goes on past 24 while the cat stays up. */
export const hourNow = (): number => G.S.minutes / 60

const module: Partial<Outskirts> = {
  id: TOWN,
  st: () => G.S.v190.jw,
  dayKey: () => G.hooks.dayKey(),
  fairDay: () => !!DATA.v190.fair.days.includes(G.S.day),
  isFair: () => {
    const { fair } = DATA.v190
    return G.outskirts.fairDay() && hourNow() >= fair.from && hourNow() < fair.to
  },
  // For a player still up at 1 in the morning hourNow gives 25, which the first test catches.
  night: () => hourNow() >= NIGHT || hourNow() < DAWN,
  say: (name, text) => G.ui.say(name, text),
  hooks: {} as Outskirts['hooks'], // each feature puts in its own
  people: [],
  // Empty, so that the first unit to extend it has something to call as prev.
  onLoad: () => {},
  tick: () => {},
}

export const installers = [
  installer('v190_jw', (u) => {
    join('outskirts', module)
    loadStep(u, TOWN, 'the town', (world) => {
      // Comes before onLoad, or people added while the town loads would pile up with each visit.
      G.outskirts.people = []
      G.outskirts.onLoad(world)
      world.rebuild()
    })
    u.extend('world', 'update', (prev) => (dt) => {
      prev(dt)
      if (G.run.playing && G.world.id === TOWN) guard('the town', () => G.outskirts.tick(dt))
    })
  }),
]
