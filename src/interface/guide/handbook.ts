/*
 * Builds the handbook's entries from the game's tables and searches them. `build` starts from the
 * written topics, then adds festivals, commissions, villagers and items; for an item it asks
 * `source` for the ways to get it and `itemRows` for its facts. Nothing is kept between calls, so
 * a new `build` shows the tables and the save as they are at that moment. `search` works on the
 * entries handed to it and doesn't build any.
 */
import type { BenchCraft } from '../../data/build/build.types'
import { DATA } from '../../data'
import { itemNotes } from '../../data/interface/item-notes'
import type { CropDef, Merchant, Ore } from '../../data/types'
import { G } from '../../game'
import { hour } from './codex'
import type { Row, RowValue } from './handbook-topics'
import { topics } from './handbook-topics'

export type Category = 'home' | 'start' | 'items' | 'farm' | 'people' | 'event'
export interface Entry {
  id: string
  title: string
  cat: Category
  icon: string
  rows: readonly Row[]
  art?: true
  sources?: readonly string[]
  type?: string
}
type Goods = Readonly<Record<string, number>>

/**
 * `fish` in a list of needs means any fish, not one item. An id without an item is shown as it is,
 * so a gap in the tables never prints as undefined.
 */
const nameOf = (id: string): string => (id === 'fish' ? '任意鱼' : (DATA.items[id]?.name ?? id))
/**
 * Needs of zero or less are left out: `{ green_bamboo: 1, coal: 0 }` gives just 「青竹 ×1」.
 */
const goods = (need: Goods): string =>
  Object.entries(need)
    .filter(([, n]) => n > 0)
    .map(([id, n]) => `${nameOf(id)} ×${n}`)
    .join('、')
const season = (i: number): string => DATA.seasons[i]!
const BENCHES: Record<string, string> = { wood: '木工台', forge: '铁匠台', bamboo: '篾匠凳' }
const FRUIT: Record<string, string> = {
  peach: '夏天初一到十四，对着挂果的桃树摘。',
  apricot: '春天十七到廿八，对着挂果的杏树摘。',
  persimmon: '秋天初八到廿四，对着挂果的柿树摘。',
  jujube: '秋天初一到二十，对着挂果的枣树摘。',
}

/**
 * A crop that names no `item` yields one with the crop's own key, so the key stands in for it
 * here.
 */
const cropOf = (item: string): CropDef | undefined =>
  Object.entries(DATA.crops).find(([key, crop]) => (crop.item ?? key) === item)?.[1]
/**
 * Finds the key by object identity, so `crop` must be the very object held in `DATA.crops`; a copy
 * would find no key. If no item has that crop as its seed, the name is made from the crop's.
 */
const seedOf = (crop: CropDef): string => {
  const key = Object.keys(DATA.crops).find((id) => DATA.crops[id] === crop)
  return Object.values(DATA.items).find((item) => item.crop === key)?.name ?? `${crop.name}种子`
}
/**
 * The lesson sentence appears only if `rec` is set and has a recipe in the tables. With `n` 3 the
 * text says that one go makes 3; with 1, the default, it says nothing about it.
 */
function benchCraft({ n = 1, need, bench, rec }: BenchCraft): string {
  const lesson = rec && DATA.recipes?.[rec]
  const learn = lesson ? `先向${lesson.teacher ?? '村里人'}学会「${lesson.name}」。` : ''
  const several = n > 1 ? `，一次出 ${n} 件` : ''
  return `在${BENCHES[bench] ?? bench}做：${goods(need)}${several}。${learn}`
}

