/*
 * Sets up one job for the roof things and one more for each entry of `HOURS`, which draws sky,
 * hills, town and roof segments under that hour's own path.
 */
import { job, spriteOutputs } from '../../kit/job'
import { type Hour, HOURS } from './hours'
import { hills, segment, sky, town } from './roof'
import { roofThings } from './roof-things'

const scenery = (hour: Hour) => ({
  sky: sky(hour),
  hills: hills(hour),
  town0: town(hour, 0),
  town1: town(hour, 1),
  town2: town(hour, 2),
  deck: segment(hour, true),
  segment: segment(hour),
})
export default [
  job('roof things', () => spriteOutputs('v190/sp', roofThings())),
  ...Object.entries(HOURS).map(([name, hour]) =>
    job(`roof by ${name}`, () => spriteOutputs(`v190/roof/${name}`, scenery(hour))),
  ),
]
