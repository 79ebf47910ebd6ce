/*
 * Lets the cat read the village book and the people book from its hand. An item's use goes through
 * `G.books.read`, which closes the open panel and picks the book. The village book is a list of
 * pages built from the village data and the running game; `show` draws one of them and wires its
 * buttons to call `show` again with the neighbouring number.
 */
import { VILLAGE } from '../../../data/village-name'
import { installer } from '../../../core/units'
import { itemUses, type Use } from '../../../core/declare'
import { DATA } from '../../../data'
import { G } from '../../../game'
import { html, type Markup } from '../../../interface/kernel/html'
import { from, sound } from '../../../interface/kernel/page'

/** The teacher's two books. */
export interface Books {
  village: () => void
  people: () => void
  /** Opens the book that an item is. */
  read: (item: string) => void
}

type Page = readonly [title: string, entries: readonly (Markup | string)[]]

/**
 * Splitting removes the full stop, so it is put back; a text without one comes out whole with a
 * stop added.
 */
const firstSentence = (text: string): string => `${text.split('。')[0]}。`
const lives = (...ids: string[]): Markup[] =>
  ids.flatMap((id) => {
    const who = DATA.dialogue[id]
    // An id without dialogue data gives an empty list, which `flatMap` drops, so the page just has
    // one entry fewer.
    if (!who) return []
    const { 居处: home, 经历: past } = who.profile
    return [html`<b>${who.name}</b>（${who.title}）常在${home || '村里'}。${firstSentence(past)}`]
  })

const BUILDINGS = ['forge', 'storage', 'tea', 'wood', 'bamboo', 'jiegao', 'compost1', 'compost2'] as const
function ownPage(): string[] {
  const { S } = G
  // A year is four seasons of 28 days, 112 in all. Years count from 1 and seasons from 0: year 2,
  // season 1, day 5 gives 112 + 28 + 5 = 145.
  const days = (S.year - 1) * 112 + S.season * 28 + S.day
  // The granary is kept under its own field and is added apart from the listed keys.
  const buildings = BUILDINGS.filter((key) => S.farm[key]).length + (S.farm.granaryBuilt ? 1 : 0)
  const known = Object.values(S.vrel).filter(({ met }) => met).length
  return [
    `第 ${S.year} 年${DATA.seasons[S.season]}天，一只叫「${S.cat.name || '小猫'}」的小猫在溪西的小院里住了 ${days} 天。`,
    `它种过、收过 ${S.stats['harvest'] ?? 0} 回菜，钓上过 ${S.stats.fish ?? 0} 条鱼，小院里添了 ${buildings} 处建筑。`,
    `村里的人，它已经认得 ${known} 位。`,
    '沈先生在末页添了一行小字：「这一页先空着，慢慢写。」',
  ]
}

/**
 * The first entry cuts the length of a heading off the lore without checking it, so the lore text
 * and that heading have to change together.
 */
const pages = (): Page[] => [
  [
    `${VILLAGE}·开篇`,
    [
      DATA.village.lore.slice(`${VILLAGE}史：`.length),
      '溪水把村子分成两头：西头是小院，东头是街巷，中间一座木桥，年年修，年年响。',
      '土地祠在大榕树底下，逢五赶集，村口立着告示牌。谁家丢了鸡，先去那儿看。',
    ],
  ],
  ['溪边人家（一）', lives('liuqing', 'xusilang', 'linermu', 'popo')],
  ['溪边人家（二）', lives('tianshu', 'chenshen', 'zhoushen', 'xiaoman')],
  ['溪边人家（三）', lives('afu', 'shen', 'qintiejiang', 'qinxiao')],
  [
    '铺子与手艺',
    [
      ...lives('qianzhanggui'),
      '村里一家教一样手艺：田叔教开渠，林二木教木工，柳婆婆教养土，周婶教竹编，秦铁匠教打铁。',
      '手艺要先学会，回小院才做得出来。光看不算，沈先生试过。',
    ],
  ],
  ['续篇：新来的小猫', ownPage()],
]

/** The pages are written anew at every turn: the last one goes on with the cat's life. */
function show(number: number): void {
  const all = pages()
  // Page numbers count from 1. Whatever is asked for ends up on an existing page: with six pages,
  // 9 shows the sixth.
  const n = G.util.clamp(number, 1, all.length)
  const [title, entries] = all[n - 1]!
  // On page 1 the back button would lead to 0 and on the last page the other one past the end;
  // both are disabled there.
  const turn = (to: number, label: string): Markup =>
    html`<button class="btn" data-to="${to}" ${(to < 1 || to > all.length) && html`disabled`}>${label}</button>`
  const panel = from(
    G.scrolls.scroll(
      '村史册',
      `${n} / ${all.length}`,
      html`<h3 class="brush">${title}</h3><ul class="vb">${entries.map((entry) => html`<li>${entry}</li>`)}</ul>
        <div class="vb-turn">${turn(n - 1, '上一页')}${turn(n + 1, '下一页')}</div>`,
      'village182',
    ),
    'village/talk/books/village-book',
  )
  for (const button of panel.querySelectorAll<HTMLElement>('[data-to]'))
    button.onclick = () => {
      sound('ui')
      show(Number(button.dataset['to']))
    }
}

const books: Books = {
  village: () => {
    // The opening sound is played here and not in `show`, which also serves page turns with a
    // sound of their own.
    sound('open')
    show(1)
  },
  people: () => {
    sound('open')
    G.people.renderBook()
  },
  read: (item) => {
    // For an item that is neither book, closing the panel is all that happens.
    G.ui.closePanel()
    if (item === 'village_book') books.village()
    else if (item === 'people_book') books.people()
  },
}

const inHand = (item: string): Use => ({
  plan: () => ({ ok: true, label: `翻看${DATA.items[item]!.name}`, kind: 'read182' }),
  act: () => G.books.read(item),
})

export const installers = [
  installer('v182_people', (u) => {
    G.books = books
    itemUses(u, { village_book: inHand('village_book'), people_book: inHand('people_book') })
  }),
]
