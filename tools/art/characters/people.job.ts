import { people } from '../../../src/data/world/people'
import { job, type Outputs } from '../kit/job'
import { sheet } from '../kit/sheet'
import { PEOPLE } from './people'
import { drawPerson, FRAMES, WALK } from './person-rig'
import { drawPortrait } from './portrait'

export default [
  job('people', () => {
    const out: Outputs = {}
    for (const id of Object.keys(people)) {
      const frames = FRAMES.map((pose) => drawPerson(PEOPLE[id]!, pose, 'down'))
      out[`characters/npc/${id}.webp`] = sheet(frames, frames.length)
    }
    return out
  }),
  job('people walking', () => {
    const out: Outputs = {}
    for (const id of Object.keys(people)) {
      const rows = (['down', 'right', 'up'] as const).flatMap((facing) =>
        WALK.map((pose) => drawPerson(PEOPLE[id]!, pose, facing)),
      )
      out[`v115/npc/walk_${id}.webp`] = sheet(rows, WALK.length)
    }
    return out
  }),
  job('portraits', () => {
    const out: Outputs = {}
    for (const [id, person] of Object.entries(PEOPLE))
      if (person.face) out[`v118/portrait/${id}.webp`] = drawPortrait(person, person.face)
    return out
  }),
]
