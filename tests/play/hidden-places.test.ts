/*
 * Takes the cat up to the roof and through a run there. Evening and unlocked outskirts are set
 * directly, the ladder is climbed by tap, and a thumb pushed to the right starts the run. Taps
 * then choose the lane and a button ends it, while `roofDbg.state` tells whether a run is on.
 */
import { expect, test } from '../support/test'

test('up the ladder and over the red line: taps change the lane, and one button ends the run', async ({
  open,
}) => {
  const game = await open({ live: true })
  await game.play()
  await game.run(({ G }) => {
    G.outskirts.unlock()
    G.outskirts.st().seen.scroll = true
    Object.assign(G.S, { minutes: 1000 })
    G.warp({ map: 'jiaowai', x: 2496, y: 650, dir: 'up' })
  })
  await game.until(({ G }) => G.world.id === 'jiaowai' && !G.transition.busy)
  await game.run(({ G }) => G.ui.closeAll())
  await game.tap('#btn-act')
  await game.tap('#choice button')
  await game.until(({ G }) => G.world.id === 'roof' && !G.transition.busy)
  await game.run(({ G }) => {
    G.ui.closeAll()
    G.player.place(545, 220, 'right')
  })
  // the thumb that led the cat across goes on as if nothing had happened
  await game.finger('touchStart', [120, 280])
  await game.finger('touchMove', [170, 280])
  await game.until(({ G }) => G.outskirts.roofDbg.state())
  await game.finger('touchEnd')
  // Without a run the state is null and the lane undefined, which matches neither 0 nor 1.
  const lane = () => game.run(({ G }) => (G.outskirts.roofDbg.state() as { lane: number } | null)?.lane)
  // A tap high on the screen, at 60, chooses lane 0, and one at 300 chooses lane 1.
  await game.tap({ x: 200, y: 60 })
  await game.pass(100)
  expect(await lane()).toBe(0)
  await game.tap({ x: 200, y: 300 })
  await game.pass(100)
  expect(await lane()).toBe(1)
  await game.tap('#roof191-quit')
  await game.until(({ G }) => !G.outskirts.roofDbg.state() && !G.transition.busy)
  // The cat is set back to x 336, and nothing occupies it any longer.
  expect(await game.run(({ G }) => [G.player.x, G.occupation.now])).toEqual([336, null])
})
