/*
 * Groups the farmland pictures into five jobs, whose callbacks each return a record from output
 * path to finished picture. The painting happens in the imported modules; what is settled here is
 * which picture goes under which path.
 */
import { tables } from '../../../src/data/tables'
import { job } from '../kit/job'
import { canalSheet, mouthSheet } from './canals'
import { cropSheet } from './crops'
import * as marks from './field-marks'
import { paddyBanks, paddyDry, paddyFrog, paddyWater } from './paddies'
import { soilSheet } from './soil'

/**
 * In the field marks the letter ends the path and its index, 0 to 2, goes to the painter. Puddles
 * and cracks run through a, b and c, frost and bugs stop at b, so the spread adds 3 + 3 + 2 + 2 =
 * 10 entries.
 */
export default [
  job('soil', () => ({ 'tiles/nature/soil.webp': soilSheet() })),
  job('crops', () => ({ 'tiles/nature/crops.webp': cropSheet(tables.crops) })),
  job('canals', () => ({
    'tiles/v110/canal.webp': canalSheet(),
    'tiles/v110/canal_mouth.webp': mouthSheet(),
  })),
  job('field marks', () => ({
    'tiles/v110/g_soil_poor.webp': marks.poorSoil(),
    'tiles/v182/g_soil_rich.webp': marks.richSoil(),
    'v192/wild_ground.webp': marks.wildGround(),
    'v220/straw_mat_flat.webp': marks.strawMat(),
    'v225/frost.webp': marks.frostedPlant(),
    ...Object.fromEntries(
      ['a', 'b', 'c'].flatMap((letter, i) => [
        [`v115/soil/soil_puddle_${letter}.webp`, marks.puddle(i)],
        [`v115/soil/soil_crack_${letter}.webp`, marks.crackedSoil(i)],
        ...(i < 2
          ? [
              [`v115/soil/soil_frost_${letter}.webp`, marks.rimedSoil(i)],
              [`v115/soil/soil_bug_${letter}.webp`, marks.pests(i)],
            ]
          : []),
      ]),
    ),
  })),
  job('paddies', () => ({
    'v192/paddy_water.webp': paddyWater(),
    'v192/paddy_dry.webp': paddyDry(),
    'v192/paddy_edge.webp': paddyBanks(),
    'v192/paddy_frog.webp': paddyFrog(),
  })),
]
