/*
 * Checks the handbook against a small world: entry ids don't repeat, rows have readable text, and
 * `source` and `build` give the expected lines. The tests call `game()` before `rest`, and both
 * before `build`, `source` or `search`, because the book reads DATA at the moment it is asked.
 */
import { expect, test } from 'vitest'
import { game } from '../../../tests/support/game'
import { DATA } from '../../data'
import { build, search, source } from './handbook'

/** The rest of the world, as small as shows how the book reads it. */
const rest = (): void => {
  // The assign is shallow: `village`, `recipes` and `crafts` are replaced whole, not merged.
  Object.assign(DATA, {
    village: {
      npcs: { tianshu: { name: '田叔', title: '水磨看守', home: '水磨' } },
      quests: {
        mill: {
          name: '磨轮停了',
          from: '田叔',
          steps: ['清掉 {n}/3'],
          reward: { copper: 40, item: 'flour', n: 3 },
        },
      },
    },
    recipes: { mie: { name: '篾编', teacher: '周婶' } },
    crafts: { split: { out: 'bamboo_strip', n: 3, need: { green_bamboo: 1 }, bench: 'bamboo', rec: 'mie' } },
  })
}

test('every page says something, whatever the game holds', () => {
  game()
  // The first round adds nothing, so the book must also hold up without these tables' entries.
  for (const more of [() => {}, rest]) {
    more()
    const book = build()
    expect(new Set(book.map(({ id }) => id)).size).toBe(book.length)
    const texts = book.flatMap(({ id, rows }) =>
      rows.map(([heading, text]) => [id, heading, typeof text === 'string' ? text : text()]),
    )
    expect(
      texts.filter(([, heading, text]) => !heading || !text || /undefined|NaN|null/.test(text!)),
    ).toEqual([])
  }
})

test('an item tells every way to it, from the tables', () => {
  game()
  rest()
  expect(source('bamboo_strip')).toEqual([
    '在周婶的竹编摊买。',
    '在郊外的竹器铺买，14 文，07:00 到 18:30。',
    '郊外集市（每季 5、12、19、26 日，07:00 到 17:30），找货郎买。',
    '在篾匠凳做：青竹 ×1，一次出 3 件。先向周婶学会「篾编」。',
  ])
  expect(source('radish_q')[0]).toContain('播下萝卜种子')
  // Rows 0 and 1 say whom to find and how to accept, so the slice starts at the first step.
  const mill = build().find(({ id }) => id === 'quest_mill')!
  expect(mill.rows.slice(2, 4)).toEqual([
    ['第 1 步', '清掉 进度/3'],
    ['奖励', `${DATA.items['flour']?.name ?? 'flour'} ×3；40 文`],
  ])
  expect(search(build(), '田叔').map(({ id }) => id)).toContain('npc_tianshu')
})
