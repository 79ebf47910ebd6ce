import type { Ambience } from './ambience'
import type { Effects } from './effects'
import type { Graph } from './graph'
import type { Recordings } from './recordings'
import type { Tones } from './tones'

/** All that is heard. Until the first gesture it is silent: browsers allow no sound before. */
export type AudioModule = Graph & Recordings & Tones & Effects & Ambience

/** What the ears learn of the world on every frame. */
export interface Surroundings {
  outdoor: boolean
  night: boolean
  weather: string
  /** How much water there is around the cat, 0 to 1. */
  water: number
}
