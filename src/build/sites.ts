import { join } from '../core/join'
import { installer } from '../core/units'
import type { Rect } from '../core/util'
import type { Act } from '../data/acts'
import { DATA } from '../data'
import type { SiteDef } from '../data/types'
import { G } from '../game'
import type { Entity, Point2 } from '../world/world.types'

declare module '../world/world.types' {
  interface Entity {
    /** The site of a thing that came with the yard and can be moved. */
    fixed226?: string
  }
}

/** Where a flat building answers the cat. */
const FLAT: Rect = [-30, -60, 30, 0]
/** Three by two tiles. */
const SQUARE: Rect = [-48, -64, 48, 0]
export const flatBox = ({ x, y }: Point2): Rect => [x + FLAT[0], y + FLAT[1], x + FLAT[2], y + FLAT[3]]

const site = (key: string): SiteDef => DATA.sites[key]!
const flags = (): Record<string, unknown> => G.S.farm as unknown as Record<string, unknown>
const flag = (key: string): string => (key === 'granary' ? 'granaryBuilt' : key)

export const nameWithSide = (key: string): string => {
  const { name, side } = site(key)
  return side ? `${name}·${side}` : name
}
export const siteBuilt = (key: string): boolean => !site(key).need || Boolean(flags()[flag(key)])

export function siteFoot(key: string): Point2 {
  const { sitePositions, granarySite } = G.S.farm
  return (key === 'granary' ? granarySite : sitePositions?.[key]) ?? site(key)
}
/** Says where a building stands from now on; one that wasn't there is built by it. */
export function putSite(key: string, { x, y }: Point2): void {
  const { farm } = G.S
  if (site(key).need) flags()[flag(key)] = true
  if (key === 'granary') farm.granarySite = { x, y }
  else (farm.sitePositions ??= {})[key] = { x, y }
}

/** Puts the buildings into the yard anew. */
function refreshSites(rebuild = true): void {
  const W = G.world
  if (W.id !== 'farm') return
  W.ents = W.ents.filter((e) => !e.buildMarker)
  for (const [key, { need, type, flat, square, act = key as Act }] of Object.entries(DATA.sites)) {
    if (!need || key === 'granary' || !siteBuilt(key)) continue
    const t = key.startsWith('compost') ? `f_compost${G.yardObjects.pitState(key)}` : type
    const more = key === 'jiegao' ? (G.S.farm.wells ?? []) : []
    for (const { x, y } of [siteFoot(key), ...more])
      W.addObj(t, x, y, {
        act,
        buildMarker: key,
        ...(flat && { box: FLAT, nb: true }),
        ...(square && { box: SQUARE }),
      })
  }
  if (!rebuild) return
  W.rebuild()
  G.player.unstick()
}

/** Three by two whole tiles round a foot point. */
const squareBox = (x: number, y: number): Rect => {
  const left = 32 * Math.floor((x - 48) / 32)
  const bottom = 32 * Math.ceil(y / 32)
  return [left, bottom - 64, left + 96, bottom]
}
export function standAt(e: Entity, { x, y }: Point2): void {
  Object.assign(e, { x, y, sx: x - e.s.foot[0], sy: y - e.s.foot[1], rect: squareBox(x, y) })
}
const givenSite = (t: string, act?: Act): string | undefined =>
  Object.keys(DATA.sites).find((key) => {
    const def = site(key)
    return !def.need && def.act === act && def.type === t
  })

export const installers = [
  installer('world', () => void join('world', { refreshSites }), 1),
  installer('v226_catalog', (u) => {
    // whoever puts these into the yard needn't know that they have moved
    u.extend('world', 'addObj', (prev) => (t, x, y, more) => {
      const e = prev(t, x, y, more)
      const key = e && G.world.id === 'farm' && givenSite(t, more?.act)
      if (!key) return e
      standAt(e, siteFoot(key))
      e.fixed226 = key
      return e
    })
  }),
]
