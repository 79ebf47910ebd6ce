/*
 * Hands out the gifts that befriended cats laid aside in their nest, or shows a scroll about the
 * nest when there is none to take. It joins the town's shared hooks as nest.
 */
import { installer } from '../../core/units'
import { DATA } from '../../data'
import type { ItemId } from '../../data/tables'
import { G } from '../../game'
import { html } from '../../interface/kernel/html'
import { from } from '../../interface/kernel/page'
import { FRIEND, levelOf, recordOf } from './wild-cat'

const PLAIN_GIFT = 'dried_fish'

/** What a friend has left in its nest, one thing a visit. */
function nest(i: number): void {
  const owners = DATA.v190.cats.filter((cat) => cat.nest === i)
  const today = G.hooks.dayKey()
  const giver = owners.find(({ id }) => {
    const { gift } = recordOf(id)
    // A gift laid today stays hidden until a later day. Of several givers the first in the data
    // goes first, and the others wait for further visits.
    return levelOf(id) >= FRIEND && gift > 0 && gift < today
  })
  if (!giver) return empty(owners.map(({ name }) => name))
  const gift = (DATA.items[giver.gift] ? giver.gift : PLAIN_GIFT) as ItemId
  // A truthy result means the bag had no room, so the visit ends here with the gift still waiting;
  // its day is cleared only once the item is in the bag.
  if (G.inv.add(gift, 1)) return G.ui.say('cat', '喵。', '【包里满了，腾个地方再来拿。】')
  recordOf(giver.id).gift = 0
  G.audio.sfx('pickup')
  G.ui.hotbar()
  G.ui.say('cat', '喵！', `【窝里放着一样东西——是${giver.name}留给你的：${DATA.items[gift]!.name}。】`)
}
function empty(names: readonly string[]): void {
  const text = `${names.join('、') || '野猫'}的窝，里面铺着暖和的稻草。`
  from(
    G.scrolls.scroll(
      '猫窝',
      '野猫的休息处',
      html`<p>${text}</p><p>想和小猫交朋友，请对着小猫互动；带上小鱼干，慢慢靠近。</p>`,
      'nest225',
    ),
    'outskirts/cats/nest',
  )
}

export const installers = [installer('v190_cats', () => void Object.assign(G.outskirts.hooks, { nest }), 2)]
