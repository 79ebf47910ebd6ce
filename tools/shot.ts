/**
 * A look at the running game. Steps run in the order given:
 *   npx tsx tools/shot.ts --size 844x390 --touch --ratio 2 --wait 500 --out title.png --key e --out next.png
 * Without --url it shows the production build, made anew when something changed.
 */
import { GamePage, launch, serveGame } from '../tests/support/browser'
import { build } from './setup/build.mjs'

const help = `Settings: --url URL  --size WxH  --ratio N  --touch
Steps, in order: --play (start a game)  --eval JS  --until JS  --key NAME[+NAME][:MS]  --tap X,Y|SELECTOR  --wait MS  --out FILE.png`

/**
 * Settings hold for the whole run wherever they stand, and a repeated one replaces the earlier.
 * Steps may repeat and keep their order.
 */
const settings: Record<string, string> = {}
const steps: [string, string][] = []
const words = process.argv.slice(2)
// Each round takes a name, and its value if it needs one. A name left without a value falls
// through to the last branch, which prints the help and exits with 1 before anything is built or
// launched.
while (words.length) {
  const name = words.shift()!.replace(/^--/, '')
  if (name === 'touch') settings[name] = 'yes'
  else if (name === 'play') steps.push([name, ''])
  else if (['url', 'size', 'ratio'].includes(name) && words.length) settings[name] = words.shift()!
  else if (['eval', 'until', 'key', 'tap', 'wait', 'out'].includes(name) && words.length) {
    steps.push([name, words.shift()!])
  } else {
    console.error(name === 'help' ? help : `Unknown or incomplete: --${name}\n${help}`)
    process.exit(name === 'help' ? 0 : 1)
  }
}

const [width, height] = (settings.size ?? '844x390').split('x').map(Number)
if (!settings.url) await build()
const server = settings.url ? undefined : await serveGame()
const browser = await launch()
let failed = false
try {
  const look = { width, height, ratio: Number(settings.ratio ?? 2), touch: 'touch' in settings }
  const game = await GamePage.open(browser, settings.url ?? server!.url, look)
  const run: Record<string, (value: string) => Promise<unknown>> = {
    play: () => game.play(),
    eval: async (code) => {
      const answer = await game.page.evaluate(code)
      if (answer !== undefined) console.log(JSON.stringify(answer))
    },
    until: (code) => game.page.waitForFunction(code, undefined, { timeout: 30_000 }),
    // `a+b:200` presses a and b together with 200 ms; without a colon, ms stays undefined and
    // press uses its own default.
    key: (value) => {
      const [keys = '', ms] = value.split(':')
      return game.press(keys.split('+'), ms ? Number(ms) : undefined)
    },
    tap: (value) => {
      // `120,80` is a point; anything else, even `120, 80` with a space, is passed on as a
      // selector.
      const point = value.match(/^(\d+),(\d+)$/)
      return game.tap(point ? { x: Number(point[1]), y: Number(point[2]) } : value)
    },
    wait: (ms) => game.page.waitForTimeout(Number(ms)),
    out: (file) => game.shoot(file),
  }
  try {
    // One step at a time, each awaited, since a later one builds on what the earlier left on the
    // page. The first that fails skips the rest.
    for (const [name, value] of steps) await run[name]!(value)
  } finally {
    // Printed after a failed step too, ahead of its error, as the page's messages may tell the
    // cause.
    for (const message of game.messages) console.error(message)
  }
} catch (error) {
  console.error(error instanceof Error ? error.message : error)
  failed = true
}
// process.exit waits for nothing, so browser and server are closed first; a failure is only
// remembered until here.
await browser.close()
await server?.close()
process.exit(failed ? 1 : 0)
