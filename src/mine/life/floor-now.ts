import type { Segment } from '../floor/floor.types'
import { type Floor, H, idx, isRest, K, passable, segOf, W } from '../floor/floor.types'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import type { FloorChanges, MineState } from '../../core/saves/state'
import { G } from '../../game'

/** Of `mine`: the floor built last, and what the cat did to it. It outlives the cat's leaving. */
export interface FloorNow {
  Q: () => MineState
  /** 0 before the first. */
  floor: number
  gen: Floor | null
  st: FloorChanges
  /** Kinds and vein codes of the tiles as they are now. */
  T: Uint8Array
  V: Int8Array
  /** Wounds of tiles by their number, and of heaps by "e" and their tile's. */
  dmg: Map<number | string, { hp: number; max: number; ent?: true }>
  props: { x: number; y: number; iron: boolean }[]
  stateFor: (floor: number) => FloorChanges
  idx: (x: number, y: number) => number
  inb: (x: number, y: number) => boolean
  kindAt: (x: number, y: number) => number
  passable: (x: number, y: number) => boolean
  segIdx: () => Segment
  /** A free tile near a tile; itself, when there is none. */
  freeNear: (tx: number, ty: number, free?: (tx: number, ty: number) => boolean) => [tx: number, ty: number]
}

export const inMine = (): boolean => G.world.id === 'mine'

const AROUND = [
  [0, 1],
  [1, 0],
  [-1, 0],
  [0, -1],
  [1, 1],
  [-1, 1],
  [1, -1],
  [-1, -1],
] as const

export const installers = [
  installer('v117_mine', () => {
    join('mine', {
      floor: 0,
      gen: null,
      st: {},
      T: new Uint8Array(W * H).fill(K.BEDROCK),
      V: new Int8Array(W * H).fill(-1),
      dmg: new Map(),
      props: [],
      // Rest floors keep their changes for good, the others for a day.
      stateFor: (floor) => {
        const Q = G.mine.Q()
        if (isRest(floor)) return (Q.rf[floor] ??= {})
        const today = G.hooks.dayKey()
        if (Q.dayKey !== today) Object.assign(Q, { fl: {}, dayKey: today })
        return (Q.fl[floor] ??= {})
      },
      idx,
      inb: (x, y) => x >= 0 && y >= 0 && x < W && y < H,
      kindAt: (x, y) => (G.mine.inb(x, y) ? G.mine.T[idx(x, y)]! : K.BEDROCK),
      passable: (x, y) => passable(G.mine.kindAt(x, y)),
      segIdx: () => segOf(G.mine.floor || 1),
      freeNear: (tx, ty, free = G.mine.passable) => {
        for (const far of [1, 2, 3])
          for (const [dx, dy] of AROUND) {
            const [x, y] = [tx + dx * far, ty + dy * far]
            if (free(x, y)) return [x, y]
          }
        return [tx, ty]
      },
    })
  }),
]
