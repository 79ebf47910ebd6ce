/** The cat's rig: one pose in the cat's own space (forward, right, up) is seen from any of the four facings. */
import { Figure, type Joint, type Part } from '../../kit/figure'
import type { Picture } from '../../kit/picture'
import {
  joint,
  placeIn,
  snap,
  type Facing,
  type ForwardRightUp,
  type ForwardUp,
  type Place,
} from '../../kit/space'
import { BAMBOO, CAN, EAR_LINING, FUR, INK, IRON, PALE, SCARF, WATER, WOOD } from './colours'

export interface Pose {
  hips: ForwardUp
  chest: ForwardUp
  head: ForwardUp
  handRight: ForwardRightUp
  handLeft: ForwardRightUp
  footRight: ForwardUp
  footLeft: ForwardUp
  /** Direction of the tail's root in degrees (0 forward, 90 up, 180 back), how much each link bends on, sideways swing. */
  tail: readonly [root: number, bend: number, swing: number]
  /** Pixels the ear tips fold outward and down. */
  ears: number
  eyes: 'open' | 'shut' | 'happy'
  body: readonly [hipRadius: number, chestRadius: number]
  /** Curled up: the paws are under the body and the tail lies in front. */
  curled?: boolean
  /** Nobody's cat wears no scarf. */
  wild?: boolean
  tool?: Tool
}
/** `points` is where the tool's far end points from the paws; `pouring` counts the cells since the water came. */
interface Tool {
  kind: 'hoe' | 'can' | 'rod' | 'machete' | 'staff' | 'pick' | 'match'
  points: ForwardRightUp
  pouring?: number
}

const ONE_HANDED: readonly Tool['kind'][] = ['can', 'machete', 'match']
const CELL = { w: 40, h: 48, footX: 20, ground: 44 }

export function drawCat(pose: Pose, facing: Facing, cell = CELL): Picture {
  const figure = new Figure(cell.w, cell.h),
    place = placeIn(cell, facing)
  drawTail(figure, pose, facing, place)
  if (!pose.curled) drawLegs(figure, pose, facing, place)
  drawTorso(figure, pose, facing, place)
  if (!pose.curled) drawArms(figure, pose, facing, place)
  drawHead(figure, pose, facing, place)
  if (pose.tool) drawTool(figure, pose, facing, place)
  return figure.render()
}

const LINKS = 6,
  LINK_LENGTH = 3
/** Where the tail lies on the picture, from its root to its tip. */
export function tailJoints(
  { tail: [root, bend, swing], curled, hips, body, tool }: Pose,
  facing: Facing,
  place: Place,
): Joint[] {
  const seenAlong = facing === 'down' || facing === 'up',
    sway = seenAlong ? swing * 0.4 : swing
  // Seen from the front or back the tail swings out to a side, or the body would hide it, and wide of
  // the head; never over a tool.
  const sideways = facing === 'down' || tool ? -1 : 1
  let back = seenAlong ? 2 : body[0] * (curled ? 0.4 : 0.7),
    up = hips[1] - (curled ? 4.5 : 2),
    angle = root + (seenAlong ? 26 : 0) + sway
  const joints: Joint[] = []
  for (let i = 0; i <= LINKS; i++) {
    joints.push(
      joint(
        seenAlong ? place(hips[0] - 4, back * sideways, up) : place(hips[0] - back, 0, up),
        2.1 - i * 0.06,
      ),
    )
    back -= LINK_LENGTH * Math.cos((angle * Math.PI) / 180)
    up += LINK_LENGTH * Math.sin((angle * Math.PI) / 180)
    angle += bend * (seenAlong && bend < -18 ? 0.74 : 1) + sway * 0.6
  }
  return joints
}

function drawTail(figure: Figure, pose: Pose, facing: Facing, place: Place) {
  const { curled, hips } = pose
  const joints = tailJoints(pose, facing, place)
  const part = figure.part(curled ? 56 : place(hips[0] - 6, 0, 0).depth).limb(joints, FUR)
  for (const ring of [2, 4]) {
    const [x, y] = joints[ring]!,
      [nextX, nextY] = joints[ring + 1]!
    for (let dy = -3; dy <= 3; dy++)
      for (let dx = -3; dx <= 3; dx++) {
        const px = Math.floor(x) + dx,
          py = Math.floor(y) + dy
        const along = ((px + 0.5 - x) * (nextX - x) + (py + 0.5 - y) * (nextY - y)) / LINK_LENGTH
        if (Math.abs(along) < 0.7) part.tint(px, py, -1)
      }
  }
  const [tipX, tipY] = joints[LINKS]!
  part.lump(tipX, tipY, 2.2, 2.2, PALE, { height: 9 })
}

