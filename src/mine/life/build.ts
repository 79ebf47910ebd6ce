import { join } from '../../core/join'
import { installer } from '../../core/units'
import { MANIFEST, MAPS } from '../../data'
import type { MapDef } from '../../data/types'
import type { FloorChanges } from '../../core/saves/state'
import { G } from '../../game'
import type { Entity, Placement } from '../../world/world.types'
import { type Floor, H, idx, isRest, K, type Ore, passable, W } from '../floor/floor.types'
import { gen } from '../floor/generate'
import { propParts } from '../hazards/props'

declare module '../../world/world.types' {
  interface Entity {
    /** An ore pile: what it is made of, how rich it is, and how much of it the cat itself left there. */
    ore?: Ore
    grade?: number
    spill?: number
    /** A heap of stones: the ladder or the creature under it. */
    hides?: 'down'
    bug?: boolean
    relic?: string
    loot?: string
    open?: boolean
    sack?: boolean
    /** A crack that brings a stone down. */
    trap?: boolean
    den?: boolean
    /** A support that the cat placed. */
    supp?: boolean
    iron?: boolean
  }
}
/** Puts a thing on the floor by its picture's name and its foot in tiles. What has no picture stays away. */
export type Put = (name: string, x: number, y: number, more?: Placement) => void
/** Of `mine`. */
export interface FloorBuilding {
  /** Makes the map "mine" of a floor, without loading it. */
  buildMap: (floor: number) => MapDef
  /** What stands on a repaired or broken rest platform, and in the camp. */
  restObjects: (put: Put, level: Floor, st: FloorChanges) => void
  campObjects: (put: Put, level: Floor, st: FloorChanges) => void
}

/** Torches hang on the rock's front, this many tiles above the ground before it. */
const ON_WALL = 0.1
const ASIDE = [0, -1, 1, -2, 2, -3, 3]
function torchSpot(T: Uint8Array, [tx, ty]: readonly [number, number]): [number, number] | undefined {
  for (const dx of ASIDE)
    for (const dy of [0, 1, -1]) {
      const [x, y] = [tx + dx, ty + dy]
      if (y < 1 || !passable(T[idx(x, y)]!)) continue
      const above = T[idx(x, y - 1)]!
      if (above !== K.BEDROCK && !passable(above)) return [x, y]
    }
  return undefined
}

