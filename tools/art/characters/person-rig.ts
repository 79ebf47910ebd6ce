/** One rig for all villagers; a person is a record of choices, a frame is a small pose. */
import { Figure, type Material, type Part } from '../kit/figure'
import type { Picture } from '../kit/picture'
import { CLOTH, FACE, STRAW } from './people-colours'
import { CELL, drawHat, drawLoad, drawProp, type PropName } from './person-things'
import { joint, placeIn, snap, type Facing, type ForwardUp, type Place } from '../kit/space'
import type { ToolName } from './tools'
import { drawWork } from './working-arms'

/**
 * Build fields left out count as 0, which gives the plain adult. The same record also drives the
 * portrait, so a new hair style, beard or hat has to be drawn in both places.
 */
export interface Person {
  skin: Material
  hair: Material
  hairStyle: 'short' | 'bun' | 'topknot' | 'tuft' | 'lady' | 'braids'
  ribbon?: Material
  beard?: 'long' | 'full' | 'goatee' | 'moustache'
  hat?:
    | 'skullcap'
    | 'headband'
    | 'scholar'
    | 'strawhat'
    | 'gauzehat'
    | 'headscarf'
    | 'furhat'
    | 'turban'
    | 'helmet'
  /**
   * Charcoal when left out. The straw hat and the helmet have a material of their own and take no
   * notice of it.
   */
  hatCloth?: Material
  dress: 'robe' | 'skirt' | 'trousers'
  cloth: Material
  /**
   * The cloth of a skirt or of trousers, with the upper cloth standing in when it is missing. The
   * legs and clothes drawn here do not read it for a robe.
   */
  lower?: Material
  over?: { kind: 'waistcoat' | 'apron' | 'strawcape' | 'sash'; cloth: Material }
  bareArms?: boolean
  /** Pixels broader, shorter and bent forward than the plain adult. */
  width?: number
  smaller?: number
  stoop?: number
  prop?: PropName
  /** On the shoulders instead of in the hand. */
  load?: 'pole' | 'pack' | 'boxes'
}
/** All lengths in pixels; places are measured from the ground under the middle of the body. */
export interface PersonPose {
  /** how far the whole upper body sinks */ sink: number
  footRight: ForwardUp
  footLeft: ForwardUp
  /**
   * Forward for the right arm and just as far back for the left. In WALK its sign is opposite to
   * that of the right foot, so the arm and leg of one side move against each other.
   */
  armSwing: number
  eyes: 'open' | 'shut'
  /** How far the shoulders come forward over the hips, and how far the head drops to look at the work. */
  bend?: number
  nod?: number
  /** Height of the hips when they are not held up by straight legs, and where the knees are then. */
  seat?: number
  knees?: readonly [right: ForwardUp, left: ForwardUp]
  /** Where the hands are; without it the arms hang and hold what the person always carries. */
  hands?: readonly [right: Reach, left: Reach | OnTool]
  /** In the right hand; the angle is that on the picture: 0 points to the right, 90 up. */
  tool?: readonly [name: ToolName, angle: number]
}
/** `out` is the distance from the body's middle to the hand's own side. */
export type Reach = readonly [forward: number, up: number, out?: number]
/** So many pixels along the tool from the right hand. */
type OnTool = number
/**
 * footX and ground are the point of the picture from which place measures: a height of 0 lies on
 * the ground row, and more height means a smaller y.
 */
export interface Cell {
  w: number
  h: number
  footX: number
  ground: number
}

const SHOE = CLOTH.charcoal

/**
 * hem, waist, shoulder and head are heights over the ground; half is half the body's width. It is
 * worked out once for each frame and shared by all the drawing steps, so that the pieces fit
 * together.
 */
export interface Body {
  hem: number
  waist: number
  shoulder: number
  head: number
  half: number
  /**
   * Used in full at the neck, but only by 0.3 at the belt and 0.2 at the top of the skirt, which
   * makes the back curve instead of tipping the whole body.
   */
  lean: number
  /** The head's way forward, and an arm's length. */
  face: number
  arm: number
}
/**
 * A plain adult has legs of 10.5 and a trunk of 11, so the shoulders are at 21.5 and the head's
 * centre at 30.5. With smaller at 10 the same sums give 6.5, 7.2, 13.7 and 22.2. The head itself
 * is drawn in one size for everybody, so small people look like children.
 */
