/*
 * Wine is drawn into a jar, a label is written, and a bowl is filled, in one job of six frames and
 * two of four. The same stream painter serves the first and last job, switched on for the frames
 * in which the jug is tipped. Jars stand behind the figure, while stream, ink and bowl lie in
 * front.
 */
import { type Picture, tone } from '../../kit/picture'
import { jar } from '../../kit/vessels'
import { teaBowl } from '../../world/village/tea'
import { thing } from '../held'
import { work, type WorkPose } from './sheet'

/**
 * Row `to` itself is left out. In the left column every third row is darker, and adding the frame
 * shifts those rows so that the stream seems to run: 43, 46 and 49 in frame 2, then 42, 45, 48 and
 * 51.
 */
const wine = (p: Picture, x: number, from: number, to: number, frame: number) => {
  for (let y = from; y < to; y++) {
    p.put(x, y, tone('gold', (y + frame) % 3 ? 5 : 4))
    p.put(x + 1, y, tone('gold', 3))
  }
}
const fill = (up: number, angle: number, bend: number): WorkPose => ({
  hands: [[11, up], -4],
  tool: ['jug', angle],
  bend,
  nod: 1,
})
const write = (forward: number, up: number): WorkPose => ({
  hands: [
    [forward, up],
    [6, 13],
  ],
  tool: ['brush', -32],
  bend: 3,
  nod: 2,
})
/** The jug in the right hand, a bowl in the left. */
const pour = (up: number, more: WorkPose = {}): WorkPose => ({
  hands: [
    [7, up, 10],
    [8, 13, 5],
  ],
  ...more,
})

export default work('xusilang', [
  {
    poses: [
      fill(24, 24, 0),
      fill(29, 4, 1),
      fill(31, -16, 2),
      fill(31, -20, 2),
      fill(31, -16, 2),
      fill(28, 8, 1),
    ],
    behind: (p) => {
      jar(p, 71, 50, 9, 18, 'dark', 3.4)
      p.rim(0.6, 0.86)
    },
    over: (p, frame) => {
      // Wine flows only in the frames where the jug's angle is below zero.
      if (frame > 1 && frame < 5) wine(p, 70, 41, 52, frame)
    },
  },
  {
    poses: [write(10, 22), write(11, 20), write(10, 18), write(11, 16)],
    behind: (p) => {
      jar(p, 75, 42, 11, 25, 'dark', 3.4, 'red')
      p.rim(0.6, 0.86)
      // The label comes after the rim so that it gets none. Each row is twice `half` plus one
      // wide, from 1 at the tips to 13 across the middle.
      for (let k = -6; k < 7; k++) {
        const half = 6 - Math.abs(k)
        p.rect(71 - half, 55 + k, half * 2 + 1, 1, tone('red', 3.6))
      }
    },
    over: (p, frame) => {
      // One more stroke is shown in each frame, two rows apart, so the fourth frame has four.
      for (let k = 0; k <= frame; k++) p.rect(70 + (k & 1), 51 + k * 2, 3, 1, tone('ink', 0))
    },
  },
  {
    front: true,
    poses: [pour(20), pour(21), pour(14), pour(14, { eyes: 'shut', nod: 1 })],
    over: (p, frame) => {
      // The top of the stream goes up by 1 together with the jug in frame 1, while its foot stays
      // at the bowl.
      if (frame < 2) wine(p, 46, 50 - frame, 57, frame)
      thing(p, 45, 57, 'CCCCCCCC/cccccccc/.cccccc./..cccc..')
      teaBowl(p, 45, 57)
      if (frame < 2)
        thing(p, 36, 44 - frame, '.cCCc...../cCCbCc..../cCbCCCc.../ccCCcccc../.cccc..ccc/........cc')
      else thing(p, 34, 45, '..cc../..cc../.cCcc./cCCCcc/bbbbbb/cCCccc/cCcccc/.cccc.')
    },
  },
])
