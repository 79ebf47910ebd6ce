/*
 * Floods the town from its spawn point with the player's collider, then holds the tables of
 * places, streets and doors against the ground that was reached. The tables count in tiles of 32
 * px, the flood in pixels, so each lookup multiplies by 32. Faults are gathered as text and
 * compared with an empty list at the very end, so one run names all of them.
 */
import { expect, test } from 'vitest'
import { game } from '../../../tests/support/game'
import { JW190 } from '../../data/outskirts/town/table'
import type { Point } from '../../data/types'
import { G } from '../../game'

/** Where people stand, cats live and ways out of hidden places end. */
const SPOTS: Record<string, Point> = {
  arrival: [2.2, 32.5],
  'before the granary': [27, 20.6],
  'before the hole in the wall': [76.75, 45.7],
  'before the corner gate': [89.25, 45.7],
  'before the ladder': [77.5, 20.7],
  clerk: [3.2, 28.6],
  'granary keeper': [29.2, 20.6],
  cook: [82, 45.2],
  'tea house keeper': [53.5, 30.8],
  'gate guard': [61.3, 14.3],
  pedlar: [51.2, 55.4],
  'seed merchant': [69.6, 49.6],
  'herb merchant': [69.6, 55],
  'sugar painter': [57.3, 60.4],
  huahua: [26.5, 11.4],
  huzi: [86, 22],
  mingming: [36.6, 57.6],
  naitu: [13, 52.4],
  huidian: [70.5, 59],
  washerwoman: [41, 39],
  porter: [39.2, 54.7],
}
/**
 * Each name must also be a key of SPOTS, where the test looks up the cat's home.
 */
const CATS = ['huahua', 'huzi', 'mingming', 'naitu', 'huidian']
/** Behind walls: no way in on foot. */
const CLOSED: Record<string, Point> = {
  'the kitchen garden': [80, 42.5],
  'the mansion': [80.9, 28.5],
  'the runnel': [80, 18.5],
}
/** Streets on which people pace up and down. */
const LINES: Record<string, readonly [Point, Point]> = {
  mainW: [
    [3, 32.6],
    [39.5, 32.6],
  ],
  mainE: [
    [49.5, 32.6],
    [93, 32.6],
  ],
  backW: [
    [1.5, 22.4],
    [40, 22.4],
  ],
  backE: [
    [49.5, 22.2],
    [94, 22.2],
  ],
  gate: [
    [59.5, 14.6],
    [59.5, 29.5],
  ],
  southW: [
    [1.5, 43.6],
    [40, 43.6],
  ],
  southE: [
    [49.5, 44.8],
    [94, 44.8],
  ],
  yard: [
    [3, 56],
    [35.6, 56],
  ],
  plaza: [
    [53.5, 56],
    [72, 56],
  ],
  alley: [
    [57.2, 35.6],
    [57.2, 44.5],
  ],
}
/**
 * Shop keys; ACTS turns each into the act its door must carry, as B22 into `jw_shop:B22`.
 */
const SHOPS = 'yufeng hengchang guangyuan B22 B23 B24 B25 B26 B27 zahuo dangpu kezhan chalou B12 B13 B14 B16a'
const ACTS = [
  ...SHOPS.split(' ').map((id) => `shop:${id}`),
  ...'granary garden garden2 roof'.split(' ').map((id) => `door:${id}`),
  ...[0, 1, 2].map((i) => `nest:${i}`),
  ...[...'abcde'].map((k) => `stall:P12${k}`),
  ...'gate arch temple tea signpost board notice well fire scale stage suf'.split(' '),
].map((act) => `jw_${act}`)

/**
 * Pixels between two neighbouring cells of the flood: 8 cells to a tile.
 */
const STEP = 4
/** Everywhere the cat gets to on foot from where it arrives. */
function walkable(): (x: number, y: number) => boolean {
  const cols = (JW190.W * 32) / STEP
  const seen = new Uint8Array((cols * JW190.H * 32) / STEP)
  // Rounds to the nearest cell. The arrival at 2.2, 32.5 is pixel 70.4, 1040, so column 18 of row
  // 260.
  const at = (x: number, y: number): number => Math.round(y / STEP) * cols + Math.round(x / STEP)
  const queue = [at(G.world.map!.spawn.x, G.world.map!.spawn.y)]
  // Breadth first: the queue grows while it is walked, and the loop ends when no new cell was
  // added.
  for (let i = 0; i < queue.length; i++)
    for (const d of [1, -1, cols, -cols]) {
      // The array has no border of its own. The search ends only because rectBlocked refuses
      // places beyond the map: writes outside a typed array are dropped, so such a cell would
      // never count as seen.
      const k = queue[i]! + d
      const [x, y] = [(k % cols) * STEP, Math.floor(k / cols) * STEP]
      if (seen[k] || G.world.rectBlocked(G.player.collider(x, y))) continue
      seen[k] = 1
      queue.push(k)
    }
  return (x, y) => seen[at(x, y)] === 1
}

