/** What only the mountain asks of the cat: chopping, sweeping the staff, being knocked over and being poisoned. */
import { job } from '../../kit/job'
import { hex } from '../../kit/palette'
import { Picture, stamp } from '../../kit/picture'
import type { Facing } from '../../kit/space'
import { type Clip, poseOf } from './poses'
import { drawCat } from './rig'

/**
 * In the fourth cell of `chop` the paw is 12 forward and the blade ends about 11 further on, at 23
 * pixels. Half of this cell's width is 32, where the rig's own cell has 20.
 */
const CELL = { w: 64, h: 56, footX: 32, ground: 51 }
/**
 * Sets the row order within both blocks of the sheet, the chop's and the staff's.
 */
const FACINGS: Facing[] = ['down', 'right', 'left', 'up']

/** From the front or back the blade passes beside the face. */
const CHOP_ASIDE: Clip['seenFrom'] = {
  down: {
    handRight: {
      each: [
        [3, 9, 13],
        [3, 11, 18],
        [5, 11, 19],
        [6, 9, 11],
        [6, 7, 6],
        [4, 8, 9],
      ],
    },
    tool: {
      each: [
        { kind: 'machete', points: [0, 5, 8] },
        { kind: 'machete', points: [0, 3, 9] },
        { kind: 'machete', points: [2, -2, 9] },
        { kind: 'machete', points: [2, 7, -3] },
        { kind: 'machete', points: [2, 3, -8] },
        { kind: 'machete', points: [2, 7, -2] },
      ],
    },
  },
}
/**
 * The blade goes back behind the head, up, forward and down, then recovers. A machete is held in
 * the right paw alone, so the left one swings merely as a counterweight, and the adjustments per
 * facing can leave it out. Each list needs six entries, in the adjustments too.
 */
const chop: Clip = {
  cells: 6,
  hips: {
    each: [
      [-1, 8],
      [-2, 8],
      [-2, 8],
      [-1, 7],
      [0, 7],
      [-1, 8],
    ],
  },
  chest: {
    each: [
      [0, 12],
      [-1, 12],
      [0, 13],
      [2, 11],
      [3, 10],
      [1, 12],
    ],
  },
  head: {
    each: [
      [0, 22],
      [-2, 22],
      [-1, 23],
      [3, 20],
      [4, 19],
      [2, 21],
    ],
  },
  handRight: {
    each: [
      [9, 5, 11],
      [-8, 5, 19],
      [-9, 5, 23],
      [12, 5, 15],
      [13, 5, 7],
      [9, 5, 9],
    ],
  },
  handLeft: {
    each: [
      [4, -6, 9],
      [6, -6, 11],
      [5, -6, 11],
      [1, -7, 9],
      [-1, -7, 8],
      [1, -7, 8],
    ],
  },
  footRight: [-3, 0],
  footLeft: [3, 0],
  tool: {
    each: [
      { kind: 'machete', points: [8, 0, 5] },
      { kind: 'machete', points: [-8, 0, 3] },
      { kind: 'machete', points: [-4, 0, 9] },
      { kind: 'machete', points: [9, 0, 4] },
      { kind: 'machete', points: [8, 0, -5] },
      { kind: 'machete', points: [9, 0, 0] },
    ],
  },
  ears: { each: [0, 0, 1, 1, 1, 0] },
  tail: {
    each: [
      [150, -22, 0],
      [158, -22, 0],
      [156, -22, 0],
      [130, -16, 0],
      [118, -12, 0],
      [140, -20, 0],
    ],
  },
  seenFrom: {
    ...CHOP_ASIDE,
    up: {
      handRight: {
        each: [
          [3, 12, 15],
          [3, 14, 19],
          [3, 14, 22],
          [4, 13, 13],
          [4, 12, 7],
          [3, 12, 10],
        ],
      },
      tool: {
        each: [
          { kind: 'machete', points: [0, 6, 7] },
          { kind: 'machete', points: [0, 5, 9] },
          { kind: 'machete', points: [0, 2, 9] },
          { kind: 'machete', points: [0, 9, 2] },
          { kind: 'machete', points: [0, 7, -5] },
          { kind: 'machete', points: [0, 9, -1] },
        ],
      },
    },
  },
}
/**
 * The sweep runs from the cat's right to its left. A staff is gripped midway between the paws, so
 * both paws have to be moved together: in the first cell they are at 8 and 3 to the right, the
 * grip at 5.5, and the far end, 19 along, about 23 to the right. The last cell mirrors that to the
 * left.
 */
