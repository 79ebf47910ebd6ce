import { restore } from '../cat/strength'
import { things } from '../core/declare'
import { join } from '../core/join'
import { installer } from '../core/units'
import { G } from '../game'

/** Of `build`: what can be put down or used in the yard. */
export interface YardThings {
  /** A cup of tea; true when the cat rested. */
  rest: () => boolean
}

const TEA = 35
/** With the smith's iron pot on the stove. */
const STRONG_TEA = 50
export const teaEnergy = (): number => (G.S.v117.up.stove ? STRONG_TEA : TEA)

const yardThings: YardThings = {
  rest: () => {
    const { S } = G
    const today = G.hooks.dayKey()
    if (!S.farm.tea || S.farm.teaDay === today) return false
    S.farm.teaDay = today
    const energy = teaEnergy()
    restore(energy)
    G.audio.sfx('water')
    G.ui.toast(
      S.v117.up.stove
        ? `铁锅里的热茶更浓，一共恢复了 ${energy} 点体力。`
        : `喝一盏热茶，恢复 ${energy} 点体力。`,
      2.2,
    )
    G.save.write('tea')
    return true
  },
}

export const installers = [
  installer('systems', () => void join('build', yardThings), 2),
  installer('v111', (u) => {
    things(u, {
      forge: { label: '铁匠台' },
      storage: { label: '木料棚' },
      tea: { label: '茶歇小屋' },
    })
  }),
]
