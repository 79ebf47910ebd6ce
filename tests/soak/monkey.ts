import { stream } from '../../src/core/random'
import type { GamePage, Look } from '../support/browser'
import { steer } from '../support/walk'
import { anyLife, faults } from './inside'

/** A tool counts as new until it is used, soil as sound; litter settles before the cat first sees the yard. */
const EXPECTED =
  /^S\.(inv\.\d+\.dur: undefined|farm\.soil\.\S+\.r: undefined|farm\.debris|flags\.debris190: un)/

const LEFT = /context was destroyed|navigat/

/**
 * A player without a plan: taps, steers, works, sleeps, turns the phone and leaves at any moment. Time stands still
 * between its moves, so that a seed plays nearly the same game again and a minute passes in a second.
 */
export class Monkey {
  /** What it did, newest last. */
  readonly moves: string[] = []
  private readonly chance: () => number
  private game!: GamePage
  private gone = false

  constructor(readonly seed: number) {
    this.chance = stream(seed)
  }

  private below = (n: number): number => Math.floor(this.chance() * n)
  private pick = <T>(list: readonly T[]): T => list[this.below(list.length)]!

  /** Plays a number of bursts, each checked and ended by a reload, and throws at the first fault. */
  async play(open: (look: Look) => Promise<GamePage>, bursts: number): Promise<void> {
    const { seed } = this
    const look = [{}, { width: 667, height: 375 }, { width: 1366, height: 768, touch: false }][seed % 3]!
    this.game = await open({ ...look, ratio: 1, still: seed })
    this.game.page.on('framenavigated', () => {
      this.gone = true
    })
    try {
      await this.arrive()
      await this.game.run(({ G }, S) => G.startGame(S && { kind: 'manual', at: 0, S }), await this.start())
      await this.settle()
      for (let burst = 0; burst < bursts; burst++) {
        for (let n = 0; n < 25; n++) await this.roam(() => this.move())
        await this.rest()
        await this.leaveAndReturn()
      }
    } catch (error) {
      const moves = this.moves.slice(-40).join('\n  ')
      throw new Error(
        `Seed ${seed}, after ${this.moves.length} moves: ${(error as Error).message}\n  ${moves}`,
        {
          cause: error,
        },
      )
    }
  }

  /** Every fourth game is new, the others are somewhere in the middle of theirs. */
  private async start() {
    return this.seed % 4 ? this.game.run(anyLife, this.seed) : undefined
  }

  private pass = (ms: number): Promise<void> => this.game.pass(ms)

  private async arrive(): Promise<void> {
    await this.game.page.waitForLoadState('load')
    await this.game.title()
    this.gone = false
  }

  /** Does something that may lead out of the page, and comes back then. */
  private async roam(work: () => Promise<unknown>): Promise<void> {
    try {
      await work()
    } catch (error) {
      if (!this.gone && !LEFT.test(String(error))) throw error
      this.gone = true
    }
    if (this.gone) await this.goOn()
    this.listen()
  }

  private async move(): Promise<void> {
    const busy = await this.game.run(({ G }) => G.ui.blocking() || G.bigmap.open || G.transition.busy)
    // What is open is mostly looked into, now and then closed, and seldom ignored.
    const moves: (readonly [weight: number, name: string, run: () => Promise<unknown>])[] = [
      [busy ? 30 : 5, 'control', () => this.control()],
      [busy ? 10 : 0, 'close', () => this.press('Escape')],
      [2, 'tap', () => this.tap(...this.anywhere())],
      [2, 'drag', () => this.drag(this.anywhere(), this.anywhere())],
      [busy ? 1 : 10, 'steer', () => this.steer()],
      [busy ? 0 : 14, 'visit', () => this.visit()],
      [busy ? 0 : 10, 'work', () => this.work()],
      [4, 'key', () => this.key()],
      [1, 'late', () => this.late()],
      [1, 'away', () => this.away()],
      [1, 'turn', () => this.turn()],
      [1, 'reload', () => this.game.page.reload()],
    ]
    let ticket = this.below(moves.reduce((sum, [weight]) => sum + weight, 0))
    const [, name, run] = moves.find(([weight]) => (ticket -= weight) < 0)!
    this.moves.push(name)
    await run()
    await this.pass(this.pick([30, 100, 400, 1500]))
  }

