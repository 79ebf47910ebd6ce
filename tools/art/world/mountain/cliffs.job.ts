/** Cliffs that join, and what leads over them: steps, bridges and the waterfall. */
import { job, spriteOutputs } from '../../kit/job'
import { board, disc } from '../../kit/joinery'
import { hash, noise } from '../../kit/noise'
import { Picture, tone } from '../../kit/picture'
import { logEnd } from '../../kit/vessels'
import { overMine } from './mine-mouth'
import { walls } from './walls'

/** Sawn planks across two beams, walked from left to right. */
function planks(): Picture {
  const p = new Picture(77, 48)
  // The order gives the depth: beams first, planks over them, and last the two side boards over
  // the outermost planks.
  for (const y of [7, 38]) board(p, 0, y, 77, 5, 'dark', 2.6, y)
  for (let k = 0; k < 9; k++) {
    const off = Math.round((hash(k, 3, 560) - 0.5) * 3)
    board(p, 2 + k * 8, 3 + off, 8, 42, 'wood', 3.4 + hash(k, 4, 560) * 0.9, 561 + k)
    // The nails ignore the plank's offset, since they must stay over the beams, which begin at
    // rows 7 and 38.
    for (const y of [9, 40]) p.put(5 + k * 8, y, tone('iron', 1))
  }
  for (const x of [3, 70]) board(p, x, 0, 4, 48, 'dark', 3, x)
  return p.rim(0.55, 0.86)
}
/** Three trunks side by side, flattened on top by many feet. */
function logBridge(): Picture {
  const p = new Picture(132, 40)
  // Each trunk is 12 rows high and the second starts on the last row of the first, 13, so the
  // order of the list decides which one shows there.
  for (const [k, [x, y, w]] of (
    [
      [4, 2, 124],
      [1, 13, 127],
      [6, 25, 122],
    ] as const
  ).entries()) {
    for (let j = 0; j < 12; j++)
      for (let i = 0; i < w; i++) {
        // Rows 2 to 6 are the trodden top; below them the bark loses half a tone per row, from 2.7
        // to 0.7 before grain. Bumps drop pixels from the first and last row only, to roughen the
        // outline.
        const worn = j > 1 && j < 7,
          grain = noise(i, j * 6, 14, 570 + k) - 0.5,
          bump = j === 0 || j === 11 ? noise(i, k, 9, 571) > 0.8 : false
        if (bump) continue
        p.put(
          x + i,
          y + j,
          tone(
            worn ? 'wood' : 'bark',
            worn ? 4 + grain * 1.7 - (j === 6 ? 0.6 : 0) : j < 2 ? 4 + grain : 2.7 - (j - 7) * 0.5 + grain,
          ),
        )
      }
    logEnd(p, x + 4, y + 6, 5)
  }
  for (const x of [24, 104])
    for (let j = 1; j < 38; j++)
      for (let i = 0; i < 4; i++) p.put(x + i, j, tone('straw', ((i + j) & 3) < 2 ? 3.4 : 2))
  // The moss comes after the rim, so that the rim leaves its tones alone.
  p.rim(0.55, 0.86)
  for (let x = 8; x < 124; x++)
    if (noise(x, 4, 8, 573) > 0.64) for (let j = 0; j < 3; j++) p.put(x, 35 - j, tone('leaf', 1.6 + j))
  return p
}
/** Where a shelter could stand: levelled earth, a cord from peg to peg, and four holes for its posts between stones. */
function site(): Picture {
  const p = new Picture(101, 60)
  for (let y = 0; y < 60; y++)
    for (let x = 0; x < 101; x++) {
      // This is the distance to the nearest edge, less noise. With noise at 0.5, a pixel 3 in
      // gives -0.5 and stays empty, one 4 in gives 0.5 and may be dropped, and one 10 in gives 6.5
      // and is solid earth.
      const inner = Math.min(x, 100 - x, y, 59 - y) - noise(x, y, 8, 580) * 7
      if (inner < 0 || (inner < 2 && hash(x, y, 581) > 0.5)) continue
      p.put(x, y, tone('earth', 3.7 + (noise(x, y * 1.6, 13, 582) - 0.5) * 1.8 - (inner < 2 ? 0.9 : 0)))
    }
  const corners = [
    [15, 12],
    [86, 12],
    [15, 48],
    [86, 48],
  ] as const
  for (const [x, y] of corners) {
    for (const [dx, dy, r] of [
      [-7, 1, 4],
      [6, -2, 4.4],
      [1, 6, 4],
      [-2, -5, 3.4],
    ] as const)
      disc(p, x + dx, y + dy, r, r * 0.7, 'stone', (u, v) => 3.8 - u * 0.6 - v * 0.9)
    // The hole is drawn after its stones because they reach into its edge.
    disc(p, x, y, 4, 3, 'dark', (_, v) => (v < 0 ? 0 : 1))
  }
  for (let x = 22; x < 80; x++)
    for (const y of [11, 47]) {
      // The cord is level at x 22 and hangs 2 pixels lower at x 51, midway; the pegs drawn
      // afterwards cover its ends.
      const sag = Math.round(Math.sin(((x - 22) / 58) * Math.PI) * 2)
      p.put(x, y + sag, tone('straw', 4.4 - (x & 1)))
      p.mul(x, y + sag + 1, 0.78)
    }
  for (const x of [22, 79]) for (const y of [11, 47]) board(p, x - 1, y - 4, 3, 8, 'wood', 4, x)
  return p
}

export default [
  job('cliffs', () =>
    spriteOutputs('v116/spr', {
      ...walls(),
      cliff_mine: overMine(),
    }),
  ),
  job('ways over rock', () =>
    spriteOutputs('v116/spr', {
      set_plank_a: planks(),
      set_log_bridge_h: logBridge(),
      set_rest_shed_site: site(),
    }),
  ),
]
