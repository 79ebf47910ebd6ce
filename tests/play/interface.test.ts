/*
 * Plays the interface from outside by taps, keys, gamepad and raw touches, and compares what is
 * open, what has the focus and whether the clock runs. Most checks pair an action with a small
 * state reader that runs in the page and returns plain values. The tests are independent, since
 * each opens its own game, but within one test the steps build on each other: toasts linger,
 * panels stay open and saves survive a reload. Several waits are part of what is tested, because a
 * key pressed too soon after a talk or a panel must do nothing.
 */
import { plugIn } from '../support/pad'
import { expect, test } from '../support/test'

test('modals hold the clock, and each way of closing gives it back', async ({ open }) => {
  const game = await open()
  await game.play()
  const seen = await game.run(({ G }) => {
    const { ui } = G
    const log: unknown[] = []
    const note = (what: string) => log.push([what, ui.modals.join(), G.time.paused])
    // The last argument runs when the scroll is closed, so the log shows which ways of closing
    // report it. The expected list has no 'menu closed': neither closeAll() nor switching from
    // menu to book calls it.
    const body = (text: string) =>
      G.scrolls.scroll(text, '', text as never, text, null, () => log.push(`${text} closed`))
    body('menu')
    ui.say('sys', '……')
    ui.closeAll()
    note('all')
    body('menu')
    body('book')
    note('switched')
    body('cook')
    note('kitchen')
    // Opening the same name a second time counts as one screen: the log holds a single 'cook
    // closed' for two openings.
    body('cook')
    ui.closePanel()
    note('closed')
    ui.close('never opened')
    ui.choice('?', [['a'], ['b', () => note('picked')]])
    // There are two answers, so 7 is out of range and must leave the choice standing for the valid
    // pick of 1. The entry ['picked', '', 0] shows that the choice is already gone and the clock
    // released when the answer's callback runs.
    ui.pickChoice(7)
    ui.pickChoice(1)
    return log
  })
  expect(seen).toEqual([
    ['all', '', 0],
    ['switched', 'book', 1],
    'book closed',
    ['kitchen', 'cook', 1],
    'cook closed',
    ['closed', '', 0],
    ['picked', '', 0],
  ])
})

test('a talk is typed, waits for the reader, and the keys open one screen at a time', async ({ open }) => {
  const game = await open({ width: 1366, height: 768, ratio: 1, touch: false })
  await game.play()
  await game.until(({ G }) => G.player.state === 'move')
  await game.run(({ G }) => {
    G.ui.dialog(
      [
        ['阿福', '小咪，一二三四五六七八九十。'],
        ['cat', '喵喵喵喵喵喵喵喵喵喵'],
      ],
      () => G.ui.toast('说完了'),
    )
  })
  // These buttons lie behind the talk, and tapping them must not add a second modal to the list.
  for (const button of ['#btn-book', '#btn-set', '#minimap-wrap']) await game.tap(button)
  expect(await game.run(({ G }) => G.ui.modals)).toEqual(['dialog'])
  // The line is typed from its start again, so that the length read next is that of a line still
  // being typed: fewer than 6 of its 14 characters.
  await game.run(({ G }) => G.ui.showLine())
  const text = () => game.run(() => document.getElementById('dlg-text')!.textContent)
  expect((await text())!.length).toBeLessThan(6)
  await game.press('Escape')
  // A press during the typing fills in the whole line. The 小咪 written in the script comes out as
  // 小橘, so the expected text differs from what was passed in.
  await game.press('e')
  expect(await text()).toBe('小橘，一二三四五六七八九十。')
  // Pressed straight after the line was filled in, the key is ignored and the index stays 0; after
  // 450 ms the same key goes on to the second line.
  await game.press('e')
  expect(await game.run(({ G }) => G.ui.dlg?.i)).toBe(0)
  await game.pass(450)
  await game.press('e')
  // The second line has ten characters, so a shorter text means that it has begun and is still
  // being typed.
  expect((await text())!.length).toBeLessThan(10)
  await game.press('Enter')
  await game.pass(450)
  await game.press('Enter')
  await game.until(() => document.getElementById('toasts')!.textContent === '说完了')

  const shown = () => game.run(({ G }) => (G.bigmap.open ? 'map' : G.ui.panelName))
  for (const [key, screen, close] of [
    ['Escape', 'settings', 'Escape'],
    ['b', 'menu', 'Tab'],
    ['l', 'book', 'l'],
    ['m', 'map', 'm'],
  ] as const) {
    // Nothing is open when a round starts, which matters for Escape: here it opens the settings,
    // while with a screen open it closes that screen.
    await game.press(key)
    expect(await shown()).toBe(screen)
    await game.press(close)
    expect([await shown(), await game.run(({ G }) => G.time.paused)]).toEqual([null, 0])
  }

  await game.run(({ G }) => G.ui.choice('?', [['一'], ['二'], ['三', () => G.ui.toast('第三')]]))
  // There is no fifth answer, so the key does nothing; Escape then takes the last answer, the
  // third.
  await game.press('5')
  await game.press('Escape')
  await game.until(() => document.getElementById('toasts')!.textContent!.endsWith('第三'))

  // as a pad does it: an option is marked first, then taken
  await game.run(({ G }) => G.ui.choice('?', [['一'], ['二', () => G.ui.toast('第二')], ['三']]))
  // No answer is marked yet, so this press takes nothing and the choice goes on blocking. The
  // first ArrowDown marks 一 and the second 二, which is what the last press takes.
  await game.press('e')
  expect(await game.run(({ G }) => G.ui.blocking())).toBe(true)
  for (const key of ['ArrowDown', 'ArrowDown', 'e']) await game.press(key)
  await game.until(() => document.getElementById('toasts')!.textContent!.endsWith('第二'))
})

