/*
 * Sets up a farm that runs under vitest without a page: the units of `src/farm` are installed on a
 * `G` whose world, player, bag and interface are small stubs. `yard` fills `G` first, installs the
 * units over it, and then returns the handles a test works with. The state, the bag, the told
 * texts and the open choice are shared by stubs and handles, so whatever a feature does through
 * `G` shows in the handles at once. `G`, `MAPS.farm` and the clock belong to their modules, so a
 * second yard takes the place of the first.
 */
import { vi } from 'vitest'
import { clean } from './clean'
import type { PreviewInfo } from '../../src/cat/cat.types'
import { seasonDefaults } from '../../src/calendar/season.state'
import { clock } from '../../src/core/now'
import { seedRandom } from '../../src/core/random'
import type { Soil, State } from '../../src/core/saves/state'
import { installAll, type Installer } from '../../src/core/units'
import { util } from '../../src/core/util'
import { DATA, MAPS } from '../../src/data'
import { farm as shippedYard } from '../../src/data/maps/farm'
import type { MapDef, WeatherCode } from '../../src/data/types'
import { G } from '../../src/game'
import type { Option } from '../../src/interface/interface.types'
import type { Entity } from '../../src/world/world.types'
import { installers as realWorld } from '../../src/world/world'

/**
 * Loaded eagerly, so the modules are there at once and `yard` need not be async. Test files are
 * kept out because importing one would register its tests here too.
 */
const features = import.meta.glob<{ installers?: readonly Installer[] }>(
  ['../../src/farm/**/*.ts', '!../../src/farm/**/*.types.ts', '!../../src/farm/**/*.test.ts'],
  { eager: true },
)

const W = 60
const H = 58
/** A yard of plain grass with a stream along its east side, in column 50. */
const plain = (): MapDef => {
  // A row is 50 + 1 + (60 - 51) = 60 characters, just as wide as `W`, with the stream at index 50.
  const rows = (stream: string, rest: string): string[] =>
    Array.from({ length: H }, () => rest.repeat(50) + stream + rest.repeat(W - 51))
  return {
    name: '小院',
    w: W,
    h: H,
    ground: '',
    outdoor: true,
    solid: rows('1', '0'),
    water: rows('1', '0'),
    types: rows('W', 'G'),
    diggable: [],
    objects: [],
    debris: [],
    preTilled: [],
    triggers: [],
    spawn: { x: 0, y: 0, dir: 'down' },
    npcs: [],
    ambient: 'outdoor',
  }
}

export interface YardTest {
  /** What the cat was told, newest last. */
  said: string[]
  /**
   * Counts by item id. An id never added is missing rather than 0, and taking more than there is
   * leaves a negative count.
   */
  bag: Record<string, number>
  till: (tx: number, ty: number, soil?: Partial<Soil>) => Soil
  /** A straight canal, dug from its first tile on. */
  canal: (x0: number, x1: number, ty: number) => void
  /** Sleeps one night into a day with this weather. */
  night: (weather?: WeatherCode) => void
  /**
   * Moves the date only: no night passes and the weather stays. Without `year` it goes back to
   * year 1.
   */
  date: (season: number, day: number, year?: number) => void
  /** Picks the option of the open choice that begins so. */
  pick: (label: string) => void
  /** What the open choice offers. */
  options: () => string[]
}

/**
 * The farm's rules without a page: the bag is a count, actions hit at once. On a plain yard whose things are only
 * listed, or on the shipped one with everything that stands in it. `more` adds other features' installers.
 */
