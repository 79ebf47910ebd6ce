import { existsSync } from 'node:fs'
import { mkdir } from 'node:fs/promises'
import { dirname } from 'node:path'
import { type Browser, type BrowserContext, type CDPSession, chromium, type Page } from 'playwright-core'
import type { DATA, MANIFEST, MAPS } from '../../src/data'
import type { Modules } from '../../src/game'
import { findChromium } from '../../tools/setup/chromium.mjs'
import { root } from '../../tools/setup/run.mjs'
import { serve } from '../../tools/setup/serve.mjs'
import { type Practice, practiceShell } from './shell'

/** What a function that runs in the page is given. */
export interface Inside {
  G: Modules
  DATA: typeof DATA
  MANIFEST: typeof MANIFEST
  MAPS: typeof MAPS
}

export interface Look {
  /** Size of the window in CSS pixels; a phone on its side when left out. */
  width?: number
  height?: number
  /** Device pixels per CSS pixel. */
  ratio?: number
  touch?: boolean
  /** What the device's storage holds before the page loads. */
  storage?: Record<string, string>
  /** Time stands still until `pass` moves it, as fast as this computer can, and chance follows this seed. */
  still?: number
  /** The page runs inside a phone's shell that behaves so. */
  shell?: Practice
}

function program() {
  const executablePath = findChromium()
  if (!executablePath) throw new Error('No Chromium found: install it, or set CHROMIUM_PATH to its program.')
  return { executablePath, args: ['--disable-gpu', '--disable-quic'] }
}
export const launch = (): Promise<Browser> => chromium.launch(program())

async function standStill(context: BrowserContext, seed: number): Promise<void> {
  const start = Date.UTC(2024, 1, 10)
  await context.clock.install({ time: start })
  await context.clock.pauseAt(start + 1)
  await context.addInitScript((a) => {
    Math.random = () => {
      a = (Math.imul(a, 1664525) + 1013904223) >>> 0
      return a / 4294967296
    }
  }, seed)
}

/** How far a page whose time stands still goes on between two looks at it, in ms. */
const STEP = 50

/** Serves the production build; `base` puts it under a path of its own. */
export function serveGame(base = '/') {
  if (!existsSync(`${root}dist/index.html`)) throw new Error('There is no build yet: run "npm run build".')
  return serve(`${root}dist`, { base })
}

/** One page with the game in it. What the console says is kept in `messages`. */
export class GamePage {
  /** Warnings, errors and failed requests so far. */
  readonly messages: string[] = []
  private touches?: CDPSession
  private tapped = { x: -999, y: -999 }

  private constructor(
    readonly page: Page,
    readonly context: BrowserContext,
    readonly touch: boolean,
    private readonly still: boolean,
  ) {
    page.on('console', (message) => {
      if (message.type() !== 'warning' && message.type() !== 'error') return
      this.messages.push(`${message.type()}: ${message.text()} (${message.location().url})`)
    })
    page.on('pageerror', (error) => this.messages.push(`error: ${error.stack ?? error.message}`))
  }

  /** `from` is a browser, which gives the page storage of its own, or the folder of a profile that keeps it. */
  static async open(from: Browser | string, url: string, look: Look = {}): Promise<GamePage> {
    const { width = 844, height = 390, ratio = 2, touch = true, storage, still, shell } = look
    const options = {
      viewport: { width, height },
      deviceScaleFactor: ratio,
      hasTouch: touch,
      isMobile: touch,
      locale: 'zh-CN',
    }
    const context = await (typeof from === 'string'
      ? chromium.launchPersistentContext(from, { ...program(), ...options })
      : from.newContext(options))
    // Functions sent from a script that tsx runs call this.
    await context.addInitScript('globalThis.__name ??= (f) => f')
    if (still !== undefined) await standStill(context, still)
    if (shell) await context.addInitScript(practiceShell, shell)
    if (storage) {
      // Only once: a reload finds what the game itself stored.
      await context.addInitScript((items) => {
        if (sessionStorage.getItem('filled')) return
        sessionStorage.setItem('filled', '1')
        for (const [key, value] of Object.entries(items)) localStorage.setItem(key, value)
      }, storage)
    }
    const game = new GamePage(await context.newPage(), context, touch, still !== undefined)
    await game.page.goto(url)
    return game
  }

  /** Runs a function in the page. It sees the game and `arg`, but nothing of the test's own. */
  run<R, A = undefined>(inside: (game: Inside, arg: A) => R | Promise<R>, arg?: A): Promise<R> {
    return this.page.evaluate<R>(call(inside, arg))
  }

