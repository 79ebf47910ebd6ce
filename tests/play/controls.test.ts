/*
 * Plays the game through its input devices: thumb, second finger, gamepad and keyboard, and ends
 * with a frame whose parts fail. Touches come in two kinds. The local `finger` dispatches pointer
 * events at an element inside the page and can leave a thumb down across steps, while
 * `game.finger` sends touches from outside. The tests then read `G.input`, the player's position
 * and the open panel to see who had control.
 */
import type { GamePage } from '../support/browser'
import { plugIn } from '../support/pad'
import { describe, expect, test } from '../support/test'

/** Puts a finger on an element and moves it; the browser's own touches can't be held between steps. */
const finger = (game: GamePage, id: string, type: string, x: number, y: number, pointerId = 7) =>
  game.run(
    (_, { id, type, ...at }) => {
      // A pointer id made up by a script belongs to no active pointer, and the browser's own
      // setPointerCapture would throw for it. The three capture methods are therefore replaced on
      // the element before the event is sent.
      const element = document.getElementById(id)!
      element.setPointerCapture = () => {}
      element.hasPointerCapture = () => true
      element.releasePointerCapture = () => {}
      element.dispatchEvent(
        new PointerEvent(type, {
          pointerId: at.pointerId,
          clientX: at.x,
          clientY: at.y,
          bubbles: true,
          cancelable: true,
        }),
      )
    },
    { id, type, x, y, pointerId },
  )

