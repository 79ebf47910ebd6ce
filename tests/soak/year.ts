import type { GamePage, Inside, Look } from '../support/browser'
import { lateGame } from '../support/late-game'
import { owned } from '../support/owned'
import { scale, type Weight } from '../support/weigh'
import { rummage } from './belongings'
import type { Monkey } from './monkey'

const YEAR = 112
const MOVES = 10
const YEARS = 3
/** Where they must have led: maps, and the screens of trade, crafts and building. */
const MUST = [
  ...['farm', 'house', 'yunxi', 'houshan', 'jiaowai', 'mine', 'granary', 'cellar', 'garden', 'roof'],
  ...['toolroom193', 'garage220', 'shop', 'bench', 'deed-catalog', 'plan'],
  ...['fish', 'stove', 'ferry', 'ride'],
]

/** Runs in the page: everything stands and every way is open. */
function builtYard({ G }: Inside, S: ReturnType<typeof lateGame>) {
  Object.assign(S, { year: 1, season: 0, day: 1, minutes: 480, copper: 20_000 })
  for (const built of ['granaryBuilt', 'wood', 'bamboo', 'jiegao', 'storage', 'tea', 'forge'] as const)
    S.farm[built] = true
  Object.assign(S.flags, { deedReceived: true, deedSigned: true, gift: true, storyMill: true })
  Object.assign(S.v190.jw, { open: true })
  Object.assign(S.v190.veh.own, { cart: 1, trike: 1, mech: 1 })
  Object.assign(S.v117, { gateOpen: true, hoist: true })
  S.v116.thicket = G.newState().v116.thicket + 3
  return S
}

/** Runs in the page: the kinds of things that no night wets, dries, sells or hangs up. */
function lastingThings({ DATA }: Inside): string[] {
  const kinds = ['tool', 'gear', 'carrier', 'book', 'key', 'piece', 'furniture']
  return Object.keys(DATA.items).filter((id) => kinds.includes(DATA.items[id]!.type))
}

/** Three years without a plan in one page, weighed at the end of each season; throws where it grows or loses a thing. */
export async function year(monkey: Monkey, open: (look: Look) => Promise<GamePage>): Promise<Weight[]> {
  monkey.stays = true
  const weights: Weight[] = []
  await monkey.telling(async () => {
    const game = await monkey.begin(open, async (page) => page.run(builtYard, await page.run(lateGame)))
    const weigh = await scale(game)
    const lasting = await game.run(lastingThings)
    const date = () => game.run(({ G }) => G.term.absDay(G.S.year, G.S.season, G.S.day))
    const first = await date()
    for (let day = 0; day < YEARS * YEAR; day = (await date()) - first) {
      monkey.moves.push('out')
      await monkey.travel()
      await monkey.wander(MOVES)
      if (day % 7 === 3) {
        await rummage(game, day, 12)
        await monkey.rest()
      }
      const before = await game.run(owned)
      await monkey.sleep()
      const after = await game.run(owned)
      const lost = lasting.filter((id) => (after[id] ?? 0) < (before[id] ?? 0))
      if (lost.length) throw new Error(`gone in the night: ${lost}`)
      if (Math.floor(((await date()) - first) / 28) > weights.length) {
        weights.push(await weigh())
        console.log(JSON.stringify(weights.at(-1)), JSON.stringify(monkey.seen))
      }
    }
  })
  const never = MUST.filter((place) => !Object.keys(monkey.seen).some((name) => name.startsWith(place)))
  if (never.length) throw new Error(`the monkey never came to ${never}`)
  // The first year still fills what is kept; from then on nothing piles up.
  const [second, last] = [weights.slice(4, 8), weights.slice(8, 12)]
  const most = (year: Weight[], what: keyof Weight) => Math.max(...year.map((weight) => weight[what]))
  const grown = (Object.keys(weights[0]!) as (keyof Weight)[]).filter(
    (what) => most(last, what) > most(second, what) * 1.1,
  )
  if (grown.length) throw new Error(`${grown} grew from year to year: ${JSON.stringify(weights)}`)
  return weights
}
