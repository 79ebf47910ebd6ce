import { afterEach, vi } from 'vitest'
import { seedRandom } from '../../src/core/random'
import type { BagSlot, Soil } from '../../src/core/saves/state'
import { storage } from '../../src/core/saves/storage'
import { installAll, installer, type Installer } from '../../src/core/units'
import { DATA, MANIFEST, MAPS } from '../../src/data'
import type { MapId } from '../../src/data/maps'
import type { Dir, MapDef, WeatherCode } from '../../src/data/types'
import { G } from '../../src/game'
import type { NightReport, Option } from '../../src/interface/interface.types'
import type { Entity } from '../../src/world/world.types'
import { clean } from './clean'

const features = import.meta.glob<{ installers?: readonly Installer[] }>(
  ['../../src/*/**/*.ts', '!../../src/data/**', '!../../src/**/*.test.ts', '!../../src/**/*.types.ts'],
  { eager: true },
)
const installers = Object.values(features).flatMap((f) => f.installers ?? [])
const maps = structuredClone(MAPS)

/** Grass without anything on it, and a stream along its east side, in column 50. */
function meadow(): MapDef {
  const rows = (stream: string, rest: string): string[] =>
    Array.from({ length: 58 }, () => rest.repeat(50) + stream + rest.repeat(9))
  const none = { objects: [], debris: [], preTilled: [], diggable: [], triggers: [], npcs: [] }
  return { ...maps.farm!, ...none, solid: rows('1', '0'), water: rows('1', '0'), types: rows('W', 'G') }
}

export interface GameTest {
  /** What the player was told, newest last: messages, floating texts, questions and lines of talk. */
  said: string[]
  sounds: string[]
  /** Warnings and errors of the console. A test takes out those it expects; any other one fails it. */
  warned: string[]
  /** How many of each item the bag holds; a new number puts so many in. */
  bag: Record<string, number>
  /** Fills the bag's slots from the first on and empties the others. */
  slots: (...slots: (BagSlot | null)[]) => void
  /** What the open question offers. */
  options: () => string[]
  /** Picks the option of the open question that begins so. */
  pick: (label: string) => void
  /** Talks to a villager of the loaded village, and returns what was said. */
  talk: (villager: string) => string[]

  /** Lets the cat go on for a while, with the stick held where it is. */
  run: (seconds: number, stick?: readonly [x: number, y: number], fps?: number) => void
  press: (key: string) => void
  at: (x: number, y: number, dir?: Dir) => void

  /** Sets the date, with its weather and that of the days after: sun, when none is given. */
  date: (season: number, day: number, year?: number, sky?: readonly WeatherCode[]) => void
  /** Sleeps into a day with this weather, and gets up where the cat lay down. */
  night: (weather?: WeatherCode) => void
  /** What the last night's summary was given. */
  report: () => NightReport

  till: (tx: number, ty: number, soil?: Partial<Soil>) => Soil
  /** A straight canal, dug from its first tile on. */
  canal: (x0: number, x1: number, ty: number) => void
  wall: (tx: number, ty: number) => void
  /** Puts a thing into the world that fills about a tile. */
  put: (t: string, x: number, y: number, more?: Partial<Entity>) => Entity
}

const spoken = { warn: console.warn, error: console.error }
let warned: string[] = []
afterEach(() => {
  vi.useRealTimers()
  Object.assign(console, spoken)
  const surprises = warned
  warned = []
  if (surprises.length) throw new Error(`Unexpected in the console:\n${surprises.join('\n')}`)
})

/**
 * The whole game as it is played, without a page: every unit is installed, and what would be shown or heard is
 * recorded; screens are tried in `tests/play`. It is ten in the morning of the first day, and the cat stands with an
 * empty bag on the named map: the yard as an empty meadow when none is given. With `null` the title screen still
 * waits. Actions hit at once, except during `run`; `live` gives them their time always.
 */
