/*
 * Builds the stove's recipe panel and hands the chosen dish to cookMeal. Each opening reads the
 * day's count and the bag anew, and a click on a tab just calls openRecipes again with another
 * leaf, so nothing is remembered between openings. The stove reaches openRecipes through
 * creation.cook, which the installer fills.
 */
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { type Needs, R, type Tab, TAB } from '../../data/minigames/cooking'
import { G } from '../../game'
import { html, type Markup } from '../../interface/kernel/html'
import { from, sound } from '../../interface/kernel/page'
import { cookMeal } from './cook-play.panel'
import { covered, held, mealsLeft, nextFish } from './cooking'

const nameOf = (id: string): string => DATA.items[id]!.name
const SHORT: Record<string, string> = { fish: '鱼', wood: '柴' }
/** Any fish will do; the one that would go in is named, for it may be a dear one. */
function need(id: string, n: number): Markup {
  const there = held(id, n)
  // Names are shown only when enough fish are there, and the Set merges equal ones: two carp give
  // one name, a carp and a catfish give two.
  const fish = id === 'fish' && there && `（${[...new Set(nextFish(n))].map(nameOf).join('、')}）`
  return html`<span class="${there ? '' : 'lack'}">${SHORT[id] ?? nameOf(id)}×${n}${fish}${!there && '（缺）'}</span>`
}
const needsOf = (needs: Needs): Markup => {
  // One log is added here just as covered() adds it, so the list shows what the button's state is
  // judged by.
  const all = Object.entries({ ...needs, wood: 1 }).map(([id, n]) => need(id, n))
  return html`${all.map((one, i) => [i > 0 && '　', one])}`
}

/** What can be cooked today. */
export function openRecipes(tab: Tab): void {
  const left = mealsLeft()
  if (!left) return G.ui.say('cat', '喵。', '【灶膛里的柴烧光了，明早再生火吧。】')
  void G.assets.ready('cooking') // the kitchen stands there by the time a dish is chosen
  const tabs = Object.entries(TAB).map(
    ([key, name]) => html`<button data-tab="${key}" class="${key === tab ? 'on' : ''}">${name}</button>`,
  )
  const dishes = R[tab].map(
    ([dish, needs]) =>
      html`<button class="dish" data-dish="${dish}" ${!covered(needs) && html`disabled`}>
        ${G.ui.icon(dish, 'big')}<span><b>${nameOf(dish)}</b><small>${needsOf(needs)}</small></span>
      </button>`,
  )
  const panel = from(
    G.scrolls.scroll(
      '灶台 · 猫饭',
      '',
      html`<div class="tabs">${tabs}</div>
        <div class="dishes">${dishes}</div>
        <p class="fires">今天还能生火 ${left} 次。</p>`,
      'cook',
    ),
    'minigames/cooking/cook',
  )
  for (const button of panel.querySelectorAll<HTMLElement>('[data-tab]'))
    button.onclick = () => {
      sound('ui')
      openRecipes(button.dataset.tab as Tab)
    }
  for (const button of panel.querySelectorAll<HTMLElement>('[data-dish]'))
    button.onclick = () => {
      sound('ui')
      // The button carries only the id, so the needs are looked up again in the leaf it was built
      // from; that is why the find must succeed.
      const [dish, needs] = R[tab].find(([id]) => id === button.dataset.dish)!
      cookMeal(dish, needs)
    }
}

export const installers = [
  installer('v180_cook', () => void join('creation', { cook: { R, TAB, open: openRecipes } })),
]
