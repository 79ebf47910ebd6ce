import { farm } from './maps/farm'
import { house } from './maps/house'
import { houshan } from './maps/houshan'
import { jiaowai } from './maps/jiaowai'
import { yunxi } from './maps/yunxi'
import type { MapDef } from './types'

export const maps = { farm, house, yunxi, houshan, jiaowai } satisfies Record<string, MapDef>
/** Maps that their feature puts together as the game runs. */
type MadeMap = 'mine' | 'granary' | 'garden' | 'roof' | 'cellar' | 'toolroom193' | 'garage220'
export type MapId = keyof typeof maps | MadeMap
