/*
 * Lets the cat build a rest shed on the mountain and sleep in it. `use` asks which of the two is
 * wanted, `raise` builds and `lieDown` starts the night. Sleeping normally leads to the house, so
 * `shedSleep` makes the next load of `house` go to the mountain, and `wakes` then makes the next
 * placing of the cat land before the shed. The load has to come before the placing.
 */
import { shivers } from '../../calendar/hearth'
import { join } from '../../core/join'
import { NEAR_BED, tooLateFor } from '../../core/time/bedtime'
import { rested } from '../../core/time/day'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { SPOTS } from '../../data/mountain/tuning'
import { G } from '../../game'
import type { Entity } from '../../world/world.types'
import { swap } from '../day'

/** Minutes that the work takes. */
const WORK = 120

/** What a night away from home gives back, as the question before it tells. */
export function promise(): string {
  const asleep = rested(G.time.outside(), false)
  const warm = shivers() ? DATA.v115.risk.night.energy : 1
  // The lowest of the three limits wins. A share of 0.85 gives 8.5, so the eighth numeral plus the
  // sign for a half; the numerals end at nine, so a share of 1 would have no word.
  const share = Math.min(DATA.v116.restShed.energy, asleep, warm)
  const words = `${'零一二三四五六七八九'[Math.floor(10 * share)]}成${(10 * share) % 1 ? '半' : ''}`
  if (share === DATA.v116.restShed.energy) return `体力回到${words}`
  return `${asleep > warm ? '寒夜没有炉火' : '夜深了'}，体力只回到${words}`
}

/** The next placing of the cat is its waking before the shed. */
let wakes = false

function raise(site: Entity): void {
  const { need } = DATA.v116.restShed
  if (!G.build.has(need)) return G.audio.sfx('fail')
  if (tooLateFor(WORK, NEAR_BED)) return
  // Runs inside the transition, so the timber is spent and the clock moved on only once the
  // building really goes ahead.
  const work = (): void => {
    G.build.consume(need)
    G.S.v116.restShed = true
    site.flat = false
    swap(site, 'set_rest_shed')
    // The solid part is set before the rebuild, and `unstick` comes last because the cat may be
    // standing where the shed now is.
    site.rect = [site.x - 50, site.y - 32, site.x + 50, site.y - 6]
    G.S.minutes += WORK
    G.world.rebuild()
    G.player.unstick()
  }
  const done = (): void => {
    G.audio.sfx('success')
    G.ui.toast('山中歇脚棚搭好了。天黑不想下山，就在这儿睡。', 3)
    G.ui.hotbar()
  }
  G.transition.run(work, { time: 0.6, hold: 400, done })
}

function lieDown(): void {
  if (G.transition.busy) return
  // Set before the sleep starts, since the load that reads `shedSleep` belongs to it. Whether a
  // transition is running afterwards tells if the night was accepted.
  G.mountain.shedSleep = G.mountain.restSlept = true
  G.day.sleep()
  // the night was refused: the next way home must not end here
  if (!G.transition.busy) G.mountain.shedSleep = G.mountain.restSlept = false
}

function use(site: Entity): void {
  if (G.S.v116.restShed)
    return G.ui.choice(`在歇脚棚里睡一觉？（${promise()}，明早在山里醒来）`, [['睡', lieDown], ['再等等']])
  const { need } = DATA.v116.restShed
  G.ui.choice(
    `在这儿搭一座歇脚棚？（${G.build.text(need)}）睡在棚里不用走回小院，只是没热饭，体力回到九成。`,
    [[G.build.has(need) ? '搭起来' : '料还不够', () => raise(site)], ['算了']],
  )
}

export const installers = [
  installer(
    'v116_mtn',
    (u) => {
      join('mountain', { restAct: use, shedSleep: false })
      u.extend('world', 'load', (prev) => (id) => {
        // a night up there ends where it began
        wakes = G.mountain.shedSleep && id === 'house'
        // Cleared on any load, so one night redirects one load at most.
        G.mountain.shedSleep = false
        prev(wakes ? 'houshan' : id)
      })
      u.extend('player', 'place', (prev) => (x, y, dir) => {
        if (!wakes) return prev(x, y, dir)
        wakes = false
        // Tiles to pixels, 1.2 tiles below the shed's spot; the position asked for is dropped.
        const [tx, ty] = SPOTS.restShed
        prev(tx * 32, (ty + 1.2) * 32, 'down')
      })
    },
    11,
  ),
]
