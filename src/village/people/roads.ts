import { DATA } from '../../data'
import type { Point } from '../../data/types'
import { reaches, roomAt } from './detours'

interface Foot {
  x: number
  y: number
  ends: readonly [string, string]
  away: number
}
/** Roads looked at before one takes the nearest, wall or not. */
const TRIES = 8
const apart = (a: Point, b: Point): number => Math.hypot(a[0] - b[0], a[1] - b[1])

/** The nearest point of any road, but none behind a wall. */
function ontoRoad(x: number, y: number): Foot {
  const { nodes, edges } = DATA.village.roads
  const feet = edges.map((ends): Foot => {
    const [ax, ay] = nodes[ends[0]]!
    const [bx, by] = nodes[ends[1]]!
    const [dx, dy] = [bx - ax, by - ay]
    const k = Math.max(0, Math.min(1, ((x - ax) * dx + (y - ay) * dy) / (dx * dx + dy * dy)))
    const [fx, fy] = [ax + k * dx, ay + k * dy]
    return { x: fx, y: fy, ends, away: Math.hypot(x - fx, y - fy) }
  })
  feet.sort((a, b) => a.away - b.away)
  const nearest = feet[0]!
  if (nearest.away < 0.5 || !roomAt(x, y)) return nearest
  return feet.slice(0, TRIES).find((foot) => reaches([x, y], [foot.x, foot.y])) ?? nearest
}

const START = '>'
const GOAL = '<'

/** The shortest way along the roads, in tiles: the walker goes straight to its first point. */
export function route(x0: number, y0: number, x1: number, y1: number): Point[] {
  const { nodes, edges } = DATA.village.roads
  const from = ontoRoad(x0, y0)
  const to = ontoRoad(x1, y1)
  const goal: Point = [x1, y1]
  const first: Point = [from.x, from.y]
  const last: Point = [to.x, to.y]
  if (from.ends === to.ends) return [first, last, goal]

  const at = (node: string): Point => (node === START ? first : node === GOAL ? last : nodes[node]!)
  const links = new Map<string, string[]>()
  const link = (a: string, b: string): void => {
    for (const [one, other] of [
      [a, b],
      [b, a],
    ] as const)
      links.set(one, [...(links.get(one) ?? []), other])
  }
  for (const [a, b] of edges) link(a, b)
  for (const end of from.ends) link(START, end)
  for (const end of to.ends) link(GOAL, end)

  const far = new Map([[START, 0]])
  const before = new Map<string, string>()
  const open = new Set([START])
  while (open.size) {
    // of equals, the one that was found first
    let node = ''
    for (const one of open) if (!node || far.get(one)! < far.get(node)!) node = one
    open.delete(node)
    if (node === GOAL) break
    for (const next of links.get(node)!) {
      const way = far.get(node)! + apart(at(node), at(next))
      // a walker without a place finds no way, rather than looking for it for ever
      if (!(way < (far.get(next) ?? Infinity))) continue
      far.set(next, way)
      before.set(next, node)
      open.add(next)
    }
  }
  const way: Point[] = [goal]
  for (let node: string | undefined = GOAL; node; node = before.get(node)) way.unshift(at(node))
  return way
}
