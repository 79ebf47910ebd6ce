/*
 * Runs the game inside an Android shell whose answers the tests steer through window.practice:
 * consent, calls, adverts and the cloud. The game's own clock is moved by pass and fastForward,
 * which lets timeouts of minutes run out at once. What is checked is mostly that a failing, late
 * or missing answer leaves the game paused or unchanged as it should be, and that the same action
 * works once the answer is good.
 */
import { expect, test } from '../support/test'

test('nothing is played before the policy is accepted, and a call leaves the game as it was', async ({
  open,
}) => {
  const game = await open({ shell: { consent: 'failing' } })
  await game.tap('.consent [data-do="accept"]')
  await game.until(() => document.querySelector('#toasts')?.textContent?.includes('确认没有保存'))
  // neither Escape nor the phone's own button gets round the question
  await game.page.keyboard.press('Escape')
  // True from handleBack means that the game has dealt with the button itself. The question stays
  // and the game remains paused.
  expect(await game.run(({ G }) => [G.FennoAndroid!.handleBack(), G.FennoAndroid!.paused])).toEqual([
    true,
    true,
  ])
  await game.run(() => {
    window.practice.consent = false
  })
  await game.tap('.consent [data-do="accept"]')
  await game.until(({ G }) => !G.FennoAndroid!.paused)
  await game.play()

  await game.page.keyboard.down('d')
  await game.pass(400)
  // Position and time are read in the same step that sends the game to the background, so no frame
  // can fall between them and the comparison below stays exact.
  const before = await game.run(({ G }) => {
    window.practice.turn(false)
    return [G.player.x, G.S.minutes, G.save.read()?.kind]
  })
  await game.pass(3000)
  const held = await game.run(({ G }) => [G.player.x, G.S.minutes, G.save.read()?.kind])
  // The kind of save from before is left out of the comparison, because going to the background
  // writes a new one.
  expect(held).toEqual([before[0], before[1], 'android-background'])
  await game.run(() => window.practice.turn(true))
  await game.pass(500)
  // The key is still down here. The cat must stand still all the same, since a release during the
  // call would never have reached the game.
  expect(await game.run(({ G }) => [G.player.x, G.input.move.x])).toEqual([before[0], 0])
  await game.page.keyboard.up('d')

  // the phone's button goes back one screen at a time, and then leaves the game to the phone
  await game.run(({ G }) => {
    G.ui.menu('set')
    G.FennoAndroid!.openPrivacy()
  })
  // Gives whether the game used the button, and what is in front afterwards: the policy, a panel's
  // name, or null.
  const back = (): Promise<[boolean, string | null]> =>
    game.run(({ G }) => [
      G.FennoAndroid!.handleBack(),
      document.querySelector('.consent') ? 'policy' : G.ui.panelName,
    ])
  // The policy was opened over the settings, so the first step back uncovers them and the second
  // closes them. With nothing left to close the answer is false, and the phone may act.
  expect(await back()).toEqual([true, 'settings'])
  expect((await back())[0]).toBe(true)
  await game.pass(200)
  expect(await back()).toEqual([false, null])
  // While the screen changes the button is swallowed: true, though there is nothing to close.
  await game.run(({ G }) => G.transition.run(() => {}, { time: 0.1 }))
  expect(await back()).toEqual([true, null])
  await game.until(({ G }) => !G.transition.busy)
  await game.run(({ G }) => G.bigmap.show())
  expect((await back())[0]).toBe(true)
  await game.pass(200)
  expect(await game.run(({ G }) => G.ui.modals)).toEqual([])
})

test('where the shell never tells about the policy, the title waits, says so and then asks', async ({
  open,
}) => {
  const game = await open({ shell: { consent: 'hanging' } })
  // its time stands still while the game loads, so that the title comes first
  const loaded = () => game.run(() => document.getElementById('loading')!.classList.contains('off'))
  await expect.poll(loaded, { timeout: 60_000, interval: 200 }).toBe(true)
  await game.tap('#btn-new')
  // The same button that opens one layer at the end opens none as long as the consent is unknown.
  expect(await game.page.locator('.layer').count()).toBe(0)
  expect(await game.page.textContent('#toasts')).toContain('还在确认隐私政策')
  // After ten seconds without an answer from the shell, the game puts the question itself.
  await game.pass(10_000)
  await game.tap('.consent [data-do="accept"]')
  await game.until(({ G }) => !G.FennoAndroid!.paused)
  await game.tap('#btn-new')
  expect(await game.page.locator('.layer').count()).toBe(1)
})

