/*
 * Plays through the fireplace's life: the logs it burns, the energy lost to a cold night, the
 * message about it, and the building with its cost and its place in the room. Each test starts
 * from a fresh game with a maximum of 100 energy, so energies read as percentages.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { type GameTest, game } from '../../tests/support/game'
import { G } from '../game'

let Y: GameTest
beforeEach(() => {
  Y = game()
  G.S.maxEnergy = 100
})

test('the hearth warms a cold night with two logs; the second cold night finds it out', () => {
  // Starts from no energy, so that the result is purely what the night gave back.
  const morning = (): number => {
    G.S.energy = 0
    Y.night(G.S.tomorrow)
    return G.S.energy
  }
  const H = (G.S.feedback225.hearth = { built: true, wood: 2, lit: true })
  Y.date(3, 5, 1)
  expect([morning(), H.wood]).toEqual([100, 2])
  // The first night cost no logs, this one burns both. The fire still counts as lit; only the next
  // cold night without enough wood puts it out.
  expect([morning(), H]).toEqual([100, expect.objectContaining({ wood: 0, lit: true })])
  // a second look at the same night changes nothing
  H.wood = 6
  // The night was already decided, so settle repeats its answer and the new logs stay.
  expect([G.heating.settle(), H.wood]).toEqual([true, 6])
  H.wood = 1
  // One log is less than a night needs: it is not burnt, the fire goes out and energy stops at 75.
  expect([morning(), H.lit, H.wood]).toEqual([75, false, 1])
  expect(G.S.v115.log['y1']).toMatchObject({ coldnight: 1 })
  // The last night of winter is still cold, the one after it no longer.
  Y.date(3, 28, 1)
  expect(morning()).toBe(75)
  expect(morning()).toBe(100)
})

// Fainting leaves 70, already below the cold's limit of 75, so the cold took nothing and is not
// mentioned.
test.each([
  [false, 75, true],
  [true, 70, false],
])('the cold is blamed only for what it took (fainted: %s)', async (faint, energy, told) => {
  Y.date(3, 6)
  Object.assign(G.mountain, { faint })
  G.day.sleep(faint)
  // The message follows the waking after a delay, so the clock has to run on before it is looked
  // for.
  await vi.advanceTimersByTimeAsync(5000)
  expect([G.S.energy, Y.said.some((line) => line.startsWith('寒夜没能取暖'))]).toEqual([energy, told])
})

test('furniture that stands in its place goes back to the bag, the rest stays', () => {
  G.S.v119 = {
    home: { furn_scholar_desk: 1, furn_round_chair: 1, furn_cat_bed_2: 1 },
    pos181: { furn_scholar_desk: { x: 112, y: 92 }, furn_round_chair: { x: 208, y: 92 } },
  }
  G.S.feedback225.hearth = { built: false, wood: 0, lit: false }
  // Exactly the price of the fireplace, so that only the desk is left in the bag afterwards.
  Object.assign(Y.bag, { stone: 8, wood: 4, fiber: 2 })
  G.world.load('house')
  G.heating.build()
  const stand = G.world.ents.flatMap((e) => (e.furn || e.act === 'hearth225' ? e.t : []))
  expect([stand, { ...Y.bag }]).toEqual([
    ['furn_round_chair', 'furn_cat_bed_2', 'hearth225'],
    { furn_scholar_desk: 1 },
  ])
})

test('it is built once, from materials that are there', () => {
  G.S.feedback225.hearth = { built: false, wood: 0, lit: false }
  expect(G.heating.build()).toBe(false)
  Object.assign(Y.bag, { stone: 9, wood: 4, fiber: 2 })
  // The second call is refused because the fireplace stands, and takes nothing: 9 stones less 8
  // leave 1.
  expect([G.heating.build(), G.heating.build()]).toEqual([true, false])
  expect(Y.bag).toEqual({ stone: 1 })
})
