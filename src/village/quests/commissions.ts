/*
 * Carries the village's commissions from step to step, settles them, and writes the rows of the
 * quest list. Progress lives in the state objects that `q` returns, which are changed in place; a
 * missing or finished one makes `step` and `finish` do nothing. Both refresh the village
 * afterwards, so that its scene follows the new state.
 */
import { join } from '../../core/join'
import { siteBuilt } from '../../build/sites'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import { shoots, SHOOTS_NEEDED } from './shoots'
import { pay } from './rewards'
import type { Commissions, CommissionState } from './quests.types'

const q = (id: string): CommissionState | null | undefined => G.village.q(id)

/** The bench that baskets are made at takes rope. */
const ropeShort = (): boolean =>
  !siteBuilt('bamboo') && G.materials.avail('fiber') < DATA.sites['bamboo']!.need!['fiber']!

/** What the next step alone doesn't tell. */
const MORE: Record<string, (step: number) => string> = {
  bellows: (step) => ` 找秦铁匠时选“学打铁／铁锹教学”${step ? '' : '；拉风箱两天后再来领取手艺'}。`,
  bridge: () => (G.village.canTurnIn('bridge') ? ' 料都齐了，可以交了。' : ''),
  basket: (step) =>
    step
      ? ropeShort()
        ? ' 缺草绳，阿福的杂货铺有卖。'
        : ''
      : ' 三根竹笋交周婶，学会后建篾匠凳，再编出背篓。',
}

const commissions: Pick<Commissions, 'step' | 'finish' | 'questRows'> = {
  step: (id, lines) => {
    const state = q(id)
    if (!state || state.done) return
    const { step } = state
    // Others advance before the dialog opens; the letter waits until it closes.
    if (id !== 'letter') state.step++
    G.ui.dialog([...lines], () => {
      // the letter goes on only once its news was read, and once however often it was told
      if (id === 'letter') {
        // Two dialogs opened at step 1 both remember 1: the first to close makes it 2, and the
        // second then finds no match and leaves it.
        if (q(id) === state && !state.done && state.step === step) state.step++
        G.save.write('letter-step')
      }
      G.village.refresh()
    })
  },

  finish: (id, lines) => {
    const state = q(id)
    if (!state || state.done) return
    // Set before the reward is paid, so a second call returns early and can't pay again.
    state.done = true
    if (id === 'letter') state.rewarded1179 = true
    const { name, reward } = DATA.village.quests[id]!
    if (reward.flag) G.S.vflags[reward.flag] = true
    pay(name, reward)
    G.village.refresh()
    G.save.write('quest-finish')
    G.ui.dialog([...lines])
  },

  questRows: () =>
    Object.keys(G.village.st().vq).flatMap((quest) => {
      const state = q(quest)
      const def = DATA.village.quests[quest]
      if (!state || !def) return []
      const { name, from, steps } = def
      // Capped, so that surplus shoots don't show as more than are needed.
      const n = quest === 'basket' ? Math.min(shoots(), SHOOTS_NEEDED) : (state.n ?? 0)
      // A step past the end of the list keeps the last text.
      const text = (steps[state.step] ?? steps.at(-1)!).replace('{n}', String(n))
      const desc = state.done ? '已完成' : text + (MORE[quest]?.(state.step) ?? '')
      // nobody teaches at a feast
      const feast = !!G.villageLife.life.festOn()
      // The bellows wait through a feast, and at step 0 also for the rest of a day on which they
      // were pulled.
      const waits = quest === 'bellows' && (feast || (state.step === 0 && state.last === G.hooks.dayKey()))
      // with the shoots handed over, the basket is made at home
      const ready =
        quest === 'basket' ? !state.step && n >= SHOOTS_NEEDED && !feast : G.village.canTurnIn(quest)
      return [{ quest, name, from, desc, done: !!state.done, waits, ready }]
    }),
}

export const installers = [installer('village', () => void join('village', commissions), 5)]
