/*
 * Plays the mountain map in a new game per test and checks what the save, the calendar and the
 * weather make of it. The usual path is to write a condition straight into `G.S`, load the map
 * again, act on an entity through the hooks and read the outcome from the world, the bag or the
 * last spoken line. The load in between matters: regrowth, expired drops and closed ways are
 * settled while the map loads.
 */
import { beforeEach, expect, test } from 'vitest'
import { type GameTest, game } from '../../tests/support/game'
import { absDay } from '../calendar/days'
import type { State } from '../core/saves/state'
import { MANIFEST, MAPS } from '../data'
import { AUTUMN, SPRING, SUMMER, WINTER } from '../data/seasons'
import { G } from '../game'
import { latticeHash } from '../world/ground/noise'
import type { Entity } from '../world/world.types'

let t: GameTest
beforeEach(() => {
  t = game('houshan')
})
const named = (node: string): Entity | undefined => G.world.ents.find((e) => e.node === node)
const reload = (): void => G.world.load('houshan')
const use = (e: Entity): unknown => G.hooks.act(e)

test('the land is the same at every start, and so are the names that saves know', () => {
  const { objects, solid, types } = MAPS.houshan!
  expect([latticeHash(1, 0, 0) * 2 ** 32, latticeHash(1, 2, 3) * 2 ** 32]).toEqual([2182377942, 4092109686])
  // `fall22`, `rest48`, `shrub160` and `mush314` carry their index in the list, so an object
  // inserted before them would rename them, and what saves hold under the old names would no
  // longer fit.
  const at = (i: number) => [objects[i]!.t, objects[i]!.x, objects[i]!.y, objects[i]!.node]
  expect([0, 22, 48, 160, 261, 314].map(at)).toEqual([
    ['cliff_s1', 125, 1218, undefined],
    ['set_waterfall', 2022, 1322, 'fall22'],
    ['set_rest_shed_site', 1488, 486, 'rest48'],
    ['n_shrub_mt_a', 544, 905, 'shrub160'],
    ['n_wild_tea', 2193, 1373, 'tea0'],
    ['n_shiitake', expect.any(Number), expect.any(Number), 'mush314'],
  ])
  expect([solid[36]!.slice(37, 43), solid[59]!.slice(36, 44)]).toEqual(['100001', '10000001'])
  expect(types[50]!.slice(61, 66)).toBe('BBBBB')
})

test('the steps are as wide below the cliff as within it, and nobody walks on their kerbs', () => {
  const free = (y: number) =>
    [1190, 1210, 1225, 1335, 1350, 1370].map((x) => !G.world.rectBlocked(G.player.collider(x, y)))
  expect(free(1170)).toEqual([false, false, true, true, false, false])
  expect(free(1245)).toEqual([true, false, true, true, false, true])
})

test('a damaged record is mended only where it is damaged, and a second time changes nothing', () => {
  const taken = { tea3: 7 }
  // Three faults at once: a number stored as text, a number where a record belongs, an object
  // where a list belongs; `chopDay` and `nests` are absent. `taken` is sound and must come
  // through.
  const v116 = { thicket: '2', rel: 4, maps: { houshan: { taken, drops: {} } } }
  const mended = G.hooks.migrate({ ...G.S, v116 } as unknown as State).v116
  expect(mended).toMatchObject({
    thicket: 2,
    chopDay: -1,
    maps: { houshan: { taken, drops: [], nests: {} } },
  })
  expect(mended.rel['weierniang']).toEqual({ pts: 0, talked: -1 })
  // The copy is taken first, because a migration that changed its argument in place would
  // otherwise be compared with itself.
  const again = structuredClone(mended)
  expect(G.hooks.migrate({ ...G.S, v116: mended }).v116).toEqual(again)
})

test('what changes its look as the cat works there keeps the colours of the season', () => {
  t.date(AUTUMN, 16)
  reload()
  const tree = G.world.ents.find((e) => e.t === 'n_chestnut_fruit')!
  use(tree)
  expect(tree.t).toBe('n_chestnut')
  expect(tree.s).not.toBe(MANIFEST.objects['n_chestnut'])
})

