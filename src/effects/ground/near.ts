import type { Point2 } from '../../world/world.types'

/** So far beyond the view a list reaches; it lasts until the view has moved that far, less `REACH`. */
const SLACK = 128
/** So far beyond the view a thing may lie and still show. */
export const REACH = 24

/** A map has thousands of small things: those in and near the view, looked up only now and then. */
export function pointsNear<T extends Point2>() {
  const held = { all: null as unknown, list: [] as T[], cx: 0, cy: 0, vw: 0, vh: 0 }
  return (all: readonly T[], cx: number, cy: number, vw: number, vh: number): readonly T[] => {
    const moved = Math.max(Math.abs(cx - held.cx), Math.abs(cy - held.cy)) > SLACK - REACH
    if (moved || held.all !== all || held.vw !== vw || held.vh !== vh) {
      const list = all.filter(
        ({ x, y }) => x > cx - SLACK && x < cx + vw + SLACK && y > cy - SLACK && y < cy + vh + SLACK,
      )
      Object.assign(held, { all, list, cx, cy, vw, vh })
    }
    return held.list
  }
}
