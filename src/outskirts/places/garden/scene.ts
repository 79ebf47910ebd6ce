import { BUSHES, GRASS, HEAP, TRELLISES } from '../../../data/outskirts/places/garden'
import type { Point } from '../../../data/types'
import { G } from '../../../game'
import { spst } from '../records'

/** How the visit goes. */
export const scene = {
  /** The item in the cat's mouth, also while it looks into the cellar. */
  get carry(): string | null {
    return record().mouth ?? null
  },
  set carry(item) {
    if (item) record().mouth = item
    else delete record().mouth
  },
  /** The last noise, in px, and for how long it is still worth a look. */
  noise: null as { x: number; y: number; t: number } | null,
  /** Caught, and on the way out. */
  ejecting: false,
}
export const record = () => spst().garden
export const makeNoise = (x: number, y: number, t: number): void => {
  scene.noise = { x, y, t }
}

/** Half the width of a hiding place, and how far up and down from its foot it reaches, in px. */
const ZONES: readonly (readonly [places: readonly Point[], rx: number, up: number, down: number])[] = [
  [GRASS, 40, 34, 8],
  [TRELLISES, 46, 48, 6],
  [BUSHES, 36, 30, 10],
  [[HEAP], 46, 32, 10],
]
/** Whether the cat is out of sight. */
export function hidden(): boolean {
  const { x, y } = G.player
  return ZONES.some(([places, rx, up, down]) =>
    places.some(([px, py]) => {
      const dx = (x - px * 32) / rx
      const dy = y - py * 32
      return dy > -up && dy < down && dx * dx + 0.35 * (dy / (dy < 0 ? up : down)) ** 2 < 1
    }),
  )
}
