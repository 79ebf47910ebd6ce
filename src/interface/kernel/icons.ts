/*
 * Turns item and interface ids into markup whose CSS variables give the cell's column and row in a
 * picture sheet.
 */
import { DATA, MANIFEST } from '../../data'
import { html } from './html'
import type { Ui } from '../interface.types'

const ITEM_CELL = 24
const UI_CELL = 16

/** Features put their own pictures in front of this rule. */
export const icons: Pick<Ui, 'icon' | 'uiIcon'> = {
  icon: (id, cls = '') => {
    const item = DATA.items[id]
    // An item with a quality uses its base's picture, if it names one.
    const cell = MANIFEST.items.index[(item?.quality && item.base) || id]
    if (!cell) return html``
    const [x, y] = cell
    const quality = item?.quality ? ' q' : ''
    return html`<i class="ic ${cls}${quality}" style="--c:${x / ITEM_CELL};--r:${y / ITEM_CELL}"></i>`
  },
  uiIcon: (id) => {
    // An unknown id falls back to the first column.
    const [x] = MANIFEST.ui.index[id] ?? [0, 0]
    return html`<i class="uic" style="--c:${x / UI_CELL}"></i>`
  },
}
