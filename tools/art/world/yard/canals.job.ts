import { job } from '../../kit/job'
import { clamp, hash, noise } from '../../kit/noise'
import { type RGB, fine } from '../../kit/palette'
import { Picture } from '../../kit/picture'
import { INK, INKS } from '../../kit/ground/inks'

const T = 32
/** Half the water's width. Banks lie outside it, so that the middle of a crossing is nothing but water. */
const HALF = 7.6
const SIDES = [
  [1, 0, -1],
  [2, 1, 0],
  [4, 0, 1],
  [8, -1, 0],
] as const
const WATER = INKS[INK.water]!
const EARTH = fine('3f3130 5a4640 7a6050 987a5e b4966f cdb286', 14)
const MUD = fine('3a302c 54463a 6e5d49 87745a a08c6c b6a482', 14)
const TURF = INKS[1]!
type Water = 'dry' | 'wet' | 'silted'

/** Noise that meets itself at the tile's borders, so that any two pieces join. */
function looped(x: number, y: number, f: number, seed: number) {
  const u = x / T,
    v = y / T,
    n = (a: number, b: number) => noise(a, b, f, seed)
  return (n(x, y) * (1 - u) + n(x - T, y) * u) * (1 - v) + (n(x, y - T) * (1 - u) + n(x - T, y - T) * u) * v
}
/** How far a point is from the line that the water follows. */
function away(x: number, y: number, mask: number) {
  let d = Math.hypot(x - 16, y - 16)
  for (const [bit, dx, dy] of SIDES) {
    if (!(mask & bit)) continue
    const along = clamp((x - 16) * dx + (y - 16) * dy, 0, 40)
    d = Math.min(d, Math.hypot(x - 16 - dx * along, y - 16 - dy * along))
  }
  return d
}

