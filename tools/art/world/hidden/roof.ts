/** The roofs over the lane, seen from the side. Everything repeats, so that the endless run never shows a seam. */
import {
  ALLEY,
  EAVE,
  LEFT,
  RIDGE,
  SEGMENT,
  STRIP,
  TALL,
  TOP,
} from '../../../../src/data/outskirts/places/roof'
import { PEOPLE } from '../../characters/people'
import { drawPerson, FRAMES } from '../../characters/person-rig'
import { lattice, roof as roofOn } from '../../kit/joinery'
import { edgeLight, pool } from '../../kit/light'
import { clamp, fbm, hash, noise } from '../../kit/noise'
import { mix, type RGB } from '../../kit/palette'
import { Picture, pic, tone } from '../../kit/picture'
import type { Hour } from './hours'

/**
 * `%` keeps the sign of a negative number, so the addition and the second `%` are needed: -4
 * becomes SEGMENT - 4.
 */
const wrap = (x: number) => ((x % SEGMENT) + SEGMENT) % SEGMENT

/** Round cover tiles in columns of 8, rows of 7, like every roof of the village. */
function tileStep(x: number, y: number, long: number, seed: number) {
  // `f` is the place across a tile column, from 0 to below 1, and `g` the pixels down from the
  // tile's upper edge. The hash moves each column by up to two pixels, so that the rows do not
  // look ruled. At x 12 the column is 1 and `f` is 0.5.
  const col = Math.floor(x / 8),
    f = (x % 8) / 8,
    yy = y + hash(col, 0, seed) * 2,
    row = Math.floor(yy / long),
    g = yy - row * long
  // Over the eight pixels this gives 3, 3, 3.9, 3.2, 3.2, 2.3, 2.3 and 1: a round tile lit from
  // the left, with a dark groove in the last pixel.
  let s = f < 0.14 ? 3 : f < 0.36 ? 3.9 : f < 0.6 ? 3.2 : f < 0.76 ? 2.3 : 1
  s += (hash(col, row, seed + 1) - 0.5) * 0.7 + (g < 1 ? 0.6 : g >= long - 1.2 ? -0.9 : 0)
  if (hash(col, row, seed + 5) > 0.985) s -= 1.6 // a slipped tile
  return s
}
/** Noise that meets itself at the end of a segment. */
const far = (x: number, y: number, f: number, seed: number) => {
  // Over the last fifth the noise fades into the same noise taken one segment earlier, which runs
  // on smoothly into x 0 of the next copy. At nine tenths of the way `k` is 0.5, and toward the
  // end the earlier sample takes over.
  const a = wrap(x) / SEGMENT,
    k = clamp((a - 0.8) / 0.2)
  return fbm(wrap(x), y, f, seed) * (1 - k) + fbm(wrap(x) - SEGMENT, y, f, seed) * k
}

