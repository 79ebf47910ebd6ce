import { installer } from '../../../core/units'
import { G } from '../../../game'
import { quit, running, tap } from './run'

/** A press on the upper or lower half of the picture changes the lane; one button ends the run. */
function bind(): void {
  const button = document.createElement('button')
  button.id = 'roof191-quit'
  button.textContent = '不跑了'
  button.addEventListener('pointerdown', (e) => {
    e.stopPropagation()
    e.preventDefault()
    quit()
  })
  document.body.append(button)
  addEventListener(
    'pointerdown',
    (e) => {
      if (running.chase && e.target === G.view.cv) tap(e.clientY < innerHeight / 2 ? 0 : 1)
    },
    true,
  )
}

export const installers = [
  installer(
    'v190_space3',
    () => {
      if (typeof document !== 'undefined') bind()
    },
    1,
  ),
]
