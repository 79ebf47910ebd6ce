/*
 * Draws the chase from the state in running without changing it. runners() supplies the pursuer
 * and the obstacles still to be seen as standing things for the roof, while the extended player
 * drawing gives the cat its jump height, squash and blinking. drawDanger() lays a pulsing red glow
 * over the left of the picture.
 */
import type { Ctx } from '../../../core/core.types'
import { installer } from '../../../core/units'
import { ALLEYS } from '../../../data/outskirts/places/roof'
import { G } from '../../../game'
import { drawWarning } from '../../../world/beasts/beast.draw'
import { pool, type Sheet, sheetDraw } from '../../../world/spaces/sheet'
import type { Standing } from '../../../world/world.types'
import { LANES, type Obstacle } from './chase'
import { PIGEONS } from './pigeons'
import { NEAR, running } from './run'

const sheet = (name: string, w: number, h: number): Sheet => ({
  picture: `assets/v190/sp/${name}.webp`,
  w,
  h,
})
const CHIMNEY = sheet('G57b', 32, 48)
const HEAP = sheet('G57c', 36, 24)
const CHIME = sheet('G58', 16, 32)
const HUZI = sheet('huzi', 40, 48)
/** Half the length of the pursuer's leap. */
const HOP = 46
/** Seconds for which the cat is squashed after a landing and stretched at a take-off, and by how many pixels. */
const SQUASH = { time: 0.07, by: 3 }

const DRAW: Record<Obstacle['k'], (ctx: Ctx, o: Obstacle, y: number) => void> = {
  chim: (ctx, { x }, y) => {
    pool(ctx, x, y, 14, 4)
    sheetDraw(ctx, CHIMNEY, 0, 0, x, y + 2)
  },
  lamp: (ctx, { x }, y) => {
    pool(ctx, x, y, 16, 4)
    sheetDraw(ctx, HEAP, 0, 0, x, y + 2)
  },
  bird: (ctx, { x, ph }, y) => {
    for (const k of [0, 1, 2]) {
      pool(ctx, x + 14 * k, y, 7, 2.4)
      // The middle bird flies 7 pixels higher. Adding k puts the three out of step: at ph 0 they
      // show cells 0, 1 and 2.
      const up = (k % 2 ? 27 : 20) - 2 * Math.sin(7 * ph + k)
      sheetDraw(ctx, PIGEONS, Math.floor(14 * ph + k) % 4, 3, x + 14 * k, y - up + 12)
    }
  },
  chime: (ctx, { x, ph, gold }, y) => {
    pool(ctx, x, y - 1, gold ? 14 : 10, gold ? 5 : 4, 'rgba(255,214,120,.42)')
    if (gold) pool(ctx, x, y - 24, 16, 16, `rgba(255,206,90,${0.16 + 0.12 * Math.sin(6 * ph)})`)
    sheetDraw(ctx, CHIME, Math.floor(6 * ph) % 4, gold ? 1 : 0, x, y - 8 + 2 * Math.sin(4 * ph))
  },
}
/** What was hit stands on; what flew or rang is gone. */
const gone = ({ k, done }: Obstacle): boolean => !!done && (k === 'bird' || k === 'chime')

/** Nothing trips him: he leaps every alley. */
function hop(x: number): number {
  // Measured from the middle of the alley's tile: 23 pixels away from it the height is 20 times
  // cos 45°, about 14, and from 46 on it is 0.
  const alley = ALLEYS.find((tx) => Math.abs(x - tx * 32 - 16) < HOP)
  return alley === undefined ? 0 : 20 * Math.cos(((x - alley * 32 - 16) / HOP) * (Math.PI / 2))
}
function drawPursuer(ctx: Ctx): void {
  const r = running.chase!
  const x = r.x - r.gap
  // The final leap peaks at 14 pixels after 0.175 s and ends at 0.35 s; min() holds it there,
  // where the sine would otherwise go on.
  const leap = r.over === 'lose' ? 14 * Math.sin(Math.PI * Math.min(1, r.overT / 0.35)) : hop(x)
  const cell =
    r.over === 'win' && r.overT > 0.5
      ? 9
      : r.over === 'lose'
        ? 8
        : leap
          ? 8
          : Math.floor(16 * G.world.time) % 8
  pool(ctx, x, r.tly, 17, 4.6)
  sheetDraw(ctx, HUZI, cell, 0, x, r.tly + 4 - leap)
  if (!r.over && r.gap < 52) drawWarning(ctx, { x, y: r.tly, t: G.world.time }, 58)
}
const pursuer: Standing = {
  // A getter, since this one object serves each run and his line can change during it; it may be
  // read only while there is a chase.
  get y() {
    return running.chase!.tly - 0.1
  },
  draw: drawPursuer,
}
/** All that moves in a run but the cat. */
export function runners(): readonly Standing[] {
  const r = running.chase
  if (!r) return []
  return [
    pursuer,
    ...r.obs
      .filter((o) => !gone(o))
      .map((o): Standing => {
        const y = LANES[o.lane]
        return { x: o.x, y: y - 0.05, draw: (ctx) => DRAW[o.k](ctx, o, y) }
      }),
  ]
}

/** The nearer he is, the redder and quicker the left edge beats. */
export function drawDanger(ctx: Ctx, vw: number, vh: number): void {
  const r = running.chase
  if (!r || r.over || r.gap >= NEAR) return
  const k = 1 - r.gap / NEAR
  // With a gap of 35, k is 0.5 and a beat lasts π / 6.5, about 0.48 s. feel() times the sound of
  // the heart by the same 4 + 5k, so the two must change together.
  const beat = 0.6 + 0.4 * Math.abs(Math.sin(r.t * (4 + 5 * k)))
  const red = ctx.createLinearGradient(0, 0, 0.45 * vw, 0)
  red.addColorStop(0, `rgba(190,24,30,${0.5 * k * beat})`)
  red.addColorStop(1, 'rgba(190,24,30,0)')
  ctx.fillStyle = red
  ctx.fillRect(0, 0, 0.45 * vw, vh)
}

export const installers = [
  installer(
    'v190_space3',
    (u) => {
      u.extend('player', 'draw', (prev) => (ctx) => {
        const r = running.chase
        if (!r || G.world.ctxMain !== ctx) return prev(ctx)
        // Blinks in sixteenths of a second: 0.2 s of stun left gives 3, which is odd, so the cat
        // is skipped.
        if (r.stun > 0 && Math.floor(16 * r.stun) % 2) return
        const low = r.t - running.landed < SQUASH.time ? -1 : r.t - running.jumped < SQUASH.time ? 1 : 0
        ctx.save()
        // The origin goes to the feet for the scaling and back again, because prev() draws at the
        // cat's own place; the feet thus stay put while the body changes. A landing gives about
        // 1.075 of the width and 0.93 of the height.
        ctx.translate(Math.round(r.x), Math.round(r.ly - r.jh))
        ctx.scale(1 - (low * SQUASH.by) / 40, 1 + (low * SQUASH.by) / 44)
        ctx.translate(-Math.round(r.x), -Math.round(r.ly))
        prev(ctx)
        ctx.restore()
      })
      u.extend('player', 'drawShadow', (prev) => (ctx) => {
        const r = running.chase
        if (!r) return prev(ctx)
        // At a height of 40 the shadow shrinks from 14 by 4 to 7.6 by 2, and it stays on the lane.
        pool(ctx, r.x, r.ly, 14 - 0.16 * r.jh, 4 - 0.05 * r.jh)
      })
    },
    4,
  ),
]
