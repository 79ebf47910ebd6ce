/** The watchdog. Seen from his right side; the game mirrors him. */
import { at, leg, type Paint, sheetOf } from '../../characters/animal-rig'
import type { Icon } from '../../kit/icon'
import { edgeLight } from '../../kit/light'

const COAT = 'straw'
interface Pose {
  /**
   * Lowers the head by 6 pixels per unit, so 1.5 brings it down 9 and a negative value raises it.
   */
  nose?: number
  /**
   * Leg swing, which also sets how far the body bobs.
   */
  stride?: number
  /**
   * Pixels by which the muzzle lifts. Any value other than 0 also opens the lower jaw.
   */
  bark?: number
  /**
   * Sideways sway of the tail; the tip moves twice as far as the middle.
   */
  wag?: number
  sits?: boolean
  /**
   * Pixels by which the ear is raised.
   */
  ears?: number
}
/**
 * Muzzle and nose tip share the bark offset, so they lift together while the skull stays in place.
 */
const head = (i: Icon, x: number, y: number, { bark = 0, ears = 0 }: Pose) => {
  i.on(COAT, 2).blob(x, y, 6, 5.6)
  i.on('cream', 4).tube([
    [x + 3, y + 2, 2.9],
    [x + 7, y + 3 - bark, 2.3],
  ])
  if (bark) {
    i.on('cream', 3).tube([
      [x + 3, y + 4, 1.8],
      [x + 6.4, y + 5.6, 1.5],
    ])
    i.on('red', 3).dot(3, at(x + 5, y + 4.4), at(x + 6, y + 4.6))
  }
  i.on('ink', 0).blob(x + 9.2, y + 1.8 - bark, 1.4, 1.2)
  i.on('wood', 2).poly([
    at(x - 4, y - 5 - ears),
    at(x - 1, y - 6 - ears),
    at(x, y + 1 - ears),
    at(x - 3, y + 3 - ears),
    at(x - 5, y - ears),
  ])
  i.on('ink', 0)
    .blob(x + 2.5, y - 1, 1, 1.4)
    .dot(4, at(x + 2, y - 2))
}
/**
 * Builds a painter for one pose. Ears and bark travel through the rest object to head; the other
 * values shape the body here.
 */
const side =
  ({ nose = 0.2, stride = 3.4, wag = 0, ...more }: Pose = {}): Paint =>
  (i, turn) => {
    // The body is highest when the legs are farthest apart: a stride of 3.4 lifts it by 0.68 at
    // most.
    const y = 21 - Math.abs(Math.sin(turn)) * stride * 0.2,
      w = wag * Math.sin(turn * 2)
    i.on(COAT, 2).tube([
      [12, y - 1, 2.4],
      [7 + w, y - 6, 2.4],
      [6 + w * 2, y - 11, 2.2],
      [10 + w * 2, y - 13, 1.8],
    ])
    // The far legs come before the body and in a lower tone, the near legs after it, which gives
    // depth. The phase offsets keep the four legs from moving together.
    leg(i, COAT, 1, [15, y + 5], 36, turn + 2.4, stride, 1.5)
    leg(i, COAT, 1, [29, y + 5], 36, turn + 5.4, stride, 1.5)
    i.on(COAT, 2)
      .blob(17, y + 1, 7.6, 6.4)
      .on(COAT, 2)
      .tube([
        [16, y, 6],
        [28, y + 0.5, 6.6],
      ])
    i.on('cream', 4).blob(27, y + 5, 5, 2.2)
    leg(i, COAT, 2, [16, y + 5], 36.6, turn, stride, 1.7)
    leg(i, COAT, 2, [30, y + 5], 36.6, turn + 3.1, stride, 1.7)
    // With nose at 0.2 and y at 21, the head's centre sits at 18.2.
    const [x, Y] = [35.6, y - 4 + nose * 6]
    i.on(COAT, 2).tube([
      [30, y - 2, 5],
      [x - 1, Y, 5],
    ])
    i.on('red', 2).tube([
      [31.5, y + 4, 1.1],
      [34.5, Y - 4, 1.1],
    ])
    head(i, x, Y, more)
  }
/**
 * Paints the dog walking toward the viewer or away. The two views share the body and legs but
 * reverse the layers at the ends.
 */
