import type { Entity } from '../world/world.types'
import { G } from '../game'

/** Doors answer only a cat that stands before them. */
export const aside = (e: Entity, x: number): boolean =>
  Math.abs(e.x - x) > (e.act === 'vdoor' ? 30 : e.act === 'door' ? 26 : Infinity)

const villageKind = (act: string): boolean => act.startsWith('v') || act === 'farmsign'
/** The village's places and finds wait for the feature that answers there: no button may promise it before. */
export const unanswered = (e: Entity): boolean => villageKind(e.act ?? '') && !G.hooks.label(e)

/** Whether a thing has anything for a cat that feels for it there. */
export const answers = (e: Entity, x: number): boolean =>
  !unanswered(e) && !aside(e, x) && !(e.act?.startsWith('mtn_') && !G.hooks.label(e))
