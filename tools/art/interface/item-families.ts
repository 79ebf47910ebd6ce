/** Families of item icons: one line makes a new member. */
import type { Icon, Pt } from '../kit/icon'
import type { RampName } from '../kit/palette'

/** Shapes laid on an icon, back to front. */
export type Draw = (i: Icon) => unknown

/** Cloth pouch with a tied neck and a picture on its belly. */
export const pouch =
  (cloth: RampName, tone: number, emblem: Draw): Draw =>
  (i) => {
    i.on(cloth, tone)
      .poly('5,3 8,2 10,3 12,2 14,3 16,2 19,3 14,8 10,8')
      .on(cloth, tone)
      .poly('9,7 15,7 20,12 21,18 18,22 6,22 3,18 4,12')
    i.on('straw', 4).box(9, 6, 6, 2).dot(4, '15,8 16,9')
    i.on('cream', 4).blob(12, 15, 5.2, 4.8)
    emblem(i)
  }
interface FishLook {
  back: RampName
  tone: number
  belly?: RampName
  fin?: RampName
  long: number
  deep: number
  mark?: Draw
  /** Fins and barbels that tell it by its outline. */
  behind?: Draw
}
/** Fish swimming to the upper left. */
export const fish =
  ({ back, tone, belly = 'rice', fin = back, long, deep, mark, behind }: FishLook): Draw =>
  (i) => {
    const a = 0.24,
      c = Math.cos(a),
      s = Math.sin(a),
      P = (u: number, v: number): Pt => [10 + u * c - v * s, 11.5 + u * s + v * c]
    /** Half the body's depth at u: a blunt head, deepest before the middle, thin where the tail begins. */
    const half = (u: number) => {
      const t = (u + long) / (2 * long)
      return Math.max(t > 0.5 ? 1.2 : 0, deep * Math.sin(Math.PI * t ** 0.72) ** 0.8)
    }
    const root = long * 0.8
    behind?.(i)
    i.on(fin, tone + 1).poly([
      P(root - 1, -1),
      P(root + 4.6, -5.6),
      P(root + 3, 0),
      P(root + 4.6, 5.6),
      P(root - 1, 1),
    ])
    i.on(fin, tone + 1)
      .poly([P(-long * 0.4, -deep + 1), P(0, -deep - 3), P(long * 0.5, -deep * 0.5 - 1.5), P(long * 0.5, 0)])
      .poly([P(0, deep - 2), P(long * 0.45, deep + 1.6), P(long * 0.6, 0)])
    const body: [x: number, y: number, u: number, v: number][] = []
    for (let y = 0; y < 24; y++)
      for (let x = 0; x < 24; x++) {
        const [dx, dy] = [x + 0.5 - 10, y + 0.5 - 11.5],
          u = dx * c + dy * s,
          v = dy * c - dx * s
        if (Math.abs(u) <= long && Math.abs(v) <= half(u)) body.push([x, y, u, v])
      }
    i.on(back, tone)
    for (const [x, y, , v] of body) i.dot(tone + (v < -deep * 0.45 ? 0 : v < deep * 0.15 ? 1 : 2), [x, y])
    i.on(belly, 4)
    for (const [x, y, u, v] of body) if (v > half(u) - 1.8 && v > deep * 0.3) i.dot(4, [x, y])
    // the gill, and a fin behind it
    i.on(back, tone)
    for (const [x, y, u, v] of body)
      if (Math.abs(u + long * 0.3 - (v / deep) ** 2 * -1.6) < 0.6 && Math.abs(v) < deep * 0.66)
        i.dot(tone - 1, [x, y])
    i.on(fin, tone).poly([P(-long * 0.05, 0), P(long * 0.4, deep * 0.2), P(long * 0.25, deep * 0.75)])
    mark?.(i)
    const [ex, ey] = P(-long * 0.62, -deep * 0.1).map(Math.floor) as [number, number]
    i.on('rice', 5)
      .dot(5, [ex, ey], [ex, ey - 1], [ex + 1, ey], [ex + 1, ey - 1])
      .on('ink', 0)
      .dot(0, [ex, ey], [ex, ey - 1])
  }
/** Whole round fruit with stalk and leaf. */
export const fruit =
  (skin: RampName, tone: number, rx: number, ry: number, extra?: Draw): Draw =>
  (i) => {
    i.on(skin, tone).blob(12, 14, rx, ry)
    extra?.(i)
    i.on('bark', 2).line('12,5 12,7').on('leaf', 4).leaf(13, 6.5, 19, 4, 4)
  }
/** Bowl seen from slightly above; `fill` paints its content (around 12, 11). */
export const bowl =
  (glaze: RampName, tone: number, soup: RampName, soupTone: number, fill?: Draw): Draw =>
  (i) => {
    i.on(glaze, tone)
      .poly('3,11 21,11 19,17 15,20 9,20 5,17')
      .on(glaze, tone + 1)
      .blob(12, 11, 10, 4.4)
    i.on(soup, soupTone).blob(12, 11.2, 8, 3)
    fill?.(i)
    i.on(glaze, tone).box(9, 20, 6, 1)
  }
