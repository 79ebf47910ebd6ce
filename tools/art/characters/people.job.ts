import { people } from '../../../src/data/world/people'
import { job, type Outputs } from '../kit/job'
import { sheet } from '../kit/sheet'
import { PEOPLE } from './people'
import { drawPerson, FRAMES, WALK } from './person-rig'
import { drawPortrait } from './portrait'

/** They live outside the village, and their pictures with them. */
const MOUNTAIN = ['yuelaosan', 'weierniang']
const standing = (id: string) => {
  const frames = FRAMES.map((pose) => drawPerson(PEOPLE[id]!, pose, 'down'))
  return sheet(frames, frames.length)
}
const walking = (id: string) =>
  sheet(
    (['down', 'right', 'up'] as const).flatMap((facing) =>
      WALK.map((pose) => drawPerson(PEOPLE[id]!, pose, facing)),
    ),
    WALK.length,
  )

export default [
  job('people', () => {
    const out: Outputs = {}
    for (const id of Object.keys(people)) out[`characters/npc/${id}.webp`] = standing(id)
    for (const id of MOUNTAIN) out[`v116/npc/npc_${id}.webp`] = standing(id)
    return out
  }),
  job('people walking', () => {
    const out: Outputs = {}
    for (const id of Object.keys(people)) out[`v115/npc/walk_${id}.webp`] = walking(id)
    for (const id of MOUNTAIN) out[`v116/npc/walk_${id}.webp`] = walking(id)
    return out
  }),
  job('portraits', () => {
    const out: Outputs = {}
    for (const [id, person] of Object.entries(PEOPLE))
      if (person.face) out[`v118/portrait/${id}.webp`] = drawPortrait(person, person.face)
    return out
  }),
]
