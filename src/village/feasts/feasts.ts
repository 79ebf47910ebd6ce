/*
 * Runs what the villagers have for the cat at the four festivals, once a year each. A table ties
 * every activity to a festival, a host and a key; a talk with the host starts the first one still
 * open, and the same lookup decides on the news tag. An activity speaks through the function it is
 * handed, and marks its yearly key as done before it gives anything, so a second callback comes to
 * nothing.
 */
import { riskRecord } from '../../calendar/risks/risk.state'
import { restore } from '../../cat/strength'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import type { Option } from '../../interface/interface.types'
import type { Person } from '../people/people.types'
import { chatLeft } from '../talk/chat'
import { talkTurn } from '../talk/turns'
import { refresh } from '../trade/purse'
import { spoken, type Words } from '../talk/words'

/** What a villager has for the cat at a festival, once a year. */
interface Activity {
  festival: string
  host: string
  /** Under which name, with the year, it is remembered. */
  key: string
  /** No paper tag tells of it. */
  quiet?: true
  /**
   * The key already carries the year. It has to go through finish before any gift, or the activity
   * stays open and gives again.
   */
  run: (tell: (words: Words, then?: () => void) => void, key: string) => void
}

/** Remembers an activity; false when it was done already, so that nothing is given twice. */
function finish(key: string, what: unknown = 1): boolean {
  const { fest } = riskRecord()
  if (fest[key]) return false
  // What is stored must be truthy, since both this function and the lookup take a falsy value for
  // an open activity.
  fest[key] = what
  return true
}
/** The cat took part: the letter at the year's end counts it. */
function count(festival: string): void {
  // The mark is one for the whole festival, while the log grows with each activity: tea and kite
  // in one year make 2.
  riskRecord().fest[festival + G.S.year] = true
  G.risks.log('fest')
}
const LATER: Option = ['等会儿再来', null]

/** The scales of the harvest contest are put away, but until the feast ends the teacher still takes an entry. */
const CLOSES = 60 * DATA.v115.fest['qiufen']!.to
/**
 * Ordered from the highest limit down, because the contest takes the first that fits. The
 * -Infinity at the end catches every lower price, even 0, so a prize is found for any entry.
 */
const PRIZES = [
  { from: 150, copper: 300, fame: 3, liked: 20, said: '成色一流，头等！' },
  { from: 60, copper: 150, fame: 2, liked: 12, said: '不错，评个二等。' },
  { from: -Infinity, copper: 60, fame: 1, liked: 6, said: '心意到了，三等。' },
]
/** The bag's harvest, the dearest first. */
function entries(): string[] {
  // A set, so that a crop lying in two slots is offered once. Empty slots and damp crops drop out.
  const crops = new Set(
    G.S.inv.flatMap((slot) => {
      const item = slot && DATA.items[slot.id]
      return item?.type === 'crop' && !item.damp ? slot!.id : []
    }),
  )
  return [...crops].sort((a, b) => (DATA.items[b]!.sell ?? 0) - (DATA.items[a]!.sell ?? 0))
}

