/*
 * Changes how the cat moves, sounds, acts and is drawn while a vehicle is in use. After the cat's
 * own update, roll turns its velocity into angle, side, wheel distance and timers in the shared
 * G.vehicles.H, and the drawing overrides read them from there. The overrides wrap the earlier
 * handler as prev and fall back on it when no vehicle is in use.
 */
import { guard } from '../core/guard'
import type { Ctx } from '../core/core.types'
import { installer } from '../core/units'
import { CAT_SHEET } from '../data/cat/sheet'
import type { Dir } from '../data/types'
import { VEHICLES } from '../data/vehicles/vehicles'
import { G } from '../game'
import { cartShadow, drawCart, drawCatCell, drawRide, rideShadow } from './vehicles.draw'
import { face, HOP, sectorOf } from './vehicles'

/** What is different while the cat sits in a vehicle or pushes one. */

const MOVES = 10
const TURN = 9
/** Says that the paws are busy; false when they aren't. */
function busyPaws(): boolean {
  const V = G.vehicles
  if (!V.mounted()) return false
  G.ui.toast(V.riding() ? '先下车。' : '先松开手推车。', 1.2)
  return true
}

function roll(dt: number): void {
  const V = G.vehicles
  const key = V.mounted()
  if (!key) return
  const { H } = V
  const { vx, vy, dir } = G.player
  const speed = Math.hypot(vx, vy)
  H.t += dt
  H.hop = Math.max(0, H.hop - dt)
  H.moving = speed > MOVES
  if (key === 'cart') face(dir)
  else if (H.moving) {
    // West is folded onto east, so the angle stays between −90 and 90 and flip alone tells the
    // side: vx −50 with vy 50 gives 45 and flip true.
    const target = (Math.atan2(vy, Math.abs(vx)) * 180) / Math.PI
    // A frame of 0.02 s closes 18% of the gap; the cap of 1 keeps a long frame from swinging past
    // the target.
    H.ang += (target - H.ang) * Math.min(1, TURN * dt)
    // Close to straight up or down the last side is kept: at speed 100, vx must exceed 30 before
    // the picture is mirrored.
    if (Math.abs(vx) > 0.3 * speed) H.flip = vx < 0
  }
  H.dist += speed * dt
  V.state().dist = H.dist
}

/** The cell of the cat's sheet that sits in the vehicle. */
function seated(dir: Dir): number {
  const { t, hop } = G.vehicles.H
  const cells = (anim: string): readonly number[] => G.player.frames(anim, dir)
  // The hop counts down from HOP, so the share already passed picks the cell: with 0.18 of 0.36 s
  // left it is cell 3.
  if (hop > 0) return cells('hop')[Math.min(5, Math.floor((1 - hop / HOP) * 6))]!
  const blink = CAT_SHEET.extras.idleBlink[dir]
  if (blink !== undefined && t % 4 > 3.85) return blink
  const idle = cells('idle')
  return idle[Math.floor(t * 4) % idle.length]!
}
function drawRider(ctx: Ctx, key: 'trike' | 'mech'): boolean {
  const { ang, flip, dist, moving } = G.vehicles.H
  const { x, y } = G.player
  const sector = sectorOf(ang)
  const dir = sector === 'S' ? 'down' : sector === 'N' ? 'up' : flip ? 'left' : 'right'
  // One pixel up on alternate stretches of 7 pixels: lifted at a distance of 8, down again at 15.
  const bump = moving && Math.floor(dist / 7) % 2 ? 1 : 0
  return drawRide(ctx, { key, x, y, sector, flip, dist }, (cx, cy) =>
    drawCatCell(ctx, seated(dir), cx, cy - bump),
  )
}

export const installers = [
  installer(
    'v190_veh',
    (u) => {
      u.extend('load', 'speedMul', (prev) => () => {
        const V = G.vehicles
        const key = V.mounted()
        if (!key) return prev()
        const t = VEHICLES[key]
        // A ride's factor replaces that of the load carried, while a cart's is multiplied with it.
        return t.kind === 'ride' ? t.mul : prev() * (V.cargoN() ? t.mulLoad : t.mulEmpty)
      })
      u.extend('load', 'canRun', (prev) => () => !G.vehicles.mounted() && prev())
      u.extend('player', 'update', (prev) => (dt) => {
        // nobody naps at the handlebar
        if (G.vehicles.mounted()) G.player.idleT = 0
        prev(dt)
        roll(dt)
      })
      u.extend('audio', 'sfx', (prev) => (name, rate) => {
        // G.S is tested before riding(), which reads the record out of it. A pushed cart leaves
        // the steps audible.
        if (name !== 'step' || !G.S || !G.vehicles.riding()) prev(name, rate)
      })

      u.extend('player', 'drawShadow', (prev) => (ctx) => {
        const V = G.vehicles
        const key = V.mounted()
        const { x, y } = G.player
        if (key && key !== 'cart') {
          const { ang, flip } = V.H
          rideShadow(ctx, { key, x, y, sector: sectorOf(ang), flip })
          return
        }
        if (key) cartShadow(ctx, G.player)
        prev(ctx)
      })
      u.extend('player', 'draw', (prev) => (ctx) => {
        const V = G.vehicles
        const key = ctx === G.world.ctxMain ? V.mounted() : null
        if (!key) return prev(ctx)
        if (key === 'cart') {
          // to the viewer the cat walks behind the cart
          const behind = G.player.dir === 'down'
          if (behind) prev(ctx)
          guard('cart', () => drawCart(ctx, G.player, V.H.dist))
          if (!behind) prev(ctx)
          return
        }
        let drawn = false
        guard('vehicle', () => {
          drawn = drawRider(ctx, key)
        })
        // Until the vehicle's picture has loaded, the cat is drawn on foot instead of vanishing.
        if (!drawn) prev(ctx)
      })
    },
    2,
  ),
  // above whatever else the action button and the tools may do
  installer('v220_finalize', (u) => {
    u.extend('player', 'smart', (prev) => () => {
      if (G.player.probe() || !busyPaws()) prev()
    })
    u.extend('player', 'smartPreview', (prev) => () => (G.vehicles.mounted() ? null : prev()))
    for (const deed of ['useTool', 'pounce'] as const)
      u.extend('player', deed, (prev) => () => {
        if (!busyPaws()) prev()
      })
  }),
]
