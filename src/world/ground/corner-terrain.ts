import { beforeLoad } from '../../core/declare'
import { guard } from '../../core/guard'
import { installer } from '../../core/units'
import { MAPS } from '../../data'
import type { MapId } from '../../data/maps'
import { G } from '../../game'
import { terrainGround } from './bake'
import { MATERIALS } from './terrain-bake'
import type { Picture } from '../../core/core.types'

declare module '../../data/types' {
  interface MapDef {
    /** One material a tile corner: h + 1 rows of w + 1 characters. */
    terrain?: { set: string; v: string[] }
  }
}

/** Grounds painted from a grid of corner materials instead of a picture. */
export interface TerrainModule {
  /** By map. */
  cache: Record<string, Picture>
  sets: Record<string, Record<string, string>>
  /** Settles once a map's ground is painted, or has failed. */
  ready: (id: MapId) => Promise<void>
}

const images = MATERIALS.map((m) => m.path)
const making = new Map<string, Promise<unknown>>()

/** Paints a map's ground, once while it is kept. */
async function paint(id: string): Promise<void> {
  const { assets, terrain } = G
  const { w, h, terrain: corners } = MAPS[id]!
  await assets.load(images)
  if (!images.some((path) => assets.img[path])) return
  terrain.cache[id] = await terrainGround({
    map: { w, h, terrain: corners },
    sets: terrain.sets,
    textures: images.map((path) => assets.img[path] ?? null),
  })
}

const terrain = (): TerrainModule => ({
  cache: {},
  sets: {
    mountain: Object.fromEntries(MATERIALS.map(({ letter }) => [letter, letter])),
    grass_path: { 0: 'g', 1: 'p' },
  },
  ready: async (id) => {
    const map = MAPS[id]
    if (!map?.terrain) return
    const { cache } = G.terrain
    if (!cache[id]) {
      const work = making.get(id) ?? guard('ground', () => paint(id))
      making.set(id, Promise.resolve(work))
      await work
      making.delete(id)
    }
    if (cache[id]) G.assets.img[map.ground] = cache[id]
  },
})

export const installers = [
  installer('v116', (u) => {
    G.terrain = terrain()
    beforeLoad(u, '*', 'ground', () => {
      G.ui.mmMap = null
    })
  }),
]
