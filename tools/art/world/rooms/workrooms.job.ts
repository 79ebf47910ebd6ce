/*
 * Paints the garage and the tool room on one shared ground plan, and three pieces of furniture for
 * the tool room. Both rooms go through the same order: floor, wall, posts, then `frame`, which
 * covers what spills past the sides and the bottom, then what hangs on the wall, and `doorway`
 * last. That order matters, since each step paints over the one before. The furniture is painted
 * on small pictures of its own and handed out under its keys.
 */
import { job, spriteOutputs } from '../../kit/job'
import { board, boards, lattice, plaster, plinth } from '../../kit/joinery'
import { clamp, fbm, hash, noise } from '../../kit/noise'
import { fine, hex } from '../../kit/palette'
import { type Picture, pic, stamp, tone } from '../../kit/picture'
import { jar, sack } from '../../kit/vessels'
import { plankFloor } from './floor'

/** Two rooms of one build: a wall of two tiles, beams round the floor, and the door in the middle below. */
const [W, H, WALL, SIDE, FLOOR_END] = [448, 320, 64, 32, 288]
/**
 * Left edge and right edge of the door, the right one exclusive: 64 px in the middle of the width.
 */
const DOOR = [192, 256] as const
const OUTSIDE = hex('2a2224')
/**
 * The 14 steps must agree with the clamp to 0 to 13 in `garage`, which uses the step as an index.
 */
const EARTH = fine('54443c 6b574a 836c58 998068 ad9479 c0a98c', 14)

function frame(p: Picture) {
  // Needs floor and wall to be there already: it paints over their outer strips, and its shade
  // multiplies the pixels it finds.
  for (const x of [0, W - SIDE]) p.rect(x, 0, SIDE, H, OUTSIDE)
  p.rect(0, FLOOR_END, W, H - FLOOR_END, OUTSIDE)
  board(p, SIDE - 10, 0, W - 2 * SIDE + 20, 9, 'dark', 3.4, 2)
  for (const x of [SIDE - 10, W - SIDE]) board(p, x, 0, 10, FLOOR_END + 10, 'dark', 3, x)
  // The lower beam comes in two pieces of 170 px, x 22 to 191 and 256 to 425, so the door between
  // them stays open.
  board(p, SIDE - 10, FLOOR_END, DOOR[0] - SIDE + 10, 10, 'dark', 3.2, 5)
  board(p, DOOR[1], FLOOR_END, W - SIDE + 10 - DOOR[1], 10, 'dark', 3.2, 6)
  // the beams' shade on wall and floor
  for (let x = SIDE; x < W - SIDE; x++) for (let y = 9; y < 13; y++) p.mul(x, y, y < 11 ? 0.62 : 0.84)
  for (let y = WALL; y < FLOOR_END; y++) for (const x of [SIDE, SIDE + 1, SIDE + 2]) p.mul(x, y, 0.78)
}
/** Stone steps, and the day that falls in over them. */
function doorway(p: Picture) {
  const [x0, x1] = DOOR
  for (const x of [x0 - 6, x1]) board(p, x, FLOOR_END - 4, 6, 20, 'wood', 3.2, x)
  // Each step lies 8 px lower, is 2 px narrower and 0.6 lighter than the one above. The fourth
  // starts at y 312 and ends with the picture.
  for (let k = 0; k < 4; k++)
    board(p, x0 + k, FLOOR_END + k * 8, x1 - x0 - 2 * k, 8, 'paving', 3.2 + k * 0.6, k)
  for (let y = 236; y < H; y++)
    for (let x = x0 - 24; x < x1 + 24; x++) {
      // Below the floor the light stays within the door; on the floor it may spread 24 px to
      // either side.
      if (y >= FLOOR_END && (x < x0 || x >= x1)) continue
      // Strongest at the bottom middle, fading out 54 px sideways and 84 px upwards, which is why
      // the loop starts at 236 = 320 - 84.
      const k = clamp(1 - Math.hypot((x - (x0 + x1) / 2) / 54, (y - H) / 84))
      // Rounding down makes flat bands instead of a smooth fade: `k` 0.5 gives 2 × 0.055 = 0.11.
      if (k > 0) p.blend(x, y, [255, 238, 196], Math.floor(k * 5) * 0.055)
    }
}
/** A wheel that hangs on the wall. */
function wheel(p: Picture, cx: number, cy: number, r: number) {
  for (let y = -r; y <= r; y++)
    for (let x = -r; x <= r; x++) {
      const d = Math.hypot(x, y)
      // Distance to the nearest of four lines through the hub; 0.7 turns a difference of x and y
      // into a distance from the diagonal. On whole pixels the upright and level spokes come out 1
      // px wide, the slanted ones 3.
      const spoke = Math.min(Math.abs(x), Math.abs(y), Math.abs(x - y) * 0.7, Math.abs(x + y) * 0.7) < 0.8
      // Leaves the gaps between hub, spokes and rim unpainted, so the wall shows through.
      if (d > r + 0.3 || (d < r - 2.6 && !spoke && d > 2.6)) continue
      const lit = x + y < 0 ? 0.7 : -0.3
      p.put(cx + x, cy + y, tone(d > r - 2.6 ? 'dark' : 'wood', (d > r - 0.6 ? 1.6 : 3) + lit))
    }
  p.rect(cx - 1, cy - r - 4, 2, 4, tone('iron', 2))
}
function coil(p: Picture, cx: number, cy: number) {
  // On the widest ring a turn of 0.06 moves 9 × 0.06 = 0.54 px, so rounding leaves no holes. The
  // middle ring is one step darker than the other two, which parts the strands.
  for (let a = 0; a < 6.28; a += 0.06)
    for (const r of [5, 7, 9])
      p.put(
        Math.round(cx + Math.cos(a) * r * 0.8),
        Math.round(cy + Math.sin(a) * r),
        tone('straw', 4.4 - (r % 4) * 0.5 - Math.sin(a)),
      )
  p.rect(cx - 1, cy - 13, 3, 4, tone('iron', 2))
}
/**
 * One letter is one pixel and a slash ends a row. Each letter needs its entry in `INKS`; the dots
 * have none.
 */
