/*
 * Paints what the cat needs to see in the garden: rings on the ground, gems, dusk and danger over
 * the view, and the cat itself, faint when hidden. Nothing here decides the game; it all reads the
 * watchers, the scene and the record anew at each drawing. Data places are in tiles and become
 * pixels through `T`. What lies over the view must also take off the camera's `cx` and `cy`.
 */
import type { Ctx } from '../../../core/core.types'
import { installer } from '../../../core/units'
import { BUSHES, GRASS, HEAP, LOOT, VEG } from '../../../data/outskirts/places/garden'
import { onceASize } from '../../../effects/light/glow'
import { G } from '../../../game'
import { surface } from '../../../world/ground/surfaces'
import { type Sheet, sheetDraw } from '../../../world/spaces/sheet'
import { hourNow } from '../../outskirts'
import { ground, watchers } from './garden'
import { hidden, record, scene } from './scene'
import { drawSight } from './watcher.draw'

const T = 32
const MOUTHFUL: Sheet = { picture: 'assets/v190/sp/mouthful.webp', w: 22, h: 12 }
const HIDING = [...GRASS, ...BUSHES, HEAP]

function ring(ctx: Ctx, x: number, y: number, rx: number, ry: number, colour: string, dashed = false): void {
  ctx.strokeStyle = colour
  ctx.lineWidth = 1.5
  if (dashed) ctx.setLineDash([4, 4])
  ctx.beginPath()
  ctx.ellipse(Math.round(x), Math.round(y), rx, ry, 0, 0, 2 * Math.PI)
  ctx.stroke()
  // Put back, or later strokes on the same context would be dashed too.
  if (dashed) ctx.setLineDash([])
}
/** What the cat must know lies on the ground: loot, hiding places near by, and all that is watched. */
function drawGround(ctx: Ctx): void {
  const { x, y } = G.player
  const t = G.world.time
  for (const who of watchers()) {
    drawSight(ctx, who)
    // a paw that moves this near is noticed, wherever they look
    const far = Math.hypot(who.x - x, who.y - y) - who.smell * T
    // `far` is measured from the ring's edge and is negative inside it. The ring fades in from 60
    // pixels: at 30 its strength is 0.2, at the edge and within 0.4.
    if (who.awake && !who.alarm && far < 60)
      ring(
        ctx,
        who.x,
        who.y,
        who.smell * T,
        who.smell * T,
        `rgba(255,238,190,${0.4 * (1 - Math.max(0, far) / 60)})`,
        true,
      )
  }
  VEG.forEach(([vx, vy], i) => {
    // The place in `VEG` is part of the key, so reordering that list would tie the marks to other
    // vegetables.
    if (record().taken?.[`veg${i}`]) return
    const k = 1 + 0.1 * Math.sin(3 * t + i)
    const close = Math.hypot(vx * T - x, vy * T - y) < 90
    ring(ctx, vx * T, vy * T, 12 * k, 6 * k, 'rgba(122,74,42,.5)')
    // Lies a pixel above the brown ring, which shows beneath as an outline. It is at full strength
    // within 90 pixels.
    ring(ctx, vx * T, vy * T - 1, 12 * k, 6 * k, `rgba(255,220,96,${close ? 1 : 0.7})`)
  })
  for (const [hx, hy] of HIDING) {
    const d = Math.hypot(hx * T - x, hy * T - y)
    // Strength grows as the cat comes near: 0.1 at 150 pixels, 0.275 at 75 and 0.45 on the spot.
    if (d < 150)
      ring(ctx, hx * T, hy * T - 6, 32, 15, `rgba(244,250,224,${0.35 * (1 - d / 150) + 0.1})`, true)
  }
}

