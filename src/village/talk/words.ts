import { DATA } from '../../data'
import type { Remark } from '../../data/village/people/remarks'
import type { VillagerDef } from '../../data/types'
import type { Line } from '../../interface/interface.types'
import type { Person } from '../people/people.types'

export const villager = (id: string): VillagerDef | undefined => DATA.village.npcs[id]
export const nameOf = ({ id, n }: Pick<Person, 'id' | 'n'>): string => n?.name ?? villager(id)?.name ?? ''

/** A shop is not what somebody is, but where they belong; what the name says already isn't said twice. */
function belongs(title: string, name: string): string {
  if (title.endsWith(name.slice(-2))) return `${title.slice(0, -2)}的`
  return /[摊铺行]$/.test(title) ? `${title}的` : title
}

/** "我是木匠林二木。" */
export function introduction(id: string): string {
  const { title, name } = villager(id)!
  return `我是${belongs(title, name)}${name}。`
}
/** A villager and the cat meet in the middle of something else. */
export const hello = (id: string): Line[] => [
  [nameOf({ id }), introduction(id)],
  ['cat', '喵。', '【请多关照。】'],
]
/** How a villager and the cat come to know each other. */
export function greeting(id: string): Line[] {
  const { name, home, merchant } = villager(id)!
  const found = merchant ? `每季来${home}收两趟粮。` : home ? `平常在${home}那边。` : ''
  return [
    [name, `${introduction(id)}${found}`],
    ['cat', '喵。', '【请多关照。】'],
  ]
}
export const said = (name: string, remark: Remark): readonly Line[] =>
  typeof remark === 'string' ? [[name, remark]] : remark

/** Plain text is the villager's; a pair is the cat's call and what it thinks. */
export type Words = readonly (string | readonly [call: string, thought: string])[]
/** At a first meeting the villager says who it is before anything else. */
export const spoken = (p: Pick<Person, 'id' | 'n'>, words: Words, first = false): Line[] => [
  ...(first ? [[nameOf(p), introduction(p.id)] as const] : []),
  ...words.map((one): Line => (typeof one === 'string' ? [nameOf(p), one] : ['cat', ...one])),
]
