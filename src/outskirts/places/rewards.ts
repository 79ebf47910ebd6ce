import { cabin } from '../../build/home/home.state'
import { DATA } from '../../data'
import type { ItemId } from '../../data/tables'
import { G } from '../../game'

/** An ornament that stands in the cabin from now on; each comes once. */
export function grant(...ids: (ItemId & `furn_${string}`)[]): void {
  const { home } = cabin()
  const fresh = ids.filter((id) => !home[id])
  if (!fresh.length) return
  for (const id of fresh) home[id] = 1
  const names = fresh.map((id) => `「${DATA.items[id]!.name}」`).join('')
  G.ui.toast(`得到摆件${names}，回小木屋就能看到。`, 3.2)
}
/** A page of the illustrated book. */
export const note = (volume: string, key: string): void => void G.outskirtsBook.note(volume, key)
/** Talk of the cat: what it says, and what it thinks. */
export const think = (cry: string, thought: string): void => G.ui.say('cat', cry, `【${thought}】`)
