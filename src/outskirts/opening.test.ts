import { expect, test } from 'vitest'
import { game } from '../../tests/support/game'
import { G } from '../game'

test('a save finds the road open once the cat knows the grain merchant, or has been there', () => {
  game()
  const open = (merchant: object, map = 'farm'): boolean =>
    G.hooks.migrate({ ...structuredClone(G.S), map, vrel: { qianzhanggui: merchant } } as never).v190.jw.open
  const rows: [merchant: object, open: boolean][] = [
    [{ pts: 0, talked: -1 }, false],
    [{ pts: 3, talked: -1 }, true],
    [{ pts: 0, talked: 1002 }, true],
    [{ pts: 0, met: true }, true],
  ]
  for (const [merchant, expected] of rows) expect([merchant, open(merchant)]).toEqual([merchant, expected])
  expect(open({}, 'jiaowai')).toBe(true)
})
