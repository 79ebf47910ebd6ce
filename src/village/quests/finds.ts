/*
 * Keeps the objects to be found in the village in step with the saved state. Nothing about their
 * placing is stored: wanted works out from commission records and village flags which kinds lie
 * about and which places are done, and placeFinds turns that into world entities. The joined
 * refresh runs placeFinds and then rebuilds the world, so a change to a record or flag shows up on
 * the map after the next refresh.
 */
import { isMap } from '../../core/is-map'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import type { Box } from '../../data/types'
import { DATA } from '../../data'
import { G } from '../../game'
import type { CommissionState } from './quests.types'

const BOX: Box = [-11, -12, 11, 2]
/** Turns of the mill wheel's picture in a second. */
const WHEEL = 4

/**
 * A saved entry that is no map reads as a commission not yet begun.
 */
const commission = (id: string): CommissionState | undefined => {
  const record = G.S.vq?.[id]
  return isMap(record) ? (record as unknown as CommissionState) : undefined
}
/**
 * The stored list counts for the day it was written on. On another day it reads as empty, so the
 * places come back without a reset.
 */
const forageGot = (): readonly unknown[] => {
  const { forageDay, forageGot: got } = G.S.vflags
  return forageDay === G.hooks.dayKey() && Array.isArray(got) ? got : []
}

/** Which finds lie about now: their sprite and how many of their places are already done. */
function wanted(): [kind: string, sprite: (i: number) => string, done: readonly unknown[]][] {
  const first = (id: string): boolean => {
    const q = commission(id)
    return !!q && !q.done && q.step === 0
  }
  const got = (id: string): readonly number[] => commission(id)?.got ?? []
  const list: ReturnType<typeof wanted> = []
  for (const id of ['label', 'dragonfly', 'cloth'] as const)
    if (first(id)) list.push([id, () => `q_${id}`, got(id)])
  if (first('herbs')) list.push(['herbs', () => 'v_herbspot', got('herbs')])
  // The twigs don't wait for the commission: they lie there until the flag is set, so the cat can
  // meet them before the miller has asked.
  if (!G.S.vflags['millFixed']) list.push(['mill', () => 'q_block', got('mill')])
  if (G.S.vflags['bridgeFixed'])
    list.push(['forage', (i) => (i % 2 ? 'v_crop_bokchoy' : 'v_herbspot'), forageGot()])
  return list
}

/** Lays down what the commissions leave to find, anew; whoever calls it rebuilds the world afterwards. */
export function placeFinds(): void {
  const W = G.world
  // Old finds go first; otherwise a second call would lay the same ones twice.
  W.ents = W.ents.filter((e) => !e.vq)
  for (const [kind, sprite, done] of wanted())
    DATA.village.pickups[kind]!.forEach(([x, y], i) => {
      // Places are known by their index in the pickups table, so reordering that table changes
      // what a saved list means. With three places and a done list of 0 and 2, just index 1 is
      // laid.
      if (done.includes(i)) return
      const lies = kind === 'mill' ? {} : { box: BOX, nb: true }
      W.addObj(sprite(i), x * 32, y * 32, { act: 'vq', vq: kind, vi: i, ...lies })
    })
  for (const e of W.ents)
    if (e.t === 'v_wheel')
      Object.assign(e, { anim: Boolean(G.S.vflags['millFixed']) && !W.frozen, fps: WHEEL })
}

export const installers = [
  installer(
    'village',
    () => {
      join('village', {
        q: commission,
        refresh: () => {
          // In another world its entities must stay as they are; the village finds don't belong
          // there.
          if (G.world.id !== 'yunxi') return
          placeFinds()
          G.world.rebuild()
        },
      })
    },
    1,
  ),
]
