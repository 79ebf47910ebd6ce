/*
 * Pins exact results of the helpers in `util`: the tile hash, the display texts, the edges of
 * rectangles and the weighted draw. Only the draw needs a seed, and the hook after each test calls
 * `seedRandom` without one.
 */
import { afterEach, expect, test } from 'vitest'
import { seedRandom } from './random'
import { util } from './util'

afterEach(() => seedRandom())

test('the tile hash keeps its floating-point product', () => {
  // For (1, 0) the second product is near 4.8e17, beyond 2^53, so exact integer multiplication
  // would change these values.
  expect([util.hash(0, 0), util.hash(1, 0), util.hash(3, 7)]).toEqual([
    0, 0.49187385022916685, 0.06072393317258077,
  ])
})

test('clock, day and money texts', () => {
  expect([360, 1439, 1560, 1565, 359].map(util.fmtTime)).toEqual([
    '06:00',
    '23:50',
    '02:00',
    '02:00',
    '05:50',
  ])
  expect([1, 10, 11, 20, 21, 28, 30].map(util.dayName)).toEqual([
    '初一',
    '初十',
    '十一',
    '二十',
    '廿一',
    '廿八',
    '三十',
  ])
  expect([0, 999, 1000, 1500, -1500.2].map(util.money)).toEqual([
    '0 文',
    '999 文',
    '1 贯',
    '1 贯 500 文',
    '−1 贯 500 文',
  ])
})

test('rectangles that only touch do not hit; the right and bottom edge lie outside', () => {
  expect(util.rectHit([0, 0, 2, 2], [2, 0, 4, 2])).toBe(false)
  expect(util.rectHit([0, 0, 2, 2], [1, 1, 4, 2])).toBe(true)
  expect([util.inRect(0, 0, [0, 0, 2, 2]), util.inRect(2, 0, [0, 0, 2, 2])]).toEqual([true, false])
})

test('a weighted draw follows its weights', () => {
  seedRandom(5)
  const drawn = Array.from({ length: 4000 }, () =>
    util.weighted([
      ['a', 1],
      ['b', 3],
    ] as const),
  )
  expect(drawn.filter((v) => v === 'b').length / 4000).toBeCloseTo(0.75, 1)
  // With a total of 0 the remainder is already 0 at the first entry, so that one is returned.
  expect(
    util.weighted([
      ['a', 0],
      ['b', 0],
    ] as const),
  ).toBe('a')
})
