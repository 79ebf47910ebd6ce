/*
 * Helps find the letter's next reader on the big map. It wraps the map's `show` and `draw`:
 * showing adds a hint and a button to the page once, and drawing renews the hint's text and rings
 * the reader's place. Both rest on `sought`, which is worked out afresh at each call, so they
 * follow the reader about.
 */
import { installer } from '../../../core/units'
import { G } from '../../../game'
import { sound } from '../../../interface/kernel/page'
import { ringGoal } from '../../../world/map/big-map'
import { villager } from '../words'
import { addressee } from './letter'

/** The letter's next reader, with the place on the map while the cat could see them. */
function sought() {
  const id = addressee()
  return id ? { ...villager(id)!, ...G.people.where(id) } : undefined
}

function find(): void {
  const { bigmap: B, ui, util } = G
  sound('ui')
  const { x, y } = sought() ?? {}
  // Compared with `undefined` because 0 is a valid coordinate.
  if (x === undefined || y === undefined)
    return ui.toast('当前地图或时段看不到委托人物，请按提示到村里找。', 2)
  // The zoom is kept if it already lies between 1.6 times the fitting zoom and 2.5. With `zFit` at
  // 0.5, a zoom of 0.6 rises to 0.8.
  Object.assign(B, { cx: x, cy: y, z: util.clamp(B.z, 1.6 * B.zFit, 2.5) })
  B.clamp()
}

/** What the map tells of the letter; its button is there only while somebody is sought. */
function put(): void {
  const acts = document.querySelector('.bm-acts')!
  // The elements stay in the page, so later openings find them by id and add no second pair.
  if (!document.getElementById('bm-letter')) {
    const hint = Object.assign(document.createElement('p'), { id: 'bm-letter' })
    const button = Object.assign(document.createElement('button'), { id: 'bm-find', className: 'btn' })
    button.textContent = '找委托人物'
    button.onclick = find
    acts.before(hint)
    acts.prepend(button)
  }
}
function tell(): void {
  const who = sought()
  const hint = document.getElementById('bm-letter')!
  document.getElementById('bm-find')!.hidden = hint.hidden = !who
  if (!who) return
  const text = `家书 · 找${who.name}：${who.home}。${who.now}。`
  // This runs at each drawing, so the page is touched only when the text has changed.
  if (hint.textContent !== text) hint.textContent = text
}
function ring(): void {
  const { x, y } = sought() ?? {}
  if (x !== undefined && y !== undefined) ringGoal(x, y)
}

export const installers = [
  installer('release1179', (u) => {
    u.extend('bigmap', 'show', (prev) => () => {
      prev()
      // The wrapped call may leave the map closed, and then nothing is added.
      if (!G.bigmap.open) return
      put()
      tell()
      G.bigmap.fit(true)
    })
    u.extend('bigmap', 'draw', (prev) => () => {
      // The map is drawn first, so that the ring comes on top.
      prev()
      if (!G.bigmap.open) return
      tell()
      ring()
    })
  }),
]
