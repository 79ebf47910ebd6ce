import type { Point } from '../../data/types'
import { G } from '../../game'

/** Feet take half a tile; all counts in here are such steps. */
const STEP = 0.5
const PX = 32 * STEP
/** How far beyond a leg's ends a way round is looked for. */
const MARGIN = 12
const ROUND: readonly Point[] = [
  [1, 0],
  [-1, 0],
  [0, 1],
  [0, -1],
]

/** Feet have room at a point, in tiles. */
export function roomAt(x: number, y: number): boolean {
  const [px, py] = [x * 32, y * 32]
  return !G.world.rectBlocked([px - 5, py - 5, px + 5, py])
}
function clear([x0, y0]: Point, [x1, y1]: Point): boolean {
  const n = Math.ceil(Math.hypot(x1 - x0, y1 - y0) * 5)
  for (let i = 0; i <= n; i++) if (!roomAt(x0 + ((x1 - x0) * i) / n, y0 + ((y1 - y0) * i) / n)) return false
  return true
}

/** The steps of a way round whatever stands between two points; as near to the goal as feet come. */
function wayRound(from: Point, to: Point): [way: Point[], arrives: boolean] {
  const cell = (v: number): number => Math.round(v / STEP)
  const [sx, sy, gx, gy] = [cell(from[0]), cell(from[1]), cell(to[0]), cell(to[1])]
  const [x0, x1] = [Math.min(sx, gx) - MARGIN, Math.max(sx, gx) + MARGIN]
  const [y0, y1] = [Math.min(sy, gy) - MARGIN, Math.max(sy, gy) + MARGIN]
  const wide = x1 - x0 + 1
  const key = (x: number, y: number): number => (y - y0) * wide + x - x0
  const before = new Map([[key(sx, sy), -1]])
  let edge: Point[] = [[sx, sy]]
  let [near, least] = [key(sx, sy), Math.hypot(gx - sx, gy - sy)]
  while (edge.length && least > 0) {
    const next: Point[] = []
    for (const [x, y] of edge)
      for (const [dx, dy] of ROUND) {
        const [nx, ny] = [x + dx, y + dy]
        if (nx < x0 || nx > x1 || ny < y0 || ny > y1 || before.has(key(nx, ny))) continue
        // from one to the other, or feet would step over low walls
        const [left, top] = [Math.min(x, nx) * PX, Math.min(y, ny) * PX]
        const [right, bottom] = [Math.max(x, nx) * PX, Math.max(y, ny) * PX]
        if (G.world.rectBlocked([left - 5, top - 5, right + 5, bottom])) continue
        before.set(key(nx, ny), key(x, y))
        next.push([nx, ny])
        const away = Math.hypot(gx - nx, gy - ny)
        if (away < least) [near, least] = [key(nx, ny), away]
      }
    edge = next
  }
  const way: Point[] = []
  for (let k = near; k >= 0; k = before.get(k)!)
    way.unshift([((k % wide) + x0) * STEP, (Math.floor(k / wide) + y0) * STEP])
  return [way, least === 0]
}

/** Feet come from one point to the other without a long detour. */
export const reaches = (from: Point, to: Point): boolean =>
  clear(from, to) || (roomAt(...to) && wayRound(from, to)[1])

/** Leads a way of straight lines round houses, walls and things; only its goal may lie among them. */
export function aroundThings(start: Point, way: readonly Point[]): Point[] {
  const out: Point[] = []
  let at = start
  way.forEach((point, i) => {
    const last = i === way.length - 1
    if (!last && !roomAt(...point)) return
    if (!clear(at, point)) {
      // of the many small steps only the corners are kept
      const [steps] = wayRound(at, point)
      for (let j = 1; j < steps.length; j++) {
        if (j + 1 < steps.length && clear(at, steps[j + 1]!)) continue
        out.push((at = steps[j]!))
      }
    }
    out.push((at = point))
  })
  return out
}

/** A place with room near a point, in tiles; the point itself when there is none. */
export function placeNear([x, y]: Point, spreadX: number, spreadY = spreadX): Point {
  const { rnd } = G.util
  for (let tries = 8; tries; tries--) {
    const [nx, ny] = [x + rnd(-spreadX, spreadX), y + rnd(-spreadY, spreadY)]
    if (roomAt(nx, ny)) return [nx, ny]
  }
  return [x, y]
}
