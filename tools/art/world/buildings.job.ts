/*
 * Names two paint jobs; each callback paints its houses when called and files them under a folder,
 * and the village job merges the outputs of two folders.
 */
import { job, spriteOutputs } from '../kit/job'
import * as b from './buildings'
import * as h from './houses'

export default [
  job('cabin', () => spriteOutputs('tiles/building', { house: h.cabin() })),
  job('village-houses', () => ({
    ...spriteOutputs('tiles/village', {
      vh_zhou: h.houseZhou(),
      vh_tian: h.houseTian(),
      vh_chen: h.houseChen(),
      vh_school: h.school(),
      vh_mill: h.houseMill(),
      v_wine: b.wineHouse(),
    }),
    ...spriteOutputs('tiles/v110', { v_shop_afu: b.store(), v_smithy: b.smithy() }),
  })),
]
