import type { Person } from '../people/people.types'

/**
 * Everybody who has a say in a conversation, in the order in which they are asked. The first one who takes it up
 * ends it, or lets it go on with the next.
 */
const ORDER = [
  'townspeople', // know nothing of the village's affairs
  'goods kept', // whatever else is said, the cat gets what is its own
  'letter',
  'village tour',
  'machete',
  'smith',
  'mountain folk', // the smith's plain talk begins here
  'passers-by',
  'meeting', // from here on the cat and the villager know each other
  'radish',
  'feast',
  'pointer',
  'merchant',
  'winter seeds',
  'errands',
  'old books',
  'stories',
  'the miller tells',
  'chat',
  'remark', // always answers
  // what follows the words
  'fish soup',
  'trade',
  'refreshments',
] as const
type Name = (typeof ORDER)[number]

export interface Conversation {
  p: Person
  /** The two had never met before. */
  first: boolean
}
/** True when it took the conversation up; `goOn` asks the next ones later. */
type Turn = (talk: Conversation, goOn: () => void) => boolean

const turns: Partial<Record<Name, Turn>> = {}
/** Gives a feature its turn, at its place of the order. */
export function talkTurn(name: Name, turn: Turn): void {
  turns[name] = turn
}

/** With whom the cat talks right now, until the talk has shown its words. */
export let speaking: Conversation | null = null

export function converse(p: Person, from: Name = ORDER[0], first = false): void {
  const talk: Conversation = { p, first }
  const ask = (i: number): void => {
    const before = speaking
    speaking = talk
    try {
      while (i < ORDER.length) {
        const next = i + 1
        if (turns[ORDER[i]!]?.(talk, () => ask(next))) return
        i = next
      }
    } finally {
      speaking = before
    }
  }
  ask(ORDER.indexOf(from))
}
