import { clock } from '../core/time/now'
import { installer } from '../core/units'
import { DATA } from '../data'
import { G } from '../game'
import { peopleAbout } from '../village/people/about'
import type { Person } from '../village/people/people.types'
import { isNarrow } from '../world/queries'
import { usableThings } from '../world/things'
import type { Entity } from '../world/world.types'
import { answers } from './answers'
import { holdsFieldTool } from './field-tools'

/** Whom or what the mouse means, and the point at which the cat would feel for it. */
interface Pointed {
  person: Person | null
  thing: Entity | null
  x: number
  y: number
}

/** A mouse that has lain still since the cat last walked means nothing until it is moved or clicked. */
const REST = 6000
const GRACE = 300
/** Around a foot, where somebody or something is clicked. */
const BODY = { half: 16, up: 56, down: 4 }
/** The middle of a body over its foot, and how far from there the cat's paw may end. */
const CHEST = 14
const REACH = 26

function speaks(): boolean {
  const { input, player } = G
  if (input.touch || !input.mouse.in || player.aimVec()) return false
  const still = clock.tick() - input.mouse.t
  return input.hit('mouseL', 'mouseR') || still < Math.min(REST, 1000 * player.idleT + GRACE)
}

/** The point ahead of a cat that has turned to another one. */
function towards(x: number, y: number): [x: number, y: number] {
  const P = G.player
  const [dx, dy] = [x - P.x, y - (P.y - 4)]
  const part = Math.min(1, DATA.cfg.sensorDist / Math.hypot(dx, dy))
  return [P.x + dx * part, P.y - 4 + dy * part]
}

/** With hoe, seed or can in hand a click on a field means the field, also where a crown hangs over it. */
function isField(x: number, y: number): boolean {
  const tile = [Math.floor(x / 32), Math.floor(y / 32)] as const
  return G.world.id === 'farm' && holdsFieldTool() && !!(G.farm.soilAt(...tile) || G.farm.canTill(...tile))
}

export function pointed(): Pointed | null {
  if (!speaks()) return null
  const { camera, input, view } = G
  const mx = camera.x + input.mouse.x / view.scale
  const my = camera.y + input.mouse.y / view.scale
  const under = (x: number, foot: number, half = BODY.half, up = BODY.up): boolean =>
    Math.abs(mx - x) <= half && my > foot - up && my < foot + BODY.down

  let person: Person | null = null
  for (const p of peopleAbout()) if (under(p.x * 32, p.y * 32) && (!person || p.y > person.y)) person = p
  if (person) {
    const chest = person.y * 32 - CHEST
    const [x, y] = towards(person.x * 32, chest)
    return Math.hypot(person.x * 32 - x, chest - y) < REACH ? { person, thing: null, x, y } : null
  }
  if (isField(mx, my)) return null
  let found: Pointed | null = null
  for (const thing of usableThings()) {
    const { 0: x0, 1: y0, 2: x1, 3: y1 } = thing.rect!
    const half = Math.max(BODY.half, (x1 - x0) / 2)
    const up = Math.min(BODY.up, y1 - Math.min(y0, thing.sy))
    if (!under((x0 + x1) / 2, y1, half, up) || (found && found.thing!.y > thing.y)) continue
    if (isNarrow(thing)) continue
    const [x, y] = towards((x0 + x1) / 2, (y0 + y1) / 2)
    if (G.reach.eligible(thing, x, y) && answers(thing, x)) found = { person: null, thing, x, y }
  }
  return found
}
const at = (x: number, y: number): Pointed | null => {
  const found = pointed()
  return found?.x === x && found.y === y ? found : null
}

/** Whoever or whatever the mouse points at goes before its neighbours, as long as the cat need only turn to it. */
export const installers = [
  installer(
    'v207_tap',
    (u) => {
      u.extend('player', 'sensor', (prev) => () => {
        const found = pointed()
        return found ? [found.x, found.y] : prev()
      })
      u.extend('player', 'faceAim', (prev) => () => {
        prev()
        const P = G.player
        const found = pointed()
        if (!found) return
        const [dx, dy] = [found.x - P.x, found.y - (P.y - 4)]
        if (Math.abs(dx) >= Math.abs(dy)) P.dir = P.lastH = dx < 0 ? 'left' : 'right'
        else P.dir = dy < 0 ? 'up' : 'down'
      })
      u.extend('village', 'at', (prev) => (x, y) => {
        const found = at(x, y)
        return found ? found.person : prev(x, y)
      })
      u.extend('world', 'actAt', (prev) => (x, y) => {
        const found = at(x, y)
        return found ? found.thing : prev(x, y)
      })
    },
    3,
  ),
]
