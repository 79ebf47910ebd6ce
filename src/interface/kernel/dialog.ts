/*
 * Runs conversations typed out letter by letter, and lists of choices, with their state kept on
 * the shared G.ui. A dialog stores its lines and shows the first; each advance then completes the
 * line being typed, moves to the next one, or closes the dialog and calls its callback. A choice
 * keeps its options until one is picked.
 */
import { clock } from '../../core/time/now'
import { random } from '../../core/random'
import { G } from '../../game'
import { html } from './html'
import type { Line, Ui } from '../interface.types'
import { withCatName } from './names'
import { byId, fill, sound, write } from './page'

const LETTER_MS = 100
/** A double tap must not skip the next line: until this moment a tap on a finished line counts for nothing. */
let lineReady = 0

/** The letters still to come stand there unseen, so that no word jumps to the next row while it is typed. */
function showLetters(text: string, count: number): void {
  const field = byId('dlg-text')
  // Spreading splits by code point, so a character made of two UTF-16 units is never cut in half.
  const letters = [...text]
  field.textContent = letters.slice(0, count).join('')
  field.dataset.rest = letters.slice(count).join('')
}
/**
 * Tells whether a line was still being typed, which is how advance knows to complete it instead of
 * moving on.
 */
function stopTyping(): boolean {
  const typing = G.ui.typing !== null
  if (G.ui.typing) clearInterval(G.ui.typing)
  G.ui.typing = null
  return typing
}

type Talk = 'dlg' | 'dlgFull' | 'typing' | 'dialog' | 'say' | 'showLine' | 'advance'
export const dialog: Pick<Ui, Talk> = {
  dlg: null,
  dlgFull: '',
  typing: null,

  dialog: (lines, done) => {
    const named = lines.map((line) => line.map((part) => part && withCatName(part)) as unknown as Line)
    G.ui.dlg = { lines: named, i: 0, done }
    // A dialog started while one is open takes over the same modal; the earlier lines and their
    // callback are dropped.
    if (!G.ui.modals.includes('dialog')) G.ui.open('dialog')
    byId('dialog').classList.add('on')
    G.ui.showLine()
  },
  say: (speaker, text, subtitle, done) =>
    G.ui.dialog([[speaker === 'sys' ? '' : speaker, text, subtitle]], done),

  showLine: () => {
    const { ui } = G
    const [speaker, text, subtitle] = ui.dlg!.lines[ui.dlg!.i]!
    const cat = speaker === 'cat'
    const name = byId('dlg-name')
    write(name, cat ? G.S?.cat?.name || '小猫' : speaker)
    name.hidden = !speaker
    byId('dialog').classList.toggle('cat', cat)
    write(byId('dlg-sub'), subtitle ?? '')
    if (cat) sound('meow', 0.95 + random() * 0.2)

    // A timer left from the previous line would go on writing its letters over this one.
    stopTyping()
    ui.dlgFull = text
    const length = [...text].length
    let shown = 0
    showLetters(text, 0)
    ui.typing = setInterval(() => {
      showLetters(text, ++shown)
      if (shown >= length) stopTyping()
    }, LETTER_MS)
    // This matters for short lines: three letters are typed after about 300 ms, but taps count
    // only from 84 + 380 = 464. From 65 units on, the first part stays at 1800.
    lineReady = clock.tick() + Math.min(1800, 28 * text.length) + 380
  },

  advance: () => {
    const { ui } = G
    if (stopTyping()) {
      showLetters(ui.dlgFull, Number.POSITIVE_INFINITY)
      lineReady = clock.tick() + 380
      return
    }
    if (!ui.dlg || clock.tick() < lineReady) return
    if (++ui.dlg.i < ui.dlg.lines.length) {
      sound('ui')
      ui.showLine()
      return
    }
    // Taken out before the state is cleared and called last, so the callback can start another
    // dialog without having it closed here.
    const { done } = ui.dlg
    byId('dialog').classList.remove('on')
    ui.close('dialog')
    ui.dlg = null
    done?.()
  },
}

export const choice: Pick<Ui, 'choiceOpts' | 'choiceFirm' | 'choice' | 'pickChoice'> = {
  choiceOpts: null,
  choiceFirm: false,
  choice: (title, options, firm = false) => {
    const list = byId('choice')
    if (!G.ui.modals.includes('choice')) G.ui.open('choice')
    fill(
      list,
      html`<div class="ctitle">${withCatName(title)}</div>${options.map(
        ([label], i) => html`<button><b class="seal">${i + 1}</b><span>${withCatName(label)}</span></button>`,
      )}`,
    )
    // two short columns beat a list that has to scroll
    list.classList.toggle('many', options.length > 5)
    list.classList.add('on')
    list.scrollTop = 0
    G.ui.choiceOpts = options
    G.ui.choiceFirm = firm
    list.querySelectorAll('button').forEach((button, i) => {
      button.onclick = () => G.ui.pickChoice(i)
    })
  },
  pickChoice: (index) => {
    // An index outside the list, or a pick after the choice has closed, does nothing.
    const option = G.ui.choiceOpts?.[index]
    if (!option) return
    byId('choice').classList.remove('on')
    G.ui.close('choice')
    // Cleared before the option's own action runs, so that action may open a new choice.
    G.ui.choiceOpts = null
    sound('ui')
    option[1]?.()
  },
}
