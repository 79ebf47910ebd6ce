/*
 * Merges the picture layers and, last, the icon sheets into one manifest.
 */
import { iconSheets } from './interface/icons'
import { mergeLayers } from './merge'
import { pictures } from './pictures'
import type { Manifest } from './types'

export const manifest = mergeLayers<Manifest>([...pictures, iconSheets])
