/*
 * Assembles the shared `G` from plain objects and recording functions, runs the installers found
 * under `src/cat` on top, and hands a test a small set of controls over the result. A test lays
 * out soil, walls, things and bag slots, sets keys or the stick, then calls `run`, which moves a
 * clock of its own and updates the player step by step. What the cat causes can be read back from
 * `said`, `sounds` and the state in `G.S`. As there is one `G`, each call of `cat` empties it
 * first, and controls from an earlier call no longer match it.
 */
import { vi } from 'vitest'
import { clean } from './clean'
import { clock } from '../../src/core/now'
import { seedRandom } from '../../src/core/random'
import type { BagSlot, Soil, State } from '../../src/core/saves/state'
import { type Installer, installAll } from '../../src/core/units'
import { util } from '../../src/core/util'
import { MANIFEST } from '../../src/data'
import type { Dir, MapDef } from '../../src/data/types'
import { G } from '../../src/game'
import type { Option } from '../../src/interface/interface.types'
import { queries } from '../../src/world/queries'
import type { Entity } from '../../src/world/world.types'

/**
 * Eager loading makes the installers available without awaiting. Test files are left out because
 * importing them would register their tests here too.
 */
const features = import.meta.glob<{ installers?: readonly Installer[] }>(
  ['../../src/cat/**/*.ts', '!../../src/cat/**/*.types.ts', '!../../src/cat/**/*.test.ts'],
  { eager: true },
)

const SIZE = 40
/**
 * Tile arguments (`tx`, `ty`) count squares of 32 pixels, while `x` and `y` are pixels: `at(320,
 * 320)` is the corner of tile 10,10.
 */
interface CatTest {
  /** Toasts and floating texts, newest last. */
  said: string[]
  sounds: string[]
  /** Runs steps of the cat for a while, with the stick held where it is. */
  run: (seconds: number, stick?: [x: number, y: number], fps?: number) => void
  /**
   * The key counts for the first step of the next `run` only, which then clears it.
   */
  press: (key: string) => void
  /** Puts a thing into the world by its blocking box. */
  put: (t: string, x: number, y: number, more?: Partial<Entity>) => Entity
  wall: (tx: number, ty: number) => void
  soil: (tx: number, ty: number, soil?: Partial<Soil>) => Soil
  bag: (...slots: (BagSlot | null)[]) => void
  at: (x: number, y: number, dir?: Dir) => void
  /** Picks an option of the choice on show. */
  pick: (label: string) => void
}

