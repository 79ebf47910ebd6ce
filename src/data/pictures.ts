import { furnitureSprites } from './build/furniture-sprites'
import { yardBuildings } from './build/yard-buildings'
import { yardPieces } from './build/yard-pieces'
import { calendarPictures } from './calendar/pictures'
import { catPictures } from './cat/pictures'
import { inkPictures } from './interface/ink'
import { windowLights } from './effects/window-lights'
import { farmPictures } from './farm/pictures'
import type { Layer } from './merge'
import { cookingPictures } from './minigames/cooking'
import { fishingPictures } from './minigames/fishing'
import { minePictures } from './mine/pictures'
import { mountainPictures } from './mountain/pictures'
import { hiddenPlaces } from './outskirts/places/pictures'
import type { Manifest } from './types'
import { sceneSprites } from './village/people/scene'
import { bareCrowns } from './world/bare-crowns'
import { keepsakes } from './world/keepsakes'
import { vehiclePictures } from './vehicles/views'
import { worldPictures } from './world/manifest'
import { riverPictures } from './outskirts/river'
import { townLights } from './outskirts/town/lights'
import { townSprites } from './outskirts/town/sprites'
import { tradeSprites } from './world/trade-sprites'
import { townspeople } from './outskirts/people/pictures'
import { workSheets } from './village/people/work-sheets'
import { villageSprites } from './world/village-sprites'

/** One line a feature's pictures. */
export const pictures: readonly Layer<Omit<Manifest, 'v115'> & { v115: Partial<Manifest['v115']> }>[] = [
  worldPictures,
  { objects: villageSprites },
  { objects: tradeSprites },
  { objects: bareCrowns },
  sceneSprites,
  keepsakes,
  yardBuildings,
  yardPieces,
  furnitureSprites,
  catPictures,
  inkPictures,
  farmPictures,
  calendarPictures,
  workSheets,
  windowLights,
  mountainPictures,
  townspeople,
  hiddenPlaces,
  minePictures,
  fishingPictures,
  cookingPictures,
  { objects: townSprites },
  riverPictures,
  townLights,
  vehiclePictures,
]
