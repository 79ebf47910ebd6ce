/*
 * Checks, through the same inputs a player has, that one closing action takes away one layer and
 * gives control back to what lay beneath. The first test describes the open layers as a string,
 * brings them up inside the page and closes them by Escape, a gamepad button and the Android back
 * call in turn; several cases start from what the case before left open. The other two tests look
 * at the gamepad's focus mark and at a drag in the bag that Escape interrupts.
 */
import type { Inside } from '../support/browser'
import { plugIn } from '../support/pad'
import { expect, test } from '../support/test'

/** What is open, the front one last. */
const open = ({ G }: Inside): string => {
  // The order is fixed here and not read from the page's stacking, so a consent layer over the
  // settings reads 'settings .consent'.
  const layers = ['.slots', '.make', '#stkedit182', '.consent', '.ink-confirm']
  const { modals, panelName } = G.ui
  return [
    panelName && modals.includes(panelName) && panelName,
    G.fishing.st && 'rod',
    document.body.classList.contains('hp181') && 'piece',
    ...layers.filter((css) => document.querySelector(css)),
  ]
    .filter(Boolean)
    .join(' ')
}
const [A, B, X, LB, VIEW, MENU, DOWN, LEFT, RIGHT] = [0, 1, 2, 4, 8, 9, 13, 14, 15]

test('Escape, a gamepad and the phone’s own button close the one thing in front', async ({ open: page }) => {
  const game = await page({ width: 1366, height: 768, ratio: 1, touch: false })
  await game.title()
  const { press, push } = await plugIn(game)
  const back = async (): Promise<void> => {
    expect(await game.run(({ G }) => G.FennoAndroid!.handleBack())).toBe(true)
    await game.pass(100)
  }
  const ways = [() => game.press('Escape'), () => press(VIEW), back]
  // The layer is brought up anew for each of the three ways, so bring has to work from the
  // starting state and also from what the last close left.
  const closes = async (bring: (game: Inside) => unknown, shown: string, left: string): Promise<void> => {
    for (const close of ways) {
      await game.run(bring)
      await game.pass(50)
      expect(await game.run(open)).toBe(shown)
      await close()
      expect(await game.run(open)).toBe(left)
    }
  }
  await closes(() => document.getElementById('btn-new')!.click(), '.slots', '')
  await closes(
    () => {
      document.getElementById('btn-new')!.click()
      document.querySelector<HTMLElement>('.save')!.click()
    },
    '.make',
    '',
  )
  await game.play()
  await closes(({ G }) => G.pauseButtons.pause(), 'pause220', '')
  // The settings are out of sight while the stick is edited and come back afterwards; the privacy
  // case below starts from them.
  await closes(({ G }) => G.stickSettings.edit(), '#stkedit182', 'settings')
  await closes(({ G }) => G.FennoAndroid!.openPrivacy(), 'settings .consent', 'settings')
  await closes(({ G }) => G.store.shop(), 'shop', '')
  await closes(
    ({ G }) => {
      G.store.shop()
      G.inkConfirm('全卖？')
    },
    'shop .ink-confirm',
    'shop',
  )
  await closes(
    ({ G }) => {
      // The case before ends with the shop open, while this one expects nothing but 'piece'.
      G.ui.closePanel()
      G.inv.add('furn_screen', 1)
      G.furnisher.startPlace('furn_screen', 'bag')
    },
    'piece',
    '',
  )
  await closes(
    ({ G }) => {
      if (G.world.id !== 'farm') G.world.load('farm')
      G.player.place(1296, 980)
      G.player.dir = 'right'
      G.fishing.coolUntil = 0
      G.fishing.begin()
    },
    'rod',
    '',
  )

  // whatever else is pressed meanwhile reaches nothing behind
  const still = ({ G }: Inside) => [G.player.x, G.ui.modals.join(), G.S.sel, G.occupation.now]
  await game.run(({ G }) => G.inkConfirm('看好了吗？'))
  const before = await game.run(still)
  // The stick stays pushed until push(0), so the cat's x would change if the card let movement
  // through.
  await push(1)
  await press(X, LB, MENU)
  await game.press(['d', 'm'], 300)
  await game.page.mouse.wheel(0, 100)
  await push(0)
  expect([await game.run(still), await game.run(open)]).toEqual([before, '.ink-confirm'])
  await press(B)
  expect(await game.run(open)).toBe('')
})

test('a gamepad’s mark is seen after a click too, and keeps to its row', async ({ open: page }) => {
  const game = await page({ width: 1366, height: 768, ratio: 1, touch: false })
  await game.play()
  const { press } = await plugIn(game)
  await game.run(({ G }) => {
    G.stickSettings.mode = 'fixed'
    G.ui.setPane191 = 1
    G.ui.menu('set')
  })
  await game.tap('[data-mode="fixed"]')
  await press(LEFT)
  const marked = () =>
    game.run(() => {
      const button = document.activeElement!
      return [button.textContent, getComputedStyle(button).outlineStyle]
    })
  expect(await marked()).toEqual(['自由跟手', 'solid'])

  // answers in two columns
  await game.run(({ G }) => {
    G.ui.closePanel()
    G.ui.choice(
      '去哪儿？',
      Array.from({ length: 7 }, (_, i) => [`${i}`, () => G.ui.toast(`去${i}`)]),
    )
  })
  // With the answers in two columns, the first DOWN marks 0, the second goes to 2, RIGHT goes to
  // 3, and the button takes it.
  await press(DOWN, DOWN, RIGHT, A)
  expect(await game.page.locator('#toasts').textContent()).toBe('去3')
})

test('Escape puts back what is being dragged, and the bag stays open', async ({ open: page }) => {
  const game = await page({ width: 1366, height: 768, ratio: 1, touch: false })
  await game.play()
  await game.run(({ G }) => G.ui.menu('bag'))
  const tool = await game.middle('#panel [data-slot="0"]')
  await game.page.mouse.move(tool.x, tool.y)
  await game.page.mouse.down()
  await game.page.mouse.move(tool.x + 200, tool.y - 100, { steps: 4 })
  const bag = () => game.run(({ G }) => [G.ui.panelName, !!G.bagPanels.inv.drag, G.S.inv[0]!.id])
  const [, , id] = await bag()
  expect(await bag()).toEqual(['menu', true, id])
  await game.press('Escape')
  expect(await bag()).toEqual(['menu', false, id])
  // The panel closes while the mouse button is still down, so the release that follows must not
  // carry the item out of slot 0.
  await game.press('Escape')
  await game.page.mouse.up()
  await game.pass(300)
  expect(await bag()).toEqual([null, false, id])
})
