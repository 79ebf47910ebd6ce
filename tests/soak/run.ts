/** Lets monkeys play for as long as you like: `npm run soak -- 100 2000` plays 100 games from seed 2000 on. */
import { availableParallelism } from 'node:os'
import { build } from '../../tools/setup/build.mjs'
import { root } from '../../tools/setup/run.mjs'
import { GamePage, launch, serveGame } from '../support/browser'
import { Monkey } from './monkey'

const [games = 20, first = Date.now() % 1_000_000] = process.argv.slice(2).map(Number)
const BURSTS = 6

await build()
const server = await serveGame()
let seed = first
let failed = 0

async function playOn(): Promise<void> {
  while (seed < first + games) {
    const monkey = new Monkey(seed++)
    // Its own browser, so that one that breaks takes nobody else along.
    const browser = await launch()
    let game: GamePage | undefined
    try {
      await monkey.play(async (look) => (game = await GamePage.open(browser, server.url, look)), BURSTS)
      console.log(`✓ seed ${monkey.seed}, ${monkey.moves.length} moves`)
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
