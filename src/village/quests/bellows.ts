import { join } from '../../core/join'
import { installer } from '../../core/units'
import { G } from '../../game'
import { feasting, isAt } from '../people/about'
import { nameOf } from '../talk/words'

/** Of `errands`: the smithy's bellows, for whoever learns there. */
export interface Bellows {
  /** Whoever would rather not goes on with `later`. */
  bellows: (later?: () => void) => void
  /** The smith waits for today's turn at them. */
  bellowsDue: () => boolean
}

const DAYS = 2
const ENERGY = 20
const OPEN = { from: 420, to: 1080 }
const SMITH = { id: 'qintiejiang' }
/** How near he must be to answer at the smithy, in pixels. */
export const AT_SMITHY = 220
export const SMITHY_COLD = '炉膛里的火封着，秦铁匠不在。'
export const NOT_TODAY = '今天不说了。想学，明天来。'

/** The smith teaches at his fire, and not while a feast is on. */
export const smithTeaches = (): boolean => !G.villageLife.life.festOn() && isAt(SMITH.id, 'smithy', AT_SMITHY)

function pull(): void {
  // a fade that can't run now would leave the bellows standing for ever
  if (G.transition.busy) return
  G.errands.bellowsBusy = true
  const work = (): void => {
    const bellows = G.village.q('bellows')
    if (!bellows || bellows.done || bellows.step > 0) return
    G.S.minutes += 60
    G.inv.spend(ENERGY)
    bellows.n = (bellows.n ?? 0) + 1
    bellows.last = G.hooks.dayKey()
    if (bellows.n >= DAYS) bellows.step = 1
    G.audio.sfx('forge')
  }
  const done = (): void => {
    G.errands.bellowsBusy = false
    G.ui.hud()
    const ready = G.village.q('bellows')?.step === 1
    G.ui.say(nameOf(SMITH), ready ? '两天了，手上有准头。过来，我教你打锹。' : '火候拉得不错！明天再来一趟。')
  }
  G.transition.run(work, { time: 0.6, hold: 500, done })
}

const lit = (): boolean => G.S.minutes >= OPEN.from && G.S.minutes < OPEN.to

function bellowsDue(): boolean {
  const work = G.village.q('bellows')
  return !!work && !work.done && work.step === 0 && work.last !== G.hooks.dayKey() && lit() && smithTeaches()
}

function bellows(later: (() => void) | null = null): void {
  const work = G.village.q('bellows')
  const think = (thought: string): void => G.ui.say('cat', '喵。', thought)
  if (!work || work.done || work.step > 0) return think('【呼——哧——风箱一推一拉，炉火就旺起来。】')
  if (!lit()) return think('【炉子封了。白天再来帮忙。】')
  if (!isAt(SMITH.id, 'smithy', AT_SMITHY)) return think(`【${feasting(SMITH.id) ?? SMITHY_COLD}】`)
  if (!smithTeaches()) return G.ui.say(nameOf(SMITH), NOT_TODAY)
  if (work.last === G.hooks.dayKey()) return G.ui.say(nameOf(SMITH), '今天够了，明天再来。')
  G.ui.choice(`帮秦铁匠拉风箱（1 小时 · 体力 ${ENERGY}）`, [
    ['拉！', pull],
    ['改天', later],
  ])
}

export const installers = [installer('v110', () => void join('errands', { bellows, bellowsDue }), 4)]