test('an advert gives what it promises once, and nothing when it was not watched', async ({ open }) => {
  const game = await open({ shell: {} })
  await game.play()
  const size = (): Promise<number> => game.run(({ G }) => G.S.inv.length)
  // Goes the whole way from the bag's offer over the confirmation to the advert, which ends in the
  // given manner. The manner is handed over as an argument because the inner function runs in the
  // page.
  const watch = async (how: 'rewarded' | 'skipped' | 'no fill' | 'hanging'): Promise<void> => {
    await game.run(({ G }, advert) => {
      window.practice.advert = advert
      G.ui.menu('bag')
    }, how)
    await game.tap('[data-advert="bag"]')
    await game.tap('.ink-confirm [data-answer="yes"]')
    await game.pass(300)
  }
  for (const how of ['skipped', 'no fill'] as const) {
    await watch(how)
    expect(await size()).toBe(24)
  }
  // one that never ends holds the game only so long, and gives nothing when it ends after all
  await watch('hanging')
  // Three minutes pass at once. The pause has to be lifted before finish is called, which makes
  // this the late ending that gives nothing.
  await game.page.clock.fastForward(180_000)
  await game.until(({ G }) => !G.FennoAndroid!.paused && !G.ui.modals.includes('ad'))
  await game.run(() => window.practice.finish())
  await game.pass(100)
  expect(await size()).toBe(24)
  // The same kind of advert, but now it finishes while the game still waits. The bag grows from 24
  // to 29 places, and the back button can't cut the wait short.
  await watch('hanging')
  expect(await game.run(({ G }) => [G.FennoAndroid!.paused, G.FennoAndroid!.handleBack()])).toEqual([
    true,
    true,
  ])
  await game.run(() => window.practice.finish())
  await game.until(({ G }) => !G.FennoAndroid!.paused && G.S.inv.length === 29)
  // The offer is gone once it has been redeemed, so the places can't be had twice.
  expect(await game.run(() => document.querySelectorAll('[data-advert="bag"]').length)).toBe(0)

  await game.run(({ G }) => {
    window.practice.advert = 'rewarded'
    G.ui.menu('profile')
  })
  await game.tap('[data-advert="daily"]')
  await game.tap('.ink-confirm [data-answer="yes"]')
  await game.until(() => document.querySelector('.ink-confirm')?.textContent?.includes('收下'))
  await game.page.keyboard.press('Enter')
  expect(await game.run(() => document.querySelector('.ad-daily')!.textContent)).toContain('明日再来')
})

test("a progress travels through the cloud, another account's does not, and the old one can be had back", async ({
  open,
}) => {
  const game = await open({ shell: {} })
  await game.play()
  await game.run(({ G }) => {
    // The amount marks which progress is which: 777 goes into the cloud, and 5 is set later for
    // the one on the device.
    G.S.copper = 777
    G.cloudSaves!.open()
  })
  // A disabled button doesn't match, so a press that follows another directly can't land on one
  // that is still locked.
  const press = (act: string): Promise<void> => game.tap(`.cloud [data-act="${act}"]:not([disabled])`)
  const notice = (text: string): Promise<unknown> =>
    game.until((_, t) => document.querySelector('.cloud-notice')?.textContent?.includes(t), text)
  // neither an empty answer nor one that never comes spoils the panel
  const answer = (cloud?: 'hanging' | 'empty') =>
    game.run((_, how) => void (window.practice.cloud = how ?? undefined), cloud ?? null)
  await answer('empty')
  await press('login')
  await notice('连接失败')
  await answer('hanging')
  await press('login')
  await notice('正在连接')
  // An answer that never comes counts as failed within this minute, and the login can be tried
  // again.
  await game.page.clock.fastForward(60_000)
  await notice('连接失败')
  await answer()
  await press('login')
  await press('upload')
  await notice('上传成功')

  // nobody is asked about a panel that is closed
  await game.run(({ G }) => {
    // Not awaited on purpose: the panel has to close while the upload is still under way.
    void G.cloudSaves!.action('upload')
    G.ui.closePanel()
  })
  await game.until(({ G }) => !G.cloudSaves!.state().busy)
  expect(await game.page.locator('.ink-confirm').count()).toBe(0)
  await game.run(({ G }) => G.cloudSaves!.open())

  await game.run(({ G }) => {
    G.S.copper = 5
    window.practice.archiveOf = 'somebody'
  })
  await press('download')
  await notice('账号发生变化')
  // With the account right again, the uploaded text is taken out as a sound base for the damaged
  // ones.
  const archive = await game.run(() => {
    window.practice.archiveOf = 'me'
    return window.practice.archives[0]!.payload
  })
  // a damaged or hostile text leaves everything as it is
  const refused = await game.run(({ G }, text) => {
    const change = (edit: (save: { S: Record<string, unknown> }) => void): string => {
      const save = JSON.parse(text)
      edit(save)
      return JSON.stringify(save)
    }
    // Three depths of damage: text that isn't JSON, a season beyond the known ones, and an item id
    // that every plain object inherits as a property, so that a careless lookup would find
    // something. The first six characters of each message tell which check refused it.
    const tries = [
      '{',
      change(({ S }) => Object.assign(S, { season: 4 })),
      change(({ S }) => Object.assign(S, { inv: Array(24).fill({ id: 'constructor', n: 1 }) })),
    ]
    return tries.map((bad) => {
      try {
        G.cloudSaves!.restore(bad)
        return 'taken'
      } catch (error) {
        return (error as Error).message.slice(0, 6)
      }
    })
  }, archive)
  expect(refused).toEqual(['存档文件损坏', '存档格式不兼', '存档物品数据'])

  /** Waits for the page that the action loads anew. */
  const anew = async (act: () => Promise<unknown>): Promise<void> => {
    // The wait is set up before the action, since a load that came sooner would be missed. The
    // short pass afterwards lets the game's clock reach the reload.
    const loaded = game.page.waitForEvent('load')
    await act()
    await game.pass(100)
    await loaded
    await game.title()
  }
  await press('download')
  await anew(() => game.tap('.ink-confirm [data-answer="yes"]'))
  await game.goOn()
  expect(await game.run(({ G }) => G.S.copper)).toBe(777)
  await game.run(({ G }) => G.cloudSaves!.open())
  // The download put 777 in place of the 5 on the device. The backup has to bring that 5 back.
  await press('backup')
  await anew(() => game.tap('.ink-confirm [data-answer="yes"]'))
  await game.goOn()
  expect(await game.run(({ G }) => G.S.copper)).toBe(5)
})
