import { absDay } from '../../calendar/days'
import { random } from '../../core/random'
import { DATA, MAPS } from '../../data'
import { WINTER } from '../../data/seasons'
import { G } from '../../game'
import type { CanalCell } from '../../core/saves/state'
import { frozen } from '../../world/ice'
import { tileOf, tilesChanged } from '../tiles'
import { activeWells, nearWell, wellReach } from './wells'

/** Of `canals`: canals and the water in them. */
export interface Canals {
  canalAt: (tx: number, ty: number) => CanalCell | null
  /** Which neighbours a canal tile joins: 1 north, 2 east, 4 south, 8 west. */
  canalMask: (tx: number, ty: number) => number
  /** Why no canal can be dug here; empty when it can. */
  digReason: (tx: number, ty: number) => string
  dig: (tx: number, ty: number) => void
  fill: (tx: number, ty: number) => void
  clearSilt: (tx: number, ty: number) => void
  /** Call after every change of canals, gates, wells or soil beside them. */
  canalChanged: () => void
  /** Lets the water run anew; returns the wet cells. */
  flow: () => number
  /** Wets the soil within reach of live water; returns the tiles newly wetted. */
  irrigate: () => number
  flowN: number
  flowBudget: number
  flowCap: number
}

export interface Ripple {
  tx: number
  ty: number
  t: number
  /** Steps from the canal that wetted the tile. */
  d: number
}
/** Of `wetGround`: where live water reaches, and how it is shown. */
export interface WaterReach {
  coverage: (tx: number, ty: number) => { tiles: [tx: number, ty: number, soil: boolean][]; soil: number }
  inCanal: () => boolean
  /** Ripples of newly wetted soil. */
  wetFx: Ripple[]
  /** Set while a canal change runs. */
  fxOn: boolean
  /** Set while yard pieces re-run the canal change without its feedback. */
  quietWet: boolean
}

/** North, east, south, west, each with its bit of the neighbour mask. */
export const SIDES = [
  [0, -1, 1],
  [1, 0, 2],
  [0, 1, 4],
  [-1, 0, 8],
] as const

const canals = (): Record<string, CanalCell> => G.S.farm.canal

/** The map's own stream: neither ice nor a hole in it changes where water comes from. */
const isStream = (tx: number, ty: number): boolean => MAPS.farm.water[ty]?.[tx] === '1'

export function canalMask(tx: number, ty: number): number {
  const inCanal = G.canals.canalAt(tx, ty) !== null
  let mask = 0
  for (const [dx, dy, bit] of SIDES) {
    const joined = G.canals.canalAt(tx + dx, ty + dy) || (inCanal && G.world.isWater(tx + dx, ty + dy))
    if (joined) mask |= bit
  }
  return mask
}

// --- water

/** Lets the water run out from stream and wells, as far as their budget admits; sources themselves are free. */
export function flow(): number {
  const canal = canals()
  const rules = DATA.v110.canal
  const queue: [tx: number, ty: number, cell: CanalCell][] = []
  const seen = new Set<string>()
  let budget = 0
  let wellSources = 0
  for (const [key, cell] of Object.entries(canal)) {
    cell.wet = false
    if (cell.silt) continue
    const [tx, ty] = tileOf(key)
    if (SIDES.some(([dx, dy]) => isStream(tx + dx, ty + dy))) budget += rules.inlet
    else if (nearWell(tx, ty)) wellSources++
    else continue
    seen.add(key)
    queue.push([tx, ty, cell])
  }
  if (wellSources) budget += rules.jiegao * Math.max(1, activeWells())
  const sources = queue.length

  for (let i = 0; i < queue.length; i++) {
    const [tx, ty, cell] = queue[i]!
    cell.wet = true
    if (cell.gate === 'shut') continue
    for (const [dx, dy] of SIDES) {
      const key = `${tx + dx},${ty + dy}`
      const next = canal[key]
      if (!next || next.silt || seen.has(key) || queue.length - sources >= budget) continue
      seen.add(key)
      queue.push([tx + dx, ty + dy, next])
    }
  }

  G.canals.flowBudget = budget
  if (frozen('farm')) {
    for (const [, , cell] of queue) cell.wet = false
    G.canals.flowCap = 0
    return (G.canals.flowN = 0)
  }
  G.canals.flowCap = budget + sources
  return (G.canals.flowN = queue.length)
}

/** Wets the soil around live canals and lets go of soil that canals no longer reach. */
export function irrigate(): number {
  const { soil } = G.S.farm
  const reach = DATA.v192.canalReach
  const watered = new Map<string, number>()
  for (const [key, cell] of Object.entries(canals())) {
    if (!cell.wet) continue
    const [cx, cy] = tileOf(key)
    for (let dy = -reach; dy <= reach; dy++) {
      const across = reach - Math.abs(dy)
      for (let dx = -across; dx <= across; dx++) {
        const near = `${cx + dx},${cy + dy}`
        if (soil[near] && !watered.has(near)) watered.set(near, Math.abs(dx) + Math.abs(dy))
      }
    }
  }
  for (const [key, tile] of Object.entries(soil)) {
    if (!tile.canalWet || watered.has(key)) continue
    tile.canalWet = false
    // frozen ground holds its water
    if (!tile.handWet && G.S.weather !== 'rain' && G.S.season !== WINTER) tile.wet = false
  }
  let fresh = 0
  for (const [key, d] of watered) {
    const tile = soil[key]!
    if (!tile.wet) {
      fresh++
      if (G.wetGround.fxOn) {
        const [tx, ty] = tileOf(key)
        G.wetGround.wetFx.push({ tx, ty, t: 0, d })
      }
    }
    tile.wet = true
    tile.canalWet = true
  }
  tilesChanged()
  return fresh
}

