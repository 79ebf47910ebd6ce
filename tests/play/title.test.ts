/*
 * Covers the way from the title into a game, and what becomes of the save when the page is hidden,
 * the storage is barred or the scripts don't arrive. The tests read the stored text directly from
 * localStorage, so they see what really was written and not what the game believes. Two of them
 * replace properties of document or window inside the page to bring about states that are hard to
 * reach otherwise.
 */
import { describe, expect, test } from '../support/test'

/**
 * Gives the same text for the same arguments, so one call fills the slot and a later one proves it
 * unchanged to the letter.
 */
const save = (name: string, season: number) =>
  JSON.stringify({
    kind: 'sleep',
    at: 0,
    S: { v: 1, season, day: 12, copper: 1200, cat: { name, coat: 'cow' } },
  })

describe('title and creation', () => {
  test('a cat is named, dressed and wakes up in the second slot', async ({ open }) => {
    // The name carries a tag on purpose: it must appear as plain text and not turn into an
    // element.
    const game = await open({ storage: { fenno_save_v111: save('<b>阿花', 3) } })
    await game.title()
    expect(await game.page.textContent('#t-term')).toBe('岁暮天寒')
    expect(await game.page.textContent('#btn-continue small')).toBe('<b>阿花')

    await game.tap('#btn-new')
    expect(await game.page.locator('.save b').allTextContents()).toEqual(['<b>阿花', '贰'])
    await game.tap('.save.empty')
    // the phone's keyboard takes half of the window; a page that fills the screen can't be made smaller
    await game.run(() => document.fullscreenElement && document.exitFullscreen())
    await game.page.setViewportSize({ width: 844, height: 180 })
    const { top, bottom } = await game.box('#cat-name')
    // The field for the name has to lie wholly within the 180 pixels that the keyboard leaves.
    expect([top > 0, bottom < 180]).toEqual([true, true])
    // Five characters are typed and four are kept. Each cat takes two UTF-16 units, so the cut
    // must count whole characters: four of them are six units.
    await game.page.fill('#cat-name', '墨墨🐱🐱🐱')
    await game.page.setViewportSize({ width: 844, height: 390 })
    await game.tap('[title="下一款"]')
    expect(await game.page.textContent('.coat')).toBe('墨猫')
    await game.tap('.stamp')
    expect(await game.page.textContent('.ic-card p')).toBe('「墨墨🐱🐱」，墨猫。名字与毛色定下后不能再改。')
    await game.tap('.ic-card .pri')
    await game.until(({ G }) => G.run.underWay && !G.transition.busy)
    expect(await game.run(({ G }) => [G.save.slot, G.S.cat.name, G.cat.coat, G.world.id])).toEqual([
      2,
      '墨墨🐱🐱',
      'black',
      'house',
    ])
    // The new cat went into slot 2, and the first slot must still hold its old text.
    expect(await game.run(() => localStorage.getItem('fenno_save_v111'))).toBe(save('<b>阿花', 3))
  })

  test('hiding the page saves the player’s game, and never the title’s', async ({ open }) => {
    const game = await open()
    await game.title()
    const hide = () =>
      game.run(() => {
        // An own property hides the real one of the document. It has to be configurable, or
        // setting it back to false would throw.
        Object.defineProperty(document, 'hidden', { value: true, configurable: true })
        document.dispatchEvent(new Event('visibilitychange'))
        Object.defineProperty(document, 'hidden', { value: false })
        document.dispatchEvent(new Event('visibilitychange'))
        const text = localStorage.getItem('fenno_save_v111')
        return text && JSON.parse(text).kind
      })
    expect(await hide()).toBe(null)
    await game.run(({ G }) => G.startGame())
    // Directly after startGame the game is not yet under way, so hiding the page must still store
    // nothing.
    expect(await hide()).toBe(null)
    await game.until(({ G }) => G.run.underWay)
    expect(await hide()).toBe('android-background')
  })

  test('a phone held upright is asked to turn, and a browser that keeps nothing says so', async ({
    open,
  }) => {
    const game = await open({ width: 390, height: 760 })
    const sign = game.page.locator('#upright')
    await game.title()
    expect(await sign.isVisible()).toBe(true)
    await game.page.setViewportSize({ width: 844, height: 390 })
    await sign.waitFor({ state: 'hidden' })
    const saved = await game.run(({ G }) => {
      // Throws at the first touch of localStorage, as browsers do where storage is barred.
      // Starting must go on nevertheless, and reading gives null.
      Object.defineProperty(window, 'localStorage', {
        get: () => {
          throw new DOMException('', 'SecurityError')
        },
      })
      G.startGame()
      return G.save.read()
    })
    expect(saved).toBe(null)
    await game.until(() => document.querySelector('#toasts')!.textContent.includes('不让存档'))
  })

  test('a start that stalls tells what to do', async ({ open, expected }) => {
    expected.push(/./)
    const game = await open()
    // No script from the assets arrives after the reload, so the message has to appear without
    // their help.
    await game.page.route('**/assets/*.js', (route) => route.abort())
    await game.page.reload()
    await game.pass(11_000)
    expect(await game.page.textContent('.stall')).toMatch(
      /好像卡住了。请检查网络和存储空间，再试一次。内核 \d+重新加载/,
    )
  })
})
