/*
 * Lets the miller teach the cat about winter sowing, once per game. `due` decides both whether he
 * shows news and whether talking to him opens the lesson. Closing the lesson runs `learn`, whose
 * flag ends both.
 */
import { SUMMER } from '../data/seasons'
import { join } from '../core/join'
import { installer } from '../core/units'
import { G } from '../game'
import type { Line } from '../interface/interface.types'
import { talkTurn } from '../village/talk/turns'

declare module '../calendar/calendar.types' {
  interface Calendar {
    /** The miller has something to tell about sowing for the next year. */
    winterSeedsDue: () => boolean
  }
}

const MILLER = 'tianshu'

const LESSON: readonly Line[] = [
  ['田叔', '来得正好。你可知道，有两样庄稼是秋天下种、第二年才收的？'],
  ['田叔', '一样冬麦，一样油菜。赶在寒露前后下地，趁天还暖让它出苗。'],
  ['田叔', '入了冬别管它，苗在雪底下睡一觉，开春自己就醒。油菜谷雨前后收，冬麦到小满就黄了。'],
  ['田叔', '种子找阿福要，我跟他说好了，到了下种的时候，两样他都卖。'],
  ['cat', '喵！', '【秋天种、第二年收，记住了。】'],
]

const due = (): boolean =>
  !G.S.flags.winterSeeds && G.calendar.winterSeedsDue() && !G.villageLife.life.festOn()

function learn(): void {
  G.S.flags.winterSeeds = true
  G.audio.sfx('success')
  // The message depends on whether the shop already stocks wheat seed; otherwise it speaks of
  // autumn.
  const there = G.seasonTrade.seedStock().includes('seed_wheat')
  G.ui.toast(
    there
      ? '阿福的杂货铺上了「麦种」「油菜种子」（秋季寒露前后播，越冬）。'
      : '入秋以后，阿福的杂货铺就卖「麦种」「油菜种子」（寒露前后播，越冬）。',
    3.2,
  )
  G.village.refresh()
}

export const installers = [
  installer(
    'v114',
    (u) => {
      join('calendar', {
        winterSeedsDue: () => {
          const { year, season, day } = G.S
          // In year 1 this turns true on day 15 of summer and stays so through later seasons and
          // years.
          return year > 1 || season > SUMMER || (season === SUMMER && day >= 15)
        },
      })
      talkTurn('winter seeds', ({ p }) => {
        // False leaves the talk to others, true claims it.
        if (p.id !== MILLER || !due()) return false
        G.ui.dialog(LESSON, learn)
        return true
      })
      u.extend('errands', 'hasNews', (prev) => (villager) => (villager === MILLER && due()) || prev(villager))
    },
    5,
  ),
]
