import { guard } from './guard'
import { dropCopies } from '../effects/things/copies'
import { MAPS } from '../data'
import type { MapId } from '../data/maps'
import { G } from '../game'
import { resetSurface } from './errors'
import { loadStep } from './declare'
import { soon } from './screen/pictures'
import { wait } from './time/fade'
import { clock } from './time/now'
import { installer } from './units'

export interface MemoryTrim {
  trim: (level: number) => void
}

export interface GroundRelease {
  /** Releases so far. */
  freed: number
  /** Lets go of the large ground pictures that the given map doesn't need. */
  release: (map: string) => void
  /** Settles in the dark, before `world.load`, once the map's pictures are there or 8 s have passed. */
  ready: (map: MapId) => Promise<void>
}

export interface SceneWarm {
  /** The screen is dark and the next scene not ready yet: the loop draws nothing of the world. */
  dark: boolean
  /** Has the scene paint what it keeps, a little at a time. */
  warm: () => Promise<void>
}

/** So wide a strip of a new scene a weak phone paints within half a second. */
const STRIP = 128
/** Ms of painting after which the loop has its turn: each turn makes the dark longer. */
const LONGEST_STEP = 200
/** After so many ms what is left to paint ahead waits for the first frames, in which it grows light. */
const ENOUGH = 400

export const villageGround = (): string => MAPS.yunxi!.ground

/** Drops what the effects and the maps have drawn ahead: it is made again when needed. */
function dropCaches(): void {
  dropCopies(G.fx.litCache)
  dropCopies(G.fx.silCache)
  G.ui.mmMap = null
}

function forget(id: MapId): void {
  const { img } = G.assets
  const { ground } = MAPS[id]!
  const picture = img[ground] ?? G.terrain.cache[id]
  if (!picture) return
  if ('close' in picture) picture.close()
  delete img[ground]
  delete G.terrain.cache[id]
  G.mapPictures.freed++
}
const leaving = new Map<MapId, ReturnType<typeof setTimeout>>()
/** Lets go of the large grounds that nobody needs on this map, or will soon. */
function release(map: string): void {
  for (const id of Object.keys(MAPS) as MapId[]) {
    const { large } = MAPS[id]!
    clearTimeout(leaving.get(id))
    if (!large || id === map || large.keptIn?.some((one) => one === map)) continue
    if (large.keptFor) leaving.set(id, setTimeout(forget, large.keptFor, id))
    else forget(id)
  }
  dropCaches()
}

async function ready(map: MapId): Promise<void> {
  clearTimeout(leaving.get(map))
  // the cabin's and the yard's own pieces are few and small, and every evening leads home
  const loads = [map, 'furniture'].map((name) => G.assets.load(G.assets.of(name)))
  await soon(Promise.all([...loads, G.terrain.ready(map)]))
}

/** Seconds of a bad connection are no reason to walk on bare ground for the rest of the day. */
const AGAIN = 5000
let late: ReturnType<typeof setTimeout> | undefined
/** What the dark didn't wait for shows when it comes, as long as the cat is still there. */
async function catchUp(id: MapId, ground: string): Promise<void> {
  // its ground may be there long before the last of its things
  await soon(Promise.all([G.assets.load(G.assets.of(id)), G.terrain.ready(id)]))
  if (G.world.id !== id) return
  const picture = G.assets.img[ground]
  if (!picture) {
    clearTimeout(late)
    late = setTimeout(catchUp, AGAIN, id, ground)
    return
  }
  G.world.img = picture
  G.calendar.dressAll(G.world)
  G.fx.onLoad(G.world)
  G.ui.mmMap = null
}

export const installers = [
  installer('v190_guard', () => {
    G.memory = {
      trim(level) {
        guard('memory', () => {
          dropCaches()
          if (!G.bigmap.open) G.bigmap.base = null
          G.errors.record('N', `trim ${level}`)
        })
      },
    }
  }),
  installer('v191_perf', (u) => {
    G.scene = {
      dark: false,
      async warm() {
        const { camera, view, world } = G
        const ctx = view.ctx!
        const { w, h } = view
        const steps: (() => void)[] = []
        for (let x = 0; x < w; x += STRIP)
          steps.push(() => {
            world.plain = true
            try {
              world.draw(ctx, { x: camera.x + x, y: camera.y }, Math.min(STRIP, w - x), h)
            } finally {
              world.plain = false
            }
          })
        // behind an open panel the loop draws too seldom to do without a whole picture
        const least = steps.length + (G.ui.panelName ? 1 : 0)
        for (let i = 0; i < 4; i++) steps.push(() => world.draw(ctx, camera, w, h))
        const start = clock.tick()
        let began = start
        for (const [i, step] of steps.entries()) {
          if (i >= least && clock.tick() - start > ENOUGH) return
          if (clock.tick() - began > LONGEST_STEP) {
            await wait(0)
            began = clock.tick()
          }
          if (!guard('new scene', step)) return resetSurface(ctx)
        }
      },
    }
    // The new scene builds its ground while the screen is dark.
    u.extend('transition', 'run', (prev) => (task, options) => {
      prev(
        async () => {
          G.scene.dark = true
          try {
            await task()
            await wait(0)
            await soon(G.fx.landReady())
            await G.scene.warm()
          } finally {
            G.scene.dark = false
          }
        },
        { hold: 160, ...options },
      )
    })
  }),
  installer('v192_mem', (u) => {
    G.mapPictures = {
      freed: 0,
      release(map) {
        guard('memory', () => release(map))
      },
      ready: (map) => ready(map),
    }
    loadStep(u, '*', 'memory', ({ id, map }) => {
      const { ground, terrain } = map!
      clearTimeout(late)
      // other baked grounds are made as the cat enters
      if ((terrain || !ground.startsWith('terrain:')) && !G.assets.img[ground]) void catchUp(id!, ground)
      G.mapPictures.release(id!)
    })
  }),
]