/** One stretch of the run, from the sky's edge to the street; the deck's has no alley but its own end. */
export function segment(h: Hour, deck = false): Picture {
  // The order matters, as each step paints over the last: the street wall, the slopes, the ridge,
  // the eaves with their shadow on the wall, and finally the gap, which cuts through them all down
  // to the bottom.
  const p = new Picture(SEGMENT, TALL)
  front(p, h)
  for (let x = 0; x < SEGMENT; x++) {
    for (let y = TOP; y < EAVE; y++) {
      // On both slopes the tile rows are counted away from the ridge, 6 pixels long on the far
      // side and 7 on the near one, and `depth` grows from 0 there.
      const back = y < RIDGE,
        s = back ? tileStep(x, RIDGE - y, 6, 11) : tileStep(x, y - RIDGE, 7, 12),
        moss = far(x, y, 46, 13),
        depth = back ? (RIDGE - y) / 64 : (y - RIDGE) / 96
      // the sun grazes the far slope: brightest at its upper edge, gone at the ridge's own shade
      const light = back ? s * 1.75 + 0.9 + depth * 1.6 : s * 1.9 + 0.4 - depth * 0.8
      // The index is held to 0 to 13, so both ramps need 14 colours. On the near slope beside the
      // ridge, an `s` of 3.9 gives 3.9 * 1.9 + 0.4 = 7.81 and picks entry 7, or entry 6 where the
      // moss noise passes 0.66.
      let c = (back ? h.sunlit : h.shaded)[clamp(Math.floor(light - (moss > 0.66 ? 1.2 : 0)), 0, 13)]!
      if (moss > 0.7 && (x & 7) > 5) c = mix(c, back ? [120, 112, 74] : [44, 76, 76], h.lamps ? 0.3 : 0.45)
      p.put(x, y, c)
    }
    p.put(x, TOP, h.rim)
    p.put(x, TOP + 1, h.sunlit[9]!)
  }
  ridge(p, h)
  eaves(p, h)
  if (deck) gap(p, h, SEGMENT - LEFT - 8, 40)
  else gap(p, h, ALLEY, 32)
  return p
}
function ridge(p: Picture, h: Hour) {
  for (let x = 0; x < SEGMENT; x++) {
    const cell = x % 16
    for (let k = 0; k < 14; k++) {
      let c: RGB = h.shaded[k < 8 ? (cell < 1 ? 3 : 6) : 4]!
      if (k === 0) c = h.rim
      else if (k === 1) c = h.sunlit[9]!
      else if (k === 2) c = h.sunlit[5]!
      else if (k === 7) c = h.shaded[1]!
      // a row of pierced coins
      else if (k > 2 && k < 7) {
        // The coin is centred on column 8 of 16, between rows 4 and 5. Below 0.9 lies the hole and
        // below 2.6 the metal; the band is only four rows high, so the coin is cut flat above and
        // below.
        const d = Math.hypot((cell - 8) * 0.8, k - 4.5)
        c = d < 0.9 ? h.shaded[0]! : d < 2.6 ? h.shaded[8]! : h.shaded[4]!
      } else if (k > 11) c = h.shaded[1]!
      p.put(x, RIDGE - 8 + k, c)
    }
    for (let k = 0; k < 5; k++) p.blend(x, RIDGE + 6 + k, [10, 10, 34], 0.42 - k * 0.07)
  }
}
function eaves(p: Picture, h: Hour) {
  for (let x = 0; x < SEGMENT; x++) {
    const f = x % 8
    for (let k = 0; k < 8; k++) {
      const y = EAVE - 6 + k
      // Six columns of eight make a round tile end, brightest at its upper left, where `f + k` is
      // under 5. The other two begin two rows lower, so the slope shows above them.
      if (f < 6) {
        const d = Math.hypot(f - 2.5, k - 3.5)
        p.put(
          x,
          y,
          d < 1.2 ? h.shaded[4]! : d < 3.3 ? (f + k < 5 ? h.shaded[12]! : h.shaded[8]!) : h.shaded[1]!,
        )
      } else if (k > 1) p.put(x, y, k < 5 ? h.shaded[3]! : h.shaded[0]!)
    }
    for (let k = 0; k < 30; k++) p.blend(x, EAVE + 2 + k, [9, 8, 24], k < 10 ? 0.72 : k < 18 ? 0.5 : 0.26)
  }
}
/** Between two houses the lane lies far below, cobbled, with the glow of somebody's lamp. */
function gap(p: Picture, h: Hour, x0: number, wide: number) {
  for (let y = TOP - 2; y < TALL; y++)
    for (let x = x0; x < x0 + wide; x++) {
      // Distance from the nearer house wall, six pixels deep on the left and five on the right; -1
      // marks the open lane.
      const side = x - x0 < 6 ? x - x0 : x0 + wide - 1 - x < 5 ? x0 + wide - 1 - x : -1,
        lamp = clamp(1 - Math.hypot((x - x0 - 17) / 30, (y - 322) / 74)),
        pebble = hash(Math.floor((x + (y & 2)) / 3), y >> 1, 91) > 0.8
      let c: RGB = pebble ? [46, 40, 70] : [24, 21, 44]
      if (side >= 0) c = mix([12, 10, 26], [40, 32, 56], side / 6)
      // the roofs keep the day out of the upper part
      c = mix(c, [9, 8, 24], clamp((EAVE + 40 - y) / 90) * 0.86)
      // The glow is cut into fifths so that it falls in bands: a `lamp` of 0.7 counts as 0.6 and
      // mixes about 0.34 into a cobble, but only 0.22 into the joints.
      c = mix(c, [255, 160, 86], (Math.floor(lamp * 5) / 5) * (pebble ? 0.56 : 0.36))
      p.put(x, y, c)
    }
  // cut tile ends; the edge toward the runner is the brightest line on the roof: this is where to jump
  for (let y = TOP; y < EAVE + 2; y++) {
    const lit = y < RIDGE ? mix(h.rim, [255, 255, 255], 0.3) : h.cold
    for (const [x, c] of [
      [x0 - 3, lit],
      [x0 - 2, lit],
      [x0 - 1, y % 7 < 1 ? [60, 52, 80] : [150, 140, 160]],
      [x0, [20, 16, 36]],
      [x0 + wide - 1, [52, 46, 74]],
      [x0 + wide, (y < RIDGE ? h.sunlit : h.shaded)[10]!],
      [x0 + wide + 1, (y < RIDGE ? h.sunlit : h.shaded)[6]!],
    ] as const)
      p.put(wrap(x), y, c as RGB)
  }
}

