/*
 * Paints the pictures of a rice paddy: moving water, the dry bed, the banks round it and a frog.
 * Water and frog are strips of four frames, while the banks are a sheet of sixteen cells picked by
 * a mask of neighbours. Bank cells stay empty in the middle, so that what lies beneath shows
 * through.
 */
import { job } from '../../kit/job'
import { clamp, hash, lap, noise, rift } from '../../kit/noise'
import { tones } from '../../kit/palette'
import { PADDY_WATER } from '../../kit/ground/inks'
import { Picture, stamp, tone } from '../../kit/picture'

const T = 32
/** Four frames of still water that the wind just touches. */
function paddyWater(): Picture {
  const out = new Picture(4 * T, T)
  for (let frame = 0; frame < 4; frame++)
    for (let y = 0; y < T; y++)
      for (let x = 0; x < T; x++) {
        const mud = lap(x, y, 11, 400),
          swell = Math.sin((y / 8 + frame / 4 + lap(x, y, 11, 401) * 1.6) * 6.283),
          here = lap(x, y * 1.4, 10, 402)
        let s = 2.4 + (mud - 0.5) * 1.8 + (here > 0.5 && swell > 0.5 ? 0.9 : 0)
        // A glint needs both a favoured patch and the very crest of the swell; it replaces the
        // tone worked out above.
        if (here > 0.6 && swell > 0.93) s = 5
        out.put(frame * T + x, y, PADDY_WATER[clamp(Math.floor(s), 0, 6)]!)
      }
  for (let frame = 0; frame < 4; frame++)
    // duckweed, rocking on the spot
    for (const [x, y] of [
      [5, 7],
      [24, 21],
      [13, 26],
    ] as const)
      stamp(out, frame * T + x + (frame === 1 || frame === 2 ? 1 : 0), y, 'ab./bab/.c.', {
        a: tone('bamboo', 5),
        b: tone('bamboo', 3),
        c: PADDY_WATER[0]!,
      })
  return out
}

function paddyDry(): Picture {
  const p = new Picture(T, T)
  for (let y = 0; y < T; y++)
    for (let x = 0; x < T; x++) {
      // A pixel in a rift is dark, one right below a rift is lit as the edge of its plate, and the
      // others get a soft mottle.
      const d = rift(x, y, T / 4, 410, T)
      p.put(
        x,
        y,
        tone(
          'soil',
          d < 0.6 ? 0.4 : rift(x, y - 1, T / 4, 410, T) < 0.6 ? 4 : 2.5 + (lap(x, y, 12, 412) - 0.5) * 1.8,
        ),
      )
    }
  return p
}

/** Mud banks round a paddy: cell m at column m mod 4, row m / 4; m names the sides that go on as paddy. */
function paddyBanks(): Picture {
  const out = new Picture(4 * T, 4 * T)
  for (let m = 0; m < 16; m++) {
    const p = new Picture(T, T),
      far = 99
    for (let y = 0; y < T; y++)
      for (let x = 0; x < T; x++) {
        const wave = (along: number, seed: number) => {
          const u = along / T
          // Blends two stretches of noise so that the edge ends where it began: at 0 only noise(0)
          // counts, and toward 32 the second part nears noise(0) as well. Banks therefore meet
          // from cell to cell.
          return (noise(along, 0, 6, seed) * (1 - u) + noise(along - T, 0, 6, seed) * u) * 2.4
        }
        // Each value is the distance from one bank's wavy outer edge; a side that goes on gets 99
        // and so never wins the minimum.
        const up = m & 1 ? far : y - wave(x, 420),
          right = m & 2 ? far : T - 1 - x - wave(y, 421),
          down = m & 4 ? far : T - 1 - y - wave(x, 422),
          left = m & 8 ? far : x - wave(y, 423),
          d = Math.min(up, right, down, left)
        if (d > 5.4) continue
        const grain = (hash(x >> 1, y, 424) - 0.5) * 0.9
        if (d > 3.6) {
          // the bank's wet foot: seen at the far side, a shaded line on the others
          if (d === up) p.put(x, y, tone('soil', d > 4.6 ? 0 : 1.2 + grain))
          else if (d < 4.6) p.put(x, y, PADDY_WATER[1]!)
          continue
        }
        if (d < 0.4 && hash(x >> 1, y >> 1, 425) < 0.7) {
          p.put(x, y, tone('grass', 2 + hash(x, y, 426) * 2.4))
          continue
        }
        p.put(
          x,
          y,
          tone(
            'earth',
            (d === down || d === right ? 3.6 : 3) + grain + (d < 1.4 ? -0.9 : d > 2.6 && d === down ? 1 : 0),
          ),
        )
      }
    // grass that took hold on the banks
    for (let i = 0; i < T; i += 3) {
      // One hash settles both whether a tuft grows and how tall it is: 0.3 gives 3 pixels, 0.62
      // gives 4.
      const h = hash(i, m, 427)
      if (h > 0.62) continue
      const blade = (x: number, y: number) => {
        for (let k = 0; k < 2 + h * 3; k++) p.put(x, y - k, tone('grass', 2.4 + k * 0.8))
      }
      // Tufts on the upper bank are rarer and rooted at row 4, so even 4 pixels end at row 1,
      // inside the cell.
      if (!(m & 1) && h < 0.4) blade(i, 4)
      if (!(m & 4)) blade(i + 1, T - 1)
    }
    out.blit(p, (m % 4) * T, Math.floor(m / 4) * T)
  }
  return out
}

/** A small frog: sits, breathes in, calls, blinks. */
function paddyFrog(): Picture {
  const out = new Picture(64, 16),
    key = {
      o: tones('22402c')[0]!,
      g: tone('bamboo', 3),
      l: tone('bamboo', 4),
      h: tone('bamboo', 5),
      e: tones('1e2230')[0]!,
      y: tone('gold', 4),
      w: tone('cream', 4),
      c: tone('cream', 3),
      d: tone('bamboo', 2),
    }
  // Nine rows of twelve signs. The other poses swap whole rows of this one, so a changed row here
  // must be changed in the replacements too, or they no longer match and the pose stays still.
  const still =
      '..oo....oo../.oyeo..oeyo./.oggoooolgo./ohlllllllggo/oolllllllgoo/.oowwwwwcoo./ogdowwwcodgo/oggoooooogdo/.oo......oo.',
    blink = still.replace('.oyeo..oeyo.', '.oggo..oggo.').replace('..oo....oo..', '..oo....oo..'),
    call = still
      .replace('.oowwwwwcoo.', '.owwwwwwwco.')
      .replace('ogdowwwcodgo', 'ogowwwwwwcgo')
      .replace('oggoooooogdo', 'oggowwwwcodo')
  for (const [i, rows] of [still, still.replace('ogdowwwcodgo', 'ogowwwwwcogo'), call, blink].entries()) {
    // The shade on the water goes down first, a pixel wider than the frog on both sides, and the
    // frog is stamped over it.
    for (let x = 1; x < 15; x++) for (const y of [12, 13]) out.blend(i * 16 + x, y, PADDY_WATER[0]!, 0.6)
    stamp(out, i * 16 + 2, 4, rows, key)
  }
  return out
}

export default job('paddies', () => ({
  'v192/paddy_water.webp': paddyWater(),
  'v192/paddy_dry.webp': paddyDry(),
  'v192/paddy_edge.webp': paddyBanks(),
  'v192/paddy_frog.webp': paddyFrog(),
}))