function bodyOf(
  { width = 0, smaller = 0, stoop = 0 }: Person,
  { sink, bend = 0, nod = 0, seat }: PersonPose,
): Body {
  // A seat replaces the leg length altogether, so smaller then shortens only the trunk.
  const legs = seat ?? 10.5 - smaller * 0.4,
    trunk = 11 - smaller * 0.38
  // Sinking lowers the shoulders, and the head with them, by the full amount but the waist by
  // half, while the feet stay where the pose puts them. A breath therefore squeezes the body
  // instead of sliding it down.
  const shoulder = legs + trunk - sink - stoop * 0.6 - bend * 0.35
  return {
    hem: seat === undefined ? 3 : 1,
    waist: legs - sink * 0.5,
    shoulder,
    head: shoulder + 9 - stoop * 0.4 - (smaller > 8 ? 0.5 : 0) - nod - bend * 0.2,
    half: 6 + width * 0.6,
    lean: stoop + bend,
    face: stoop * 1.6 + bend * 1.35,
    arm: trunk + 2.5,
  }
}

export function drawPerson(person: Person, pose: PersonPose, facing: Facing, cell: Cell = CELL): Picture {
  const figure = new Figure(cell.w, cell.h),
    place = placeIn(cell, facing),
    body = bodyOf(person, pose)
  // The steps only add parts to the one figure; the picture comes from render at the end. What
  // covers what is settled by each part's depth number, higher being nearer: straight legs far
  // back, clothes from 0, the head at 50, hats at 60 and held things at 62.
  drawLegs(figure, person, pose, body, place)
  drawClothes(figure, person, body, facing, place)
  drawArms(figure, person, pose, body, facing, place)
  drawHead(figure, person, pose, body, facing, place)
  if (person.load) {
    // The load hangs from the shoulder point, so it goes down with every sink and forward with the
    // lean.
    const neck = place(body.lean, 0, body.shoulder)
    drawLoad(figure, person.load, Math.floor(neck.x), Math.round(neck.y), facing)
  }
  return figure.render()
}

function drawLegs(
  figure: Figure,
  { dress, lower, cloth }: Person,
  { footRight, footLeft, knees }: PersonPose,
  { waist }: Body,
  place: Place,
) {
  // Side 1 is the wearer's right and -1 the left, here and in drawArms; place turns that into a
  // picture position for the facing.
  for (const [foot, knee, side] of [
    [footRight, knees?.[0], 1],
    [footLeft, knees?.[1], -1],
  ] as const) {
    // Without knees the leg is one straight limb, set 20 behind its sole's depth so that the
    // clothes can hang over it. With knees it takes the depth of the knee, which lets it come out
    // in front of the body.
    const sole = place(foot[0], side * 3, foot[1]),
      hip = place(0, side * 2.8, waist)
    const bent = knee && place(knee[0], side * 3.5, knee[1])
    // a gown lies over bent knees
    const leg = figure.part(bent ? bent.depth : sole.depth - 20, { shadow: bent || side < 0 ? 1 : 0 })
    // Straight legs under a robe or skirt are cotton, as only the ankles peep out. Bent ones take
    // the garment's own cloth, because it is stretched over the knees. The limb ends 3 pixels
    // above the sole, and the shoe covers the rest.
    leg
      .limb(
        [joint(hip, 2.8), ...(bent ? [joint(bent, 2.9)] : []), [snap(sole.x), sole.y - 3, 2.4]],
        bent || dress === 'trousers' ? (dress === 'robe' ? cloth : (lower ?? cloth)) : CLOTH.cotton,
      )
      .drape([snap(sole.x), Math.round(sole.y) - 1, 2.5], [snap(sole.x), Math.round(sole.y) + 1, 3.2], SHOE, {
        height: 5,
      })
  }
}

/**
 * Goes from the lowest layer to the details and stops early by facing: from behind there is
 * nothing after the cape, from the side nothing after the apron, and only the front gets the
 * waistcoat, the collar and the belt line.
 */
