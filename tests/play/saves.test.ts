/*
 * Checks that progress survives whatever ends or disturbs a game: a reload at an awkward moment,
 * two cats in different places, a second window, and saves from earlier versions. The tests mark a
 * game with a known amount of copper, cause the disturbance, open the game again and compare. Much
 * of it works on the browser's local storage, which outlives a reload and is shared by the windows
 * of one context.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { root } from '../../tools/setup/run.mjs'
import type { Inside } from '../support/browser'
import { owned } from '../support/owned'
import { expect, test } from '../support/test'

test('closing the page loses nothing, and the village is there when the screen clears', async ({ open }) => {
  const game = await open()
  await game.play()
  await game.run(({ G }) => G.warp({ map: 'yunxi', x: 144, y: 976, dir: 'right' }))
  await game.until(({ G }) => G.world.id === 'yunxi' && !G.transition.busy)
  // The copper and the place are changed without a call to save. They can be there after the
  // reload only if leaving the page writes them.
  await game.run(({ G }) => {
    G.S.copper = 1234
    G.player.place(640, 992, 'right')
  })
  await game.page.reload()
  await game.title()
  await game.run(({ G }) => G.startGame(G.save.read()))
  // Waits for the game but not for the end of the transition. The picture of the ground has to be
  // there while the screen is still dark.
  await game.until(({ G }) => G.run.underWay)
  const seen = await game.run(({ G, MAPS }) => ({
    ground: G.world.img === G.assets.img[MAPS.yunxi!.ground] && Boolean(G.world.img),
    at: [G.world.id, G.player.x, G.player.y, G.S.copper],
    dark: G.transition.busy,
  }))
  expect(seen).toEqual({ ground: true, at: ['yunxi', 640, 992, 1234], dark: true })
})

test('while a game is opened in the dark no button answers and nothing is written', async ({ open }) => {
  const kept = readFileSync(`${root}tests/saves/2026-12-25-early.json`, 'utf8')
  const game = await open({ ratio: 1, storage: { fenno_save_v111: kept } })
  await game.title()
  await game.run(({ G }) => {
    // The pictures are never ready until the test calls come, which keeps the game in the dark for
    // as long as the buttons are tried.
    G.mapPictures.ready = () => new Promise((come) => void Object.assign(window, { come }))
  })
  await game.tap('#btn-continue')
  await game.tap('.save[data-slot="1"]')
  await game.pass(2000)
  const buttons = await game.run(() =>
    [...document.querySelectorAll('#hud button, #hud-tl, #minimap')]
      .map((button) => button.getBoundingClientRect().toJSON() as DOMRect)
      .filter(({ width }) => width),
  )
  // Guards the loop below, which would pass without doing anything if no buttons were found.
  // Hidden ones have no width and are left out.
  expect(buttons.length).toBeGreaterThan(5)
  for (const { x, y, width, height } of buttons) await game.tap({ x: x + width / 2, y: y + height / 2 })
  await game.pass(100)
  expect(await game.run(({ G }) => G.ui.modals)).toEqual([])
  const written = await game.run(({ G }) => [
    G.save.write('manual'),
    localStorage.getItem('fenno_save_v111'),
    localStorage.getItem('fenno_save_v111__bak'),
  ])
  // The refused write leaves the stored text as it was, to the letter, and no backup has been made
  // either.
  expect(written).toEqual([false, kept, null])
  await game.run(() => (window as never as { come: () => void }).come())
  await game.until(({ G }) => G.run.underWay && !G.transition.busy)
  expect(await game.run(({ G }) => G.save.write('manual'))).toBe(true)
})

test('whoever leaves during the night, on a way or in a talk finds a whole day, paid once', async ({
  open,
}) => {
  const game = await open({ still: 2, ratio: 1 })
  await game.play()
  // Each moment is left after the given milliseconds. The last number tells whether the night
  // counts by then: 100 or 790 ms into falling asleep it doesn't, at the summary it does.
  const moments: [name: string, begin: (game: Inside) => void, times: readonly number[], nights?: 1][] = [
    ['falling asleep', ({ G }) => G.day.sleep(), [100, 790]],
    ['the summary', ({ G }) => G.day.sleep(), [1500], 1],
    ['waking up', ({ G }) => G.day.sleep(), [2000], 1],
    ['a way', ({ G }) => G.warp({ map: 'yunxi', x: 144, y: 976, dir: 'right' }), [200, 470, 900]],
    ['a talk', ({ G }) => G.ui.say('sys', '……'), [50]],
    ['a leap', ({ G }) => G.player.pounce(), [100]],
  ]
  for (const [name, begin, times, nights = 0] of moments)
    for (const ms of times) {
      const before = await game.run(({ G }) => {
        Object.assign(G.S, { copper: 500, shipped: [{ id: 'radish', n: 2, p: 10 }] })
        return G.S.day
      })
      await game.run(begin)
      await game.pass(ms)
      // Waking up needs the summary to be dismissed first. The reload then falls 300 ms after
      // that.
      if (name === 'waking up') {
        await game.tap('#sum-ok')
        await game.pass(300)
      }
      await game.page.reload()
      await game.goOn()
      const after = await game.run(({ G }) => ({
        day: G.S.day,
        copper: G.S.copper,
        shipped: G.S.shipped.length,
        held: G.time.paused - G.ui.modals.length,
      }))
      // Two radishes at 10 make 20. So it is either the next day with 520 and nothing left to
      // ship, or the same day with 500 and the goods still waiting, never a mixture.
      const whole = { day: before + nights, copper: nights ? 520 : 500, shipped: nights ? 0 : 1, held: 0 }
      expect(after, `${name}, ${ms} ms`).toEqual(whole)
      await game.run(({ G }) => G.ui.closeAll())
    }
})

test('two cats live side by side; a place is only taken over after a question', async ({ open }) => {
  const game = await open({ still: 3, ratio: 1 })
  const begin = async (slot: number, name: string) => {
    await game.title()
    await game.tap('#btn-new')
    await game.tap(`.save[data-slot="${slot}"]`)
    // The extra card appears where the place is taken, and its main button agrees to replace the
    // cat there. On a free place there is nothing to answer.
    if (await game.page.locator('.ic-card .pri').count()) await game.tap('.ic-card .pri')
    await game.page.fill('#cat-name', name)
    await game.tap('.stamp')
    await game.tap('.ic-card .pri')
    await game.until(({ G }) => G.run.underWay && !G.transition.busy)
  }
  const cat = async (slot: number) => {
    await game.page.reload()
    await game.goOn(slot)
    return game.run(({ G }) => `${G.S.cat.name} ${G.S.copper}`)
  }
  await begin(1, '阿花')
  await game.run(({ G }) => void (G.S.copper = 11))
  await game.page.reload()
  await begin(2, '小黑')
  await game.run(({ G }) => void (G.S.copper = 22))
  // The first cat is opened again after the second, since opening or leaving one must not write
  // into the other's place.
  expect([await cat(1), await cat(2), await cat(1)]).toEqual(['阿花 11', '小黑 22', '阿花 11'])

  await game.page.reload()
  await game.title()
  await game.tap('#btn-new')
  await game.tap('.save[data-slot="1"]')
  // The other button declines, and the first cat is still there.
  await game.tap('.ic-card .btn:not(.pri)')
  expect(await cat(1)).toBe('阿花 11')
  await game.page.reload()

  // another window begins a game where the cat is still being made
  await game.title()
  // Takes the save away, so that the place looks free, and keeps the text for begin to put back
  // while the cat is being made. The game then has to look again before it writes.
  await game.run(() => {
    const text = localStorage.getItem('fenno_save_v111')!
    localStorage.removeItem('fenno_save_v111')
    Object.assign(window, { begin: () => localStorage.setItem('fenno_save_v111', text) })
  })
  await game.tap('#btn-new')
  await game.tap('.save[data-slot="1"]')
  await game.run(() => (window as never as { begin: () => void }).begin())
  await game.tap('.stamp')
  await game.tap('.ic-card .pri')
  expect(await game.page.textContent('.ic-card')).toContain('已有存档')
  await game.tap('.ic-card .btn:not(.pri)')
  await game.page.reload()
  expect(await cat(1)).toBe('阿花 11')

  await game.page.reload()
  await begin(1, '三花')
  expect(await cat(2)).toBe('小黑 22')
  // The name is enough here, since the new cat's copper was not set by the test.
  expect(await cat(1)).toMatch(/^三花/)
})

test('a game that was played on in another window asks at once which one goes on', async ({ open }) => {
  const game = await open({ ratio: 1 })
  await game.play()
  await game.run(({ G }) => G.save.write('manual'))
  const other = await game.context.newPage()
  // A page of the same origin shares the storage but doesn't start the game, so the altered save
  // is the only thing that this window writes.
  await other.goto(`${game.page.url()}privacy.html`)
  await other.evaluate((key) => {
    const save = JSON.parse(localStorage.getItem(key)!)
    save.S.copper = 5000
    localStorage.setItem(key, JSON.stringify(save))
  }, 'fenno_save_v111')
  await other.close()
  await game.until(({ G }) => G.ui.modals.includes('choice'))
  // only an answer decides, not the way out of a question
  await game.press('Escape')
  await game.pass(200)
  // The question is still open, and the stored 5000 shows that the older game has not written over
  // the newer one meanwhile.
  const stored = await game.run(({ G }) => [G.ui.modals, G.save.read()?.S.copper])
  expect(stored).toEqual([['choice'], 5000])
  // The first answer loads the page anew. The wait starts together with the tap, so the load can't
  // slip past.
  await Promise.all([game.page.waitForEvent('load'), game.tap('#choice button')])
  await game.goOn()
  expect(await game.run(({ G }) => G.S.copper)).toBe(5000)
})

test('games kept from earlier versions go on by the title’s own buttons', async ({ open }) => {
  const folder = `${root}tests/saves/`
  for (const name of readdirSync(folder).filter((file) => file.endsWith('.json'))) {
    const text = readFileSync(folder + name, 'utf8')
    const game = await open({ ratio: 1, storage: { fenno_save_v111: text } })
    await game.goOn()
    const { year, season, day, copper } = JSON.parse(text).S
    expect(await game.run(({ G }) => G.S), name).toMatchObject({ year, season, day, copper })
    // The same count runs in the page on the live game and here on the old text, which is wrapped
    // to look like the game.
    const now = await game.run(owned)
    // Having more than before is allowed. An id that is gone counts as 0 and so shows up as lost.
    const lost = Object.entries(owned({ G: JSON.parse(text) })).filter(([id, n]) => (now[id] ?? 0) < n)
    expect(lost, name).toEqual([])
    await game.run(({ G }) => G.warp({ map: 'farm', x: 512, y: 346, dir: 'down' }))
    await game.until(({ G }) => G.world.id === 'farm' && !G.transition.busy)
    await game.pass(500)
  }
})
