/*
 * Greets the cat on a floor of the mine and shows the plaque with its number. `arrive` picks the
 * messages that fit the floor and spreads them over time by delays, while marks in the mine's
 * state keep the introductions from coming twice. `plaque` also creates the slot into which the
 * load text is written.
 */
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import { html } from '../../interface/kernel/html'
import { fill } from '../../interface/kernel/page'
import type { Chamber } from '../floor/floor.types'
import { isRest } from '../floor/floor.types'
import { tipOnce } from '../tips'

/** Of `mine`: what the cat is told of a floor. */
export interface Arriving {
  arrive: () => void
  /** Shows the floor's number and name. */
  plaque: () => void
}

/**
 * Keyed by the exact floor, so passing 16 or 31 brings no such message.
 */
const DEEPER: Record<number, readonly [text: string, seconds: number]> = {
  15: ['中层的洞厅大了，也更黑。水滴会灭火把，油灯不怕。', 3.6],
  30: ['深层到处是积水，河道要么涉过去，要么凿开绕路。', 3.6],
  45: ['古坑。矿工和山神庙的旧物就在这里，瘴气也重——先备好抵瘴茶。', 4],
}
const CHAMBERS: Record<Chamber, string> = {
  shed: '岩壁后面有一间矿工的窝棚。',
  remains: '这儿躺过一个人。',
  snakenest: '草垫堆里有窸窸窣窣的声音。',
  spring: '空气是温的，有水汽。',
  warning: '这一带立着塌方的告示。',
}
const ENTERED = [
  ['cat', '喵……', '【好黑。只有火把、油灯、火折子照出的一小圈亮——别摸黑走，小心脚下的裂缝。】'],
  ['cat', '喵。', '【镐敲岩，矿脉里有矿。挖空太多，岩顶会塌，木头撑一撑就稳了。】'],
] as const

/** True the first time. */
function first(mark: string): boolean {
  // Asking also sets the mark, so call it last in a condition, when the message will really be
  // shown.
  const marks = G.mine.Q().first
  if (marks[mark]) return false
  marks[mark] = 1
  return true
}
/** A word that comes a little later; a cat that has moved on doesn't hear it any more. */
function soon(ms: number, tell: () => void): void {
  // The map is remembered now and compared when the time is up; a changed map or a running
  // transition drops the message.
  const { map } = G.world
  setTimeout(() => {
    if (G.world.map === map && !G.transition.busy) tell()
  }, ms)
}

function arrive(): void {
  const { mine, ui } = G
  const { floor, gen } = mine
  mine.lastMin = -1
  const deeper = DEEPER[floor]
  // The very first visit takes precedence. The greeting of a deeper part is then neither shown nor
  // marked, and can still come later.
  if (first('enter')) soon(300, () => ui.dialog(ENTERED.map((line) => [...line])))
  else if (deeper && first(`seg${mine.segIdx()}`)) ui.toast(...deeper)
  if (isRest(floor) && first(`rest${floor}`)) ui.toast('一处旧歇脚台。', 2.4)
  // Looks at the current floor again when called, because the tip is handed this check along with
  // its delay of 3 seconds.
  const ruined = (): boolean => mine.floor === floor && !mine.Q().rest[floor]?.fixed
  if (isRest(floor) && ruined())
    tipOnce('rest', '台子塌了一半，当中搁着一只褡裢。过去翻翻，兴许修得好。', 3000, ruined)
  const room = gen?.special
  // A secret chamber isn't given away.
  if (room && !room.secret) soon(900, () => ui.toast(CHAMBERS[room.kind], 2.2))
  // The hint is dropped once the way down has been opened.
  if (gen?.down.hidden && !mine.st.downOpen)
    tipOnce('ladder', '这一层看不见往下的梯子，多半压在哪堆碎石底下。拿镐敲开看看。', 3400)
  mine.hudSeals()
}

function plaque(): void {
  if (typeof document === 'undefined') return
  const { floor } = G.mine
  let board = document.getElementById('mine-plaque')
  // The board is made once and reused for later floors.
  if (!board) {
    board = Object.assign(document.createElement('div'), { id: 'mine-plaque' })
    document.querySelector('.map-row')!.append(board)
  }
  const rest = isRest(floor)
  board.className = rest ? 'rest' : ''
  fill(
    board,
    html`<b>第 ${floor} 层</b><i>${rest ? '歇脚台' : DATA.v117.seg[G.mine.segIdx()]!.name}</i><span id="mine-carry"></span>`,
  )
  document.body.classList.add('in-mine')
  // A reused element doesn't replay its animations by itself, so each is cancelled and started
  // again.
  for (const moving of board.getAnimations()) {
    moving.cancel()
    moving.play()
  }
}

export const installers = [
  installer('v117_mine', () => void join('mine', { arrive, plaque, lastMin: -1 }), 3),
]
