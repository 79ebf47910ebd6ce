/** Every animation as data. A clip names only what differs from standing still: one value for all its cells,
 *  or `each` cell's own. `seenFrom` adjusts a clip for one facing. Units are pixels in the cat's own space. */
import type { Pose } from './rig'
import type { Facing } from '../../kit/space'

/**
 * A wrapper rather than a bare list, because most values are lists themselves: `[1, 22]` could be
 * one point or two cells. The key `each` is what `poseOf` looks for to tell the two apart.
 */
interface PerCell<T> {
  /**
   * One entry per cell of the clip, in order. The type does not check the length: with too few
   * entries the last cells get undefined, which replaces even the standing value; surplus entries
   * are not reached.
   */
  each: readonly T[]
}
/**
 * Any part of a pose may be left out, given once, or given per cell. `NonNullable` strips the
 * undefined that optional fields such as `tool` carry, so a list cannot use it to say "no tool in
 * this cell".
 */
type Channels = { [Name in keyof Pose]?: Pose[Name] | PerCell<NonNullable<Pose[Name]>> }
/**
 * The two fields added here share one object with the channels, so a pose may not gain a field
 * called `cells` or `seenFrom`.
 */
export interface Clip extends Channels {
  cells: number
  /**
   * A channel given here replaces the clip's channel whole, for all cells; the numbers are not
   * added to it. Channels not given keep the clip's value, and a facing without an entry uses the
   * clip as it is.
   */
  seenFrom?: Partial<Record<Facing, Channels>>
}
/**
 * Shorthand for the wrapper. The type that the place of use expects flows into the arguments, so
 * `[1, 22]` is taken as a pair and not as a list of any length.
 */
const each = <T>(...values: readonly T[]): PerCell<T> => ({ each: values })

/**
 * The base under every clip. It has to hold all the required fields of a pose, as `poseOf` casts
 * its result without checking. `curled`, `wild` and `tool` are absent, which reads as no. The tail
 * shows how its three numbers work: seen from the side, its six links point at 150, 128, 106, 84,
 * 62 and 40 degrees, so it leaves backward, rises and hooks forward at the tip.
 */
const STAND: Pose = {
  hips: [-1, 8],
  chest: [0, 12],
  head: [1, 22],
  handRight: [2, 7, 8],
  handLeft: [2, -7, 8],
  footRight: [0, 0],
  footLeft: [0, 0],
  tail: [150, -22, 0],
  ears: 0,
  eyes: 'open',
  body: [6, 5],
}
/**
 * Spread at the start of `sit` and `groom`, so what those clips name afterwards wins: `sit`
 * replaces the head and tail, `groom` the head and right paw. Spread last, it would undo their
 * movement. The hips drop from 8 to 6 and both forepaws rest low in front.
 */
const SEATED: Channels = {
  hips: [-2, 6],
  chest: [0, 11],
  head: [1, 20],
  body: [7, 5.2],
  handRight: [4, 3, 2],
  handLeft: [4, -3, 2],
  footRight: [3, 0],
  footLeft: [3, 0],
  tail: [176, -30, 0],
}

/** The can, too, is held out to the side, so that its spout and the water show. */
const WATER_ASIDE: Channels = {
  handRight: each([3, 8, 10], [3, 8, 11], [3, 8, 13], [3, 8, 13], [3, 8, 13], [3, 8, 11]),
  handLeft: [2, -7, 8],
}
/** Nor does the rod cross an eye; the game draws on where it ends. */
const ROD_ASIDE: Channels = {
  handRight: [6, 11, 12],
  handLeft: [6, 7, 9],
  tool: { kind: 'rod', points: [0, 3, 6] },
}
/** Seen from the front or back the hoe swings past the cat's right cheek, not across its face. */
const WORK_ASIDE: Channels = {
  handRight: each([4, 7, 12], [4, 7, 15], [5, 7, 12], [5, 6, 9], [5, 6, 9], [4, 6, 10]),
  handLeft: each([4, 3, 9], [4, 4, 11], [5, 2, 10], [5, 1, 9], [5, 1, 9], [4, 2, 9]),
  tool: each(
    { kind: 'hoe', points: [0, 8, 6] },
    { kind: 'hoe', points: [0, 8, 8] },
    { kind: 'hoe', points: [0, 9, 1] },
    { kind: 'hoe', points: [0, 8, -3] },
    { kind: 'hoe', points: [0, 8, -3] },
    { kind: 'hoe', points: [0, 9, 0] },
  ),
}

