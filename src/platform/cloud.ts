import { join } from '../core/join'
import { isMap } from '../core/is-map'
import { mend } from '../core/saves/mend'
import { canOpen } from '../core/saves/start-game'
import { storage } from '../core/saves/storage'
import { installer } from '../core/units'
import { DATA, MAPS } from '../data'
import { G } from '../game'
import type { Account, CloudArchive } from './shell'
import { type Envelope, REPLACED } from '../core/saves/saves'

/** Copies of a save slot in the player's own cloud archive, and back; never without a clear yes. */
export interface CloudSaves {
  open: () => void
  /** The save in a text from outside; fails with the player's own words for what is wrong. */
  valid: (text: unknown) => Envelope
  describe: (save: Envelope) => string
  /** Replaces the slot's stored save and keeps the old one; the page is then loaded anew. */
  restore: (text: unknown) => Envelope
  action: (key: string) => Promise<void>
  state: () => { account: Account; archives: readonly CloudArchive[]; busy: boolean; notice: string }
}

const LARGEST = 10 * 1024 * 1024
const REACHING = new Set(['__proto__', 'constructor', 'prototype'])
const BAD_SHAPE = '存档格式不兼容，本地进度未改变。'
const isRecord = isMap as (v: unknown) => v is Record<string, unknown>
const between = (n: unknown, low: number, high: number): boolean =>
  Number.isFinite(n) && (n as number) >= low && (n as number) <= high

/** Names by which a text could reach into the program are dropped. */
function parse(text: string): unknown {
  try {
    return JSON.parse(text, (key, value) => (REACHING.has(key) ? undefined : value))
  } catch {
    throw new Error('存档文件损坏，无法读取。')
  }
}

function wellFormed(save: unknown): save is Envelope {
  if (!isRecord(save) || !isRecord(save['S'])) return false
  const { S } = save
  const { inv, farm, flags, settings, map } = S
  return (
    S['v'] === 1 &&
    Array.isArray(inv) &&
    between(inv.length, 8, 200) &&
    isRecord(farm) &&
    isRecord(farm['soil']) &&
    Array.isArray(farm['placed']) &&
    isMap(flags) &&
    isMap(settings) &&
    [S['x'], S['y'], S['copper'], save['at']].every(Number.isFinite) &&
    typeof map === 'string' &&
    Object.hasOwn(MAPS, map) &&
    between(S['day'], 1, 28) &&
    between(S['season'], 0, 3)
  )
}
const goodSlot = (slot: unknown): boolean =>
  !slot ||
  (isRecord(slot) &&
    typeof slot['id'] === 'string' &&
    Object.hasOwn(DATA.items, slot['id']) &&
    between(slot['n'], 0, Number.MAX_VALUE))

export function valid(text: unknown): Envelope {
  if (typeof text !== 'string' || new TextEncoder().encode(text).length > LARGEST)
    throw new Error('存档大小异常。')
  const save = parse(text)
  if (!wellFormed(save)) throw new Error(BAD_SHAPE)
  if (!save.S.inv.every(goodSlot)) throw new Error('存档物品数据不兼容。')
  mend(save.S)
  return save
}

export function describe({ S }: Envelope): string {
  const season = DATA.seasons[S.season]
  return `${S.cat?.name || '小猫'} · 第${S.year}年 ${season}${S.day}日 · ${G.util.money(S.copper)}`
}

export const ownerKey = (): string => `${G.save.KEY}_cloud_owner`
export const replacedKey = (): string => G.save.KEY + REPLACED

/** A restored save waits for the page to load anew: nothing may be written over it. */
let restoring = false

function restore(text: unknown): Envelope {
  const save = valid(text)
  // what can't be opened would leave the player at the title, their own progress gone from its slot
  if (!canOpen(save)) throw new Error(BAD_SHAPE)
  const now = storage.get(G.save.KEY)
  const before = storage.get(replacedKey())
  if (now !== null && !storage.set(replacedKey(), now)) throw new Error('本地保存失败，未恢复。')
  if (!storage.set(G.save.KEY, JSON.stringify(save))) {
    // the copy that stood there may be the very one that was to come back
    if (before === null) storage.remove(replacedKey())
    else storage.set(replacedKey(), before)
    throw new Error('本地保存失败，未恢复。')
  }
  restoring = true
  G.ui.open('cloudrestore')
  return save
}

export const installers = [
  installer('v200_cloud', (u) => {
    join('cloudSaves', { valid, describe, restore })
    u.extend('save', 'write', (prev) => (reason) => !restoring && prev(reason))
  }),
]
