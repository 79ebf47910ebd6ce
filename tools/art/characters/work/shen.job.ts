/*
 * Paints a teacher who speaks from a book, writes on an upright sheet and strolls while reading.
 * In the writing row the text grows as the hand goes down, so the poses and LINES have to stay in
 * step.
 */
import { type Picture, tone } from '../../kit/picture'
import { thing } from '../held'
import { work, type WorkPose } from './sheet'

const BOOK = 'bbbbbbbbbbb/bCCCCbCCCCb/bCccCbCccCb/bCCCCbCCCCb/bCccCbCccCb/bbbbbbbbbbb'
/** The left hand holds the book, the right one speaks. */
const teach = (out: number, up: number, more: WorkPose = {}): WorkPose => ({
  hands: [
    [5, up, out],
    [8, 16, 6],
  ],
  ...more,
})
const write = (up: number, more: WorkPose = {}): WorkPose => ({
  hands: [
    [9, up],
    [17, 12],
  ],
  tool: ['brush', -18],
  nod: 1,
  bend: 1,
  ...more,
})
/**
 * The hand drops by 2 per frame, as far as the lines are apart: up 24 is y = 44 beside the line at
 * 43, up 16 is y = 52 beside the one at 51. The last frame keeps all five lines while the hand
 * lifts away.
 */
const LINES = [1, 2, 3, 4, 5, 5]
function sheetOfPaper(p: Picture, lines: number) {
  thing(p, 64, 41, Array(15).fill('CCCCCCCCC').join('/'))
  for (let k = 0; k < lines; k++) p.rect(69 - (k & 1), 43 + k * 2, 2 + (k & 1), 1, tone('ink', 0))
  p.rect(65, 43, 2, 10, tone('rice', 2))
}
const stroll = (right: number, left: number, more: WorkPose = {}): WorkPose => ({
  hands: [
    [10, 18],
    [-4, 12],
  ],
  footRight: [right, 0],
  footLeft: [left, 0],
  nod: 1,
  ...more,
})

export default work('shen', [
  {
    front: true,
    poses: [teach(7, 12, { nod: 1 }), teach(10, 25), teach(12, 27), teach(10, 25, { eyes: 'shut' })],
    over: (p) => thing(p, 50, 48, BOOK),
  },
  {
    poses: [write(24), write(22), write(20), write(18), write(16), write(20, { nod: 0 })],
    behind: (p, frame) => sheetOfPaper(p, LINES[frame]!),
  },
  {
    poses: [
      stroll(-3, 4),
      stroll(-2, 3, { sink: 1 }),
      stroll(-3, 4, { eyes: 'shut' }),
      stroll(-2, 3, { sink: 1 }),
    ],
    over: (p) => thing(p, 58, 44, 'b.....b/bC...Cb/bCC.CCb/bCCbCCb/.bCbCb./..bbb..'),
  },
])
