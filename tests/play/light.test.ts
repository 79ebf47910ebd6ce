/*
 * Measures the light of the game by reading pixels back from its canvas. The clock is paused and
 * set by hand, and a helper averages a small patch at a given hour, weather and quality level. The
 * checks compare such averages with each other instead of with fixed colours, so they hold for any
 * ground that lies under the patch.
 */
import { expect, test } from '../support/test'

test('a day passes over the yard: gold, blue night, windows alight, at every level of quality', async ({
  open,
}) => {
  const game = await open({ ratio: 1, width: 780, height: 360, touch: false })
  await game.title()
  await game.play()
  await game.run(({ G }) => {
    G.world.load('farm')
    G.player.place(520, 440, 'down')
    G.camera.snap()
    G.time.paused = 1
  })
  /** The middle colour of a place of the yard, drawn some seconds after the clock was set. */
  const look = async (hour: number, weather: 'sun' | 'rain', fx: 'high' | 'mid' | 'low', at = [440, 520]) => {
    await game.run(
      ({ G }, set) => {
        // Hours may be fractions: 18.3 becomes 1098 minutes, which is 18:18.
        Object.assign(G.S, { weather: set.weather, minutes: set.hour * 60 })
        G.S.settings.fx = set.fx
      },
      { hour, weather, fx },
    )
    await game.pass(2000)
    const [red, green, blue] = await game.run(({ G }, [x, y]) => {
      const spot = new OffscreenCanvas(16, 16).getContext('2d', { willReadFrequently: true })!
      // The picture is shifted so that the world point x, y falls on the corner of the 16 by 16
      // patch.
      spot.drawImage(G.view.cv!, G.camera.x - x!, G.camera.y - y!)
      const { data } = spot.getImageData(0, 0, 16, 16)
      // Pixel data comes as four bytes in turn, so the remainder picks red, green or blue; 256 is
      // the number of pixels.
      return [0, 1, 2].map((i) => data.filter((_, at) => at % 4 === i).reduce((a, b) => a + b) / 256)
    }, at)
    return { red: red!, green: green!, blue: blue!, sum: red! + green! + blue! }
  }

  for (const level of ['high', 'mid', 'low'] as const) {
    const noon = await look(12, 'sun', level)
    const dusk = await look(18.3, 'sun', level)
    const night = await look(22, 'sun', level)
    expect(dusk.red / dusk.blue, `${level}: dusk is golden`).toBeGreaterThan(noon.red / noon.blue)
    expect(night.sum, `${level}: night is dark`).toBeLessThan(0.6 * noon.sum)
    expect(night.sum, `${level}: but never black`).toBeGreaterThan(0.2 * noon.sum)
    expect(night.blue, `${level}: night is blue`).toBeGreaterThan(night.red)
    const wet = await look(18.3, 'rain', level)
    expect(wet.red / wet.blue, `${level}: a wet dusk isn't`).toBeLessThan(dusk.red / dusk.blue)
  }
  const house = await game.run(({ G }) => {
    const e = G.world.ents.find(({ t }) => t === 'house')!
    return [e.sx + 36, e.sy + 118]
  })
  const [wall, pane] = [await look(12, 'sun', 'high', house), await look(22, 'sun', 'high', house)]
  // The same spot is compared at night and at noon. Unlit ground may keep less than 60 percent of
  // its noon sum, while this must keep over 80 percent of its red.
  expect(pane.red, 'the cabin is lit').toBeGreaterThan(0.8 * wall.red)
})
