/** The mountain's wild animals. Whoever goes to the left is the right view mirrored by the game. */
import type { Pt } from '../kit/icon'
import { job } from '../kit/job'
import { stamp, tone } from '../kit/picture'
import { sheetOf, leg, at, eye, type Paint, type Over } from './animal-rig'

interface Boar {
  /** The head, from where it is when the animal walks. */
  head?: Pt
  stride?: number
  /**
   * Pushes chest, near foreleg and head forward by this many pixels, while the rump stays put.
   */
  lean?: number
  shut?: boolean
}
/**
 * Takes the row's settings first and hands back the painter for its frames. Parts go on from far
 * to near (far legs, tail, trunk, near legs, head), since later shapes cover earlier ones.
 */
const boarRight =
  ({ head: [hx, hy] = [0, 0], stride = 4, lean = 0, shut }: Boar = {}): Paint =>
  (i, turn) => {
    // The absolute sine lifts the body twice in one turn, by up to 1.2, so y runs between 25.8 and
    // 27; the foot heights given to leg leave the bob out.
    const bob = Math.abs(Math.sin(turn)) * 1.2,
      y = 27 - bob
    leg(i, 'dark', 1, [21, y + 4], 43, turn + 2.4, stride, 1.7, 'ink')
    leg(i, 'dark', 1, [40, y + 5], 43, turn + 5.4, stride, 1.7, 'ink')
    i.on('bark', 1).tube([
      [13, y - 3, 0.9],
      [9, y - 1 + Math.sin(turn * 2), 0.8],
      [8, y + 4, 1.1],
    ])
    i.on('bark', 2)
      .blob(25, y + 1, 14, 9.6)
      .on('bark', 2)
      .blob(35 + lean, y - 0.5, 12, 11.4)
    // bristles along the back
    i.on('dark', 1)
    // Thirteen strokes, from x 16 to 42.4 without lean. The sine makes the crest highest near the
    // middle: top is y - 7.4 at k 0, about y - 10.8 at k 6 and y - 7.9 at k 12. The lean is shared
    // out by k, so the crest stretches with the chest instead of breaking off.
    for (let k = 0; k < 13; k++) {
      const x = 16 + k * 2.2 + lean * (k / 13),
        top = y - 7.4 - Math.sin((k / 12) * 3) * 3.4
      i.line([at(x, top + 2), at(x - 1.6, top - (k & 1))], k & 1 ? 1 : 2)
    }
    leg(i, 'bark', 2, [18, y + 5], 43.6, turn, stride, 1.9, 'ink')
    leg(i, 'bark', 2, [37 + lean, y + 6], 43.6, turn + 3.1, stride, 1.9, 'ink')
    // The head's parts hang on this point, so moving it carries ears, snout, tusk and eye along.
    // The row with head [1, 6] and lean 3 gets x 50 and Y at y + 7.
    const [x, Y] = [46 + hx + lean, y + 1 + hy]
    i.on('bark', 2).poly([at(x - 4, Y - 5), at(x - 6, Y - 12), at(x + 1, Y - 7)])
    i.on('bark', 2)
      .blob(x, Y, 7.4, 7)
      .on('bark', 3)
      .tube([
        [x + 4, Y + 2, 4],
        [x + 10, Y + 4, 2.9],
      ])
    i.on('skin', 2)
      .blob(x + 12.4, Y + 4, 1.8, 3)
      .dot(0, at(x + 12, Y + 3), at(x + 12, Y + 5))
    i.on('cream', 4).line([at(x + 7, Y + 6), at(x + 9, Y + 3), at(x + 9, Y + 1)], 5)
    i.on('dark', 1).poly([at(x - 3, Y - 4), at(x - 3, Y - 11), at(x + 2, Y - 5)])
    if (shut) i.on('ink', 0).line([at(x + 2, Y - 1), at(x + 4, Y - 1)], 0)
    else eye(i, x + 3, Y - 2)
  }
