/*
 * Opens the game at three window sizes, shows each screen whose name contains one of the wanted
 * words, and prints the faults found there. The words come as one argument, parted by `|`.
 */
import { GamePage, launch, serveGame } from '../tests/support/browser'
import { faultsOnScreen, SCREENS } from '../tests/support/screens'
const want = process.argv[2]!.split('|')
const server = await serveGame()
const browser = await launch()
for (const [width, height, touch] of [
  [667, 375, true],
  [844, 390, true],
  [1366, 768, false],
] as const) {
  const game = await GamePage.open(browser, server.url, {
    width,
    height,
    touch,
    ratio: touch ? 2 : 1,
  } as never)
  await game.play()
  for (const [name, show] of Object.entries(SCREENS)) {
    if (!want.some((w) => name.includes(w))) continue
    await game.run(show)
    await game.pass(600)
    console.log(width, name, JSON.stringify(await game.page.evaluate(faultsOnScreen)))
    // The 844 size is only checked for faults; the other two also leave a picture.
    if (width !== 844) await game.shoot(`/tmp/talkpic/scr-${width}-${name.replace(/ /g, '_')}.png`)
    await game.run(({ G }) => G.ui.closeAll())
  }
  console.log(game.messages.join('\n'))
  await game.close()
}
await browser.close()
process.exit()
