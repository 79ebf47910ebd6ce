import { G } from '../../game'
import { follow, plan, zoomBy } from './view'

const STEPS: readonly (readonly [keys: readonly string[], dx: number, dy: number])[] = [
  [['ArrowUp', 'w'], 0, -1],
  [['ArrowDown', 's'], 0, 1],
  [['ArrowLeft', 'a'], -1, 0],
  [['ArrowRight', 'd'], 1, 0],
]
/** A held key goes on after so many steps of the game, and then every few. */
const AGAIN = 18
const EVERY = 4
let held = 0

/** Keys and gamepad buttons while the plan covers the yard; nothing of them reaches the game. */
export function planKeys(): void {
  const { keys, pressed } = G.input
  const hit = (...names: string[]): boolean => names.some((name) => pressed[name])
  if (plan.phase === 'open') {
    held = STEPS.some(([names]) => names.some((name) => keys[name])) ? held + 1 : 0
    const again = held > AGAIN && held % EVERY === 0
    for (const [names, dx, dy] of STEPS) {
      if (!plan.pos || !(hit(...names) || (again && names.some((name) => keys[name])))) continue
      const { clamp } = G.util
      plan.pos = {
        tx: clamp(plan.pos.tx + dx, 0, plan.mw / 32 - 1),
        ty: clamp(plan.pos.ty + dy, 0, plan.mh / 32 - 1),
      }
      follow()
    }
    if (hit('+', '=')) zoomBy(1.2)
    if (hit('-')) zoomBy(0.83)
    if (hit('Escape')) G.deed.leave()
    else if (hit('Enter', ' ', 'e')) G.deed.confirm()
  }
  for (const name in pressed) pressed[name] = false
}
