import { G } from '../game'

/** Stands between the messages that wait. */
export const BETWEEN = '　'

/** Adds to what waits until the player can read it. */
export function tellLater(text: string): void {
  const { toastLater } = G.ui
  G.ui.toastLater = toastLater ? toastLater + BETWEEN + text : text
}
