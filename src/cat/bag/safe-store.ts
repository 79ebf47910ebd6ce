import { guard } from '../../core/guard'
import { join } from '../../core/join'
import type { BagSlot } from '../../core/saves/state'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import type { Line } from '../../interface/interface.types'
import { html } from '../../interface/kernel/html'
import { mayOpen } from '../../interface/kernel/modals'
import { byId, fill } from '../../interface/kernel/page'
import { talkTurn } from '../../village/talk/turns'
import type { Person } from '../../village/people/people.types'
import type { Inv } from './bag'

type Goods = readonly (readonly [id: string, n?: number])[]

export interface SafeStore {
  /** Whether the bag could take `adds` after `takes` were removed. */
  fits: (adds: Goods, takes?: Goods) => boolean
  hold: Inv['hold182']
  /** Puts goods straight into the pending store, without a word. */
  keep: (id: string, n: number) => void
  claim: () => void
  /** Tools of the first day that the bag lacks. */
  missingTools: () => string[]
  pend: () => Record<string, number>
  pendN: () => number
  chip: () => void
  showList: () => void
  /** Lifts a cat that can't get out to open ground; true when it was moved. */
  rescue: (why: string, cap?: number) => boolean
}

export interface Rewards {
  /** Returns how many the bag had no room for: they wait in the pending store. */
  reward: (id: string, n: number) => number
  claim: () => void
  /** The smith's talk without the business of the mine. */
  smithLesson: (person: Person) => void
}

/** What the cat thinks of something that it was given, `aside` of which the bag had no room for. */
export const received = (what: string, aside: number): Line => [
  'cat',
  '喵！',
  aside ? '【行囊满了，放不下的先存着。腾出格子，点「暂存物品」领回来。】' : `【拿到了${what}。】`,
]

const nameOf = (id: string): string => DATA.items[id]?.name ?? id

/** Nothing earned is lost to a full bag: what doesn't fit waits here until the player claims it. */
const safeStore = (): Omit<SafeStore, 'rescue' | 'missingTools'> => {
  const S = (): SafeStore => G.safeStore
  let chip: HTMLButtonElement | null = null
  /** Shown once the current piece of work is over, so that it comes after any message of its own. */
  const note = (): void =>
    queueMicrotask(() => G.ui.toast('行囊满了，放不下的东西先替你收着，点左边的「暂存物品」领回。', 3))
  const listed = (between: string, sign: string): string =>
    Object.entries(S().pend())
      .map(([id, n]) => `${nameOf(id)}${sign}${n}`)
      .join(between)

  return {
    fits: (adds, takes = []) => {
      if (!G.S) return true
      const slots = G.S.inv.map((s): BagSlot | null => s && { id: s.id, n: s.n })
      for (const [id, n = 0] of takes) {
        let left = n
        slots.forEach((s, i) => {
          if (s?.id !== id || left <= 0) return
          const part = Math.min(left, s.n)
          left -= part
          s.n -= part
          if (!s.n) slots[i] = null
        })
      }
      const wearing = { ...G.equip.st() }
      return adds.every(([id, n = 0]) => {
        const item = DATA.items[id]
        // what the cat can't carry of wood is piled up, but only in its yard
        if (n <= 0 || !item || (DATA.v113.wood.includes(id) && G.world.id === 'farm')) return true
        const body = G.equip.slotOf(id)
        if (body && !wearing[body]) {
          wearing[body] = id
          if (n === 1) return true
        }
        if (item.type !== 'tool' && slots.some((s) => s?.id === id)) return true
        const empty = slots.indexOf(null)
        if (empty >= 0) slots[empty] = { id, n }
        return empty >= 0
      })
    },

    pend: () => (G.S ? (G.S.rewards0180 ??= {}) : {}),
    pendN: () => Object.values(S().pend()).reduce((sum, n) => sum + n, 0),

    keep: (id, n) => {
      if (n <= 0 || !DATA.items[id]) return
      const pend = S().pend()
      pend[id] = (pend[id] ?? 0) + n
    },
    hold: (id, n = 1, silent) => {
      const left = G.inv.add(id, n, true)
      if (left <= 0 || !DATA.items[id]) return left
      S().keep(id, left)
      if (silent) note()
      else
        G.ui.toast(
          `行囊满了，${nameOf(id)} ×${left} 先替你收着。腾出格子后，点左边的「暂存物品」领回来。`,
          3.4,
        )
      S().chip()
      return left
    },

    claim: () => {
      const pend = S().pend()
      let got = 0
      for (const [id, n] of Object.entries(pend)) {
        // goods of an older release that no longer exist would wait for ever
        const left = DATA.items[id] ? G.inv.add(id, n, true) : 0
        if (DATA.items[id]) got += n - left
        if (left > 0) pend[id] = left
        else delete pend[id]
      }
      G.ui.hotbar()
      G.save.write('claim')
      S().chip()
      const message = !S().pendN()
        ? '暂存的东西都领回来了。'
        : got
          ? '领回了一部分，行囊又满了，剩下的继续替你收着。'
          : '行囊还是满的，先腾出格子吧。'
      G.ui.toast(message, 2.6)
    },

    chip: () => {
      if (typeof document === 'undefined') return
      const show = S().pendN() > 0 && !G.deed.placing
      if (!show) {
        if (chip) chip.hidden = true
        return
      }
      if (!chip) {
        chip = document.createElement('button')
        chip.id = 'pend182'
        chip.onclick = () => {
          if (!mayOpen()) return
          G.audio.sfx('ui')
          S().showList()
        }
        byId('hud-side').append(chip)
      }
      chip.hidden = false
      fill(chip, html`<b>暂存物品</b><span>${listed('　', '×')}</span>`)
    },

    showList: () => {
      if (!S().pendN()) return S().chip()
      G.ui.choice(`暂存着：${listed('、', ' ×')}`, [
        ['领回行囊', () => S().claim()],
        ['先放着', null],
      ])
    },
  }
}

export const installers = [
  installer('release0180', () => {
    join('rewards', {
      reward: (id, n) => {
        const left = G.inv.add(id, n)
        if (left <= 0 || !DATA.items[id]) return 0
        G.safeStore.keep(id, left)
        G.ui.toast('行囊已满，奖励已保留。腾出位置后找村民补领。', 4)
        return left
      },
      claim: () => G.safeStore.claim(),
    })
    talkTurn('goods kept', (_, goOn) => {
      // a bag that is still full has room for none of it: the talk goes on
      if (!Object.keys(G.safeStore.pend()).some((id) => G.safeStore.fits([[id, 1]]))) return false
      G.ui.choice('有保留的委托或教学奖励', [
        ['补领奖励', () => G.safeStore.claim()],
        ['继续交谈', goOn],
      ])
      return true
    })
  }),
  installer(
    'v182_safe',
    (u) => {
      join('safeStore', safeStore())
      join('inv', { hold182: (id, n, silent) => G.safeStore.hold(id, n, silent) })
      const refresh = (): unknown => guard('pending goods', () => G.safeStore.chip())
      u.extend('ui', 'hotbar', (prev) => () => {
        prev()
        refresh()
      })
      if (typeof document !== 'undefined') document.addEventListener('visibilitychange', refresh)
    },
    1,
  ),
]
