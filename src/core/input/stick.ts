import { G } from '../../game'
import { clock } from '../time/now'
import { installer } from '../units'

export interface Stick {
  idle: () => void
  center: () => [x: number, y: number]
  apply: () => void
  /** Gives the stick back to a thumb that has stayed on it while a page was open. */
  goOn: () => void
}

const DEFAULT_RADIUS = 56
/** A finger without news for this long may have been lifted unnoticed: the next one takes over. */
const STALE = 500
const DEAD = 3000
/** How far the ring reaches beyond the knob's way. */
export const RIM = 10

type Point = [x: number, y: number]

export const stickRadius = (): number => G.S?.settings?.stickR || DEFAULT_RADIUS

/** Whether a round thing lies over a box. */
export const overRound = (
  x: number,
  y: number,
  r: number,
  { left, top, right, bottom }: Pick<DOMRect, 'left' | 'top' | 'right' | 'bottom'>,
): boolean => Math.hypot(Math.max(left - x, 0, x - right), Math.max(top - y, 0, y - bottom)) < r

/** Where the stick rests, and where a fixed one stays. */
export function stickCenter(width: number, height: number, lefty: boolean): Point {
  const r = stickRadius()
  const { mode, x, y } = G.stickSettings
  if (mode === 'fixed' && x !== null && y !== null) {
    const { clamp } = G.util
    return [clamp(x * width, r + 12, width - r - 12), clamp(y * height, r + 12, height - r - 12)]
  }
  return [lefty ? width - (r + 70) : r + 70, height - (r + 58)]
}

