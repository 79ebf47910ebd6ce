import { G } from '../game'

const LATER = 3000
/** Explains a danger, once for each save; not while the player reads something else, nor once it is out of date. */
export function tipOnce(key: string, text: string, delay = 400, current = (): boolean => true): void {
  const Q = G.mine.Q()
  if (Q[`tip_${key}`]) return
  Q[`tip_${key}`] = 1
  const say = (): void => {
    if (current()) G.ui.toast(text, 3.4)
  }
  setTimeout(() => {
    if (G.ui.blocking() || G.transition.busy) setTimeout(say, LATER)
    else say()
  }, delay)
}