function drawClothes(
  figure: Figure,
  { dress, cloth, lower, over }: Person,
  { hem, waist, shoulder, half, lean }: Body,
  facing: Facing,
  place: Place,
) {
  const neck = place(lean, 0, shoulder + 2),
    belt = place(lean * 0.3, 0, waist + 2),
    floor = place(0, 0, hem),
    skirtTop = place(lean * 0.2, 0, waist)
  // From the side the body is narrower: a half width of 6 becomes 5.1.
  const part = figure.part(0),
    narrow = facing === 'left' || facing === 'right' ? 0.85 : 1,
    wide = half * narrow
  // Heights count upwards and picture rows downwards, so waist - 3 here and skirtTop.y + 3 below
  // both mean three pixels under the waist. A jacket ends there over trousers or a skirt, while a
  // robe runs on to the hem.
  const hemY = dress === 'trousers' ? place(0, 0, waist - 3).y : floor.y
  if (dress === 'skirt')
    part.drape([skirtTop.x, skirtTop.y - 2, wide - 0.5], [floor.x, floor.y, wide + 2], lower ?? cloth)
  part.drape(
    [belt.x, belt.y - 1, wide],
    [skirtTop.x, dress === 'skirt' ? skirtTop.y + 3 : hemY, wide + (dress === 'robe' ? 2 : 1)],
    cloth,
    { height: 1 },
  )
  part.drape([neck.x, neck.y, wide - 1.6], [belt.x, belt.y, wide], cloth, { height: 2 })
  if (over?.kind === 'strawcape') {
    // Inside this block hem is a row of the picture, the cape's lower edge, and hides the body's
    // hem, which is a height over the ground.
    const cape = figure.part(40),
      left = Math.floor(neck.x - wide - 3),
      hem = Math.round(belt.y - 3)
    cape.drape([neck.x, neck.y - 1, wide - 2], [belt.x, hem, wide + 3], STRAW)
    // With the neck at 20 and wide at 6 this runs from 11 to 30, the full width of the cape's
    // lower edge. Odd columns get a straw end hanging over the hem, and the two darker rows shift
    // by one pixel on every other column, so they look like straw and not like stripes.
    for (let x = left; x < left + wide * 2 + 8; x++) {
      if (x % 2) cape.stamp(x, hem, ['s', 's'], { s: STRAW })
      for (const row of [2, 6]) cape.tint(x, Math.round(neck.y) + row + (x % 2), -1)
    }
  }
  if (facing === 'up') return
  if (over?.kind === 'apron') {
    // Seen from the side the apron moves 2.5 pixels towards the front and gets narrower. Its lower
    // edge is 9 under the belt, or 2 above the hem if that comes first on a short person.
    const front = facing === 'down' ? 0 : facing === 'right' ? 2.5 : -2.5,
      apronHalf = facing === 'down' ? wide - 1 : wide - 2.5
    part.drape(
      [belt.x + front, belt.y - 5, apronHalf - 1.5],
      [floor.x + front, Math.min(floor.y - 2, belt.y + 9), apronHalf],
      over.cloth,
      { height: 3 },
    )
  }
  if (facing !== 'down') return
  const middle = Math.floor(neck.x),
    top = Math.round(neck.y)
  if (over?.kind === 'waistcoat')
    for (const side of [-1, 1])
      part.drape(
        [neck.x + side * wide * 0.62, top, wide * 0.36],
        [belt.x + side * wide * 0.62, belt.y + 4, wide * 0.4],
        over.cloth,
        { height: 3 },
      )
  // The collar crosses over to the wearer's right, with a pale lining along its edge.
  part.stamp(middle - 3, top, ['cc..ccc', '.cccc..', '..cc...', '.cc....', 'cc.....'], { c: CLOTH.cotton })
  // An apron is tied with a band of its own cloth, so it counts as a sash here. With neither, the
  // belt is just a row one tone darker.
  const sash = over?.kind === 'sash' ? over.cloth : over?.kind === 'apron' ? over.cloth : undefined
  for (let x = Math.round(belt.x - wide); x < Math.round(belt.x + wide); x++)
    sash ? part.stamp(x, Math.round(belt.y), ['s', 's'], { s: sash }) : part.tint(x, Math.round(belt.y), -1)
}

