import type { Ctx, Picture } from '../../core/core.types'
import { MANIFEST } from '../../data'
import { PAW, STOVE } from '../../data/minigames/cooking'
import { G } from '../../game'
import type { Pot } from './pot'

/** Where the ingredients float, from the middle of the pot. */
const [CX, CY] = [100, 62]
const SPOTS = [
  [-40, -3],
  [-9, -9],
  [27, -6],
  [7, 5],
  [-24, 7],
  [42, 4],
  [-50, 3],
] as const
/** Seconds that an ingredient falls, that its ring is seen, and that the paw takes for a log. */
const [FALLS, RINGS, FEEDS] = [0.22, 0.7, 0.32]
/** So much of an ingredient lies under the broth. */
const SUNK = 5

/** The moments that the picture tells of, in seconds of the meal. */
export interface Moments {
  now: number
  /** When each ingredient was let go. */
  dropped: number[]
  /** When the last log went in. */
  fed: number
}

let paw: { of: Picture; coat: string; pic: HTMLCanvasElement } | undefined
function ownPaw(): HTMLCanvasElement | undefined {
  const of = G.assets.img[PAW]
  if (!of) return undefined
  const { coat } = G.cat
  if (paw?.of !== of || paw.coat !== coat)
    paw = { of, coat, pic: G.cat.recolor(of, coat, of.width, of.height) }
  return paw.pic
}

function drawFood(ctx: Ctx, id: string, k: number, age: number, now: number, heat: number): void {
  const cell = MANIFEST.items.index[id]
  const icons = G.assets.img[MANIFEST.items.sheet]
  if (!cell || !icons) return
  const [dx, dy] = SPOTS[k % SPOTS.length]!
  const [x, y] = [CX + dx, CY + dy]
  const fall = Math.min(1, age / FALLS)
  if (fall < 1) {
    ctx.drawImage(icons, cell[0], cell[1], 24, 24, x - 12, Math.round(y - 12 - 60 * (1 - fall ** 2)), 24, 24)
    return
  }
  const bob = Math.round(Math.sin(3 * now + 1.7 * k) * (0.6 + heat))
  ctx.fillStyle = 'rgba(92,46,30,.36)'
  ctx.beginPath()
  ctx.ellipse(x, y + 8, 12, 3.4, 0, 0, 7)
  ctx.fill()
  ctx.drawImage(icons, cell[0], cell[1], 24, 24 - SUNK, x - 12, y - 12 + bob, 24, 24 - SUNK)
  ctx.fillStyle = 'rgba(255,236,186,.8)'
  for (let i = -9; i < 10; i++) if (G.util.hash1(i, k) > 0.3) ctx.fillRect(x + i, y + 7 + bob, 1, 1)
  const ring = (age - FALLS) / RINGS
  if (ring >= 1) return
  ctx.strokeStyle = `rgba(255,240,200,${0.9 * (1 - ring)})`
  ctx.beginPath()
  ctx.ellipse(x, y + 7, 8 + 16 * ring, 3 + 6 * ring, 0, 0, 7)
  ctx.stroke()
}

/** The stove from close by: the fire is the gauge, and the pot shows what is in it. */
export function drawStove(ctx: Ctx, pot: Pot, { now, dropped, fed }: Moments): void {
  const { sheet, w, h, moments, heats } = STOVE
  const picture = G.assets.img[sheet]
  if (!picture) return
  const row = Math.min(heats - 1, Math.floor(pot.heat * heats))
  ctx.drawImage(picture, (Math.floor(8 * now) % moments) * w, row * h, w, h, 0, 0, w, h)
  dropped.forEach((at, k) => drawFood(ctx, pot.units[k]!, k, now - at, now, pot.heat))
  const k = (now - fed) / FEEDS
  const own = k < 1 && ownPaw()
  // in with the log, and out again
  if (own) ctx.drawImage(own, Math.round(112 + 80 * Math.abs(2 * k - 0.8)), 142)
}
