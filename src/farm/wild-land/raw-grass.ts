/*
 * Draws the icon of pulled grass from an image of its own, with the item's name as its label, and
 * leaves other icons to the wrapped function.
 */
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { html } from '../../interface/kernel/html'

const GRASS = 'raw_grass'

/** Pulled grass has a picture of its own. */
export const installers = [
  installer('v220_finalize', (u) => {
    u.extend('ui', 'icon', (prev) => (id, cls = '') => {
      if (id !== GRASS) return prev(id, cls)
      const look = 'background:url(assets/v220/raw_grass.webp) 0 0 / 100% 100%'
      return html`<i class="ic ${cls}" role="img" aria-label="${DATA.items[GRASS]!.name}" style="${look}"></i>`
    })
  }),
]