function drawArms(
  figure: Figure,
  person: Person,
  pose: PersonPose,
  body: Body,
  facing: Facing,
  place: Place,
) {
  // A pose with hands leaves the arms entirely to drawWork, and the loop below, with its prop, is
  // skipped.
  if (pose.hands) return drawWork(figure, person, pose, body, facing, place)
  const { waist, shoulder, half, lean } = body,
    { armSwing } = pose
  // The prop is in the right hand in side view and in the left hand from the front or back.
  const fromSide = facing === 'left' || facing === 'right',
    holdingSide = fromSide ? 1 : -1
  for (const side of [1, -1]) {
    // The holding hand does not swing, so the prop stays steady through the walk. The pinwheel is
    // held 3 pixels further out and 3 higher than other props.
    const holds = person.prop !== undefined && side === holdingSide,
      far = person.prop === 'pinwheel' ? 3 : 0,
      reach = holds ? (fromSide ? 9 : 4) : 1,
      swing = holds ? 0 : armSwing * side
    // A swinging hand also rises a little, as on an arc: a swing of 3 lifts it by 0.9.
    const top = place(lean, side * (half - 0.5), shoulder - 0.5),
      hand = place(
        lean + reach + swing,
        side * (half + 1.5 + (holds ? far : 0)),
        waist + (holds ? 4 + far : 1.5) + Math.abs(swing) * 0.3,
      )
    const part = figure.part(hand.depth + 6),
      sleeve = person.bareArms ? person.skin : person.cloth
    part
      .lump(snap(hand.x), Math.round(hand.y) + 1, 1.9, 1.9, person.skin)
      .limb([joint(top, 2.4), [hand.x, hand.y - 1.5, person.bareArms ? 2.2 : 2.8]], sleeve, { height: 1 })
    // From behind, the body hides what is held in front of it, hence -30; otherwise 62 puts the
    // prop over hats at 60 and shoulder loads at 61.
    if (holds && person.prop)
      drawProp(figure, person.prop, Math.floor(hand.x), Math.round(hand.y) + 1, facing === 'up' ? -30 : 62)
  }
}

function drawHead(
  figure: Figure,
  person: Person,
  { eyes }: PersonPose,
  { head, face }: Body,
  facing: Facing,
  place: Place,
) {
  // Hair, face and hat are all placed from this one rounded point, so they bob together without
  // slipping against each other by a pixel.
  const spot = place(face, 0, head),
    cx = snap(spot.x),
    cy = Math.round(spot.y),
    look = facing === 'right' ? 2 : facing === 'left' ? -2 : 0
  const back = figure.part(45),
    part = figure.part(50)
  const { hair, skin, hairStyle, hatCloth = CLOTH.charcoal } = person
  if (hairStyle === 'tuft')
    for (const dx of [-3, 0, 3])
      back.limb(
        [
          [cx, cy - 7, 1],
          [cx + dx, cy - 12 + Math.abs(dx) / 2, 0.7],
        ],
        hair,
      )
  // The bun moves by twice the look and the other way: facing right, the face goes 2 to the right
  // and the bun 4 to the left, to the back of the head.
  if (hairStyle === 'bun') back.lump(cx - look * 2, cy - 8.5, 3.6, 3, hair)
  if (hairStyle === 'lady' || hairStyle === 'braids') {
    // Braids hang in front of the head at depth 52 and reach 12 down; the lady's side locks stay
    // behind it at 49 and end at 8.
    const long = hairStyle === 'braids'
    for (const side of [-1, 1])
      figure.part(long ? 52 : 49, { melt: true }).limb(
        [
          [cx + side * 7, cy + 1, 2],
          [cx + side * (long ? 7.5 : 7), cy + (long ? 12 : 8), long ? 1.2 : 1.5],
        ],
        hair,
      )
    if (hairStyle === 'lady')
      back
        .lump(cx - look * 2 - 2, cy - 8.5, 4.6, 3.4, hair)
        .lump(cx - look * 2 + 4, cy - 8, 2, 2, person.ribbon ?? hair, { height: 9 })
    else if (person.ribbon)
      for (const side of [-1, 1]) figure.part(53).lump(cx + side * 7.5, cy + 11, 1.6, 1.4, person.ribbon)
  }
  if (hairStyle === 'topknot') back.lump(cx, cy - 9, 2.6, 3, hair)
  // The head begins as a ball of hair, which is all that is seen from behind. The smaller face
  // laid on it leaves hair on top and a thin rim at the sides.
  part.lump(cx, cy, 7.5, 7.5, hair, { power: 2.4 })
  if (facing !== 'up') {
    part.lump(cx + look, cy + 1.5, 6.5, 6, skin, { power: 2.5, height: 8 })
    part.patch(
      [
        [cx - 6, cy - 5],
        [cx + 6, cy - 5],
        [cx + 6, cy - 1],
        [cx + 3, cy - 3],
        [cx - 2, cy - 2.4],
        [cx - 6, cy],
      ],
      hair,
      2,
      30,
    )
    drawFace(part, Math.floor(cx) + look, cy, person, eyes)
  }
  if (person.ribbon && hairStyle === 'tuft')
    figure.part(55, { shadow: 0 }).stamp(Math.floor(cx) - 2, cy - 8, ['rrrr'], { r: person.ribbon })
  drawHat(figure, person.hat, hatCloth, cx, cy, facing)
}
/**
 * x is the face's middle pixel. Stamps count from whole pixels, so the eyes start at x - 3, are 7
 * wide and end at x + 3; round shapes use x + 0.5, the centre of that pixel.
 */
