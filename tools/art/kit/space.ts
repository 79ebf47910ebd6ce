/** A creature's own space (forward, to its right, up) as seen on the picture from each facing. */
import type { Joint } from './figure'

export type Facing = 'down' | 'right' | 'left' | 'up'
export type ForwardUp = readonly [forward: number, up: number]
export type ForwardRightUp = readonly [forward: number, right: number, up: number]
/** A place on the picture; greater depth is nearer to the viewer. */
export interface Spot {
  x: number
  y: number
  depth: number
}
export type Place = (forward: number, right: number, up: number) => Spot

/** Nearer to the viewer is lower on the picture, but only so far that a stretched creature still fits its cell. */
const DEPTH_ON_SCREEN = 0.25,
  MOST_DEPTH = 1.5

/** Seen from either side the creature's right is the near side: a left view is a right view mirrored, then lit. */
export function placeIn(cell: { footX: number; ground: number }, facing: Facing): Place {
  return (forward, right, up) => {
    const [across, depth] =
      facing === 'right'
        ? [forward, right]
        : facing === 'left'
          ? [-forward, right]
          : facing === 'down'
            ? [-right, forward]
            : [right, -forward]
    const lowered = Math.max(-MOST_DEPTH, Math.min(MOST_DEPTH, depth * DEPTH_ON_SCREEN))
    return { x: cell.footX + 0.5 + across, y: cell.ground - up + lowered, depth }
  }
}
export const joint = ({ x, y }: Spot, radius: number): Joint => [x, y, radius]
/** The middle of a pixel: rigid parts snap to it, so their shape never changes while they move. */
export const snap = (v: number) => Math.floor(v) + 0.5
