import { expect, test } from 'vitest'
import { MAPS } from '.'

const count = (things: Iterable<string>): Record<string, number> => {
  const n: Record<string, number> = {}
  for (const thing of things) n[thing] = (n[thing] ?? 0) + 1
  return n
}
const ones = (rows: string[]): number => rows.join('').split('1').length - 1

test.each([
  ['farm', 60, 58, { G: 2468, F: 438, W: 294, D: 116, K: 96, P: 36, S: 22, B: 10 }, 732, 294],
  ['house', 10, 8, { X: 20, I: 60 }, 20, 0],
  ['yunxi', 88, 60, { G: 2282, D: 965, P: 551, F: 449, W: 265, M: 264, T: 236, S: 155, K: 93, B: 20 }, 980, 282],
])('%s: the ground is whole and of the right kinds', (id, w, h, letters, solid, water) => {
  const map = MAPS[id]!
  for (const rows of [map.types, map.solid, map.water]) {
    expect(rows).toHaveLength(h)
    expect(rows.filter((row) => row.length !== w)).toEqual([])
  }
  expect(count(map.types.join(''))).toEqual(letters)
  expect([ones(map.solid), ones(map.water)]).toEqual([solid, water])
})
