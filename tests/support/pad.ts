/*
 * Fakes a gamepad inside the page and steers it from the test. The pad object lies on `window`, so
 * that later calls into the page can change the same object `getGamepads` hands out.
 */
import type { GamePage } from './browser'

/** Plugs a gamepad in and returns what presses its buttons, one after the other, and what pushes its stick. */
export async function plugIn(game: GamePage) {
  await game.run(() => {
    const practicePad = { connected: true, axes: [0, 0], buttons: Array.from({ length: 17 }, () => ({})) }
    Object.assign(window, { practicePad })
    navigator.getGamepads = () => [practicePad as never]
    dispatchEvent(new Event('gamepadconnected'))
  })
  const change = (part: 'buttons' | 'axes', index: number, value: unknown): Promise<void> =>
    game.run(
      (_, [part, index, value]) => {
        const pad = (window as never as { practicePad: Record<string, unknown[]> }).practicePad
        pad[part]![index] = value
      },
      [part, index, value] as [string, number, unknown],
    )
  return {
    press: async (...buttons: number[]) => {
      // Each button is held for one `pass(100)` and released for another, so pressing the same
      // button twice gives two separate presses.
      for (const button of buttons)
        for (const pressed of [true, false]) {
          await change('buttons', button, { pressed })
          await game.pass(100)
        }
    },
    push: (x: number) => change('axes', 0, x),
  }
}
