/** The stove from close by: the fire in its mouth is the gauge, the pot above shows what is in it. */
import { FUR, PALE } from '../characters/cat/colours'
import { Figure } from '../kit/figure'
import { disc } from '../kit/joinery'
import { clamp, fbm, hash, noise } from '../kit/noise'
import { fine, mix, type RGB } from '../kit/palette'
import { Picture, pic, tone } from '../kit/picture'
import { pool } from '../kit/light'
import { job } from '../kit/job'
import { sheet } from '../kit/sheet'

/**
 * `cx`, `cy` is the middle of the pot's rim. Changing them moves the pot, its bubbles and the
 * steam, and `cx` the soot too, but the clay body and the mouth are drawn at fixed numbers around
 * x 100.
 */
const POT = { w: 200, h: 196, cx: 100, cy: 62 }
/**
 * CLAY is read at 0 to 11 and BROTH at 0 to 9. The shades are sums with noise in them, so each
 * lookup is rounded down and clamped to that range.
 */
const CLAY = fine('3a2530 553640 7a4d48 9c6a55 bb8a68 d6ac84', 12),
  BROTH = fine('8a5230 b0723a d2964c e8b968 f6dba0', 10)

/** `heat` 0 to 1; `t` seconds. */
function stove(heat: number, t: number): Picture {
  const p = new Picture(POT.w, POT.h),
    { cx } = POT
  // wall behind, soot over the pot
  for (let y = 0; y < p.h; y++)
    for (let x = 0; x < p.w; x++) {
      // Bricks are 22 wide and 9 high with every odd row shifted by 11. The last row and column of
      // each brick are the darker joint, and soot takes up to 1.6 steps off.
      const row = Math.floor(y / 9),
        a = x + (row & 1) * 11,
        soot = clamp(1 - Math.hypot((x - cx) / 96, (y - 20) / 70)),
        s = (y % 9 === 8 || a % 22 === 21 ? 1.4 : 3.2 + hash(Math.floor(a / 22), row, 2) * 1.3) - soot * 1.6
      p.put(x, y, CLAY[clamp(Math.floor(s), 0, 11)]!)
    }
  // the clay body, rounded at its corners, its top a shelf seen from above
  for (let y = 58; y < p.h; y++)
    for (let x = 4; x < 196; x++) {
      const u = (x - 100) / 96
      // This rounds the top corners: at y 58 the limit is 1 - 8 * 0.006 = 0.952, which leaves x 9
      // to 191, and it widens to the full body by y 66.
      if (y < 66 && Math.abs(u) > 1 - (66 - y) * 0.006) continue
      // A narrow slice of the noise, 0.48 to 0.5, follows its contours and so gives thin crack
      // lines. They are drawn on the front only, not on the shelf.
      const shelf = y < 100,
        crack = noise(x * 1.3, y * 1.3, 17, 5) > 0.48 && noise(x * 1.3, y * 1.3, 17, 5) < 0.5
      let s = (shelf ? 8.6 : 6.4) - u * 1.6 + (fbm(x, y * 1.4, 22, 4) - 0.5) * 1.8
      if (y === 100 || y === 101) s += 1.8
      if (y > 101 && y < 106) s -= 1.6
      if (crack && !shelf) s -= 1.4
      p.put(x, y, CLAY[clamp(Math.floor(s), 0, 11)]!)
    }
  // The order is from back to front. The fire's light is laid on at the end of `mouth`, so the pot
  // and steam that follow are not tinted by it.
  mouth(p, heat, t)
  pot(p, t, heat)
  steam(p, t, heat)
  return p
}
/**
 * The arch is lowest in number, 122, at x 100 and reaches 136 at x 54 and 146. Squaring before the
 * power of 1.5 makes both sides alike, the same as the cube of the distance.
 */