  private listen(): void {
    if (this.game.messages.length) throw new Error(`the console said\n${this.game.messages.join('\n')}`)
  }
  private note(what: string): void {
    this.moves[this.moves.length - 1] += ` ${what}`
  }

  private anywhere(): [x: number, y: number] {
    const { width, height } = this.game.page.viewportSize()!
    return [this.below(width), this.below(height)]
  }

  private async tap(x: number, y: number): Promise<void> {
    this.note(`${x},${y}`)
    await this.game.tap({ x, y })
  }

  private async drag([x0, y0]: [number, number], [x1, y1]: [number, number]): Promise<void> {
    this.note(`${x0},${y0} to ${x1},${y1}`)
    const { mouse } = this.game.page
    const { touch } = this.game
    if (touch) await this.game.finger('touchStart', [x0, y0])
    else {
      await mouse.move(x0, y0)
      await mouse.down({ button: this.pick(['left', 'left', 'right']) })
    }
    await this.pass(this.pick([20, 600]))
    for (let i = 1; i <= 4; i++) {
      const [x, y] = [x0 + ((x1 - x0) * i) / 4, y0 + ((y1 - y0) * i) / 4]
      await (touch ? this.game.finger('touchMove', [x, y]) : mouse.move(x, y))
      await this.pass(30)
    }
    if (touch) return this.game.finger('touchEnd')
    await mouse.up()
    await mouse.up({ button: 'right' })
  }

  /** Presses one of the controls that can be seen, whatever is open. */
  private async control(): Promise<void> {
    const controls = await this.game.run(() =>
      [...document.querySelectorAll('button, input, select, .slot, [data-act], [role="button"], #dialog.on')]
        .map((e) => ({ e, box: e.getBoundingClientRect() }))
        .filter(({ box }) => box.width && box.height)
        .map(({ e, box }) => {
          const [x, y] = [Math.round(box.x + box.width / 2), Math.round(box.y + box.height / 2)]
          return {
            x,
            y,
            top: e.contains(document.elementFromPoint(x, y)),
            word: e.id || e.textContent!.trim(),
          }
        })
        .filter(({ top }) => top),
    )
    if (!controls.length) return
    const { x, y, word } = this.pick(controls)
    this.note(word.slice(0, 16))
    await this.tap(x, y)
    const typing = await this.game.run(() => document.activeElement?.matches('input:not([type=range])'))
    if (typing) await this.game.page.keyboard.type(this.pick(['', '萝卜', 'b<i>', ' ']))
  }

  /** Walks, now and then with the other thumb on the buttons. */
  private async steer(): Promise<void> {
    const ms = this.pick([200, 600, 2000])
    const way = this.below(8)
    const press = this.below(3)
    this.note(`${way} ${ms} ms${['', ' and acts', ' and pounces'][press]}`)
    if (!this.game.touch) {
      const keys = [['d'], ['d', 's'], ['s'], ['s', 'a'], ['a'], ['a', 'w'], ['w'], ['w', 'd']][way]!
      if (this.chance() < 0.5) keys.push('Shift')
      for (const key of keys) await this.game.page.keyboard.down(key)
      await this.pass(ms)
      if (press) await this.press(press === 1 ? 'e' : 'k')
      for (const key of keys) await this.game.page.keyboard.up(key)
      return
    }
    const { height } = this.game.page.viewportSize()!
    const from: [number, number] = [130, height - 100]
    const far = this.pick([20, 70])
    const to: [number, number] = [
      from[0] + far * Math.cos((way * Math.PI) / 4),
      from[1] + far * Math.sin((way * Math.PI) / 4),
    ]
    await this.game.finger('touchStart', from)
    await this.game.finger('touchMove', to)
    await this.pass(ms)
    if (press) {
      const button = await this.game.page.locator(press === 1 ? '#btn-act' : '#btn-pounce').boundingBox()
      if (button) {
        await this.game.finger('touchStart', to, [button.x + button.width / 2, button.y + button.height / 2])
        await this.pass(this.pick([50, 500]))
        await this.game.finger('touchEnd', to)
        await this.pass(200)
      }
    }
    await this.game.finger('touchEnd')
  }

