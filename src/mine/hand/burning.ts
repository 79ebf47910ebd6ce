/*
 * Charges the passing of game time to the torch, the lamp oil and the tea, and lets dripping water
 * put the torch out. The tick turns whole minutes of the clock into seconds of play and hands them
 * to `minutes`, which burns what is alight. How far each has run down is kept in the state from
 * `mine.Q()`.
 */
import { join } from '../../core/join'
import { random } from '../../core/random'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'

/** Of `mine`: what light and tea cost. */
export interface Burning {
  /** Seconds of running clock have passed. */
  minutes: (seconds: number) => void
  /** Towards the next drop of water. */
  dripAcc: number
}

function burnTorch(seconds: number): void {
  const { inv, mine, ui } = G
  const Q = mine.Q()
  Q.torchMin += seconds
  if (Q.torchMin < DATA.v117.light.torchMinutes) return
  // Time beyond the end of this torch is dropped, not taken from the next one, which starts
  // alight.
  Q.torchMin = 0
  Q.torchOut = false
  inv.takeId('pine_torch')
  ui.toast(inv.has('pine_torch') ? '一支火把烧完了，换了一支。' : '最后一支火把烧完了。', 2.2)
}
function burnOil(seconds: number): void {
  const Q = G.mine.Q()
  Q.oil = Math.max(0, Q.oil - seconds)
  if (Q.oil) return
  G.ui.toast(G.inv.has('lamp_oil') ? '油灯的油烧干了，拿灯油添上。' : '油灯灭了，没油了。', 2.6)
}
/** Water falls from the roof, most of all in the third depth. */
function drip(seconds: number): void {
  const { mine, player, ui } = G
  const Q = mine.Q()
  const { every, chance } = DATA.v117.light.drip
  mine.dripAcc += seconds
  // A long step rolls once for each full span: with `every` at 10, 25 seconds give two rolls and
  // leave 5 if both miss.
  while (mine.dripAcc >= every) {
    mine.dripAcc -= every
    if (random() >= chance * (mine.segIdx() === 2 ? 1.6 : 1)) continue
    Q.torchOut = true
    mine.snd('drip')
    ui.floatText(player.x, player.y - 56, '嗒——火把灭了')
    if (!Q.dripTip) ui.toast('洞顶的水滴灭了火把。带个火折子能点回来，油灯不怕水。', 3.4)
    Q.dripTip = 1
    return
  }
}

function minutes(seconds: number): void {
  const { mine } = G
  const Q = mine.Q()
  const lamp = mine.lightNow().kind === 'lamp'
  // A function, since `burnTorch` may use up the last torch: it has to be asked again before the
  // drip.
  const torch = (): boolean => mine.holdingTorch() && !Q.torchOut
  if (torch()) burnTorch(seconds)
  if (lamp) burnOil(seconds)
  Q.tea = Math.max(0, Q.tea - seconds)
  if (torch() && !(mine.hasLamp() && Q.oil > 0) && mine.segIdx() > 0) drip(seconds)
}

export const installers = [
  installer(
    'v117_dig',
    (u) => {
      join('mine', { minutes, dripAcc: 0 })
      u.extend('mine', 'tick', (prev) => (dt) => {
        prev(dt)
        const { mine, transition, ui } = G
        if (ui.blocking() && !transition.busy) return
        const now = Math.floor(G.S.minutes)
        // Only a forward step is charged: from 600 to 603 it is 3 minutes, while a negative
        // `since` just sets the mark.
        const since = mine.lastMin
        mine.lastMin = now
        // A new day, or the clock of the mine was turned back.
        if (since >= 0 && now > since) mine.minutes(G.time.rt(now - since))
      })
    },
    7,
  ),
]
