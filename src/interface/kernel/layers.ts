import { installer } from '../../core/units'
import { G } from '../../game'

/** What lies over the whole page until it is answered or left: a question, the list of saves, an editor. */
interface Layer {
  element: HTMLElement
  leave: () => void
}
/** The last one is in front. */
const layers: Layer[] = []

export const layerInFront = (): HTMLElement | undefined => layers.at(-1)?.element

/**
 * Gives an element that was laid over the page every key and button until the returned function is called. `leave` is
 * what Escape, the gamepad and the phone's back button do to it.
 */
export function putInFront(element: HTMLElement, leave: () => void): () => void {
  const layer = { element, leave }
  layers.push(layer)
  // a key held down goes up unheard
  G.input.clear()
  return () => {
    const at = layers.indexOf(layer)
    if (at >= 0) layers.splice(at, 1)
  }
}

/** Leaves what is in front, and only that; false when nothing lies over the page. */
export function leaveFront(): boolean {
  const layer = layers.at(-1)
  layer?.leave()
  return !!layer
}

export const installers = [
  // A question stops no clock, but the stick that walks the cat must not walk it on behind the card.
  installer('ui', (u) => {
    u.extend('input', 'update', (prev) => () => {
      prev()
      if (layers.length) Object.assign(G.input.move, { x: 0, y: 0, run: false })
    })
  }),
]
