/*
 * Tells which commissions can be handed in and which villagers have something new for the cat.
 * `hasNews` tries the reasons in `errands` first, then the villager's own commission, the tea and
 * the trail of the letter.
 */
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { G } from '../../game'
import { held } from '../quests/offers'

/** Who gives which commission, and whom the letter leads to at each step. */
const GIVES: Record<string, string> = {
  liuqing: 'tea',
  xusilang: 'label',
  linermu: 'bridge',
  popo: 'herbs',
  shen: 'letter',
  xiaoman: 'dragonfly',
  tianshu: 'mill',
  chenshen: 'cloth',
}
export const TRAIL: readonly string[] = ['chenshen', 'xusilang', 'linermu', 'shen']

/**
 * The bridge goes by goods alone, cloth by step and goods, the rest by step: 3 for the letter, 1
 * otherwise.
 */
function canTurnIn(quest: string): boolean {
  const state = G.village.q(quest)
  if (!state || state.done) return false
  const { inv } = G
  if (quest === 'bridge') return inv.count('wood') >= 3 && inv.count('stone') >= 2
  if (quest === 'cloth') return state.step === 1 && inv.count('fiber') >= 2
  return state.step >= (quest === 'letter' ? 3 : 1)
}

function hasNews(id: string): boolean {
  if (G.errands.hasNews(id)) return true
  const { q } = G.village
  const own = GIVES[id]
  // Not yet taken, a commission is news unless held back; once taken, only when it can be handed
  // in.
  if (own && (q(own) ? G.village.canTurnIn(own) : !held(own))) return true
  if (id === 'tianshu' && q('tea')?.step === 0) return true
  const letter = q('letter')
  // The step is the place in TRAIL: at step 1 it is xusilang.
  return !!letter && !letter.done && TRAIL[letter.step] === id
}

export const installers = [installer('village', () => void join('village', { canTurnIn, hasNews }), 4)]
