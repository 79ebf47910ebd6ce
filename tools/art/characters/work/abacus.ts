import type { WorkPose } from './sheet'

export const ABACUS =
  'ttttttttttttttt/tT.r.r.r.r.r.Tt/ttttttttttttttt/tTr.r.r.r.r.rTt/tTr.rrr.rrr.rTt/tT.r.r.r.r.r.Tt/ttttttttttttttt'
/** One hand over the beads, the other on the frame. */
export const reckon = (forward: number, up: number, more: WorkPose = {}): WorkPose => ({
  hands: [
    [forward, up],
    [14, 13],
  ],
  nod: 2,
  ...more,
})