/** Toward the viewer the forepaws spread past the cheeks instead of covering the face. */
const POUNCE_AHEAD: Channels = {
  handRight: each([9, 5, 2], [9, 9, 10], [11, 10, 13], [11, 9, 8], [10, 5, 2], [5, 4, 2]),
  handLeft: each([10, -5, 2], [9, -9, 10], [11, -10, 13], [11, -9, 8], [11, -5, 2], [6, -4, 2]),
  tail: each([70, 8, 0], [130, -10, 0], [150, -26, 0], [120, -18, 0], [90, -8, 0], [150, -22, 0]),
}
/**
 * Here the chest stays 2 to 4 pixels above the hips, while from the side it dips below them, at 6
 * against 8 in the crouch. Forepaws, ears and body are not named and still come from `hop`, so the
 * six entries must stay in step with that clip's cells.
 */
const POUNCE_AWAY: Channels = {
  hips: each([0, 7], [0, 9], [0, 13], [0, 13], [0, 8], [-2, 8]),
  chest: each([0, 10], [0, 13], [0, 17], [0, 16], [0, 10], [0, 12]),
  head: each([4, 16], [4, 21], [4, 25], [4, 24], [4, 17], [3, 21]),
  footRight: each([-6, 0], [-7, 0], [-9, 5], [-9, 6], [-8, 2], [-3, 0]),
  footLeft: each([-4, 0], [-5, 0], [-9, 5], [-9, 6], [-6, 2], [-1, 0]),
  tail: each([156, -24, 0], [150, -20, 0], [134, -12, 0], [140, -14, 0], [156, -22, 0], [150, -22, 0]),
}

/** Of a cat that runs toward or away from the viewer. */
const STREAMING = each<Pose['tail']>(
  [146, -14, 0],
  [146, -14, 5],
  [146, -14, 8],
  [146, -14, 5],
  [146, -14, 0],
  [146, -14, -5],
  [146, -14, -8],
  [146, -14, -5],
)

/**
 * Clips are meant to loop, so the last cell should lead into the first. In `walk` the left foot
 * repeats the right one four cells later, half of the eight: in the third cell the right foot is
 * on the ground at 0 while the left passes it 4 pixels up. The forepaws are offset in the same
 * way, so a change to one limb belongs in the other, shifted by four. `curled` in `sleep` makes
 * the rig leave out legs and arms and show the face from any side. `satisfies` checks the entries
 * yet keeps their names known to the compiler.
 */
