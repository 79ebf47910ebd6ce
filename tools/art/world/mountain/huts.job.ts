/** Where people live, dry their herbs and wait out the rain on the mountain, and the gate of the old mine. */
import { doors, finish, windowAt } from '../../kit/building-parts'
import { job, spriteOutputs } from '../../kit/job'
import { board, boards, disc, growth, plinth, roof, thatch } from '../../kit/joinery'
import { leaf } from '../../kit/leaves'
import { clamp, hash, noise } from '../../kit/noise'
import type { RampName } from '../../kit/palette'
import { Picture, stamp, tone } from '../../kit/picture'
import type { Layers } from '../../kit/sprite'
import { basket, heap, jar, logEnd, pole } from '../../kit/vessels'
import { rock } from '../nature/litter'
import { mineGate } from './mine-mouth'

/** Round logs laid one on the other, their ends crossing at the corners. */
function logWall(p: Picture, x: number, y: number, w: number, rows: number, seed: number) {
  // Each log takes nine rows of pixels, so the wall ends at y + rows * 9; eight logs from 72 reach
  // 144, where the hunter's plinth begins.
  for (let row = 0; row < rows; row++)
    for (let j = 0; j < 9; j++)
      for (let i = 0; i < w; i++) {
        // Shifting the grain by 31 for each row keeps neighbouring logs from showing the same
        // streaks. A knot may sit in the middle of each 19-pixel stretch, and only where the hash
        // passes 0.8.
        const grain = (noise(i + row * 31, j * 5, 15, seed) - 0.5) * 1.4,
          knot = hash(Math.floor(i / 19), row, seed + 1) > 0.8 && Math.hypot((i % 19) - 9, (j - 4) * 1.4) < 2
        // The tone falls from 4 on the log's back to about 1.5 at j = 7, then drops to 0.4 at j =
        // 8: that dark row is the seam which parts one log from the next.
        p.put(
          x + i,
          y + row * 9 + j,
          tone('wood', (j === 8 ? 0.4 : 4 - j * 0.36) + grain - (knot ? 1.4 : 0) - (i / w) * 0.4),
        )
      }
  // The ends come after the wall because they cover its straight edges; the + 4 centres each on
  // its nine-row log.
  for (const side of [x - 1, x + w + 1])
    for (let row = 0; row < rows; row++) logEnd(p, side, y + row * 9 + 4, 4.6)
}
/** Split wood, stacked with the ends to the front. */
function woodpile(p: Picture, x: number, y: number, wide: number, rows: number) {
  // The dark ground goes down first and shows through as the gaps between the round ends.
  p.rect(x - 3, y - rows * 7, wide * 7 + 5, rows * 7 + 3, tone('dark', 0))
  // Counted upward from the base y. Odd rows shift two pixels, so the ends lie in the hollows of
  // the row below.
  for (let row = 0; row < rows; row++)
    for (let k = 0; k < wide; k++)
      logEnd(p, x + k * 7 + (row & 1) * 2 + 1, y - row * 7 - 1, 3.2 + hash(k, row, 800) * 0.7)
}
/** A pelt stretched on a frame to dry. */
function pelt(p: Picture, x: number, y: number) {
  for (const [a, b, c, d] of [
    [0, 0, 0, 30],
    [23, 0, 23, 30],
    [-2, 2, 25, 2],
    [-2, 27, 25, 27],
  ] as const)
    pole(p, x + a, y + b, x + c, y + d, 2, 'wood', 3.6)
  // The skin is narrowest in the middle and spreads to its corners: at j = 10 half is 5.4 and
  // eleven pixels are filled, at j = 0 it is 9.8 and all nineteen are. The strip within 0.22 of
  // the middle is darkened as the spine.
  for (let j = 0; j < 21; j++)
    for (let i = 0; i < 19; i++) {
      const half = 5.4 + Math.abs(j - 10) * 0.34 + (j < 4 || j > 17 ? 1 : 0),
        u = (i - 9) / half
      if (Math.abs(u) < 1)
        p.put(
          x + 3 + i,
          y + 4 + j,
          tone('autumn', Math.abs(u) < 0.22 ? 1 : 2.4 - u * 0.6 + (noise(i * 2, j, 4, 801) - 0.5)),
        )
    }
}
/**
 * Walls and roof are painted on two pictures of equal size, so the same coordinates hold in both
 * until finish takes them together.
 */
