/*
 * Follows the album from hidden, through its first relic, to a full first page, and checks the
 * counts and the single toast.
 */
import { expect, test, vi } from 'vitest'
import { game } from '../../tests/support/game'
import { G } from '../game'

test('the album opens with the first relic and tells of a full page once', () => {
  const t = game()
  const body = (): string => G.bagPanels.craftBody().text
  expect(body()).not.toContain('山中拾遗')
  const { album } = G.mine.Q()
  album['tile_shard'] = 2
  expect(body()).toContain('山中拾遗')
  expect(body().match(/\d\/\d</g)).toEqual(['1/2<', '0/6<', '0/4<', '0/8<'])
  album['rusty_pick'] = 1
  for (let i = 0; i < 2; i++) G.mine.checkAlbum()
  // The toast comes after 1600 ms; the second check must not bring another.
  vi.advanceTimersByTime(2000)
  expect(t.said).toEqual(['「山中拾遗」浅层 · 巷道一页集齐了。'])
  expect([G.market.afuBuys('jade'), G.market.afuCap('jade'), G.market.afuPrice('wood_deity')]).toEqual([
    true,
    8,
    208,
  ])
})