/**
 * A light waiting to be laid over the street: its centre, its reach in pixels, its colour and its
 * opacity at the centre.
 */
interface Glow {
  x: number
  y: number
  r: number
  c: RGB
  a: number
}
const shine = (p: Picture, { x, y, r, c, a }: Glow) => {
  for (let j = -r; j <= r; j++)
    for (let i = -r; i <= r; i++) {
      // Strength is `a` at the centre and zero from `r` outward. Halfway out, 0.5 ** 1.6 is about
      // 0.33, so an `a` of 0.3 leaves about 0.1. Sideways the light wraps, so it carries on across
      // the seam.
      const k = (1 - Math.min(1, Math.hypot(i, j) / r)) ** 1.6 * a
      if (k > 0 && y + j < TALL) p.blend(wrap(x + i), y + j, mix(c, [255, 255, 255], 0.1), k)
    }
}
/** The street side, dim on purpose: it is scenery, and the thumbs lie on it. */
function front(p: Picture, h: Hour) {
  // Upper edges of the paving rows, which grow from 6 to 34 pixels toward the viewer. The last
  // entry must stay greater than the lowest y drawn, or `findIndex` gives -1 and there is no row
  // to look up.
  const rows = [352, 358, 366, 377, 391, 409, 431, 457, 487, 521]
  for (let y = EAVE; y < TALL; y++)
    for (let x = 0; x < SEGMENT; x++) {
      const bay = x % 96
      let s = 6 + (noise(wrap(x) * 6, y, 14, 31) - 0.5) * 1.6 - (x % 12 === 0 ? 1.8 : x % 12 === 1 ? -0.5 : 0)
      if (bay < 7) s = bay === 0 ? 9 : bay === 6 ? 3 : 7.4
      if (y > 352) {
        const row = rows.findIndex((r) => r > y) - 1,
          long = [16, 24, 32, 48, 48, 64, 64, 96, 96][row]!,
          a = x + (row & 1) * (long / 2)
        // Taking `a % SEGMENT` gives a slab that crosses the right end the number of the slab at
        // the left start, so its two halves share one tone.
        s =
          a % long === 0 || y === rows[row]
            ? 2.6
            : 4.6 + hash(Math.floor((a % SEGMENT) / long), row, 33) * 1.8 + (y === rows[row]! + 1 ? 1 : 0)
      } else if (y > 344) s = y === 345 ? 9 : 7 + hash(x >> 4, 1, 35)
      p.put(x, y, h.wood[clamp(Math.floor(s), 0, 11)]!)
    }
  // Gathered here and laid on after the loop, because a glow reaches into the next bay, which
  // would otherwise be painted over it.
  const lights: Glow[] = []
  for (let k = 0; k < 8; k++) {
    const x = k * 96 + 24
    if (k === 4) continue
    // The choice between window and door hangs on `k` alone, so the street keeps its plan at every
    // hour and only the lamps change.
    if (hash(k, 3, 37) > 0.32) {
      const lit = h.lamps && hash(k, 4, 37) > 0.3
      lattice(p, x + 4, 290, 42, 36, 7)
      for (let j = 0; j < 36; j++)
        for (let i = 0; i < 42; i++) {
          const bar = i % 7 === 6 || j % 7 === 6 || !i || !j,
            paper: RGB = lit
              ? mix([255, 196, 104], [222, 122, 62], clamp((j + Math.abs(i - 20) * 0.6) / 46))
              : h.lamps
                ? [56, 52, 84]
                : [150, 142, 126]
          p.put(x + 4 + i, 290 + j, bar ? (lit ? [84, 42, 40] : h.wood[1]!) : paper)
        }
      if (lit) lights.push({ x: x + 25, y: 310, r: 58, c: [255, 150, 70], a: 0.3 })
    } else {
      for (let j = 282; j < 346; j++)
        for (let i = 0; i < 44; i++)
          p.put(
            x + 2 + i,
            j,
            i === 21 || i === 22
              ? h.wood[0]!
              : i % 11 === 0
                ? h.wood[3]!
                : mix(h.wood[6]!, [90, 40, 40], 0.3),
          )
      for (const q of [17, 26]) p.rect(x + 2 + q, 314, 2, 4, [196, 148, 76])
    }
    // x 3 is the middle of the seven-pixel post that opens each bay, so the lantern hangs from it.
    paperLantern(p, k * 96 + 3, 268, h.lamps)
    if (h.lamps) lights.push({ x: k * 96 + 3, y: 281, r: 42, c: [255, 96, 60], a: 0.36 })
  }
  for (const light of lights) shine(p, light)
  passersBy(p, h)
  // it never outshines the lanes
  for (let y = EAVE; y < TALL; y++)
    for (let x = 0; x < SEGMENT; x++) p.mul(x, y, 0.8 - Math.min(134, y - EAVE) * 0.0012)
}
/** People of the lane stop and look up. */
function passersBy(p: Picture, h: Hour) {
  for (const [who, frame, x] of [
    ['xiaoman', 0, 156],
    ['afu', 1, 188],
    ['chenshen', 0, 316],
    ['liuqing', 1, 556],
    ['qianzhanggui', 0, 700],
  ] as const) {
    const one = drawPerson(PEOPLE[who]!, FRAMES[frame]!, 'up')
    for (let y = 0; y < one.h; y++) for (let X = 0; X < one.w; X++) one.mul(X, y, h.lamps ? 0.5 : 0.72)
    pool(p, x, 370, 12, 3, 0.5, [8, 6, 20])
    p.blit(edgeLight(one, h.lamps ? [255, 150, 84] : h.rim, 0.3, 0, -1), x - 20, 318)
  }
}
function paperLantern(p: Picture, cx: number, y: number, lit: boolean) {
  for (let k = 0; k < 4; k++) p.put(cx, y + k, [120, 80, 60])
  for (let j = 0; j < 17; j++) {
    // The sine swells to the full 7.6 at `j` 8 and gives about 4.2 in the first and last rows.
    const half = 7.6 * Math.sin(((j + 2.5) / 21) * Math.PI) ** 0.6
    for (let i = Math.ceil(-half); i < half; i++) {
      const rib = Math.abs(i / half),
        warm: RGB =
          rib > 0.8
            ? [150, 38, 44]
            : rib > 0.4
              ? [226, 70, 52]
              : j > 4 && j < 12
                ? [255, 178, 96]
                : [250, 118, 66]
      // In the first bay `cx` is 3 and `i` starts as low as -7, so x would be -4; `wrap` puts that
      // sliver at the right end.
      p.put(
        wrap(cx + i),
        y + 4 + j,
        j < 2 || j > 14 ? [176, 116, 60] : lit ? warm : tone('red', 4 - rib * 2.4),
      )
    }
  }
  for (let k = 0; k < 6; k++) p.put(cx - (k & 1), y + 21 + k, [236, 176, 84])
}

