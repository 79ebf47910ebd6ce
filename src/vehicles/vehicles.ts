import { BACK, FACING, ringSpot } from '../cat/steps/walk'
import { beforeLoad, loadStep, standing } from '../core/declare'
import { join } from '../core/join'
import { installer } from '../core/units'
import type { Dir, Point } from '../data/types'
import { ORDER, VEHICLES, type VehicleKey, WAITS } from '../data/vehicles/vehicles'
import type { Sector } from '../data/vehicles/views'
import { G } from '../game'
import type { Standing } from '../world/world.types'
import { onJourney } from '../world/travel'
import { drawParked, shadowParked } from './vehicles.draw'
import { linked, type Parked, settle, type VehicleRecord } from './vehicles.state'

/** How the vehicle in use moves right now. */
export interface Ride {
  /** In degrees: 0 sideways, 90 to the viewer, −90 away. */
  ang: number
  /** It faces west. */
  flip: boolean
  /** Seconds since the cat got on. */
  t: number
  /** How far the wheels have come, in pixels. */
  dist: number
  moving: boolean
  /** Seconds that the cat still needs to hop in. */
  hop: number
}
/** What the cat rides or pushes. */
export interface Vehicles {
  T: typeof VEHICLES
  ORDER: readonly VehicleKey[]
  H: Ride
  has: (key: VehicleKey) => boolean
  mounted: () => VehicleKey | null
  riding: () => 'trike' | 'mech' | null
  pushing: () => 'cart' | null
  /** So far before the cat's paws stands the cart that it pushes towards the viewer. */
  ahead: () => number
  /** Gets on or takes the handle; without a key, of the nearest one. */
  mount: (key?: VehicleKey) => void
  dismount: () => void
  nearParked: () => VehicleKey | null
  /** Shows the parked ones as the record has them. */
  sync: () => void
  state: () => VehicleRecord
  /** Those that wait on this map, for whoever looks for them. */
  waiting: () => readonly Waiting[]
}
interface Waiting extends Standing {
  x: number
  name: string
}

const REACH = 76
const FARTHEST = 640
export const HOP = 0.36
/** Beside a vehicle, the first free place is taken. */
const ASIDE: Record<'across' | 'along', readonly Point[]> = {
  across: [
    [0, 30],
    [0, -30],
    [-34, 0],
    [34, 0],
  ],
  along: [
    [36, 0],
    [-36, 0],
    [0, 30],
    [0, -30],
  ],
}
const sideways = (dir: Dir): boolean => dir === 'left' || dir === 'right'

export const free = (x: number, y: number): boolean => !G.world.rectBlocked(G.player.collider(x, y))

export const sectorOf = (ang: number): Sector =>
  Math.abs(ang) <= 25 ? 'E' : Math.abs(ang) >= 65 ? (ang > 0 ? 'S' : 'N') : ang > 0 ? 'SE' : 'NE'

/** Turns the vehicle the way the cat looks. */
export function face(dir: Dir): void {
  const { H } = G.vehicles
  H.ang = dir === 'down' ? 90 : dir === 'up' ? -90 : 0
  if (sideways(dir)) H.flip = dir === 'left'
}

/** Leaves the vehicle in use where the cat stands. */
function park(): VehicleKey | null {
  const V = G.vehicles
  const key = V.mounted()
  if (!key) return null
  const veh = V.state()
  const { x, y, dir } = G.player
  const at: Parked = { map: G.world.id!, x: Math.round(x), y: Math.round(y), dir }
  if (VEHICLES[key].kind === 'ride') {
    const { ang, flip } = V.H
    const sec = sectorOf(ang)
    Object.assign(at, { sec, flip, dir: sec === 'S' ? 'down' : sec === 'N' ? 'up' : flip ? 'left' : 'right' })
  }
  veh.park[key] = at
  veh.on = null
  veh.dist = V.H.dist
  V.sync()
  return key
}

