/*
 * Shows the two screens between one day and the next: the evening's account and the card that
 * greets the morning. The summary is drawn when G.S already holds the new day, so it names the day
 * before and gives the present weather as tomorrow's. Its button closes the panel, and the
 * callback for the closing is handed to ui.panel.
 */
import { dayBefore } from './days'
import { join } from '../core/join'
import { installer } from '../core/units'
import { DATA } from '../data'
import { G } from '../game'
import { html } from '../interface/kernel/html'
import type { NightReport } from '../interface/interface.types'
import { byId, fill, from } from '../interface/kernel/page'

/** The day that has just ended, as the player knows it. */
export function endedDay(season: number, day: number): string {
  // On the first day of season 0 this gives season (0 + 3) % 4 = 3 and that season's last day.
  const ended = dayBefore(season, day)
  return `${DATA.seasons[ended.season]} · ${G.util.dayName(ended.day)}`
}

/** Closes the day; the night waits until the player greets the new one. */
function summary(report: NightReport, closed: () => void): void {
  const { S, ui, util } = G
  const sold = report.lines.length
    ? html`<ul class="sold">${report.lines.map(
        ({ name, n, p }) => html`<li><span>${name} ×${n}</span><b class="price">${p}</b></li>`,
      )}</ul>`
    : html`<p>今天没有托人带卖的货。</p>`
  const lost = report.lost > 0 && `（丢了 ${util.money(report.lost)}）`
  const collapse = report.atHome ? '小猫困得倒在屋里就睡着了。' : '小猫在外面睡着了，被好心的邻居抱回了家。'
  const kept = report.saved ? '已存档' : '没能存档，先别关掉游戏'
  // what the evening still had to say would lie on the scroll
  byId('toasts').replaceChildren()
  const panel = from(
    ui.panel(
      html`<div class="ink-head"><h2 class="brush">${endedDay(S.season, S.day)} 结束</h2></div><div class="pbody day-end">
        ${report.passedOut && html`<p>${collapse}${lost}</p>`}${sold}
        <p class="earned">托卖收入 <b class="price">${util.money(report.total)}</b></p>
        <p class="${!report.saved && 'warn'}">${kept} · 明天天气：${DATA.weather.names[S.weather]}</p></div>
        <button class="btn pri" id="sum-ok">迎接新的一天</button>`,
      'summary',
      closed,
    ),
    'calendar/day-summary',
  )
  panel.classList.add('over')
  // Takes away the panel's own corner button, leaving the large one below to lead on.
  panel.querySelector('.x')!.remove()
  byId('sum-ok').onclick = () => {
    // Undone before closing, so that the class does not linger on the element.
    panel.classList.remove('over')
    ui.closePanel()
  }
}

const CARD_MS = 4200
/**
 * Kept outside the function so that a new card can cancel the timer of the one before.
 */
let cardTimer: ReturnType<typeof setTimeout> | undefined

/** A short card that opens the day. */
function dateCard(): void {
  const { S, time, util } = G
  const term = time.solarTerm()
  // The first day of a solar term shows the term's note, other days the weekday and the phase.
  const note = term.day === S.day ? term.note : `周${time.weekday()} · ${time.phase()}`
  const card = byId('datecard')
  fill(
    card,
    html`<small>第 ${S.year} 年 · ${DATA.weather.names[S.weather]}</small>
      <div><b class="brush">${DATA.seasons[S.season]} · ${util.dayName(S.day)}</b><span class="seal">${term.name}</span></div>
      <p>${note}</p>`,
  )
  const show = (on: boolean): void => {
    card.classList.toggle('on', on)
    document.body.classList.toggle('new-day', on)
  }
  show(false)
  void card.offsetWidth // the entrance plays anew
  show(true)
  // Without this, the timer of an earlier card would hide the new one too soon.
  clearTimeout(cardTimer)
  // The false is passed on to show, which takes the card and the body's class away together.
  cardTimer = setTimeout(show, CARD_MS, false)
}

export const installers = [
  installer(
    'ui',
    () => {
      join('ui', { summary, dateCard })
    },
    1,
  ),
]