function hunterHut(): Layers {
  const p = new Picture(237, 156),
    [L, R] = [34, 192]
  plinth(p, L - 4, 144, R - L + 8, 8)
  logWall(p, L, 72, R - L, 8, 810)
  doors(p, 112, 101, 32, 47)
  windowAt(p, 70, 112, 32, 26)
  windowAt(p, 158, 112, 28, 26)
  // antlers over the door, a bow and dried maize beside it
  stamp(
    p,
    104,
    90,
    'a..a......a..a/a.aa......aa.a/aaa........aaa/.aa........aa./..aaa....aaa../....abbbba..../.....bccb...../......bb......',
    {
      a: tone('straw', 4),
      b: tone('bark', 3),
      c: tone('bark', 1),
    },
  )
  // The string stays in column 135 while the wood swells away from it by a half sine: none at both
  // tips, six pixels at k = 16.
  for (let k = 0; k < 34; k++) {
    const bow = Math.round(Math.sin((k / 33) * Math.PI) * 6)
    p.rect(136 + bow, 99 + k, 2, 1, tone('red', 3)).put(135, 99 + k, tone('rice', 3))
  }
  woodpile(p, 197, 149, 4, 5)
  boards(p, 191, 106, 36, 6, 'wood', 3.8, 6, 811, false)
  board(p, 222, 110, 4, 43, 'dark', 3, 2)
  pelt(p, 5, 120)
  jar(p, 186, 136, 7, 14, 'earth', 2.4, 'wood')
  growth(p, 30, 90, 154, 812, 0.4)
  growth(p, 134, 228, 154, 813, 0.4)
  // shingles of bark, weighted with stones
  const top = roof(new Picture(237, 156), {
    ...{
      cx: 113,
      ridge: 14,
      eave: 84,
      top: 74,
      bottom: 98,
      lift: 4,
      seed: 814,
      ramp: 'bark' as const,
      ridgeTall: 7,
    },
  })
  // The stones go on the roof's picture, not on the walls'. Adding x to the seed gives each its
  // own shape.
  for (const [x, y, w] of [
    [44, 60, 13],
    [88, 63, 11],
    [128, 60, 14],
    [170, 62, 12],
    [66, 34, 12],
    [148, 35, 11],
  ] as const)
    top.blit(rock(w, Math.round(w * 0.72), 815 + x, 0.3), x, y)
  // Moss only recolours pixels the roof already has, so the outline stays as it was. It runs after
  // the stones and can creep over them too.
  for (let y = 18; y < 82; y++)
    for (let x = 20; x < 206; x++)
      if (top.has(x, y) && noise(x, y * 1.6, 13, 816) > 0.76)
        top.put(x, y, tone('leaf', 2.2 + hash(x, y >> 1, 817) * 1.6))
  return finish(p, top, [L - 3, 84, R - L + 6])
}

