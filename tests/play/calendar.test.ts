/*
 * Checks how the game shows its dates: the calendar opened from the clock, and the morning after a
 * cold night. The first test turns pages by tap and key and watches the pause with them. The
 * second sets up a winter evening, sleeps, and follows the forecast from the day's summary to the
 * date card and the weather display.
 */
import { expect, test } from '../support/test'

test('the date leads to the calendar, which turns its pages and keeps the clock still', async ({ open }) => {
  const game = await open()
  await game.play()
  await game.tap('#hud-time')
  const shown = () => game.page.locator('.cal-day h3').textContent()
  expect(await shown()).toBe('春 · 初一')
  await game.tap('[data-season="2"]')
  expect(await shown()).toBe('秋 · 初一')
  await game.tap('.cal-terms [data-day="15"]')
  expect(await game.page.locator('.cal-day').textContent()).toContain('周一 · 秋分（交节）')
  expect(await game.run(({ G }) => [G.ui.modals.join(), G.time.paused])).toEqual(['calendar', 1])
  await game.tap('#c4-today')
  expect(await shown()).toBe('春 · 初一')
  await game.press('c')
  // The same key closes and opens the calendar. The pause value falls from 1 to 0 with it, so the
  // clock isn't left standing.
  expect(await game.run(({ G }) => [G.ui.panelName, G.time.paused])).toEqual([null, 0])
  await game.press('c')
  expect(await shown()).toBe('春 · 初一')
})

test('a cold night is told in the morning: less energy, the day’s warning, the weather that was foretold', async ({
  open,
}) => {
  const game = await open()
  await game.play()
  const tomorrow = await game.run(({ G, DATA }) => {
    // Day 7 of season 3 must turn into 冬 · 初八, with the snow set here as tomorrow's weather.
    Object.assign(G.S, { season: 3, day: 7, weather: 'cloud', tomorrow: 'snow' })
    Object.assign(G.deed, { catalog: () => {} })
    G.ui.hud()
    G.day.sleep()
    return DATA.weather.names.snow
  })
  await game.until(() => document.querySelector('#panel.over #sum-ok'))
  expect(await game.page.locator('.day-end').textContent()).toContain(`已存档 · 明天天气：${tomorrow}`)
  await game.tap('#sum-ok')
  // The s flag lets the dots match across line breaks in the card's text.
  await game.until(() =>
    /第 1 年 · 雪.*冬 · 初八.*夜里冷/s.test(document.querySelector('#datecard.on')?.textContent ?? ''),
  )
  expect(await game.page.locator('#hud-wx').textContent()).toContain('雪')
  // With one digit of precision, anything within 0.05 of three quarters passes.
  expect(await game.run(({ G }) => G.S.energy / G.S.maxEnergy)).toBeCloseTo(0.75, 1)
  await game.until(() => document.getElementById('toasts')!.textContent!.includes('寒夜没能取暖'))
})
