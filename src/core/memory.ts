import { guard } from './guard'
import { dropCopies } from '../effects/things/copies'
import { MAPS } from '../data'
import type { MapId } from '../data/maps'
import { G } from '../game'
import { resetSurface } from './errors'
import { loadStep } from './declare'
import { soon } from './screen/pictures'
import { installer } from './units'

const VILLAGE = 'yunxi'
const MOUNTAIN = 'houshan'
const MINE = 'mine'
/** The mountain's baked ground is dear to make: who goes up often doesn't wait for it each time. */
const MOUNTAIN_KEPT = 180_000

export const villageGround = (): string | undefined => MAPS[VILLAGE]?.ground

/** Drops what the effects and the maps have drawn ahead: it is made again when needed. */
function dropCaches(): void {
  dropCopies(G.fx.litCache)
  dropCopies(G.fx.silCache)
  if (G.ui) G.ui.mmMap = null
}

/** Each of the large grounds takes over 20 MB: only the current map's stays. The town's waits while the cat is in its hidden places. */
const LARGE: readonly (readonly [MapId, ReadonlySet<string>])[] = [
  [VILLAGE, new Set([VILLAGE])],
  ['jiaowai', new Set(['jiaowai', 'granary', 'garden', 'roof', 'cellar'])],
]
function release(map: string): void {
  const { img } = G.assets
  for (const [id, wanted] of LARGE) {
    const ground = MAPS[id]?.ground
    const picture = ground && img[ground]
    if (wanted.has(map) || !picture) continue
    if ('close' in picture) picture.close()
    delete img[ground]
    G.mem192.freed++
  }
  dropCaches()
}

async function ready(map: MapId): Promise<boolean> {
  // the cabin's and the yard's own pieces are few and small, and every evening leads home
  const loads: Promise<unknown>[] = [map, 'furniture'].map((name) => G.assets.load(G.assets.of(name)))
  loads.push(G.terrain.ready(map))
  await soon(Promise.allSettled(loads))
  const { ground = '', terrain } = MAPS[map] ?? {}
  // other baked grounds are made as the cat enters
  return (ground.startsWith('terrain:') && !terrain) || !!G.assets.img[ground]
}

/** Forgets the mountain's ground some time after the cat has left it. */
function makeMountainTimer(): (map: string) => void {
  let timer: ReturnType<typeof setTimeout> | undefined
  const up = (map: string | null): boolean => map === MOUNTAIN || map === MINE
  return (map) => {
    clearTimeout(timer)
    if (up(map) || !G.terrain?.cache) return
    timer = setTimeout(() => {
      if (up(G.world.id)) return
      const { cache } = G.terrain
      const ground = cache[MOUNTAIN]
      if (!ground) return
      delete G.assets.img[`terrain:${MOUNTAIN}`]
      delete cache[MOUNTAIN]
      if ('close' in ground) ground.close()
      G.mem192.freed++
    }, MOUNTAIN_KEPT)
  }
}

export const installers = [
  installer('v190_guard', () => {
    G.mem190 = {
      trim(level) {
        guard('memory', () => {
          dropCaches()
          if (G.bigmap && !G.bigmap.open) G.bigmap.base = null
          G.r181.record('N', `trim ${level}`)
        })
      },
    }
  }),
  installer('v191_perf', (u) => {
    G.perf191 = {
      warm() {
        const { ctx, w, h } = G.view
        const drawn = guard('new scene', () => {
          for (let i = 0; i < 4; i++) G.world.draw(ctx!, G.camera, w, h)
        })
        if (!drawn) resetSurface(ctx!)
      },
    }
    // The new scene builds its ground while the screen is dark.
    u.extend('transition', 'run', (prev) => (task, options) => {
      prev(
        async () => {
          await task()
          await soon(G.fx.landReady())
          G.perf191.warm()
        },
        { hold: 160, ...options },
      )
    })
  }),
  installer('v192_mem', (u) => {
    const leaveMountain = makeMountainTimer()
    G.mem192 = {
      freed: 0,
      release(map) {
        guard('memory', () => release(map))
      },
      ready: (map) => ready(map),
    }
    loadStep(u, '*', 'memory', ({ id, map }) => {
      const { ground } = map!
      // it took too long for the fade
      if (!ground.startsWith('terrain:') && !G.assets.img[ground])
        void G.assets.load([ground]).then(() => {
          if (G.world.id !== id || !G.assets.img[ground]) return
          G.world.img = G.assets.img[ground]
          G.fx.onLoad(G.world)
          G.ui.mmMap = null
        })
      G.mem192.release(id!)
      leaveMountain(id!)
    })
  }),
]
