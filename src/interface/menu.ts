import { G } from '../game'
import { settings } from './settings.panel'

/** Opens the screen behind a tab id. Features put the tabs of their own screens in front. */
export function menu(tab = 'bag', refresh?: boolean): void {
  const { ui } = G
  if (tab === 'bag' || tab === 'market') G.bagPanels.bag(tab, refresh)
  else if (tab === 'quest') G.bagPanels.journal()
  else if (tab === 'map') {
    ui.closePanel()
    G.bigmap.show()
  } else if (tab === 'set') {
    if (ui.panelName !== 'settings') ui.closePanel()
    ui.tab = 'set'
    settings()
  }
}
