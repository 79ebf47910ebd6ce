import { loadStep, sayName, standing } from '../../core/declare'
import { guard } from '../../core/guard'
import { installer } from '../../core/units'
import { MAPS } from '../../data'
import type { Box, MapDef, MapObject, WarpTarget } from '../../data/types'
import { G } from '../../game'
import { onJourney } from '../travel'
import type { Entity } from '../world.types'
import type { At, Space, SpaceDef, SpaceObject, Spaces } from './spaces.types'
import { drawStrip } from './strip'

/** What a small room's things have besides; both records carry it. */
interface Own {
  /** The room's own name for the thing. */
  spid?: string
  /** It is drawn as if it stood so many pixels further down. */
  later?: number
}
declare module '../../data/types' {
  interface MapObject extends Own, Pick<Entity, 'anim' | 'fps' | 'frame' | 'alpha' | 'hidden' | 'flat'> {}
}
declare module '../world.types' {
  interface Entity extends Own {}
}

const KIND = 'jw_sp:'
/** A pounce strikes between these moments of its flight, so far ahead of the cat. */
const STRIKE = [0.06, 0.36] as const
const REACH = [12, 8] as const
const T = 32
const SKY = 90000

const px = (box: Box): Box => [box[0] * T, box[1] * T, box[2] * T, box[3] * T]
export const at = (map: WarpTarget['map'], [x, y, dir = 'up']: At): WarpTarget => ({
  map,
  x: x * T,
  y: y * T,
  dir,
})

/** The map of a room, as every map is written down. */
function mapOf({ w, h, solid, floor = 'B', outdoor = false, objs = [], ...def }: SpaceDef): MapDef {
  const rows = (one: (x: number, y: number) => string): string[] =>
    Array.from({ length: h }, (_, y) => Array.from({ length: w }, (_, x) => one(x, y)).join(''))
  const [x, y, dir = 'up'] = def.enter
  return {
    name: def.name,
    ...{ w, h, outdoor, ground: def.ground, ambient: outdoor ? 'outdoor' : 'indoor' },
    solid: rows((tx, ty) => (solid?.(tx, ty) ? '1' : '0')),
    water: rows(() => '0'),
    types: typeof floor === 'string' ? rows(() => floor) : [...floor],
    objects: objs.map(thingOf),
    ...{ diggable: [], debris: [], preTilled: [], npcs: [] },
    triggers: def.exits.map(({ rect, need = 'down', to }) => ({ rect: px(rect), need, warp: to })),
    spawn: { x: x * T, y: y * T, dir },
  }
}

/** As the world places it: lengths in pixels, its box from its foot. */
function thingOf({ t, x, y, rect, sky, sortDY = 0, id, anim, ...own }: SpaceObject): MapObject {
  const box: Box | undefined = rect && px([rect[0] - x, rect[1] - y, rect[2] - x, rect[3] - y])
  return {
    ...own,
    ...{ t, x: x * T, y: y * T, spid: id, later: (sky ? SKY : 0) + sortDY * T },
    ...(anim && { anim: true, fps: anim }),
    ...(box && { box }),
  }
}

function make(): Spaces {
  const SP: Spaces['SP'] = {}
  return {
    SP,
    defSpace: (id, def) => {
      SP[id] = Object.assign(def, { id })
      // in a game one must see at once what the button would do
      if (!def.peaceful) for (const name of Object.keys(def.labels ?? {})) sayName(KIND + name)
      Object.assign(MAPS, { [id]: mapOf(def) })
    },
    enterSpace: (id, there) => {
      const space = SP[id]
      if (space) G.warp(at(id, there ?? space.enter))
    },
    curSpace: () => SP[G.world.id!] ?? null,
    spHud: drawStrip,
    pounceHit: () => {
      const { state, pz, x, y } = G.player
      if (state !== 'pounce' || !pz || pz.t < STRIKE[0] || pz.t > STRIKE[1]) return null
      return [x + pz.v[0] * REACH[0], y + pz.v[1] * REACH[1]]
    },
  }
}

/** The room whose step has failed: it stands still until the cat comes in again. */
let broken: Space | null = null

const nameOf = (e: Entity): string | null => (e.act?.startsWith(KIND) ? e.act.slice(KIND.length) : null)

export const installers = [
  installer('v190_space', (u) => {
    G.spaces = make()
    const { SP } = G.spaces
    loadStep(u, '*', 'small room', (world) => {
      const space = SP[world.id!]
      broken = null
      drawStrip(null)
      if (typeof document !== 'undefined') {
        document.body.classList.toggle('jw-space', !!space)
        document.body.classList.toggle('jw-game', !!space && !space.peaceful)
      }
      if (!space) return
      for (const e of world.ents) e.y += e.later ?? 0
      guard(`start of ${space.id}`, () => space.start?.(world))
      world.rebuild()
    })
    u.extend('world', 'update', (prev) => (dt) => {
      prev(dt)
      const space = G.spaces.curSpace()
      if (!space?.update || space === broken || !G.run.playing || G.ui.blocking()) return
      if (!guard(`step of ${space.id}`, () => space.update!(dt, G.world))) broken = space
    })
    onJourney(u, 'small room', (to) => {
      const space = G.spaces.curSpace()
      if (!space?.end || to.map === space.id) return undefined
      // only in the dark, when nothing keeps the cat any more
      const prepare = async () => {
        const place = await to.prepare?.()
        guard(`leaving ${space.id}`, () => space.end!(to))
        return place
      }
      return { ...to, prepare }
    })
    standing(u, 'creatures of a small room', () => G.spaces.curSpace()?.creatures?.() ?? [])
    u.extend('world', 'draw', (prev) => (ctx, cam, vw, vh) => {
      prev(ctx, cam, vw, vh)
      const space = G.spaces.curSpace()
      if (space?.over)
        guard(`view of ${space.id}`, () => space.over!(ctx, vw, vh, Math.round(cam.x), Math.round(cam.y)))
    })

    u.extend('hooks', 'label', (prev) => (e) => {
      const name = nameOf(e)
      const label = name !== null && G.spaces.curSpace()?.labels?.[name]
      return (typeof label === 'function' ? label(e) : label) || (name === null ? prev(e) : null)
    })
    u.extend('hooks', 'act', (prev) => (e) => {
      const name = nameOf(e)
      if (name === null) return prev(e)
      guard(`use of ${e.act}`, () => G.spaces.curSpace()?.acts?.[name]?.(e))
      return true
    })
    u.extend('hooks', 'migrate', (prev) => (old) => {
      const S = prev(old)
      const space = SP[S?.map as keyof typeof SP]
      if (!space) return S
      // inside, only a place that got lost begins anew at the door
      const known = Number.isFinite(S.x) && Number.isFinite(S.y)
      return Object.assign(S, space.back ?? (known ? {} : at(space.id, space.enter)))
    })
  }),
]
