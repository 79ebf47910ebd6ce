/*
 * Draws slanting beams from the crowns of trees near the view, a patch of flecks at the foot of
 * each, and at high level some drifting motes if a beam was drawn. Beam and flecks are painted
 * once, then stretched to size for each tree. A hash of the tree's position settles its beam's
 * place, length, width and rhythm, so these hold still from frame to frame while only the
 * brightness sways. The sun gives slant and strength, and fog makes the beams stronger.
 */
import type { Ctx } from '../../core/core.types'
import { G } from '../../game'
import { latticeHash, valueNoise } from '../../world/ground/noise'
import { surface } from '../../world/ground/surfaces'
import { thingsNear } from '../../world/things'
import { once } from '../light/glow'
import { fogAmount } from './fog'
import { wrap } from './noise'

const trees = thingsNear(
  (e) => !e.deco && !e.hidden && /^(tree_|willow|bamboo|n_pine|n_oak|n_chestnut)/.test(e.t),
)
const BIG = /big|oak|osm|willow/
/** Neighbouring trees share one beam. */
const APART = 46

/** A sheaf of narrow rays: one broad soft streak would lie on the picture like a smear on glass. */
const beam = once(() => {
  const [cv, ctx] = surface(32, 128)
  for (let x = 0; x < 32; x++) {
    // The half pixel keeps both edges alike: columns 0 and 31 get about 0.002, columns 15 and 16
    // nearly 1.
    const soft = Math.sin((Math.PI * (x + 0.5)) / 32) ** 2
    const ray = 0.5 + 0.5 * Math.sin(0.95 * x + 1.6 * Math.sin(0.31 * x))
    ctx.fillStyle = `rgba(255,236,190,${soft * (0.3 + 0.4 * ray)})`
    ctx.fillRect(x, 0, 1, 128)
  }
  const along = ctx.createLinearGradient(0, 0, 0, 128)
  along.addColorStop(0, 'rgba(0,0,0,0)')
  along.addColorStop(0.14, 'rgba(0,0,0,.85)')
  along.addColorStop(0.45, 'rgba(0,0,0,.6)')
  along.addColorStop(1, 'rgba(0,0,0,0)')
  // Only the gradient's alpha counts here: it thins the rays towards both ends and leaves their
  // colour alone.
  ctx.globalCompositeOperation = 'destination-in'
  ctx.fillStyle = along
  ctx.fillRect(0, 0, 32, 128)
  return cv
})
/** Where the rays meet the ground: flecks of sun between leaves. */
const flecks = once(() => {
  const [cv, ctx] = surface(96, 36)
  for (let y = 0; y < 36; y++)
    for (let x = 0; x < 96; x++) {
      const far = Math.hypot((x - 48) / 48, (y - 18) / 18)
      const leaf = valueNoise(x, 2 * y, 5, 4)
      // The bar rises from 0.5 in the middle to 0.9 at the rim, so the flecks thin out without a
      // hard edge.
      if (far > 1 || leaf < 0.5 + 0.4 * far) continue
      ctx.fillStyle = `rgba(255,226,170,${leaf > 0.64 + 0.4 * far ? 0.42 : 0.22})`
      ctx.fillRect(x, y, 1, 1)
    }
  return cv
})

const motes = Array.from({ length: 26 }, (_, i) => ({
  x: latticeHash(i, 1, 5),
  y: latticeHash(i, 2, 5),
  ph: 6.28 * latticeHash(i, 3, 5),
  sp: 0.5 + latticeHash(i, 4, 5),
}))
function drawMotes(ctx: Ctx, vw: number, vh: number, cx: number, cy: number, k: number): void {
  const t = G.world.time
  ctx.fillStyle = 'rgb(255,244,214)'
  for (const { x, y, ph, sp } of motes) {
    const a = (0.5 + 0.5 * Math.sin(1.3 * t * sp + ph)) * k * 0.7
    if (a < 0.03) continue
    // Motes follow nine tenths of the camera's way, so they seem to hang in the air rather than
    // stick to the screen; `wrap` brings those that leave one side back at the other.
    const px = x * vw + 14 * Math.sin(0.3 * t * sp + ph) + 2.5 * t * sp - 0.9 * cx
    const py = y * vh + 10 * Math.cos(0.23 * t * sp + ph) - 1.6 * t * sp - 0.9 * cy
    ctx.globalAlpha = a
    const size = sp > 1 ? 2 : 1
    ctx.fillRect(Math.round(wrap(px, vw)), Math.round(wrap(py, vh)), size, size)
  }
}