test('the tap that ends a talk presses nothing behind it', async ({ open }) => {
  const game = await open()
  await game.play()
  // The place is measured before the talk opens, so the later tap goes to bare coordinates and
  // lands on whatever is in front there.
  const bag = await game.middle('#btn-menu')
  await game.run(({ G }) => G.ui.say('sys', '好'))
  await game.pass(700)
  await game.tap(bag)
  await game.pass(300)
  // An empty list means two things: the tap ended the talk, and it did not go through to the menu
  // button under it.
  expect(await game.run(({ G }) => G.ui.modals.join())).toBe('')
  await game.tap('#btn-menu')
  expect(await game.run(({ G }) => G.ui.panelName)).toBe('menu')
})

test('a card asks without stopping the clock; only the last one counts', async ({ open }) => {
  const game = await open()
  await game.play()
  await game.run(({ G }) => {
    G.inkConfirm('一', () => G.ui.toast('一'))
    // The second card replaces the first. Its message has markup in it on purpose: the paragraph
    // must show the tags as letters instead of building a bold element.
    G.inkConfirm('<b>二</b>', () => G.ui.toast('二'))
  })
  expect(await game.page.locator('.ink-confirm p').allTextContents()).toEqual(['<b>二</b>'])
  expect(await game.run(({ G }) => G.ui.blocking())).toBe(false)
  // With nothing in front, Escape would open the settings, so a null panel name shows that the
  // card used the key up.
  await game.press('Escape')
  expect(await game.run(({ G }) => [document.querySelector('.ink-confirm'), G.ui.panelName])).toEqual([
    null,
    null,
  ])
  await game.run(({ G }) => G.inkConfirm('三', () => G.ui.toast('三')))
  await game.tap('.ink-confirm .pri')
  expect(await game.page.locator('#toasts').textContent()).toBe('三')

  // closed by a press beside it, the card leaves the keys to the next one
  await game.run(({ G }) => G.inkConfirm('四'))
  // This point lies outside the card, so 四 is dismissed without an answer. If its key handling
  // outlived it, the Enter meant for 五 could be swallowed.
  await game.page.mouse.click(20, 200)
  await game.run(({ G }) => {
    G.inkConfirm('五', () => G.ui.toast('五'))
    document.querySelector<HTMLElement>('.ink-confirm .pri')!.focus()
  })
  await game.press('Enter')
  // 三 is still on show from the answer before, hence both in one text.
  expect(await game.page.locator('#toasts').textContent()).toBe('三五')
})

test('toasts never pile up, and the same one only lasts longer', async ({ open }) => {
  const game = await open()
  await game.play()
  const shown = await game.run(({ G }) => {
    // Four calls leave two toasts: 一 gives way when 三 arrives, and the second 三 joins the one
    // already there instead of pushing 二 out.
    for (const message of ['一', '二', '三', '三']) G.ui.toast(message, 9)
    return [...document.querySelectorAll('.toast')].map((e) => e.textContent)
  })
  expect(shown).toEqual(['二', '三'])
  await game.until(() => !document.querySelector('.toast'), undefined, 6000)
})

