/*
 * Runs the hazards that strike by day: the drought that dries beds and the heat that makes outdoor
 * work cost more. Each world update while the game is played and not paused leads to a tick, which
 * tries the drought and then refreshes the heat. Both go by the hour outside and by the solar
 * term. The questions about canals and weeds and the yearly log are shared with the night's
 * hazards.
 */
import { guard } from '../../core/guard'
import { tileOf } from '../../farm/tiles'
import { SIDES } from '../../farm/water-works/canals'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import type { Risks } from '../calendar.types'
import { alive, firstThought, mark } from './risk-night'
import { riskRecord } from './risk.state'

/** The cat thinks about the heat once it has worked in it for a while. */
const HEAT_FELT = 690

const canalAt = (tx: number, ty: number) => G.S.farm.canal[`${tx},${ty}`]
/** Whether a tile of the square round (tx, ty) passes. */
function around(tx: number, ty: number, reach: number, passes: (x: number, y: number) => boolean): boolean {
  // The middle tile is included: a reach of 1 looks at 9 tiles, a reach of 2 at 25.
  for (let y = ty - reach; y <= ty + reach; y++)
    for (let x = tx - reach; x <= tx + reach; x++) if (passes(x, y)) return true
  return false
}
const drained: Risks['drained'] = (tx, ty) =>
  around(tx, ty, DATA.v115.risk.pud.drain, (x, y) => Boolean(canalAt(x, y)))
/**
 * Stricter than draining: the canal must touch a side of the bed and carry water, while a dry one
 * is enough to drain.
 */
const irrigated: Risks['irrigated'] = (tx, ty) => SIDES.some(([dx, dy]) => canalAt(tx + dx, ty + dy)?.wet)
const weedNear: Risks['weedNear'] = (tx, ty) =>
  G.S.farm.debris.some((d) => d.t.startsWith('weed') && Math.abs(d.tx - tx) <= 1 && Math.abs(d.ty - ty) <= 1)

const hot: Risks['hot'] = () => {
  const { terms, from, to } = DATA.v115.risk.heat
  // In the mine the outside hour stands still, so the heat does too. Minute 690 is hour 11.5; the
  // first hour counts, the last doesn't.
  const hour = G.time.outside() / 60
  if (hour < from || hour >= to || G.S.weather === 'rain' || !terms.includes(G.term.idx())) return false
  return riskRecord().nap !== G.hooks.dayKey()
}

/** The afternoon sun of the dog days dries every bed that no running canal touches. */
function drought(): void {
  const { terms, hour } = DATA.v115.risk.dry
  const record = riskRecord()
  if (G.time.outside() < hour * 60 || G.S.weather !== 'sun' || !terms.includes(G.term.idx())) return
  if (record.dryDay === G.hooks.dayKey()) return
  // Noted even if no bed dries, so the sun strikes once a day and beds watered afterwards stay
  // wet. The returns above note nothing, so a later tick can still try.
  record.dryDay = G.hooks.dayKey()
  let dried = 0
  for (const [key, soil] of Object.entries(G.S.farm.soil)) {
    const [tx, ty] = tileOf(key)
    if (!soil.wet || !alive(soil) || G.risks.irrigated(tx, ty)) continue
    soil.wet = false
    // The crack stays until the next morning's round clears it.
    mark(soil, 'crack', true)
    dried++
  }
  // The beds dry wherever the cat is, but it only hears of it on the farm.
  if (!dried || G.world.id !== 'farm') return
  firstThought('dry')
  G.ui.toast(`晌午一过，${dried} 格地晒干裂了口。挨着有水的渠的地没事。`, 3)
}

let shownHot: boolean | undefined
function heat(): void {
  const now = G.risks.hot()
  // The page is touched only on a change; the undefined start lets the first tick set the class.
  if (now !== shownHot && typeof document !== 'undefined') {
    shownHot = now
    document.getElementById('hud-term')?.classList.toggle('hot', now)
  }
  if (now && G.world.map?.outdoor && G.S.minutes >= HEAT_FELT) firstThought('heat')
}

const log: Risks['log'] = (what, n = 1) => {
  const { log } = riskRecord()
  const year = (log[`y${G.S.year}`] ??= {})
  year[what] = (year[what] ?? 0) + n
}

export const installers = [
  installer('v115', (u) => {
    join('risks', {
      drained,
      irrigated,
      weedNear,
      hot,
      log,
      tick: () => {
        drought()
        heat()
      },
    })
    u.extend('world', 'update', (prev) => (dt) => {
      prev(dt)
      if (!G.S || !G.run.playing || G.time.paused > 0) return
      // Called through `G.risks`, so that an extended tick runs too.
      guard('hazards of the day', G.risks.tick)
    })
    u.extend('inv', 'spend', (prev) => (energy) => {
      const { mul } = DATA.v115.risk.heat
      prev(G.world.map?.outdoor && G.risks.hot() ? energy * mul : energy)
    })
  }),
]