/** What turns by behind the roofs. Each strip is drawn at a speed of its own and meets itself after `STRIP` px. */
export function sky(h: Hour): Picture {
  const p = new Picture(STRIP, TOP + 8),
    sun = [STRIP * 0.17, 26] as const
  for (let y = 0; y < p.h; y++)
    for (let x = 0; x < p.w; x++) {
      const near = clamp(1 - Math.hypot((x - sun[0]) / 330, (y - sun[1]) / 60)),
        cloud = fbm(x * 0.32, y * 2.1, 26, 51),
        t = (y / 62) * 6 + near * 2 + (fbm(x, y * 5, 110, 50) - 0.5) * 1.4 + (cloud > 0.6 ? 1.3 : 0)
      let c = h.sky[clamp(Math.floor(t), 0, 7)]!
      const d = Math.hypot(x + 0.5 - sun[0], y + 0.5 - sun[1])
      if (h.stars && cloud < 0.56 && hash(x, y, 77) > 0.9965) c = [222, 230, 246]
      // When there are stars, a circle of radius 9, set 5 left and 3 up from the middle, is tinted
      // a quarter toward a sky colour, which marks the disc with a patch.
      if (d < 13)
        c = h.stars && Math.hypot(x - sun[0] + 5, y - sun[1] + 3) < 9 ? mix(h.disc, h.sky[6]!, 0.25) : h.disc
      else if (d < 17) c = mix(c, h.disc, 0.5)
      p.put(x, y, c)
    }
  return p
}
export function hills(h: Hour): Picture {
  const p = new Picture(STRIP, TOP + 8),
    loop = (x: number, f: number, seed: number) => {
      const k = clamp((x / STRIP - 0.75) / 0.25)
      return noise(x, 0, f, seed) * (1 - k) + noise(x - STRIP, 0, f, seed) * k
    }
  for (const layer of [0, 1] as const)
    for (let x = 0; x < p.w; x++) {
      const top =
        (layer ? 56 : 47) -
        loop(x, layer ? 90 : 130, 61 + layer) * (layer ? 22 : 30) -
        loop(x, 14, 63 + layer) * 4
      // The haze toward `hills[2]` deepens in quarters and is full from 30 pixels below the crest,
      // where it reaches 0.62.
      for (let y = Math.floor(top); y < p.h; y++)
        p.put(x, y, mix(h.hills[layer], h.hills[2], (Math.floor(clamp((y - top) / 30) * 4) / 4) * 0.62))
    }
  return p.blit(pagoda(h), Math.round(STRIP * 0.72), 2)
}
/** Roofs of the town, three rows; the nearer, the darker and bluer. */
export function town(h: Hour, row: 0 | 1 | 2): Picture {
  const p = new Picture(STRIP, TOP + 40),
    rnd = (k: number, s: number) => hash(k, s, 70 + row),
    foot = [64, 80, 104][row]!,
    size = [0.62, 0.95, 1.5][row]!,
    [shade, much, edge] = h.town[row]!
  // `x` moves on by the house and a random gap. The last house is narrowed to what remains of the
  // strip, and a rest of 10 pixels or less stays empty, so no width gets too small.
  for (let k = 0, x = 0; x < STRIP - 10; k++) {
    const wide = Math.min(STRIP - x, Math.round((46 + rnd(k, 1) * 46) * size)),
      tall = Math.round((14 + rnd(k, 2) * 8) * size),
      wall = Math.round((9 + rnd(k, 3) * 7) * size),
      house = new Picture(wide + 20, tall + wall + 24),
      top = 10
    for (let j = 0; j < wall + 4; j++)
      for (let i = 4; i < wide - 4; i++) house.put(10 + i, top + tall + j, tone('plaster', 2))
    roofOn(house, {
      ...{ cx: house.w / 2, ridge: top, eave: top + tall, top: wide / 2 - 5, bottom: wide / 2 + 1 },
      ...{ lift: 3 * size, seed: k, gap: row ? 6 : 4, ridgeTall: row ? 3 : 2 },
    })
    // Windows are only noted here and painted after the tint below, which would otherwise dull
    // their light.
    const windows: [number, number][] = []
    if (h.lamps)
      for (let q = 0; q < wide / (11 * size) - 1; q++)
        if (rnd(k * 9 + q, 5) > 0.42)
          windows.push([Math.round(10 + 7 * size + q * 11 * size), top + tall + Math.round(4 * size)])
    for (let y = 0; y < house.h; y++)
      for (let X = 0; X < house.w; X++)
        if (house.has(X, y)) {
          const c = house.get(X, y),
            lit = !house.has(X, y - 1) || !house.has(X - 1, y - 1)
          // A pixel with nothing above it or at its upper left takes the edge colour. Recolouring
          // does not alter the outline, so the test still holds while the picture is being
          // changed.
          house.put(X, y, lit ? edge : mix(c, shade, much))
        }
    const pane = Math.max(2, Math.round(4 * size))
    for (const [x0, y0] of windows) house.rect(x0, y0, pane, pane, [255, 214, 124])
    // Subtracting 10 takes back the margin left around the house for its overhanging roof. The
    // walls' foot lands at `foot`, or up to 8 pixels lower.
    p.blit(house, x - 10, foot - tall - wall - top + Math.round(rnd(k, 6) * 8))
    x += wide + Math.round(rnd(k, 7) * 7 * size)
  }
  return p
}
/** The landmark that tells the runner how far the town turns by. */
const pagoda = (h: Hour) =>
  pic(
    54,
    92,
    (p) => {
      const dark = mix(h.hills[1], [40, 30, 60], 0.4),
        mid = mix(h.hills[1], h.hills[2], 0.2),
        light = h.town[0]![2]
      p.rect(26, 0, 2, 14, dark)
      p.rect(25, 5, 4, 2, light)
      for (let k = 0; k < 5; k++) {
        const y = 12 + k * 15,
          half = 10 + k * 2.7
        for (let j = 0; j < 6; j++) {
          // The roof widens from 0.45 of `half` to all of it, plus 2 in the last row. Only that
          // row passes `half - 1`, so only its tips are lifted by a pixel, which turns the eaves
          // up.
          const w = half * (0.45 + j * 0.11) + (j === 5 ? 2 : 0)
          for (let i = Math.ceil(-w); i < w; i++)
            p.put(
              27 + i,
              y + j - (Math.abs(i) > half - 1 ? 1 : 0),
              j === 0 || i < -w + 1.5 ? light : j === 5 ? dark : mid,
            )
        }
        for (let j = 6; j < 15; j++)
          for (let i = Math.ceil(-half * 0.62); i < half * 0.62; i++)
            p.put(27 + i, y + j, h.lamps && Math.abs(i) % 6 < 3 && j > 7 && j < 12 ? [255, 210, 128] : dark)
      }
    },
    0.8,
    1,
  )
