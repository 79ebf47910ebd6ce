/** What stands in the views. */
import { type Icon, points, type Triple } from '../../kit/icon'
import { hash } from '../../kit/noise'
import type { RampName } from '../../kit/palette'
import { W, H } from './view'

/**
 * (x, y) is the foot of the trunk. At size 1 the crown ends about 28 pixels above it; the trunk's
 * sideways bend and its width at the top do not scale.
 */
export function tree(i: Icon, x: number, y: number, ramp: RampName, t: number, size = 1) {
  i.on('bark', 3).tube([
    [x, y, 2 * size],
    [x + 1, y - 9 * size, 1.3 * size],
    [x - 1, y - 16 * size, 1],
  ])
  for (const [dx, dy, r] of points<Triple>('-7,-16,6 7,-17,6.5 -3,-23,6.5 4,-24,5.5 0,-17,7'))
    i.on(ramp, t).blob(x + dx * size, y + dy * size, r * size, r * 0.82 * size)
}
/**
 * Has a fixed size: 32 pixels up from the foot at (x, y), 15 to the left and 19 to the right.
 * Views that hang fruit on it rely on these offsets.
 */
export function bareTree(i: Icon, x: number, y: number, ramp: RampName = 'bark') {
  i.on(ramp, 2).tube([
    [x, y, 2.2],
    [x + 1, y - 12, 1.6],
    [x - 1, y - 22, 1],
    [x + 1, y - 32, 0.7],
  ])
  i.tube([
    [x, y - 12, 1.1],
    [x + 9, y - 20, 0.8],
    [x + 16, y - 29, 0.6],
  ]).tube([
    [x, y - 17, 1],
    [x - 9, y - 24, 0.8],
    [x - 12, y - 32, 0.6],
  ])
  // These twigs start on the two side branches above, and like them use the ramp set for the
  // trunk.
  i.tube([
    [x + 9, y - 20, 0.7],
    [x + 19, y - 21, 0.6],
  ]).tube([
    [x - 6, y - 22, 0.7],
    [x - 15, y - 22, 0.6],
  ])
}
/**
 * (x, y) is the lower left corner of the wall, not its middle. The wall is 24 wide and the roof
 * sticks out 4 on either side, so x = 14 gives a roof from 10 to 42.
 */
export function hut(i: Icon, x: number, y: number, { snow = false, lit = false } = {}) {
  i.on('plaster', 3)
    .box(x, y - 11, 24, 11)
    .on('wood', 2)
    .box(x + 10, y - 8, 5, 8)
  i.on(lit ? 'orange' : 'wood', lit ? 5 : 3)
    .box(x + 3, y - 8, 5, 4)
    .box(x + 17, y - 8, 5, 4)
  i.on('tile', 3).poly([
    [x - 4, y - 10],
    [x + 3, y - 20],
    [x + 21, y - 20],
    [x + 28, y - 10],
  ])
  // The lower edge of the snow is ragged and stays at least 2 pixels above the eaves, so the tiles
  // show beneath it.
  if (snow)
    i.on('rice', 4).poly([
      [x - 3, y - 12],
      [x + 3, y - 21],
      [x + 21, y - 21],
      [x + 27, y - 12],
      [x + 20, y - 14],
      [x + 12, y - 12],
      [x + 5, y - 14],
    ])
}
export function shoot(i: Icon, x: number, y: number, h: number) {
  // Half the width at the foot: h = 13 gives 5.2, so about 10 across. The green tip adds 3 pixels
  // above h, whatever the size.
  const w = h * 0.4
  i.on('wood', 3).poly([
    [x, y - h],
    [x + w * 0.6, y - h * 0.55],
    [x + w, y],
    [x - w, y],
    [x - w * 0.6, y - h * 0.55],
  ])
  i.on('wood', 4).poly([
    [x - w * 0.6, y - h * 0.55],
    [x + w * 0.3, y - h * 0.2],
    [x - w * 0.2, y],
    [x - w, y],
  ])
  i.on('wood', 5)
    .poly([
      [x + w * 0.5, y - h * 0.35],
      [x + w, y],
      [x, y],
    ])
    .on('sprout', 3)
    .poly([
      [x, y - h - 3],
      [x + 2, y - h * 0.8],
      [x - 2, y - h * 0.8],
    ])
}
export function seedlings(i: Icon, rows: readonly number[], size = 1) {
  // Odd rows start 7 pixels further in, half the spacing, so that plants stand in the gaps of the
  // row before. Row 0 begins at 7 and 21, row 1 at 14 and 28.
  for (const [k, y] of rows.entries())
    for (let x = 7 + (k % 2) * 7; x < 78; x += 14)
      i.on('sprout', 2)
        .leaf(x, y, x - 5 * size, y - 3 * size, 3 * size)
        .on('sprout', 3)
        .leaf(x, y, x + 5 * size, y - 4 * size, 3 * size)
}
export function furrows(i: Icon, from: number) {
  // Fills the full width down to the bottom edge, so anything that grows here has to be drawn
  // afterwards.
  i.on('soil', 3).box(0, from, W, H - from)
  for (let y = from + 3; y < H; y += 6)
    i.line(
      [
        [0, y],
        [W, y],
      ],
      1,
    ).line(
      [
        [0, y + 1],
        [W, y + 1],
      ],
      2,
    )
}
/**
 * The spots are not derived from the path: the caller has to choose points that lie on the twig,
 * or the blossoms float beside it.
 */
