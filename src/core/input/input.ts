import { G } from '../../game'
import { ActionPress } from './action-button'
import { keyName, takesKeys } from './keys'
import { clock } from '../time/now'
import { installer } from '../units'
import type { Aim } from '../core.types'
import { layerInFront } from '../../interface/kernel/layers'
import { mayOpen } from '../../interface/kernel/modals'

export interface InputDevices {
  /** Keys held now, by name: a character in lower case, or a name such as "Shift"; gamepad buttons use them too. */
  keys: Record<string, boolean | undefined>
  /** Names that went down since the last step; a caller that acts on one clears it. */
  pressed: Record<string, boolean | undefined>
  released: Record<string, boolean | undefined>
  move: { x: number; y: number; run: boolean }
  touch: boolean
  stick: { id: number | null; ox: number; oy: number; x: number; y: number; mag: number }
  btn: { use: boolean; act: boolean; pounce: boolean }
  mouse: { x: number; y: number; down: boolean; t: number; in: boolean }
  pad: { x: number; y: number; mag: number } | null
  padPrev: Record<number, boolean | undefined>
  /** Asked first when a button of the pad goes down; true when an open screen answered it. */
  padFirst: (key: string) => boolean
  /** Direction of the action button's drag, while it lasts. */
  aim: Aim | null
  /** Aim of the press that just fired: the cat reads and clears it. */
  aimFire: Aim | null
  actTimer: ReturnType<typeof setTimeout> | undefined
  init: () => void
  update: () => void
  endFrame: () => void
  hit: (...names: string[]) => boolean
  up: (...names: string[]) => boolean
  holdUse: () => boolean
  haptic: (pattern: number | number[]) => void
  setTouch: (on: boolean) => void
  resetStick: () => void
  /** Lets go of every on-screen button and re-centres the stick. */
  releaseAll: () => void
  /** Forgets everything held or just pressed, on any device. */
  clear: () => void
}

/** Keys with a meaning of their own to the page: moving the focus, scrolling, pressing the focused button. */
const PAGE_KEYS = new Set(['Tab', ' ', 'ArrowUp', 'ArrowDown', 'ArrowLeft', 'ArrowRight'])
const PAD_KEYS: readonly (readonly [button: number, key: string])[] = [
  [0, 'e'],
  [1, 'Shift'],
  [2, 'k'],
  [3, 'v'],
  [4, 'q'],
  [5, ']'],
  [6, 'Enter'],
  [7, 'x'],
  [8, 'Escape'],
  [9, 'Tab'],
  [12, 'ArrowUp'],
  [13, 'ArrowDown'],
  [14, 'ArrowLeft'],
  [15, 'ArrowRight'],
]
const PAD_DEAD = 0.22
const STICK_DEAD = 0.07

const empty = (record: Record<string, unknown>): void => {
  for (const name in record) delete record[name]
}

