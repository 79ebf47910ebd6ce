/*
 * Writes the village's letter about a year and brings it to the mailbox. The morning step puts up
 * a couplet from the bag and records that a letter has come; opening the mailbox shows the newest
 * one and marks it as read. The text is not stored but put together from the log each time.
 */
import { tellLater } from '../../calendar/later'
import { riskRecord } from '../../calendar/risks/risk.state'
import { nightLayer } from '../../core/declare'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { SPRING, WINTER } from '../../data/seasons'
import { G } from '../../game'
import { html, type Markup } from '../../interface/kernel/html'

/** Of `villageLife`. */
export interface YearLetter {
  /** What befell the yard in a year, as the village's teacher writes it. */
  yearLetter: (year: number) => Markup
}

const SOLSTICE = 15

function yearLetter(year: number): Markup {
  const { log, fame } = riskRecord()
  const n = (what: string): number => log[`y${year}`]?.[what] ?? 0
  const frozen = n('frost') + n('cold')
  const saved = n('saved')
  // A line built with && is 0 itself when its count is 0, and the filter below drops it: a year
  // without pests says nothing of them.
  const lines = [
    `今年地里一共收了 ${n('harvest')} 回。`,
    frozen
      ? `霜和倒春寒冻着了 ${frozen} 格苗${saved ? `，草帘护住了 ${saved} 格` : ''}。`
      : saved
        ? `草帘护住了 ${saved} 格苗，一场霜都没吃亏。`
        : '今年没遭上霜冻，是个好年成。',
    n('pud') && `梅雨积水泡了 ${n('pud')} 格地。`,
    n('bug') && `虫子啃了 ${n('bug')} 格菜。`,
    n('damp') && `受潮的粮有 ${n('damp')} 斛。`,
    n('coldnight') && `冬夜里有 ${n('coldnight')} 晚柴不够烧。`,
    n('fest')
      ? `村里的节，你去了 ${n('fest')} 回${fame ? `，名声攒了 ${fame} 分` : ''}。`
      : '村里的节今年你都没赶上，明年早些打听。',
  ]
  return html`<section class="mail"><h3 class="brush">年景 · 第 ${year} 年</h3>${lines
    .filter((line) => line)
    .map((line) => html`<p>${line}</p>`)}<p class="letter-sign">——沈先生代全村记</p></section>`
}

/** Puts the newest letter in front of the mailbox's last button. */
function show(): void {
  const last = document.getElementById('mail-reread')
  const { letters } = riskRecord()
  // Compared as numbers, so y10 is newer than y9. The leading 0 is the answer when there are no
  // letters, and a key without a number counts as 0 too.
  const year = Math.max(0, ...Object.keys(letters).map((key) => Number(key.slice(1)) || 0))
  if (G.ui.panelName !== 'mailbox' || !last || !year) return
  last.insertAdjacentHTML('beforebegin', G.villageLife.yearLetter(year).text)
  letters[`y${year}`]!.read = true
}

/** The solstice's couplet goes up at the yard, and the letter comes in the night after it. */
function morning(): void {
  const { year, season, day } = G.S
  const record = riskRecord()
  // A couplet received on day 15 goes up from the morning of day 16, and one still in the bag in
  // spring goes up then.
  if (G.inv.count('couplet') && (season === SPRING || (season === WINTER && day > SOLSTICE))) {
    G.inv.takeId('couplet', 1)
    record.couplet = year
    tellLater('小院门上贴好了春联。')
  }
  // An entry that is already there is left alone, so its read mark isn't lost.
  if (season === WINTER && day === SOLSTICE + 1 && !record.letters[`y${year}`]) {
    record.letters[`y${year}`] = { read: false }
    tellLater('冬至夜，小院信箱里多了一封信：「年景」。')
  }
}

export const installers = [
  installer(
    'v115',
    (u) => {
      join('villageLife', { yearLetter })
      nightLayer(u, 'the new year', { morning })
      u.extend('deed', 'mailbox', (prev) => () => {
        prev()
        show()
      })
    },
    7,
  ),
]
