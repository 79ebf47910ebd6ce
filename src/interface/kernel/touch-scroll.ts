/*
 * Turns pointer events into scrolling. A press finds the nearest scrollable element for each axis,
 * and a move past a small threshold settles the axis and collects distance, which is written once
 * a frame. The release lets a quick drag coast and swallows the click that follows. All listeners
 * sit on the document in the capture phase and share one drag, one coasting frame and one click
 * flag.
 */
import { clock } from '../../core/time/now'
import { installer } from '../../core/units'

/**
 * Lets a finger drag any list of the open panel, choice or layer, with momentum. The styles switch the platform's own
 * panning off there, so that a press that turns into a drag never triggers the control under it. A slider would follow
 * the finger at once: only a tap or a way along it moves it here.
 */
type Axis = 'x' | 'y'
interface Drag {
  id: number
  target: Element
  slider: HTMLInputElement | null
  sliding: boolean
  surface: { [A in Axis]: Element | null }
  start: [x: number, y: number]
  last: [x: number, y: number]
  movedAt: number
  moved: boolean
  axis: Axis
  /** Distance not yet written to the page. */
  due: number
  frame: number
  /** Pixels a millisecond. */
  speed: number
}
const OPEN = '#panel.on, #choice.on, .layer .sheet'
const OWN_TOUCH = 'canvas, #ck-btn, input, select, textarea, [contenteditable]:not([contenteditable="false"])'
const FREE_INPUTS = ['checkbox', 'radio', 'button', 'submit']
const START_PX = 8
/** Width of a slider's knob in rem, as the styles draw it. */
const KNOB = 1.375

let drag: Drag | null = null
/**
 * Id of the waiting animation frame, 0 when nothing coasts.
 */
let coasting = 0
let swallowClick = false
/** Set while the control under the finger is told that its press is over. */
let cancelling = false

/**
 * Up to 3 hidden pixels count as nothing to scroll.
 */
const scrolls = (e: Element, axis: Axis): boolean => {
  const style = getComputedStyle(e)
  const hidden = axis === 'y' ? e.scrollHeight - e.clientHeight : e.scrollWidth - e.clientWidth
  return (
    hidden > 3 && e.clientHeight > 0 && /auto|scroll/.test(axis === 'y' ? style.overflowY : style.overflowX)
  )
}
/**
 * Climbs from the target up to the root, which is itself still tried.
 */
function surfaceOf(target: Element, root: Element, axis: Axis): Element | null {
  for (let e: Element | null = target; e; e = e === root ? null : e.parentElement)
    if (scrolls(e, axis)) return e
  return null
}
const scrollBy = (e: Element, axis: Axis, distance: number): void => {
  if (axis === 'y') e.scrollTop += distance
  else e.scrollLeft += distance
}
const position = (e: Element, axis: Axis): number => (axis === 'y' ? e.scrollTop : e.scrollLeft)

const sliderAt = (target: Element): HTMLInputElement | null =>
  target.closest?.(OPEN) && target.matches('input[type=range]') ? (target as HTMLInputElement) : null
/**
 * The knob's middle travels only from half a knob inside one end to half a knob inside the other.
 * With a root font of 16px the knob is 22px; on a slider 222px wide, a finger 111px from its left
 * gives (111 - 11) / 200, a share of 0.5, which on a range from 0 to 10 is 5.
 */
function slide(slider: HTMLInputElement, x: number, event: 'input' | 'change'): void {
  const { left, width } = slider.getBoundingClientRect()
  const knob = KNOB * Number.parseFloat(getComputedStyle(document.documentElement).fontSize)
  const share = Math.max(0, Math.min(1, (x - left - knob / 2) / (width - knob)))
  slider.valueAsNumber = +slider.min + share * (+slider.max - +slider.min)
  slider.dispatchEvent(new Event(event, { bubbles: true }))
}

/**
 * Called by the frame and by release. Cancelling the frame keeps the last distance from waiting
 * until after the drag.
 */
function applyDue(d: Drag): void {
  cancelAnimationFrame(d.frame)
  d.frame = 0
  scrollBy(d.surface[d.axis]!, d.axis, d.due)
  d.due = 0
}
function coast(surface: Element, axis: Axis, speed: number): void {
  let v = Math.max(-2.5, Math.min(2.5, speed))
  let before = clock.tick()
  // kept apart from the page's own value, which some browsers round to whole pixels
  let at = position(surface, axis)
  const frame = (): void => {
    coasting = 0
    const now = clock.tick()
    // After a stalled frame the list goes on from where it was and doesn't leap.
    const dt = Math.min(32, now - before)
    before = now
    if (!surface.isConnected || !surface.closest(OPEN) || Math.abs(v) < 0.025) return
    const from = position(surface, axis)
    at += v * dt
    scrollBy(surface, axis, at - from)
    // At the end of the list the page's value stays behind the wanted one; a difference of up to a
    // pixel may be mere rounding.
    const end = Math.abs(position(surface, axis) - at) > 1
    // Loses 8% every 16 ms whatever the frame rate: from 1 pixel a millisecond it falls below
    // 0.025 after about 45 such steps, some 0.7 s.
    v *= 0.92 ** (dt / 16)
    if (!end) coasting = requestAnimationFrame(frame)
  }
  coasting = requestAnimationFrame(frame)
}
/** Stops the momentum and forgets the drag, for instance because its panel closes. */
export function stopScrolling(): void {
  cancelAnimationFrame(coasting)
  coasting = 0
  if (drag) cancelAnimationFrame(drag.frame)
  drag = null
}

