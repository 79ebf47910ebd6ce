/** One grey cat that belongs to nobody, and the marks of four others: the game gives them their colours. */
import { wildCats } from '../../../src/data/outskirts/cats'
import type { WildCat } from '../../../src/data/types'
import { recolour } from '../../../src/outskirts/cats/coat'
import { job, type Outputs } from '../kit/job'
import { noise } from '../kit/noise'
import type { RGB } from '../kit/palette'
import { Picture } from '../kit/picture'
import { type Facing, type Place, placeIn } from '../kit/space'
import { FUR, PALE } from './cat/colours'
import { type Clip, CLIPS, poseOf } from './cat/poses'
import { drawCat, type Pose, tailJoints } from './cat/rig'

/**
 * The feet stand in the middle of the width. `ground` also decides where legs begin when the marks
 * are painted.
 */
const CELL = { w: 40, h: 48, footX: 20, ground: 45 }
/**
 * As many as the walk has cells. A clip with more would run past the right edge of its row.
 */
const COLUMNS = 8
/**
 * Marks a list as one value a frame. A bare `[5, 17]` is itself a list, so without the wrapper a
 * single position held through the clip would look the same as two frames.
 */
const each = <T>(...values: readonly T[]) => ({ each: values })

/** Nobody taught them to stand on two legs. */
const FOURS = {
  wild: true,
  hips: [-6, 8.5],
  chest: [2, 8.8],
  head: [5, 17],
  handRight: [4, 3.6, 1.4],
  handLeft: [4, -3.6, 1.4],
  footRight: [-6, 0],
  footLeft: [-6, 0],
  body: [5.6, 5.2],
  tail: [112, -12, 0],
} as const
/** From behind, the head stands whole above the rump and the tail swings out to a side. */
const behind = (tail: Clip['tail'], footRight?: Clip['footRight'], footLeft?: Clip['footLeft']) => ({
  up: {
    hips: [0, 8.5],
    chest: [1, 10],
    tail,
    footRight: footRight ?? [-3, 0],
    footLeft: footLeft ?? [-3, 0],
  } as const,
})
/**
 * The spread comes first so that the lists after it replace the fixed stance. Each list has six
 * values to match `cells`. The breath lowers chest and head on frames 2 to 4, and one ear value
 * changes on frame 3 alone.
 */
const standing: Clip = {
  ...FOURS,
  cells: 6,
  chest: each([2, 8.8], [2, 8.8], [2, 8.4], [2, 8.4], [2, 8.4], [2, 8.8]),
  head: each([5, 17], [5, 17], [5, 16], [5, 16], [5, 16], [5, 17]),
  tail: each([112, -12, 0], [112, -12, 4], [112, -12, 8], [112, -12, 8], [112, -12, 4], [112, -12, 0]),
  ears: each(0, 0, 0, 1, 0, 0),
  seenFrom: behind(
    each([146, -20, 0], [146, -20, 4], [146, -20, 8], [146, -20, 8], [146, -20, 4], [146, -20, 0]),
  ),
}
/**
 * Left and right limbs share one cycle, four frames apart: `handLeft` starts with the fifth value
 * of `handRight`, and the feet do the same, also in the view from behind. Change one list and the
 * other has to be shifted to match.
 */
const walking: Clip = {
  ...FOURS,
  cells: 8,
  head: each([5, 17], [5, 17], [6, 16], [5, 16], [5, 17], [5, 17], [6, 16], [5, 16]),
  handRight: each(
    [8, 3.6, 1.4],
    [6, 3.6, 1.4],
    [3, 3.6, 1.4],
    [0, 3.6, 1.4],
    [-1, 3.6, 2],
    [1, 3.6, 4],
    [5, 3.6, 4.4],
    [8, 3.6, 3],
  ),
  handLeft: each(
    [-1, -3.6, 2],
    [1, -3.6, 4],
    [5, -3.6, 4.4],
    [8, -3.6, 3],
    [8, -3.6, 1.4],
    [6, -3.6, 1.4],
    [3, -3.6, 1.4],
    [0, -3.6, 1.4],
  ),
  footRight: each([-9, 1], [-8, 3], [-5, 3], [-2, 1], [-2, 0], [-4, 0], [-6, 0], [-8, 0]),
  footLeft: each([-2, 0], [-4, 0], [-6, 0], [-8, 0], [-9, 1], [-8, 3], [-5, 3], [-2, 1]),
  tail: each(
    [120, -10, 0],
    [120, -10, 4],
    [120, -10, 7],
    [120, -10, 4],
    [120, -10, 0],
    [120, -10, -4],
    [120, -10, -7],
    [120, -10, -4],
  ),
  seenFrom: behind(
    each(
      [146, -16, 0],
      [146, -16, 4],
      [146, -16, 7],
      [146, -16, 4],
      [146, -16, 0],
      [146, -16, -4],
      [146, -16, -7],
      [146, -16, -4],
    ),
    each([-6, 1], [-5, 4], [-4, 4], [-3, 2], [-3, 0], [-4, 0], [-5, 0], [-6, 0]),
    each([-3, 0], [-4, 0], [-5, 0], [-6, 0], [-6, 1], [-5, 4], [-4, 4], [-3, 2]),
  ),
}
const sitting: Clip = { ...CLIPS.sit, wild: true }
const licking: Clip = { ...CLIPS.groom, wild: true }
const eating: Clip = {
  ...FOURS,
  cells: 4,
  chest: [3, 7],
  head: each([8, 10], [8, 9], [8, 10], [8, 11]),
  eyes: each('happy', 'happy', 'shut', 'happy'),
  tail: each([96, -8, 0], [96, -8, 5], [96, -8, 0], [96, -8, -5]),
}
/**
 * Hips and chest rise together from 11 to 13 and back, well above the usual 8.5, while the head
 * drops by one at the peak.
 */
