import { G } from '../../game'
import type { Ui } from '../interface.types'
import { byId } from './page'

/** Tells the styles what is in front, so that the head-up display steps aside. */
export function markModals(): void {
  if (typeof document === 'undefined') return
  const { modals, panelName } = G.ui
  const { classList } = document.body
  classList.toggle(
    'busy',
    modals.some((name) => name !== 'layout'),
  )
  classList.toggle('asking', modals.includes('choice'))
  classList.toggle('talking', modals.includes('dialog'))
  classList.toggle('full', panelName !== null)
}

/** Whether a key or a button of play may open a screen: never over a talk, whose end would be lost. */
export const mayOpen = (): boolean => !G.ui.blocking() && !G.transition.busy && !G.bigmap.open

export const modals: Pick<Ui, 'modals' | 'blocking' | 'open' | 'close' | 'closeAll'> = {
  modals: [],
  blocking: () => G.ui.modals.length > 0,

  open: (name) => {
    G.errors.releaseAll()
    G.ui.modals.push(name)
    G.time.paused++
    markModals()
  },
  close: (name) => {
    const at = G.ui.modals.lastIndexOf(name)
    if (at < 0) return
    G.ui.modals.splice(at, 1)
    G.time.paused = Math.max(0, G.time.paused - 1)
    markModals()
  },
  closeAll: () => {
    const { ui } = G
    for (const id of ['panel', 'dialog', 'choice']) byId(id).classList.remove('on')
    if (ui.typing) clearInterval(ui.typing)
    ui.typing = null
    ui.dlg = null
    ui.choiceOpts = null
    ui.panelName = null
    ui.onPanelClose = null
    while (ui.modals.length) ui.close(ui.modals[ui.modals.length - 1]!)
    markModals()
  },
}
