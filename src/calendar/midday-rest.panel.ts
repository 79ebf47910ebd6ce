/*
 * Adds a card to the tea panel with which the cat can sleep through the midday heat. One look at
 * the term, the clock and the hazards' record decides the card's text, the button's words and
 * whether it can be pressed. A press closes the panel and starts a transition, which moves the
 * clock, notes the day and restores strength, then ends with a sound and a message.
 */
import { restore } from '../cat/strength'
import { installer } from '../core/units'
import { DATA } from '../data'
import { G } from '../game'
import { html, type Markup } from '../interface/kernel/html'
import { byId } from '../interface/kernel/page'
import { riskRecord } from './risks/risk.state'

const FROM = 630
const UNTIL = 900
const GAIN = 20

/** Whether the cat may sleep through the midday heat now, and what the button says. */
function offer(): { open: boolean; season: boolean; word: string } {
  const { minutes } = G.S
  const season = DATA.v115.risk.heat.terms.includes(G.term.idx())
  const rested = riskRecord().nap === G.hooks.dayKey()
  // Minute 899 still counts, 900 no longer does.
  const open = season && !rested && minutes >= FROM && minutes < UNTIL
  const word = rested
    ? '今天消过暑了'
    : open
      ? '歇到 15:00'
      : !season
        ? '不是暑天'
        : minutes < FROM
          ? '还没到晌午'
          : '晌午已经过了'
  return { open, season, word }
}

function nap(): void {
  G.ui.closePanel()
  const { S } = G
  const sleep = (): void => {
    // The clock never goes backwards here: 700 becomes 900, a later minute stays.
    S.minutes = Math.max(S.minutes, UNTIL)
    // This day key shuts the offer for today and also makes `hot` in risk-day.ts answer false.
    riskRecord().nap = G.hooks.dayKey()
    restore(GAIN)
  }
  const done = (): void => {
    G.audio.sfx('chime')
    G.ui.toast('一觉醒来，日头偏西了，凉快多了。', 2.4)
  }
  G.transition.run(sleep, { time: 0.7, hold: 600, done })
}

function card(): Markup {
  const { open, season, word } = offer()
  const text = season
    ? '暑天晌午在茶屋里睡一觉，坐到下午三点，体力 +20，今天不再受暑热。'
    : '夏至到大暑的晌午才用得上：坐到下午三点，躲过暑热。'
  return html`<div class="tea-card"><b>歇晌</b><p>${text}</p><button class="btn" id="tea-nap" ${
    !open && html`disabled`
  }>${word}</button></div>`
}

export const installers = [
  installer('v115', (u) => {
    u.extend('bagPanels', 'teaPanel', (prev) => () => {
      // The panel has to be drawn first, since the card goes into its list.
      prev()
      document.querySelector('#panel .tea-cards')?.insertAdjacentHTML('beforeend', card().text)
      byId('tea-nap').onclick = nap
    })
  }),
]
