import { guard } from '../core/guard'
import { join } from '../core/join'
import { installer, type Unit } from '../core/units'
import { G } from '../game'

/** Of `mountain`: the ways of the present day, and the fire in the cat's paw. */
export interface MountainDay {
  /** The stream is in spate: the log bridge is under water. */
  flood: boolean
  /** The long steps are snowed up. */
  snow: boolean
  holdingTorch: () => boolean
  /** A torch is held, outdoors and in the dark. */
  torchLit: () => boolean
}

export const onMountain = (): boolean => G.world.id === 'houshan'

/** Runs with every step of play, on the mountain only unless `everywhere` is set. */
export function eachStep(
  u: Unit,
  name: string,
  step: (dt: number) => void,
  { everywhere = false } = {},
): void {
  u.extend('world', 'update', (prev) => (dt) => {
    prev(dt)
    if (G.run.playing && (everywhere || onMountain())) guard(name, () => step(dt))
  })
}

/** Hours at which it is dark enough for a torch: in the valley and, earlier, under the mountain. */
const DUSK = 17.5
const MOUNTAIN_DUSK = 17

const day: MountainDay = {
  flood: false,
  snow: false,
  holdingTorch: () => G.inv.sel()?.id === 'pine_torch',
  torchLit: () =>
    day.holdingTorch() && !!G.world.map?.outdoor && G.S.minutes / 60 >= (onMountain() ? MOUNTAIN_DUSK : DUSK),
}

export const installers = [installer('v116', () => void join('mountain', day), 1)]
