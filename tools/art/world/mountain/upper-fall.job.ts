/** The upper stream comes down the northern cliff in one leap, a little to the left, as it runs. */
import { growth } from '../../kit/joinery'
import { INK, INKS } from '../../kit/ground/inks'
import { job, spriteOutputs } from '../../kit/job'
import { frames } from '../../kit/sheet'
import { clamp, hash, noise } from '../../kit/noise'
import { Picture, tone } from '../../kit/picture'
import { rock } from '../nature/litter'
import { curtain, foam } from './falling-water'
import { lip, mossAt, mossStep, rockAt } from './rock-face'

const [W, H] = [136, 140]
/** The cliff's rim and its foot, and where the stream takes the water up again. */
const [RIM, FOOT, POOL] = [20, 113, 122]
/** A ledge stands out into the water from `top` on, and goes back below. */
const ledge = (y: number, top: number, out: number, long: number) =>
  y < top ? 0 : Math.min(1, (y - top + 1) / 2) * out * Math.max(0, 1 - (y - top) / long) ** 0.8
const left = (y: number) => 40 - (y / 112) * 13 + Math.sin(y / 17) * 2 + ledge(y, 62, 15, 25)
const right = (y: number) => 124 - (y / 112) * 27 + Math.sin(y / 13 + 2) * 2 - ledge(y, 40, 9, 22)
/** It wears the edge down most where it runs deepest. */
const brink = (x: number) => 13 + Math.sin(clamp((x - 38) / 88, 0, 1) * Math.PI) * 6 + noise(x, 2, 9, 605) * 3
/** A quarter further down in each cell, so that it never jumps. */
const running = (y: number, cell: number, loop: number) => (((y - (cell * loop) / 4) % loop) + loop) % loop

/** Wet shoulders of rock stand on both sides, hollowed where the water strikes them. */
function shoulders(p: Picture): void {
  const wide = (y: number, side: number) => 12 + noise(y, side, 15, 606) * 9 - Math.max(0, RIM + 8 - y) * 0.4,
    top = (x: number) => RIM - 3 + noise(x, 4, 11, 604) * 5
  for (let x = 0; x < W; x++)
    for (let y = Math.round(top(x)); y < FOOT; y++) {
      const west = x < W / 2,
        off = west ? left(y) - x : x - right(y),
        end = wide(y, west ? 1 : 2)
      if (off > end || off < -3) continue
      let s = rockAt(x - (west ? 28 : 96), y + 20, west ? 31 : 32) + 0.5 - (y / FOOT) * 0.9
      // the water keeps it dark, the sun finds its outer edge
      if (off < 5) s -= off < 2 ? 1.7 : 0.9
      if (west ? end - off < 3 : off > 4 && off < 8) s += 0.8
      if (!west && end - off < 4) s -= 1.3
      const moss = mossAt(x, y, 607, 0.62 - (off < 9 ? 0.05 : 0))
      p.put(x, y, tone(moss ? 'leaf' : 'stone', clamp(moss ? mossStep(s) + 0.3 : s, 0, 5)))
    }
  for (let x = 0; x < W; x++)
    if (p.has(x, Math.round(top(x)) + 2) && (x < left(RIM) - 2 || x > right(RIM) + 2))
      lip(p, x, x + 1, top, 603, 6)
}

function water(p: Picture, cell: number): void {
  const falling = new Picture(W, H)
  curtain(falling, cell, POOL, left, right)
  for (let y = 3; y < POOL; y++)
    for (let x = 0; x < W; x++) {
      if (!falling.has(x, y)) continue
      const into = y - brink(x),
        edge = Math.min(x - left(y), right(y) - x)
      if (into < 0) {
        // the stream draws itself out before it bends over the edge
        const pull = noise(x * 1.6 + y * 0.5, running(y, cell, 24) * 0.5, 5, 609),
          calm =
            5.2 +
            (noise(x, y * 3, 26, 609) - 0.5) * 2.4 +
            (into > -5 && pull > 0.62 ? 2.4 : 0) +
            (into > -2 ? 1.6 : 0)
        p.put(
          x,
          y,
          INKS[INK.water]![Math.round(calm)]!,
          clamp((y - 2 - noise(x, 6, 17, 617) * 5) * 80, 0, 255),
        )
      } else if (into < 4 && noise(x, 1, 4, 608) * 4 > into - 1) p.put(x, y, tone('water', into < 1 ? 4 : 5))
      else if (edge < 2 && running(y + hash(x, 1, 610) * 16, cell, 16) < 5) p.put(x, y, tone('water', 5))
      else p.put(x, y, falling.get(x, y))
    }
}

/** Where it strikes a ledge, the water leaps up in beads and runs off at the outer end. */
function splash(p: Picture, cell: number, y0: number, from: number, to: number): void {
  const wide = Math.abs(to - from),
    side = Math.sign(to - from)
  for (let i = 0; i <= wide; i++) {
    const t = i / wide,
      x = from + i * side,
      y = y0 + Math.round(t * t * 3),
      up = 1 + Math.round(noise(i + cell * 5, cell, 3, 614) * 4 * Math.sin(t * Math.PI)),
      down = 1 + t * t * 9 + hash(i, cell, 616) * 3
    for (let k = -up; k <= down; k++)
      p.put(x, y + k, tone('water', k === -up || (k < 2 && hash(x, k + cell, 617) > 0.6) ? 6 : 5))
    if (hash(i, cell, 618) > 0.72) p.put(x, y - up - 2, tone('water', 6))
  }
}

function pool(p: Picture, cell: number): void {
  foam(p, cell, 58, FOOT, 30, (x, y) => {
    const down = Math.max(0, y - FOOT)
    return x > 25 - down * 0.1 && x < 91 - down * 0.2
  })
  // spray rises and thins out
  for (let k = 0; k < 26; k++) {
    const t = (hash(k, 1, 611) + cell / 4) % 1,
      x = 28 + hash(k, 2, 611) * 62 + (hash(k, 3, 611) - 0.5) * 10 * t,
      y = FOOT - 2 - t * 17,
      r = 2 + hash(k, 4, 611) * 3
    for (let j = -r; j <= r; j++)
      for (let i = -r * 1.5; i <= r * 1.5; i++)
        if (
          (i / r / 1.5) ** 2 + (j / r) ** 2 < 0.5 + hash(i, j, k) * 0.6 &&
          p.has(Math.round(x + i), Math.round(y + j))
        )
          p.blend(Math.round(x + i), Math.round(y + j), tone('water', 6), 0.42 * (1 - t))
  }
}

/** The rock between which it falls. */
function upperRock(): Picture {
  const p = new Picture(W, H)
  shoulders(p)
  for (const [x, y, n] of [
    [22, 8, 15],
    [31, 9, 11],
    [121, 9, 15],
    [9, 101, 19],
    [97, 101, 21],
    [108, 107, 11],
  ] as const)
    p.blit(rock(n, Math.round(n * 0.8), 640 + n, 0.5), x, y)
  growth(p, 4, 22, FOOT, 612, 0.5)
  growth(p, 112, 126, FOOT, 613, 0.5)
  return p
}

function upperFall(cell: number): Picture {
  const p = new Picture(W, H)
  water(p, cell)
  splash(p, cell, 62, Math.round(left(61)), Math.round(left(64)) + 2)
  splash(p, cell, 40, Math.round(right(39)), Math.round(right(42)) - 2)
  pool(p, cell)
  return p
}

export default job('upper fall', () =>
  spriteOutputs('v116/spr', {
    cliff_upper_fall: upperRock(),
    set_waterfall_upper: frames(4, upperFall),
  }),
)
