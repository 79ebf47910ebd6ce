import { WINTER } from '../data/seasons'
import { absDay } from './days'
import { join } from '../core/join'
import type { Hearth } from '../core/saves/state'
import { installer } from '../core/units'
import { DATA } from '../data'
import { loadStep, things } from '../core/declare'
import { G } from '../game'
import type { Entity } from '../world/world.types'
import { avertable } from './risks/avertable'
import { hearth, keep, NIGHTLY } from './hearth.state'
import { hearthPanel } from './hearth.panel'
import { riskRecord } from './risks/risk.state'

export const NEED = { stone: 8, wood: 4, fiber: 2 }
const FOOT = [131, 96] as const

const burning = ({ built, lit, wood }: Hearth): boolean => built && lit && wood >= NIGHTLY

function place(): void {
  const W = G.world
  if (W.id !== 'house') return
  const old = W.ents.findIndex((e) => e.t === 'hearth225')
  if (old >= 0) W.ents.splice(old, 1)
  if (hearth().built) W.addObj('hearth225', ...FOOT, { act: 'hearth225' })
  W.rebuild()
}

function build(): boolean {
  const H = hearth()
  if (H.built) return false
  if (!G.build!.has(NEED)) {
    G.ui.toast('安装壁炉需要石子8、木柴4、草绳2。')
    return false
  }
  G.build!.consume(NEED)
  H.built = true
  place()
  keep()
  G.ui.toast('壁炉已装在出生小屋，进去添柴并点火即可取暖。', 4)
  return true
}

function settle(): boolean {
  const H = hearth()
  const night = absDay()
  if (H.settled === night) return Boolean(H.warm)
  H.settled = night
  H.warm = burning(H)
  if (H.warm) H.wood -= NIGHTLY
  else if (H.wood < NIGHTLY) H.lit = false
  return H.warm
}

const flicker = (e: Entity): void => {
  e.frame = burning(hearth()) ? 1 + (Math.floor(G.world.time * 6) % 3) : 0
}

/** Set between a cold night's summary and the cat's waking. */
let shivered = false

export const installers = [
  // The mountain's rules for the morning's energy run before this one.
  installer('v115', (u) => {
    u.extend('ui', 'summary', (prev) => (report, closed) => {
      const record = riskRecord()
      if (record.coldNight) {
        record.coldNight = false
        G.S.energy = Math.min(G.S.energy, Math.round(G.S.maxEnergy * DATA.v115.risk.night.energy))
        shivered = true
      }
      prev(report, closed)
    })
  }),
  installer('v225_feedback', (u) => {
    join('heating225', { build, settle, panel: hearthPanel })
    loadStep(u, 'house', 'hearth', place)
    u.extend('world', 'drawBody', (prev) => (ctx, e, raw) => {
      if (e.t === 'hearth225') flicker(e)
      prev(ctx, e, raw)
    })
    things(u, {
      hearth225: {
        label: '柴火壁炉 · 添柴取暖',
        use: () => {
          G.audio?.sfx('open')
          G.heating225.panel()
        },
      },
    })
    u.extend('acts', 'run', (prev) => (e) => {
      if (e.act === 'bed' && G.S.season === WINTER && avertable('night') && !burning(hearth()))
        G.ui.toast('寒夜提醒：壁炉需点火且炉内至少有 2 根干柴，营造册可以安装。', 5)
      prev(e)
    })
    u.extend('player', 'wake', (prev) => () => {
      prev()
      if (!shivered) return
      shivered = false
      G.ui.hud()
      setTimeout(
        () =>
          G.ui.toast('寒夜没能取暖，体力仅恢复至七成半。营造册安装壁炉，添入 2 根干木柴并点火后再睡。', 3),
        900,
      )
    })
  }),
]
