/*
 * Checks the farm's litter from a fresh yard onwards: the single move of old clutter, the looks of
 * twigs and stones, the distance from fences, what a night adds and where it stops, and what is
 * cleared from under other things. Most cases enter the farm with a seed and then compare the
 * saved litter before and after a load or a night.
 */
import { expect, test } from 'vitest'
import { game } from '../../../tests/support/game'
import { seedRandom } from '../../core/random'
import { MAPS } from '../../data'
import { G } from '../../game'
import { nearFence, okSpot } from './clutter'

const farm = () => G.S.farm
const count = (t: RegExp): number => farm().debris.filter((d) => t.test(d.t)).length
/** The shipped yard as a new game first enters it. */
const enter = (seed: number) => {
  const Y = game(null)
  // Seeded before the load, because the load already picks new places for old clutter.
  seedRandom(seed)
  G.world.load('farm')
  return Y
}

test('old clutter moves to open grass before the wild land is laid, which is the same in every game', () => {
  const layouts = new Set<string>()
  for (const seed of [1, 2, 3, 4, 5]) {
    enter(seed)
    // The map's own litter comes first in the list, and what follows it was laid as wild land.
    const before = MAPS.farm!.debris.length
    const clutter = farm().debris.slice(0, before)
    const wild = farm().debris.slice(before)
    expect(wild).toHaveLength(172)
    layouts.add(JSON.stringify(wild))
    const moved = clutter.filter((d) => /^(twig|stone)$/.test(d.t))
    expect(moved).toHaveLength(17)
    const fences = G.farm.plots.slice(0, 2).map((p) => p.rect)
    expect(moved.filter((d) => !okSpot(d.tx, d.ty, G.S, fences))).toEqual([])
    expect(moved.filter((d) => MAPS.farm!.types[d.ty]![d.tx] !== 'G')).toEqual([])
  }
  // Five seeds leave one entry in the set, so the wild land doesn't follow the random numbers.
  expect(layouts.size).toBe(1)
  // A second load and a second migration must leave each piece in place, as the move is done once
  // in a save.
  const lying = JSON.stringify(farm().debris)
  G.world.load('farm')
  G.hooks.migrate(G.S)
  expect(JSON.stringify(farm().debris)).toBe(lying)
})

test('every look of a twig and a stone is seen somewhere', () => {
  enter(1)
  const looks = { twig: new Set(), stone: new Set() }
  for (let tx = 5; tx < 50; tx++)
    for (const t of ['twig', 'stone'] as const) looks[t].add(G.world.addDebris({ t, tx, ty: 30 })?.s)
  // The same numbers as the looks listed for each type in the litter code; a row of 45 tiles is
  // enough to meet them all.
  expect([looks.twig.size, looks.stone.size]).toEqual([4, 3])
})

test('litter keeps three tiles from a fence line, on both sides', () => {
  const rect = [[10, 25, 30, 45]] as const
  // The edge at 10 rules out 7 and 13 but not 6 and 14; the edge at 30 rules out 27 but not 26.
  const line = [6, 7, 13, 14, 20, 26, 27].map((tx) => nearFence(tx, 35, [...rect]))
  expect(line).toEqual([false, true, true, false, false, false, true])
})

test('a night brings a twig or two, at most a stone and one weed; rain brings more; then it stops', () => {
  const Y = enter(9)
  // Only high weeds stay, so twigs and stones start from none and the caps are still far off.
  farm().debris = farm().debris.filter((d) => d.t.startsWith('weedbig'))
  const night = (rain: boolean): number[] => {
    // The digit in the pattern leaves out the high weeds, whose names go on with letters.
    const before = [count(/^twig/), count(/^stone/), count(/^weed\d/)]
    Y.night(rain ? 'rain' : 'sun')
    return [count(/^twig/), count(/^stone/), count(/^weed\d/)].map((n, i) => n - before[i]!)
  }
  const [twigs, stones, weeds] = night(false)
  expect([twigs === 1 || twigs === 2, stones! <= 1, weeds! <= 1]).toEqual([true, true, true])
  const [more, stone] = night(true)
  expect([more === 2 || more === 3, stone === 1 || stone === 2]).toEqual([true, true])
  // Twelve more wet nights are enough to reach both caps, 6 twigs and 5 stones.
  for (let i = 0; i < 12; i++) night(true)
  expect([count(/^twig/), count(/^stone/)]).toEqual([6, 5])
})

test('small weeds stop at sixty; the high ones of the wild land are not counted', () => {
  const Y = enter(3)
  const high = count(/^weedbig/)
  // Seventeen columns would do as well; here rows of thirty from (2, 5) give seventy weeds on
  // tiles of their own, ten above the cap.
  for (let i = 0; i < 70; i++)
    farm().debris.push({ t: 'weed1', tx: 2 + (i % 30), ty: 5 + Math.floor(i / 30) })
  Y.night()
  expect([count(/^weed\d/), count(/^weedbig/)]).toEqual([60, high])
})

test('litter that came to lie under a trunk or in a compost pit goes', () => {
  enter(1)
  const lying = farm().debris.length
  farm().compost1 = true
  const weeds = [
    [26, 8],
    [7, 18],
  ].map(([tx, ty]) => ({ t: 'weed0', tx: tx!, ty: ty! }))
  farm().debris.push(...weeds, { t: 'twig', tx: 26, ty: 12 })
  G.world.load('farm')
  // The two weeds go, one under a trunk and one in the pit; the twig on free ground stays.
  expect(farm().debris.slice(lying)).toEqual([{ t: 'twig', tx: 26, ty: 12 }])
})