function press(e: PointerEvent): void {
  if (e.pointerType === 'mouse') return
  // Any touch or pen press halts a coasting list, and also drops a click flag left over from a
  // drag that no click followed.
  cancelAnimationFrame(coasting)
  coasting = 0
  swallowClick = false
  const target = e.target as Element
  const root = target.closest?.(OPEN)
  // A second finger doesn't disturb a drag under way.
  if (drag || !root) return
  const own = target.closest(OWN_TOUCH)
  // Only a finger's slider is moved here; with a pen it counts as a control with its own touch and
  // is left to the browser.
  const slider = e.pointerType === 'touch' ? sliderAt(target) : null
  if (own && !slider && !(own instanceof HTMLInputElement && FREE_INPUTS.includes(own.type))) return
  const surface = { x: surfaceOf(target, root, 'x'), y: surfaceOf(target, root, 'y') }
  if (!surface.x && !surface.y && !slider) return
  const at: [number, number] = [e.clientX, e.clientY]
  drag = {
    id: e.pointerId,
    target,
    slider,
    sliding: false,
    surface,
    start: at,
    last: at,
    movedAt: clock.tick(),
    moved: false,
    axis: 'y',
    due: 0,
    frame: 0,
    speed: 0,
  }
}
function move(e: PointerEvent): void {
  const d = drag
  if (!d || e.pointerId !== d.id) return
  if (!d.target.isConnected) {
    stopScrolling()
    return
  }
  const [dx, dy] = [e.clientX - d.start[0], e.clientY - d.start[1]]
  if (!d.moved) {
    // Below this distance the press may still be a tap.
    if (!d.sliding && Math.hypot(dx, dy) < START_PX) return
    // Once the slider has the finger it keeps it, even if the way turns upright later. `moved`
    // stays false then, so release finishes it like a tap.
    d.sliding ||= !!d.slider && (Math.abs(dx) > Math.abs(dy) || !d.surface.y)
    if (d.sliding) return slide(d.slider!, e.clientX, 'input')
    d.axis = (Math.abs(dx) > Math.abs(dy) && d.surface.x) || !d.surface.y ? 'x' : 'y'
    d.moved = true
    // The event is sent at once and bubbles to release with this same pointer id; without the flag
    // it would end the drag that is just beginning.
    cancelling = true
    d.target.dispatchEvent(new PointerEvent('pointercancel', { bubbles: true, pointerId: e.pointerId }))
    cancelling = false
    try {
      d.surface[d.axis]!.setPointerCapture(e.pointerId)
    } catch {
      // the drag scrolls without it too
    }
  }
  e.preventDefault()
  e.stopImmediatePropagation()
  const now = clock.tick()
  // Positive when the finger goes up or left, which raises the scroll offset. `last` is still the
  // starting point at the first step, so the pixels before the threshold aren't lost.
  const step = d.axis === 'y' ? d.last[1] - e.clientY : d.last[0] - e.clientX
  // Smoothed, so that one uneven event doesn't decide the momentum; 16 pixels in 16 ms from rest
  // give 0.65. The floor of 8 ms keeps events in quick succession from giving huge speeds.
  d.speed = 0.35 * d.speed + 0.65 * (step / Math.max(8, now - d.movedAt))
  d.last = [e.clientX, e.clientY]
  d.movedAt = now
  d.due += step
  // Several moves within one frame add up in `due` and are written together.
  d.frame ||= requestAnimationFrame(() => applyDue(d))
}
function release(e: PointerEvent): void {
  const d = drag
  if (!d || e.pointerId !== d.id || cancelling) return
  drag = null
  if (!d.moved) {
    if (d.slider && e.type === 'pointerup')
      for (const event of ['input', 'change'] as const) slide(d.slider, e.clientX, event)
    return
  }
  applyDue(d)
  e.preventDefault()
  e.stopImmediatePropagation()
  swallowClick = true
  const surface = d.surface[d.axis]!
  if (surface.hasPointerCapture(e.pointerId)) surface.releasePointerCapture(e.pointerId)
  // A finger that rested for 100 ms before lifting leaves the list where it is.
  if (e.type === 'pointerup' && clock.tick() - d.movedAt < 100) coast(surface, d.axis, d.speed)
}
function click(e: MouseEvent): void {
  if (!swallowClick || !(e.target as Element).closest?.(OPEN)) return
  // Used up by one click, so the next one works again.
  swallowClick = false
  e.preventDefault()
  e.stopImmediatePropagation()
}

export const installers = [
  installer('menu-scroll', () => {
    if (typeof document === 'undefined') return
    // Browsers may treat touch listeners on the document as passive, and preventDefault would do
    // nothing in them.
    const early = { capture: true, passive: false }
    document.addEventListener('pointerdown', press, early)
    document.addEventListener(
      'touchstart',
      (e) => {
        if (sliderAt(e.target as Element)) e.preventDefault()
      },
      early,
    )
    document.addEventListener('pointermove', move, early)
    document.addEventListener('pointerup', release, early)
    document.addEventListener('pointercancel', release, early)
    document.addEventListener('click', click, early)
    // A release may never arrive once the page is hidden, and a drag left behind would make press
    // refuse every new one.
    document.addEventListener('visibilitychange', () => {
      if (!document.hidden) return
      stopScrolling()
      swallowClick = false
    })
  }),
]
