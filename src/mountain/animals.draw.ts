/*
 * Draws the mountain's animals from their sprite sheets. Each animal about is handed to standing
 * with its place and two callbacks, one for the picture and one for the shadow. LOOKS turns kind,
 * state and facing into a row name and a frame rate, and drawAnimal picks the frame by the
 * animal's own clock. Warning marks come in a separate pass after the village's drawWorld, so they
 * lie over what that has drawn.
 */
import type { Ctx } from '../core/core.types'
import { standing } from '../core/declare'
import { installer } from '../core/units'
import { MANIFEST } from '../data'
import { G } from '../game'
import type { Animal, Kind } from './animal'
import { animalsAbout } from './animals'

/** Half the width of the shadow; hornets have none. */
const SHADOW: Partial<Record<Kind, number>> = { boar: 16, weasel: 9, hare: 8, snake: 10, centipede: 7 }
/**
 * Serves as a test as well as a rate: a state without an entry is undefined, and the boar falls
 * back to its walk.
 */
const CHARGING: Record<string, number> = { charge: 12, warn: 10 }

type Look = readonly [row: string, fps: number]
/**
 * Walk is up, down or right, and flat is down or right. Left never arrives here, since drawAnimal
 * mirrors the right-hand row.
 */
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
    // True for one second in three of its clock; it stands up only if the cat is also more than 60
    // pixels away.
    const watches = a.st === 'stalk' && Math.floor(a.t) % 3 === 0
    return [watches && Math.hypot(a.x - G.player.x, a.y - G.player.y) > 60 ? 'stand' : walk, 8]
  },
  hare: (a, walk) => (a.st === 'eat' ? ['eat', 7] : [walk, a.st === 'flee' ? 12 : 7]),
  centipede: (_a, _walk, flat) => [flat, 10],
  hornets: () => ['fly', 10],
}

function drawAnimal(ctx: Ctx, a: Animal): void {
  const { sheet, fw, fh, foot, rows, n } = MANIFEST.v116.anim[a.k]
  const picture = G.assets.img[sheet]
  if (!picture) return
  const upright = a.dir === 'up' || a.dir === 'down'
  const [name, fps] = LOOKS[a.k](a, upright ? a.dir : 'right', upright ? 'down' : 'right')
  const row = rows[name]!
  // At t 2.35 and 8 frames a second this is step 18, which in a row of 4 frames shows frame 2.
  const frame = Math.floor(a.t * fps) % n[row]!
  const x = Math.round(a.x)
  const y = Math.round(a.y)
  // Rows such as coil, daze or stand match neither pattern and look the same both ways.
  const left = a.dir === 'left' && /right$|carry/.test(name)
  // a snake that goes up is the one that comes down, turned over
  const over = a.k === 'snake' && a.dir === 'up' && name === 'down'
  ctx.save()
  ctx.translate(x, y)
  if (left || over) ctx.scale(-1, 1)
  // Flips the height about the middle of the frame; with the mirroring above, that makes a half
  // turn.
  if (over) {
    ctx.translate(0, -fh / 2)
    ctx.scale(1, -1)
    ctx.translate(0, fh / 2)
  }
  // The frame is shifted by its foot, so that point lands on the animal's x and y.
  ctx.drawImage(picture, frame * fw, row * fh, fw, fh, -foot[0], -foot[1], fw, fh)
  ctx.restore()
}

/** A red "!" over a boar that is about to charge: above the trees, and readable on any ground. */
function drawWarning(ctx: Ctx, { x: ax, y: ay, t }: Animal): void {
  const x = Math.round(ax)
  // Hops up to 2 pixels above its base height of 62.
  const y = Math.round(ay) - 62 - Math.round(2 * Math.abs(Math.sin(9 * t)))
  // The pale shape goes first and is a pixel larger on each side, so it stays visible as a rim
  // round the red.
  for (const [colour, rim] of [
    ['#fbf3df', 1],
    ['#c8321e', 0],
  ] as const) {
    ctx.fillStyle = colour
    ctx.fillRect(x - 2 - rim, y - rim, 4 + 2 * rim, 10 + 2 * rim)
    ctx.fillRect(x - 2 - rim, y + 12 - rim, 4 + 2 * rim, 4 + 2 * rim)
  }
}

function drawShadow(ctx: Ctx, { k, x, y }: Animal): void {
  const r = SHADOW[k]
  if (!r) return
  ctx.fillStyle = 'rgba(52,64,84,0.28)'
  ctx.beginPath()
  ctx.ellipse(Math.round(x), Math.round(y) - 1, r, 0.3 * r, 0, 0, 2 * Math.PI)
  ctx.fill()
}

export const installers = [
  installer(
    'v116_mtn',
    (u) => {
      standing(u, 'wild animals', () =>
        animalsAbout().map((a) => ({
          ...{ x: a.x, y: a.y },
          draw: (ctx) => drawAnimal(ctx, a),
          shadow: (ctx) => drawShadow(ctx, a),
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
