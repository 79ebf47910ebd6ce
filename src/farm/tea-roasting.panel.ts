/*
 * Adds a tea card to the bag panel, where three leaves of one kind become one tea. Each time the
 * panel is built, the card is made from the leaf counts of that moment and its button is tied to
 * the kind found then. A click passes the checks for time and space, closes the panel and hands
 * the exchange to a transition.
 */
import { refuse } from '../core/declare'
import { NEAR_BED, tooLateFor } from '../core/time/bedtime'
import { installer } from '../core/units'
import { DATA } from '../data'
import { G } from '../game'
import { html } from '../interface/kernel/html'
import { byId } from '../interface/kernel/page'

const LEAVES = 3
const MINUTES = 30
const KINDS = [
  { name: '明前', leaf: 'tea_leaf', tea: 'tea_ming' },
  { name: '雨前', leaf: 'tea_leaf_yu', tea: 'tea_yu' },
] as const
type Kind = (typeof KINDS)[number]

/** The finer leaves first. */
const roastable = (): Kind | undefined => KINDS.find(({ leaf }) => G.inv.count(leaf) >= LEAVES)

function roast({ leaf, tea }: Kind): void {
  // A refusal here or below returns before the panel closes and before leaves or minutes are
  // spent.
  if (tooLateFor(MINUTES, NEAR_BED)) return
  if (!G.safeStore.fits([[tea, 1]], [[leaf, LEAVES]])) {
    refuse('行囊满了，成茶没地方放。先腾出一格再炒。', 2.4)
    return
  }
  G.ui.closePanel()
  const work = (): void => {
    G.S.minutes += MINUTES
    G.inv.takeId(leaf, LEAVES)
    G.inv.hold182(tea, 1)
    G.ui.hud()
    G.ui.hotbar()
  }
  const done = (): void => {
    G.audio.sfx('success')
    G.ui.toast(`炒好一份${DATA.items[tea]!.name}，满屋茶香。`, 2)
  }
  G.transition.run(work, { time: 0.5, hold: 400, done })
}

export const installers = [
  installer(
    'v114',
    (u) => {
      u.extend('bagPanels', 'teaPanel', (prev) => () => {
        prev()
        const kind = roastable()
        const [fine, late] = KINDS.map(({ name, leaf }) => `${name} ${G.inv.count(leaf)}`)
        const card = html`<div class="tea-card"><b>炒茶</b><p>三份茶青下锅，杀青、揉捻、烘干，得一份茶。${fine} · ${late}</p><button class="btn" id="tea-roast" ${
          !kind && html`disabled`
        }>${kind ? `炒${kind.name}茶` : '茶青不够三份'}</button></div>`
        // The card must be in the page before byId looks for its button. With no kind roastable
        // the button is disabled and gets no handler.
        document.querySelector('#panel .tea-cards')?.insertAdjacentHTML('beforeend', card.text)
        if (kind) byId('tea-roast').onclick = () => roast(kind)
      })
    },
    5,
  ),
]
