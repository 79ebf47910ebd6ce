import type { State } from '../../core/saves/state'
import type { Person } from '../people/people.types'

/** Of `village`. */
export interface Talk {
  /** Everything said to a person begins here; `turns.ts` tells who is asked. */
  talk: (p: Person) => void
  /** The same without letters, waiting rewards and the smith's orders. */
  talkPlain: (p: Person) => void
  /** What a villager offers once the words are done. */
  services: (p: Person) => void
  /** A paper tag hangs over the villager. */
  hasNews: (villager: string) => boolean
}
/** Of `village`: its share of the state. */
export interface VillageRecords {
  /** The state, its village records made whole. */
  st: () => State
  flag: (key: string) => boolean
  /** A commission can be handed in. */
  canTurnIn: (quest: string) => boolean
}
/** Of `errands`: what villagers have to say beyond the usual, and how close they are. */
export interface Errands {
  /** Reasons for a paper tag. */
  hasNews: (villager: string) => boolean
  /** True when the villager's trade took over. */
  services: (p: Person) => boolean
  hearts: (villager: string) => number
  addRel: (villager: string, points: number) => void
}
