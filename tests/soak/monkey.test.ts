import { test } from '../support/test'
import { Monkey } from './monkey'

/** A seed that ever found a fault stays here; `npm run soak` looks for new ones. */
const SEEDS = [1, 2, 3]

for (const seed of SEEDS)
  test(`whatever a player presses, the game holds (seed ${seed})`, { timeout: 180_000 }, ({ open }) =>
    new Monkey(seed).play(open, 1),
  )
