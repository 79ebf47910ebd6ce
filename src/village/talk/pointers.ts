import { installer } from '../../core/units'
import { G } from '../../game'
import { openWishes } from '../../interface/guide/wishes/wishes'
import { talkTurn } from './turns'
import { nameOf } from './words'

/** Neighbours bring up what the cat could do next, one thing a day and each thing once; then they talk as ever. */
const TOLD_ON = 'pointedOn'
const told = (id: string): string => `pointed ${id}`

export const installers = [
  installer('v115', () => {
    talkTurn('pointer', ({ p, first }, goOn) => {
      const { flags } = G.S
      const today = G.hooks.dayKey()
      if (first || flags[TOLD_ON] === today || G.villageLife.life.festOn()) return false
      const next = openWishes().find(({ id, from }) => from?.[0] === p.id && !flags[told(id)])
      if (!next) return false
      flags[TOLD_ON] = today
      flags[told(next.id)] = true
      G.ui.dialog([[nameOf(p), next.from![1]]], goOn)
      return true
    })
  }),
]