/** Flat plate with a small heap on it. */
export const dish =
  (glaze: RampName, fill: Draw): Draw =>
  (i) => {
    i.on(glaze, 2).blob(12, 17, 6, 3).on(glaze, 3).blob(12, 14.5, 10.4, 4.6).on(glaze, 4).blob(12, 13.8, 8, 3)
    fill(i)
  }
/** A young tree in a bundle of earth: what its crown looks like and what grows in it. */
export const sapling =
  (crown: RampName, tone: number, fruit?: Draw): Draw =>
  (i) => {
    i.on('bark', 3).tube('12,18 12,9', 1).on('earth', 3).poly('8,16 16,16 18,20 16,22 8,22 6,20')
    i.on('straw', 4).line('7,18 16,18', 4).line('10,16 13,21', 4)
    i.on(crown, tone - 1)
      .blob(7, 10, 4.4, 3.8)
      .on(crown, tone - 1)
      .blob(17, 9.5, 4.4, 3.8)
      .on(crown, tone)
      .blob(12, 6.5, 6, 5)
    fruit?.(i)
  }
/** Loose heap. */
export const heap =
  (ramp: RampName, tone: number, extra?: Draw): Draw =>
  (i) => {
    i.on(ramp, tone).blob(7.5, 17, 5.5, 4.2).blob(16.5, 17, 5.5, 4.2).on(ramp, tone).blob(12, 14, 6.8, 6.5)
    i.dot(tone + 2, '9,11 12,13 15,16 6,16').dot(tone - 2, '14,12 10,17 18,17 12,19')
    extra?.(i)
  }
/** Stoneware jar with a paper label. */
export const jar =
  (glaze: RampName, tone: number, lid: RampName, label: Draw): Draw =>
  (i) => {
    i.on(glaze, tone).blob(12, 14, 8, 7.6).on(glaze, tone).box(8, 5, 8, 3).on(lid, 3).blob(12, 4.5, 5, 2.8)
    i.on('red', 4).box(7, 6, 10, 1)
    i.on('cream', 4).poly('12,10 16,14 12,18 8,14')
    label(i)
  }
/** Open sack, folded rim, full of something. */
export const sack =
  (fill: RampName, tone: number): Draw =>
  (i) => {
    i.on('straw', 2).poly('5,8 19,8 20.5,18 18,21 6,21 3.5,18').on('straw', 3).blob(12, 8, 8.6, 3.6)
    i.on(fill, tone).blob(12, 6.8, 6.8, 4)
    i.on('straw', 1).line('7,13 7,18', 1).line('16,14 16,17', 1)
  }
export const log = (i: Icon, x: number, y: number) => {
  i.on('bark', 3)
    .tube(
      [
        [x + 11, y - 2],
        [x, y],
      ],
      3.1,
    )
    .line(
      [
        [x + 4, y + 1],
        [x + 9, y],
      ],
      1,
    )
    .on('wood', 5)
    .blob(x, y, 2.9, 3.3)
    .on('wood', 3)
    .dot(3, [Math.floor(x), Math.floor(y)], [Math.floor(x) - 1, Math.floor(y)])
}
export const culm = (
  i: Icon,
  x: number,
  top: number,
  bottom: number,
  ramp: RampName = 'bamboo',
  tone = 3,
) => {
  i.on(ramp, tone).box(x, top, 4, bottom - top)
  for (let y = top + 4; y < bottom - 1; y += 6)
    i.dot(tone + 2, [x, y], [x + 1, y], [x + 2, y], [x + 3, y]).dot(
      tone - 2,
      [x, y + 1],
      [x + 1, y + 1],
      [x + 2, y + 1],
      [x + 3, y + 1],
    )
}
export const stones = (i: Icon, ramp: RampName, tone: number) =>
  i
    .on(ramp, tone)
    .blob(15.5, 11, 5.8, 5.2)
    .on(ramp, tone)
    .blob(8, 13.5, 5.8, 5.4)
    .on(ramp, tone)
    .blob(16, 17.3, 4.8, 3.6)
export const ingot =
  (ramp: RampName, tone = 3): Draw =>
  (i) => {
    i.on(ramp, tone - 1)
      .poly('3,12 7,8 21,8 21,14 17,18.5 3,18.5')
      .on(ramp, tone + 1)
      .poly('7,7 19,7 16,12 4,12')
    i.on(ramp, tone)
      .poly('4,12 16,12 17,18 3,18')
      .dot(tone + 2, '6,14 7,14 8,14 6,15')
  }
export const radishMini: Draw = (i) => {
  i.on('leaf', 4)
    .dot(4, '11,11 13,11 12,12 10,11')
    .on('berry', 3)
    .blob(12, 15, 2.6, 2.6)
    .dot(2, '11,18 12,18')
}
