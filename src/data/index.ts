import type { MapDef } from './types'
import { manifest } from './manifest'
import { tables } from './tables'
import { maps } from './maps'

/** The game's tables: read where needed, so that a value changed here changes everywhere. */
export const DATA = tables
export const MANIFEST = manifest
/** Maps that features put together as the game runs join these. */
export const MAPS: Record<keyof typeof maps, MapDef> & Partial<Record<string, MapDef>> = maps