test('what floats up at one place on a phone is read line by line', async ({ open }) => {
  const game = await open({ width: 667, height: 375 })
  await game.play()
  const lines = await game.run(({ G }) => {
    for (const text of ['有东西钻出来了！', '体力 −3', '+1 石子'])
      G.ui.floatText(G.player.x, G.player.y - 40, text)
    // Called by hand so that the three texts have their places before they are measured, without
    // waiting for a frame in which they could move or vanish. The boxes are turned into plain
    // objects because a DOMRect does not cross from the page to the test.
    G.ui.updateFloats()
    return [...document.querySelectorAll('.float')].map((e) => e.getBoundingClientRect().toJSON() as DOMRect)
  })
  // Below, slice(1) shifts the index by one, so lines[i] is the text that came just before line.
  // One pixel of overlap is allowed for rounding.
  expect(lines.length).toBe(3)
  // whoever comes later stands on top
  for (const [i, line] of lines.slice(1).entries()) expect(line.bottom).toBeLessThanOrEqual(lines[i]!.top + 1)
})

test('on the smallest phone a message leaves what can be chosen in sight', async ({ open }) => {
  const game = await open({ width: 667, height: 375 })
  await game.play()
  await game.run(({ G }) => {
    // In fixed mode the stick has a lasting place on the screen, so the test can also wait for it
    // to fade out while the choice is open.
    G.stickSettings.mode = 'fixed'
    G.stickSettings.apply()
    G.ui.choice(
      '要做什么？',
      ['一', '二', '三', '四', '五'].map((name) => [name]),
    )
    for (const end of ['先替你收着', '领回']) G.ui.toast(`行囊满了，放不下的东西${end}。`)
  })
  const [messages, first] = [await game.box('#toasts'), await game.box('#choice button')]
  expect(messages.bottom).toBeLessThanOrEqual(first.top)
  await game.until(() => getComputedStyle(document.getElementById('stick-base')!).opacity === '0')
})

test('on the smallest phone neither messages nor what is kept nor the card of the day hide the cat', async ({
  open,
}) => {
  const game = await open({ width: 667, height: 375 })
  await game.play()
  const hidden = await game.run(({ G }) => {
    // Six kinds are kept so that the chip for stored things has something to show; it is one of
    // the three boxes checked against the cat.
    for (const id of ['stone', 'radish', 'timber', 'fish_carp', 'wood', 'fiber']) G.safeStore.keep(id, 30)
    G.safeStore.chip()
    return (
      [
        ['house', 70, 147],
        ['house', 160, 232],
        ['farm', 800, 620],
      ] as const
    ).flatMap(([map, x, y]) => {
      G.world.load(map)
      G.player.place(x, y)
      G.camera.snap()
      const { camera, view } = G
      // World coordinates become screen pixels by taking off the camera's corner and multiplying
      // by the scale, which is why the camera has to snap to the new place first.
      const [left, feet] = [(x - camera.x) * view.scale, (y - camera.y) * view.scale]
      const covers = (id: string): boolean => {
        const box = document.getElementById(id)!.getBoundingClientRect()
        // The cat counts as a column 12 screen pixels to either side and 44 world pixels up from
        // its feet. With left at 100, a box starting at 113 is beside it and one starting at 112
        // is not; at scale 2 the column is 88 pixels high.
        const beside = box.left > left + 12 || box.right < left - 12
        return !beside && box.bottom > feet - 44 * view.scale && box.top < feet
      }
      // The remains of the round before are cleared, so that the toasts are measured on their own
      // before the date card comes up.
      document.getElementById('datecard')!.classList.remove('on')
      for (const toast of document.querySelectorAll('.toast')) toast.remove()
      for (const end of ['先替你收着', '领回'])
        G.ui.toast(`行囊满了，放不下的东西${end}。腾出格子后，点左边的「暂存物品」领回来。`)
      const messages = covers('toasts')
      G.ui.dateCard()
      // Indoors the third value is simply false, so the chip is judged on the farm alone; three
      // places with three values give the nine expected below.
      return [messages, covers('datecard'), map === 'farm' && covers('pend182')]
    })
  })
  expect(hidden).toEqual(Array(9).fill(false))
})

