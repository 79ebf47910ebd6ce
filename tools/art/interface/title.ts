/** The title scene: a blue-green landscape in fine pixels, one transparent picture per layer.
 *  640 x 320, drawn at 1.5 u per pixel (half a cat pixel), anchored at the bottom centre. */
import { doors, finish, hanging, whole, windowAt } from '../kit/building-parts'
import { board, boards, growth, plaster, plinth, roof } from '../kit/joinery'
import { bayer, clamp, clouds, hash, stretched } from '../kit/noise'
import { hex, mix, RAMPS, type RGB, tones } from '../kit/palette'
import { Picture } from '../kit/picture'
import { Solid } from '../kit/solid'

const W = 640,
  H = 320
/**
 * Picks a tone from a ramp for v between 0 and 1, with the bayer pattern, scaled by `soft`,
 * breaking up the edges between tones. In a ramp of five, v 0.5 aims at index 2; a v beyond either
 * end is clamped to the first or last tone.
 */
const step = (ramp: RGB[], v: number, x: number, y: number, soft = 1) =>
  ramp[clamp(Math.round(v * (ramp.length - 1) + bayer(x, y) * soft), 0, ramp.length - 1)]!

// sky: celadon to warm paper, in bands
const SKY = tones('a9c9c4 b9d2c6 c9dac6 dae1c8 e9e6ca f4e6c6 f8e0bb fadbb2')
export const sky = () =>
  new Picture(W, H).each((x, y) => [
    step(SKY, (y / H) * 1.25 + (clouds(x / 90, y / 14, 3) - 0.5) * 0.22, x, y, 0.45),
    1,
  ])

/**
 * `x` is the column of the summit, `h` the height in pixels above the row `base`, and `w` half the
 * width, so the rock spans x - w to x + w.
 */
interface Peak {
  x: number
  h: number
  w: number
  base: number
  seed: number
}
/** One mountain in the old way: dark crest, creases fanning from the summit, foot lost in mist. */
function mountain(s: Picture, p: Peak, rock: RGB[], mist: RGB, foot: number) {
  // Height of the rock above `base` in column x. Without noise it is the full h at the summit and
  // about 0.58 h halfway out. The inner Math.max matters because the slope below may ask for
  // columns past the foot, where a negative number to the power 1.25 would be NaN.
  const crest = (x: number) => {
    const u = (x - p.x) / p.w
    return (
      p.h *
      Math.max(
        0,
        Math.max(0, 1 - Math.abs(u) ** 1.5) ** 1.25 +
          (clouds(x / 26, 1, p.seed) - 0.5) * 0.34 * (1 - Math.abs(u)) +
          (stretched(x / 4, 5, p.seed) - 0.5) * 0.045,
      )
    )
  }
  for (let x = Math.floor(p.x - p.w); x < p.x + p.w; x++) {
    const top = crest(x)
    if (top < 2) continue
    // Positive where the rock rises to the right, so left flanks turn lighter and right flanks
    // darker.
    const slope = (crest(x + 3) - crest(x - 3)) / 6
    for (let y = Math.floor(p.base - top); y < p.base; y++) {
      // `fan` makes the creases spread: the line where it equals 40 runs 8.8 pixels from the
      // summit's column at t 0 and 30.8 at t 0.5.
      const d = y - (p.base - top),
        t = d / p.h,
        fan = (x - p.x) / (0.22 + t * 1.1)
      const crease = clouds(fan / 17 + p.seed, t * 2.2 + x / 300, p.seed + 7, 3),
        ridge = 1 - Math.abs(crease - 0.5) * 5
      const light =
        0.46 +
        clamp(slope * 0.28, -0.25, 0.25) +
        (crease - 0.5) * 1.5 -
        (ridge > 0.72 ? 0.2 : 0) +
        (d < 2 ? -0.18 : 0) +
        t * 0.22
      // Mist starts at t 0.28 and is complete `foot` later, laid on in dithered sixths: with foot
      // 0.6, t 0.58 is half lost.
      const lost = clamp((t - 0.28) / foot),
        c = step(rock, light, x, y, 0.75)
      s.blend(x, y, mix(c, mist, (Math.round(lost * 6 + bayer(x, y)) / 6) * 0.85), 1)
    }
  }
}
/**
 * The seed is the peak's x, so moving a peak also changes its shape. Where peaks overlap, the
 * later one in the list covers the earlier.
 */