test('what was gathered grows again after its days, and only in its season', () => {
  t.date(SPRING, 10)
  const shown = (node: string, after: number, season = SPRING): string => {
    t.date(season, 10)
    // Replaces the whole record, so the node asked about is the only one taken. The load at this
    // date then decides between grown, picked and absent.
    G.S.v116.maps.houshan.taken = { [node]: absDay() - after }
    reload()
    return named(node)?.t ?? 'gone'
  }
  const rocks = MAPS.houshan!.objects.filter((o) => o.act === 'mtn_rock')
  // The pairs lie on both sides of a limit: after 2 days still a stump, after 3 a shrub again.
  expect([2, 3].map((n) => shown('shrub160', n))).toEqual(['n_shrub_stump', 'n_shrub_mt_a'])
  expect([4, 5].map((n) => shown(rocks[0]!.node!, n))).toEqual(['gone', rocks[0]!.t])
  expect([1, 2].map((n) => shown('tea0', n))).toEqual(['n_wild_tea_picked', 'n_wild_tea'])
  expect(shown('tea0', 9, SUMMER)).toBe('n_wild_tea_picked')
  expect([98, 99].map((n) => shown('berry273', n, AUTUMN))).toEqual(['n_berry_picked', 'n_berry'])
  expect(shown('herb279', 9, SUMMER)).toBe('gone')
  G.S.v116.maps.houshan.nests = { nest0: absDay() - 6, nest1: absDay() - 7 }
  reload()
  expect([0, 1, 2].map((i) => named(`nest${i}`)?.nest)).toEqual([false, true, true])
  t.date(WINTER, 3)
  reload()
  expect(named('nest1')).toBeUndefined()
  expect(G.world.ents.some((e) => e.act === 'mtn_mush')).toBe(false)
})

test('a shrub falls to the machete and its stump is silent; a full bag loses nothing', () => {
  const shrub = named('shrub160')!
  use(shrub)
  expect([t.said.at(-1), G.hooks.label(shrub)]).toEqual(['得有把柴刀。', '灌木丛'])
  // One machete in each of the 24 slots gives the cat its tool and leaves no room for the wood,
  // which must then turn up in `safeStore` instead of vanishing.
  t.slots(...Array.from({ length: 24 }, () => ({ id: 'copper_machete', n: 1 })))
  const { energy } = G.S
  use(shrub)
  expect([shrub.t, G.hooks.label(shrub), energy - G.S.energy]).toEqual(['n_shrub_stump', null, 3])
  expect(G.safeStore.pend()['wood']).toBe(1)
})

test('smoke empties a nest of its honey; a torch burns out by day too', () => {
  t.date(SPRING, 10)
  reload()
  const nest = named('nest1')!
  t.bag['pine_torch'] = 1
  const tree = G.world.ents.find((e) => e.act === 'mtn_resin' && Math.abs(e.x - nest.x) < 20)!
  t.at(tree.x - 12, tree.y + 14, 'up')
  expect([G.hooks.label(tree), G.hooks.label(nest)]).toEqual([null, '拿火把熏马蜂'])
  use(nest)
  expect([nest.nest, t.bag['honey'], t.bag['pine_torch']]).toEqual([false, 1, 0])
  use(nest)
  expect(t.said.at(-1)).toBe('【空蜂窝，蜂都飞走了。】')
})

test('dropped goods lie for three days and give back what fits', () => {
  const drop = (day: number) => ({ x: 1200, y: 1600, day: absDay() + day, items: [{ id: 'resin', n: 3 }] })
  G.S.v116.maps.houshan.drops = [drop(-4), drop(-3)]
  reload()
  const spots = G.world.ents.filter((e) => e.act === 'mtn_drop')
  expect([spots.length, G.S.v116.maps.houshan.drops.length]).toEqual([1, 1])
  use(spots[0]!)
  expect([t.bag['resin'], G.S.v116.maps.houshan.drops, t.said.at(-1)]).toEqual([3, [], '捡回了 3 件东西。'])
})