export function makeInput(): InputDevices {
  const byId = (id: string): HTMLElement | null =>
    typeof document === 'undefined' ? null : document.getElementById(id)
  const action = new ActionPress((x, y, angle) => {
    const ring = byId('act-ring')
    if (!ring) return
    ring.classList.toggle('on', angle !== null)
    if (angle === null) return
    ring.style.left = `${x}px`
    ring.style.top = `${y}px`
    ring.style.setProperty('--turn', `${angle}deg`)
  })

  let pads = false
  /** The last step still found a pad. */
  let polled = false
  const pollPad = (): void => {
    if (!pads) return
    const pad = navigator.getGamepads?.().find((one) => one?.connected)
    if (!pad) {
      // Gone with a button down: nobody will let go of it any more.
      if (polled) for (const [index, key] of PAD_KEYS) if (input.padPrev[index]) input.keys[key] = false
      polled = false
      input.pad = null
      return
    }
    polled = true
    for (const [index, key] of PAD_KEYS) {
      const down = !!pad.buttons[index]?.pressed
      if (down === !!input.padPrev[index]) continue
      input.padPrev[index] = down
      if (down) input.setTouch(false)
      if (down && input.padFirst(key)) continue
      input.keys[key] = down
      if (!down) {
        input.released[key] = true
        continue
      }
      input.pressed[key] = true
      if (index === 1 && G.ui.blocking()) input.pressed.Escape = true
    }
    const x = pad.axes[0] ?? 0
    const y = pad.axes[1] ?? 0
    const mag = Math.min(1, Math.hypot(x, y))
    input.pad = mag > PAD_DEAD ? { x, y, mag } : null
  }

  const bindKeys = (): void => {
    /** The name each key went down with: it must go up by the same one, also when Shift or the layout changed. */
    const names = new Map<string, string>()
    addEventListener('keydown', (e) => {
      const name = keyName(e)
      if (e.isComposing || (takesKeys(e.target) && name !== 'Escape')) return
      // Shortcuts belong to the browser, which often swallows their release.
      if ((e.ctrlKey || e.altKey || e.metaKey) && !e.getModifierState('AltGraph')) return
      if (G.run.playing && PAGE_KEYS.has(name)) e.preventDefault()
      if (e.repeat) return
      names.set(e.code, name)
      input.keys[name] = true
      input.pressed[name] = true
      G.audio.unlock()
    })
    addEventListener('keyup', (e) => {
      const name = names.get(e.code) ?? keyName(e)
      names.delete(e.code)
      // A Mac keeps silent about letters let go while its command key was down.
      if (name === 'Meta') empty(input.keys)
      if (!input.keys[name]) return
      input.keys[name] = false
      input.released[name] = true
    })
  }

  const bindMouse = (canvas: HTMLElement): void => {
    const { mouse } = input
    // The right button plays, and a long press on a phone is a held button.
    addEventListener('contextmenu', (e) => {
      if (!takesKeys(e.target)) e.preventDefault()
    })
    canvas.addEventListener('mousedown', (e) => {
      if (input.touch) return
      if (e.button === 0) {
        input.pressed.mouseL = true
        mouse.down = true
      } else if (e.button === 2) input.pressed.mouseR = true
      G.audio.unlock()
    })
    addEventListener('mouseup', (e) => {
      if (e.button !== 0) return
      mouse.down = false
      input.released.mouseL = true
    })
    canvas.addEventListener('mousemove', (e) => {
      if (input.touch) return
      Object.assign(mouse, { x: e.clientX, y: e.clientY, t: clock.tick(), in: true })
    })
    canvas.addEventListener('mouseleave', () => {
      mouse.in = false
    })
    addEventListener(
      'wheel',
      (e) => {
        // With Control it is a zoom, by wheel or by two fingers on a touchpad.
        if (G.run.playing && e.deltaY && !e.ctrlKey && mayOpen() && !layerInFront())
          G.ui.cycleHotbar(e.deltaY > 0 ? 1 : -1)
      },
      { passive: true },
    )
  }

  /** `end` runs once for each press, also when the system takes the pointer away. */
  const bindButton = (
    button: HTMLElement,
    begin: (e: PointerEvent) => void,
    end: (e: PointerEvent) => void,
  ): void => {
    button.addEventListener('pointerdown', (e) => {
      e.preventDefault()
      input.setTouch(true)
      G.audio.unlock()
      try {
        button.setPointerCapture(e.pointerId)
      } catch {
        // The pointer is gone already; its release or the next press puts things right.
      }
      button.classList.add('down')
      begin(e)
    })
    const over = (e: PointerEvent): void => {
      button.classList.remove('down')
      end(e)
    }
    for (const event of ['pointerup', 'pointercancel', 'lostpointercapture'] as const)
      button.addEventListener(event, over)
  }

  const input: InputDevices = {
    keys: {},
    pressed: {},
    released: {},
    move: { x: 0, y: 0, run: false },
    touch: false,
    stick: { id: null, ox: 0, oy: 0, x: 0, y: 0, mag: 0 },
    btn: { use: false, act: false, pounce: false },
    mouse: { x: 0, y: 0, down: false, t: 0, in: false },
    pad: null,
    padPrev: {},
    padFirst: () => false,
    aim: null,
    aimFire: null,
    actTimer: undefined,

    init() {
      bindKeys()
      addEventListener('gamepadconnected', () => {
        pads = true
      })
      const canvas = byId('game')
      if (canvas) bindMouse(canvas)
      // also after a gamepad has taken the buttons off the screen, for whoever lays it aside
      addEventListener('touchstart', () => input.setTouch(true), { passive: true })
      // After a quick flick the browser would take the next tap for the one that stops its own scrolling.
      addEventListener(
        'touchmove',
        (e) => {
          if (e.cancelable && !(e.target as Element).closest('input, .inv-l')) e.preventDefault()
        },
        { passive: false },
      )
      if (matchMedia('(pointer: coarse)').matches) input.setTouch(true)
      const act = byId('btn-act')
      if (act) {
        bindButton(
          act,
          (e) => action.down(e.pointerId, e.clientX, e.clientY),
          (e) => action.up(e.pointerId),
        )
        act.addEventListener('pointermove', (e) => action.move(e.pointerId, e.clientX, e.clientY))
      }
      const pounce = byId('btn-pounce')
      if (pounce)
        bindButton(
          pounce,
          () => {
            input.btn.pounce = true
            input.pressed.btn_pounce = true
          },
          () => {
            if (input.btn.pounce) input.released.btn_pounce = true
            input.btn.pounce = false
          },
        )
      addEventListener('blur', () => {
        empty(input.keys)
        input.mouse.down = false
        input.releaseAll()
      })
      // A clicked button keeps the focus, and the next Enter would press it again in the middle of play.
      addEventListener('click', (e) => {
        const focused = document.activeElement
        if (G.run.playing && e.detail && focused instanceof HTMLButtonElement) focused.blur()
      })
    },

    update() {
      const { keys, move, stick } = input
      if (stick.id !== null && (G.ui.blocking() || !byId('stick-zone')?.hasPointerCapture(stick.id)))
        input.resetStick()
      pollPad()
      let x = (keys.d || keys.ArrowRight ? 1 : 0) - (keys.a || keys.ArrowLeft ? 1 : 0)
      let y = (keys.s || keys.ArrowDown ? 1 : 0) - (keys.w || keys.ArrowUp ? 1 : 0)
      let run = !!keys.Shift
      const analog = stick.id !== null && stick.mag > STICK_DEAD ? stick : input.pad
      if (analog) {
        // The smallest push already walks at half speed; the outer ring runs.
        const speed = 0.5 + 0.5 * G.util.clamp((analog.mag - STICK_DEAD) / 0.5, 0, 1)
        const length = Math.hypot(analog.x, analog.y) || 1
        x = (analog.x / length) * speed
        y = (analog.y / length) * speed
        run ||= analog.mag > 0.9
      } else if (x && y) {
        x *= Math.SQRT1_2
        y *= Math.SQRT1_2
      }
      move.x = x
      move.y = y
      move.run = run
    },
    endFrame() {
      empty(input.pressed)
      empty(input.released)
    },
    hit: (...names) => names.some((name) => input.pressed[name]),
    up: (...names) => names.some((name) => input.released[name]),
    holdUse() {
      const { keys, mouse, btn } = input
      return !!(keys.j || keys.f || keys.e || keys[' '] || mouse.down || btn.act)
    },
    haptic(pattern) {
      if (!input.touch || G.S?.settings.vibrate === false) return
      try {
        navigator.vibrate?.(pattern)
      } catch {
        // The device would rather not.
      }
    },
    setTouch(on) {
      if (input.touch === on) return
      input.touch = on
      document.body.classList.toggle('touch', on)
      if (G.layout.cfg) G.layout.apply()
    },
    resetStick() {
      Object.assign(input.stick, { id: null, x: 0, y: 0, mag: 0 })
      Object.assign(input.move, { x: 0, y: 0, run: false })
    },
    releaseAll() {
      action.forget()
      input.btn.use = input.btn.pounce = false
      for (const id of ['btn-act', 'btn-pounce']) byId(id)?.classList.remove('down')
      input.resetStick()
    },
    clear() {
      empty(input.keys)
      empty(input.pressed)
      empty(input.released)
      input.mouse.down = false
      input.releaseAll()
    },
  }
  return input
}

export const installers = [
  installer('core', () => {
    G.input = makeInput()
  }),
  // A finger whose release the opened screen swallows would keep the cat working.
  installer('v181_core', (u) => {
    u.extend('ui', 'open', (prev) => (modal) => {
      G.input.releaseAll()
      prev(modal)
    })
  }),
]
