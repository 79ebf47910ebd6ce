/** What the mine asks of the cat: swinging the pick, a fright, dizziness, blowing on the fire striker. */
import { job } from '../../kit/job'
import { tone, Picture, stamp } from '../../kit/picture'
import type { Facing } from '../../kit/space'
import { type Clip, poseOf } from './poses'
import { drawCat } from './rig'

/**
 * Larger than the rig's own 40 by 48 cell because the pick reaches far out. In the fourth cell of
 * `swing` the paws' middle lies 11.5 forward and the iron sits 13.6 along the handle, which puts
 * it about 24 pixels forward; half of a 40-pixel cell is 20.
 */
const CELL = { w: 72, h: 64, footX: 36, ground: 58 }
/**
 * The order is also the row order of `swing` on the sheet, so moving an entry moves a row.
 */
const FACINGS: Facing[] = ['down', 'right', 'left', 'up']
/**
 * The point gives a direction, not a length, since `drawTool` divides by its length: `pick(6, 0,
 * 8)` has length 10, so the handle runs 0.6 forward and 0.8 up per pixel. All three numbers must
 * not be zero. `as const` keeps the kind a literal that fits the tool's union.
 */
const pick = (...points: [number, number, number]) => ({ kind: 'pick' as const, points })

/** Over the head and down; the blow lands in the fourth cell. */
const swing: Clip = {
  cells: 6,
  hips: {
    each: [
      [-1, 8],
      [-2, 8],
      [-2, 8.5],
      [0, 7],
      [0, 7],
      [-1, 8],
    ],
  },
  chest: {
    each: [
      [0, 12],
      [-1, 12.5],
      [-1, 13],
      [3, 10.5],
      [3, 10.5],
      [1, 12],
    ],
  },
  head: {
    each: [
      [0, 22],
      [-1, 22.5],
      [-1, 23],
      [4, 19],
      [4, 19.5],
      [2, 21],
    ],
  },
  handRight: {
    each: [
      [8, 4, 12],
      [1, 5, 21],
      [-3, 5, 24],
      [13, 4, 9],
      [12, 4, 9],
      [10, 4, 11],
    ],
  },
  handLeft: {
    each: [
      [7, -4, 10],
      [4, -5, 19],
      [1, -5, 23],
      [10, -4, 11],
      [9, -4, 10],
      [8, -4, 10],
    ],
  },
  footRight: [-4, 0],
  footLeft: [4, 0],
  tool: {
    each: [pick(6, 0, 8), pick(-5, 0, 9), pick(-10, 0, 3), pick(9, 0, -4), pick(9, 0, -3), pick(9, 0, 4)],
  },
  ears: { each: [0, 0, 0, 2, 1, 0] },
  tail: {
    each: [
      [150, -22, 0],
      [164, -24, 0],
      [170, -24, 0],
      [118, -12, 0],
      [124, -14, 0],
      [140, -20, 0],
    ],
  },
  seenFrom: {
    // past the cheek, not across the face
    down: {
      handRight: {
        each: [
          [4, 8, 11],
          [4, 9, 18],
          [3, 9, 22],
          [6, 7, 7],
          [6, 7, 7],
          [4, 8, 9],
        ],
      },
      handLeft: {
        each: [
          [4, 4, 8],
          [4, 5, 14],
          [4, 5, 18],
          [6, 3, 8],
          [6, 3, 8],
          [4, 4, 8],
        ],
      },
      tool: {
        each: [pick(0, 6, 8), pick(0, 4, 9), pick(-3, 1, 9), pick(5, 9, -4), pick(5, 9, -3), pick(1, 8, 3)],
      },
    },
    // over the head into the rock behind it
    up: {
      handRight: {
        each: [
          [3, 9, 12],
          [3, 10, 17],
          [3, 10, 19],
          [5, 8, 20],
          [5, 8, 19],
          [4, 9, 14],
        ],
      },
      handLeft: {
        each: [
          [3, 5, 10],
          [3, 6, 14],
          [3, 6, 16],
          [5, 4, 17],
          [5, 4, 16],
          [4, 5, 12],
        ],
      },
      tool: {
        each: [pick(0, 8, 6), pick(0, 9, 4), pick(0, 10, 1), pick(4, -2, 10), pick(4, -2, 9), pick(0, 5, 8)],
      },
    },
  },
}
/** A leap backward with the fur on end. */
const scared: Clip = {
  cells: 4,
  hips: {
    each: [
      [-2, 9],
      [-3, 14],
      [-3, 12],
      [-2, 8],
    ],
  },
  chest: {
    each: [
      [-2, 14],
      [-3, 19],
      [-3, 17],
      [-1, 12],
    ],
  },
  head: {
    each: [
      [-1, 24],
      [-2, 29],
      [-2, 27],
      [0, 21],
    ],
  },
  handRight: {
    each: [
      [6, 10, 17],
      [7, 12, 25],
      [7, 12, 23],
      [4, 8, 13],
    ],
  },
  handLeft: {
    each: [
      [6, -10, 17],
      [7, -12, 25],
      [7, -12, 23],
      [4, -8, 13],
    ],
  },
  footRight: {
    each: [
      [1, 0],
      [3, 6],
      [3, 4],
      [1, 0],
    ],
  },
  footLeft: {
    each: [
      [1, 0],
      [3, 6],
      [3, 4],
      [1, 0],
    ],
  },
  tail: {
    each: [
      [96, 0, 0],
      [88, 2, 4],
      [88, 2, -4],
      [110, -4, 0],
    ],
  },
  ears: { each: [1, 3, 3, 2] },
}
/**
 * Seated, with the chest swaying one pixel forward and back and the head riding one pixel ahead of
 * it. The last cell leads back into the first, so the clip can loop.
 */