/** Every way to come by an item, from the tables of the game as it is. */
export function source(id: string): string[] {
  const item = DATA.items[id]
  if (!item) return []
  const { shop } = DATA
  const { v116, v117, v119, v190, village } = DATA
  const crop = cropOf(id)
  // These hours are decimal and the formatter takes minutes: 18.5 becomes 1110, shown as 18:30.
  // The village shop's `open` and `close` below go to it unmultiplied.
  const time = (h: number): string => G.util.fmtTime(h * 60)
  // The branches may push false or undefined, which saves a check at each; the return line drops
  // them. The order of pushes is the order the reader sees.
  const found: (string | false | undefined)[] = []

  found.push(itemNotes[id])
  if (item.type === 'seed' && item.crop && item.price && !item.far)
    found.push(
      `在杂货铺买，${item.price} 文。当季有货，每季最后一个节气提前卖下一季的${DATA.crops[item.crop]?.dormant ? '；要先跟田叔学过，阿福才卖' : ''}。`,
    )
  // The plain item's name comes from cutting `_damp` out of the id. Being damp is tested before
  // quality, so a damp item never gets the line about a good harvest.
  if (item.damp || id.endsWith('_damp'))
    found.push(
      `${nameOf(id.replace('_damp', ''))}背在身上过白露、秋分的雨夜，会受潮变成它。${id.startsWith('soybean') ? '受潮的黄豆不能交秋粮。' : ''}`,
    )
  else if (item.quality && item.base) {
    const base = cropOf(item.base)
    if (base) found.push(`播下${seedOf(base)}。地力足、照料得好，收的时候就可能是上品。`)
  }
  if (crop) found.push(`在合适的季节和节气播下${seedOf(crop)}，每天浇水，熟了就收。`)
  // Stays undefined if the item is no fish or its fish has no regions, and then no waters are
  // told.
  const waters = DATA.fish.find((fish) => fish.id === id)?.reg?.map((region) => G.codex.REG[region])
  if (waters) found.push(`在${waters.join('、')}钓。`)
  if (item.type === 'fish') found.push('拿着竹钓竿面朝水，按住「互动」抛竿，咬钩时再按。')
  if (shop.stock.includes(id))
    found.push(`在杂货铺买，${G.util.fmtTime(shop.open)} 到 ${G.util.fmtTime(shop.close)} 开门。`)
  const { shops, fair } = v190
  for (const { name, sells, hours } of Object.values(shops))
    if (sells?.[id])
      found.push(`在郊外的${name}买，${sells[id]} 文，${time(hours[0])} 到 ${time(hours[1])}。`)
  for (const [seller, items] of Object.entries(fair.sells))
    if (items.includes(id))
      found.push(
        `郊外集市（每季 ${fair.days.join('、')} 日，${time(fair.from)} 到 ${time(fair.to)}），找${fair.names[seller as Merchant]}买。`,
      )
  for (const craft of [...Object.values(DATA.crafts ?? {}), ...Object.values(DATA.pcCrafts ?? {})])
    if (craft.out === id) found.push(benchCraft(craft))
  // A furniture recipe is a pair: the bench, then the needs. Its windows are kept apart, by
  // furniture id, as season, first day and last day; with no window `when` is empty and the
  // sentence about dates falls away.
  const furniture = DATA.furnRecipes193[id]
  if (furniture) {
    const windows = v119.furnById[id]?.win ?? []
    const when = windows.map(([s, from, to]) => `${season(s)}季 ${from}—${to} 日`).join(' / ')
    found.push(
      `在${BENCHES[furniture[0]] ?? furniture[0]}做：${goods(furniture[1])}。${when && `只在${when}能做。`}`,
    )
  }
  // Each value of `R` is a list of dish and needs pairs. One level of `flat` joins the lists but
  // leaves the pairs whole.
  for (const [dish, need] of Object.values(G.creation.cook.R).flat())
    if (dish === id)
      found.push(`在院里的灶台煮：下料、看火、盛起。要${goods(need)}，再加一根木柴。每天最多生五次火。`)
  const order = v117.orders[id]
  if (order)
    found.push(
      `找秦铁匠订：${goods(order.need)}${order.from ? `，带上${nameOf(order.from)}` : ''}，工钱 ${order.copper} 文，隔天来取。`,
    )
  // The table is keyed by ore, while the question here is about the ingot, so all ores are looked
  // through and several may lead to the same one.
  for (const [ore, [ingot, n, coal]] of Object.entries(v117.smelt))
    if (ingot === id)
      found.push(`找秦铁匠炼：${nameOf(ore)} ×${n}、${nameOf('coal')}或${nameOf('charcoal')} ×${coal}。`)
  if (id === 'steel_ingot') found.push('找秦铁匠用铁锭锻成，用料写在他铺子的「熔炼」一页。')
  if (item.type === 'ore') {
    // Goes back from the item to its vein. If no vein yields it, the line is still told, without a
    // name.
    const vein = (Object.keys(v117.oreItem) as Ore[]).find((ore) => v117.oreItem[ore] === id)
    const name = vein && v117.oreName[vein]
    found.push(`在旧矿洞里挖${name ? `${name}矿脉` : ''}，越往下种类越多。要带镐和灯。`)
  }
  if (item.type === 'relic') found.push('在旧矿洞里捡，土里露着半截的就是。')
  if (v116.goods.includes(id)) found.push(`在后山采。${id === 'honey' ? '先用火把熏走马蜂。' : ''}`)
  if (item.type === 'sapling')
    found.push('用锄头挖起院里的树得到；砍倒树，有时也会落下果树苗。种在空草地上，六天长成。')
  found.push(FRUIT[id])
  if (id === 'cooltea') found.push('夏天到村里的茶棚买。')
  // Furniture that can be made at a bench has its line above; the rest is told as a find, with its
  // description.
  if (id.startsWith('furn_') && !furniture && item.desc) found.push(`探索奖励：${item.desc}`)
  for (const { name, from, reward } of Object.values(village.quests))
    if (reward.item === id || reward.items?.some(([gift]) => gift === id))
      found.push(`完成${from}的委托「${name}」。`)
  // The set removes a line that two tables both gave and keeps the first one's place.
  return [...new Set(found)].filter((line) => typeof line === 'string')
}

