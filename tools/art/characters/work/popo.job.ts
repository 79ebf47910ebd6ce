/*
 * Paints a herb gatherer who hoes, picks plants into a basket and sorts them on a tray. In the
 * last two rows the goods are painted over the person, so the basket hangs in front of the body
 * and the tray hides part of the lap. Loose herbs appear in the frames where a hand has hold of
 * them.
 */
import { disc } from '../../kit/joinery'
import type { Picture } from '../../kit/picture'
import { heap } from '../../kit/vessels'
import { thing } from '../held'
import { SIT, stool, work, type WorkPose } from './sheet'

const hoe = (forward: number, up: number, angle: number, bend: number): WorkPose => ({
  hands: [[forward, up], -7],
  tool: ['hoe', angle],
  bend,
  nod: bend > 2 ? 1 : 0,
})
/** The left arm carries the basket. */
const pick = (forward: number, up: number, bend: number): WorkPose => ({
  hands: [
    [forward, up],
    [7, 12],
  ],
  bend,
  nod: bend > 2 ? 2 : 0,
})
const HERB = 'G.J.G.J/gGjGjGg/.gJGJg./..ggg../...r...'
/**
 * Keys are frame numbers of the picking row. The herb comes off the ground in frame 2, rises with
 * the hand in 3 and is over the basket in 4; other frames find no entry and paint none.
 */
const PICKED: Record<number, readonly [number, number]> = { 2: [62, 51], 3: [62, 46], 4: [55, 50] }

const sort = (out: number, up: number, more: WorkPose = {}): WorkPose => ({
  ...SIT,
  hands: [
    [8, up, out],
    [8, 9, 10],
  ],
  ...more,
})
function tray(p: Picture) {
  // Beyond 0.8 of the radius the tray takes a lower tone, which reads as its rim.
  disc(p, 48.5, 61, 13, 4, 'straw', (u, v) => (Math.hypot(u, v) > 0.8 ? 2.4 : 4.2 - u * 0.5))
  heap(p, 43, 60, 5, 1.5, 'leaf', 1.8, 3, 3.4)
  heap(p, 54, 60, 5, 1.5, 'plum', 1.7, 5, 3.4)
  p.rim(0.55, 0.85)
}

export default work('popo', [
  { poses: [hoe(4, 20, 66, 0), hoe(7, 18, 26, 1), hoe(8, 12, -22, 4), hoe(6, 12, -20, 3)] },
  {
    poses: [
      pick(12, 6, 5),
      pick(12, 7, 5),
      pick(15, 12, 3),
      pick(15, 17, 1),
      pick(9, 14, 1),
      pick(10, 12, 3),
    ],
    over: (p, frame) => {
      thing(p, 50, 54, '...lll.../..l...l../.l.....l./sSsSsSsSs/SsSsSsSsS/.sSsSsSs./..sssss..')
      const at = PICKED[frame]
      if (at) thing(p, ...at, HERB)
    },
  },
  {
    front: true,
    poses: [sort(8, 8), sort(5, 11), sort(-2, 11), sort(-5, 8, { eyes: 'shut' })],
    behind: stool,
    over: (p, frame) => {
      tray(p)
      if (frame === 1 || frame === 2) thing(p, frame === 1 ? 42 : 49, 54, 'G.G/.g.')
    },
  },
])
