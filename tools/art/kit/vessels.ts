/** Round and soft things that stand about: tubs, jars, baskets, sacks, and what lies in them. */
import { disc } from './joinery'
import { hash, rng } from './noise'
import type { RampName } from './palette'
import { type Picture, tone } from './picture'

/** Light on an upright round thing, from left (-1) to right (1): four flat bands. */
const roundLight = (u: number) => (u < -0.82 ? 0 : u < -0.3 ? 0.9 : u < 0.3 ? 0 : u < 0.72 ? -0.8 : -1.5)

/** A wall that turns around its axis: `radius` tells its half width from top (0) to bottom (1). */
export function turned(
  p: Picture,
  cx: number,
  y: number,
  h: number,
  flat: number,
  ramp: RampName,
  s: number,
  radius: (v: number) => number,
  mark: (u: number, v: number) => number = () => 0,
) {
  // Sampled at the same heights as the rows below, so `v` stops just short of 1: with `h` = 10 the
  // last row asks for `radius(0.9)`. The widest row times `flat` is how many rows the bow at the
  // foot takes up.
  const widest = Math.max(...Array.from({ length: h }, (_, k) => radius(k / h)))
  for (let k = 0; k < h; k++) {
    const v = k / h,
      // the lower edge is a bow, as on everything round that is seen a little from above
      left = h - 1 - k,
      r =
        radius(v) *
        (left < widest * flat ? Math.sqrt(Math.max(0.12, 1 - (1 - (left + 0.7) / (widest * flat)) ** 2)) : 1)
    // With `widest * flat` = 4 the bottom row keeps about 0.56 of its half width; the floor of
    // 0.12 stops any row from falling below about 0.35. `u` is taken at the pixel's middle and can
    // pass 1 at the right edge, so a `mark` that uses `asin` must clamp it.
    for (let x = Math.ceil(cx - r); x < cx + r; x++) {
      const u = (x + 0.5 - cx) / r
      // `tone` rounds down and clamps, so the parts may add up past either end of the ramp. `s` =
      // 3.3 without a mark gives steps 3, 4, 3, 2, 1 from left to right.
      p.put(x, Math.round(y + k), tone(ramp, s + roundLight(u) + mark(u, v)))
    }
  }
}
/** Staves and hoops. `fill` paints what is inside, by its place on the open disc. */
export function tub(
  p: Picture,
  cx: number,
  y: number,
  r: number,
  h: number,
  o: {
    ramp?: RampName
    s?: number
    /**
     * Px added to the half width at mid-height, fading to none at both ends.
     */
    bulge?: number
    /**
     * Share of `r` lost toward the foot: 0.2 ends near 0.8 `r`.
     */
    taper?: number
    hoop?: RampName
    inside?: RampName
    /**
     * Step on the `inside` ramp for each point of the contents; has no effect without `inside`.
     */
    level?: (u: number, v: number) => number
  } = {},
) {
  const { ramp = 'wood', s = 3.3, bulge = 0, taper = 0, hoop = 'iron' } = o,
    flat = 0.42,
    ry = r * flat
  // `y` is the middle of the open rim, so the wall gets `ry` more rows for its bow: `r` = 10 and
  // `h` = 12 make 16 rows.
  turned(
    p,
    cx,
    y,
    h + Math.round(ry),
    flat,
    ramp,
    s,
    (v) => r * (1 - taper * v) + Math.sin(v * Math.PI) * bulge,
    (u, v) => {
      // `asin` turns the place across into an angle, so staves crowd together toward the sides.
      // Adding 9 keeps the value positive for `%`; a joint is dark within 0.1 of a whole number.
      const stave = Math.abs(((Math.asin(Math.max(-1, Math.min(1, u))) * 3.2 + 9) % 1) - 0.5) > 0.4
      return stave ? -0.8 : 0
    },
  )
  for (const v of h > 14 ? [0.2, 0.78] : [0.5]) {
    const k = Math.round(v * h),
      q = r * (1 - taper * v) + Math.sin(v * Math.PI) * bulge
    for (let x = Math.ceil(cx - q); x < cx + q; x++) {
      // The hoop follows the front of the rim's ellipse: with `ry` = 4.2 it hangs 4 px at the
      // middle and 3 at `u` = 0.8. Without the `max`, a `u` past 1 would give NaN, which `put`
      // turns into row 0.
      const u = (x + 0.5 - cx) / q,
        dip = Math.round(Math.sqrt(Math.max(0, 1 - u * u)) * ry)
      p.put(x, y + k + dip, tone(hoop, 3 + roundLight(u)))
      p.put(x, y + k + dip + 1, tone(hoop, 1.6 + roundLight(u) * 0.6))
    }
  }
  // Rim, dark hollow and contents go on in this order, each smaller than the last, so that a ring
  // of the one before stays visible.
  disc(p, cx, y, r, ry, ramp, (u) => s + 1.5 - u * 0.5)
  disc(p, cx, y + 0.3, r - 2, ry - 1.4, 'dark', () => 0)
  if (o.inside)
    disc(
      p,
      cx,
      y + 1,
      r - 2.4,
      ry - 1.6,
      o.inside,
      o.level ?? ((u, v) => (v < -0.3 ? 1 : 2.4 - u * 0.6 + (u < -0.1 && u > -0.5 && v > 0 ? 1.4 : 0))),
    )
}
/** A glazed jar with shoulders. */
export function jar(
  p: Picture,
  cx: number,
  y: number,
  r: number,
  h: number,
  ramp: RampName,
  s = 3,
  lid?: RampName,
) {
  // The shoulder swells from 0.62 `r` to full width at `v` = 0.32, then the body narrows toward
  // 0.7 `r`. The marks are a dark line under the shoulder and a gleam at the upper left.
  turned(
    p,
    cx,
    y,
    h,
    0.36,
    ramp,
    s,
    (v) => r * (v < 0.32 ? 0.62 + 0.38 * Math.sin((v / 0.32) * 1.57) : 1 - ((v - 0.32) / 0.68) ** 2 * 0.3),
    (u, v) => (v > 0.34 && v < 0.4 ? -0.8 : u > -0.6 && u < -0.35 && v > 0.2 && v < 0.62 ? 1 : 0),
  )
  // Must match the 0.62 with which the wall starts, or lid and mouth no longer fit the neck.
  const m = r * 0.62
  if (lid) {
    disc(p, cx, y, m + 1.2, m * 0.5, lid, (u, v) => 3.7 - u * 0.8 - v * 0.5)
    disc(p, cx, y - 1, m * 0.4, m * 0.25, lid, () => 5)
    for (let x = Math.ceil(cx - m - 1); x < cx + m + 1; x++)
      p.put(
        x,
        Math.round(y + m * 0.5 * Math.sqrt(Math.max(0, 1 - ((x + 0.5 - cx) / (m + 1)) ** 2)) + 1),
        tone(lid, 1.4),
      )
  } else {
    disc(p, cx, y, m + 1, m * 0.48 + 0.6, ramp, (u) => s + 1.4 - u * 0.6)
    disc(p, cx, y + 0.4, m - 0.6, m * 0.4, 'dark', () => 0)
  }
}
/** Woven: light and dark strips change places. */
export function basket(
  p: Picture,
  cx: number,
  y: number,
  r: number,
  h: number,
  o: {
    ramp?: RampName
    /**
     * Called last with the middle of the opening and its inner half width, so it draws over the
     * finished basket.
     */
    fill?: (x: number, y: number, r: number) => void
    flare?: number
    rim?: boolean
  } = {},
) {
  const ramp = o.ramp ?? 'straw',
    flare = o.flare ?? 0.2,
    ry = r * 0.42
  // Column and row strips are about 2 px each at the middle; the parity of their sum picks light
  // or dark.
  turned(
    p,
    cx,
    y,
    h + Math.round(ry),
    0.42,
    ramp,
    3,
    (v) => r * (1 - flare * v),
    (u, v) =>
      (Math.floor(Math.asin(Math.max(-1, Math.min(1, u))) * r * 0.5 + 40) + Math.floor((v * (h + ry)) / 2)) &
      1
        ? 0.6
        : -0.5,
  )
  disc(p, cx, y, r, ry, ramp, (u, v) => 4.3 - u * 0.6 - v * 0.3)
  disc(p, cx, y + 0.4, r - 1.6, ry - 1.2, 'dark', () => 1)
  o.fill?.(cx, y, r - 1.8)
}
/** Many small round things heaped up, the front ones last. */
export function heap(
  p: Picture,
  cx: number,
  y: number,
  r: number,
  up: number,
  ramp: RampName,
  size: number,
  seed: number,
  s = 3.2,
) {
  // Each thing draws angle, distance and tint in that order; one more draw would rearrange every
  // heap.
  const R = rng(seed),
    list = Array.from({ length: Math.ceil((r * r * 1.5) / (size * size)) + 5 }, () => {
      // The root spreads things evenly over the disc instead of crowding the middle.
      const a = R() * 6.28,
        d = Math.sqrt(R()) * (r - size * 0.7)
      return { x: cx + Math.cos(a) * d, y: y + Math.sin(a) * d * 0.42 - up * (1 - (d / r) ** 2), t: R() }
    }).sort((a, b) => a.y - b.y)
  for (const { x, y: Y, t } of list) {
    // A darker copy slightly lower leaves a shadow under each thing and parts it from those
    // behind.
    disc(p, x, Y + 0.7, size, size * 0.9, ramp, () => s - 2)
    disc(
      p,
      x,
      Y,
      size,
      size * 0.9,
      ramp,
      (u, v) => s + t * 0.6 + (u + v < -0.5 ? 1.2 : u + v > 0.6 ? -0.9 : 0),
    )
  }
}
/** A full sack: tied at the neck, or open with its edge rolled down. */
export function sack(
  p: Picture,
  cx: number,
  y: number,
  w: number,
  h: number,
  ramp: RampName = 'cream',
  open?: RampName,
  seed = 0,
) {
  const r = w / 2,
    neck = open ? 0 : Math.round(h * 0.24)
  // The cap of 1.75 holds a tied sack near full width below `v` = 0.63, so that it sits heavily
  // instead of narrowing again.
  turned(
    p,
    cx,
    y + neck,
    h - neck,
    0.3,
    ramp,
    open ? 3 : 3.1,
    (v) => r * (open ? 0.86 + 0.14 * Math.sin(v * 2.6) : 0.5 + 0.5 * Math.sin(Math.min(1.75, v * 2.6 + 0.1))),
    (u, v) => (Math.abs(u - 0.2 + Math.sin(v * 4 + seed) * 0.2) < 0.08 ? -0.7 : 0),
  )
  if (open) {
    disc(p, cx, y, r, r * 0.42, ramp, (u) => 4.4 - u * 0.7)
    // `hash` cuts its coordinates to whole numbers; without the factor 20 nearly all grains would
    // share one value.
    disc(
      p,
      cx,
      y + 0.3,
      r - 1.8,
      r * 0.42 - 1.2,
      open,
      (u, v) => 3.6 - u * 0.8 - v * 0.4 + (hash(u * 20, v * 20, seed) > 0.7 ? 0.9 : 0),
    )
  } else {
    // The gathered cloth loses 0.05 `r` of half width per row, and alternate columns make the
    // pleats.
    for (let k = 0; k < neck; k++)
      for (let x = Math.ceil(cx - r * (0.5 - k * 0.05)); x < cx + r * (0.5 - k * 0.05); x++)
        p.put(x, y + k, tone(ramp, 4.2 - ((x + seed) & 1) * 1.2))
    for (let x = Math.ceil(cx - r * 0.4); x < cx + r * 0.4; x++) p.put(x, y + neck, tone('red', 2.6))
  }
}
/** A straight stick, `t` px thick: light above, dark below. */
export function pole(
  p: Picture,
  x0: number,
  y0: number,
  x1: number,
  y1: number,
  t = 2,
  ramp: RampName = 'wood',
  s = 3.4,
) {
  // The `|| 1` avoids dividing by zero when both ends coincide. Thickness grows downward on a flat
  // stick and to the right on a steep or diagonal one.
  const n = Math.ceil(Math.max(Math.abs(x1 - x0), Math.abs(y1 - y0))) || 1,
    flat = Math.abs(x1 - x0) > Math.abs(y1 - y0)
  for (let i = 0; i <= n; i++)
    for (let q = 0; q < t; q++)
      p.put(
        Math.round(x0 + ((x1 - x0) * i) / n) + (flat ? 0 : q),
        Math.round(y0 + ((y1 - y0) * i) / n) + (flat ? q : 0),
        tone(
          ramp,
          s + (q === 0 ? 0.9 : q === t - 1 ? -1.1 : 0) + (ramp === 'bamboo' && i % 11 === 10 ? 1.3 : 0),
        ),
      )
}
/** Cloth hung over a pole: soft folds, a hem, and a printed or woven pattern. */
export function hungCloth(
  p: Picture,
  x: number,
  y: number,
  w: number,
  h: number,
  ramp: RampName,
  s: number,
  pattern?: (i: number, j: number) => readonly [RampName, number] | undefined,
  seed = 0,
) {
  for (let i = 0; i < w; i++) {
    // Folds depend on the column alone and so run straight down; the hem wavers by at most 1 px.
    const fold = Math.sin(i * 0.75 + seed) * 0.7 + Math.sin(i * 0.31 + seed * 2) * 0.4,
      end = h + Math.round(Math.sin(i * 0.5 + seed) * 1.1)
    for (let j = 0; j < end; j++) {
      // A pattern's tone replaces `s` but still takes the folds, which start below the top three
      // rows; undefined shows plain cloth.
      const [r, t] = pattern?.(i, j) ?? [ramp, s]
      p.put(x + i, y + j, tone(r, t + (j === 0 ? 0.9 : 0) + (j > 2 ? fold : 0) - (j > end - 2 ? 0.9 : 0)))
    }
  }
}
/** One log end with its rings. */
export function logEnd(p: Picture, x: number, y: number, r: number) {
  disc(p, x, y, r, r, 'wood', (u, v) => {
    const d = Math.hypot(u, v)
    // Dark bark outside 0.74, a darker heart within 0.3, pale wood between.
    return d > 0.74 ? 1.8 - u * 0.4 : d < 0.3 ? 3.8 : 5.2 - u * 0.6 - v * 0.4
  })
}
