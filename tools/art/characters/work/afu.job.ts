/*
 * Paints a person who lifts parcels onto a crate, counts on an abacus and waves. Each row hands
 * its poses to work, which paints behind, then the person, then over for every frame, so the crate
 * lies under the figure and the parcel on top. Poses and painted props are separate tables joined
 * by the frame number alone, so a change to one has to be matched in the other.
 */
import type { Pt } from '../../kit/icon'
import { board, boards } from '../../kit/joinery'
import { type Picture, tone } from '../../kit/picture'
import { thing } from '../held'
import { ABACUS, reckon } from './abacus'
import { work, type WorkPose } from './sheet'

const PARCEL = 'YyyryyY/YyyryyY/rrrrrrr/YyyryyY/yyyryyy'
const PLACES: readonly Pt[] = [
  [66, 51],
  [64, 44],
  [65, 35],
  [69, 29],
]
const hold = (forward: number, up: number, bend: number): WorkPose => ({
  hands: [
    [forward, up],
    [forward, up - 2],
  ],
  bend,
  nod: bend > 3 ? 1 : 0,
})
function crate(p: Picture) {
  p.rect(66, 55, 21, 4, tone('dark', 0))
  for (const [x, ramp] of [
    [69, 'red'],
    [80, 'blue'],
  ] as const)
    p.rect(x, 53, 6, 6, tone(ramp, 3)).rect(x, 53, 6, 1, tone(ramp, 4))
  boards(p, 65, 58, 24, 10, 'wood', 3.6, 5, 2, false)
  for (const x of [65, 86]) board(p, x, 56, 3, 12, 'wood', 4, x)
  p.rim(0.6, 0.86)
}
const wave = (out: number, up: number, more: WorkPose = {}): WorkPose => ({
  hands: [
    [4, up, out],
    [6, 14, 13],
  ],
  ...more,
})

export default work('afu', [
  {
    poses: [
      hold(16, 15, 5),
      hold(14, 21, 2),
      hold(15, 29, 0),
      hold(17, 33, 0),
      hold(14, 29, 0),
      hold(9, 17, 2),
    ],
    behind: crate,
    // PLACES has four points for six poses. Frames 4 and 5 find undefined and paint no parcel, so
    // the hands come down empty once it has been set on the crate.
    over: (p, frame) => {
      const at = PLACES[frame]
      if (at) thing(p, ...at, PARCEL)
    },
  },
  {
    poses: [reckon(9, 22), reckon(12, 20), reckon(15, 22), reckon(12, 20, { eyes: 'shut' })],
    over: (p) => thing(p, 57, 48, ABACUS),
  },
  {
    front: true,
    poses: [wave(12, 27), wave(15, 30), wave(12, 32), wave(9, 30, { eyes: 'shut' })],
  },
])
