import { planAhead, thingAhead } from '../../cat/ahead'
import { G } from '../../game'
import { byId, hugText } from './page'
import { floatsAt } from './toasts'

/** Half the bubble's width by its text, and the width of several lines: measuring lays out the page at once. */
const sizes = new Map<string, { half: number; width: string }>()
/** What the bubble shows now: only differences are written to the page. */
const shown = { state: '', text: '', left: Number.NaN, top: Number.NaN }
const INTERACT = '互动'
const EDGE = 6
const ABOVE_HEAD = 52

interface Hint {
  text: string
  x: number
  y: number
  bad: boolean
}
function find(): Hint | null {
  const { camera, player, ui, view } = G
  if (ui.blocking() || G.transition.busy) return null
  // the camera shows something else just now
  const [x, y] = [player.x - camera.x, player.y - camera.y]
  if (x < 0 || x > view.w || y < 0 || y > view.h) return null
  const probe = player.state === 'move' || player.state === 'life' ? thingAhead() : null
  // never over the cat's face, nor over the low thing it stands before
  if (probe) {
    const y = Math.min(probe.y, player.y - ABOVE_HEAD)
    return { text: probe.way ?? INTERACT, x: probe.x, y, bad: false }
  }
  if (G.tapPlacement.active()) return null
  const plan = planAhead()
  if (!plan?.label) return null
  return {
    text: plan.label,
    x: (32 * plan.tx + 16 + player.x) / 2,
    y: Math.min(32 * plan.ty - 4, player.y - ABOVE_HEAD),
    bad: !plan.ok,
  }
}

export function updateHint(): void {
  const bubble = byId('hint')
  const hint = find()
  // what the cat has just won is read first
  if (!hint || floatsAt(hint.x, hint.y)) {
    if (shown.state) bubble.classList.remove('on', 'bad')
    shown.state = ''
    return
  }
  if (hint.text !== shown.text) {
    shown.text = hint.text
    bubble.textContent = hint.text
    bubble.classList.toggle('release-interact', hint.text === INTERACT)
  }
  const state = hint.bad ? 'on bad' : 'on'
  if (state !== shown.state) {
    shown.state = state
    bubble.classList.toggle('bad', hint.bad)
    bubble.classList.add('on')
  }
  let size = sizes.get(hint.text)
  if (!size) {
    bubble.style.width = ''
    hugText(bubble)
    size = { half: bubble.offsetWidth / 2, width: bubble.style.width }
    sizes.set(hint.text, size)
  }
  if (bubble.style.width !== size.width) bubble.style.width = size.width
  const { camera, util, view } = G
  const space = (size.half || 60) + EDGE
  const left = Math.round(util.clamp((hint.x - camera.x) * view.scale, space, view.w * view.scale - space))
  const top = Math.round((hint.y - camera.y) * view.scale)
  if (left === shown.left && top === shown.top) return
  bubble.style.transform = `translate(${left}px, ${top}px) translate(-50%, -100%)`
  shown.left = left
  shown.top = top
}

/** The bubble is measured and placed anew at its next update. */
export function forgetHint(): void {
  sizes.clear()
  shown.left = Number.NaN
}