const along =
  (away: boolean): Paint =>
  (i, turn) => {
    // A foot rises during half of the turn and stands on the ground for the other half, because
    // negative sines are cut to 0.
    const lift = (p: number) => Math.max(0, Math.sin(turn + p)) * 2.4,
      sway = Math.sin(turn) * 0.8,
      x = 24
    const face = () => {
      const y = away ? 12 : 17
      for (const d of [-1, 1])
        i.on('wood', 2).poly([
          at(x + d * 3 + sway, y - 6),
          at(x + d * 8 + sway, y - 4),
          at(x + d * 7 + sway, y + 3),
        ])
      i.on(COAT, 2).blob(x + sway, y, 6.4, 6)
      if (away) return
      i.on('cream', 4).blob(x + sway, y + 3.4, 3.6, 3)
      i.on('ink', 0)
        .blob(x + sway, y + 2.4, 1.6, 1.2)
        .dot(
          0,
          at(x + sway - 3.4, y - 1),
          at(x + sway - 3.4, y),
          at(x + sway + 2.4, y - 1),
          at(x + sway + 2.4, y),
        )
    }
    // Walking away, the head is painted first and the tail last; walking toward the viewer, the
    // tail comes first and the head last.
    if (away) face()
    else
      i.on(COAT, 2).tube([
        [x, 14, 2],
        [x + sway * 3, 7, 2],
        [x + 2 + sway * 3, 4, 1.6],
      ])
    for (const [d, p] of [
      [-1, 0],
      [1, 3.1],
    ] as const)
      i.on(COAT, 1).tube([
        [x + d * 4.6, 28, 2],
        [x + d * 5, 35.4 - lift(p + 1.5), 1.7],
      ])
    i.on(COAT, 2).blob(x, 24, 7.6, 8)
    if (!away) i.on('cream', 4).blob(x, 29, 3.8, 3.4)
    // The phases are swapped against the pair behind, so diagonal legs lift at about the same
    // time.
    for (const [d, p] of [
      [-1, 3.1],
      [1, 0],
    ] as const)
      i.on(COAT, 3).tube([
        [x + d * 3.6, 29, 2],
        [x + d * 3.8, 36.6 - lift(p), 1.7],
      ])
    if (away)
      i.on(COAT, 3).tube([
        [x, 22, 2],
        [x + sway * 3, 15, 2.2],
        [x + 2 + sway * 3, 11, 1.8],
      ])
    else {
      i.on('red', 2).tube([
        [x - 5, 22.6, 1],
        [x + 5, 22.6, 1],
      ])
      face()
    }
  }
const asleep: Paint = (i, turn) => {
  // Breathing moves the back alone: the centre rises by 0.8 and the height radius grows by the
  // same amount, so the belly stays at 36.4.
  const up = Math.sin(turn) > 0 ? 0.8 : 0
  i.on(COAT, 2).blob(22, 29 - up, 14, 7.4 + up)
  i.on(COAT, 2).tube([
    [10, 31, 2.4],
    [9, 35, 2.4],
    [17, 36.4, 2],
  ])
  i.on('cream', 4).blob(24, 34, 6, 2)
  i.on(COAT, 3).tube([
    [30, 35, 1.7],
    [40, 36, 1.6],
  ])
  i.on(COAT, 2).blob(34, 30, 6, 5)
  i.on('cream', 4).tube([
    [37, 32.4, 2.6],
    [41, 33.6, 2],
  ])
  i.on('ink', 0)
    .blob(43, 32.6, 1.2, 1)
    .line([at(35, 29), at(37, 30)], 0)
  i.on('wood', 2).poly([at(29, 26), at(33, 25), at(33, 32), at(30, 33)])
}
const wags: Paint = (i, turn) => {
  // The tail swings twice per turn. Its root is fixed, the middle follows by 0.4 and the tip
  // fully.
  const w = Math.sin(turn * 2) * 5
  i.on(COAT, 2).tube([
    [13, 32, 2.2],
    [7 + w * 0.4, 27, 2.2],
    [6 + w, 21, 1.8],
  ])
  i.on(COAT, 2).blob(17, 30, 7, 6.4)
  i.on(COAT, 2).tube([
    [18, 29, 6],
    [26, 20, 5.4],
  ])
  i.on('cream', 4).tube([
    [27, 28, 2.4],
    [29, 22, 2.6],
  ])
  i.on(COAT, 3).tube([
    [27, 26, 2],
    [28, 36.4, 1.7],
  ])
  i.on(COAT, 2).blob(19, 35.4, 5, 2)
  i.on('red', 2).tube([
    [23, 19, 1.1],
    [31, 20, 1.1],
  ])
  head(i, 29, 13 + Math.sin(turn) * 0.8, { bark: 0.6 })
}

/**
 * Sniffing and barking wrap side because their pose changes with turn, so it is built anew on each
 * call. Barking hands side a turn of 0, which holds body and legs still while the jaw moves;
 * cutting the sine at 0 keeps the mouth shut for half the cycle.
 */
export const dog = () =>
  edgeLight(
    sheetOf(48, 40, 6, [
      [6, along(false)],
      [6, side()],
      [6, along(true)],
      [4, (i, turn) => side({ nose: 1.5 + Math.sin(turn) * 0.2, stride: 0.6 })(i, turn, 0)],
      [
        4,
        (i, turn) => side({ nose: -0.3, stride: 0, bark: Math.max(0, Math.sin(turn)) * 2, ears: 1 })(i, 0, 0),
      ],
      [4, side({ nose: 0, stride: 6.4, ears: 1.4 })],
      [2, asleep],
      [4, wags],
    ]),
    [255, 226, 160],
    0.4,
  )