const TOOLS = {
  saw: 'hhh........../hh.hh......../hhhhssssssssss/.hhhsSSSSSSSS./...sssssssss../....d.d.d.d...',
  hammer: '.iIIIi./.iiiii./...h.../...h.../...h.../...h.../...h.../...h...',
  plane: '...h....../..hhh..i../hwwwwwwwww/hWWWWWWWWW/.wwwwwwwww',
  spanner: 'i.i/iii/.i./.I./.I./.I./.i./iii/i.i',
}
const INKS = {
  h: tone('wood', 4),
  w: tone('wood', 2),
  W: tone('wood', 3),
  s: tone('iron', 4),
  S: tone('iron', 5),
  d: tone('iron', 2),
  i: tone('iron', 2),
  I: tone('iron', 4),
}
const hang = (p: Picture, x: number, y: number, tool: keyof typeof TOOLS) => {
  p.rect(x + 3, y - 2, 1, 3, tone('iron', 1))
  stamp(p, x, y, TOOLS[tool], INKS)
}

/** Tamped earth, three places marked with stones, the tracks of many wheels. */
function garage(): Picture {
  // Serves as the canvas here: earth, wall boards and `frame` cover the planks.
  const p = plankFloor(W, H, WALL)
  for (let y = WALL; y < FLOOR_END; y++)
    for (let x = SIDE; x < W - SIDE; x++) {
      // Two wheel tracks, 28 px apart and nearly 5 px wide, that sway with the sine; where it is 0
      // they run at x 210 and 238. The hash starts each column at its own height, so the tracks
      // end raggedly.
      const lane =
        Math.abs(Math.abs(x - W / 2 + 5 * Math.sin(y / 30)) - 14) < 2.4 && y > 140 + hash(x, 0) * 40
      const s =
        8.6 +
        (fbm(x, y * 1.3, 44, 3) - 0.5) * 3 +
        (hash(x, y, 5) - 0.5) * 0.9 -
        (y < WALL + 6 ? 3 : y < WALL + 12 ? 1.4 : 0) -
        (lane ? 1.3 + noise(x, y, 5, 8) : 0)
      p.put(x, y, EARTH[clamp(Math.floor(s), 0, 13)]!)
      // Halving the coordinates gives four neighbouring pixels the same hash, so the pale specks
      // are 2 × 2.
      if (hash(x >> 1, y >> 1, 9) > 0.994) p.put(x, y, EARTH[12]!)
    }
  // Two lines of stones part the floor into three places.
  for (const x of [160, 288])
    for (let y = WALL + 10; y < 168; y += 9)
      p.blit(
        pic(9, 7, (q) => {
          // Leaves out just the four corner pixels, so an 8 × 6 stone looks rounded.
          for (let j = 0; j < 6; j++)
            for (let i = 0; i < 8; i++)
              if ((i && i < 7) || (j && j < 5)) q.put(i, j, tone('paving', 4.4 - j * 0.3 + hash(x, y) - 0.5))
        }),
        x - 4 + Math.floor(hash(x, y, 3) * 3),
        y,
      )
  boards(p, SIDE, 0, W - 2 * SIDE, WALL, 'wood', 3.7, 9, 17)
  plinth(p, SIDE, WALL - 9, W - 2 * SIDE, 9)
  // Drawn after the plinth, so the posts stand in front of it; in `toolRoom` the rail and panels
  // cross the posts instead.
  for (const x of [SIDE, 152, 288, W - SIDE - 8]) board(p, x, 6, 8, WALL - 6, 'dark', 3, x)
  frame(p)
  for (const x of [82, 334]) lattice(p, x, 20, 32, 18)
  wheel(p, 184, 33, 14)
  wheel(p, 217, 37, 10)
  coil(p, 60, 32)
  hang(p, 240, 24, 'saw')
  hang(p, 262, 22, 'hammer')
  hang(p, 274, 23, 'spanner')
  hang(p, 306, 28, 'plane')
  coil(p, 392, 34)
  doorway(p)
  return p
}

