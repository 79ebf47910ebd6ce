/*
 * Paints the farm's ground and its meadow as two separate jobs, both from the same map types.
 */
import { farm } from '../../../../src/data/maps/farm'
import { paintGround } from '../../kit/ground/ground'
import { paintMeadow } from '../../kit/ground/meadow'
import { job } from '../../kit/job'

export default [
  job('farm ground', () => ({ 'maps/farm_ground.webp': paintGround(farm.types) })),
  job('farm meadow', () => ({ 'maps/farm_meadow.webp': paintMeadow(farm.types) })),
]
