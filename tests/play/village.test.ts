/*
 * Plays three talks in the village through taps, from the first line to what they leave in the
 * purse and the bag. Each test warps to the village, sets one villager and the cat in reach of
 * each other, and then talks by button. The helper listen carries a talk as far as its next
 * question, and the tests answer that with the choice buttons. Since villagers have places of
 * their own, the person is put back before each talk that is repeated.
 */
import type { GamePage } from '../support/browser'
import { expect, test } from '../support/test'
import { walk } from '../support/walk'

/** Taps the talk on until a question or nothing is open. */
async function listen(game: GamePage): Promise<void> {
  // The bound of twelve ends the loop even if the talk stays open, and the check that follows in
  // the test then fails instead of hanging. The long pause lets a line come out in full, so that
  // the next tap moves on rather than completing it.
  for (let i = 0; i < 12 && (await game.run(({ G }) => !!G.ui.dlg)); i++) {
    await game.tap({ x: 330, y: 320 })
    await game.pass(4500)
  }
}

test('a talk in the village: a face beside the line, no tap lost or skipped, then what is for sale', async ({
  open,
}) => {
  const game = await open({ still: 7 })
  await game.title()
  await game.play()
  await game.run(({ G }) => {
    G.fieldCare.setOpt('remind', false)
    Object.assign(G.S, { minutes: 660, copper: 100 })
    G.S.flags['storyMill'] = true
    G.S.vq = { cloth: { step: 0 }, herbs: { step: 0 } } // with full hands nobody asks the cat for more
    G.warp({ map: 'yunxi', x: 1000, y: 1010, dir: 'up' })
  })
  await game.until(({ G }) => G.world.id === 'yunxi' && !G.transition.busy)
  await game.run(({ G }) => {
    const p = G.village.people.find(({ id }) => id === 'xusilang')!
    Object.assign(p, { busy: true, inside: false, x: 37, y: 30.5 })
    // The villager's place counts in tiles and the cat's in pixels: 37 * 32 = 1184 and 30.5 * 32 +
    // 20 = 996, which is twenty pixels below the villager, facing up.
    G.player.place(37 * 32, 30.5 * 32 + 20, 'up')
    G.camera.snap()
  })
  await game.pass(300)
  await game.tap('#btn-act')
  const line = (): Promise<string | null> => game.page.locator('#dlg-text').textContent()
  await game.pass(500)
  expect(await game.page.locator('#dialog .face').isVisible()).toBe(true)
  // After half a second fewer than ten of the line's eighteen characters may be out. That proves
  // the line is still being written, so the tap below has something to complete.
  expect((await line())!.length).toBeLessThan(10)
  const middle = { x: 422, y: 330 }
  await game.tap(middle)
  expect(await line()).toBe('我是酒铺主人许四郎。平常在酒铺那边。')
  await game.tap(middle) // a double tap doesn't skip what has only just appeared
  expect(await line()).toContain('许四郎')
  // Each pause is long enough for a tap to count as a new one. The loop ends as soon as a question
  // is up, or after eight taps.
  for (let i = 0; i < 8 && !(await game.run(({ G }) => G.ui.choiceOpts)); i++) {
    await game.pass(2300)
    await game.tap(middle)
  }
  const topic = await game.run(({ G }) => G.ui.choiceOpts!.findIndex(([label]) => String(label) === '不聊了'))
  // The index is -1 when the question has no such option, and then nothing is picked. Otherwise
  // small talk is ended first, so that the button tapped next belongs to the sale.
  if (topic >= 0) await game.run(({ G }, i) => G.ui.pickChoice(i), topic)
  await game.tap('#choice button')
  // One rice wine for 25 copper: 100 - 25 leaves 75.
  expect(await game.run(({ G }) => [G.S.copper, G.inv.count('rice_wine')])).toEqual([75, 1])
})

