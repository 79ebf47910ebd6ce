/** The long steps up the cliff, between two rows of kerbstones: painted whole, then cut into the pieces that lie side by side. */
import { hash, noise } from '../../kit/noise'
import { Picture, tone } from '../../kit/picture'
import { mossAt, mossStep } from './rock-face'

const [W, H] = [160, 160]
const STEP = 10
/** Inner edges of the kerbs; the treads lie between them. */
const [LEFT, RIGHT] = [27, 133]
const KERB = 14
/** The cliff's foot: from here down the flight stands free in the meadow. */
const FREE = 111
const SHADE = [0x22, 0x2c, 0x54] as const

function treads(p: Picture): void {
  for (let row = 0; row < H / STEP; row++) {
    // slabs of uneven length, never joint over joint
    const ends: number[] = []
    for (let x = LEFT - 4 - hash(row, 1, 700) * 22, k = 0; x < RIGHT; k++) {
      x += 19 + hash(row, k, 701) * 21
      ends.push(Math.round(x))
    }
    for (let x = LEFT - 6; x < RIGHT + 6; x++) {
      const slab = ends.findIndex((end) => x < end),
        joint = ends.includes(x),
        mid = 1 - Math.abs(x - (LEFT + RIGHT) / 2) / 53,
        // hollowed out where everybody walks
        worn = mid > 0.45 + noise(row * 9, 3, 11, 702) * 0.25 ? 1 : 0,
        chip = joint || ends.includes(x + 1) ? 1 : 0
      for (let j = 0; j < STEP; j++) {
        const nose = 5 + worn - chip,
          grain = noise(x, (row * STEP + j) * 2.2, 7, 704) - 0.5
        let s =
          j === 0
            ? 2.5
            : j < nose
              ? 3.4 + (hash(slab, row, 705) - 0.5) * 0.9 + grain * 0.9 + mid * 0.5 + (j > 2 ? 0.2 : 0)
              : j === nose
                ? 4.7 + mid * 0.6 + grain
                : j === nose + 1
                  ? 2.3 + (hash(slab, row, 705) - 0.5) * 0.6
                  : j < 9
                    ? 1.6 + grain * 0.8
                    : 0.7
        if (joint) s = Math.min(s, j < nose ? 2.1 : 0.8)
        // moss keeps to the corners, below the risers and in the joints
        const side = Math.max(0, Math.min(x - LEFT, RIGHT - 1 - x)),
          deep = j < 3 ? j * 0.05 : j > 7 ? 0.03 : 0.3
        if (mossAt(x, row * STEP + j, 706, 0.68 + deep - Math.max(0, 18 - side) * 0.009 - (joint ? 0.06 : 0)))
          p.put(x, row * STEP + j, tone('leaf', j === 0 || j > 7 ? 1.4 : 2.4 + grain))
        else p.put(x, row * STEP + j, tone('stone', s))
      }
    }
  }
  // the left kerb's shade lies on the treads
  for (let y = 0; y < H; y++) for (let x = LEFT; x < LEFT + 4 + (y % STEP > 5 ? 0 : 2); x++) p.mul(x, y, 0.74)
}

/** Rough blocks that go down with the flight, two steps each; a squat stone ends the row. */
function kerb(p: Picture, x0: number, seed: number): void {
  const ends = [-4, 18, 37, 60, 79, 100, 121, H - 2]
  for (let k = 0; k + 1 < ends.length; k++) {
    const last = k === ends.length - 2,
      y = ends[k]! - (last ? 2 : 0),
      long = ends[k + 1]! - y,
      out = last ? 3 : 0,
      front = last ? 13 : 7,
      l = x0 - out - Math.floor(hash(k, 2, seed) * 2),
      r = x0 + KERB + out + Math.floor(hash(k, 3, seed) * 2),
      light = (hash(k, 5, seed) - 0.5) * 0.9
    for (let j = 0; j < long; j++)
      for (let x = l; x < r; x++) {
        const near = Math.min(x - l, r - 1 - x),
          Y = y + j,
          g = noise(x, Y * 1.3, 5, seed + 1) - 0.5,
          // the top bulges toward us before it breaks off
          brow = long - front + (near < 2 ? -1 : 0) + (noise(x, k, 4, seed + 3) > 0.6 ? 1 : 0),
          top = j < brow
        if ((j < 2 && near < 2 - j) || (j === long - 1 && near < 1)) continue
        let s = top ? 3.7 + light + g * 1.5 : 2 + light * 0.5 + g * 1.2 - ((j - brow) / front) * 1.2
        if (x - l < 2) s += top ? 0.8 : 0.5
        if (r - 1 - x < 2) s -= 1.1
        if (top && j < 2) s += 0.5
        if (j === brow - 1) s += 1
        if (j === long - 1) s = 0.3
        const moss = mossAt(x, Y, seed + 2, (top ? 0.6 : 0.7) + (last ? 0.04 : 0))
        p.put(x, Y, tone(moss ? 'leaf' : 'stone', moss ? mossStep(s) : s))
      }
  }
}

/** Where the flight stands free, a little shade lies at its side and below its lowest step. */
function ground(p: Picture): void {
  for (let y = FREE; y < H; y++)
    for (let x = 0; x < W; x++) {
      if (p.has(x, y)) continue
      const right = x - (RIGHT + KERB),
        deep = 3 + ((y - FREE) / 49) * 1 + noise(y, 4, 5, 720) * 4
      if (right >= 0 && right < deep) p.put(x, y, SHADE, 84)
      if (x < LEFT && LEFT - KERB - x < 3 + noise(y, 5, 5, 721) * 2) p.put(x, y, SHADE, 56)
    }
}

export function longSteps(): Record<'left' | 'middle' | 'right', Picture> {
  const p = new Picture(W, H)
  treads(p)
  // the lowest riser stands in its own shade, the highest slabs lie unevenly in the path
  for (let x = LEFT; x < RIGHT; x++) {
    const up = Math.round(noise(x, 8, 14, 722) * 3)
    for (let y = 0; y < up; y++) p.clear(x, y)
  }
  for (let x = LEFT - 8; x < RIGHT + 8; x++)
    for (let y = H - 3; y < H; y++) p.put(x, y, SHADE, y === H - 1 && hash(x, 1, 723) > 0.5 ? 50 : 96)
  kerb(p, LEFT - KERB, 730)
  kerb(p, RIGHT, 740)
  ground(p)
  const cut = (x: number, w: number) => {
    const part = new Picture(w, H)
    for (let y = 0; y < H; y++)
      for (let i = 0; i < w; i++) {
        const at = (y * W + x + i) * 4
        part.px.set(p.px.subarray(at, at + 4), (y * w + i) * 4)
      }
    return part
  }
  return { left: cut(0, 48), middle: cut(48, 85), right: cut(133, 27) }
}
