/*
 * Decides which tiles can be tilled and keeps the beds of the yard, stored by tile key in
 * `G.S.farm.soil`. Tilling makes a dry or wet bed by weather and season, sowing puts a crop on it,
 * and the night gives all beds the new day's wetness. Every lookup by tile goes through `soilAt`,
 * which knows beds on the farm only.
 */
import { WINTER } from '../data/seasons'
import { join } from '../core/join'
import { random } from '../core/random'
import { installer } from '../core/units'
import { DATA, MAPS } from '../data'
import { G } from '../game'
import type { Farm, Plot } from './farm.types'
import { harvest } from './harvest'
import { lastSow, sowDayName, sowSeasons } from './crop-seasons'
import { tileKey } from './tiles'
import { guard } from '../core/guard'

/** The whole yard, in tiles; all of its grass belongs to the cat from the first day. */
export const YARD = [2, 2, 58, 56] as const
/**
 * Order matters: `level` picks the last entry, and weeds are scattered over its rectangle.
 */
const PLOTS: Plot[] = [
  { name: '小菜圃', rect: [10, 25, 22, 35], cost: 0 },
  { name: '东侧菜地', rect: [10, 25, 30, 35], cost: 0 },
  { name: '南侧农田', rect: [10, 24, 30, 40], cost: 0 },
  { name: '小院', rect: YARD, cost: 0 },
]
const NEW_WEEDS = 2

/**
 * The first obstacle found gives the text. Away from the farm the answer is empty too, so
 * `canTill` has to check the world itself.
 */
function reason(tx: number, ty: number): string {
  const { world } = G
  if (world.id !== 'farm') return ''
  if (!world.inBounds(tx, ty) || world.tileSolid(tx, ty) || world.isWater(tx, ty)) return '这里不能开垦。'
  if (!G.farm.owned(tx, ty)) return '道路、河岸和林地不能开垦。'
  if (G.yardLayout.pathAt(tx, ty)) return '这格铺了小路，要种地先用锄头把路收起来。'
  if (G.canals.canalAt(tx, ty)) return '这是水渠，不能开垦（要改回耕地先用锄头填平）。'
  const flat = G.yardObjects.flatAt(tx, ty)
  if (flat || world.tileHasBlocker(tx, ty))
    return `「${G.inkYard.objName(flat ?? world.buckets[tileKey(tx, ty)]?.[0])}」占着这一格，换一格开垦吧。`
  return ''
}

/**
 * Checks nothing and replaces whatever bed is there, crop included; ask `canTill` first.
 */
function till(tx: number, ty: number): void {
  const { S, world } = G
  G.yard.landDirty(tx, ty)
  const wet = S.weather === 'rain' || S.season === WINTER
  S.farm.soil[tileKey(tx, ty)] = { wet, crop: null, fert: DATA.v110.fert.start }
  world.burst(tx * 32 + 16, ty * 32 + 20, 'dirt', 7)
  G.canals.irrigate()
}

function plant(tx: number, ty: number, seed: string): 'ok' | 'season' | 'occupied' {
  const soil = G.farm.soilAt(tx, ty)
  if (!soil || soil.crop) return 'occupied'
  const { season, day } = G.S
  const id = DATA.items[seed]?.crop ?? ''
  if (!sowSeasons(id).includes(season)) return 'season'
  soil.crop = { id, days: 0, stage: 0, ls: season, sn: 0 }
  const last = lastSow(id, season)
  // Sowing too late still succeeds and only earns a warning. The last day itself is in time: with
  // 24, the text first comes on day 25.
  if (day > last) {
    const text = `种下了，可${DATA.crops[id]!.name}已经来不及在换季前长成（本季最晚 ${sowDayName(last)} 播）。`
    setTimeout(() => G.ui.toast(text, 3), 350)
  }
  return 'ok'
}

/** Soil takes on the new day's weather, and a weed or two may blow in. */
function nightly(rain: boolean): void {
  const { soil, debris } = G.S.farm
  // Overwrites the old wetness, so growth that depends on it has to be reckoned before.
  for (const tile of Object.values(soil)) Object.assign(tile, { wet: rain, handWet: false, canalWet: false })
  const [x0, y0, x1, y1] = G.farm.plots[G.farm.level()]!.rect
  // Two tries, not two weeds: a try that hits a bed or other debris is lost.
  for (let i = 0; i < NEW_WEEDS; i++) {
    const tx = x0 + Math.floor(random() * (x1 - x0))
    const ty = y0 + Math.floor(random() * (y1 - y0))
    if (soil[tileKey(tx, ty)] || debris.some((d) => d.tx === tx && d.ty === ty)) continue
    debris.push({ t: `weed${Math.floor(random() * 3)}`, tx, ty })
  }
}

const makeFarm = (): Omit<Farm, 'unPaddy'> => ({
  plots: PLOTS,
  level: () => G.farm.plots.length - 1,
  next: () => null,
  uncleared: () => [],
  expand: () => false,
  // The right and lower edges are outside: of the yard's columns, 57 is the last.
  inRect: (tx, ty, r) => tx >= r[0] && tx < r[2] && ty >= r[1] && ty < r[3],
  owned: (tx, ty) => G.farm.inRect(tx, ty, YARD) && MAPS.farm.types[ty]?.[tx] === 'G',
  soilAt: (tx, ty) => (G.world.id === 'farm' ? (G.S.farm.soil[tileKey(tx, ty)] ?? null) : null),
  canTill: (tx, ty) => G.world.id === 'farm' && !G.farm.soilAt(tx, ty) && reason(tx, ty) === '',
  reason,
  till,
  plant,
  water: (tx, ty) => {
    const soil = G.farm.soilAt(tx, ty)
    if (!soil) return false
    soil.wet = true
    soil.handWet = true
    G.world.burst(tx * 32 + 16, ty * 32 + 18, 'water', 8)
    return true
  },
  harvest,
  nightly: (rain) => guard('soil', () => nightly(rain)),
})

export const installers = [
  installer('systems', () => {
    join('farm', makeFarm())
  }),
]
