/** A 64 x 64 bust from the same record as the villager's sprite, so both always wear the same things. */
import { Figure, type Material, type Part } from '../kit/figure'
import type { Picture } from '../kit/picture'
import { CLOTH, FACE, JADE, STRAW } from './people-colours'
import type { Person } from './person-rig'

/**
 * Only the portrait uses these choices, which is why they are handed over beside the person and
 * are no part of the rig's record.
 */
export interface Expression {
  eyes: 'bright' | 'smiling' | 'calm'
  brows: 'soft' | 'bushy' | 'thin'
  mouth: 'smile' | 'grin' | 'line'
  old?: boolean
  lashes?: boolean
}
/**
 * X and Y are the centre of the face. Hair, features and hats are measured from it, but the
 * clothes are given in fixed picture rows, so a change of Y would move the head and leave the
 * collar behind.
 */
const SIZE = 64,
  X = 32,
  Y = 33
const INK = {
  k: FACE.eye,
  w: [255, 255, 255] as const,
  i: [122, 74, 62] as const,
  l: FACE.lip,
  t: [255, 246, 230] as const,
}
/**
 * The rows show the eye on the left of the picture; the other one is the same drawing mirrored.
 * All three sets have seven rows and are stamped from the same row.
 */
const EYES = {
  bright: ['.kkkk', 'kkkkk', 'kwwkk', 'kwkkk', 'kkkik', 'kkiik', '.kkk.'],
  smiling: ['', '', '..kkk.', '.kkkkk', 'kk...k', '', ''],
  calm: ['', 'kkkkk', '.kwkk', '.kkkk', '.kkik', '..kk.', ''],
}
const MOUTHS = {
  smile: ['l......l', '.ll..ll.', '...ll...'],
  grin: ['llllllll', '.tttttt.', '..llll..'],
  line: ['........', '.llllll.', '........'],
}

/**
 * The depth numbers decide the layers: clothes 0 to 3, back hair 10, ears 12, face 15, fringe 20,
 * beard 22, braids 24, hat 40. A new piece needs a number that fits between its neighbours. The
 * expression reaches only drawFeatures; everything else depends on the person alone.
 */
export function drawPortrait(person: Person, expression: Expression): Picture {
  const figure = new Figure(SIZE, SIZE),
    { hair, skin } = person
  drawShoulders(figure, person)
  const back = figure.part(10, { melt: true })
  // With a half width of 17.5 against the face's 15.5, this leaves a rim of hair around the head.
  back.lump(X, Y - 5, 17.5, 15.5, hair, { power: 2.5 })
  if (person.hairStyle === 'bun') back.lump(X, Y - 22, 8, 6.5, hair)
  if (person.hairStyle === 'topknot') back.lump(X, Y - 23, 5.5, 6.5, hair)
  if (person.hairStyle === 'tuft') {
    // Each pair is the tip of a strand. Its middle point lies at 0.6 of the way out and 3 lower,
    // so the strand rises first and then bends outwards: for -7, -24 it passes X - 4.2, Y - 21.
    for (const [dx, dy] of [
      [-7, -24],
      [-1, -28],
      [6, -25],
    ] as const)
      back.limb(
        [
          [X, Y - 17, 2.2],
          [X + dx * 0.6, Y + dy + 3, 2],
          [X + dx, Y + dy, 0.7],
        ],
        hair,
      )
    figure.part(30).lump(X, Y - 18, 3.4, 1.8, person.ribbon ?? hair)
  }
  if (person.hairStyle === 'lady') {
    back.lump(X - 4, Y - 21, 10, 8, hair)
    for (const side of [-1, 1])
      figure.part(9, { melt: true }).limb(
        [
          [X + side * 16, Y - 2, 4],
          [X + side * 17, Y + 15, 2.4],
        ],
        hair,
      )
    // a pin with a blossom
    figure
      .part(32)
      .limb(
        [
          [X + 3, Y - 21, 0.8],
          [X + 12, Y - 26, 0.8],
        ],
        CLOTH.ochre,
      )
      .lump(X + 11, Y - 19, 3.6, 3.4, person.ribbon ?? CLOTH.madder, { height: 3 })
      .lump(X + 11, Y - 19, 1.2, 1.2, CLOTH.ochre, { height: 9 })
  }
  if (person.hairStyle === 'braids')
    for (const side of [-1, 1]) {
      const braid = figure.part(24)
      // Five knots, each 4.6 lower and a little narrower than the last. Every other one is a pixel
      // further out, and the growing height laps each over the one above, so they read as
      // plaiting.
      for (let k = 0; k < 5; k++)
        braid.lump(X + side * (16 + (k % 2)), Y + 5 + k * 4.6, 3.6 - k * 0.2, 3, hair, { height: k })
      braid.lump(X + side * 16.5, Y + 25, 3, 2, person.ribbon ?? hair, { height: 20 })
    }
  // The ears are centred on the face's edge at 15.5 and lie behind it, so only their outer halves
  // show.
  figure
    .part(12, { shadow: 1 })
    .lump(X - 15.5, Y + 2, 3, 4, skin)
    .lump(X + 15.5, Y + 2, 3, 4, skin)
  const face = figure.part(15).lump(X, Y, 15.5, 15.5, skin, { power: 2.7, bulge: 0.7 })
  drawFeatures(face, person, expression)
  drawFringe(figure.part(20, { melt: true }), person)
  drawBeard(figure, person)
  drawHat(figure, person)
  return figure.render()
}

