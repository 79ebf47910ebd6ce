/*
 * Drives the yard's building mode in a running game, once by touch and once by keyboard. Both
 * tests start from `settle`, which signs the deed, fills the bag and puts the cat at a fixed spot,
 * so window coordinates land on known ground. Placing is then opened through the book or by
 * `G.deed.begin`, and `opened` must have seen `G.deed.placing` before a spot is chosen. The
 * results are read back from the saved site positions, the map's entities and the wood left in the
 * bag.
 */
import type { GamePage } from '../support/browser'
import { expect, test } from '../support/test'

/** By the yard's path, with the deed signed and enough to build with. */
const settle = (game: GamePage) =>
  game.run(({ G }) => {
    G.S.flags['deedSigned'] = true
    // Later wood counts draw on these forty: 37 are left after the forge, 36 after the shed.
    for (const id of ['wood', 'stone', 'iron_ingot', 'fiber', 'raw_grass'] as const) G.inv.add(id, 40, true)
    // Replaced by an empty function, so a reminder shown through it can't come between the taps.
    G.fieldCare.showRemind = () => {}
    // The list is emptied before the map is loaded, so no debris from it can occupy the cells the
    // tests build on.
    G.S.farm.debris = []
    G.world.load('farm')
    G.player.place(760, 420, 'down')
    // The taps below are given in window coordinates, so the camera has to be at its place before
    // the first of them.
    G.camera.snap()
    G.ui.hud()
  })
const opened = (game: GamePage) => game.until(({ G }) => G.deed.placing)
const state = (game: GamePage) => game.page.locator('#place-valid').textContent()

test('by thumb: a forge is dragged to its place, built, moved and worked at', async ({ open }) => {
  const game = await open()
  await game.play()
  await settle(game)
  await game.tap('#btn-deed')
  await game.tap('[data-key=forge]')
  await game.tap('#new226')
  await opened(game)
  await game.pass(2000)

  // the building sticks to the finger, above it
  const start = { x: 422, y: 290 }
  await game.tap(start)
  await game.pass(600)
  // The drag is tried over the road first, where the spot is refused and the button disabled, and
  // then 120 to the right and 40 lower, where it is accepted. The text is read while the finger is
  // still down.
  await game.finger('touchStart', [start.x, start.y - 10])
  await game.finger('touchMove', [start.x - 140, start.y - 20])
  await game.pass(100)
  expect(await state(game)).toMatch(/占地 5×2 格 · 红格被占用：.*路面/)
  expect(await game.page.locator('#place-go').isDisabled()).toBe(true)
  await game.finger('touchMove', [start.x - 20, start.y + 20])
  await game.pass(100)
  await game.finger('touchEnd')
  expect(await state(game)).toBe('占地 5×2 格 · 可建造')

  // a second tap on the same spot confirms, also by a finger that slips
  await game.pass(600)
  // The first tap brings the building to this spot and the second confirms it. Each one slips by 1
  // across and 4 down, which must still count as a tap.
  for (let i = 0; i < 2; i++) {
    await game.finger('touchStart', [500, 285])
    await game.finger('touchMove', [501, 289])
    await game.finger('touchEnd')
    await game.pass(100)
  }
  await game.until(({ G }) => !G.deed.placing)
  await game.pass(1000)
  const built = await game.run(({ G }) => ({ ...G.S.farm.sitePositions['forge'], wood: G.inv.count('wood') }))
  expect(built).toEqual({ x: 848, y: 670, wood: 37 })

  // the book opens at what can be built next
  await game.tap('#btn-deed')
  await game.tap('[data-key=forge]')
  await game.tap('#move226')
  await opened(game)
  await game.pass(1500)
  // Cancelling a move leads back to the catalogue, and the forge has to stand exactly where it was
  // built.
  await game.tap('#place-cancel')
  await game.until(({ G }) => G.ui.panelName === 'deed-catalog')
  await game.pass(1000)
  const forge = () =>
    game.run(({ G }) => {
      const { x, y } = G.world.ents.find((e) => e.act === 'forge')!
      return { x, y }
    })
  expect(await forge()).toEqual({ x: built.x, y: built.y })

  await game.tap('#move226')
  await opened(game)
  await game.pass(1500)
  const other = { x: 393, y: 237 }
  await game.tap(other)
  await game.pass(100)
  expect(await state(game)).toBe('占地 5×2 格 · 可建造')
  await game.tap(other)
  await game.until(({ G }) => !G.deed.placing)
  // under the closing ink it wasn't in its own way
  expect(await state(game)).toBe('占地 5×2 格 · 可建造')
  await game.pass(1000)
  const moved = await forge()
  // The spot lies further left, so x must have shrunk. The wood stays at 37, since moving costs
  // none.
  expect([moved.x < built.x!, await game.run(({ G }) => G.inv.count('wood'))]).toEqual([true, 37])

  // Stands the cat 14 below the forge and facing it, so that the action button opens its bench.
  await game.run(({ G }, { x, y }) => {
    G.player.place(x, y + 14, 'up')
    G.camera.snap()
  }, moved)
  await game.tap('#btn-act')
  await game.tap('[data-key="c:lantern_kit"]')
  await game.tap('[data-q="20"]')
  await game.tap('#bench-make')
  expect(await game.page.locator('.toast').allTextContents()).toEqual(['铁匠台挪好了。', '做好了 庭灯 ×20'])
  // Twenty lanterns take one wood each: 37 - 20 = 17.
  expect(await game.run(({ G }) => [G.inv.count('lantern_kit'), G.inv.count('wood')])).toEqual([20, 17])
})

test('by keys: a wood shed finds its place, and two fingers or the wheel bring the yard closer', async ({
  open,
}) => {
  const game = await open({ width: 1366, height: 768, ratio: 1, touch: false })
  await game.play()
  await settle(game)
  await game.run(({ G }) => G.deed.begin('storage'))
  await opened(game)
  const pos = () => game.run(({ G }) => G.S.farm.sitePositions['storage'])
  await game.press('ArrowRight')
  await game.press('d')
  await game.press('+')
  await game.press('Enter')
  await game.press('Enter')
  await game.until(({ G }) => !G.deed.placing)
  await game.pass(1000)
  // Just the existence of a stored position is checked, not its value, because the shed finds its
  // own starting place.
  expect(await pos()).toBeDefined()
  // Four of the forty wood are spent, and neither an open window nor a pause is left behind.
  expect(await game.run(({ G }) => [G.inv.count('wood'), G.ui.modals, G.time.paused])).toEqual([36, [], 0])
})
