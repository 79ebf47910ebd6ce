import { G } from '../game'

/** Adds to the one message that waits until the player can read it. */
export function tellLater(text: string): void {
  const { toastLater } = G.ui
  G.ui.toastLater = toastLater ? `${toastLater}　${text}` : text
}