function itemRows(id: string, sources: readonly string[]): Row[] {
  const item = DATA.items[id]!
  // `cropOf` knows what is harvested. A seed isn't that, so it reaches the same crop through its
  // own `crop` key, and both show the growing facts.
  const crop = cropOf(id) ?? (item.crop ? DATA.crops[item.crop] : undefined)
  const fish = DATA.fish.find((f) => f.id === id)
  const term = (i: number): string => DATA.solarTerms[i]!.name
  const rows: (readonly [string, RowValue | false | undefined])[] = [
    ['如何获得', sources.join('\n') || '此条目用于特殊剧情或系统奖励；当前无普通购买/制作入口。'],
  ]
  if (crop)
    rows.push(
      ['季节', crop.seasons.map(season).join('、')],
      ['成长', `${crop.days} 天；每天需要水，节气和寒冷可影响生长`],
      ['宜播节气', crop.win?.map(([first, last]) => `${term(first)}—${term(last)}`).join(' / ')],
    )
  if (fish)
    rows.push(
      ['地区', fish.reg?.map((region) => G.codex.REG[region] ?? region).join('、')],
      ['季节', fish.seasons.map(season).join('、')],
      ['时辰', fish.t.map(hour).join('—')],
      ['天气', fish.weather.map((wx) => DATA.weather.names[wx]).join('、')],
      ['日期', fish.days && `${fish.days.join('—')} 日`],
    )
  rows.push(
    ['用途', item.desc || '查看相关配方或委托说明。'],
    ['回复体力', !!item.energy && String(item.energy)],
    ['参考卖价', !!item.sell && `${item.sell} 文，收购对象与行情会影响成交价`],
    ['耐久上限', !!item.maxDur && String(item.maxDur)],
  )
  // Rows without a value go here. An item with `energy` 0, a crop without `win` or a fish without
  // `days` just has no such row.
  return rows.filter((row): row is Row => !!row[1])
}

/**
 * Keyed like `DATA.v115.fest`. A festival that has no entry here gets the `tea_ming` icon and no
 * text on how to join, and the test for blank rows would report it.
 */