const ACTIVITIES: readonly Activity[] = [
  {
    festival: '清明',
    host: 'liuqing',
    key: '清明茶',
    run: (tell, key) => {
      // An empty-handed visit uses up the year's tea too: whoever comes back later with a jar
      // finds this activity closed.
      if (!G.inv.count('tea_ming'))
        return tell(['茶会正坐着，给你留了座。', '空着手也坐。明前头一泡，尝一口再说话。'], () => {
          if (!finish(key)) return
          count('清明')
          restore(20)
          G.ui.hud()
          tell([['喵……', '【一口清香，体力 +20。】']])
        })
      const give = (): void => {
        // The jar is counted again before the key is marked. In the other order, a jar gone in the
        // meantime would use up the year for nothing.
        if (!G.inv.count('tea_ming') || !finish(key)) return
        count('清明')
        G.inv.takeId('tea_ming', 1)
        G.errands.addRel('liuqing', 90)
        for (const id of ['popo', 'shen', 'chenshen']) G.errands.addRel(id, 15)
        G.inv.hold182('tea_yu', 2, true)
        G.audio.sfx('success')
        refresh()
        tell(['这罐收着，贵客来了才开。两包雨前茶你带走。', ['喵～', '【柳青的好感大涨。】']])
      }
      tell(['茶会正坐着，给你留了座。', '罐子还没开，香先到了。明前的，你自己炒的？'], () =>
        G.ui.choice('明前茶会', [
          ['送一罐明前茶给柳青', give],
          ['先不送了', null],
        ]),
      )
    },
  },
  {
    festival: '清明',
    host: 'xiaoman',
    key: '风筝',
    run: (tell, key) => {
      const flown = (): void => {
        if (!finish(key)) return
        count('清明')
        G.errands.addRel('xiaoman', 80)
        restore(10)
        G.ui.hud()
        G.audio.sfx('success')
        tell([
          '你看见没，比村口柳树还高，高一截，两截！明年还放，还是你拽线！',
          ['喵……', '【一身汗，心里倒轻飘飘的。】'],
        ])
      }
      const hour = (): void => {
        G.S.minutes += 60
      }
      tell(['燕子风筝！我跑，你拽线，线轴是二木哥车的，掉了不算我的！'], () =>
        G.ui.choice('清明放风筝（一小时）', [
          ['一起放！', () => G.transition.run(hour, { time: 0.6, hold: 500, done: flown })],
          ['下次吧', null],
        ]),
      )
    },
  },
  {
    festival: '夏至',
    host: 'tianshu',
    key: '夏至粉',
    run: (tell, key) => {
      const flour = G.inv.count('flour') > 0
      // Whether flour is given is settled when the option is built, but the flour is counted again
      // when it is picked. The plain bowl skips that check.
      const serve = (gift: boolean) => (): void => {
        if ((gift && !G.inv.count('flour')) || !finish(key)) return
        count('夏至')
        if (gift) {
          G.inv.takeId('flour', 1)
          G.errands.addRel('tianshu', 90)
        }
        const bowls = gift ? 2 : 1
        G.inv.hold182('solstice_noodle', bowls, true)
        refresh()
        G.audio.sfx('success')
        G.ui.toast(`领了 ${bowls} 碗夏至面${gift ? '，田叔很高兴' : ''}。`, 2.2)
      }
      const second = flour
        ? '还捎了面粉？开磨前撒一把在磨盘上，一夏天都转得顺。'
        : '今年的新麦面，下锅没什么声儿，嚼着才有。'
      tell(['吃碗夏至面，暑气不上身。你听，满场都在吸溜。', second], () => {
        // Without flour the single bowl is served as soon as the words are over.
        if (!flour) return serve(false)()
        G.ui.choice('夏至 · 水磨开磨', [
          ['送一袋面粉给田叔', serve(true)],
          ['只领一碗面', serve(false)],
          LATER,
        ])
      })
    },
  },
  {
    festival: '秋分',
    host: 'shen',
    key: '评比',
    run: (tell, key) => {
      // Coming without a crop marks nothing, so the cat can fetch one and return.
      if (!entries().length)
        return tell([
          '评比总要有件收成。你这行囊里，倒是一棵菜、一粒粮也没有。',
          G.S.minutes < CLOSES
            ? '回去挑件最好的来。下午四点以前，我都在这儿。'
            : '秤虽收了，却还没有写榜。你若赶得回来，我替你添上。',
        ])
      const enter = (id: string) => (): void => {
        const { name, sell = 0 } = DATA.items[id]!
        // Found before the key is marked, because the tier is remembered with the entry. A crop
        // worth 149 misses 150 but reaches 60, which gives tier 1, the second prize.
        const tier = PRIZES.findIndex(({ from }) => sell >= from)
        if (!G.inv.count(id) || !finish(key, { id, tier })) return
        const { copper, fame, liked, said } = PRIZES[tier]!
        count('秋分')
        G.inv.takeId(id, 1)
        G.inv.earn(copper)
        riskRecord().fame += fame
        // The whole village likes the cat better for it, not the teacher alone.
        for (const villager of Object.keys(DATA.village.npcs)) G.errands.addRel(villager, liked)
        G.audio.sfx('success')
        refresh()
        tell([`${name}……${said}`, `村里给的彩头：${G.util.money(copper)}。`, ['喵～', '【乡里声望涨了。】']])
      }
      tell(['秋分评收成，一家只出一件。你拿哪一件来？'], () =>
        G.ui.choice('晒谷场评比（交出一件）', [
          ...entries()
            .slice(0, 5)
            .map((id): Option => {
              const { name, sell = 0 } = DATA.items[id]!
              return [`${name}（值 ${sell} 文）`, enter(id)]
            }),
          ['再想想', null],
        ]),
      )
    },
  },
  {
    festival: '冬至',
    host: 'shen',
    key: '春联',
    run: (tell, key) =>
      tell(
        [
          '冬至大如年。这一副，是给你那小院写的。',
          '“春雨润开新亩绿，秋风送到稻花香。”',
          '拿回去贴在门上。贴歪了也不妨，我那副歪了三年。',
        ],
        () => {
          if (!finish(key)) return
          count('冬至')
          G.inv.hold182('couplet', 1, true)
          G.errands.addRel('shen', 40)
          refresh()
          G.audio.sfx('success')
          G.ui.toast('收到一副春联。回小院过一夜，它就贴上门了。', 2.6)
        },
      ),
  },
  {
    festival: '冬至',
    host: 'liuqing',
    key: '汤圆',
    run: (tell, key) =>
      tell(['汤圆两碗。一碗趁热，一碗带回去。', '先咬小口。田叔年年不听，年年烫着。'], () => {
        if (!finish(key)) return
        count('冬至')
        G.inv.hold182('tangyuan', 2, true)
        G.errands.addRel('liuqing', 30)
        refresh()
        G.audio.sfx('pickup')
      }),
  },
  {
    festival: '夏至',
    host: 'liuqing',
    key: '面',
    quiet: true,
    run: (tell, key) =>
      tell(['面汤熬了一上午。坐，这碗是你的，没放葱。'], () => {
        // This bowl is given without a call to count, so it adds nothing to the feasts told in the
        // letter.
        if (!finish(key)) return
        G.inv.hold182('solstice_noodle', 1, true)
        refresh()
        G.audio.sfx('pickup')
      }),
  },
]

