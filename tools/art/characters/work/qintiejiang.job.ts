/*
 * Paints a smith who hammers a blade on the anvil, quenches it in a tub and looks it over. Sparks
 * and steam are tied to fixed frames of their rows, so moving or adding a pose means shifting
 * those ranges too.
 */
import { sparks, steam } from '../../kit/flames'
import { tone } from '../../kit/picture'
import { pole, tub } from '../../kit/vessels'
import { anvil } from '../../world/village/trade.job'
import { work, type WorkPose } from './sheet'

/** The left hand holds the blade on the anvil. */
const strike = (forward: number, up: number, angle: number, bend: number): WorkPose => ({
  hands: [
    [forward, up],
    [9, 15],
  ],
  tool: ['sledge', angle],
  bend,
  nod: bend > 3 ? 1 : 0,
  sink: bend > 3 ? 1 : 0,
})
const dip = (up: number, angle: number, tool: 'hotBlade' | 'coldBlade', more: WorkPose = {}): WorkPose => ({
  hands: [[12, up], -3],
  tool: [tool, angle],
  bend: 2,
  ...more,
})
const look = (angle: number, more: WorkPose = {}): WorkPose => ({
  hands: [
    [6, 15, 10],
    [4, 15, 8],
  ],
  tool: ['blade', angle],
  nod: 1,
  ...more,
})

export default work('qintiejiang', [
  {
    poses: [
      strike(-6, 29, 118, 0),
      strike(-7, 30, 130, -1),
      strike(9, 29, 50, 2),
      strike(13, 21, -8, 4),
      strike(13, 22, 6, 4),
      strike(6, 25, 70, 1),
    ],
    behind: (p) => {
      anvil(p, 60, 49, 5)
      p.rim(0.6, 0.86)
      // The blade and its glowing part come after the rim call, so that call works on the anvil
      // alone.
      pole(p, 58, 52, 70, 47, 1, 'iron', 3)
      p.rect(69, 47, 12, 2, tone('orange', 4)).rect(71, 47, 8, 1, tone('orange', 6))
    },
    over: (p, frame) => {
      // The sledge is down in frames 3 and 4, and the sparks get 0 and 1 as their age.
      if (frame === 3 || frame === 4) sparks(p, 74, 47, frame - 3)
    },
  },
  {
    poses: [
      dip(25, 12, 'hotBlade'),
      dip(25, -14, 'hotBlade'),
      dip(23, -34, 'hotBlade', { bend: 4, nod: 1 }),
      dip(22, -36, 'hotBlade', { bend: 4, nod: 1 }),
      dip(23, -34, 'coldBlade', { bend: 4, nod: 1 }),
      dip(25, 8, 'coldBlade'),
    ],
    behind: (p) => {
      tub(p, 75, 52, 13, 10, { inside: 'water', hoop: 'iron' })
      p.rim(0.6, 0.86)
    },
    over: (p, frame) => {
      // Steam rises in frames 2 to 4, with ages 0 to 2. The blade is lowest in frame 3 and is
      // already the cold one in frame 4, while steam still hangs over the tub.
      if (frame > 1 && frame < 5) steam(p, 73, 48, frame - 2)
    },
  },
  { front: true, poses: [look(12), look(18), look(26, { nod: 0 }), look(18, { eyes: 'shut' })] },
])
