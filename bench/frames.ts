import type { GamePage } from '../tests/support/browser'
import { holdScene } from './scenes'

/**
 * Runs in the page: counts the pictures of every frame from here on and leaves a mark in it. Every tenth time the same
 * pictures are drawn again alone, in one loop, before the next frame: what this computer needs for them at least.
 */
export function watchFrames() {
  const EVERY = 10
  let frames = 0
  let pictures = 0
  let noted:
    | { ctx: CanvasRenderingContext2D; at: DOMMatrix; mix?: GlobalCompositeOperation; args: unknown[] }[]
    | null = null
  const waiting: FrameRequestCallback[] = []
  const paint = CanvasRenderingContext2D.prototype.drawImage as (...args: unknown[]) => void
  /** Some pictures are first put together on a surface of their own, like the light: the loop has doubles of those. */
  const doubles = new WeakMap<object, CanvasRenderingContext2D>()
  const doubleOf = (canvas: HTMLCanvasElement): CanvasRenderingContext2D => {
    const { width, height } = canvas
    const double = doubles.get(canvas) ?? document.createElement('canvas').getContext('2d')!
    const { canvas: own } = double
    if (own.width !== width || own.height !== height) Object.assign(own, { width, height })
    doubles.set(canvas, double)
    return double
  }
  const note = (ctx: CanvasRenderingContext2D, [picture, ...where]: unknown[]) => {
    const args = [doubles.get(picture as object)?.canvas ?? picture, ...where]
    const at = ctx.getTransform()
    if (ctx.canvas.id === 'game') noted!.push({ ctx, at, args })
    else noted!.push({ ctx: doubleOf(ctx.canvas), at, mix: ctx.globalCompositeOperation, args })
  }
  CanvasRenderingContext2D.prototype.drawImage = function (
    this: CanvasRenderingContext2D,
    ...args: unknown[]
  ) {
    pictures++
    if (noted) note(this, args)
    paint.apply(this, args)
  } as never

  const ask = window.requestAnimationFrame.bind(window)
  const bare = (list: NonNullable<typeof noted>) => () => {
    const screen = list.find(({ mix }) => !mix)?.ctx
    screen?.save()
    for (const { ctx, at, mix, args } of list) {
      // Some pictures are given back at once.
      if (!(args[0] as HTMLCanvasElement).width) continue
      ctx.setTransform(at.a, at.b, at.c, at.d, at.e, at.f)
      if (mix) ctx.globalCompositeOperation = mix
      paint.apply(ctx, args)
    }
    screen?.restore()
    performance.mark('bare')
  }
  const frame = (callback: FrameRequestCallback) => (now: number) => {
    noted = frames++ % EVERY ? null : []
    pictures = 0
    callback(now)
    // Noting the pictures down takes time of its own: such a frame doesn't count.
    if (!noted) return void performance.mark(`frame ${pictures}`)
    if (noted.length) ask(bare(noted))
    noted = null
    for (const next of waiting.splice(0)) ask(frame(next))
  }
  window.requestAnimationFrame = (callback) => (noted ? waiting.push(callback) : ask(frame(callback)))
}

/** An event of the browser's own record; times in microseconds, `tdur` is what the processor worked on it. */
interface Event {
  name: string
  pid: number
  tid: number
  ts: number
  dur?: number
  tdur?: number
}
const holds = (outer: Event, { pid, tid, ts }: Event) =>
  outer.pid === pid && outer.tid === tid && outer.ts <= ts && ts <= outer.ts + outer.dur!

/** The middle one of three, so that something else on this computer does not decide. */
export const middle = (values: readonly number[]) => [...values].sort((a, b) => a - b)[1]!
const at = (share: number, values: number[]) =>
  values.sort((a, b) => a - b)[Math.floor(values.length * share)]!

/** What a round of walking cost: milliseconds of processor time, so that a busy computer changes little. */
function costs(events: Event[]) {
  const of = (name: string) => events.filter((event) => event.name === name && event.tdur)
  const marks = events.filter(({ name }) => name === 'bare' || name.startsWith('frame '))
  const bares = marks.filter(({ name }) => name === 'bare')
  const tasks = of('RunTask').filter((task) => !bares.some((mark) => holds(task, mark)))
  const frames: { ms: number; pictures: number }[] = []
  const bare: number[] = []
  const whole: number[] = []
  for (const callback of of('FireAnimationFrame')) {
    const mark = marks.find((event) => holds(callback, event))
    const ms = callback.tdur! / 1000
    if (mark?.name === 'bare') bare.push(ms)
    else if (mark) {
      frames.push({ ms, pictures: Number(mark.name.slice(6)) })
      const task = tasks.find((event) => holds(event, callback))
      if (task) whole.push(task.tdur! / 1000)
    }
  }
  if (frames.length < 30) throw new Error(`Only ${frames.length} frames were drawn`)
  const ms = frames.map((frame) => frame.ms)
  return {
    // Grounds that are painted once, on a way never walked before, are no part of the usual frame.
    ms: at(0.95, ms),
    whole: at(0.95, whole),
    pictures: at(
      0.95,
      frames.map((frame) => frame.pictures),
    ),
    ratio: at(0.5, ms) / at(0.5, bare),
  }
}

/** Walks in a round, so that the view moves and little can be kept from the frame before. */
async function walkRound(game: GamePage) {
  for (const key of ['d', 's', 'a', 'w']) await game.press(key, 700)
}

/** The browser compiles the game while it runs: a frame's cost settles after some ten seconds. */
export async function warmUp(game: GamePage) {
  for (let round = 0; round < 4; round++) await walkRound(game)
}

/** What the usual frame costs while the cat walks. */
export async function walk(game: GamePage, minutes: number) {
  const browser = game.context.browser()!
  const categories = ['devtools.timeline', 'disabled-by-default-devtools.timeline', 'blink.user_timing']
  const rounds: ReturnType<typeof costs>[] = []
  for (let round = 0; round < 3; round++) {
    await game.run(holdScene, minutes)
    await browser.startTracing(game.page, { categories })
    await walkRound(game)
    if (await game.run(({ G }) => G.ui.blocking())) throw new Error('Something opened over the scene')
    rounds.push(costs(JSON.parse((await browser.stopTracing()).toString()).traceEvents))
  }
  const of = (key: keyof (typeof rounds)[0]) => middle(rounds.map((round) => round[key]))
  return { ms: of('ms'), whole: of('whole'), pictures: of('pictures'), ratio: of('ratio') }
}