  private async press(key: string): Promise<void> {
    await this.game.page.keyboard.down(key)
    await this.pass(this.pick([40, 300]))
    await this.game.page.keyboard.up(key)
  }
  private async key(): Promise<void> {
    const key = this.pick([...'bcehijklmnqr[]12345678 ', 'Escape', 'Escape', 'Tab', 'Enter'])
    this.note(key)
    await this.press(key)
  }
  private async act(): Promise<void> {
    const button = this.game.touch && (await this.game.page.locator('#btn-act').boundingBox())
    if (button) await this.game.tap({ x: button.x + button.width / 2, y: button.y + button.height / 2 })
    else await this.press('e')
  }

  /** Goes to something that can be used, and uses it. */
  private async visit(): Promise<void> {
    const what = await this.game.run(({ G }, chance) => {
      const { world, player } = G
      if (G.transition.busy || G.ui.blocking()) return 'nothing'
      const things = world.ents.filter((e) => e.act && e.rect)
      const thing = things[Math.floor(chance * things.length)]
      if (!thing) return 'nothing'
      const [x0, y0, x1, y1] = thing.rect!
      const [x, y] = [(x0 + x1) / 2, (y0 + y1) / 2]
      const places = [
        [x, y1 + 8, 'up'],
        [x0 - 14, y, 'right'],
        [x1 + 14, y, 'left'],
        [x, y0 - 4, 'down'],
      ] as const
      const place = places.find(([x, y]) => !world.rectBlocked(player.collider(x, y)))
      if (!place) return 'nothing'
      player.place(place[0], place[1], place[2])
      G.camera.snap()
      return thing.act!
    }, this.chance())
    this.note(what)
    await this.pass(50)
    await this.act()
  }

  /** Takes something in hand and uses it, mostly at some tile of the fields. */
  private async work(): Promise<void> {
    const id = await this.game.run(
      ({ G, DATA }, [thing, many, where]) => {
        const [tx, ty] = [10 + (Math.floor(where! * 997) % 20), 20 + Math.floor(where! * 20)]
        const spot = [tx * 32 + 16, ty * 32 + 20] as const
        if (G.world.id === 'farm' && !G.world.rectBlocked(G.player.collider(...spot))) {
          G.player.place(...spot, (['up', 'down', 'left', 'right'] as const)[tx % 4])
          G.camera.snap()
        }
        const tools = Object.keys(DATA.items).filter((id) => DATA.items[id]!.type === 'tool')
        const all = many! < 0.5 ? tools : Object.keys(DATA.items)
        const id = all[Math.floor(thing! * all.length)]!
        G.inv.hold182(id, DATA.items[id]!.type === 'tool' ? 1 : 1 + Math.floor(many! * 5), true)
        G.inv.hold(id)
        return id
      },
      [this.chance(), this.chance(), this.chance()],
    )
    this.note(id)
    for (let n = 1 + this.below(4); n > 0; n--) {
      await this.press('e')
      await this.pass(500)
    }
  }

  /** The day is nearly over, or the cat goes to bed. */
  private async late(): Promise<void> {
    const bed = this.chance() < 0.5
    this.note(bed ? 'to bed' : 'passes out')
    await this.game.run(({ G }, bed) => {
      if (!bed) G.S.minutes = Math.max(G.S.minutes, 1559)
      else if (!G.transition.busy) G.day.sleep()
    }, bed)
    await this.pass(2500)
  }

  /** The phone goes into the pocket. */
  private async away(): Promise<void> {
    const turn = (hidden: boolean) =>
      this.game.run((_, hidden) => {
        Object.defineProperty(document, 'hidden', { value: hidden, configurable: true })
        document.dispatchEvent(new Event('visibilitychange'))
      }, hidden)
    await turn(true)
    await this.pass(this.pick([50, 5000]))
    await turn(false)
  }

  /** The window takes another size, also an upright one for a moment. */
  private async turn(): Promise<void> {
    const { page } = this.game
    const { width, height } = page.viewportSize()!
    await page.setViewportSize({ width: height, height: width })
    await this.pass(200)
    await page.setViewportSize({ width, height })
  }

