import type { State, Relation } from '../../core/saves/state'
import type { BranchTopic, PoolLine } from '../../data/village/talk/pools'
import type { Person } from '../people/people.types'

/** Of `village`. */
export interface Talk {
  /** Everything said to a person begins here; `turns.ts` tells who is asked. */
  talk: (p: Person) => void
  /** The same without the links that came after the mine's trade: letters, waiting rewards, the smith's orders. */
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
/** The villagers' small talk. */
export interface Dialogue {
  /** What a villager says next, by how close the cat is. */
  pick: (villager: string, hearts: number) => PoolLine | null
  remember: (villager: string, lineId: string) => void
  nextTopic: (villager: string, hearts: number) => BranchTopic | null
  flag: (answer: string) => boolean
  /** One chat; `done` follows its last word. False when the villager has nothing to say. */
  chat: (p: Person, relation: Relation, first: boolean, done?: () => void) => boolean
}
/** The last lines of talk, oldest first. */
export interface TalkLog {
  LOG: [speaker: string, text: string, subtitle: string][]
  showLog: () => void
}
