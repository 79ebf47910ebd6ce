import { tables } from '../../../src/data/tables'
import { job } from '../kit/job'
import { cropSheet } from './crops'
import { soilSheet } from './soil'

export default [
  job('soil', () => ({ 'tiles/nature/soil.webp': soilSheet() })),
  job('crops', () => ({ 'tiles/nature/crops.webp': cropSheet(tables.crops) })),
]
