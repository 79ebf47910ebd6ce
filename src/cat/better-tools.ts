import { things } from '../core/declare'
import { clock } from '../core/time/now'
import { installer } from '../core/units'
import { DATA } from '../data'
import { G } from '../game'
import type { Entity } from '../world/world.types'

const SAME_SWING = 300
const AXE: string = 'iron_axe'

/** Splitting a fallen log with the axe: quicker, cheaper and richer than with the machete. */
function chopLog(log: Entity): void {
  const { axe } = DATA.v119.tools
  const gain = (id: string, n: number): void => {
    const left = G.inv.add(id, n, true)
    if (left < n) {
      G.ui.floatText(log.x, log.y - 30, `+${n - left} ${DATA.items[id]?.name ?? id}`)
      G.audio?.sfx('pickup')
    }
    if (left) G.ui.toast('行囊满了。', 1.4)
    G.ui.hotbar()
  }
  G.player.startAction('chop', axe.minutes, () => {
    const { year, season, day, v116 } = G.S
    G.inv.spend(axe.energy)
    const taken = v116?.maps.houshan?.taken
    if (taken && log.node) taken[log.node] = (year - 1) * 112 + season * 28 + day
    G.world.removeEnt(log)
    G.world.burst(log.x, log.y - 10, 'wood', 14)
    G.audio?.sfx('chop')
    gain('pine_timber', axe.timber)
    gain('wood', axe.wood)
    if (season !== 3 && G.util.rnd(0, 1) < axe.shiitake) gain('shiitake', 1)
  })
}

export const installers = [
  installer('v119_tools', (u) => {
    for (const [id, { energyMul: _, ...better }] of Object.entries(DATA.v119.tools.upgrades))
      if (DATA.items[id]) Object.assign(DATA.items[id], better)

    let spent = { energy: 0, at: -Infinity }
    u.extend('inv', 'spend', (prev) => (energy) => {
      const before = G.S.energy
      prev(energy)
      spent = { energy: before - G.S.energy, at: clock.tick() }
    })
    u.extend('inv', 'wear', (prev) => (id) => {
      const real = G.inv.realId(id)
      const fine = prev(real)
      const share = DATA.v119.tools.upgrades[real]?.energyMul
      if (share !== undefined && spent.energy > 0 && clock.tick() - spent.at < SAME_SWING) {
        G.S.energy = Math.min(G.S.maxEnergy, G.S.energy + spent.energy * (1 - share))
        G.ui.hud()
      }
      spent.energy = 0
      return fine
    })

    things(u, {
      mtn_log: {
        label: () => (G.inv.has(AXE) ? '砍倒木' : null),
        use: (log) => {
          if (!G.inv.has(AXE) || !G.S.v116?.maps.houshan) return false
          G.inv.hold(AXE)
          return chopLog(log)
        },
      },
    })
  }),
]
