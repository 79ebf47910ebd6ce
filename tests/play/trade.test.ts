/*
 * Sells goods through the game's own panels, once by touch on a small screen and once by keyboard
 * on a large one. After each deal the copper or the goods left are read from the state, so a
 * button that merely looks right isn't enough. Copper is set back to 0 before each new place of
 * sale, which keeps the sums apart.
 */
import { expect, test } from '../support/test'

test('a harvest is sold with one thumb: at the store, at the fair, and to the grain merchant', async ({
  open,
}) => {
  const game = await open({ width: 667, height: 375 })
  await game.play()
  const purse = () => game.run(({ G }) => [G.S.copper, G.inv.count('radish')])
  await game.run(({ G }) => {
    Object.assign(G.S, { minutes: 600, copper: 0 })
    G.inv.add('radish', 40, true)
    G.inv.add('soybean', 5, true)
    G.errands.services({ id: 'afu', x: 0, y: 0 })
  })
  await game.tap('#choice button:nth-of-type(2)')
  await game.tap('[data-good="radish"]')
  await game.tap('.shop-qty .btn:last-child')
  await game.tap('#shop-deal')
  // Of 40 radishes the store takes 30 at 35, which makes 1050 and leaves 10. It wants no more
  // then, so the deal button is disabled.
  expect(await purse()).toEqual([30 * 35, 10])
  expect(await game.page.locator('#shop-deal').isDisabled()).toBe(true)

  await game.tap('[data-tab="buy"]')
  await game.tap('[data-good="seed_radish"]')
  await game.tap('#shop-deal')
  // The seed costs 20 of the 1050, and the store has 7 left.
  expect(await game.run(({ G }) => [G.S.copper, G.risks.afuStock('seed_radish')])).toEqual([1030, 7])

  await game.run(({ G }) => {
    G.S.copper = 0
    G.scrolls.fair()
  })
  const price = await game.run(({ G }) => G.market.fairPrice('radish'))
  await game.tap('[data-id="radish"] [data-sell="1"]')
  // 99 stands for all that is left: after the single one, the remaining 9 go.
  await game.tap('[data-id="radish"] [data-sell="99"]')
  expect(await purse()).toEqual([10 * price, 0])

  await game.run(({ G }) => {
    G.S.copper = 0
    G.scrolls.merchant()
  })
  await game.tap('[data-grain="soybean"]')
  expect(await purse()).toEqual([5 * 26, 0])
  await game.tap('#panel .x')
  // Closing the panel must also give back the pause it took, or time would stand still.
  expect(await game.run(({ G }) => [G.ui.blocking(), G.time.paused])).toEqual([false, 0])
})

test('keys go on with what they or the mouse began, and stop when all is sold', async ({ open }) => {
  const game = await open({ width: 1366, height: 768, ratio: 1, touch: false })
  await game.play()
  await game.run(({ G }) => {
    G.inv.add('bokchoy', 5)
    G.inv.add('radish', 5)
    G.scrolls.fair()
  })
  const left = () => game.run(({ G }) => [G.inv.count('radish'), G.inv.count('bokchoy')])
  await game.tap('[data-id="radish"] [data-sell="1"]')
  await game.pass(50)
  // The tap left 4 radishes, and four presses sell them. The last two must do nothing: if the
  // focus slipped to the next row, the bokchoy would fall below 5.
  for (const after of [3, 2, 1, 0, 0, 0]) {
    await game.press('Enter')
    expect(await left()).toEqual([after, 5])
  }
  await game.press('ArrowUp')
  expect(await game.run(() => document.activeElement!.closest<HTMLElement>('[data-id]')?.dataset['id'])).toBe(
    'bokchoy',
  )

  await game.run(({ G }) => G.store.shop('sell', 'bokchoy'))
  await game.run(() => document.querySelector<HTMLElement>('[data-n="5"]')!.focus())
  // Enter chooses five, the arrow moves down to the deal, and the second Enter sells all the
  // bokchoy.
  for (const key of ['Enter', 'ArrowDown', 'Enter']) await game.press(key)
  expect(await left()).toEqual([0, 0])

  await game.run(({ G }) => {
    G.ui.setPane191 = 3
    G.ui.menu('set')
  })
  const flip = () => game.run(() => document.querySelector<HTMLElement>('.flip')!.ariaPressed)
  const before = await flip()
  await game.run(() => document.querySelector<HTMLElement>('.flip')!.focus())
  await game.press('Enter')
  expect(await flip()).not.toBe(before)
  // Pressed again without a new focus, so the switch must have kept the focus through the first
  // change.
  await game.press('Enter')
  expect(await flip()).toBe(before)
})
