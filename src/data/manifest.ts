import { yardBuildings } from './build/yard-buildings'
import { calendarPictures } from './calendar/pictures'
import { catPictures } from './cat/pictures'
import { iconSheets } from './interface/icons'
import { inkPictures } from './interface/ink'
import { farmPictures } from './farm/pictures'
import { mergeLayers } from './merge'
import type { Manifest } from './types'
import { keepsakes } from './world/keepsakes'
import { worldPictures } from './world/manifest'

/** One line a feature's pictures; later lines add to, or replace rows of, earlier ones. */
export const manifest = mergeLayers<Manifest>([
  worldPictures,
  keepsakes,
  yardBuildings,
  iconSheets,
  catPictures,
  inkPictures,
  farmPictures,
  calendarPictures,
])