function drawShoulders(figure: Figure, { cloth, over, width = 0, skin }: Person) {
  // The lining has to stand out from the cloth, so cotton clothes get one of hemp and all others
  // one of cotton.
  const half = 21 + width,
    lining = cloth === CLOTH.cotton ? CLOTH.hemp : CLOTH.cotton
  // The centre at 70 is below the picture, whose last row is 63; with a radius of 20 only the
  // curve from row 50 down is seen as shoulders.
  figure.part(0).lump(X, 70, half, 20, cloth, { power: 2.8 })
  const collar = figure.part(2)
  collar.patch(
    [
      [X - 6, 46],
      [X + 6, 46],
      [X + 4, 53],
      [X, 57],
    ],
    skin,
    1,
  )
  // This band runs down to the wearer's right, like the collar on the sprite. Its last number is
  // higher than that of the other band, 3 against 2.
  collar.patch(
    [
      [X + 6, 46],
      [X + 11, 48],
      [X - 6, 64],
      [X - 12, 64],
    ],
    lining,
    2,
    3,
  )
  collar.patch(
    [
      [X - 11, 48],
      [X - 6, 46],
      [X + 2, 54],
      [X - 2, 58],
    ],
    lining,
    2,
    2,
  )
  // The waistcoat goes under the collar at depth 1, the apron and the straw cape over it at 3. A
  // sash has no branch, as the waist is below the edge of a bust.
  if (over?.kind === 'waistcoat')
    for (const side of [-1, 1])
      figure.part(1).patch(
        [
          [X + side * 12, 50],
          [X + side * 19, 52],
          [X + side * 19, 64],
          [X + side * 10, 64],
        ],
        over.cloth,
      )
  if (over?.kind === 'apron') {
    // a bib on two straps, with a hem along its top
    const bib = figure.part(3)
    for (const side of [-1, 1])
      bib.patch(
        [
          [X + side * 13, 53],
          [X + side * 16, 54],
          [X + side * 13, 59],
          [X + side * 10, 59],
        ],
        over.cloth,
        side < 0 ? 2 : 1,
      )
    bib.patch(
      [
        [X - 13, 58],
        [X + 13, 58],
        [X + 15, 64],
        [X - 15, 64],
      ],
      over.cloth,
    )
    // One lighter row and, two below it, a darker one make the hem. The columns run from 19 to 44,
    // even on both sides of the middle.
    for (let dx = -13; dx < 13; dx++) bib.tint(X + dx, 58, 1).tint(X + dx, 60, -1)
  }
  if (over?.kind === 'strawcape')
    figure
      .part(3)
      .patch(
        [
          [X - 15, 50],
          [X - 8, 49],
          [X - 4, 64],
          [X - 23, 64],
        ],
        STRAW,
        3,
      )
      .patch(
        [
          [X + 15, 50],
          [X + 8, 49],
          [X + 4, 64],
          [X + 23, 64],
        ],
        STRAW,
      )
}

