import type { Inside } from '../tests/support/browser'
import type { lateGame } from '../tests/support/late-game'

type State = ReturnType<typeof lateGame>
/** Lamps among the beds, as many as a yard can well hold. */
function hangLamps({ farm }: State): void {
  for (const key of Object.keys(farm.soil)) {
    const [tx, ty] = key.split(',').map(Number) as [number, number]
    if (tx % 5 || ty % 4) continue
    delete farm.soil[key]
    farm.placed.push({ t: 'lantern', tx, ty, ori: 'h' })
  }
}

/** The calm yard, and the worst that the other places and hours can show. */
export const SCENES: { name: string; at: Partial<State>; furnish?: (S: State) => void }[] = [
  { name: 'Busiest yard', at: {} },
  {
    name: 'Rainy dusk in the yard, lamps lit',
    at: { season: 2, minutes: 18.8 * 60, weather: 'rain' },
    furnish: hangLamps,
  },
  {
    name: 'Market morning in the village',
    at: { day: 25, minutes: 9.5 * 60, weather: 'sun', map: 'yunxi', x: 49 * 32, y: 30 * 32 },
  },
  {
    name: 'Fog on the mountain',
    at: { season: 0, minutes: 7 * 60, weather: 'rain', map: 'houshan', x: 39.5 * 32, y: 40 * 32 },
  },
]

/** Runs in the page: holds the scene's hour, and whatever would open on the way and stop the walk. */
export function holdScene({ G }: Inside, minutes: number): void {
  G.S.minutes = minutes
  G.fieldCare.st().remind = G.hooks.dayKey()
}
