import { expect, test } from '../support/test'

test('a talk in the village: a face beside the line, no tap lost or skipped, then what is for sale', async ({
  open,
}) => {
  const game = await open({ still: 7 })
  await game.title()
  await game.play()
  await game.run(({ G }) => {
    G.v191.cook.setOpt('remind', false)
    Object.assign(G.S, { minutes: 660, copper: 100 })
    G.S.flags['storyMill'] = true
    G.warp({ map: 'yunxi', x: 1000, y: 1010, dir: 'up' })
  })
  await game.until(({ G }) => G.world.id === 'yunxi' && !G.transition.busy)
  await game.run(({ G }) => {
    const p = G.village!.people.find(({ id }) => id === 'xusilang')!
    Object.assign(p, { busy: true, inside: false, x: 37, y: 30.5 })
    G.player.place(37 * 32, 30.5 * 32 + 20, 'up')
    G.camera.snap()
  })
  await game.pass(300)
  await game.tap('#btn-act')
  const line = (): Promise<string | null> => game.page.locator('#dlg-text').textContent()
  await game.pass(500)
  expect(await game.page.locator('#dialog .face').isVisible()).toBe(true)
  expect((await line())!.length).toBeLessThan(10)
  const middle = { x: 422, y: 330 }
  await game.tap(middle)
  expect(await line()).toBe('我是酒铺主人许四郎。平常在酒铺那边。')
  await game.tap(middle) // a double tap doesn't skip what has only just appeared
  expect(await line()).toContain('许四郎')
  for (let i = 0; i < 8 && !(await game.run(({ G }) => G.ui.choiceOpts)); i++) {
    await game.pass(2300)
    await game.tap(middle)
  }
  const topic = await game.run(({ G }) => G.ui.choiceOpts!.findIndex(([label]) => String(label) === '不聊了'))
  if (topic >= 0) await game.run(({ G }, i) => G.ui.pickChoice(i), topic)
  await game.tap('#choice button')
  expect(await game.run(({ G }) => [G.S.copper, G.inv.count('rice_wine')])).toEqual([75, 1])
})
