import { absDay } from '../calendar/days'
import { rainedYesterday } from '../calendar/risks/risk.state'
import { ringSpot } from '../cat/steps/walk'
import { loadStep } from '../core/declare'
import type { DroppedGoods } from '../core/saves/state'
import { installer } from '../core/units'
import type { Act } from '../data/acts'
import { DATA, MANIFEST } from '../data'
import { AUTUMN, SPRING, SUMMER, WINTER } from '../data/seasons'
import { G } from '../game'
import { latticeHash as hash } from '../world/ground/noise'
import type { Entity, World } from '../world/world.types'
import { places } from './mountain.state'

declare module '../world/world.types' {
  interface Entity {
    node?: string
    herb?: string
    mush?: string
    restSite?: true
    azalea?: true
    /** A cut shrub. */
    stump?: boolean
    /** Hornets live in it. */
    nest?: boolean
    drop?: DroppedGoods
  }
}

/** After so many days a gathered place has something again. */
const REGROWS: { [K in Act]?: number } = {
  mtn_shrub: 3,
  mtn_rock: 5,
  mtn_log: 7,
  mtn_tea: 2,
  mtn_herb: 4,
  mtn_mush: 3,
  mtn_berry: 99, // one picking an autumn
  mtn_chest: 1,
  mtn_resin: 3,
}
const HERBS: Record<string, readonly number[]> = {
  huangjing: [SPRING, AUTUMN],
  honeysuckle: [SUMMER],
  plantain: [SPRING, SUMMER, AUTUMN],
}
const NEST_DAYS = 7
/** How long goods lie where the cat fell, counted from the morning after. */
const DROP_DAYS = 3
const FARTHEST = 200

export function taken(e: Entity): boolean {
  const day = places().taken[e.node ?? '']
  return day !== undefined && absDay() - day < (REGROWS[e.act!] ?? 1)
}

/** Gives a thing another look, in the season's colours; a stump also takes up another room. */
export function swap(e: Entity, t: string, stump = false): void {
  const s = MANIFEST.objects[t]
  if (!s) return
  Object.assign(e, { t, s, sx: e.x - s.foot[0], sy: e.y - s.foot[1] })
  // while a map is loaded, all are dressed at its end
  if (G.fx.id === G.world.id) G.calendar.dress(e, G.world)
  if (!stump) return
  e.stump = true
  const { x, y } = e
  if (s.collide) e.rect = [x + s.collide[0], y + s.collide[1], x + s.collide[2], y + s.collide[3]]
}

/** Lays the day over a place to gather; false takes it away. */
const PLACES: { [K in Act]?: (e: Entity) => boolean } = {
  mtn_shrub: (e) => {
    if (taken(e)) swap(e, 'n_shrub_stump', true)
    return true
  },
  mtn_rock: (e) => !taken(e),
  mtn_log: (e) => !taken(e),
  mtn_tea: (e) => {
    if (G.S.season !== SPRING || taken(e)) swap(e, 'n_wild_tea_picked')
    return true
  },
  mtn_berry: (e) => {
    if (G.S.season !== AUTUMN || taken(e)) swap(e, 'n_berry_picked')
    return true
  },
  mtn_herb: (e) => HERBS[e.herb!]!.includes(G.S.season) && !taken(e),
  mtn_mush: (e) => {
    const wet = G.S.weather === 'rain' || rainedYesterday()
    return G.S.season !== WINTER && !taken(e) && hash(absDay(), e.x, 7) <= (wet ? 0.95 : 0.55)
  },
}

/** Trees that give something, by their look: they are known by their place. */
function bear(e: Entity): void {
  const kind = /^n_chestnut/.test(e.t) ? 'chest' : e.t === 'n_pine_big' ? 'resin' : ''
  if (!kind) return
  e.act = `mtn_${kind}`
  e.node = `${kind}${Math.round(e.x)}`
  if (kind === 'chest') swap(e, G.S.season === AUTUMN && !taken(e) ? 'n_chestnut_fruit' : 'n_chestnut')
}

const NEST_TREES = [/^n_chestnut/, /^n_pine_big$/, /^n_oak$/]
function hangNests({ ents, addObj }: World): void {
  for (const [i, kind] of NEST_TREES.entries()) {
    const tree = ents.filter((e) => kind.test(e.t))[i + 1]
    if (!tree) continue
    const node = `nest${i}`
    const smoked = places().nests[node]
    const nest = smoked === undefined || absDay() - smoked >= NEST_DAYS
    addObj(nest ? 'n_hornet_nest' : 'n_hornet_nest_empty', tree.x + 14, tree.y + 2, {
      ...{ act: 'mtn_nest', node, nest, nb: true },
      box: [-12, -16, 12, 2],
    })
  }
}

/** From the term of the heavy snow to the end of winter nobody climbs the long steps. */
const DEEP_SNOW = 20
const CLIFF = 38 * 32
/** For a day of the running count. */
export function snowedUp(day: number): boolean {
  const { seasonDays } = DATA.cfg
  const season = Math.floor((day - 1) / seasonDays) % 4
  return season === WINTER && G.time.solarTerm(season, ((day - 1) % seasonDays) + 1).idx >= DEEP_SNOW
}
/** Only days on which the cat could come for them count. */
function gone({ day, y }: DroppedGoods): boolean {
  let days = 0
  for (let d = absDay() - 1; d >= day && days <= DROP_DAYS; d--) if (y > CLIFF || !snowedUp(d)) days++
  return days > DROP_DAYS
}
/** Where no cat can go nothing lies: it is found at the nearest open ground. */
function pullOut(drop: DroppedGoods): void {
  const free = (x: number, y: number): boolean => !G.world.rectBlocked(G.player.collider(x, y))
  for (let r = 0; r <= FARTHEST; r += 8) {
    const spot = ringSpot(drop.x, drop.y, r, 16, free)
    if (!spot) continue
    ;[drop.x, drop.y] = [Math.round(spot[0]), Math.round(spot[1])]
    return
  }
}
function layDrops({ addObj }: World): void {
  const here = places()
  here.drops = here.drops.filter((drop) => drop?.day && drop.items?.length && !gone(drop))
  here.drops.forEach(pullOut)
  for (const drop of here.drops)
    addObj('blk', drop.x, drop.y, { act: 'mtn_drop', box: [-12, -14, 12, 2], nb: true, drop })
}

function layDay(world: World): void {
  const { season } = G.S
  world.ents = world.ents.filter((e) => PLACES[e.act!]?.(e) !== false)
  for (const e of world.ents) {
    bear(e)
    if (e.t.startsWith('set_waterfall')) e.anim = true
    if (e.azalea) swap(e, season === SPRING ? 'n_azalea_bloom' : 'n_azalea')
    if (e.restSite && G.S.v116.restShed) {
      swap(e, 'set_rest_shed')
      e.flat = false
    }
  }
  if (season !== WINTER) hangNests(world)
  world.rebuild()
  layDrops(world)
  G.S.v116.visited = true
}

export const installers = [installer('v116_mtn', (u) => loadStep(u, 'houshan', "the mountain's day", layDay))]
