import { random } from '../../core/random'
import { DATA } from '../../data'
import { G } from '../../game'
import { aroundThings, placeNear } from './detours'
import type { Folk } from './people.types'

interface PasserBy extends Folk {
  /** Seconds to stand before going on. */
  wait: number
}
const CHILD = 'w_boy'
/** Tiles a second. */
const PACE = 1.35
const CHILD_PACE = 2
const BEYOND_BRIDGE = ['BE', 'EB']

let walkers: PasserBy[] = []
export const passersBy = (): readonly Folk[] => walkers

/** Eight people without names of their own, spread over the crossings. */
export function bringPassersBy(): void {
  const { roads, walkers: table } = DATA.village
  const starts = Object.entries(roads.nodes).filter(
    ([name]) => !/^g/.test(name) && !BEYOND_BRIDGE.includes(name),
  )
  const { rnd } = G.util
  walkers = Object.entries(table).map(([id, { name }], i) => {
    const [x, y] = placeNear(starts[(5 * i + 3) % starts.length]![1], 0.5)
    return {
      id,
      n: { name, child: id === CHILD },
      walker: true,
      x,
      y,
      path: [],
      t: rnd(0, 4),
      frame: 0,
      moving: false,
      dirX: random() < 0.5 ? -1 : 1,
      wait: rnd(1, 7),
    }
  })
}

/** Which cell of a person's sheet shows: 0 and 1 walk, 0 to 2 stand, 3 blinks. */
export const cellOf = ({ moving, t }: Folk): number =>
  moving ? Math.floor(t * 6) % 2 : t % 4 < 0.15 ? 3 : Math.floor(t * 1.5) % 3

/** One step toward the next point of the path, looking there; true when the path ended. */
export function stepAlong(p: Folk, reach: number): boolean {
  const [x, y] = p.path[0]!
  const [dx, dy] = [x - p.x, y - p.y]
  const away = Math.hypot(dx, dy)
  if (Math.abs(dx) > 0.8 * Math.abs(dy)) {
    p.dir = 'right'
    p.dirX = dx
  } else if (dy) p.dir = dy > 0 ? 'down' : 'up'
  if (away <= reach) {
    p.x = x
    p.y = y
    p.path.shift()
    return !p.path.length
  }
  p.x += (dx / away) * reach
  p.y += (dy / away) * reach
  return false
}

export function movePassersBy(dt: number): void {
  const { rnd } = G.util
  for (const p of walkers) {
    p.t += dt
    p.moving = false
    if (G.village.talking(p)) {
      // listens
    } else if (p.wait > 0) p.wait -= dt
    else if (!p.path.length) {
      const places = Object.entries(DATA.village.roads.nodes).filter(([name]) => !/^g\d$/.test(name))
      const goal = placeNear(G.util.pick(places)[1], 0.8)
      p.path = aroundThings([p.x, p.y], G.village.route(p.x, p.y, ...goal))
      p.wait = 0.5
    } else {
      p.moving = true
      if (stepAlong(p, (p.n.child ? CHILD_PACE : PACE) * dt)) p.wait = rnd(3, 13)
    }
    p.frame = cellOf(p)
  }
}
