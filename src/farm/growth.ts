import { WINTER } from '../data/seasons'
import { installer } from '../core/units'
import { DATA } from '../data'
import { G } from '../game'
import type { Crop, Soil } from '../core/saves/state'
import { growsBy, outlived, stageOf } from './crop-seasons'
import { nightLayer, type NightShare } from '../core/declare'
import { guard } from '../core/guard'

export interface Growth {
  cropCol: (crop: Crop) => number
}

/** One night of one crop. The date is the new day's; `wet` is how the soil went to sleep. */
function growCrop(crop: Crop, wet: boolean): void {
  const def = DATA.crops[crop.id]
  if (!def || crop.dead) return
  const { season } = G.S
  crop.ls ??= season
  crop.sn ??= 0
  if (crop.ls !== season) {
    crop.sn++
    crop.ls = season
  }
  if (outlived(def, season, crop.sn)) {
    crop.dead = true
    delete crop.picked
    return
  }
  const step = growsBy(def, season)
  if (!step || !wet || crop.stage === 3) return
  crop.days += step
  crop.stage = stageOf(def, crop.days)
  if (crop.picked && crop.stage < 2) crop.stage = 2
  if (crop.stage === 3) delete crop.picked
}

/** Column of the crop sheet: 0 to 3 the stages, 4 resting or regrowing, 5 dead. */
export function cropCol(crop: Crop): number {
  if (crop.dead) return 5
  const resting = G.S.season === WINTER && crop.stage >= 1 && DATA.crops[crop.id]?.dormant
  return resting || (crop.picked && crop.stage < 3) ? 4 : crop.stage
}

interface Lifted {
  soil: Soil
  crop: Crop
  wet: boolean
  fert: number | undefined
}

/**
 * The crops wait aside while the soil has its night, so that they grow by the water they went to sleep with and
 * their soil gains nothing from lying fallow.
 */
const seasonNight: NightShare<Lifted[]> = {
  memo: () => [],
  evening: (lifted) => {
    for (const soil of Object.values(G.S.farm.soil)) {
      if (!soil.crop) continue
      lifted.push({ soil, crop: soil.crop, wet: soil.wet, fert: soil.fert })
      soil.crop = null
    }
  },
  morning: (lifted) => {
    for (const { soil, crop, fert } of lifted) {
      soil.crop = crop
      if (fert !== undefined) soil.fert = fert
    }
    const winter = G.S.season === WINTER
    for (const { crop, wet } of lifted) guard(`growth of ${crop.id}`, () => growCrop(crop, wet || winter))
    // frozen ground holds its water
    if (winter) for (const soil of Object.values(G.S.farm.soil)) soil.wet = true
  },
}

export const installers = [
  installer(
    'v114',
    (u) => {
      nightLayer(u, 'crops', seasonNight)
    },
    1,
  ),
]
