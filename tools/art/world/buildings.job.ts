import { job, spriteOutputs } from '../kit/job'
import * as b from './buildings'

export default [
  job('cabin', () => spriteOutputs('tiles/building', { house: b.cabin() })),
  job('village-houses', () => ({
    ...spriteOutputs('tiles/village', {
      vh_zhou: b.houseZhou(),
      vh_tian: b.houseTian(),
      vh_chen: b.houseChen(),
      vh_school: b.school(),
      vh_mill: b.houseMill(),
      v_wine: b.wineHouse(),
    }),
    ...spriteOutputs('tiles/v110', { v_shop_afu: b.store(), v_smithy: b.smithy() }),
  })),
]
