/*
 * Applies the tool upgrades from the data and lets the axe split fallen logs. Most upgrade fields
 * are copied onto the items at install; the energy factor works as a refund, which needs
 * `inv.spend` to run shortly before `inv.wear` in the same swing.
 */
import { absDay } from '../calendar/days'
import { things } from '../core/declare'
import { clock } from '../core/time/now'
import { installer } from '../core/units'
import { DATA } from '../data'
import { WINTER } from '../data/seasons'
import { G } from '../game'
import { gain } from '../mountain/wild/gain'
import type { Entity } from '../world/world.types'

const SAME_SWING = 300
const AXE: string = 'iron_axe'

/** Splitting a fallen log with the axe: quicker, cheaper and richer than with the machete. */
function chopLog(log: Entity): void {
  const { axe } = DATA.v119.tools
  const give = (id: string, n: number): void => gain(id, n, log.x, log.y - 30)
  // Cost, removal and yield all wait for the hit; until then the log stays untouched.
  G.player.startAction('chop', axe.minutes, () => {
    G.inv.spend(axe.energy)
    if (log.node) G.S.v116.maps.houshan.taken[log.node] = absDay()
    G.world.removeEnt(log)
    G.world.burst(log.x, log.y - 10, 'wood', 14)
    G.audio.sfx('chop')
    give('pine_timber', axe.timber)
    give('wood', axe.wood)
    if (G.S.season !== WINTER && G.util.rnd(0, 1) < axe.shiitake) give('shiitake', 1)
  })
}

export const installers = [
  installer('v119_tools', (u) => {
    for (const [id, { energyMul: _, ...better }] of Object.entries(DATA.v119.tools.upgrades))
      if (DATA.items[id]) Object.assign(DATA.items[id], better)

    // Minus infinity makes the time since the last spend endless, so nothing is refunded before a
    // first one.
    let spent = { energy: 0, at: -Infinity }
    u.extend('inv', 'spend', (prev) => (energy) => {
      const before = G.S.energy
      prev(energy)
      // Measures the real drop, after whatever the earlier `spend` made of the cost.
      spent = { energy: before - G.S.energy, at: clock.tick() }
    })
    u.extend('inv', 'wear', (prev) => (id) => {
      const real = G.inv.realId(id)
      const fine = prev(real)
      const share = DATA.v119.tools.upgrades[real]?.energyMul
      if (share !== undefined && spent.energy > 0 && clock.tick() - spent.at < SAME_SWING) {
        // With a factor of 0.6, a drop of 10 gives back 4, capped at the maximum.
        G.S.energy = Math.min(G.S.maxEnergy, G.S.energy + spent.energy * (1 - share))
        G.ui.hud()
      }
      // Cleared for every tool, so one spend is never refunded twice.
      spent.energy = 0
      return fine
    })

    things(u, {
      mtn_log: {
        label: () => (G.inv.has(AXE) ? '砍倒木' : null),
        use: (log) => {
          if (!G.inv.has(AXE)) return false
          G.inv.hold(AXE)
          return chopLog(log)
        },
      },
    })
  }),
]
