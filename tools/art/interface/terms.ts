/** The year in 24 small views, one for each solar term. */
import { Icon } from '../kit/icon'
import { bayer, clamp, clouds, hash } from '../kit/noise'
import { mix, RAMPS, type RGB, tones } from '../kit/palette'
import { Picture, tone } from '../kit/picture'
import { AUTUMN_WINTER } from './terms/autumn-winter'
import { SPRING_SUMMER } from './terms/spring-summer'
import { W, H, type View, type Fall } from './terms/view'

/**
 * Paints from back to front: sky, light, two layers of hills, ground. Later layers cover earlier
 * ones, so this order is the depth.
 */
function backdrop({ sky, hills, ground, horizon = 38, light, snow = 0 }: View, seed: number): Picture {
  const p = new Picture(W, H),
    bands = tones(sky),
    haze = bands.at(-1)!
  // Spreads v from 0 to 1 over the ramp, with bayer dithering the steps between tones. The clamp
  // holds v past 1 on the last tone, as happens in the sky below horizon - 6.
  const band = (ramp: readonly RGB[], v: number, x: number, y: number) =>
    ramp[clamp(Math.round(v * (ramp.length - 1) + bayer(x, y) * 0.8), 0, ramp.length - 1)]!
  p.each((x, y) => [band(bands, y / (horizon - 6), x, y), 1])
  if (light) {
    const [cx, cy, r, colours] = light,
      disc = tones(colours)
    p.each((x, y) => {
      const d = Math.hypot(x - cx, y - cy)
      // The tones run from rim to centre: with two of them and r = 8, the second begins about 5.1
      // pixels from the centre.
      if (d < r) return [disc[Math.min(disc.length - 1, Math.floor((1 - d / r) * disc.length * 1.4))]!, 1]
      return d < r + 4 ? [disc.at(-1)!, 0.3] : undefined
    })
  }
  for (const [layer, [rise, far]] of (
    [
      [20, 0.62],
      [11, 0.34],
    ] as const
  ).entries())
    for (let x = 0; x < W; x++) {
      const top = Math.round(horizon - rise * (0.25 + clouds(x / 22, layer * 3, seed + layer * 9)))
      // Runs down to horizon + 1, the lowest row where the wavy ground can begin, so no sky shows
      // between them.
      for (let y = top; y < horizon + 2; y++)
        p.put(x, y, mix(tone(hills[0], hills[1] - (y === top ? 1 : 0)), haze, far + (y - top) * 0.012))
    }
  for (let x = 0; x < W; x++)
    for (let y = horizon + Math.round(Math.sin(x / 13 + seed) * 1.2); y < H; y++) {
      // Snow of 0.5 compares the noise with 0.4, for patches; snow of 1 compares it with 2.
      const deep = (y - horizon) / (H - horizon),
        snowy = snow > 0 && clouds(x / 16, y / 5, seed + 40, 2) < snow * (snow < 1 ? 0.8 : 2)
      // ground[1] must be at least 1: with 0 the slice would count from the end of the ramp.
      p.put(
        x,
        y,
        snowy
          ? band(RAMPS.rice.slice(2), 0.95 - deep * 0.4, x, y)
          : band(RAMPS[ground[0]].slice(ground[1] - 1, ground[1] + 2), 1 - deep * 0.9, x, y),
      )
    }
  return p
}
function weather(p: Picture, fall: Fall, seed: number) {
  const many = { rain: 70, drizzle: 32, snow: 46, blizzard: 110, petals: 22, leaves: 14 }[fall]
  for (let k = 0; k < many; k++) {
    const x = Math.floor(hash(k, 1, seed) * W),
      y = Math.floor(hash(k, 2, seed) * H)
    // A rain streak slants left as it falls: its five pixels sit at x, x, x - 1, x - 1 and x - 2.
    if (fall === 'rain' || fall === 'drizzle')
      for (let d = 0; d < (fall === 'rain' ? 5 : 3); d++)
        p.blend(x - Math.floor(d / 2), y + d, tone('water', 6), 0.62)
    else if (fall === 'snow' || fall === 'blizzard') {
      p.put(x, y, tone('rice', 5))
      if (k % 3 === 0) p.rect(x, y, 2, 2, tone('rice', 5))
    } else {
      const ramp = fall === 'petals' ? 'blossom' : 'orange'
      p.rect(x, y, 2, 1, tone(ramp, 4))
      p.put(x + (k % 2), y + 1, tone(ramp, 3))
    }
  }
}
export const termViews = (): Picture[] =>
  [...SPRING_SUMMER, ...AUTUMN_WINTER].map((view, k) => {
    // The index runs on through both lists and seeds the hills and the weather, so inserting a
    // view changes the look of those after it.
    const p = backdrop(view, k * 7 + 3),
      things = new Icon(W, H)
    view.things(things)
    p.blit(things.render(), 0, 0)
    if (view.fall) weather(p, view.fall, k)
    return p
  })
