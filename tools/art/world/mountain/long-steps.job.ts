/*
 * Makes one job for the cliff ends and one for each state of snow, every one of which paints the
 * steps afresh.
 */
import { job, spriteOutputs } from '../../kit/job'
import { cliffEnds } from './cliff-ends'
import { longSteps, type Snow } from './long-steps'

const SNOWED: readonly (readonly [suffix: string, snow: Snow])[] = [
  ['', 0],
  ['_snow1', 1],
  ['_snow2', 2],
  ['_drift', 3],
]
export default [
  job('cliff ends', () => spriteOutputs('v116/spr', cliffEnds())),
  ...SNOWED.map(([suffix, snow]) =>
    job(`long steps${suffix}`, () => {
      // All three pieces come from one painting, so they meet at the cuts.
      const { left, middle, right } = longSteps(snow)
      return spriteOutputs('v116/spr', {
        [`set_steps_left${suffix}`]: left,
        [`set_steps_long${suffix}`]: middle,
        [`set_steps_right${suffix}`]: right,
      })
    }),
  ),
]