test('a finger drags a list and never presses what lies under it', async ({ open }) => {
  const game = await open({ width: 667, height: 375 })
  await game.play()
  await game.run(({ G }) => {
    const rows = Array.from({ length: 30 }, (_, i) => `<button class="btn">${i}</button>`).join('')
    const panel = G.scrolls.scroll('单子', '', '' as never, 'list')
    panel.querySelector('.pbody')!.innerHTML = rows
    for (const b of document.querySelectorAll<HTMLElement>('#panel .btn'))
      b.onclick = () => G.ui.toast(`按了${b.textContent}`)
  })
  // Touch points are sent through the DevTools protocol because the mouse cannot produce a
  // finger's drag with native scrolling.
  const touch = await game.context.newCDPSession(game.page)
  const drag = async (distance: number) => {
    const at = (y: number) => [{ x: 300, y }]
    await touch.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: at(250) })
    // The way is split into five equal moves: a distance of 120 goes up in steps of 24, from y 250
    // to 130.
    for (let i = 1; i <= 5; i++)
      await touch.send('Input.dispatchTouchEvent', {
        type: 'touchMove',
        touchPoints: at(250 - (distance * i) / 5),
      })
    await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
    await game.pass(150)
  }
  const top = () => game.run(() => document.querySelector('#panel .pbody')!.scrollTop)
  await drag(5)
  // Five pixels are still a press: the list has not moved and one toast has come up. The drag of
  // 120 has to do the reverse, scrolling without adding a toast.
  expect([await top(), await game.page.locator('.toast').count()]).toEqual([0, 1])
  await drag(120)
  expect(await top()).toBeGreaterThanOrEqual(118)
  expect(await game.page.locator('.toast').count()).toBe(1)
})

test('pausing stops the world until a button or Escape lets it go on', async ({ open }) => {
  const game = await open()
  await game.play()
  await game.tap('#btn-pause220')
  const before = await game.run(({ G }) => G.world.time)
  await game.pass(300)
  expect(await game.run(({ G }) => [G.ui.panelName, G.world.time])).toEqual(['pause220', before])
  // Saving leaves the pause panel open, so the resume button can be tapped next.
  await game.tap('[data-do="save"]')
  expect(await game.page.locator('#toasts').textContent()).toBe('已存档')
  await game.tap('[data-do="resume"]')
  // The earlier time is handed over as an argument because the function runs in the page and
  // cannot see the test's variables.
  await game.until(({ G }, time) => G.world.time > time, before)
  await game.tap('#btn-pause220')
  await game.press('Escape')
  expect(await game.run(({ G }) => G.ui.modals.join())).toBe('')
})

test('arrows and Enter walk through the title and an open panel', async ({ open }) => {
  const game = await open({ width: 1366, height: 768, ratio: 1, touch: false })
  await game.title()
  const press = async (...keys: string[]) => {
    for (const key of keys) await game.press(key)
  }
  await press('Enter', 'Enter') // marks 新的开始, then presses it
  await game.until(() => document.activeElement?.classList.contains('save'))
  await press('Enter', 'ArrowUp')
  await game.page.keyboard.type('Momo') // in the place of the name that stands there
  await press('Enter', 'Enter', 'ArrowRight', 'Enter')
  await game.until(({ G }) => G.run.underWay && !G.transition.busy)
  expect(await game.run(({ G }) => G.S.cat.name)).toBe('Momo')
  // who comes back is led into the game that is there
  await game.run(({ G }) => void G.save.write('manual'))
  await game.page.reload()
  await game.title()
  await press('Enter', 'Enter', 'Enter')
  await game.until(({ G }) => G.run.underWay && !G.transition.busy)
  expect(await game.run(({ G }) => G.S.cat.name)).toBe('Momo')
  await game.run(({ G }) => G.store.shop())
  await press('ArrowDown', 'ArrowDown', 'ArrowDown', 'Enter')
  // the shop is drawn anew, and the keys go on from the same goods
  await game.pass(50)
  const marked = () => game.run(() => (document.activeElement as HTMLElement).dataset['good'])
  // Choosing a good rebuilds the list, so the focused element is a new one; comparing it with
  // .good.on shows that the focus was put back on the chosen good.
  expect(await marked()).toBe(
    await game.run(() => document.querySelector<HTMLElement>('.good.on')!.dataset['good']),
  )
  expect(await marked()).not.toBe('seed_radish')
  // whoever sells the last of one thing neither sells the next nor leaves with the same key
  await press('Escape')
  await game.run(({ G }) => {
    G.inv.add('radish', 1)
    G.inv.add('bokchoy', 1)
    G.store.shop('sell')
  })
  // Three Enters are pressed with a single radish to sell. The surplus must neither reach the
  // bokchoy nor close the shop, hence 0, 1 and 'shop'.
  await press('ArrowDown', 'Enter', 'Enter', 'Enter')
  expect(await game.run(({ G }) => [G.inv.count('radish'), G.inv.count('bokchoy'), G.ui.panelName])).toEqual([
    0,
    1,
    'shop',
  ])
  await press('Escape', 'b', 'ArrowDown', 'ArrowDown', 'ArrowDown', 'Enter')
  // the bag's slots are marked and chosen too
  expect(
    await game.run(({ G }) => [G.bagPanels.inv.sel, (document.activeElement as HTMLElement).dataset['slot']]),
  ).toEqual([0, '0'])
  // what is chosen leads on to the red button, and the press that closes a screen is no press for the cat
  await press('ArrowRight', 'e', 'e')
  expect(await game.run(() => document.activeElement!.matches('.btn.pri'))).toBe(true)
})

