import type { ProbeResult } from '../../cat/cat.types'
import type { Ctx } from '../../core/core.types'
import type { Point } from '../../data/types'
import type { World } from '../../world/world.types'

/** Whoever is about on a map; `x` and `y` in tiles. */
export interface Person {
  id: string
  n?: { name?: string; child?: boolean; fairVendor?: boolean }
  x: number
  y: number
  /** Drawn as if it stood so many pixels further down. */
  sortBias?: number
  /** A passer-by without a name of his own. */
  walker?: boolean
  /** Keeps a stall at the fair. */
  fairVendor?: boolean
  /** Negative while it looks left. */
  dirX?: number
  inside?: unknown
}
/** A person who stands and walks. */
export interface Folk extends Person {
  n: NonNullable<Person['n']>
  /** Points in tiles, the next one first. */
  path: Point[]
  /** Seconds of its own clock; everyone's starts elsewhere. */
  t: number
  frame: number
  moving: boolean
  dirX: number
  /** While it walks; sideways, `dirX` tells which way. */
  dir?: 'up' | 'down' | 'right'
}
/** Of `village`: who is about, and where. */
export interface People {
  /** The villagers of the present load. */
  people: Folk[]
  /** Who speaks in the present conversation. */
  talkWith: string | null
  talking: (p: Person) => boolean
  onLoad: (world: World) => void
  update: (dt: number) => void
  /** Made anew by every call: what runs on every frame asks `peopleAbout`. */
  visible: () => Person[]
  /** The way along the roads, in tiles, without its start. */
  route: (x0: number, y0: number, x1: number, y1: number) => Point[]
  draw: (ctx: Ctx, p: Person) => void
  drawShadow: (ctx: Ctx, p: Person) => void
  drawWorld: (ctx: Ctx) => void
  /** The person within reach of a point. */
  at: (x: number, y: number) => Person | null
  probe: (x: number, y: number) => ProbeResult | null
}
/** Of `village`: how the cat stands with them. */
export interface Relations {
  /** The villagers the cat has met; `h` counts hearts. */
  relRows: () => { id: string; name: string; title: string; h: number }[]
}
