/** People at work: a record of short poses becomes a sheet of three rows. */
import { job } from '../../kit/job'
import { board, disc } from '../../kit/joinery'
import { Picture } from '../../kit/picture'
import { PEOPLE } from '../people'
import { drawPerson, type Person, type PersonPose } from '../person-rig'
import { TOWNSPEOPLE } from '../townspeople'

/** Wide enough for a tool at arm's length and the bench it works on. */
export const CELL = { w: 96, h: 72, footX: 48, ground: 67 }
const COLUMNS = 6

/** What differs from standing upright with both feet on the ground. */
export type WorkPose = Partial<PersonPose>
const STAND: PersonPose = { sink: 0, footRight: [1, 0], footLeft: [-1, 0], armSwing: 0, eyes: 'open' }
const STRIDE: WorkPose = { footRight: [-3, 0], footLeft: [4, 0] }
/** The low stool that those sit on who face us. */
export function stool(p: Picture) {
  disc(p, 48.5, 60, 13, 3.6, 'wood', () => 4.4)
  for (const x of [37, 57]) board(p, x, 61, 3, 7, 'wood', 2.6, x)
  p.rim(0.6, 0.86)
}
/** On it; spread it into a pose. */
export const SIT: WorkPose = {
  seat: 6,
  footRight: [6, 0],
  footLeft: [6, 0],
  knees: [
    [5, 6],
    [5, 6],
  ],
}
/** On the right knee, the left foot in front. */
export const KNEEL: WorkPose = {
  seat: 6,
  footRight: [-7, 0],
  footLeft: [6, 0],
  knees: [
    [1, 2],
    [6, 7],
  ],
}

/** One thing that a person does. Rows face right; the game mirrors them. Only `front` rows face us. */
export interface Work {
  front?: true
  /** Four to six; the game's tables say how many. */
  poses: readonly WorkPose[]
  /** How high each frame's jump is. */
  rise?: readonly number[]
  /** What stands behind the person and what lies over them, painted for each frame. */
  behind?: (p: Picture, frame: number) => void
  over?: (p: Picture, frame: number) => void
}

const workCells = (id: string, person: Person, { front, poses, rise, behind, over }: Work): Picture[] =>
  poses.map((pose, frame) => {
    const cell = new Picture(CELL.w, CELL.h)
    behind?.(cell, frame)
    cell.blit(
      drawPerson(person, { ...STAND, ...(front ? {} : STRIDE), ...pose }, front ? 'down' : 'right', CELL),
      0,
      -(rise?.[frame] ?? 0),
    )
    over?.(cell, frame)
    for (let i = 0; i < CELL.w * CELL.h; i++) {
      const x = i % CELL.w,
        y = Math.floor(i / CELL.w)
      if ((!x || !y || x === CELL.w - 1 || y === CELL.h - 1) && cell.has(x, y))
        throw new Error(`${id}, frame ${frame}: cut off at ${x}, ${y}`)
    }
    return cell
  })

type Rows = readonly [Work, Work, Work]
const atWork = (id: string, person: Person, rows: Rows, file: string) =>
  job(`${id} at work`, () => {
    const sheet = new Picture(CELL.w * COLUMNS, CELL.h * rows.length)
    for (const [row, what] of rows.entries())
      for (const [column, cell] of workCells(id, person, what).entries())
        sheet.blit(cell, column * CELL.w, row * CELL.h)
    return { [file]: sheet }
  })
export const work = (id: string, rows: Rows, folder = 'v115') =>
  atWork(id, PEOPLE[id]!, rows, `${folder}/npc/act_${id}.webp`)
/** In the town every kind of work takes all six cells. */
export const townWork = (id: keyof typeof TOWNSPEOPLE, rows: Rows) =>
  atWork(id, TOWNSPEOPLE[id], rows, `v190/chars/${id}_act.webp`)