function drawFace(part: Part, x: number, cy: number, { beard, hair }: Person, eyes: PersonPose['eyes']) {
  part.stamp(
    x - 3,
    cy,
    eyes === 'open' ? ['k.....k', 'k.....k', 'k.....k'] : ['.......', '.......', 'kk...kk'],
    { k: FACE.eye },
  )
  part.stamp(x - 5, cy + 3, ['bb.......bb'], { b: FACE.blush })
  part.stamp(x - 1, cy + 5, ['.l.'], { l: FACE.lip })
  if (beard === 'long')
    part
      .limb(
        [
          [x + 0.5, cy + 6.5, 4],
          [x + 0.5, cy + 12, 1.4],
        ],
        hair,
        { height: 40 },
      )
      .stamp(x - 2, cy + 4, ['hh.hh'], { h: hair })
  // The beard covers the mouth at cy + 5, so the lips are stamped once more on top of it.
  if (beard === 'full')
    part.lump(x + 0.5, cy + 6, 6, 3.2, hair, { height: 40 }).stamp(x - 1, cy + 5, ['lll'], { l: FACE.lip })
  if (beard === 'goatee')
    part.stamp(x - 2, cy + 4, ['h...h', '.....', '..h..', '..h..', '..h..'], { h: hair })
  if (beard === 'moustache') part.stamp(x - 3, cy + 4, ['.hh.hh.', 'h.....h'], { h: hair })
}
/** The villager sheet: 0 and 1 step when walking, 0 to 2 breathe when standing, 3 blinks. So 1 may be only a small shift of weight. */
export const FRAMES: readonly PersonPose[] = [
  { sink: 0, footRight: [1, 0], footLeft: [-1, 0], armSwing: 1, eyes: 'open' },
  { sink: 0, footRight: [-1, 1], footLeft: [1, 0], armSwing: -1, eyes: 'open' },
  { sink: 1, footRight: [1, 0], footLeft: [-1, 0], armSwing: 0, eyes: 'open' },
  { sink: 0, footRight: [1, 0], footLeft: [-1, 0], armSwing: 1, eyes: 'shut' },
]
/** The walk sheet's four cells, for each facing. */
export const WALK: readonly PersonPose[] = [
  { sink: 1, footRight: [4, 0], footLeft: [-4, 0], armSwing: -3, eyes: 'open' },
  { sink: 0, footRight: [0, 0], footLeft: [0, 2], armSwing: 0, eyes: 'open' },
  { sink: 1, footRight: [-4, 0], footLeft: [4, 0], armSwing: 3, eyes: 'open' },
  { sink: 0, footRight: [0, 2], footLeft: [0, 0], armSwing: 0, eyes: 'open' },
]
