/*
 * Lists the wishes tied to the calendar: each opens inside a window of days and closes when the
 * window ends or the thing is done. The texts are functions, so season, day, fields and stock are
 * read afresh at each call. Most windows come from the data tables and go through within(); sowing
 * windows are asked of G.term instead. The order matters to the caller, which takes turns among
 * the first open wishes of a subject.
 */
import { hearth } from '../../../calendar/hearth.state'
import { DATA } from '../../../data'
import { FRUIT, type FruitKind } from '../../../data/farm/orchard'
import { AUTUMN, SPRING, SUMMER, WINTER } from '../../../data/seasons'
import { yardBears } from '../../../farm/yard-trees/saplings'
import { G } from '../../../game'
import { day, had, type Wish } from './wish'

/**
 * Both ends of the window count, so a wish still shows on the last day that its text names.
 */
const within = (season: number, [first, last]: readonly [number, number]): boolean =>
  G.S.season === season && G.S.day >= first && G.S.day <= last
/**
 * Counts plots, not harvests; a dead plant no longer counts, so its wish can come back.
 */
const sown = (crop: string): number =>
  Object.values(G.S.farm.soil).filter((soil) => soil.crop?.id === crop && !soil.crop.dead).length
/**
 * Adds what is carried to what lies in the granary, where a missing entry means zero.
 */
const stored = (id: string): number => G.inv.count(id) + (G.S.farm.granary[id] ?? 0)

/** Beans that one plant gives. */
const EACH = DATA.crops['soybean']!.yieldBase ?? 1
/** Beans are sown long before anybody comes for them. */
function beans(): string | false {
  // Compares the tax with the beans in stock, both kinds, plus those still growing. With a tax of
  // 6 and 2 beans per plant, one stored bean and one sown plot make 3, so the wish stays open. The
  // plots it names cover the whole tax, here 6 / 2 = 3, whatever is already there.
  const { season } = G.S
  const { amount } = DATA.v110.tax
  if (season > SUMMER || !G.term.inWindow('soybean', season, G.S.day)) return false
  const due = stored('soybean') + stored('soybean_q') + EACH * sown('soybean')
  return (
    due < amount && `这几天正好种黄豆。秋天要交 ${amount} 斛，种下 ${Math.ceil(amount / EACH)} 格就够了。`
  )
}
function fruit(): string | false {
  // Takes the first kind in table order that is in its window and was never had. Outside autumn
  // the yard must also have a tree that bears it; autumn fruit is looked for in the village, so no
  // tree is needed.
  const kind = (Object.keys(FRUIT) as FruitKind[]).find((one) => {
    const { season, days } = FRUIT[one]
    return within(season, days) && !had(one) && (season === AUTUMN || yardBears(one))
  })
  if (!kind) return false
  const { name, season, days } = FRUIT[kind]
  return `${season === AUTUMN ? '村里' : '院里'}的${name}挂果了，${day(days[1])}以前都能摘。`
}

const FIRST_CHILL = 15
/** What only these days have. */
export const season: readonly Wish[] = [
  {
    id: 'tea',
    text: () =>
      within(SPRING, DATA.v114.teaMing) &&
      !had('tea_leaf') &&
      `院东南的茶树冒芽了。明前的嫩芽，采到${day(DATA.v114.teaMing[1])}为止。`,
    from: ['liuqing', '你院里那片茶冒芽了。明前就这几天，采晚了，喝着是另一种茶。'],
  },
  { id: 'beans', text: beans, from: ['afu', '黄豆种子架上还有。秋粮六斛，种三格够交，第四格才是你的。'] },
  { id: 'fruit', text: fruit },
  {
    id: 'osmanthus',
    text: () => within(AUTUMN, DATA.v114.osm) && !had('osmanthus') && '院里的桂树开花了，对着树采一筐。',
    from: ['xusilang', '你院里那棵桂树，香到我坛子边上来了。趁花开着采一筐，阿福收。'],
  },
  {
    id: 'overwintering',
    // Either crop in the ground settles this wish. Once the last sowing day for rapeseed has
    // passed, the text names wheat alone, though the window for wheat is still open.
    text: () =>
      !!G.S.flags['winterSeeds'] &&
      G.S.season === AUTUMN &&
      G.term.inWindow('wheat', AUTUMN, G.S.day) &&
      !sown('wheat') &&
      !sown('rapeseed') &&
      `${G.term.lastSow('rapeseed') < G.S.day ? '冬麦' : '冬麦和油菜'}该下地了，阿福有种子。苗在雪底下睡一冬，开春自己醒。`,
  },
  {
    id: 'hearth',
    // Opens in the middle of autumn and stays through the whole winter until the hearth is built.
    text: () =>
      (within(AUTUMN, [FIRST_CHILL, 28]) || G.S.season === WINTER) &&
      !hearth().built &&
      '夜里一天比一天凉。翻开营造册，给小木屋装个柴火壁炉。',
    from: ['chenshen', '你那屋里怎么还没个炉子？等着雪来给你砌呀？'],
  },
  {
    id: 'winter shoot',
    text: () =>
      within(WINTER, DATA.v114.winterShoot) &&
      had('iron_spade') &&
      !had('winter_shoot') &&
      '竹丛底下有冬笋了，要用铁锹挖。',
  },
  {
    id: 'ice',
    text: () =>
      within(WINTER, [DATA.v114.freezeFrom, 28]) &&
      had('iron_spade') &&
      !had('fish_black') &&
      '溪面封冻了。拿铁锹凿个冰洞，青鱼就沉在底下。',
  },
]