function mount(asked?: VehicleKey): void {
  const V = G.vehicles
  const P = G.player
  const key = asked ?? V.nearParked()
  if (!key || V.mounted() || G.occupation.now || !['move', 'life'].includes(P.state)) return
  const { n, kind, maps } = VEHICLES[key]
  if (!maps.includes(G.world.id!)) return G.ui.toast(`这儿用不了${n}。`, 1.6)
  const veh = V.state()
  const at = veh.park[key]
  if (at?.map !== G.world.id) return
  if (Math.hypot(at.x - P.x, at.y - P.y) > REACH) return G.ui.toast('车停在那边，走近些。', 1.6)
  const ride = kind === 'ride'
  const spot = ride && free(at.x, at.y) ? at : P
  P.place(spot.x, spot.y, at.dir ?? P.dir)
  delete veh.park[key]
  veh.on = key
  Object.assign(V.H, { t: 0, dist: veh.dist ?? 0, moving: false, hop: ride ? HOP : 0 })
  face(P.dir)
  if (ride) V.H.flip = P.dir === 'left' || !!at.flip
  V.sync()
  G.audio.sfx('bag')
  G.ui.toast(ride ? `上了${n}。` : '推起了手推车。', 1.2)
}

function dismount(): void {
  const key = park()
  if (!key) return
  const P = G.player
  const ride = VEHICLES[key].kind === 'ride'
  const { dir } = G.vehicles.state().park[key]!
  // never on the other side of a wall or a fence
  const open = ([x, y]: Point): boolean =>
    [0.25, 0.5, 0.75, 1].every((part) => free(P.x + x * part, P.y + y * part))
  const aside = ride && ASIDE[sideways(dir) ? 'across' : 'along'].find(open)
  if (aside) {
    P.x += aside[0]
    P.y += aside[1]
  }
  P.vx = P.vy = 0
  G.audio.sfx('bag')
  G.ui.toast(ride ? '下了车，车停在这里。' : '松开了手推车。', 1.4)
}

function nearParked(): VehicleKey | null {
  const { own, on, park } = G.vehicles.state()
  let best: VehicleKey | null = null
  let least = REACH
  for (const key of ORDER) {
    const at = park[key]
    if (!own[key] || key === on || at?.map !== G.world.id) continue
    const far = Math.hypot(at.x - G.player.x, at.y - G.player.y)
    if (far > least || (best && far === least)) continue
    best = key
    least = far
  }
  return best
}

/** Ice that bore a vehicle has melted, or a wall was built round it: it is pulled to where the cat can reach it. */
function pullOut(at: Parked): void {
  if (free(at.x, at.y)) return
  for (let r = 8; r <= FARTHEST; r += 8) {
    const spot = ringSpot(at.x, at.y, r, 16, free)
    if (!spot) continue
    if (r > REACH / 2) [at.x, at.y] = [Math.round(spot[0]), Math.round(spot[1])]
    return
  }
}

/** So far from the paws the bed of a cart needs ground under it. */
const BED: Record<Dir, readonly number[]> = {
  up: [14, 28, 42],
  down: [13, 26],
  left: [16, 32, 48],
  right: [16, 32, 48],
}
/** Let go before a wall or at the water, a cart is turned round, or else aside. */
function grounded({ x, y, dir }: Parked): Dir {
  const firm = (to: Dir): boolean =>
    BED[to].every((far) => {
      const [px, py] = [x + far * FACING[to][0], y + far * FACING[to][1]]
      // a little less than the cat takes, whose place was rounded
      return !G.world.rectBlocked([px - 8, py - 8, px + 8, py + 2])
    })
  return ([dir, BACK[dir], 'left', 'right', 'up', 'down'] as const).find(firm) ?? dir
}

