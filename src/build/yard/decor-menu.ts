import { things } from '../../core/declare'
import type { PlacedDecor } from '../../core/saves/state'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import type { Option } from '../../interface/interface.types'
import type { Entity } from '../../world/world.types'
import { payFor, sellable } from '../home/recycling'
import { itemOf } from './decor'
import { saveSoon, thingsChangedAt } from './layout'

/** Fence panels, lanterns and ornaments can be taken back or made into copper. */

const SHORT: Record<string, string> = { fence_h: '竹篱', lantern: '庭灯' }
const nameOf = (t: string): string => DATA.items[itemOf(t)]?.name ?? t

/** False when it has gone meanwhile. */
function lift(e: Entity, decor: PlacedDecor): boolean {
  const { placed } = G.S.farm
  const i = placed.indexOf(decor)
  if (i < 0 || !G.world.ents.includes(e)) return false
  placed.splice(i, 1)
  G.world.lite = true // only the ground near it is painted anew
  try {
    G.world.removeEnt(e)
  } finally {
    G.world.lite = false
  }
  thingsChangedAt(decor.tx, decor.ty)
  G.world.burst(e.x, e.y - 10, 'wood', 5)
  return true
}

function menu(e: Entity): unknown {
  const decor = e.pref
  if (!decor) return false
  const id = itemOf(decor.t)
  const name = nameOf(decor.t)
  const takeBack = (): void => {
    if (!lift(e, decor)) return
    const waits = G.inv.hold182(id, 1) > 0
    G.audio.sfx('pickup')
    G.ui.hotbar()
    saveSoon('placed')
    G.ui.toast(waits ? `收起了「${name}」，行囊满了，先替你收着。` : `收起了「${name}」。`, 1.8)
  }
  const options: Option[] = [['收起来', takeBack]]
  if (sellable(id)) options.push([`回收（${G.market.afuPrice(id)} 文）`, () => lift(e, decor) && payFor(id)])
  G.ui.choice(`这件「${name}」……`, [...options, ['算了']])
}

export const installers = [
  // below the rule that fences keep quiet for a cat at work
  installer(
    'v119_home',
    (u) => {
      things(u, {
        placedobj: {
          label: ({ pref }) => (pref ? `收起${SHORT[pref.t] ?? nameOf(pref.t)}` : null),
          use: menu,
        },
      })
    },
    2,
  ),
]
