import type { Rect } from '../../core/util'
import type { Letters } from './letters'
import { waveHash } from './noise'

/** A painted tuft: its pixels on a clear ground. */
interface Tuft {
  w: number
  h: number
  data: Uint8ClampedArray
}
interface TuftGround {
  /** The painted meadow's pixels; tufts are added to them. */
  pixels: Uint8ClampedArray
  w: number
  h: number
  letters: Letters
  water: readonly string[]
  /** Where the soil belongs to the cat: tufts stand thinner there. */
  owned: Rect
  /** Boxes of things that stand on the ground. */
  boxes: readonly Rect[]
}
const MOST = 160

/** Cuts single tufts out of the painting. `size` is the average of everything found, tuft or not. */
function collect(pixels: Uint8ClampedArray, w: number, h: number): { tufts: Tuft[]; size: number } {
  const seen = new Uint8Array(w * h)
  const tufts: Tuft[] = []
  let found = 0
  let area = 0
  for (let start = 0; start < w * h && tufts.length < MOST; start += 7) {
    if (seen[start] || !pixels[4 * start + 3]) continue
    const shape = [start]
    seen[start] = 1
    let [x0, y0, x1, y1] = [w, h, 0, 0]
    for (let i = 0; i < shape.length; i++) {
      const at = shape[i]!
      const x = at % w
      const y = (at - x) / w
      x0 = Math.min(x0, x)
      x1 = Math.max(x1, x)
      y0 = Math.min(y0, y)
      y1 = Math.max(y1, y)
      for (let ny = Math.max(0, y - 1); ny <= Math.min(h - 1, y + 1); ny++)
        for (let nx = Math.max(0, x - 1); nx <= Math.min(w - 1, x + 1); nx++) {
          const to = ny * w + nx
          if (seen[to] || !pixels[4 * to + 3]) continue
          seen[to] = 1
          shape.push(to)
        }
    }
    found++
    area += shape.length
    const tw = x1 - x0 + 1
    const th = y1 - y0 + 1
    if (shape.length < 6 || tw > 22 || th > 22) continue
    const data = new Uint8ClampedArray(4 * tw * th)
    for (const at of shape) {
      const x = at % w
      data.set(pixels.subarray(4 * at, 4 * at + 4), 4 * (((at - x) / w - y0) * tw + x - x0))
    }
    tufts.push({ w: tw, h: th, data })
  }
  return { tufts, size: area / (found || 1) }
}

function stamp(
  pixels: Uint8ClampedArray,
  w: number,
  h: number,
  { data, ...tuft }: Tuft,
  x: number,
  y: number,
): void {
  for (let ty = Math.max(0, -y); ty < Math.min(tuft.h, h - y); ty++)
    for (let tx = 0; tx < tuft.w; tx++) {
      const from = 4 * (ty * tuft.w + tx)
      if (data[from + 3]) pixels.set(data.subarray(from, from + 4), 4 * ((y + ty) * w + x + tx))
    }
}

/** Fills the painting's empty stretches of grass with tufts of its own. */
export function addTufts({ pixels, w, h, letters, water, owned, boxes }: TuftGround): void {
  const { w: cols, h: rows } = letters.map
  const painted = new Uint16Array(cols * rows)
  for (let i = 0; i < w * h; i++) if (pixels[4 * i + 3]) painted[((i / w) >> 5) * cols + ((i % w) >> 5)]!++
  const { tufts, size } = collect(pixels, w, h)
  if (!tufts.length) return

  let tiles = 0
  let all = 0
  for (let ty = 0; ty < rows; ty++)
    for (let tx = 0; tx < cols; tx++) {
      const n = painted[ty * cols + tx]!
      if (!n || letters.tile(tx, ty) !== 'G') continue
      tiles++
      all += n
    }
  const density = Math.min(3, all / size / (tiles || 1))

  const besidePainting = (tx: number, ty: number): boolean => {
    for (let y = ty - 1; y <= ty + 1; y++)
      for (let x = tx - 1; x <= tx + 1; x++) if (painted[y * cols + x]) return true
    return false
  }
  for (let ty = 1; ty < rows - 1; ty++)
    for (let tx = 1; tx < cols - 1; tx++) {
      if (letters.tile(tx, ty) !== 'G' || painted[ty * cols + tx] || water[ty]![tx] === '1') continue
      const inPlot = tx >= owned[0] && tx < owned[2] && ty >= owned[1] && ty < owned[3]
      let n = density * (inPlot ? 0.45 : 1) * (besidePainting(tx, ty) ? 0.6 : 1)
      for (let k = 0; k < 4 && n > 0; k++, n--) {
        if (n < 1 && waveHash(tx, ty, 40 + k) > n) break
        const tuft = tufts[Math.floor(waveHash(tx, ty, 7 + k) * tufts.length)]!
        const x = 32 * tx + Math.floor(waveHash(tx, ty, 11 + k) * (32 - tuft.w))
        const y = 32 * ty + Math.floor(waveHash(tx, ty, 17 + k) * 28) - tuft.h + 4
        if (letters.at(x + tuft.w / 2, y + tuft.h) !== 'G') continue
        const covered = boxes.some(
          ([x0, y0, x1, y1]) => x < x1 + 4 && x + tuft.w > x0 - 4 && y < y1 + 2 && y + tuft.h > y0 - 20,
        )
        if (!covered) stamp(pixels, w, h, tuft, x, y)
      }
    }
}
