import { G } from '../../game'
import type { Entity } from '../../world/world.types'
import type { Footprint } from './ground'

/** What a confirm does with the building in hand. */
export interface Job {
  key: string
  /** Another well, an unbuilt site, or a building that stands already. */
  does: 'build' | 'dig' | 'move'
  /** Which of the wells is moved; 0 is the first. */
  index: number
  /** What was taken out of the yard for the move. */
  hidden: Entity[]
  /** Heading and button of the plan. */
  title: string
  go: string
}

/**
 * The plan of the yard on which a building finds its place: what is placed, where, and how the plan is looked at.
 * `opening` and `closing` last as long as the ink covers the screen; nothing can be pressed then.
 */
export const plan = {
  phase: 'shut' as 'shut' | 'opening' | 'open' | 'closing',
  job: null as Job | null,
  /** Anchor tile under the building. */
  pos: null as { tx: number; ty: number } | null,
  /** Seconds since it opened. */
  t: 0,
  /** View pixels a world pixel, and what it eases to. */
  z: 1,
  zTarget: null as number | null,
  /** World point in the middle of the view. */
  cx: 0,
  cy: 0,
  /** The yard's size. */
  mw: 0,
  mh: 0,
  /** As drawn last, and where the building's picture glides. */
  print: null as Footprint | null,
  /** What keeps the cat from its door there. */
  shut: null as string | null,
  ghost: { x: 0, y: 0 },
}

const MOST_ZOOM = 2.2
/** How far the view may pass the yard's edge. */
const BEYOND = 60

export const defaultZoom = (): number =>
  Math.max(1.25 * Math.min(G.view.w / plan.mw, G.view.h / plan.mh), 0.55)

export function clampView(): void {
  const { w, h } = G.view
  const { mw, mh } = plan
  plan.z = G.util.clamp(plan.z, 0.95 * Math.min(w / mw, h / mh), MOST_ZOOM)
  const within = (c: number, size: number, half: number): number =>
    size <= 2 * half ? size / 2 : G.util.clamp(c, half - BEYOND, size - half + BEYOND)
  plan.cx = within(plan.cx, mw, w / (2 * plan.z))
  plan.cy = within(plan.cy, mh, h / (2 * plan.z))
}

export const toScreen = (wx: number, wy: number): [number, number] => [
  (wx - plan.cx) * plan.z + G.view.w / 2,
  (wy - plan.cy) * plan.z + G.view.h / 2,
]
const toWorld = (px: number, py: number): [number, number] => [
  (px - G.view.w / 2) / plan.z + plan.cx,
  (py - G.view.h / 2) / plan.z + plan.cy,
]

/** The anchor for a point of the window: the building stands a little below it. */
export function anchorAt(x: number, y: number): { tx: number; ty: number } {
  const { scale } = G.view
  const [wx, wy] = toWorld(x / scale, y / scale)
  return { tx: Math.floor(wx / 32), ty: Math.floor((wy + 18) / 32) }
}
/** The middle of the points of the window that stand for an anchor. */
export function pointOf({ tx, ty }: { tx: number; ty: number }): [x: number, y: number] {
  const { scale } = G.view
  const [x, y] = toScreen(32 * tx + 16, 32 * ty - 2)
  return [x * scale, y * scale]
}
/** Whether a point of the window lies on the building. */
export function onGhost(x: number, y: number, height: number): boolean {
  if (!plan.print) return false
  const { scale } = G.view
  const [wx, wy] = toWorld(x / scale, y / scale)
  const { r, y: foot } = plan.print
  return wx > r[0] - 18 && wx < r[2] + 18 && wy > foot - Math.min(height, 90) && wy < r[3] + 18
}

/** Zooms about a point of the view, which stays where it is. */
export function zoomBy(factor: number, px = G.view.w / 2, py = G.view.h / 2): void {
  plan.zTarget = null
  const [wx, wy] = toWorld(px, py)
  plan.z *= factor
  clampView()
  plan.cx = wx - (px - G.view.w / 2) / plan.z
  plan.cy = wy - (py - G.view.h / 2) / plan.z
  clampView()
}
/** Keeps the building well inside the view while keys move it. */
export function follow(): void {
  if (!plan.pos) return
  const within = (c: number, at: number, half: number): number => G.util.clamp(c, at - half, at + half)
  plan.cx = within(plan.cx, 32 * plan.pos.tx + 16, (0.3 * G.view.w) / plan.z)
  plan.cy = within(plan.cy, 32 * plan.pos.ty, (0.25 * G.view.h) / plan.z)
  clampView()
}
export function centre(): void {
  if (!plan.pos) return
  plan.cx = 32 * plan.pos.tx + 16
  plan.cy = 32 * plan.pos.ty
}
/** Looks at a building that the view has left, or that lies under the plan's own bars. Answers whether it had to. */
export function findAgain(): boolean {
  const { pos, cx, cy } = plan
  if (!pos) return false
  const [x, y] = toScreen(32 * pos.tx + 16, 32 * pos.ty)
  const { w, h } = G.view
  if (Math.abs(x - w / 2) < 0.45 * w && Math.abs(y - h / 2) < 0.35 * h) return false
  centre()
  clampView()
  // at the yard's edge it may have been as near the middle as it gets
  return Math.hypot(plan.cx - cx, plan.cy - cy) > 1
}
