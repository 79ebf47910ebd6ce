import type { Group } from '../data/sound/recordings'

/** What a paw meets: the ground of the place, under the weather of the day. */
export function stepGroup(surface: string): Group | undefined {
  if (surface === 'stone') return 'step_stone'
  if (surface === 'wood') return 'step_wood'
  return surface === 'grass' ? 'step_grass' : undefined
}
