/*
 * Makes a chair at the bench and takes it through placing, moving, taking back and a cancelled
 * placing. `act` opens the choice at the chair or starts placing from the hand, and `tile` turns a
 * cabin tile into the window point to tap. After each step the chair is looked for on the map or
 * counted in the bag.
 */
import { expect, test } from '../support/test'

test('by thumb: a chair is made, put up in the cabin, moved and taken back', async ({ open }) => {
  const game = await open()
  await game.play()
  await game.run(({ G }) => {
    G.S.flags['gift'] = true
    // All slots are emptied first, so the bag holds just the materials added here.
    G.S.inv.fill(null)
    for (const id of ['timber', 'nails'] as const) G.inv.add(id, 8, true)
    G.scrolls.bench('wood')
  })
  await game.tap('[data-tab=in]')
  await game.tap('[data-key="h:furn_round_chair"]')
  await game.tap('#bench-make')
  await game.tap('#panel .x')

  /** The middle of a tile of the cabin, in the window. */
  const tile = (tx: number, ty: number) =>
    game.run(
      ({ G }, [x, y]) => ({
        x: (x * 32 + 16 - G.camera.x) * G.view.scale,
        y: (y * 32 + 16 - G.camera.y) * G.view.scale,
      }),
      [tx, ty] as const,
    )
  const chair = () =>
    game.run(({ G }) => {
      const e = G.world.ents.find(({ furn }) => furn === 'furn_round_chair')
      return e ? [e.x, e.y] : null
    })
  const act = async () => {
    await game.tap('#btn-act')
    await game.pass(100)
  }
  const bar = game.page.locator('#hp181')

  await game.run(({ G }) => {
    // The chair has to be the slot in hand, or the action button wouldn't start placing it.
    G.S.sel = G.inv.slotOf('furn_round_chair')
    G.player.place(160, 200, 'up')
    G.camera.snap()
    G.ui.hotbar()
  })
  await act()
  expect(await bar.textContent()).toContain('摆放 · 圈椅')
  await game.tap(await tile(4, 6)) // the doorway
  // A refused tile leaves the placing open, so the next tap can try another.
  expect(await game.page.locator('.toast').last().textContent()).toBe('这一格放不下，换一格。')
  await game.tap(await tile(7, 5))
  // Tile 7,5 gives x = 7 * 32 + 16 = 240, and y = 5 * 32 + 28 = 188. The bar disappears once the
  // chair stands.
  expect([await chair(), await bar.isVisible()]).toEqual([[240, 188], false])

  await game.run(({ G }) => G.player.place(240, 206, 'up'))
  await act()
  await game.tap('#choice button:nth-of-type(1)')
  await game.tap(await tile(2, 5))
  expect(await chair()).toEqual([80, 188])
  await game.run(({ G }) => G.player.place(80, 206, 'up'))
  await act()
  await game.tap('#choice button:nth-of-type(2)')
  // Taken back, the chair is gone from the map and in the bag once.
  expect([await chair(), await game.run(({ G }) => G.inv.count('furn_round_chair'))]).toEqual([null, 1])

  // from the bag, and never mind
  await game.run(({ G }) => G.ui.menu('bag'))
  await game.tap(`[data-slot="${await game.run(({ G }) => G.inv.slotOf('furn_round_chair'))}"]`)
  await game.tap('[data-act=furn181]')
  // The bar's button calls the placing off: no chair is put up and the bar closes.
  await game.tap('#hp181 button')
  expect([await chair(), await bar.isVisible()]).toEqual([null, false])
})
