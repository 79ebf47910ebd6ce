import type { Layer } from '../merge'
import type { Manifest } from '../types'
import { sprites } from '../world/rows'

export const yardBuildings = {
  objects: sprites('tiles/building', {
    mailbox: [48, 56, 54, [14, 12]],
    tea_hut: [112, 96, 94, [47, 26], { top: true, light: [[0, -36]] }],
  }),
} satisfies Layer<Manifest>
