/*
 * Follows one fish from the water to the stove and then roasts tea. The fishing part holds a
 * single finger on the action button and steers the reel by pressing and letting go, while `stage`
 * waits for each phase. The id of the fish caught is kept, so that the kitchen part can check that
 * this very fish was used up.
 */
import type { GamePage } from '../support/browser'
import { expect, test } from '../support/test'

/**
 * Waiting for a bite also ends when there is no stage at all.
 */
const stage = (game: GamePage, st: string | null) =>
  game.until(({ G }, want) => G.fishing.st === want || (want === 'bite' && !G.fishing.st), st)

test('a fish, from the cast to the bowl, by thumb; the stove takes keys too, and tea its leaves', async ({
  open,
}) => {
  const game = await open({ ratio: 1 })
  await game.play()
  await game.run(({ G }) => {
    for (const id of ['rice_ball', 'wood'] as const) G.inv.add(id, 1)
    G.warp({ map: 'farm', x: 1296, y: 980, dir: 'right' })
  })
  await game.until(({ G }) => G.world.id === 'farm' && !G.transition.busy)
  await game.tap('#hotbar > :nth-child(3)')

  const thumb = await game.middle('#btn-act')
  let down = false
  // Remembers whether the finger is down and sends a touch just on a change, so the loop below may
  // ask for the same state again and again.
  const press = async (on: boolean) => {
    if (on !== down) await (on ? game.finger('touchStart', [thumb.x, thumb.y]) : game.finger('touchEnd'))
    down = on
  }
  await press(true)
  await game.pass(900)
  await press(false)
  await stage(game, 'bite')
  await press(true)
  await stage(game, 'game')
  const reel = await game.box('#fishgame')
  const button = await game.box('#btn-act')
  expect(reel.right, 'the thumb hides nothing of the reel').toBeLessThan(button.left)
  // the finger stays where it hooked the fish, and the frame follows it
  for (let i = 0; i < 400; i++) {
    const up = await game.run(({ G }) => {
      const reel = G.fishing.game
      // Presses when the fish is above the middle of the bar, looking ahead by 0.35 of its speed.
      // With bar 40, size 20 and speed 20 the limit is 40 + 10 + 7 = 57, so a fish at 60 calls for
      // a press. Without a game the value is null, which ends the loop.
      return reel && reel.fish > reel.bar + reel.size / 2 + 0.35 * reel.vel
    })
    if (up === null) break
    await press(up)
    await game.pass(50)
  }
  await press(false)
  await game.pass(800)
  // Bag slots may be empty, hence the question mark before the id is looked at.
  const fish = await game.run(({ G }) => G.S.inv.find((slot) => slot?.id.startsWith('fish_'))?.id)
  expect([fish, await game.run(({ G }) => G.S.stats.fish)]).toEqual([expect.any(String), 1])

  await game.run(({ G }) => {
    const { x, y } = G.world.ents.find((e) => e.v18?.kind === 'stove')!
    G.player.place(x, y + 14, 'up')
    G.camera.snap()
  })
  await game.pass(500)
  await game.tap('#btn-act')
  // the press that chooses a dish throws nothing in yet
  await game.box('[data-dish="cm_fish"]')
  await game.page.locator('[data-dish="cm_fish"]').focus()
  await game.press('Enter')
  expect(await game.page.locator('.waiting > .in').count()).toBe(0)
  const go = async () => game.tap('.cook-go')
  const needle = () =>
    game.run(() => Number.parseFloat(document.querySelector<HTMLElement>('.gauge u')?.style.left ?? ''))
  const step = () => game.run(() => document.querySelector<HTMLElement>('.kitchen')?.dataset.step)
  for (let i = 0; i < 2; i++) await go()
  expect(await step()).toBe('heat')
  // The fire is fed whenever the needle is under 50, until the kitchen goes on to another step.
  while ((await step()) === 'heat') {
    if ((await needle()) < 50) await go()
    await game.pass(200)
  }
  // The last press waits for the needle to reach 45.
  while ((await needle()) < 45) await game.pass(40)
  await go()
  await game.tap('[data-act="ok"]')
  expect(
    await game.run(
      ({ G }, id) => [
        G.ui.panelName,
        ...['cm_fish', 'fish_bone', id!].map((one) => G.inv.count(one as 'wood')),
      ],
      fish,
    ),
  ).toEqual([null, 2, 1, 0])

  await game.run(({ G }) => {
    // Four leaves go in and one has to be left, which shows the price of three.
    G.inv.add('tea_leaf', 4)
    G.bagPanels.teaPanel()
  })
  await game.tap('#tea-roast')
  await game.until(({ G }) => G.inv.count('tea_ming') && !G.transition.busy)
  expect(await game.run(({ G }) => G.inv.count('tea_leaf')), 'three leaves make one tea').toBe(1)
})