function objects(level: Floor, T: Uint8Array, st: FloorChanges): MapDef['objects'] {
  const list: (MapDef['objects'][number] & Partial<Entity>)[] = []
  const put: Put = (name, x, y, more = {}) => {
    const t = `m7_${name}`
    if (MANIFEST.objects[t]) list.push({ ...more, t, x: Math.round(x * 32), y: Math.round(y * 32) })
  }
  const has = (tiles: number[] | undefined, { x, y }: { x: number; y: number }): boolean =>
    !!tiles?.includes(idx(x, y))
  const { spawn, down } = level
  put('ladder_up', spawn.x + 0.5, spawn.y + 1, { act: 'm7_up', box: [-22, -30, 22, 8], nb: true })
  if (!down.hidden || st.downOpen) put('ladder_down', down.x + 0.5, down.y + 0.95, LADDER_DOWN)
  for (const o of level.piles)
    if (!has(st.piles, o))
      put(`ore_${o.ore}_${o.grade}`, o.x + 0.5, o.y + 0.92, { act: 'm7_ore', ore: o.ore, grade: o.grade })
  for (const [pile, spill] of Object.entries(st.left ?? {})) {
    const [i, ore, grade] = pile.split(' ') as [string, Ore, string]
    // what the fallen roof has buried shows when the tile is dug again
    if (!passable(T[Number(i)]!)) continue
    const [x, y] = [Number(i) % W, Math.floor(Number(i) / W)]
    const what = { act: 'm7_ore' as const, ore, grade: Number(grade), spill }
    put(`ore_${ore}_${grade}`, x + 0.5, y + 0.92, what)
  }
  for (const o of level.rubbles)
    if (!has(st.rubbles, o) && !(o.hides && st.downOpen))
      put(`rubble_${o.v}`, o.x + 0.5, o.y + 0.94, { act: 'm7_rubble', hides: o.hides, bug: o.bug })
  for (const o of level.relics)
    if (!has(st.relics, o))
      put(`chip_${idx(o.x, o.y) % 8}`, o.x + 0.5, o.y + 0.7, {
        ...{ act: 'm7_relic', box: [-14, -14, 14, 6], nb: true },
        relic: o.id,
      })
  for (const o of level.chests) {
    const open = has(st.chests, o)
    const { loot, sack } = o
    put(`chest_${open ? 1 : 0}`, o.x + 0.5, o.y + 0.95, { act: 'm7_chest', loot, open, sack })
  }
  for (const { t, x, y } of level.props) {
    const act = t === 'sign' ? 'm7_sign' : t === 'x_sack' ? 'm7_sack' : undefined
    put(t, x + 0.5, y + 0.95, act && { act })
  }
  for (const { t, x, y, trap, den } of level.decor) {
    // a web hangs in the corner that is there
    const corner = t === 'web_0' && passable(T[idx(x - 1, y)]!) ? 'web_1' : t
    put(corner, x + 0.5, y + 0.95, { deco: true, trap, den })
  }
  for (const torch of level.torches) {
    const spot = torchSpot(T, torch)
    if (spot) put('@torch', spot[0] + 0.5, spot[1] - ON_WALL, { deco: true })
  }
  for (const [x, y, iron] of st.props ?? []) list.push(...propParts(x, y, !!iron))
  if (isRest(level.floor)) G.mine.restObjects(put, level, st)
  else if (level.camp) G.mine.campObjects(put, level, st)
  return list
}
export const LADDER_DOWN: Placement = { act: 'm7_down', box: [-18, -26, 18, 6], nb: true }

const rows = (T: Uint8Array, letter: (kind: number) => string): string[] =>
  Array.from({ length: H }, (_, y) => Array.from(T.subarray(y * W, y * W + W), letter).join(''))

export const installers = [
  installer(
    'v117_mine',
    () => {
      join('mine', {
        buildMap: (floor) => {
          const { mine } = G
          const { year, season, day } = G.S
          const level = gen(floor, year, season, day)
          const st = mine.stateFor(floor)
          const [T, V] = [level.T.slice(), level.V.slice()]
          const turn = (tiles: readonly number[] = [], kind: number): void => {
            for (const i of tiles) {
              T[i] = kind
              V[i] = -1
            }
          }
          // A tile in both lists was dug again after it fell.
          turn(st.fell, K.DIRT)
          turn(st.dug, K.FLOOR)
          const props = (st.props ?? []).map(([x, y, iron]) => ({ x, y, iron: !!iron }))
          Object.assign(mine, { floor, gen: level, st, T, V, dmg: new Map(), props })
          const none = { diggable: [], debris: [], preTilled: [], triggers: [], npcs: [] }
          const { spawn } = level
          return (MAPS['mine'] = {
            ...none,
            ...{ name: `旧矿洞 · 第${floor}层`, w: W, h: H, ground: 'terrain:mine', outdoor: false },
            solid: rows(T, (kind) => (passable(kind) ? '0' : '1')),
            water: rows(T, (kind) => (kind === K.WATER || kind === K.SPRING ? '1' : '0')),
            types: rows(T, (kind) => (kind === K.PLANK ? 'B' : kind === K.DIRT ? 'D' : 'S')),
            objects: objects(level, T, st),
            spawn: { x: (spawn.x + 0.5) * 32, y: (spawn.y + 1.6) * 32, dir: 'down' },
            ambient: 'cave',
          })
        },
      })
    },
    1,
  ),
]
