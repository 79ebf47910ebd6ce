/*
 * Draws the creatures of the mine from their state, direction and timers, and changes none of
 * these. `drawCreature` picks a row and speed from `LOOKS`, raises the figure by `lift` and hands
 * it to `drawBeast`. Eyes and the boar's warning are added after the village's `drawWorld`, so
 * they lie over the world already drawn.
 */
import type { Ctx } from '../../core/core.types'
import { installer } from '../../core/units'
import { MANIFEST } from '../../data'
import type { PoseSheet } from '../../data/types'
import { G } from '../../game'
import { drawBeast, drawWarning } from '../../world/beasts/beast.draw'
import type { Creature } from '../floor/floor.types'
import { inMine } from '../life/floor-now'
import type { MineCreature } from './creature'

type Look = readonly [row: string, fps: number]
/**
 * Left shares the row `right`; `drawCreature` mirrors it.
 */
const walking = ({ dir }: MineCreature): string => (dir === 'up' || dir === 'down' ? dir : 'right')
const LOOKS: Record<Creature, (c: MineCreature) => Look> = {
  // `pass` sets `cd` to 4, so a circling bat looks startled for about a second after each try at
  // the torch.
  bat: (c) =>
    c.st === 'hang'
      ? ['hang', 2]
      : c.st === 'flee' || (c.st === 'fly' && c.cd > 3)
        ? ['startle', 12]
        : [walking(c), 12],
  spider: (c) => (c.st === 'drop' ? ['drop', 10] : [walking(c), c.st === 'idle' ? 2 : 10]),
  scorpion: (c) =>
    c.st === 'warn' || c.st === 'lunge' ? ['sting', 9] : [walking(c), /idle|rest/.test(c.st) ? 2 : 9],
  snake: (c) => (c.st === 'warn' ? ['coil', 6] : [c.dir, 7]),
  // Warning and charging use rows with a `c` in front, such as `cright`.
  boar: (c) =>
    c.st === 'root' || c.st === 'rest'
      ? ['root', 7]
      : c.st === 'daze'
        ? ['daze', 7]
        : c.st === 'warn' || c.st === 'charge'
          ? [`c${walking(c)}`, 11]
          : [walking(c), 7],
}
const sheetOf = (k: Creature): PoseSheet =>
  k === 'boar' ? MANIFEST.v116.anim.boar : MANIFEST.v117.anim[k === 'snake' ? 'cavesnake' : k]

/** Pixels above its foot: bats flutter, a spider comes down its thread. */
function lift({ k, st, t, tt }: MineCreature): number {
  // Bobs between 12 and 16 pixels above the foot.
  if (k === 'bat' && st !== 'hang') return 14 - Math.round(2 * Math.sin(6 * t))
  // The height falls with the time left: 0.3 seconds give 27 pixels. The lower bound of 0 keeps a
  // spider whose time has run out from sinking below its foot.
  return st === 'drop' ? Math.round(90 * Math.max(0, tt)) : 0
}
export function drawCreature(ctx: Ctx, c: MineCreature): void {
  const look = LOOKS[c.k](c)
  const up = lift(c)
  if (c.st === 'drop') {
    ctx.fillStyle = '#d6dce8'
    // The thread, 42 pixels long, ends 22 above the raised foot.
    ctx.fillRect(Math.round(c.x), Math.round(c.y) - up - 64, 1, 42)
  }
  // the snake has a row of its own for each way; a hanging bat hangs as it is
  const turns = c.k === 'bat' ? look[0] === 'right' : c.k !== 'snake' || look[0] === 'coil'
  drawBeast(ctx, sheetOf(c.k), c, look, { mirrored: turns && c.dir === 'left', lift: up })
}

const SHADOW: Record<Creature, number> = { bat: 8, spider: 8, scorpion: 10, snake: 11, boar: 16 }
export function drawCreatureShadow(ctx: Ctx, { k, st, x, y }: MineCreature): void {
  if (k === 'bat' && st === 'hang') return
  const r = SHADOW[k]
  ctx.fillStyle = 'rgba(16,10,30,.36)'
  ctx.beginPath()
  if (k === 'bat') ctx.ellipse(Math.round(x), Math.round(y) + 8, 0.7 * r, 2, 0, 0, 2 * Math.PI)
  else ctx.ellipse(Math.round(x), Math.round(y) - 1, r, 0.3 * r, 0, 0, 2 * Math.PI)
  ctx.fill()
}

/** Where eyes are, from the foot: they shine where no lamp reaches. */
const EYES: Partial<Record<Creature, { colour: string; up: number; of: Record<string, readonly number[]> }>> =
  {
    bat: { colour: '#ffd65c', up: 11, of: { down: [-3, 2], right: [5], left: [-6], hang: [-2, 1] } },
    spider: { colour: '#ff6054', up: 6, of: { down: [-3, -1, 0, 2], right: [3, 5], left: [-6, -4] } },
    scorpion: { colour: '#ff6054', up: 8, of: { down: [-2, 1], right: [6], left: [-7] } },
  }
function drawEyes(ctx: Ctx, c: MineCreature): void {
  const eyes = EYES[c.k]
  if (!eyes) return
  const hangs = c.st === 'hang'
  // The eyes of a hanging bat stay shut for one third of a cycle of about 4.3 seconds.
  if (hangs && Math.floor(c.t * 0.7) % 3 === 0) return
  ctx.fillStyle = eyes.colour
  const y = Math.round(c.y) - lift(c) - (hangs ? 0 : eyes.up)
  // No offsets are given for `up`, so a creature facing away shows no eyes.
  for (const dx of eyes.of[hangs ? 'hang' : c.dir] ?? [])
    ctx.fillRect(Math.round(c.x) + dx, y, 1, c.k === 'bat' ? 2 : 1)
}

export const installers = [
  installer(
    'v117_hazard',
    (u) => {
      u.extend('village', 'drawWorld', (prev) => (ctx) => {
        prev(ctx)
        if (!inMine()) return
        const { x, y } = G.player
        const { r } = G.mine.lightNow()
        for (const c of G.mine.cr) {
          // With a light radius of 100, eyes show from beyond 70 pixels.
          if (Math.hypot(c.x - x, c.y - y) > 0.7 * r) drawEyes(ctx, c)
          if (c.st === 'warn' && c.k === 'boar') drawWarning(ctx, c)
        }
      })
    },
    2,
  ),
]
