/*
 * Paints a helper who works the bellows, shovels charcoal and lifts an ingot from a stack. Bellows
 * and charcoal lie behind the person, while the load being moved is painted over the hands at a
 * place set for each frame.
 */
import type { Pt } from '../../kit/icon'
import { bellows, trade } from '../../world/village/trade.job'
import { Picture } from '../../kit/picture'
import { thing } from '../held'
import { work, type WorkPose } from './sheet'

/**
 * One table moves hands, back and bellows together. At lift 6 the hands are at 19 and 18 and the
 * bend is 2; at lift 0 they are at 13 and 12 and the bend is 5.
 */
const LIFT = [0, 2, 4, 6, 4, 2]
const shovel = (forward: number, up: number, angle: number, bend: number): WorkPose => ({
  hands: [[forward, up], -8],
  tool: ['shovel', angle],
  bend,
  nod: 1,
})
const INGOT: readonly Pt[] = [
  [54, 51],
  [56, 48],
  [61, 48],
  [64, 50],
]
const COAL = 'kKk/kkkk'

export default work('qinxiao', [
  {
    poses: LIFT.map((lift) => ({
      hands: [
        [6, 13 + lift],
        [5, 12 + lift],
      ],
      bend: 5 - lift / 2,
      sink: lift < 4 ? 1 : 0,
      nod: lift < 4 ? 1 : 0,
    })),
    behind: (p, frame) => p.blit(bellows(LIFT[frame]!, 3), 47, 39),
  },
  {
    poses: [shovel(7, 12, -28, 4), shovel(10, 11, -22, 5), shovel(7, 15, 10, 2), shovel(5, 16, 24, 0)],
    // The small picture works as a window: the offsets -9 and -4 cut a 26 by 13 piece out of the
    // charcoal heap, which then ends inside the cell's border.
    behind: (p) => p.blit(new Picture(26, 13).blit(trade.s_charcoal(), -9, -4), 66, 54),
    over: (p, frame) => {
      if (frame > 1) thing(p, frame === 2 ? 71 : 67, frame === 2 ? 45 : 38, COAL)
    },
  },
  {
    poses: [
      {
        hands: [
          [9, 14],
          [9, 14],
        ],
        bend: 1,
      },
      {
        hands: [
          [11, 17],
          [11, 17],
        ],
        bend: 2,
      },
      {
        hands: [
          [13, 17],
          [13, 17],
        ],
        bend: 4,
        nod: 1,
      },
      {
        hands: [
          [14, 16],
          [14, 16],
        ],
        bend: 5,
        nod: 1,
      },
    ],
    behind: (p) => p.blit(trade.s_ingots(), 58, 43),
    over: (p, frame) => thing(p, ...INGOT[frame]!, '.MMMMMMM/MMMMMMMm/mmmmmmmm/mmmmmmm'),
  },
])
