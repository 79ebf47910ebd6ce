/*
 * Keeps, moves and draws what floats over the title, and the birds that cross it now and then.
 * setSeason fills the particle list, step moves everything by a time in seconds and replaces
 * particles that have left, and draw paints the present state without changing it. The owner has
 * to set width and height before setSeason, or the particles all start in one corner, and has to
 * rescale their positions when the size changes. Birds don't depend on the season and stay when it
 * changes.
 */
import { SUMMER, WINTER } from '../../data/seasons'
import { random } from '../random'

/** Petals, fireflies, leaves or snow over the title, by season. Sizes follow the layer's, so that it looks the same everywhere. */

export interface Particle {
  x: number
  y: number
  /** Depth, 0.5 to 1.3: near ones are larger and faster. */
  z: number
  phase: number
  turn: number
}
interface Bird {
  x: number
  y: number
  speed: number
  phase: number
  size: number
}
type Surface = Pick<
  CanvasRenderingContext2D,
  | 'beginPath'
  | 'arc'
  | 'ellipse'
  | 'fill'
  | 'fillStyle'
  | 'stroke'
  | 'strokeStyle'
  | 'lineWidth'
  | 'lineCap'
  | 'moveTo'
  | 'quadraticCurveTo'
  | 'createRadialGradient'
>

const COUNT = [34, 26, 34, 90]
const ROUND = 6.28

export class TitleParticles {
  season = 0
  width = 0
  height = 0
  particles: Particle[] = []
  private birds: Bird[] = []
  /**
   * Seconds until the next bird; after the first, each wait is between 8 and 18.
   */
  private nextBird = 3
  private time = 0

  /**
   * Scale against a layer of 844 by 390, where it is 1. The tighter side decides: 844 by 780 still
   * gives 1, 422 by 390 gives 0.5.
   */
  private get unit(): number {
    return Math.min(this.height / 390, this.width / 844)
  }

  setSeason(season: number): void {
    this.season = season
    this.particles = Array.from({ length: COUNT[season]! }, () => this.place(true))
  }

  /**
   * With `anywhere` the particles are spread out, so that a new season is there at once. Without
   * it one enters from just above the top edge, except in summer, when it appears somewhere in the
   * lower half.
   */
  private place(anywhere: boolean): Particle {
    const { width, height, season } = this
    const rest = { z: 0.5 + random() * 0.8, phase: random() * ROUND, turn: random() * ROUND }
    if (season === SUMMER) {
      const y = anywhere ? 0.35 + random() * 0.6 : 0.5 + random() * 0.5
      return { x: random() * width, y: y * height, ...rest }
    }
    return { x: random() * 1.1 * width, y: anywhere ? random() * height : -10 * this.unit, ...rest }
  }

  step(dt: number): void {
    const { width, height, season, unit } = this
    const t = (this.time += dt)
    for (const [i, p] of this.particles.entries()) {
      if (season === WINTER) {
        // The sway runs from -2 to 14 units a second, so snow drifts to the right on the whole.
        p.x += (8 * Math.sin(0.6 * t + p.phase) + 6) * unit * dt
        p.y += (20 + 22 * p.z) * unit * dt
      } else if (season === SUMMER) {
        p.x += 12 * Math.sin(0.5 * t + p.phase) * unit * dt
        p.y += 9 * Math.cos(0.4 * t + p.phase) * unit * dt
      } else {
        p.x += (10 + 12 * p.z + 12 * Math.sin(t + p.phase)) * unit * dt
        p.y += (16 + 14 * p.z) * unit * dt
        p.turn += 0.8 * dt
      }
      // Only the bottom and right edges count: what falls comes in over the top, and its drift
      // leads to the right.
      if (p.y <= height + 10 && p.x <= width + 20) continue
      const fresh = this.place(false)
      // Shifts the entry to the left of what place chose, up to 10 units outside, because the
      // drift carries it back to the right.
      if (season !== SUMMER) fresh.x = -10 * unit + random() * 0.9 * width
      this.particles[i] = fresh
    }
    this.fly(dt)
  }

  private fly(dt: number): void {
    const { unit, width } = this
    this.nextBird -= dt
    if (this.nextBird <= 0) {
      this.nextBird = 8 + random() * 10
      this.birds.push({
        x: -20 * unit,
        y: (40 + random() * 90) * unit,
        speed: (34 + random() * 22) * unit,
        phase: random() * 6,
        size: (0.7 + random() * 0.5) * unit,
      })
    }
    for (const bird of this.birds) {
      bird.x += bird.speed * dt
      bird.y -= 2.5 * unit * dt
    }
    if (this.birds.some((bird) => bird.x > width + 30 * unit))
      this.birds = this.birds.filter((bird) => bird.x <= width + 30 * unit)
  }

  draw(ctx: Surface): void {
    for (const p of this.particles) this.drawParticle(ctx, p)
    ctx.strokeStyle = 'rgba(38, 40, 36, 0.7)'
    ctx.lineWidth = 1.4 * this.unit
    ctx.lineCap = 'round'
    for (const { x, y, phase, size: b } of this.birds) {
      // Height of the wing tips against the body, swinging both ways; 9 radians a second make
      // about 1.4 beats.
      const beat = 3.2 * b * Math.sin(9 * this.time + phase)
      ctx.beginPath()
      ctx.moveTo(x - 7 * b, y - beat)
      ctx.quadraticCurveTo(x - 3 * b, y - 4 * b, x, y)
      ctx.quadraticCurveTo(x + 3 * b, y - 4 * b, x + 7 * b, y - beat)
      ctx.stroke()
    }
  }

  private drawParticle(ctx: Surface, { x, y, z, phase, turn }: Particle): void {
    const { season, time } = this
    const size = 5 * this.unit * z
    ctx.beginPath()
    if (season === WINTER) {
      // Nearer flakes are more solid: a z of 0.5 gives about 0.65, one of 1.3 gives 0.9.
      ctx.fillStyle = `rgba(255, 255, 255, ${0.5 + (0.4 * z) / 1.3})`
      ctx.arc(x, y, 0.55 * size, 0, 2 * Math.PI)
    } else if (season === SUMMER) {
      // The glow reaches zero at the radius of the circle below, so no rim shows.
      const glow = ctx.createRadialGradient(x, y, 0, x, y, 3 * size)
      glow.addColorStop(0, `rgba(255, 236, 150, ${0.35 + 0.65 * Math.abs(Math.sin(1.6 * time + phase))})`)
      glow.addColorStop(1, 'rgba(255, 236, 150, 0)')
      ctx.fillStyle = glow
      ctx.arc(x, y, 3 * size, 0, 2 * Math.PI)
    } else {
      const leaf = z > 1 ? 'rgba(214, 150, 64, 0.9)' : 'rgba(196, 98, 52, 0.88)'
      // Season 0 is falsy and gets the petal colour; in the other one that comes here, depth picks
      // between two leaf colours.
      ctx.fillStyle = season ? leaf : 'rgba(246, 190, 200, 0.88)'
      ctx.ellipse(x, y, 1.2 * size, 0.75 * size, turn + 0.6 * Math.sin(1.3 * time + phase), 0, 2 * Math.PI)
    }
    ctx.fill()
  }
}