export function farHills() {
  const far = new Picture(W, H),
    FAR = tones('7ba6ab 8cb3b2 9cbfb8 aecbbf c0d5c6'),
    haze = hex('dfe3cb')
  for (const p of [
    [40, 130, 105],
    [196, 84, 90],
    [300, 150, 95],
    [395, 122, 90],
    [520, 168, 110],
    [625, 128, 90],
  ] as const)
    mountain(far, { x: p[0], h: p[1], w: p[2], base: 262, seed: p[0] }, FAR, haze, 0.6)
  return far
}
export function middleHills() {
  const mid = new Picture(W, H),
    MID = tones('34686d 447c78 58907f 74a386 94b78f b8caa0')
  for (const p of [
    [-5, 150, 115],
    [92, 76, 80],
    [455, 88, 90],
    [585, 142, 112],
    [660, 120, 80],
  ] as const)
    mountain(mid, { x: p[0], h: p[1], w: p[2], base: 276, seed: p[0] + 90 }, MID, hex('d5dfc2'), 0.62)
  return mid
}

// near: terraces, a roof, pines; the cat sits on the knoll in the middle
const G = RAMPS.grass
/**
 * The row where the ground begins in column x; smaller is higher. The three bell curves raise
 * knolls at 312, 30 and 620, the middle one to about row 233. Meadow, pines, bushes and cottage
 * all stand on this curve, so a change here moves them together.
 */
const hill = (x: number) =>
  262 +
  10 * Math.sin(x / 74 + 0.7) -
  19 * Math.exp(-(((x - 312) / 66) ** 2)) -
  22 * Math.exp(-(((x - 30) / 90) ** 2)) -
  14 * Math.exp(-(((x - 620) / 90) ** 2)) +
  (stretched(x / 7, 1, 4) - 0.5) * 2
