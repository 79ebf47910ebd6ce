import type { VillagerId } from '../../../data/village/people/villagers'
import { G } from '../../../game'

/** Something the cat may want though nobody asks for it. */
export interface Wish {
  /** Kept in the save once a neighbour has spoken of it. */
  id: string
  /** What the journal says of it; nothing before its time, and nothing once it is done. */
  text: () => string | false
  /** A neighbour who brings it up, once, and in whose words. */
  from?: readonly [villager: VillagerId, words: string]
}

/** The cat has had one of these in its paws. */
export const had = (id: string): boolean => !!G.S.v191.codex?.got[id]
export const beenToTown = (): boolean => !!G.S.v190.jw.seen['scroll']
export const day = (n: number): string => G.util.dayName(n)
