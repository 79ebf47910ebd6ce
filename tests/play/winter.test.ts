/*
 * Checks how snow looks on the farm and on the small map by reading pixels back from canvases. The
 * first test visits the farm on four dates and measures the white share of the ground, the look of
 * three things and whether the water is frozen. The second compares a piece of the small map with
 * the season's own painting. Both measure while the fade still runs, because a picture finished
 * only later would be seen changing by the player.
 */
import { expect, test } from '../support/test'

test('winter comes grey, grows white, freezes and is gone in spring, each morning complete when the fade lifts', async ({
  open,
}) => {
  const game = await open({ ratio: 1, live: true })
  await game.play()
  // Date and snow are set while the cat is in the house, so that the farm is entered afresh under
  // them. The result is read in the page and comes back as plain values.
  const visit = async (season: number, day: number, snow: number) => {
    await game.run(
      ({ G }, to) => {
        Object.assign(G.S, { season: to.season, day: to.day, weather: 'cloud', minutes: 720 })
        G.S.v114.snow = to.snow
        G.S.settings.fx = 'high'
        G.warp({ map: 'house', x: 160, y: 214, dir: 'down' })
      },
      { season, day, snow },
    )
    await game.until(({ G }) => !G.transition.busy && G.world.id === 'house')
    // The ground is looked at as soon as the new place stands, still in the dark.
    return game.run(async ({ G, MANIFEST }) => {
      G.warp({ map: 'farm', x: 760, y: 900, dir: 'down' })
      while (G.world.id !== 'farm') await new Promise(requestAnimationFrame)
      await G.fx.landReady()
      const { w, h } = G.view
      const ground = document.createElement('canvas')
      Object.assign(ground, { width: w, height: h })
      const on = ground.getContext('2d')!
      on.translate(-Math.round(G.camera.x), -Math.round(G.camera.y))
      // The loop doesn't yield, so the game's own frames can't run in between, and the frame
      // number has to be advanced by hand. What the last draw leaves is measured.
      for (let i = 0; i < 40; i++) {
        G.frameNo++
        G.fx.drawGround(on, G.world, Math.round(G.camera.x), Math.round(G.camera.y), w, h)
      }
      const { data } = on.getImageData(0, 0, w, h)
      let white = 0
      // Four bytes make a pixel. Asking for more blue than red keeps warm light colours out: 220,
      // 228, 240 counts as white, while 230, 220, 150 doesn't.
      for (let i = 0; i < data.length; i += 4) if (data[i]! > 180 && data[i + 2]! > 200) white++
      // The look is what follows the # in the picture's name: a name ending in #snow1 gives snow1,
      // and one without # gives an empty string. Width, light and foot must match the plain
      // object, as a look may change the picture alone.
      const wears = (t: string) => {
        const e = G.world.ents.find((one) => one.t === t)!
        const plain = MANIFEST.objects[t]!
        if (e.s.w !== plain.w || e.s.light !== plain.light || e.s.foot !== plain.foot)
          throw new Error('a dressed thing lost more than its look')
        return (e.s.top ?? e.s.body)!.split('#').slice(1).join()
      }
      // The fade is waited out after measuring, so that the next visit starts from a settled
      // place.
      while (G.transition.busy) await new Promise(requestAnimationFrame)
      const share = Math.round((100 * white) / (w * h))
      return { share, looks: ['tree_big', 'tree_peach', 'house'].map(wears), frozen: G.world.frozen }
    })
  }
  const bare = await visit(3, 1, 0)
  expect(bare).toMatchObject({ looks: ['snow0', 'snow0', ''], frozen: false })
  const some = await visit(3, 8, 0.45)
  expect(some).toMatchObject({ looks: ['snow1', 'snow1', 'snow1'], frozen: false })
  const deep = await visit(3, 10, 0.9)
  expect(deep).toMatchObject({ looks: ['snow2', 'snow2', 'snow2'], frozen: true })
  // The snow value is as high as on the deep day, so it has to be the season that clears the
  // ground and the ice.
  const spring = await visit(0, 1, 0.9)
  expect(spring).toMatchObject({ looks: ['buds', '', ''], frozen: false })
  expect(bare.share).toBeLessThan(3)
  expect(some.share).toBeGreaterThan(15)
  expect(deep.share).toBeGreaterThan(some.share + 15)
  expect(spring.share).toBeLessThan(3)
})

test('the small map shows the place the cat is in, with the snow round it as soon as that is painted', async ({
  open,
}) => {
  const game = await open({ ratio: 1, live: true })
  await game.play()
  const seen = await game.run(async ({ G }) => {
    Object.assign(G.S, { season: 3, day: 10 })
    G.S.v114.snow = 0.9
    const draw = () => {
      G.ui.mmT = 0
      G.ui.minimap()
      return (G.ui.mmBase as HTMLCanvasElement).getContext('2d')!
    }
    G.warp({ map: 'farm', x: 760, y: 900, dir: 'down' })
    while (G.world.id !== 'farm') await new Promise(requestAnimationFrame)
    // This early draw may come before the snow is painted. Its result is dropped, and the draw
    // after landReady has to replace what it left.
    draw()
    await G.fx.landReady()
    const truth = document.createElement('canvas').getContext('2d')!
    Object.assign(truth.canvas, { width: 480, height: 464 })
    truth.scale(0.25, 0.25)
    G.fx.drawSeason(truth)
    // At a quarter of the size, a block of 256 pixels becomes 64. For 760, 900 the block starts at
    // 2 * 64 = 128 and 3 * 64 = 192, and the sample stays eight pixels inside its edges.
    const [x, y] = [Math.floor(760 / 256) * 64, Math.floor(900 / 256) * 64]
    const [there, shown] = [truth, draw()].map((ctx) => String(ctx.getImageData(x + 8, y + 8, 48, 48).data))
    while (G.transition.busy) await new Promise(requestAnimationFrame)

    // a morning at home begins behind a panel, when the map is drawn before the room
    G.world.load('house')
    // Floorboards are brown, so red must clearly outweigh blue: 120 against 70 passes, while snow
    // at 230 against 240 fails.
    const [red, , blue] = draw().getImageData(12, 30, 1, 1).data
    return { snow: there === shown, boards: red! > 1.5 * blue! }
  })
  expect(seen).toEqual({ snow: true, boards: true })
})
