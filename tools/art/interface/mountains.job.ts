import { job } from '../kit/job'
import { clamp, hash, smooth } from '../kit/noise'
import { mix, tones } from '../kit/palette'
import { Picture } from '../kit/picture'

const [W, H] = [1120, 200]
/** Noise along the ridge that meets itself after the whole width, so that copies stand side by side. */
function line(x: number, f: number, seed: number) {
  const n = Math.round(W / f),
    u = (((x / W) * n) % n) + (x < 0 ? n : 0),
    i = Math.floor(u),
    t = u - i,
    k = t * t * (3 - 2 * t)
  return hash(i % n, 0, seed) * (1 - k) + hash((i + 1) % n, 0, seed) * k
}
/** Steep peaks in three washes of ink, each fading into mist at its foot: [x, height, width] of each peak, as shares. */
const WASHES = [
  {
    ink: tones('9ab9b9 88a8ae b2cbc5'),
    foot: 0.74,
    seed: 900,
    peaks: [
      [0.04, 0.4, 0.07],
      [0.19, 0.66, 0.055],
      [0.27, 0.46, 0.06],
      [0.46, 0.58, 0.05],
      [0.62, 0.36, 0.08],
      [0.78, 0.7, 0.05],
      [0.9, 0.5, 0.06],
    ],
  },
  {
    ink: tones('739b9f 5d858f 96b8af'),
    foot: 0.9,
    seed: 910,
    peaks: [
      [0.1, 0.72, 0.06],
      [0.17, 0.42, 0.05],
      [0.36, 0.5, 0.08],
      [0.55, 0.84, 0.062],
      [0.63, 0.52, 0.05],
      [0.86, 0.44, 0.09],
    ],
  },
  {
    ink: tones('5a8480 45706f 84a892'),
    foot: 1,
    seed: 920,
    peaks: [
      [0.01, 0.5, 0.05],
      [0.29, 0.36, 0.09],
      [0.45, 0.46, 0.05],
      [0.72, 0.6, 0.055],
      [0.8, 0.34, 0.06],
    ],
  },
] as const

function inkMountains(): Picture {
  const p = new Picture(W, H)
  for (const { ink, foot, seed, peaks } of WASHES) {
    const ridge = (x: number) => {
      let rise = 0
      for (const [at, tall, wide] of peaks) {
        const d = Math.abs(((((x / W - at + 0.5) % 1) + 1) % 1) - 0.5) / wide
        rise = Math.max(rise, tall * Math.exp(-(d ** 1.35)))
      }
      return H * (foot - rise) + (line(x, 40, seed + 1) - 0.5) * 14 + (line(x, 11, seed + 2) - 0.5) * 6
    }
    for (let x = 0; x < W; x++) {
      const top = ridge(x),
        flank = clamp((ridge(x + 7) - ridge(x - 7)) / 30, -1, 1) // over 0: the slope turns its back to the light
      for (let y = Math.max(0, Math.floor(top)); y < H; y++) {
        const under = y - top,
          brush = line(x + under * (flank > 0 ? -0.25 : 0.25), 6.5, seed + 3) - 0.5,
          dark = flank * 0.5 + brush * 1.3 - under / 300,
          // the brush was fullest at the ridge; the foot dissolves
          full = (1 - smooth(under, 30, 110)) * 0.9 + 0.1,
          c = under < 2 ? ink[1]! : dark > 0.22 ? ink[1]! : dark < -0.3 ? ink[2]! : ink[0]!
        if (y > H - 3 && full < 0.12) continue
        p.blend(
          x,
          y,
          mix(c, [226, 232, 220], Math.floor((1 - full) * 5) / 8),
          full * (1 - smooth(y, H * 0.86, H)),
        )
      }
    }
  }
  return p
}

export default job('ink mountains', () => ({ 'ui/ink/mountains.webp': inkMountains() }))
