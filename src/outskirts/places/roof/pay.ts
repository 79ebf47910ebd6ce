import { G } from '../../../game'
import { spst } from '../records'
import type { Chase } from './chase'

const PER_POINT = 0.1
/** For the first win of a day, and the most that runs pay in one. */
const WIN_BONUS = 30
const DAY_CAP = 60

const paidToday = (): number => {
  const { payDay, payAmt = 0 } = spst().roof
  return payDay === G.outskirts.dayKey() ? payAmt : 0
}
export const allPaid = (): boolean => paidToday() >= DAY_CAP

/** Pays for a run and says so. */
export function payRun({ score, over }: Chase): string {
  const record = spst().roof
  const today = G.outskirts.dayKey()
  const bonus = over === 'win' && record.bonusDay !== today ? WIN_BONUS : 0
  const due = Math.floor(score * PER_POINT) + bonus
  const before = paidToday()
  const paid = Math.min(due, Math.max(0, DAY_CAP - before))
  if (bonus) record.bonusDay = today
  if (paid) {
    G.inv.earn(paid)
    record.payDay = today
    record.payAmt = before + paid
  }
  record.best = Math.max(record.best ?? 0, score)
  if (paid < due)
    return paid
      ? `得分 ${score}，换了 ${paid} 文（今天的风铃钱已经换满了）`
      : `得分 ${score}（今天的风铃钱已经换满了，明天再来换）`
  return `得分 ${score}，换了 ${paid} 文${bonus ? `（含首次跑赢 ${bonus} 文）` : ''}`
}
