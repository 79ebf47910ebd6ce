import { G } from '../../game'
import { enter, rnd, tell } from '../../world/beasts/beast'
import { tipOnce } from '../tips'
import { faceCat, flees, lit, type MineCreature, settle, threaten, toCat, toward } from './creature'

/** The one boar of the old pit: like those on the mountain, it charges from the second year on, and never at a light. */
const SIGHT = 140
const LONGEST = 280
/** After a charge it lets the cat be for so long. */
const CALM = 9

const stray = (c: MineCreature): void => {
  enter(c, 'wander', 3)
  Object.assign(c, { tx: c.hx + rnd(-40, 40), ty: c.hy + rnd(-25, 25) })
}
function sight(c: MineCreature): void {
  const d = toCat(c)
  if (d >= SIGHT || c.cd > 0) return
  if (G.S.year > 1 && !lit()) {
    threaten(c, 0.95)
    G.audio.sfx('fail')
    tipOnce('boar', '野猪要冲过来了！它低头刨地的时候，往旁边让开就撞不着。')
    return
  }
  if (!c.heard) tell(c, 50, '哼哧……')
  c.heard = true
  if (d < 90) enter(c, 'flee', 6)
}

export const BOAR: Record<string, (c: MineCreature, dt: number) => void> = {
  root: (c) => {
    if (c.tt < 0) stray(c)
  },
  wander: (c, dt) => {
    toward(c, c.tx, c.ty, 30, dt)
    if (c.tt < 0) enter(c, 'root', 2 + rnd(0, 3))
    sight(c)
  },
  warn: (c) => {
    faceCat(c)
    if (c.tt >= 0) return
    enter(c, 'charge', 1.1)
    c.run = 0
  },
  charge: (c, dt) => {
    const runs = toward(c, c.tx, c.ty, 225, dt)
    c.run += 225 * dt
    if (!c.hit && toCat(c) < 22) {
      c.hit = true
      G.mountain.hurt('boar')
    }
    if (runs && c.tt >= 0 && c.run <= LONGEST) return
    enter(c, 'rest', 1.6)
    c.cd = CALM
  },
  rest: (c) => {
    if (c.tt < 0) enter(c, 'flee', 5)
  },
  daze: (c) => {
    if (c.tt < 0) enter(c, 'flee', 5)
  },
  flee: (c, dt) => {
    if (!flees(c, 110, dt)) return
    settle(c)
    stray(c)
    c.tt = 2
    c.heard = false
  },
}
