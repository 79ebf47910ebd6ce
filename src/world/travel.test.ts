/*
 * Sends the cat on journeys in fake time and checks what becomes of them: the order of the steps
 * in the dark, refusal and failure, and what the direction held on arrival does. A journey begins
 * with G.warp or by walking into a trigger, and dark then lets it run to its end before the
 * results are read. A check made before dark sees only whether the transition has begun.
 */
import { expect, test, vi } from 'vitest'
import { game } from '../../tests/support/game'
import { installAll, installer } from '../core/units'
import { MAPS } from '../data'
import { G } from '../game'
import { type Journey, onJourney } from './travel'

test.each([30, 60, 120])('at %i steps a second a running cat always gets out of the cabin', (fps) => {
  const stuck: number[] = []
  // Steps of 0.7 give 29 starts at different fractions of a stride, so a trigger that long strides
  // could jump over would show up in stuck.
  for (let start = 150; start < 170; start += 0.7) {
    const c = game('house')
    const warp = vi.spyOn(G, 'warp').mockReturnValue()
    c.at(160, start, 'down')
    G.input.move.run = true
    c.run(1.5, [0, 1], fps)
    if (!warp.mock.calls.length) stuck.push(start)
  }
  expect(stuck).toEqual([])
  expect(G.warp).toHaveBeenCalledWith(MAPS.house!.triggers[0]!.warp)
})

const MILL: Journey = { map: 'yunxi', x: 1000, y: 1010, dir: 'up' }
/**
 * The async form also lets the promises awaited in the dark settle between timers; without that a
 * journey would hang at its first await.
 */
const dark = async (): Promise<void> => void (await vi.advanceTimersByTimeAsync(3000))

test('a journey builds its map in the dark, puts the cat there, saves, and tells when it is light', async () => {
  const c = game('farm')
  const steps: string[] = []
  // The map's id is read when the step runs, so each note tells which map was loaded at that
  // moment.
  const note = (what: string) => (): void => void steps.push(`${what} in ${G.world.id}`)
  vi.spyOn(G.save, 'write').mockImplementation((reason) => {
    note(reason)()
    return true
  })
  G.warp({
    ...MILL,
    ...{ sound: 'bell', done: note('done'), arrived: note('arrived') },
    prepare: () => {
      note('prepare')()
      // Only y is answered, so x stays 1000 from MILL while y changes from 1010 to 990.
      return { y: 990 }
    },
  })
  // The first journey keeps the transition busy, so this one returns before its sound and leaves
  // no trace in steps or sounds.
  G.warp({ ...MILL, map: 'house' })
  await dark()
  expect(steps).toEqual(['prepare in farm', 'arrived in yunxi', 'safe in yunxi', 'done in yunxi'])
  expect([G.player.x, G.player.y, c.sounds]).toEqual([1000, 990, ['bell']])
})

test('the way is open while the ground is still missing; a map that cannot be built keeps the cat back', async () => {
  const c = game('farm')
  G.warp(MILL)
  await dark()
  expect([G.world.id, G.world.img]).toEqual(['yunxi', undefined])
  // The rejection comes before enter, so the old map stays loaded and the end of the transition
  // shows the message instead of calling done.
  G.warp({ ...MILL, map: 'farm', prepare: () => Promise.reject(new Error('broken')) })
  await dark()
  expect([G.world.id, c.said, G.transition.busy, c.warned.splice(0).length]).toEqual([
    'yunxi',
    ['那边的路还看不清，过一会儿再去吧。'],
    false,
    1,
  ])
})

test('features refuse a journey or lead it elsewhere, and see it only when it begins', async () => {
  game('farm')
  const asked: string[] = []
  installAll([
    installer('v226_catalog', (u) => {
      onJourney(u, 'test', (to) => {
        asked.push(to.map)
        return to.map === 'house' ? false : { ...to, map: 'houshan', x: 1264, y: 1840 }
      })
    }),
  ])
  G.warp({ ...MILL, map: 'house' })
  expect(G.transition.busy).toBe(false)
  G.warp(MILL)
  // Dropped while the transition is busy, before any feature is asked; hence yunxi stands only
  // once in asked.
  G.warp(MILL)
  await dark()
  expect([G.world.id, asked]).toEqual(['houshan', ['house', 'yunxi']])
})

test('where a way turns the cat round, the direction held through the dark takes it back only after it was let go', async () => {
  const c = game('house')
  c.at(160, 240, 'down')
  // The cat walks down into this trigger but arrives facing up, so the direction still held is the
  // one that leads back.
  MAPS.house!.triggers[0]!.warp.dir = 'up'
  MAPS.farm!.triggers = [{ rect: [400, 300, 600, 420], need: 'down', warp: MILL }]
  c.run(0.5, [0, 1])
  await dark()
  expect([G.world.id, G.player.dir]).toEqual(['farm', 'up'])
  // Down has been held since before the journey, so the trigger underfoot must not answer yet; the
  // short rest below ends that.
  c.run(0.2, [0, 1])
  expect(G.transition.busy).toBe(false)
  c.run(0.1, [0, 0])
  c.run(0.2, [0, 1])
  expect(G.transition.busy).toBe(true)
  await dark()
})

test.each([
  ['straight on', [1, 0]],
  ['on a slant', [0.7, -0.7]],
] as const)(
  'a cat that leaves the yard at a run and goes %s comes through the village to the town',
  async (_, stick) => {
    const c = game('farm')
    G.outskirts.unlock()
    c.at(1800, 688, 'right')
    G.input.move.run = true
    c.run(1, [1, 0])
    await dark()
    expect(G.world.id).toBe('yunxi')
    c.at(2740, 992, 'up')
    c.run(2, stick)
    await dark()
    expect(G.world.id).toBe('jiaowai')
  },
)
