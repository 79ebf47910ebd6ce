/*
 * Plays the market town's people through a game opened in jiaowai. `beforeEach` makes a fresh game
 * for each test. The helpers then set the clock, start a talk or list who is out, and the tests
 * compare spoken lines, bag and town record with what is expected.
 */
import { beforeEach, expect, test } from 'vitest'
import { type GameTest, game } from '../../../tests/support/game'
import { JW190 } from '../../data/outskirts/town/table'
import { G } from '../../game'
import { spst } from '../places/records'
import { deckAt } from '../river/docks'
import { townsmen } from './people'

let t: GameTest
/**
 * An empty array vanishes in flatMap, so people who are inside drop out and the rest give their
 * ids.
 */
const about = (): string[] => townsmen().flatMap((p) => (p.inside ? [] : p.id))
const person = (id: string) => townsmen().find((p) => p.id === id)!
/**
 * Clearing `said` first keeps the answer to this one talk.
 */
function talk(id: string): string[] {
  t.said.length = 0
  G.village.talk(person(id))
  return t.said.filter((text) => !text.startsWith('《'))
}
/**
 * Setting the minutes isn't enough: `inside` is renewed in the tick, so a tiny one follows.
 */
function hour(h: number): void {
  G.S.minutes = h * 60
  G.outskirts.tick(0.01)
}
beforeEach(() => {
  t = game('jiaowai')
})

test('people keep their hours, and the merchants come and go with the fair', () => {
  // The first hour counts as out and the last as gone: 20.9 finds liudabo, 21 doesn't. Hour 25 is
  // read as one in the morning.
  const hours: [h: number, id: string, out: boolean][] = [
    [6.4, 'ped0', false],
    [6.5, 'ped16', true],
    [19.5, 'ped0', false],
    [20.9, 'liudabo', true],
    [21, 'liudabo', false],
    [25, 'guard', true],
    [18.9, 'boatwoman', true],
  ]
  for (const [h, id, out] of hours) {
    hour(h)
    expect([h, id, about().includes(id)]).toEqual([h, id, out])
  }
  G.S.day = 5
  const merchants = () => about().filter((id) => id.startsWith('fair_')).length
  const counts = [6.9, 7, 17.4, 17.5].map((h) => {
    hour(h)
    return merchants()
  })
  expect(counts).toEqual([0, 4, 4, 0])
})

test('nobody stands in a wall or in the water, nor walks into either', () => {
  const faults: string[] = []
  G.S.day = 5
  hour(10)
  // 600 quarter seconds make 150 seconds; at 1.35 tiles a second a walker moves about a third of a
  // tile between checks.
  for (let i = 0; i < 600; i++) {
    G.outskirts.tick(0.25)
    for (const p of townsmen()) {
      // The grid has four cells to a tile, hence the factor.
      const open = JW190.walk8[Math.floor(p.y * 4)]![Math.floor(p.x * 4)] === '1'
      const bridge = JW190.bridges.some(
        (b) => p.x > b.lock[0] && p.x < b.lock[1] && Math.abs(p.y - b.yc) < b.hw,
      )
      if (!open && !bridge && !p.boat && !deckAt(p.x * 32, p.y * 32))
        faults.push(`${p.id} at ${p.x.toFixed(1)}, ${p.y.toFixed(1)}`)
    }
  }
  expect([...new Set(faults)]).toEqual([])
})

test('a resident introduces himself once; he is noted in the book and in the town, never among neighbours', () => {
  expect(talk('zhoucangtou')[0]).toMatch(/^嘿，小东西/)
  expect(talk('zhoucangtou')[0]).toMatch(/^又来了/)
  expect([G.S.v190.jw.met, G.S.v190.jw.talk]).toEqual([{ zhoucangtou: true }, { zhoucangtou: 2 }])
  expect([G.outskirtsBook.noted('renwu', 'zhoucangtou'), G.S.vrel['zhoucangtou']]).toEqual([true, undefined])
})

test('two fish open the corner gate for good', () => {
  Object.assign(t.bag, { fish_carp: 1, fish_crucian: 1 })
  // The crucian goes first, as it stands before the carp in the cook's list; the second gift
  // reaches two and opens the door.
  for (let i = 0; i < 2; i++) {
    talk('chenerjie')
    t.pick('悄悄递一条鱼')
  }
  expect([t.bag.fish_carp, t.bag.fish_crucian, G.S.v190.jw.chen]).toEqual([0, 0, { fish: 2, door: true }])
  talk('chenerjie')
  expect(t.options()).toEqual(['去菜园（东角门）', '聊两句', '走了'])
})

test('the red letter stays with the cat; should it be gone all the same, there is another', () => {
  const ask = (): void => {
    talk('liudabo')
    t.pick('瓦檐巷的竹梯')
  }
  // 1 means handed over though the bag is empty, so the first question brings a new letter and the
  // second finds it carried.
  spst().roof.letter = 1
  ask()
  expect(t.bag.letter_red).toBe(1)
  ask()
  expect([t.bag.letter_red, t.said.at(-1)]).toEqual([1, '那封信你收着呢，别弄丢了。送到瓦檐巷屋顶的晒台。'])
})
