import { board, boards } from '../../../kit/joinery'
import { type Picture, tone } from '../../../kit/picture'
import { thing } from '../../held'
import { townWork, type WorkPose } from '../sheet'

/** A leaf of the granary's door, pulled open from the left. */
function door(p: Picture, open: number) {
  p.rect(62, 26, 26, 42, tone('dark', 0))
  const wide = 24 - open * 4
  boards(p, 88 - wide, 27, wide, 41, 'wood', 3.4, 6, 4, true)
  board(p, 61, 24, 29, 3, 'wood', 4.2, 1)
  for (const x of [60, 88]) board(p, x, 25, 3, 43, 'wood', 2.6, x)
  p.rim(0.6, 0.86)
}
const OPEN = [0, 0, 1, 2, 4, 4]
const push = (forward: number, bend: number): WorkPose => ({
  hands: [
    [forward, 20],
    [forward, 16],
  ],
  bend,
  nod: bend > 2 ? 1 : 0,
})
const swing = (angle: number, up: number, bend: number): WorkPose => ({
  hands: [[8, up], -6],
  tool: ['staff', angle],
  bend,
})
/** It keeps just out of reach. */
const RAT = 'l...ll.../.lllLLl./..lllllk/..l..l..'
const akimbo = (up: number, more: WorkPose = {}): WorkPose => ({
  hands: [
    [1, up, 9],
    [1, up, 9],
  ],
  ...more,
})

export default townWork('N02', [
  {
    poses: [push(13, 1), push(14, 3), push(16, 4), push(18, 4), push(19, 3), push(14, 0)],
    behind: (p, frame) => door(p, OPEN[frame]!),
  },
  {
    poses: [
      swing(80, 22, 0),
      swing(112, 26, 0),
      swing(60, 24, 1),
      swing(-12, 17, 4),
      swing(-14, 17, 4),
      swing(30, 19, 1),
    ],
    over: (p, frame) => {
      const x = [66, 68, 70, 76, 82, 0][frame]!
      if (x) thing(p, x, frame === 3 ? 60 : 63, RAT)
    },
  },
  {
    front: true,
    poses: [
      akimbo(13),
      akimbo(13),
      akimbo(14, { nod: -1 }),
      akimbo(12, { nod: 2, sink: 1, eyes: 'shut' }),
      akimbo(12, { nod: 2, sink: 1, eyes: 'shut' }),
      akimbo(13, { nod: 1 }),
    ],
    over: (p, frame) => {
      if (frame === 3 || frame === 4)
        for (const [dx, dy] of [
          [0, 0],
          [1, 0],
          [2, 1],
          [4, 0],
        ] as const)
          p.put(57 + dx + (frame - 3) * 3, 37 + dy - (frame - 3), tone('rice', 5))
    },
  },
])
