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
import { tradeSprites } from './world/trade-sprites'
import { villageSprites } from './world/village-sprites'

/** One line a feature's pictures. */
export const manifest = mergeLayers<Manifest>([
  worldPictures,
  { objects: villageSprites },
  { objects: tradeSprites },
  keepsakes,
  yardBuildings,
  iconSheets,
  catPictures,
  inkPictures,
  farmPictures,
  calendarPictures,
])
