/*
 * Checks the length and tone of the page texts, then the stamps, the money and the noting of goods
 * in a running game. The game tests act through G, as play does.
 */
import { expect, test, vi } from 'vitest'
import { game } from '../../../tests/support/game'
import { DATA } from '../../data'
import { PAGES } from '../../data/outskirts/pages'
import { G } from '../../game'

test('every page has its text: short, and without a word to the reader', () => {
  // A missing text counts as length 0, so it is listed as a fault too.
  const faults = Object.entries(DATA.v190.book.entries).flatMap(([volume, rows]) =>
    rows.flatMap(([key]) => {
      const text = PAGES[volume as keyof typeof PAGES][key] ?? ''
      return text.length >= 18 && text.length <= 42 && !/[你！]/.test(text)
        ? []
        : `${volume}.${key}: ${text.length}`
    }),
  )
  expect(faults).toEqual([])
})

test('pages bring stamps, a full volume its money, each once', () => {
  const t = game('jiaowai')
  G.S.copper = 0
  const cats = DATA.v190.book.entries.maoyou.map(([key]) => key)
  const tiers = cats.map((key) => {
    expect([G.outskirtsBook.note('maoyou', key), G.outskirtsBook.note('maoyou', key)]).toEqual([true, false])
    return G.outskirtsBook.tj().stamp.maoyou
  })
  // Of five pages, 40% is 2 and 75% rounds up from 3.75 to 4, hence stamps 1, 2, 2, 3, 4.
  expect([tiers, G.S.copper]).toEqual([[1, 2, 2, 3, 4], 200])
  // The seal comes down 900 ms after the page, so its message needs this wait.
  vi.advanceTimersByTime(1000)
  expect(t.said.at(-1)).toBe('《图志·猫友》圆满，赏钱 200 文。')
  expect(G.outskirtsBook.note('maoyou', 'nobody')).toBe(false)
})

test('goods are noted as they enter the bag, choice ones too, and none that found no place', () => {
  const t = game('jiaowai')
  // With all 24 slots taken the item finds no place, so no page may be written.
  t.slots(...Array.from({ length: 24 }, () => ({ id: 'hoe', n: 1 })))
  G.inv.add('baiyu_q', 1, true)
  expect(G.outskirtsBook.noted('wuchan', 'baiyu')).toBe(false)
  t.slots()
  G.inv.add('baiyu_q', 1, true)
  expect(G.outskirtsBook.noted('wuchan', 'baiyu')).toBe(true)
})
