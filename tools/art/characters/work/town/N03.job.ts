/*
 * Two front views and one side view make up this set of jobs, each with six poses. The first two
 * have painters that follow the hand by frame number, while the last moves by its poses alone.
 * Positions in the painters are picture coordinates, so they must be kept in step with the hands
 * by eye.
 */
import { disc } from '../../../kit/joinery'
import type { Picture } from '../../../kit/picture'
import { heap } from '../../../kit/vessels'
import { thing } from '../../held'
import { SIT, stool, townWork, type WorkPose } from '../sheet'

/**
 * SIT is spread first so that the hands and nod given here win over it, and `more` wins over both.
 * A negative `out` takes the right hand across the middle.
 */
const pick = (out: number, up: number, more: WorkPose = {}): WorkPose => ({
  ...SIT,
  hands: [
    [8, up, out],
    [8, 10, 8],
  ],
  nod: 1,
  ...more,
})
function greens(p: Picture) {
  disc(p, 48.5, 61, 14, 4.4, 'straw', (u, v) => (Math.hypot(u, v) > 0.8 ? 2.4 : 4.2 - u * 0.5))
  heap(p, 43, 60, 6, 2, 'leaf', 2, 3, 3.4)
  heap(p, 54, 60, 5, 1.6, 'rice', 1.7, 5, 4)
  p.rim(0.55, 0.85)
}
const BONE = '.c.c.c..C/ccccccckC/.c.c.c..C'
const toss = (forward: number, up: number, more: WorkPose = {}): WorkPose => ({
  hands: [
    [forward, up],
    [5, 13],
  ],
  ...more,
})
/**
 * For three frames the bone is in the hand, its x being 48 plus the hand's forward: 9 gives 57, -2
 * gives 46, 14 gives 62. From frame 3 it has left, at 72 while the hand is at 64.
 */
const FLIES: readonly (readonly [number, number])[] = [
  [57, 52],
  [46, 38],
  [62, 36],
  [72, 42],
  [80, 54],
  [82, 63],
]
const scold = (out: number, up: number, more: WorkPose = {}): WorkPose => ({
  hands: [
    [4, up, out],
    [1, 13, 9],
  ],
  ...more,
})

export default townWork('N03', [
  {
    front: true,
    poses: [pick(8, 10), pick(5, 13), pick(2, 15), pick(-2, 15), pick(-5, 11), pick(4, 10, { eyes: 'shut' })],
    behind: stool,
    over: (p, frame) => {
      greens(p)
      // The leading 0 only fills the place of frame 0, which the condition skips.
      if (frame > 0 && frame < 4) thing(p, [0, 41, 44, 49][frame]!, 51, 'G.G/.g./.C.')
    },
  },
  {
    poses: [
      toss(9, 15),
      toss(-2, 28, { bend: -1 }),
      toss(14, 28, { bend: 2 }),
      toss(16, 20, { bend: 3 }),
      toss(10, 14, { nod: -1 }),
      toss(4, 12, { eyes: 'shut' }),
    ],
    over: (p, frame) => thing(p, ...FLIES[frame]!, BONE),
  },
  {
    front: true,
    poses: [
      scold(10, 24),
      scold(11, 27),
      scold(10, 24, { nod: 1 }),
      scold(11, 27),
      scold(10, 24, { nod: 1 }),
      scold(9, 14, { eyes: 'shut' }),
    ],
  },
])
