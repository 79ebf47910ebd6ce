/*
 * Draws moving water and, after dark, lamplight on water and puddles, in thin whole-pixel
 * rectangles. Two hooks joined to `fx` share the work: drawReflections paints the surface in world
 * coordinates, so its context must already be shifted by the camera, while finish subtracts the
 * camera itself and adds light on top. No state is kept between frames: motion comes from
 * `W.time`, varied by cell or lamp.
 */
import type { Ctx } from '../../core/core.types'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { G } from '../../game'
import { puddlesIn } from './puddles'

/** A curve stroked with soft edges smears: the same one in steps of whole pixels stays crisp. */
function wavyLine(ctx: Ctx, x: number, y: number, bend: number): void {
  let from = 2
  let row = Math.round(y)
  // Pixels that share a row become one rectangle. With y = 10 and bend = 4, s = 4 gives 10.54, so
  // pixels 2 and 3 are filled in row 10 and a new run begins in row 11.
  for (let s = 3; s <= 30; s++) {
    const u = (s - 2) / 28
    // NaN equals nothing, so the last step always writes out the run still open.
    const at = s === 30 ? NaN : Math.round(y + 2 * u * (1 - u) * bend + u * u)
    if (at === row) continue
    ctx.fillRect(x + from, row, s - from, 1)
    from = s
    row = at
  }
}

/** Current, ripples along the banks and glints of sun. */
function drawSurface(ctx: Ctx, cx: number, cy: number, vw: number, vh: number): void {
  const { world: W, util, fx, S } = G
  const t = W.time
  const high = fx.level() === 'high'
  const glints = S.weather === 'sun' && !!W.sun()
  const { w, h: rows } = W.map!
  // One colour for all, its strength by `globalAlpha`: a new colour a dash costs more than the dash.
  ctx.fillStyle = 'rgb(236,246,242)'
  for (
    let ty = Math.max(0, Math.floor(cy / 32));
    ty <= Math.min(rows - 1, Math.floor((cy + vh) / 32));
    ty++
  ) {
    const row = W.water[ty]!
    for (let tx = Math.max(0, Math.floor(cx / 32)); tx <= Math.min(w - 1, Math.floor((cx + vw) / 32)); tx++) {
      if (!row[tx]) continue
      const h = util.hash1(tx, ty)
      const [x, y] = [32 * tx, 32 * ty]
      // The dash sinks through its cell once in 1 / 0.35, about 2.9 units of time. Its strength is
      // zero at both ends, which hides the jump back to the top.
      const k = (0.35 * t + h) % 1
      ctx.globalAlpha = 0.22 * Math.sin(Math.PI * k)
      ctx.fillRect(Math.round(x + ((173 * h) % 26)), Math.round(y + 32 * k), 5, 1)
      // A neighbour beyond the map is undefined and counts as bank.
      if (high && !(row[tx - 1] && row[tx + 1])) {
        ctx.globalAlpha = 0.16
        for (let i = 0; i < 2; i++)
          wavyLine(
            ctx,
            x,
            y + 8 + 14 * i + 2 * Math.sin(1.3 * t + 9 * h + i),
            4 * Math.sin(2 * t + i + 5 * h),
          )
      }
      // Each cell sparkles for 0.25 / 2.3, about 0.11 units of time, once in about 3; the hash
      // spreads the moments.
      if (glints && (2.3 * t + 50 * h) % 7 < 0.25) {
        const [gx, gy] = [Math.round(x + ((311 * h) % 30)), Math.round(y + ((97 * h) % 30))]
        ctx.globalAlpha = 0.9
        ctx.fillRect(gx, gy, 2, 1)
        ctx.fillRect(gx + 1, gy - 1, 1, 3)
      }
    }
  }
  ctx.globalAlpha = 1
}

/** A warm gleam on every puddle below a lamp. */
function drawGleams(ctx: Ctx, cx: number, cy: number, vw: number, vh: number, k: number): void {
  ctx.fillStyle = 'rgb(255,140,60)'
  for (const p of puddlesIn(cx, cy, vw, vh)) {
    // Starting at the limit makes a puddle without a lamp in reach, or a world without lamps, drop
    // out below. At a distance of 70 the gleam has half its strength.
    let near = 140
    for (const lamp of G.world.lights) near = Math.min(near, Math.hypot(lamp.x - p.x, lamp.y - p.y))
    if (near >= 140) continue
    const w = Math.round(p.rx)
    const [x, y] = [Math.round(p.x - cx - w / 2), Math.round(p.y - cy)]
    ctx.globalAlpha = 0.8 * k * (1 - near / 140)
    ctx.fillRect(x, y, w, 1)
    ctx.globalAlpha /= 2
    ctx.fillRect(x + 2, y + 1, w - 3, 1)
  }
}

/** Lamp light trembling on the water, under lamps that stand at most four cells above it. */
function drawStreaks(ctx: Ctx, cx: number, cy: number, vw: number, vh: number, k: number): void {
  const W = G.world
  ctx.fillStyle = 'rgb(255,200,120)'
  for (const lamp of W.lights) {
    const x = lamp.x - cx
    if (x < -40 || x > vw + 40) continue
    const tx = Math.floor(lamp.x / 32)
    let ty = Math.floor(lamp.y / 32)
    const last = ty + 4
    while (ty <= last && !W.isWater(tx, ty)) ty++
    if (ty > last) continue
    // The higher the lamp hangs above the water's edge, the farther down its reflection lies.
    const y = 32 * ty - cy + 14 + 0.6 * (32 * ty - lamp.y)
    if (y < -60 || y > vh + 60) continue
    for (let i = 0; i < 6; i++) {
      const yy = y - 18 + 7 * i
      // Tested for each dash, so that a streak breaks off where the water ends.
      if (!W.isWater(tx, Math.floor((yy + cy) / 32))) continue
      const w = 7 + 3 * Math.sin(3 * W.time + i + lamp.x)
      ctx.globalAlpha = 0.5 * k * (1 - i / 7)
      ctx.fillRect(Math.round(x - w / 2), Math.round(yy), Math.round(w), 2)
    }
  }
}

export const installers = [
  installer('fx', () => {
    join('fx', {
      drawReflections: (ctx, W, cx, cy, vw, vh) => {
        if (G.fx.level() !== 'low' && W.map!.outdoor && G.fx.hasWater && !W.frozen)
          drawSurface(ctx, cx, cy, vw, vh)
      },
      finish: (ctx, vw, vh, W) => {
        const k = G.time.nightness()
        if (k < 0.1 || G.fx.level() === 'low' || !W.map!.outdoor || W.frozen) return
        const cx = Math.round(G.camera.x + G.camera.ox)
        const cy = Math.round(G.camera.y + G.camera.oy)
        ctx.globalCompositeOperation = 'lighter'
        if (G.S.weather === 'rain') drawGleams(ctx, cx, cy, vw, vh, k)
        if (G.fx.hasWater) drawStreaks(ctx, cx, cy, vw, vh, k)
        // The helpers leave their last alpha behind, and later drawing must not inherit it or the
        // added blending.
        ctx.globalAlpha = 1
        ctx.globalCompositeOperation = 'source-over'
      },
    })
  }),
]
