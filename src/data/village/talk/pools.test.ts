/*
 * Checks the villagers' talk at two levels. The first test looks at the built tables in
 * DATA.dialogue: the same villagers as in VILLAGERS, the same names, and no id or flag used twice.
 * The second reads the raw VOICES for counts, lengths and repeats, and runs just for those marked
 * complete.
 */
import { expect, test } from 'vitest'
import { DATA } from '../..'
import { VILLAGERS } from '../people/villagers'
import { VOICES } from './pools'

const FEASTS = ['清明', '夏至', '秋分', '冬至']
/** Who speaks of which feasts, in one line each. */
const FEASTS_OF: Record<string, string> = {
  afu: '清明',
  liuqing: '清明夏至冬至',
  xusilang: '清明夏至',
  linermu: '清明夏至',
  popo: '清明夏至秋分冬至',
  shen: '清明夏至秋分冬至',
  xiaoman: '清明夏至秋分冬至',
  tianshu: '清明夏至秋分冬至',
  chenshen: '清明夏至秋分冬至',
  zhoushen: '清明夏至冬至',
  qintiejiang: '清明夏至冬至',
  qinxiao: '清明夏至冬至',
  qianzhanggui: '清明夏至秋分冬至',
}
/**
 * Exceptions to five lines a season. Both still add up to 20, which fills the season ids 01 to 20
 * exactly.
 */
const SEASONS: Record<string, readonly number[]> = { popo: [5, 5, 4, 6], xiaoman: [4, 6, 5, 5] }
const USUAL = [5, 5, 5, 5]

test('every villager has conversation pools; their ids and flags are one of a kind', () => {
  expect(Object.keys(DATA.dialogue).sort()).toEqual(Object.keys(VILLAGERS).sort())
  const all = Object.values(DATA.dialogue)
  const ids = all.flatMap((d) => [d.daily, d.morning, d.rain, d.close, ...d.season].flat().map(([id]) => id))
  const flags = all.flatMap((d) => d.topics.flatMap(({ opts }) => opts.map(({ flag }) => flag)))
  // A set drops duplicates, so a smaller size means that two lines share an id or two answers a
  // flag.
  for (const names of [ids, flags]) expect(new Set(names).size).toBe(names.length)
  for (const [id, { name }] of Object.entries(VILLAGERS)) expect(DATA.dialogue[id]!.name).toBe(name)
})

const written = Object.entries(VOICES).filter(([, { complete }]) => complete)
test.each(written)('%s has all that there is to say, each at its length', (id, voice) => {
  const { daily, morning, rain, close, season, topics, profile } = voice
  const pools = [daily, morning, rain, close]
  expect(pools.map((lines) => lines.length)).toEqual([20, 20, 20, 20])
  expect(season.map((lines) => lines.length)).toEqual(SEASONS[id] ?? USUAL)
  expect(topics.map(({ opts }) => opts.length)).toEqual(id === 'afu' ? [3, 3, 3] : [3, 3])
  const lines = [...pools, ...season].flat()
  // Gives back the offending texts instead of a yes or no, so that a failure prints them. Both
  // bounds are inclusive.
  const off = (texts: readonly string[], least: number, most: number): string[] =>
    texts.filter((text) => text.length < least || text.length > most || /[<>&\n{}]/.test(text))
  const answers = topics.flatMap(({ opts }) => opts)
  expect([
    ...off(lines, 11, 35),
    ...off(Object.values(profile), 3, 56),
    ...off(
      topics.map(({ q }) => q),
      4,
      9,
    ),
    ...off(
      answers.map(([answer]) => answer),
      3,
      10,
    ),
    ...off(
      answers.map(([, reply]) => reply),
      21,
      47,
    ),
  ]).toEqual([])
  // `indexOf` finds the first copy, so what remains are later repeats, across pools and seasons
  // alike.
  expect(lines.filter((line, i) => lines.indexOf(line) !== i)).toEqual([])
  // The feast's name is compared along with the count to show in a failure which feast is off. A
  // complete voice needs its row in FEASTS_OF, or the lookup throws.
  for (const feast of FEASTS)
    expect([feast, lines.filter((line) => line.includes(feast)).length]).toEqual([
      feast,
      FEASTS_OF[id]!.includes(feast) ? 1 : 0,
    ])
})
