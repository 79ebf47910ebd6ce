import { absDay } from '../../../calendar/days'
import { mine } from './mine'
import { season } from './season'
import { town } from './town'
import type { Wish } from './wish'
import { arrival, craft, stream } from './yard'

const SUBJECTS: readonly (readonly Wish[])[] = [arrival, season, stream, craft, mine, town]
/** So many of a subject take turns, the nearest ones, each for some days. */
const TURNS = 3
const MOST = 4

const open = (subject: readonly Wish[]): Wish[] => subject.filter((wish) => wish.text())
/** All that the cat may want today. */
export const openWishes = (): Wish[] => SUBJECTS.flatMap(open)

/** What nobody asks for and the cat has in mind today: one thing of each subject, and never too many. */
export function wishes(): string[] {
  const today = absDay()
  const minds = SUBJECTS.flatMap((subject) => {
    const near = open(subject).slice(0, TURNS)
    return near.length ? [near[Math.floor(today / TURNS) % near.length]!.text() as string] : []
  })
  return minds.length > MOST ? minds.filter((_, i) => i !== today % minds.length) : minds
}
