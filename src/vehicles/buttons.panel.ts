/*
 * Lets the player ride and load a vehicle, by touch buttons or by keys that lead to the same
 * `ride` and `load`. Both depend on `target`, and without a vehicle there the buttons hide and the
 * keys do nothing here. A timer keeps the buttons true to the game, and a slower one waits for the
 * moment to mention the carpenter.
 */
import { inHand } from '../core/input/button-words'
import { installer } from '../core/units'
import type { VehicleKey } from '../data/vehicles/vehicles'
import { G } from '../game'
import { byId, write } from '../interface/kernel/page'

/** Two buttons that are there while a vehicle is: to get on and off, and to load it. */

const KEYS = { ride: 'v', box: 'x' } as const
const TOLD_EVERY = 15_000

/**
 * The vehicle being ridden comes before one parked nearby.
 */
const target = (): VehicleKey | null => G.vehicles.mounted() ?? G.vehicles.nearParked()
const idle = (): boolean => !G.ui.blocking() && !G.transition.busy

function ride(): void {
  const V = G.vehicles
  if (V.mounted()) V.dismount()
  else V.mount()
}
function load(): void {
  const key = target()
  if (!key) return
  G.audio.sfx('chest')
  G.vehicles.openBox(key, true)
}

/**
 * Builds the buttons once and hands back `refresh`, which the caller puts on a timer.
 */
function makeButtons(): () => void {
  const holder = byId('touch-btns')
  const button = (id: string, key: string, press: () => void): HTMLElement => {
    const e = Object.assign(document.createElement('button'), { id, className: 'tb veh-btn', hidden: true })
    e.append(
      document.createElement('span'),
      Object.assign(document.createElement('kbd'), { textContent: key }),
    )
    e.addEventListener('pointerdown', (event) => {
      // The press is stopped before `idle` is asked, so a tap while a screen is open goes no
      // further either.
      event.preventDefault()
      event.stopPropagation()
      if (!idle()) return
      e.classList.add('down')
      setTimeout(() => e.classList.remove('down'), 120)
      press()
      // Shows the new words at once instead of at the next turn of the timer.
      refresh()
    })
    holder.append(e)
    return e
  }
  const on = button('btn-ride', 'V', ride)
  const box = button('btn-box190', 'X', load)

  const refresh = (): void => {
    const key = G.S?.v190 && G.run.playing && G.world.map && !G.occupation.now ? target() : null
    on.hidden = box.hidden = !key
    holder.classList.toggle('wheels', !!key)
    if (!key) return
    const cart = key === 'cart'
    // With a target but nothing mounted, the vehicle is a parked one, and the button offers to get
    // on.
    const free = !G.vehicles.mounted()
    // a double tap gets on, and not off again
    on.dataset.way = free ? 'on' : 'off'
    write(on.firstElementChild!, cart ? (free ? '推车' : '松手') : free ? '上车' : '下车')
    write(box.firstElementChild!, cart ? '车斗' : '车厢')
    write(on.lastElementChild!, inHand('V', 'V', 'Y'))
    write(box.lastElementChild!, inHand('X', 'X', 'RT'))
  }
  return refresh
}

function tellOnce(): void {
  // Leaving here sets no mark, so the next turn asks again. Once the bridge is mended the mark is
  // set, even for an owner who is told nothing.
  if (!G.S?.v190 || G.S.v190.vehHint || !G.run.playing || !idle()) return
  if (!G.village.flag('bridgeFixed')) return
  G.S.v190.vehHint = 1
  // who was quicker at the carpenter's needs no telling
  if (!Object.keys(G.vehicles.state().own).length) G.ui.toast('林二木的木匠院，现在能订车了。', 3.6)
}

export const installers = [
  installer(
    'v190_veh',
    (u) => {
      u.extend('ui', 'keys', (prev) => () => {
        const { pressed } = G.input
        // If both keys are down, riding wins.
        const deed = pressed[KEYS.ride] ? ride : pressed[KEYS.box] ? load : null
        if (deed && idle() && !G.bigmap.open && !G.layout.editing && !G.occupation.now && target()) {
          // Both presses are used up before `prev` runs, so the handlers beneath don't act on them
          // again. Without a target they are left as they were.
          pressed[KEYS.ride] = pressed[KEYS.box] = false
          deed()
        }
        prev()
      })
      // Without a page the keys still work; only the buttons and timers are left out.
      if (typeof document === 'undefined') return
      setInterval(makeButtons(), 160)
      setInterval(tellOnce, TOLD_EVERY)
    },
    6,
  ),
]
