/*
 * Paints the ground of one map from its types as webp.
 */
import { yunxi } from '../../../../src/data/maps/yunxi'
import { paintGround } from '../../kit/ground/ground'
import { job } from '../../kit/job'

export default job('village ground', () => ({ 'maps/yunxi_ground.webp': paintGround(yunxi.types) }))
