import { guard } from '../../core/guard'
import { join } from '../../core/join'
import { clock } from '../../core/time/now'
import { installer } from '../../core/units'
import { placing } from '../../build/home/placing'
import type { Mark } from '../../calendar/calendar.types'
import { DATA } from '../../data'
import { outlived } from '../../farm/crop-seasons'
import { G } from '../../game'
import { html } from '../kernel/html'
import { from, sound } from '../kernel/page'

declare module '../../farm/farm.types' {
  interface FieldCare {
    /** What today holds, at most six lines. */
    dayLines: () => Mark[]
    /** Shows the morning's note, once a day, if there is anything to tell and nothing in the way. */
    showRemind: () => void
    /** Waits for a quiet moment to show it. */
    schedule: () => void
  }
}

const POLL_MS = 600
const POLLS = 60
/** The date card has its moment first. */
const WAIT = 7
/**
 * Polls after a page or a map has closed: what it left behind, such as a new building or a message, is looked at first.
 */
const PAUSE = 7
/** A cat that stands this long, in seconds, isn't just turning round. */
const STILL = 0.8
/** A key pressed within so many ms was meant for the cat's work: it doesn't put away what nobody has seen yet. */
const UNSEEN = 600
const MOST = 6
const TERM = '节'
const NEXT_FAIR = '明天村里逢五赶集。'

const tomorrow = (): number => (G.S.day % DATA.cfg.seasonDays) + 1
const outskirtsFair = (day: number): boolean => G.outskirts.opened() && DATA.v190.fair.days.includes(day)

/** Crops that the next season doesn't suit are dead in the morning, ripe or not. */
function lastChance(): Mark[] {
  const { season, day, farm } = G.S
  if (day < DATA.cfg.seasonDays) return []
  const names = new Set<string>()
  for (const { crop } of Object.values(farm.soil)) {
    const def = crop && !crop.dead && DATA.crops[crop.id]
    if (def && outlived(def, (season + 1) % 4, (crop.sn ?? 0) + 1)) names.add(def.name)
  }
  if (!names.size) return []
  const text = `${DATA.seasons[season]}季最后一天：${[...names].join('、')}过不了今夜，熟了的今天就收。`
  return [['xian', '险', text]]
}
function crops(): Mark[] {
  let [ripe, next, dead] = [0, 0, 0]
  for (const { crop, wet } of Object.values(G.S.farm.soil)) {
    if (!crop) continue
    if (crop.dead) dead++
    else if (crop.stage >= 3) ripe++
    else if (wet && G.fieldCare.daysLeft(crop) === 1) next++
  }
  const lines: Mark[] = []
  if (ripe) lines.push(['shu', '熟', `地里有 ${ripe} 格作物熟了，可以收了。`])
  else if (next) lines.push(['shu', '熟', `地里有 ${next} 格作物明天成熟。`])
  if (dead) lines.push(['shui', '枯', `有 ${dead} 格作物枯了，记得清掉。`])
  return lines
}
function haul(): Mark[] {
  const job = G.outskirts.haul().active
  if (!job || job.day !== G.hooks.dayKey()) return []
  const to = DATA.v190.shops[job.to]?.name ?? '指定铺子'
  const cargo = DATA.items[job.cargo]?.name ?? job.cargo
  return [['shui', '单', `货运委托今天内要送到${to}（${cargo}×${job.n}），过了今天货就被收回。`]]
}
function restDays(): Mark[] {
  const shut = Object.values(DATA.v190.shops).filter((shop) => shop.off?.includes(G.S.day))
  return shut.length ? [['shui', '休', `今天歇业：${shut.map(({ name }) => name).join('、')}。`]] : []
}

const SOURCES: readonly (() => Mark[])[] = [
  lastChance,
  () => (G.term.isTermDay(G.S.day) ? [['shi', TERM, `今天交「${G.term.now().name}」节气。`]] : []),
  // ripe crops have a line of their own
  () => G.calendar.events(G.S.season, G.S.day).filter(([kind]) => kind !== 'shu'),
  () => {
    if (outskirtsFair(G.S.day)) return [['ji', '集', '云溪郊外今天集日，摊子 07:00 摆到 17:30。']]
    return outskirtsFair(tomorrow()) ? [['ji', '明', '明天云溪郊外逢集，想卖想买的先备着。']] : []
  },
  () => {
    const { days } = DATA.v110.fair
    const soon = G.S.flags['deedReceived'] && days.includes(tomorrow()) && !days.includes(G.S.day)
    return soon ? [['ji', '明', NEXT_FAIR]] : []
  },
  crops,
  haul,
  restDays,
]

export function dayLines(): Mark[] {
  const lines: Mark[] = []
  for (const source of SOURCES) guard('morning note', () => lines.push(...source()))
  const told = new Set<string>()
  return lines.filter(([, , text]) => !told.has(text) && told.add(text)).slice(0, MOST)
}

function showRemind(): void {
  const { fieldCare, hooks, ui, transition } = G
  const record = fieldCare.st()
  if (!fieldCare.opt.remind || record.remind === hooks.dayKey() || ui.blocking() || transition.busy) return
  record.remind = hooks.dayKey()
  const lines = fieldCare.dayLines()
  // the date card has told the solar term already
  if (lines.every(([, glyph]) => glyph === TERM)) return
  sound('open')
  const { season, day } = G.S
  const date = `${DATA.seasons[season]} · ${G.util.dayName(day)} · ${G.term.now().name}`
  const panel = from(
    ui.panel(
      html`<div class="ink-head"><b class="seal">晨</b><h2 class="brush">今日小记</h2><span class="sub">${date}</span></div>
      <div class="pbody"><ul class="note-lines">${lines.map(
        ([kind, glyph, text]) => html`<li><i class="mk ${kind}">${glyph}</i><span>${text}</span></li>`,
      )}</ul></div><button class="btn pri" id="note-ok">知道了</button>`,
      'remind191',
      () => ui.hud(),
    ),
    'interface/guide/morning-note',
  )
  panel.querySelector('.pbox')!.classList.add('inkbox')
  const read = panel.querySelector<HTMLElement>('#note-ok')!
  const since = clock.tick()
  read.onclick = (e) => {
    if (!e.detail && clock.tick() - since < UNSEEN) return
    sound('ui')
    ui.closePanel()
  }
  // it comes by itself: the key in use puts it away
  read.focus()
}

let timer: ReturnType<typeof setInterval> | undefined
function schedule(): void {
  clearInterval(timer)
  let polls = 0
  let quiet = 0
  timer = setInterval(() => {
    const { fieldCare } = G
    const over = !G.S || !fieldCare.opt.remind || fieldCare.st().remind === G.hooks.dayKey()
    if (over || ++polls > POLLS) return clearInterval(timer)
    const { state, idleT } = G.player
    const busy = state !== 'move' || idleT < STILL || G.input.holdUse()
    const place = G.spaces.curSpace()
    // a cat that holds still before a watchdog doesn't want to read
    const playing = !!place && !place.peaceful
    const building = placing() || G.tapPlacement.active()
    quiet = playing || building || G.ui.blocking() || G.transition.busy ? 0 : quiet + 1
    if (polls <= WAIT || !G.run.playing || quiet <= PAUSE || busy) return
    clearInterval(timer)
    fieldCare.showRemind()
  }, POLL_MS)
}

export const installers = [
  installer(
    'v191_cook',
    (u) => {
      join('fieldCare', { dayLines, showRemind, schedule })
      u.extend('ui', 'dateCard', (prev) => () => {
        prev()
        G.fieldCare.schedule()
      })
    },
    2,
  ),
]
