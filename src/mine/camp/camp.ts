/*
 * Lets the player build the hoist at the mine's camp, hang a chain on it and ride down. The flags
 * `hoist` and `chain` in `G.mine.Q()` carry the progress: they choose the menu's entries, the
 * object set in the camp and the one outside on `houshan`. Both jobs run as a transition that does
 * the work first and reports it afterwards.
 */
import { loadStep, things } from '../../core/declare'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { DATA, MANIFEST } from '../../data'
import { G } from '../../game'
import type { Option } from '../../interface/interface.types'
import { restFloors } from './basket'
import { putCrates, rebuildFloor } from './fill'

/** The camp at the mouth of the mine, and its hoist. */

/** Of `mine` and of `mineTrade`. */
export interface Camp {
  campBuild: () => void
}
export interface Chain {
  /** Hangs a chain of the bag on the hoist. */
  fitChain: () => void
}

const WORK = { minutes: 90, energy: 12 }
const CHAIN = { minutes: 40, energy: 8 }
/**
 * Tiles turned into pixels: 23.3 and 8.4 give 745.6 and 268.8.
 */
const MOUTH = [23.3 * 32, 8.4 * 32] as const

function build(): void {
  const { hoist } = DATA.v117.gate
  if (!G.build.has(hoist))
    return G.ui.say(
      'cat',
      '喵……',
      `【装辘轳要 ${G.build.text(hoist)}。装好以后，能坐吊篮直接下到走过的歇脚台。】`,
    )
  const work = (): void => {
    G.build.consume(hoist)
    // The flag must be set before `rebuildFloor`, because `campObjects` reads it to choose between
    // beam and finished hoist. Saving comes last so that the price, time and energy spent are in
    // it.
    G.mine.Q().hoist = true
    G.S.minutes += WORK.minutes
    G.inv.spend(WORK.energy)
    rebuildFloor()
    G.save.write('hoist')
  }
  const done = (): void => {
    G.audio.sfx('success')
    G.ui.toast('辘轳架起来了。以后能坐吊篮直接下到走过的歇脚台。', 3.2)
  }
  G.transition.run(work, { time: 0.6, hold: 400, done })
}

function fitChain(): void {
  const work = (): void => {
    G.inv.takeId('iron_chain')
    G.mine.Q().chain = true
    G.S.minutes += CHAIN.minutes
    G.inv.spend(CHAIN.energy)
    G.ui.hotbar()
    G.save.write('chain')
  }
  const done = (): void => {
    G.audio.sfx('success')
    G.ui.toast('铁链挂上了。吊篮三分钟就到，绳子也不用换了。', 3.2)
  }
  // Without a chain in the bag nothing happens, and nothing is said.
  if (G.inv.has('iron_chain')) G.transition.run(work, { time: 0.6, hold: 400, done })
}

function hoist(): void {
  const { chain, hoist: built } = G.mine.Q()
  const floors = restFloors()
  const options: Option[] = []
  // Called through `G.mine`, so that an extension of `campBuild` takes effect here too.
  if (!built) options.push([`装辘轳吊篮（${G.build.text(DATA.v117.gate.hoist)}）`, () => G.mine.campBuild()])
  else {
    if (floors.length)
      options.push([`坐吊篮下到歇脚台（${floors.length} 处）`, () => G.mineTrade.basketFloors(floors)])
    if (!chain && G.inv.has('iron_chain')) options.push(['换上铁链', () => G.mineTrade.fitChain()])
    // An entry without an action: it merely tells why there is no ride yet. The chain can be
    // fitted all the same.
    if (!floors.length) options.push(['还没走到过歇脚台'])
  }
  const title = !built
    ? '营地里立着一副空的辘轳架，绳子和滑轮还没装。'
    : chain
      ? '营地的辘轳换了铁链，吊篮稳稳当当。'
      : '营地的辘轳架好了。走到过的歇脚台，吊篮都能直接下去。'
  G.ui.choice(title, [...options, ['再想想']])
}

export const installers = [
  installer(
    'v117_base',
    (u) => {
      join('mineTrade', { fitChain })
      join('mine', {
        campBuild: build,
        campObjects: (put) => {
          put('shed', 13.4, 14.7)
          put('x_lamppost', 6.2, 12.9)
          put('x_lamppost', 19, 12.2)
          put('x_bench', 18.3, 19.3, { act: 'm7_bench', box: [-24, -10, 24, 2] })
          putCrates(put, [6.9, 19.4], [11.3, 19.6])
          // Both states of the hoist share one act, so the same menu opens before and after
          // building.
          if (G.mine.Q().hoist) put('hoist_a', 15.4, 19.7, { act: 'm7_camphoist', box: [-30, -14, 30, 2] })
          else {
            put('hoist_beam', 15.4, 19.6, { act: 'm7_camphoist', box: [-30, -8, 30, 2] })
            put('x_sack', 17.4, 20.3)
          }
          put('x_bucket', 9.6, 12.5)
          put('x_basket', 4.9, 15.7)
          put('x_pickrust', 13.3, 18)
          put('x_hat', 5.5, 20.1)
        },
      })
      Object.assign(G.mine.acts, { m7_camphoist: hoist } satisfies typeof G.mine.acts)
      things(u, {
        m7_camphoist: {
          // A function, so the label follows the flag without being declared again.
          label: () => (G.mine.Q().hoist ? '辘轳吊篮' : '辘轳架（还没装）'),
          leads: true,
        },
      })
      loadStep(u, 'houshan', 'the hoist at the mouth', (world) => {
        // The hoist appears outside from the first load after it was built.
        if (!G.mine.Q().hoist) return
        // Not awaited: the object is placed at once, whether or not its picture has arrived.
        void G.assets.load([MANIFEST.objects['m7_hoist_a']!.body!])
        world.addObj('m7_hoist_a', ...MOUTH)
        world.rebuild()
      })
    },
    4,
  ),
]
