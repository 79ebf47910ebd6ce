/*
 * Holds three lists for life at home: the first morning, the stream with its kitchen, and the
 * building and tools of the yard. The caller treats each list as a subject of its own, so one wish
 * from each can show on the same day. Within a list the conditions often form a chain, where
 * finishing one step opens the next: letter, deed, sowing, or first fish, first meal, new kinds of
 * fish. The progress is read from flags, counters and the record of items had, so nothing needs to
 * be marked as done here.
 */
import { actWord } from '../../../core/input/button-words'
import { siteBuilt } from '../../../build/sites'
import { DATA } from '../../../data'
import { WINTER } from '../../../data/seasons'
import { G } from '../../../game'
import { had, type Wish } from './wish'

/**
 * Looks for any recorded item whose id starts with "cm_"; one is enough, whichever it is.
 */
const cooked = (): boolean => Object.keys(G.S.v191.codex?.got ?? {}).some((id) => id.startsWith('cm_'))
/**
 * An hour of 24 or more is told as the middle of the night: 23 gives " 23 点", 24 and 26 both give
 * "半夜".
 */
const clock = (hour: number): string => (hour < 24 ? ` ${hour} 点` : '半夜')

/** A fish of these days that was never caught. */
function newFish(): string | false {
  const { season, day, weather } = G.S
  // The stream is frozen from this day on, so ordinary fishing is not suggested.
  if (season === WINTER && day >= DATA.v114.freezeFrom) return false
  // Finds the first fish in table order that bites in this season, on this day and in this
  // weather, and was never had. A fish without days of its own bites from 1 to 28. The hour is not
  // tested; the text tells it instead.
  const fish = DATA.fish.find(
    ({ id, seasons, days = [1, 28], weather: skies }) =>
      seasons.includes(season) && day >= days[0] && day <= days[1] && skies.includes(weather) && !had(id),
  )
  if (!fish) return false
  const { id, reg = [], t } = fish
  // The place is named only when there is exactly one; with several, or none listed, the text
  // leaves it out.
  const where = reg.length === 1 ? `，在${G.codex.REG[reg[0]!]}` : ''
  return `还没钓到过${DATA.items[id]!.name}。这样的天，它 ${t[0]} 点到${clock(t[1])}咬钩${where}。`
}

/**
 * A past harvest counts as sown, otherwise the beginner's wish would return whenever the fields
 * are bare. harvested is declared further down, which works because this runs only after the
 * module has loaded.
 */
const sown = (): boolean => harvested() > 0 || Object.values(G.S.farm.soil).some(({ crop }) => crop)

/** The first morning. */
export const arrival: readonly Wish[] = [
  { id: 'letter', text: () => !G.S.flags['deedReceived'] && '屋门前的信箱里，好像有一封信。' },
  {
    id: 'deed',
    text: () =>
      !!G.S.flags['deedReceived'] &&
      !G.S.flags['deedSigned'] &&
      '地契在行囊里。点开它，按下爪印，小院就归你照料。',
  },
  {
    id: 'sow',
    text: () =>
      !!G.S.flags['deedSigned'] &&
      !sown() &&
      `屋南头有一块旧菜圃。把种子拿在手上，对着翻好的土按${actWord()}，再浇一壶水。`,
  },
]

/** The stream and the stove. */
export const stream: readonly Wish[] = [
  {
    id: 'fish',
    text: () => G.S.stats.fish < 1 && `溪里有鱼。拿着竹钓竿，面朝水按住${actWord()}，松开就抛竿。`,
    from: ['xiaoman', '溪里的鱼我数到二十，一眨眼又得重数！你有竹钓竿，钓一条上来，就少数一条！'],
  },
  {
    id: 'cook',
    text: () => G.S.stats.fish > 0 && !cooked() && '钓来的鱼能下锅：带上饭团和木柴，去院里的灶台做一份鱼饭。',
    from: ['afu', '鱼别全卖给我。一条鱼，一个饭团，一根柴，你院里那口灶就能出锅鱼饭。'],
  },
  {
    id: 'soup',
    // Needs the hint to have been given and the soup matter still open; the number of fish comes
    // from the teacher, so text and rule agree.
    text: () => {
      const { hint, shen } = G.teacher.state()
      return !!hint && !shen && `沈先生馋鱼汤，又不肯说。攒够 ${G.teacher.FISH_NEED} 条鱼给他送去。`
    },
  },
  { id: 'new fish', text: () => cooked() && newFish() },
]

const harvested = (): number => G.S.stats.harvest ?? 0
const wheels = (): boolean => !!Object.keys(G.S.v190.veh.own).length

/** What the cat was taught, and what the yard still lacks. */
export const craft: readonly Wish[] = [
  {
    id: 'spade',
    // The text depends on the forge: without one, building it comes first.
    text: () =>
      G.skills.knows('spade') &&
      !had('iron_spade') &&
      (G.S.farm.forge ? '去院里的铁匠台，打一把铁锹。' : '在院里建一座铁匠台，就能打铁锹了。'),
  },
  {
    id: 'canal',
    text: () =>
      G.skills.knows('canal') &&
      had('iron_spade') &&
      !Object.keys(G.S.farm.canal).length &&
      '拿铁锹从溪边一格一格挖到田头，水自己会来，不用天天提壶。',
  },
  {
    id: 'granary',
    // Waits for ten harvested crops, when storage begins to matter.
    text: () =>
      harvested() >= 10 && !siteBuilt('granary') && '收成越来越多，抱不下了。翻开营造册，在院里立一座粮囤。',
    from: ['zhoushen', '抱着菜来赶集，走一路掉一路。先在院里立座粮囤，再说多种。'],
  },
  {
    id: 'tea hut',
    text: () => harvested() > 0 && !siteBuilt('tea') && '营造册里有座茶歇小屋。盖好了，每天能喝一盏热茶。',
    from: ['liuqing', '你院里没个坐的地方。搭间茶歇小屋，壶自己烧，不用等我。'],
  },
  {
    id: 'compost',
    // Either of the two pits settles it.
    text: () =>
      G.skills.knows('compost') &&
      !siteBuilt('compost1') &&
      !siteBuilt('compost2') &&
      '柳婆婆教过沤肥。翻开营造册挖个沤肥坑，地就有力气了。',
  },
  {
    id: 'garage',
    text: () => wheels() && !siteBuilt('garage220') && '车停在外头淋雨。营造册里有车棚，给它留个屋檐。',
  },
]
