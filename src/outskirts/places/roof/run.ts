import { inHand } from '../../../core/input/button-words'
import { installer } from '../../../core/units'
import { SEGMENT } from '../../../data/outskirts/places/roof'
import { G } from '../../../game'
import { html } from '../../../interface/kernel/html'
import type { Occupation } from '../../../minigames/occupation'
import type { SoundName } from '../../../data/sound/names'
import { spst } from '../records'
import { Chase, GAPMAX, type Happening, type Lane, LANES, type Obstacle, RUN_DUR } from './chase'
import { allPaid, payRun } from './pay'
import { chimesDue, giveChimes, roofStrip, takeRunChime } from './errands'

/** A run from the red line until the cat is back on the deck. */
export const running = {
  chase: null as Chase | null,
  /** Segments that the run has turned back: what lies behind the roofs goes by how far the cat has run. */
  turns: 0,
  /** Seconds before another one may begin. */
  cool: 0,
  /** Moments of the last take-off, landing and chime. */
  jumped: -9,
  landed: -9,
}
const DECK = { x: 10.5 * 32, y: 5.6 * 32 }
/** Chimes taken within so many seconds of each other climb a scale. */
const SCALE = { within: 1.1, rates: [1, 1.122, 1.26, 1.498, 1.682, 2] }
/** Below this distance the heart is heard. */
export const NEAR = 70
/** Dust flies up after so many seconds, sooner the faster the cat. */
const PUFF = 0.11

const FRESH = {
  text: '',
  first: false,
  asked: false,
  home: false,
  hud: 0,
  beat: 0,
  puff: 0,
  row: 0,
  rang: -9,
}
const inner = { ...FRESH }
const sfx = (name: SoundName, rate?: number): void => void G.audio.sfx(name, rate)
const float = (text: string, up: number, x = G.player.x): void => G.ui.floatText(x, G.player.y - up, text)

function strip(): void {
  const r = running.chase!
  if (r.over) {
    const how = { win: '跑赢了！', lose: '被虎子按住了……', quit: '不跑了' }[r.over]
    return G.spaces.spHud(html`${how}`)
  }
  const share = r.gap / GAPMAX
  const tone = share < 0.3 ? '#d8523c' : share < 0.55 ? '#e0a23c' : '#7fb05a'
  const bar = `--fill:${Math.round(100 * Math.max(0, share))}%;--tone:${tone}`
  G.spaces.spHud(
    html`还要撑 <b>${Math.max(0, Math.ceil(RUN_DUR - r.t))}</b> 秒 <i>·</i> 距离 <s style="${bar}"></s>
      <i>·</i> 得分 <b>${r.score}</b>${allPaid() && '（今天换满了）'}`,
  )
}

function ring({ gold, x }: Obstacle): void {
  const r = running.chase!
  inner.row = r.t - inner.rang < SCALE.within ? Math.min(inner.row + 1, SCALE.rates.length - 1) : 0
  inner.rang = r.t
  sfx('chime', SCALE.rates[inner.row])
  G.world.burst(x, r.ly - 24, 'coin', gold ? 18 : 8)
  float(gold ? '金风铃 +30' : '+10', 54)
  takeRunChime()
}
const CRIES = { lamp: '绊了一下！', chim: '咚！撞上烟囱', bird: '扑棱棱——', chime: '' }
function stumble(text: string, birds = false): void {
  const { x, y } = G.player
  G.camera.shake(0.22, 3)
  sfx('stone')
  if (birds) sfx('twig')
  G.input.haptic(30)
  G.world.burst(x + 10, y - 8, birds ? 'feather' : 'tile', birds ? 17 : 9)
  float(text, 50)
}
/** Everything moves back together, so that nobody sees it. */
function turnBack(): void {
  running.turns++
  G.camera.x -= SEGMENT
  G.ui.shiftFloats(-SEGMENT)
  const { particles, birds, butterflies } = G.world
  for (const flying of [particles, birds, butterflies]) for (const one of flying) one.x -= SEGMENT
}
const HAPPENS: Record<Happening, (at?: Obstacle) => void> = {
  lane: () => sfx('ui'),
  jump: () => {
    running.jumped = running.chase!.t
    sfx('pounce')
  },
  land: () => {
    running.landed = running.chase!.t
    G.world.burst(running.chase!.x, running.chase!.ly - 1, 'dust', 6)
  },
  alley: () => stumble('脚下一空！'),
  hit: (o) => stumble(CRIES[o!.k], o!.k === 'bird'),
  chime: (o) => ring(o!),
  birds: (o) => G.ui.floatText(o!.x, LANES[o!.lane] - 40, '鸽子！换道！'),
  wrap: turnBack,
  win: () => finish(),
  lose: () => finish(),
}

function finish(): void {
  const r = running.chase!
  if (typeof document !== 'undefined') document.body.classList.remove('roofrun191')
  inner.text = payRun(r)
  if (r.over === 'lose') {
    sfx('fail')
    G.camera.shake(0.3, 4)
    float('被按住了！', 74) // above the cry of the last stumble
  } else if (r.over === 'win') {
    const record = spst().roof
    inner.first = !record.won
    record.won = 1
    record.wins = (record.wins ?? 0) + 1
    sfx('success')
    float('呼……呼……', 54, r.x - r.gap)
  }
  strip()
}
/** The player has had enough. */
export function quit(): void {
  const r = running.chase
  if (!r || r.over) return
  r.over = 'quit'
  finish()
}

