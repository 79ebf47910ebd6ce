/** The stream runs shallow to the brink of the great fall; flat stones lead across. */
import { houshan, asPainted } from '../../../../src/data/maps/houshan'
import { layBanks } from '../../../../src/world/ground/banks'
import { layMaterials, MATERIALS, paintMaterials } from '../../../../src/world/ground/terrain-bake'
import { job, spriteOutputs } from '../../kit/job'
import { hash, noise } from '../../kit/noise'
import { Picture, tone } from '../../kit/picture'
import { water } from './terrain.job'

/** Rows of the map, down to the cliff. */
const ROWS = 36
/** In pixels of the map. */
const CUT = { x: 1948, y: 992, w: 142, h: 138 }
const LIGHT = 200

/** The stream and its banks as the ground paints them, on whatever land lies below. */
function bed(): Picture {
  const v = asPainted(houshan.terrain!.v.slice(0, ROWS + 1)),
    map = { w: houshan.w, h: ROWS, terrain: { set: 'letters', v } },
    [W, H] = [map.w * 32, map.h * 32],
    letters = Object.fromEntries(MATERIALS.map(({ letter }) => [letter, letter])),
    mat = layMaterials(map, { letters }),
    wet = MATERIALS.findIndex(({ letter }) => letter === 'w'),
    stream = water().px,
    // painted on black and on bright land: the difference tells how much of the land shows through
    [dark, bright] = [0, LIGHT].map((land) => {
      const flat = new Uint8ClampedArray(stream.length).fill(land),
        out = paintMaterials(
          mat,
          W,
          H,
          MATERIALS.map((_, m) => (m === wet ? stream : flat)),
        )
      layBanks(out, (i) => mat[i] === wet, W, H)
      return out
    }) as [Uint8ClampedArray, Uint8ClampedArray],
    p = new Picture(CUT.w, CUT.h)
  for (let y = 0; y < CUT.h; y++)
    for (let x = 0; x < CUT.w; x++) {
      const i = 4 * ((y + CUT.y) * W + x + CUT.x),
        cover = 1 - (bright[i]! - dark[i]!) / LIGHT
      const c = [0, 1, 2].map((k) => dark[i + k]! / cover) as [number, number, number]
      // a shade on the grass would stay green in winter
      if (cover < 0.2 || (cover < 0.6 && c[1] > c[0])) continue
      p.put(x, y, c, Math.round(255 * Math.min(1, cover)))
    }
  return p
}

/** A slab that many feet have crossed: dry on top, wet and dark where it meets the water. */
function slab(p: Picture, cx: number, cy: number, r: number) {
  const deep = r * 0.52,
    half = (a: number) => 1 + (noise(Math.cos(a) * 3 + 9, Math.sin(a) * 3 + 9, 1.4, cx) - 0.5) * 0.3,
    inside = (x: number, y: number, more = 0) =>
      Math.hypot((x - cx) / (r + more), (y - cy) / (deep + more)) <
      half(Math.atan2((y - cy) / deep, (x - cx) / r))
  for (let y = Math.floor(cy - deep - 3); y < cy + deep + 7; y++)
    for (let x = Math.floor(cx - r - 4); x < cx + r + 5; x++) {
      const top = inside(x, y),
        front = inside(x, y - 3)
      if (top) {
        const rim = !inside(x, y - 1) || !inside(x - 1, y)
        p.put(
          x,
          y,
          tone('stone', 3.5 + (rim ? 0.9 : 0) + (noise(x, y * 1.6, 6, 613) - 0.5) * 1.5 - (x - cx) / r / 2),
        )
      } else if (front) p.put(x, y, tone('stone', inside(x, y - 1) ? 2 : 1))
      else if (inside(x, y - 3, 1.4) && hash(x >> 1, y, 614) > 0.25) p.put(x, y, tone('water', 5))
    }
}
function ford(): Picture {
  const p = bed()
  for (const [x, y, r] of [
    [32, 89, 9],
    [50, 84, 10],
    [71, 89, 11],
    [92, 85, 10],
    [111, 90, 9],
    [58, 111, 6],
    [86, 62, 7],
  ] as const)
    slab(p, x, y, r)
  return p
}

export default job('ford', () => spriteOutputs('v116/spr', { set_ford: ford() }))
