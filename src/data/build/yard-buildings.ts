/*
 * Turns compact rows for three yard sprites into one table; a key repeated in the later spread
 * would replace the earlier one.
 */
import type { Layer } from '../merge'
import type { Manifest } from '../types'
import { sprites } from '../world/rows'

export const yardBuildings = {
  objects: {
    ...sprites('tiles/building', {
      mailbox: [48, 56, 54, [14, 12]],
      tea_hut: [112, 96, 94, [47, 26], { top: true, light: [[0, -36]] }],
    }),
    ...sprites('v220', { garage220: [128, 128, 126, [47, 62], { top: true, light: [[-34, -46]] }] }),
  },
} satisfies Layer<Manifest>
