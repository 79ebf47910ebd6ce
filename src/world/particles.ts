/*
 * Makes, moves and draws the small bits thrown up by work and steps, and ages and draws the
 * ripples on water. `burst` and `footstep` push records onto `G.world.particles`; `moveParticles`
 * advances them by the frame's time and drops the spent ones, and the two draw functions fade what
 * is left by its age. Drawing expects a context already shifted by the camera, as positions are in
 * world pixels.
 */
import type { Ctx } from '../core/core.types'
import { G } from '../game'
import type { Particle, World } from './world.types'

const PUFF: Record<string, readonly string[]> = {
  dirt: ['#7e6046', '#a0805e', '#5f4838'],
  water: ['#bcd6d6', '#9ec2c6', '#e8f2f0'],
  leaf: ['#7a9868', '#9cb47c', '#5e7e58'],
  stone: ['#a8a69c', '#c2c0b6'],
  spark: ['#f4efe2', '#e8d27a'],
  wood: ['#8a6a4c', '#b08c64'],
  coin: ['#f3ca4c', '#dba536', '#fff6c8'],
  tile: ['#9a6f62', '#5b6a86', '#3f4e6c'],
  feather: ['#f2eee4', '#d9d6d0'],
  dust: ['rgba(226,196,190,.6)', 'rgba(226,206,200,.4)'],
  grain: ['#f5d678', '#d4a53f', '#fff2bd'],
}
const STEP: Record<string, { n: readonly [walking: number, running: number]; colours: readonly string[] }> = {
  grass: { n: [3, 5], colours: ['#91ae67', '#b1c983', '#658a55', '#b8ae70'] },
  dirt: { n: [2, 4], colours: ['#8c6950', '#ac8661', '#6c5141'] },
  stone: { n: [1, 1], colours: ['#a5a49b', '#c3bdb0'] },
  wood: { n: [1, 1], colours: ['#b59879', '#d0b89d'] },
}
const ANY_STEP = { n: [1, 1], colours: ['#aaa'] } as const
const RIPPLE_LIFE = 0.9

/** Short-lived bits: puffs of work and paws. */
export const particles = () =>
  ({
    // Gravity pulls against the upward start: at vy = -70 and g = 220 a bit climbs for about 0.32
    // s and some 11 pixels, then falls. An unknown kind gives white bits.
    burst: (x, y, kind, n = 6) => {
      const { rnd, pick } = G.util
      const colours = PUFF[kind] ?? ['#fff']
      for (let i = 0; i < n; i++)
        G.world.particles.push({
          x: x + rnd(-6, 6),
          y: y + rnd(-6, 2),
          vx: rnd(-40, 40),
          vy: rnd(-70, -20),
          g: 220,
          t: 0,
          life: rnd(0.3, 0.6),
          c: pick(colours),
          s: kind === 'spark' ? 1 : 2,
        })
    },

    // Bits fly back against the sideways heading: with dir[0] = 1, vx runs from -32 to 8. Walking
    // up or down adds nothing.
    footstep: (x, y, surface, running, dir) => {
      const { rnd, pick } = G.util
      const { n, colours } = STEP[surface] ?? ANY_STEP
      const leaf = surface === 'grass'
      for (let i = 0; i < n[running ? 1 : 0]; i++)
        G.world.particles.push({
          x: x + rnd(-5, 5),
          y: y + rnd(-3, 0),
          vx: rnd(-20, 20) - 12 * dir[0],
          vy: rnd(-32, -12),
          g: leaf ? 130 : 180,
          t: 0,
          life: rnd(0.24, 0.46),
          c: pick(colours),
          s: 1,
          leaf,
          angle: rnd(-0.7, 0.7),
        })
    },
  }) satisfies Partial<World>

export function moveParticles(W: World, dt: number): void {
  for (const p of W.particles) {
    p.t += dt
    p.x += p.vx * dt
    p.y += p.vy * dt
    p.vy += p.g * dt
  }
  // A new list is made only when something has expired, so most frames allocate nothing. Don't
  // hold on to the old array across frames.
  if (W.particles.some((p) => p.t >= p.life)) W.particles = W.particles.filter((p) => p.t < p.life)
  // A ripple may start with a negative t as a delay: from -0.3 it stays unseen for 0.3, then lives
  // its full 0.9.
  for (const r of W.ripples) r.t += dt
  if (W.ripples.some((r) => r.t >= RIPPLE_LIFE)) W.ripples = W.ripples.filter((r) => r.t < RIPPLE_LIFE)
}

function drawLeaf(ctx: Ctx, p: Particle, x: number, y: number): void {
  const turn = (p.angle ?? 0) + 8 * p.t
  const [cos, sin] = [Math.cos(turn), Math.sin(turn)]
  // This replaces the camera's shift rather than adding to it, so x and y must already be relative
  // to the view.
  ctx.setTransform(cos, sin, -sin, cos, x, y)
  ctx.fillRect(-1, -2, 2, 4)
}

export function drawParticles(ctx: Ctx, W: World, cx: number, cy: number): void {
  for (const p of W.particles) {
    ctx.globalAlpha = Math.max(0, 1 - p.t / p.life)
    ctx.fillStyle = p.c
    // `drifts` is the phase of a sway of up to 9 pixels, and 0 counts as drifting too. Only the
    // drawn place sways; `p.x` is left alone.
    const x = Math.round(p.drifts === undefined ? p.x : p.x + 9 * Math.sin(2.2 * p.t + p.drifts))
    const y = Math.round(p.y)
    if (p.leaf) {
      drawLeaf(ctx, p, x - cx, y - cy)
      // Puts the camera's shift back, or the next square bit would land in the leaf's turned
      // frame.
      ctx.setTransform(1, 0, 0, 1, -cx, -cy)
    } else ctx.fillRect(x, y, p.s, p.s)
  }
  ctx.globalAlpha = 1
}

export function drawRipples(ctx: Ctx, W: World): void {
  if (!W.ripples.length) return
  ctx.lineWidth = 1
  for (const r of W.ripples) {
    if (r.t < 0) continue
    const { wide = 10 } = r
    ctx.strokeStyle = r.wide ? 'rgba(238,246,234,0.9)' : 'rgba(226,238,236,0.6)'
    ctx.globalAlpha = Math.max(0, 1 - r.t / RIPPLE_LIFE)
    ctx.beginPath()
    // At the default width of 10, a ripple with t = 0.5 has radii 7 and 3.
    ctx.ellipse(r.x, r.y, 2 + wide * r.t, 1 + 0.4 * wide * r.t, 0, 0, Math.PI * 2)
    ctx.stroke()
  }
  ctx.globalAlpha = 1
}
