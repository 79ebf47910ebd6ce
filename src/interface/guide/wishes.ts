/*
 * Picks up to three hints for the player out of the current game state. Each entry in the list is
 * a function that tests the live state and returns its sentence, or false while it does not apply.
 * wishes() runs the whole list on each call and keeps the first results, so the order of the
 * entries is their priority. No hint is stored as done: it drops out when its own condition turns
 * false, which makes room for the next one.
 */
import { DATA } from '../../data'
import { G } from '../../game'

/** Days on which the grain merchant arrives. */
export const arrivals = (): number[] => {
  // A run of consecutive days is one visit, so only its first day stays: days 5, 6 and 19 would
  // give 5 and 19.
  const { days } = DATA.v110.merchant
  return days.filter((day) => !days.includes(day - 1))
}
/**
 * Expects the days in ascending order, since it takes the first arrival later than today. With
 * arrivals on 5 and 19, day 8 names 19, while day 20 finds none and names day 5 of the next
 * season.
 */
function nextArrival(): string {
  if (G.market.merchantDay()) return '今天就在村口收粮'
  const day = arrivals().find((one) => one > G.S.day)
  return day ? `${G.util.dayName(day)}来村口收粮` : `下一季${G.util.dayName(arrivals()[0]!)}来村口收粮`
}
const beenToTown = (): boolean => !!G.S.v190.jw.seen['scroll']
const had = (id: string): boolean => !!G.S.v191.codex?.got[id]
const cooked = (): boolean => Object.keys(G.S.v191.codex?.got ?? {}).some((id) => id.startsWith('cm_'))

/** What nobody asks for and a cat may still want, each from its time until it is done; the nearest first. */
const WISHES: readonly (() => string | false)[] = [
  () => G.S.stats.fish < 1 && '溪里有鱼。拿着竹钓竿，面朝水按住「互动」，松开就抛竿。',
  () => G.S.stats.fish > 0 && !cooked() && '钓来的鱼能下锅：带上饭团和木柴，去院里的灶台做一份鱼饭。',
  () => {
    const { hint, shen } = G.teacher.state()
    return !!hint && !shen && `沈先生馋鱼汤，又不肯说。攒够 ${G.teacher.FISH_NEED} 条鱼给他送去。`
  },
  () =>
    G.skills.knows('spade') &&
    !had('iron_spade') &&
    (G.S.farm.forge ? '去院里的铁匠台，打一把铁锹。' : '在院里建一座铁匠台，就能打铁锹了。'),
  () =>
    G.skills.knows('canal') &&
    had('iron_spade') &&
    !Object.keys(G.S.farm.canal).length &&
    '拿铁锹从溪边一格一格挖到田头，水自己会来，不用天天提壶。',
  () =>
    G.S.v117.gateOpen &&
    !had('oil_lamp') &&
    '矿洞里的蝙蝠会扑灭火把。凑 2 块铜锭、1 块木料，请秦铁匠打一盏油灯。',
  () =>
    !!G.S.flags['storyMill'] &&
    !G.outskirts.opened() &&
    `村东路口横着钱掌柜的粮车。他${nextArrival()}，卖他一点面粉或黄豆，路就通了。`,
  () => G.outskirts.opened() && !beenToTown() && '村东的路通了。一直往东走，就是云溪郊外。',
  () => {
    // Before the first descent best may be 0; the text then still speaks of floor 1.
    const { best, gateOpen } = G.S.v117
    return gateOpen && best < 5 && `旧矿洞下到第 ${Math.max(1, best)} 层了。再往下走走，兴许有能歇脚的地方。`
  },
  () =>
    beenToTown() && !Object.keys(G.S.v190.veh.own).length && '找林二木造一辆手推车，就能接郊外委托板上的货。',
  () => {
    const { best, hoist } = G.S.v117
    return best >= 5 && !hoist && '在矿洞口装一架辘轳，坐吊篮就能直接下到歇脚台。'
  },
  () =>
    beenToTown() &&
    !G.S.v190.sp.granary.day &&
    '裕丰粮仓闹老鼠。白天从郊外粮仓的门进去，扑着一只是一只的赏钱。',
  () =>
    beenToTown() &&
    !G.outskirtsBook.have('maoyou') &&
    '郊外有几只野猫。带上小鱼干，慢慢走过去，兴许肯做朋友。',
  () => beenToTown() && !G.S.v190.sp.roof.best && '瓦檐巷有架竹梯，通到屋顶上。不知道上头跑不跑得开。',
  () => {
    const { best, hoist } = G.S.v117
    return hoist && best < 60 && `旧矿洞下到第 ${best} 层了。听说越往下，矿越好。`
  },
]
const MOST = 3

export const wishes = (): string[] =>
  WISHES.flatMap((wish) => {
    // False becomes an empty array, which flatMap drops, so only sentences count towards the
    // limit.
    const text = wish()
    return text ? [text] : []
  }).slice(0, MOST)