function drawLegs(figure: Figure, { footRight, footLeft, hips, body }: Pose, facing: Facing, place: Place) {
  const seenFromSide = facing === 'left' || facing === 'right'
  // Side by side the near foot would hide the far one; in a stride each foot stays where it steps.
  const apart = seenFromSide ? Math.max(0, 2 - Math.abs(footRight[0] - footLeft[0])) : 0
  for (const [foot, side] of [
    [footRight, 1],
    [footLeft, -1],
  ] as const) {
    const hip = place(hips[0] - (seenFromSide ? side * 0.5 : 0), side * 3.4, hips[1] - 3),
      sole = place(foot[0] - side * apart, side * 3.6, foot[1] + 1.6)
    const far = seenFromSide && side < 0
    figure
      .part(sole.depth - 1, { melt: true })
      .limb([joint(hip, 2.6), [snap(sole.x), sole.y - 1, 2.1]], FUR, { tone: far ? -1 : 0 })
      .lump(snap(sole.x), Math.round(sole.y), seenFromSide ? 3.5 : 2.9, 2, PALE, {
        height: 4,
        tone: far ? -1 : 0,
      })
  }
}

function drawTorso(figure: Figure, { hips, chest, body, curled, wild }: Pose, facing: Facing, place: Place) {
  const low = place(hips[0], 0, hips[1]),
    high = place(chest[0], 0, chest[1])
  const part = figure.part(low.depth).limb(
    [
      [snap(low.x), low.y, body[0]],
      [snap(high.x), high.y, body[1]],
    ],
    FUR,
  )
  if (facing === 'down')
    part.lump(snap(low.x), (low.y + high.y) / 2 + 0.5, body[0] * 0.6, body[0] * 0.95, PALE, { height: 9 })
  if (!curled && (facing === 'left' || facing === 'right')) {
    // The belly lies on the side of the spine that faces forward, or down when the cat is on all fours.
    const side = facing === 'right' ? 1 : -1,
      length = Math.hypot(high.x - low.x, high.y - low.y) || 1
    const outX = ((low.y - high.y) / length) * side,
      outY = ((high.x - low.x) / length) * side
    part.limb(
      [
        [low.x + outX * body[0] * 0.7, low.y + outY * body[0] * 0.7, 2.4],
        [high.x + outX * body[1] * 0.7, high.y + outY * body[1] * 0.7, 2],
      ],
      PALE,
      { height: 9 },
    )
  }
  if (!curled && !wild) drawScarf(figure, { hips, chest, body }, facing, place)
}
/** A neckerchief, one corner on the chest and one on the back. */
function drawScarf(
  figure: Figure,
  { hips, chest, body }: Pick<Pose, 'hips' | 'chest' | 'body'>,
  facing: Facing,
  place: Place,
) {
  const neck = place(chest[0], 0, chest[1] + 2.5),
    x = snap(neck.x),
    y = Math.round(neck.y),
    part = figure.part(place(hips[0], 0, 0).depth + 5)
  if (facing === 'down' || facing === 'up')
    part.patch(
      [
        [x - 4, y],
        [x + 4, y],
        [x + 0.5, y + 5],
        [x - 0.5, y + 5],
      ],
      SCARF,
      facing === 'down' ? 2 : 1,
    )
  else if (chest[0] - hips[0] > 3) {
    // its ends stream behind a cat that runs
    const side = facing === 'right' ? 1 : -1
    part.limb(
      [
        [x - (body[1] + 0.5) * side, y, 1.2],
        [x - (body[1] + 4) * side, y - 0.5, 1.1],
      ],
      SCARF,
      { tone: -1 },
    )
  }
  part.lump(x, y, body[1] + 1, 2.6, SCARF, { height: 3 })
}

function drawArms(
  figure: Figure,
  { handRight, handLeft, hips, chest, head, body, tool }: Pose,
  facing: Facing,
  place: Place,
) {
  for (const [hand, side] of [
    [handRight, 1],
    [handLeft, -1],
  ] as const) {
    // behind the tail only slivers of the arm would show
    if (facing === 'up' && side > 0 && !tool) continue
    const shoulder = place(chest[0], side * body[1] * 0.85, chest[1]),
      paw = place(...hand)
    const inFront = facing !== 'up' && (tool !== undefined || hand[2] > head[1] - 8)
    figure
      .part(inFront ? 55 + side : paw.depth + 0.5, { shadow: inFront ? 2 : 1 })
      .limb([joint(shoulder, 2.1), joint(paw, 1.9)], FUR)
      .lump(snap(paw.x), Math.round(paw.y), 2.5, 2, PALE, { height: 3 })
  }
}

