/*
 * Plays three small games by touch, from the door in the outskirts to the result in the saved
 * state. enter warps the player to the door, answers its question and reads away the talk inside;
 * walk and steer then move the player. The chase and the roof run are played in loops that read
 * the state of the game, choose a move from it and send the touches.
 */
import type { GamePage } from '../support/browser'
import { expect, test } from '../support/test'
import { steer, walk } from '../support/walk'

/** Through a door of the town, by its button and its question; everything said inside is read. */
async function enter(game: GamePage, place: 'granary' | 'garden' | 'roof', x: number, y: number) {
  // The map must have changed and the transition must be over, or the next taps would fall into
  // the change.
  const there = (id: string) => game.until(({ G }, map) => G.world.id === map && !G.transition.busy, id)
  await game.play()
  await game.run(
    ({ G }, to) => {
      // The outskirts are unlocked before the warp. 600 minutes is ten in the morning.
      G.outskirts!.unlock()
      G.outskirts!.st().seen.scroll = true
      G.S.minutes = 600
      G.warp({ map: 'jiaowai', ...to, dir: 'up' })
    },
    { x, y },
  )
  await there('jiaowai')
  await game.run(({ G }) => G.ui.closeAll())
  await game.tap('#btn-act')
  await game.tap('#choice button')
  await there(place)
  await read(game)
}
async function read(game: GamePage) {
  // A tap may bring up further text, so the state is asked again after each one. With nothing open
  // there is no tap at all.
  while (await game.run(({ G }) => G.ui.blocking())) {
    await game.tap({ x: 420, y: 330 })
    await game.pass(300)
  }
}
const outside = (game: GamePage) => game.until(({ G }) => G.world.id === 'jiaowai' && !G.transition.busy)

test('a rat is run down, and its wages are paid at the door', async ({ open }) => {
  const game = await open()
  await enter(game, 'granary', 864, 670)
  // Measured beforehand, because the loop presses this spot as a bare point beside the thumb.
  const { x: px, y: py } = await game.middle('#btn-pounce')
  const purse = await game.run(({ G }) => G.S.copper)
  const [cx, cy] = await game.run(({ G }) => G.stick.center())
  await game.finger('touchStart', [cx, cy])
  for (let i = 0; i < 600; i++) {
    const [dx, dy, caught] = await game.run(({ G }) => {
      const { x, y } = G.player
      // A rat without an x counts as straight above or below the player. With no rat left, the
      // default of [0, 1] pulls the thumb downwards.
      const off = [...G.spaces.curSpace()!.creatures!()].map((rat) => [(rat.x ?? x) - x, rat.y - y] as const)
      const [nearest = [0, 1]] = off.sort((a, b) => Math.hypot(...a) - Math.hypot(...b))
      return [...nearest, G.S.v190.sp.granary.caught ?? 0] as const
    })
    if (caught) break
    const d = Math.hypot(dx, dy)
    // The way to the rat is brought to a length of 60 from the centre of the stick: a rat at 30,
    // 40 has d = 50 and puts the thumb at 36, 48.
    const thumb: [number, number] = [cx + (60 * dx) / d, cy + (60 * dy) / d]
    await game.finger('touchMove', thumb)
    if (d < 62) {
      // The thumb stays in the list while a second finger presses the button. touchEnd names no
      // point and lifts both, so the stick is then taken up anew at its centre.
      await game.finger('touchStart', thumb, [px, py])
      await game.pass(60)
      await game.finger('touchEnd')
      await game.finger('touchStart', [cx, cy])
    }
    await game.pass(60)
  }
  await game.finger('touchEnd')
  await walk(game, 640, 920)
  await steer(game, 'down', 900)
  await outside(game)
  expect(await game.run(({ G }) => G.S.copper)).toBeGreaterThan(purse)
})

test('a radish goes from its bed into the basket, and home through the hole', async ({ open }) => {
  const game = await open()
  await enter(game, 'garden', 2456, 1436)
  await walk(game, 4.5 * 32, 8.2 * 32)
  await steer(game, 'down', 60)
  // The act button does what the hint offers, so the tap waits for the right hint.
  await game.until(() => document.getElementById('hint')!.textContent === '叼一棵菜')
  await game.tap('#btn-act')
  await game.until(() => document.getElementById('jw-hud')!.textContent!.includes('白玉萝卜'))
  await walk(game, 7.4 * 32, 4.3 * 32)
  await steer(game, 'up', 60)
  await game.until(() => document.getElementById('hint')!.textContent === '藏菜筐')
  await game.tap('#btn-act')
  await game.until(({ G }) => G.S.v190.sp.garden.stash!.length)
  await walk(game, 5 * 32, 3.4 * 32)
  await steer(game, 'up', 500)
  await outside(game)
  expect(await game.run(({ G }) => [G.inv.count('baiyu'), G.S.v190.sp.garden.caught ?? 0])).toEqual([1, 0])
})

test('a minute over the roofs is won by taps alone, and opens the hut', async ({ open }) => {
  const game = await open()
  await enter(game, 'roof', 2496, 650)
  await walk(game, 500, 220)
  await steer(game, 'right', 900)
  await game.until(({ G }) => G.outskirts!.roofDbg.state())
  for (;;) {
    const next = await game.run(({ G }) => {
      const run = G.outskirts!.roofDbg.state() as import('../../src/outskirts/places/roof/chase').Chase | null
      if (!run || run.over) return null
      const ahead = run.obs.filter((o) => !o.done && o.x > run.x + 4 && o.x < run.x + 150)
      // A chime counts 1, a lamp 0 and anything else −9: two chimes and one obstacle make −7, so
      // an empty lane is better.
      const worth = (lane: number): number =>
        ahead.reduce(
          (sum, o) => sum + (o.lane !== lane ? 0 : o.k === 'chime' ? 1 : o.k === 'lamp' ? 0 : -9),
          0,
        )
      const other = 1 - run.lane
      // On a tie the runner stays in the lane, which saves a needless tap.
      const lane = worth(other) > worth(run.lane) ? other : run.lane
      const low = ahead.some((o) => o.lane === lane && o.k === 'lamp' && o.x - run.x < 55)
      // The gaps start at 960, 1728 and 2496; for the first, the leap comes between 935 and 960.
      const alley = [30, 54, 78].some((column) => column * 32 > run.x && column * 32 - run.x < 25)
      return { turn: lane !== run.lane, lane, leap: !run.jump && (low || alley) }
    })
    if (!next) break
    // Lane 1 is reached by a tap low on the screen, lane 0 by one high up.
    if (next.turn) await game.tap({ x: 420, y: next.lane ? 270 : 100 })
    if (next.leap) await game.tap('#btn-pounce')
    await game.pass(50)
  }
  await game.pass(1800)
  await read(game)
  await game.until(({ G }) => !G.outskirts!.roofDbg.state() && !G.transition.busy)
  await read(game)
  await walk(game, 12.4 * 32, 7.7 * 32)
  await steer(game, 'up', 60)
  await game.tap('#btn-act')
  await game.pass(200)
  expect(await game.run(({ G }) => [G.S.v190.sp.roof.wins, G.S.v190.sp.roof.hut])).toEqual([1, 1])
})
