import type { GamePage, Look } from '../support/browser'
import { owned } from '../support/owned'
import { steer } from '../support/walk'
import { Hands } from './hands'
import { anyLife, faults } from './inside'
import { pastime } from './pastime'

/** A tool counts as new until it is used, soil as sound, a room as empty until something stands there; litter settles before the cat first sees the yard. */
const EXPECTED =
  /^S\.(inv\.\d+\.dur: undefined|farm\.soil\.\S+\.r: undefined|v192\.shedFurn: un|farm\.debris|flags\.debris190: un)/

/** Where it goes; the more often named, the more there is to do. */
const PLACES = [
  ...(['farm', 'yunxi', 'yunxi', 'houshan', 'jiaowai', 'jiaowai', 'mine', 'mine'] as const),
  ...(['granary', 'cellar', 'garden', 'roof', 'toolroom193', 'garage220'] as const),
]

const LEFT = /context was destroyed|navigat/

/**
 * A player without a plan: taps, steers, works, sleeps, turns the phone and leaves at any moment. Time stands still
 * between its moves, so that a seed plays nearly the same game again and a minute passes in a second.
 */
export class Monkey extends Hands {
  /** How often it found itself on each map, and before each screen. */
  readonly seen: Record<string, number> = {}
  private gone = false

  /** Plays a number of bursts, each checked and ended by a reload, and throws at the first fault. */
  async play(open: (look: Look) => Promise<GamePage>, bursts: number): Promise<void> {
    await this.telling(async () => {
      await this.begin(open, (game) => (this.seed % 4 ? game.run(anyLife, this.seed) : undefined))
      for (let burst = 0; burst < bursts; burst++) {
        // every other time in the middle of whatever it is doing
        if (burst % 2) await this.wander(25)
        else for (let n = 0; n < 25; n++) await this.roam(() => this.move())
        await this.leaveAndReturn()
        await this.rest()
      }
    })
  }

  /** Opens the page and the game in it: a new one, when no state is given. */
  async begin(
    open: (look: Look) => Promise<GamePage>,
    state: (game: GamePage) => Promise<object> | undefined,
  ): Promise<GamePage> {
    const { seed } = this
    const look = [{}, { width: 667, height: 375 }, { width: 1366, height: 768, touch: false }][seed % 3]!
    this.game = await open({ ...look, ratio: 1, still: seed })
    this.game.page.on('framenavigated', (frame) => {
      if (frame === this.game.page.mainFrame()) this.gone = true
    })
    await this.arrive()
    await this.game.run(
      ({ G }, S) => G.startGame(S && ({ kind: 'manual', at: 0, S } as never)),
      await state(this.game),
    )
    await this.settle()
    return this.game
  }

  /** Makes a number of moves, then closes what is open and looks whether all is well. */
  async wander(moves: number): Promise<void> {
    for (let n = 0; n < moves; n++) await this.roam(() => this.move())
    await this.rest()
  }