export const CLIPS = {
  idle: {
    cells: 6,
    chest: each([0, 12], [0, 12], [0, 11.5], [0, 11.5], [0, 11.5], [0, 12]),
    head: each([1, 22], [1, 22], [1, 21], [1, 21], [1, 21], [1, 22]),
    tail: each([150, -22, 0], [150, -22, 3], [150, -22, 6], [150, -22, 7], [150, -22, 5], [150, -22, 2]),
  },
  walk: {
    cells: 8,
    footRight: each([6, 0], [3, 0], [0, 0], [-3, 0], [-6, 1], [-5, 3], [0, 4], [5, 2]),
    footLeft: each([-6, 1], [-5, 3], [0, 4], [5, 2], [6, 0], [3, 0], [0, 0], [-3, 0]),
    handRight: each(
      [-3, 7, 8],
      [-1, 7, 8],
      [1, 7, 8],
      [4, 7, 9],
      [5, 7, 10],
      [4, 7, 9],
      [1, 7, 8],
      [-1, 7, 8],
    ),
    handLeft: each(
      [5, -7, 10],
      [4, -7, 9],
      [1, -7, 8],
      [-1, -7, 8],
      [-3, -7, 8],
      [-1, -7, 8],
      [1, -7, 8],
      [4, -7, 9],
    ),
    tail: each(
      [150, -22, 0],
      [150, -22, 4],
      [150, -22, 7],
      [150, -22, 4],
      [150, -22, 0],
      [150, -22, -4],
      [150, -22, -7],
      [150, -22, -4],
    ),
    seenFrom: {
      down: { head: each([1, 21], [1, 22], [1, 22], [1, 22], [1, 21], [1, 22], [1, 22], [1, 22]) },
    },
  },
  run: {
    cells: 8,
    body: [5.5, 5.2],
    hips: each([-7, 8], [-6.5, 10], [-6, 12], [-6.5, 11], [-6, 10], [-5, 11], [-5, 12], [-6, 9]),
    chest: each([3, 10], [4, 12], [5, 12], [4, 10], [3, 8], [3, 9], [3, 11], [3, 10]),
    head: each([6, 17], [6, 19], [6, 19], [6, 16], [6, 15], [6, 16], [6, 18], [6, 17]),
    handRight: each(
      [7, 4, 5],
      [11, 4, 8],
      [12, 4, 8],
      [10, 4, 1.4],
      [5, 4, 1],
      [0, 4, 2],
      [2, 4, 6],
      [5, 4, 5],
    ),
    handLeft: each(
      [8, -4, 6],
      [12, -4, 9],
      [12, -4, 7],
      [8, -4, 1.4],
      [3, -4, 1],
      [-1, -4, 3],
      [3, -4, 6],
      [6, -4, 6],
    ),
    footRight: each([-9, 0], [-11, 1], [-12, 6], [-11, 6], [-6, 5], [-3, 4], [-2, 5], [-3, 0]),
    footLeft: each([-7, 0], [-10, 0], [-12, 5], [-11, 7], [-8, 6], [-4, 5], [-3, 5], [-5, 0]),
    tail: each(
      [124, -14, 0],
      [132, -16, 0],
      [136, -16, 0],
      [140, -14, 0],
      [130, -12, 0],
      [122, -14, 0],
      [118, -16, 0],
      [122, -14, 0],
    ),
    ears: each(0, 1, 1, 0, 0, 1, 1, 0),
    seenFrom: {
      // the head hides neither scarf nor bounding paws, and the tail streams past it
      down: {
        head: each([4, 20], [4, 21], [4, 24], [4, 21], [4, 20], [4, 21], [4, 24], [4, 21]),
        handRight: each(
          [5, 4, 2],
          [3, 4, 2],
          [6, 4, 9],
          [9, 4, 10],
          [10, 4, 9],
          [9, 4, 7],
          [8, 4, 8],
          [6, 4, 2],
        ),
        handLeft: each(
          [10, -4, 9],
          [9, -4, 7],
          [8, -4, 8],
          [6, -4, 2],
          [5, -4, 2],
          [3, -4, 2],
          [6, -4, 9],
          [9, -4, 10],
        ),
        tail: STREAMING,
      },
      up: {
        body: [6, 5.2],
        hips: each([0, 9], [0, 10], [0, 13], [0, 10], [0, 9], [0, 10], [0, 13], [0, 10]),
        chest: each([0, 11], [0, 13], [0, 16], [0, 13], [0, 11], [0, 13], [0, 16], [0, 13]),
        head: each([4, 19], [4, 21], [4, 24], [4, 21], [4, 19], [4, 21], [4, 24], [4, 21]),
        footRight: each([-4, 0], [-6, 0], [-8, 6], [-9, 8], [-8, 7], [-4, 6], [-2, 6], [-2, 0]),
        footLeft: each([-8, 7], [-4, 6], [-2, 6], [-2, 0], [-4, 0], [-6, 0], [-8, 6], [-9, 8]),
        tail: STREAMING,
      },
    },
  },
  /** A pounce: crouch with the rump up, spring, fly stretched, land on the forepaws, sit back. */
  hop: {
    cells: 6,
    hips: each([-5, 8], [-4, 8], [-5, 12], [-6, 14], [-5, 11], [-3, 8]),
    chest: each([3, 6], [3, 13], [3, 15], [4, 12], [3, 8], [0, 11]),
    head: each([6, 13], [6, 20], [6, 21], [6, 18], [6, 14], [3, 20]),
    footRight: each([-6, 0], [-7, 0], [-11, 8], [-12, 12], [-8, 5], [-3, 0]),
    footLeft: each([-4, 0], [-5, 0], [-11, 6], [-11, 10], [-6, 4], [-1, 0]),
    handRight: each([9, 5, 1], [11, 5, 15], [13, 4, 14], [13, 4, 7], [10, 4, 1], [5, 5, 4]),
    handLeft: each([10, -5, 1], [11, -5, 16], [13, -4, 16], [12, -4, 5], [11, -4, 1], [6, -5, 4]),
    tail: each([118, -8, 0], [146, -18, 0], [150, -20, 0], [138, -14, 0], [118, -12, 0], [140, -20, 0]),
    ears: each(1, 0, 0, 1, 1, 0),
    body: each([6, 5.2], [5.6, 5], [5.4, 5], [5.4, 5], [5.8, 5.2], [6, 5.2]),
    seenFrom: { down: POUNCE_AHEAD, up: POUNCE_AWAY },
  },
  sit: {
    ...SEATED,
    cells: 4,
    head: each([1, 20], [1, 20], [1, 19], [1, 19]),
    tail: each([176, -30, 0], [176, -30, 3], [176, -30, 6], [176, -30, 3]),
    ears: each(0, 0, 1, 0),
  },
  groom: {
    ...SEATED,
    cells: 6,
    eyes: 'happy',
    head: each([2, 19], [2, 18], [2, 19], [2, 18], [1, 18], [1, 19]),
    handRight: each([9, 4, 13], [9, 4, 14], [9, 4, 13], [8, 7, 17], [6, 8, 21], [8, 7, 18]),
  },
  sleep: {
    cells: 4,
    eyes: 'shut',
    curled: true,
    hips: each([-6, 7], [-6, 7], [-6, 7.7], [-6, 7.7]),
    chest: each([2, 6], [2, 6], [2, 6.5], [2, 6.5]),
    head: [4, 12],
    body: each([7.5, 6.5], [7.5, 6.5], [8.2, 7], [8.2, 7]),
    tail: [-6, 2, 0],
    ears: each(0, 0, 0, 1),
  },
  stretch: {
    cells: 6,
    hips: each([-5, 9], [-7, 11], [-8, 12], [-8, 12], [-6, 9], [-4, 8]),
    chest: each([2, 9], [3, 7], [4, 6], [4, 6], [5, 10], [2, 11]),
    head: each([6, 17], [7, 14], [7, 12], [7, 12], [7, 19], [4, 20]),
    handRight: each([6, 4, 1], [10, 4, 1], [13, 4, 1], [13, 4, 1], [8, 4, 1], [4, 4, 1]),
    handLeft: each([7, -4, 1], [11, -4, 1], [14, -4, 1], [14, -4, 1], [9, -4, 1], [5, -4, 1]),
    footRight: each([-5, 0], [-7, 0], [-8, 0], [-8, 0], [-10, 0], [-5, 0]),
    footLeft: each([-5, 0], [-7, 0], [-8, 0], [-8, 0], [-12, 0], [-5, 0]),
    tail: each([125, -16, 0], [110, -12, 0], [95, -10, 0], [95, -4, 0], [120, -16, 0], [140, -22, 0]),
    eyes: each('open', 'happy', 'happy', 'happy', 'happy', 'open'),
    ears: each(0, 1, 1, 1, 0, 0),
  },
  fish: {
    cells: 4,
    head: each([0, 22], [0, 22], [0, 21], [0, 21]),
    handRight: [10, 3, 11],
    handLeft: [8, -2, 9],
    tool: { kind: 'rod', points: [5, 0, 5] },
    tail: each([150, -22, 0], [150, -22, 4], [150, -22, 7], [150, -22, 4]),
    seenFrom: {
      down: ROD_ASIDE,
      up: ROD_ASIDE,
    },
  },
  water: {
    cells: 6,
    chest: each([0, 12], [0, 12], [1, 12], [1, 12], [1, 12], [0, 12]),
    head: each([0, 22], [-1, 22], [1, 21], [1, 21], [1, 21], [0, 22]),
    handRight: each([6, 4, 11], [6, 4, 12], [7, 4, 12], [7, 4, 12], [7, 4, 12], [6, 4, 12]),
    handLeft: [3, -6, 8],
    tool: each(
      { kind: 'can', points: [1, 0, 0] },
      { kind: 'can', points: [1, 0, 0] },
      { kind: 'can', points: [1, 0, 0], pouring: 1 },
      { kind: 'can', points: [1, 0, 0], pouring: 2 },
      { kind: 'can', points: [1, 0, 0], pouring: 2 },
      { kind: 'can', points: [1, 0, 0] },
    ),
    seenFrom: { down: WATER_ASIDE, up: WATER_ASIDE },
  },
  work: {
    cells: 6,
    hips: each([-2, 8], [-3, 8], [-2, 7], [-2, 7], [-2, 7], [-2, 8]),
    chest: each([-1, 12], [-2, 12], [0, 11], [1, 10], [0, 10], [-1, 12]),
    head: each([-2, 22], [-4, 22], [-1, 20], [0, 18], [0, 19], [-1, 21]),
    handRight: each([7, 5, 8], [7, 5, 10], [2, 5, 12], [2, 5, 10], [2, 5, 10], [2, 5, 9]),
    handLeft: each([8, -3, 12], [8, -3, 15], [6, -3, 13], [6, -3, 8], [6, -3, 8], [6, -3, 10]),
    footRight: [-2, 0],
    footLeft: [2, 0],
    tool: each(
      { kind: 'hoe', points: [3, 0, 9] },
      { kind: 'hoe', points: [0, 0, 9] },
      { kind: 'hoe', points: [9, 0, 4] },
      { kind: 'hoe', points: [9, 0, -3] },
      { kind: 'hoe', points: [9, 0, -4] },
      { kind: 'hoe', points: [9, 0, 2] },
    ),
    tail: each([150, -22, 0], [156, -22, 0], [140, -20, 0], [120, -14, 0], [130, -20, 0], [145, -22, 0]),
    ears: each(0, 0, 1, 1, 0, 0),
    seenFrom: { down: WORK_ASIDE, up: WORK_ASIDE },
  },
} satisfies Record<string, Clip>

