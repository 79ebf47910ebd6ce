import { installer } from '../core/units'
import { DATA } from '../data'
import { G } from '../game'

declare module '../core/saves/state' {
  interface State {
    v180?: V180State
  }
  interface V180State {
    /** Whether the construction button was ever pressed, and whether it has asked for attention. */
    menu?: { seen?: 1; shown?: 1 }
  }
}

const record = () => ((G.S.v180 ??= {}).menu ??= {})
const enoughToBuild = (): boolean => {
  const { count } = G.inv
  return (count('wood') >= 4 && count('stone') >= 3) || (!!DATA.items['timber'] && count('timber') >= 4)
}

/** Once a game, when there is enough to build with, the construction button jumps and keeps a red dot. */
function nudge(button: HTMLElement): void {
  if (!G.S || !document.body.classList.contains('playing') || G.ui.blocking()) return
  const menu = record()
  if (menu.seen || menu.shown || !enoughToBuild()) return
  menu.shown = 1
  button.classList.add('jump', 'dot')
  setTimeout(() => button.classList.remove('jump'), 3600)
}

export const installers = [
  installer('v180_menu', () => {
    const button = typeof document !== 'undefined' && document.getElementById('btn-deed')
    if (!button) return
    const found = (): void => {
      button.classList.remove('jump', 'dot')
      if (G.S) record().seen = 1
    }
    button.addEventListener('click', found, true)
    // the deed in hand opens the same book
    setInterval(() => (G.ui.panelName === 'deed-catalog' ? found() : nudge(button)), 2500)
  }),
]
