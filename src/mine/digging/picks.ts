import { join } from '../../core/join'
import { installer } from '../../core/units'
import type { Act } from '../../data/acts'
import { DATA } from '../../data'
import type { ItemId } from '../../data/tables'
import { G } from '../../game'
import type { Entity } from '../../world/world.types'
import { K } from '../floor/floor.types'

export type Pick = Extract<ItemId, 'copper_pick' | 'iron_pick' | 'steel_pick'>
/** Of `mine`: picks, and what they are for. */
export interface Picks {
  pickHeld: () => Pick | undefined
  bestPick: () => Pick | undefined
  canDig: (x: number, y: number) => boolean
  /** How many blows of a copper pick a tile takes. */
  hardOf: (x: number, y: number) => number
  /** The thing of that kind whose foot stands on the tile. */
  entAt: (tx: number, ty: number, act: Act) => Entity | undefined
}

const BEST_FIRST: readonly Pick[] = ['steel_pick', 'iron_pick', 'copper_pick']
const isPick = (id: string): id is Pick => BEST_FIRST.some((pick) => pick === id)
/** The tile on which a thing stands. */
export const footOf = ({ x, y }: { x: number; y: number }): [tx: number, ty: number] => [
  Math.floor(x / 32),
  Math.floor((y - 4) / 32),
]

export const installers = [
  installer(
    'v117_dig',
    () => {
      join('mine', {
        pickHeld: () => {
          const id = G.inv.sel()?.id ?? ''
          return isPick(id) ? id : undefined
        },
        bestPick: () => BEST_FIRST.find((id) => G.inv.has(id)),
        canDig: (x, y) => {
          const kind = G.mine.kindAt(x, y)
          return kind === K.DIRT || kind === K.ROCK || kind === K.HARD
        },
        hardOf: (x, y) => {
          const { hard } = DATA.v117
          const kind = G.mine.kindAt(x, y)
          if (kind === K.DIRT) return hard.dirt
          if (kind === K.HARD) return hard.hard
          return G.mine.V[G.mine.idx(x, y)]! >= 0 ? hard.vein : hard.rock
        },
        entAt: (tx, ty, act) =>
          G.world.ents.find((e) => {
            if (e.act !== act) return false
            const [x, y] = footOf(e)
            return x === tx && y === ty
          }),
      })
    },
    1,
  ),
]