test('a commission by touch: asked in a talk, found on the way, handed in for its reward', async ({
  open,
}) => {
  const game = await open({ width: 667, height: 375, still: 7 })
  await game.play()
  await game.run(({ G }) => {
    G.fieldCare.setOpt('remind', false)
    Object.assign(G.S, { minutes: 660 })
    G.S.flags['storyMill'] = true
    G.warp({ map: 'yunxi', x: 1200, y: 1000, dir: 'up' })
  })
  await game.until(({ G }) => G.world.id === 'yunxi' && !G.transition.busy)
  const talk = async (): Promise<void> => {
    await game.run(({ G }) => {
      const keeper = G.village.people.find(({ id }) => id === 'xusilang')!
      // The emptied path and the fixed place undo any walking since the last talk. 37.5 * 32 =
      // 1200 and 30.5 * 32 = 976, so the cat, walked to 1200, 1000, ends 24 pixels below.
      Object.assign(keeper, { busy: true, inside: false, path: [], x: 37.5, y: 30.5 })
    })
    await walk(game, 1200, 1000)
    // The walk may end with the cat facing any way, so a short press turns it up towards the
    // villager.
    await game.press('w')
    await game.tap('#btn-act')
    await game.pass(4500)
    await listen(game)
  }
  await talk()
  await game.tap('#choice button')
  await game.pass(4500)
  await listen(game)
  await game.tap('#choice button')
  await game.pass(4500)
  await listen(game)
  // Step 0 means that the commission has been taken but nothing is found yet; a missing entry
  // would give undefined and fail.
  expect(await game.run(({ G }) => G.village.q('label')?.step)).toBe(0)

  await walk(game, 47.4 * 32, 25.3 * 32 + 18)
  await game.press('w')
  await game.tap('#btn-act')
  await game.until(({ G }) => G.village.q('label')?.step === 1)
  await talk()
  // The last value shows that the talk has closed by itself and leaves nothing open that blocks
  // play.
  expect(
    await game.run(({ G }) => [
      G.village.q('label')?.done,
      G.inv.count('tea_egg'),
      G.inv.count('rice_wine'),
      G.ui.blocking(),
    ]),
  ).toEqual([true, 2, 1, false])
})

test('a feast by touch: the best of the harvest is judged, once a year', async ({ open }) => {
  const game = await open({ width: 667, height: 375, still: 7 })
  await game.play()
  await game.run(({ G, DATA }) => {
    G.fieldCare.setOpt('remind', false)
    // The feast's own entry supplies the date. Copper starts at zero, so that the 60 found later
    // is the prize alone.
    Object.assign(G.S, { ...DATA.v115.fest['qiufen'], minutes: 660, copper: 0 })
    G.people.meet('shen')
    // One radish is handed in and one stays. The second talk therefore still has something to
    // offer, and unchanged numbers show that it is the yearly limit that holds.
    G.inv.add('radish', 2, true)
    G.warp({ map: 'yunxi', x: 1200, y: 1000, dir: 'up' })
  })
  await game.until(({ G }) => G.world.id === 'yunxi' && !G.transition.busy)
  const talk = async (): Promise<void> => {
    await game.run(({ G }) => {
      const teacher = G.village.people.find(({ id }) => id === 'shen')!
      Object.assign(teacher, { busy: true, inside: false, path: [], x: 37.5, y: 30.5 })
      G.player.place(1200, 1000, 'up')
      G.camera.snap()
    })
    await game.tap('#btn-act')
    await game.pass(4500)
    await listen(game)
  }
  await talk()
  expect(await game.page.locator('#choice button').first().textContent()).toContain('萝卜')
  await game.tap('#choice button')
  await game.pass(4500)
  await listen(game)
  const won = () => game.run(({ G }) => [G.S.copper, G.S.v115.fame, G.inv.count('radish')])
  expect(await won()).toEqual([60, 1, 1])
  await talk()
  expect(await won()).toEqual([60, 1, 1])
})
