/**
 * Lets monkeys play for as long as you like: `npm run soak -- 100 2000` plays 100 games from seed 2000 on, and
 * `npm run soak -- year 5` three whole years with seed 5.
 */
import { availableParallelism } from 'node:os'
import { build } from '../../tools/setup/build.mjs'
import { root } from '../../tools/setup/run.mjs'
import { GamePage, launch, type Look, serveGame } from '../support/browser'
import { Monkey } from './monkey'
import { year } from './year'

const whole = process.argv[2] === 'year'
const [count = 20, first = Date.now() % 1_000_000] = process.argv.slice(2).map(Number)
const games = whole ? 1 : count
const BURSTS = 6

await build()
const server = await serveGame()
let seed = first
let failed = 0

const places = ({ seen }: Monkey): string =>
  Object.entries(seen)
    .sort(([, a], [, b]) => b - a)
    .map(([place, times]) => `${place} ${times}`)
    .join(', ')

async function playOn(): Promise<void> {
  while (seed < first + games) {
    const monkey = new Monkey(seed++)
    // Its own browser, so that one that breaks takes nobody else along.
    const browser = await launch()
    let game: GamePage | undefined
    try {
      const open = async (look: Look) => (game = await GamePage.open(browser, server.url, look))
      await (whole ? year(monkey, open) : monkey.play(open, BURSTS))
      console.log(`✓ seed ${monkey.seed}, ${monkey.moves.length} moves: ${places(monkey)}`)
    } catch (error) {
      failed++
      console.error(`✗ ${(error as Error).message}\n`)
      await game?.shoot(`${root}.gallery/failed/seed-${monkey.seed}.png`).catch(() => {})
    } finally {
      await browser.close()
    }
  }
}

await Promise.all(Array.from({ length: Math.max(1, availableParallelism() >> 1) }, playOn))
await server.close()
console.log(`${games - failed} games held, ${failed} did not.`)
process.exitCode = failed ? 1 : 0
