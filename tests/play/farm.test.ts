import type { GamePage, Inside } from '../support/browser'
import { expect, test } from '../support/test'

/** Puts the cat above a tile of the yard, looking down at it. */
const stand = (game: GamePage, tx: number, ty: number) =>
  game.run(
    ({ G }, [x, y]) => {
      G.player.place(x! * 32 + 16, (y! - 1) * 32 + 20, 'down')
      G.camera.snap()
    },
    [tx, ty],
  )
/** Takes a slot in hand and taps the action button. */
const use = async (game: GamePage, slot: number) => {
  await game.run(({ G }, sel) => void (G.S.sel = sel), slot)
  await game.tap('#btn-act')
  await game.until(({ G }) => G.player.state === 'action')
  await game.until(({ G }) => G.player.state === 'move')
}

test('from grass to harvest: till, sow, water, sleep, pick', async ({ open }) => {
  const game = await open()
  await game.play()
  await game.run(({ G }) => {
    G.S.farm.debris = G.S.farm.debris.filter((d) => d.ty > 40)
    G.world.load('farm')
  })
  await stand(game, 14, 31)
  for (const slot of [0, 3, 1]) await use(game, slot)
  const bed = ({ G }: Inside) => G.S.farm.soil['14,31']!
  expect(await game.run(bed)).toMatchObject({ wet: true, handWet: true, crop: { id: 'radish', stage: 0 } })
  expect(await game.run(({ G }) => [G.inv.count('seed_radish'), G.S.water])).toEqual([4, 59])

  await game.run(({ G }) => {
    G.S.farm.soil['14,31']!.crop!.days = 3
    G.day.sleep()
  })
  await game.until(({ G }) => G.ui.panelName === 'summary')
  expect(await game.run(bed)).toMatchObject({ handWet: false, crop: { days: 4, stage: 3 } })
  await game.run(({ G }) => G.ui.closePanel())
  await game.until(({ G }) => !G.transition.busy && G.player.state === 'move')

  await game.run(({ G }) => G.world.load('farm'))
  await stand(game, 14, 31)
  await use(game, 0)
  expect(await game.run(bed)).toMatchObject({ crop: null, fert: 40 })
  expect(await game.run(({ G }) => G.inv.count('radish') + G.inv.count('radish_q'))).toBe(1)
})

test('the soil chip tells the state of the fields and remembers its switch', async ({ open }) => {
  const game = await open()
  await game.play()
  await game.run(({ G }) => {
    G.S.flags.deedSigned = true
    G.world.load('farm')
    G.S.farm.soil = { '14,31': { wet: false, fert: 50, crop: { id: 'radish', days: 1, stage: 1 } } }
  })
  await stand(game, 14, 31)
  await game.tap('#soil182-btn')
  await game.until(() => document.getElementById('soil182-sum')!.textContent === '缺水 1')
  expect(await game.run(() => localStorage.getItem('fw182_soil'))).toBe('true')
  await game.run(({ G }) => G.ui.menu('set'))
  await game.until(() => document.getElementById('soil182')!.hidden)
})

test('a tree dug up and planted again stands in its new place after the game was closed', async ({
  open,
}) => {
  const game = await open()
  await game.play()
  await game.run(({ G }) => {
    G.warp({ map: 'farm', x: 848, y: 314, dir: 'up' })
  })
  await game.until(({ G }) => G.world.id === 'farm' && !G.transition.busy)
  await game.tap('#btn-act')
  await game.until(() => document.getElementById('choice')!.textContent!.includes('这棵桂树……'))
  await game.tap('#choice button:nth-of-type(2)')
  await game.until(({ G }) => G.inv.count('sapling_osm') === 1)
  await stand(game, 26, 15)
  await game.run(({ G }) => void G.inv.hold('sapling_osm'))
  await game.until(({ G }) => G.player.state === 'move')
  await game.tap('#btn-act')
  await game.until(({ G }) => G.S.v181?.trees?.length === 1)

  await game.page.reload()
  await game.title()
  await game.run(({ G }) => G.startGame(G.save.read()))
  await game.until(({ G }) => G.run.underWay && G.world.id === 'farm')
  const trees = await game.run(({ G }) => [
    G.world.ents.some((e) => e.x === 848 && e.y === 294),
    G.world.ents.find((e) => e.plant)?.t,
  ])
  expect(trees).toEqual([false, 'sapling181'])
})