function drawFeatures(face: Part, { hair }: Person, { eyes, brows, mouth, old, lashes }: Expression) {
  for (const side of [-1, 1]) {
    // The middle of the picture lies between columns 31 and 32, so column c has its twin at 63 -
    // c. The left eye starts at 21 and runs right; the mirrored one starts at 42 and runs left.
    // The uneven pairs of numbers below, such as 11 and -12, come from the same sum.
    const mirrored = side > 0,
      outer = X + (mirrored ? 10 : -11)
    face.stamp(outer, Y - 3, EYES[eyes], mirrored ? { ...INK } : INK, mirrored)
    const brow = { soft: ['.hhhh', 'h....'], bushy: ['.hhhhh', 'hhhhhh', 'hh....'], thin: ['hhhhh'] }[brows]
    // Smiling eyes begin two rows lower than bright ones, so their brows come down by two as well
    // and keep their distance.
    face.stamp(outer, Y - (eyes === 'smiling' ? 5 : 7), brow, { h: hair }, mirrored)
    face.stamp(X + (mirrored ? 9 : -13), Y + 5, ['.bbb', 'bbb.'], { b: FACE.blush })
    if (lashes) face.stamp(X + (mirrored ? 11 : -12), Y - 4, ['k..', '.k.'], INK, mirrored)
    if (old) {
      // The first two marks are creases under the outer corner of the eye, the other three run
      // down beside the mouth. They only darken the skin, so they suit any complexion.
      for (const [dx, dy] of [
        [12, 3],
        [13, 4],
        [6, 6],
        [7, 7],
        [7, 8],
      ] as const)
        face.tint(X + (mirrored ? dx - 1 : -dx), Y + dy, -1)
    }
  }
  // The nose is three pixels of skin two tones darker, with no line around it.
  for (const [dx, dy] of [
    [0, 4],
    [-1, 5],
    [0, 5],
  ] as const)
    face.tint(X + dx, Y + dy, -2)
  face.stamp(X - 4, Y + 8, MOUTHS[mouth], INK)
}

/**
 * A tuft gets a jagged fringe whatever is worn. A bare head or a headband shows the whole
 * hairline; under any other hat only the locks before the ears are drawn, since the hat covers the
 * forehead.
 */
function drawFringe(part: Part, { hair, hairStyle, hat }: Person) {
  if (hairStyle === 'tuft')
    part.patch(
      [
        [X - 16, Y - 4],
        [X - 15, Y - 12],
        [X - 8, Y - 17],
        [X + 8, Y - 17],
        [X + 15, Y - 12],
        [X + 16, Y - 4],
        [X + 11, Y - 8],
        [X + 7, Y - 5],
        [X + 3, Y - 8],
        [X - 2, Y - 5],
        [X - 6, Y - 8],
        [X - 11, Y - 5],
      ],
      hair,
    )
  else if (!hat || hat === 'headband')
    part.patch(
      [
        [X - 16, Y + 1],
        [X - 16, Y - 10],
        [X - 9, Y - 17],
        [X + 9, Y - 17],
        [X + 16, Y - 10],
        [X + 16, Y + 1],
        [X + 12, Y - 8],
        [X + 2, Y - 12],
        [X - 11, Y - 8],
      ],
      hair,
    )
  else
    for (const side of [-1, 1])
      part.patch(
        [
          [X + side * 16, Y - 10],
          [X + side * 16, Y + 3],
          [X + side * 13.5, Y - 2],
          [X + side * 13, Y - 10],
        ],
        hair,
      )
  // The shine on the hair is a flat arch: highest at dx -3 on row Y - 14, and two rows lower at
  // both ends, where 36 / 22 rounds to 2.
  for (let dx = -9; dx <= 3; dx++) part.tint(X + dx, Y - 14 + Math.round((dx + 3) ** 2 / 22), 1)
}

function drawBeard(figure: Figure, { beard, hair }: Person) {
  if (!beard) return
  const part = figure.part(22, { melt: true })
  if (beard === 'long') {
    part.lump(X, Y + 14, 10, 7, hair, { power: 2.2 }).limb(
      [
        [X, Y + 15, 8],
        [X, Y + 27, 3],
      ],
      hair,
    )
    // Each triple is a column and its first and last row, the last not included. These darker
    // strands part the beard, and the middle one follows it to the tip.
    for (const [dx, from, to] of [
      [-4, 15, 22],
      [0, 17, 27],
      [4, 15, 22],
    ] as const)
      for (let dy = from; dy < to; dy++) part.tint(X + dx, Y + dy, -1)
    // The beard covers rows Y + 7 to Y + 21 and with them the mouth from drawFeatures, so a short
    // lip is put back on top.
    part.stamp(X - 2, Y + 9, ['llll'], INK)
  }
  if (beard === 'full') {
    part.patch(
      [
        [X - 16, Y + 2],
        [X - 13, Y + 6],
        [X - 7, Y + 7],
        [X + 7, Y + 7],
        [X + 13, Y + 6],
        [X + 16, Y + 2],
        [X + 14, Y + 13],
        [X + 7, Y + 18],
        [X - 7, Y + 18],
        [X - 14, Y + 13],
      ],
      hair,
    )
    // This beard hides the mouth too. The new one is always the grin, two rows lower than usual,
    // whatever mouth the expression asks for.
    part.stamp(X - 4, Y + 10, ['llllllll', '.tttttt.', '..llll..'], INK)
  }
  // A long beard comes with the moustache; the goatee has a thinner one of its own below.
  if (beard === 'moustache' || beard === 'long')
    part
      .limb(
        [
          [X - 1, Y + 7, 1.6],
          [X - 8, Y + 9, 1],
        ],
        hair,
        { height: 9 },
      )
      .limb(
        [
          [X + 1, Y + 7, 1.6],
          [X + 8, Y + 9, 1],
        ],
        hair,
        { height: 9 },
      )
  if (beard === 'goatee')
    part
      .limb(
        [
          [X - 2, Y + 7, 0.9],
          [X - 6, Y + 9, 0.7],
        ],
        hair,
      )
      .limb(
        [
          [X + 2, Y + 7, 0.9],
          [X + 6, Y + 9, 0.7],
        ],
        hair,
      )
      .limb(
        [
          [X, Y + 13, 1.8],
          [X, Y + 20, 0.8],
        ],
        hair,
      )
}