  /** Adds to an error what the monkey did before it. */
  async telling(work: () => Promise<void>): Promise<void> {
    try {
      await work()
    } catch (error) {
      const moves = this.moves.slice(-40).join('\n  ')
      throw new Error(
        `Seed ${this.seed}, after ${this.moves.length} moves: ${(error as Error).message}\n  ${moves}`,
        { cause: error },
      )
    }
  }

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
    const { busy, places } = await this.game.run(({ G }) => ({
      busy: G.ui.blocking() || G.bigmap.open || G.transition.busy,
      places: [G.world.id!, G.ui.panelName, G.deed.placing && 'plan'].filter((name) => !!name) as string[],
    }))
    for (const place of places) this.seen[place] = (this.seen[place] ?? 0) + 1
    // What is open is mostly looked into, now and then closed, and seldom ignored.
    const moves: (readonly [weight: number, name: string, run: () => Promise<unknown>])[] = [
      [busy ? 30 : 5, 'control', () => this.control()],
      [busy ? 10 : 0, 'close', () => this.press('Escape')],
      [2, 'tap', () => this.tap(...this.anywhere())],
      [2, 'drag', () => this.drag(this.anywhere(), this.anywhere())],
      [busy ? 1 : 10, 'steer', () => this.steer()],
      [busy ? 0 : 14, 'visit', () => this.visit()],
      [busy ? 0 : 10, 'work', () => this.work()],
      [busy ? 0 : places[0] === 'yunxi' ? 16 : 1, 'talk', () => this.talk()],
      [busy ? 0 : 8, 'travel', () => this.travel()],
      [busy ? 0 : 8, 'play', () => this.amuse()],
      [busy ? 0 : 2, 'plan', () => this.plan()],
      [4, 'key', () => this.key()],
      [1, 'late', () => this.late()],
      [1, 'away', () => this.away()],
      [1, 'turn', () => this.turn()],
      [this.stays ? 0 : 1, 'reload', () => this.game.page.reload()],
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
  /** Goes to something that can be used, and uses it. */
  private async visit(): Promise<void> {
    const what = await this.game.run(({ G }, chance) => {
      const { world, player } = G
      if (G.transition.busy || G.ui.blocking()) return 'nothing'
      const things = world.ents.filter((e) => e.act && e.rect)
      // One bench among a hundred bushes is as likely as a bush.
      const kinds = [...new Set(things.map((e) => e.act))]
      const place = chance * kinds.length
      const alike = things.filter((e) => e.act === kinds[Math.floor(place)])
      const thing = alike[Math.floor((place % 1) * alike.length)]
      if (!thing) return 'nothing'
      const [x0, y0, x1, y1] = thing.rect!
      const [x, y] = [(x0 + x1) / 2, (y0 + y1) / 2]
      const places = [
        [x, y1 + 8, 'up'],
        [x0 - 14, y, 'right'],
        [x1 + 14, y, 'left'],
        [x, y0 - 4, 'down'],
      ] as const
      const free = places.find(([x, y]) => !world.rectBlocked(player.collider(x, y)))
      if (!free) return 'nothing'
      player.place(free[0], free[1], free[2])
      G.camera.snap()
      return thing.act!
    }, this.chance())
    this.note(what)
    await this.pass(50)
    await this.act()
  }

  /**
   * Goes to somebody of the village, mostly to one who sells or makes something: then half the time straight to that,
   * which else only a long talk leads to.
   */
  private async talk(): Promise<void> {
    const who = await this.game.run(
      ({ G }, [chance, trade]) => {
        const { village, player, world } = G
        const about = village.visible().filter((p) => !p.inside)
        const traders = about.filter(({ id }) =>
          ['afu', 'qintiejiang', 'zhoushen', 'xusilang', 'liuqing', 'yuelaosan', 'weierniang'].includes(id),
        )
        const people = trade! < 0.6 && traders.length ? traders : about
        const p = people[Math.floor(chance! * people.length)]
        if (!p) return 'nobody'
        const [x, y] = [p.x * 32, p.y * 32]
        const places = [
          [x, y + 20, 'up'],
          [x - 20, y, 'right'],
          [x + 20, y, 'left'],
        ] as const
        const free = places.find(([x, y]) => !world.rectBlocked(player.collider(x, y)))
        if (!free) return 'nobody'
        player.place(free[0], free[1], free[2])
        G.camera.snap()
        if (people !== traders || (chance! * 97) % 1 < 0.5) return p.id
        G.village.services(p)
        return `${p.id} about trade`
      },
      [this.chance(), this.chance()],
    )
    this.note(who)
    if (who.endsWith('trade')) {
      await this.pass(50)
      return this.press(this.pick(['1', '2']))
    }
    await this.pass(50)
    await this.act()
    // With goods still to be fetched they are spoken of first.
    if (await this.game.run(({ G }) => G.ui.choiceOpts?.[1]?.[0] === '继续交谈')) await this.press('2')
    // What somebody offers comes after what they say: most talks are heard to their end.
    for (let lines = this.pick([0, 12, 12]); lines && (await this.game.run(({ G }) => !!G.ui.dlg)); lines--) {
      await this.press('e')
      await this.pass(300)
    }
  }

  /** Leaves for another place, where it comes some hours later. */
  async travel(): Promise<void> {
    const floor = 1 + this.below(50)
    const place = this.pick(PLACES)
    this.note(place === 'mine' ? `mine ${floor}` : place)
    await this.game.run(
      ({ G, MAPS }, [place, hours, floor]) => {
        if (!G.transition.busy) G.S.minutes = Math.max(G.S.minutes, Math.min(G.S.minutes + hours * 60, 1380))
        G.outskirts!.unlock()
        if (place === 'mine') G.mine.go(floor)
        else G.warp({ map: place, ...MAPS[place]!.spawn })
      },
      [place, this.below(6), floor] as const,
    )
    await this.pass(2000)
  }

  /** Goes fishing, cooking, sailing, driving or over the roofs, wherever that can be done. */
  private async amuse(): Promise<void> {
    const what = await this.game.run(pastime, this.chance())
    this.note(what)
    this.seen[what] = (this.seen[what] ?? 0) + 1
    await this.pass(100)
    if (what === 'ferry') return this.press('1')
    if (what !== 'fish') return
    await this.press('e')
    for (let n = this.pick([0, 30]); n && (await this.game.run(({ G }) => !!G.fishing.st)); n--) {
      const up = await this.game.run(({ G }) => {
        const { st, game } = G.fishing
        return st === 'bite' || (!!game && game.fish > game.bar)
      })
      await (up ? this.press('e') : this.pass(300))
    }
  }

  /** Takes a building from the yard's deed, to build or to move it; where it goes is up to the next moves. */
  private async plan(): Promise<void> {
    const building = await this.game.run(
      ({ G }, [kind, way]) => {
        if (G.world.id !== 'farm' || !G.S.flags['deedSigned']) return 'nothing'
        const pick = (css: string, chance: number) => {
          const all = document.querySelectorAll<HTMLElement>(css)
          const one = all[Math.floor(chance * all.length)]
          one?.click()
          return one?.dataset['key']
        }
        G.deed.catalog()
        const key = pick('#panel .tile[data-key]', kind!)
        pick('#panel :is(#new226, #move226):enabled', way!)
        return key ?? 'nothing'
      },
      [this.chance(), this.chance()],
    )
    this.note(building)
    await this.pass(1500)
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
      else if (!G.transition.busy && !G.ui.blocking()) G.day.sleep()
    }, bed)
    await this.pass(2500)
  }

  /** Goes to bed, and gets up on the next day. */
  async sleep(): Promise<void> {
    this.moves.push('sleep')
    await this.game.run(({ G }) => G.day.sleep())
    await this.pass(2500)
    await this.rest()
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
    // a window that fills the screen takes no other size
    await this.game.run(() => document.fullscreenElement && document.exitFullscreen())
    await page.setViewportSize({ width: height, height: width })
    await this.pass(200)
    await page.setViewportSize({ width, height })
  }

  /** Waits until fades are over, reading the summary of the day when one comes up. */
  private async settle(): Promise<void> {
    for (let tries = 0; tries < 60; tries++) {
      const { busy, panel } = await this.game.run(({ G }) => ({
        busy:
          G.transition.busy || !G.run.underWay || !!G.occupation.now || !/^(move|life)$/.test(G.player.state),
        // Whoever plans a building with a line in the water fishes on afterwards.
        panel: G.ui.panelName ?? (G.deed.placing ? 'plan' : null),
      }))
      if (!busy) return
      // The pause alone has no key: the world stands still, and with it the keys.
      if (await this.game.run(() => !!document.querySelector('#roof191-quit')?.getClientRects().length))
        await this.game.tap('#roof191-quit')
      else if (panel === 'pause220') await this.game.tap('[data-do="resume"]')
      else if (panel) await this.press(panel === 'summary' ? 'Enter' : 'Escape')
      await this.pass(500)
    }
    throw new Error('a fade or an action never ended')
  }

  /** Closes whatever is open as a player would, and looks whether all is well. */
  async rest(): Promise<void> {
    this.moves.push('rest')
    await this.settle()
    const open = () =>
      this.game.run(
        // Furniture that looks for its place leaves the cat no stick.
        ({ G }) => G.ui.blocking() || G.bigmap.open || document.body.classList.contains('hp181'),
      )
    for (let tries = 0; await open(); tries++) {
      if (tries > 40) throw new Error(`no way out of ${await this.game.run(({ G }) => G.ui.modals.join())}`)
      await this.roam(async () => {
        if (await this.game.run(({ G }) => G.ui.panelName === 'pause220'))
          await this.game.tap('[data-do="resume"]')
        // An open list of a field takes the first Escape for itself.
        else await this.press(tries % 3 === 2 ? 'Enter' : 'Escape')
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
    const { record, moved } = await this.game.run(({ G }) => {
      const { x, y, dir } = G.player
      const moved = G.world.id === 'mine' || !!G.spaces.curSpace()?.back || G.town.isSailing()
      return { moved, record: JSON.stringify({ ...G.S, map: G.world.id, x, y, dir }) }
    })
    await this.game.page.reload()
    await this.goOn()
    const opened = await this.game.run(() => (globalThis as { opened?: string }).opened!)
    const [before, after] = [JSON.parse(record), JSON.parse(opened)]
    // Whoever left in a room, the mine or the ferry goes on before it, where other things come to pass at once.
    const changes = moved
      ? differences(owned({ G: { S: before } }), owned({ G: { S: after } }))
      : differences(before, after).filter((line) => !EXPECTED.test(line))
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
function differences(a: unknown, b: unknown, path = 'S'): string[] {
  if (Object.is(a, b)) return []
  if (typeof a !== 'object' || typeof b !== 'object' || !a || !b)
    return [`${path}: ${JSON.stringify(a)?.slice(0, 80)} became ${JSON.stringify(b)?.slice(0, 80)}`]
  const [one, two] = [a as Record<string, unknown>, b as Record<string, unknown>]
  return [...new Set([...Object.keys(one), ...Object.keys(two)])].flatMap((key) =>
    differences(one[key], two[key], `${path}.${key}`),
  )
}