export function game(map: MapId | 'meadow' | null = 'meadow', { live = false } = {}): GameTest {
  vi.useFakeTimers({ now: 1234 })
  seedRandom(5)
  const messages = warned
  console.warn = console.error = (...parts: unknown[]) => void messages.push(parts.map(String).join(' '))

  const said: string[] = []
  const sounds: string[] = []
  const tell = (text: unknown): void => void said.push(String(text))
  const nothing = (): void => {}
  let question: readonly Option[] = []
  let report: NightReport
  let timed = live

  // In the place of the page, below every layer that features put round it.
  const page = [
    installer('core', () => Object.assign(G.assets, { load: async () => {} }), 99),
    installer('v192_mem', () => Object.assign(G.mapPictures, { ready: async () => {} }), 99),
    installer(
      'audio',
      () => {
        G.audio.sfx = (name) => void sounds.push(name)
      },
      99,
    ),
    installer(
      'player',
      () => {
        const { startAction } = G.player
        G.player.startAction = (anim, seconds, hit, hitAt, after, kind) => {
          if (timed) return startAction(anim, seconds, hit, hitAt, after, kind)
          hit?.()
          after?.()
        }
      },
      99,
    ),
    installer(
      'ui',
      () => {
        Object.assign(G.ui, {
          toast: tell,
          floatText: (_x: number, _y: number, text: string) => tell(text),
          dialog: (lines, done) => {
            for (const [, text, thought] of lines) tell(thought ?? text)
            done?.()
          },
          choice: (title, options) => {
            tell(title)
            question = options
          },
          summary: (night, closed) => {
            report = night
            closed()
          },
          ...{ init: nothing, hud: nothing, hotbar: nothing, updateHint: nothing },
          ...{ minimap: nothing, closeAll: nothing },
        } satisfies Partial<typeof G.ui>)
      },
      99,
    ),
  ]
  clean()
  Object.assign(MAPS, structuredClone(maps))
  if (map === 'meadow') MAPS.farm = meadow()
  installAll([...installers, ...page])
  // Features write on the card of the day, and a new scene is drawn once ahead.
  G.ui.dateCard = G.layout.apply = nothing
  G.scene.warm = async () => {}
  G.inkConfirm = (message, yes, labels = {}) =>
    G.ui.choice(message, [[labels.yes ?? '确定', yes], [labels.no ?? '取消']])
  G.save.KEY = 'fenno_save_v111'
  for (const key of [G.save.KEY, `${G.save.KEY}__bak`]) storage.remove(key)
  G.S = G.newState()

  const enter = (id: MapId): void => {
    G.world.load(id)
    G.run.playing = G.run.underWay = true
  }
  if (map) {
    Object.assign(G.S, { minutes: 600, inv: Array(24).fill(null) })
    enter(map === 'meadow' ? 'farm' : map)
    const { x, y, dir } = G.world.map!.spawn
    G.player.place(x, y, dir)
  }
  if (map === 'meadow') {
    G.S.farm.debris = []
    G.world.ents = []
    G.world.rebuild()
  }
  said.length = sounds.length = 0

  const count = (id: string): number => G.S.inv.reduce((n, slot) => n + (slot?.id === id ? slot.n : 0), 0)
  const bag: Record<string, number> = new Proxy(
    {},
    {
      get: (none, id) => (typeof id === 'string' && id in DATA.items ? count(id) : Reflect.get(none, id)),
      set: (_, id: string, n: number) => {
        G.S.inv = G.S.inv.map((slot) => (slot?.id === id ? null : slot))
        const free = G.S.inv.indexOf(null)
        if (n && free < 0) throw new Error(`no room for ${id}`)
        if (n) G.S.inv[free] = { id, n }
        return true
      },
      deleteProperty: (_, id: string) => Reflect.set(bag, id, 0),
      ownKeys: () => [...new Set(G.S.inv.flatMap((slot) => slot?.id ?? []))],
      getOwnPropertyDescriptor: (_, id: string) =>
        count(id) ? { value: count(id), enumerable: true, configurable: true, writable: true } : undefined,
    },
  )

  return {
    said,
    sounds,
    warned: messages,
    bag,
    slots: (...slots) => {
      G.S.inv = Array.from({ length: 24 }, (_, i) => slots[i] ?? null)
    },
    options: () => question.map(([label]) => String(label)),
    pick: (label) => {
      const option = question.find(([text]) => String(text).startsWith(label))
      if (!option) throw new Error(`"${label}" is not among ${question.map(([text]) => text).join(', ')}`)
      option[1]?.()
    },
    talk: (villager) => {
      said.length = 0
      G.village.talk(G.village.people.find(({ id }) => id === villager)!)
      return [...said]
    },

    run: (seconds, stick, fps = 60) => {
      const before = timed
      timed = true
      if (stick) Object.assign(G.input.move, { x: stick[0], y: stick[1] })
      for (let i = Math.round(seconds * fps); i > 0; i--) {
        vi.advanceTimersByTime(1000 / fps)
        G.player.update(1 / fps)
        for (const key in G.input.pressed) delete G.input.pressed[key]
      }
      timed = before
    },
    press: (key) => {
      G.input.pressed[key] = true
    },
    at: (x, y, dir) => G.player.place(x, y, dir),

    date: (season, day, year = 1, sky = ['sun', 'sun', 'sun']) => {
      Object.assign(G.S, { season, day, year, weather: sky[0], tomorrow: sky[1] ?? 'sun' })
      const today = G.term.absDay(year, season, day)
      G.S.v114.fc = Object.fromEntries(sky.map((weather, i) => [today + i, weather]))
    },
    night: (weather = 'sun') => {
      const { id } = G.world
      const { x, y, dir } = G.player
      const { run } = G.transition
      G.S.tomorrow = weather
      G.transition.run = (task, { done } = {}) => {
        void task()
        void done?.()
      }
      if (G.transition.busy) throw new Error('nobody falls asleep during a fade')
      G.day.sleep()
      G.transition.run = run
      G.world.load(id!)
      G.player.place(x, y, dir)
    },
    report: () => report,

    till: (tx, ty, soil = {}) =>
      (G.S.farm.soil[`${tx},${ty}`] = { wet: false, crop: null, fert: 50, ...soil }),
    canal: (x0, x1, ty) => {
      const step = x1 < x0 ? -1 : 1
      for (let tx = x0; tx !== x1 + step; tx += step) G.S.farm.canal[`${tx},${ty}`] = { silt: 0 }
      G.canals.flow()
      G.canals.irrigate()
    },
    wall: (tx, ty) => {
      G.world.solid[ty]![tx] = true
    },
    put: (t, x, y, more = {}) => {
      const e: Entity = {
        ...{ kind: 'obj', t, x, y, fade: 1, sx: x - 16, sy: y - 30 },
        s: MANIFEST.objects[t] ?? { body: '', w: 32, h: 32, foot: [16, 30] },
        rect: [x - 16, y - 14, x + 16, y + 2],
        ...more,
      }
      G.world.ents.push(e)
      G.world.rebuild()
      return e
    },
  }
}