describe('controls', () => {
  test('the thumb steers; a panel takes the stick away from it for as long as it is open', async ({
    open,
  }) => {
    const game = await open()
    await game.play()
    // The position is taken once the cat can walk, because the later check compares against it.
    await game.until(({ G }) => G.player.state === 'move')
    const x = await game.run(({ G }) => G.player.x)
    await finger(game, 'stick-zone', 'pointerdown', 200, 300)
    await finger(game, 'stick-zone', 'pointermove', 300, 300)
    // The thumb went down at 200 and moved to 300, and the stick's origin has followed it to 244,
    // so it trails the finger by 56. The push to the right is at its full value of 1.
    expect(await game.run(({ G }) => ({ ...G.input.stick }))).toEqual({
      id: 7,
      ox: 244,
      oy: 300,
      x: 1,
      y: 0,
      mag: 1,
    })
    await game.until(({ G }, from) => G.player.x > from + 10, x)
    // a second finger has no say while the first one is there
    await finger(game, 'stick-zone', 'pointerdown', 100, 200, 8)
    expect(await game.run(({ G }) => G.input.stick.id)).toBe(7)
    await game.run(({ G }) => G.ui.menu('bag'))
    // Opening the panel clears both the finger's id and the movement, although no pointerup was
    // sent.
    expect(await game.run(({ G }) => [G.input.stick.id, G.input.move.x])).toEqual([null, 0])
    /** Whether the cat walks on after a page that the thumb has outlasted or not. */
    const goesOn = async (lifts: boolean): Promise<boolean> => {
      // The run without lifting has to come first: it leaves the thumb down, and the second run
      // needs that thumb to lift it while the panel is open.
      await game.run(({ G }) => G.ui.menu('bag'))
      if (lifts) await finger(game, 'stick-zone', 'pointerup', 300, 300)
      await game.pass(300)
      // Closing the panel and reading x happen in one call, so steps taken in between can't be
      // missed.
      const from = await game.run(({ G }) => {
        G.ui.closePanel()
        return G.player.x
      })
      await game.pass(300)
      return game.run(({ G }, from) => G.player.x > from + 10, from)
    }
    expect([await goesOn(false), await goesOn(true)]).toEqual([true, false])
  })

  test('a quick flick on the stick costs no tap after it', async ({ open }) => {
    const game = await open()
    await game.play()
    for (let i = 0; i < 3; i++) {
      // The three touches follow each other without a pause, and the menu button is tapped right
      // after. Three rounds show that no flick spoils the next tap.
      await game.finger('touchStart', [130, 290])
      await game.finger('touchMove', [200, 290])
      await game.finger('touchEnd')
      await game.tap('#btn-menu')
      expect(await game.run(({ G }) => G.ui.panelName)).toBe('menu')
      await game.tap('#panel .x')
    }
  })

  test('while one thumb steers, another finger presses buttons', async ({ open }) => {
    const game = await open()
    await game.play()
    const thumb: [number, number] = [150, 290]
    const { x, y } = await game.middle('#btn-menu')
    const panel = () => game.run(({ G }) => G.ui.panelName)
    await game.finger('touchStart', thumb)
    // a slide is no tap
    await game.finger('touchStart', thumb, [x, y])
    // Twenty pixels sideways on the button are enough to make it a slide, so no panel may open.
    await game.finger('touchMove', thumb, [x + 20, y])
    await game.finger('touchEnd')
    await game.pass(150)
    expect(await panel()).toBeNull()
    await game.finger('touchStart', thumb)
    await game.finger('touchStart', thumb, [x, y])
    await game.finger('touchEnd')
    await game.until(({ G }) => G.ui.panelName === 'menu')
    // A further wait shows that the menu stays open and isn't closed again by a late event of the
    // same tap.
    await game.pass(150)
    expect(await panel()).toBe('menu')
  })

  test('whoever lays a gamepad aside finds the buttons on the screen again', async ({ open }) => {
    const game = await open()
    await game.play()
    const ground = { x: 330, y: 200 }
    await game.tap(ground)
    const { press } = await plugIn(game)
    // An element that isn't rendered has no client rects, so 0 means hidden and 1 means shown.
    const button = () => game.run(() => document.getElementById('btn-act')!.getClientRects().length)
    await press(2)
    expect(await button()).toBe(0)
    await game.tap(ground)
    expect(await button()).toBe(1)
  })

  test('typing in a field neither steers nor loses a letter', async ({ open }) => {
    const game = await open({ touch: false, width: 1366, height: 768, ratio: 1 })
    await game.play()
    await game.run(() => {
      document.body.insertAdjacentHTML('beforeend', '<input id="field" style="position:fixed;z-index:99">')
      document.getElementById('field')!.focus()
    })
    // The text holds the walking keys, a space and a letter, so it would show up in the keys held,
    // the open panel or a gap in the field if the game took any of it.
    await game.page.keyboard.type('wasd b')
    expect(await game.page.inputValue('#field')).toBe('wasd b')
    expect(await game.run(({ G }) => [Object.values(G.input.keys).some(Boolean), G.ui.panelName])).toEqual([
      false,
      null,
    ])
    // Escape still reaches the game while the field has the focus, and opens the settings.
    await game.press('Escape')
    expect(await game.until(({ G }) => G.ui.panelName)).toBe('settings')
  })

  test('one failing part of a frame costs only itself', async ({ open, expected }) => {
    // The errors thrown below are announced beforehand as expected.
    expected.push(/broken on purpose/)
    const game = await open()
    await game.play()
    await game.run(({ G }) => {
      G.world.update = () => {
        throw new Error('broken on purpose')
      }
      // The real drawing still runs first. After it the context is left shifted by 50 and half
      // transparent when the error is thrown, so the frame itself has to put both right.
      const { draw } = G.world
      G.world.draw = (ctx, ...rest) => {
        draw(ctx, ...rest)
        ctx.translate(50, 50)
        ctx.globalAlpha = 0.5
        throw new Error('broken on purpose')
      }
      G.camera.x -= 100
    })
    await game.pass(500)
    const seen = await game.run(({ G }) => {
      const { ctx } = G.view
      return [ctx!.getTransform().isIdentity, ctx!.globalAlpha, ctx!.imageSmoothingEnabled]
    })
    // Identity transform, full opacity and smoothing switched off: nothing of the failed drawing
    // has stuck to the context.
    expect(seen).toEqual([true, 1, false])
    // The update fails for as long as the game runs on, yet exactly three messages name it.
    expect(game.messages.filter((m) => m.includes('world.update'))).toHaveLength(3)
  })
})
