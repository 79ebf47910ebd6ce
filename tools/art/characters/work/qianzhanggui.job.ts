/*
 * Paints a merchant who probes a sack of grain, writes in a ledger and weighs on a hand-held beam
 * scale. The sack is the one prop that goes both behind and in front of the person, which is how
 * the probe can sink into it.
 */
import { disc } from '../../kit/joinery'
import { hash } from '../../kit/noise'
import { pic, type Picture, tone } from '../../kit/picture'
import { heap, pole, sack } from '../../kit/vessels'
import { thing } from '../held'
import { CELL, work, type WorkPose } from './sheet'

const probe = (forward: number, up: number, angle: number, bend: number): WorkPose => ({
  hands: [
    [forward, up],
    [8, 12],
  ],
  tool: ['probe', angle],
  bend,
  nod: bend > 1 ? 1 : 0,
})
const enter = (forward: number, up: number, more: WorkPose = {}): WorkPose => ({
  hands: [
    [forward, up],
    [14, 13],
  ],
  tool: ['brush', -40],
  nod: 1,
  ...more,
})
const grain = () => pic(CELL.w, CELL.h, (p) => sack(p, 77, 48, 22, 20, 'cream', 'straw', 2), 0.6)
/** The beam hangs from the right hand, the pan with the grain on one side, the weight on the other. */
function scales(p: Picture, tilt: number) {
  const [x, y] = [37, 48]
  // Tilt is added on the pan side and taken off on the other. At tilt 2 the beam runs from y = 52
  // on the left to 48 on the right, and the cords, pan, grain and weight take the same offsets so
  // that nothing comes loose.
  pole(p, x - 12, y + 2 + tilt, x + 13, y + 2 - tilt, 1, 'dark', 5)
  pole(p, x - 12, y + 3 + tilt, x + 13, y + 3 - tilt, 1, 'dark', 1)
  for (const d of [-4, 4]) pole(p, x - 11, y + 4 + tilt, x - 11 + d, y + 13 + tilt, 1, 'straw', 5)
  disc(p, x - 10.5, y + 15 + tilt, 6.5, 2.4, 'orange', (u) => 3.4 - u)
  heap(p, x - 10.5, y + 14 + tilt, 5, 2, 'straw', 1.4, 3, 3.8)
  thing(p, x + 9, y + 5 - tilt, '.m./mMm/mMm/mmm')
}
const weigh = (more: WorkPose = {}): WorkPose => ({
  hands: [
    [5, 20, 11],
    [6, 15, 8],
  ],
  ...more,
})

export default work('qianzhanggui', [
  {
    poses: [
      probe(12, 27, -50, 0),
      probe(18, 31, -62, 2),
      probe(19, 28, -70, 4),
      probe(19, 27, -70, 4),
      probe(13, 27, -40, 1),
      probe(11, 22, 12, 0),
    ],
    behind: (p) => p.blit(grain(), 0, 0),
    over: (p, frame) => {
      if (frame > 0 && frame < 4) {
        // what is in the sack is out of sight
        const front = grain()
        // The rows above 51 are cleared and the rest of the sack is laid over the person again,
        // hiding the probe's lower end. This needs its own grain() picture, since the one behind
        // must stay whole.
        for (let y = 0; y < 51; y++) for (let x = 0; x < p.w; x++) front.clear(x, y)
        p.blit(front, 0, 0)
      }
      // Grains fall once the probe is out, in a band that starts at y = 44 in frame 4 and at 40 in
      // frame 5. Hashing with the frame scatters them anew each time.
      if (frame > 3)
        for (let k = 0; k < 6; k++)
          p.put(70 + hash(k, frame) * 9, (frame === 4 ? 44 : 40) + hash(k, frame, 2) * 6, tone('straw', 5))
    },
  },
  {
    poses: [
      enter(11, 24),
      enter(12, 22),
      enter(11, 20),
      enter(14, 24),
      enter(15, 22),
      enter(14, 21, { nod: 0 }),
    ],
    over: (p) =>
      thing(
        p,
        58,
        49,
        '.bbbbbbbbbbbbb/bCCCCCbCCCCCb./bCkCkCbCkCkCb./bCkCkCbCkCCCb./bCCCCCbCCCCCb./bbbbbbbbbbbbb.',
      ),
  },
  {
    front: true,
    poses: [weigh(), weigh({ nod: 1 }), weigh({ nod: 1 }), weigh({ eyes: 'shut' })],
    // The pan starts low and ends slightly high as the tilt goes from 2 to -1, one value for each
    // pose.
    over: (p, frame) => scales(p, [2, 1, 0, -1][frame]!),
  },
])
