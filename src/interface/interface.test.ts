/*
 * Checks small rules of the interface without a browser page: shortened refusals, the cat's name
 * in texts, damaged settings, the order of the journal and the name of the day that ended. Several
 * tests put a partial state into the shared G.S, holding just the fields that the tested function
 * reads. Each sets what it needs itself, so none should rely on the state left by another.
 */
import { expect, test } from 'vitest'
import { DATA } from '../data'
import { endedDay } from '../calendar/day-summary'
import { shortRefusal } from '../cat/preview'
import { readSwitches } from '../core/saves/storage'
import { util } from '../core/util'
import { AUTUMN, SPRING } from '../data/seasons'
import { G } from '../game'
import { html } from './kernel/html'
import { sortRows } from './journal'
import { readLayout } from './layout'
import { intoView, outOfWay } from './layout-room'
import { withCatName } from './kernel/names'

test('a refusal is cut down to what fits over the cat', () => {
  // Covers empty text, a text short enough to stay, two phrases with a fixed short form, and a
  // plain cut: twelve characters before the comma come down to ten.
  const cases = [
    ['', ''],
    ['这块荒地还没围上啊', '这块荒地还没围上啊'],
    ['「大石」挡在这里，要用「铁锹」敲开', '「大石」挡着'],
    ['没有签过地契的荒地还不能动手', '先按地契爪印'],
    ['一二三四五六七八九十一二，后面的不要', '一二三四五六七八九十'],
  ]
  expect(cases.map(([label]) => shortRefusal(label!))).toEqual(cases.map(([, short]) => short))
})

test('texts carry the name of the cat, never its markup', () => {
  // The name holds markup, a quote and "$&", which String.replace would read as "the matched
  // text". Only "b$咪" may remain.
  G.S = { cat: { name: '<b>"$&咪' } } as typeof G.S
  expect(withCatName('小咪和小咪')).toBe('b$咪和b$咪')
  expect(withCatName(html`<i>小咪</i>`).text).toBe('<i>b$咪</i>')
  // These names contain the placeholder itself. A second pass over a finished text must not
  // replace it again inside the name, or it would grow with each pass.
  for (const name of ['小咪咪', '大小咪', '小咪', '小咪&$1']) {
    G.S = { cat: { name } } as typeof G.S
    const once = withCatName(html`小咪：${name}`)
    expect(withCatName(once).text).toBe(`${name.replace('&', '')}：${html`${name}`.text}`)
  }
  // With no cat, or a name that is empty once cleaned, the placeholder stays as the name.
  for (const S of [{}, { cat: { name: '<>' } }]) {
    G.S = S as typeof G.S
    expect(withCatName('小咪')).toBe('小咪')
  }
})

test('a damaged layout record falls back field by field', () => {
  const whole = readLayout(null)
  // Broken JSON, valid JSON of the wrong kind, and an object with wrong field types must all give
  // the defaults.
  for (const text of [
    '{',
    'null',
    '[]',
    '"x"',
    '{"scale":"big","pos":{"map":[1]},"lefty":1,"mmShape":"star"}',
  ])
    expect(readLayout(text)).toEqual(whole)
  // A number out of range is pulled to the limit, 99 to 1.4, while good fields are kept and
  // missing ones take their default.
  expect(readLayout('{"scale":99,"lefty":true,"pos":{"map":[0,0]}}')).toMatchObject({
    scale: 1.4,
    lefty: true,
    minimap: true,
    pos: { map: [0, 0] },
  })
  // The box sticks out 5 on the left and 20 at the bottom of a 100 by 100 window, so it moves
  // right 5 and up 20.
  expect(intoView({ left: -5, top: 10, right: 50, bottom: 120 }, 100, 100)).toEqual([5, -20])
  const gear = { left: 20, top: 0, right: 60, bottom: 20 }
  // Places a 30 by 30 box against the gear, whose lower edge is at 20. From top 10 it must go down
  // 10, from top 0 down 20.
  const way = (left: number, top: number) =>
    outOfWay([{ left, top, right: left + 30, bottom: top + 30 }], gear, 100, 100)
  // nothing to do; down; down, since the window ends on the left
  expect([way(70, 70), way(35, 10), way(5, 0)]).toEqual([
    [0, 0],
    [0, 10],
    [0, 20],
  ])
  // Only a real boolean replaces a default: "no" is ignored and sway stays true.
  expect(readSwitches('{"mark":false,"sway":"no"}', { mark: true, sway: true })).toEqual({
    mark: false,
    sway: true,
  })
})

test('the journal puts first what can be handed in, then what has a date', () => {
  const row = (name: string, progress = '') => ({ name, from: '', desc: '', progress, done: false })
  // Three rows can be handed in, two by their progress text and one by its ready flag; they keep
  // their order among themselves. 秋粮 leads the rest in autumn and comes last in spring.
  const rows = [
    ...[row('甲'), row('秋粮'), row('乙'), row('丙', '完成了，去找阿福'), row('丁', '可以交')],
    { ...row('戊'), ready: true },
  ]
  const names = (season: number): string => {
    G.S = { season } as typeof G.S
    return sortRows(rows)
      .map((r) => r.name)
      .join()
  }
  expect([names(AUTUMN), names(SPRING)]).toEqual(['丙,丁,戊,秋粮,甲,乙', '丙,丁,戊,甲,乙,秋粮'])
})

test('the summary names the day that ended', () => {
  G.util = util
  // The first day of a season names day 28 of the one before, and season 0 wraps round to winter.
  // On any later day the season stays and the day goes back by one.
  expect([endedDay(3, 1), endedDay(0, 1), endedDay(1, 2)]).toEqual(['秋 · 廿八', '冬 · 廿八', '夏 · 初一'])
  expect(DATA.seasons).toHaveLength(4)
})