function drawHead(figure: Figure, pose: Pose, facing: Facing, place: Place) {
  const { x, y } = place(pose.head[0], 0, pose.head[1]),
    cx = snap(x),
    cy = Math.round(y)
  const part = figure.part(50)
  if (facing === 'down' || pose.curled) drawFace(part, cx, cy, pose)
  else if (facing === 'up') drawBackOfHead(part, cx, cy, pose)
  else drawProfile(part, cx, cy, pose, facing === 'left')
}
/** An ear rises straight along the cheek and slopes back to the crown; `side` is −1 for the picture's left. */
function ear(
  part: Part,
  cx: number,
  cy: number,
  side: number,
  fold: number,
  { lining = true, width = 8, height = 13 } = {},
) {
  const x = (dx: number) => cx + dx * side
  const tip = height - fold,
    out = fold * 0.5
  part.patch(
    [
      [x(11), cy - 2],
      [x(10.5 + out), cy - tip],
      [x(8.5 + out), cy - tip],
      [x(11 - width), cy - 7],
    ].map(([a, b]) => [a!, b!] as const),
    FUR,
  )
  if (lining)
    part.patch(
      [
        [x(9.5), cy - 5],
        [x(9.5 + out), cy - tip + 3],
        [x(8.5 + out), cy - tip + 3],
        [x(5.5), cy - 6],
      ].map(([a, b]) => [a!, b!] as const),
      EAR_LINING,
      2,
    )
}
/** A tuft of fur that breaks the round of the head. */
const cheek = (part: Part, cx: number, cy: number, side: number) =>
  part.patch(
    [
      [cx + 10 * side, cy - 3],
      [cx + 12.6 * side, cy + 3.4],
      [cx + 12.6 * side, cy + 4.4],
      [cx + 11 * side, cy + 6.4],
      [cx + 8 * side, cy + 8],
    ],
    FUR,
    side > 0 ? 1 : 2,
  )
const FACE_INK = {
  k: INK.eye,
  d: INK.lid,
  i: INK.irisDeep,
  j: INK.iris,
  w: INK.glint,
  n: INK.nose,
  m: INK.mouth,
  p: INK.earPink,
}
const EYES = {
  open: ['.kk.', 'kwik', 'kiik', 'kjjk', '.kk.'],
  shut: ['....', '....', 'd..d', '.dd.', '....'],
  happy: ['....', '.dd.', 'd..d', '....', '....'],
}
function drawFace(part: Part, cx: number, cy: number, { ears, eyes }: Pose) {
  const middle = Math.floor(cx)
  ear(part, cx, cy, -1, ears)
  ear(part, cx, cy, 1, ears)
  cheek(part, cx, cy, -1)
  cheek(part, cx, cy, 1)
  part.lump(cx, cy, 11.5, 8.5, FUR, { power: 2.3, height: 5, bulge: 0.86 })
  part.lump(cx, cy + 5.5, 5, 3.2, PALE, { height: 20 })
  for (const stripe of [-3, 0, 3])
    for (let dy = 0; dy < (stripe ? 2 : 3); dy++) part.tint(middle + stripe, cy - 8 + dy, -2)
  for (const cheek of [-11, -10, 10, 11]) part.tint(middle + cheek, cy + 2, -1)
  part.stamp(middle - 8, cy - 1, EYES[eyes], FACE_INK).stamp(middle + 8, cy - 1, EYES[eyes], FACE_INK, true)
  part.stamp(middle - 2, cy + 3, ['.nnn.', '..m..', '.m.m.'], FACE_INK)
}
/** Three quarters turned: both eyes stay in the picture, which keeps the cat friendly from the side. */
function drawProfile(part: Part, cx: number, cy: number, { ears, eyes }: Pose, mirrored: boolean) {
  const side = mirrored ? -1 : 1,
    middle = Math.floor(cx),
    stamp = (dx: number, dy: number, rows: readonly string[]) =>
      part.stamp(middle + dx * side, cy + dy, rows, FACE_INK, mirrored)
  ear(part, cx - 2 * side, cy, side, ears, { lining: false, width: 7 })
  ear(part, cx + side, cy, -side, ears)
  part.lump(cx, cy, 10.5, 8.5, FUR, { power: 2.3, height: 5, bulge: 0.86 })
  part.lump(cx + 5 * side, cy + 5, 4.5, 3, PALE, { height: 20 })
  stamp(-1, -1, EYES[eyes])
  stamp(8, -1, eyes === 'open' ? ['k.', 'ik', 'ik', 'jk', 'k.'] : EYES[eyes].map((row) => row.slice(0, 2)))
  stamp(5, 3, ['nn.', '.m.', 'm.m'])
}
function drawBackOfHead(part: Part, cx: number, cy: number, { ears }: Pose) {
  ear(part, cx, cy, -1, ears, { lining: false })
  ear(part, cx, cy, 1, ears, { lining: false })
  cheek(part, cx, cy, -1)
  cheek(part, cx, cy, 1)
  part.lump(cx, cy, 11.5, 8.5, FUR, { power: 2.3, height: 5, bulge: 0.8 })
  for (const stripe of [-3, 0, 3])
    for (let dy = 0; dy < (stripe ? 4 : 6); dy++) part.tint(Math.floor(cx) + stripe, cy - 8 + dy, -1)
}

