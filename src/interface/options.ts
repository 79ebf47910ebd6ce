import { readSwitches, storage } from '../core/saves/storage'
import { installer } from '../core/units'
import { G } from '../game'

export interface Options {
  mark: boolean
  sway: boolean
  set: (key: 'mark' | 'sway', on: boolean) => void
}

const KEY = 'fw182_opt'

/** Two switches kept for this device: markers of errands on the map, and plants that sway in the wind. */
export const installers = [
  installer('v182_mark', () => {
    G.options = {
      ...readSwitches(storage.get(KEY), { mark: true, sway: true }),
      set: (key, on) => {
        G.options[key] = on
        const { mark, sway } = G.options
        storage.set(KEY, JSON.stringify({ mark, sway }))
      },
    }
  }),
]
