import { catPictures } from './cat/pictures'
import { iconSheets } from './interface/icons'
import { inkPictures } from './interface/ink'
import { farmPictures } from './farm/pictures'
import { mergeLayers } from './merge'
import type { Manifest } from './types'

/** One line a feature's pictures; later lines add to, or replace rows of, earlier ones. */
export const manifest = mergeLayers<Manifest>([iconSheets, catPictures, inkPictures, farmPictures])
