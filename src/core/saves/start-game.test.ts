/*
 * Opens games from stored records and from nothing, then checks where the cat stands, what the
 * record holds and which run flags are up. A record is written to storage as text, read back
 * through `G.save`, mended, migrated and entered behind a fade. All of that runs on timers, so the
 * tests move fake time forward before they look. Some replace single functions on `G`, to hold a
 * picture back or to note the order of calls.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { type GameTest, game } from '../../../tests/support/game'
import { MAPS } from '../../data'
import { G } from '../../game'
import type { State } from './state'
import { storage } from './storage'

/**
 * Writes the text directly, so a record may have shapes that the types forbid.
 */
const put = (S: object): void => void storage.set(G.save.KEY, JSON.stringify({ kind: 'manual', at: 1, S }))

let t: GameTest
beforeEach(() => {
  t = game(null)
})
afterEach(() => {
  // Puts back only what `vi.spyOn` replaced, not functions assigned straight to `G`.
  vi.restoreAllMocks()
})

/**
 * `startGame` returns before the game is open. Four seconds cover the fade and the 1300 ms after
 * it until the news is told.
 */
async function play(S?: object): Promise<void> {
  if (S) put(S)
  G.startGame(S ? G.save.read() : null)
  await vi.advanceTimersByTimeAsync(4000)
}
const here = () => [G.world.id, G.player.x, G.player.y, G.player.dir]

test('a new game wakes at the bed with tomorrow decided', async () => {
  const log: string[] = []
  const ready = vi.spyOn(G.mapPictures, 'ready')
  G.ui.hud = () => void log.push('hud')
  G.ui.dateCard = () => void log.push('date')
  G.player.wake = () => void log.push('wake')
  await play()
  expect(ready).toHaveBeenCalledWith('house')
  expect(here()).toEqual(['house', 70, 138, 'down'])
  expect([G.run.underWay, G.run.playing, G.S.tomorrow, G.S.flags.v110Intro]).toEqual([
    true,
    true,
    'sun',
    true,
  ])
  // The HUD is drawn in the dark; the date card and waking belong to `welcome`, which runs once
  // the fade is done.
  expect(log).toEqual(['hud', 'date', 'wake'])
  // what a load would otherwise add
  expect(G.S.v192).toEqual({ paths: {}, pieces: [] })
})

test('nothing may be saved before the record and the world behind it are the same game', async () => {
  put({ ...G.newState(), map: 'yunxi', x: 144, y: 976 })
  let arrived = (): void => {}
  // `startGame` calls this twice: ahead of time without waiting, then in the dark, where it waits.
  // `arrived` ends up holding the second call, the one that matters.
  G.mapPictures.ready = () => new Promise((done) => (arrived = done))
  G.startGame(G.save.read())
  await vi.advanceTimersByTimeAsync(5000)
  // `begin` has already replaced `G.S`, but the saved map isn't entered yet, so the flag must
  // still be down.
  expect([G.run.underWay, G.transition.busy]).toEqual([false, true])
  arrived()
  await vi.advanceTimersByTimeAsync(2000)
  expect([G.run.underWay, G.transition.busy, G.world.id]).toEqual([true, false, 'yunxi'])
})

test.each(['yunxi', 'houshan'] as const)('%s: a ground that was late comes once it can', async (map) => {
  let online = false
  const { img } = G.assets
  const { ground } = MAPS[map]
  const bring = (path: string): void => {
    if (online && path === ground) img[path] ??= { width: 1, height: 1 } as HTMLImageElement
  }
  // Loading completes even without the picture, so the map is entered with no ground. A ground
  // comes by this way or by the terrain's, depending on the map.
  G.assets.load = async (paths) => paths.forEach(bring)
  G.terrain.ready = async (id) => void (MAPS[id]!.terrain && bring(ground))
  await play({ ...G.newState(), map, x: 1264, y: 1600 })
  expect([G.world.id, G.world.img]).toEqual([map, undefined])
  online = true
  await vi.advanceTimersByTimeAsync(6000)
  expect(G.world.img).toBe(img[ground])
})

