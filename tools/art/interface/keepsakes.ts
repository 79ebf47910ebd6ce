/** Pieces of the creation screen, the people book and the stove, in fine pixels. */
import { Icon, points, type Triple } from '../kit/icon'
import { bayer, clamp, clouds, hash } from '../kit/noise'
import { hex, mix, type RGB, tones } from '../kit/palette'
import { Picture, stamp, tone } from '../kit/picture'
import { farHills, middleHills, nearHill, sky } from './title'

/**
 * All three lists run from dark to light and are read by index, so their order and length matter
 * to the code below.
 */
const PAPER = tones('c9ae7c dcc594 ecdcb6 f4ead3 fbf4e2'),
  SEAL = tones('6a1c1e 8b2824 a8322a bd4234'),
  INK = tones('2f2a2b 55494a 857569')

/** A sheet of paper with a worn edge. */
function card(w: number, h: number, line: RGB = PAPER[0]!) {
  // The paper starts at step 3, and noise moves it up or down. The outer three pixels lose one
  // step: with neutral noise the middle is step 3 and the edge step 2. The clamp keeps the index
  // between 1 and 4, which leaves the darkest step to the border.
  const p = new Picture(w, h).each((x, y) => {
    const edge = Math.min(x, y, w - 1 - x, h - 1 - y),
      v = 3 + (clouds(x / 14, y / 14, w) - 0.5) * 1.6 + bayer(x, y) * 0.5 - (edge < 3 ? 1 : 0)
    return [PAPER[clamp(Math.round(v), 1, 4)]!, 1]
  })
  for (let x = 0; x < w; x++) for (const y of [0, h - 1]) p.put(x, y, line)
  for (let y = 0; y < h; y++) for (const x of [0, w - 1]) p.put(x, y, line)
  // The corners are cleared after the border, which has just painted those four pixels.
  for (const [x, y] of [
    [0, 0],
    [w - 1, 0],
    [0, h - 1],
    [w - 1, h - 1],
  ] as const)
    p.clear(x, y)
  return p
}
/**
 * Draws on the picture it is given and returns that same one, so calls can be nested. With `by` 3
 * on a 64-pixel card the lines fall on 3 and 60.
 */
const inset = (p: Picture, by: number, line: RGB) => {
  for (let x = by; x < p.w - by; x++) for (const y of [by, p.h - 1 - by]) p.put(x, y, line)
  for (let y = by; y < p.h - by; y++) for (const x of [by, p.w - 1 - by]) p.put(x, y, line)
  return p
}
/** A chipped square of cinnabar; pressed it is darker and sits a pixel lower. */
const seal = (size: number, pressed = false) =>
  new Picture(size, size).each((x, y) => {
    // When pressed, the top edge is measured one row lower, so the face loses its first row while
    // the bottom stays put.
    const edge = Math.min(x, y - (pressed ? 1 : 0), size - 1 - x, size - 1 - y),
      worn = clouds(x / 5, y / 5, 12) < 0.27 || (edge < 2 && hash(x, y) < 0.3)
    if (edge < 1 || worn) return undefined
    // The step is 1 near the edge or 2 inside, one less when pressed and one more in cloudy
    // patches. That gives 1 to 3 at rest and 0 to 2 pressed, always within the four steps of
    // `SEAL`.
    return [SEAL[(edge < 3 ? 1 : 2) + (pressed ? -1 : 0) + (clouds(x / 9, y / 9, 3) > 0.6 ? 1 : 0)]!, 1]
  })
