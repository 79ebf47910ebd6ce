/*
 * Spoils single values of a late save and checks that `mend`, with the migration after it, leaves
 * a record the game can go on with. It also checks the other side, that unusual but valid values
 * survive untouched. Because `mend` changes its argument in place, `saved` hands out a fresh copy
 * for each trial.
 */
import { expect, test, vi } from 'vitest'
import late from '../../../tests/saves/2026-12-25-whole-late.json'
import { game } from '../../../tests/support/game'
import { MAPS } from '../../data'
import type { MapId } from '../../data/maps'
import { G } from '../../game'
import { isMap } from '../is-map'
import type { State } from './state'
import { mend } from './mend'
import { storage } from './storage'

type Values = Record<string, unknown>
const kind = (value: unknown) => (Array.isArray(value) ? 'list' : isMap(value) ? 'map' : typeof value)
const saved = (): State => structuredClone(late.S) as unknown as State
/**
 * A step that is missing or null gives undefined, and so do those after it.
 */
const at = (S: State, path: readonly string[]) =>
  path.reduce<unknown>((value, key) => (value as Values | undefined)?.[key], S)
const put = (S: State, path: string, value: unknown): void => {
  // Missing steps are filled in as maps, never as lists; a number in the path still finds its
  // entry in a list that is already there.
  const keys = path.split('.')
  const last = keys.pop()!
  const branch = keys.reduce((values, key) => (values[key] ??= {}) as Values, S as unknown as Values)
  branch[last] = value
}

/** Where lists and records lie; of lists and of what lies on tiles the first ones will do. */
function branches(value: unknown, path: string[] = []): string[][] {
  if (typeof value !== 'object' || !value) return []
  // `i` counts all entries, so a key that begins with a digit, such as `14,27` or a list's index,
  // is followed only among the first two. Named keys are all followed.
  const inside = Object.entries(value).filter(([key], i) => i < 2 || !/^\d/.test(key))
  return [path, ...inside.flatMap(([key, part]) => branches(part, [...path, key]))]
}

test('no list or record keeps the place of another kind: what is put into it would be forgotten by the next save', () => {
  game(null)
  // Leaves out the empty path, which stands for the record itself.
  const all = branches(late.S).slice(1)
  // Without this, a walk that found next to nothing would let the test pass.
  expect(all.length).toBeGreaterThan(150)
  const left = all.flatMap((path) =>
    [[], {}, null, 'x', 7].flatMap((wrong) => {
      const S = saved()
      const right = kind(at(S, path))
      put(S, path.join('.'), wrong)
      mend(S)
      // A record left without bag or soil isn't migrated and counts as passed, as does a value
      // that is null or gone.
      const now = (S.inv && S.farm?.soil ? at(G.hooks.migrate(S), path) : null) ?? null
      return now === null || kind(now) === right ? [] : `${path.join('.')} is ${JSON.stringify(now)}`
    }),
  )
  expect(left).toEqual([])
})

test('what the game itself writes stays as it is, and where it is', () => {
  game(null)
  const S = saved()
  for (const [path, value] of [
    // the cabinet was never opened, the shelf beside it was
    ['v192.shedBins', [null, [{ id: 'seed_radish', n: 4 }]]],
    ['v181.chest', [null, { id: 'hoe', n: 1, dur: 3 }, null]],
    ['v117.order', { pick_copper: 'done', pick_iron: { day: 1003, n: 1 } }],
    ['v117.rest', { 5: { fixed: true }, bench: { day: 1003, n: 2 } }],
    ['v117.fl.3.props', [[6, 7, 1]]],
    ['v1179.tour', { index: 3, route: [[37, 27, '许家酒铺', '……']], x: 29.5, y: 38, done: true }],
    ['v115.hz.4', { cold: 0, frost: 20 }],
    ['feedback225.shoots.yunxi', { layout: 2, plots: [{ x: 9, y: 9, taken: null }] }],
    ['farm.forge', 1],
    ['minutes', 1559.5],
  ] as const)
    put(S, path, value)
  const before = structuredClone(S)
  mend(S)
  expect(S).toEqual(before)
})

test('goods whose place is lost lie where the cat gets at them', () => {
  game(null)
  const S = saved()
  // Neither coordinate is a number, so both come from the shape in `mend`: with the farm's spawn
  // at 512, 346 that is tile 16 + 2 = 18 across and 10 down. The crate has its id, so it stays,
  // radishes and all.
  put(S, 'v192.pieces', [{ id: 'crate', tx: 'x', ty: [], ori: 'h', inv: { radish: 4 } }])
  // Only `x` is lost here; `y` must come through as it was saved.
  put(S, 'v116.maps.houshan.drops.0.x', null)
  mend(S)
  G.S = G.hooks.migrate(S)
  const free = (x: number, y: number) => !G.world.rectBlocked([x - 8, y - 8, x + 8, y])
  const { tx, ty, inv } = S.v192.pieces[0]!
  // Taken away before the farm loads, so that the check sees the ground and not the crate standing
  // on it.
  S.v192.pieces = []
  G.world.load('farm')
  expect([inv, free(tx * 32 + 16, ty * 32 + 28)]).toEqual([{ radish: 4 }, true])
  const { x, y } = S.v116.maps.houshan.drops[0]!
  G.world.load('houshan')
  expect([x, y, free(x, y)]).toEqual([MAPS.houshan!.spawn.x, 1600, true])
})

const PROPS = 'v117.fl.3.props'
test.each([
  ['farm.wells', 7],
  ['farm.wells', [{ x: 900 }]],
  ['farm.soil', null],
  ['rewards0180', []],
  ['vq.herbs.got', {}],
  ['v1179', 'x'],
  ['v1179.tour', { index: 0, route: [[30, 30]] }],
  ['v1179.tour', { index: 4, route: [[30, 30]], x: 30, y: 30 }],
  ['v1179.tour', { index: 0, x: 30, y: 30 }],
  ['v181.trees', [null]],
  ['v190.veh.park.trike.dir', 'x'],
  ['v117v.taken', [null]],
  ['v117.fl.3.dug', {}],
  [PROPS, [null]],
  ['feedback225.shoots.yunxi', { layout: 2 }],
])('a game whose %s is %j goes on everywhere', async (path, wrong) => {
  const t = game(null)
  const S = saved()
  Object.assign(S, { minutes: 600, season: 0 })
  // Year times a thousand plus the day: year 1, day 3 gives 1003.
  S.v117.dayKey = S.year * 1000 + S.day
  put(S, path, wrong)
  // Goes by way of storage, so that `read` does the mending, as it does for a player.
  storage.set(G.save.KEY, JSON.stringify({ ...late, S }))
  G.startGame(G.save.read())
  await vi.advanceTimersByTimeAsync(4000)
  expect(G.run.underWay).toBe(true)
  for (const map of Object.keys(MAPS) as MapId[]) {
    // The mine is entered further down through `G.mine.go`, on floor 3, the one whose records some
    // of the cases spoil.
    if (map === 'mine') continue
    G.world.load(map)
    for (let n = 0; n < 9; n++) G.world.update(0.1)
  }
  G.world.load('houshan')
  G.mine.go(3, 'basket')
  await vi.advanceTimersByTimeAsync(3000)
  expect([G.world.id, G.mine.floor]).toEqual(['mine', 3])
  G.world.load('house')
  t.night()
})
