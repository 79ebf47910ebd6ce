/*
 * Three six-frame jobs are handed to townWork, each a list of poses plus an `over` painter for the
 * object that goes with them. Helpers fill in what stays the same in a pose and spread `more`
 * last, so a single frame can override it. Poses and painters are matched by frame number alone.
 */
import { thing } from '../../held'
import { ABACUS, reckon } from '../abacus'
import { townWork, type WorkPose } from '../sheet'

const write = (forward: number, up: number, more: WorkPose = {}): WorkPose => ({
  hands: [
    [forward, up],
    [14, 12],
  ],
  tool: ['brush', -40],
  nod: 1,
  ...more,
})
/**
 * STRUCK searches this text for its fourth row, so a change to that row must be repeated there, or
 * nothing is replaced.
 */
const BOOK = 'bbbbbbbbbbbbb/bCCCCCbCCCCCb/bCkCkCbCkCkCb/bCkCkCbCkCCCb/bCCCCCbCCCCCb/bbbbbbbbbbbbb'
/** The last line comes out again under the red brush. */
const STRUCK = BOOK.replace('bCkCkCbCkCCCb', 'bCkCkCbrrrrCb')
const offer = (forward: number, up: number, more: WorkPose = {}): WorkPose => ({
  hands: [
    [forward, up],
    [7, 14],
  ],
  ...more,
})
const SLIP: readonly (readonly [number, number])[] = [
  [8, 14],
  [13, 17],
  [18, 20],
  [19, 21],
  [19, 20],
  [12, 16],
]

export default townWork('N01', [
  {
    poses: [
      reckon(9, 20),
      reckon(12, 18),
      reckon(15, 20),
      reckon(11, 18),
      reckon(14, 19),
      reckon(9, 22, { nod: 0, eyes: 'shut' }),
    ],
    over: (p) => thing(p, 57, 49, ABACUS),
  },
  {
    poses: [
      write(11, 22),
      write(12, 20),
      write(11, 18),
      write(14, 22, { nod: 0 }),
      write(16, 20),
      write(18, 20, { eyes: 'shut' }),
    ],
    over: (p, frame) => thing(p, 58, 50, frame < 4 ? BOOK : STRUCK),
  },
  {
    poses: SLIP.map(([forward, up], i) =>
      offer(forward, up, { bend: forward > 15 ? 2 : 0, nod: i > 2 ? 1 : 0 }),
    ),
    over: (p, frame) => {
      // The slip uses the same row as the hand and so travels with it: frame 2 holds [18, 20] and
      // draws at 66, 42.
      const [forward, up] = SLIP[frame]!
      thing(p, 48 + forward, 62 - up, 'CCCCC/CkrkC/CkCkC/CkCkC/CCCCC')
    },
  },
])
