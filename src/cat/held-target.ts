import { clock } from '../core/time/now'
import { installer } from '../core/units'
import { G } from '../game'
import { isNarrow } from '../world/queries'
import { usableThings } from '../world/things'
import type { Entity } from '../world/world.types'
import { FACING } from './steps/walk'

export interface Reach {
  /** Whether the entity may answer an interaction at the point. */
  eligible: (e: Entity, x: number, y: number) => boolean
}

const HELD = 300

const centre = (e: Entity): [number, number] => {
  const [x0, y0, x1, y1] = e.rect!
  return [(x0 + x1) / 2, (y0 + y1) / 2]
}

/** Whether an entity lies within reach of the point and not behind the cat. */
export const eligible =
  () =>
  (e: Entity, px: number, py: number): boolean => {
    if (!e.rect || !e.act) return false
    const narrow = isNarrow(e)
    const [x0, y0, x1, y1] = e.rect
    const [cx, cy] = centre(e)
    const w = narrow ? x1 - x0 : Math.max(48, x1 - x0)
    const h = narrow ? y1 - y0 : Math.max(48, y1 - y0)
    const margin = narrow ? 8 : 16
    if (Math.abs(px - cx) > w / 2 + margin || Math.abs(py - cy) > h / 2 + margin) return false
    if (!narrow) {
      const { x, y, dir } = G.player
      // nobody knocks at a back wall
      if ((e.act === 'vdoor' || e.act === 'door') && y < e.y - 2) return false
      const dx = cx - x
      const dy = cy - (y - 4)
      const d = Math.hypot(dx, dy)
      // what the cat feels for lies ahead of it; on its own tile it goes on looking where it looks
      const own = G.player.aimVec()?.every((part) => !part)
      const [vx, vy] = own ? FACING[dir] : [px - x, py - (y - 4)]
      if (d >= 24 && dx * vx + dy * vy < 0.25 * d * Math.hypot(vx, vy)) return false
    }
    // last, as it looks through the whole list: most things are simply too far away
    return usableThings().includes(e)
  }

export const installers = [
  installer('release1179', (u) => {
    G.reach = { eligible: eligible() }
    const held = { e: null as Entity | null, map: '', dir: '', at: 0 }

    const nearest = (px: number, py: number): Entity | null => {
      let best: Entity | null = null
      let reach = Infinity
      for (const e of usableThings()) {
        if (!e.act || !e.rect) continue
        const [cx, cy] = centre(e)
        const d = Math.hypot(cx - px, cy - py)
        if (d < reach && G.reach.eligible(e, px, py)) {
          best = e
          reach = d
        }
      }
      return best
    }

    // Between two things within reach the prompt must not flicker: the one chosen first stays for a moment.
    u.extend('world', 'actAt', (prev) => (px, py) => {
      let e = prev(px, py)
      if (e && !G.reach.eligible(e, px, py)) e = nearest(px, py)
      const map = G.world.id ?? ''
      const { dir } = G.player
      const now = clock.tick()
      const same = held.map === map && held.dir === dir
      if (held.e && same && now - held.at < HELD && G.reach.eligible(held.e, px, py)) return held.e
      if (e !== held.e || !same) Object.assign(held, { e, map, dir, at: now })
      return e
    })
  }),
]
