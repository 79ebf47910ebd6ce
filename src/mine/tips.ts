import { G } from '../game'

const LATER = 3000
/** Explains a danger, once for each save; not while the player reads something else. */
export function tipOnce(key: string, text: string, delay = 400): void {
  const Q = G.mine.Q()
  if (Q[`tip_${key}`]) return
  Q[`tip_${key}`] = 1
  const say = (): void => G.ui.toast(text, 3.4)
  setTimeout(() => {
    if (G.ui.blocking() || G.transition.busy) setTimeout(say, LATER)
    else say()
  }, delay)
}
