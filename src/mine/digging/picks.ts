import { FACING } from '../../cat/steps/walk'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import type { Act } from '../../data/acts'
import { DATA } from '../../data'
import type { ItemId } from '../../data/tables'
import { G } from '../../game'
import type { Entity } from '../../world/world.types'
import { K, passable } from '../floor/floor.types'

export type Pick = Extract<ItemId, 'copper_pick' | 'iron_pick' | 'steel_pick'>
/** Of `mine`: picks, and what they are for. */
export interface Picks {
  pickHeld: () => Pick | undefined
  bestPick: () => Pick | undefined
  canDig: (x: number, y: number) => boolean
  /** How many blows of a copper pick a tile takes. */
  hardOf: (x: number, y: number) => number
  /** No way to the ladder up is open, or leads through anything softer than this tile: now whatever the cat has must do. */
  onlyWay: (x: number, y: number) => boolean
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

/** Softest first. */
const GROUND: readonly number[] = [K.DIRT, K.ROCK, K.HARD]
function onlyWay(tx: number, ty: number): boolean {
  const { gen, idx, kindAt } = G.mine
  const softer = GROUND.slice(0, GROUND.indexOf(kindAt(tx, ty)))
  const leads = (kind: number): boolean => passable(kind) || softer.includes(kind)
  const out = idx(gen!.spawn.x, gen!.spawn.y)
  const seen = new Set<number>()
  const tiles = [footOf(G.player)]
  for (const [x, y] of tiles) {
    if (seen.has(idx(x, y))) continue
    seen.add(idx(x, y))
    for (const [dx, dy] of Object.values(FACING))
      if (leads(kindAt(x + dx, y + dy))) tiles.push([x + dx, y + dy])
  }
  return !seen.has(out)
}

export const installers = [
  installer(
    'v117_dig',
    () => {
      join('mine', {
        onlyWay,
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
