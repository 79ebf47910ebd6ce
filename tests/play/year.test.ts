import { lateGame } from '../support/late-game'
import { expect, test } from '../support/test'
import { scale, type Weight } from '../support/weigh'

test('a year goes by in a full yard: four seasons, and the page grows no heavier', async ({ open }) => {
  const game = await open({ still: 4, ratio: 1 })
  await game.title()
  await game.play({ ...(await game.run(lateGame)), year: 1, season: 0, day: 1 })
  await game.run(({ G }) => G.fieldCare.setOpt('remind', false))
  const weigh = await scale(game)

  const live = async (day: number): Promise<void> => {
    // Now and then out of the house, with a look at everything that opens.
    if (day % 4 === 0) {
      await game.run(
        ({ G }, map) => G.warp({ map, x: 160, y: 976, dir: 'right' }),
        day % 8 ? ('farm' as const) : ('yunxi' as const),
      )
      await game.until(({ G }) => !G.transition.busy)
      await game.run(({ G }) => {
        for (const tab of ['bag', 'quest', 'profile', 'calendar']) G.ui.menu(tab)
        G.ui.closeAll()
        G.bigmap.show()
        G.bigmap.hide()
      })
      await game.pass(500)
    }
    await game.run(({ G }) => G.day.sleep())
    await game.pass(1000)
    await game.until(({ G }) => G.ui.panelName === 'summary')
    await game.run(({ G }) => G.ui.closePanel())
    await game.pass(1200)
    await game.until(({ G }) => !G.transition.busy)
  }
  /** A new day's pictures, like the garden round the house, are painted over many frames. */
  const atRest = async (): Promise<Weight> => {
    await game.pass(2000)
    return weigh()
  }
  const seasons: string[] = []
  const weights: Weight[] = []
  for (let day = 0; day < 112; day++) {
    await live(day)
    if (day % 28 === 26) {
      seasons.push((await game.page.locator('#hud-season2').textContent())!)
      weights.push(await atRest())
    }
  }
  expect(seasons).toEqual(['春', '夏', '秋', '冬'])
  expect(await game.run(({ G }) => [G.S.year, G.S.season, G.S.day])).toEqual([2, 0, 1])
  expect(weights.at(-1)!.save).toBeLessThan(500_000)
  // The first season still fills what is kept; from then on nothing piles up. Snow has pictures of its own, so that
  // one summer is weighed against the other.
  const summer = weights[1]!
  await game.run(({ G }) => void Object.assign(G.S, { season: 1, day: 25 }))
  for (const day of [52, 53, 54]) await live(day)
  // On a busy machine the garden round the house may still be in the making: up to two pictures more or less, where a
  // canvas kept each day would be a hundred.
  for (const [what, amount] of Object.entries(await atRest()))
    expect(amount, what).toBeLessThanOrEqual(summer[what as 'nodes'] * (what === 'canvases' ? 1.35 : 1.1))
})
