/*
 * Shows the running favours as a small box on the page, brought up to date after each
 * ui.updateHint. drawChips reads them from the saved state, makes the box when the first favour
 * appears, and from then on hides it when none runs or the interface is blocked.
 */
import { installer } from '../../core/units'
import { G } from '../../game'
import { html } from '../../interface/kernel/html'
import { byId, fill } from '../../interface/kernel/page'
import { FAVOURS, KINDS, percent } from './favours'

/** "3时20分" */
function timeLeft(minutes: number): string {
  // A begun minute counts as whole. 200 gives "3时20分", 240 gives "4时" without minutes, and 0 still
  // gives "0分".
  const whole = Math.ceil(minutes)
  const [hours, rest] = [Math.floor(whole / 60), whole % 60]
  return `${hours ? `${hours}时` : ''}${rest || !hours ? `${rest}分` : ''}`
}

let chips: HTMLElement | undefined
let shown = ''
/** What runs now, under the date; written only when a minute has passed. */
function drawChips(): void {
  const running = KINDS.flatMap((kind) => {
    const favour = G.S.v117v?.buffs?.[kind]
    return favour ? [{ ...FAVOURS[kind], ...favour }] : []
  })
  if (!chips && !running.length) return
  if (!chips) {
    chips = document.createElement('div')
    chips.id = 'buff-chips'
    byId('hud-tl').append(chips)
  }
  chips.hidden = !running.length || G.ui.blocking()
  if (chips.hidden) return
  const content = html`${running.map(
    ({ name, note, pct, left }) =>
      html`<span><b>${name}</b>${note} +${percent(pct)}　${timeLeft(left)}</span>`,
  )}`
  if (content.text === shown) return
  shown = content.text
  fill(chips, content)
}

export const installers = [
  installer(
    'v117v',
    (u) => {
      u.extend('ui', 'updateHint', (prev) => () => {
        prev()
        drawChips()
      })
    },
    1,
  ),
]
