/*
 * Registers two jobs: the garden's sprites, with the dog as A04, and its ground.
 */
import { job, spriteOutputs } from '../../kit/job'
import { dog } from './dog'
import { garden, ground } from './garden'

export default [
  job('garden things', () => spriteOutputs('v190/sp', { ...garden(), A04: dog() })),
  job('garden ground', () => ({ 'maps/garden.webp': ground() })),
]
