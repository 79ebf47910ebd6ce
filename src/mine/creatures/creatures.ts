/*
 * Holds the creatures of the loaded floor in `G.mine.cr` and lets them live, do harm and be driven
 * off. After the mine's own tick, `live` lowers each creature's timers and calls the handler for
 * its kind and state. Handlers change the state, and harm comes back through `hurt`. Neither runs
 * on while a panel blocks or a transition is busy.
 */
import { lose } from '../../cat/strength'
import { standing } from '../../core/declare'
import { guard } from '../../core/guard'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { DATA, MANIFEST } from '../../data'
import { G } from '../../game'
import { chance, enter } from '../../world/beasts/beast'
import type { Creature } from '../floor/floor.types'
import { inMine } from '../life/floor-now'
import { BAT } from './bats'
import { BOAR } from './boars'
import { SCORPION, SNAKE, SPIDER } from './crawlers'
import { creature, type MineCreature, threaten } from './creature'

type Harm = 'spider' | 'scorpion' | 'snake' | 'rock'
/** Of `mine`: what lives on the loaded floor. */
export interface MineLife {
  cr: MineCreature[]
  spawnCreatures: () => void
  /** Something crawls out from under a heap of stones. */
  spawnBug: (x: number, y: number) => void
  /** Drives off what is near, or only what the cat faces; tells how many ran. */
  shoo: (range: number, strong?: boolean, ahead?: boolean) => number
  hurt: (kind: Harm) => void
}

const STATES: Record<Creature, Record<string, (c: MineCreature, dt: number) => void>> = {
  ...{ bat: BAT, spider: SPIDER, scorpion: SCORPION },
  ...{ snake: SNAKE, boar: BOAR },
}

function live(dt: number): void {
  const { mine } = G
  for (const c of mine.cr) {
    c.t += dt
    c.tt -= dt
    c.cd -= dt
    STATES[c.k][c.st]!(c, dt)
  }
  // A fleeing creature only marks itself `gone`. It must be out of the list before the next tick,
  // since no table has a handler for that state.
  if (mine.cr.some((c) => c.st === 'gone')) mine.cr = mine.cr.filter((c) => c.st !== 'gone')
}

function hurt(kind: Harm): void {
  if (kind === 'snake') return G.mountain.hurt('snake')
  const Q = G.mine.Q()
  const first = !Q[`hurt_${kind}`]
  Q[`hurt_${kind}`] = 1
  // The first harm of each kind costs half, rounded: 7 becomes 4.
  lose(Math.round(DATA.v117.hurt[kind] * (first ? 0.5 : 1)))
  const { player: P } = G
  G.camera.shake(0.16, 2)
  G.audio.sfx('fail')
  if (P.state === 'move') P.startAction('scared', 0.5)
  G.ui.hud()
}

/**
 * Measured along the way the cat faces. Facing right, a creature 5 pixels to the left still counts
 * as ahead, one 20 to the left does not.
 */
const BEHIND = -8
const AHEAD = { up: [0, -1], down: [0, 1], left: [-1, 0], right: [1, 0] } as const
function shoo(range: number, strong = false, ahead = false): number {
  const { x, y, dir } = G.player
  const [fx, fy] = AHEAD[dir]
  let ran = 0
  for (const c of G.mine.cr) {
    const [dx, dy] = [c.x - x, c.y - (y - 3)]
    if (Math.hypot(dx, dy) > range || (ahead && dx * fx + dy * fy < BEHIND)) continue
    // A boar about to charge or charging is dazed for two seconds instead, and flees after that.
    if (c.k === 'boar' && /warn|charge/.test(c.st)) enter(c, 'daze', 2)
    else enter(c, 'flee', strong ? 9 : 6)
    // a boar that has just charged stays calm
    if (c.k !== 'boar') c.cd = 0
    ran++
    G.mine.burst(c.x, c.y - 8, '#d8d0c0', 4)
  }
  return ran
}

export const installers = [
  installer(
    'v117_hazard',
    (u) => {
      join('mine', {
        cr: [],
        spawnCreatures: () => {
          const { gen, st } = G.mine
          // `i` is the place in the generated list, not among those left, so the numbers in
          // `st.gone` keep their meaning when the floor is filled again. Tile x 4 puts a creature
          // at pixel 144.
          G.mine.cr = gen!.creatures.flatMap(({ k, x, y }, i) =>
            st.gone?.includes(i)
              ? []
              : [creature(k, (x + 0.5) * 32, (y + (k === 'bat' ? 0.45 : 0.8)) * 32, i)],
          )
          if (G.mine.cr.some((c) => c.k === 'boar')) void G.assets.load([MANIFEST.v116.anim.boar.sheet])
        },
        spawnBug: (x, y) => {
          // The number -1 keeps it out of `st.gone`, as it has no place in the generated list.
          const c = creature(chance(0.5) ? 'spider' : 'scorpion', x, y, -1)
          if (c.k === 'spider') enter(c, 'chase', 0.7)
          else threaten(c, 0.7, '！')
          // even what comes from under the cat's paws gives it a moment
          c.cd = 0.7
          G.mine.cr.push(c)
        },
        ...{ shoo, hurt },
      })
      standing(u, 'creatures of the mine', () => (inMine() ? G.mine.cr : []))
      u.extend('mine', 'tick', (prev) => (dt) => {
        prev(dt)
        // Skipping the whole step also stops the timers, so a warning does not run out behind an
        // open panel.
        if (!G.ui.blocking() && !G.transition.busy) guard('creatures of the mine', () => live(dt))
      })
    },
    1,
  ),
]
