/*
 * Presses the one button through whole sequences and checks label, soil and spoken text, in lazy
 * mode and with food or seed in hand on untilled grass.
 */
import { expect, test } from 'vitest'
import { game } from '../../tests/support/game'
import { G } from '../game'

test('lazy mode with the hoe in hand sows and waters a bed; only a finished one is dug up', () => {
  const c = game()
  G.S.settings.lazyMode = true
  c.slots({ id: 'hoe', n: 1 }, { id: 'can', n: 1 }, { id: 'seed_radish', n: 1 })
  c.at(336, 336, 'down')
  const soil = () => G.farm.soilAt(10, 11)
  const press = (): string => {
    G.inv.hold('hoe')
    const { label } = G.player.smartPreview()!
    // Two quick presses: on an empty bed the first sows and the second waters, while a finished
    // bed needs both to be dug up. The hoe is taken up again beforehand because a press may swap
    // tools.
    for (let i = 0; i < 2; i++) {
      c.press('e')
      c.run(0.1)
    }
    c.run(1)
    return label
  }
  c.till(10, 11)
  expect([press(), soil()?.crop?.id, soil()?.wet]).toEqual(['播种', 'radish', true])
  soil()!.wet = false
  expect([press(), soil()?.crop?.id, soil()?.wet]).toEqual(['浇水', 'radish', true])
  expect([press(), soil()]).toEqual(['已种下 · 连按两下可铲掉还原', null])
})

test('on grass the hand that holds food eats; any other one is told of the hoe', () => {
  const c = game()
  c.at(336, 336, 'down')
  for (const id of ['rice_ball', 'seed_radish']) {
    c.slots({ id, n: 1 })
    G.player.smart()
  }
  expect(c.said).toEqual(['要吃掉「饭团」吗？（体力 +60）', '这块草地尚未开垦。先选小锄头，再按互动。'])
})
