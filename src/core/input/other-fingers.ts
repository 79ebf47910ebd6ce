import { guard } from '../guard'
import { clock } from '../time/now'
import { installer } from '../units'

/** What has a touch of its own. */
const OWN = '#stick-zone, #btn-act, #btn-pounce, #game'
const TARGETS =
  'button, a, label, select, input, summary, [role=button], [data-ia], [data-i], [data-a], [data-act], [onclick]'
/** A tap moves no further, lasts no longer, and waits so long for the browser's own click. */
const FURTHEST = 12
const LONGEST = 600
const WAIT = 70

interface Contact {
  x: number
  y: number
  at: number
  alone: boolean
  on: Element
}

const aimedAt = (element: Element): Element => element.closest(TARGETS) ?? element

/**
 * Browsers make a click only of a lone finger's tap. Whoever steers with one thumb taps with another: such taps get
 * their click here.
 */
function watch(page: Document): void {
  const down = new Map<number, Contact>()
  let clicked = 0

  const click = (target: Element): void => {
    if (target instanceof HTMLElement) target.click()
    else target.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true }))
  }
  const lift = (e: PointerEvent): void => {
    const press = down.get(e.pointerId)
    down.delete(e.pointerId)
    if (!press || e.type === 'pointercancel' || (press.alone && !down.size)) return
    const now = clock.tick()
    if (Math.hypot(e.clientX - press.x, e.clientY - press.y) > FURTHEST || now - press.at > LONGEST) return
    const under = page.elementFromPoint(e.clientX, e.clientY)
    if (!under || under.closest(OWN)) return
    const target = aimedAt(under)
    // What closed under the finger must not press what stood behind it.
    if (press.on.isConnected && aimedAt(press.on) !== target) return
    setTimeout(() => {
      if (clicked < now && target.isConnected) guard('tap click', () => click(target))
    }, WAIT)
  }

  page.addEventListener('click', () => void (clicked = clock.tick()), true)
  page.addEventListener(
    'pointerdown',
    ({ pointerType, pointerId, clientX: x, clientY: y, target }) => {
      if (pointerType === 'touch')
        down.set(pointerId, { x, y, at: clock.tick(), alone: !down.size, on: target as Element })
    },
    true,
  )
  page.addEventListener('pointerup', lift, true)
  page.addEventListener('pointercancel', lift, true)
}

export const installers = [
  installer(
    'v117v',
    () => {
      if (typeof document !== 'undefined') watch(document)
    },
    30,
  ),
]
