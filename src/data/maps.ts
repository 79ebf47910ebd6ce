import type { MapDef } from './types'

export const maps: Record<string, MapDef> = {}
