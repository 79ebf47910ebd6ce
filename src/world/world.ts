/*
 * Builds the one loaded world and keeps its list of things and the indexes made from it in step.
 * load reads a map's record, fills the grids and places the things through addObj; rebuild then
 * derives the blocking buckets and the lights from the list. The installer joins this with the
 * queries, the updates and the drawing into G.world, and the parts reach each other through that
 * object when they are called. Adding a thing does not index it, so rebuild has to follow.
 */
import { join } from '../core/join'
import { installer } from '../core/units'
import type { Rect } from '../core/util'
import { MANIFEST, MAPS } from '../data'
import type { Box } from '../data/types'
import { tileKey } from '../farm/tiles'
import { G } from '../game'
import { drawing } from './draw'
import { frozen } from './ice'
import { queries } from './queries'
import { life } from './update'
import type { Entity, World } from './world.types'

const MEADOW = 'assets/maps/farm_meadow.webp'

/**
 * Boxes are given relative to the foot point: a box from -5 to 5 at x 50 covers 45 to 55.
 */
const boxAt = (x: number, y: number, b: Box): Rect => [x + b[0], y + b[1], x + b[2], y + b[3]]
const grid = (rows: readonly string[]): boolean[][] => rows.map((row) => Array.from(row, (c) => c === '1'))

/** The loaded map: its record, its grids and the things that stand in it. */
const loading = () =>
  ({
    load: (id) => {
      const W = G.world
      const map = MAPS[id]
      // Thrown before the first assignment, so an unknown id leaves the loaded map whole.
      if (!map) throw new Error(`no map "${id}"`)
      W.id = id
      W.map = map
      // Undefined while the picture has not arrived; the map loads all the same.
      W.img = G.assets.img[map.ground]
      W.meadow = id === 'farm' ? (G.assets.img[MEADOW] ?? null) : null
      W.solid = grid(map.solid)
      W.water = grid(map.water)
      W.ents = []
      for (const o of map.objects) {
        if (id === 'farm' && (o.t === 'fence_h' || o.t === 'fence_v')) continue
        W.addObj(o.t, o.x, o.y, o)
      }
      if (id === 'farm') {
        W.addFarmFences()
        for (const d of G.S.farm.debris) W.addDebris(d)
        W.refreshSites(false)
        // Placed things stand in the middle of their tile, two pixels above its lower edge: tile
        // 3,2 gives 112, 94.
        for (const p of G.S.farm.placed)
          W.addObj(p.t, p.tx * 32 + 16, p.ty * 32 + 30, { act: 'placedobj', pref: p })
      }
      W.npcs = map.npcs.map((n) => ({ kind: 'npc', ...n, frame: 0, t: 0 }))
      G.village.onLoad(W)
      G.hooks.onLoad(W)
      // Comes after the village and the hooks, so that things they add to the list are indexed
      // too.
      W.rebuild()
      G.fx.onLoad(W)
      W.particles = []
      W.ripples = []
      W.spawnCritters()
    },

    addObj: (t, x, y, o = {}) => {
      const s = MANIFEST.objects[t]
      if (!s) {
        console.warn('no sprite', t)
        return null
      }
      const { box = s.collide, ...own } = o
      const place = { t, x, y, s, sx: x - s.foot[0], sy: y - s.foot[1] }
      // place is spread last, so position, sprite and corner come from the arguments even when a
      // whole map object is passed as o; kind, fade and flat can be overridden by it.
      const e: Entity = { kind: 'obj', fade: 1, flat: s.flat, ...own, ...place }
      if (box) e.rect = boxAt(x, y, box)
      if (t === 'blk') e.hidden = true
      G.world.ents.push(e)
      return e
    },

    addDebris: (d) => {
      const e = G.world.addObj(d.t, d.tx * 32 + 16, d.ty * 32 + 28)
      if (!e) return null
      // Extends the entity that is already in the list. The sort is the key without its final
      // digits, so weed2 becomes weed.
      return Object.assign(e, { kind: 'debris', tx: d.tx, ty: d.ty, ref: d, dtype: d.t.replace(/\d+$/, '') })
    },

    removeEnt: (e) => {
      const W = G.world
      const i = W.ents.indexOf(e)
      if (i >= 0) W.ents.splice(i, 1)
      W.rebuild()
    },

    rebuild: () => {
      const W = G.world
      // The tufts are marked only when the effects already hold this map; lite spares that work
      // while many things are added.
      if (G.fx.id === W.id && !W.lite) G.fx.tuftsDirty = true
      W.buckets = {}
      W.lights = []
      for (const e of W.ents) {
        // A thing with nb keeps its rect for interaction but stays out of the buckets, so it does
        // not block.
        if (e.rect && !e.nb) {
          const [x0, y0, x1, y1] = e.rect
          // The last pixel counts from one whole pixel on; clearing debris undoes exactly these entries.
          for (let ty = Math.floor(y0 / 32); ty <= Math.floor((y1 - 1) / 32); ty++)
            for (let tx = Math.floor(x0 / 32); tx <= Math.floor((x1 - 1) / 32); tx++)
              (W.buckets[tileKey(tx, ty)] ??= []).push(e)
        }
        const win = e.t === 'house'
        for (const [dx, dy] of e.s.light ?? [])
          W.lights.push({ x: e.x + dx, y: e.y + dy, r: win ? 60 : 80, win, e })
      }
    },

    // Construction supplies the buildings.
    refreshSites: () => {},
    refreshForge: (rebuild) => G.world.refreshSites(rebuild),

    // The yard has no ring of fences; whoever changes its enclosure still asks for it to be indexed anew.
    addFarmFences: () => {},
    rebuildFarmFences: () => {
      if (G.world.id === 'farm') G.world.rebuild()
    },
  }) satisfies Partial<World>

export const installers = [
  installer('world', () => {
    join('world', {
      id: null,
      map: null,
      meadow: null,
      solid: [],
      water: [],
      ents: [],
      buckets: {},
      lights: [],
      npcs: [],
      particles: [],
      ripples: [],
      butterflies: [],
      fireflies: [],
      birds: [],
      squirrels: [],
      birdWait: 8,
      critterDay: false,
      time: 0,
      get frozen() {
        return frozen()
      },
      ctxMain: null,
      ...loading(),
      ...queries(),
      ...life(),
      ...drawing(),
    })
  }),
]
