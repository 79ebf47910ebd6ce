import type { Ctx } from '../../core/core.types'
import type { MapId } from '../../data/maps'
import type { Box, Dir, WarpTarget } from '../../data/types'
import type { Markup } from '../../interface/kernel/html'
import type { Entity, Standing, World } from '../world.types'

/** A place in tiles, and where the cat looks. */
export type At = readonly [x: number, y: number, dir?: Dir]

/** A thing that stands there from the start; all lengths in tiles. */
export interface SpaceObject {
  /** A sprite's key, or "blk" for what blocks unseen. */
  t: string
  x: number
  y: number
  /** What blocks and is reached; without it the sprite's own box. */
  rect?: Box
  /** "jw_sp:" and a name of `acts`. */
  act?: `jw_sp:${string}`
  /** Can be used but doesn't block. */
  nb?: true
  flat?: true
  /** Over everything else. */
  sky?: true
  /** Drawn as if it stood so much further down. */
  sortDY?: number
  /** For the room's own code: `spid` of the thing. */
  id?: string
  /** Frames a second. */
  anim?: number
  frame?: number
  alpha?: number | (() => number)
  hidden?: true
}
interface SpaceExit {
  rect: Box
  /** Where the cat must look; down when absent. */
  need?: Dir
  to: WarpTarget
}

/** A small map and all that happens there. */
export interface SpaceDef {
  name: string
  w: number
  h: number
  /** The picture of its ground. */
  ground: string
  outdoor?: boolean
  /** The terrain letter that all its floor has, or one a tile; "B", wood, when absent. */
  floor?: string | readonly string[]
  solid?: (tx: number, ty: number) => boolean
  objs?: readonly SpaceObject[]
  enter: At
  exits: readonly SpaceExit[]
  /** Where a game goes on that was saved inside; without it, inside. */
  back?: WarpTarget
  /** Nothing is hunted there: no mark shows where a pounce lands. */
  peaceful?: true

  /** What the kinds "jw_sp:" + name are called and do. */
  labels?: Record<string, string | ((e: Entity) => string | null)>
  acts?: Record<string, (e: Entity) => void>
  /** Every time the cat comes in. */
  start?: (world: World) => void
  /** Every step of play in which nothing is open. */
  update?: (dt: number, world: World) => void
  /** The cat leaves on its own feet; whoever falls asleep inside is carried home without it. */
  end?: (to: WarpTarget) => void
  /** What moves there. */
  creatures?: () => readonly Standing[]
  /** Over the finished picture, in pixels of the view. */
  over?: (ctx: Ctx, vw: number, vh: number, cx: number, cy: number) => void
}
export interface Space extends SpaceDef {
  id: MapId
}

export interface Spaces {
  /** Every small room by its map's id. */
  SP: Partial<Record<MapId, Space>>
  defSpace: (id: MapId, def: SpaceDef) => void
  /** Through the dark, to `at` or where its door is. An id that no room has does nothing. */
  enterSpace: (id: MapId, at?: At) => void
  /** The room that the cat is in. */
  curSpace: () => Space | null
  /** The line at the upper edge of the view, or none. */
  spHud: (line: Markup | null) => void
  /** Where a pounce strikes right now, in pixels. */
  pounceHit: () => readonly [x: number, y: number] | null
}
