import type { Materials } from '../build/build.types'
import type { MountainPerson } from './folk'

/** What hurts the cat up there. */
export type Hurt = 'boar' | 'hornets' | 'snake' | 'centipede'
declare module '../types' {
  interface Tables {
    v116: {
      /** Days of work that the thicket takes, and what one costs. */
      thicket: { days: number; chopEnergy: number; chopMin: number }
      /** What the smith asks. */
      machete: Record<'copper' | 'iron', { copper: number; need: Materials }>
      /** What stays on the mountain of each stack, and the energy of the morning after. */
      faint: { drop: number; energy: number }
      /** A night up there restores this share of the energy. */
      restShed: { need: Materials; energy: number }
      /** Minutes of play that a lit torch lasts. */
      torchHours: number
      /** Seconds between two losses of energy are seconds of play. */
      status: { poisonEvery: number; poisonDrain: number; swellMul: number; sprainMul: number }
      cold: { from: number; every: number; drain: number }
      hurt: Record<Hurt, number>
      goods: readonly string[]
      /** Who sells what, and who buys at which price. */
      sellYue: readonly string[]
      sellWei: readonly string[]
      buyYue: Record<string, number>
      buyWei: Record<string, number>
      npcs: Record<'yuelaosan' | 'weierniang', MountainPerson> & Record<string, MountainPerson | undefined>
    }
  }
}
