/*
 * Plays the bag panel with a real mouse and keyboard in a wide window without touch. Each gesture
 * works on the slots the one before left behind, so the order matters; the counts are read back
 * from the game's state, not from the screen.
 */
import type { GamePage } from '../support/browser'
import { expect, test } from '../support/test'

const middle = async (game: GamePage, slot: number): Promise<[x: number, y: number]> => {
  const { x, y } = await game.middle(`#panel [data-slot="${slot}"]`)
  return [x, y]
}
/**
 * Empty slots are left out, so a slot that has been emptied shows as a missing key.
 */
const bag = (game: GamePage) =>
  game.run(({ G }) => Object.fromEntries(G.S.inv.flatMap((s, i) => (s ? [[i, `${s.id} ${s.n}`]] : []))))
/** Two taps on one slot count as one double tap. */
const pause = (game: GamePage) => game.pass(400)

test('the bag by mouse: drag, half a stack, number keys, a double click, throwing away', async ({ open }) => {
  const game = await open({ width: 1366, height: 768, ratio: 1, touch: false })
  const { mouse } = game.page
  await game.play()
  await game.run(({ G }) => {
    Object.assign(G.S.inv, {
      9: { id: 'radish', n: 7 },
      12: { id: 'rice_ball', n: 1 },
      20: { id: 'radish', n: 2 },
    })
    G.ui.menu('bag')
  })
  // Held from before the drag, so the later check can tell that the same cell is still in the page
  // and was not replaced.
  const shown = await game.page.locator('#panel [data-slot="9"]').elementHandle()

  await mouse.move(...(await middle(game, 9)))
  await mouse.down()
  await mouse.move(...(await middle(game, 20)), { steps: 4 })
  await mouse.up()
  // 7 dragged onto 2 makes 9.
  await game.until(({ G }) => G.S.inv[20]!.n === 9 && !G.bagPanels.inv.drag)
  expect(await shown!.evaluate((cell) => cell.isConnected)).toBe(true)

  await mouse.click(...(await middle(game, 20)), { button: 'right' })
  // Half of 9 is rounded up: 5 go to slot 10 and 4 stay.
  await mouse.click(...(await middle(game, 10)))
  await game.until(({ G }) => G.S.inv[10]?.n === 5)
  await pause(game)

  await mouse.move(...(await middle(game, 10)))
  // Key 7 sends the stack under the pointer to slot 6, counted from 0, and leaves the selection
  // alone.
  await game.press('7')
  expect(await bag(game)).toMatchObject({ 0: 'hoe 1', 6: 'radish 5', 20: 'radish 4' })
  expect(await game.run(({ G }) => G.S.sel)).toBe(0)

  await mouse.dblclick(...(await middle(game, 12)))
  expect(await game.run(({ G }) => G.inv.sel()!.id)).toBe('rice_ball')
  await mouse.click(...(await middle(game, 20)))
  await game.tap('[data-act="drop181"]')
  await game.tap('#choice button:nth-of-type(3)')
  expect(await bag(game)).not.toHaveProperty('20')
  await game.press('Tab')
  expect(await game.run(({ G }) => [G.ui.panelName, G.time.paused])).toEqual([null, 0])
})
