/*
 * Tells which tiles lie within reach of a well, counts the wells that feed a canal, and lets the
 * cat fill its can. Positions are kept in pixels and compared in tiles of 32 pixels, with one
 * shared reach for the tests and the hint text. The extra wells depend on the first one, while
 * placed stone wells are looked up apart from it. After the world's sites are refreshed, the
 * farm's water is made to flow anew.
 */
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import { frozen } from '../../world/ice'
import { thingsWhere } from '../../world/things'
import { tileOf } from '../tiles'

/** Of `canals`. */
export interface Wells {
  nearWell: (tx: number, ty: number) => boolean
  activeWells: () => number
  wellSpot: () => [tx: number, ty: number]
}

/** How far the water of the wells and the stream has come, and how far it can. */
export const flowText = (): string =>
  `渠水 ${G.canals.flowN} 格 · 水源最多供 ${G.canals.flowCap || G.canals.flowBudget} 格`

const WELL_REACH = 4
export const wellReach = (): number => DATA.v110.canal.wellR ?? WELL_REACH

/**
 * A position kept in the save goes before the default site; both are in pixels.
 */
const wellFoot = (): { x: number; y: number } => G.S.farm.sitePositions?.jiegao ?? DATA.sites.jiegao!
export function wellSpot(): [tx: number, ty: number] {
  const { x, y } = wellFoot()
  return [Math.floor(x / 32), Math.floor(y / 32)]
}
/** Extra wells draw from the same vein: they count only while the first one stands. */
function extraWells(): [tx: number, ty: number][] {
  const { jiegao, wells } = G.S.farm
  // A save without a list of wells also gives an empty list.
  if (!jiegao || !Array.isArray(wells)) return []
  return wells.map(({ x, y }) => [Math.floor(x / 32), Math.floor(y / 32)])
}
/**
 * Distance is the larger of the two offsets, so the reach is a square: with 4, a well at (10, 10)
 * covers (14, 6) but not (15, 10).
 */
const within = (r: number, ax: number, ay: number, bx: number, by: number): boolean =>
  Math.max(Math.abs(ax - bx), Math.abs(ay - by)) <= r

export function nearWell(tx: number, ty: number): boolean {
  const reach = wellReach()
  const dug = G.S.farm.jiegao ? [wellSpot(), ...extraWells()] : []
  if (dug.some(([x, y]) => within(reach, tx, ty, x, y))) return true
  const pieces = G.S.v192?.pieces ?? []
  // The centre lies half a tile to the right: with reach 4 this covers columns from 4 left to 5
  // right of the piece, and 4 rows up and down.
  return pieces.some((p) => p.id === 'well_stone' && within(reach + 0.5, tx, ty, p.tx + 0.5, p.ty))
}

/**
 * A well counts once as soon as one canal tile without silt lies in its reach, however many more
 * there are.
 */
export function activeWells(): number {
  const cells = Object.entries(G.S.farm.canal)
    .filter(([, cell]) => !cell.silt)
    .map(([key]) => tileOf(key))
  const reach = wellReach()
  return [wellSpot(), ...extraWells()].filter(([x, y]) =>
    cells.some(([tx, ty]) => within(reach, tx, ty, x, y)),
  ).length
}

const sweeps = thingsWhere((e) => e.t === 'f_jiegao')
/** The well's sweep goes up and down from early morning to evening. */
export function turnWells(): void {
  const hour = G.S.minutes / 60
  const anim = G.S.farm.jiegao && hour >= 6 && hour < 19
  for (const e of sweeps()) {
    e.anim = anim
    e.fps = 5
  }
}

export const canThirsty = (): boolean => G.inv.count('can') > 0 && G.S.water < DATA.cfg.canCapacity

export function useWell(): void {
  if (G.S.farm.jiegao && canThirsty()) {
    const fill = (): void => {
      G.S.water = DATA.cfg.canCapacity
      G.audio.sfx('well')
      G.ui.hotbar()
    }
    G.player.startAction('water', 0.5, fill, undefined, null, 'fillCan')
    G.ui.say(
      'cat',
      '喵。',
      `【井水凉凉的，水壶灌满了。${G.canals.flowN ? `井水也顺着渠流出去：${flowText()}。` : ''}】`,
    )
    return
  }
  G.ui.say(
    'cat',
    '喵。',
    G.canals.flowN > 0
      ? `【井水顺着渠流出去。今天引水 ${G.canals.flowN} 格渠。】`
      : frozen('farm')
        ? '【水渠封冻了，开春后才通水。】'
        : `【水井打好了。在井边 ${wellReach()} 格内挖渠，就能把井水引走。】`,
  )
}

export const installers = [
  installer('v182_wells', (u) => {
    u.extend('world', 'refreshSites', (prev) => (rebuild) => {
      prev(rebuild)
      if (G.world.id !== 'farm') return
      // the well's own marker, so that the next refresh takes the apron away too
      for (const { x, y } of sweeps()) G.world.addObj('f_jiegao_apron', x, y, { buildMarker: 'jiegao' })
      // The flow comes before the irrigation, and both wait until the sites have been refreshed.
      G.canals.flow()
      G.canals.irrigate()
    })
  }),
]
