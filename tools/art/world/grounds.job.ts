import { job } from '../kit/job'
import { cropSheet, soilSheet } from './crops'
import { paintGround } from './ground'
import { paintRoom } from './room'
import { cabinGrid, yardGrid } from './yard'

export default [
  job('farm ground', () => ({ 'maps/farm_ground.webp': paintGround(yardGrid()) })),
  job('house ground', () => ({ 'maps/house_ground.webp': paintRoom(cabinGrid()) })),
  job('field', () => ({ 'field/soil.png': soilSheet(), 'field/crops.png': cropSheet() })),
]
