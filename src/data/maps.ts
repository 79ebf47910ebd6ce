import { farm } from './maps/farm'
import { house } from './maps/house'
import { yunxi } from './maps/yunxi'
import type { MapDef } from './types'

export const maps: Record<string, MapDef> = { farm, house, yunxi }