/** How close a neighbour is: a bud, an open flower, a twig in full bloom. */
function bloom(stage: number) {
  const i = new Icon(24)
  i.on('bark', 2).tube(stage < 3 ? '12,22 11,15 12,10' : '4,21 11,15 20,4', 1)
  if (stage === 1)
    i.on('leaf', 3)
      .leaf(12, 17, 18, 13, 4)
      .on('blossom', 2)
      .blob(12, 8, 3.2, 4)
      .on('leaf', 3)
      .blob(12, 11.5, 2.6, 1.4)
  // A bud has no open flower, but the loop still needs a point: 50,50 lies far outside the
  // 24-pixel icon.
  for (const [x, y, r] of points<Triple>(
    stage === 2 ? '12,9,3.2' : stage === 3 ? '9,7,2.8 16,12,2.8 7,16,2.4' : '50,50,1',
  )) {
    // 1.257 radians is a fifth of a turn, and -1.57 puts the first petal straight up. For 12,9
    // with r 3.2 it is centred at 12,5.8 with a radius of about 2.75. The yellow heart follows,
    // over the place where the petals meet.
    for (let k = 0; k < 5; k++)
      i.on('blossom', 3).blob(
        x + Math.cos(k * 1.257 - 1.57) * r,
        y + Math.sin(k * 1.257 - 1.57) * r,
        r * 0.86,
      )
    i.on('straw', 5).blob(x, y, r * 0.42)
  }
  return i.render()
}
/** Somebody the cat has not met. */
function unknown() {
  const p = inset(card(64, 64), 3, PAPER[1]!)
  for (let y = 12; y < 60; y++)
    for (let x = 6; x < 58; x++) {
      // Both shapes are ovals around x 31.5. The body is centred at y 64, below the card, so just
      // its upper part shows as shoulders. The loop bounds keep the figure inside the frame line
      // at 3 and 60.
      const head = Math.hypot((x - 31.5) / 12, (y - 27) / 13) < 1,
        body = Math.hypot((x - 31.5) / 22, (y - 64) / 20) < 1
      if (head || body) p.put(x, y, mix(PAPER[1]!, INK[2]!, 0.5 + bayer(x, y) * 0.2))
    }
  stamp(
    p,
    28,
    20,
    '..xxxx../.xx..xx./xx....xx/.....xx./....xx../...xx.../...xx.../......../...xx.../...xx...',
    { x: PAPER[4]! },
  )
  return p
}
/** A rod of turned wood with brass at its ends. */
const rod = (lit: number) =>
  new Picture(12, 96).each((x, y) => {
    // `end` is the distance to the nearer end, so both ends are turned alike: half width 3 for two
    // rows, 5 for the four brass rows, 3.5 for two more, then 4.5 along the shaft.
    const end = Math.min(y, 95 - y),
      half = end < 2 ? 3 : end < 6 ? 5 : end < 8 ? 3.5 : 4.5,
      u = (x - 5.5) / half
    if (Math.abs(u) > 1) return undefined
    // `u` runs from -1 at the left side to 1 at the right, and `lit` sets how strongly the light
    // favours the left. With `lit` 1 the left side gets 0.77 and the right falls below zero and is
    // clamped; at the centre it is 0.62.
    const v = clamp(0.62 - u * lit * 0.5 - u * u * 0.35)
    return [end >= 2 && end < 6 ? tone('straw', 1 + v * 4) : tone('wood', 0.6 + v * 5), 1]
  })
function tab(on: boolean) {
  // The border colour needs no `!`, because an undefined one would fall back to the default of
  // `card`.
  const p = card(64, 24, on ? SEAL[1] : PAPER[0])
  if (!on) return p
  return inset(p, 2, SEAL[2]!)
}

/**
 * The values are functions, so a piece is painted when it is called for and not when the module
 * loads.
 */
export const INTERFACE_PIECES: Record<string, () => Picture> = {
  nameplate: () => {
    const p = inset(inset(card(240, 44, hex('6b4740')), 2, hex('ad8058')), 5, PAPER[1]!)
    // The two ornaments mirror each other, as 229 is 239 - 10. Each is three rows of three pixels,
    // growing darker from tone 4 to 2.
    for (const x of [10, 229]) for (let k = 0; k < 3; k++) p.rect(x - 1, 20 + k, 3, 1, tone('wood', 4 - k))
    return p
  },
  seal: () => seal(64),
  seal_dn: () => seal(64, true),
  unknown,
  aff1: () => bloom(1),
  aff2: () => bloom(2),
  aff3: () => bloom(3),
  panel: () => inset(card(96, 96, hex('8d6249')), 3, PAPER[1]!),
  scroll_l: () => rod(1),
  scroll_r: () => rod(0.6),
  tab_on: () => tab(true),
  tab_off: () => tab(false),
}

