import { loadStep } from '../../core/declare'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { MANIFEST } from '../../data'
import { AUTUMN, SPRING, SUMMER } from '../../data/seasons'
import type { SpriteDef } from '../../data/types'
import { G } from '../../game'
import { free } from '../../world/ground/surfaces'
import { thingsChanged } from '../../world/things'
import type { Entity, World } from '../../world/world.types'
import { hueOf } from '../year/crowns'
import { stage } from '../year/stage'
import { type Built, type Look, recolour } from './recolour'
import { isWinter, snowDepth } from './snow'

declare module '../../calendar/calendar.types' {
  interface Calendar {
    /** Gives a thing its look of the season: after it was placed, or its sprite has changed. */
    dress: (e: Entity, world: World) => void
    dressAll: (world: World) => void
  }
}

/** Too low, too thin or too much in use for snow to lie on them. */
const KEPT_CLEAR =
  /^(n_shoot|n_mudbank|weed|stone|twig|f_compost|blk|rug|v_npc|lantern|jw_F|folk_(long|garland|children))/
/** Their bodies are covered too; of other things only the upper edge, of roofs and crowns the whole top. */
const LEAFY_BODY =
  /bush|flowerbed|thicket|^n_(shrub|fern|azalea|wild_tea|berry)|hay|rock|wall_v|jw_B09|grainmat/
/** Roofs painted in one picture with what stands below them, and how many of its rows they take. */
const ROOFS: Partial<Record<string, number>> = {
  ...{ well: 18, well_stone: 29, v_coop: 18, f_granary0: 31, f_granary1: 31, f_granary2: 31 },
  ...{ furn_pavilion: 46, furn_yard_gate: 28, furn_yard_gate_v: 72 },
}
/** It is cut in two only to give way to a cat behind it: snow lies on it as on one bush. */
const IN_HALVES = /^set_thicket/
/** Grass and moss grow on their stones. */
const MOSSY = /^(cliff_|set_mine_gate)/
/** They join into one wall of rock, white where turf grows: more snow would draw their seams. */
const JOINED = /^(cliff_(?!fall)|set_mine_gate)/
/** The stream goes on in them: they freeze with it, and have the light of its ground. */
const STREAM = /^set_(ford|waterfall)/
/** They keep their dead leaves until spring. */
const WITHERS = /^(n_(oak|chestnut)|v18_tree_|weed)/
const PLANT = /tree_|willow|bush|bamboo|^n_(oak|chestnut|pine|shrub|fern|azalea|wild_tea|berry)/

/** These looks leave the trunk as it is. */
const ON_CROWN = /^(osm|leaves|buds|fresh|turn)/

/** From the record that a thing wears to its own. */
const own = new WeakMap<SpriteDef, SpriteDef>()
const wardrobe = new WeakMap<SpriteDef, Map<string, SpriteDef>>()
/** The pictures made for a season, by their keys. */
const made = new Map<string, HTMLCanvasElement>()

const nameOf = (path: string): string => path.match(/(\w+)\.\w+(\W|$)/)?.[1] ?? ''

function picture(
  path: string | undefined,
  look: Look,
  leafy: boolean,
  sheltered: boolean,
  built: Built,
  whole?: string,
): string | undefined {
  const { img } = G.assets
  const of = path ? img[path] : undefined
  if (!of?.width) return path
  const key = `${path}#${look}`
  if (!img[key]) {
    const pic = recolour((whole && img[whole]) || of, look, leafy, sheltered, built, ROOFS[nameOf(path!)])
    if (whole) {
      const ctx = pic.getContext('2d')!
      ctx.globalCompositeOperation = 'destination-in'
      ctx.drawImage(of, 0, 0)
    }
    img[key] = pic
    made.set(key, pic)
  }
  return key
}

/** Summer's crops of the village fields: only stubble is left of them from autumn on. */
const MOWN = /^v_crop_strawberry/
const FLOWERS = /^(pot_(red|pink)|jw_G63[ab]|bush_flower|flowerbed.*)$/
/** What a tree shows in place of its crown while it has no leaves. */
const bareCrown = (t: string): string | undefined => MANIFEST.objects[`${t}_bare`]?.body

/** Steps are painted with the snow on their treads. */
function inSnow(t: string): SpriteDef | undefined {
  const snow = snowDepth()
  return snow > 0.15 ? MANIFEST.objects[`${t}_snow${snow > 0.6 ? 2 : 1}`] : undefined
}