/** Sun through the crowns; added to the lit picture. */
export function drawShafts(ctx: Ctx, vw: number, vh: number, cx: number, cy: number): void {
  const level = G.fx.level()
  const sun = level === 'low' ? null : G.world.sun()
  if (!sun) return
  const t = G.world.time
  const low = Math.abs(sun.s)
  const clear = G.S.weather === 'cloud' ? 0.3 : 1
  // Cloud counts twice, here and in the sun's own alpha: at midday outside winter 0.34 * 0.32 /
  // 0.3 * 0.3 * 0.85 leaves about 0.09, still above the cut.
  const strength = clear * Math.min(1, sun.alpha / 0.3) * (0.85 + 0.15 * low ** 0.75)
  if (strength < 0.04) return
  const seen = 0.62 * strength * (1 + 1.1 * fogAmount())
  // Sideways pixels for each pixel down, away from the sun: a morning kx of 1.17 gives -0.58, so
  // the beam falls to the left.
  const lean = -0.5 * sun.kx
  const most = level === 'high' ? 12 : 8
  const drawn: [number, number][] = []
  ctx.globalCompositeOperation = 'lighter'
  for (const e of trees(cx, cy, vw, vh)) {
    if (drawn.length >= most) break
    if (e.x < cx - 60 || e.x > cx + vw + 60 || e.y < cy - 20 || e.y > cy + vh + 200) continue
    const hv = latticeHash(Math.floor(e.x), Math.floor(e.y), 3)
    if (hv < 0.12) continue
    const size = BIG.test(e.t) ? 1 : 0.8
    const x = Math.round(e.x - cx + (hv - 0.5) * e.s.w * 0.45)
    const y = Math.round(e.y - cy - e.s.h * 0.9)
    if (drawn.some(([a, b]) => Math.abs(a - x) < APART && Math.abs(b - y) < APART)) continue
    const alpha = Math.min(0.5, seen * (0.62 + 0.38 * Math.sin(0.5 * t + 20 * hv)) * size)
    if (alpha < 0.01) continue
    // Noted only after every test is passed, so a skipped tree neither uses up the limit nor keeps
    // its neighbours dark.
    drawn.push([x, y])
    const length = (110 + 70 * low) * (0.85 + 0.45 * hv) * size
    const w = (24 + 22 * hv) * (0.85 + 0.4 * low)
    ctx.globalAlpha = alpha
    ctx.save()
    ctx.translate(x, y)
    ctx.rotate(-Math.atan(lean))
    ctx.drawImage(beam(), -w / 2, 0, w, length)
    ctx.restore()
    ctx.globalAlpha = 0.75 * alpha
    const pw = Math.round(2.2 * w)
    // The patch is centred on a point 0.92 down the beam: 0.19 is half of the height factor 0.38.
    const px = Math.round(x + lean * length * 0.92 - pw / 2)
    ctx.drawImage(flecks(), px, Math.round(y + length * 0.92 - 0.19 * pw), pw, Math.round(0.38 * pw))
  }
  // The motes are laid on normally, so adding must end before them, and before whatever is drawn
  // next.
  ctx.globalCompositeOperation = 'source-over'
  if (drawn.length && level === 'high')
    drawMotes(ctx, vw, vh, cx, cy, Math.min(1, drawn.length / 3) * strength)
  ctx.globalAlpha = 1
}
