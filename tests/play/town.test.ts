/*
 * Follows one load of goods from the closed road to its payment. The state is prepared first, with
 * the cart parked beside the player; then the same steering to the right is tried before and after
 * the grain is sold, and only the second time may it lead to the other map.
 */
import { expect, test } from '../support/test'
import { steer, walk } from '../support/walk'

test('the first grain sold opens the road to town, where a load goes by cart from the board to its door', async ({
  open,
}) => {
  const game = await open()
  await game.play()
  await game.run(({ G }) => {
    const { veh } = G.S.v190
    G.S.flags.guideDone = true
    G.S.day = 2
    veh.own.cart = 1
    // The cart stands 30 to the right of where the player arrives, near enough for the ride
    // button.
    veh.park.cart = { map: 'yunxi', x: 2650, y: 992, dir: 'right' }
    G.inv.add('soybean', 5, true)
    G.warp({ map: 'yunxi', x: 2620, y: 992, dir: 'right' })
  })
  const arrive = (map: string) =>
    game.until(({ G }, id) => G.world.id === id && !G.transition.busy, map, 120_000)
  await arrive('yunxi')
  await game.run(({ G }) => G.ui.closeAll())
  await game.tap('#btn-ride')
  await steer(game, 'right', 1200)
  expect(await game.run(({ G }) => [G.world.id, G.transition.busy])).toEqual(['yunxi', false])

  await game.run(({ G }) => G.scrolls.merchant())
  await game.tap('[data-grain="soybean"]')
  await game.tap('#panel .x')
  await steer(game, 'right', 1200)
  await arrive('jiaowai')
  await game.until(({ G }) => G.ui.panelName === 'u07')
  await game.tap('#panel .x')

  await game.run(({ G }) => {
    // Emptied, so that what the purse holds at the end is the pay for this load alone.
    G.S.copper = 0
  })
  await walk(game, 198, 966)
  await steer(game, 'up', 100)
  await game.tap('#btn-act')
  await game.tap('[data-job="g1"]')
  expect(await game.run(({ G }) => [G.vehicles.pushing(), G.vehicles.cargoN()])).toEqual(['cart', 8])
  await game.run(({ G }) => G.ui.closeAll())
  const [x, y] = await game.run(({ G }) => {
    const { rect } = G.world.ents.find((e) => e.act === 'jw_shop:hengchang')!
    // rect holds left, top, right and bottom. The goal is the middle of the door, 20 below its
    // lower edge: 100, 200, 160, 240 gives 130, 260.
    return [(rect![0] + rect![2]) / 2, rect![3] + 20] as const
  })
  await walk(game, x, y)
  await steer(game, 'up', 100)
  await game.tap('#btn-act')
  await game.until(({ G }) => G.ui.blocking())
  // eight sacks at 22, and a tip for the first load
  expect(await game.run(({ G }) => [G.S.copper, G.vehicles.cargoN()])).toEqual([236, 0])
})
