/*
 * Three jobs of six frames each: one seated in front of a painted chair, one with a can in front,
 * and one without any painter. The poses come from small helpers that take only what changes from
 * frame to frame. The watering painter decides by frame number when the can tips, so its range
 * belongs to the order of the poses.
 */
import { board } from '../../../kit/joinery'
import { type Picture, tone } from '../../../kit/picture'
import { thing } from '../../held'
import { SIT, townWork, type WorkPose } from '../sheet'

/** A chair with a high back, for the hours in which nobody looks. */
function chair(p: Picture) {
  // The posts stand at 38 and 57 and are 3 wide, which matches the 22 of the back. The seat
  // reaches 2 further on either side.
  for (const x of [38, 57]) board(p, x, 38, 3, 30, 'wood', 3, x)
  board(p, 38, 38, 22, 4, 'wood', 4.2, 2)
  board(p, 36, 59, 26, 4, 'wood', 4.4, 1)
  p.rim(0.6, 0.86)
}
/**
 * This is passed straight to map, which also supplies the index, so a second parameter here would
 * receive it.
 */
const doze = (nod: number): WorkPose => ({
  ...SIT,
  hands: [
    [7, 10, 3],
    [7, 10, 3],
  ],
  nod,
  eyes: 'shut',
})
const CAN = '...tt...../..t..t..../.tTttttt..m/.tttttt.mm./.ttttttm.../.ttttt....'
const TIPPED = '..tt....../.tTtt...../ttttttt.../.tttttttm../..tttt..mm./.....t...mm'
const water = (up: number, bend: number): WorkPose => ({
  hands: [
    [13, up],
    [6, 13],
  ],
  bend,
  nod: 1,
})
const look = (more: WorkPose = {}): WorkPose => ({
  hands: [
    [10, 33],
    [1, 14],
  ],
  bend: 1,
  ...more,
})

export default townWork('N05', [
  { front: true, poses: [3, 3, 4, 4, 5, 4].map(doze), behind: chair },
  {
    poses: [water(17, 1), water(18, 2), water(19, 3), water(19, 3), water(19, 3), water(17, 1)],
    over: (p, frame) => {
      // The can tips for frames 1 to 4 and is drawn 2 higher then. The drops are scattered by
      // remainders instead of chance, so every build paints the same ones: in frame 1 the first
      // falls at 71, 58 and the second at 68, 65.
      const pours = frame > 0 && frame < 5
      thing(p, 57, pours ? 48 : 50, pours ? TIPPED : CAN)
      if (pours)
        for (let k = 0; k < 12; k++)
          p.put(68 + ((k * 5 + frame * 3) % 8), 54 + ((k * 7 + frame * 4) % 13), tone('water', 4 + (k & 1)))
    },
  },
  {
    poses: [
      look(),
      look({ bend: 2 }),
      look({ bend: 3, nod: -1 }),
      look({ bend: 3, nod: -1 }),
      look({ bend: 2, eyes: 'shut' }),
      look(),
    ],
  },
])
