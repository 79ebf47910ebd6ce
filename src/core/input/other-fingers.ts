import { guard } from '../guard'
import { clock } from '../time/now'
import { installer } from '../units'

/** What has a touch of its own. */
const OWN = '#stick-zone, #btn-act, #btn-pounce, #game'
/** A tap moves no further, lasts no longer, and waits so long for the browser's own click. */
const FURTHEST = 12
const LONGEST = 600
const WAIT = 70

interface Contact {
  x: number
  y: number
  at: number
  alone: boolean
}

/**
 * Browsers make a click only of a lone finger's tap. Whoever steers with one thumb taps with another: such taps get
 * their click here.
 */
function watch(page: Document): void {
  const down = new Map<number, Contact>()
  let clicked = 0

  const lift = (e: PointerEvent): void => {
    const press = down.get(e.pointerId)
    down.delete(e.pointerId)
    if (!press || e.type === 'pointercancel' || (press.alone && !down.size)) return
    const now = clock.tick()
    if (Math.hypot(e.clientX - press.x, e.clientY - press.y) > FURTHEST || now - press.at > LONGEST) return
    const { pointerId, clientX, clientY } = e
    const target = page.elementFromPoint(clientX, clientY)
    if (!target || target.closest(`:disabled, ${OWN}`)) return
    // Like the browser's own: `detail` tells it from a press by a key.
    const click = { bubbles: true, cancelable: true, detail: 1, pointerId, clientX, clientY }
    setTimeout(() => {
      if (clicked < now && target.isConnected)
        guard('tap click', () => target.dispatchEvent(new PointerEvent('click', click)))
    }, WAIT)
  }

  page.addEventListener('click', () => void (clicked = clock.tick()), true)
  page.addEventListener(
    'pointerdown',
    ({ pointerType, pointerId, clientX: x, clientY: y }) => {
      if (pointerType === 'touch') down.set(pointerId, { x, y, at: clock.tick(), alone: !down.size })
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