function tellEnd(): void {
  if (running.chase!.over === 'lose') {
    G.ui.dialog(
      [
        ['虎子', '（一爪子把你按在瓦片上，舔了舔你的脑袋，扭头走了。）'],
        ['cat', '喵呜……', `【被追上了。${inner.text}。回晒台歇歇，再跑过红线重来。】`],
      ],
      backToDeck,
    )
  } else {
    const again = `【又撑满一分钟，虎子蹲在屋脊上舔爪子。${inner.text}。】`
    G.ui.dialog(
      inner.first
        ? [
            ['cat', '喵！！', '【撑满一分钟——虎子喘着气蹲在了屋脊上，不追了。】'],
            ['虎子', '（扭过头去，尾巴尖却轻轻晃了两下。）'],
            ['cat', '喵～', `【${inner.text}。秘密小屋的门，大概肯开了。】`],
          ]
        : [['cat', '喵！', again]],
      backToDeck,
    )
  }
}
function backToDeck(): void {
  // another fade would swallow this one: it is asked for again with every step
  if (inner.home || G.transition.busy) return
  inner.home = true
  G.transition.run(
    () => {
      stopChase()
      running.cool = 1.2
      G.player.place(DECK.x, DECK.y, 'right')
      G.camera.snap()
      roofStrip()
    },
    { time: 0.35, hold: 120, done: () => chimesDue() && giveChimes() },
  )
}

/** Clears a run away, paid or not. */
export function stopChase(): void {
  if (!running.chase) return
  running.chase = null
  running.turns = 0
  G.occupation.done(RUN)
}
export function startChase(): void {
  const { x, y } = G.player
  const r = new Chase(x, y, (what, at) => HAPPENS[what](at))
  Object.assign(running, { chase: r, turns: 0, jumped: -9, landed: -9 })
  Object.assign(inner, FRESH)
  G.occupation.begin(RUN)
  sfx('meow', 0.9)
  G.camera.shake(0.25, 2)
  float('虎子追来了！', 54)
  const record = spst().roof
  if (!record.runTip) {
    record.runTip = 1
    // only a stick with a place of its own stays in the picture
    const thumb =
      G.stickSettings.mode === 'fixed' ? '上下推摇杆，或点别处的上半 / 下半屏换道' : '点屏幕上半 / 下半换道'
    const ways = [
      inHand(thumb, '按 W / S 换道', '上下推摇杆换道'),
      `矮的碎瓦堆和巷口按${inHand('「扑」', '空格', ' X 键')}跳，高的烟囱和鸽子只能换道`,
    ]
    G.ui.toast([...ways, '风铃 = 分数，分数换钱（每天有上限）'].join('　'), 6)
  }
  strip()
}

function steer(r: Chase): void {
  const { move } = G.input
  if (move.y < -0.5) r.setLane(0)
  else if (move.y > 0.5) r.setLane(1)
  if (G.input.hit('k', ' ', 'btn_pounce')) r.leap()
}
/** Dust at both cats' heels, and the heart that beats with the red edge. */
function feel(r: Chase, dt: number): void {
  inner.puff -= dt
  if (inner.puff <= 0 && !r.jump) {
    inner.puff = (PUFF * 150) / r.v
    G.world.burst(r.x - 10, r.ly, 'dust', 1)
    G.world.burst(r.x - r.gap - 12, r.tly, 'dust', 2)
  }
  if (r.gap >= NEAR) return
  inner.beat -= dt
  if (inner.beat > 0) return
  inner.beat = Math.PI / (4 + 5 * (1 - r.gap / NEAR))
  G.audio.tone(62, 0.13, 'sine', 0.3)
}

/** One step while there is a run, finished or not. */
export function stepRun(dt: number): void {
  const r = running.chase!
  if (r.over) after(r, dt)
  else if (!G.transition.busy) {
    steer(r)
    r.step(dt)
    feel(r, dt)
  }
  if (!running.chase) return
  G.player.x = r.x
  G.player.y = r.ly
  inner.hud -= dt
  if (inner.hud > 0) return
  inner.hud = 0.2
  strip()
}
function after(r: Chase, dt: number): void {
  r.settle(dt)
  if (r.over === 'quit') return backToDeck()
  if (r.overT > 1.1 && !inner.asked) {
    inner.asked = true
    tellEnd()
  } else if (inner.asked && r.overT > 1.4) backToDeck() // the talk was closed by something else
}

const RUN: Occupation = {
  marker: 'roofrun191',
  end: stopChase,
  update: (dt) => {
    const P = G.player
    const { v } = running.chase!
    Object.assign(P, {
      state: 'move',
      life: null,
      idleT: 0,
      pz: null,
      dir: 'right',
      lastH: 'right',
      vx: v,
      vy: 0,
    })
    P.setAnim(v > 20 ? 'run' : 'idle')
    if (v > 20) P.animT += dt * Math.max(0.2, v / 120 - 1)
  },
}

export const tap = (lane: Lane): void => {
  const r = running.chase
  if (r && !r.over) r.setLane(lane)
}

export const installers = [
  installer('v190_space3', () => {
    Object.assign(running, { chase: null, turns: 0, cool: 0 })
    G.outskirts.roofDbg = { state: () => running.chase }
  }),
]
