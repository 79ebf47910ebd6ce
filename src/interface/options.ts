import { storage } from '../core/storage'
import { installer } from '../core/units'
import type { Options182 } from './interface.types'

const KEY = 'fw182_opt'

/** Two switches kept for this device: markers of errands on the map, and plants that sway in the wind. */
export function readOptions(text: string | null): Pick<Options182, 'mark' | 'sway'> {
  const options = { mark: true, sway: true }
  try {
    const stored = JSON.parse(text ?? 'null')
    for (const key of ['mark', 'sway'] as const)
      if (typeof stored?.[key] === 'boolean') options[key] = stored[key]
  } catch {
    // an unreadable text counts as none
  }
  return options
}

export const installers = [
  installer('v182_mark', ({ G }) => {
    G.opt182 = {
      ...readOptions(storage.get(KEY)),
      set: (key, on) => {
        G.opt182[key] = on
        const { mark, sway } = G.opt182
        storage.set(KEY, JSON.stringify({ mark, sway }))
      },
    }
  }),
]
