/*
 * Plays the real game in a browser, driving it partly by keys and partly through its own objects,
 * and reads back what became of the mine. One test walks in, digs and climbs out again; the other
 * cuts the network while the mine is entered and restores it later. Both wait on game state, so a
 * step begins once the one before it has settled.
 */
import { describe, expect, test } from '../support/test'

describe('the old mine', () => {
  test('its boards come off, a vein is dug out, and the ladder leads back up', async ({ open }) => {
    const game = await open()
    await game.play()
    await game.run(({ G }) => {
      G.S.flags.guideDone = true
      G.inv.hold182('iron_pick')
      G.warp({ map: 'houshan', x: 592, y: 286, dir: 'up' })
    })
    const free = () => game.until(({ G }) => !G.transition.busy && G.player.state !== 'action')
    const at = () => game.run(({ G }) => [G.world.id, G.mine.floor])
    await free()
    // The first press brings up something that blocks play. Once that is closed, the same key from
    // the same spot leads into the mine.
    await game.press('e')
    await game.until(({ G }) => G.ui.blocking())
    await game.run(({ G }) => G.ui.closeAll())
    await game.press('e')
    await game.until(({ G }) => G.world.id === 'mine')
    await free()
    await game.until(({ G }) => G.ui.blocking()) // the cat finds it dark
    await game.run(({ G }) => G.ui.closeAll())
    expect(await at()).toEqual(['mine', 1])

    // copper shows in the rock above the boards
    await game.run(({ G }) => G.player.place(16.5 * 32, 10.6 * 32, 'up'))
    await game.until(({ G }) => G.mine.aim)
    await game.press('j', 2600)
    expect(await game.run(({ G }) => [G.inv.count('copper_ore') > 0, G.mine.st.dug!.length])).toEqual([
      true,
      expect.any(Number),
    ])
    // A dug entry is a tile index in rows of 40: 415 would be column 15, row 10. The tile must no
    // longer be solid, while index 29 * 40 + 39 = 1199, far off at column 39, row 29, must still
    // be unseen.
    const found = await game.run(({ G }) => {
      const i = G.mine.st.dug![0]!
      return [G.world.tileSolid(i % 40, Math.floor(i / 40)), G.mine.seen()[29 * 40 + 39]]
    })
    expect(found).toEqual([false, 0])

    await game.run(({ G }) => G.player.place(8.5 * 32, 11.4 * 32, 'up'))
    await game.press('e')
    await game.until(({ G }) => G.world.id === 'houshan')
    await free()
    // The test never writes a save itself, so the stored map shows that the way out did.
    expect(await game.run(({ G }) => G.save.read()!.S.map)).toBe('houshan')
  })

  test('entered over a broken line, it has its ground and the seals theirs once the line is back', async ({
    open,
    expected,
  }) => {
    expected.push(/Failed to load resource/)
    const game = await open({ live: true })
    await game.play()
    // The route handler reads this at each request, so flipping it later mends the line without a
    // new route.
    let broken = true
    await game.page.route(/packs|v117|worker/, (route) => (broken ? route.abort() : route.continue()))
    await game.run(({ G }) => {
      G.S.flags.guideDone = true
      G.mine.go(2)
    })
    await game.until(({ G }) => G.world.id === 'mine' && !G.transition.busy)
    /** The brightest value of the floor under the cat, and how many seals have their picture. */
    const shown = () =>
      game.run(({ G }) => {
        const ctx = new OffscreenCanvas(32, 32).getContext('2d')!
        ctx.translate(-G.player.x, -G.player.y)
        G.fx.drawGround(ctx as never, G.world, G.player.x, G.player.y, 32, 32)
        // Drops every fourth byte, the alpha. An opaque black floor has alpha 255 and would
        // otherwise pass as bright.
        const floor = Math.max(...ctx.getImageData(0, 0, 32, 32).data.filter((_, i) => i % 4 < 3))
        const seals = [...document.querySelectorAll<HTMLImageElement>('#hud-seals7 img')]
        return [floor > 40, seals.map((img) => img.naturalWidth > 0)]
      })
    expect(await shown()).toEqual([false, [false]])
    broken = false
    // Nothing is entered anew after the line is back, so the game has to fetch the ground and the
    // seal picture again by itself.
    await expect.poll(shown, { timeout: 30_000 }).toEqual([true, [true]])
  })
})
