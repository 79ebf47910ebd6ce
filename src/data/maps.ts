import { farm } from './maps/farm'
import { house } from './maps/house'
import { yunxi } from './maps/yunxi'
import type { MapDef } from './types'

export const maps = { farm, house, yunxi } satisfies Record<string, MapDef>
/** Maps that their feature puts together as the game runs. */
type MadeMap = 'houshan' | 'mine' | 'jiaowai' | 'granary' | 'garden' | 'roof' | 'cellar'
export type MapId = keyof typeof maps | MadeMap