const SWEEP_ASIDE: Clip['seenFrom'] = {
  down: {
    handRight: {
      each: [
        [6, 8, 9],
        [7, 5, 8],
        [7, 1, 8],
        [6, -3, 9],
      ],
    },
    handLeft: {
      each: [
        [6, 3, 11],
        [6, -1, 10],
        [6, -5, 10],
        [6, -8, 11],
      ],
    },
    tool: {
      each: [
        { kind: 'staff', points: [2, 9, -3] },
        { kind: 'staff', points: [4, 5, -7] },
        { kind: 'staff', points: [4, -5, -7] },
        { kind: 'staff', points: [2, -9, -3] },
      ],
    },
  },
}
/**
 * From the side the staff comes down in front of the cat; from the front and back it sweeps
 * across. Seen from behind, the grip jumps from 8 pixels right to 8 pixels left between the second
 * and third cells. Paws and tool must switch in the same cell, or the arms would point away from
 * the staff.
 */
const staff: Clip = {
  cells: 4,
  hips: {
    each: [
      [-2, 8],
      [-1, 7],
      [-1, 7],
      [-1, 8],
    ],
  },
  chest: {
    each: [
      [-1, 12],
      [1, 11],
      [2, 11],
      [0, 12],
    ],
  },
  head: {
    each: [
      [-1, 22],
      [2, 20],
      [3, 20],
      [1, 21],
    ],
  },
  handRight: {
    each: [
      [4, 5, 13],
      [9, 5, 10],
      [11, 5, 9],
      [8, 5, 11],
    ],
  },
  handLeft: {
    each: [
      [7, -3, 12],
      [11, -3, 9],
      [13, -3, 8],
      [10, -3, 11],
    ],
  },
  footRight: [-3, 0],
  footLeft: [3, 0],
  tool: {
    each: [
      { kind: 'staff', points: [6, 0, 8] },
      { kind: 'staff', points: [9, 0, -1] },
      { kind: 'staff', points: [8, 0, -5] },
      { kind: 'staff', points: [9, 0, 1] },
    ],
  },
  seenFrom: {
    ...SWEEP_ASIDE,
    up: {
      handRight: {
        each: [
          [3, 11, 10],
          [4, 10, 10],
          [4, -6, 10],
          [3, -6, 10],
        ],
      },
      handLeft: {
        each: [
          [3, 6, 11],
          [4, 6, 11],
          [4, -10, 11],
          [3, -11, 11],
        ],
      },
      tool: {
        each: [
          { kind: 'staff', points: [0, 9, -3] },
          { kind: 'staff', points: [0, 9, 4] },
          { kind: 'staff', points: [0, -9, 4] },
          { kind: 'staff', points: [0, -9, -3] },
        ],
      },
    },
  },
}
/** Off its feet, over backward, down on its seat, seeing stars. */
const knock: Clip = {
  cells: 4,
  eyes: 'shut',
  hips: {
    each: [
      [-1, 11],
      [-4, 8],
      [-5, 5],
      [-4, 6],
    ],
  },
  chest: {
    each: [
      [-4, 15],
      [-10, 10],
      [-9, 10],
      [-4, 11],
    ],
  },
  head: {
    each: [
      [-5, 24],
      [-15, 15],
      [-11, 18],
      [-4, 20],
    ],
  },
  handRight: {
    each: [
      [6, 6, 20],
      [-4, 6, 19],
      [-2, 6, 15],
      [2, 6, 3],
    ],
  },
  handLeft: {
    each: [
      [7, -6, 22],
      [-2, -6, 20],
      [0, -6, 16],
      [3, -6, 3],
    ],
  },
  footRight: {
    each: [
      [6, 5],
      [8, 10],
      [8, 3],
      [6, 0],
    ],
  },
  footLeft: {
    each: [
      [8, 6],
      [9, 12],
      [9, 4],
      [7, 0],
    ],
  },
  tail: {
    each: [
      [170, -10, 0],
      [190, -12, 0],
      [182, -22, 0],
      [176, -30, 0],
    ],
  },
  ears: { each: [1, 2, 2, 1] },
}
/**
 * Chest and head sink together in every second cell while the paws stay pressed to the belly. Two
 * cells would do for that, but the bubbles drawn over it need all four to come round.
 */
