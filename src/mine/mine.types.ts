/*
 * Gives the mine's shared object a single type by intersecting the contracts that its parts
 * declare beside their own code. All of it is types and imports of types, so nothing remains at
 * run time. A part that adds members to the object declares them in its own contract, which is
 * then listed in the intersection below.
 */
import type { Act } from '../data/acts'
import type { Entity } from '../world/world.types'
import type { MineAlbum } from './album'
import type { MineAir } from './air/over'
import type { Finds } from './digging/finds'
import type { Picks } from './digging/picks'
import type { MineSound } from './digging/sounds'
import type { Striking } from './digging/strike'
import type { MineGround } from './ground/ground'
import type { Burning } from './hand/burning'
import type { MineGate } from './hand/gate'
import type { MineGear } from './hand/gear'
import type { MineLife } from './creatures/creatures'
import type { MineBreath } from './hazards/air-and-water'
import type { MineFaint } from './hazards/faint'
import type { MineFalls } from './hazards/falls.draw'
import type { MineProps } from './hazards/props'
import type { MineRoof } from './hazards/roof'
import type { MineSigns } from './hazards/seals'
import type { Arriving } from './life/arrival'
import type { FloorBuilding } from './life/build'
import type { FloorNow } from './life/floor-now'
import type { Travel } from './life/travel'
import type { MineDark } from './light/dark'

/**
 * `acts` is partial: a kind may have no handler, so a lookup can yield undefined.
 */
interface MineWork {
  /** The clock's minute that was last looked at; -1 begins anew. */
  lastMin: number
  /** A sound of the mine's own. */
  snd: (name: MineSound) => void
  /** What its things do when they are used, by their kind. */
  acts: { [K in Act]?: (e: Entity) => void }
}
/**
 * A value must satisfy every part at once. Names are shared across them: a property declared as
 * string in one and number in another becomes `never`.
 */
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
  MineAlbum &
  MineLife &
  MineRoof &
  MineProps &
  MineBreath &
  MineFaint &
  MineFalls &
  MineSigns
