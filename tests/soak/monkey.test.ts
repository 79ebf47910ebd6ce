import { test } from '../support/test'
import { rummage } from './belongings'
import { anyLife } from './inside'
import { Monkey } from './monkey'

/** A seed that ever found a fault stays here; `npm run soak` looks for new ones. */
const SEEDS = [2, 3, 112]

for (const seed of SEEDS)
  test(`whatever a player presses, the game holds (seed ${seed})`, ({ open }) =>
    new Monkey(seed).play(open, 2))

for (const look of [{}, { width: 1366, height: 768, touch: false }])
  test(`however things are moved about, none is lost or doubled (${look.width ? 'mouse' : 'touch'})`, async ({
    open,
  }) => {
    const game = await open({ ...look, ratio: 1, still: 1 })
    await game.play(await game.run(anyLife, 1))
    await game.run(({ G }) => G.fieldCare.setOpt('remind', false))
    await rummage(game, 1, 120)
  })
