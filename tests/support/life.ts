/*
 * Sets up a running game core for tests without a page. `life` fixes time and chance, fills `G`
 * with small doubles that log or ignore what they are asked, then installs the real units for
 * calendar, clock, saves, fades and nights, and ends with a fresh state. The same storage key
 * joins `put`, which writes a record directly, with the real saves that read it.
 */
import { vi } from 'vitest'
import { installers as season } from '../../src/calendar/season.state'
import { installers as solarTerms } from '../../src/calendar/solar-terms'
import { installers as clockwork } from '../../src/core/clock'
import { makeDay } from '../../src/core/day'
import { makeFade } from '../../src/core/fade'
import { installers as newGame } from '../../src/core/saves/new-game'
import { clock } from '../../src/core/now'
import { installers as root } from '../../src/core/outskirts-root'
import { seedRandom } from '../../src/core/random'
import { makeSaves } from '../../src/core/saves/saves'
import { startGame } from '../../src/core/saves/start-game'
import { storage } from '../../src/core/saves/storage'
import { installAll } from '../../src/core/units'
import { util } from '../../src/core/util'
import { farmDefaults } from '../../src/farm/farm.state'
import { G, type Game } from '../../src/game'
import { clean } from './clean'
import type { NightReport } from '../../src/interface/interface.types'
import { installers as world } from '../../src/world/world'

export interface LifeTest {
  /** What happened, in order: redraws, sounds, dialogs and the like. */
  log: string[]
  /** What the last night's summary was given. */
  report: () => NightReport
  /** Closes the summary. */
  greet: () => void
}

export const KEY = 'fenno_save_v111'
/**
 * Goes past `G.save` straight to storage. Call it after `life()`, which deletes whatever lies
 * under `KEY` and its backup.
 */
export const put = (S: object, key = KEY): void =>
  void storage.set(key, JSON.stringify({ kind: 'manual', at: 1, S }))

/** State, saves, clock, fades and nights as they are, on the real maps; without a page. */
export function life(): LifeTest {
  // Timers remain fake after the return, so a test has to advance them itself for fades and nights
  // to go on.
  vi.useFakeTimers()
  seedRandom(3)
  clock.wall = () => 1234
  for (const key of [KEY, `${KEY}__bak`]) storage.remove(key)
  const log: string[] = []
  // Only string arguments reach the log: `note('toast')('Hi', 3)` records "toast Hi".
  const note =
    (text: string) =>
    (...more: unknown[]): void =>
      void log.push([text, ...more.filter((m) => typeof m === 'string')].join(' '))
  // Unset until the first summary, so `report()` gives undefined before that.
  let report: NightReport
  let closed = (): void => {}

  clean({
    util,
    assets: { img: {} },
    debug: { active: false },
    run: { underWay: false, playing: false },
  })
  G.v110 = { migrate: (S) => farmDefaults(S, 50), onLoad: () => {} } as Partial<Game['v110']> as Game['v110']
  G.farm = {
    plots: [],
    inRect: () => false,
    // The flag is put into the text itself, because `note` would drop a boolean argument.
    nightly: (rain: boolean) => note(`farm ${rain}`)(),
  } as unknown as Game['farm']
  G.ui = {
    hud: note('hud'),
    hotbar: () => {},
    dialog: note('dialog'),
    dateCard: note('date'),
    toast: note('toast'),
    closeAll: () => {},
    // `done` is kept and not called: what waits for it goes on only when the test calls `greet()`.
    summary: (r, done) => {
      report = r
      closed = done
    },
  } as Partial<Game['ui']> as Game['ui']
  G.player = {
    place: (x, y, dir = 'down') => Object.assign(G.player, { x, y, dir }),
    wake: note('wake'),
  } as Partial<Game['player']> as Game['player']
  G.inv = { earn: (n) => void (G.S.copper += n) } as Partial<Game['inv']> as Game['inv']
  G.camera = { snap: () => {} } as Game['camera']
  G.layout = { apply: () => {} } as Game['layout']
  G.mem192 = { ready: async (map) => note(`ready ${map}`)() } as Partial<Game['mem192']> as Game['mem192']
  installAll([...clockwork, ...newGame, ...world, ...root, ...solarTerms, ...season])
  G.save = makeSaves()
  // Must equal the key that `put` writes to and the clean-up above empties.
  G.save.KEY = KEY
  G.transition = makeFade()
  G.day = makeDay()
  G.startGame = (save) => startGame(save)
  G.S = G.newState()
  return { log, report: () => report, greet: () => closed() }
}
