import { expect, test } from '../support/test'

test('closing the page loses nothing, and the village is there when the screen clears', async ({ open }) => {
  const game = await open()
  await game.play()
  await game.run(({ G }) => G.warp({ map: 'yunxi', x: 144, y: 976, dir: 'right' }))
  await game.until(({ G }) => G.world.id === 'yunxi' && !G.transition.busy)
  await game.run(({ G }) => {
    G.S.copper = 1234
    G.player.place(640, 992, 'right')
  })
  await game.page.reload()
  await game.title()
  await game.run(({ G }) => G.startGame(G.save.read()))
  await game.until(({ G }) => G.run.underWay)
  const seen = await game.run(({ G, MAPS }) => ({
    ground: G.world.img === G.assets.img[MAPS.yunxi!.ground] && Boolean(G.world.img),
    at: [G.world.id, G.player.x, G.player.y, G.S.copper],
    dark: G.transition.busy,
  }))
  expect(seen).toEqual({ ground: true, at: ['yunxi', 640, 992, 1234], dark: true })
})
