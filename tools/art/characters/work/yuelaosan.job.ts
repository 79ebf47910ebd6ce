/*
 * Splitting wood, carving a staff and drinking are set out here as three jobs of six frames. The
 * carving takes hand, bend and knife from one table and one angle, so they stay together. In the
 * other two the painters hold their own drawings and positions for each moment, which have to be
 * matched to the poses by hand.
 */
import { stamp, tone } from '../../kit/picture'
import { logEnd } from '../../kit/vessels'
import { board } from '../../kit/joinery'
import { thing } from '../held'
import { KNEEL, SIT, stool, work, type WorkPose } from './sheet'

/**
 * The second hand holds the handle 6 behind the grip, and the head goes down only for the deep
 * bends of the blow.
 */
const axe = (forward: number, up: number, angle: number, bend: number): WorkPose => ({
  hands: [[forward, up], -6],
  tool: ['axe', angle],
  bend,
  nod: bend > 2 ? 1 : 0,
})
/** The knife hand runs along the staff, toward its end and back. */
const REACH = [5, 9, 13, 16, 11, 7]
/**
 * In degrees, and used both for the staff in the pose and for the path of the knife.
 */
const TILT = 24
const carve = (along: number): WorkPose => ({
  ...KNEEL,
  hands: [[7, 12], along],
  tool: ['staff', TILT],
  bend: 1 + along / 9,
  nod: 1,
})
const drink = (up: number, out: number, more: WorkPose = {}): WorkPose => ({
  ...SIT,
  hands: [
    [9, up, out],
    [8, 9, 9],
  ],
  ...more,
})
const GOURD = '.r./.y./yYy/.y./yYyy/YYyy/yYyy/.yy.'
const WOOD = { a: tone('straw', 5), b: tone('straw', 3), c: tone('bark', 2), d: tone('bark', 1) }

export default work(
  'yuelaosan',
  [
    {
      poses: [
        axe(10, 24, 66, 0),
        axe(6, 28, 104, 0),
        axe(8, 27, 70, 1),
        axe(9, 14, -8, 4),
        axe(9, 14, -8, 4),
        axe(7, 17, 34, 2),
      ],
      behind: (p, frame) => {
        board(p, 68, 60, 17, 8, 'bark', 2.6, 3)
        for (let x = 68; x < 85; x++) p.put(x, 60, tone('straw', 4))
        // The log is whole until the axe lands in frame 3, which shows it parting, and from frame
        // 4 the halves lie apart. The whole log fills rows 50 to 59 and so stands on the block,
        // whose top is row 60; the fallen halves end on row 59 too.
        if (frame < 3)
          stamp(p, 73, 50, 'aaaaaa/abbbbc/cbccbd/cbccbd/cbccbd/cbccbd/cbccbd/cbccbd/cbccbd/cbccbd', WOOD)
        else
          stamp(
            p,
            frame === 3 ? 70 : 67,
            frame === 3 ? 51 : 56,
            frame === 3
              ? '.aa...aa/aac...cab/abc...cab/abc...cab/.abc.cab./.abc.cab./.abc.cab./..abcab'
              : '.aabc.......cabb./aabc.........cabb/abc...........cab/bc.............cb',
            WOOD,
          )
        logEnd(p, 88, 64, 3)
      },
    },
    {
      poses: REACH.map(carve),
      over: (p, frame) => {
        // The knife is set 2 further along the staff than the hand. With a reach of 16 it lies 18
        // along, which is about 16.4 right and 7.3 up, and so is drawn near 70, 45. The sine is
        // subtracted because y grows downward.
        const a = (TILT * Math.PI) / 180,
          along = REACH[frame]! + 2
        thing(p, 54 + Math.cos(a) * along, 52 - Math.sin(a) * along, 'MM./.mm')
        for (const [x, y] of [
          [64, 64],
          [69, 66],
          [74, 65],
          [79, 66],
        ] as const)
          stamp(p, x, y, '.a/b.a', WOOD)
        // Loose chips fly in two frames only, first at 72, 54 and then at 75, 56.
        if (frame > 1 && frame < 4) stamp(p, 66 + frame * 3, 50 + frame * 2, 'aa/.b', WOOD)
      },
    },
    {
      front: true,
      poses: [
        drink(9, 8),
        drink(13, 5),
        drink(15, 4, { eyes: 'shut' }),
        drink(15, 4, { eyes: 'shut' }),
        drink(13, 5),
        drink(9, 8, { nod: 1 }),
      ],
      behind: stool,
      over: (p, frame) => {
        // The gourd's places are written out and not worked out from the hand, so a change to the
        // poses above needs one here.
        const [x, y] = (
          [
            [37, 53],
            [40, 50],
            [43, 46],
            [43, 46],
            [40, 50],
            [37, 53],
          ] as const
        )[frame]!
        thing(p, x, y, GOURD)
      },
    },
  ],
  'v116',
)
