import type { Group } from '../data/sound/recordings'
import { G } from '../game'

/** What a paw meets: the ground of the place under the season and the weather of the day. */
export function stepGroup(surface: string): Group {
  const { map } = G.world
  const { weather, season } = G.S
  if (surface === 'stone') return 'step_stone'
  if (map?.ambient === 'cave') return 'step_gravel'
  if (!map?.outdoor) return 'step_indoor'
  if (surface === 'wood') return 'step_wood'
  const dirt = surface === 'dirt'
  if (weather === 'snow' || season === 3) return 'step_snow'
  if (dirt && weather === 'rain') return 'step_mud'
  if (map.high && (dirt || season === 2)) return dirt ? 'step_gravel' : 'step_leaves'
  return dirt ? 'step_dirt' : 'step_grass'
}