export function blossomTwig(i: Icon, path: string, spots: string, ramp: RampName, t: number) {
  i.on('bark', 2).tube(path, 1.3)
  for (const [x, y] of points(spots))
    i.on(ramp, t)
      .blob(x - 2, y, 2.2)
      .blob(x + 2, y, 2.2)
      .blob(x, y - 2, 2.2)
      .blob(x, y + 2, 2.2)
      .on('orange', 4)
      .dot(4, [Math.floor(x), Math.floor(y)])
}
/** Tall ears in front, as one sees a field from its edge: upright and bearded, or heavy and bowed. */
export function ears(i: Icon, ramp: RampName, bowed: boolean) {
  for (let k = 0; k < 9; k++) {
    // Nine stalks, 9 pixels apart. The remainder mixes their heights without repeating one: 30,
    // 35, 40, 34, 39 and so on.
    const x = 4 + k * 9,
      y = 30 + ((k * 5) % 11)
    if (bowed) {
      i.on('grass', 3).tube(
        [
          [x, 64],
          [x, y + 10],
          [x + 2, y + 3],
        ],
        0.8,
      )
      // The head picks up where the stalk ends, bends over and hangs down to y + 10, thickest in
      // the middle.
      i.on(ramp, 3)
        .tube([
          [x + 3, y + 2, 1.8],
          [x + 6, y + 3, 2.6],
          [x + 7, y + 10, 1.4],
        ])
        .dot(1, [x + 5, y + 3], [x + 7, y + 5], [x + 6, y + 8])
        .dot(5, [x + 4, y + 1], [x + 5, y + 5])
      continue
    }
    i.on('grass', 4).tube(
      [
        [x, 64],
        [x + 1, y + 10],
      ],
      0.8,
    )
    // The three beards come first, so the grains drawn below cover their lower ends.
    i.on(ramp, 4)
      .line(
        [
          [x - 2, y - 2],
          [x - 3, y - 6],
        ],
        4,
      )
      .line(
        [
          [x + 1, y - 3],
          [x + 1, y - 7],
        ],
        4,
      )
      .line(
        [
          [x + 3, y - 2],
          [x + 5, y - 6],
        ],
        4,
      )
    // Four pairs of grains, 3 pixels apart; the right one sits a pixel higher and a tone apart,
    // which gives the ear its braid.
    for (let row = 0; row < 4; row++)
      i.on(ramp, 3)
        .blob(x - 0.6, y + row * 3, 1.8, 2)
        .on(ramp, 4)
        .blob(x + 2.6, y + row * 3 - 1, 1.8, 2)
  }
}
export const geese = (i: Icon, at: string) => {
  for (const [x, y] of points(at))
    i.on('ink', 1).line(
      [
        [x - 3, y - 1],
        [x, y + 1],
        [x + 3, y - 1],
      ],
      1,
    )
}
/** Long wings, forked tail. */
export function swallow(i: Icon, x: number, y: number) {
  i.on('ink', 1)
  // Each triple is a horizontal run: offset across, offset down, length. The first, -9,-4,3, fills
  // x - 9 to x - 7 on row y - 4.
  for (const [dx, dy, n] of points<Triple>(
    '-9,-4,3 -6,-5,4 -3,-4,3 -1,-3,5 1,-2,3 4,-4,3 6,-6,3 1,-1,2 2,0,2 3,1,2 4,2,1 6,3,2 4,4,1 5,5,1',
  ))
    for (let k = 0; k < n; k++) i.dot(1, [x + dx + k, y + dy])
  i.on('rice', 4).dot(4, [x + 1, y], [x + 2, y + 1])
}
export function lantern(i: Icon, x: number, y: number) {
  // The body is centred on x + 0.5 because the straw bands cover the five pixels from x - 2 to x +
  // 2, whose middle is there.
  i.on('wood', 2)
    .line(
      [
        [x, y - 8],
        [x, y - 5],
      ],
      2,
    )
    .on('red', 3)
    .blob(x + 0.5, y, 5, 4.6)
    .on('straw', 4)
    .box(x - 2, y - 5, 5, 1)
    .box(x - 2, y + 4, 5, 1)
    .line(
      [
        [x, y + 6],
        [x, y + 8],
      ],
      3,
    )
}
export const water = (i: Icon, from: number, to = H) => {
  i.on('water', 3).box(0, from, W, to - from)
  for (let k = 0; k < 14; k++) {
    // The glints depend on k alone, so they keep the same pattern in any view and only shift and
    // stretch with the band. The band should be more than 3 high, or the span for y is no longer
    // positive.
    const x = Math.floor(hash(k, 3) * 70),
      y = from + 2 + Math.floor(hash(k, 4) * (to - from - 3))
    i.line(
      [
        [x, y],
        [x + 3 + (k % 4), y],
      ],
      5,
    )
  }
}
