/*
 * Gathers the parts of the interface into one object joined as 'ui', then binds the listeners they
 * need on the window.
 */
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { choice, dialog } from './dialog'
import { bindFocus } from './focus'
import { forgetHint, updateHint } from './hint'
import { hotbar } from '../hotbar'
import { headUp } from '../hud'
import { icons } from './icons'
import { keys } from '../keys'
import { menu } from '../menu'
import { modals } from './modals'
import { panel } from './panel'
import { bindPresses } from './presses'
import { notices } from './toasts'

/** The module every feature talks to the player through. */
export const installers = [
  installer('ui', () => {
    join('ui', {
      ...modals,
      ...dialog,
      ...choice,
      ...panel,
      ...notices,
      ...icons,
      ...hotbar,
      ...headUp,
      menu,
      keys,
      updateHint,
    })
    // Without a window the methods are still joined, but nothing is bound.
    if (typeof window === 'undefined') return
    window.addEventListener('resize', forgetHint)
    // Capturing listeners on the window run in the order they were bound, so a press stopped here
    // never reaches later ones.
    bindPresses()
    bindFocus()
  }),
]