  /**
   * Waits until the function, asked on every frame, answers with something true, and returns that. The limit is the
   * page's own time: where that stands still between steps, a slow computer has as many of them as a quick one.
   */
  async until<R, A = undefined>(inside: (game: Inside, arg: A) => R, arg?: A, timeout = 60_000): Promise<R> {
    try {
      if (this.still) return await this.passUntil(inside, arg, timeout)
      const answer = await this.page.waitForFunction(call(inside, arg), undefined, { timeout })
      return (await answer.jsonValue()) as R
    } catch (error) {
      const console = this.messages.length ? `\nThe console said:\n${this.messages.join('\n')}` : ''
      throw new Error(`Still not so after ${timeout} ms: ${inside}${console}`, { cause: error })
    }
  }

  private async passUntil<R, A>(
    inside: (game: Inside, arg: A) => R,
    arg: A | undefined,
    timeout: number,
  ): Promise<R> {
    for (let passed = 0; passed < timeout; passed += STEP) {
      const answer = await this.run(inside, arg)
      if (answer) return answer
      await this.pass(STEP)
    }
    throw new Error('time is up')
  }

  /** Lets the game go on for a while. */
  pass(ms: number): Promise<void> {
    return this.still ? this.page.clock.runFor(ms) : this.page.waitForTimeout(ms)
  }

  /** Where an element lies in the window, once it is there and has come to rest. */
  box(target: string): Promise<DOMRect> {
    return this.until((_, css) => {
      const element = document.querySelector(css)
      if (!element?.getClientRects().length) return null
      for (const moving of document.getAnimations())
        if (moving.effect!.getComputedTiming().endTime !== Infinity) moving.finish()
      return element.getBoundingClientRect().toJSON()
    }, target)
  }

  async middle(target: string): Promise<{ x: number; y: number }> {
    const { x, y, width, height } = await this.box(target)
    return { x: x + width / 2, y: y + height / 2 }
  }

  /** Puts fingers on the screen, moves them or lifts them, and leaves them there. */
  async finger(type: 'touchStart' | 'touchMove' | 'touchEnd', ...points: [x: number, y: number][]) {
    this.touches ??= await this.context.newCDPSession(this.page)
    const touchPoints = points.map(([x, y], id) => ({ x, y, id }))
    await this.touches.send('Input.dispatchTouchEvent', { type, touchPoints })
  }

  /** Touches or clicks an element, or a point of the window. */
  async tap(target: string | { x: number; y: number }): Promise<void> {
    if (typeof target === 'string') {
      if (this.still)
        await this.until((_, css) => document.querySelector(css)?.getClientRects().length, target)
      const element = this.page.locator(target).first()
      // A player looks what a tap has done before pressing something else there; the game ignores who doesn't.
      const { x, y } = (await element.boundingBox()) ?? this.tapped
      const near = Math.hypot(x - this.tapped.x, y - this.tapped.y) < 60
      if (near && !/^#btn-(act|pounce)$/.test(target)) await this.pass(300)
      this.tapped = { x, y }
      await (this.touch ? element.tap() : element.click())
    } else if (this.touch) await this.page.touchscreen.tap(target.x, target.y)
    else await this.page.mouse.click(target.x, target.y)
  }

  /** Holds one or more keys down for a while, long enough by default for one step of the game to see them. */
  async press(keys: string | readonly string[], ms = 80): Promise<void> {
    const all = typeof keys === 'string' ? [keys] : keys
    for (const key of all) await this.page.keyboard.down(key)
    await this.pass(ms)
    for (const key of all) await this.page.keyboard.up(key)
  }

  async shoot(path: string): Promise<void> {
    await mkdir(dirname(path), { recursive: true })
    await this.page.screenshot({ path })
  }

  /** Waits for the title screen. */
  async title(): Promise<void> {
    await this.until(() => document.getElementById('loading')?.classList.contains('off'))
  }

  /** Starts a new game from the title screen, or continues the given state, and waits until the cat is free. */
  async play(state?: object): Promise<void> {
    await this.title()
    await this.run(({ G }, S) => G.startGame(S && ({ kind: 'manual', at: 0, S } as never)), state)
    await this.until(({ G }) => document.body.classList.contains('playing') && !G.transition.busy)
  }

  /** Continues the game of a slot by the title's buttons, and waits until the cat is free. */
  async goOn(slot = 1): Promise<void> {
    await this.title()
    await this.tap('#btn-continue')
    await this.tap(`.save[data-slot="${slot}"]`)
    await this.until(({ G }) => G.run.underWay && !G.transition.busy)
  }

  close(): Promise<void> {
    return this.context.close()
  }
}

/** The text of a call of `inside` in the page. */
function call(inside: (game: Inside, arg: never) => unknown, arg: unknown): string {
  return `(${inside})(globalThis, ${JSON.stringify(arg) ?? 'undefined'})`
}
