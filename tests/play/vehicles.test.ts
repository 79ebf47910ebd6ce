/*
 * Plays one errand from order to reload, once by touch and once by keys: a cart is bought, loaded,
 * pushed into the garage and left there. The starting state is written straight into G, while the
 * steps under test go through buttons and keys. After the slower steps the test waits for the
 * state that the next one needs. The parked place is read before the reload and compared with what
 * the loaded save gives back.
 */
import { expect, test } from '../support/test'

for (const touch of [true, false])
  test(`by ${touch ? 'thumb' : 'keys'}: a cart is ordered, loaded and left in the garage, where a reload finds it`, async ({
    open,
  }) => {
    const game = await open({ touch })
    await game.play()
    const press = (button: string, key: string) => (touch ? game.tap(button) : game.press(key))
    await game.run(({ G }) => {
      G.S.copper = 500
      G.S.vflags['bridgeFixed'] = true
      G.S.inv.fill(null)
      for (const id of ['timber', 'fiber', 'radish'] as const) G.inv.add(id, 9, true)
      Object.assign(G.S.farm, { garage220: true, sitePositions: { garage220: { x: 816, y: 640 } } })
      // The cat stands fifty pixels straight below the site at 816, 640 and faces it, so that
      // holding the up key later leads into the garage.
      G.warp({ map: 'farm', x: 816, y: 690, dir: 'up' })
    })
    await game.until(({ G }) => G.world.id === 'farm' && !G.transition.busy)
    await game.run(({ G }) => void G.errands.services({ id: 'linermu', x: 0, y: 0 }))
    await game.tap('#choice button:nth-of-type(1)')
    await game.tap('[data-buy=cart]')
    await game.tap('#choice button:nth-of-type(1)')
    await game.until(({ G }) => G.vehicles!.has('cart'))
    await game.run(({ G }) => G.ui.closeAll())

    await game.until(() => !document.getElementById('btn-ride')!.hidden)
    await press('#btn-box190', 'x')
    // The nine radishes are no part of the order and go in with the rest: 5 + 6 + 9 makes the 20
    // expected below.
    await game.tap('[data-all]')
    // five of the timber and six ropes are left after the carpenter
    expect(await game.run(({ G }) => G.vehicles!.cargoN())).toBe(20)
    await game.press('Escape')
    await press('#btn-ride', 'v')
    await game.until(({ G }) => G.vehicles!.pushing())

    // The key stays down until the garage is the current place and the fade is over, as the time
    // the walk takes isn't fixed.
    await game.page.keyboard.down('ArrowUp')
    await game.until(({ G }) => G.world.id === 'garage220' && !G.transition.busy)
    await game.page.keyboard.up('ArrowUp')
    await press('#btn-ride', 'v')
    await game.until(({ G }) => !G.vehicles!.mounted())
    const stands = () => game.run(({ G }) => G.vehicles!.state().park.cart)
    const left = await stands()
    expect(left).toMatchObject({ map: 'garage220' })

    // The reload drops everything held in the page, so the state has to be written first for
    // startGame to find it.
    await game.run(({ G }) => void G.save.write('test'))
    await game.page.reload()
    await game.title()
    await game.run(({ G }) => G.startGame(G.save.read()))
    await game.until(({ G }) => G.run.underWay)
    expect(await game.run(({ G }) => G.world.id)).toBe('garage220')
    expect(await stands()).toEqual(left)
  })
