/*
 * Applies what the air and water of a floor do to the cat: bad air drains its strength, a hot
 * spring restores it. Both run on seconds derived from the game clock by `passed`, not on frame
 * time, and gather them in module counters until a full interval is reached.
 */
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import { idx, K } from '../floor/floor.types'
import { tipOnce } from '../tips'

/** Of `mine`: what the cat breathes. */
export interface MineBreath {
  inMiasma: () => boolean
  /** It stands in bad air, and no tea protects it. */
  miasmaOn: boolean
}

const here = (): [tx: number, ty: number] => [Math.floor(G.player.x / 32), Math.floor((G.player.y - 4) / 32)]

/**
 * Below zero means that no reading was taken yet, so the first call yields no time.
 */
let seen = -1
/** Seconds of running clock since the last step; a clock that was set back counts for nothing. */
export function passed(): number {
  const now = G.S.minutes
  const minutes = seen < 0 ? 0 : now - seen
  // Each call moves the mark on; a second reader at the same minute would get zero.
  seen = now
  return minutes > 0 ? G.time.rt(minutes) : 0
}

let breathed = 0
export function miasmaTick(dt: number, seconds: number): void {
  const { mine } = G
  const inside = mine.inMiasma()
  const safe = mine.Q().tea > 0
  mine.miasmaK = G.util.damp(mine.miasmaK, inside ? (safe ? 0.3 : 1) : 0, 3, dt)
  mine.miasmaOn = inside && !safe
  if (!mine.miasmaOn) return
  if (G.player.state === 'move')
    tipOnce(
      'miasma',
      '古坑里有瘴气，吸多了浑身发软。进来之前先喝碗抵瘴茶（韦二娘那儿有），或者绕开那片灰绿的雾。',
      100,
    )
  const { every, drain } = DATA.v117.miasma
  // A long step pays for several intervals at once, and the remainder waits for the next step.
  for (breathed += seconds; breathed >= every; breathed -= every) G.inv.spend(drain)
}

let soaked = 0
export function springTick(seconds: number): void {
  const { mine, S } = G
  if (!mine.gen?.spring || mine.kindAt(...here()) !== K.SPRING) {
    // Leaving the spring forfeits the part of an interval already soaked.
    soaked = 0
    return
  }
  tipOnce('spring', '温泉。泡一泡，体力一点点回来了；出来别忘了洞里的活儿。', 300)
  const { every, heal } = DATA.v117.spring
  const before = S.energy
  for (soaked += seconds; soaked >= every; soaked -= every) S.energy = Math.min(S.maxEnergy, S.energy + heal)
  // At full strength nothing changes, so the display isn't redrawn.
  if (S.energy !== before) G.ui.hud()
}

export const installers = [
  installer(
    'v117_hazard',
    () =>
      void join('mine', {
        miasmaOn: false,
        inMiasma: () => {
          const [tx, ty] = here()
          // Bounds come first, as the index is only meaningful for a tile on the map.
          return !!G.mine.gen?.miasma && G.mine.inb(tx, ty) && !!G.mine.gen.miasma[idx(tx, ty)]
        },
      }),
    6,
  ),
]
