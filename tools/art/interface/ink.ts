/** Brush and ink: strokes under headings, seals, the paintings in panel corners. */
import { clamp, clouds, hash, stretched } from '../kit/noise'
import { points, type Triple } from '../kit/icon'
import { hex, mix, type RGB } from '../kit/palette'
import { Picture } from '../kit/picture'

export const INK = hex('2f2a2b')
// brush strokes: full start (left 60), dry end (right 100); the middle stretches, so any length keeps its ends
export const stroke = (ink: RGB, wild = 1) =>
  new Picture(480, 96).each((x, y) => {
    // `v` runs from -1 to 1 across the stroke. The two halves read different rows of noise, so the
    // edges do not mirror each other. `hair` is noise drawn out along x, which gives streaks like
    // those of bristles.
    const v = (y - 48) / 48,
      body = 0.86 + (stretched(x / 26, v > 0 ? 3 : 9, 4) - 0.5) * 0.1,
      hair = stretched(x / 90, y / 2.4, 5) * 0.6 + stretched(x / 40, y / 1.5, 6) * 0.4
    // Both ends are measured in pixels from their own side. Dryness starts 100 pixels before the
    // right end and reaches `wild` there; halfway, at 50, it is half of `wild`.
    const end = 480 - x,
      dry = clamp((100 - end) / 100) * wild,
      head = clamp((x - 3 - stretched(3, y / 5, 3) * 9 - v ** 4 * 8) / 2),
      tail = clamp((end - hair * 60 * wild - 3 - v * v * 12) / 3)
    // The factors multiply, so any one of them can empty a pixel. With dryness 0.5 and hair 0.3
    // the last factor is 1 - 0.25 * 4 = 0, and that streak is bare.
    return [
      mix(ink, hex('000000'), (stretched(x / 70, y / 3, 9) - 0.5) * 0.16 + 0.04),
      clamp((body - Math.abs(v)) * 22) * head * tail * clamp(1 - (dry * 1.1 - hair) * 4),
    ]
  })
/**
 * Flaws weaken the mask to 0.62 instead of piercing it: broad ones from the clouds, 2 by 2 specks
 * from the hash.
 */
const chip = (x: number, y: number) =>
  clouds(x / 7, y / 7, 12) < 0.3 || hash(x >> 1, y >> 1, 5) > 0.985 ? 0.62 : 1
/** Mask: a chipped square of cinnabar. */
export const seal = () =>
  new Picture(128, 128).each((x, y) => {
    // Distance to a square with rounded corners, negative inside. `q` is the half side, made
    // uneven by noise. On the outline itself the alpha is 0.5, which gives an edge one pixel soft.
    const dx = Math.abs(x - 63.5),
      dy = Math.abs(y - 63.5),
      r = 16,
      q = 59 - (stretched(x / 8, y / 8, 3) - 0.3) * 4,
      d = Math.hypot(Math.max(0, dx - q + r), Math.max(0, dy - q + r)) - r
    return [[255, 255, 255], clamp(-d + 0.5) * chip(x, y)]
  })
/** Mask: a round seal or button face. */
export const disc = () =>
  new Picture(160, 160).each((x, y) => {
    // The waves use whole multiples of the angle, so the outline closes without a step where
    // `atan2` jumps from one end of its range to the other.
    const a = Math.atan2(y - 80, x - 80),
      r = Math.hypot(x - 79.5, y - 79.5)
    return [[255, 255, 255], clamp(76 - r + Math.sin(a * 3) * 0.9 + Math.sin(a * 7 + 1) * 0.6)]
  })
/** Mask: a brushed ring; the brush sets down at `start`. */
export const ring = (start = -2.2) =>
  new Picture(240, 240).each((x, y) => {
    // `t` is the share of the turn done since `start`. The + 2 keeps the value positive before
    // `%`, which in JavaScript would otherwise return a negative remainder. The radius shrinks by
    // 3 over the turn, so the end does not run exactly into the beginning.
    const a = Math.atan2(y - 120, x - 120),
      t = ((a - start) / 6.2832 + 2) % 1,
      r = Math.hypot(x - 119.5, y - 119.5),
      mid = 106 - t * 3 + Math.sin(a * 2) * 1.2,
      w = 4.6 + 4 * Math.sin(t * 3.1) ** 2
    // The last 28 percent of the turn dries into streaks, and the factor with 60 closes the final
    // sixtieth smoothly.
    const hair = stretched(t * 14, (r - mid) / 1.3 + 40, 8),
      dry = clamp((t - 0.72) / 0.28)
    return [
      [255, 255, 255],
      clamp(w - Math.abs(r - mid) + 0.5) * clamp(1 - (dry - hair * 0.95) * 3) * clamp((1 - t) * 60),
    ]
  })
