/*
 * Three six-frame jobs are built here from pose helpers and painters that look up their positions
 * by frame. The sack goes in `behind` and the rat in `over`, while the front view adds a few loose
 * pixels. Where a thing moves with the body, its table has to be changed together with the poses,
 * since nothing links the two.
 */
import { Picture, tone } from '../../../kit/picture'
import { sack } from '../../../kit/vessels'
import { thing } from '../../held'
import { townWork, type WorkPose } from '../sheet'

/** The first sack out of the store, dragged by its ear. */
const load = (p: Picture, x: number, y: number) => {
  // The sack gets a picture of its own so that the rim is worked out for it alone and not for
  // whatever p already holds.
  const bag = new Picture(p.w, p.h)
  sack(bag, x, y, 21, 20, 'cream', undefined, 2)
  p.blit(bag.rim(0.6, 0.86), 0, 0)
}
const drag = (forward: number, up: number, bend: number, more: WorkPose = {}): WorkPose => ({
  hands: [
    [forward, up],
    [forward, up - 2],
  ],
  bend,
  nod: bend > 2 ? 1 : 0,
  ...more,
})
/**
 * A plain number for the second hand is a distance along the tool from the grip, and -6 lies
 * behind it. At 80 degrees that is about 1 back and 6 down.
 */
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
    poses: [
      drag(12, 16, 4),
      drag(12, 17, 4),
      drag(10, 18, 1),
      drag(10, 19, 0),
      drag(11, 17, 3),
      drag(6, 14, 0, { nod: 1, eyes: 'shut' }),
    ],
    behind: (p, frame) => load(p, [68, 67, 64, 63, 66, 66][frame]!, 47),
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
      // Zero means no rat, which leaves the last frame empty. In frame 3, when the staff is down
      // at -12 degrees, the rat is drawn 3 higher.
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
      // The specks show only while the eyes are shut, and the second frame moves them 3 right and
      // 1 up.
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