const arching: Clip = {
  ...FOURS,
  cells: 4,
  hips: each([-5, 11], [-5, 12.5], [-5, 13], [-5, 12.5]),
  chest: each([1, 11], [1, 12.5], [1, 13], [1, 12.5]),
  head: each([6, 16], [6, 16], [6, 15], [6, 16]),
  body: [6, 5.8],
  ears: 3,
  tail: each([92, 0, 0], [90, 2, -3], [88, 2, 3], [90, 2, -3]),
}
const rubbing: Clip = {
  ...FOURS,
  cells: 4,
  eyes: 'happy',
  head: each([5, 17], [7, 16], [8, 15], [7, 16]),
  chest: each([2, 8.8], [3, 8.8], [3, 8.4], [3, 8.8]),
  tail: each([92, -4, 0], [90, -4, 5], [88, -4, 9], [90, -4, 5]),
}
/**
 * The place in this list is the row on the sheet, for the grey cat and the four mark sheets alike.
 * Moving an entry moves that row in all five, so whatever reads the sheets has to follow.
 */
const ROWS: readonly (readonly [Clip, Facing])[] = [
  [standing, 'down'],
  [standing, 'right'],
  [standing, 'up'],
  [walking, 'down'],
  [walking, 'right'],
  [walking, 'up'],
  [sitting, 'down'],
  [sitting, 'right'],
  [{ ...CLIPS.sleep, wild: true }, 'right'],
  [eating, 'right'],
  [arching, 'right'],
  [licking, 'right'],
  [rubbing, 'right'],
]

/** Greys from fold to light: the game multiplies them with the coat's colour. Pale fur is a little lighter. */
const GREYS = [146, 178, 212, 234, 246]
/**
 * Looked up by the place of a tone in `PALE.tones`, as `GREYS`, `LIGHT` and `DARK` are by that in
 * `FUR.tones`. Each list needs a value for every tone of its material.
 */
const PALES = [190, 224, 250, 255]
/**
 * Slightly warm: 146 becomes [146, 144, 141]. Values below 5 would make the last channel negative;
 * the smallest in use is 12.
 */
const grey = (v: number): RGB => [v, v - 2, v - 5]
/**
 * The match is exact in all three channels and gives -1 for none, so it only works while the cat
 * is painted in the plain tones, without blending.
 */
const toneOf = (c: RGB, of: readonly RGB[]): number => of.findIndex((t) => t.every((v, i) => v === c[i]))

/** Where on the cat a point of its picture lies. */
interface Spot {
  part: 'head' | 'tail' | 'body' | 'leg'
  /** From the middle of the head, or along the body from the hips and across it. */
  u: number
  /**
   * Grows downward as on the screen, so what lies above the hips or the middle of the head is
   * negative.
   */
  v: number
}
/**
 * The questions are asked in order and the first yes wins: head, tail seen from behind, curled
 * body, tail at the side, then leg or body. The head comes first because it covers whatever lies
 * behind it. `pose`, `facing` and `place` have to be those the cat was drawn with, or the marks
 * slide off it.
 */
