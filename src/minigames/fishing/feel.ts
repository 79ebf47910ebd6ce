import { G } from '../../game'

/** How the water tells of the fish. Tried with simulated players of different patience. */

/** Seconds before the bite at which the fish's shadow sets out for the bobber. */
export const SHADOW = 1.5
/** Its length in pixels: size and temper are seen before the hook is set. */
export const shadowLength = (diff: number): number => 12 + 26 * diff
/** Pixels that the bobber goes under at the bite. It never dips before: an early press ends the cast. */
export const DIP = 5
/** Pixels that the rod's tip bends, and drops a second round the line: both more while the fish is outside the frame. */
export const bend = (diff: number, inside: boolean): number => (inside ? 5 : 10) + 8 * diff
export const drops = (diff: number, inside: boolean): number => (inside ? 6 : 16) + 16 * diff
/** Seconds between two clicks of the reel, and their pitch: both tell how near the catch is. */
export const click = (prog: number): number => 0.16 - 0.1 * prog
export const pitch = (prog: number): number => 0.85 + 0.6 * prog

const WATER = ['#eef6ea', '#eef6ea', '#b8dacb'] as const
/** Drops thrown up round a point; `force` is their speed in pixels a second. */
export function splash(x: number, y: number, n: number, force: number): void {
  const { pick, rnd } = G.util
  for (let i = 0; i < n; i++)
    G.world.particles.push({
      ...{ x: x + rnd(-3, 3), y, t: 0, life: rnd(0.35, 0.55), g: 420 },
      ...{ vx: rnd(-0.5, 0.5) * force, vy: -force * rnd(0.5, 1.2) },
      ...{ c: pick(WATER), s: i % 2 ? 2 : 1 },
    })
}
/** Two rings, one after the other; under ice there is only room for small ones. */
export function ring(x: number, y: number, wide: number): void {
  const grow = G.world.frozen ? 7 : wide
  for (const t of [0, -0.18]) G.world.ripples.push({ x, y, t, wide: grow })
}