const poison: Clip = {
  cells: 4,
  eyes: 'shut',
  hips: [-1, 7],
  chest: {
    each: [
      [0, 11],
      [0, 10.5],
      [0, 11],
      [0, 10.5],
    ],
  },
  head: {
    each: [
      [1, 20],
      [1, 19],
      [1, 20],
      [1, 19],
    ],
  },
  handRight: [5, 2, 8],
  handLeft: [5, -2, 8],
  ears: 2,
  tail: [186, -14, 0],
}
const BLUE = { a: hex('5fc4ee'), b: hex('2f7fc0') },
  VIOLET = { a: hex('a86be0'), b: hex('6a3aa8') }
/** Stars go round the head; bubbles rise beside it. */
const stars = (p: Picture, cell: number) => {
  // No stars while the cat is still falling; they start in the third cell.
  if (cell < 2) return
  for (const k of [0, 1, 2]) {
    // A third of a turn between the stars, and 0.9 radians, about 52 degrees, further per cell.
    // The centre of the ring is set by hand to follow the head of `knock`: the head is 11 behind
    // the origin in the third cell and 4 in the fourth, so at x 21 and 28, and the ring is centred
    // on 20 and 27. Change that clip's head and these numbers must change too.
    const a = (k / 3) * 6.28 + cell * 0.9
    stamp(
      p,
      Math.round((cell === 2 ? 20 : 27) + Math.cos(a) * 13),
      Math.round((cell === 2 ? 18 : 15) + Math.sin(a) * 3.5),
      '.a/aba/.a',
      BLUE,
    )
  }
}
const bubbles = (p: Picture, cell: number) => {
  for (const [k, x] of [15, 47, 50].entries()) {
    // Four pixels up per cell and back to the bottom after 16, which is exactly four cells, so the
    // loop closes. The second bubble starts 6 higher: its y runs 24, 20, 16 and then 28. With
    // another number of cells in `poison` the bubbles would jump.
    const y = 30 - ((cell * 4 + k * 6) % 16)
    // The lowest bit alternates from cell to cell, which makes a bubble wobble by one pixel,
    // neighbours in opposite directions.
    stamp(p, x + ((cell + k) & 1), y, k === 1 ? '.aa/a..b/a..b/.bb' : '.a/a.b/.b', VIOLET)
  }
}

export default job('cat on the mountain', () => {
  // Ten rows: chop in 0 to 3, staff in 4 to 7, then `knock` and `poison`. The six columns fit
  // `chop`; clips of four cells leave the last two unused.
  const sheet = new Picture(CELL.w * 6, CELL.h * 10)
  const row = (y: number, clip: Clip, facing: Facing, over?: (p: Picture, cell: number) => void) => {
    for (let i = 0; i < clip.cells; i++) {
      const cell = drawCat(poseOf(clip, i, facing), facing, CELL)
      // The effect goes on after the cat, so it covers it, and before the copy, so its coordinates
      // are those of one cell.
      over?.(cell, i)
      sheet.blit(cell, i * CELL.w, y * CELL.h)
    }
  }
  for (const [i, facing] of FACINGS.entries()) {
    row(i, chop, facing)
    row(4 + i, staff, facing)
  }
  // The ring of stars is placed for a cat that faces right and falls to the left of the picture;
  // another facing would need other centres.
  row(8, knock, 'right', stars)
  row(9, poison, 'down', bubbles)
  // Just the picture is returned, with no table of clips beside it, so a reader has to know the
  // cell size and the row order.
  return { 'v116/anim/cat_v116.webp': sheet }
})