function drawHat(figure: Figure, { hat, hatCloth = CLOTH.charcoal }: Person) {
  const part = figure.part(40)
  // Four rows of cloth around the brow, slightly wider at the bottom. Its height of 40 lifts it
  // over the crown of the hat, and the jade stones use 50 to lie on the band in turn.
  const band = (y: number, material: Material, half = 17) =>
    part.drape([X, y, half], [X, y + 4, half + 0.4], material, { height: 40 })
  if (hat === 'skullcap') {
    part
      .lump(X, Y - 14, 17.5, 12, hatCloth, { power: 2.4 })
      .lump(X, Y - 27, 3, 3, CLOTH.madder, { height: 9 })
    for (const seam of [-7, 7]) for (let dy = -24; dy < -7; dy++) part.tint(X + seam, Y + dy, -1)
  }
  if (hat === 'headband') band(Y - 13, hatCloth)
  if (hat === 'scholar') {
    part.drape([X, Y - 26, 17.8], [X, Y - 8, 16.5], hatCloth)
    band(Y - 11, CLOTH.slate, 16.5)
    part.lump(X, Y - 17, 2.5, 3, JADE, { height: 50 })
  }
  if (hat === 'gauzehat') {
    part.lump(X, Y - 16, 17, 11, hatCloth, { power: 2.6 })
    band(Y - 11, CLOTH.madder, 17.5)
    part.lump(X, Y - 10, 2.6, 2.6, JADE, { height: 50 })
  }
  if (hat === 'furhat') {
    part.lump(X, Y - 16, 17, 11, hatCloth, { power: 2.5 })
    for (const side of [-1, 1])
      part.lump(X + side * 17, Y + 1, 4.5, 9, CLOTH.hemp, { power: 2.4, height: 30 })
    // Nine tufts in steps of 4.25 go from X - 17 to X + 17. Every second one is a pixel lower and
    // a little higher in relief, so the brim looks like fur and not like a row of beads.
    for (let k = 0; k < 9; k++)
      part.lump(X - 17 + k * 4.25, Y - 9 + (k % 2), 4, 4, CLOTH.hemp, { height: 40 + (k % 2) })
  }
  if (hat === 'headscarf') {
    // The knot has depth 38, behind the scarf at 40, so its inner corners vanish under the cloth.
    figure.part(38).patch(
      [
        [X + 14, Y - 12],
        [X + 25, Y - 9],
        [X + 21, Y - 4],
        [X + 22, Y + 2],
        [X + 15, Y - 5],
      ],
      hatCloth,
      1,
    )
    part.lump(X, Y - 14, 18, 11, hatCloth, { power: 2.4 })
    for (const [dx, dy] of [
      [-11, -13],
      [-5, -19],
      [2, -14],
      [9, -18],
      [12, -11],
      [-4, -9],
    ] as const)
      part.stamp(X + dx, Y + dy, ['.c.', 'ccc', '.c.'], { c: CLOTH.cotton })
  }
  if (hat === 'strawhat') {
    part.patch(
      [
        [1, Y - 6],
        [3, Y - 9],
        [X - 3, Y - 28],
        [X + 3, Y - 28],
        [61, Y - 9],
        [63, Y - 6],
      ],
      STRAW,
    )
    for (let x = 0; x < SIZE; x++)
      for (let y = 0; y < Y; y++) {
        // The shading lines spread from a point at row 3, two rows above the hat's top at row 5.
        // The divisor is 0 or negative only in rows 0 to 3, above the straw; in the hat it grows
        // from 2 to 29 at row 32.
        const across = (x - X) / (y - Y + 30)
        // Every fifth row counted up from the face's centre is one tone darker, the rings of the
        // plaiting; they sit at rows 28, 23, 18 and so on.
        part.tint(x, y, (across < -0.5 ? 1 : across > 0.5 ? -1 : 0) - ((y - Y) % 5 === 0 ? 1 : 0))
      }
  }
}