function mouth(p: Picture, heat: number, t: number) {
  const x0 = 54,
    x1 = 146,
    y1 = 186,
    arch = (x: number) => 122 + 14 * (((x - 100) / 46) ** 2) ** 1.5
  for (let x = x0 - 7; x < x1 + 7; x++)
    for (let y = Math.floor(arch(x)) - 8; y < y1; y++) {
      const ring = x < x0 || x >= x1 || y < arch(x)
      if (ring) {
        // A stone spans 12 / 60 = 0.2 radians. A joint is where the stone number changes within
        // the next 0.018 radians, roughly one pixel at this distance, and the added 7 keeps the
        // angle positive.
        const a = Math.atan2(y - 168, x - 100),
          joint = Math.floor(((a + 7) * 60) / 12) !== Math.floor(((a + 7.018) * 60) / 12)
        p.put(x, y, tone('red', joint ? 0 : 1.6 + hash(Math.floor(((a + 7) * 60) / 12), 1) * 1.4))
      } else p.put(x, y, mix([26, 14, 24], [96, 34, 24], clamp((y - 130) / 60) * (0.3 + heat)))
    }
  // embers and logs
  for (const [x, y, w, s] of [
    [62, 176, 60, 0],
    [80, 170, 56, 1],
    [70, 180, 66, 2],
  ] as const)
    for (let j = 0; j < 8; j++)
      for (let i = 0; i < w; i++) {
        // More heat lowers the limit from 0.62 to 0.37, so more of a log glows, but only in its
        // top four rows. The time in the noise makes the glow wander between moments.
        const hot = noise(x + i, y + j + t * 3, 6, s) > 0.62 - heat * 0.25
        p.put(
          x + i,
          y + j - Math.round(i * 0.04 * (s - 1)),
          hot && j < 4 ? tone('orange', 3 + heat * 2) : tone('dark', j === 0 ? 3 : j > 5 ? 0 : 1.6),
        )
      }
  // tongues: their height is the heat
  for (let k = 0; k < 9; k++) {
    // The middle tongue (k 4, u 0) flickers between 44% and 100% of its height: up to 8 px with no
    // heat and 58 at full heat. The outermost ones reach 60% of that.
    const u = (k + 0.5) / 9 - 0.5,
      x = 100 + u * 78,
      tall = (8 + heat * 50) * (1 - Math.abs(u) * 0.9) * (0.72 + 0.28 * Math.sin(t * 9 + k * 2.4))
    for (let j = 0; j < tall; j++) {
      const v = j / tall,
        half = (4.5 + heat * 4) * (1 - v) ** 0.75 * (0.7 + 0.3 * Math.sin(v * 5 + k))
      for (let i = Math.ceil(-half); i < half; i++) {
        const X = Math.round(x + i + Math.sin(v * 4 + t * 7 + k) * 3 * v),
          Y = 178 - j
        // Tongues sway and may grow past the opening, so whatever would fall on the stone ring is
        // left out.
        if (Y > arch(X) + 1 && X > x0 && X < x1 - 1)
          p.put(X, Y, tone('orange', 6.4 - v * 3 - (Math.abs(i) / (half + 0.1)) * 2))
      }
    }
  }
  shine(p, 0.2 + heat * 0.42)
}
/** The fire's light on the clay, in a few steps. */
function shine(p: Picture, strength: number): void {
  const c: RGB = [255, 130, 50]
  for (let y = 98; y < p.h; y++)
    for (let x = 4; x < 196; x++) {
      const far = Math.hypot((x - 100) / 96, (y - 168) / 70)
      // Rounding up to eighths makes visible rings of light. Halfway out, 0.5 ** 1.6 is 0.33,
      // which becomes 3/8.
      const k = far < 1 ? (Math.ceil((1 - far) ** 1.6 * 8) / 8) * strength : 0
      const i = (y * p.w + x) * 4
      // Each channel gains a share of what it lacks to 255, so it cannot overflow. Red gains most
      // and blue least, and the fourth byte of the pixel is left alone.
      for (const n of [0, 1, 2] as const) p.px[i + n]! += (255 - p.px[i + n]!) * (c[n] / 255) * k
    }
}
function pot(p: Picture, t: number, heat: number) {
  const { cx, cy } = POT
  pool(p, cx + 4, cy + 22, 84, 22, 0.45, [40, 18, 28])
  for (let x = -80; x < 80; x++) {
    // `dip` is 1 in the middle and 0 at the left edge, so the side of the pot follows the curve of
    // the rim and runs out to nothing at its ends.
    const dip = Math.sqrt(1 - (x / 80) ** 2)
    for (let y = 0; y < 22 * dip ** 0.5; y++)
      p.put(cx + x, Math.round(cy + dip * 24 + y * 0.7), tone('iron', 1.6 - (x / 80) * 0.9 + (y < 2 ? 1 : 0)))
  }
  disc(p, cx, cy, 80, 27, 'iron', (u, v) => 3.6 - u * 1.2 - v * 0.8)
  disc(p, cx, cy + 1, 74, 23, 'iron', (u, v) => 0.7 + (v > 0.4 ? 0.6 : 0) + u * 0.3)
  for (let y = -18; y <= 20; y++)
    for (let x = -68; x <= 68; x++) {
      const q = (x / 68) ** 2 + ((y - 2) / 18.5) ** 2
      if (q > 1) continue
      const s = 4.6 + (fbm(x + t * 6, y * 2.4, 20, 8) - 0.5) * 4 - (x / 68) * 0.9 + (q > 0.86 ? 1.4 : 0)
      p.put(cx + x, cy + y + 2, BROTH[clamp(Math.floor(s), 0, 9)]!)
    }
  for (let k = 0; k < 8 + heat * 20; k++) {
    // Place depends on k alone, so a bubble stays put while time passes. The square root spreads
    // bubbles evenly over the surface instead of crowding them in the middle.
    const a = hash(k, 1, 9) * 6.28,
      d = Math.sqrt(hash(k, 2, 9)),
      x = Math.round(cx + Math.cos(a) * 60 * d),
      y = Math.round(cy + 3 + Math.sin(a) * 15 * d),
      pop = (hash(k, 3) + t * (0.8 + hash(k, 4))) % 1
    // The last 30% of each cycle is a pause after the bubble has burst. Until then it grows from 1
    // to 3.1 px across its half width.
    if (pop > 0.7) continue
    disc(p, x, y, 1 + pop * 3, 0.8 + pop * 2, 'cream', (u, v) => (u + v < -0.3 ? 5 : 3))
  }
}
/** Curling wisps, widest half-way up. */
function steam(p: Picture, t: number, heat: number) {
  for (let k = 0; k < 5; k++) {
    const x0 = POT.cx - 52 + k * 26 + hash(k, 1, 4) * 10,
      tall = 34 + hash(k, 2, 4) * 22
    for (let j = 0; j < tall; j++) {
      const v = j / tall,
        x = x0 + Math.sin(v * 6 + t * 2 + k * 2) * (2 + v * 7),
        half = 1 + Math.sin(v * Math.PI) * 4.5
      // The wisps are blended over the finished picture, thinner at their edges and toward the
      // top, and stronger with heat.
      for (let i = Math.ceil(-half); i < half; i++)
        p.blend(
          Math.round(x + i),
          POT.cy - 8 - j,
          [255, 240, 216],
          (Math.abs(i) > half * 0.55 ? 0.14 : 0.3) * (1 - v * 0.7) * (0.4 + heat),
        )
    }
  }
}
/** The cat's paw with the next log. */
function paw(): Picture {
  const f = new Figure(92, 54)
  f.part(1).limb(
    [
      [20, 38, 6],
      [52, 31, 6],
    ],
    {
      line: [51, 36, 47],
      tones: [
        [79, 60, 68],
        [107, 71, 64],
        [141, 98, 73],
        [173, 128, 88],
        [226, 197, 145],
      ],
    },
  )
  f.part(2).lump(
    19,
    38.5,
    5,
    6.4,
    {
      line: [51, 36, 47],
      tones: [
        [141, 98, 73],
        [173, 128, 88],
        [226, 197, 145],
        [240, 216, 168],
      ],
    },
    { height: 9 },
  )
  // The arm begins at x 98, outside the 92 px width, so it runs off the right edge without a
  // visible end.
  f.part(3)
    .limb(
      [
        [98, 12, 15],
        [62, 27, 11],
      ],
      FUR,
    )
    .lump(54, 30, 13, 11, PALE, { height: 20 })
  const out = f.render()
  for (const [x, y] of [
    [46, 30],
    [47, 31],
    [48, 36],
    [49, 36],
    [54, 39],
    [55, 39],
  ] as const)
    out.put(x, y, PALE.tones[0]!)
  // Three stripes on the finished pixels, kept inside the outline by `has`. Each reaches a little
  // lower than the one before: to y 17, 18 and 20.
  for (const x of [74, 80, 86])
    for (let y = 8; y < 34; y++) if (out.has(x, y) && y < 16 + (x - 70) * 0.3) out.put(x, y, FUR.tones[1]!)
  return out
}
/** A needle for the gauge: a small flame. */
const needle = () =>
  pic(15, 19, (p) => {
    for (let j = 0; j < 17; j++) {
      const v = j / 17,
        half = 6 * Math.sin(Math.min(1, (1 - v) * 0.7 + 0.12) * Math.PI) ** 0.9 * (1 - v * 0.55)
      for (let i = Math.ceil(-half); i < half; i++)
        p.put(
          7 + i + Math.round(Math.sin(v * 4) * 1),
          17 - j,
          tone('orange', 6.5 - v * 2.6 - (Math.abs(i) / (half + 0.1)) * 2.4),
        )
    }
  })

/** How the fire burns from nearly out to too strong, four moments each. */
const HEATS = [0.06, 0.3, 0.55, 0.78, 1]
/**
 * `flatMap` keeps the four moments of a heat side by side, 20 pictures in all, at 0.9, 1.07, 1.24
 * and 1.41 seconds. Another value in HEATS makes the sheet longer.
 */
export default job('kitchen stove', () => ({
  'minigames/stove.webp': sheet(
    HEATS.flatMap((heat) => [0, 1, 2, 3].map((t) => stove(heat, 0.9 + t * 0.17))),
    4,
  ),
  'minigames/paw.webp': paw(),
  'minigames/flame.png': needle(),
}))
