/*
 * Paints the title scene's layers and maps each to its output path, with the near hill painted
 * once and reused for the air mask.
 */
import { job } from '../kit/job'
import { air, farHills, middleHills, mist, nearHill, sky, sun } from './title'

export default job('title', () => {
  const near = nearHill()
  return {
    'title/sky.png': sky(),
    'title/sun.png': sun(),
    'title/far.png': farHills(),
    'title/mid.png': middleHills(),
    'title/near.png': near,
    'title/air.png': air(near),
    'title/mist1.png': mist(190, 11),
    'title/mist2.png': mist(236, 23),
  }
})