/**
 * Lays three layers over one another, the later winning: the standing pose, the clip, the clip's
 * adjustment for this facing. For `walk`, cell 4, seen from the front, the chest `[0, 12]` comes
 * from standing, the right foot `[-6, 1]` from the clip and the head `[1, 21]` from the
 * adjustment.
 */
export function poseOf(clip: Clip, cell: number, facing: Facing): Pose {
  // `cells` and `seenFrom` are taken out first, or they would end up as fields of the pose. The
  // base is copied so that the loop does not write into `STAND`; the lists inside are still shared
  // with it, so a caller should not change them.
  const { cells, seenFrom, ...channels } = clip,
    pose: Record<string, unknown> = { ...STAND }
  // Merging comes before picking a cell, so an adjustment may swap a list for a single value or
  // the reverse. Spreading an undefined adjustment adds nothing, which covers facings without one.
  for (const [name, value] of Object.entries({ ...channels, ...seenFrom?.[facing] })) {
    // The `typeof` test has to come first: `in` throws on numbers, strings and booleans, such as
    // those of `ears`, `eyes` and `curled`. Points and single tools are objects without `each` and
    // pass through unchanged. The remainder lets a running count be passed in: cell 9 of an 8-cell
    // clip gives cell 1. It does not wrap negative counts.
    pose[name] = typeof value === 'object' && 'each' in value ? value.each[cell % cells] : value
  }
  // The compiler cannot follow fields written by name, hence the cast; that the pose is complete
  // rests on `STAND`.
  return pose as unknown as Pose
}
