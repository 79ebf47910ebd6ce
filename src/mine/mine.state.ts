import { isMap } from '../core/is-map'
import { join } from '../core/join'
import type { MineState, State } from '../core/saves/state'
import { installer } from '../core/units'
import { DATA } from '../data'
import type { YardUpgrade } from '../data/types'
import { G } from '../game'

declare module '../core/saves/state' {
  interface State {
    v117: MineState
  }
  interface MineState {
    /** The boards before the mouth are gone. */
    gateOpen: boolean
    /** The hoist at the camp is built; it runs on a chain. */
    hoist: boolean
    chain: boolean
    /** The deepest floor reached. */
    best: number
    /** The day to which `fl` belongs. */
    dayKey: number
    /** By floor: mended rest platforms. */
    rest: Record<number, { fixed?: true }> & { bench?: { day: number; n: number } }
    /** What the cat changed, by floor: floors of one day, and rest floors, which stay as they are. */
    fl: Record<number, FloorChanges>
    rf: Record<number, FloorChanges>
    /** The shared crate. */
    stash: Record<string, number>
    /** Relics, and how often each was found. */
    album: Record<string, number>
    /** What was shown or asked once. */
    first: Record<string, number>
    /** What the smith was asked to make, and when. */
    order: Record<string, { day: number; n: number } | 'done'>
    seen: Record<string, 1>
    /** Left of the tea and of the oil, and the time the torch in hand has burned, in seconds of running clock. */
    tea: number
    oil: number
    torchMin: number
    torchOut: boolean
    /** The smith's last iron. */
    ironLeft: number
    /** What he sold beyond it, for the first spade. */
    ironLent: number
    /** What he fitted in the yard. */
    up: Partial<Record<YardUpgrade, true>>
    /** Ore sold to him on that day. */
    smithSold: { day: number; n: number }
    /** Hits of all picks that landed. */
    wearN: number
    dripTip?: 1
    [tip: `tip_${string}`]: 1 | undefined
    [hurt: `hurt_${string}`]: 1 | undefined
  }
  /** Tiles are told by their index on the floor. */
  interface FloorChanges {
    dug?: number[]
    /** Dug tiles that the roof filled again. */
    fell?: number[]
    /** Props, the ones with iron hoops marked by a 1. */
    props?: (readonly [x: number, y: number, iron?: 1])[]
    piles?: number[]
    /** Ore that the cat had to leave, by tile, kind and grade. */
    left?: Record<string, number>
    rubbles?: number[]
    relics?: number[]
    chests?: number[]
    /** The ladder under a heap of rubble has come to light. */
    downOpen?: boolean
    /** Creatures that left for good. */
    gone?: number[]
  }
}

const FLAGS = ['gateOpen', 'hoist', 'torchOut', 'chain'] as const
const NUMBERS = ['best', 'tea', 'oil', 'torchMin', 'wearN', 'ironLent'] as const
const MAPS = ['rest', 'fl', 'rf', 'stash', 'album', 'first', 'order', 'seen', 'up'] as const

/** Replaces only what is missing or damaged. */
function repair(S: State): State {
  if (!isMap(S.v117)) S.v117 = {} as MineState
  const M = S.v117 as unknown as Record<string, unknown>
  for (const key of FLAGS) M[key] = !!M[key]
  for (const key of NUMBERS) M[key] = Number(M[key]) || 0
  for (const key of MAPS) if (!isMap(M[key])) M[key] = {}
  M['dayKey'] ??= -1
  if (!Number.isInteger(M['ironLeft'])) M['ironLeft'] = DATA.v117.ironStock
  if (!isMap(M['smithSold'])) M['smithSold'] = { day: -1, n: 0 }
  return S
}

export const installers = [
  installer('v117', (u) => {
    u.extend('hooks', 'migrate', (prev) => (S) => repair(prev(S)))
    join('mine', { Q: () => (isMap(G.S.v117) ? G.S : repair(G.S)).v117 })
  }),
]
