import { G } from '../../game'
import { installer } from '../units'

/** A phone in its upright position: the game is made for one on its side, and waits. */
let held = false
export const heldUpright = (): boolean => held

/** Phones show the page's bars until someone asks for the whole screen, which only a touch may do. */
export function fillScreen(): void {
  if (!matchMedia('(pointer: coarse)').matches || document.fullscreenElement) return
  const turn = screen.orientation as ScreenOrientation & { lock?: (to: string) => Promise<void> }
  void document.documentElement
    .requestFullscreen?.({ navigationUI: 'hide' })
    .then(() => turn.lock?.('landscape'))
    .catch(() => {})
}

export const installers = [
  installer(
    'title',
    () => {
      const sign = typeof document === 'undefined' ? null : document.getElementById('upright')
      if (!sign) return
      const upright = matchMedia('(orientation: portrait) and (pointer: coarse) and (max-width: 599px)')
      const show = (): void => {
        held = upright.matches
        sign.hidden = !held
        if (held) G.errors.releaseAll()
      }
      upright.addEventListener('change', show)
      // where the page may turn the screen by itself, a tap does it
      sign.addEventListener('click', fillScreen)
      show()
    },
    1,
  ),
]