function meadow(near: Picture) {
  for (let x = 0; x < W; x++)
    for (let y = Math.floor(hill(x)); y < H; y++) {
      // Terraces are 11 pixels tall: a row of 25 lies in terrace 2, 3 pixels below its lip. The
      // lip is lightened and the last pixels darkened, but only deeper than 12, which leaves the
      // crest unbroken.
      const d = y - hill(x),
        row = d + 5 * Math.sin(x / 60) + (stretched(x / 12, y / 12, 8) - 0.5) * 3,
        k = Math.floor(row / 11),
        edge = row - k * 11
      let v = 0.76 - d / 110 + (clouds(x / 9, y / 4, 5) - 0.5) * 0.3
      if (d > 12) v += edge < 1.4 ? 0.1 : edge > 9.6 ? -0.13 : 0
      near.blend(x, y, step(G, d < 1.4 ? 0.95 : v, x, y, 0.7), 1)
    }
  const tuft = (x: number) => {
    const y = Math.floor(hill(x))
    for (let k = 1; k < 2 + hash(x, 2) * 3; k++)
      near.blend(x + (k > 2 ? 1 : 0), y - k, G[4 + (k > 1 ? 1 : 0)]!, 1)
  }
  // A second pass, because a tall tuft leans into the next column, which the meadow could
  // otherwise paint over.
  for (let x = 0; x < W; x++) if (hash(x, 1) < 0.3) tuft(x)
}
/** Layered pine: bent trunk, flat cushions of needles. */
function pine(seed: number, h: number) {
  const s = new Solid(84, h + 22),
    b = { ramp: 'bark' as const, grain: 0.8 },
    n = { ramp: 'pine' as const, grain: 0.7, bias: 0.4 }
  // The trunk's path from the foot (t 0, at 42, h + 18) to the top (t 1, at y 18). nearHill relies
  // on that 42 to centre the foot.
  const at = (t: number) =>
    [42 + Math.sin(t * 3.1 + seed) * 7 * t + t * 5, h + 18 - t * h, 0] as [number, number, number]
  for (let t = 0; t < 0.92; t += 0.08) s.limb(at(t), at(t + 0.08), 3 - t * 2, 2.8 - t * 2, b)
  // Six cushions climb the trunk on alternating sides while their reach shrinks from about 18 to
  // 3. The last has no branch and sits on the trunk itself.
  for (let k = 0; k < 6; k++) {
    const t = 0.36 + k * 0.125,
      [x, y] = at(t),
      side = k % 2 ? 1 : -1,
      reach = (1.12 - t) * 24
    s.nextPart()
    if (k < 5) s.limb([x, y, 0], [x + side * reach, y - 3, 1], 1.2, 0.8, b)
    for (let j = 0; j < 7; j++)
      s.ellipsoid(
        x + side * reach * (k < 5 ? 0.75 : 0) + (j - 3) * (4.2 - k * 0.35),
        y - 4 - (3 - Math.abs(j - 3)) * 1.1,
        4,
        4.6,
        2.9,
        3,
        n,
      )
  }
  return s
}
function bush(near: Picture, x: number, r: 'blossom' | 'leaf', n = 22, w = 14) {
  const s = new Solid(60, 40)
  for (let i = 0; i < n; i++) {
    // The square root spreads the lumps evenly over the oval; without it they would crowd the
    // middle. Hashing with x gives each bush its own shape.
    const a = hash(i, x) * 6.28,
      q = Math.sqrt(hash(i, x + 1))
    s.ellipsoid(30 + Math.cos(a) * q * w, 24 + Math.sin(a) * q * 8, 5 * (1 - q), 4.5, 3.8, 3.6, {
      ramp: r,
      grain: 0.9,
    })
  }
  near.blit(s.render(), x - 30, Math.floor(hill(x)) - 31)
}
/** The house that waits for the cat: small, but built like all of the village. */
function cottage(near: Picture) {
  const walls = new Picture(108, 80),
    [L, R] = [17, 91]
  plaster(walls, L, 42, R - L, 27, 3)
  boards(walls, L, 58, R - L, 11, 'wood', 3.2, 6, 4)
  for (const x of [L - 1, 40, 64, R - 3]) board(walls, x, 42, 4, 28, 'dark', 3, x)
  board(walls, L - 1, 56, R - L + 2, 3, 'dark', 3.4, 5)
  plinth(walls, L - 3, 69, R - L + 6, 6)
  doors(walls, 54, 48, 14, 21)
  windowAt(walls, 30, 50, 17, 13, 4)
  windowAt(walls, 78, 50, 17, 13, 4)
  for (const x of [42, 65]) hanging(walls, x, 48, 3, 'red')
  growth(walls, L, 44, 75, 6, 0.6)
  growth(walls, 64, R, 75, 7, 0.6)
  const top = new Picture(108, 80)
  roof(top, { cx: 54, ridge: 21, eave: 45, top: 38, bottom: 50, lift: 6, seed: 4, gap: 6, ridgeTall: 5 })
  // The house's middle, 54, lands on column 472, the one whose ground height is used.
  near.blit(whole(finish(walls, top, [L, 44, R - L])), 418, Math.floor(hill(472)) - 53)
}
export function nearHill() {
  const near = new Picture(W, H)
  meadow(near)
  for (const [seed, tall, x] of [
    [0.4, 84, 34],
    [2.2, 58, 78],
    [1.2, 66, 604],
    [3.1, 46, 560],
  ] as const) {
    const tree = pine(seed, tall).render()
    near.blit(tree, x - 42, Math.floor(hill(x)) - tree.h + 6)
  }
  bush(near, 120, 'leaf')
  bush(near, 146, 'blossom', 26, 17)
  bush(near, 520, 'leaf', 20, 12)
  bush(near, 395, 'leaf', 14, 9)
  bush(near, 236, 'blossom', 14, 9)
  cottage(near)
  return near
}
/** Where mist may drift: behind the near hill. */
export const air = (near: Picture) =>
  new Picture(W, H).each((x, y) => (near.px[(y * W + x) * 4 + 3] ? undefined : [[255, 255, 255], 1]))

// mist: long lobed bands
export function mist(y0: number, seed: number) {
  // At x 0 only the first noise counts and at x W only the second, which is then sampled at 0 too,
  // so both edges match.
  return new Picture(W, H).each((x, y) => {
    // wraps sideways so that it can drift
    const wrap = x / W,
      n = clouds(x / 60, y / 9, seed) * (1 - wrap) + clouds((x - W) / 60, y / 9, seed) * wrap,
      a = clamp((1 - Math.abs(y - y0) / 26) * 1.25 + (n - 0.58) * 3.2)
    const q = Math.round(a * 5 + bayer(x, y) * 0.8) / 5
    return q > 0 ? [hex('f6efd9'), q * 0.78] : undefined
  })
}
export const sun = () =>
  new Picture(64, 64).each((x, y) => {
    // A solid disc up to radius 21, then a glow that fades out in dithered thirds by 31.
    const r = Math.hypot(x - 31.5, y - 31.5)
    return r < 21
      ? [step(tones('d9603f e2744a ea8a58 f1a26a'), 1 - y / 62 + 0.1, x, y, 0.4), 1]
      : r < 31
        ? [hex('f7cf9a'), (Math.round(((31 - r) / 10) * 3 + bayer(x, y)) / 3) * 0.45]
        : undefined
  })