/** A mask filled with ink. */
const inked = ({ w, h, px }: Picture) =>
  new Picture(w, h).each((x, y) => [INK, (px[(y * w + x) * 4 + 3]! / 255) * 0.8])
// ink paintings for panel corners: brush marks as overlapping dabs
class Wash extends Picture {
  /**
   * One soft round touch. Strength is full up to a pixel inside the radius and falls to nothing at
   * the edge, with some grain from noise. Touches are blended over each other, so closely set ones
   * build up darker than `a` alone.
   */
  dab(x: number, y: number, r: number, a: number, c = INK) {
    for (let j = Math.floor(y - r); j <= y + r; j++)
      for (let i = Math.floor(x - r); i <= x + r; i++) {
        const d = Math.hypot(i - x, j - y)
        if (d < r) this.blend(i, j, c, a * clamp(r - d) * (0.65 + 0.35 * stretched(i / 3, j / 3, 2)))
      }
  }
  /**
   * A tapering stroke made of one dab per pixel of length. `bow` pushes its middle sideways along
   * the normal: in a stroke going right, a positive value sags and a negative one arches. A stroke
   * of no length draws nothing, as the loop never runs.
   */
  sweep(x0: number, y0: number, x1: number, y1: number, w: number, a: number, bow = 0) {
    const n = Math.hypot(x1 - x0, y1 - y0),
      nx = -(y1 - y0) / n,
      ny = (x1 - x0) / n
    for (let i = 0; i < n; i++) {
      // The radius starts at 0.6, is widest about a third of the way along and thins again, while
      // the strength drops towards 55 percent. Swapping the two ends therefore changes how a
      // stroke looks.
      const t = i / n,
        b = Math.sin(t * 3.14) * bow
      this.dab(
        x0 + (x1 - x0) * t + nx * b,
        y0 + (y1 - y0) * t + ny * b,
        0.6 + w * Math.sin(Math.min(1, t * 1.15) ** 0.7 * 3.05),
        a * (1 - t * 0.45),
      )
    }
  }
  /** Flat marks of even width, for iron and cloth. */
  bar(x0: number, y0: number, x1: number, y1: number, w: number, a: number) {
    // Dabs every 1.5 pixels, with radius and strength varying only slightly, so both ends stay
    // blunt.
    const n = Math.hypot(x1 - x0, y1 - y0)
    for (let i = 0; i <= n; i += 1.5)
      this.dab(
        x0 + ((x1 - x0) * i) / n,
        y0 + ((y1 - y0) * i) / n,
        w * (0.92 + 0.16 * stretched(i / 9, w, 4)),
        a * (0.8 + 0.2 * stretched(i / 5, w, 7)),
      )
  }
}
/** Brush marks as 'x,y,to x,to y,width,strength[,bow]'. */
type Mark = readonly [x0: number, y0: number, x1: number, y1: number, w: number, a: number, bow?: number]
/**
 * Marks are laid in the order written. One with six numbers leaves out `bow`, which then takes the
 * default 0 in `sweep`.
 */
const paint = (marks: string, w = 440, h = 200) => {
  const picture = new Wash(w, h)
  for (const mark of points<Mark>(marks)) picture.sweep(...mark)
  return picture
}
/** Leaves on the hanging branch: place, direction, length, strength. */
const LEAVES =
  '400,26,1.9,92,0.5 372,32,2.4,84,0.34 372,34,1.45,96,0.55 322,42,2.05,104,0.6 318,42,2.65,78,0.36 290,66,1.5,92,0.5 266,92,2.2,84,0.6 262,94,1.6,80,0.34 232,54,2.3,82,0.5 226,54,2.85,92,0.36 184,60,2,76,0.6 156,62,2.55,96,0.5 152,62,3.05,84,0.36'