const boarDown =
  (low = 0, stride = 2.6): Paint =>
  (i, turn) => {
    // lift clamps the negative half of the sine to 0, so a foot rests for half the turn and rises
    // by at most stride in the other half.
    const bob = Math.abs(Math.sin(turn)) * 1.2,
      y = 24 - bob,
      lift = (p: number) => Math.max(0, Math.sin(turn + p)) * stride
    for (const [x, p, s] of [
      [25, 2, 1],
      [39, 5, 1],
    ] as const)
      i.on('dark', s).tube([
        [x, 34, 2.4],
        [x, 41 - lift(p), 1.8],
      ])
    i.on('bark', 2).blob(32, y, 13, 12)
    i.on('dark', 1)
    // The k * k terms bend the row of bristles over the back: the middle stroke starts at y - 9,
    // the outermost ones, at k -5 and 5, at y - 6.5.
    for (let k = -5; k < 6; k++)
      i.line([at(32 + k * 1.6, y - 9 + k * k * 0.1), at(32 + k * 2, y - 13 + k * k * 0.18)], k & 1 ? 1 : 2)
    for (const [x, p] of [
      [23, 0],
      [41, 3.1],
    ] as const) {
      i.on('bark', 2).tube([
        [x, 33, 2.7],
        [x, 42.6 - lift(p), 2],
      ])
      i.on('ink', 0).blob(x, 43.6 - lift(p), 2.3, 1.1)
    }
    const Y = y + 7 + low
    for (const d of [-1, 1])
      i.on('dark', 2).poly([at(32 + d * 4, Y - 6), at(32 + d * 11, Y - 12), at(32 + d * 9, Y - 3)])
    i.on('bark', 3)
      .blob(32, Y, 8.6, 7.6)
      .on('bark', 3)
      .blob(32, Y + 5, 5, 4.6)
    for (const d of [-1, 1])
      i.on('cream', 4).line([at(31.6 + d * 5, Y + 7), at(31.6 + d * 7, Y + 4), at(31.6 + d * 7, Y + 2)], 5)
    i.on('skin', 2)
      .blob(32, Y + 7, 3.8, 2.8)
      .dot(0, at(30, Y + 6.6), at(33, Y + 6.6))
    i.on('ink', 0).dot(0, at(27, Y - 1), at(27, Y), at(36, Y - 1), at(36, Y))
  }
/**
 * Seen from behind the order turns round: ears and head first, then legs and trunk over them, and
 * the tail on top.
 */
const boarUp =
  (stride = 2.6): Paint =>
  (i, turn) => {
    const bob = Math.abs(Math.sin(turn)) * 1.2,
      y = 26 - bob,
      lift = (p: number) => Math.max(0, Math.sin(turn + p)) * stride
    for (const d of [-1, 1])
      i.on('dark', 2).poly([at(32 + d * 4, y - 9), at(32 + d * 9, y - 17), at(32 + d * 10, y - 8)])
    i.on('bark', 2).blob(32, y - 7, 9, 7)
    for (const [x, p] of [
      [24, 0],
      [40, 3.1],
    ] as const) {
      i.on('bark', 1).tube([
        [x, 33, 2.9],
        [x, 42.6 - lift(p), 2],
      ])
      i.on('ink', 0).blob(x, 43.6 - lift(p), 2.3, 1.1)
    }
    i.on('bark', 2).blob(32, y + 1, 13.4, 12)
    i.on('dark', 1)
    for (let k = 0; k < 8; k++)
      i.line([at(32, y - 12 + k * 2), at(31 + (k & 1) * 2, y - 14 + k * 2)], k & 1 ? 1 : 2)
    i.on('dark', 1).tube([
      [32, y + 1, 1],
      [32 + Math.sin(turn) * 2.4, y + 8, 0.9],
      [32 + Math.sin(turn) * 3.4, y + 10, 1.4],
    ])
  }
const DUST = { a: tone('earth', 5), b: tone('earth', 4), c: tone('earth', 3) }
const dust =
  (x: number): Over =>
  (p, k) => {
    stamp(p, x + (k & 1) * 2, 40 - (k % 3), '.aa/abbb/.bbc', DUST)
    stamp(p, x - 4 - k, 37 - k, '.a/bb', DUST)
  }
/**
 * Clods with dx above 2 fly right by half a pixel a frame, the others left by a whole one: by k 2
 * the clod from 60 is at 61 and the one from 56 at 54. Odd frames double dy, which makes them
 * jump.
 */
