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
export const SCENES: { name: string; at: Partial<State>; furnish?: (S: State) => void; floor?: number }[] = [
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
    // the cat would stop and speak of the first thief
    furnish: (S) => void (S.v116.weaselTip = true),
  },
  {
    name: 'Fair in the market town',
    at: { day: 12, minutes: 10 * 60, weather: 'sun', map: 'jiaowai', x: 60 * 32, y: 56 * 32 },
    // the town's picture would unroll over it, and the world stand still behind
    furnish: (S) => void (S.v190.jw.seen.scroll = true),
  },
  {
    name: 'Bad air in the old mine',
    at: { season: 0, day: 1, map: 'houshan', x: 18.5 * 32, y: 10.4 * 32 },
    furnish: (S) => {
      S.inv[0] = { id: 'oil_lamp', n: 1 }
      S.v117.oil = 1e9
      S.v117.first = { enter: 1, seg2: 1, seg3: 1 }
    },
    floor: 47,
  },
]

/** Runs in the page: what the light of the mine costs a frame, in ms of script, while the cat walks to and fro. */
export async function lightOfMine({ G }: Inside): Promise<number> {
  const { player, world } = G
  const { x } = player
  const { drawLight } = world
  const times: number[] = []
  world.drawLight = (...view) => {
    player.x = x + 60 * Math.sin(1.6 * world.time)
    const start = performance.now()
    drawLight(...view)
    times.push(performance.now() - start)
  }
  await new Promise((done) => setTimeout(done, 4000))
  Object.assign(world, { drawLight })
  player.x = x
  // the longest are those in which the computer did something else
  const usual = times.sort((a, b) => a - b).slice(0, Math.floor(0.9 * times.length))
  return usual.reduce((sum, ms) => sum + ms, 0) / usual.length
}

/** Runs in the page: holds the scene's hour, and whatever would open on the way and stop the walk. */
export function holdScene({ G }: Inside, minutes: number): void {
  G.S.minutes = minutes
  G.fieldCare.st().remind = G.hooks.dayKey()
}
