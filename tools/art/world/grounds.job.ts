/*
 * Lists the picture jobs for the maps, terrain and mountains, each pairing a label with a function
 * that maps output paths to pictures. Painting happens inside those functions, so building the
 * list paints nothing.
 */
import { farm } from '../../../src/data/maps/farm'
import { house } from '../../../src/data/maps/house'
import { yunxi } from '../../../src/data/maps/yunxi'
import { job } from '../kit/job'
import { paintGround } from './ground'
import { inkMountains } from './ink-mountains'
import { paintMeadow } from './meadow'
import { paintRoom } from './room'
import { terrainTextures } from './terrain-textures'

/**
 * Terrain file names come from the keys of terrainTextures, so a new key there adds a file.
 */
export default [
  job('village ground', () => ({ 'maps/yunxi_ground.webp': paintGround(yunxi.types) })),
  job('farm ground', () => ({ 'maps/farm_ground.webp': paintGround(farm.types) })),
  job('farm meadow', () => ({ 'maps/farm_meadow.webp': paintMeadow(farm.types) })),
  job('house ground', () => ({ 'maps/house_ground.webp': paintRoom(house.types) })),
  job('terrain textures', () =>
    Object.fromEntries(
      Object.entries(terrainTextures()).map(([name, picture]) => [`v116/terrain/${name}.webp`, picture]),
    ),
  ),
  job('ink mountains', () => ({ 'ui/ink/mountains.webp': inkMountains() })),
]
