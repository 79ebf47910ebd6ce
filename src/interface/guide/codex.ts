/*
 * Keeps the record of what the cat has had and caught, and narrows fishing to the fish that bite
 * in the present part of the stream. The installer wraps the inventory's ways in, so that items
 * are noted as they arrive, and wraps the choice of fish, which falls back to the earlier rule
 * when nothing fits. The record lives in the saved state and is reached through one function that
 * mends it first. Notes are taken under a guard, so a failure there doesn't stop the inventory or
 * the fishing.
 */
import { guard } from '../../core/guard'
import { isMap } from '../../core/is-map'
import { join } from '../../core/join'
import type { State } from '../../core/saves/state'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import type { FishDef } from '../../data/types'
import { G } from '../../game'
import { mayOpen } from '../kernel/modals'
import { sound } from '../kernel/page'

declare module '../../core/saves/state' {
  interface FieldState {
    codex?: CodexRecord
  }
  interface CodexRecord {
    /** Items the cat ever had. */
    got: Record<string, 1>
    /** Catches by kind of fish. */
    fish: Record<string, number>
    /** What older records tell was taken over. */
    filled?: 1
  }
}
/**
 * Optional, because the data comes without it and the installer fills it in.
 */
declare module '../../data/types' {
  interface FishDef {
    /** The parts of the stream in which it bites. */
    reg?: readonly Region[]
  }
  type Region = 'up' | 'down'
}
/** Everything the cat ever had, and the two parts of the stream. */
export interface Codex {
  REG: Record<Region, string>
  regOf: () => Region
  mark: (item: string) => void
  open: () => void
}
type Region = 'up' | 'down'

/** Fish that bite past midnight have hours beyond 24. */
export const hour = (h: number): string => (h >= 24 ? `次日${h - 24}时` : `${h}时`)

const REG: Codex['REG'] = { up: '上游浅溪', down: '下游深潭' }
/** The tile row where the stream grows deep. */
const DEEP = 22
/**
 * Holds for each fish that WATERS doesn't name.
 */
const BOTH: readonly Region[] = ['up', 'down']
const WATERS: Record<string, readonly Region[]> = {
  fish_minnow: ['up'],
  fish_loach: ['up'],
  fish_carp: ['down'],
  fish_catfish: ['down'],
  fish_mandarin: ['down'],
  fish_black: ['down'],
}

/**
 * Returns the live record, not a copy, so writing to it changes the saved state. Each level is
 * checked by itself: a missing or malformed part is replaced by an empty one, and the sound parts
 * beside it stay.
 */
export function codexRecord(S: State): NonNullable<State['v191']['codex']> {
  if (!isMap(S.v191)) S.v191 = {} as State['v191']
  if (!isMap(S.v191.codex)) S.v191.codex = { got: {}, fish: {} }
  const codex = S.v191.codex!
  if (!isMap(codex.got)) codex.got = {}
  if (!isMap(codex.fish)) codex.fish = {}
  return codex
}

/**
 * The float counts before the cat, who may stand on the other side of the border. With 32 pixels a
 * tile, y 703 is still up and y 704, row 22 exactly, is down.
 */
export function regOf(): Region {
  const { y } = G.fishing.bob ?? G.player
  return y / 32 < DEEP ? 'up' : 'down'
}
function mark(item: string): void {
  const { got } = codexRecord(G.S)
  // Only the first time counts, so the toast can't repeat for the same item.
  if (got[item]) return
  got[item] = 1
  // An id without an item is still recorded, but brings no toast.
  const { type, name } = DATA.items[item] ?? {}
  if (type === 'fish') G.ui.toast(`图鉴新添：${name}`, 1.8)
}
/** Takes over, once a game, what it owned and sold before anybody kept a book. */
export function fillFromOlderRecords(): void {
  const { S } = G
  const codex = codexRecord(S)
  if (codex.filled) return
  // Set before the work, so it isn't tried again even if something below fails.
  codex.filled = 1
  const items = [...S.inv, ...S.shipped].flatMap((slot) => (slot ? [slot.id] : []))
  // Written straight into the record instead of through mark, which would raise a toast for each
  // old fish.
  for (const id of [...items, ...Object.keys(S.farm.granary)]) codex.got[id] = 1
}

/** The fish of this water, season, hour, weather and day. */
export function biting(region: Region): FishDef[] {
  const { season, day, minutes, weather } = G.S
  const hour = minutes / 60
  return DATA.fish.filter(
    (fish) =>
      fish.reg?.includes(region) &&
      fish.seasons.includes(season) &&
      hour >= fish.t[0] &&
      hour < fish.t[1] &&
      fish.weather.includes(weather) &&
      (!fish.days || (day >= fish.days[0] && day <= fish.days[1])),
  )
}

/** The book never stands in the way of what it records. */
const quietly = (note: () => void): unknown => guard('codex', note)

export const installers = [
  installer(
    'v191_codex',
    (u) => {
      // Needed before the first cast: a fish without regions is in no pool.
      for (const fish of DATA.fish) fish.reg = WATERS[fish.id] ?? BOTH
      join('codex', { REG, regOf, mark })
      u.extend('hooks', 'migrate', (prev) => (old) => {
        const S = prev(old)
        // Mends only a codex that is there; a save without one gets it at first use.
        if (S?.v191?.codex) codexRecord(S)
        return S
      })

      u.extend('inv', 'add', (prev) => (id, n = 1, silent) => {
        const left = prev(id, n, silent)
        // The inner call returns what found no room. Of 5 with 5 left nothing came in and nothing
        // is noted; with 3 left, 2 did.
        if (n > left) quietly(() => mark(id))
        return left
      })
      // Notes the item whatever the inner call returns. For a fish, one call counts as one catch,
      // however large n is.
      u.extend('inv', 'hold182', (prev) => (id, n, silent) => {
        const aside = prev(id, n, silent)
        quietly(() => {
          if (DATA.items[id]?.type === 'fish') {
            const { fish } = codexRecord(G.S)
            fish[id] = (fish[id] ?? 0) + 1
          }
          mark(id)
        })
        return aside
      })
      u.extend('fishing', 'pick', (prev) => () => {
        // Stays empty if no fish fits or the search fails, and either way the earlier choice
        // decides. Otherwise the draw is weighted by each fish's w.
        let pool: ReturnType<typeof biting> = []
        quietly(() => {
          pool = biting(regOf())
        })
        return pool.length ? G.util.weighted(pool.map((fish) => [fish, fish.w] as const)) : prev()
      })
      u.extend('fishing', 'begin', (prev) => () => {
        const before = G.fishing.st
        prev()
        // Only when the state goes from unset to set has a cast begun; calls during a running one
        // stay silent.
        if (!before && G.fishing.st) quietly(() => G.ui.toast(`这里是${REG[regOf()]}。`, 1.2))
      })

      const strip = typeof document !== 'undefined' && document.querySelector('#hud-tr .strip')
      if (!strip) return
      const button = document.createElement('button')
      Object.assign(button, {
        id: 'btn-codex191',
        className: 'tag',
        textContent: '图鉴',
        title: '物品图鉴与云溪图志',
      })
      button.onclick = (e) => {
        e.stopPropagation()
        const { ui } = G
        // The button works as a switch and closes either of the two linked books, before asking
        // whether a new panel may open.
        if (ui.panelName === 'codex191' || ui.panelName === 'tuzhi') return ui.closePanel()
        if (!mayOpen()) return
        sound('open')
        G.codex.open()
      }
      strip.append(button)
    },
    1,
  ),
]