const dizzy: Clip = {
  cells: 4,
  eyes: 'shut',
  hips: [-2, 6],
  chest: {
    each: [
      [0, 10.5],
      [1, 10.5],
      [0, 10.5],
      [-1, 10.5],
    ],
  },
  head: {
    each: [
      [1, 19],
      [2, 18.5],
      [1, 19],
      [0, 18.5],
    ],
  },
  body: [7, 5.2],
  handRight: [4, 4, 2],
  handLeft: [4, -4, 2],
  footRight: [3, 0],
  footLeft: [3, 0],
  tail: [182, -16, 0],
  ears: 1,
}
/**
 * Hips, chest, feet and tail are not named and so come from the standing pose. The match is held
 * in the right paw alone; moving the left one does not move it.
 */
const match: Clip = {
  cells: 4,
  eyes: 'happy',
  head: {
    each: [
      [1, 22],
      [2, 21],
      [2, 21],
      [1, 22],
    ],
  },
  handRight: [7, 6, 14],
  handLeft: [6, -1, 11],
  tool: { kind: 'match', points: [0, 5, 6] },
}
const STAR = { a: tone('gold', 3), b: tone('gold', 5) }
/**
 * Three stars a third of a turn apart on a flat ellipse. A cell adds a twelfth of a turn, so the
 * four cells of `dizzy` add a third: in a fifth cell each star would stand where its neighbour
 * began, and the loop shows no jump.
 */
const stars = (p: Picture, cell: number) => {
  for (const k of [0, 1, 2]) {
    const a = (k / 3 + cell / 12) * 6.283
    stamp(p, Math.round(35 + Math.cos(a) * 14), Math.round(24 + Math.sin(a) * 3.6), '.a/aba/.a', STAR)
  }
}
/**
 * Marks appear just in the two cells where the cat is off the ground. They climb from y 11 to y
 * 10, and the pattern is mirrored for the one on the right.
 */
const fright = (p: Picture, cell: number) => {
  if (cell === 1 || cell === 2)
    for (const [x, y] of [
      [18, 12],
      [52, 12],
    ] as const)
      stamp(p, x, y - cell, x < 36 ? 'a/.a/..a' : '..a/.a/a', { a: tone('cream', 5) })
}
/**
 * Indexed by cell, so `match` may not have more cells than there are entries here.
 */
const SPARKS = ['', '..a/.ab/..a', '.a..a/..bb/.bccb/..bb', '...a/..bb/.bccb/.bccb/..bb']
const sparks = (p: Picture, cell: number) =>
  stamp(p, 22, 32, SPARKS[cell]!, { a: tone('orange', 3), b: tone('orange', 5), c: tone('orange', 6) })

export default job('cat in the mine', () => {
  // Six columns for the longest clip, `swing`, and seven rows: four facings of it, then one row
  // for each other clip. That makes 432 by 448 pixels.
  const sheet = new Picture(CELL.w * 6, CELL.h * 7)
  const row = (y: number, clip: Clip, facing: Facing, over?: (p: Picture, cell: number) => void) => {
    for (let i = 0; i < clip.cells; i++) {
      const cell = drawCat(poseOf(clip, i, facing), facing, CELL)
      // Drawn on the single cell before it is copied, so the effects count pixels from the cell's
      // corner and not from the sheet's.
      over?.(cell, i)
      sheet.blit(cell, i * CELL.w, y * CELL.h)
    }
  }
  for (const [i, facing] of FACINGS.entries()) row(i, swing, facing)
  row(4, scared, 'down', fright)
  row(5, dizzy, 'down', stars)
  row(6, match, 'down', sparks)
  return { 'v117/anim/cat_mine.webp': sheet }
})
