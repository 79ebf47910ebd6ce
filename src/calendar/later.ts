import type { Game } from '../game'

/** Adds to the one message that waits until the player can read it. */
export function tellLater(G: Game, text: string): void {
  const { toastLater } = G.ui
  G.ui.toastLater = toastLater ? `${toastLater}　${text}` : text
}
