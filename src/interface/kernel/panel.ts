/*
 * Shows one panel at a time in the fixed #panel element and closes it again. The name of the open
 * panel, its callback and its entry in G.ui.modals change together, and through open and close
 * that entry also holds the clock. Calling panel again with the same name only rewrites the
 * content.
 */
import { G } from '../../game'
import { html } from './html'
import type { Ui } from '../interface.types'
import { markModals } from './modals'
import { withCatName } from './names'
import { byId, fill, sound } from './page'
import { stopScrolling } from './touch-scroll'

/** The kitchen's work must not be lost: these panels close another one properly before they take its place. */
const CLOSE_FIRST = ['cook', 'cook-play']

const PAW = 'assets/ui/release1179/'
function paintPaws(panel: HTMLElement): void {
  const picture = (name: string, cls = ''): HTMLImageElement => {
    const img = new Image()
    img.src = `${PAW}${name}.png`
    img.alt = ''
    img.className = cls
    return img
  }
  for (const name of ['paw-mark', 'paw-splat'])
    for (const old of panel.querySelectorAll(`.${name}`))
      old.replaceWith(picture(name, old.getAttribute('class')!))
  // The plain picture stands in until it has loaded; only then are its size and pixels there to be
  // recoloured.
  for (const stamp of panel.querySelectorAll('.paw-real')) {
    const paw = picture('paw-real')
    stamp.replaceChildren(paw)
    paw.onload = () => {
      const { width, height } = paw
      stamp.replaceChildren(G.cat.recolor(paw, G.cat.coat, width, height))
    }
  }
}

type PanelPart = 'panelName' | 'onPanelClose' | 'tab' | 'setPane191' | 'panel' | 'closePanel'
export const panel: Pick<Ui, PanelPart> = {
  panelName: null,
  onPanelClose: null,
  tab: '',
  setPane191: 0,

  panel: (content, name, onClose = null) => {
    const { ui } = G
    const element = byId('panel')
    // closePanel runs the old panel's callback. The plain replacement below drops that callback
    // uncalled.
    if (CLOSE_FIRST.includes(name) && ui.panelName !== null && ui.panelName !== name) ui.closePanel()
    if (ui.panelName !== null && ui.panelName !== name) {
      ui.close(ui.panelName)
      ui.onPanelClose = null
      ui.panelName = null
    }
    // A redraw under the same name must not open it twice: each open raises G.time.paused, and
    // closing once would leave the clock stopped.
    if (!ui.modals.includes(name)) ui.open(name)
    element.classList.remove('over')
    element.dataset.name = name
    fill(
      element,
      html`<div class="pbox">${withCatName(content)}<button class="x" title="关闭" aria-label="关闭">×</button></div>`,
    )
    element.classList.add('on')
    const box = element.firstElementChild as HTMLElement
    box.querySelector<HTMLButtonElement>(':scope > .x')!.onclick = () => ui.closePanel()
    ui.panelName = name
    ui.onPanelClose = onClose
    if (name === 'deed-sign') paintPaws(element)
    if (box.querySelector(':scope > .pbody')) box.classList.add('scroll-shell')
    markModals()
    return element
  },

  closePanel: () => {
    const { ui } = G
    stopScrolling()
    if (ui.panelName === null) return
    // Both are read before the fields are cleared. The callback runs last, so it finds no panel
    // open and may show another one itself.
    const { panelName, onPanelClose } = ui
    byId('panel').classList.remove('on')
    ui.close(panelName)
    ui.panelName = null
    ui.onPanelClose = null
    markModals()
    sound('close')
    onPanelClose?.()
  },
}
