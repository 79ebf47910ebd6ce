import { G } from '../../game'
import { chance, enter, rnd, tell } from '../../world/beasts/beast'
import { tipOnce } from '../tips'
import { faceCat, flees, fromCat, lit, type MineCreature, threaten, toCat, toward } from './creature'

type States = Record<string, (c: MineCreature, dt: number) => void>

/** Spiders come for a cat without a light, and run off after one bite. */
export const SPIDER: States = {
  idle: (c) => {
    if (toCat(c) >= (lit() ? 52 : 104)) return
    enter(c, chance(0.35) ? 'drop' : 'chase', 0.55)
    tell(c, 30, '沙沙……')
    tipOnce('spider', '洞里的蜘蛛。它们怕火，也怕柴刀和竹杖——挥两下就跑。')
  },
  drop: (c) => {
    if (c.tt < 0) enter(c, 'chase')
  },
  chase: (c, dt) => {
    const d = toCat(c)
    if (d > 260 || (lit() && d > 60)) return void enter(c, 'idle')
    toward(c, G.player.x, G.player.y - 3, 62, dt)
    if (toCat(c) >= 16 || c.cd > 0) return
    c.cd = 3.2
    G.mine.hurt('spider')
    enter(c, 'back', 1.4)
  },
  back: (c, dt) => {
    fromCat(c, 70, dt)
    if (c.tt < 0) enter(c, 'idle')
  },
  flee: (c, dt) => {
    if (!flees(c, 115, dt)) return
    enter(c, 'idle')
    c.cd = 6
  },
}

/** Scorpions raise the tail, strike where the cat stood, and then need a rest. */
export const SCORPION: States = {
  idle: (c) => {
    const d = toCat(c)
    if (c.cd > 0 || d >= 72 || (lit() && d > 44)) return
    threaten(c, 0.75, '！')
    G.audio.sfx('fail')
    tipOnce('scorpion', '石缝里有只蝎子，尾巴翘起来了——往旁边让开，它扑空就要歇一会儿。')
  },
  warn: (c) => {
    if (c.tt < 0) enter(c, 'lunge', 0.36)
  },
  lunge: (c, dt) => {
    // having struck it stays before the cat, where it is seen
    if (!c.hit) toward(c, c.tx, c.ty, 190, dt)
    if (!c.hit && toCat(c) < 20) {
      c.hit = true
      G.mine.hurt('scorpion')
    }
    if (c.tt < 0) enter(c, 'rest', 2.2)
  },
  rest: (c) => {
    if (c.tt >= 0) return
    enter(c, 'idle')
    c.cd = 2
  },
  flee: (c, dt) => {
    if (flees(c, 120, dt)) enter(c, 'idle')
  },
}

/** Snakes mind their own ways; who comes too close is warned, and bitten if still there. */
export const SNAKE: States = {
  idle: (c, dt) => {
    const d = toCat(c)
    if (c.cd <= 0 && d < 46 && (!lit() || d <= 30)) {
      threaten(c, 0.8, '嘶——')
      G.mine.snd('hiss')
      tipOnce('snake', '洞蛇。别靠太近，它盘起身子就是要咬人了；拿竹杖敲敲地面，或者挥柴刀，它就溜了。')
      return
    }
    if (c.tt < 0) {
      const [angle, r] = [rnd(0, 6.28), 20 + rnd(0, 26)]
      Object.assign(c, { tx: c.hx + Math.cos(angle) * r, ty: c.hy + Math.sin(angle) * r * 0.6 })
      c.tt = 2 + rnd(0, 3)
    }
    toward(c, c.tx, c.ty, 18, dt)
  },
  warn: (c) => {
    faceCat(c)
    if (c.tt >= 0) return
    if (toCat(c) < 30) G.mine.hurt('snake')
    enter(c, 'flee', 2.4)
  },
  flee: (c, dt) => {
    if (!flees(c, 46, dt)) return
    enter(c, 'idle')
    c.cd = 8
  },
}
