import type { Layer } from '../merge'
import type { ItemDef, Point, Tables } from '../types'
import { FRUIT, type FruitKind } from './orchard'

export type SaplingKind = FruitKind | 'big' | 'blossom' | 'osm'
interface Sapling {
  item: `sapling_${SaplingKind}`
  name: string
  /** The grown tree's name and, where it bears no fruit, its sprite. */
  tree: string
  sprite?: string
  /** Firewood from felling and from digging it up. */
  wood: Point
}

const row = (kind: SaplingKind, tree: string, wood: Point, sprite?: string): Sapling => ({
  item: `sapling_${kind}`,
  name: `${tree}苗`,
  tree,
  ...(sprite && { sprite }),
  wood,
})
/** Trees of the yard and what grows into them. */
export const SAPLINGS: Record<SaplingKind, Sapling> = {
  big: row('big', '大树', [8, 4], 'tree_big'),
  blossom: row('blossom', '桃花树', [5, 3], 'tree_peach'),
  osm: row('osm', '桂树', [5, 3], 'tree_osm'),
  peach: row('peach', FRUIT.peach.name, [5, 3]),
  apricot: row('apricot', FRUIT.apricot.name, [5, 3]),
  persimmon: row('persimmon', FRUIT.persimmon.name, [5, 3]),
  jujube: row('jujube', FRUIT.jujube.name, [5, 3]),
}

/** The grove east of the stream; its trees always grow back. */
export const GROVE = [
  { id: 'g0', t: 'tree_big', x: 1664, y: 188 },
  { id: 'g1', t: 'tree_osm', x: 1768, y: 152 },
  { id: 'g2', t: 'tree_peach', x: 1728, y: 262 },
  { id: 'g3', t: 'tree_osm', x: 1640, y: 318 },
  { id: 'g4', t: 'tree_big', x: 1800, y: 372 },
  { id: 'g5', t: 'tree_peach', x: 1700, y: 408 },
] as const

const item = ({ name, sprite }: Sapling): ItemDef => {
  const [what, becomes] = sprite ? ['树', '一棵树'] : ['果树', '一棵会结果的树']
  return {
    name,
    type: 'sapling',
    sell: 30,
    desc: `${what}的小苗。拿在手上对着院子里空着的草地按「互动」种下，6 天长成${becomes}。`,
  }
}
export const saplings = {
  items: Object.fromEntries(Object.values(SAPLINGS).map((row) => [row.item, item(row)])) as Record<
    Sapling['item'],
    ItemDef
  >,
} satisfies Layer<Tables>