function spotOf(pose: Pose, facing: Facing, place: Place, x: number, y: number): Spot {
  const { hips, head, curled } = pose
  const low = place(hips[0], 0, hips[1])
  // Half a pixel is added to measure from the pixel's middle, not its corner.
  const [u, v] = [x + 0.5 - low.x, y + 0.5 - low.y]
  // A point belongs to the tail if it lies in the circle round one of the joints, taken half a
  // pixel wider so that the rim is caught too.
  const onTail = tailJoints(pose, facing, place).some(
    ([tx, ty, radius]) => Math.hypot(x + 0.5 - tx, y + 0.5 - ty) < radius + 0.5,
  )
  const at = place(head[0], 0, head[1])
  const [hx, hy] = [x + 0.5 - at.x, y + 0.5 - at.y]
  // An ellipse set one pixel below the middle of the head, and a box above it for the ears. At
  // (12, -8) the ellipse gives 0.85 + 0.90, which is outside, but the box takes the point in.
  const inHead = (hx / 13) ** 2 + ((hy - 1) / 9.5) ** 2 < 1 || (hy < -4 && hy > -15 && Math.abs(hx) < 12.5)
  if (inHead) return { part: 'head', u: hx, v: hy }
  if (facing === 'up' && onTail) return { part: 'tail', u, v }
  // This has to come before the tests by distance: in a curled cat, points far from the hips would
  // pass for tail and low ones for legs.
  if (curled) return { part: 'body', u, v }
  // From the side the tail is whatever lies more than 5.5 behind the hips; in the other views it
  // may stick out to either side, so the distance counts both ways.
  if (facing === 'right' ? u < -5.5 && v < 3 : Math.abs(u) > 7 && v < 4) return { part: 'tail', u, v }
  // With the ground at 45, rows 41 and below are legs.
  return { part: y > CELL.ground - 5 ? 'leg' : 'body', u, v }
}

/** The first colour of the cat's marks, its last, or neither. From behind, a plain back lets the tail stand out. */
type Marks = (spot: Spot, facing: Facing) => 'light' | 'dark' | undefined
/**
 * Inside an ellipse round (cx, cy) with half-axes rx and ry; the edge itself is outside.
 */
const within = (u: number, v: number, cx: number, cy: number, rx: number, ry: number): boolean =>
  ((u - cx) / rx) ** 2 + ((v - cy) / ry) ** 2 < 1
const PATTERNS: Record<'a' | 'b' | 'c' | 'd', Marks> = {
  /** Tabby. */
  a: ({ part, u, v }, facing) => {
    // The second remainder brings negative numbers into the range from 0 up to `gap`: with a gap
    // of 4, -3 becomes 1 and is striped, -1 becomes 3 and is not. With a single remainder
    // everything left of or above the middle would come out below 1.6 and turn solid dark.
    const across = (n: number, gap: number) => ((n % gap) + gap) % gap < 1.6
    if (part === 'head')
      return (v < -3 && Math.abs(u) < 6 && across(u + 0.8, 3.2)) || (Math.abs(u) > 8 && across(v, 3.4))
        ? 'dark'
        : undefined
    if (part === 'tail') return across(v, 4) ? 'dark' : undefined
    if (part === 'leg') return undefined
    // From the side the stripes lean, since `u` shifts by a quarter of `v`, and they stop short of
    // the belly. In the other views they lie level and leave a plain strip down the middle, 1.5 to
    // each side from the front and 4 from behind.
    return (
      facing === 'right'
        ? across(u - v * 0.25, 4) && v < 2.5
        : across(v, 4) && Math.abs(u) > (facing === 'up' ? 4 : 1.5)
    )
      ? 'dark'
      : undefined
  },
  /** Calico. */
  b: ({ part, u, v }, facing) => {
    if (part === 'head')
      return within(u, v, 8, -6, 8, 9) ? 'light' : within(u, v, -9, -7, 6, 7.5) ? 'dark' : undefined
    if (part === 'tail') return 'dark'
    if (part === 'leg' || facing === 'up') return undefined
    return within(u, v, -2, -2, 5, 5) ? 'light' : within(u, v, 6, -2, 3.4, 4.4) ? 'dark' : undefined
  },
  /** Tortoiseshell. */
  c: ({ part, u, v }) =>
    noise(u + 40, v + (part === 'head' ? 60 : 90), 4.2, 7) > (part === 'head' ? 0.58 : 0.57)
      ? 'light'
      : undefined,
  /** Cow. */
  d: ({ part, u, v }, facing) => {
    // Leaves a light wedge down the face. At `u` = 0 the dark starts only above -9.3, at 2 above
    // -4.5, and from 4.5 outward it reaches down to 1.5.
    if (part === 'head') return v < 1.5 - Math.max(0, 4.5 - Math.abs(u)) * 2.4 ? 'dark' : undefined
    if (part === 'tail') return 'dark'
    if (part === 'leg' || facing === 'up') return undefined
    return within(u, v, -1.5, -2, 5.4, 4.6) || within(u, v, 8, -3, 3, 3.4) ? 'dark' : undefined
  },
}
/** How dark a mark is painted says which of its two colours it takes, and how much light falls on it. */
const LIGHT = [72, 78, 92, 112, 124]
/**
 * The lightest value here, 70, stays under the darkest of `LIGHT`, 72. The two ranges must not
 * meet, because the value is all that tells one colour from the other.
 */
