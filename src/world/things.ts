import { G } from '../game'
import type { Entity } from './world.types'

/** A list is also made anew after so many frames, for what gets its word or its look only after the map's load. */
const EVERY = 30

let changes = 0
/** For whoever shows, hides or renames things that are to be seen at once. */
export function thingsChanged(): void {
  changes++
}

/**
 * A short list of the loaded map's things, in placing order. Whatever runs on every frame keeps one of these instead
 * of walking over all things of the map; it is made anew when things come or go.
 */
export function thingsWhere(fits: (e: Entity) => boolean): () => readonly Entity[] {
  let list: Entity[] = []
  let ents: unknown
  let count = 0
  let index: unknown
  let frame = 0
  let seen = 0
  return () => {
    const { world, frameNo } = G
    // `rebuild` makes the index anew; cleared debris only leaves the list of things.
    if (
      world.ents !== ents ||
      world.ents.length !== count ||
      world.buckets !== index ||
      changes !== seen ||
      frameNo - frame >= EVERY
    ) {
      ents = world.ents
      count = world.ents.length
      index = world.buckets
      frame = frameNo
      seen = changes
      list = world.ents.filter(fits)
    }
    return list
  }
}

/** What the cat can use. */
export const usableThings = thingsWhere((e) => !!e.act && !!e.rect)