/** Morning over the hills, the middle left to mist: a place for a new cat to appear. */
export function creationGround() {
  const p = sky().blit(farHills(), 0, 8).blit(middleHills(), 0, 14),
    { w } = p
  // The mist is laid over sky and hills, but before the near hill, which therefore stays clear.
  // `away` grows from the point at half width and y 165. The rounding gives steps of a sixth: 0.5
  // with no dither makes 5/6, and so an opacity of 0.75; the most it can reach is 0.9.
  p.each((x, y) => {
    const away = Math.hypot((x - w / 2) / 190, (y - 165) / 150) + (clouds(x / 50, y / 9, 5) - 0.5) * 0.5
    return [hex('fbf2da'), clamp(Math.round((1.15 - away) * 7 + bayer(x, y)) / 6) * 0.9]
  })
  return p.blit(nearHill(), 0, 0)
}

/** Seen into, from above. */
function pan() {
  const p = new Picture(96, 96).each((x, y) => {
    const r = Math.hypot(x - 47.5, y - 47.5)
    if (r > 46) return undefined
    // `lit` is highest at the upper left. The rim uses it directly and the floor uses `1 - lit`,
    // so the floor brightens on the opposite side, and that makes the pan look hollow.
    const lit = clamp(0.5 - ((x - 47.5) * 0.5 + (y - 47.5) * 0.7) / 90)
    if (r > 40) return [tone('iron', 1 + lit * 3.4 + (r < 41.5 ? -1 : 0)), 1]
    return [tone('iron', 0.4 + (1 - lit) * 2 * (r / 40) + bayer(x, y) * 0.5), 1]
  })
  // A glint on the upper left at radius 33. A step of 0.02 radians is about 0.66 pixels there,
  // short enough to leave no holes in the arc.
  for (let a = -2.5; a < -1.5; a += 0.02)
    p.put(47.5 + Math.cos(a) * 33, 47.5 + Math.sin(a) * 33, tone('iron', 4))
  return p.rim(0.55, 0.8)
}
/** The bowl that waits on the floor, 32 × 24, filled. */
function floorBowl(fill: (i: Icon) => void) {
  const i = new Icon(32, 24)
  // Outside, rim and dark inside are painted in that order, and `fill` comes last, so the food
  // lies on top of the inside.
  i.on('blue', 3)
    .poly('4,10 28,10 26,19 22,22 10,22 6,19')
    .on('blue', 4)
    .blob(16, 10, 13, 6)
    .on('blue', 2)
    .blob(16, 10.5, 10.5, 4.4)
  fill(i)
  return i.render()
}
export const COOKING_PIECES: Record<string, () => Picture> = {
  pot_disc: pan,
  seal_done: () => {
    const p = seal(48)
    stamp(
      p,
      12,
      12,
      '....xx....xx..../....xx....xx..../.xx.xx....xx.xx./.xx.xx....xx.xx./.xx..........xx./................/.....xxxxxx...../...xxxxxxxxxx.../..xxxxxxxxxxxx../..xxxxxxxxxxxx../..xxxxxxxxxxxx../...xxxx..xxxx.../................',
      { x: PAPER[4]! },
    )
    return p
  },
  bowl_fish: () =>
    floorBowl((i) =>
      i
        .on('rice', 4)
        .blob(16, 10, 9, 3.4)
        .on('blue', 3)
        .poly('19,8 25,4 25,12')
        .on('blue', 4)
        .blob(14, 8.5, 6.4, 3)
        .on('ink', 0)
        .dot(0, '10,8'),
    ),
  bowl_meat: () =>
    floorBowl((i) =>
      i
        .on('rice', 4)
        .blob(16, 10, 9, 3.4)
        .on('wood', 3)
        .blob(12, 8.5, 3.6, 2.8)
        .on('wood', 3)
        .blob(19, 9, 3.6, 2.6)
        .on('wood', 4)
        .blob(15.5, 6.5, 3.4, 2.4),
    ),
}

/** The drop over the icon of damp grain. */
export const dampBadge = () => {
  // The drop is a round belly with a tapering top in the same blue; the top reaches down to y 6,
  // well into the belly, so the two join.
  const i = new Icon(12)
  i.on('blue', 3).blob(6, 7.4, 3.6, 3.4).poly('5,1 7,1 9,6 3,6').dot(5, '4,7 4,8 5,5')
  return i.render()
}
