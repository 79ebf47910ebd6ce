import type { Act } from '../../acts'
import type { Box } from '../../types'
import { TOWN } from './sprites'

/** A thing of the town's plan. */
export interface Placement {
  /** A key of the town's own pictures or any sprite's, or "blk" for an invisible blocker. */
  t: string
  /** Foot point in px. */
  x: number
  y: number
  act?: Act
  /** In tiles of the map: what blocks. An act is reached there too, unless it has a place of its own, such as a door. */
  rect?: Box
  at?: Box
  flip?: true
  flat?: true
  /** The railings of a bridge stand, so many px apart, while the rest lies flat. */
  rails?: number
  /** Plays its frames, so many a second. */
  anim?: number
  /** Is used there, but doesn't block. */
  nb?: true
  /** A waving flag, and how far on it is in its wave. */
  fl?: true
  ph?: number
  /** Hangs over the street, above everything else. */
  sky?: true
  /** The shop whose hours its picture follows. */
  front?: string
}
export type Extra = Omit<Placement, 't' | 'x' | 'y'>

const round = (v: number): number => Math.round(v * 100) / 100
export const put = (t: string, x: number, y: number, extra: Extra = {}): Placement => ({
  t,
  x: Math.round(x * 32),
  y: Math.round(y * 32),
  ...extra,
})
/** Takes so much ground to both sides of its foot point and behind it. */
export const stand = (t: string, x: number, y: number, half: number, deep: number, extra: Extra = {}) =>
  put(t, x, y, { rect: [round(x - half), round(y - deep), round(x + half), round(y)], ...extra })
export const block = (...rect: Box): Placement => put('blk', (rect[0] + rect[2]) / 2, rect[3], { rect })

/**
 * A house: its walls block up to 1.6 tiles below the top of its roof, so a cat can slip behind but never vanish. An act
 * answers at the door only, `door` tiles right of the middle.
 */
export function house(t: string, x: number, y: number, act?: Act, door = 0): Placement {
  const { w, h } = TOWN[t]!
  const half = (w - 20) / 64
  const walls: Box = [round(x - half), round(y - h / 32 + 1.6), round(x + half), y]
  if (!act) return put(t, x, y, { rect: walls })
  return put(t, x, y, { act, rect: walls, at: [round(x + door - 0.7), y - 1, round(x + door + 0.7), y] })
}
export const shop = (t: string, x: number, y: number, id: string, door = 0): Placement => ({
  ...house(t, x, y, `jw_shop:${id}`, door),
  front: id,
})
export const flag = (t: string, x: number, y: number, ph = 0): Placement => put(t, x, y, { fl: true, ph })
export const over = (t: string, x: number, y: number, ph = 0): Placement =>
  put(t, x, y, { fl: true, ph, sky: true })

/** Small things that bring their own box: a line a kind, then where each stands, as `x,y`. */
export const scatter = (list: string): Placement[] =>
  list
    .trim()
    .split('\n')
    .flatMap((line) => {
      const [t, ...at] = line.trim().split(/\s+/)
      return at.map((xy) => {
        const [x, y] = xy.split(',').map(Number)
        return put(t!, x!, y!)
      })
    })
