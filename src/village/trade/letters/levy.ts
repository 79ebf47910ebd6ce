/*
 * Runs the autumn levy, from the reminders through payment in beans or cash to forced collection
 * after the last day. `G.S.tax` holds the outcome for a year, and `levyDue` reads it to decide
 * whether anything is still owed. Consigning goods is wrapped as well, so that beans needed for
 * the levy leave the granary only after a question. Bag and granary are counted together
 * throughout, and damp beans are left out.
 */
import { tellLater } from '../../../calendar/later'
import { refuse } from '../../../core/declare'
import { join } from '../../../core/join'
import { installer } from '../../../core/units'
import { DATA } from '../../../data'
import type { ItemId } from '../../../data/tables'
import { G } from '../../../game'
import { consignable, takeStored } from '../market/consign'

/** Of `market`: the grain that every household owes in autumn. */
export interface Levy {
  taxCash: () => number
  taxMorning: () => void
  /** False when refused with a message. */
  payTax: (kind: 'grain' | 'cash') => boolean
}

/**
 * Regard that each villager gains when the levy is paid in time.
 */
const PAID = 10
/** What counts as grain for the levy, in the order in which it is taken; damp beans don't. */
const BEANS = ['soybean', 'soybean_q'] as const satisfies readonly ItemId[]
const beansAtHand = (): number =>
  BEANS.reduce((sum, id) => sum + G.inv.count(id) + (G.S.farm.granary[id] ?? 0), 0)

/**
 * `tax.y` is set to the current year by a payment and by a late collection alike, so either one
 * settles the levy until next autumn.
 */
export const levyDue = (): boolean => G.S.season === DATA.v110.tax.season && G.S.tax.y !== G.S.year
const everybody = (points: number): void => {
  for (const id of Object.keys(DATA.village.npcs)) G.errands.addRel(id, points)
}

/**
 * Empties the bag before the granary, plain beans before fine in each. `n` is shared by all four
 * calls and shrinks as they take, and a shortfall would go unnoticed, so the caller checks first.
 * With 6 owed, 4 plain in the bag, 3 plain and 1 fine in the granary, it takes 4, then 2, and
 * leaves one of each.
 */
function takeBeans(n: number): void {
  const take = (id: string, there: number, from: (id: string, n: number) => void): void => {
    const part = Math.min(n, there)
    if (part) from(id, part)
    n -= part
  }
  for (const id of BEANS) take(id, G.inv.count(id), G.inv.takeId)
  for (const id of BEANS) take(id, G.S.farm.granary[id] ?? 0, takeStored)
}

const levy: Levy = {
  taxCash: () => DATA.v110.tax.amount * DATA.v110.tax.cashPer,

  taxMorning: () => {
    if (!levyDue()) return
    const { S } = G
    const { due, lateRel } = DATA.v110.tax
    if (S.day === 1) tellLater('秋粮通知已送进小院信箱。')
    if (S.day === 20) tellLater('秋粮还没交，霜降前记得查看信箱。')
    if (S.day <= due) return
    const cash = G.market.taxCash()
    // Never takes more than the purse holds: of 156 due with 100 at hand, 100 is collected and 56
    // noted as `owed`.
    const collected = Math.min(S.copper, cash)
    S.copper -= collected
    // Writing the year here ends the levy; without it the next morning would collect again.
    S.tax = { y: S.year, paid: false, late: true, owed: cash - collected }
    everybody(-lateRel)
    tellLater(`秋粮误了期限：里正按折钱收走 ${G.util.money(collected)}，村里人也有些议论（好感略降）。`)
  },

  payTax: (kind) => {
    // Off season or already settled, it returns false without a message.
    if (!levyDue()) return false
    const { amount, rewardSeeds } = DATA.v110.tax
    if (kind === 'grain') {
      const beans = beansAtHand()
      if (beans < amount) return refuse(`黄豆不够 ${amount} 斛（身上加粮囤共 ${beans}）。`)
      takeBeans(amount)
    } else {
      if (G.S.copper < G.market.taxCash()) return refuse('钱不够。')
      G.S.copper -= G.market.taxCash()
    }
    G.S.tax = { y: G.S.year, paid: true }
    everybody(PAID)
    G.inv.hold182('seed_soybean', rewardSeeds)
    G.audio.sfx('success')
    G.ui.hud()
    G.ui.toast(`秋粮交上了。里正夸你是个本分人家，送来黄豆种子 ×${rewardSeeds}（村里好感 +）。`, 3.4)
    // Saved last, so that payment, regard and seeds go into the same save.
    G.save.write('tax')
    return true
  },
}

export const installers = [
  installer(
    'v110',
    (u) => {
      join('market', levy)

      u.extend('market', 'consign', (prev) => {
        const consign = (id: string, wanted: number, hint: string): number => {
          const n = prev(id, wanted)
          if (n) G.ui.toast(`托了 ${DATA.items[id]!.name} ×${n}，明早结算。${hint}`, 2.4)
          return n
        }
        return (id, wanted) => {
          const n = consignable(id, wanted)
          const { amount } = DATA.v110.tax
          // Counts what would really leave, not what was asked for: 6 beans in all, 99 wanted but
          // 3 in the granary, leaves 3 and brings up the question.
          const rest = beansAtHand() - n
          if (!n || rest >= amount || !levyDue() || !(BEANS as readonly string[]).includes(id))
            return consign(id, wanted, '托错了可在这页下面撤回。')
          const back = (): void => {
            if (G.ui.panelName === 'granary') G.scrolls.granary('consign')
          }
          G.ui.choice(
            `这批黄豆是交秋粮用的（要 ${amount} 斛）。托出去后身上加粮囤只剩 ${Math.max(0, rest)} 斛，秋粮就得折钱交了。`,
            [
              [
                '还是托出去',
                () => {
                  // The amount is worked out again at the time of the answer, by the wrapped
                  // `consign`.
                  consign(id, wanted, '可在这页下面撤回。')
                  back()
                },
              ],
              ['算了', back],
            ],
          )
          // Nothing has gone yet; the answer to the question consigns later, so the caller must
          // not take 0 for a final refusal.
          return 0
        }
      })
    },
    17,
  ),
]