test('a gamepad alone starts a game and walks through a panel', async ({ open }) => {
  const game = await open({ width: 1366, height: 768, ratio: 1, touch: false })
  await game.title()
  const { press } = await plugIn(game)
  const [A, B, LT, START, DOWN, RIGHT] = [0, 1, 6, 9, 13, 15]
  await press(A, A, A) // the first slot
  await press(DOWN, A, B) // asked whether the cat is right: not yet
  expect(await game.run(() => document.querySelector('.ink-confirm'))).toBeNull()
  // The card was declined, so it is called up again; RIGHT moves to the other answer before the
  // last press takes it.
  await press(A, RIGHT, A)
  await game.until(({ G }) => G.run.underWay && !G.transition.busy)
  await press(START, DOWN)
  expect(await game.run(() => document.activeElement!.matches('#panel .slot'))).toBe(true)
  await press(B)
  expect(await game.run(({ G }) => G.ui.panelName)).toBeNull()
  await game.pass(800)

  // the buttons around the picture, while the cat stands still; afterwards it has the keys back
  const state = () =>
    game.run(({ G }) => [G.player.x, G.ui.panelName, document.activeElement === document.body])
  const [x] = await state()
  // RIGHT moves the mark along the buttons here and not the cat, so x has to stay the same.
  // Opening the calendar also takes the focus off the button, which the third value shows.
  await press(LT, RIGHT, A)
  expect(await state()).toEqual([x, 'calendar', true])
  await press(B)
  // one press too many at the end of a talk calls nobody there
  await game.press('Enter')
  expect(await state()).toEqual([x, null, true])
  // Enter calls the buttons again only after a quiet spell; the one pressed right after closing
  // the calendar did nothing.
  await game.pass(800)
  for (const key of ['Enter', 'ArrowRight', 'e']) await game.press(key)
  expect(await state()).toEqual([x, 'calendar', true])
  await game.press('Escape')
  await game.pass(800)
  await game.press('Enter')
  // A walking key sends the focus back to the page and moves the cat, so x may now be any number.
  await game.press('d', 200)
  expect(await state()).toEqual([expect.any(Number), null, true])
})

test('Enter leads a talk on and uses what stands ahead; the cat keeps its keys', async ({ open }) => {
  const game = await open({ width: 1366, height: 768, ratio: 1, touch: false })
  await game.play()
  await game.until(({ G }) => G.player.state === 'move')
  const state = () =>
    game.run(({ G }) => [!!G.ui.dlg, !!document.getElementById('hud')!.contains(document.activeElement)])
  const free = [false, false]
  const called = [false, true]
  await game.run(({ G }) => {
    G.world.load('farm')
    G.player.place(800, 620, 'down')
    G.ui.say('阿福', '慢走。')
  })
  // Nothing stands ahead at this place, so Enter has only the talk or the buttons around the
  // picture to act on.
  expect(await game.run(({ G }) => G.player.probe())).toBeNull()
  await game.pass(900)
  await game.press('Enter')
  // The waits count from the Enter before. Even 900 ms after the last one the buttons must not be
  // called; after the 2000 ms below they are.
  for (const wait of [100, 600, 900]) {
    await game.pass(wait)
    await game.press('Enter')
    expect(await state()).toEqual(free)
  }
  await game.pass(2000)
  // A key without a use here, a number and a walking key: any of these three gives the keys back
  // to the cat.
  for (const key of ['k', '3', 'd']) {
    await game.press('Enter')
    expect(await state()).toEqual(called)
    await game.press(key)
    expect(await state()).toEqual(free)
    await game.until(({ G }) => G.player.state === 'move')
  }

  const ripe = await game.run(({ G }) => {
    // This is column 15, row 26 in tiles of 32, at x 494 and y 852. Facing right, the cat looks at
    // tile 16, 26, which is tilled and planted next.
    G.player.place(15 * 32 + 14, 26 * 32 + 20, 'right')
    G.farm.till(16, 26)
    G.farm.plant(16, 26, 'seed_radish')
    G.farm.soilAt(16, 26)!.crop!.stage = 3
    return G.player.probe()?.label
  })
  expect(ripe).toBe('收获')
  await game.press('Enter')
  await game.until(({ G }) => G.player.state === 'move' && !G.player.probe())
  // The bed has just been harvested and nothing is ahead, yet an Enter so soon after the last must
  // not call the buttons.
  await game.press('Enter')
  expect(await state()).toEqual(free)

  await game.run(({ G }) => {
    const { x, y } = G.world.ents.find((e) => e.act === 'mailbox')!
    G.player.place(x, y + 14, 'up')
  })
  // also on the way towards it
  await game.press(['ArrowUp', 'Enter'])
  await game.until(({ G }) => G.ui.blocking())
  expect((await state())[1]).toBe(false)
})

