/*
 * Paints the village sprites in one job and hands them over under their tile names. Painters from
 * the three tables are called here; pots and crops are made once per kind. A key spread later
 * replaces an equal earlier one.
 */
import { job, spriteOutputs } from '../kit/job'
import { dog, duck, hen } from './animals'
import { courtyards } from './courtyards'
import { fieldCrop, flowerPot, gardens } from './gardens'
import { household } from './household'

export default job('household', () =>
  spriteOutputs('tiles/village', {
    hen_w: hen(false),
    hen_b: hen(true),
    duck: duck(),
    dog: dog(),
    ...Object.fromEntries(
      Object.entries({ ...household, ...courtyards, ...gardens }).map(([key, paint]) => [key, paint()]),
    ),
    ...Object.fromEntries(
      (['red', 'pink', 'green'] as const).map((kind) => [`pot_${kind}`, flowerPot(kind)]),
    ),
    ...Object.fromEntries(
      (['radish', 'bokchoy', 'scallion', 'strawberry'] as const).map((kind) => [
        `v_crop_${kind}`,
        fieldCrop(kind),
      ]),
    ),
  }),
)