const FESTIVAL: Record<string, readonly [icon: string, how: string]> = {
  qingming: ['tea_ming', '带一罐明前茶去茶棚找柳青，空手去也有一口茶喝；再到晒谷场陪小满放风筝。'],
  xiazhi: ['solstice_noodle', '去晒谷场找田叔吃夏至面，带一袋面粉他更高兴；柳青也会盛一碗。'],
  qiufen: ['tea_ming', '带上最好的一件收成，到晒谷场找沈先生评等，有赏钱。'],
  dongzhi: ['tangyuan', '去找沈先生领一副春联，再找柳青吃汤圆。'],
}

/** The whole book, from the game's tables as they stand. */
export function build(): Entry[] {
  // Copied into a new array, so the pushes below don't add to the list that `topics` returned.
  const entries: Entry[] = [...topics()]
  const people = DATA.village
  for (const [key, fest] of Object.entries(DATA.v115.fest)) {
    const [icon, how] = FESTIVAL[key] ?? ['tea_ming', '']
    entries.push({
      id: `fest_${key}`,
      title: fest.title,
      cat: 'event',
      icon,
      rows: [
        ['日期', `${season(fest.season)}季 ${fest.day} 日`],
        ['活动时间', `${fest.from}—${fest.to} 时；尽量在标注时间内到场`],
        ['触发', how],
        ['地点与人物', fest.note],
        ['次数', '各活动奖励每年只能领一次，提前聊天可获邀请并记到节气历。'],
      ],
    })
  }
  for (const [id, quest] of Object.entries(people.quests)) {
    const { copper, item, n = 1, items = [] } = quest.reward
    // The single `item` and the list `items` become one record for `goods`. The reward `{ copper:
    // 40, item: 'flour', n: 3 }` gives `{ flour: 3 }` and ends as the flour ×3, then 40 文. A
    // reward with neither goods nor copper is told as learning a craft.
    const things = goods({ ...(item && { [item]: n }), ...Object.fromEntries(items) })
    entries.push({
      id: `quest_${id}`,
      title: quest.name,
      cat: 'people',
      icon: item ?? 'recipe',
      rows: [
        ['找谁', quest.from],
        [
          '如何接',
          `白天找到 ${quest.from} 聊天，在委托选项确认接受；最多同时接 2 件。没有选项时先完成相关前置或交掉手上委托。`,
        ],
        ...quest.steps.map((step, i): Row => [`第 ${i + 1} 步`, step.replaceAll('{n}', '进度')]),
        ['奖励', [things, copper && `${copper} 文`].filter(Boolean).join('；') || '学会一门手艺'],
        ['交差', '步骤完成后回到对应村民互动，按「委托」里的交差提示确认。'],
      ],
    })
  }
  for (const [id, { name, title, home, about }] of Object.entries(people.npcs))
    entries.push({
      id: `npc_${id}`,
      title: `${name} · ${title}`,
      cat: 'people',
      icon: 'people_book',
      rows: [
        ['常在', about ?? home],
        ['找人', '白天去常在地点找，大地图上也标着名字；天气、时辰与节日会改变路线。天黑后村民休息。'],
        ['相处', '每天聊天、过节时去坐坐、搭把手干活，都能增好感；到熟悉程度才会开放部分手艺和服务。'],
      ],
    })
  for (const [id, { name, type }] of Object.entries(DATA.items)) {
    // Worked out once and used three times: to decide whether the item is listed, for its first
    // row, and on the entry itself.
    const sources = source(id)
    // what can't be had here is told of only once the cat got it all the same
    if (!sources.length && !G.S?.v191?.codex?.got[id]) continue
    entries.push({
      id: `item_${id}`,
      title: name,
      cat: 'items',
      icon: id,
      rows: itemRows(id, sources),
      sources,
      type,
    })
  }
  return entries
}

/**
 * Rows whose value is a function are searched by heading alone; their text isn't made for a
 * search.
 */
const searchText = ({ title, rows }: Entry): string =>
  [title, ...rows.flatMap(([heading, value]) => [heading, typeof value === 'string' ? value : ''])]
    .join(' ')
    .toLowerCase()
/**
 * Both sides are in lower case, so Latin letters match in either case. An empty query keeps every
 * entry.
 */
export const search = (entries: readonly Entry[], text: string): Entry[] =>
  entries.filter((entry) => searchText(entry).includes(text.toLowerCase()))
