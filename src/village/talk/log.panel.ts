/*
 * Remembers the lines of talk as they are shown and lists them on a scroll. The wrapped `showLine`
 * adds each line to LOG after showing it, and `showLog` renders them newest first.
 */
import { installer } from '../../core/units'
import { G } from '../../game'
import { html } from '../../interface/kernel/html'
import { from } from '../../interface/kernel/page'

/** The last lines of talk, oldest first. */
export interface TalkLog {
  LOG: [speaker: string, text: string, subtitle: string][]
  showLog: () => void
}

const KEPT = 30

const log: TalkLog = {
  LOG: [],
  showLog: () => {
    // A copy, because `reverse` works in place and would turn LOG itself round.
    const lines = [...log.LOG]
      .reverse()
      .map(
        ([who, text, thought]) =>
          html`<p>${who && html`<b>${who}</b>`}${text}${thought && html`<small>${thought}</small>`}</p>`,
      )
    from(
      G.scrolls.scroll('刚才的对话', '', html`<div class="said">${lines}</div>`, 'log181'),
      'village/talk/log',
    )
  },
}

export const installers = [
  installer('v181_ui', (u) => {
    G.talkLog = log
    // The array lives as long as the module, so installing again must empty it.
    log.LOG.length = 0
    u.extend('ui', 'showLine', (prev) => () => {
      prev()
      const [who, text, thought = ''] = G.ui.dlg!.lines[G.ui.dlg!.i]!
      log.LOG.push([who === 'cat' ? G.S.cat.name || '小猫' : who, text, thought])
      // The 31st line pushes out the oldest.
      if (log.LOG.length > KEPT) log.LOG.shift()
    })
  }),
]
