import { DATA } from '../../data'
import { G } from '../../game'

/** Puts gathered goods into the bag, told above the spot; what finds no room waits in the pending store. */
export function gain(id: string, n: number, x: number, y: number): void {
  const left = G.inv.hold182(id, n, true)
  if (left < n) {
    G.ui.floatText(x, y, `+${n - left} ${DATA.items[id]!.name}`)
    G.audio.sfx('pickup')
  }
  G.ui.hotbar()
}
