import { things } from '../../core/declare'
import { installer } from '../../core/units'
import { VILLAGE } from '../../data/village-name'
import { G } from '../../game'
import type { Entity } from '../../world/world.types'

/** How near a keeper must be to answer at the counter, in pixels. */
const NEAR = 160

/** Talks to whoever keeps the place, when that is near; also through the wall of the house. */
export function keeperTalks(id: string, e: Entity): boolean {
  const keeper = G.village!.people.find((p) => p.id === id)
  if (!keeper || Math.hypot(keeper.x * 32 - e.x, keeper.y * 32 - e.y) >= NEAR) return false
  G.village!.talk(keeper)
  return true
}

export const installers = [
  installer('v120_village', (u) => {
    things(u, {
      farmsign: {
        label: '路牌',
        use: () => G.ui.say('sys', '路牌', `东边 → ${VILLAGE}（过了渡口一直往东走）`),
      },
      vwine: {
        label: '酒铺',
        use: (e) => {
          if (!keeperTalks('xusilang', e)) G.ui.say('cat', '喵。', '【酒帘低垂，铺子里没人。】')
        },
      },
    })
  }),
]
