import { G } from '../../game'
import { forgetHint } from './hint'

let applied = 0

/** Size factor of toasts, floating texts and hints; anything outside the offered range counts as none. */
export const tipSize = (): number => {
  const size = G.S?.settings.tipScale
  return typeof size === 'number' && size >= 0.8 && size <= 1.6 ? size : 1
}
export function applyTipSize(): void {
  const size = tipSize()
  if (size === applied) return
  applied = size
  document.documentElement.style.setProperty('--tip', String(size))
  forgetHint()
}
