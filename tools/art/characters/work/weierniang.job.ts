/*
 * The three jobs here are digging, pounding and binding, the first two kneeling and the last
 * seated in front view. Helpers turn a few numbers into whole poses, and the painters add plants,
 * vessel and tray around them. Several painters switch on fixed frame numbers that stand for
 * moments in the pose lists, so reordering poses means changing those as well.
 */
import { disc, drum } from '../../kit/joinery'
import { basket, heap } from '../../kit/vessels'
import { thing } from '../held'
import { KNEEL, SIT, stool, work, type WorkPose } from './sheet'

const HERB = 'G.J.G.J/gGjGjGg/.gJGJg./..ggg../...r...'
const dig = (forward: number, up: number, angle: number, bend: number): WorkPose => ({
  ...KNEEL,
  hands: [
    [forward, up],
    [9, 5],
  ],
  tool: ['pick', angle],
  bend,
  nod: bend > 2 ? 2 : 1,
})
/**
 * The pestle points straight down, so the second hand, 4 along it, sits 4 below the grip. The back
 * bends as the hands sink: 13 gives a bend of 4, and 20 gives about 1.7.
 */
const pound = (up: number): WorkPose => ({
  ...KNEEL,
  hands: [[14, up], 4],
  tool: ['pestle', -90],
  bend: 4 - (up - 13) / 3,
  nod: up < 15 ? 2 : 1,
})
const bind = (apart: number, up: number, more: WorkPose = {}): WorkPose => ({
  ...SIT,
  hands: [
    [9, up, apart],
    [9, up + 1, apart],
  ],
  nod: 1,
  ...more,
})

export default work(
  'weierniang',
  [
    {
      poses: [
        dig(9, 17, 60, 1),
        dig(11, 15, 25, 2),
        dig(13, 9, -20, 4),
        dig(13, 9, -26, 4),
        dig(12, 10, -8, 3),
        dig(10, 14, 30, 2),
      ],
      behind: (p, frame) => {
        // The plant comes up by 2 in frames 3 and 4, and the ground beneath it changes from frame
        // 3 on.
        thing(p, 75, 57 - (frame === 3 || frame === 4 ? 2 : 0), '..G.J/G.gGg/gGgjG/.gGg./..g..')
        thing(p, 71, 62, frame > 2 ? '.l.tlt.l.l/tltlltltlt/lltltlltll' : '....lt..../..ltlltl../lltltlltll')
      },
      over: (p) => {
        basket(p, 23, 59, 7, 6, { fill: (x, y, r) => heap(p, x, y, r, 2.5, 'leaf', 1.8, 5, 3.4) })
      },
    },
    {
      poses: [13, 17, 20, 17, 13, 15].map(pound),
      over: (p, frame) => {
        drum(p, 62.5, 57, 8, 2.6, 8, 'stone', (u, v) => 3.4 - u * 1.3 - v)
        // The hollow is filled only where nothing is painted yet, so the pestle and hands inside
        // it stay visible. The ellipse narrows upward: on row 55 it covers x from 57 to 67.
        for (let x = 55; x < 70; x++)
          for (let y = 54; y < 58; y++)
            if (((x - 62) / 8) ** 2 + ((y - 57) / 2.6) ** 2 < 1 && !p.has(x, y)) p.put(x, y, [58, 84, 62])
        // These are the two frames with the hands at 13, the lowest point of the stroke.
        if (frame === 0 || frame === 4) thing(p, 57, 51, 'G.......G')
      },
    },
    {
      front: true,
      poses: [bind(3, 13), bind(6, 14), bind(8, 15), bind(4, 13), bind(3, 12, { eyes: 'shut' }), bind(3, 13)],
      behind: stool,
      over: (p, frame) => {
        disc(p, 48.5, 62, 12, 3.6, 'straw', (u, v) => (Math.hypot(u, v) > 0.8 ? 2.4 : 4.2 - u * 0.5))
        heap(p, 48, 61, 8, 1.5, 'leaf', 1.8, 3, 3.4)
        thing(p, 45, 53 - (frame === 2 ? 1 : 0), HERB)
      },
    },
  ],
  'v116',
)