/** Herbs bound at the stalk, heads down. */
function bundle(p: Picture, x: number, y: number, ramp: RampName, flower?: RampName) {
  p.rect(x, y - 3, 1, 4, tone('straw', 4))
  // Angles are in radians with y pointing down: 1.57 hangs straight, larger ones lean left,
  // smaller ones right. The straight leaf comes last and lies over the others.
  for (const [dx, angle] of [
    [-1, 2.1],
    [1, 1.05],
    [-1, 1.8],
    [1, 1.35],
    [0, 1.57],
  ] as const)
    leaf(p, {
      x: x + dx,
      y: y + 2,
      len: 13,
      angle,
      half: 1.9,
      belly: 0.65,
      ramp,
      s: 2.6 + (dx < 0 ? 0.8 : 0),
      droop: 0,
    })
  // Tied after the leaves, to hide the point from which they all spring.
  p.rect(x - 2, y + 1, 5, 2, tone('red', 3))
  if (flower)
    for (const [a, b] of [
      [-4, 12],
      [0, 14],
      [3, 11],
      [-1, 10],
    ] as const)
      p.rect(x + a, y + b, 2, 2, tone(flower, 4))
}
/** A flat tray on a stand, with something spread out on it. */
function dryingTray(p: Picture, x: number, y: number, ramp: RampName, seed: number) {
  // The same disc two pixels lower, in one dull tone, is left showing below the tray as its
  // thickness.
  disc(p, x, y + 2, 15, 5, 'straw', () => 1.4)
  // Beyond 0.84 of the radius lies the bright rim. The heap's 12 against the tray's 15 is 0.8, so
  // the rim stays in sight.
  disc(p, x, y, 15, 5, 'straw', (u, v) => (Math.hypot(u, v) > 0.84 ? 4.6 - u : 2.6))
  heap(p, x, y, 12, 1, ramp, 1.8, seed, 3)
}
/** The end of the house towards the stream stands on short piles, each on a stone, high above any flood. */
function piles(p: Picture, x0: number, x1: number, y: number) {
  // The hollow under the floor is between seven and ten rows deep, its lower edge ragged by noise.
  for (let x = x0; x < x1; x++)
    for (let j = 0; j < 10; j++)
      if (j < 7 + noise(x, 1, 7, 827) * 3) p.put(x, y + j, tone('dark', j < 6 ? 0 : 1))
  for (const x of [x0 + 3, (x0 + x1) >> 1, x1 - 7]) {
    board(p, x, y + 3, 5, 8, 'wood', 2.6, x)
    p.rect(x - 1, y + 9, 7, 1, tone('stone', 4)).rect(x - 2, y + 10, 9, 2, tone('stone', 2))
  }
  // Laid last, the sill covers the heads of the piles, which start at y + 3.
  board(p, x0, y, x1 - x0, 4, 'wood', 3.8, 828)
}
function herbShed(): Layers {
  const p = new Picture(200, 140),
    [L, R] = [18, 182]
  // a plaited back wall on the right half, open to the left
  plinth(p, L - 2, 128, 134 - L, 7)
  // The plinth ends at 134 - 2 = 132, just where the piles take over.
  piles(p, 132, R + 3, 128)
  for (let y = 62; y < 128; y++)
    for (let x = L; x < R; x++) {
      // The plait is a chequer of cells eight wide and four high; v runs from 0 to 1 across a cell
      // and darkens its right side.
      const open = x < 104,
        weave = ((x >> 3) + (y >> 2)) & 1,
        v = (x & 7) / 7
      // Every fourth row loses 0.7 as the line between two strands. In the open half the tone
      // rises below row 116, where the floor catches some light.
      p.put(
        x,
        y,
        open
          ? tone('dark', y > 116 ? 2 : clamp(0.6 + (noise(x, y, 16, 820) > 0.6 ? 0.7 : 0)))
          : tone('straw', 2.7 + (weave ? 0.6 : -0.4) - v * 0.6 - (y & 3 ? 0 : 0.7)),
      )
    }
  windowAt(p, 157, 92, 30, 24)
  doors(p, 121, 86, 22, 42)
  // shelves at the back with jars
  for (const y of [92, 108]) board(p, L + 8, y, 74, 3, 'wood', 3.4, y)
  // Tops are set from the shelves: 81 + 11 gives 92 and 97 + 11 gives 108. Move a shelf and its
  // jars must move too.
  for (const [x, y, r, ramp] of [
    [34, 81, 5, 'blue'],
    [47, 80, 6, 'earth'],
    [60, 82, 5, 'bamboo'],
    [73, 80, 6, 'earth'],
    [86, 82, 5, 'red'],
    [40, 97, 6, 'earth'],
    [82, 97, 6, 'blue'],
  ] as const)
    jar(p, x, y, r, 11, ramp, 3, 'wood')
  // The post at 102 also hides the seam at 104, where the open half meets the plaited one.
  for (const x of [L, 60, 102, R - 4]) board(p, x, 58, 5, 71, 'wood', 3, x)
  board(p, L, 62, R - L, 4, 'wood', 3.8, 2)
  // Hung at 69, the stalks begin three pixels higher at 66, right under the beam that fills 62 to
  // 65. The gap between 51 and 72 leaves room for the post at 60.
  for (const [x, ramp, flower] of [
    [29, 'leaf', 'plum'],
    [40, 'tea', undefined],
    [51, 'straw', undefined],
    [72, 'leaf', 'gold'],
    [83, 'autumn', undefined],
    [94, 'tea', 'rice'],
  ] as const)
    bundle(p, x, 69, ramp, flower)
  dryingTray(p, 38, 122, 'leaf', 821)
  dryingTray(p, 74, 124, 'berry', 822)
  basket(p, 176, 121, 9, 9, { fill: (a, b, r) => heap(p, a, b, r, 3, 'leaf', 2, 823) })
  growth(p, 10, 58, 138, 824, 0.35)
  const top = thatch(new Picture(200, 140), { cx: 100, ridge: 11, eave: 62, top: 72, bottom: 96, seed: 826 })
  return finish(p, top, [L, 66, R - L])
}
/** Four posts, a straw roof, a bed of boards and a ring of stones for the fire. */
function restShed(): Layers {
  const p = new Picture(126, 112)
  // Painted from back to front: these rear posts, then bed and hearth, then the front posts and
  // their beam.
  for (const x of [24, 98]) board(p, x, 44, 4, 46, 'dark', 2.2, x)
  boards(p, 22, 78, 52, 12, 'wood', 4.4, 5, 830, false)
  board(p, 22, 90, 52, 5, 'wood', 2.5, 3)
  for (const x of [24, 68]) board(p, x, 95, 4, 7, 'wood', 2.6, x)
  // Where the noise is 0.24 or less the boards show through. The straw starts two rows above them,
  // and its top three rows are lighter.
  for (let y = 76; y < 89; y++)
    for (let x = 25; x < 72; x++)
      if (noise(x, y, 5, 831) > 0.24)
        p.put(x, y, tone('straw', 3.2 + (hash(x >> 1, y, 832) - 0.5) * 2.2 + (y < 79 ? 0.7 : 0)))
  disc(p, 32, 78, 7, 4, 'blue', (u, v) => 3.6 - u - v)
  for (const [x, y] of [
    [85, 97],
    [97, 97],
    [82, 92],
    [100, 92],
    [91, 99],
    [86, 88],
    [96, 88],
  ] as const)
    disc(p, x, y, 3.4, 2.6, 'stone', (u, v) => 3.4 - u - v * 1.4)
  // The ashes come after the stones and overlap their inner edges, which closes the ring.
  disc(p, 91, 93, 6.6, 3, 'dark', () => 0)
  pole(p, 86, 94, 96, 90, 2, 'bark', 2)
  pole(p, 87, 90, 96, 94, 2, 'bark', 3)
  // Each foot stone is centred on its five-pixel post, at x + 2.5, and on the post's lower end, 40
  // + 67 = 107.
  for (const x of [10, 112]) {
    board(p, x, 40, 5, 67, 'wood', 3.2, x)
    disc(p, x + 2.5, 107, 5, 2.6, 'stone', (u) => 3.4 - u)
  }
  board(p, 10, 44, 107, 4, 'wood', 3.6, 7)
  growth(p, 4, 34, 111, 833, 0.5)
  growth(p, 94, 124, 111, 834, 0.5)
  const top = thatch(new Picture(126, 112), { cx: 63, ridge: 9, eave: 43, top: 44, bottom: 61, seed: 835 })
  return finish(p, top, [14, 48, 98])
}

/**
 * The two gates differ in width by one pixel, and mineGate halves it with a shift, so the middle
 * is column 64 when boarded up and 63 when open.
 */
export default job('mountain huts', () =>
  spriteOutputs('v116/spr', {
    set_hunter_hut: hunterHut(),
    set_herb_shed: herbShed(),
    set_rest_shed: restShed(),
    set_mine_gate_0: mineGate(128, false),
    set_mine_gate_1: mineGate(127, true),
  }),
)
