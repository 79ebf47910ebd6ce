/*
 * Turns the state and direction of an animal into a row of its pictures and a speed, and draws it
 * with its shadow as a standing thing of the world. The list is read anew through `animalsAbout`
 * and nothing in it is changed here. Warning signs come in a second pass, after the rest of the
 * village's world is drawn, so that they lie on top.
 */
import type { Ctx } from '../../core/core.types'
import { standing } from '../../core/declare'
import { installer } from '../../core/units'
import { MANIFEST } from '../../data'
import { G } from '../../game'
import { drawBeast, drawBeastShadow, drawWarning } from '../../world/beasts/beast.draw'
import type { Animal, Kind } from './animal'
import { animalsAbout } from './animals'

/** Half the width of the shadow; hornets have none. */
const SHADOW: Partial<Record<Kind, number>> = { boar: 16, weasel: 9, hare: 8, snake: 10, centipede: 7 }
/**
 * Also tells whether a state has charging pictures: any other state finds nothing here and falls
 * back to the walk at 6.
 */
const CHARGING: Record<string, number> = { charge: 12, warn: 10 }

type Look = readonly [row: string, fps: number]
const LOOKS: Record<Kind, (a: Animal, walk: string, flat: string) => Look> = {
  snake: (a, _, flat) => (a.st === 'coil' ? ['coil', 3] : [flat, 8]),
  boar: ({ st }, walk) =>
    st === 'root' || st === 'rest'
      ? ['root', 6]
      : st === 'daze'
        ? ['daze', 6]
        : CHARGING[st]
          ? [`c${walk}`, CHARGING[st]]
          : [walk, 6],
  weasel: (a, walk) => {
    if (a.st === 'carry') return ['carry', 8]
    // `t` counts seconds, so it rises for one second in three: at 6.4 it stands, from 7 to 9 it
    // walks. Within 60 pixels of the cat it stays down.
    const watches = a.st === 'stalk' && Math.floor(a.t) % 3 === 0
    return [watches && Math.hypot(a.x - G.player.x, a.y - G.player.y) > 60 ? 'stand' : walk, 8]
  },
  hare: (a, walk) => (a.st === 'eat' ? ['eat', 7] : [walk, a.st === 'flee' ? 12 : 7]),
  centipede: (_a, _walk, flat) => [flat, 10],
  hornets: () => ['fly', 10],
}

function drawAnimal(ctx: Ctx, a: Animal): void {
  const upright = a.dir === 'up' || a.dir === 'down'
  // There are no rows for left: it borrows the right one, which is mirrored below.
  const look = LOOKS[a.k](a, upright ? a.dir : 'right', upright ? 'down' : 'right')
  // a snake that goes up is the one that comes down, turned over
  const upended = a.k === 'snake' && a.dir === 'up' && look[0] === 'down'
  // Only rows with a side to them are mirrored. The upended snake is mirrored as well, since both
  // flips together make a half turn.
  const mirrored = upended || (a.dir === 'left' && /right$|carry/.test(look[0]))
  drawBeast(ctx, MANIFEST.v116.anim[a.k], a, look, { mirrored, upended })
}

export const installers = [
  installer(
    'v116_mtn',
    (u) => {
      standing(u, 'wild animals', () =>
        animalsAbout().map((a) => ({
          ...{ x: a.x, y: a.y },
          draw: (ctx) => drawAnimal(ctx, a),
          ...(SHADOW[a.k] && { shadow: (ctx: Ctx) => drawBeastShadow(ctx, a, SHADOW[a.k]!) }),
        })),
      )
      u.extend('village', 'drawWorld', (prev) => (ctx) => {
        prev(ctx)
        for (const a of animalsAbout()) if (a.st === 'warn') drawWarning(ctx, a)
      })
    },
    13,
  ),
]
