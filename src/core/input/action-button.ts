import { G } from '../../game'
import type { Aim } from '../core.types'
import { clock } from '../time/now'

const HOLD = 200
const OWN_TILE = 320
const AIM_FROM = 22
const AIM_BACK = 14
const AIMS: readonly Aim[] = [
  [1, 0],
  [1, 1],
  [0, 1],
  [-1, 1],
  [-1, 0],
  [-1, -1],
  [0, -1],
  [1, -1],
] // prettier-ignore

interface Press {
  id: number
  x: number
  y: number
  at: number
  fired: boolean
  /** Began over a dialog or panel: it turned the page there and must not act in the world as well. */
  modal: boolean
}

/**
 * One press of the action button: a tap acts on release, a hold acts at once and keeps working, a drag aims.
 * It knows nothing of the page; `ring` shows where the drag points.
 */
export class ActionPress {
  private press: Press | null = null

  constructor(private readonly ring: (x: number, y: number, angle: number | null) => void) {}

  down(id: number, x: number, y: number): void {
    const { input } = G
    clearTimeout(input.actTimer)
    this.press = { id, x, y, at: clock.tick(), fired: false, modal: !!G.ui.blocking() }
    input.aimFire = null
    input.btn.act = true
    input.pressed.btn_act = true
    input.actTimer = setTimeout(() => {
      if (this.press && !input.aim) this.fire()
    }, HOLD)
  }

  move(id: number, x: number, y: number): void {
    const { press } = this
    if (press?.id !== id || press.fired) return
    const dx = x - press.x
    const dy = y - press.y
    const far = Math.hypot(dx, dy)
    if (far > AIM_FROM) {
      const eighth = Math.round(Math.atan2(dy, dx) / (Math.PI / 4))
      G.input.aim = AIMS[(eighth + 8) % 8]!
      this.ring(press.x, press.y, eighth * 45)
    } else if (far <= AIM_BACK) this.unaim()
  }

  up(id: number): void {
    const { press } = this
    if (press?.id !== id) return
    const { input } = G
    if (input.aim) this.fire(input.aim)
    else if (!press.fired) this.fire(clock.tick() - press.at > OWN_TILE ? [0, 0] : null)
    input.released.btn_act = true
    this.forget()
  }

  /** The press is over and does nothing more, wherever the finger is. */
  forget(): void {
    clearTimeout(G.input.actTimer)
    this.press = null
    G.input.btn.act = false
    this.unaim()
  }

  private fire(aim: Aim | null = null): void {
    this.press!.fired = true
    if (this.press!.modal) return
    G.input.aimFire = aim
    G.input.pressed.btn_smart = true
  }
  private unaim(): void {
    G.input.aim = null
    this.ring(0, 0, null)
  }
}