/** The tool room: boards under the paws, limewashed wall, light from two windows. */
function toolRoom(): Picture {
  const p = plankFloor(W, H, WALL)
  plaster(p, SIDE, 0, W - 2 * SIDE, WALL, 23)
  for (const x of [SIDE, 160, 280, W - SIDE - 8]) board(p, x, 6, 8, WALL - 6, 'dark', 3.2, x)
  board(p, SIDE, WALL - 16, W - 2 * SIDE, 4, 'wood', 4, 3)
  // The 384 px between the sides hold exactly 32 panels of 12 px.
  for (let x = SIDE; x < W - SIDE; x += 12) board(p, x, WALL - 12, 12, 9, 'wood', 2.9 + hash(x, 1) * 0.6, x)
  board(p, SIDE, WALL - 4, W - 2 * SIDE, 4, 'dark', 2.2, 5)
  frame(p)
  for (const x of [204, 236]) lattice(p, x - 12, 18, 24, 18)
  doorway(p)
  return p
}

/** What the three bins look like, each 64 by 48 on a foot 2 above the edge. */
const furniture = {
  tool_rack: () =>
    pic(64, 48, (p) => {
      for (const x of [4, 55]) board(p, x, 3, 5, 43, 'dark', 3, x)
      boards(p, 8, 7, 48, 24, 'wood', 2.2, 6, 3)
      for (const y of [6, 28]) board(p, 3, y, 58, 4, 'wood', 4.2, y)
      board(p, 3, 41, 58, 5, 'wood', 3.4, 9)
      // Place and length of each handle. The heads are painted afterwards and cover the lower
      // ends.
      for (const [x, n] of [
        [13, 33],
        [24, 31],
        [47, 33],
      ] as const) {
        p.rect(x, 8, 2, n, tone('straw', 3))
        p.rect(x, 8, 1, n, tone('straw', 4))
      }
      p.rect(10, 36, 8, 5, tone('iron', 3)).rect(10, 36, 8, 1, tone('iron', 5)) // hoe
      for (const x of [21, 24, 27]) p.rect(x, 37, 1, 4, tone('iron', 4)) // rake
      p.rect(21, 36, 7, 1, tone('iron', 5))
      p.rect(44, 33, 8, 8, tone('iron', 3)).rect(44, 33, 1, 8, tone('iron', 5)) // spade
      hang(p, 32, 14, 'hammer')
    }),
  tool_cabinet: () =>
    pic(64, 48, (p) => {
      board(p, 3, 2, 58, 6, 'wood', 4.6, 2)
      boards(p, 5, 8, 54, 37, 'wood', 2.7, 9, 5)
      for (const x of [7, 33]) {
        board(p, x, 10, 24, 20, 'wood', 3.5, x)
        board(p, x + 3, 13, 18, 14, 'wood', 2.7, x + 1)
      }
      for (const x of [7, 33]) board(p, x, 32, 24, 10, 'wood', 3.7, x + 2)
      for (const x of [27, 35]) p.rect(x, 19, 2, 4, tone('gold', 3))
      for (const x of [17, 43]) p.rect(x, 36, 5, 2, tone('gold', 3))
      board(p, 3, 43, 58, 3, 'dark', 2.4, 8)
    }),
  tool_cubby: () =>
    pic(64, 48, (p) => {
      board(p, 3, 2, 58, 5, 'wood', 4.6, 2)
      // The dark hollow goes first; two shelves and the uprights then divide it into nine holes,
      // and the goods come last so that they stand in front.
      p.rect(5, 7, 54, 38, tone('dark', 0))
      for (const y of [19, 32]) board(p, 5, y, 54, 3, 'wood', 3.8, y)
      for (const x of [4, 22, 39, 57]) board(p, x, 6, 3, 39, 'wood', 3.3, x)
      jar(p, 14, 9, 5, 9, 'glaze', 3, 'straw')
      jar(p, 31, 9, 5, 9, 'red', 3, 'straw')
      sack(p, 48, 8, 10, 10, 'straw')
      for (const [x, y, ramp] of [
        [9, 26, 'leaf'],
        [13, 27, 'cream'],
        [17, 26, 'leaf'],
        [44, 27, 'orange'],
        [48, 26, 'berry'],
        [52, 27, 'orange'],
      ] as const)
        p.rect(x, y, 4, 5, tone(ramp, 3)).rect(x, y, 3, 2, tone(ramp, 4))
      sack(p, 31, 21, 11, 10, 'cream')
      p.rect(8, 37, 12, 7, tone('straw', 2)).rect(8, 37, 12, 2, tone('straw', 4))
      jar(p, 31, 35, 5, 8, 'earth', 3, 'red')
      jar(p, 44, 35, 4, 8, 'glaze', 3, 'red')
      jar(p, 52, 35, 4, 8, 'earth', 3, 'straw')
      board(p, 3, 43, 58, 3, 'dark', 2.4, 8)
    }),
}

export default [
  job('garage: inside', () => ({ 'v220/garage_interior.webp': garage() })),
  job('tool room', () => ({
    'v194/toolroom_ground.webp': toolRoom(),
    ...spriteOutputs(
      'v193',
      Object.fromEntries(Object.entries(furniture).map(([key, paint]) => [key, paint()])),
    ),
  })),
]
