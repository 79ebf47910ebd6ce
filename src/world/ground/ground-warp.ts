import { valueNoise } from './noise'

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
  for (let i = 0, p = 0; i < kind.length; i++, p += 4)
    kind[i] = groundKind(from[p]!, from[p + 1]!, from[p + 2]!)

  const soft = types.map((row) => Array.from(row, (letter) => 'GDP'.includes(letter)))

  const to = new Uint8ClampedArray(from)
  const bend = (i: number, d: number): void => {
    const x = i % w
    const y = (i - x) / w
    if (x < 2 || y < 2 || x >= w - 2 || y >= h - 2 || !soft[y >> 5]?.[x >> 5]) return
    const swing = 12 * (1 - d / 8)
    const sx = Math.round(x + (valueNoise(x, y, 7, 1) - 0.5) * swing + (valueNoise(x, y, 2.5, 3) - 0.5) * 2)
    const sy = Math.round(y + (valueNoise(x, y, 7, 2) - 0.5) * swing)
    if (sx < 0 || sy < 0 || sx >= w || sy >= h) return
    const source = sy * w + sx
    if (!kind[source]) return
    to[4 * i] = from[4 * source]!
    to[4 * i + 1] = from[4 * source + 1]!
    to[4 * i + 2] = from[4 * source + 2]!
  }

  // Outwards from the edges, one pixel a round.
  const seen = new Uint8Array(w * h)
  const queue = new Int32Array(w * h)
  let end = 0
  const reach = (i: number): void => {
    if (seen[i]) return
    seen[i] = 1
    queue[end++] = i
  }
  for (let y = 1; y < h - 1; y++)
    for (let i = y * w + 1, last = y * w + w - 1; i < last; i++) {
      const other = 3 - kind[i]! // grass for dirt and dirt for grass
      if (other === 3) continue
      if (kind[i - 1] === other || kind[i + 1] === other || kind[i - w] === other || kind[i + w] === other)
        reach(i)
    }
  for (let d = 0, i = 0; d <= REACH; d++)
    for (const round = end; i < round; i++) {
      const at = queue[i]!
      bend(at, d)
      if (d === REACH) continue
      const x = at % w
      if (x > 0) reach(at - 1)
      if (x < w - 1) reach(at + 1)
      if (at >= w) reach(at - w)
      if (at < w * (h - 1)) reach(at + w)
    }
  return to
}
