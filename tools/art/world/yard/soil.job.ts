import { job } from '../../kit/job'
import { clamp, hash, noise } from '../../kit/noise'
import { type RGB, fine, mix, tones } from '../../kit/palette'
import { Picture } from '../../kit/picture'
import { clods, ridges } from '../../kit/ground/tilth'

const T = 32
const INK = fine('3b2f30 4d3d38 634f43 7a6350 927a60 ab9475', 14)
const DAMP = INK.map((c): RGB => [c[0] * 0.74, c[1] * 0.74, c[2] * 0.86])
const SHADE: RGB = [44, 52, 40]
const TURF = tones('5f8a4b 73a053 8bb35f')

/** How far a field reaches into its open sides, the same at both ends of a side so that tiles join. */
function fray(along: number, side: number) {
  const u = along / T,
    n = noise(along, side * 40, 5, 3) * (1 - u) + noise(along - T, side * 40, 5, 3) * u
  return 0.4 + n * 4.4
}

/** Tilled soil: a column for each mask of tilled neighbours (up 1, right 2, down 4, left 8); dry above wet. */
function soilSheet(): Picture {
  const out = new Picture(16 * T, 2 * T)
  // what all tiles share, so that they join: ridges, and clods that lie across the borders
  const joint = new Float32Array(T * T)
  for (let y = 0; y < T; y++) for (let x = 0; x < T; x++) joint[y * T + x] = 6 + ridges(x, y, T) * 1.15
  clods(-8, 0, 16, T, 21, (x, y, by) => {
    joint[(y % T) * T + ((x + T) % T)]! += by
  })
  clods(8, -8, 16, 16, 22, (x, y, by) => {
    joint[((y + T) % T) * T + x]! += by
  })
  for (let m = 0; m < 16; m++) {
    const step = joint.slice()
    clods(8, 8, 16, 16, 100 + m, (x, y, by) => {
      step[y * T + x]! += by
    })
    for (let y = 0; y < T; y++)
      for (let x = 0; x < T; x++) {
        const far = 99,
          up = m & 1 ? far : y - fray(x, 0),
          right = m & 2 ? far : T - 1 - x - fray(y, 1),
          down = m & 4 ? far : T - 1 - y - fray(x, 2),
          left = m & 8 ? far : x - fray(y, 3)
        const round = (a: number, b: number) => (a < 6 && b < 6 ? 6 - Math.hypot(6 - a, 6 - b) : far),
          edge = Math.min(
            up,
            right,
            down,
            left,
            round(up, left),
            round(up, right),
            round(down, left),
            round(down, right),
          )
        if (edge < 0) {
          // crumbs thrown on the grass and the shade of the heap
          if (edge > -1.6 && (down < 0 || right < 0))
            for (const row of [0, 1]) out.blend(m * T + x, row * T + y, SHADE, 0.3)
          continue
        }
        let s = step[y * T + x]!
        // dug in below the turf above and on the left, heaped up below and on the right
        const cut = Math.min(up, left)
        if (cut < 1) s = 1.5
        else if (cut < 2) s -= 2.4
        else if (cut < 3.4) s -= 1
        else if (Math.min(down, right) < 1) s -= 2.6
        else if (Math.min(down, right) < 2.6) s += 1.3
        const k = clamp(Math.floor(s), 0, 13)
        // a few clods dry first, more of them toward the next tile: wet and dry meet in crumbs, not in a line
        const rim = Math.min(x, y, T - 1 - x, T - 1 - y),
          drier = noise(x, y * 1.6, 3, 40 + m) < Math.max(0.33, 0.56 - rim * 0.08)
        out.put(m * T + x, y, INK[k]!)
        out.put(m * T + x, T + y, drier ? mix(INK[k]!, DAMP[k]!, 0.45) : DAMP[k]!)
      }
    // grass leans over the rim: from above as a lip, from below as single blades
    for (let x = m & 8 ? 0 : 4; x < (m & 2 ? T : T - 4); x++)
      for (const row of [0, T]) {
        if (!(m & 1) && hash(x, 1, 60) < 0.45)
          for (let y = Math.floor(fray(x, 0)), n = 1 + hash(x, 2, 60) * 2; n > 0; n--, y++)
            out.put(m * T + x, row + y, TURF[n > 1 ? 1 : 0]!)
        if (!(m & 4) && hash(x, 3, 60) < 0.4)
          for (let y = T - Math.floor(fray(x, 2)), n = 2 + hash(x, 4, 60) * 3; n > 0; n--, y--)
            out.put(m * T + x, row + y, TURF[n > 1 ? 1 : 2]!)
      }
  }
  return out
}

export default job('soil', () => ({ 'tiles/nature/soil.webp': soilSheet() }))
