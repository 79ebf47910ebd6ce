import { readSwitches, storage } from '../core/saves/storage'
import { installer } from '../core/units'
import { G } from '../game'

const KEY = 'fw182_opt'

/** Two switches kept for this device: markers of errands on the map, and plants that sway in the wind. */
export const installers = [
  installer('v182_mark', () => {
    G.opt182 = {
      ...readSwitches(storage.get(KEY), { mark: true, sway: true }),
      set: (key, on) => {
        G.opt182[key] = on
        const { mark, sway } = G.opt182
        storage.set(KEY, JSON.stringify({ mark, sway }))
      },
    }
  }),
]
