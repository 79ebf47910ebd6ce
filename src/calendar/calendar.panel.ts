/*
 * Draws the calendar scroll for one chosen day and turns its pages. A page, a season with a day,
 * goes through the functions for the head, the terms, the month grid, the day pane and the sky
 * line, and each returns markup that is joined into one panel. Nothing is patched in place: a
 * click on a season, a term or a day calls G.calendar.calendar again with new numbers, and the
 * whole panel is built and wired afresh. What is chosen lives in those arguments, while today
 * comes from G.S, so the two can differ.
 */
import { WINTER } from '../data/seasons'
import { join } from '../core/join'
import { installer } from '../core/units'
import { DATA, MANIFEST } from '../data'
import type { WeatherCode } from '../data/types'
import { G } from '../game'
import { html, type Markup } from '../interface/kernel/html'
import { byId, from, sound } from '../interface/kernel/page'
import type { Calendar } from './calendar.types'
import { countCropsOnce } from './day-events'

/** Seals that a day's cell has room for. */
const CELL_MARKS = 3
const PANE_GOODS = 2
/**
 * Winter day from which the odds line speaks of snow; before it the same share is called rain.
 */
const FIRST_SNOW = 6
/**
 * Paired by position with the forecast, which starts at today, so a longer forecast would need
 * more names here.
 */
const NEXT_DAYS = ['今天', '明天', '后天']
const days = (): number[] => Array.from({ length: DATA.cfg.seasonDays }, (_, i) => i + 1)
const seal = (kind: string, glyph: string): Markup => html`<i class="mk ${kind}">${glyph}</i>`
const classes = (all: Record<string, boolean>): string =>
  Object.keys(all)
    .filter((name) => all[name])
    .join(' ')

/**
 * Rounds to whole minutes before splitting off the hours, so that a late fraction carries over:
 * 6.995 hours is 419.7 minutes, then 420, and reads 07:00 instead of 06:60.
 */
function clockText(hours: number): string {
  const minutes = Math.round(hours * 60)
  return [Math.floor(minutes / 60), minutes % 60].map((n) => String(n).padStart(2, '0')).join(':')
}

interface Page {
  season: number
  day: number
}
/**
 * A page has no year; its season and day are taken as belonging to the current one.
 */
const isToday = ({ season, day }: Page): boolean => season === G.S.season && day === G.S.day

function head({ season }: Page): Markup {
  const { year, day } = G.S
  const today = `${DATA.seasons[G.S.season]}${G.util.dayName(day)}`
  const seasons = DATA.seasons.map(
    (name, i) =>
      html`<button data-season="${i}" class="${classes({ on: i === season, now: i === G.S.season })}">${name}</button>`,
  )
  return html`<div class="ink-head"><h2 class="brush">节气历</h2>
    <span class="sub">第 ${year} 年 · 今天 ${today} · ${G.term.now().name}</span></div>
    <div class="cal-seasons">${seasons}</div>`
}

/**
 * Terms are compared by identity, so the highlights depend on G.term.at and G.term.now handing out
 * the very objects of DATA.solarTerms; a copy would match no button.
 */
function terms({ season, day }: Page): Markup {
  const shown = G.term.at(season, day)
  const row = DATA.solarTerms.filter((term) => term.season === season)
  return html`<div class="cal-terms">${row.map(
    (term) =>
      html`<button data-day="${term.day}" class="${classes({ on: term === shown, now: term === G.term.now() })}"><b>${
        term.name
      }</b><small>${G.util.dayName(term.day)}</small></button>`,
  )}</div>`
}

