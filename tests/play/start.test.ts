/*
 * Takes the game from its address to a running state: on a phone with a save and a reload, on a
 * large screen with the keyboard, and over a line that fails for a while. Each test waits for a
 * state of the game before it acts or compares.
 */
import { describe, expect, test } from '../support/test'

describe('from the address to a game', () => {
  test('a new game starts on a phone, and goes on after a reload', async ({ open }) => {
    const game = await open({ base: '/games/fennowick/', live: true })
    await game.play()
    expect(await game.run(({ G }) => [G.world.id, G.S.day])).toEqual(['house', 1])
    // The amount isn't zero, so && goes on to the write, and its answer is what the test sees.
    expect(await game.run(({ G }) => (G.S.copper = 4321) && G.save.write('manual'))).toBe(true)

    await game.page.reload()
    await game.title()
    await game.run(({ G }) => G.startGame(G.save.read()))
    // until hands back the value that ended the waiting, here the copper from the save.
    expect(await game.until(({ G }) => G.run.underWay && !G.transition.busy && G.S.copper)).toBe(4321)
  })

  test('the cat walks by keyboard on a large screen', async ({ open }) => {
    const game = await open({ width: 1920, height: 1080, ratio: 1, touch: false, live: true })
    await game.play()
    await game.until(({ G }) => G.player.state === 'move')
    const before = await game.run(({ G }) => G.player.x)
    await game.page.keyboard.down('d')
    await game.until(({ G }, from) => G.player.x > from + 10, before)
  })

  test('a line that breaks while the pictures arrive costs only time', async ({ open, expected }) => {
    expected.push(/Failed to load resource/)
    const game = await open({ live: true })
    let broken = true
    const asked = new Map<string, boolean>()
    // Files whose names begin with index still come through, so the page can start and deal with
    // the failures itself.
    await game.context.route(/assets\/(?!index)/, (route) => {
      // A later request for the same address overwrites the entry, so false turns to true once the
      // file has been asked for again.
      asked.set(route.request().url(), !broken)
      if (!broken) return route.continue()
      // Covers two kinds of failure: an answer with an error status, and no answer at all.
      return /\/ui\//.test(route.request().url()) ? route.fulfill({ status: 503 }) : route.abort()
    })
    await game.page.reload()
    await game.pass(1500)
    expect(await game.page.locator('#loading.off').count()).toBe(0)
    broken = false
    await game.play()
    expect(await game.run(({ G }) => G.assets.all().filter((path) => !G.assets.img[path]))).toEqual([])
    await game.until(() => [...document.fonts].every((font) => font.status !== 'error'))
    await expect.poll(() => [...asked].filter(([, came]) => !came), { timeout: 30_000 }).toEqual([])
    // the styles are read anew then, and none may lose anything by it
    await game.pass(500)
    const paper = (): string => getComputedStyle(document.getElementById('choice')!).backgroundImage
    expect(await game.run(paper)).toContain('paper')
  })
})
