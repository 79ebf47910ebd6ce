/*
 * Checks what is strewn on the ground through the lists a loaded game holds in `G.fx`: that it
 * repeats at every visit, follows changes to the map and keeps to the right cells. Each test
 * starts a game of its own, changes something, has the lists built again and looks at where things
 * lie.
 */
import { expect, test } from 'vitest'
import { game } from '../../../tests/support/game'
import { MAPS } from '../../data'
import { G } from '../../game'

const grassOn = (tx: number, ty: number): number =>
  G.fx.tufts.filter((t) => Math.floor(t.x / 32) === tx && Math.floor(t.y / 32) === ty).length

test('a map looks the same at every visit, and a change in it leaves all other grass alone', () => {
  const t = game('yunxi')
  // A deep copy, so that nothing done to the live lists later can change what they are compared
  // with.
  const first = structuredClone([G.fx.tufts, G.fx.detail, G.fx.puddles])
  expect(first.every((list) => list.length > 50)).toBe(true)
  G.world.load('house')
  expect([G.fx.tufts, G.fx.detail, G.fx.puddles]).toEqual([[], [], []])
  G.world.load('yunxi')
  expect([G.fx.tufts, G.fx.detail, G.fx.puddles]).toEqual(first)

  const { x, y } = G.fx.tufts.find((tuft) => tuft.x > 600 && tuft.y > 600)!
  t.put('stone', x, y)
  expect(G.fx.tuftsDirty).toBe(true)
  G.fx.buildTufts(G.world)
  const left = new Set(G.fx.tufts.map((tuft) => `${tuft.x},${tuft.y}`))
  const gone = (first[0] as typeof G.fx.tufts).filter((tuft) => !left.has(`${tuft.x},${tuft.y}`))
  expect(gone.length).toBeGreaterThan(0)
  // A cell's blades lie at most 26 by 24 pixels apart, about 35 in all, so 40 lets the stone clear
  // its own cell and little else.
  for (const tuft of gone) expect(Math.hypot(tuft.x - x, tuft.y - y)).toBeLessThan(40)
})

test('trees that a feature adds drop their leaves too', () => {
  const t = game('farm')
  t.date(2, 12)
  G.world.load('farm')
  const { x, y } = G.world.ents.find((e) => e.grove191 && e.t === 'tree_big')!
  const leaves = G.fx.detail.flatMap((piece) =>
    Object.values(piece ?? {}).flatMap((boxes) =>
      boxes.filter((at, i) => i % 4 === 0 && Math.hypot(at - x, boxes[i + 1]! - y) < 60),
    ),
  )
  // The litter that falls in any season is at most 26 boxes a tree; so many need the autumn pool
  // as well.
  expect(leaves.length).toBeGreaterThan(200)
})

test('grass grows on the open yard, not in beds nor along its border', () => {
  const t = game()
  const before = [...Array(20).keys()].map((i) => grassOn(20 + i, 20))
  // Without grass here beforehand, finding none after tilling would prove nothing.
  expect(before.some((n) => n > 0)).toBe(true)
  for (let i = 0; i < 20; i++) t.till(20 + i, 20)
  G.fx.buildTufts(G.world)
  expect([...Array(20).keys()].some((i) => grassOn(20 + i, 20))).toBe(false)
  expect(G.fx.tufts.every((tuft) => tuft.x > 32 && tuft.y > 32)).toBe(true)
})

test('pebbles lie along the first grassy side of a road, and none beside paving stones', () => {
  game()
  const types = MAPS.farm!.types
  const set = (tx: number, ty: number, letter: string): void => {
    types[ty] = types[ty]!.slice(0, tx) + letter + types[ty]!.slice(tx + 1)
  }
  set(10, 10, 'D')
  set(20, 10, 'S')
  G.fx.onLoad(G.world)
  // These must be the colours of `PEBBLES` in scatter.ts, or the count falls short.
  const pebbles = G.fx.detail.flatMap((piece) =>
    ['#9c988c', '#b4ae9f', '#857f73', '#c6bfae'].flatMap((colour) => {
      const boxes = piece?.[colour] ?? []
      return boxes.flatMap((x, i) => (i % 4 ? [] : [[x, boxes[i + 1]!]]))
    }),
  )
  // Five is one road cell's full share, counted over the whole map: the paving stone must add
  // none.
  expect(pebbles).toHaveLength(5)
  for (const [x, y] of pebbles) {
    expect(Math.floor(x! / 32)).toBe(10)
    expect(y! - 320).toBeGreaterThanOrEqual(0)
    expect(y! - 320).toBeLessThan(10)
  }
})