/**
 * With the year in it, last year's mark doesn't close this year's activity: 评比 becomes 评比2 in year
 * 2.
 */
const yearly = ({ key }: Activity): string => key + G.S.year
function waiting(villager: string): Activity | undefined {
  const festival = G.villageLife.life.festOn()?.name
  return festival
    ? ACTIVITIES.find(
        (one) => one.festival === festival && one.host === villager && !riskRecord().fest[yearly(one)],
      )
    : undefined
}

/** The villager has something for the cat at today's festival, which it hasn't had yet. */
export const invites = (villager: string): boolean => !!waiting(villager)

function take(p: Person): boolean {
  // The result tells only that something was open and has begun. Whether it gets done depends on
  // the callbacks, so a declined choice leaves it open for the next talk.
  const activity = waiting(p.id)
  activity?.run((words, then) => G.ui.dialog(spoken(p, words), then), yearly(activity))
  return !!activity
}
/** Something of the day to tell, which the villager can still bring up today. */
const hasTale = (villager: string): boolean =>
  !!G.risks.news(villager) && !G.villageLife.life.festOn() && chatLeft(villager)

export const installers = [
  installer(
    'v115',
    (u) => {
      // On a first talk the feast steps aside, and its activity waits for the next word.
      talkTurn('feast', ({ p, first }) => !first && take(p))
      u.extend('errands', 'hasNews', (prev) => (villager) => {
        // A quiet activity hangs no tag of its own, though the earlier check may still ask for
        // one.
        const activity = waiting(villager)
        return (!!activity && !activity.quiet) || hasTale(villager) || prev(villager)
      })
    },
    5,
  ),
]
