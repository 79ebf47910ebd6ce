/*
 * Makes cracks in the floor bring stones down on the cat. `crackTick` turns a step on a crack into
 * an entry of `mine.fall`, and `rockTick` takes each entry from 'warn' through 'drop' to 'done',
 * where it may hurt.
 */
import { G } from '../../game'
import { thingsWhere } from '../../world/things'
import { tipOnce } from '../tips'

declare module '../../world/world.types' {
  interface Entity {
    /** The stone of this crack has come down. */
    tripped?: boolean
  }
}

const HIT = 22
const cracks = thingsWhere((e) => !!e.trap)
/** A step on a crack loosens the stone above the cat. Its shadow grows first. */
export function crackTick(): void {
  const { mine, player: P } = G
  for (const e of cracks()) {
    // The crack's middle lies 12 px above its foot point; the cat must be within 15 px sideways
    // and 12 px up or down of it.
    if (e.tripped || Math.abs(P.x - e.x) >= 15 || Math.abs(P.y - 4 - (e.y - 12)) >= 12) continue
    e.tripped = true
    const v = Math.floor(G.util.rnd(0, 3))
    // The target stays where the cat was. It has 0.85 + 0.22 = 1.07 seconds to get 22 px away.
    mine.fall.push({ x: P.x, y: P.y, st: 'warn', t: 0, warn: 0.85, drop: 0.22, v })
    mine.snd('creak')
    tipOnce('crack', '脚下的裂缝会掉石头——地上先出一团影子，赶紧走开就砸不着。')
  }
}

export function rockTick(dt: number): void {
  const { mine, player: P } = G
  if (!mine.fall.length) return
  for (const rock of mine.fall) {
    rock.t += dt
    if (rock.t < rock[rock.st === 'warn' ? 'warn' : 'drop']) continue
    rock.t = 0
    rock.st = rock.st === 'warn' ? 'drop' : 'done'
    if (rock.st === 'drop') continue
    const { x, y } = rock
    mine.snd('crumble')
    G.camera.shake(0.25, 3)
    mine.burst(x, y - 4, '#8a8278', 12, true)
    mine.dust(x, y - 2)
    if (Math.hypot(P.x - x, P.y - y) < HIT) mine.hurt('rock')
  }
  mine.fall = mine.fall.filter(({ st }) => st !== 'done')
}
