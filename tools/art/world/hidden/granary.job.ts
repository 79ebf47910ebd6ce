/*
 * Registers two jobs: granary and rat sprites in one set, and the granary's floor.
 */
import { job, spriteOutputs } from '../../kit/job'
import { floor, granary } from './granary'
import { rats } from './rats'

export default [
  job('granary', () => spriteOutputs('v190/sp', { ...granary(), ...rats() })),
  job('granary ground', () => ({ 'maps/granary.webp': floor() })),
]
