/*
 * Tells the state of the leaves from season and day, green where no row fits.
 */
import { AUTUMN, SPRING, WINTER } from '../../data/seasons'
import { G } from '../../game'

/** What the year has made of leaves and grass. */
export type Stage = 'buds' | 'fresh' | 'green' | 'turning' | 'turned' | 'bare'

/**
 * Within a season earlier limits come first, as the first match wins: spring 9 is buds, 10 fresh,
 * 19 green.
 */
const STAGES: readonly (readonly [season: number, until: number, stage: Stage])[] = [
  [SPRING, 9, 'buds'],
  [SPRING, 18, 'fresh'],
  [AUTUMN, 6, 'turning'],
  [AUTUMN, 28, 'turned'],
  [WINTER, 28, 'bare'],
]

export function stage(): Stage {
  const { S } = G
  return (S && STAGES.find(([season, until]) => season === S.season && S.day <= until)?.[2]) || 'green'
}