/** A branch hanging in from the upper right corner. */
function bamboo() {
  const bam = paint('440,18,300,44,3.4,0.5,-6 318,40,150,62,2.4,0.45,-8 350,34,262,96,1.8,0.4,6')
  // Directions are in radians with y growing downward, so 1.57 hangs straight down: the leaf at
  // 290,66 with 1.5 and length 92 ends near 296,158.
  for (const [x, y, a, l, k] of points<readonly [number, number, number, number, number]>(LEAVES))
    bam.sweep(x, y, x + Math.cos(a) * l, y + Math.sin(a) * l, 6.2, k, 5)
  return bam
}
/** Two heavy panicles over long leaves. */
function rice() {
  const p = paint(
    '430,200,372,60,3,0.5,14 400,200,300,90,2.6,0.45,18 420,200,440,70,5,0.34,-10 396,200,330,130,5.5,0.3,-12 410,200,268,150,5,0.36,20',
  )
  for (const [x, y, to, drop] of points<readonly [number, number, number, number]>(
    '372,60,250,60 300,90,186,66',
  ))
    for (let k = 0; k < 22; k++) {
      // The stalk first rises with the sine, then the squared term pulls it down. The first one
      // goes from (372, 60) to about (250, 99).
      const t = k / 21,
        gx = x + (to - x) * t,
        gy = y - 26 * Math.sin(t * 2.2) + drop * t * t,
        side = k % 2 ? 9 : -3
      // Grains alternate between hanging 15 and 3 pixels below the stalk, which gives the ear two
      // ragged rows.
      p.sweep(gx, gy, gx - 7, gy + side + 6, 3.4, 0.55)
    }
  return p
}
/** A vine with broad leaves and pods. */
function soybean() {
  const p = paint('440,10,250,60,2.4,0.5,-12 300,46,210,120,1.8,0.42,8')
  // Each leaf stalk appears three times with different angles, a fan of three. The strokes are
  // wide and faint, so they darken where they overlap.
  for (const [x, y, a] of points<Triple>(
    '392,22,1.1 392,22,2.1 392,22,1.6 318,40,0.9 318,40,2.3 318,40,1.6 236,96,1.2 236,96,2.6 236,96,1.9',
  ))
    p.sweep(x, y, x + Math.cos(a) * 62, y + Math.sin(a) * 62, 13, 0.12, 4)
  for (const [x, y] of points('352,34 344,36 276,56 268,60 216,116')) {
    p.sweep(x, y, x - 10, y + 62, 5.4, 0.5, 7)
    // Three dabs down the pod make the swellings of the beans.
    for (let k = 1; k < 4; k++) p.dab(x - 4 - k * 1.6, y + k * 15, 5.6, 0.3)
  }
  return p
}
/** A carrying basket, greens on top. */
function basket() {
  const p = paint(
    '250,92,420,92,4.6,0.6,-20 250,92,420,92,3.4,0.5,18 252,98,276,188,4,0.55,-5 418,98,394,188,4,0.55,5 276,188,394,188,4.4,0.55,12 276,86,394,86,3.2,0.42,-74',
  )
  // Odd rows shift by half a step, as in weaving, and each row is narrower by 4 on either side to
  // follow the basket's slanting walls.
  for (let row = 0; row < 5; row++)
    for (let k = 0; k < 9; k++) {
      const y = 118 + row * 15,
        wide = 78 - row * 4,
        x = 335 - wide + (k + (row % 2) * 0.5) * (wide / 4.5)
      p.sweep(x, y, x + 12, y + 2, 2.6, 0.4)
    }
  // Angles between 4.2 and 5.7 all point upward and turn from left to right, so the greens spread
  // out of the basket.
  for (const [x, a] of points('290,4.2 312,4.6 338,5 362,5.3 384,5.7'))
    p.sweep(x, 88, x + Math.cos(a) * 56, 88 + Math.sin(a) * 56, 9, 0.32, 5)
  return p
}
/** A heap that steams, and the fork in it. */
function compost() {
  const p = paint(
    '232,190,430,190,5,0.5,-6 350,150,372,30,3,0.6 360,34,388,30,2.4,0.6 360,34,358,8,2,0.6 373,32,372,6,2,0.6 386,30,388,8,2,0.6 300,96,282,30,3.4,0.16,16 326,84,334,20,3,0.14,-14',
  )
  for (let k = 0; k < 34; k++) {
    // The heap follows half a sine wave, 84 high in the middle. Strokes whose crest would lie at
    // 160 or lower are skipped, which keeps the ends clear, and the rest lean inward from both
    // sides.
    const t = k / 33,
      x = 236 + t * 190,
      y = 186 - Math.sin(t * Math.PI) * 84
    if (y < 160) p.sweep(x, 186, x + 6 - t * 12, y + hash(k, 2) * 24, 8, 0.12 + hash(k, 3) * 0.16)
  }
  return p
}
/** Anvil, hammer, and sparks in cinnabar. */
function forge() {
  const p = paint('330,84,424,30,3.4,0.6 262,108,206,90,6,0.7')
  for (const [x0, y0, x1, y1, w] of points<readonly [number, number, number, number, number]>(
    '258,106,398,106,8 318,122,342,122,16 322,142,340,142,14 300,166,364,166,11 288,180,378,180,7 306,62,334,92,11',
  ))
    p.bar(x0, y0, x1, y1, w, 0.42)
  for (let k = 0; k < 26; k++) {
    // Angles from 3.3 to 5.5 lie in the upper half of the circle, so the sparks fly up. `hash` on
    // the index puts them in the same places on each run.
    const a = 3.3 + hash(k, 1) * 2.2,
      r = 24 + hash(k, 2) * 78
    p.dab(296 + Math.cos(a) * r, 92 + Math.sin(a) * r * 0.8, 1.2 + hash(k, 3) * 2, 0.75, hex('a8322a'))
  }
  return p
}
/** Hoe and spade crossed, a straw hat on them. */
function tools() {
  const p = paint(
    '270,196,398,34,3.6,0.6 398,34,424,36,4,0.6 410,196,288,52,3.6,0.6 272,134,412,134,5,0.6,-14 274,136,410,136,4,0.45,15 304,126,342,86,6,0.4,-6 380,126,342,86,6,0.4,6 318,112,366,112,8,0.2',
  )
  p.bar(418, 40, 412, 78, 7, 0.4)
  p.bar(426, 44, 424, 78, 6, 0.4)
  p.bar(280, 52, 268, 30, 11, 0.4)
  p.bar(268, 30, 262, 16, 6, 0.4)
  return p
}
/** Splashes off a loaded brush. */
function splash(seed: number) {
  const p = new Wash(120, 120)
  for (let k = 0; k < 16; k++) {
    // The power draws most drops towards the centre, and the farther ones are smaller, down to
    // radius 2 at distance 50.
    const a = hash(k, seed) * 6.28,
      far = hash(k, seed + 1) ** 1.6 * 50
    p.dab(60 + Math.cos(a) * far, 60 + Math.sin(a) * far, 2 + (1 - far / 50) * 9 * hash(k, seed + 2), 0.75)
  }
  // The seed is also part of the size: 1, 4 and 7 give middle dabs of 14, 17 and 20.
  p.dab(60, 60, 13 + seed, 0.8)
  return p
}
/** Stalls under their awnings, lanterns between them. */
function market() {
  const p = new Wash(900, 260)
  for (const [x, y, w] of points<Triple>('90,120,190 350,96,220 640,112,200')) {
    p.sweep(x, y, x + w, y, 5, 0.6, -8)
    p.sweep(x - 18, y + 40, x + w + 18, y + 40, 4, 0.55, 6)
    // Stripes on every second eighth of the awning. Their lower ends spread over a width 36 larger
    // than the upper ones, so the outer stripes slant outwards with the cloth.
    for (let k = 0; k <= 8; k += 2)
      p.bar(x + (w * k) / 8, y + 9, x - 18 + ((w + 36) * k) / 8, y + 35, 8, 0.12)
    for (const side of [0.06, 0.94]) p.sweep(x + w * side, y + 40, x + w * side, 250, 2.8, 0.55)
    p.sweep(x, 196, x + w, 196, 5, 0.5, 3)
    for (let k = 0; k < 5; k++)
      for (let j = 0; j < 3; j++) p.dab(x + 26 + (k * (w - 50)) / 4 + j * 9, 186 - (j % 2) * 8, 9, 0.24)
  }
  // Cords sag between neighbouring stalls, starting at the right end of one beam, such as 90 + 190
  // = 280; the lanterns are then placed near their middles.
  p.sweep(280, 110, 352, 100, 1.4, 0.5, 12)
  p.sweep(568, 100, 642, 114, 1.4, 0.5, 14)
  for (const [x, y] of points('316,130 604,134')) {
    p.dab(x, y, 15, 0.42, hex('a8322a'))
    p.sweep(x, y + 14, x, y + 30, 1.6, 0.5)
  }
  return p
}
/** A stream winds down between reeds, under a small bridge. */
function waterway() {
  const p = new Wash(900, 260)
  for (const [bank, width] of [
    [0, 0.5],
    [1, 0.5],
  ] as const)
    for (let t = 0; t < 1; t += 0.002) {
      // Both banks follow one winding line, offset to either side by 16 at the top and nearly 106
      // at the bottom, so the stream widens as it comes nearer.
      const x = 640 - t * 420 + Math.sin(t * 6.4) * 90 + (bank ? 1 : -1) * (16 + t * 90),
        y = 70 + t * 185
      p.dab(
        x,
        y,
        1.6 + t * 3.4 + stretched(t * 60, bank, 3),
        width * (0.5 + stretched(t * 40, bank + 4, 6) * 0.6),
      )
    }
  for (let k = 0; k < 26; k++) {
    // The ripples repeat the banks' formula for the middle line, so a change to one must be made
    // in the other. Their spread of at most 10 + 60t keeps their starts between the banks.
    const t = 0.12 + hash(k, 1) * 0.84,
      x = 640 - t * 420 + Math.sin(t * 6.4) * 90 + (hash(k, 2) - 0.5) * (20 + t * 120),
      y = 70 + t * 185
    p.sweep(x, y, x + 16 + t * 34, y + 1, 1.6, 0.3, 2)
  }
  for (let k = 0; k < 30; k++) {
    const x = 690 + hash(k, 5) * 170,
      tall = 60 + hash(k, 6) * 90
    p.sweep(x, 256, x - 12 + hash(k, 7) * 34, 256 - tall, 3, 0.4, 6)
  }
  p.sweep(556, 130, 736, 126, 6, 0.65, -30)
  p.sweep(562, 142, 730, 138, 3, 0.45, -28)
  for (const [x, y] of points('588,112 622,100 662,98 700,108')) p.sweep(x, y + 8, x, y - 18, 2.6, 0.55)
  p.sweep(580, 98, 708, 94, 2.2, 0.5, -18)
  return p
}
function hills() {
  const hills = new Wash(900, 260) // a nearer hill covers the ones behind it
  // Listed in painting order as centre, height, half width and strength. The centre also seeds the
  // noise, so each hill has its own crest.
  for (const [cx, h, w, a] of [
    [250, 130, 190, 0.2],
    [560, 180, 230, 0.26],
    [780, 120, 190, 0.38],
    [70, 80, 190, 0.32],
    [430, 50, 170, 0.34],
  ] as const)
    for (let x = Math.max(0, cx - w); x < Math.min(900, cx + w); x++) {
      // `u` runs from -1 to 1 across the hill. Height and crest noise both vanish at the feet, and
      // `rim` fades the outer fifth on each side.
      const u = (x - cx) / w,
        top = 262 - h * (1 - Math.abs(u) ** 1.5) - clouds(x / 30, 2, cx) * 26 * (1 - Math.abs(u)),
        rim = clamp((1 - Math.abs(u)) * 5)
      for (let y = Math.floor(top); y < 260; y++) {
        // The wash is strongest near the crest and gone by about three quarters of the height; a
        // thin darker line marks the first five rows. The index addresses the alpha byte, and its
        // 900 must equal the picture's width.
        const t = (y - top) / h,
          i = (y * 900 + x) * 4 + 3,
          v =
            a * clamp(1 - t * 1.3) * (0.5 + clouds(x / 9 + t * 4, y / 26, cx, 3)) +
            clamp(1 - (y - top) / 5) * 0.2
        // First thins out what earlier hills left here, over three rows below the crest, then lays
        // this hill's ink. Without that step the hills behind would show through and darken the
        // nearer one.
        hills.px[i] = hills.px[i]! * (1 - clamp((y - top) / 3) * rim)
        hills.blend(x, y, INK, v * rim * clamp((258 - y) / 26))
      }
    }
  // on a panel the left end lies open on the paper
  for (let x = 0; x < 130; x++)
    for (let y = 0; y < 260; y++) hills.px[(y * 900 + x) * 4 + 3]! *= clamp(x / 130) ** 1.5
  return hills
}

/** The paintings that panels may ask for, by name. */
export const PAINTINGS: Record<string, () => Picture> = {
  bamboo,
  basket,
  compost,
  // Each splash reads `hash` with its seed and the next two numbers, so steps of 3 keep the three
  // from sharing values.
  dot_1: () => splash(1),
  dot_2: () => splash(4),
  dot_3: () => splash(7),
  // `ring` gives a white mask of which only the alpha is used, refilled with ink at 80 percent.
  // The second ring differs only in where the brush sets down.
  enso_1: () => inked(ring()),
  enso_2: () => inked(ring(2.4)),
  forge,
  hills,
  line: () => paint('4,12,436,12,3,0.7,2', 440, 24),
  market,
  rice,
  soybean,
  // The second argument scales the dry end: 0.7 leaves it fuller, 1.3 tears it further back.
  stroke_1: () => stroke(INK, 0.7),
  stroke_2: () => stroke(INK, 1.3),
  stroke_3: () => stroke(hex('6b5f5a'), 1),
  tools,
  waterway,
}
