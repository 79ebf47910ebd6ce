/*
 * Baskets are woven, set down and held out in three jobs, two of six frames and one of four. One
 * helper paints every basket, and the painters choose its place by frame. The half-finished work
 * is split in two: the free splints go behind the figure and the basket in front, which hides
 * their lower ends. Tables of positions follow the order of the poses.
 */
import type { Pt } from '../../kit/icon'
import { Picture, tone } from '../../kit/picture'
import { basket, pole } from '../../kit/vessels'
import { SIT, work, type WorkPose } from './sheet'

/**
 * Painted apart and then copied over, so the rim is drawn for this basket and leaves the rest of p
 * alone.
 */
const wicker = (p: Picture, x: number, y: number, r: number, h: number) => {
  const own = new Picture(p.w, p.h)
  basket(own, x, y, r, h)
  p.blit(own.rim(0.55, 0.86), 0, 0)
}
const weave = (forward: number, up: number, other: number): WorkPose => ({
  ...SIT,
  hands: [
    [forward, up],
    [other, 15],
  ],
  bend: 2,
  nod: 1,
})
/** Upright splints that are still free sway over the finished rim. */
const splints = (p: Picture, frame: number) => {
  // The feet stand 3 apart and the tops 3.8, so the splints fan out. Each top sways by at most
  // 1.5, and adding k to the frame keeps them from swaying together.
  for (let k = 0; k < 7; k++)
    pole(p, 63 + k * 3, 55, 60 + k * 3.8 + Math.sin(frame + k) * 1.5, 41 + (k & 1) * 3, 2, 'bamboo', 4)
}
const CARRIED: readonly Pt[] = [
  [60, 40],
  [63, 41],
  [68, 47],
  [72, 51],
]
const offer = (up: number, more: WorkPose = {}): WorkPose => ({
  hands: [
    [9, up, 7],
    [9, up, 7],
  ],
  ...more,
})
/**
 * Each height is 66 less the `up` of the hands in that frame: 13 gives 53 and 15 gives 51.
 */
const OFFERED = [53, 51, 51, 53]

export default work('zhoushen', [
  {
    poses: [
      weave(15, 14, 11),
      weave(18, 16, 13),
      weave(20, 18, 14),
      weave(18, 14, 13),
      weave(14, 17, 12),
      weave(12, 15, 10),
    ],
    behind: (p, frame) => {
      splints(p, frame)
      p.rim(0.6, 0.95)
    },
    over: (p, frame) => {
      wicker(p, 72, 55, 10, 8)
      pole(p, 80, 56, 91, 50 + (frame % 3) * 2, 1, 'bamboo', 5)
      for (let k = 0; k < 5; k++) p.rect(54 + k * 3, 69 - (k & 1), 4, 1, tone('bamboo', 4))
    },
  },
  {
    poses: [
      {
        hands: [
          [9, 21],
          [9, 21],
        ],
      },
      {
        hands: [
          [11, 20],
          [11, 20],
        ],
        bend: 2,
      },
      {
        hands: [
          [14, 14],
          [14, 14],
        ],
        bend: 5,
        nod: 1,
      },
      {
        hands: [
          [16, 11],
          [16, 11],
        ],
        bend: 6,
        nod: 2,
      },
      {
        hands: [
          [12, 14],
          [11, 13],
        ],
        bend: 3,
      },
      {
        hands: [
          [5, 12],
          [5, 12],
        ],
      },
    ],
    behind: (p) => {
      wicker(p, 85, 53, 8, 8)
      wicker(p, 71, 57, 9, 7)
    },
    // The table covers the four frames in which the basket is carried. Frames 4 and 5 find nothing
    // there and fall back to 73, 52, so it stays put while the hands draw back.
    over: (p, frame) => wicker(p, ...(CARRIED[frame] ?? [73, 52]), 7, 5),
  },
  {
    front: true,
    poses: [offer(13), offer(15), offer(15, { eyes: 'shut' }), offer(13, { nod: 1 })],
    over: (p, frame) => {
      wicker(p, 48.5, OFFERED[frame]!, 10, 6)
      // The smaller basket is painted second and 4 higher, so it lies over the larger one.
      wicker(p, 48.5, OFFERED[frame]! - 4, 7, 3)
    },
  },
])
