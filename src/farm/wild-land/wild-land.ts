import { yardOf } from '../farm.state'
import type { SoundName } from '../../data/sound/names'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { DATA, MAPS } from '../../data'
import { G } from '../../game'
import type { DebrisRecord, State } from '../../core/saves/state'
import type { Entity } from '../../world/world.types'
import { beforeLoad, nightLayer } from '../../core/declare'

/** More than this the yard never holds of its own growth. */
const MOST_DEBRIS = 480

/** A stable number in [0, 1) for a tile; the salt `k` tells its uses apart. Pure 32-bit arithmetic. */
export function wildHash(x: number, y: number, k: number): number {
  let h = Math.imul(x, 374761393) + Math.imul(y, 668265263) + Math.imul(k, 2147483647)
  h = Math.imul(h ^ (h >>> 13), 1274126177)
  return ((h ^ (h >>> 16)) >>> 0) / 4294967296
}

function pickKind(u: number): string {
  const { mix } = DATA.v192.wild
  let r = u * mix.reduce((sum, [, weight]) => sum + weight, 0)
  for (const [kind, weight] of mix) if ((r -= weight) < 0) return kind
  return mix[0]![0]
}
function debrisType(kind: string, variant: number): string {
  if (kind === 'weed') return `weed${variant}`
  if (kind === 'weedbig') return 'weedbig0'
  return kind === 'stump' ? `stump${variant % 2}` : kind
}

/** Strews the southern band of a yard that was never entered; the layout is the same in every game. */
export function ensureWild(S: State): void {
  const map = MAPS.farm
  if (!S?.farm || !map) return
  const yard = yardOf(S)
  if (yard.wild) return
  yard.wild = 1
  const taken = new Set(S.farm.debris.map((d) => `${d.tx},${d.ty}`))
  const { x0, x1, y0, y1, density } = DATA.v192.wild
  for (let ty = y0; ty <= y1; ty++)
    for (let tx = x0; tx <= x1; tx++) {
      const key = `${tx},${ty}`
      if (map.types[ty]?.[tx] !== 'G' || map.solid[ty]?.[tx] === '1') continue
      if (taken.has(key) || S.farm.soil[key] || wildHash(tx, ty, 1) >= density) continue
      const t = debrisType(pickKind(wildHash(tx, ty, 2)), Math.floor(3 * wildHash(tx, ty, 3)))
      S.farm.debris.push({ t, tx, ty })
    }
}

const CLEARING: Record<string, { burst: string; sound: SoundName }> = {
  stone: { burst: 'stone', sound: 'stone' },
  twig: { burst: 'wood', sound: 'twig' },
  stump: { burst: 'wood', sound: 'twig' },
}

export function clearDebris(e: Entity): void {
  const kind = e.dtype ?? ''
  const { burst, sound } = CLEARING[kind] ?? { burst: 'leaf', sound: 'clear' }
  G.world.burst(e.x, e.y - 8, burst, kind === 'stump' ? 12 : 8)
  G.audio.sfx(sound)
  if (kind === 'stump') G.camera.shake(0.1, 1.2)

  const { debris } = G.S.farm
  const i = debris.indexOf(e.ref as DebrisRecord)
  if (i >= 0) debris.splice(i, 1)
  G.world.removeEnt(e)

  const drop = DATA.v192.drops[kind]
  if (drop) {
    const [item, n] = drop
    G.inv.hold182(item, n, true)
    G.ui.floatText(e.x, e.y - 30, `+${n} ${DATA.items[item]!.name}`)
  }
  G.S.stats.cleared++
  G.quest.check()
  G.yard.wildDirty = true
}

/** New debris keeps off paths, pieces and soil, and new weeds stop where the yard is full. */
function tidy(known: ReadonlySet<DebrisRecord>): void {
  const { farm } = G.S
  const free = (d: DebrisRecord): boolean =>
    !G.yardLayout.pathAt(d.tx, d.ty) && !G.yardLayout.pieceAt(d.tx, d.ty) && !farm.soil[`${d.tx},${d.ty}`]
  farm.debris = farm.debris.filter((d) => known.has(d) || free(d))
  let over = farm.debris.length - MOST_DEBRIS
  if (over > 0)
    farm.debris = farm.debris.filter((d) => known.has(d) || !d.t.startsWith('weed') || over-- <= 0)
  G.yard.wildDirty = true
}

export const installers = [
  // Inside the layer that moves old clutter out of the way, so that the wild land is laid after it.
  installer('v182_farm', (u) => {
    beforeLoad(u, 'farm', 'wild land', () => G.S && ensureWild(G.S))
  }),
  installer(
    'v192_land',
    (u) => {
      join('player', { clearDebris })
      nightLayer(u, 'wild land', {
        memo: () => new Set<DebrisRecord>(),
        evening: (known) => {
          for (const d of G.S.farm.debris) known.add(d)
        },
        morning: tidy,
      })
      u.extend('fx', 'buildTufts', (prev) => (world) => {
        const usual = world.diggable
        world.diggable = (tx, ty) =>
          world.id === 'farm'
            ? Boolean(G.farm.soilAt(tx, ty) || G.yardLayout.pathAt(tx, ty) || G.yardLayout.pieceAt(tx, ty))
            : usual(tx, ty)
        try {
          prev(world)
        } finally {
          world.diggable = usual
        }
      })
    },
    1,
  ),
]