const clods: Over = (p, k) => {
  for (const [dx, dy] of [
    [0, 0],
    [4, -3],
    [-3, -5],
    [7, -1],
  ] as const)
    stamp(p, 56 + dx - k * (dx > 2 ? -0.5 : 1), 40 + dy * (1 + (k & 1)), 'cb/bc', {
      b: tone('soil', 3),
      c: tone('soil', 1),
    })
  stamp(p, 50, 43, '.cbbbbbbc./cbcbbcbbbc', { b: tone('soil', 3), c: tone('soil', 1) })
}
const stars: Over = (p, k) => {
  for (const n of [0, 1, 2]) {
    // Three stars a third of a turn apart. Each frame adds a twelfth, so after the row's four
    // frames every star stands where the next one began and the loop closes without a jump.
    const a = (n / 3 + k / 12) * 6.283
    stamp(p, Math.round(47 + Math.cos(a) * 9), Math.round(11 + Math.sin(a) * 3), '.a/aba/.a', {
      a: tone('gold', 4),
      b: tone('gold', 6),
    })
  }
}
/**
 * Each row gives its number of cells, its painter and, if wanted, something stamped over it. The
 * last two rows call boarRight with turn 0 to freeze the body, and work the real turn into the
 * head alone.
 */
const boar = () =>
  sheetOf(64, 48, 6, [
    [6, boarDown()],
    [6, boarRight()],
    [6, boarUp()],
    [4, boarDown(4, 4.4), (p, k) => stamp(p, 14 + (k & 1) * 34, 38, '.aa/abbb', DUST)],
    [4, boarRight({ head: [1, 6], stride: 8, lean: 3 }), dust(3)],
    [4, boarUp(4.4), (p, k) => stamp(p, 14 + (k & 1) * 34, 40, '.aa/abbb', DUST)],
    [4, (i, turn) => boarRight({ head: [-1, 8 + Math.sin(turn) * 1.6], stride: 0 })(i, 0, 0), clods],
    [4, (i, turn) => boarRight({ head: [Math.cos(turn) * 1.5, 4], stride: 0, shut: true })(i, 0, 0), stars],
  ])

/**
 * Where the cosine is 1, hip and neck stand at 14.2 and 24.8 and the back arches by 5.4; where it
 * is -1, they part to 11.8 and 27.2 and the back is almost flat.
 */
const weaselRight =
  (prey = false): Paint =>
  (i, turn) => {
    // the long back arches and stretches
    const arch = 2.6 + Math.cos(turn) * 2.8,
      y = 22,
      [hip, neck] = [13 + Math.cos(turn) * 1.2, 26 - Math.cos(turn) * 1.2]
    i.on('autumn', 1).tube([
      [hip - 2, y, 1.8],
      [6, y + 1 - Math.sin(turn) * 2, 2.2],
      [1.8, y - 1 - Math.sin(turn) * 2, 1.2],
    ])
    for (const [x, p] of [
      [hip + 1, 2.6],
      [neck, 5.6],
    ] as const)
      leg(i, 'autumn', 1, [x, y + 2], 28.6, turn + p, 3, 0.9)
    i.on('autumn', 3).tube([
      [hip, y + 1, 3.6],
      [(hip + neck) / 2, y - arch, 3.3],
      [neck, y, 3.3],
      [neck + 4, y - 3, 2.8],
    ])
    i.on('cream', 4).tube([
      [neck + 1, y + 2, 1.4],
      [neck + 5, y - 0.6, 1.3],
    ])
    for (const [x, p] of [
      [hip - 1, 0],
      [neck + 1, 3.1],
    ] as const)
      leg(i, 'autumn', 2, [x, y + 2.4], 28.8, turn + p, 3, 1)
    const [x, Y] = [neck + 6, y - 4]
    i.on('autumn', 2)
      .blob(x - 2, Y - 3, 1.5)
      .on('autumn', 3)
      .blob(x, Y, 3.6, 3)
      .on('cream', 4)
      .blob(x + 3, Y + 1, 1.9, 1.3)
    i.on('ink', 0).dot(0, at(x + 0.4, Y - 1), at(x + 4, Y))
    if (prey)
      i.on('blue', 3)
        .blob(x + 4, Y + 4, 2.2, 3.2)
        .poly([at(x + 2, Y + 9), at(x + 6, Y + 9), at(x + 4, Y + 5)])
  }