function cell(season: number, day: number, selected: boolean): Markup {
  const marks = G.calendar.events(season, day)
  const opens = G.term.isTermDay(day)
  // Only days of the current season can be past; pages of earlier seasons are not marked so.
  const state = classes({
    today: isToday({ season, day }),
    on: selected,
    term: opens,
    past: season === G.S.season && day < G.S.day,
  })
  // The tooltip lists every mark, also those that the cut to CELL_MARKS keeps off the cell.
  return html`<button data-day="${day}" class="${state}" title="${marks.map(([, , text]) => text).join('\n')}"><span>${G.util.dayName(
    day,
  )}${opens && html`<em>${G.term.at(season, day).name}</em>`}</span><span class="mks">${marks
    .slice(0, CELL_MARKS)
    .map(([kind, glyph]) => seal(kind, glyph))}</span></button>`
}

/** The crops that a seed sown on the day still brings in before its time is over. */
function sowing({ season, day }: Page): Markup {
  // An empty array drops the crop from the row. A crop stays if the season suits it, its seeds can
  // be had and its last sowing day is not before the chosen day; that last day itself still
  // counts.
  const rows = Object.entries(DATA.crops).flatMap(([id, crop]) => {
    if (!G.term.sowSeasons(id).includes(season)) return []
    if (crop.dormant && !G.S.flags['winterSeeds']) return []
    const last = G.term.lastSow(id, season)
    if (last < day) return []
    const best = G.term.inWindow(id, season, day) ? 'best' : ''
    // Cuts a leading 初 from the day's name to keep the label short: 初八 becomes 至八.
    const until = G.util.dayName(last).replace(/^初/, '')
    return html`<span class="${best}">${crop.name}<small>至${until}</small></span>`
  })
  if (rows.length) return html`<div class="cal-sow"><b>可播</b>${rows}</div>`
  return html`<p class="quiet">${
    season === WINTER ? '地冻着，这几天种下去都长不成了，等开春' : '这几天种下去，都赶不及在换季前长成'
  }</p>`
}

function dayPane(page: Page): Markup {
  const { season, day } = page
  const term = G.term.at(season, day)
  const { rise, set } = G.term.sun(season, day)
  // Undefined for a day outside the forecast, in which case no weather is named.
  const sky = G.term.forecast().find((f) => f.season === season && f.day === day)
  const opens = G.term.isTermDay(day) && '（交节）'
  const marks = G.calendar.events(season, day).map(([kind, glyph, text]) => ({ kind, glyph, text }))
  // Goods are cut to PANE_GOODS, the day's marks are not. The term's note appears only when both
  // lists are empty.
  const goods = G.term.goods(season, day).slice(0, PANE_GOODS)
  const lines = [...marks, ...goods.map(([glyph, text]) => ({ kind: 'good', glyph, text }))]
  const { sheet } = MANIFEST.v114.terms
  // The remainder is the term's place within its season: index 13 gives 1, next to season 2.
  const scene = `background-image:url(${sheet});--c:${term.idx % 6};--r:${season}`
  // The weekday follows from the day alone: day 1 has index 0, day 9 has (9 - 1) % 7 = 1. Each
  // season thus starts on the first weekday, which is why the month grid needs no blank cells in
  // front.
  return html`<div class="cal-day">
    <div class="cal-top"><i class="cal-scene" style="${scene}"></i><div>
      <h3 class="brush">${DATA.seasons[season]} · ${G.util.dayName(day)}</h3>
      <p>周${DATA.weekdays[(day - 1) % 7]} · ${term.name}${opens}${sky && ` · ${DATA.weather.names[sky.wx]}`}</p>
      <p class="quiet">日出 ${clockText(rise)} · 日落 ${clockText(set)}</p>
      <p class="quiet">${term.wx}</p></div></div>
    <p class="cal-luck"><b class="yi">宜</b>${term.yi}${term.ji && html`<b class="ji">忌</b>${term.ji}`}</p>
    ${
      lines.length
        ? html`<ul>${lines.map(({ kind, glyph, text }) => html`<li>${seal(kind, glyph)}${text}</li>`)}</ul>`
        : html`<p class="quiet">${term.note}</p>`
    }${sowing(page)}</div>`
}

