/*
 * Plays one long trip: into the mine, down four ladders, a repair on the fifth floor, the hoist
 * back up and a visit to the smith. Tools, materials and story flags are set up first, and from
 * then on the cat walks and presses the action button as a player would. Two helpers carry it: one
 * reads talks away until the cat is free, the other finds a place to stand below a thing and uses
 * it. The order matters, since the hoist comes after the repair and the smelting needs the ore dug
 * on the first floor.
 */
import type { GamePage } from '../support/browser'
import { expect, test } from '../support/test'
import { walk } from '../support/walk'

const free = (game: GamePage): Promise<boolean> =>
  game.until(({ G }) => {
    // thoughts are read on the way
    if (G.ui.dlg) G.ui.advance()
    // The condition is asked again and again, and an open talk is moved on by one step each time;
    // it holds once no fade, talk or action is left.
    return !G.transition.busy && !G.ui.dlg && G.player.state !== 'action'
  })
/** Walks up to a thing of the floor, from below, and presses the button. */
async function use(game: GamePage, act: string): Promise<void> {
  const [x, y] = await game.run(({ G }, kind) => {
    const thing = G.world.ents.find((e) => e.act === kind)!
    // Places are tried in this order, 8 below the thing first, and the first one where the cat's
    // collider touches nothing is taken.
    const at = [8, 0, -8, 16, 24, 32, 40].map((below) => thing.y + below)
    const stands = at.find((py) => !G.world.rectBlocked(G.player.collider(thing.x, py)))!
    return [thing.x, stands] as [number, number]
  }, act)
  await walk(game, x, y)
  // The walk can end facing any way, so the cat is turned up towards the thing before the button
  // is pressed.
  await game.press('w')
  await game.tap('#btn-act')
}

test('down to the fifth floor, a platform mended, and up again with ore for the smith', async ({ open }) => {
  const game = await open({ still: 3 })
  await game.play()
  await game.run(async ({ G }) => {
    // a busy machine must not make the way wait
    for (const map of ['houshan', 'mine', 'yunxi']) await G.assets.load(G.assets.of(map))
    G.fieldCare.setOpt('remind', false)
    // a day on which no floor hides its ladder
    Object.assign(G.S, { minutes: 600, day: 4 })
    G.S.flags['storyMill'] = true
    Object.assign(G.mine.Q(), { gateOpen: true, hoist: true })
    for (const [id, n] of [
      ['copper_pick', 1],
      ['timber', 4],
      ['fiber', 5],
      ['coal', 2],
    ] as const)
      G.inv.add(id, n, true)
    G.warp({ map: 'houshan', x: 592, y: 300, dir: 'up' })
  })
  // Floor 0 stands for the open air: the map must be houshan and the floor number is not looked
  // at.
  const at = (floor: number): Promise<boolean> =>
    game.until(({ G }, n) => G.world.id === (n ? 'mine' : 'houshan') && (!n || G.mine.floor === n), floor)
  await game.until(({ G }) => G.world.id === 'houshan' && !G.transition.busy)
  await game.tap('#btn-act')
  await at(1)
  await game.pass(500)
  await free(game)

  // copper shows in the rock above the boards
  await walk(game, 16.5 * 32, 11 * 32)
  // Digging ends with the second ore, or after 40 tries, so that bad luck cannot keep the loop
  // running for ever.
  for (let i = 0; i < 40 && (await game.run(({ G }) => G.inv.count('copper_ore') < 2)); i++) {
    await game.press('w')
    await game.tap('#btn-act')
    await free(game)
  }
  for (let floor = 1; floor < 5; floor++) {
    await use(game, 'm7_down')
    await at(floor + 1)
    await free(game)
  }
  await use(game, 'm7_repair')
  await game.until(({ G }) => {
    if (G.ui.dlg) G.ui.advance()
    return G.ui.modals.includes('choice')
  })
  await game.tap('#choice button')
  // The repair has ended when the bed shows up among the things of the floor, and the hoist is
  // used after that.
  await game.until(({ G }) => G.world.ents.some((e) => e.act === 'm7_bed') && !G.transition.busy)
  await use(game, 'm7_hoist')
  await game.tap('#choice button')
  await at(0)
  await free(game)

  const ore = await game.run(({ G }) => {
    G.warp({ map: 'yunxi', x: 1200, y: 1000, dir: 'up' })
    // More than two pieces may have been dug, so the count is taken here and the end compares with
    // ore - 2.
    return G.inv.count('copper_ore')
  })
  await game.until(({ G }) => G.world.id === 'yunxi' && !G.transition.busy)
  await game.run(({ G }) => {
    const smith = G.village.people.find(({ id }) => id === 'qintiejiang')!
    // The smith is held still at tile 37.5, 30.5, which is 1200, 976 in pixels. The cat stands 20
    // pixels below and looks up at him.
    Object.assign(smith, { busy: true, inside: false, path: [], x: 37.5, y: 30.5 })
    G.player.place(1200, 996, 'up')
  })
  await game.pass(300)
  await game.tap('#btn-act')
  await game.until(({ G }) => {
    if (G.ui.dlg) G.ui.advance()
    return G.ui.panelName === 'hub191'
  })
  await game.tap('[data-tab=smelt]')
  await game.tap('.hub-list .btn:not([disabled])')
  await game.until(({ G }) => G.inv.count('copper_ingot') === 1)
  expect(await game.run(({ G }) => [G.inv.count('copper_ore'), G.mine.Q().best])).toEqual([ore - 2, 5])
})
