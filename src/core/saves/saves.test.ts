/*
 * Puts the save module through the ways a save can get lost: damage, a newer version's save in the
 * slot, a full device and a second window. A game is set under way before each test, because
 * `write` refuses without one. Full devices are played by replacing `storage.set`, which
 * `afterEach` puts back.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { type GameTest, game } from '../../../tests/support/game'
import { G } from '../../game'
import { storage } from './storage'

/**
 * Goes past `keepSave`, so the page doesn't know this text: to `write` it looks like another
 * window's save.
 */
const put = (S: object): void => void storage.set(G.save.KEY, JSON.stringify({ kind: 'manual', at: 1, S }))

let t: GameTest
beforeEach(() => {
  t = game(null)
  G.world.load('farm')
  G.player.place(512, 346, 'left')
  G.run.underWay = true
})
afterEach(() => {
  vi.restoreAllMocks()
})

test('a save holds the whole record, with the place where the cat stands now', () => {
  G.S.copper = 77
  expect(G.save.write('manual')).toBe(true)
  const save = G.save.read()!
  expect([save.kind, save.at]).toEqual(['manual', 1234])
  expect(save.S).toMatchObject({ copper: 77, map: 'farm', x: 512, y: 346, dir: 'left' })
  // `write` puts map and place into `G.S` itself before storing it, so the live record matches
  // too.
  expect(save.S).toEqual(JSON.parse(JSON.stringify(G.S)))
})

test('a damaged save is answered by the one before it, a missing one by nothing', () => {
  G.save.write('first')
  // The slot was empty before the first write, so there was nothing to back up.
  expect(storage.get(`${G.save.KEY}__bak`)).toBeNull()
  G.save.write('second')
  // Cut off after 200 characters the text no longer parses, and `read` turns to the backup.
  storage.set(G.save.KEY, storage.get(G.save.KEY)!.slice(0, 200))
  expect(G.save.read()?.kind).toBe('first')
  // the half save must not push out the whole one
  G.save.write('third')
  // This is valid JSON but has no `S.v`, so it counts as damaged.
  storage.set(G.save.KEY, '{}')
  expect(G.save.read()?.kind).toBe('first')
  G.save.clear()
  // The backup is still stored, but it answers only for a damaged save, not for a removed one.
  expect(G.save.read()).toBeNull()
})

test('a newer version’s save is none, and each is kept aside when its place is taken', () => {
  for (const aside of ['_newer', '_newer2']) {
    // The copper is 6 in the first round and 7 in the second, so the two kept texts can be told
    // apart.
    put({ ...G.S, v: 2, copper: aside.length })
    const text = storage.get(G.save.KEY)
    expect([G.save.read(), G.save.newer()]).toEqual([null, true])
    const full = vi.spyOn(storage, 'set').mockReturnValue(false)
    // `clear` removes the save only once its copy is stored, so a refused copy leaves the slot as
    // it was.
    expect([G.save.clear(), storage.get(G.save.KEY)]).toEqual([false, text])
    full.mockRestore()
    expect([G.save.clear(), G.save.newer(), storage.get(G.save.KEY + aside)]).toEqual([true, false, text])
  }
})

test('a save from beside the slot changes places with the one in it; without room all stay', () => {
  // Leaves 'now' in the slot and 'before' as its backup.
  for (const kind of ['before', 'now']) G.save.write(kind)
  const kinds = () => [G.save.read(), ...G.save.aside().map(({ save }) => save)].map((save) => save?.kind)
  const [backup] = G.save.spares()
  const { set } = storage
  for (const full of [/_newer/, /v111$/]) {
    vi.spyOn(storage, 'set').mockImplementation((key, text) => !full.test(key) && set(key, text))
    expect([G.save.takeBack(backup!), ...kinds()]).toEqual([false, 'now'])
    vi.restoreAllMocks()
  }
  expect([G.save.takeBack(backup!), ...kinds()]).toEqual([true, 'before', 'now'])
  // `_newer` still holds the save being fetched, so 'before' goes to `_newer2`, and `_newer` is
  // freed only after the slot is written.
  expect([G.save.takeBack(G.save.aside()[0]!), ...kinds()]).toEqual([true, 'now', 'before'])
})

test('a restore that finds no room leaves the save and the copy from before the last one', () => {
  G.save.write('here')
  const { KEY } = G.save
  const [here, copy] = [storage.get(KEY)!, storage.get(KEY)!.replace('here', 'copy')]
  storage.set(`${KEY}_before_cloud_restore`, copy)
  const { set } = storage
  // Only the slot's own key refuses; the earlier copy's key can still be written, so its loss
  // would be noticed below.
  vi.spyOn(storage, 'set').mockImplementation((key, text) => key !== KEY && set(key, text))
  expect(() => G.cloudSaves!.restore(copy)).toThrow('未恢复')
  expect([storage.get(KEY), storage.get(`${KEY}_before_cloud_restore`)]).toEqual([here, copy])
})

test('a refused write says so and leaves the save before it', () => {
  G.save.write('good')
  vi.spyOn(storage, 'set').mockReturnValue(false)
  expect(G.save.write('full')).toBe(false)
  expect(t.warned.splice(0)).toEqual(['save failed'])
  expect(G.save.read()?.kind).toBe('good')
})

test('a full device keeps the newest save rather than a copy of the last', () => {
  G.save.write('first')
  const { set } = storage
  // While a backup exists, only the backup itself can be written. The slot's first try therefore
  // fails, and the second succeeds once `keepSave` has removed the copy.
  vi.spyOn(storage, 'set').mockImplementation(
    (key, text) => (key.endsWith('__bak') || !storage.get(`${G.save.KEY}__bak`)) && set(key, text),
  )
  expect(G.save.write('second')).toBe(true)
  expect([G.save.read()?.kind, storage.get(`${G.save.KEY}__bak`)]).toEqual(['second', null])
})

test('on a full device only a game whose place is taken can still be saved', () => {
  G.save.write('here')
  vi.spyOn(storage, 'set').mockReturnValue(false)
  expect([storage.takes(G.save.KEY), storage.takes(`${G.save.KEY}_s2`)]).toEqual([true, false])
})

test('a game in another window is never overwritten unasked', () => {
  G.save.write('here')
  put({ ...G.S, copper: 5000 })
  let options: [label: string, run?: () => void][] = []
  // Catches the answers instead of showing them; with no modal open, the question isn't put off.
  Object.assign(G.ui, { modals: [], choice: (_: string, all: typeof options) => (options = all) })
  // a screen that shows what is stored
  expect(G.save.read()?.S.copper).toBe(5000)
  // The read above didn't make the text known, since a game is under way, so `write` asks and
  // stores nothing.
  expect(G.save.write('safe')).toBe(false)
  expect(G.save.read()?.S.copper).toBe(5000)
  // The second answer keeps this window's game: it marks the stored text as known and writes
  // again, over the 5000.
  options[1]![1]!()
  expect(G.save.read()?.S.copper).toBe(G.S.copper)
})
