import type { GamePage } from '../tests/support/browser'
import { holdScene } from './scenes'

interface Frame {
  /** Step and draw. */
  ms: number
  /** Until the next task, so with the canvas's own work. */
  whole?: number
  pictures: number
  /** What the pictures of the frame before cost alone. */
  bare?: number
}

/**
 * Runs in the page: measures every frame callback from here on, and counts its pictures. Every tenth time the same
 * pictures are first drawn alone, in one loop: what this computer needs for them at least.
 */
export function watchFrames() {
  const frames: Frame[] = []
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
  const { port1, port2 } = new MessageChannel()
  let began = 0
  port1.onmessage = () => {
    const frame = frames.at(-1)
    if (frame) frame.whole ??= performance.now() - began
  }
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
      began = performance.now()
      callback(now)
      // Noting the pictures down takes time of its own: such a frame doesn't count.
      if (drawn) return
      frames.push({ ms: performance.now() - began, pictures, bare })
      if (bare === undefined) port2.postMessage(null)
    })
  Object.assign(window, { frames })
}

/** The middle one of three, so that something else on this computer does not decide. */
export const middle = (values: readonly number[]) => [...values].sort((a, b) => a - b)[1]!

const at = (share: number, values: number[]) =>
  values.sort((a, b) => a - b)[Math.floor(values.length * share)]!

/** Walks in a round, so that the view moves and little can be kept from the frame before. */
export async function walk(game: GamePage, minutes: number) {
  const rounds: Record<'ms' | 'whole' | 'pictures' | 'ratio', number>[] = []
  for (let round = 0; round < 3; round++) {
    await game.run(holdScene, minutes)
    await game.page.evaluate('frames.length = 0')
    for (const key of ['d', 's', 'a', 'w']) await game.press(key, 700)
    const seen = (await game.page.evaluate('frames')) as Frame[]
    if (seen.length < 30) throw new Error(`Only ${seen.length} frames were drawn`)
    const ms = seen.map((frame) => frame.ms)
    // Grounds that are painted once, on a way never walked before, are no part of the usual frame.
    rounds.push({
      ms: at(0.95, ms),
      whole: at(
        0.95,
        seen.flatMap(({ whole }) => whole ?? []),
      ),
      pictures: at(
        0.95,
        seen.map(({ pictures }) => pictures),
      ),
      ratio:
        at(0.5, ms) /
        at(
          0.5,
          seen.flatMap(({ bare }) => bare ?? []),
        ),
    })
  }
  const of = (key: keyof (typeof rounds)[number]) => middle(rounds.map((round) => round[key]))
  return { ms: of('ms'), whole: of('whole'), pictures: of('pictures'), ratio: of('ratio') }
}
