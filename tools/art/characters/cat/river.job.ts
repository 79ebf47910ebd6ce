/** At the river: the cat dips a paw to splash a duck, and hops into the boat. Rows: down, right, left, up. */
import { job } from '../../kit/job'
import { Picture } from '../../kit/picture'
import type { Facing } from '../../kit/space'
import { CLIPS, type Clip, poseOf } from './poses'
import { drawCat } from './rig'

/**
 * sheet passes this to drawCat and also steps by its w and h, so one change here moves both the
 * drawing and the grid.
 */
const CELL = { w: 40, h: 48, footX: 20, ground: 44 }
const FACINGS: Facing[] = ['down', 'right', 'left', 'up']

/**
 * Each list holds one entry for each of the four cells, so a new cell needs an entry in every list
 * and its number in the call below.
 */
const splash: Clip = {
  cells: 4,
  hips: {
    each: [
      [-3, 8],
      [-4, 8],
      [-2, 8],
      [-1, 8],
    ],
  },
  chest: {
    each: [
      [2, 10],
      [4, 8],
      [2, 11],
      [0, 12],
    ],
  },
  head: {
    each: [
      [4, 19],
      [7, 15],
      [4, 20],
      [1, 22],
    ],
  },
  handRight: {
    each: [
      [8, 5, 6],
      [12, 5, 0],
      [13, 6, 13],
      [8, 8, 18],
    ],
  },
  handLeft: {
    each: [
      [4, -5, 3],
      [6, -5, 1],
      [4, -6, 6],
      [2, -7, 8],
    ],
  },
  tail: {
    each: [
      [146, -20, 0],
      [124, -12, 0],
      [140, -20, 4],
      [150, -22, 6],
    ],
  },
  ears: { each: [0, 1, 0, 0] },
}
/**
 * The column comes from the place in the list, not from the cell number: in [0, 1, 3, 4] cell 3
 * lands in column 2, at x 80.
 */
const sheet = (clip: Clip, cells: readonly number[]) => {
  const out = new Picture(CELL.w * cells.length, CELL.h * FACINGS.length)
  for (const [row, facing] of FACINGS.entries())
    for (const [i, cell] of cells.entries())
      out.blit(drawCat(poseOf(clip, cell, facing), facing, CELL), i * CELL.w, row * CELL.h)
  return out
}

export default job('cat at the river', () => ({
  'v222/cat_splash.png': sheet(splash, [0, 1, 2, 3]),
  'v222/cat_board.png': sheet(CLIPS.hop, [0, 1, 3, 4]),
}))
