/** Rats, low and long: legs over 3 px would make crabs of them. Whoever goes to the left is mirrored by the game. */
import { at, type Paint, sheetOf } from '../../characters/animal-rig'
import type { Icon } from '../../kit/icon'
import type { RampName } from '../../kit/palette'
import { edgeLight } from '../../kit/light'
import type { Picture } from '../../kit/picture'

/**
 * side paints for a width of 24 and shifts the rest by w - 24, so w must not be less.
 */
interface Coat {
  ramp: RampName
  belly: RampName
  /** Size of a cell, and how much thicker the body is. */
  w: number
  h: number
  fat: number
  /** A hamster has hardly any tail. */
  tail: number
}
const COATS = {
  A01: { ramp: 'iron', belly: 'rice', w: 24, h: 20, fat: 0, tail: 1 },
  A02: { ramp: 'orange', belly: 'cream', w: 24, h: 20, fat: 0.7, tail: 0.25 },
  A03: { ramp: 'straw', belly: 'cream', w: 28, h: 22, fat: 0.9, tail: 1 },
} satisfies Record<string, Coat>

const side =
  (c: Coat, { run = 1, nose = 0, up = 0, shut = false } = {}): Paint =>
  (i, turn) => {
    // The body sits 6.4 above the cell's bottom, and the absolute sine lifts it twice per turn.
    // run scales bob and stride alike, so 0 stops both.
    const y = c.h - 6.4 - Math.abs(Math.sin(turn)) * 0.7 * run,
      x = c.w - 24,
      wag = Math.sin(turn)
    // Up to 0.5 the tail is a stump here, and the other poses leave it out. The tip stays near x =
    // 1 while the root moves with x, so a wider cell gets a longer tail.
    if (c.tail > 0.5)
      i.on('skin', 2).line(
        [at(6 + x, y + 1), at(4, y + 1 + wag), at(2, y - wag * 1.4), at(1, y - 2 - wag)],
        3,
      )
    else i.on('skin', 3).blob(4.6 + x, y, 1.2)
    for (const [px, k] of [
      [8.4, 0],
      [16, 2.6],
    ] as const) {
      // The two legs of a pair swing opposite ways, one of them darker. At turn 0 the first pair
      // reaches 1.9, or 3.23 when run is 1.7.
      const reach = Math.cos(turn + k) * 1.9 * run
      i.on('skin', 1).tube([
        [px + x, y + 2, 1],
        [px + x - reach, c.h - 2, 0.8],
      ])
      i.on('skin', 3).tube([
        [px + 1.4 + x, y + 2, 1],
        [px + 1.4 + x + reach, c.h - 1.7, 0.8],
      ])
    }
    // Painted after the legs, so that it hides where they join.
    i.on(c.ramp, 3).tube([
      [8.6 + x, y - 0.4 - c.fat * 0.4, 4 + c.fat],
      [14 + x, y - 0.2 - up, 3.5 + c.fat * 0.7],
      [18.4 + x, y + 0.6 + nose - up * 2, 2.3 + c.fat * 0.2],
      [21 + x, y + 1.4 + nose - up * 2.4, 1.1],
    ])
    i.on(c.belly, 4).tube([
      [9 + x, y + 3 + c.fat * 0.4, 1],
      [14 + x, y + 2.8, 1],
    ])
    const Y = y + nose - up * 2
    i.on('skin', 3).blob(15.6 + x, Y - 3.2 - c.fat * 0.4, 1.8)
    i.on('berry', 3).dot(3, at(21.6 + x, Y + 0.6))
    i.on('ink', 0).dot(0, at(18.2 + x, Y - 0.8))
    if (!shut) i.dot(4, at(17.6 + x, Y - 1.6))
  }
const along =
  (c: Coat, away: boolean): Paint =>
  (i, turn) => {
    const x = c.w / 2,
      sway = Math.sin(turn) * 0.8,
      lift = (p: number) => Math.max(0, Math.sin(turn + p)) * 1.4
    // d is the way the tail runs: -1 up the cell, 1 down.
    const tail = (y: number, d: number) => {
      if (c.tail > 0.5)
        i.on('skin', 2).line(
          [at(x - 0.5, y), at(x - 0.5 + sway, y + d * 2), at(x - 0.5 + sway * 2.4, y + d * 4)],
          3,
        )
    }
    const head = () => {
      const y = away ? c.h - 13 : c.h - 6
      for (const d of [-1, 1]) i.on('skin', 3).blob(x + sway + d * 3, y - 2, 1.7)
      i.on(c.ramp, 3).blob(x + sway, y, 3.2 + c.fat * 0.4, 3)
      if (away) return
      i.on(c.belly, 4).blob(x + sway, y + 2, 1.6, 1.2)
      i.on('ink', 0).dot(0, at(x + sway - 2.4, y - 0.4), at(x + sway + 1.4, y - 0.4))
      i.on('berry', 3).dot(3, at(x + sway - 0.5, y + 2))
    }
    // Painted from far to near: tail, feet, body, head when it faces us, and head, feet, body,
    // tail when it goes away.
    if (!away) tail(c.h - 14, -1)
    else head()
    // 3.1 is nearly half a turn, so one foot lifts while the other stands.
    for (const [d, p] of [
      [-1, 0],
      [1, 3.1],
    ] as const)
      i.on('skin', 2).blob(x + d * 3.4, c.h - 2.4 - lift(p), 1.2, 1)
    i.on(c.ramp, 3).blob(x, c.h - 7.6, 4 + c.fat, 4.8)
    if (away) tail(c.h - 4, 1)
    else head()
  }
