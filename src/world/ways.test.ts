import type { MapId } from '../data/maps'
import { expect, test, vi } from 'vitest'
import { MAPS } from '../data'
import type { Dir, MapObject } from '../data/types'
import { game } from '../../tests/support/game'
import { G } from '../game'

const STEP = 4
const DIRS = ['up', 'down', 'left', 'right'] as const

/** Every point, on a grid of four pixels, that the cat can walk to. */
function ways(x: number, y: number): [number, number][] {
  const seen = new Set<string>()
  const found: [number, number][] = []
  const next: [number, number][] = [[x, y]]
  for (let at = next.pop(); at; at = next.pop()) {
    const [px, py] = at
    if (seen.has(`${px},${py}`) || G.world.rectBlocked([px - 9, py - 9, px + 9, py + 3])) continue
    seen.add(`${px},${py}`)
    found.push(at)
    next.push([px + STEP, py], [px - STEP, py], [px, py + STEP], [px, py - STEP])
  }
  return found
}

// where the cat arrives, and how many ways out and things to use each map offers
test.each<[MapId, number, number]>([
  ['farm', 512, 346],
  ['house', 160, 214],
  ['yunxi', 144, 976],
])('%s: the cat can walk to every way out and everything it can use', { timeout: 30_000 }, (id, x, y) => {
  game(id)
  const reached = ways(x, y)
  const { triggers, objects } = MAPS[id]!

  const inside = (rect: readonly number[], px: number, py: number): boolean =>
    px >= rect[0]! && px < rect[2]! && py >= rect[1]! && py < rect[3]!
  expect(triggers.filter(({ rect }) => !reached.some(([px, py]) => inside(rect, px, py)))).toEqual([])
  // arriving never sends the cat straight back
  expect(triggers.some(({ rect }) => inside(rect, x, y))).toBe(false)

  const answers = (o: MapObject, px: number, py: number, dir: Dir): boolean => {
    vi.advanceTimersByTime(500) // what was chosen last holds on for a moment
    Object.assign(G.player, { x: px, y: py, dir })
    const e = G.world.actAt(...G.player.sensor())
    return e?.act === o.act && e?.x === o.x && e?.y === o.y
  }
  const usable = (o: MapObject): boolean =>
    reached.some(
      ([px, py]) => Math.hypot(px - o.x, py - o.y) < 160 && DIRS.some((dir) => answers(o, px, py, dir)),
    )
  expect(objects.filter((o) => o.act && !usable(o))).toEqual([])
})
