/*
 * Shows the dangers underground as a row of seals and writes the load into the plaque. Both are
 * called each tick but touch the page only on a change: the row is compared through the number
 * from `code`, the load through its last text. What `seals` shows must therefore be reflected in
 * `code`, or the row goes stale.
 */
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { MANIFEST } from '../../data'
import { G } from '../../game'
import { type Seal, sealRow } from '../../interface/hud-seals'
import { inMine } from '../life/floor-now'

/** Of `mine`: what threatens the cat, and what it carries. */
export interface MineSigns {
  hudSeals: () => void
  carryText: () => void
}

const { miasma, collapse, oil } = MANIFEST.v117.seals
/**
 * Rounded up, so 50 minutes of tea still read as 1 hour and only an empty supply gives 0.
 */
const hours = (): number => Math.ceil(G.mine.Q().tea / 60)
function seals(): Seal[] {
  const { lightNow, miasmaOn, Q, holdingTorch, warnNow } = G.mine
  const list: Seal[] = []
  // Both cases use the same picture, so the tea's remaining time shows only while the air does no
  // harm.
  if (miasmaOn) list.push({ src: miasma, title: '瘴气：体力一直往下掉，退出这片雾或喝抵瘴茶' })
  else if (hours()) list.push({ src: miasma, title: `抵瘴茶还管 ${hours()} 小时` })
  if (warnNow) list.push({ src: collapse, title: '岩顶在响：架木支护，或离开这一带' })
  if (lightNow().kind === 'none') list.push({ src: oil, title: '没有光：点火把、添灯油，或者用火折子' })
  else if (Q().torchOut && holdingTorch()) list.push({ src: oil, title: '火把灭了：用火折子点回来' })
  return list
}
/** Told by one number whether the row still says what it should. */
function code(): number {
  if (!inMine()) return 0
  const { lightNow, miasmaOn, Q, holdingTorch, warnNow } = G.mine
  const light = lightNow().kind === 'none' ? 1 : Q().torchOut && holdingTorch() ? 2 : 0
  // The leading 1 sets a quiet mine apart from 0, outside it. Bad air, a warning and no light
  // without tea give 1 + 1 + 2 + 4 = 8. The part below the hours spans 1 to 12, so steps of 16
  // never overlap.
  return 1 + (miasmaOn ? 1 : 0) + (warnNow ? 2 : 0) + 4 * light + 16 * hours()
}

export const installers = [
  installer(
    'v117_hazard',
    (u) => {
      const show = sealRow('hud-seals7')
      let shown = 0
      let load = ''
      join('mine', {
        hudSeals: () => {
          const now = code()
          if (now === shown) return
          shown = now
          show(now ? seals() : [])
        },
        carryText: () => {
          const slot = typeof document === 'undefined' ? null : document.getElementById('mine-carry')
          if (!slot) return
          const { load: has, cap } = G.burden.load()
          const text = `负重 ${has}/${cap}`
          // The plaque is refilled with an empty slot on arrival, so an unchanged load must still
          // be written when the slot is blank.
          if (text === load && slot.textContent) return
          load = text
          slot.textContent = text
          slot.classList.toggle('full', has >= cap)
        },
      })
      u.extend('mine', 'leave', (prev) => () => {
        prev()
        // Cleared by hand, since the tick that would work it out again belongs to the mine.
        G.mine.miasmaOn = false
        G.mine.hudSeals()
      })
    },
    8,
  ),
]