function drawTool(figure: Figure, { tool, handRight, handLeft }: Pose, facing: Facing, place: Place) {
  if (!tool) return
  const [forward, right, up] = tool.points,
    length = Math.hypot(forward, right, up)
  // a can hangs from one paw and a machete is swung with it, everything else is held with both
  const grip = [0, 1, 2].map((axis) =>
    ONE_HANDED.includes(tool.kind) ? handRight[axis]! : (handRight[axis]! + handLeft[axis]!) / 2,
  ) as [number, number, number]
  /** A point `along` the tool and `off` it, toward the ground in front. */
  const at = (along: number, off = 0) =>
    place(
      grip[0] + (forward * along + up * off) / length,
      grip[1] + (right * along) / length,
      grip[2] + (up * along - forward * off) / length,
    )
  // from the front or back the head of a hoe or pick shows its whole width too
  const flat = Math.hypot(right, up) || 1
  const spread = (along: number, off: number) =>
    facing === 'left' || facing === 'right'
      ? at(along, off)
      : place(
          grip[0] + (forward * along) / length,
          grip[1] + (right * along) / length + (up * off) / flat,
          grip[2] + (up * along) / length - (right * off) / flat,
        )
  const part = figure.part(facing === 'up' ? -20 : 52, { shadow: 'line' })
  if (tool.kind === 'rod') part.limb([joint(at(-3), 1), joint(at(9), 0.8)], BAMBOO)
  if (tool.kind === 'staff') part.limb([joint(at(-9), 1.1), joint(at(19), 0.9)], BAMBOO)
  if (tool.kind === 'machete')
    part
      .limb([joint(at(-3), 1.1), joint(at(3), 1.2)], WOOD)
      .limb([joint(at(4.5, 0.4), 1.7), joint(at(12, 0.4), 2.1)], IRON, { height: 5 })
      .limb([joint(at(12, 0), 1.8), joint(at(13, 2.6), 1)], IRON, { height: 5, tone: 1 })
  if (tool.kind === 'hoe')
    part
      .limb([joint(at(-5), 1.1), joint(at(11), 1.1)], WOOD)
      .limb([joint(spread(11.5, -0.5), 1.6), joint(spread(10.2, 4.5), 1.9)], IRON, { height: 5 })
  if (tool.kind === 'pick') {
    part.limb([joint(at(-6), 1.1), joint(at(13), 1.1)], WOOD)
    for (const side of [-1, 1])
      part.limb(
        [
          joint(spread(13.6, 0), 1.9),
          joint(spread(13, 3.6 * side), 1.5),
          joint(spread(10.4, 7.6 * side), 0.9),
        ],
        IRON,
        { height: 5 },
      )
  }
  if (tool.kind === 'match') part.limb([joint(at(-2), 1.3), joint(at(5), 1.3)], BAMBOO)
  if (tool.kind === 'can') {
    const mirrored = facing === 'left' || facing === 'down',
      side = mirrored ? -1 : 1,
      pours = tool.pouring !== undefined,
      rows = pours ? CAN_TILTED : CAN_LEVEL,
      { x, y } = at(0)
    const left = Math.floor(x) - 2 * side,
      top = Math.round(y)
    part
      .stamp(left, top, rows, { h: CAN, c: CAN, l: CAN, d: CAN }, mirrored)
      .stamp(left, top, rows, { h: CAN.tones[0]!, l: CAN.tones[3]!, d: CAN.tones[1]! }, mirrored)
    const drops = figure.part(51, { shadow: 0 })
    for (let drop = 0; drop < (tool.pouring ?? 0) * 3; drop++) {
      const fall = top + rows.length + 1 + drop * 2
      if (fall < CELL.ground)
        drops.stamp(left + (10 + (drop % 2)) * side, fall, ['w', 'w'], { w: WATER }, mirrored)
    }
  }
}
/** Spout to the right; h handle, l lit, d shaded. */
const CAN_LEVEL = [
  '..hhhh......',
  '.h....h...ll',
  'hlcccccd..cd',
  '.lcccccd.cd.',
  '.lcccccdcd..',
  '.lcccccdd...',
  '..ccccdd....',
]
const CAN_TILTED = [
  '...hhh......',
  '..hllccd....',
  '.h.lccccd...',
  '...lcccccd..',
  '....cccccdd.',
  '.....ccd.cdl',
  '..........dl',
]
