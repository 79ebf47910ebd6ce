/*
 * Paints a carpenter who planes on a sawhorse, saws a log and sights along a plank while kneeling.
 * Work in progress goes under the person, while shavings and sawdust are painted over, chosen by
 * frame number so that they agree with the strokes.
 */
import { disc } from '../../kit/joinery'
import { hash } from '../../kit/noise'
import { stamp, tone } from '../../kit/picture'
import { logEnd } from '../../kit/vessels'
import { sawhorse } from '../../world/village/household.job'
import { KNEEL, work, type WorkPose } from './sheet'

const plane = (forward: number, bend: number): WorkPose => ({
  hands: [[forward, 20], 4],
  tool: ['plane', 0],
  bend,
  nod: 1,
})
const saw = (forward: number): WorkPose => ({
  hands: [[forward, 19 - forward / 5], 3],
  tool: ['saw', -9],
  bend: 2 + forward / 4,
  nod: 1,
  footLeft: [9, 0],
})
const sight = (angle: number, more: WorkPose = {}): WorkPose => ({
  ...KNEEL,
  hands: [[8, 15], 10],
  tool: ['plank', angle],
  bend: 1,
  ...more,
})

export default work('linermu', [
  {
    poses: [plane(6, 0), plane(11, 2), plane(16, 4), plane(20, 6), plane(15, 4), plane(9, 1)],
    behind: (p) => p.blit(sawhorse(7), 46, 45),
    over: (p, frame) => {
      const curl = { 5: tone('straw', 5), 4: tone('straw', 3) }
      // Fresh curls fly during the forward strokes, from (69, 39) in frame 1 to (79, 37) in frame
      // 3; those on the ground stay throughout.
      if (frame > 0 && frame < 4) stamp(p, 64 + frame * 5, 40 - frame, '.555/5..4/5.44/.4', curl)
      for (const x of [62, 69, 76]) stamp(p, x, 65, '.55/5.4', curl)
    },
  },
  {
    poses: [3, 6, 10, 13, 9, 5].map(saw),
    behind: (p) => {
      // The log is stacked from the far end, k = 5 at (83, 53), towards the viewer, so each disc
      // covers the one behind and the cut face comes last.
      for (let k = 5; k > 0; k--) disc(p, 78 + k, 58 - k, 9.6, 9.6, 'bark', (u, v) => 2.6 - u - v)
      logEnd(p, 78, 58, 9.6)
      p.rim(0.6, 0.86)
      p.rect(70, 52, 16, 1, tone('dark', 0))
    },
    over: (p, frame) => {
      for (let k = 0; k < 8; k++)
        p.put(66 + hash(k, frame) * 5, 54 + hash(k, frame, 2) * 13, tone('straw', 4 + (k & 1)))
    },
  },
  { poses: [sight(17), sight(17, { eyes: 'shut' }), sight(21), sight(21, { nod: 1 })] },
])