  /** Waits until fades are over, reading the summary of the day when one comes up. */
  private async settle(): Promise<void> {
    for (let tries = 0; tries < 60; tries++) {
      const { busy, panel } = await this.game.run(({ G }) => ({
        busy: G.transition.busy || !G.run.underWay || !/^(move|life)$/.test(G.player.state),
        panel: G.ui.panelName,
      }))
      if (!busy) return
      // The pause alone has no key: the world stands still, and with it the keys.
      if (panel === 'pause220') await this.game.tap('[data-do="resume"]')
      else if (panel) await this.press(panel === 'summary' ? 'Enter' : 'Escape')
      await this.pass(500)
    }
    throw new Error('a fade or an action never ended')
  }

  /** Closes whatever is open as a player would, and looks whether all is well. */
  private async rest(): Promise<void> {
    this.moves.push('rest')
    await this.settle()
    for (let tries = 0; await this.game.run(({ G }) => G.ui.blocking() || G.bigmap.open); tries++) {
      if (tries > 40) throw new Error(`no way out of ${await this.game.run(({ G }) => G.ui.modals.join())}`)
      await this.roam(async () => {
        if (await this.game.run(({ G }) => G.ui.panelName === 'pause220'))
          await this.game.tap('[data-do="resume"]')
        else await this.press(tries % 2 ? 'Enter' : 'Escape')
        await this.pass(500)
      })
      await this.settle()
    }
    const wrong = await this.game.run(faults)
    if (wrong.length) throw new Error(wrong.join('\n'))
    if (!(await this.canWalk())) throw new Error('the cat can go nowhere')
    this.listen()
  }

  private async canWalk(): Promise<boolean> {
    const at = () =>
      this.game.run(({ G }) => [G.world.id, Math.round(G.player.x), Math.round(G.player.y)].join())
    const before = await at()
    for (const way of ['left', 'up', 'right', 'down'] as const) {
      // The morning's note may come up just now.
      if (await this.game.run(({ G }) => G.ui.blocking())) await this.press('Escape')
      await steer(this.game, way, 300)
      await this.pass(100)
      if ((await at()) === before) continue
      await this.settle()
      return true
    }
    return false
  }

  /** Leaves the page at once: what comes back must be what was there. */
  private async leaveAndReturn(): Promise<void> {
    this.moves.push('leave')
    const before = await this.game.run(({ G }) => {
      const { x, y, dir } = G.player
      return JSON.stringify({ ...G.S, map: G.world.id, x, y, dir })
    })
    await this.game.page.reload()
    await this.goOn()
    const after = await this.game.run(() => (globalThis as { opened?: string }).opened!)
    const changes = differences(JSON.parse(before), JSON.parse(after)).filter((line) => !EXPECTED.test(line))
    if (changes.length)
      throw new Error(`the save changed by being loaded:\n${changes.slice(0, 20).join('\n')}`)
  }

  /** Continues from the title by its buttons. */
  private async goOn(): Promise<void> {
    await this.arrive()
    await this.game.run(({ G }) => {
      // The record as it stands when the game is open, before anything moves.
      const { hud } = G.ui
      G.ui.hud = () => {
        const page = globalThis as { opened?: string }
        if (G.run.underWay) page.opened ??= JSON.stringify(G.S)
        hud()
      }
    })
    await this.game.tap('#btn-continue')
    await this.game.tap('.save:not(.empty)')
    await this.settle()
  }
}

/** Where two records differ, each with both values. */
export function differences(a: unknown, b: unknown, path = 'S'): string[] {
  if (Object.is(a, b)) return []
  if (typeof a !== 'object' || typeof b !== 'object' || !a || !b)
    return [`${path}: ${JSON.stringify(a)?.slice(0, 80)} became ${JSON.stringify(b)?.slice(0, 80)}`]
  const [one, two] = [a as Record<string, unknown>, b as Record<string, unknown>]
  return [...new Set([...Object.keys(one), ...Object.keys(two)])].flatMap((key) =>
    differences(one[key], two[key], `${path}.${key}`),
  )
}
