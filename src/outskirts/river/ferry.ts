import { beforeLoad, refuse, things } from '../../core/declare'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { DOCKS, type Dock } from '../../data/outskirts/river'
import { G } from '../../game'
import type { Occupation } from '../../minigames/occupation'
import { hourNow } from '../outskirts'

/** Of `town`: the boat between the two landings. */
export interface Ferry {
  /** The cat is out on the river. */
  isSailing: () => boolean
  /** Asks at a landing whether to sail. */
  offer: (dock: string) => void
  /** Pays and goes on board; false when that can't be. */
  startTrip: (dock: string) => boolean
}

const FARE = 20
const HOURS = [6, 20] as const
/** Pixels a second, and the seconds it takes to get there and to stop. */
const SPEED = 56
const RAMP = 0.9
/** So many tiles from a landing one is still heard. */
const NEAR = 5
const WAKE = 0.4

interface Trip {
  from: Dock
  to: Dock
  /** Seconds sailed, and how many it takes. */
  t: number
  dur: number
  /** Null while the cat still climbs in. */
  sail: Occupation | null
}
let trip: Trip | null = null
export const aboard = (): boolean => !!trip?.sail

const land = (dock: Dock, dir: 'up' | 'left'): void =>
  G.player.place(dock.land[0] * 32, dock.land[1] * 32, dir)

/** Pixels sailed after u of T seconds: a soft start, an even way, a soft stop. */
export function sailed(u: number, T: number): number {
  if (u < RAMP) return (SPEED * u * u) / (2 * RAMP)
  if (u <= T - RAMP) return SPEED * (u - RAMP / 2)
  return SPEED * (T - RAMP - (T - u) ** 2 / (2 * RAMP))
}

function glide(elapsed: number): void {
  if (!trip || G.ui.blocking()) return
  const { from, to, dur } = trip
  const before = trip.t
  trip.t += elapsed
  const u = Math.min(trip.t, dur)
  const way = to.boat[1] < from.boat[1] ? -1 : 1
  const P = G.player
  P.y = from.boat[1] * 32 + way * sailed(u, dur)
  if (Math.floor(u / WAKE) !== Math.floor(before / WAKE))
    G.world.ripples.push({ x: P.x, y: P.y - way * 40, t: 0 })
  if (u >= dur) arrive()
}
function arrive(): void {
  const { to, sail } = trip!
  trip = null
  G.occupation.done(sail!)
  land(to, 'left')
  G.outskirts.st().seen.ferry = true
  G.save.write('ferry-arrival')
  G.ui.toast(`${to.name}到了，欢迎下船。`)
  G.ui.hud()
}
/** Broken off: the cat stands where it went on board. */
function turnBack(): void {
  const from = trip?.from
  trip = null
  if (from) land(from, 'left')
}

function castOff(): void {
  if (!trip) return
  const { from, to } = trip
  trip.sail = { end: turnBack, glide }
  G.player.place(from.boat[0] * 32, from.boat[1] * 32, to.boat[1] < from.boat[1] ? 'up' : 'down')
  G.player.state = 'ferry222'
  G.occupation.begin(trip.sail)
  G.audio.play('rope', 0.3)
}

const ferry: Ferry = {
  isSailing: aboard,
  offer: (id) => {
    const from = DOCKS.find((dock) => dock.id === id)
    const { player, ui } = G
    if (trip || !from || G.world.id !== 'jiaowai') return
    const [x, y] = from.land
    if (Math.hypot(player.x / 32 - x, player.y / 32 - y) > NEAR) return void refuse('靠近码头再上船。')
    if (hourNow() < HOURS[0] || hourNow() >= HOURS[1]) return void refuse('渡船每天 6:00—20:00 开船。')
    if (G.vehicles.mounted()) return void refuse('先下车，再乘渡船。')
    const to = DOCKS.find((dock) => dock !== from)!
    ui.choice(from.name, [
      [`乘船去${to.name} · ${FARE}文`, () => void G.town.startTrip(id)],
      ['先在码头逛逛'],
    ])
  },
  startTrip: (id) => {
    const from = DOCKS.find((dock) => dock.id === id)
    if (trip || G.world.id !== 'jiaowai') return false
    if (!from || G.S.copper < FARE) return refuse(`船费需要 ${FARE} 文。`)
    if (G.vehicles.mounted()) return false
    const to = DOCKS.find((dock) => dock !== from)!
    G.ui.closeAll()
    G.S.copper -= FARE
    G.audio.sfx('coin')
    land(from, 'up')
    G.save.write('ferry-departure')
    trip = { from, to, t: 0, dur: (Math.abs(to.boat[1] - from.boat[1]) * 32) / SPEED + RAMP, sail: null }
    G.player.startAction('board222', 0.65, null, 0.6, castOff)
    G.ui.hud()
    return true
  },
}

export const installers = [
  installer(
    'v222_town',
    (u) => {
      join('town', ferry)
      beforeLoad(u, '*', 'the ferry', turnBack)
      // whoever has a bite while climbing in has paid all the same
      u.extend('outskirts', 'tick', (prev) => (dt) => {
        prev(dt)
        if (trip && !trip.sail && G.player.state === 'move') castOff()
      })
      // who saves out there goes on at the landing
      u.extend('save', 'write', (prev) => (reason) => {
        if (!aboard()) return prev(reason)
        const { player } = G
        const { x, y } = player
        ;[player.x, player.y] = trip!.from.land.map((v) => v * 32) as [number, number]
        try {
          return prev(reason)
        } finally {
          Object.assign(player, { x, y })
        }
      })
      things(
        u,
        Object.fromEntries(
          DOCKS.map(({ id, name }) => [
            `jw_dock222:${id}`,
            {
              label: `${name} · 渡船`,
              leads: `乘船去${DOCKS.find((dock) => dock.id !== id)!.name}`,
              use: () => G.town.offer(id),
            },
          ]),
        ),
      )
    },
    1,
  ),
]