/** In front of the cat that stands there, and still behind the railing that it touches. */
const LEVEL = 0.5
/** Whoever holds a cart stands at its handle: away from the viewer the bed is behind the cat, else before it. */
function bedFrom(key: VehicleKey, { x, y, dir }: { x: number; y: number; dir: Dir }): number {
  if (key !== 'cart' || sideways(dir)) return LEVEL
  if (dir === 'up') return -28
  const [x0, y0, x1, y1] = G.player.collider(x, y)
  // against a wall or a fence it has no ground of its own
  return G.world.rectBlocked([x0, y0, x1, y1 + 26]) ? LEVEL : 26
}

const parked: Waiting[] = []
function sync(): void {
  parked.length = 0
  if (!G.S?.v190) return
  const { own, on, park } = G.vehicles.state()
  for (const key of ORDER) {
    const at = park[key]
    if (!own[key] || key === on || at?.map !== G.world.id) continue
    if (key === 'cart') at.dir = grounded(at)
    parked.push({
      ...{ x: at.x, y: at.y + bedFrom(key, at), name: VEHICLES[key].n },
      draw: (ctx) => drawParked(ctx, key, at),
      shadow: (ctx) => shadowParked(ctx, key, at),
    })
  }
}

/** Whether a vehicle of the cat's can be seen on a map: their many pictures load with such maps alone. */
function seenOn(map: string): boolean {
  const veh = G.S?.v190?.veh
  return !!veh && (!!veh.on || ORDER.some((key) => veh.own[key] && veh.park[key]?.map === map))
}

export const installers = [
  installer(
    'v190_veh',
    (u) => {
      const mounted = (): VehicleKey | null => {
        const { on, own } = G.vehicles.state()
        return on && own[on] && VEHICLES[on].maps.includes(G.world.id!) ? on : null
      }
      join('vehicles', {
        T: VEHICLES,
        ORDER,
        H: { ang: 90, flip: false, t: 0, dist: 0, moving: false, hop: 0 },
        has: (key) => !!G.vehicles.state().own[key],
        mounted,
        riding: () => {
          const key = mounted()
          return key === 'cart' ? null : key
        },
        pushing: () => (mounted() === 'cart' ? 'cart' : null),
        ahead: () => (G.player.dir === 'down' && mounted() === 'cart' ? bedFrom('cart', G.player) : 0),
        state: () => (G.S.v190 ?? G.version.ensure(G.S).v190).veh,
        waiting: () => parked,
        ...{ mount, dismount, nearParked, sync },
      })
      standing(u, 'parked vehicles', () => parked)
      u.extend('assets', 'of', (prev) => (name) => [
        ...prev(name),
        ...(name !== 'vehicles' && seenOn(name) ? prev('vehicles') : []),
      ])

      // In the dark, when it is sure that the cat leaves: the vehicle goes along or stays before the door.
      onJourney(u, 'vehicle', (to) => {
        if (!G.vehicles.mounted()) return undefined
        const prepare: typeof to.prepare = async () => {
          const place = await to.prepare?.()
          if (!linked(to.map)) park()
          return place
        }
        return { ...to, prepare }
      })
      beforeLoad(u, '*', 'parked vehicles', () => {
        parked.length = 0
      })
      loadStep(u, '*', 'vehicles', ({ id }) => {
        const veh = G.vehicles.state()
        // carried home asleep: somebody brings the vehicle to the village
        if (veh.on && !VEHICLES[veh.on].maps.includes(id!)) {
          veh.park[veh.on] ??= { ...WAITS }
          veh.on = null
        }
        settle(veh)
        for (const at of Object.values(veh.park)) if (at.map === id) pullOut(at)
        sync()
        // one that was brought here just now
        if (parked.length) void G.assets.load(G.assets.of('vehicles'))
      })
      u.extend('player', 'place', (prev) => (x, y, dir) => {
        prev(x, y, dir)
        if (G.S && G.vehicles.mounted()) face(G.player.dir)
      })
    },
    1,
  ),
]