function gem(ctx: Ctx, x: number, y: number): void {
  for (const [r, colour] of [
    [6, '#7a4a2a'],
    [5, '#fad65c'],
    [2, '#fff8ce'],
  ] as const) {
    ctx.fillStyle = colour
    // One row at a time, widest in the middle: for r = 6 it is 1 pixel at the tips and 13 across
    // the centre.
    for (let j = -r; j <= r; j++) ctx.fillRect(x - (r - Math.abs(j)), y + j, 2 * (r - Math.abs(j)) + 1, 1)
  }
}
/** Dark corners, painted once for each size of the view. */
const corners = onceASize((w, h) => {
  const [cv, ctx] = surface(w, h)
  ctx.fillStyle = 'rgba(24,36,60,0.1)'
  ctx.fillRect(0, 0, w, h)
  // The middle stays clear up to half the shorter side: in a view of 800 by 600 the dark begins at
  // 300 and is full at 580.
  const g = ctx.createRadialGradient(
    w / 2,
    h / 2,
    0.5 * Math.min(w, h),
    w / 2,
    h / 2,
    0.58 * Math.hypot(w, h),
  )
  g.addColorStop(0, 'rgba(14,16,44,0)')
  g.addColorStop(0.5, 'rgba(14,16,44,0.14)')
  g.addColorStop(1, 'rgba(14,16,44,0.58)')
  ctx.fillStyle = g
  ctx.fillRect(0, 0, w, h)
  return cv
})
/** Danger beats red from the edges while the cat can be seen. */
function drawDanger(ctx: Ctx, w: number, h: number): void {
  // The worst watcher counts. Sleepers give 0, an alarm 1.4 and the others their suspicion; the
  // leading 0 gives an answer even with no watchers.
  const danger = Math.max(0, ...watchers().map((who) => (!who.awake ? 0 : who.alarm ? 1.4 : who.sus)))
  if (danger <= 0.12 || hidden()) return
  // Swings between 0.55 and 1, and faster with danger: the factor is 5 at 0.5 and 8.6 in an alarm.
  const beat = 0.55 + 0.45 * Math.abs(Math.sin(G.world.time * (3 + 4 * danger)))
  // Greater danger brings the red further in: it starts at 0.45 of the shorter side for 0.5, and
  // at 0.3 in an alarm, where the cap holds.
  const inner = (0.55 - Math.min(0.25, 0.2 * danger)) * Math.min(w, h)
  const red = ctx.createRadialGradient(w / 2, h / 2, inner, w / 2, h / 2, 0.55 * Math.hypot(w, h))
  red.addColorStop(0, 'rgba(190,24,30,0)')
  red.addColorStop(1, `rgba(190,24,30,${Math.min(1, danger) * 0.4 * beat})`)
  ctx.fillStyle = red
  ctx.fillRect(0, 0, w, h)
}
function drawFireflies(ctx: Ctx, w: number, h: number): void {
  const hour = hourNow()
  if (hour < 17 && hour >= 6.5) return
  const t = G.world.time
  for (let i = 0; i < 16; i++) {
    // Hashes of the number stand in for stored flies, so each keeps its place and rhythm from one
    // drawing to the next.
    const [bx, by, p] = [G.util.hash1(i, 1), G.util.hash1(i, 2), 6 * G.util.hash1(i, 3)]
    const s = 0.02 + 0.03 * G.util.hash1(i, 4)
    // Adding 1 before the remainder wraps a fly that drifts off the left: -0.03 becomes 0.97.
    const x = (bx + 0.05 * Math.sin(6 * s * t + p) + 1) % 1
    const y = (by + 0.06 * Math.cos(5 * s * t + p) + 1) % 1
    ctx.fillStyle = `rgba(230,255,150,${0.25 + 0.75 * Math.abs(Math.sin(1.6 * t + p))})`
    ctx.fillRect(Math.round(x * w), Math.round(y * h), 2, 2)
  }
}
function drawOver(ctx: Ctx, w: number, h: number, cx: number, cy: number): void {
  if (scene.ejecting) return
  ctx.drawImage(corners(w, h), 0, 0)
  drawDanger(ctx, w, h)
  VEG.forEach(([vx, vy], i) => {
    if (record().taken?.[`veg${i}`]) return
    const x = Math.round(vx * T - cx)
    const y = Math.round(vy * T - 32 + 2.5 * Math.sin(4 * G.world.time + 1.7 * i) - cy)
    // Ten pixels of margin let a gem slide over the edge instead of popping out.
    if (x > -10 && y > -10 && x < w + 10 && y < h + 10) gem(ctx, x, y)
  })
  drawFireflies(ctx, w, h)
}
function drawMouthful(ctx: Ctx, item: string): void {
  const { x, y, dir } = G.player
  // Seen from behind, the cat's head would cover what it carries.
  if (dir === 'up') return
  // An item not in `LOOT` gives -1 and is shown with frame 2.
  const sort = LOOT.indexOf(item as (typeof LOOT)[number])
  const [dx, dy] = dir === 'down' ? [0, -14] : [dir === 'left' ? -13 : 13, -14]
  sheetDraw(ctx, MOUTHFUL, sort < 0 ? 2 : sort, 0, x + dx, y + dy, dir === 'left')
}

export const installers = [
  installer(
    'v190_space3',
    (u) => {
      // The garden space must be defined by now, since its `over` is set right after.
      ground.shadow = drawGround
      G.spaces.SP.garden!.over = drawOver
      u.extend('player', 'draw', (prev) => (ctx) => {
        if (G.world.id !== 'garden') return prev(ctx)
        const faint = hidden()
        // Set before both drawings, so the mouthful is as faint as the cat; it comes second to lie
        // on top. The strength goes back to 1 for whatever is drawn next.
        if (faint) ctx.globalAlpha = 0.72
        prev(ctx)
        if (scene.carry) drawMouthful(ctx, scene.carry)
        ctx.globalAlpha = 1
      })
    },
    7,
  ),
]
