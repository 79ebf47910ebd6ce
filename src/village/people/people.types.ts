import type { ProbeResult } from '../../cat/cat.types'
import type { Ctx } from '../../core/core.types'
import type { Markup } from '../../interface/kernel/html'
import type { Entity, World } from '../../world/world.types'

/** A person to draw; `x` and `y` in tiles. */
export interface Person {
  id: string
  name?: string
  x: number
  y: number
  sortBias?: number
  walker?: boolean
  /** Drawn over the map by the interface, not a person of the map. */
  overlay?: boolean
  /** Only drawn, never a person: what it shows, on which thing and in which of its pictures. */
  ov?: string
  e?: Entity
  k?: number
  inside?: unknown
}
/** Of `village`: who is about, and where. */
export interface People {
  /** The villagers of the present load. */
  people: Person[]
  onLoad: (world: World) => void
  update: (dt: number) => void
  visible: () => Person[]
  draw: (ctx: Ctx, p: Person) => void
  drawShadow: (ctx: Ctx, p: Person) => void
  drawWorld: (ctx: Ctx) => void
  /** The person within reach of a point. */
  at: (x: number, y: number) => Person | null
  /** True when the village handled the entity's interaction. */
  object: (e: Entity) => boolean
  probe: (x: number, y: number) => ProbeResult | null
}
/** Of `village`: how the cat stands with them. */
export interface Relations {
  /** The villagers the cat has met; `h` counts hearts. */
  relRows?: () => { id: string; name: string; title: string; h: number }[]
}
/** Of `v113`: the villagers with their hearts and what they told. */
export interface RelationPage {
  relBody?: () => Markup
}
/** Of `v115`: the villagers' day. */
export interface VillageLife {
  life?: {
    task: (villager: unknown) => { t: number; say?: string } | null
    /** Today's festival, from half an hour before it to an hour after. */
    festOn?: () => unknown
  }
}
/** Of `v110`: what stands in the village once it is loaded. */
export interface VillageLoad {
  loadVillage?: (world: World) => void
}
