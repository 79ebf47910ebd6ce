import { join } from '../../core/join'
import { clock } from '../../core/time/now'
import { installer } from '../../core/units'
import { FACING } from '../../cat/steps/walk'
import { DATA } from '../../data'
import type { FishDef } from '../../data/types'
import { G } from '../../game'
import type { Occupation } from '../occupation'
import * as feel from './feel'
import { drawLine, showCatch } from './fishing.draw'
import { newReel, type Reel, stepReel } from './reel'
import { callThumb, drawReel, hideReel, showReel } from './reel-bar'

type At = { x: number; y: number }
type Stage = 'charge' | 'cast' | 'wait' | 'bite' | 'game'
export interface Fishing {
  /** Null while nobody fishes. */
  st: Stage | null
  /** Seconds in this stage. */
  t: number
  /** Of the cast, 0 to 1. */
  power: number
  /** The bobber, while a cast is out. */
  bob: At | null
  waitFor: number
  /** The fish under the bobber. */
  fish: FishDef | null
  game: Reel | null
  /** The button doesn't cast before this time (ms). */
  coolUntil: number
  begin: () => void
  update: (dt: number) => void
  /** Puts the rod away, whatever the cat was waiting for. */
  end: (message?: string, caught?: boolean) => void
  /** The fish that bites. */
  pick: () => FishDef
  startGame: () => void
  updateGame: (dt: number, held: boolean) => void
  drawWorld: Occupation['draw'] & {}
}

const PRESS = ['j', 'f', 'e', ' ', 'mouseL', 'btn_act']
const QUIT = ['k', 'q', 'Escape', 'btn_pounce']
const WALKING = 0.55
const BROKEN = '钓竿坏了，去竹编摊找周婶修一修。'
const FLIGHT = 0.5
const PATIENCE = 1
const ENERGY = 4
/** Tiles: how far a full cast goes beyond a weak one, how near and how far a bobber may land. */
const REACH = 3.2
const [NEAR, FAR] = [0.8, 5]

/** The stick was pushed when the rod came out: that is no wish to leave. */
let pushing = false
let clicks = 0
let dripping = 0

const enter = (st: Stage): void => void Object.assign(G.fishing, { st, t: 0 })
const sfx = (name: Parameters<NonNullable<typeof G.audio>['sfx']>[0], how?: number): void =>
  G.audio.sfx(name, how)

/** The point so many tiles ahead of the cat, where there is water. */
function waterAt(tiles: number): At | null {
  const { x, y, dir } = G.player
  const [dx, dy] = FACING[dir]
  const at = { x: x + dx * tiles * 32, y: y - 6 + dy * tiles * 32 }
  return G.world.isWater(Math.floor(at.x / 32), Math.floor(at.y / 32)) ? at : null
}
/** A hole in the ice lies in the middle of its tile. */
const middle = ({ x, y }: At): At => ({ x: 32 * Math.floor(x / 32) + 16, y: 32 * Math.floor(y / 32) + 17 })
/** Where a cast comes down: as far as it was meant, else nearer, else farther. */
function landing(power: number): At | null {
  const aimed = 1 + power * REACH
  for (let d = aimed; d >= NEAR; d -= 0.25) {
    const at = waterAt(d)
    if (at) return at
  }
  for (let d = aimed; d <= FAR; d += 0.25) {
    const at = waterAt(d)
    if (at) return at
  }
  return null
}

/** No more rod, line or reel, whatever ended it. */
function clear(): void {
  Object.assign(G.fishing, { st: null, bob: null, fish: null, game: null })
  G.fishing.coolUntil = clock.tick() + DATA.v112.fishCooldown * 1000
  hideReel()
  const P = G.player
  if (P.state === 'fish') {
    P.state = 'move'
    P.setAnim('idle')
  }
  Object.assign(P, { repeatT: DATA.v112.fishCooldown, canRepeat: false, buffer: 0 })
}
const ROD: Occupation = {
  marker: 'fishing',
  pounce: '收竿',
  keys: QUIT,
  end: clear,
  update: (dt) => {
    if (!G.ui.blocking() && !G.transition.busy) G.fishing.update(dt)
  },
  draw: (ctx) => G.fishing.drawWorld(ctx),
}

function cast(): void {
  const F = G.fishing
  if (!G.inv.wear('rod')) return F.end(BROKEN)
  G.inv.spend(ENERGY)
  F.bob = landing(F.power)
  if (!F.bob) return F.end('鱼线落在岸上了。')
  if (G.world.frozen) F.bob = middle(F.bob)
  enter('cast')
  sfx('cast')
}
function land(): void {
  const F = G.fishing
  const { rnd } = G.util
  const { x, y } = F.bob!
  enter('wait')
  sfx('splash')
  feel.ring(x, y, 26)
  feel.splash(x, y, 7, 70)
  if (!G.S.stats.fish) G.ui.toast(`浮漂一沉，就再按${G.input.touch ? '「互动」' : '一下'}。`, 3)
  F.waitFor = rnd(1.6, 5.5) * (G.S.weather === 'rain' ? 0.7 : 1) * (0.8 + (1 - F.power) * 0.3)
}
/** All of it in this very step: who sees or hears a part of it late, answers late. */
function bite(): void {
  const { x, y } = G.fishing.bob!
  enter('bite')
  sfx('bite')
  G.input.haptic([18, 40, 18])
  callThumb(true)
  feel.ring(x, y, 34)
  feel.splash(x, y, 12, 90)
}