const weaselAlong =
  (away: boolean): Paint =>
  (i, turn) => {
    const sway = Math.sin(turn) * 1.6,
      lift = (p: number) => Math.max(0, Math.sin(turn + p)) * 2
    // A closure, because the head has to be painted before the trunk when the weasel goes away and
    // after it when it comes nearer.
    const head = () => {
      const y = away ? 8 : 21
      for (const d of [-1, 1]) i.on('autumn', 2).blob(20 + sway + d * 3.4, y - 3, 1.6)
      i.on('autumn', 3).blob(20 + sway, y, 4.4, 3.8)
      if (!away) {
        i.on('cream', 4).blob(20 + sway, y + 2, 2.6, 1.8)
        i.on('ink', 0).dot(0, at(17.6 + sway, y - 1), at(21.6 + sway, y - 1), at(19.6 + sway, y + 1))
      }
    }
    if (away) head()
    else
      i.on('autumn', 1).tube([
        [20 - sway, 11, 2],
        [20 - sway * 2, 6, 2],
        [20 - sway * 3, 3.4, 1.2],
      ])
    for (const [x, p] of [
      [16, 0],
      [24, 3.1],
    ] as const)
      i.on('autumn', 1).tube([
        [x, 22, 1.4],
        [x, 28 - lift(p), 1.2],
      ])
    // Both ends shift by sway in opposite directions around a fixed middle at x 20, so a sway of
    // 1.6 gives 18.4, 20 and 21.6: a bend instead of a sideways slide.
    i.on('autumn', 3).tube([
      [20 - sway, away ? 23 : 12, 4],
      [20, 18, 4.2],
      [20 + sway, away ? 13 : 20, 3.6],
    ])
    if (away)
      i.on('autumn', 1).tube([
        [20 - sway, 23, 2],
        [20 - sway * 2.4, 27, 2],
        [20 - sway * 3, 29, 1.2],
      ])
    else head()
  }
/** Up on its hind legs, looking round. */
const weaselStands: Paint = (i, turn) => {
  const look = Math.sin(turn) * 1.4
  i.on('autumn', 1).tube([
    [17, 27, 2],
    [10, 28, 2],
    [5, 26.5, 1.2],
  ])
  i.on('autumn', 3)
    .tube([
      [20, 26, 4.4],
      [20, 18, 3.4],
      [21, 11, 2.8],
    ])
    .on('cream', 4)
    .tube([
      [22.6, 24, 1.8],
      [22.8, 13, 1.4],
    ])
  i.on('autumn', 2)
    .tube([
      [21, 16, 1.1],
      [25, 19, 0.9],
    ])
    .on('autumn', 2)
    .blob(23, 28.4, 3, 1.3)
  i.on('autumn', 2)
    .blob(19 + look, 5, 1.6)
    .on('autumn', 3)
    .blob(21.6 + look, 8, 4, 3.4)
    .on('cream', 4)
    .blob(24.8 + look, 9, 1.8, 1.3)
  i.on('ink', 0).dot(0, at(22 + look, 7), at(26 + look, 8))
}
const weasel = () =>
  sheetOf(40, 32, 6, [
    [6, weaselRight()],
    [6, weaselAlong(false)],
    [6, weaselAlong(true)],
    [4, weaselStands],
    [4, weaselRight(true)],
  ])

