import { G } from '../../game'
import { deed } from './focus'
import { layerInFront } from './layers'
import { byId } from './page'

/**
 * A press belongs to what lay under it when it began, and a quick second one only to the same deed. So nothing is
 * pressed that has only just come up, closed or moved under the finger.
 */

/** Within so many ms nobody aims at what a press has brought up; nor goes on for longer with what is over. */
const QUICK = 280
const HASTY = 600
/** So far apart two presses are still in one place. */
const NEAR = 40
const CONTROLS = 'button, a, select, input, .slot, [role=button], [data-act], #stick-zone'

interface Aim {
  screen: string
  layer: Element | undefined
  control: Element | null
  deed: string
  /** Which way a button goes that undoes with the next press what it did with the last. */
  way: string | undefined
}
interface Press extends Aim {
  x: number
  y: number
  ignored: boolean
}

const presses = new Map<number, Press>()
let latest: Press | undefined
/** The last one that counted; `at` is when a finger last left that place. */
let done: (Press & { since: number; at: number }) | null = null

function aimAt(target: Element | null): Aim {
  const question = document.querySelector('#choice.on .ctitle')?.textContent
  const control = target?.closest('label')?.control ?? target?.closest<HTMLElement>(CONTROLS) ?? null
  return {
    screen: `${G.ui.modals} ${question?.replace(/\d+/g, '')}`,
    layer: layerInFront(),
    control,
    deed: control ? deed(control, byId('panel')) : '',
    way: control?.dataset.way,
  }
}
/** Panels are written anew after a deed: then its button is another one of the same name. */
const same = (a: Aim, b: Aim): boolean =>
  a.screen === b.screen &&
  a.layer === b.layer &&
  a.way === b.way &&
  (a.control === b.control || a.deed === b.deed)
const apart = (a: Press, { clientX, clientY }: PointerEvent): number =>
  Math.hypot(clientX - a.x, clientY - a.y)

function hasty(press: Press, e: PointerEvent): boolean {
  if (!done || e.timeStamp - done.at > QUICK || e.timeStamp - done.since > HASTY || apart(done, e) > NEAR)
    return false
  // a talk has a pace of its own
  if (G.ui.modals.at(-1) === 'dialog' || same(press, done)) return false
  // What was pressed still lies there: the finger went on to its neighbour.
  return !same(aimAt(document.elementFromPoint(done.x, done.y)), done)
}

function stop(e: Event): void {
  e.preventDefault()
  e.stopImmediatePropagation()
}

function begin(e: PointerEvent): void {
  const target = e.target as Element
  if (e.isPrimary) presses.clear()
  latest = { ...aimAt(target), x: e.clientX, y: e.clientY, ignored: false }
  presses.set(e.pointerId, latest)
  if (target.id === 'stick-zone' || !hasty(latest, e)) return
  latest.ignored = true
  stop(e)
}

function end(e: PointerEvent): void {
  const press = presses.get(e.pointerId)
  if (!press || press.control?.id === 'stick-zone') return
  const { timeStamp: at } = e
  if (press.ignored) {
    if (done) done.at = at
  } else done = apart(press, e) > NEAR || e.type === 'pointercancel' ? null : { ...press, since: at, at }
}

function click(e: MouseEvent): void {
  // by a key, a pad or the program
  if (!e.detail) return
  // Firefox may name an earlier touch when what lay under the finger is gone.
  const press = presses.get((e as PointerEvent).pointerId) ?? latest
  if (press && (press.ignored || !same(press, aimAt(e.target as Element)))) stop(e)
}

/** Comes before whatever else listens to the window. */
export function bindPresses(): void {
  window.addEventListener('pointerdown', begin, true)
  window.addEventListener('pointerup', end, true)
  window.addEventListener('pointercancel', end, true)
  window.addEventListener('click', click, true)
}
