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

/** Which moves to the right and down feet can make, learnt as they are asked for; anew whenever things come or go. */
const FREE = 1
const SHUT = 2
let known = new Uint8Array(0)
let wide = 0
let index: unknown
function canMove(x: number, y: number, nx: number, ny: number): boolean {
  const [left, top] = [Math.min(x, nx), Math.min(y, ny)]
  const k = 2 * (top * wide + left) + (y === ny ? 0 : 1)
  // both places at once, or feet would step over low walls
  known[k] ||= G.world.rectBlocked([
    left * PX - 5,
    top * PX - 5,
    Math.max(x, nx) * PX + 5,
    Math.max(y, ny) * PX,
  ])
    ? SHUT
    : FREE
  return known[k] === FREE
}

/** The steps of a way round whatever stands between two points; as near to the goal as feet come. */
function wayRound(from: Point, to: Point): [way: Point[], arrives: boolean] {
  const { map, buckets } = G.world
  const [w, h] = [map!.w / STEP, map!.h / STEP]
  if (index !== buckets) {
    index = buckets
    wide = w
    known = new Uint8Array(2 * w * h)
  }
  const cell = (v: number, end: number): number => Math.max(0, Math.min(end - 1, Math.round(v / STEP)))
  const [sx, sy, gx, gy] = [cell(from[0], w), cell(from[1], h), cell(to[0], w), cell(to[1], h)]
  const [x0, x1] = [Math.max(0, Math.min(sx, gx) - MARGIN), Math.min(w - 1, Math.max(sx, gx) + MARGIN)]
  const [y0, y1] = [Math.max(0, Math.min(sy, gy) - MARGIN), Math.min(h - 1, Math.max(sy, gy) + MARGIN)]
  /** By place: the place it was reached from, plus one. */
  const before = new Int32Array(w * h)
  const start = sy * w + sx
  before[start] = start + 1
  const queue = [start]
  let near = start
  let least = Math.hypot(gx - sx, gy - sy)
  for (let i = 0; i < queue.length && least > 0; i++) {
    const k = queue[i]!
    const x = k % w
    const y = (k - x) / w
    for (const [dx, dy] of ROUND) {
      const [nx, ny] = [x + dx, y + dy]
      const next = ny * w + nx
      if (nx < x0 || nx > x1 || ny < y0 || ny > y1 || before[next] || !canMove(x, y, nx, ny)) continue
      before[next] = k + 1
      queue.push(next)
      const away = Math.hypot(gx - nx, gy - ny)
      if (away < least) [near, least] = [next, away]
    }
  }
  const way: Point[] = []
  for (let k = near; ; k = before[k]! - 1) {
    way.unshift([(k % w) * STEP, Math.floor(k / w) * STEP])
    if (k === start) return [way, least === 0]
  }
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