const FUR = 'earth'
/** Gathered it sits on its haunches; stretched it flies. */
const hareRight: Paint = (i, turn) => {
  // far runs from 0 at the start of the turn to 1 halfway, and mixed uses it to blend from the
  // gathered number to the stretched one: mixed(17, 21) is 19 at a quarter turn. up is above 0
  // only in the first half and peaks at 4 there, which puts y at 18.
  const far = 0.5 - 0.5 * Math.cos(turn),
    up = Math.max(0, Math.sin(turn)) * 4,
    mixed = (a: number, b: number) => a + (b - a) * far,
    y = 22 - up
  i.on(FUR, 3).tube([
    [mixed(17, 21), y + 3, 1.4],
    [mixed(19, 26), 28.4 - up, 1],
  ])
  i.on('rice', 4).blob(mixed(6.6, 5), y - 1, 2.3)
  i.on(FUR, 4).blob(mixed(12.6, 14), y, mixed(6.4, 7.6), mixed(5.8, 4.4))
  i.on(FUR, 3)
    .blob(mixed(10.4, 9), y + 2, 4.2, 3.8)
    .tube([
      [mixed(9, 8), y + 4, 1.7],
      [mixed(13, 4), 28.4 - up * 0.8, 1.2],
    ])
  const [x, Y] = [mixed(20.4, 22.6), y - mixed(5.6, 3.4)]
  // 0 is the far ear, plain and in tone 3; 2.4 is the near one, in tone 4 with a line inside.
  // mixed lays both back as the hare stretches.
  for (const d of [0, 2.4]) {
    i.on(FUR, d ? 4 : 3).tube([
      [x - 2 + d * 0.6, Y - 2, 1.3],
      [x - mixed(3, 7) + d, Y - mixed(9, 5.6), 1.2],
    ])
    if (d) i.on('blossom', 3).line([at(x - 1, Y - 4), at(x - mixed(1.4, 4), Y - mixed(8, 5))], 3)
  }
  i.on(FUR, 4)
    .blob(x, Y, 4.2, 3.6)
    .on('cream', 4)
    .blob(x + 2.6, Y + 1.6, 1.7, 1.2)
  i.on('ink', 0).dot(0, at(x + 0.6, Y - 1), at(x + 0.6, Y), at(x + 3.6, Y))
}
const hareAlong =
  (away: boolean): Paint =>
  (i, turn) => {
    const up = Math.max(0, Math.sin(turn)) * 4,
      y = 21 - up
    for (const d of [-1, 1]) i.on(FUR, 3).blob(16 + d * 4.6, 28 - up * 0.8, 2.2, 1.6)
    const head = () => {
      const Y = away ? y - 7 : y - 4
      for (const d of [-1, 1]) {
        i.on(FUR, 4).tube([
          [16 + d * 2, Y - 2, 1.5],
          [16 + d * 3.4, Y - 8 + up * 0.5, 1.4],
        ])
        if (!away) i.on('blossom', 3).line([at(15.6 + d * 2.4, Y - 4), at(15.6 + d * 3.2, Y - 8)], 3)
      }
      i.on(FUR, 4).blob(16, Y, 4.8, 4)
      if (!away) {
        i.on('cream', 4)
          .blob(16, Y + 2, 2.5, 1.6)
          .on('blossom', 2)
          .dot(2, at(15.4, Y + 1))
        i.on('ink', 0).dot(0, at(12.6, Y - 1), at(12.6, Y), at(18.6, Y - 1), at(18.6, Y))
      }
    }
    if (away) head()
    i.on(FUR, 4).blob(16, y + 1, 6.2, 6)
    if (away) i.on('rice', 5).blob(16, y + 3, 2.6)
    else {
      i.on('cream', 4).blob(16, y + 3, 3, 3.2)
      head()
    }
  }
const hareEats: Paint = (i, turn, frame) => {
  // Turn 0 makes far and up 0, which holds the hare in its gathered pose; only the sprig below
  // moves.
  hareRight(i, 0, 0)
  const y = 19 + (frame & 1)
  i.on('sprout', 3)
    .tube([
      [25, y, 0.7],
      [27.4, y + 4 + Math.sin(turn), 0.6],
    ])
    .on('leaf', 4)
    .leaf(26, y + 2, 29, y - 1, 2.4)
}
const hare = () =>
  sheetOf(32, 32, 6, [
    [6, hareAlong(false)],
    [6, hareRight],
    [6, hareAlong(true)],
    [4, hareEats],
  ])

export default job('mountain animals', () => ({
  'v116/anim/a_boar.webp': boar(),
  'v116/anim/a_weasel.webp': weasel(),
  'v116/anim/a_hare.webp': hare(),
}))
