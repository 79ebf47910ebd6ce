import { G } from '../../game'
import { Markup } from './html'
import type { Text } from '../interface.types'

/** The texts call the player's cat 小咪; players read the name they chose. */
export function withCatName<T extends Text>(text: T): T {
  const name = G.S?.cat?.name
  if (typeof name !== 'string') return text
  const put = (s: string): string => s.replaceAll('小咪', () => name.replace(/[<>&"]/g, ''))
  return (text instanceof Markup ? new Markup(put(text.text)) : put(text as string)) as T
}
