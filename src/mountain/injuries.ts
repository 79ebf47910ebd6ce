/*
 * Applies what the wild does to the cat: the blow itself, the ailment that stays, and the slow
 * loss to poison, cold and a burning torch. `hurt` writes ailments into the saved state, and
 * `ails` reads them back for the seals, the cost of work and the walking speed. With each step of
 * play, on every map, the step at the end runs the clock drains unless time is paused, and
 * refreshes the seals. The counters of the drains live in a closure and are not saved.
 */
import { absDay } from '../calendar/days'
import { lose } from '../cat/strength'
import { join } from '../core/join'
import { installer } from '../core/units'
import { DATA, MANIFEST } from '../data'
import type { Hurt } from '../data/mountain/mountain.types'
import { SPOTS } from '../data/mountain/tuning'
import { G } from '../game'
import { sealRow } from '../interface/hud-seals'
import { eachStep, onMountain } from './module'

/** Of `mountain`: what the wild leaves behind. Works on every map, also underground. */
export interface Injuries {
  hurt: (kind: Hurt) => void
  /** Seconds left of a sting's blur. */
  swollenEye: number
  /** Shows the seals of what ails the cat. */
  hudSeals: () => void
}

/** Seconds for which a sting blurs the sight. */
const BLUR = 20

const AFTER: Record<Hurt, (first: boolean) => void> = {
  // The first bite costs energy and gives the hint, but doesn't poison.
  snake: (first) => {
    if (first) return G.ui.say('cat', '喵！！', '【被咬了一口！还好是条没毒的……下回拿竹杖探着走。】')
    G.S.v116.status.poison = true
    G.ui.say('cat', '喵……', '【伤口发麻——中毒了。得嚼解毒草药，山腰的韦二娘那儿有。】')
  },
  centipede: () => {
    // The stored day is today, so the swelling is over by itself when the day changes.
    G.S.v116.status.swell = absDay()
    G.ui.toast('被蜈蚣咬了，爪背肿了起来。今天干活要费劲些（抹药膏就消）。', 3)
  },
  boar: (first) => {
    G.S.v116.status.sprain = absDay()
    G.occupation.stop() // nobody keeps hold of a rod
    G.player.startAction('knock', 1.1)
    G.ui.toast(
      first
        ? '被野猪撞了个跟头！还好它撞完就跑了。往旁边让开就躲得过。'
        : '被野猪撞倒了，脚扭了一下，今天走不快。',
      3,
    )
  },
  hornets: () => {
    G.mountain.swollenEye = BLUR
    G.ui.toast('被马蜂蜇了！眼睛肿得看不清……', 2.6)
  },
}

function hurt(kind: Hurt): void {
  const { v116 } = G.S
  // Read before the flag is set below, or no injury would ever count as the first of its kind.
  const first = !v116[`hurt_${kind}`]
  v116[`hurt_${kind}`] = true
  // The first of each kind costs half: a loss of 15 becomes 7.5 and is rounded to 8.
  lose(Math.round(DATA.v116.hurt[kind] * (first ? 0.5 : 1)))
  G.camera.shake(0.18, 2)
  G.audio.sfx('fail')
  AFTER[kind](first)
  G.mountain.hudSeals()
  G.ui.hud()
}

type Ailment = 'poison' | 'swell' | 'sprain'
export function ails(what: Ailment): boolean {
  const since = G.S.v116.status[what]
  // Poison is a flag and lasts until it is cleared. The others hold a day number: a sprain stored
  // on day 40 holds on day 40 and is gone on day 41.
  return what === 'poison' ? !!since : typeof since === 'number' && since >= absDay()
}
const AILMENTS: Record<Ailment, string> = {
  poison: '中毒：体力一直往下掉，嚼解毒草药才好',
  swell: '红肿：今天干活更累，抹药膏就消',
  sprain: '扭伤：今天走不快，抹药膏就好',
}

function showAilments(): () => void {
  const show = sealRow('hud-seals')
  // The ailments last shown, as one string. This runs with every step, and comparing strings
  // spares the seals a redraw while nothing has changed.
  let shown = ''
  return () => {
    let now = ''
    for (const key in AILMENTS) if (ails(key as Ailment)) now += ` ${key}`
    if (now === shown) return
    shown = now
    // Each key was added with a space before it, so the first piece of the split is empty and is
    // dropped.
    const list = now.split(' ').slice(1) as Ailment[]
    show(list.map((key) => ({ title: AILMENTS[key], src: MANIFEST.v116.seals[key] })))
  }
}

