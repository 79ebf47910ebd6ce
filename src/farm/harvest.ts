import { refuse } from '../core/declare'
import { random } from '../core/random'
import { util } from '../core/util'
import { DATA } from '../data'
import { G } from '../game'
import type { Farm } from './farm.types'
import { keepBeds } from './item-use'

/** Of `fields`: what the soil is worth, and what it gives. */
export interface Fertility {
  fertBand: (fert: number) => 0 | 1 | 2
  fertName: (fert: number) => string
  fertilize: (tx: number, ty: number, item: string) => boolean
  /** The same as `farm.harvest`. */
  harvest: Farm['harvest']
}

const fertOf = (fert: number | undefined): number => fert ?? DATA.v110.fert.start

export const fertBand = (fert: number): 0 | 1 | 2 =>
  fert < DATA.v110.fert.poor ? 0 : fert < DATA.v110.fert.rich ? 1 : 2

export function fertilize(tx: number, ty: number, item: string): boolean {
  const soil = G.farm.soilAt(tx, ty)
  if (!soil) return false
  const before = fertOf(soil.fert)
  soil.fert = util.clamp(before + (DATA.items[item]?.fert ?? 0), 0, 100)
  G.inv.takeId(item)
  G.world.burst(tx * 32 + 16, ty * 32 + 18, 'dirt', 6)
  G.ui.floatText(tx * 32 + 16, ty * 32, `地力 ${before} → ${soil.fert}`)
  G.audio.sfx('plant')
  return true
}

const QUALITY_CHANCE = [0, 0.1, 0.3] as const

/** How many pieces this soil gives: rich soil may add one, poor soil may keep one back. */
function countPieces(base: number, band: 0 | 1 | 2): number {
  if (band === 2) return random() < 0.4 ? base + 1 : base
  if (band === 0 && base > 1) return random() < 0.5 ? base - 1 : base
  return base
}

/** What is in the way of `n` pieces, said to the player; each weighs `weight`. */
function noRoom(n: number, weight: number): string {
  const { load } = G
  const store = G.S.farm.granaryBuilt ? '先放进粮囤' : '先建个粮囤来放'
  if (weight > 1 && load.room() < weight)
    return load.hasBasket() ? `背篓装不下这个大家伙了，${store}。` : '这么大个，得腾出两件的位置才抱得动。'
  if (load.room() >= n) return ''
  return load.hasBasket()
    ? `背篓装满了，${store}，或拿去村里卖。`
    : `手里抱不下了（随身最多 ${load.cap()} 件）。${store}，或者编个背篓。`
}

/**
 * Takes what stands on a tile: a dead crop as a bundle of weeds, a ripe one by the soil's fertility. What frost or
 * insects harmed is taken as from the poorest soil; a poor crop gives a piece less. Some plants bear again.
 */
export function harvest(tx: number, ty: number): boolean {
  const soil = G.farm.soilAt(tx, ty)
  const crop = soil?.crop
  if (!soil || !crop) return false
  const x = tx * 32 + 16
  if (crop.dead) {
    soil.crop = null
    keepBeds()
    G.world.burst(x, ty * 32 + 20, 'leaf', 5)
    G.inv.hold182('weed_bundle', 1, true)
    return true
  }
  const def = DATA.crops[crop.id]
  if (crop.stage < 3 || !def) return false

  const fert = fertOf(soil.fert)
  const band = crop.poor || crop.nq ? 0 : fertBand(fert)
  const grown = countPieces(def.yieldBase ?? 1, band)
  const n = crop.poor && grown > 1 ? grown - 1 : grown
  const no = noRoom(n, def.weight ?? 1)
  if (no) return refuse(no, 2.8)
  const pieces = Array.from({ length: n }, () =>
    random() < QUALITY_CHANCE[band] ? `${def.item}_q` : def.item,
  )
  if (!G.safeStore.fits(pieces.map((id) => [id, 1] as const))) return refuse('行囊满了，腾个格子再收。', 2)

  let got = 0
  while (got < n && G.inv.add(pieces[got]!) === 0) got++
  if (!got) return false
  const fine = pieces.slice(0, got).filter((id) => id !== def.item).length

  keepBeds()
  setTimeout(() => G.audio.sfx('pickup'), 120)
  const { stats } = G.S
  stats[`harvest_${crop.id}`] = (stats[`harvest_${crop.id}`] ?? 0) + 1
  stats.harvest = (stats.harvest ?? 0) + 1
  G.risks.log('harvest')
  soil.fert = util.clamp(fert - DATA.v110.fert.harvestCost + (def.fertGain ?? 0), 0, 100)
  soil.crop = def.regrow ? Object.assign(crop, { days: def.days - def.regrow, stage: 2, picked: true }) : null
  G.world.burst(x, ty * 32 + 16, 'leaf', 6)
  G.ui.floatText(x, ty * 32, `+${got} ${DATA.items[def.item]!.name}${fine ? `（上品 ${fine}）` : ''}`)
  if (def.regrow) G.ui.floatText(x, ty * 32 - 14, `${def.regrow} 天后还能再摘`)
  G.quest.check()
  return true
}
