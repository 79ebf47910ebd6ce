import type { Person } from '../people/people.types'

/** Of `village`. */
export interface Talk {
  talk: (p: Person) => void
  /** A paper tag hangs over the villager. */
  hasNews?: (villager: string) => boolean
}
/** Of `v110`: what villagers have to say beyond the usual. */
export interface Errands {
  /** Lessons and errands come before the usual talk; true when one took over. */
  talk?: (person: Person, first: boolean) => boolean
  /** A paper tag hangs over the villager. */
  hasNews?: (villager: string) => boolean
}
export interface Dialogue {
  /** What a villager says next, by how close the cat is. */
  pick: (villager: string, hearts: number) => readonly [lineId: string, text: string] | null
}
/** The last lines of talk, oldest first. */
export interface TalkLog {
  LOG: [speaker: string, text: string, subtitle: string][]
  showLog: () => void
}