test('blocks are dragged to new places, stay on the screen and are remembered', async ({ open }) => {
  const game = await open({ width: 1366, height: 768, ratio: 1, touch: false })
  await game.play()
  await game.run(({ G }) => {
    G.ui.setPane191 = 1
    G.ui.menu('set')
    G.layout.edit()
  })
  await game.pass(100)
  const grip = await game.box('[data-block="date"]')
  await game.page.mouse.move(grip.x + 100, grip.y + 30)
  await game.page.mouse.down()
  // From the point of pressing this is 200 to the right and 230 up, which would carry the block
  // past the top edge.
  await game.page.mouse.move(grip.x + 300, grip.y - 200, { steps: 4 })
  await game.page.mouse.up()
  await game.press('Enter')
  const box = await game.box('#hud-tl')
  // 200 of these pixels are the drag, the number that is stored as well; the other 3 lie between
  // the edge of the grip and that of the block.
  expect(Math.round(box.left - grip.x)).toBe(203)
  expect([box.top >= 0, box.top <= 1]).toEqual([true, true])
  expect(await game.run(({ G }) => [G.ui.panelName, G.ui.setPane191, G.ui.modals.join()])).toEqual([
    'settings',
    1,
    'settings',
  ])
  await game.page.reload()
  await game.play()
  // Only the horizontal part is known beforehand, because the vertical one was held back at the
  // edge of the screen.
  expect(await game.run(({ G }) => G.layout.cfg.pos.date)).toEqual([200, expect.any(Number)])
})

test('what was placed by hand leaves the gear free, outlives a turned phone, and changes hands', async ({
  open,
}) => {
  const act = [-100, -225]
  const game = await open({
    width: 667,
    height: 375,
    storage: {
      fenno_ui_v1: JSON.stringify({ pos: { act } }),
      fw182_ctrl: JSON.stringify({ mode: 'fixed', x: 0.2, y: 0.6 }),
    },
  })
  await game.play()
  const shown = () => game.box('#btn-act')
  const before = await shown()
  // A real tap at the gear's place: with the action button lying over it, the settings would not
  // open.
  await game.tap('#btn-set')
  expect(await game.run(({ G }) => G.ui.panelName)).toBe('settings')
  // upright, and with a keyboard that takes half of the window
  for (const [width, height] of [
    [375, 667],
    [667, 180],
    [667, 375],
  ] as const) {
    // The last size is the first one again, so the button's box can be compared with the one
    // measured before the turns.
    await game.page.setViewportSize({ width, height })
    await game.pass(200)
  }
  // An unrelated setting is changed to give the layout a reason to be stored again; a place
  // squeezed to fit a smaller window would then replace the one chosen by hand.
  await game.run(({ G }) => G.layout.set('showFps', false))
  await game.pass(200)
  const stored = () => game.run(() => JSON.parse(localStorage.getItem('fenno_ui_v1')!).pos.act)
  expect([await stored(), await shown()]).toEqual([act, before])

  await game.run(({ G }) => G.layout.set('lefty', true))
  await game.pass(200)
  // For the left hand the horizontal parts are mirrored and the heights kept: -100 becomes 100,
  // and the stick goes from 0.2 to 1 - 0.2 = 0.8.
  expect([await stored(), await game.run(({ G }) => G.stickSettings.x)]).toEqual([[100, -225], 0.8])
})
