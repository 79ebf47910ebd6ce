/*
 * Follows a cat up the mountain and home again, with the story state set by hand just before the
 * point of interest. The first test cuts the last of the thicket, walks through, and then checks
 * the same pictures again after a reload. The second exhausts the cat and counts its honey at home
 * and back at the place where it fell.
 */
import { expect, test } from '../support/test'

test('the thicket falls in three days, the way leads up, and the game opens on the mountain again', async ({
  open,
}) => {
  const game = await open()
  await game.play()
  await game.run(({ G }) => {
    Object.assign(G.S.v116, { thicket: 2, saw: true })
    G.inv.add('copper_machete')
    G.warp({ map: 'yunxi', x: 80.9 * 32, y: 57.6 * 32, dir: 'down' })
  })
  await game.until(({ G }) => G.world.id === 'yunxi' && !G.transition.busy)
  await game.tap('#btn-act')
  await game.until(({ G }) => G.ui.modals.includes('choice'))
  await game.press('1')
  await game.until(({ G }) => G.S.v116.thicket === 3 && G.ui.modals.includes('dialog'))
  // The condition does work of its own: each time it is asked it moves the talk on by one step,
  // until nothing blocks any more. The number of pages therefore doesn't matter.
  await game.until(({ G }) => {
    if (G.ui.blocking()) G.ui.advance()
    return !G.ui.blocking()
  })

  await game.press('s', 1500)
  await game.until(({ G }) => G.world.id === 'houshan' && !G.transition.busy)
  // Compares the picture by identity with the one loaded for this map. The Boolean is needed
  // because two missing pictures would also be equal. Entities without a body picture pass.
  const seen = () =>
    game.run(({ G, MAPS }) => ({
      ground: Boolean(G.world.img) && G.world.img === G.assets.img[MAPS.houshan!.ground],
      trees: G.world.ents.every((e) => !e.s.body || Boolean(G.assets.img[e.s.body])),
    }))
  expect(await seen()).toEqual({ ground: true, trees: true })

  await game.run(({ G }) => {
    G.player.place(1264, 1600, 'up')
    G.save.write('safe')
  })
  // A reload empties the page's memory, so the pictures checked below must have been loaded again
  // for a game that starts right on the mountain.
  await game.page.reload()
  await game.title()
  await game.run(({ G }) => G.startGame(G.save.read()))
  await game.until(({ G }) => G.run.underWay && !G.transition.busy)
  expect(await game.run(({ G }) => [G.world.id, G.player.x])).toEqual(['houshan', 1264])
  expect(await seen()).toEqual({ ground: true, trees: true })
})

test('a cat worn out on the mountain is carried home, told of it, and finds again what it dropped', async ({
  open,
}) => {
  const game = await open()
  await game.play()
  await game.run(({ G }) => {
    G.fieldCare.setOpt('remind', false)
    G.S.v116.thicket = 3
    G.S.copper = 100
    G.inv.add('honey', 4, true)
    G.warp({ map: 'houshan', x: 1264, y: 1600, dir: 'up' })
  })
  await game.until(({ G }) => G.world.id === 'houshan' && !G.transition.busy)
  // Set after the arrival, so that the exhaustion happens on the mountain. From here on the game
  // acts by itself, until its summary appears.
  await game.run(({ G }) => void (G.S.energy = 0))
  await game.until(({ G }) => G.ui.panelName === 'summary')
  await game.tap('#panel .btn')
  await game.until(({ G }) => G.ui.modals.includes('dialog'))
  expect(await game.page.locator('#dialog').textContent()).toContain('岳老三')
  while (await game.run(({ G }) => !!G.ui.dlg)) {
    await game.tap({ x: 422, y: 330 })
    await game.pass(2500)
  }
  // Of the 4 honey 2 came home; the other 2 lie where the cat gave out.
  expect(await game.run(({ G }) => [G.world.id, G.inv.count('honey'), G.ui.blocking()])).toEqual([
    'house',
    2,
    false,
  ])

  // Sixteen pixels below the spot where it fell, facing up towards it. Picking up the 2 that were
  // dropped makes 4 again.
  await game.run(({ G }) => G.warp({ map: 'houshan', x: 1264, y: 1616, dir: 'up' }))
  await game.until(({ G }) => G.world.id === 'houshan' && !G.transition.busy)
  await game.tap('#btn-act')
  await game.until(({ G }) => G.inv.count('honey') === 4)
})