test('every door, place and street of the town is reached on foot, and nothing hides a door', () => {
  game(null)
  // Fixed, so that the outcome doesn't hang on the day the game starts with.
  G.outskirts.fairDay = () => true
  G.world.load('jiaowai')
  G.player.place(-999, -999)
  const reached = walkable()
  const faults: string[] = []
  const expected = (ok: unknown, fault: string): void => {
    if (!ok) faults.push(fault)
  }
  // A spot passes when it or the point 8 px below it was reached.
  for (const [name, [x, y]] of Object.entries(SPOTS))
    expected(reached(x * 32, y * 32) || reached(x * 32, y * 32 + 8), `${name} is not open ground`)
  for (const [name, [x, y]] of Object.entries(CLOSED)) expected(!reached(x * 32, y * 32), `${name} is open`)
  for (const id of CATS) {
    const [x, y] = SPOTS[id]!
    // This grid has four cells to a tile: huahua at 26.5, 11.4 needs a '1' in row 45, column 106.
    expected(JW190.walk8[Math.floor(y * 4)]![Math.floor(x * 4)] === '1', `${id} cannot walk at home`)
  }
  // Five points from bank to bank, all at the height of the bridge's middle.
  for (const { id, yc } of JW190.bridges)
    expected(
      [41.9, 43, 45, 47, 48.1].every((x) => reached(x * 32, yc * 32)),
      `the bridge ${id} does not lead across`,
    )

  for (const [name, [[x0, y0], [x1, y1]]] of Object.entries(LINES)) {
    // Four samples a tile, 8 px apart: mainW is 36.5 tiles long, so n is 146.
    const n = Math.hypot(x1 - x0, y1 - y0) * 4
    for (let i = 0; i <= n; i++) {
      const [x, y] = [(x0 + ((x1 - x0) * i) / n) * 32, (y0 + ((y1 - y0) * i) / n) * 32]
      // a cart passes people everywhere: the cat alone has more than two tiles
      let wide = 0
      // Measures across the street, up to 64 px to either side, and stops at the first blocked
      // cell.
      for (const d of [1, -1])
        for (let k = 0; k < 64 && reached(x + (y0 === y1 ? 0 : d * k), y + (y0 === y1 ? d * k : 0)); k += 4)
          wide += 4
      // The first and last four samples, about a tile at each end, may be narrower.
      expected(wide > 64 || i < 4 || i > n - 4, `${name} is ${wide} px wide at ${x / 32}, ${y / 32}`)
    }
  }

  const things = G.world.ents.filter((e) => e.act?.startsWith('jw_'))
  for (const act of ACTS)
    expected(
      things.some((e) => e.act === act),
      `${act} is missing`,
    )
  for (const { act, rect } of things) {
    const [x0, , x1, y1] = rect!
    const x = (x0 + x1) / 2
    let found = false
    // Tries 54 places to stand below the door. The act is looked up 26 px above the feet, so from
    // 18 px above the door's lower edge to 2 px below it.
    for (let dx = -16; dx <= 16; dx += 4)
      for (let dy = 8; dy <= 28; dy += 4)
        if (reached(x + dx, y1 + dy) && G.world.actAt(x + dx, y1 + dy - 26)?.act === act) found = true
    expected(found, `${act} cannot be reached from below`)
    // crowns and roofs in front of a door would hide it
    const hides = G.world.ents.find(
      ({ s, hidden, flat, sky, fl, ...e }) =>
        !(hidden || flat || sky || fl) &&
        e.y > y1 + 8 &&
        e.sy + 0.08 * s.h < y1 - 6 &&
        Math.abs(e.sx + s.w / 2 - x) < s.w * 0.4,
    )
    // A picture counts as hiding when it is drawn later than the door, rises past its lower edge
    // and has its middle within 40% of its own width of the door's: 40 px for one 100 px wide.
    expected(!hides, `${act} is hidden by ${hides?.t} at ${(hides?.x ?? 0) / 32}, ${(hides?.y ?? 0) / 32}`)
  }
  expect(faults).toEqual([])
})
