/*
 * Follows the cat from map to map and then tries the small map in the corner. The first test walks
 * through real exits, checks where the cat arrives and what was saved, and times how long a change
 * of map takes. The second tells a tap from a swipe and watches the clock together with the full
 * map.
 */
import { expect, test } from '../support/test'

test('out of the cabin, along the road and into the village, each behind a short fade', async ({ open }) => {
  const game = await open({ width: 1366, height: 768, ratio: 1, touch: false, live: true })
  await game.play()
  const walk = async (x: number, y: number, key: string, map: string): Promise<void> => {
    await game.run(({ G }, at) => G.player.place(at.x, at.y), { x, y })
    // The key is held until the fade begins and let go before the new map is there, so that no
    // further step blurs the exact arrival place checked below.
    await game.page.keyboard.down(key)
    await game.until(({ G }) => G.transition.busy)
    await game.page.keyboard.up(key)
    await game.until(({ G }, id) => G.world.id === id && !G.transition.busy, map)
  }
  await walk(160, 230, 's', 'farm')
  expect(await game.run(({ G }) => [G.player.x, G.player.y, G.player.dir])).toEqual([512, 346, 'down'])
  // a crown gives way to the cat behind it, a fruit tree's too
  await game.run(({ G }) => G.player.place(1124, 296, 'down'))
  await game.until(({ G }) => G.world.ents.some((e) => e.v18?.k === 'peach' && e.fade < 0.6))
  await walk(1870, 688, 'd', 'yunxi')
  // The save is read without being asked for in the test, so arriving in a new map has to write
  // it.
  expect(await game.run(({ G }) => [G.S.map, G.save.read()?.S.map, G.save.read()?.S.x])).toEqual([
    'yunxi',
    'yunxi',
    144,
  ])

  // A busy machine slows many ways, hardly the same one each time.
  const slowest = await game.run(async ({ G }) => {
    const best: Record<string, number> = {}
    const slowest = () => Math.max(...Object.values(best))
    // The best time of each map counts, and rounds go on, ten at most, until the slowest of them
    // is under 1000 ms. A map that takes 1400 and then 600 stands at 600.
    for (let round = 0; round === 0 || (round < 10 && slowest() >= 1000); round++)
      for (const map of ['farm', 'yunxi', 'house'] as const) {
        const start = performance.now()
        G.warp({ map, x: 160, y: 214, dir: 'down' })
        // The time ends when the new map is in place, not when the fade is over; the rest of the
        // fade is waited for below, before the next warp.
        while (G.world.id !== map) await new Promise(requestAnimationFrame)
        best[map] = Math.min(best[map] ?? Infinity, performance.now() - start)
        while (G.transition.busy) await new Promise(requestAnimationFrame)
      }
    return slowest()
  })
  expect(slowest).toBeLessThan(1000)
})

test('a tap on the corner map opens the full map and stops the clock; a swipe does not', async ({ open }) => {
  const game = await open()
  await game.play()
  const shown = () => game.run(({ G }) => [G.bigmap.open, G.time.paused])
  const { x, y } = await game.middle('#minimap-wrap')
  await game.page.mouse.move(x, y)
  await game.page.mouse.down()
  await game.page.mouse.move(x - 20, y + 4)
  await game.page.mouse.up()
  expect(await shown()).toEqual([false, 0])
  await game.tap('#minimap-wrap')
  expect(await shown()).toEqual([true, 1])

  // The corner map is put away from within the full map and has to come back by its own restore
  // button.
  await game.tap('#bm-mini')
  await game.tap('#bm-close')
  expect(await shown()).toEqual([false, 0])
  await game.tap('#map-restore207')
  expect(await game.page.locator('#minimap-wrap').isVisible()).toBe(true)
})
