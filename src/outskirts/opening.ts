import { guard } from '../core/guard'
import { loadStep } from '../core/declare'
import { join } from '../core/join'
import { installer } from '../core/units'
import type { Act } from '../data/acts'
import { MAPS } from '../data'
import { G } from '../game'
import type { World } from '../world/world.types'

declare module '../world/world.types' {
  interface Entity {
    /** Belongs to the end of the road east of the village. */
    jwGate?: true
  }
}

/** The road east of the village, in tiles: the column that is closed, and the rows it takes. */
const COLUMN = 85
const ROWS = [29, 30, 31, 32] as const
/** Up to the map's edge, which a running cat reaches before a push can take it on. */
const EAST = [COLUMN + 0.3, 29, COLUMN + 3, 33].map((v) => v * 32) as unknown as readonly [
  number,
  number,
  number,
  number,
]

/** A cart full of sacks closes the road until the grain merchant has it moved. */
function roadEnd(world: World): void {
  const map = world.map!
  const open = G.outskirts.opened()
  world.ents = world.ents.filter((e) => !e.jwGate)
  map.triggers = map.triggers.filter(({ warp }) => warp.map !== 'jiaowai')
  const put = (t: string, x: number, y: number, act: Act, half: number, deep: number) =>
    world.addObj(t, x * 32, y * 32, { act, box: [-half, -deep, half, 0], jwGate: true })
  if (open) {
    const { x, y, dir } = { x: 70.4, y: 1040, dir: 'right' as const }
    map.triggers.push({ rect: EAST, need: 'right', warp: { map: 'jiaowai', x, y, dir } })
    put('jw_P14', 85.2, 28.6, 'jw_signpost', 12, 14)
    // on their way while the cat still strolls there; the large ground comes with the cat
    const town = MAPS.jiaowai!
    void G.assets.load(G.assets.of('jiaowai').filter((path) => path !== town.ground))
  } else {
    put('jw_P08', 86.1, 30.4, 'jw_ox', 30, 16)
    put('jw_P05a', 86.2, 32.6, 'jw_ox', 30, 22)
  }
  for (const y of ROWS) world.solid[y]![COLUMN] = !open
  world.rebuild()
}

export const installers = [
  installer(
    'v190_jw',
    (u) => {
      join('outskirts', {
        opened: () => G.S.v190.jw.open,
        unlock: (tell = false) => {
          const jw = G.S.v190.jw
          if (jw.open) return
          jw.open = true
          jw.openDay = G.S.day
          if (G.world.id === 'yunxi') roadEnd(G.world)
          if (tell) G.ui.toast('钱掌柜：路口的运粮板车我叫人挪开了。往东就是县城边上的云溪郊外。', 4)
        },
      })
      loadStep(u, 'yunxi', 'the road east', roadEnd)
      u.extend('market', 'deliver', (prev) => (item, n) => {
        prev(item, n)
        if (n > 0) guard('the road east', () => G.outskirts.unlock(true))
      })
    },
    1,
  ),
]
