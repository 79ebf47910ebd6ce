/*
 * Paints someone who fans a stove, wipes a table and serves tea on a tray. The wiping hand and its
 * cloth read the same WIPED table, so they cannot drift apart.
 */
import { tone } from '../../kit/picture'
import { table } from '../../world/village/household.job'
import { stove, teaBowl } from '../../world/village/tea'
import { thing } from '../held'
import { work, type WorkPose } from './sheet'

const fan = (angle: number, up: number): WorkPose => ({
  hands: [
    [11, up],
    [7, 10],
  ],
  tool: ['fan', angle],
  bend: 3,
  nod: 1,
  sink: 2,
})
const WIPED = [9, 13, 17, 13]
const serve = (up: number, more: WorkPose = {}): WorkPose => ({
  hands: [
    [9, up, 7],
    [9, up, 7],
  ],
  ...more,
})
/**
 * These heights repeat the first arguments of the serve poses; change both together or the tray
 * leaves the hands.
 */
const TRAY = [14, 14, 13, 13]

export default work('liuqing', [
  {
    poses: [fan(52, 15), fan(30, 15), fan(4, 14), fan(-14, 13), fan(4, 14), fan(30, 15)],
    behind: (p, frame) => stove(p, 80, 67, frame),
  },
  {
    poses: WIPED.map((forward) => ({
      hands: [
        [forward, 16],
        [6, 14],
      ],
      bend: 5,
      nod: 1,
    })),
    behind: (p) => {
      table(p, 53, 47, 41, 12, 8, { seed: 4 })
      p.rim(0.6, 0.86)
      teaBowl(p, 83, 46)
      teaBowl(p, 77, 50, false)
    },
    over: (p, frame) => thing(p, 46 + WIPED[frame]!, 51, '.ccCc./cCcccc/.cbcbc'),
  },
  {
    front: true,
    poses: [
      serve(14),
      serve(14),
      serve(13, { bend: 1, nod: 2, eyes: 'shut' }),
      serve(13, { bend: 1, nod: 1 }),
    ],
    over: (p, frame) => {
      const y = 68 - TRAY[frame]!
      thing(p, 41, y, 'TTTTTTTTTTTTTTT/ttttttttttttttt')
      teaBowl(p, 44, y - 4)
      // One of the three wisps is left out each frame, k = 0 in frame 0, k = 2 in frame 1 and k =
      // 1 in frame 2, which makes the steam flicker upwards.
      for (let k = 0; k < 3; k++)
        if ((k + frame) % 3) p.put(47 + ((k + frame) & 1), y - 6 - k, tone('rice', 5))
    },
  },
])
