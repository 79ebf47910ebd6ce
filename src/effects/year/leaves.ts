import { stream } from '../../core/random'
import { installer } from '../../core/units'
import { SPRING } from '../../data/seasons'
import { G } from '../../game'
import { thingsNear } from '../../world/things'
import type { Entity } from '../../world/world.types'
import { FALLEN, hueOf } from './crowns'
import { stage } from './stage'

/** Leaves come down from the turned crowns in view, and petals from the peaches in blossom. */

const crowns = thingsNear((e) => !!e.s.top && !e.hidden && (!!hueOf(e) || e.t === 'tree_peach'))
const PETALS = ['#f6c6d2', '#fbe0e6', '#e9a3b8']
/** Seconds between two, and so many in the air at most. */
const APART = { turning: 0.9, turned: 0.32, spring: 0.45 }
const MOST = 40

// Its own chance: how much is drawn must never change how the game goes on.
const chance = stream(23)
const rnd = (a: number, b: number): number => a + (b - a) * chance()

function colours(e: Entity): readonly string[] | null {
  const now = stage()
  if (e.t === 'tree_peach') return G.S.season === SPRING ? PETALS : null
  const hue = now === 'turning' || now === 'turned' ? hueOf(e) : undefined
  return hue ? FALLEN[hue] : null
}

function fall(): void {
  const { camera, view, world } = G
  if (world.particles.length > MOST) return
  const trees = crowns(camera.x, camera.y, view.w, view.h)
  const e = trees[Math.floor(chance() * trees.length)]
  const inks = e && colours(e)
  if (!inks) return
  const { w, h } = e.s
  world.particles.push({
    x: e.x + rnd(-0.32, 0.32) * w,
    y: e.y - rnd(0.35, 0.7) * h,
    ...{ vx: rnd(-16, -4), vy: rnd(14, 22), g: rnd(-2, 4), t: 0, life: rnd(2.4, 3.6) },
    c: inks[Math.floor(chance() * inks.length)]!,
    s: 2,
    drifts: rnd(0, 6),
  })
}

export const installers = [
  installer(
    'fx',
    (u) => {
      let wait = 0
      u.extend('world', 'update', (prev) => (dt) => {
        prev(dt)
        wait -= dt
        if (wait > 0 || !G.world.map?.outdoor || !G.S || G.fx.level() === 'low') return
        const now = stage()
        const apart =
          now === 'turning' || now === 'turned' ? APART[now] : G.S.season === SPRING && APART.spring
        wait = apart || 2
        if (apart) fall()
      })
    },
    1,
  ),
]
