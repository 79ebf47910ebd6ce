/*
 * A counter painted behind the figure serves all three jobs, with the bowls added where they are
 * wanted. Each job has one table, POT, BLOCK or WIPED, from which both the hand and the object in
 * front are placed, so changing a row moves the two together. Heights are subtracted from a base
 * line because y grows downward in the picture.
 */
import { type Picture, tone } from '../../../kit/picture'
import { table } from '../../../world/village/household.job'
import { teaBowl } from '../../../world/village/tea'
import { thing } from '../../held'
import { townWork, type WorkPose } from '../sheet'

function counter(p: Picture) {
  table(p, 55, 48, 36, 11, 8, { seed: 4 })
  p.rim(0.6, 0.86)
}
const lift = (forward: number, up: number, more: WorkPose = {}): WorkPose => ({
  hands: [
    [forward, up],
    [8, 14],
  ],
  ...more,
})
/** The higher the pot, the better the tale. */
const POT = [21, 24, 28, 32, 30, 24]
const KETTLE = '...ttt..../..t...t.../.yYYyyy..y/yYyyyyyyy./yyyyyyyy../.yyyyyy...'

const BLOCK: readonly (readonly [number, number])[] = [
  [13, 20],
  [10, 30],
  [9, 34],
  [15, 20],
  [15, 20],
  [14, 21],
]
const WIPED = [9, 13, 17, 19, 15, 11]

export default townWork('N04', [
  {
    poses: POT.map((up, i) => lift(13, up - 3, { nod: i > 1 && i < 5 ? 0 : 1 })),
    behind: (p) => {
      counter(p)
      teaBowl(p, 72, 47)
      teaBowl(p, 81, 48, false)
    },
    over: (p, frame) => {
      const y = 65 - POT[frame]!
      thing(p, 57, y, KETTLE)
      // The stream runs from below the spout down to row 47 and drifts one pixel right every two
      // rows, at most 7. In frame 3 the pot is at 32, so y is 33 and the stream goes from 69, 36
      // to 75, 47. The first and last frames pour nothing.
      if (frame > 0 && frame < 5)
        for (let k = y + 3; k < 48; k++) p.put(68 + Math.min(7, (k - y) >> 1), k, tone('rice', 4 + (k & 1)))
    },
  },
  {
    poses: BLOCK.map(([forward, up], i) =>
      lift(forward, up, { bend: i > 2 ? 3 : 0, nod: i > 2 ? 1 : -1, eyes: i === 4 ? 'shut' : 'open' }),
    ),
    behind: counter,
    over: (p, frame) => {
      const [forward, up] = BLOCK[frame]!
      thing(p, 46 + forward, 66 - up, 'ttttttt/tTTTTTt/ttttttt')
      // Frames 3 and 4 share one hand position, the block being down, and the marks rise by 2 in
      // the second.
      if (frame === 3 || frame === 4)
        for (const [x, y] of [
          [56, 42],
          [59, 39],
          [64, 38],
          [69, 39],
          [72, 42],
        ] as const)
          p.rect(x, y - (frame - 3) * 2, 1, 2, tone('rice', 5))
    },
  },
  {
    poses: WIPED.map((forward) => ({
      hands: [
        [forward, 17],
        [6, 14],
      ],
      bend: 4,
      nod: 1,
    })),
    behind: (p) => {
      counter(p)
      teaBowl(p, 83, 47)
    },
    over: (p, frame) => thing(p, 46 + WIPED[frame]!, 50, '.ccCc./cCcccc/.cbcbc'),
  },
])
