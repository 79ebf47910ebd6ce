/*
 * Draws the idle and walking sheets of the townspeople and their variants, and idle sheets alone
 * for the stallkeepers, collecting them by output path. The poling frames then replace the first
 * four cells of one finished walking sheet, so that sheet has to be made before them.
 */
import { job, type Outputs } from '../kit/job'
import { standing, walking } from './people.job'
import type { Picture } from '../kit/picture'
import { drawPerson, FRAMES, type Person, type PersonPose } from './person-rig'
import { CELL } from './person-things'
import { ALSO_WALKING, STALLKEEPERS, TOWNSPEOPLE } from './townspeople'

/** Afloat nobody steps forward: whoever steers a boat leans on the pole instead. */
const POLING = [26, 22, 18, 22].map(
  (up): PersonPose => ({
    ...FRAMES[0]!,
    sink: up < 20 ? 1 : 0,
    hands: [[4, up, 8], 7],
    tool: ['staff', -88],
  }),
)

export default job('townspeople', () => {
  const out: Outputs = {}
  const all: [string, Person][] = Object.entries({ ...TOWNSPEOPLE, ...ALSO_WALKING })
  for (const [id, person] of all) {
    if (id !== 'N05') out[`v190/chars/${id}_idle.webp`] = standing(person) // the gardener never rests where he is seen
    out[`v190/chars/${id}_walk.webp`] = walking(person)
  }
  for (const [id, person] of Object.entries(STALLKEEPERS))
    out[`v190/chars/${id}_idle.webp`] = standing(person)
  POLING.forEach((pose, i) => {
    // The same picture that is already in `out`, so the changes below need no storing back.
    const sheet = out['v190/chars/C04_walk.webp'] as Picture
    // Wiped first, because the walking figure would otherwise show wherever the new one leaves its
    // cell empty.
    for (let x = 0; x < CELL.w; x++) for (let y = 0; y < CELL.h; y++) sheet.clear(i * CELL.w + x, y)
    sheet.blit(drawPerson(TOWNSPEOPLE.C04, pose, 'down'), i * CELL.w, 0)
  })
  return out
})
