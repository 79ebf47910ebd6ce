/*
 * Furnishes the rest platform of a mine floor and handles what the cat does there. Which objects
 * appear depends on the floor's entry in `Q().rest`: a broken platform offers only its repair, a
 * mended one the bench, the bed and the crate. Repair runs from `repair` through the choice to
 * `build`, whose transition marks the floor as fixed and rebuilds it, so that `restObjects` is
 * asked again.
 */
import { restore } from '../../cat/strength'
import { things } from '../../core/declare'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import { promise } from '../../mountain/folk/rest-shed'
import { putCrates, rebuildFloor } from './fill'

/** Old rest platforms, one every five floors: a bench, a bedroll, the miners' crate and the way up. */

const mended = (): boolean => !!G.mine.Q().rest[G.mine.floor]?.fixed
/**
 * Tile coordinates times 32 pixels: the cat stands at x 624, y 467.2 after the repair.
 */
const MIDDLE = { x: 19.5 * 32, y: 14.6 * 32 }
const WORK = { minutes: 60, energy: 10 }

function build(): void {
  const { repair } = DATA.v117.rest
  // The choice hands over `build` even when its label says the materials fall short, so this check
  // is what stops an unpaid repair.
  if (!G.build.has(repair)) return G.audio.sfx('fail')
  const work = (): void => {
    G.build.consume(repair)
    // Must come before `rebuildFloor`, because `restObjects` reads this mark through `mended`.
    G.mine.Q().rest[G.mine.floor] = { fixed: true }
    G.S.minutes += WORK.minutes
    G.inv.spend(WORK.energy)
    rebuildFloor(MIDDLE.x, MIDDLE.y)
    G.save.write('platform')
  }
  const done = (): void => {
    G.audio.sfx('success')
    G.ui.toast('歇脚台修好了：能坐、能睡，也能寄放矿料。', 3)
  }
  G.transition.run(work, { time: 0.6, hold: 400, done })
}
function repair(): void {
  if (mended()) return G.ui.say('cat', '喵。', '【褡裢里是些修台子剩下的麻绳头。】')
  const { has, text } = G.build
  const need = DATA.v117.rest.repair
  const thought = `【这是一处前朝矿工歇脚的木台子，板子塌了一半，绳子烂了。修一修，能睡觉、能寄放矿料。要 ${text(need)}。】`
  G.ui.say('cat', '喵……', thought, () =>
    G.ui.choice(`修缮歇脚台（${text(need)}）`, [[has(need) ? '修' : '料不够', build], ['回头再说']]),
  )
}

/** All benches of the mine share the day's rests. */
function sit(): void {
  const { rest } = G.mine.Q()
  const { energy, minutes, perDay } = DATA.v117.rest.bench
  const day = G.hooks.dayKey()
  // The bench's record sits beside the floor entries, under the key `bench`. Another day replaces
  // it with a count of 0; otherwise `today` is the stored object itself, so `today.n++` changes
  // the saved state.
  const today = rest.bench?.day === day ? rest.bench : (rest.bench = { day, n: 0 })
  if (today.n >= perDay) return G.ui.toast('今天歇得够多了，该干活了。', 1.8)
  // With a maximum of 100, resting is refused from 94 upwards.
  if (G.S.energy >= G.S.maxEnergy - 6) return G.ui.toast('不累，先不歇。', 1.4)
  G.player.faceAim()
  const rested = (): void => {
    today.n++
    G.S.minutes += minutes
    restore(energy)
    G.ui.hud()
  }
  const done = (): void => {
    G.audio.sfx('chime')
    G.ui.toast(`坐着歇了一会儿，体力回来些（今天还能歇 ${perDay - today.n} 回）。`, 2.4)
  }
  G.transition.run(rested, { time: 0.45, hold: 350, done })
}

function lieDown(): void {
  if (G.transition.busy) return
  // Both marks are set before `sleep` is called. If no transition is running afterwards, the night
  // did not start and they are taken back.
  G.mine.sleepAt = G.mine.floor
  Object.assign(G.mountain, { restSlept: true, shedSleep: false })
  G.day.sleep()
  if (G.transition.busy) return
  // the night was refused: the next way home must not end here
  G.mine.sleepAt = 0
  G.mountain.restSlept = false
}

export const installers = [
  installer(
    'v117_base',
    (u) => {
      join('mine', {
        restObjects: (put) => {
          put('x_sack', 18.2, 13.3, { act: 'm7_repair', box: [-12, -10, 12, 0] })
          // An unmended floor ends here and gets just the sack and this prop.
          if (!mended()) return put('x_pickrust', 15.5, 12.6)
          put('x_lamppost', 16, 11.2)
          put('x_bench', 21, 11.7, { act: 'm7_bench', box: [-24, -10, 24, 2] })
          put('x_bedroll', 14, 16.6, { act: 'm7_bed', box: [-16, -8, 16, 0] })
          // nobody wakes in the dark
          put('oillamp', 12.8, 16.3)
          putCrates(put, [17.5, 17.9], [24.5, 17.9])
          put('x_bucket', 27, 12.6)
          put('x_basket', 27.2, 17.2)
          if (G.mine.Q().hoist) put('hoist_a', 24.4, 11.4, { act: 'm7_hoist', box: [-30, -14, 30, 2] })
        },
      })
      Object.assign(G.mine.acts, {
        m7_repair: repair,
        m7_bench: sit,
        m7_bed: () =>
          G.ui.choice(`在歇脚台睡一觉？（${promise()}，明早就在这儿醒来；洞里的东西会重新长出来）`, [
            ['睡', lieDown],
            ['再等等'],
          ]),
        m7_crate: () => G.mine.stashUI('歇脚台矿料箱'),
      } satisfies typeof G.mine.acts)
      things(u, {
        m7_repair: { label: () => (mended() ? '翻看褡裢' : '修缮歇脚台'), leads: true },
        m7_bench: { label: '坐下歇一歇', leads: true },
        m7_bed: { label: '睡一觉', leads: true },
        m7_crate: { label: '矿料箱', leads: true },
      })
    },
    2,
  ),
]