test('goods above the snowed-up steps wait until somebody can come for them', () => {
  t.date(WINTER, 8)
  const since = absDay()
  const left = (season: number, day: number, year: number): number[] => {
    t.date(season, day, year)
    // Written anew for every date, since a load deletes what has run out. With the cliff at 38 *
    // 32 = 1216, y 1600 lies below it and 900 above.
    G.S.v116.maps.houshan.drops = [1600, 900].map((y) => ({
      ...{ x: 1200, y, day: since, items: [{ id: 'resin', n: 1 }] },
    }))
    reload()
    return G.S.v116.maps.houshan.drops.map(({ y }) => y)
  }
  // Laid down on day 8, both are three days old on day 11; on day 12 the lower one is gone and the
  // upper one waits for the thaw.
  expect([left(WINTER, 11, 1), left(WINTER, 12, 1)]).toEqual([[1600, 900], [900]])
  // two of their days were over when the snow came
  expect([left(SPRING, 2, 2), left(SPRING, 3, 2)]).toEqual([[900], []])
})

test('nobody and nothing stays in the rock behind the great fall, also on the ice', () => {
  for (const [season, day] of [
    [SUMMER, 5],
    [WINTER, 20],
  ] as const) {
    t.date(season, day)
    const items = [{ id: 'resin', n: 1 }]
    G.S.v116.maps.houshan.drops = [{ x: 2022, y: 1236, day: absDay(), items }]
    reload()
    const hidden: unknown[] = []
    // Sets the cat down every 20 pixels inside the rock; one short step must move it out. Where it
    // stays, its position is kept, so that a failure shows the spot.
    for (let x = 1880; x <= 2160; x += 20) {
      t.at(x, 1236)
      t.run(0.05)
      const { x: left, y } = G.player
      if (left > 1860 && left < 2170 && y < 1255) hidden.push([season, x, left, y])
    }
    expect(hidden).toEqual([])
    const { x, y } = G.S.v116.maps.houshan.drops[0]!
    t.at(x, y)
    t.run(0.05)
    expect([G.player.x, G.player.y, G.world.frozen]).toEqual([x, y, season === WINTER])
  }
})

test('planks, stones and logs lead over the stream; elsewhere the cat stops at the water, unless it is ice', () => {
  // Starts 90 pixels from the middle of the stream at x 2015 and walks over it for four seconds.
  // Multiplying by `way` lets one comparison serve both directions: eastwards x must pass 2065,
  // westwards it must fall below 1965.
  const across =
    (way: 1 | -1) =>
    (y: number): boolean => {
      t.at(way > 0 ? 1925 : 2105, y)
      t.run(4, [way, 0])
      return (G.player.x - 2015) * way > 50
    }
  const [crossings, open] = [
    [628, 640, 660, 1074, 1080, 1088, 1616, 1630, 1648],
    [860, 1030, 1050, 1100, 1112, 1590, 1672],
  ]
  const crossed = (rows: number[]): boolean[] => [...rows.map(across(1)), ...rows.map(across(-1))]
  const all = (rows: number[], got: boolean): boolean[] => Array(2 * rows.length).fill(got)
  expect([crossed(crossings), crossed(open)]).toEqual([all(crossings, true), all(open, false)])
  // a save may hold it where it could stand before
  t.at(2012, 1040)
  t.run(0.05)
  expect(Math.abs(G.player.x - 2015) > 40 || Math.abs(G.player.y - 1078) < 12).toBe(true)
  t.date(WINTER, 10)
  reload()
  expect(crossed(open)).toEqual(all(open, true))
  // the frozen pool ends before the fall
  t.at(2040, 1340)
  t.run(2, [0, -1])
  expect(G.player.y).toBeGreaterThan(named('fall22')!.y)
})

