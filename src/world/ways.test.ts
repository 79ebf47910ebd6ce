import type { MapId } from '../data/maps'
import { expect, test } from 'vitest'
import { installAll, installer } from '../core/units'
import { util } from '../core/util'
import { MAPS } from '../data'
import type { MapObject } from '../data/types'
import { clean } from '../../tests/support/clean'
import { G, type Game } from '../game'
import { installers } from './world'

const STEP = 4
const AHEAD = 22

function open(id: MapId): void {
  clean({ util, assets: { img: {} }, S: { farm: { debris: [], placed: [] } } })
  G.v110 = { onLoad: () => {} } as unknown as Game['v110']
  installAll([installer('core', () => {}), ...installers])
  G.world.load(id)
}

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
  open(id)
  const reached = ways(x, y)
  const { triggers, objects } = MAPS[id]!

  const inside = (rect: readonly number[], px: number, py: number): boolean =>
    px >= rect[0]! && px < rect[2]! && py >= rect[1]! && py < rect[3]!
  expect(triggers.filter(({ rect }) => !reached.some(([px, py]) => inside(rect, px, py)))).toEqual([])
  // arriving never sends the cat straight back
  expect(triggers.some(({ rect }) => inside(rect, x, y))).toBe(false)

  const answers = (o: MapObject, px: number, py: number): boolean => {
    const e = Math.hypot(px - o.x, py - o.y) < 160 ? G.world.actAt(px, py) : null
    return e?.act === o.act && e?.x === o.x && e?.y === o.y
  }
  const usable = (o: MapObject): boolean =>
    reached.some(
      ([px, py]) =>
        answers(o, px, py - 4 - AHEAD) ||
        answers(o, px, py - 4 + AHEAD) ||
        answers(o, px - AHEAD, py - 4) ||
        answers(o, px + AHEAD, py - 4),
    )
  expect(objects.filter((o) => o.act && !usable(o))).toEqual([])
})
