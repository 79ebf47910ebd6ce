/*
 * Shows two kinds of passing messages: toasts in a column of the page, and texts that float up
 * from a point of the world. Each kind has its own list here, and timers take the elements out of
 * both the page and the list. Toasts are placed by the page, while floating texts keep world
 * coordinates and move only when updateFloats turns those into screen positions.
 */
import { clock } from '../../core/time/now'
import { G } from '../../game'
import type { Ui } from '../interface.types'
import { hugText } from './page'

const MOST = 2
const LONGEST_S = 3.2
const FADE_MS = 500

interface Toast {
  message: string
  element: HTMLElement
  timer: ReturnType<typeof setTimeout>
}
let toasts: Toast[] = []

const catIsLow = (): boolean =>
  G.run.playing && (G.player.y - G.camera.y) * G.view.scale > 0.6 * window.innerHeight

function remove(toast: Toast): void {
  clearTimeout(toast.timer)
  toast.element.remove()
  toasts = toasts.filter((other) => other !== toast)
}
/**
 * One timer field serves both stages, the wait and then the fade, so clearing it stops whichever
 * is running.
 */
function arm(toast: Toast, seconds: number): void {
  clearTimeout(toast.timer)
  toast.timer = setTimeout(() => {
    toast.element.classList.add('out')
    toast.timer = setTimeout(() => remove(toast), FADE_MS)
  }, seconds * 1000)
}

interface Float {
  element: HTMLElement
  x: number
  y: number
  /** Half its width, in pixels of the world. */
  half: number
  born: number
}
const FLOAT_MS = 1400
const RISE = 18
let floats: Float[] = []

/** Whether a floating text still stands round a point of the world. */
export const floatsAt = (x: number, y: number): boolean =>
  floats.some((f) => Math.abs(f.x - x) < 80 && Math.abs(f.y - y) < 40)

/** The height at which a new text stands clear of those on their way up; whoever comes later goes on top. */
function clearOf(x: number, y: number, half: number, line: number): number {
  const now = clock.tick()
  const taken = floats
    .filter((f) => Math.abs(f.x - x) < half + f.half)
    .map((f) => f.y - (RISE * (now - f.born)) / 1000)
    .sort((a, b) => b - a)
  for (const top of taken) if (Math.abs(top - y) < line) y = top - line
  return y
}

export const notices: Pick<Ui, 'toastLater' | 'toast' | 'floatText' | 'updateFloats' | 'shiftFloats'> = {
  toastLater: null,

  toast: (message, seconds = 2.2) => {
    const column = document.getElementById('toasts')
    if (!column) return
    const time = Math.min(seconds, LONGEST_S)
    // the page is swept now and then: a toast that is gone from it counts no more
    toasts = toasts.filter(({ element }) => element.isConnected)
    // A repeated message only starts its time anew. One that is already fading doesn't count, and
    // a new toast is made instead.
    const same = toasts.find((t) => t.message === message && !t.element.classList.contains('out'))
    if (same) return arm(same, time)
    // The side is chosen only while the column is empty, so toasts being read don't jump.
    if (!toasts.length) column.classList.toggle('up', catIsLow())
    const element = document.createElement('div')
    element.className = 'toast'
    element.textContent = message
    column.append(element)
    hugText(element)
    const toast: Toast = { message, element, timer: undefined as never }
    toasts.push(toast)
    // The oldest go first, without a fade; remove shortens the list at once, which ends the loop.
    while (toasts.length > MOST) remove(toasts[0]!)
    arm(toast, time)
  },

  floatText: (x, y, text) => {
    const element = document.createElement('span')
    element.className = 'float'
    element.textContent = text
    document.getElementById('floats')?.append(element)
    const { scale } = G.view
    const half = element.offsetWidth / 2 / scale
    y = clearOf(x, y, half, element.offsetHeight / scale)
    const float = { element, x, y, half, born: clock.tick() }
    floats.push(float)
    setTimeout(() => {
      element.remove()
      floats = floats.filter((other) => other !== float)
    }, FLOAT_MS)
  },
  // Changes only the stored place; the page follows at the next updateFloats.
  shiftFloats: (dx) => {
    for (const float of floats) float.x += dx
  },
  updateFloats: () => {
    if (!floats.length) return
    const { camera, view } = G
    const now = clock.tick()
    for (const { element, x, y, born } of floats) {
      const t = (now - born) / 1000
      const left = ((x - camera.x) * view.scale).toFixed(1)
      const top = ((y - camera.y - RISE * t) * view.scale).toFixed(1)
      element.style.transform = `translate(${left}px, ${top}px) translate(-50%, -100%)`
      // Full for the first second, then fading until 1.4 s, when FLOAT_MS removes it: at 1.2 s it
      // is 0.5.
      element.style.opacity = String(Math.max(0, Math.min(1, (1.4 - t) / 0.4)))
    }
  },
}