test('a continued game keeps what it has and gains what older ones lacked', async () => {
  const old = G.newState()
  Object.assign(old, { map: 'farm', x: 640, y: 700, dir: 'left', copper: 5, settings: { music: 0.1 } })
  old.inv[0] = { id: 'hoe', n: 1 }
  old.inv[1] = { id: 'no such thing', n: 3 }
  Object.assign(old.farm, { forge: 1, placed: null })
  // With `level` deleted below, `plotLevel` takes the first plot that holds all tilled tiles; for
  // 57,55 that is index 3.
  old.farm.soil['57,55'] = { wet: false, crop: null }
  delete (old as Partial<State>).v190
  // The stored farm replaces the fresh one whole, so keys missing inside it need their own
  // defaults, unlike a missing top-level branch such as `v190`.
  for (const key of ['teaDay', 'level', 'tea'] as const) delete (old.farm as Partial<State['farm']>)[key]
  await play(old)
  expect(here()).toEqual(['farm', 640, 700, 'left'])
  expect(G.S.copper).toBe(5)
  expect(G.S.settings).toMatchObject({ music: 0.1, fps: 60, stickR: 56 })
  expect(G.S.inv.slice(0, 2)).toEqual([{ id: 'hoe', n: 1, dur: 150 }, null])
  expect(G.S.farm).toMatchObject({ forge: true, tea: false, teaDay: -1, placed: [], level: 3 })
  expect(G.S.v190.jw).toMatchObject({ open: false, met: {} })
  // told once, to a game that began before the yard worked this way
  expect(t.said.filter((text) => text.includes('粮囤'))).toHaveLength(1)
})

test('what no game can have written becomes what a fresh one has; the rest stays', async () => {
  const fresh = G.newState()
  // Good values stand among the bad ones, such as `fps: 30` and `copper: 77`, to show that mending
  // goes value by value. A list like `[null]` passes the array check in `revive`, so its entries
  // must be dropped elsewhere.
  const wrong = {
    settings: { music: 'loud', sfx: {}, fps: 30 },
    cat: { name: 7, coat: 'cow' },
    farm: {
      ...fresh.farm,
      debris: [null, { t: 'weed1', tx: 20, ty: 40 }],
      placed: [null],
      soil: { '14,27': null },
      pits: { compost1: null },
      piles: [null, { x: 1, y: 1, items: null }],
      sitePositions: { stove226: null },
    },
    ...{ shipped: [null], v180: { pool: [null] }, v191: { ...fresh.v191, codex: 'x' }, v192: { pieces: 7 } },
    ...{ dir: 'inwards', year: 0, season: {}, day: null, minutes: -3, flags: null, copper: 77 },
  }
  await play({ ...fresh, ...wrong })
  expect(G.S).toMatchObject({
    settings: { music: 0.5, sfx: 0.8, fps: 30 },
    cat: { name: '小橘', coat: 'cow' },
    farm: { placed: [], soil: {}, pits: {}, piles: [], sitePositions: {} },
    ...{ shipped: [], v191: { codex: { got: {} } }, v192: { pieces: [] } },
    ...{ dir: 'down', year: 1, season: 0, day: 1, minutes: 360, copper: 77 },
  })
  expect(G.S.farm.debris.every(Boolean)).toBe(true)
  expect(here()).toEqual(['farm', 512, 346, 'down'])
  // whatever goes through them at night finds nothing to stumble over
  t.night()
})

// An unknown map has no bounds in `savedPlace`, so 9999 passes there and `enter` leads home; -999
// on a known map is turned down by `savedPlace` itself.
test.each([
  ['nowhere', 9999],
  [null, 9999],
  ['farm', null],
  ['farm', -999],
])('a game saved on map "%s" at %s continues in the cabin', async (map, x) => {
  await play({ ...G.newState(), map, x, y: 1 })
  expect(here()).toEqual(['house', 70, 138, 'down'])
  expect(G.run.playing).toBe(true)
  expect(t.warned.splice(0)).toEqual([expect.stringMatching(/^enter /)])
})

test('a record that cannot be opened leaves the title as it was and the save alone', async () => {
  const title = G.S
  // `revive` calls `map` on the bag, which throws for a number; `guard` catches it and the title's
  // state is put back.
  await play({ ...G.newState(), inv: 5 })
  expect([G.S === title, G.run.underWay, G.run.playing, G.transition.busy]).toEqual([
    true,
    false,
    false,
    false,
  ])
  expect(t.warned.splice(0)).toHaveLength(1)
  // A transition still busy would make `startGame` return at once, so this also shows that the
  // failure has let go of it.
  await play()
  expect(G.run.playing).toBe(true)
})
