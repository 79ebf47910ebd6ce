/*
 * Leads a new player through the opening steps, and tries the handbook's search and the morning
 * note. In the first test each deed, by tap or by a direct call, has to move the guide to its next
 * step, and `step` waits for that id before the next deed follows. The other two watch
 * `G.ui.panelName` to see which panel is open and that keys don't close it by accident.
 */
import type { MapId } from '../../src/data/maps'
import type { GamePage } from '../support/browser'
import { expect, test } from '../support/test'

/** Walks by setting the cat down, since the way itself is another test's matter, and taps the action button. */
async function act(game: GamePage, map: MapId, x: number, y: number, dir: 'up' | 'down'): Promise<void> {
  await game.run(
    ({ G }, at) => {
      // The map is loaded when the cat isn't on it yet; otherwise it is kept as it stands.
      if (G.world.id !== at.map) G.world.load(at.map)
      G.player.place(at.x, at.y, at.dir as 'up')
      G.camera.snap()
    },
    { map, x, y, dir },
  )
  await game.tap('#btn-act')
}
/**
 * A guide without a current step gives null, so null can be waited for like any id.
 */
const step = (game: GamePage, id: string | null) =>
  game.until(({ G }, want) => (G.guide.current()?.id ?? null) === want, id)

test('a new player is led through the first day by touch', async ({ open }) => {
  const game = await open()
  await game.play()
  // The morning note is switched off, because a panel opening by itself would take the taps meant
  // for the guide.
  await game.run(({ G }) => G.fieldCare.setOpt('remind', false))
  await step(game, 'chest')
  // The guide's target is the chest at 208,104; the cat is then put 8 below it, facing up.
  await game.until(({ G }) => G.guide.target?.join() === '208,104')
  await act(game, 'house', 208, 112, 'up')
  await step(game, 'mail')
  expect(await game.run(({ G }) => [G.inv.count('seed_radish'), G.inv.count('rice_ball')])).toEqual([15, 1])

  await act(game, 'farm', 637, 384, 'up')
  await game.until(({ G }) => G.ui.panelName === 'letter')
  await game.tap('.letter-foot .btn')
  await step(game, 'deed')
  expect(await game.run(({ G }) => [G.inv.count('deed'), G.S.flags['deedReceived']])).toEqual([1, true])

  // still before the mailbox, the deed in hand unfolds
  await game.tap('#hotbar .slot.glow')
  await game.tap('#btn-act')
  await game.until(({ G }) => G.ui.panelName === 'deed-sign')
  // The first way to the deed is closed unsigned. The second goes through the bag and does sign
  // it, so both ways are tried with one deed.
  await game.tap('#panel .x')
  await game.tap('#btn-menu')
  await game.tap('#panel .slot.glow')
  await game.tap('[data-act="deedsign"]')
  await game.tap('#paw-sign')
  await step(game, 'till')
  // After signing no window may be left that keeps the player from the field.
  expect(await game.run(({ G }) => G.ui.blocking())).toBe(false)

  // Called directly on tile 16,26, without tool or walk. Each call does what the guide is asking
  // for at that moment, so they can't be swapped.
  await game.run(({ G }) => G.farm.till(16, 26))
  await step(game, 'plant')
  await game.run(({ G }) => G.farm.plant(16, 26, 'seed_radish'))
  await step(game, 'water')
  await game.run(({ G }) => G.farm.water(16, 26))
  // without a way to fish, nobody is sent to the stream
  await game.run(({ G }) => void (G.S.stats.fish = 1))
  await step(game, 'village')
  // Arriving in the village is the last step, and its end is recorded in a flag.
  await game.run(({ G }) => G.warp({ map: 'yunxi', x: 144, y: 976, dir: 'right' }))
  await game.until(({ G }) => !!G.S.flags['guideDone'])
})

test('typing in the handbook searches, and closes nothing', async ({ open }) => {
  const game = await open({ width: 1366, height: 768, ratio: 1, touch: false })
  await game.play()
  await game.run(({ G }) => G.fieldCare.setOpt('remind', false))
  await game.tap('#btn-guide181')
  await game.tap('.hb-search input')
  // The query holds quotes and tags, and the b and i that could be taken for shortcuts. It must
  // come back letter for letter: read as markup, the tags would be gone from the text. The space
  // at the end is dropped.
  await game.page.keyboard.type('bi <b>"萝卜"</b> ', { delay: 40 })
  await game.press('Enter')
  expect(await game.run(({ G }) => G.ui.panelName)).toBe('guide181')
  expect(await game.page.locator('.hb-count').textContent()).toContain('搜索「bi <b>"萝卜"</b>」 · 0 条')
  await game.page.locator('.hb-search input').fill('萝卜')
  await game.press('Enter')
  await game.tap('[data-entry="item_radish"]')
  expect(await game.page.locator('.hb-title').textContent()).toContain('返回搜索结果')
  await game.tap('#panel .x')
  expect(await game.run(({ G }) => G.ui.panelName)).toBe(null)
})

test('the morning note waits for a quiet moment and comes once a day', async ({ open }) => {
  const game = await open()
  await game.play()
  await game.run(({ G }) => {
    G.S.day = 5
    // An open bag is no quiet moment. The note must stay away for the whole 5500, which the
    // panel's name, menu, shows.
    G.ui.menu('bag')
  })
  await game.pass(5500)
  expect(await game.run(({ G }) => G.ui.panelName)).toBe('menu')
  await game.run(({ G }) => G.ui.closePanel())
  // The walking key keeps the note waiting as well.
  await game.press('d', 3000)
  expect(await game.run(({ G }) => G.ui.panelName)).toBe(null)
  // the key that was on its way to the hoe when it came doesn't put it away unread
  await game.until(({ G }) => {
    const came = G.ui.panelName === 'remind191'
    if (came) document.getElementById('note-ok')!.click()
    return came
  })
  expect(await game.run(({ G }) => G.ui.panelName)).toBe('remind191')
  await game.tap('#note-ok')
  // The date card is shown again on the same day, and no second note may follow it.
  await game.run(({ G }) => G.ui.dateCard())
  await game.pass(5500)
  expect(await game.run(({ G }) => G.ui.panelName)).toBe(null)
})
