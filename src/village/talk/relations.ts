/*
 * Keeps how close each villager is to the cat: points, the day of the last talk and whether they
 * have met. `relationOf` creates or mends a record for those who write to it, while `relRows` and
 * `hearts` read the state directly and make none.
 */
import { isMap } from '../../core/is-map'
import { join } from '../../core/join'
import type { Relation } from '../../core/saves/state'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import type { Relations } from '../people/people.types'
import type { Errands, VillageRecords } from './talk.types'

/**
 * Ten hearts of 100 points each.
 */
const MOST = 1000

/** How the cat stands with a villager; the record is made on first use. */
export function relationOf(villager: string): Required<Omit<Relation, 'lastLine'>> & Relation {
  const all = G.village.st().vrel
  const known = all[villager]
  const relation = isMap(known) ? known : (all[villager] = {})
  // This catches a missing value, null and NaN alike; `??` would let NaN through, and every later
  // sum would be NaN too.
  if (!Number.isFinite(relation.pts)) relation.pts = 0
  relation.talked ??= -1
  relation.met ??= false
  return relation as ReturnType<typeof relationOf>
}

const records: Omit<VillageRecords, 'canTurnIn'> = {
  // Hands out the live state, so what callers write into it stays.
  st: () => {
    const { S } = G
    for (const key of ['vq', 'vrel', 'vflags'] as const) if (!isMap(S[key])) S[key] = {}
    return S
  },
  flag: (key) => !!G.village.st().vflags[key],
}

/** Everyone of the village whom the cat has met. */
const relRows: Relations['relRows'] = () =>
  Object.entries(DATA.village.npcs)
    .filter(([id]) => G.S.vrel[id]?.met)
    .map(([id, { name, title }]) => ({ id, name, title, h: G.errands.hearts(id) }))

const closeness: Pick<Errands, 'hearts' | 'addRel'> = {
  // 199 points are still one heart; a villager without a record has none.
  hearts: (villager) => Math.floor((G.S.vrel[villager]?.pts ?? 0) / 100),
  addRel: (villager, points) => {
    const relation = relationOf(villager)
    // 990 points and 20 more end at 1000.
    relation.pts = G.util.clamp(relation.pts + points, 0, MOST)
  },
}

export const installers = [
  installer('village', () => void join('village', { ...records, relRows }), 1),
  installer('v110', () => void join('errands', closeness), 1),
]