export function yard(shipped = false, more: readonly Installer[] = []): YardTest {
  seedRandom(5)
  clean()
  const said: string[] = []
  const bag: Record<string, number> = {}
  // The shipped map is copied, so a test that changes its yard leaves the imported map as it was
  // for the next one.
  const map = shipped ? structuredClone(shippedYard) : plain()
  MAPS.farm = map
  const grid = (rows: string[]): boolean[][] => rows.map((row) => [...row].map((c) => c === '1'))
  const solid = grid(map.solid)
  const tell = (text: string): void => void said.push(text)
  const nothing = (): void => {}
  let choice: readonly Option[] = []
  const add = (id: string, n = 1): number => {
    bag[id] = (bag[id] ?? 0) + n
    return 0
  }
  const S = {
    year: 1,
    season: 0,
    day: 1,
    minutes: 600,
    weather: 'sun',
    water: 10,
    energy: 100,
    recipes: ['canal', 'compost'],
    stats: { cleared: 0 },
    flags: {},
    farm: { soil: {}, debris: [], canal: {}, placed: [], sitePositions: {} },
  } as unknown as State
  // Replaces each of these members of `G` whole, so it must come before the install: units may
  // then put their own functions over the stubs, as `tire` in year.ts does with `G.inv.spend`.
  Object.assign(G, {
    util,
    S,
    dtFrame: 0.016,
    assets: { img: {}, all: () => [], load: async () => {} },
    world: {
      id: 'farm',
      map,
      ents: [] as Entity[],
      buckets: {},
      time: 0,
      inBounds: (tx: number, ty: number) => tx >= 0 && ty >= 0 && tx < W && ty < H,
      // Beyond the grid a tile is solid but not water.
      tileSolid: (tx: number, ty: number) => solid[ty]?.[tx] ?? true,
      isWater: (tx: number, ty: number) => solid[ty]?.[tx] ?? false,
      tileHasBlocker: (tx: number, ty: number) => Boolean(G.world.buckets[`${tx},${ty}`]?.length),
      entAtTile: () => null,
      actAt: () => null,
      addObj: (t: string, x: number, y: number, o = {}) => {
        const e = { t, x, y, s: {}, ...o } as unknown as Entity
        G.world.ents.push(e)
        return e
      },
      load: nothing,
      update: nothing,
      draw: nothing,
      drawBody: nothing,
      burst: nothing,
      rebuild: nothing,
      refreshSites: nothing,
      removeEnt: (e: Entity) => void G.world.ents.splice(G.world.ents.indexOf(e), 1),
    },
    player: {
      x: 0,
      y: 0,
      state: 'move',
      repeatT: 0,
      sensor: () => [0, 0],
      targetTile: () => [0, 0],
      toolPreview: () => ({ ok: false }) as PreviewInfo,
      useTool: nothing,
      interact: nothing,
      update: nothing,
      drawOverhead: nothing,
      clearDebris: nothing,
      place: (x: number, y: number) => void Object.assign(G.player, { x, y }),
      startAction: (_: string, __: number, hit?: (() => void) | null) => hit?.(),
    },
    inv: {
      add,
      hold182: add,
      count: (id: string) => bag[id] ?? 0,
      has: (...ids: string[]) => ids.some((id) => bag[id]),
      takeId: (id: string, n = 1) => add(id, -n),
      sel: () => null,
      hold: () => true,
      spend: nothing,
      wear: () => true,
      broken: () => false,
    },
    safe182: { fits: () => true },
    ui: {
      toast: tell,
      floatText: (_x: number, _y: number, text: string) => tell(text),
      say: (_who: string, _sound: string, thought: string) => tell(thought),
      dialog: nothing,
      // The options stay until another choice replaces them; picking one doesn't clear the list.
      choice: (title: string, options: readonly Option[]) => {
        tell(title)
        choice = options
      },
      hud: nothing,
      hotbar: nothing,
      init: nothing,
      updateHint: nothing,
      blocking: () => false,
    },
    input: { holdUse: () => false, haptic: nothing },
    acts: { run: (e: Entity) => void G.v110.act(e) },
    run: { playing: true, underWay: true },
    transition: { busy: false },
    camera: { shake: nothing, snap: nothing },
    save: { write: () => true },
    day: { sleep: nothing },
    time: { shopOpen: () => true, daylight: () => 1 },
  })
  // The clock stands at 0 and timers wait for the test to advance them. Both are set before the
  // install, so a timer started by an installer is a fake one too.
  clock.tick = () => 0
  vi.useFakeTimers()
  installAll([
    ...(shipped ? realWorld : []),
    ...Object.values(features).flatMap((f) => f.installers ?? []),
    ...more,
  ])
  // Laid over `G.v110` after the install, or an installer could put its own answers back.
  Object.assign(G.v110, { room: () => 99, cap: () => 40, hasBasket: () => false, granaryCap: 160 })
  seasonDefaults(G.v110.migrate(S))

  return {
    said,
    bag,
    till: (tx, ty, soil = {}) => (S.farm.soil[`${tx},${ty}`] = { wet: false, crop: null, fert: 50, ...soil }),
    // Digs in either direction with both ends included: from 49 to 47 it digs 49, 48 and 47, then
    // stops at 46. The water is worked out once, after the last tile.
    canal: (x0, x1, ty) => {
      const step = x1 < x0 ? -1 : 1
      for (let tx = x0; tx !== x1 + step; tx += step) S.farm.canal[`${tx},${ty}`] = { silt: 0 }
      G.v110.flow()
      G.v110.irrigate()
    },
    // The old weather is kept in `prevWx` before it is overwritten, and the date turns before
    // `nightly` runs, so the farm's night already sees the new day. After the last day of season 3
    // comes day 1 of season 0, a year later.
    night: (weather = 'sun') => {
      G.v110.prevWx = S.weather
      if (++S.day > DATA.cfg.seasonDays) {
        S.day = 1
        S.season = (S.season + 1) % 4
        if (S.season === 0) S.year++
      }
      S.weather = weather
      G.farm.nightly(weather === 'rain')
    },
    date: (season, day, year = 1) => Object.assign(S, { season, day, year }),
    // The first option that begins so is taken. If none does, this throws and the test fails right
    // here; an option without an action does nothing.
    pick: (label) => choice.find(([text]) => String(text).startsWith(label))![1]?.(),
    options: () => choice.map(([text]) => String(text)),
  }
}
