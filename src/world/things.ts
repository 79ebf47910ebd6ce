import { G } from '../game'
import type { Entity } from './world.types'

/** A list is also made anew after so many frames, for what gets its word or its look only after the map's load. */
const EVERY = 30

let changes = 0
/** For whoever shows, hides or renames things that are to be seen at once. */
export function thingsChanged(): void {
  changes++
}

/** So that not all lists are made anew on the same frame. */
let lists = 0
/**
 * A short list of the loaded map's things, in placing order unless `order` says otherwise. Whatever runs on every
 * frame keeps one of these instead of walking over all things of the map; it is made anew when things come or go, and
 * stays the same list while it holds the same things.
 */
export function thingsWhere(
  fits: (e: Entity) => boolean,
  order?: (a: Entity, b: Entity) => number,
): () => readonly Entity[] {
  const turn = lists++
  let list: Entity[] = []
  let ents: unknown
  let count = 0
  let index: unknown
  let next = 0
  let seen = 0
  return () => {
    const { world, frameNo } = G
    // `rebuild` makes the index anew; cleared debris only leaves the list of things.
    if (
      world.ents !== ents ||
      world.ents.length !== count ||
      world.buckets !== index ||
      changes !== seen ||
      frameNo >= next
    ) {
      ents = world.ents
      count = world.ents.length
      index = world.buckets
      next = frameNo + EVERY - ((frameNo + turn) % EVERY)
      seen = changes
      const fresh = world.ents.filter(fits)
      if (order) fresh.sort(order)
      if (fresh.length !== list.length || fresh.some((e, i) => e !== list[i])) list = fresh
    }
    return list
  }
}

type View = readonly [x: number, y: number, w: number, h: number]
/** So far beyond the view reach pictures, shadows and beams; and so far it may move before the list is made anew. */
const REACH = 260
const SLACK = 96
/** A thing that walks gets into the list again after so many frames, well before it comes into view. */
const WALKS = 15

/** The same for what is drawn on every frame: only those in or near a view of the world. */
export function thingsNear(
  fits: (e: Entity) => boolean,
  order?: (a: Entity, b: Entity) => number,
): (...view: View) => readonly Entity[] {
  const all = thingsWhere(fits, order)
  let from: readonly Entity[] | undefined
  let list: Entity[] = []
  let frame = 0
  let [x0, y0, x1, y1] = [0, 0, 0, 0]
  return (x, y, w, h) => {
    const things = all()
    const { frameNo } = G
    if (things === from && frameNo - frame < WALKS && x >= x0 && y >= y0 && x + w <= x1 && y + h <= y1)
      return list
    from = things
    frame = frameNo
    x0 = x - SLACK
    y0 = y - SLACK
    x1 = x + w + SLACK
    y1 = y + h + SLACK
    list = things.filter(
      ({ sx, sy, s }) => sx < x1 + REACH && sx + s.w > x0 - REACH && sy < y1 + REACH && sy + s.h > y0 - REACH,
    )
    return list
  }
}

/** What the cat can use. */
export const usableThings = thingsWhere((e) => !!e.act && !!e.rect)
