import { G } from '../../game'
import { escape, Markup } from './html'
import type { Text } from '../interface.types'

const CALLED = '小咪'
const literal = (text: string): string => text.replace(/[\\^$.*+?()[\]{}|]/g, '\\$&')

/** The texts call the player's cat 小咪; players read the name they chose, which may hold those two letters itself. */
export function withCatName<T extends Text>(text: T): T {
  const chosen = G.S?.cat?.name
  if (typeof chosen !== 'string') return text
  const name = chosen.replace(/[<>&"]/g, '') || CALLED
  const there = [escape(chosen), chosen, name].filter((form) => form.includes(CALLED)).map(literal)
  const words = new RegExp([...there, CALLED].join('|'), 'g')
  const put = (s: string): string => s.replace(words, (word) => (word === CALLED ? name : word))
  return (text instanceof Markup ? new Markup(put(text.text)) : put(text as string)) as T
}