test('snowed steps can be come down but not climbed; after two days of rain the log bridge is gone', () => {
  t.date(WINTER, 10)
  reload()
  const gap = (row: number): boolean => {
    t.at(40 * 32, row * 32, 'up')
    G.world.update(0.02)
    return G.world.tileSolid(40, 37)
  }
  // `snowGate` opens above row 38, shuts from 38.3 on and keeps its state between them: 38.1 is
  // open when reached from 36 and shut when reached from 40. The margin lets a cat coming down
  // leave row 37 before it turns solid.
  expect([36, 38.1, 38.3, 40, 38.1, 37.9].map(gap)).toEqual([false, false, true, true, true, false])
  expect(t.said.filter((line) => line.includes('齐腰深'))).toHaveLength(1)
  expect(G.world.ents.filter((e) => e.t.startsWith('set_steps') && e.t.endsWith('_drift'))).toHaveLength(3)
  t.date(SUMMER, 5)
  // Rain today alone doesn't raise the stream: `closeWays` also asks for rain yesterday, so the
  // bridge stands until the night below has passed.
  G.S.weather = 'rain'
  reload()
  const bridge = (): unknown[] => [
    G.world.tileSolid(62, 50),
    G.world.ents.some((e) => e.t === 'set_log_bridge_h'),
  ]
  expect([bridge(), G.world.tileSolid(40, 37)]).toEqual([[false, true], false])
  t.night('rain')
  // a game opened anew knows of yesterday only what its save tells
  G.hooks.prevWx = null
  reload()
  expect(bridge()).toEqual([true, false])
})

test('bites and blows: half the first time, then poison, a swollen hand, a sprain', () => {
  G.S.energy = 100
  // The first bite takes 4 and leaves no poison; the second takes 8 and does.
  G.mountain.hurt('snake')
  expect([G.S.energy, G.S.v116.status.poison]).toEqual([96, undefined])
  G.mountain.hurt('snake')
  expect([G.S.energy, G.S.v116.status.poison]).toEqual([88, true])
  G.mountain.hurt('centipede')
  G.mountain.hurt('centipede')
  expect([G.S.energy, t.said.filter((text) => text.startsWith('体力 −')).at(-1)]).toEqual([
    88 - 3 - 8,
    '体力 −8',
  ])
  const speed = G.load.speedMul()
  G.mountain.hurt('boar')
  expect(G.load.speedMul() / speed).toBeCloseTo(0.8)
  t.bag['ointment'] = 2
  const cure = (id: string): unknown => G.hooks.useItem({ id, n: 1 }, 0, 0)
  // Two uses spend one ointment: the second finds nothing left to heal and must not take it.
  cure('ointment')
  cure('ointment')
  expect([t.bag['ointment'], G.load.speedMul()]).toEqual([1, speed])
  G.S.energy = 100
  G.world.update(0.02)
  G.S.minutes += 32 // 24 seconds of play
  G.world.update(0.02)
  expect(G.S.energy).toBe(97)
  t.bag['detox_herbs'] = 1
  cure('detox_herbs')
  expect(G.S.v116.status.poison).toBe(false)
})

test('mountain nights are cold without a torch, and a torch lasts a minute of play', () => {
  G.S.minutes = 1200
  G.S.energy = 100
  G.world.update(0.02)
  G.S.minutes += 40
  G.world.update(0.02)
  expect(G.S.energy).toBe(98)
  t.slots({ id: 'pine_torch', n: 2 })
  // At 32 minutes to 24 seconds, 80 minutes are 60 seconds: the first torch burns up, the second
  // takes its place, and the cold that took 2 in 40 minutes takes nothing.
  G.S.minutes += 80
  G.world.update(0.02)
  expect([G.S.energy, t.bag['pine_torch'], t.said.at(-1)]).toEqual([98, 1, '一支火把烧完了，换了一支。'])
})

test('the full map uncovers seven by five blocks round the cat, cut at the edges', () => {
  const fog = (): string => G.S.v116.fog['houshan']!
  // Two characters instead of 300 are a damaged record, which counts as nothing seen; these two
  // marks must not survive.
  G.S.v116.fog['houshan'] = '11'
  t.at(39.5 * 32, 57 * 32)
  G.world.update(0.02)
  // The cat is in block 9, 14: columns 6 to 12 fit, but of rows 12 to 16 only 12 to 14 exist.
  // Hence the first mark at 246 and 21 marks in all.
  expect([fog().length, fog().indexOf('1'), fog().split('1').length - 1]).toEqual([300, 12 * 20 + 6, 3 * 7])
})