/** Binds the stick to its zone; from then on `input.resetStick` is the stick's own. */
export function bindStick(): void {
  const { input } = G
  const { stick } = input
  const zone = document.getElementById('stick-zone')!
  const base = document.getElementById('stick-base')!
  const knob = document.getElementById('stick-knob')!
  const page = document.body
  /** What was heard last of the thumb that lies there, also while a page has taken the stick away from it. */
  let thumb: PointerEvent | null = null
  let heardAt = 0
  let knobX = 0
  let knobY = 0
  let drawing = false

  const place = ([x, y]: Point): void => {
    const size = 2 * (stickRadius() + RIM)
    base.style.width = base.style.height = `${size}px`
    base.style.transform = `translate(${x - size / 2}px, ${y - size / 2}px)`
  }
  const moveKnob = (x: number, y: number): void => {
    knobX = x
    knobY = y
    if (drawing) return
    drawing = true
    requestAnimationFrame(() => {
      drawing = false
      knob.style.transform = `translate(${knobX}px, ${knobY}px)`
    })
  }
  const fixed = (): boolean => G.stickSettings.mode === 'fixed'
  const placed = (): boolean => fixed() && G.stickSettings.x !== null
  const center = (): Point => {
    const [x, y] = stickCenter(innerWidth, innerHeight, page.classList.contains('lefty'))
    const r = stickRadius() + RIM
    const bar = document.getElementById('hotbar')!.getBoundingClientRect()
    const above = !placed() && bar.width && bar.left < x + r && bar.right > x - r
    return [x, above ? Math.min(y, bar.top - r) : y]
  }
  const captured = (): boolean => stick.id !== null && zone.hasPointerCapture(stick.id)

  const idle = (): void => {
    // Sizes seen for a moment while the phone turns would push the zone off the screen.
    if (stick.id !== null || innerWidth < 300 || innerHeight < 200) return
    const at = center()
    const side = 2 * stickRadius() + 56
    place(at)
    base.classList.add('on', 'idle')
    base.classList.toggle('fixed', fixed())
    page.classList.toggle('stick-fixed', fixed())
    moveKnob(0, 0)
    const values = { sx: at[0] - side / 2, sy: at[1] - side / 2, sw: side }
    for (const [name, value] of Object.entries(values)) page.style.setProperty(`--${name}`, `${value}px`)
    page.style.setProperty('--sop', String(G.stickSettings.op))
  }
  const reset = (): void => {
    const held = stick.id
    stick.id = null
    stick.x = stick.y = stick.mag = 0
    Object.assign(input.move, { x: 0, y: 0, run: false })
    if (held !== null && zone.hasPointerCapture(held)) zone.releasePointerCapture(held)
    base.classList.remove('on')
    idle()
  }
  input.resetStick = reset

  const follow = (e: PointerEvent): void => {
    const r = stickRadius()
    const dx = e.clientX - stick.ox
    const dy = e.clientY - stick.oy
    const far = Math.hypot(dx, dy)
    const reach = Math.max(far, r)
    if (far > r && !fixed()) {
      // The ring comes along, with the finger on its rim.
      const over = (far - r) / far
      stick.ox += dx * over
      stick.oy += dy * over
      place([stick.ox, stick.oy])
    }
    stick.x = dx / reach
    stick.y = dy / reach
    stick.mag = far / reach
    moveKnob(stick.x * r, stick.y * r)
  }

  /** The zone hears of the thumb from now on, wherever that slides; false when it is gone. */
  const take = (e: PointerEvent): boolean => {
    thumb = e
    stick.id = e.pointerId
    try {
      zone.setPointerCapture(e.pointerId)
    } catch {
      forget()
      return false
    }
    if (!fixed()) {
      place([stick.ox, stick.oy])
      base.classList.remove('idle')
    }
    base.classList.add('on')
    return true
  }
  const forget = (): void => {
    thumb = null
    reset()
  }
  const goOn = (): void => {
    if (!thumb || stick.id !== null || G.ui.blocking() || !zone.getClientRects().length) return
    if (take(thumb)) follow(thumb)
  }
  Object.assign(G.stick, { idle, center, apply: idle, goOn } satisfies Stick)

  zone.addEventListener('pointerdown', (e) => {
    if (G.ui.blocking()) return
    if (stick.id !== null) {
      if (e.pointerId === stick.id || (captured() && clock.tick() - heardAt < STALE)) return
      reset()
    }
    e.preventDefault()
    input.setTouch(true)
    G.audio.unlock()
    heardAt = clock.tick()
    const [ox, oy] = fixed() ? center() : [e.clientX, e.clientY]
    Object.assign(stick, { ox, oy, x: 0, y: 0, mag: 0 })
    if (!take(e)) return
    moveKnob(0, 0)
    if (fixed()) follow(e)
  })
  addEventListener(
    'pointermove',
    (e) => {
      if (e.pointerId !== thumb?.pointerId) return
      thumb = e
      heardAt = clock.tick()
      if (stick.id === null) return
      if (e.cancelable) e.preventDefault()
      follow(e)
    },
    { passive: false },
  )
  const lift = (e: PointerEvent): void => {
    if (e.pointerId === thumb?.pointerId) forget()
  }
  zone.addEventListener('lostpointercapture', (e) => {
    if (e.pointerId === stick.id) forget()
  })
  addEventListener('pointerup', lift, true)
  addEventListener('pointercancel', lift, true)
  addEventListener('blur', forget)
  addEventListener('resize', forget)
  document.addEventListener('visibilitychange', () => {
    if (document.hidden) forget()
  })

  /** A stick that was placed before the buttons changed sides would lie under them: it changes over as well. */
  const changeSides = (): void => {
    if (!placed()) return
    const [x, y] = center()
    const buttons = ['btn-act', 'btn-pounce'].map((id) =>
      document.getElementById(id)!.getBoundingClientRect(),
    )
    const under = (at: number): boolean =>
      buttons.some((box) => box.width && overRound(at, y, stickRadius(), box))
    if (x < innerWidth / 2 !== page.classList.contains('lefty') || !under(x) || under(innerWidth - x)) return
    G.stickSettings.x = 1 - G.stickSettings.x!
    G.stickSettings.save()
  }

  // The final size isn't always announced by one event.
  const settle = (): void => {
    setTimeout(idle, 50)
    setTimeout(idle, 500)
  }
  for (const event of ['resize', 'orientationchange', 'pageshow', 'focus']) addEventListener(event, settle)
  document.addEventListener('visibilitychange', () => {
    if (!document.hidden) settle()
  })
  window.visualViewport?.addEventListener('resize', settle)
  setInterval(() => {
    if (!G.run.playing) return
    if (stick.id === null) idle()
    else if (clock.tick() - heardAt > DEAD && stick.mag < 0.15 && !captured()) reset()
  }, 1000)
  const awaitPlay = setInterval(() => {
    if (!G.run.playing) return
    clearInterval(awaitPlay)
    changeSides()
    idle()
  }, 500)
}

export const installers = [
  installer('v181_core', (u) => {
    G.stick = { idle() {}, center: () => [0, 0], apply: () => G.stick.idle(), goOn() {} }
    u.extend('input', 'update', (prev) => () => {
      G.stick.goOn()
      prev()
    })
  }),
]