const weatherIcon = (wx: WeatherCode): Markup =>
  wx === 'snow' ? html`<i class="snow">雪</i>` : G.ui.uiIcon(wx)

function sky(page: Page): Markup {
  const next = G.term.forecast().map(({ season, day, wx }, i) => {
    const risk = G.risks.riskOn(season, day).length > 0 && seal('xian', '险')
    return html`<span class="next"><small>${NEXT_DAYS[i]}</small>${weatherIcon(wx)}${DATA.weather.names[wx]}${risk}</span>`
  })
  // From here on the numbers are today's, whatever page is open; the page only decides whether the
  // way back to today is offered.
  const { season, day } = G.S
  const { rain, sun } = G.time.weatherWeights(season, day)
  // Expects a share of one: 0.35 becomes 35%.
  const percent = (share: number): string => `${Math.round(share * 100)}%`
  const wet = season === WINTER && day >= FIRST_SNOW ? '雪' : '雨'
  return html`<div class="cal-sky"><b>近三日</b>${next}
    <span class="odds">本节气 ${wet} ${percent(rain)} · 晴 ${percent(sun)}</span>${
      !isToday(page) && html`<button class="btn" id="c4-today">回到今天</button>`
    }</div>`
}

/**
 * A season without a day opens on today if it is the current season, otherwise on its first day.
 * On autumn 12, choosing winter shows winter 1, and choosing autumn again returns to the 12th.
 */
const calendar: Calendar['calendar'] = (season = G.S.season, day = season === G.S.season ? G.S.day : 1) => {
  const page = { season, day }
  // The markup has to be built inside the callback: each cell and the day pane ask for events, and
  // only there do they share one count of the crops.
  const panel = countCropsOnce(() =>
    G.ui.panel(
      html`${head(page)}<div class="pbody cal"><div class="cal-month">${terms(page)}
        <div class="cal-week">${DATA.weekdays.map((name) => html`<span>${name}</span>`)}</div>
        <div class="cal-grid">${days().map((d) => cell(season, d, d === day))}</div></div>${dayPane(page)}</div>${sky(page)}`,
      'calendar',
    ),
  )
  from(panel, 'calendar/calendar')
  // Binds whatever matches and accepts no match, as with the button back to today, which is absent
  // on today's own page.
  const turn = (selector: string, to: (button: HTMLElement) => void): void => {
    for (const button of panel.querySelectorAll<HTMLElement>(selector))
      button.onclick = () => {
        sound('ui')
        to(button)
      }
  }
  turn('[data-season]', ({ dataset }) => G.calendar.calendar(Number(dataset['season'])))
  turn('[data-day]', ({ dataset }) => G.calendar.calendar(season, Number(dataset['day'])))
  turn('#c4-today', () => G.calendar.calendar())
}

/** The date on the head-up display leads here; its own buttons and the layout editor keep their clicks. */
function openFromDate(event: MouseEvent): void {
  // Leaves before stopPropagation, so that the layout editor still receives the click. Past this
  // point the click is swallowed even if the calendar may not open.
  if (G.layout.editing) return
  event.stopPropagation()
  if (!G.run.playing || G.ui.blocking() || G.transition.busy) return
  sound('open')
  G.calendar.calendar()
}

export const installers = [
  installer('v114', (u) => {
    join('calendar', { calendar })
    // Takes over the calendar tab alone and passes other tabs on. Another open panel is closed
    // first; an open calendar is simply drawn again.
    u.extend('ui', 'menu', (prev) => (tab, refresh) => {
      if (tab !== 'calendar') return prev(tab, refresh)
      if (G.ui.panelName !== 'calendar') G.ui.closePanel()
      G.calendar.calendar()
    })
    u.extend('ui', 'init', (prev) => () => {
      prev()
      byId('hud-tl').addEventListener('click', openFromDate)
    })
  }),
]
