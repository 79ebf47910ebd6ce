/*
 * Brings up the game's screens one by one and runs a check inside the page that returns what is
 * wrong with the layout. Whatever it returns is kept in a record under the situation it came from,
 * and the record is compared with an empty one at the end, so a failing run names all bad
 * combinations at once.
 */
import { faultsOnScreen, SCREENS } from '../support/screens'
import { expect, test } from '../support/test'

const SIZES = [
  { width: 667, height: 375 },
  { width: 844, height: 390 },
  { width: 1366, height: 768, ratio: 1, touch: false },
  { width: 1920, height: 1080, ratio: 1, touch: false },
]

for (const look of SIZES) {
  test(`every screen is whole at ${look.width} × ${look.height}`, async ({ open }) => {
    const game = await open(look)
    await game.play()
    const faults: Record<string, string[]> = {}
    for (const lefty of [false, true]) {
      await game.run(({ G }, on) => G.layout.set('lefty', on), lefty)
      for (const [name, show] of Object.entries(SCREENS)) {
        // the left-handed layout changes only what lies beside the thumbs
        if (lefty && !/head-up|editor/.test(name)) continue
        await game.run(show)
        await game.pass(250)
        // finish() throws for an animation without an end, so endless ones are passed over. The
        // others jump to their end, and the check measures a layout at rest.
        await game.run(() => {
          for (const moving of document.getAnimations())
            if (moving.effect!.getComputedTiming().endTime !== Infinity) moving.finish()
        })
        const found = await game.page.evaluate(faultsOnScreen)
        if (found.length) faults[lefty ? `${name}, left-handed` : name] = found
        // The screens share one page, so what this one opened has to be closed before the next is
        // shown.
        await game.run(({ G }) => {
          if (G.layout.editing) G.layout.done()
          if (G.bigmap.open) G.bigmap.hide()
          document.querySelector<HTMLElement>('.ink-confirm button')?.click()
          G.ui.closeAll()
        })
      }
    }
    expect(faults).toEqual({})
  })
}

test('whatever sizes a player chooses, for either hand, no button lies on another', async ({ open }) => {
  const game = await open()
  await game.play()
  await game.run(SCREENS['a full head-up display']!)
  await game.run(SCREENS['a head-up display beside a vehicle']!)
  await game.run(({ G }) => G.safeStore.keep('stone', 30))
  const faults: Record<string, string[]> = {}
  // Five windows, two scales, two button sizes and two hands make 40 layouts of the same running
  // game.
  for (const [width, height] of [
    [568, 320],
    [667, 375],
    [740, 360],
    [844, 390],
    [1366, 768],
  ] as const) {
    await game.page.setViewportSize({ width, height })
    for (const scale of [0.7, 1.4])
      for (const btn of [0.7, 1.5])
        for (const lefty of [false, true]) {
          const chosen = { scale, btn, lefty }
          await game.run(({ G }, values) => {
            Object.assign(G.layout.cfg, values)
            G.layout.apply()
          }, chosen)
          await game.pass(200)
          const found = await game.page.evaluate(faultsOnScreen)
          // Other kinds of fault are dropped here; what counts is overlapping and leaving the
          // screen.
          const wrong = found.filter((fault) => /^(overlap|off the screen)/.test(fault))
          if (wrong.length) faults[`${width} × ${height} ${JSON.stringify(chosen)}`] = wrong
        }
  }
  expect(faults).toEqual({})
})