function piece(mask: number, water: Water): Picture {
  const p = new Picture(T, T)
  // banks waver, but leave every tile at the same place
  const depth = (x: number, y: number) => {
    const free = Math.min(x, y, T - x, T - y) / 7
    return (
      away(x, y, mask) -
      HALF +
      (noise(x, y, 6, 40 + mask) - 0.5) * 3 * clamp(free) +
      (hash(Math.floor(x), Math.floor(y), 3) - 0.5) * 0.5
    )
  }
  for (let y = 0; y < T; y++)
    for (let x = 0; x < T; x++) {
      // where two arms meet the game may lay open water over the corner: no bank may be felt there
      const turn = SIDES.filter(([, dx, dy]) => (x - 15.5) * dx + (y - 15.5) * dy > 4),
        corner = turn.length === 2 && turn.every(([bit]) => mask & bit)
      const d = depth(x + 0.5, y + 0.5) - (corner ? 1.2 : 0),
        below = depth(x + 0.5, y + 3.5), // water soon below: this is the far wall, seen from the front
        above = depth(x + 0.5, y - 2.5),
        left = depth(x - 1.5, y + 0.5)
      if (d > 4.6) continue
      if (d > 0) {
        const crumb = (looped(x, y, 3, 51) - 0.5) * 3
        let s = 8.6 + crumb
        if (below < 0)
          s = 3.4 + crumb * 0.6 // the cut wall in its own shade
        else if (d > 3.4) {
          if (hash(x, y, 52) < 0.45) {
            p.put(x, y, TURF[above > d ? 4 : 6]!)
            continue
          }
          s -= 2.6
        } else if (above < 0)
          s += 1.6 // the near lip catches the light
        else if (left < 0) s += 0.9
        p.put(x, y, EARTH[clamp(Math.floor(s), 0, 13)]!)
        continue
      }
      const shade = corner ? 0 : above > 0 ? 2.2 : depth(x + 0.5, y - 4.5) > 0 ? 1.2 : left > 0 ? 0.9 : 0
      const put = (ramp: RGB[], s: number) => p.put(x, y, ramp[clamp(Math.floor(s), 0, ramp.length - 1)]!)
      if (water === 'wet') {
        let s =
          5.6 + (looped(x, y * 1.4, 9, 53) - 0.5) * 2.2 + (corner ? 0 : clamp(d + 2.6, 0, 2.4) * 0.7) - shade
        if (!corner && d > -1.2 && above < 0 && looped(x, y, 5, 54) > 0.42) s = 9.6 // broken foam along the near bank
        put(WATER, s)
      } else if (water === 'dry') {
        const crack =
          Math.abs(looped(x, y, 7, 55) - 0.5) < 0.035 || Math.abs(looped(x, y, 6, 56) - 0.5) < 0.03
        put(EARTH, 5.4 + (looped(x, y, 5, 57) - 0.5) * 2.4 - shade - (crack ? 2.2 : 0))
      } else {
        const heap = looped(x, y, 8, 58),
          wet = heap < 0.3
        if (wet) put(WATER, 3.6 - shade * 0.6 + (heap < 0.22 ? 1 : 0))
        else
          put(
            MUD,
            4.4 +
              heap * 6 -
              shade * 0.8 +
              (looped(x, y - 1, 8, 58) < 0.3 ? -2 : 0) +
              (looped(x, y, 2.6, 59) - 0.5) * 2,
          )
      }
    }
  const strew = (n: number, seed: number, put: (x: number, y: number, k: number) => void) => {
    for (let i = 0; i < n; i++) {
      const x = Math.floor(9 + hash(i, mask, seed) * 14),
        y = Math.floor(9 + hash(i, mask, seed + 1) * 14)
      if (depth(x, y) < -2) put(x, y, i)
    }
  }
  if (water === 'dry')
    strew(2, 60, (x, y, i) => {
      p.put(x, y, INKS[INK.stone]![9]!)
      p.put(x + 1, y, INKS[INK.stone]![7]!)
      if (i % 2) p.put(x + 2, y, INKS[INK.stone]![6]!)
      p.mul(x, y + 1, 0.7)
      p.mul(x + 1, y + 1, 0.7)
    })
  if (water === 'silted')
    strew(3, 62, (x, y) => {
      // weeds take root in the mud
      for (const [dx, h] of [
        [-1, 2],
        [0, 4],
        [2, 3],
      ] as const)
        for (let k = 0; k < h; k++) p.put(x + dx, y - k, TURF[k === h - 1 ? 8 : 3]!)
    })
  return p
}

/** Canals: a column for each mask of open sides (north 1, east 2, south 4, west 8); rows dry, wet, silted. */
function canalSheet(): Picture {
  const out = new Picture(16 * T, 3 * T)
  for (const [row, water] of (['dry', 'wet', 'silted'] as const).entries())
    for (let mask = 0; mask < 16; mask++) out.blit(piece(mask, water), mask * T, row * T)
  return out
}

/** Where canals open into the stream, a cell for each side (north, east, south, west): the banks end and the water
 * loses itself in the stream's. */
function mouthSheet(): Picture {
  const out = new Picture(4 * T, T)
  for (const [i, [side, dx, dy]] of SIDES.entries()) {
    const straight = piece(side === 1 || side === 4 ? 5 : 10, 'wet')
    for (let y = 0; y < T; y++)
      for (let x = 0; x < T; x++) {
        if (!straight.has(x, y)) continue
        const across = Math.abs(dx ? y - 15.5 : x - 15.5)
        const out16 = (x - 15.5) * dx + (y - 15.5) * dy + 15.5
        const far = out16 + (noise(x, y, 4, 71) - 0.5) * 7
        const bank = across > HALF - 0.5
        // in steps, so that the end stays drawn rather than blurred
        const cover = bank ? (far < 6 ? 1 : 0) : Math.ceil(4 * clamp((26 - far - across) / 18)) / 4
        out.blend(i * T + x, y, straight.get(x, y), cover)
      }
  }
  return out
}

export default job('canals', () => ({
  'tiles/v110/canal.webp': canalSheet(),
  'tiles/v110/canal_mouth.webp': mouthSheet(),
}))
