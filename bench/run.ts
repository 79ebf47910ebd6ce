/** Speed and size of the production build, one line each with its budget: `npm run bench`. */
import type { Browser } from 'playwright-core'
import { GamePage, launch, serveGame } from '../tests/support/browser'
import { lateGame } from '../tests/support/late-game'
import { build } from '../tools/setup/build.mjs'
import { root } from '../tools/setup/run.mjs'
import { middle, walk, warmUp, watchFrames } from './frames'
import { holdScene, lightOfMine, SCENES } from './scenes'

let over = 0
function report(what: string, value: number, budget: number, unit: string, digits = 0) {
  const fits = value <= budget
  if (!fits) over++
  const number = (n: number, d = digits) => n.toLocaleString('en', { maximumFractionDigits: d })
  console.log(
    `${fits ? '✓' : '✗'} ${what.padEnd(48)} ${number(value).padStart(9)} ${unit}  (at most ${number(budget)})`,
  )
}

/** The first visit: everything that goes over the wire until the title screen can be used. */
async function firstLoad(browser: Browser, url: string) {
  const megabytes: number[] = []
  const seconds: number[] = []
  for (let visit = 0; visit < 3; visit++) {
    const game = await GamePage.open(browser, 'about:blank')
    const network = await game.context.newCDPSession(game.page)
    let bytes = 0
    network.on('Network.loadingFinished', ({ encodedDataLength }) => (bytes += encodedDataLength))
    await network.send('Network.enable')
    const start = performance.now()
    await game.page.goto(url, { waitUntil: 'commit' })
    await game.title()
    seconds.push((performance.now() - start) / 1000)
    await game.page.waitForLoadState('networkidle')
    megabytes.push(bytes / 1e6)
    await game.close()
  }
  report('first load over the wire', middle(megabytes), 5, 'MB', 2)
  report('first load until the title screen', middle(seconds), 3, 's', 2)
}

/** By then the game has judged the device and stepped down as far as it must. */
const SETTLED = 8000

async function play(browser: Browser, url: string, { name, at, furnish, floor }: (typeof SCENES)[0]) {
  const look = { width: 780, height: 360, ratio: 1, touch: false }
  const game = await GamePage.open(browser, 'about:blank', look)
  await game.context.addInitScript(watchFrames)
  await game.page.goto(url)
  await game.title()
  const S = Object.assign(await game.run(lateGame), at)
  S.settings.fx = 'high'
  S.flags.storyMill = true
  furnish?.(S)
  await game.play(S)
  let dark = 0
  // bad air is no part of the light, so that is measured where the air is good
  for (const to of floor ? [36, floor] : []) {
    await game.run(({ G }, to) => G.mine.go(to), to)
    await game.until(({ G }, to) => G.world.id === 'mine' && G.mine.floor === to && !G.transition.busy, to)
    if (to !== floor) dark = await game.run(lightOfMine)
  }
  await game.run(holdScene, S.minutes)
  // Nor does the painting of the yard's ground in the background belong to a usual frame.
  if (S.map === 'farm') await game.until(({ G }) => !(G.world.img instanceof HTMLImageElement))
  await warmUp(game)

  console.log(`\n${name}`)
  if (floor) report('light and dark of the mine, script of a frame', dark, 0.5, 'ms', 2)
  const normal = await walk(game, S.minutes)
  await game.shoot(`${root}.gallery/bench/${name}.png`)
  report('step and draw, 95 of 100 frames', normal.ms, 4, 'ms', 1)
  const processor = await game.context.newCDPSession(game.page)
  await processor.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  const slowed = await walk(game, S.minutes)
  // A device that slow gets fewer effects, unless its player asks for all of them.
  await game.run(({ G }) => void (G.S.settings.fx = 'auto'))
  await game.page.waitForTimeout(SETTLED)
  const chosen = await walk(game, S.minutes)
  const level = await game.run(({ G }) => G.fx.level())
  await processor.send('Emulation.setCPUThrottlingRate', { rate: 1 })
  report(`slowed 4 times, with the effects it then chooses (${level})`, chosen.ms, 16, 'ms', 1)
  report('step and draw, times the bare cost of its pictures', normal.ratio, 3, '×', 1)
  report('pictures drawn a frame, 95 of 100 frames', normal.pictures, 400, '')
  const whole = [normal, slowed].map((seen) => seen.whole.toFixed(1)).join(', slowed ')
  console.log(`  slowed with all effects ${slowed.ms.toFixed(1)} ms; with the canvas's own work ${whole} ms`)
  for (const message of game.messages) console.error(message)
  return game
}

async function save(game: GamePage) {
  const written = await game.run(({ G }) => {
    const ms: number[] = []
    for (let time = 0; time < 5; time++) {
      const start = performance.now()
      if (!G.save.write('manual')) throw new Error('The game could not be saved')
      ms.push(performance.now() - start)
    }
    return { ms, length: localStorage.getItem(G.save.KEY)!.length }
  })
  console.log()
  report('late save', written.length, 500_000, 'characters')
  report('writing it, the middle of five times', middle(written.ms), 16, 'ms', 1)
}

await build()
const server = await serveGame()
const browser = await launch()
try {
  // `npm run bench -- mine`: only the scenes with this word
  const word = process.argv[2] ?? ''
  if (!word) await firstLoad(browser, server.url)
  for (const scene of SCENES.filter(({ name }) => name.includes(word))) {
    const game = await play(browser, server.url, scene)
    if (scene === SCENES[0]) await save(game)
    await game.close()
  }
} finally {
  await browser.close()
  await server.close()
}
process.exitCode = over ? 1 : 0