export function canalChanged(): void {
  const ground = G.wetGround
  const onFarm = G.world.id === 'farm'
  ground.wetFx.length = 0
  ground.fxOn = true
  let fresh = 0
  try {
    G.canals.flow()
    fresh = G.canals.irrigate()
    if (onFarm) {
      G.canals.refreshGates()
      G.fx.tuftsDirty = true
    }
  } finally {
    ground.fxOn = false
  }
  if (!onFarm || !fresh || ground.quietWet) {
    ground.wetFx.length = 0
    return
  }
  G.ui.floatText(G.player.x, G.player.y - 56, `渠水润开了 ${ground.wetFx.length} 块田`)
  G.audio.sfx('water')
  G.fx.gen++
}

/** Every tile that the sources can fill is full: a dry one is dry for want of water, not of a way to it. */
export const usedUp = (): boolean => G.canals.flowCap > 0 && G.canals.flowN >= G.canals.flowCap

/** The tiles that live water here would reach, and how many of them are tilled. */
export function coverage(tx: number, ty: number): ReturnType<WaterReach['coverage']> {
  const reach = DATA.v192.canalReach
  const tiles: [tx: number, ty: number, soil: boolean][] = []
  for (let dy = -reach; dy <= reach; dy++) {
    const across = reach - Math.abs(dy)
    for (let dx = -across; dx <= across; dx++)
      tiles.push([tx + dx, ty + dy, G.farm.soilAt(tx + dx, ty + dy) !== null])
  }
  return { tiles, soil: tiles.filter(([, , soil]) => soil).length }
}

// --- digging

function blockerName(tx: number, ty: number): string {
  // the east bank's trees have no names of their own
  if (tx >= 40) return '有东西挡着。'
  const rock = G.boulders.rockAt(tx, ty)
  if (rock) return rock.t === 'rock_big' ? '「大石」挡着 · 用铁锹凿开' : '「石头」挡着 · 先敲碎'
  const thing = G.world.buckets[`${tx},${ty}`]?.find((e) => !e.t.startsWith('fence'))
  return thing ? `「${G.inkYard.objName(thing)}」挡着` : '有东西挡着'
}

export function digReason(tx: number, ty: number): string {
  const { world } = G
  if (world.id !== 'farm') return '只能在自家小院挖渠。'
  if (!G.skills.knows('canal')) return '还不会开渠。溪边水磨的田叔懂水利，去问问他。'
  if (!world.inBounds(tx, ty) || world.tileSolid(tx, ty) || world.isWater(tx, ty)) return '这里挖不了。'
  if (!'GKW'.includes(world.map?.types[ty]?.[tx] ?? '-')) return '道路上不能挖渠。'
  if (G.farm.soilAt(tx, ty)) return '这是耕地，不能挖成渠。'
  if (G.canals.canalAt(tx, ty)) return ''
  if (world.entAtTile(tx, ty)) return '先把杂物清掉。'
  const flat = G.yardObjects.flatAt(tx, ty)
  if (flat) return `「${G.inkYard.objName(flat)}」占着这一格`
  if (world.tileHasBlocker(tx, ty)) return blockerName(tx, ty)
  if (G.yardLayout.pathAt(tx, ty) || G.yardLayout.pieceAt(tx, ty)) return '这里铺了路或摆了东西，先收起来。'
  return ''
}

let dryNoteDay = -1
function tellDry(): void {
  const { flowBudget } = G.canals
  const { inlet, jiegao } = DATA.v110.canal
  if (!usedUp() || dryNoteDay === absDay()) return
  dryNoteDay = absDay()
  G.ui.say(
    'cat',
    '喵？',
    `【水没流到这儿。渠水一共只够流 ${flowBudget} 格——贴着小溪的渠口能供 ${inlet} 格，井边 ${wellReach()} 格内有渠再多 ${jiegao} 格。挖宽了反而更费水，多挖一个贴河的渠口，或关上用不着的闸。】`,
  )
}

export function dig(tx: number, ty: number): void {
  const cell: CanalCell = { silt: 0 }
  canals()[`${tx},${ty}`] = cell
  G.S.minutes += DATA.v110.canal.digMin
  G.world.burst(tx * 32 + 16, ty * 32 + 20, 'dirt', 9)
  G.audio.sfx('hoe')
  G.canals.canalChanged()
  if (cell.wet) G.ui.floatText(tx * 32 + 16, ty * 32, '水流过来了')
  else tellDry()
}

export function fill(tx: number, ty: number): void {
  delete canals()[`${tx},${ty}`]
  G.world.burst(tx * 32 + 16, ty * 32 + 20, 'dirt', 7)
  G.audio.sfx('hoe')
  G.canals.canalChanged()
}

export function clearSilt(tx: number, ty: number): void {
  const cell = canals()[`${tx},${ty}`]
  if (!cell) return
  cell.silt = 0
  G.inv.hold182('mud', 1, true)
  G.world.burst(tx * 32 + 16, ty * 32 + 20, 'dirt', 8)
  G.audio.sfx('hoe')
  G.ui.floatText(tx * 32 + 16, ty * 32, '清出淤泥 +1 河泥')
  G.canals.canalChanged()
}

/** After a rainy day canals silt up; a gate keeps its cell clean, and so does a bridge: no spade gets under it. */
export function siltUp(): void {
  for (const [key, cell] of Object.entries(canals()))
    if (G.yardLayout.pieceAt(...tileOf(key))) cell.silt = 0
    else if (!cell.gate && random() < DATA.v110.canal.siltAfterRain) cell.silt = 1
}
