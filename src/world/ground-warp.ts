/*
 * Roughens the edges between grass and dirt in the farm's ground picture. Each pixel is sorted by
 * colour, then rings are walked outwards from the borders, and every pixel reached takes the
 * colour of a spot nearby that noise picks. The result is made once, kept, and put in the
 * picture's place before the farm loads.
 */
import { installer } from '../core/units'
import { MAPS } from '../data'
import type { Game } from '../game'
import { valueNoise } from './noise'
import { fromPixels, readPixels } from './surfaces'

const REACH = 7
const GRASS = 1
const DIRT = 2

/** Grass, dirt or neither, by a pixel's colour. */
export const groundKind = (r: number, g: number, b: number): 0 | 1 | 2 =>
  g > r + 6 && g > b + 8 ? GRASS : r > g - 2 && r > b + 18 ? DIRT : 0

/** Bends the borders between grass and dirt, so that paths look trodden; returns new pixels. */
export function bendPaths(
  from: Uint8ClampedArray,
  w: number,
  h: number,
  types: readonly string[],
): Uint8ClampedArray<ArrayBuffer> {
  const kind = new Uint8Array(w * h)
  for (let i = 0; i < kind.length; i++) kind[i] = groundKind(from[4 * i]!, from[4 * i + 1]!, from[4 * i + 2]!)

  const far = new Uint8Array(w * h).fill(255)
  let edge: number[] = []
  for (let y = 1; y < h - 1; y++)
    for (let x = 1; x < w - 1; x++) {
      const i = y * w + x
      // 9 matches no kind, so a pixel that is neither grass nor dirt never starts a border.
      const other = kind[i] === GRASS ? DIRT : kind[i] === DIRT ? GRASS : 9
      if (kind[i - 1] !== other && kind[i + 1] !== other && kind[i - w] !== other && kind[i + w] !== other)
        continue
      far[i] = 0
      edge.push(i)
    }

  // Colours are read from `from` and written to `to`, so a pixel already bent is never bent on
  // into the next.
  const to = new Uint8ClampedArray(from)
  const bend = (i: number, d: number): void => {
    const x = i % w
    const y = (i - x) / w
    if (x < 2 || y < 2 || x >= w - 2 || y >= h - 2) return
    if (!'GDP'.includes(types[y >> 5]?.[x >> 5] ?? 'F')) return
    // The pull fades with distance: 12 at the border, 6 at d = 4, 1.5 at d = 7.
    const swing = 12 * (1 - d / 8)
    const sx = Math.round(x + (valueNoise(x, y, 7, 1) - 0.5) * swing + (valueNoise(x, y, 2.5, 3) - 0.5) * 2)
    const sy = Math.round(y + (valueNoise(x, y, 7, 2) - 0.5) * swing)
    if (sx < 0 || sy < 0 || sx >= w || sy >= h) return
    const source = sy * w + sx
    if (kind[source]) for (let c = 0; c < 3; c++) to[4 * i + c] = from[4 * source + c]!
  }
  for (let d = 0; d <= REACH; d++) {
    const next: number[] = []
    for (const i of edge) {
      bend(i, d)
      if (d === REACH) continue
      const x = i % w
      // The tests on x keep a ring from running round into the next row; above and below the
      // picture `far[j]` is undefined, so nothing is added there.
      for (const j of [x > 0 ? i - 1 : i, x < w - 1 ? i + 1 : i, i - w, i + w])
        if (far[j] === 255) {
          far[j] = d + 1
          next.push(j)
        }
    }
    edge = next
  }
  return to
}

export const installers = [
  installer('v113', (u) => {
    const { G } = u
    let bent: HTMLCanvasElement | undefined
    const install = ({ assets }: Game): void => {
      const { ground, types } = MAPS.farm!
      const painted = assets.img[ground]
      // Until the picture is there nothing is kept, and the next load of the farm tries again.
      if (!bent) {
        if (!painted?.width) return
        const { width: w, height: h } = painted
        bent = fromPixels(bendPaths(readPixels(painted), w, h, types), w, h)
      }
      assets.img[ground] = bent
    }
    u.extend('world', 'load', (load) => (id) => {
      if (id === 'farm')
        try {
          install(G)
        } catch (error) {
          console.warn('warp', error)
        }
      load(id)
    })
  }),
]
