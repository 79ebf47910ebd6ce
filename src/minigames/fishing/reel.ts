import type { FishDef } from '../../data/types'
import { G } from '../../game'

/** The fight: a frame to hold over a fish. All places are shares of the track, 0 at the bottom. */
export interface Reel {
  /** Lower edge of the frame, its speed and its height. */
  bar: number
  vel: number
  size: number
  fish: number
  /** Where the fish is heading, and the seconds until it thinks again. */
  target: number
  tt: number
  /** 1 is caught, 0 is gone. */
  prog: number
  inside: boolean
}

const PULL = 2.9
const FALL = 2.4
const FASTEST = 1.6
const BOUNCE = 0.3
/** The fish may peep out so far. */
const EDGE = 0.02
const GAIN = 0.34
const LOSS = 0.22

export const newReel = ({ diff }: FishDef): Reel => ({
  bar: 0.1,
  vel: 0,
  size: 0.34 - 0.1 * diff,
  fish: 0.3,
  target: 0.5,
  tt: 0,
  prog: 0.3,
  inside: true,
})

/** One step; strong fish are quick and cost more while they are out. */
export function stepReel(g: Reel, { diff, move }: FishDef, dt: number, held: boolean): void {
  const { clamp, damp, rnd } = G.util
  g.tt -= dt
  if (g.tt <= 0) {
    if (move === 'dart' || (move === 'mixed' && rnd(0, 1) < 0.5)) {
      g.target = rnd(0, 1)
      g.tt = rnd(0.35, 0.9) / (0.6 + diff)
    } else {
      g.target = clamp(g.fish + rnd(-0.35, 0.35), 0, 1)
      g.tt = rnd(0.6, 1.4)
    }
  }
  g.fish = damp(g.fish, g.target, (move === 'dart' ? 6 : 2.5) * (0.25 + 0.9 * diff), dt)

  g.vel = clamp(g.vel + (held ? PULL : -FALL) * dt, -FASTEST, FASTEST)
  g.bar += g.vel * dt
  if (g.bar < 0) {
    g.bar = 0
    g.vel = Math.abs(g.vel) * BOUNCE
  } else if (g.bar > 1 - g.size) {
    g.bar = 1 - g.size
    g.vel = -Math.abs(g.vel) * BOUNCE
  }

  g.inside = g.fish >= g.bar - EDGE && g.fish <= g.bar + g.size + EDGE
  g.prog += (g.inside ? GAIN : -LOSS * (0.7 + diff)) * dt
}
