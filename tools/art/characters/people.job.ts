/*
 * Turns the people's records into sprite sheets and portraits, in three jobs that each return a
 * map from output path to picture. The sheets are built pose by pose with drawPerson, and sheet
 * then lays the frames out in rows of the given length. The ids come from the game's people list
 * and from MOUNTAIN, so each needs a record in PEOPLE; the portraits go through PEOPLE itself and
 * skip whoever has no face.
 */
import { VILLAGERS } from '../../../src/data/village/people/villagers'
import { people } from '../../../src/data/world/people'
import { job, type Outputs } from '../kit/job'
import { sheet } from '../kit/sheet'
import { PEOPLE } from './people'
import { drawPerson, FRAMES, type Person, WALK } from './person-rig'
import { drawPortrait } from './portrait'

/** They live outside the village, and their pictures with them. */
const MOUNTAIN = ['yuelaosan', 'weierniang']
export const standing = (person: Person) => {
  const frames = FRAMES.map((pose) => drawPerson(person, pose, 'down'))
  return sheet(frames, frames.length)
}
const steps = (person: Person) =>
  (['down', 'right', 'up'] as const).flatMap((facing) => WALK.map((pose) => drawPerson(person, pose, facing)))
export const walking = (person: Person) => sheet(steps(person), WALK.length)
/** Below the usual rows, the same person with a hand out for what the day's work brings, walking and standing. */
const working = (id: string) => {
  const person = PEOPLE[id]!
  // A cane stays in the hand. Any other prop becomes load, for which drawProp draws nothing, so
  // only the reaching hand is left; the spread leaves the shared record unchanged.
  const carrier: Person = person.prop === 'cane' ? person : { ...person, prop: 'load' }
  const standing = FRAMES.map((pose) => drawPerson(carrier, pose, 'down'))
  // Twelve steps, twelve more with the load and four standing frames make 28 cells, or seven rows
  // of four.
  return sheet([...steps(person), ...steps(carrier), ...standing], WALK.length)
}

export default [
  job('people', () => {
    const out: Outputs = {}
    for (const id of Object.keys(people)) out[`characters/npc/${id}.webp`] = standing(PEOPLE[id]!)
    for (const id of MOUNTAIN) out[`v116/npc/npc_${id}.webp`] = standing(PEOPLE[id]!)
    return out
  }),
  job('people walking', () => {
    const out: Outputs = {}
    for (const id of Object.keys(people))
      out[`v115/npc/walk_${id}.webp`] = id in VILLAGERS ? working(id) : walking(PEOPLE[id]!)
    for (const id of MOUNTAIN) out[`v116/npc/walk_${id}.webp`] = walking(PEOPLE[id]!)
    return out
  }),
  job('portraits', () => {
    const out: Outputs = {}
    for (const [id, person] of Object.entries(PEOPLE))
      if (person.face) out[`v118/portrait/${id}.webp`] = drawPortrait(person, person.face)
    return out
  }),
]
