import type { Layer } from '../../merge'
import type { Manifest } from '../../types'
import { type VillagerId, WALKERS } from './villagers'

declare module '../../types' {
  interface RiskPictures {
    /**
     * Cells of the sheets below, side by side; a row a direction or a kind of work. A villager walks in three rows
     * with a thing of his own and in three with a hand out for a load, and stands so in the last.
     */
    walk: PersonCell
    act: PersonCell
    npc: Record<string, WorkSheets>
    /** A row a thing in hand, from the front and from the side; cells of 24. */
    props: string
  }
  interface PersonCell {
    w: number
    h: number
    foot: Point
  }
  interface WorkSheets {
    walk: string
    /** Passers-by have none. */
    act?: string
    /** Frames of each kind of work. */
    rows: readonly [number, number, number]
    /** The kinds that face us and are never mirrored. */
    front: readonly number[]
  }
}

const ROWS: Record<VillagerId, [rows: readonly [number, number, number], front: readonly number[]]> = {
  tianshu: [[6, 4, 4], [2]],
  liuqing: [[6, 4, 4], [2]],
  qintiejiang: [[6, 6, 4], [2]],
  qinxiao: [[6, 4, 4], []],
  xusilang: [[6, 4, 4], [2]],
  linermu: [[6, 6, 4], []],
  popo: [[4, 6, 4], [2]],
  shen: [[4, 6, 4], [0]],
  xiaoman: [[6, 4, 4], [2]],
  chenshen: [[6, 6, 4], []],
  zhoushen: [[6, 6, 4], [2]],
  afu: [[6, 4, 4], [2]],
  qianzhanggui: [[6, 6, 4], [2]],
}
const PROPS = 'assets/v115/props.webp'
const sheet = (kind: string, id: string): string => `assets/v115/npc/${kind}_${id}.webp`
const npc: Manifest['v115']['npc'] = {}
for (const [id, [rows, front]] of Object.entries(ROWS))
  npc[id] = { walk: sheet('walk', id), act: sheet('act', id), rows, front }
for (const id of Object.keys(WALKERS)) npc[id] = { walk: sheet('walk', id), rows: [0, 0, 0], front: [] }
const pictures = Object.values(npc).flatMap(({ walk, act }) => (act ? [walk, act] : [walk]))

export const workSheets = {
  v115: {
    walk: { w: 40, h: 56, foot: [20, 54] },
    act: { w: 96, h: 72, foot: [48, 69] },
    npc,
    props: PROPS,
  },
  later: [{ loads: 'yunxi', pictures: [...pictures, PROPS] }],
} satisfies Layer<Omit<Manifest, 'v115'> & { v115: Partial<Manifest['v115']> }>
