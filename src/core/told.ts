import { DATA } from '../data'
import type { Tables } from '../data/types'
import { type Modules, G } from '../game'

type Part<M extends keyof Modules> = `${M}.${keyof NonNullable<Modules[M]> & string}`
/** What shows that the game has a feature: a module ("fishing"), one of its operations, or a table ("DATA.v116"). */
export type Feature = { [M in keyof Modules]-?: M | Part<M> }[keyof Modules] | `DATA.${keyof Tables & string}`
/** A text, or its pieces: one that names a feature is told only where the game has it. */
export type Told = string | readonly (string | readonly [piece: string, of: Feature])[]

export function here(feature: Feature): boolean {
  const [first, second] = feature.split('.') as [keyof Modules | 'DATA', string?]
  const whole = first === 'DATA' ? DATA : G[first]
  return Boolean(second ? (whole as Record<string, unknown> | undefined)?.[second] : whole)
}
export function told(text: Told): string {
  if (typeof text === 'string') return text
  const pieces = text.map((piece) => (typeof piece === 'string' ? piece : here(piece[1]) ? piece[0] : ''))
  return pieces.join('').replace(/^、|、$/g, '') // an enumeration may have lost its end
}
