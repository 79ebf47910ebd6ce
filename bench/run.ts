/** Speed and size of the production build, one line each with its budget: `npm run bench`. */
import type { Browser } from 'playwright-core'
import { GamePage, launch, serveGame } from '../tests/support/browser'
import { lateGame } from '../tests/support/late-game'
import { build } from '../tools/setup/build.mjs'

let over = 0
function report(what: string, value: number, budget: number, unit: string, digits = 0) {
  const fits = value <= budget
  if (!fits) over++
  const number = (n: number, d = digits) => n.toLocaleString('en', { maximumFractionDigits: d })
  console.log(
    `${fits ? '✓' : '✗'} ${what.padEnd(48)} ${number(value).padStart(9)} ${unit}  (at most ${number(budget)})`,
  )
}

/** The middle one of three, so that something else on this computer does not decide. */
const middle = (values: readonly number[]) => [...values].sort((a, b) => a - b)[1]!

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

/**
 * Measures every frame callback from here on, and counts its pictures. Every tenth time the same pictures are first
 * drawn alone, in one loop: what this computer needs for them at least.
 */
function watchFrames() {
  const frames: { ms: number; pictures: number; bare?: number }[] = []
  const EVERY = 10
  let asked = 0
  let pictures = 0
  let drawn: { ctx: CanvasRenderingContext2D; at: number[]; args: unknown[] }[] | null = null
  const paint = CanvasRenderingContext2D.prototype.drawImage as (...args: unknown[]) => void
  CanvasRenderingContext2D.prototype.drawImage = function (
    this: CanvasRenderingContext2D,
    ...args: unknown[]
  ) {
    pictures++
    if (drawn && this.canvas.id === 'game') {
      const { a, b, c, d, e, f } = this.getTransform()
      drawn.push({ ctx: this, at: [a, b, c, d, e, f], args })
    }
    paint.apply(this, args)
  } as never
  const ask = window.requestAnimationFrame.bind(window)
  window.requestAnimationFrame = (callback) =>
    ask((now) => {
      const before = drawn
      drawn = asked++ % EVERY ? null : []
      let bare: number | undefined
      const ctx = before?.[0]?.ctx
      if (before && ctx) {
        const begin = performance.now()
        ctx.save()
        for (const { at, args } of before) {
          ctx.setTransform(...(at as [number, number, number, number, number, number]))
          paint.apply(ctx, args)
        }
        ctx.restore()
        bare = performance.now() - begin
      }
      pictures = 0
      const start = performance.now()
      callback(now)
      // Noting the pictures down takes time of its own: such a frame doesn't count.
      if (!drawn) frames.push({ ms: performance.now() - start, pictures, bare })
    })
  Object.assign(window, { frames })
}

/** Walks round the yard, so that the view moves and little can be kept from the frame before. */
async function frames(game: GamePage) {
  const slow: number[] = []
  const many: number[] = []
  const ratio: number[] = []
  for (let round = 0; round < 3; round++) {
    await game.page.evaluate('frames.length = 0')
    for (const key of ['d', 's', 'a', 'w']) await game.press(key, 700)
    const seen = (await game.page.evaluate('frames')) as {
      ms: number
      pictures: number
      bare?: number
    }[]
    if (seen.length < 30) throw new Error(`Only ${seen.length} frames were drawn`)
    // Grounds that are painted once, on a way never walked before, are no part of the usual frame.
    const at = (share: number, values: number[]) =>
      values.sort((a, b) => a - b)[Math.floor(values.length * share)]!
    const ms = seen.map((frame) => frame.ms)
    const bare = seen.flatMap((frame) => frame.bare ?? [])
    slow.push(at(0.95, ms))
    many.push(
      at(
        0.95,
        seen.map(({ pictures }) => pictures),
      ),
    )
    ratio.push(at(0.5, ms) / at(0.5, bare))
  }
  return { ms: middle(slow), pictures: middle(many), ratio: middle(ratio) }
}

async function play(browser: Browser, url: string) {
  const game = await GamePage.open(browser, 'about:blank', {
    width: 780,
    height: 360,
    ratio: 1,
    touch: false,
  })
  await game.context.addInitScript(watchFrames)
  await game.page.goto(url)
  await game.title()
  await game.play(await game.run(lateGame))
  // The morning's note would open on the way and stop the walk.
  await game.run(({ G }) => void (G.v191.cook.st().remind = G.v110.dayKey()))
  // Nor does the painting of the yard's ground in the background belong to a usual frame.
  await game.until(({ G }) => !(G.world.img instanceof HTMLImageElement))
  await game.page.waitForTimeout(1000)

  const normal = await frames(game)
  report('busiest yard, step and draw, 95 of 100 frames', normal.ms, 4, 'ms', 1)
  const processor = await game.context.newCDPSession(game.page)
  await processor.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  report('the same with the processor slowed 4 times', (await frames(game)).ms, 16, 'ms', 1)
  await processor.send('Emulation.setCPUThrottlingRate', { rate: 1 })
  report('step and draw, times the bare cost of its pictures', normal.ratio, 3, '×', 1)
  report('pictures drawn a frame, 95 of 100 frames', normal.pictures, 400, '')

  const save = await game.run(({ G }) => {
    const start = performance.now()
    if (!G.save.write('manual')) throw new Error('The game could not be saved')
    return { ms: performance.now() - start, length: localStorage.getItem(G.save.KEY)!.length }
  })
  report('late save', save.length, 500_000, 'characters')
  report('writing it', save.ms, 16, 'ms', 1)
  for (const message of game.messages) console.error(message)
  await game.close()
}

await build()
const server = await serveGame()
const browser = await launch()
try {
  await firstLoad(browser, server.url)
  await play(browser, server.url)
} finally {
  await browser.close()
  await server.close()
}
process.exitCode = over ? 1 : 0
