/*
 * Paints a weaver at a loom, hanging cloth over a pole and sewing. Props follow the hands through
 * tables read with the frame number: a hand at (forward, up) is met at about x = 48 + forward, y =
 * 68 - up in the cell. These tables need one entry per pose, because the lookups assert that a
 * value is there.
 */
import { board } from '../../kit/joinery'
import { type Picture, tone } from '../../kit/picture'
import { hungCloth, pole } from '../../kit/vessels'
import { SIT, work, type WorkPose } from './sheet'

/** Seen from its side-front: threads down from the beam, the cloth grows at the bottom. */
function loom(p: Picture, beat: number) {
  for (const x of [62, 89]) board(p, x, 33, 3, 34, 'wood', 2.8, x)
  board(p, 60, 32, 34, 4, 'wood', 4, 2)
  // x starts odd and steps by 2, so x & 2 flips with each thread: 65 gives tone 3, 67 gives tone
  // 4.
  for (let x = 65; x < 89; x += 2) p.rect(x, 36, 1, 18, tone('rice', x & 2 ? 4 : 3))
  hungCloth(p, 65, 54, 24, 8, 'blue', 3, (i, j) => (j % 4 === 1 && i % 4 < 2 ? ['rice', 4] : undefined))
  board(p, 60, 62, 34, 3, 'wood', 3.6, 4)
  // This bar comes after threads and cloth so that it lies over both. At beat 8 it covers rows 50
  // to 52 and stops just above the cloth, which starts at 54.
  board(p, 63, 42 + beat, 28, 3, 'wood', 4.8, 3)
  p.rim(0.6, 0.86)
}
/**
 * The bar moves in the last three frames, the same ones whose poses leave out the shuttle.
 */
const BEAT = [0, 0, 0, 4, 8, 4]
const weave = (forward: number, up: number, angle = 0, tool = true): WorkPose => ({
  ...SIT,
  hands: [
    [forward, up],
    [10, 14],
  ],
  ...(tool ? { tool: ['shuttle', angle] as const } : {}),
  bend: forward / 6,
})
function seat(p: Picture) {
  board(p, 38, 60, 16, 3, 'wood', 4.4, 1)
  for (const x of [39, 50]) board(p, x, 63, 3, 5, 'wood', 2.6, x)
}
/** The cloth hangs from both hands and swings out over the pole. */
const lift = (up: number, bend = 0): WorkPose => ({
  hands: [
    [10, up],
    [13, up - 1],
  ],
  bend,
  nod: up < 16 ? 1 : -1,
})
const UP = [10, 16, 24, 30, 31, 30]
const stitch = (forward: number, up: number, more: WorkPose = {}): WorkPose => ({
  ...SIT,
  hands: [
    [forward, up],
    [10, 10],
  ],
  tool: ['needle', up > 13 ? 60 : -70],
  nod: 2,
  ...more,
})
const NEEDLE = [
  [10, 12],
  [12, 17],
  [13, 22],
  [12, 17],
] as const

export default work('chenshen', [
  {
    poses: [
      weave(9, 13),
      weave(14, 13),
      weave(18, 13),
      weave(13, 19, 0, false),
      weave(14, 15, 0, false),
      weave(11, 17, 0, false),
    ],
    behind: (p, frame) => {
      seat(p)
      loom(p, BEAT[frame]!)
    },
  },
  {
    poses: UP.map((up) => lift(up, up < 12 ? 4 : 0)),
    over: (p, frame) => {
      // The cloth's top follows the hands: UP 10 gives y = 58, UP 30 gives 38. The first two
      // frames use a shorter cloth, since 22 rows from y = 58 would end at 80, below the 72-high
      // cell.
      const y = 68 - UP[frame]!,
        wide = frame < 2 ? 9 : 15
      hungCloth(
        p,
        58,
        y,
        wide,
        frame < 2 ? 11 : 22,
        'blue',
        3,
        (i, j) => (i % 5 === 2 && j % 5 === 2 ? ['rice', 4] : undefined),
        frame,
      )
      p.rect(57, y, wide + 1, 1, tone('blue', 5))
    },
  },
  {
    poses: NEEDLE.map(([forward, up]) => stitch(forward, up)),
    behind: seat,
    over: (p, frame) => {
      hungCloth(
        p,
        51,
        57,
        15,
        9,
        'plum',
        3,
        (i, j) => (i > 3 && i < 8 && j > 1 && j < 6 ? ['straw', 4] : undefined),
        1,
      )
      const [forward, up] = NEEDLE[frame]!
      // The thread ends at the hand, for frame 1 at (60, 51). Frame 0 has the needle down at the
      // cloth and shows none.
      if (frame) pole(p, 58, 58, 48 + forward, 68 - up, 1, 'rice', 4)
    },
  },
])
