/*
 * Paints a person who sweeps, pours grain from a sack into a tub and rests on a stool. Most of the
 * motion of loose stuff comes from hash: leaving the frame out of its arguments keeps specks
 * recognisable from one frame to the next, and putting it in scatters them afresh.
 */
import { hash } from '../../kit/noise'
import { Picture, stamp, tone } from '../../kit/picture'
import { tub } from '../../kit/vessels'
import { SIT, stool, work, type WorkPose } from './sheet'

/** The hand goes as low as the broom needs to reach the ground. */
const sweep = (forward: number, steep: number, bend: number, sink = 0): WorkPose => ({
  hands: [[forward, steep / 8 + 8.4], -9],
  tool: ['broom', -steep],
  bend,
  sink,
  nod: 1,
})
/** Dust and a leaf or two run ahead of the broom. */
function dust(p: Picture, x: number, age: number) {
  // The hashes depend on k alone, so the same seven specks travel on, 3 to the right and 1 up for
  // each step of age. The height is taken off 67, so none sinks below the ground line.
  for (let k = 0; k < 7; k++)
    p.put(
      x + Math.round(hash(k, 1) * 9 + age * 3),
      67 - Math.round(hash(k, 2) * 4 + age),
      tone('straw', 5 - (k & 1)),
    )
}

/** A sack over the arms, its mouth down, and the grain that runs into the tub. */
function pour(p: Picture, frame: number) {
  const sack = new Picture(24, 22)
  stamp(
    sack,
    1,
    1,
    '......bbbbb/....bbaaabbb/..bbaaaabbbbc/.bbaaabbbbbbcc/.baaabbbbbbbcc/.bbabbbbbbbccc/..bbbbbbbbcccc/...bbbbbbcccdc/.....bbbbccdddc/.......bccdddd/.........crrrr/..........crrc/...........gg',
    {
      a: tone('cream', 5),
      b: tone('cream', 4),
      c: tone('cream', 2),
      d: tone('cream', 1),
      r: tone('red', 3),
      g: tone('straw', 4),
    },
  )
  // The sack goes up one pixel in odd frames, just as the right hand does in the poses.
  p.blit(sack.rim(0.55, 0.8), 57, 28 - (frame & 1))
  // Taking frame * 3 from y slides the whole pattern of grains and gaps down three rows a frame,
  // so it reads as falling. The shift by (y - 41) >> 3 moves the stream one pixel to the right
  // from y = 49 on.
  for (let y = 41; y < 56; y++)
    for (let x = 69; x < 72; x++)
      if (hash(x, y - frame * 3, 5) > 0.22)
        p.put(x + ((y - 41) >> 3), y, tone('straw', 3 + hash(x, y - frame * 3, 6) * 3))
  for (let k = 0; k < 6; k++)
    p.put(68 + Math.round(hash(k, frame) * 9), 55 - Math.round(hash(k, frame, 2) * 4), tone('straw', 5))
}
const rest = (hand: readonly [number, number, number], more: WorkPose = {}): WorkPose => ({
  ...SIT,
  hands: [hand, [7, 8, 5]],
  ...more,
})

export default work('tianshu', [
  {
    poses: [
      sweep(3, 78, 2),
      sweep(4, 70, 2),
      sweep(6, 58, 3, 1),
      sweep(8, 48, 4, 1),
      sweep(8, 44, 4, 1),
      sweep(5, 62, 3),
    ],
    over: (p, frame) => {
      // The dust shows in frames 2 to 4, when the broom is well forward, with ages 0 to 2.
      if (frame > 1 && frame < 5) dust(p, 69, frame - 2)
    },
  },
  {
    poses: [0, 1, 2, 3].map((k) => ({
      hands: [
        [15, 27 + (k & 1)],
        [12, 22],
      ],
      bend: 2,
      nod: 1,
    })),
    behind: (p) => {
      tub(p, 74, 55, 11, 8, { inside: 'straw', hoop: 'dark' })
      p.rim(0.6, 0.86)
    },
    over: pour,
  },
  {
    front: true,
    poses: [
      rest([7, 8, 5]),
      rest([7, 8, 5], { sink: 1 }),
      rest([6, 32, 6]),
      rest([6, 31, 3], { eyes: 'shut' }),
    ],
    behind: stool,
    over: (p, frame) => {
      if (frame > 1)
        stamp(p, frame === 2 ? 41 : 44, frame === 2 ? 33 : 34, 'wwww/wwwww/.wwvv/..vv', {
          w: tone('rice', 5),
          v: tone('rice', 3),
        })
    },
  },
])
