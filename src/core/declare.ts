import type { Act } from '../data/acts'
import type { MapId } from '../data/maps'
import type { PreviewInfo, Tile } from '../cat/cat.types'
import { G } from '../game'
import type { Entity, Standing, World } from '../world/world.types'
import { guard } from './guard'
import type { Unit } from './units'

/** What features declare instead of wrapping operations: things, items in hand, steps of a map load and a night. */

/** What the things of one kind (`act`) offer: the word on the button, and what a press does. */
export interface Thing {
  /** Null leaves the word to an earlier unit. */
  label?: string | ((e: Entity) => string | null)
  /** Answers `false` to leave the press to an earlier unit. */
  use?: (e: Entity) => unknown
  /** It leads elsewhere, or stands in the dark, and a player must know what it is: said in place of the usual word; `true` says its label. */
  leads?: string | true
}

const ways = new Map<string, string | true>()
/** Kinds of things whose own word is always said in place of the usual one. */
export const sayName = (kind: string): void => void ways.set(kind, true)
/** What stands over a thing that leads elsewhere. */
export function wayOf(e: Entity, label: string): string | undefined {
  const word = ways.get(e.act ?? '')
  return word === true ? label : word
}

export type Things = { [K in Act]?: Thing }

/** Gives kinds of things their word and their deed; a later unit's kind hides an earlier one's. */
export function things(u: Unit, kinds: Things): void {
  for (const [kind, thing] of Object.entries(kinds)) if (thing?.leads) ways.set(kind, thing.leads)
  u.extend('hooks', 'label', (prev) => (e) => {
    const label = kinds[e.act!]?.label
    return (typeof label === 'function' ? label(e) : label) ?? prev(e)
  })
  u.extend('hooks', 'act', (prev) => (e) => {
    const use = kinds[e.act!]?.use
    if (!use) return prev(e)
    let mine = true
    guard(`use of ${e.act}`, () => {
      mine = use(e) !== false
    })
    return mine || prev(e)
  })
}

/** Says no: a word and the sound of a refusal. */
export function refuse(why: string, seconds = 2): false {
  G.ui.toast(why, seconds)
  G.audio.sfx('fail')
  return false
}

export interface Plan extends Pick<PreviewInfo, 'ok' | 'label'> {
  /** Tells the uses of one item apart; the item's id when absent. */
  kind?: string
  /** What a refused press says, where the label is too short for it. */
  why?: string
}
/** What an item in hand does on the tile ahead: says so, or why not, then does it. */
export interface Use {
  /** Null leaves the tile to earlier units. */
  plan: (...at: Tile) => Plan | null
  act: (tx: number, ty: number, plan: Plan) => void
}

/** Gives items their use on a tile, by item id. */
export function itemUses(u: Unit, uses: Record<string, Use>): void {
  u.extend('hooks', 'preview', (prev) => (item, tx, ty) => {
    const plan = uses[item]?.plan(tx, ty)
    return plan ? { tx, ty, item, kind: item, ...plan } : prev(item, tx, ty)
  })
  u.extend('hooks', 'useItem', (prev) => (slot, tx, ty) => {
    const use = uses[slot.id]
    const plan = use?.plan(tx, ty)
    if (!use || !plan) return prev(slot, tx, ty)
    if (plan.ok) guard(`use of ${slot.id}`, () => use.act(tx, ty, plan))
    else refuse(plan.why ?? plan.label)
    return true
  })
}

/**
 * What a feature draws among the things of a map that isn't an entity: creatures, vehicles, marks on beds. Asked on
 * every frame, so it answers with nothing where it has nothing to show.
 */
export function standing(u: Unit, name: string, list: () => readonly Standing[]): void {
  u.extend('world', 'standing', (prev) => (all) => {
    prev(all)
    guard(`standing: ${name}`, () => {
      for (const one of list()) all.push(one)
    })
  })
}

/** A map's id, several, or '*' for every map. */
type Maps = MapId | '*' | readonly MapId[]
const among = (maps: Maps, id: MapId): boolean =>
  maps === '*' || (typeof maps === 'string' ? maps === id : maps.includes(id))

/**
 * Something a feature puts into a map right after it has loaded. Whoever adds or removes things calls
 * `world.rebuild()` at the end.
 */
export function loadStep(u: Unit, maps: Maps, name: string, step: (world: World) => void): void {
  u.extend('world', 'load', (prev) => (id) => {
    prev(id)
    // a night out turns the way to the cabin into one to the mountain
    if (among(maps, G.world.id!)) guard(`map load: ${name}`, () => step(G.world))
  })
}

/** Something that must be ready before a map is built from its record and the state. */
export function beforeLoad(u: Unit, maps: Maps, name: string, step: (id: MapId) => void): void {
  u.extend('world', 'load', (prev) => (id) => {
    if (among(maps, id)) guard(`before the map: ${name}`, () => step(id))
    prev(id)
  })
}

/**
 * A feature's share of the night. `evening` looks at the day that ended and notes into a fresh `memo` what `morning`
 * needs; between them runs everything of earlier units, exactly once, whatever fails around it. `rain` is the new
 * day's.
 */
export interface NightShare<M> {
  memo?: () => M
  evening?: (memo: M, rain: boolean) => void
  morning?: (memo: M, rain: boolean) => void
}
export function nightLayer<M = undefined>(u: Unit, name: string, share: NightShare<M>): void {
  const { memo, evening, morning } = share
  u.extend('farm', 'nightly', (prev) => (rain) => {
    const kept = memo?.() as M
    if (evening) guard(`night: ${name}, evening`, () => evening(kept, rain))
    guard(`night before ${name}`, () => prev(rain))
    if (morning) guard(`night: ${name}, morning`, () => morning(kept, rain))
  })
}
