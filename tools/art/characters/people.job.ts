import { job, type Outputs } from '../kit/job'
import { sheet } from '../kit/sheet'
import { EXPRESSIONS, PEOPLE } from './people'
import { drawPerson, FRAMES, WALK } from './person-rig'
import { drawPortrait } from './portrait'

const FACINGS = ['down', 'right', 'up'] as const

export default [
  job('people', () => {
    const out: Outputs = {}
    for (const [id, person] of Object.entries(PEOPLE)) {
      out[`people/${id}.png`] = sheet(
        FRAMES.map((pose) => drawPerson(person, pose, 'down')),
        FRAMES.length,
      )
      const walk = FACINGS.flatMap((facing) => WALK.map((pose) => drawPerson(person, pose, facing)))
      out[`people/${id}_walk.png`] = sheet(walk, WALK.length)
    }
    return out
  }),
  job('portraits', () => {
    const out: Outputs = {}
    for (const [id, look] of Object.entries(EXPRESSIONS))
      out[`portraits/${id}.png`] = drawPortrait(PEOPLE[id], look)
    return out
  }),
]
