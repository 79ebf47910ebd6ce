import type { Entity, World } from '../world/world.types'
import type { MineAir } from './air/over'
import type { Finds } from './digging/finds'
import type { Picks } from './digging/picks'
import type { MineSound } from './digging/sounds'
import type { Striking } from './digging/strike'
import type { MineGround } from './ground/ground'
import type { Burning } from './hand/burning'
import type { MineGate } from './hand/gate'
import type { MineGear } from './hand/gear'
import type { Arriving } from './life/arrival'
import type { FloorBuilding } from './life/build'
import type { FloorNow } from './life/floor-now'
import type { Travel } from './life/travel'
import type { MineDark } from './light/dark'

/** What other features of the mine add; whoever calls one asks first whether it is there. */
export interface MineHooks {
  spawnCreatures?: (world: World) => void
  /** Something crawls out from under a heap of stones. */
  spawnBug?: (x: number, y: number) => void
  dust?: (x: number, y: number) => void
  /** The roof above a tile that was dug out. */
  onDug?: (tx: number, ty: number) => void
  checkAlbum?: () => void
  placeProp?: (tx: number, ty: number, iron?: boolean) => true
  hudSeals?: () => void
}
export interface MineWork {
  /** The clock's minute that was last looked at; -1 begins anew. */
  lastMin: number
  /** A sound of the mine's own. */
  snd: (name: MineSound) => void
  /** What its things do when they are used, by their kind. */
  acts: Record<string, (e: Entity) => void>
}
export type Mine = FloorNow &
  MineGate &
  MineGear &
  Burning &
  Picks &
  Striking &
  Finds &
  FloorBuilding &
  Travel &
  Arriving &
  MineGround &
  MineDark &
  MineAir &
  MineWork &
  MineHooks