/** Up on its hind legs: it has heard something. */
const listens =
  (c: Coat): Paint =>
  (i, turn) => {
    // look is -1, 0 or 1 whole pixel and moves the head alone; the body stays put.
    const x = c.w / 2 - 1,
      y = c.h - 2,
      look = Math.round(Math.sin(turn))
    if (c.tail > 0.5) i.on('skin', 2).line([at(x - 3, y - 1), at(x - 7, y - 1), at(x - 9, y - 3)], 3)
    i.on('skin', 2).blob(x + 1.6, y - 0.4, 2.6, 1)
    i.on(c.ramp, 3).tube([
      [x, y - 4, 3.8 + c.fat],
      [x + 1, y - 9, 2.7 + c.fat * 0.5],
    ])
    i.on(c.belly, 4).tube([
      [x + 2.4, y - 3.4, 1.5],
      [x + 2.4, y - 8, 1],
    ])
    i.on('skin', 3).blob(x - 1 + look, y - 14, 1.7)
    i.on(c.ramp, 3).tube([
      [x + 1 + look, y - 11.6, 2.7],
      [x + 4.4 + look, y - 11, 1.2],
    ])
    i.on('ink', 0).dot(0, at(x + 1.8 + look, y - 12.6))
    i.on('berry', 3).dot(3, at(x + 5 + look, y - 11.4))
  }
/** On its back, paws in the air. */
const caught =
  (c: Coat): Paint =>
  (i, turn) => {
    // kick switches between 0 and 1, and the paws take turns: two stretch while two are drawn in.
    const x = c.w / 2,
      y = c.h - 5,
      kick = Math.sin(turn) > 0 ? 1 : 0
    if (c.tail > 0.5) i.on('skin', 2).line([at(x - 6, y + 1), at(x - 9, y), at(x - 11, y - 2 - kick)], 3)
    i.on(c.ramp, 2).tube([
      [x - 3, y + 0.6, 3.8 + c.fat],
      [x + 4, y + 0.8, 3],
      [x + 8, y + 1.6, 1.3],
    ])
    i.on(c.belly, 4).tube([
      [x - 3, y - 1, 2.1],
      [x + 3, y - 0.6, 1.7],
    ])
    for (const [d, k] of [
      [-5, kick],
      [-2, 1 - kick],
      [2, kick],
      [4, 1 - kick],
    ] as const)
      i.on('skin', 3).line([at(x + d, y - 2), at(x + d + k, y - 4 - k)], 3)
    cross(i, x + 4.6, y + 0.4)
  }
const cross = (i: Icon, x: number, y: number) =>
  i.on('ink', 0).dot(0, at(x - 1, y - 1), at(x, y), at(x + 1, y + 1), at(x + 1, y - 1), at(x - 1, y + 1))

/**
 * An entry is a row: its number of frames, then its painter. Their order is the order of poses, so
 * one put in the middle shifts those after it. The fourth row holds the legs at turn 0 and moves
 * the head alone, nose going between -0.1 and 1.7.
 */
const sheet = (c: Coat): Picture =>
  sheetOf(c.w, c.h, 4, [
    [4, along(c, false)],
    [4, side(c)],
    [4, along(c, true)],
    [4, (i, turn) => side(c, { run: 0, nose: 0.8 + Math.sin(turn) * 0.9 })(i, 0, 0)],
    [2, listens(c)],
    [4, side(c, { run: 1.7, up: 0.3 })],
    [2, caught(c)],
  ])
/**
 * Makes one sheet per coat under the coat's own key; edgeLight is applied to the finished sheet.
 */
export const rats = () =>
  Object.fromEntries(
    Object.entries(COATS).map(([key, coat]) => [key, edgeLight(sheet(coat), [255, 240, 206], 0.5)]),
  )