const DARK = [12, 30, 50, 64, 70]

/** One of them sitting, in black and white. */
export function wildCat(): Picture {
  const pose = poseOf(sitting, 0, 'down')
  const cat = drawCat(pose, 'down', CELL)
  const place = placeIn(CELL, 'down')
  for (let y = 0; y < CELL.h; y++)
    for (let x = 0; x < CELL.w; x++) {
      const colour = cat.get(x, y)
      const [fur, pale] = [toneOf(colour, FUR.tones), toneOf(colour, PALE.tones)]
      // Outlines, eyes and whatever else is neither fur nor pale keep the colours they were drawn
      // in.
      if (!cat.has(x, y) || (fur < 0 && pale < 0)) continue
      const black = fur >= 0 && PATTERNS.d(spotOf(pose, 'down', place, x, y), 'down')
      // Black patches keep the shading of the fur, from 34 in the fold to 66 in the light. Pale
      // fur is never black, as the pattern is only asked about fur.
      const grey = black ? 34 + fur * 8 : pale >= 0 ? PALES[pale]! : GREYS[fur]!
      cat.put(x, y, [grey, grey - 2, grey - 5])
    }
  return cat
}

/** One frame in grey, and the marks of every pattern, each on a picture at its place. */
function paintCell(
  base: Picture,
  marks: Record<keyof typeof PATTERNS, Picture>,
  [clip, facing]: (typeof ROWS)[number],
  frame: number,
  X0: number,
  Y0: number,
): void {
  // Pose, place and drawing share the same clip, frame and facing, which `spotOf` relies on.
  const pose = poseOf(clip, frame, facing)
  const place = placeIn(CELL, facing)
  const cat = drawCat(pose, facing, CELL)
  for (let y = 0; y < CELL.h; y++)
    for (let x = 0; x < CELL.w; x++) {
      if (!cat.has(x, y)) continue
      const [X, Y] = [X0 + x, Y0 + y]
      const colour = cat.get(x, y)
      const [fur, pale] = [toneOf(colour, FUR.tones), toneOf(colour, PALE.tones)]
      base.put(X, Y, fur >= 0 ? grey(GREYS[fur]!) : pale >= 0 ? grey(PALES[pale]!) : colour)
      // Marks go on fur alone, so pale parts stay unmarked in every pattern.
      if (fur < 0) continue
      const spot = spotOf(pose, facing, place, x, y)
      for (const key of ['a', 'b', 'c', 'd'] as const) {
        const mark = PATTERNS[key](spot, facing)
        // Written at the same place as on the base, in a value picked by the fur's own tone, so
        // the shading survives under the mark: a dark mark on the first tone becomes [12, 10, 7].
        // Where a pattern has nothing to say, its picture stays empty.
        if (mark) marks[key].put(X, Y, grey((mark === 'light' ? LIGHT : DARK)[fur]!))
      }
    }
}
/** Each of them sitting, in its own coat, for its page of the book. */
function sitters(): Outputs {
  const cell = (): Picture => new Picture(CELL.w, CELL.h)
  const base = cell()
  const marks = { a: cell(), b: cell(), c: cell(), d: cell() }
  paintCell(base, marks, [sitting, 'down'], 0, 0, 0)
  return Object.fromEntries(
    wildCats.v190.cats.map((cat: WildCat) => {
      // A copy for each cat, because `recolour` works on the array it is given; on the shared one,
      // every coat would be laid over the one before.
      const px = base.px.slice()
      // A cat without a pattern passes its empty `pat` on in place of marks.
      recolour(px, cat, cat.pat && marks[cat.pat].px)
      return [`v190/ui/cat_${cat.id}.webp`, new Picture(CELL.w, CELL.h, px)]
    }),
  )
}

export default job('wild cats', () => {
  // 40 by 8 columns and 48 by 13 rows make 320 by 624. The mark sheets have the same size, so a
  // cell lies at the same place in all of them.
  const sheet = (): Picture => new Picture(CELL.w * COLUMNS, CELL.h * ROWS.length)
  const base = sheet()
  const marks = { a: sheet(), b: sheet(), c: sheet(), d: sheet() }
  // Row 4, frame 3 goes to (120, 192). Clips shorter than eight cells leave the rest of their row
  // empty.
  for (const [row, look] of ROWS.entries())
    for (let frame = 0; frame < look[0].cells; frame++)
      paintCell(base, marks, look, frame, frame * CELL.w, row * CELL.h)
  const out: Outputs = { 'v190/chars/W01.webp': base, ...sitters() }
  // The pattern's key ends the file name, giving `W02a` to `W02d`.
  for (const [key, picture] of Object.entries(marks)) out[`v190/chars/W02${key}.webp`] = picture
  return out
})