/** Under the roof of the rest shed the cold isn't felt. */
const SHELTER = 110
const sheltered = (): boolean => {
  const [x, y] = SPOTS.restShed
  // 110 pixels, about three and a half tiles around the shed, and only once it is built.
  return !!G.S.v116.restShed && Math.hypot(G.player.x - x * 32, G.player.y - y * 32) < SHELTER
}

/** What goes on with the clock: poison, cold and a burning torch, each counted in seconds of play. */
function drains(): () => void {
  // Time gathered towards the next loss. Leaving the cold keeps its count, so stepping in and out
  // doesn't start it afresh.
  const spent = { poison: 0, cold: 0, torch: 0 }
  let seen = -1
  // Takes `energy` once for each full `every` and keeps the remainder: with 7 gathered, 5 more and
  // an `every` of 10, it takes once and keeps 2. Returns whether anything was taken; inside this
  // function it hides the imported `lose`.
  const lose = (what: 'poison' | 'cold', seconds: number, every: number, energy: number): boolean => {
    const before = spent[what]
    for (spent[what] += seconds; spent[what] >= every; spent[what] -= every) G.inv.spend(energy)
    return before + seconds >= every
  }
  const burn = (seconds: number): void => {
    spent.torch += seconds
    if (spent.torch < DATA.v116.torchHours * 60) return
    // Starts from zero without carrying a surplus, so one call burns at most one torch, however
    // much time has passed.
    spent.torch = 0
    G.inv.takeId('pine_torch')
    G.ui.hotbar()
    G.ui.toast(G.inv.count('pine_torch') ? '一支火把烧完了，换了一支。' : '最后一支火把烧完了。', 2)
  }
  return () => {
    const minute = Math.floor(G.S.minutes)
    // The first call only notes the time. Later, minutes skipped in one go count in full, such as
    // the 120 for building the shed; when the clock goes back for a new day, nothing is taken.
    const passed = seen < 0 ? 0 : minute - seen
    seen = minute
    if (passed <= 0) return
    const seconds = G.time.rt(passed)
    const { cold, status } = DATA.v116
    const { v116 } = G.S
    if (ails('poison')) lose('poison', seconds, status.poisonEvery, status.poisonDrain)
    const lit = G.mountain.torchLit()
    if (onMountain() && minute / 60 >= cold.from && !lit && !sheltered()) {
      const felt = lose('cold', seconds, cold.every, cold.drain)
      // The hint waits for the first real loss, not for the first cold minute, and is shown once
      // per save.
      if (felt && !v116.coldTip) {
        v116.coldTip = true
        G.ui.toast('山上的夜比村里冷得多，身上越来越乏。点支火把，或者早点下山。', 3.4)
      }
    }
    if (lit) burn(seconds)
    if (onMountain() && G.S.energy <= 0 && !G.transition.busy) G.mountain.mtnFaint()
  }
}

export const installers = [
  installer(
    'v116_mtn',
    (u) => {
      // Made once at installation, so the counters carry on across maps.
      const tick = drains()
      join('mountain', { hurt, swollenEye: 0, hudSeals: showAilments() })
      u.extend('inv', 'spend', (prev) => (energy) => {
        // Gains pass unchanged, as only positive amounts are costs. Poison and cold also spend
        // through here, so a swelling makes them dearer too.
        prev(energy > 0 && ails('swell') ? Math.round(energy * DATA.v116.status.swellMul) : energy)
      })
      u.extend('load', 'speedMul', (prev) => () => prev() * (ails('sprain') ? DATA.v116.status.sprainMul : 1))
      eachStep(
        u,
        'ailments',
        (dt) => {
          if (!G.time.paused) tick()
          G.mountain.hudSeals()
          // the blur stays for the next visit while the cat is elsewhere
          if (onMountain() && !G.ui.blocking() && !G.transition.busy)
            G.mountain.swollenEye = Math.max(0, G.mountain.swollenEye - dt)
        },
        { everywhere: true },
      )
    },
    6,
  ),
]
