/*
 * Lays paths and a fence by pointing at tiles, and checks that one tap lays one piece. The cat is
 * set on a known tile with the item in hand, and tile offsets are turned into screen points
 * through the camera and the view's scale. Raw finger events stand for slides and second fingers,
 * which a plain tap can't express. What was laid is read from the saved state.
 */
import type { GamePage } from '../support/browser'
import { expect, test } from '../support/test'

const HERE = [22, 30] as const

/** In the open yard, with so many of an item in hand. */
const settle = (game: GamePage, item: string, n: number) =>
  game.run(
    async ({ G }, [id, count, tx, ty]) => {
      G.fieldCare.showRemind = () => {}
      G.S.farm.debris = []
      // The debris list is emptied before the map is loaded, so that the yard is built without it.
      G.world.load('farm')
      G.player.place(tx * 32 + 16, ty * 32 + 20, 'down')
      G.camera.snap()
      G.S.inv[0] = { id, n: count }
      G.S.sel = 0
      G.ui.hotbar()
    },
    [item, n, ...HERE] as const,
  )
/** The middle of a tile beside the cat, on the screen. */
const spot = (game: GamePage, dx: number, dy: number) =>
  game.run(
    ({ G }, [tx, ty]): [number, number] => [
      (tx * 32 + 16 - G.camera.x) * G.view.scale,
      (ty * 32 + 16 - G.camera.y) * G.view.scale,
    ],
    [HERE[0] + dx, HERE[1] + dy] as const,
  )
const laid = (game: GamePage) => game.run(({ G }) => Object.keys(G.S.v192.paths))

test('by thumb: one tap, one path, while the other thumb steers; a finger that slides lays nothing', async ({
  open,
}) => {
  const game = await open()
  await game.play()
  await settle(game, 'pc_path_stone', 9)
  await game.pass(300)
  // With the cat on tile 22,30 these are tiles 23,30 and 22,31, the keys expected among the paths
  // below.
  const right = await spot(game, 1, 0)
  const below = await spot(game, 0, 1)

  // The finger slides twelve pixels and returns to where it began. Its end point is that of a good
  // tap, so it must be the movement that calls the tap off.
  await game.finger('touchStart', right)
  await game.finger('touchMove', [right[0] + 12, right[1]])
  await game.finger('touchMove', right)
  await game.finger('touchEnd')
  expect(await laid(game)).toEqual([])

  // the stick comes second, and takes nothing from the tap
  const stick: [number, number] = [120, 300]
  await game.finger('touchStart', right)
  await game.finger('touchStart', right, stick)
  // Both are held at once: the tap is still waiting to be laid while the stick has a finger of its
  // own.
  expect(await game.run(({ G }) => [G.tapPlacement.pending() !== null, G.input.stick.id !== null])).toEqual([
    true,
    true,
  ])
  await game.finger('touchEnd', right)
  await game.finger('touchEnd')
  expect(await laid(game)).toEqual(['23,30'])

  // any other finger does
  await game.finger('touchStart', below)
  await game.finger('touchStart', below, [600, 100])
  await game.finger('touchEnd')
  expect(await laid(game)).toEqual(['23,30'])

  // The first tap lays the path and the second meets it there, which brings the message but costs
  // nothing. Two paths in all leave 9 - 2 = 7 stones.
  await game.tap({ x: below[0], y: below[1] })
  await game.tap({ x: below[0], y: below[1] })
  await game.pass(100)
  expect(await laid(game)).toEqual(['23,30', '22,31'])
  expect(await game.page.locator('.toast').allTextContents()).toEqual(['已经铺过了。'])
  expect(await game.run(({ G }) => G.S.inv[0])).toEqual({ id: 'pc_path_stone', n: 7 })
})

test('by mouse: a click lays a fence and does nothing else', async ({ open }) => {
  const game = await open({ width: 1366, height: 768, ratio: 1, touch: false })
  await game.play()
  await settle(game, 'pc_fence', 3)
  await game.pass(300)
  const [x, y] = await spot(game, -1, 0)
  await game.tap({ x, y })
  await game.pass(300)
  // The state shows that the same click hasn't also set the cat to some other action.
  expect(await game.run(({ G }) => [G.S.v192.pieces.length, G.player.state])).toEqual([1, 'move'])
})