const STEPS: Record<Stage, (dt: number, press: boolean) => void> = {
  charge: () => {
    const F = G.fishing
    F.power = 0.5 - 0.5 * Math.cos(3.2 * F.t)
    if (!G.input.holdUse()) cast()
  },
  cast: () => {
    if (G.fishing.t >= FLIGHT) land()
  },
  wait: (_, press) => {
    const F = G.fishing
    if (press) return F.end('收线了，什么也没有。')
    if (!F.fish && F.t >= F.waitFor - feel.SHADOW) F.fish = F.pick()
    if (F.t >= F.waitFor) bite()
  },
  bite: (_, press) => {
    const F = G.fishing
    if (press) F.startGame()
    else if (F.t > PATIENCE) F.end('鱼跑掉了……下次要快一点。')
  },
  game: (dt) => G.fishing.updateGame(dt, G.input.holdUse()),
}

function caught({ id, diff }: FishDef): void {
  const F = G.fishing
  const { x, y } = F.bob!
  G.inv.hold182(id, 1)
  G.S.stats.fish++
  const length = Math.round(G.util.rnd(12, 30) * (1 + diff))
  sfx('catch')
  feel.ring(x, y, 52)
  feel.splash(x, y, 40, 190)
  G.camera.shake(0.16, 2)
  G.input.haptic(30)
  G.ui.floatText(G.player.x, G.player.y - 84, `钓到了 ${DATA.items[id]!.name}！ ${length}cm`)
  showCatch(id)
  G.quest.check()
  F.end(undefined, true)
}
function fight(F: Fishing, dt: number): void {
  const { diff } = F.fish!
  const { inside, prog } = F.game!
  clicks -= dt
  if (inside && clicks <= 0) {
    clicks = feel.click(prog)
    sfx('reel', feel.pitch(prog))
  }
  dripping -= dt
  if (dripping > 0) return
  dripping = 1 / feel.drops(diff, inside)
  feel.splash(F.bob!.x, F.bob!.y, 1, 110)
  if (G.util.rnd(0, 1) < 0.14) feel.ring(F.bob!.x, F.bob!.y, 30)
}

const fishing: Fishing = {
  ...{ st: null, t: 0, power: 0, bob: null, waitFor: 0, fish: null, game: null, coolUntil: 0 },

  begin: () => {
    const F = G.fishing
    const P = G.player
    if (clock.tick() < F.coolUntil) return
    if (G.inv.broken('rod')) {
      G.ui.toast(BROKEN)
      return sfx('fail')
    }
    if (G.S.energy <= 0) return G.ui.toast('太累了，钓不动了……先吃点东西或睡一觉吧。')
    if (![1, 2, 3, 4, 5].some(waterAt)) return G.ui.toast('要面朝水面才能抛竿哦。', 1.4)
    G.occupation.begin(ROD)
    Object.assign(P, { state: 'fish', life: null, idleT: 0, vx: 0, vy: 0 })
    P.setAnim('fish')
    F.power = 0
    pushing = true
    enter('charge')
  },

  update: (dt) => {
    const F = G.fishing
    if (!F.st) return
    if (F.st !== 'game') {
      const push = Math.hypot(G.input.move.x, G.input.move.y) > WALKING
      if (!push) pushing = false
      if ((push && !pushing) || G.input.hit(...QUIT))
        return F.end(F.st === 'charge' ? undefined : '收起了钓竿。')
    }
    F.t += dt
    STEPS[F.st](dt, G.input.hit(...PRESS))
  },

  end: (message, won = false) => {
    const fished = G.fishing.st !== null
    clear()
    G.occupation.done(ROD)
    if (message) G.ui.toast(message, 1.6)
    if (!fished) return
    G.player.startAction(won ? 'hop' : 'groom', won ? 0.5 : 0.55)
    // the press that ended it is no wish for the next thing
    if (G.player.action) G.player.action.noRepeat = true
  },

  /** The codex knows the parts of the stream and chooses first. */
  pick: () => {
    const { season, day, minutes, weather } = G.S
    const fits = ({ seasons, t, weather: skies }: FishDef): boolean =>
      seasons.includes(season) && minutes >= t[0] * 60 && minutes < t[1] * 60 && skies.includes(weather)
    const all = DATA.fish.filter(fits)
    const today = all.filter(({ days }) => !days || (day >= days[0] && day <= days[1]))
    const pool = today.length ? today : all.length ? all : DATA.fish.slice(0, 1)
    return G.util.weighted(pool.map((fish) => [fish, fish.w] as const))
  },

  startGame: () => {
    const F = G.fishing
    F.game = newReel(F.fish!)
    enter('game')
    clicks = dripping = 0
    feel.splash(F.bob!.x, F.bob!.y, 22, 130)
    G.camera.shake(0.12, 1)
    callThumb(false)
    showReel()
  },
  updateGame: (dt, held) => {
    const F = G.fishing
    const game = F.game!
    const fish = F.fish!
    stepReel(game, fish, dt, held)
    if (game.prog >= 1) return caught(fish)
    if (game.prog <= 0) {
      sfx('fail')
      return F.end(`${DATA.items[fish.id]!.name}挣脱了鱼钩……`)
    }
    fight(F, dt)
  },
  drawWorld: (ctx) => {
    drawLine(ctx)
    drawReel()
  },
}

export const installers = [installer('fishing', () => void join('fishing', { ...fishing }))]