/** The cat's own rules on a plain map without a page: the real bag, load, steps and actions. */
export function cat(map = 'farm', outdoor = true): CatTest {
  // A fixed seed gives each call the same course of chance, whatever ran before.
  seedRandom(5)
  vi.useFakeTimers()
  clean()
  const said: string[] = []
  const sounds: string[] = []
  const nothing = (): void => {}
  const tell = (text: string): void => void said.push(text)
  const solid = Array.from({ length: SIZE }, () => Array<boolean>(SIZE).fill(false))
  // Rows are copied one by one, so a wall set in `solid` doesn't turn up in `water`.
  const water = solid.map((row) => [...row])
  let options: readonly Option[] = []
  let now = 0
  // Time stands still except in `run`, which adds to `now`; the fake timers of `vi` are not moved
  // by it.
  clock.tick = () => now

  const rows = (c: string): string[] => Array.from({ length: SIZE }, () => c.repeat(SIZE))
  const record = {
    w: SIZE,
    h: SIZE,
    outdoor,
    types: rows('G'),
    triggers: [],
    diggable: [],
  } as unknown as MapDef
  // Holds part of a `State` only, and the cast hides that: a rule that reads another field finds
  // undefined until it is added here.
  const S = {
    ...{
      year: 1,
      season: 0,
      day: 1,
      minutes: 600,
      weather: 'sun',
      copper: 0,
      energy: 100,
      maxEnergy: 270,
      water: 10,
    },
    ...{
      inv: Array<null>(24).fill(null),
      sel: 0,
      stats: { earned: 0 },
      flags: {},
      settings: { lazyMode: false },
    },
    farm: { soil: {}, debris: [], granary: {}, shed: {}, piles: [], storage: false },
    equip: { back: null, coat: null },
  } as unknown as State
  const soilAt = (tx: number, ty: number): Soil | null => S.farm.soil[`${tx},${ty}`] ?? null
  Object.assign(MANIFEST, {
    objects: { ...MANIFEST.objects, woodpile: {}, woodpile_s: {}, woodpile_wet: {}, woodpile_s_wet: {} },
  })

  // `more` is spread last, so it can replace even the box. The default box is 32 wide and 16 high,
  // around the foot of the thing.
  const put: CatTest['put'] = (t, x, y, more = {}) => {
    const rect: Entity['rect'] = [x - 16, y - 14, x + 16, y + 2]
    const e = {
      kind: 'obj',
      t,
      x,
      y,
      s: { w: 32, h: 32, foot: [16, 30] },
      fade: 1,
      sx: x - 16,
      sy: y - 30,
      rect,
      ...more,
    }
    G.world.ents.push(e as Entity)
    G.world.rebuild()
    return e as Entity
  }
  Object.assign(G, {
    util,
    S,
    assets: { img: {} },
    audio: { sfx: (name: string) => void sounds.push(name) },
    camera: { x: 0, y: 0, shake: nothing },
    view: { scale: 1 },
    run: { playing: true, underWay: true },
    transition: {
      busy: false,
      // Runs the task and `done` at once, so `busy` never has to turn true.
      run: (task: () => void, o: { done?: () => void } = {}) => {
        task()
        o.done?.()
      },
    },
    time: { daylight: () => 1 },
    save: { write: () => true },
    warp: vi.fn(),
    day: { sleep: vi.fn() },
    input: {
      move: { x: 0, y: 0, run: false },
      pressed: {} as Record<string, boolean>,
      keys: {} as Record<string, boolean>,
      aim: null,
      aimFire: null,
      touch: true,
      mouse: { in: false },
      hit: (...names: string[]) => names.some((n) => G.input.pressed[n]),
      holdUse: () => Boolean(G.input.keys['e']),
      haptic: nothing,
    },
    ui: {
      toast: tell,
      floatText: (_x: number, _y: number, text: string) => tell(text),
      say: (_who: string, text: string, thought = '') => tell(text + thought),
      // Only the title is recorded; the options are kept for `pick`, until another choice replaces
      // them.
      choice: (title: string, list: readonly Option[]) => {
        tell(title)
        options = list
      },
      ...{
        hud: nothing,
        hotbar: nothing,
        menu: nothing,
        toastLater: null,
        panelName: null,
        blocking: () => false,
      },
    },
    ui110: {},
    update220: {},
    v192: { pieceAt: () => null },
    farm: {
      soilAt,
      // Tilling depends on the map's id, so on a map other than `farm` it is refused everywhere.
      canTill: (tx: number, ty: number) => !soilAt(tx, ty) && G.world.id === 'farm',
      reason: () => '',
      till: (tx: number, ty: number) => (S.farm.soil[`${tx},${ty}`] = { wet: false, crop: null }),
      plant: (tx: number, ty: number, seed: string) => {
        const soil = soilAt(tx, ty)
        if (!soil || soil.crop) return 'occupied'
        soil.crop = { id: seed, days: 0, stage: 0 }
        return 'ok'
      },
      // Answers whether there is soil, and leaves its `wet` as it was.
      water: (tx: number, ty: number) => Boolean(soilAt(tx, ty)),
      harvest: (tx: number, ty: number) => {
        soilAt(tx, ty)!.crop = null
        return true
      },
      nightly: nothing,
    },
    v110: {
      migrate: (old: State) => old,
      ...{ label: () => null, act: () => false, preview: () => null, useItem: () => false, onLoad: nothing },
      ...{ canalAt: () => null, refreshGranary: nothing, prevWx: null, dayKey: () => 1001 },
      granaryCount: () => Object.values(S.farm.granary).reduce((sum, n) => sum + n, 0),
    },
    world: {
      ...queries(),
      ...{ id: map, map: record, solid, water, ents: [], buckets: {}, npcs: [], time: 0, ctxMain: null },
      ...{ load: nothing, refreshSites: nothing, burst: nothing, footstep: nothing, draw: nothing },
      addObj: (t: string, x: number, y: number, o: Partial<Entity>) => put(t, x, y, o),
      removeEnt: (e: Entity) => {
        G.world.ents = G.world.ents.filter((other) => other !== e)
        G.world.rebuild()
      },
      // Lists each thing under every tile its box touches. The right and bottom edges are
      // exclusive, hence the `- 1`: a box from 320 to 352 stays in column 10. A thing put at
      // 320,320 has the box 304,306 to 336,322 and lands in four tiles, 9 and 10 both ways.
      rebuild: () => {
        G.world.buckets = {}
        for (const e of G.world.ents) {
          if (!e.rect || e.nb) continue
          for (let ty = Math.floor(e.rect[1] / 32); ty <= Math.floor((e.rect[3] - 1) / 32); ty++)
            for (let tx = Math.floor(e.rect[0] / 32); tx <= Math.floor((e.rect[2] - 1) / 32); tx++)
              (G.world.buckets[`${tx},${ty}`] ??= []).push(e)
        }
      },
    },
  })
  // Comes after the assignment, so that installers find these parts in place, and before `place`,
  // since `G.player` is not among them.
  installAll(Object.values(features).flatMap((f) => f.installers ?? []))
  G.player.place(320, 320)

  return {
    said,
    sounds,
    // Half a second at 60 fps makes 30 steps; the clock counts milliseconds, `update` takes
    // seconds. Without `stick` the last direction stays held, so pass `[0, 0]` to let go.
    run: (seconds, stick, fps = 60) => {
      if (stick) Object.assign(G.input.move, { x: stick[0], y: stick[1] })
      for (let i = Math.round(seconds * fps); i > 0; i--) {
        now += 1000 / fps
        G.player.update(1 / fps)
        for (const key in G.input.pressed) delete G.input.pressed[key]
      }
    },
    press: (key) => {
      G.input.pressed[key] = true
    },
    put,
    wall: (tx, ty) => {
      solid[ty]![tx] = true
    },
    soil: (tx, ty, soil = {}) => (S.farm.soil[`${tx},${ty}`] = { wet: false, crop: null, ...soil }),
    bag: (...slots) => {
      // Always 24 slots: missing ones become null, and any beyond the 24th are dropped.
      S.inv = Array.from({ length: 24 }, (_, i) => slots[i] ?? null)
    },
    at: (x, y, dir) => G.player.place(x, y, dir),
    // The label must match exactly, and an unknown one throws; an option without an action does
    // nothing.
    pick: (label) => options.find(([text]) => text === label)![1]?.(),
  }
}
