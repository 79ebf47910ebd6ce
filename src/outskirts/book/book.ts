import { absDay } from '../../calendar/days'
import { guard } from '../../core/guard'
import { isMap } from '../../core/is-map'
import { join } from '../../core/join'
import type { State } from '../../core/saves/state'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { JW190 } from '../../data/outskirts/town/table'
import type { Volume } from '../../data/types'
import { G } from '../../game'
import { stamp } from './stamp'

/** What the cat has met in and around the market town. */
export interface BookRecord {
  /** By volume and page, the day on which it was written. */
  got: Record<Volume, Record<string, number>>
  /** The highest stamp of each volume, 0 to 4. */
  stamp: Record<Volume, number>
  /** The full volume's money was paid. */
  bonus: { [K in Volume]?: 1 }
}
/** The illustrated book of the outskirts. */
export interface IllustratedBook {
  /** Adds the page of what the cat has met; true the first time. */
  note: (volume: string, key: string) => boolean
  noted: (volume: string, key: string) => boolean
  tj: () => BookRecord
  tier: (volume: Volume) => number
  have: (volume: Volume) => number
  total: (volume: Volume) => number
  /** Shows its shelf, or a volume. */
  open: (volume?: Volume) => void
}

/** The share of a volume's pages that brings each stamp after the first. */
const SHARES = [0.4, 0.75, 1]
const BONUS = 200
/** The page turns first, then the seal comes down. */
const STAMP_AFTER = 900

/** Nobody is interrupted for it. */
function press(volume: string, tier: number): void {
  setTimeout(() => {
    if (G.ui.blocking()) press(volume, tier)
    else guard('the stamp of the book', () => stamp(volume, tier))
  }, STAMP_AFTER)
}

const entries = (volume: Volume) => DATA.v190.book.entries[volume]
const isVolume = (name: string): name is Volume => Object.hasOwn(DATA.v190.book.entries, name)

/** Replaces only what is missing or damaged. */
function repair(S: State): State {
  const { tj } = S.v190
  for (const key of ['got', 'stamp', 'bonus'] as const) if (!isMap(tj[key])) Object.assign(tj, { [key]: {} })
  for (const { id } of DATA.v190.book.vols) {
    if (!isMap(tj.got[id])) tj.got[id] = {}
    tj.stamp[id] = Number(tj.stamp[id]) || 0
  }
  return S
}
const tj = (): BookRecord => repair(G.S).v190.tj

const book: Omit<IllustratedBook, 'open'> = {
  tj,
  noted: (volume, key) => isVolume(volume) && Object.hasOwn(tj().got[volume], key),
  total: (volume) => entries(volume).length,
  have: (volume) => entries(volume).filter(([key]) => book.noted(volume, key)).length,
  tier: (volume) => {
    const [n, all] = [book.have(volume), book.total(volume)]
    return n && 1 + SHARES.filter((share) => n >= Math.ceil(share * all)).length
  },
  note: (volume, key) => {
    if (!isVolume(volume) || book.noted(volume, key)) return false
    const entry = entries(volume).find(([id]) => id === key)
    if (!entry) return false
    const record = tj()
    record.got[volume][key] = absDay()
    const { name } = DATA.v190.book.vols.find(({ id }) => id === volume)!
    G.ui.toast(`《图志·${name}》新添一页：${entry[1]}`, 2.4)
    const tier = book.tier(volume)
    if (tier > record.stamp[volume]) {
      record.stamp[volume] = tier
      press(name, tier)
    }
    if (tier === SHARES.length + 1 && !record.bonus[volume]) {
      record.bonus[volume] = 1
      G.inv.earn(BONUS)
    }
    return true
  },
}

const DEEP = 30
const BOATS = JW190.objs.filter(({ t }) => t.startsWith('P25'))
const NEAR = 90
/** Sights that have a page of their own. */
function lookAbout(): void {
  const { id } = G.world
  if (id === 'mine' && G.mine!.floor >= DEEP) book.note('mijing', 'mine_deep')
  if (id !== 'jiaowai') return
  if (G.outskirts.night()) book.note('yequ', 'lantern')
  const { x, y } = G.player
  if (BOATS.some((boat) => Math.hypot(x - boat.x, y - boat.y) < NEAR)) book.note('yequ', 'boat')
}

export const installers = [
  installer('v190_book', (u) => {
    join('outskirtsBook', book)
    u.extend('hooks', 'migrate', (prev) => (S) => repair(prev(S)))
    u.extend('inv', 'add', (prev) => (item, n = 1, silent) => {
      const left = prev(item, n, silent)
      // a choice crop is the same plant
      if (left < n) guard('a page of the book', () => book.note('wuchan', item.replace(/_q$/, '')))
      return left
    })
    let next = 0
    u.extend('world', 'update', (prev) => (dt) => {
      prev(dt)
      next -= dt
      if (next > 0 || !G.run.playing) return
      next = 1
      guard('sights of the book', lookAbout)
    })
  }),
]