function looksOf(e: Entity, world: World): Look[] {
  const looks: Look[] = []
  if (world.id === 'farm' && e.t === 'tea_bush' && G.calendar.inBloom(e)) looks.push('tea')
  if (e.t === 'tree_osm' && G.calendar.inBloom(e)) looks.push('osm')
  const now = stage()
  if (e.t === 'tree_peach' && (G.S.season === SUMMER || G.S.season === AUTUMN))
    looks.push(G.S.season === SUMMER ? 'leaves' : 'turned')
  const hue = hueOf(e)
  if (now === 'buds' && bareCrown(e.t) && e.t !== 'tree_peach') looks.push('buds')
  else if (now === 'fresh' && hue) looks.push('fresh')
  else if ((now === 'turning' || now === 'turned') && hue) looks.push(`${now} ${hue}`)
  if (e.t === 'lotuspond' && G.S.season !== SUMMER) looks.push(G.S.season === SPRING ? 'pads' : 'withered')
  if ((now === 'turned' || now === 'bare') && MOWN.test(e.t)) looks.push('stubble')
  if (FLOWERS.test(e.t) && now !== 'fresh' && now !== 'green')
    looks.push(e.t !== 'bush_flower' && now.startsWith('turn') ? 'mums' : 'faded')
  if (e.t.startsWith('n_hornet') && (now === 'turned' || now === 'bare')) looks.push('shed')
  if ((now === 'turned' || now === 'bare') && snowDepth() <= 0.15 && MOSSY.test(e.t))
    looks.push(now === 'bare' ? 'bleak' : 'sere')
  if (!isWinter()) return looks
  if (bareCrown(e.t)) looks.push('twigs')
  if (STREAM.test(e.t)) return [...looks, world.frozen ? 'ice' : 'chill']
  if (world.frozen && e.t === 'lotuspond') looks.push('ice')
  if (WITHERS.test(e.t)) looks.push('dry')
  const snow = snowDepth()
  if (snow > 0.15 && MOSSY.test(e.t)) looks.push('ledge')
  const covered = !(e.flat || e.s.flat) || e.t === 'v_grainmat'
  if (!covered || KEPT_CLEAR.test(e.t)) return looks
  if (snow > 0.15) {
    if (!e.critter) looks.push(snow > 0.6 ? 'snow2' : 'snow1')
  } else if (PLANT.test(e.t)) looks.push('snow0')
  return looks
}

/** The same record with other pictures, one for all things that share it; light, frames, foot and `sink` stay. */
function dressed(plain: SpriteDef, looks: readonly Look[], t: string): SpriteDef {
  let s = plain
  const twigs = bareCrown(t)
  const bare = looks.includes('twigs') || looks.includes('buds')
  if (bare) s = { ...s, top: twigs }
  const built =
    !plain.top || PLANT.test(t) || IN_HALVES.test(t) ? null : t.startsWith('jw_') ? 'tiled' : 'thatched'
  const whole = IN_HALVES.test(t) ? plain.body?.replace(/#lo$/, '') : undefined
  for (const look of looks) {
    if (look === 'twigs') continue
    const { body, top } = s
    s = {
      ...s,
      body:
        ON_CROWN.test(look) && top
          ? body
          : picture(body, look, LEAFY_BODY.test(t), (!!top && !whole) || JOINED.test(t), built, whole),
      top: look === 'tea' ? top : picture(top, look, !bare, false, built, whole),
    }
  }
  own.set(s, plain)
  return s
}

function dress(e: Entity, world: World): void {
  if (!world.map?.outdoor) return
  const plain = own.get(e.s) ?? e.s
  const painted = inSnow(e.t)
  if (painted) {
    own.set(painted, plain)
    e.s = painted
    return
  }
  const looks = looksOf(e, world)
  if (!looks.length) {
    e.s = plain
    return
  }
  const known = wardrobe.get(plain) ?? new Map<string, SpriteDef>()
  wardrobe.set(plain, known)
  const name = looks.join()
  let s = known.get(name)
  // Made again when its pictures were dropped.
  if (!s || [s.body, s.top].some((path) => path?.includes('#') && !made.has(path))) {
    s = dressed(plain, looks, e.t)
    // what has not come yet is dressed when the map is loaded next
    const crown = /twigs|buds/.test(name) ? bareCrown(e.t) : plain.top
    if ([plain.body, crown].every((path) => !path || G.assets.img[path]?.width)) known.set(name, s)
  }
  e.s = s
}

/** Pictures of a look that has passed go with it. */
function clear(): void {
  for (const [key, pic] of made) {
    free(pic)
    delete G.assets.img[key]
  }
  made.clear()
}

/** How a day looks, by its season and its snow. */
const fashion = (): string => `${stage()}${G.S.season}${snowDepth() > 0.6 ? 2 : snowDepth() > 0.15 ? 1 : 0}`
let worn = ''
export const installers = [
  installer('v114', (u) => {
    join('calendar', {
      dress,
      dressAll: (world) => {
        for (const e of world.ents) dress(e, world)
        thingsChanged()
      },
    })
    u.extend('world', 'addObj', (prev) => (...thing) => {
      const e = prev(...thing)
      // While a map is loaded, all are dressed at its end.
      if (e && G.fx.id === G.world.id && G.S) G.calendar.dress(e, G.world)
      return e
    })
  }),
  // Last of all, so that what any feature adds to a map is dressed too.
  installer('v226_catalog', (u) => {
    loadStep(u, '*', 'the season', (world) => {
      if (!G.S) return
      if (fashion() !== worn) {
        worn = fashion()
        clear()
      }
      G.calendar.dressAll(world)
      if (world.map!.outdoor && isWinter()) world.butterflies = world.fireflies = []
    })
  }),
]
