/*
 * Changes the yard's litter overnight and gives twigs and stones their looks. In the evening each
 * layer remembers the records that lie there, and in the morning it can tell the new ones from
 * them. New weeds are thinned, the pool of known places is brought up to date, and twigs and
 * stones drop on spots drawn from it. When the farm loads, litter caught under other things is
 * removed from the save and the world.
 */
import { random } from '../../core/random'
import type { DebrisRecord } from '../../core/saves/state'
import { installer } from '../../core/units'
import { util } from '../../core/util'
import { MAPS } from '../../data'
import { LITTER } from '../../data/farm/orchard'
import { G } from '../../game'
import { loadStep, nightLayer } from '../../core/declare'
import type { World } from '../../world/world.types'
import { wear } from '../yard-trees/orchard'

declare module '../../core/saves/state' {
  interface V180State {
    /** Where twigs and stones have lain before; they come back only there. */
    pool?: [tx: number, ty: number, type: string][]
  }
}

/**
 * How many pictures each type has; a type without an entry here stays out of the pool.
 */
const VARIANTS: Record<string, number> = { twig: 4, stone: 3 }
/** The small ones; high weeds belong to the wild land. */
const isWeed = (d: DebrisRecord): boolean => /^weed\d/.test(d.t)

function thinWeeds(known: ReadonlySet<DebrisRecord>): void {
  const { farm } = G.S
  // Records are told apart by identity, so replacing one with an equal copy would make it look
  // new.
  const added = farm.debris.filter((d) => !known.has(d))
  // With two or more new pieces the last one goes: of two, one stays.
  if (added.length > 1) farm.debris.splice(farm.debris.indexOf(added.at(-1)!), 1)
  const weeds = farm.debris.filter(isWeed)
  // The filtered list is a copy, so each weed drawn must be cut from the farm's list as well.
  while (weeds.length > LITTER.weedCap) {
    const [weed] = weeds.splice(Math.floor(random() * weeds.length), 1)
    farm.debris.splice(farm.debris.indexOf(weed!), 1)
  }
}

function updatePool(): [number, number, string][] {
  const record = (G.S.v180 ??= {})
  const pool = Array.isArray(record.pool) ? record.pool.filter(Array.isArray) : []
  record.pool = pool
  // A place is known by its text, such as '3,4,twig', so one tile can be in the pool for both
  // types.
  const known = new Set(pool.map(String))
  for (const { t, tx, ty } of [...MAPS.farm!.debris, ...G.S.farm.debris]) {
    const spot: [number, number, string] = [tx, ty, t]
    if (!VARIANTS[t] || known.has(String(spot))) continue
    known.add(String(spot))
    pool.push(spot)
  }
  return pool
}

function dropLitter(type: 'twig' | 'stone', pool: [number, number, string][], rain: boolean): void {
  const { add, rain: more, cap } = LITTER[type]
  const { debris } = G.S.farm
  const lying = debris.filter((d) => d.t === type).length
  // With add [1, 2] and 1 more for rain, a random 0.7 gives 1 + floor(1.4) = 2, and 3 when it
  // rains.
  const wanted = add[0] + Math.floor(random() * (add[1] - add[0] + 1)) + (rain ? more : 0)
  const spots = G.resourceSpots.resourcePoints(type, pool)
  // At or above the cap the number is zero or less, and nothing drops.
  for (let n = Math.min(wanted, cap - lying, spots.length); n > 0; n--) {
    // A spot drawn is taken out, so no two pieces land on the same tile in one night.
    const [spot] = spots.splice(Math.floor(random() * spots.length), 1)
    debris.push({ t: type, tx: spot![0], ty: spot![1] })
  }
}

/**
 * The night knows only the map's tiles: what came to lie under a trunk or a wall is out of reach there, and goes, and
 * so does what grew in a compost pit.
 */
function choke(world: World): void {
  const { debris } = G.S.farm
  // The filter makes a list of its own, so entities can be removed during the loop.
  for (const e of world.ents.filter((one) => one.dtype && one.rect)) {
    const under = world.ents.some((o) => !o.dtype && !o.nb && o.rect && util.rectHit(o.rect, e.rect!))
    if (!under && !G.yardObjects.flatAt(e.tx!, e.ty!)) continue
    // The entity's ref has to be the very record in the list, as the search goes by identity.
    debris.splice(debris.indexOf(e.ref as DebrisRecord), 1)
    world.removeEnt(e)
  }
}

const remember = (known: Set<DebrisRecord>): void => {
  for (const d of G.S.farm.debris) known.add(d)
}

export const installers = [
  installer(
    'v180_orchard',
    (u) => {
      nightLayer(u, 'litter', {
        memo: () => new Set<DebrisRecord>(),
        evening: remember,
        morning: (known, rain) => {
          // Comes before the drops: twigs and stones laid first would count as new here, and one
          // would be taken away.
          thinWeeds(known)
          const pool = updatePool()
          dropLitter('twig', pool, rain)
          dropLitter('stone', pool, rain)
        },
      })
      u.extend('world', 'addDebris', (prev) => (d) => {
        const e = prev(d)
        const n = VARIANTS[d.t]
        // The look follows from the tile, so it stays the same after a reload: with 4 looks, a
        // hash of 0.6 gives number 2.
        if (e && n) wear(e, `v18_${d.t}_${Math.floor(util.hash1(d.tx, d.ty) * n) % n}`)
        return e
      })
    },
    1,
  ),
  installer('v181_farm', (u) => {
    nightLayer(u, 'weeds on grass', {
      memo: () => new Set<DebrisRecord>(),
      evening: remember,
      morning: (known) => {
        const { farm } = G.S
        const onGrass = (d: DebrisRecord): boolean => MAPS.farm.types[d.ty]?.[d.tx] === 'G'
        // Only new weeds have to be on grass; those that lay there in the evening stay wherever
        // they are.
        farm.debris = farm.debris.filter((d) => known.has(d) || !d.t.startsWith('weed') || onGrass(d))
      },
    })
  }),
  // once everything stands, the stove too
  installer('v226_catalog', (u) => loadStep(u, 'farm', 'litter under things', choke), 6),
]
