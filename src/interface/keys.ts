import type { SoundName } from '../data/sound/names'
import { G } from '../game'
import { leaveDisplay, walkAnswers, walkDisplay, WAYS } from './kernel/focus'
import { mayOpen } from './kernel/modals'
import { byId, sound } from './kernel/page'
import { mapKeys } from '../world/map/big-map.controls'

const FORWARD = ['e', ' ', 'Enter', 'j', 'mouseL', 'btn_act']
const CLOSE = ['Escape', 'Tab', 'i', 'b']

/** True when one of the keys went down in this step; the press is used up, so that the cat doesn't act on it too. */
function take(...names: string[]): boolean {
  const { pressed } = G.input
  const own = G.ui.blocking() ? undefined : G.occupation.now?.keys
  const hit = names.filter((name) => pressed[name] && !own?.includes(name))
  for (const name of hit) pressed[name] = false
  return hit.length > 0
}
const open = (tab: string, name: SoundName = 'open'): void => {
  sound(name)
  G.ui.menu(tab)
}

/** Keys that open and close whole screens; true when one did. */
function screenKeys(): boolean {
  const { ui } = G
  const may = mayOpen()
  if (may && take('h')) ui.menu('profile')
  else if (may && take('r')) ui.menu('neighbours')
  else if (ui.panelName === 'calendar' && take('c')) ui.closePanel()
  else if (may && !G.layout.editing && take('c')) open('calendar')
  else if (may && take('l')) open('quest')
  else if (ui.panelName === 'book' && take('l')) ui.closePanel()
  else if (may && take('m')) G.bigmap.show()
  else return false
  return true
}

/** A pad has no number keys: its cross walks through the options, its first button takes the marked one. */
function choiceKeys(): void {
  const { ui } = G
  for (let i = 0; i < 6; i++) if (take(String(i + 1))) return ui.pickChoice(i)
  const options = [...byId('choice').querySelectorAll('button')]
  const marked = options.indexOf(document.activeElement as HTMLButtonElement)
  const way = Object.keys(WAYS).find((key) => take(key))
  if (way) walkAnswers(options, ...WAYS[way]!)
  else if (marked >= 0 && take('e')) return ui.pickChoice(marked)
  if (take('Escape') && !ui.choiceFirm) ui.pickChoice((ui.choiceOpts?.length ?? 0) - 1)
}
function panelKeys(): void {
  if (G.ui.panelName !== 'summary') {
    if (take(...CLOSE)) G.ui.closePanel()
  } else if (take('Enter', 'e', ' ')) {
    byId('panel').classList.remove('over')
    G.ui.closePanel()
  }
}
/** So many steps after a screen Enter is still the reader's, pressed once too much. */
const READER = 30
/** For longer it calls nobody away from a cat that has just talked, which is read at leisure, or used something. */
const BUSY = 180
let quiet = 0
let busy = false
/** The trigger of a gamepad goes by the name of Enter, and never uses anything. */
const TRIGGER = 6

/** Before somebody or something it is the use key, elsewhere it calls the keys to the buttons around the picture. */
function enter(): void {
  const { move, padPrev, pressed } = G.input
  if (!padPrev[TRIGGER] && !G.occupation.now && G.player.probe()) {
    pressed.e = busy = true
    quiet = READER
  } else if (!move.x && !move.y && (!busy || quiet > BUSY)) walkDisplay()
}
function playKeys(): void {
  const { ui } = G
  const { move, pressed } = G.input
  if (move.x || move.y || pressed.k) leaveDisplay()
  if (take('Enter') && quiet > READER) enter()
  for (let i = 0; i < 8; i++) {
    if (!take(String(i + 1))) continue
    leaveDisplay()
    G.S.sel = i
    ui.hotbar()
  }
  if (take('[', 'q')) ui.cycleHotbar(-1)
  if (take(']')) ui.cycleHotbar(1)
  if (take('Tab', 'i', 'b')) open('bag', 'bag')
  if (take('m')) open('map')
  if (take('n')) G.layout.toggleMinimap()
  if (take('Escape')) open('set')
}

/** The interface's keys, once a simulation step; what is in front answers first. */
export function keys(): void {
  const { ui } = G
  quiet = ui.blocking() ? 0 : quiet + 1
  if (!quiet) busy = ui.modals.some((name) => name === 'dialog' || name === 'choice')
  if (G.bigmap.open) {
    if (take('Escape', 'm', 'Tab')) G.bigmap.hide()
    else mapKeys()
  } else if (screenKeys()) return
  else if (G.layout.editing) {
    if (take('Escape', 'Enter')) G.layout.done()
  } else if (ui.panelName === 'summary')
    panelKeys() // lies over whatever else came up while the cat fell asleep
  else if (ui.modals.includes('choice')) choiceKeys()
  else if (ui.modals.includes('dialog')) {
    if (take(...FORWARD)) ui.advance()
    else if (ui.modals.at(-1) === ui.panelName) panelKeys() // opened during a talk; its fields may hold the other keys
  } else if (ui.panelName !== null) panelKeys()
  else if (!G.transition.busy) playKeys()
}
