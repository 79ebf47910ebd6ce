/** Furniture of the cabin: what hangs and what stands. */
import { wish } from '../../kit/glyphs'
import { job, spriteOutputs } from '../../kit/job'
import { board, boards, disc } from '../../kit/joinery'
import { leaf, lotus } from '../../kit/leaves'
import { noise } from '../../kit/noise'
import { Picture, pic, stamp, tone } from '../../kit/picture'
import { jar, pole, turned } from '../../kit/vessels'
import { paperLantern } from './lanterns'

/** Rosewood, darker and redder than the cabin's own things. */
const legs = (p: Picture, xs: readonly number[], y: number, h: number, w = 4) => {
  // The foot is a pixel wider on either side and replaces the last two rows of the leg, so the
  // total height remains h.
  for (const x of xs) {
    board(p, x, y, w, h, 'wood', 2.2, x)
    p.rect(x - 1, y + h - 2, w + 2, 2, tone('wood', 1))
  }
}
/** A carved apron between two legs. */
const apron = (p: Picture, x: number, y: number, w: number) => {
  for (let i = 0; i < w; i++) {
    // Measuring from the nearer end makes both halves mirror each other. The depth goes 6, 5, 4,
    // then 3 for three columns, then 2 along the middle.
    const end = Math.min(i, w - 1 - i),
      h = end < 3 ? 6 - end : end < 6 ? 3 : 2
    for (let j = 0; j < h; j++) p.put(x + i, y + j, tone('wood', j === 0 ? 3 : j === h - 1 ? 0.6 : 2))
  }
}
/** Distant mountains, mist and a boat in grey ink. */
const inkHills = (p: Picture, x: number, y: number, w: number, h: number) => {
  // The far range comes first and paler, 3.4 against 1.9, so the darker near one can overlap it.
  for (const [far, base, t] of [
    [0.42, 9, 3.4],
    [0.7, 31, 1.9],
  ] as const)
    for (let i = 0; i < w; i++) {
      const top = h * far - noise(i, base, 7, 31) * h * 0.5
      for (let j = Math.round(top); j < h * far + 2; j++) {
        // fade is 0 on the ridge and nears 1 at the foot.
        const fade = (j - top) / (h * far - top + 2)
        // Down to 0.55 the hill is solid, from there to 0.85 only every second pixel is set, and
        // below that nothing. The paper showing through is the mist.
        if (fade < 0.55 || (i + j) & 1) if (fade < 0.85) p.put(x + i, y + j, tone('ink', t + fade * 1.2))
      }
    }
}

const scroll = () =>
  pic(40, 56, (p) => {
    // The two strands climb one row for every two columns and meet at x = 19 and 20 in row 2.
    for (let k = 0; k < 8; k++) {
      p.put(12 + k, 5 - (k >> 1), tone('red', 3))
      p.put(27 - k, 5 - (k >> 1), tone('red', 2))
    }
    p.rect(6, 7, 28, 44, tone('blue', 2))
    for (let y = 7; y < 51; y++)
      for (let x = 6; x < 34; x++) if ((x * 2 + y) % 6 === 0 && y % 2) p.put(x, y, tone('blue', 3))
    for (const x of [11, 28]) p.rect(x, 7, 1, 6, tone('cream', 4))
    p.rect(9, 14, 22, 30, tone('cream', 4))
    p.rect(9, 14, 22, 1, tone('cream', 3))
    // Twenty-seven rows from 16 end just inside the paper, which stops at row 43.
    inkHills(p, 9, 16, 22, 27)
    stamp(p, 13, 38, '..b/.bbb/a...a/.aaa', { a: tone('ink', 1), b: tone('ink', 3) })
    p.rect(27, 39, 2, 3, tone('red', 3))
    // The rods come last because they cover the first and last rows of the cloth.
    for (const y of [5, 50]) {
      board(p, 4, y, 32, 4, 'wood', 2.8, y)
      for (const x of [2, 36]) p.rect(x, y, 2, 4, tone('cream', 3 + (x < 9 ? 1 : 0)))
    }
  })

const blind = () =>
  pic(56, 48, (p) => {
    board(p, 1, 1, 54, 4, 'wood', 3.2, 2)
    for (let y = 5; y < 33; y++)
      for (let x = 3; x < 53; x++) {
        // Three rows make a slat: a dark gap, a lit edge that dims slightly to the right, and a
        // body with darker flecks. In the cord columns the gap row only darkens the red, so the
        // cord runs unbroken.
        const slat = y % 3,
          cord = x === 13 || x === 42
        p.put(
          x,
          y,
          cord
            ? tone('red', slat ? 3 : 1.6)
            : tone(
                'straw',
                slat === 0
                  ? 1.6
                  : slat === 1
                    ? 4.4 - x * 0.012
                    : 3.4 - (noise(x, y * 4, 8, 3) > 0.6 ? 0.8 : 0),
              ),
        )
      }
    // the lower half is rolled up
    for (let j = 0; j < 9; j++)
      for (let x = 2; x < 54; x++)
        p.put(
          x,
          31 + j,
          tone('straw', [3.4, 4.6, 5, 4.4, 3.6, 3, 2.4, 1.6, 0.6][j]! - (x % 9 === 0 ? 0.5 : 0)),
        )
    // These bands are centred on the cords at x = 13 and 42, and the first two rows of each tassel
    // are one pixel wide in that same column. Moving a cord means moving its band too.
    for (const x of [12, 41]) {
      p.rect(x, 31, 3, 9, tone('red', 3))
      p.rect(x + 2, 31, 1, 9, tone('red', 1.4))
      for (let k = 0; k < 7; k++)
        p.rect(x + (k < 2 ? 1 : 0), 40 + k, k < 2 ? 1 : 3, 1, tone('red', k === 2 ? 4 : 3 - (k & 1)))
    }
  })

/** Two scrolls of good wishes for the year. */
const couplet = (words: string) =>
  pic(14, 52, (p) => {
    p.rect(1, 1, 12, 50, tone('red', 3))
    for (let y = 1; y < 51; y++) {
      p.put(2, y, tone('gold', 3))
      p.put(11, y, tone('gold', 2))
      if (noise(y, 3, 5, words.length) > 0.6) p.put(4 + (y % 6), y, tone('red', 4))
    }
    for (const y of [2, 49]) p.rect(2, y, 10, 1, tone('gold', 3))
    // Spreading the string takes whole characters, even those stored as two code units. At 11 rows
    // each, four start at 5, 16, 27 and 38; a fifth would start at 49, on the lower gilt line.
    for (const [k, word] of [...words].entries()) wish(p, word, 3, 5 + k * 11, tone('ink', 0))
  })

/** Three leaves of a folding screen with bamboo and rocks in pale ink. */
const screen = () =>
  pic(80, 68, (p) => {
    // Each leaf is 26 wide, so 1, 27 and 53 set them edge to edge. The middle one stands three
    // rows higher, which gives the folded look.
    for (const [k, [x, y]] of (
      [
        [1, 5],
        [27, 2],
        [53, 5],
      ] as const
    ).entries()) {
      const w = 26,
        h = 60
      board(p, x, y, w, h, 'wood', 2.4, x)
      p.rect(x + 3, y + 3, w - 6, 39, tone('cream', k === 1 ? 4 : 3.9))
      p.rect(x + 3, y + 3, w - 6, 1, tone('cream', 2))
      for (let j = 0; j < 39; j++) p.put(x + w - 4, y + 3 + j, tone('cream', 3))
      board(p, x + 3, y + 42, w - 6, 3, 'wood', 3.6, 3)
      // fretwork below
      p.rect(x + 3, y + 45, w - 6, 9, tone('wood', 0.6))
      // The dark ground is already there and only the bars are painted. One upright falls in every
      // seven columns; the middle bar breaks at remainder 0, the outer bars at 0 and 1, which
      // leaves the openings.
      for (let i = 0; i < w - 6; i++)
        for (let j = 0; j < 9; j++)
          if (i % 7 === 3 || (j === 4 && i % 7 !== 0) || (j % 8 === 0 && i % 7 > 1))
            p.put(x + 3 + i, y + 45 + j, tone('wood', 3.6 - (j > 4 ? 1 : 0)))
      p.rect(x + 3, y + h - 3, w - 6, 3, tone('dark', 0))
      p.rect(x + 4, y + h - 3, w - 8, 3, tone('wood', 1))
    }
    // The hinges straddle the joints at x = 27 and 53. They must wait until all leaves are drawn,
    // or the next board would cover their right half.
    for (const x of [26, 52]) for (const y of [15, 42]) p.rect(x, y, 2, 4, tone('gold', 2.6))
    // Rows divisible by 8 are left out as the nodes of the cane. They are counted on the picture
    // and not from y0, so the nodes of all three canes lie level.
    const culm = (x: number, y0: number, y1: number, s: number) => {
      for (let y = y0; y < y1; y++) if (y % 8) p.rect(x, y, 2, 1, tone('ink', s))
    }
    culm(11, 10, 46, 3)
    culm(16, 22, 46, 2)
    culm(64, 8, 46, 3)
    // Each row holds a starting point, an angle and a shade. As y grows downward, angles between 0
    // and pi make the leaves hang. Steps 2 to 4 are two pixels wide, which tapers a leaf at both
    // ends.
    for (const [x, y, a, s] of [
      [12, 17, 0.6, 1],
      [12, 18, 1.2, 2],
      [12, 27, 2.6, 2],
      [16, 26, 0.2, 1],
      [64, 15, 2.5, 1],
      [64, 16, 2, 2],
      [65, 25, 0.5, 2],
      [64, 24, 2.9, 1],
    ] as const)
      for (let k = 0; k < 7; k++)
        p.rect(
          Math.round(x + Math.cos(a) * k),
          Math.round(y + Math.sin(a) * k),
          k > 1 && k < 5 ? 2 : 1,
          1,
          tone('ink', s + 0.6),
        )
    for (let y = 0; y < 13; y++)
      for (let x = 32; x < 49; x++) {
        // The heap is highest around x = 39 and falls by 0.9 a column, roughened by noise. The
        // first row and a half below its outline are the darkest.
        const top = Math.abs(x - 39) * 0.9 + noise(x, 4, 4, 8) * 5
        if (y > top) p.put(x, 31 + y, tone('ink', y < top + 1.5 ? 1.4 : noise(x, y, 4, 9) > 0.5 ? 3 : 4))
      }
    p.rect(45, 9, 2, 3, tone('red', 3))
    disc(p, 37, 13, 3.5, 3.5, 'cream', () => 3)
  })

/** Ink stone, brushes on their stand, an open book. */
const desk = () => {
  const p = pic(64, 48, (p) => {
    legs(p, [7, 53], 27, 19)
    p.rect(11, 33, 42, 2, tone('dark', 0))
    boards(p, 3, 11, 58, 14, 'wood', 3.7, 7, 701, false)
    for (const x of [1, 59]) {
      // ends that curl up
      p.rect(x, 9, 4, 16, tone('wood', 3))
      p.rect(x, 9, 4, 2, tone('wood', 5))
    }
    board(p, 1, 24, 62, 3, 'wood', 2.4, 4)
    apron(p, 11, 27, 42)
    stamp(p, 27, 13, '.aaaaaaa/abbbbbbac/abccccbac/aabbbbaac/.ccccccc', {
      a: tone('ink', 3),
      b: tone('ink', 0),
      c: tone('ink', 1),
    })
    p.rect(39, 13, 9, 8, tone('cream', 4)).rect(48, 13, 8, 8, tone('cream', 3))
    p.rect(39, 20, 17, 1, tone('blue', 2)).rect(47, 13, 1, 8, tone('cream', 1))
    // Leaving out a pixel where j + x divides by 4 puts the gaps at different heights, so the
    // columns look like writing and not like ruled lines. At x = 41 the gap is at j = 3, at x = 43
    // at j = 1.
    for (const x of [41, 43, 45, 50, 52, 54])
      for (let j = 0; j < 5; j++) if ((j + x) % 4) p.put(x, 14 + j, tone('ink', 2))
  })
  // The brush stand is drawn after pic has returned, over the finished desk. The uprights and
  // brushes go down first; the rail spans both posts and the foot covers their lower ends.
  for (const x of [9, 21]) p.rect(x, 3, 1, 12, tone('dark', 1.6))
  p.rect(8, 2, 15, 2, tone('dark', 3))
  for (const [x, ramp] of [
    [11, 'bamboo'],
    [15, 'red'],
    [19, 'bamboo'],
  ] as const) {
    p.rect(x, 4, 1, 6, tone(ramp, 3))
    p.rect(x, 10, 1, 3, tone('ink', 1))
  }
  p.rect(7, 15, 17, 2, tone('dark', 1))
  return p
}

/** Shelves of uneven height, each with its own treasure. */
const shelf = () =>
  pic(56, 72, (p) => {
    board(p, 4, 3, 48, 67, 'wood', 2.2, 5)
    p.rect(7, 6, 42, 50, tone('wood', 0.4))
    for (let y = 6; y < 56; y++)
      for (let x = 7; x < 49; x++) if (noise(x, y * 0.3, 6, 4) > 0.55) p.put(x, y, tone('wood', 1))
    // The sum of the position is handed on as the last number, so boards in different places need
    // not look alike.
    const bar = (x: number, y: number, w: number, h: number) => board(p, x, y, w, h, 'wood', 3.4, x + y)
    bar(7, 24, 24, 3)
    bar(28, 6, 3, 34)
    bar(28, 18, 21, 3)
    bar(28, 37, 21, 3)
    bar(7, 41, 24, 3)
    bar(22, 41, 3, 15)
    // A vessel stands on a board when its y plus its height equals the board's top row: here 14 +
    // 10 = 24, the first bar. Those lower down meet the bar at 41 or the end of the back panel at
    // 56 in the same way, so move a bar and its vessels together.
    jar(p, 14, 14, 4.5, 10, 'blue', 3.4)
    jar(p, 23, 17, 3, 7, 'orange', 2)
    // a little bronze tripod
    stamp(p, 34, 7, 'a.....a/abbbbba/.bcccc/.bbccd/.b.c.d/.b.c.d', {
      a: tone('pine', 4),
      b: tone('pine', 3),
      c: tone('pine', 2),
      d: tone('pine', 1),
    })
    for (const [x, y] of [
      [34, 34],
      [39, 34],
      [36, 31],
      [41, 31],
    ] as const) {
      p.rect(x, y - 1, 6, 3, tone('cream', 3))
      p.rect(x, y - 1, 6, 1, tone('cream', 5))
      p.rect(x, y - 1, 1, 3, tone('red', 3))
    }
    // Every second book starts one row lower and is one row shorter, so all four end at row 41 on
    // the shelf.
    for (const [k, ramp] of (['blue', 'red', 'straw', 'blue'] as const).entries())
      p.rect(9 + k * 3, 31 + (k & 1), 3, 10 - (k & 1), tone(ramp, 3)).rect(
        9 + k * 3,
        33,
        3,
        2,
        tone('cream', 4),
      )
    jar(p, 25, 33, 2.6, 8, 'cream', 4)
    jar(p, 14, 47, 4.6, 9, 'earth', 3.6, 'red')
    disc(p, 36, 48, 6, 6, 'rice', (u, v) => (Math.hypot(u, v) < 0.55 ? 3 : 4.6 - u))
    disc(p, 36, 48, 2.6, 2.6, 'blue', () => 3)
    p.rect(32, 54, 9, 2, tone('wood', 3))
    jar(p, 45, 49, 2.8, 7, 'leaf', 3)
    // Two drawers of 21 columns fill the 42 of the opening above them exactly.
    for (const x of [7, 28]) {
      board(p, x, 57, 21, 9, 'wood', 3.1, x)
      p.rect(x + 9, 60, 3, 2, tone('gold', 3))
    }
    board(p, 2, 1, 52, 4, 'wood', 3.8, 9)
    p.rect(9, 69, 38, 2, tone('dark', 0))
    p.rect(4, 68, 6, 3, tone('wood', 1)).rect(46, 68, 6, 3, tone('wood', 1))
  })

/** A horseshoe of bent wood for back and arms. */
const chair = () =>
  pic(40, 52, (p) => {
    legs(p, [8, 29], 32, 18, 3)
    p.rect(11, 43, 18, 2, tone('wood', 1.6))
    for (const x of [7, 30]) p.rect(x, 14, 2, 15, tone('wood', 2.6))
    boards(p, 16, 8, 8, 20, 'wood', 3, 8, 3)
    disc(p, 20, 15, 2.4, 2.4, 'wood', (u, v) => (Math.hypot(u, v) < 0.5 ? 1 : 4.6))
    for (let x = 6; x < 34; x++)
      for (let y = 24; y < 33; y++) {
        // The inset shrinks from 2.8 at the back to 0 at the front, so the seat widens from 22
        // pixels to 28. The frame painted next covers its last two rows.
        const inset = (32 - y) * 0.35
        if (x >= 6 + inset && x < 34 - inset)
          p.put(x, y, tone('straw', y === 24 ? 2 : ((x + y) & 1 ? 3.6 : 3) + (x < 14 ? 0.6 : 0)))
      }
    board(p, 5, 31, 30, 4, 'wood', 3.4, 4)
    apron(p, 11, 35, 18)
    // From pi to two pi the sine is negative or zero, so the curve rises from the left arm over
    // the top at row 5 and down to the right. Its length is about 46 pixels, and 61 points leave
    // no holes in it.
    for (let k = 0; k <= 60; k++) {
      const a = Math.PI + (k / 60) * Math.PI,
        x = 20 + Math.cos(a) * 16,
        y = 18 + Math.sin(a) * 13
      // Each point is a short column of four, light above and nearly black below, which gives the
      // rail its thickness.
      for (let j = 0; j < 4; j++)
        p.put(Math.round(x - 0.5), Math.round(y) + j, tone('wood', [5, 4.2, 3, 1][j]! - (x > 28 ? 0.7 : 0)))
    }
    // The arm ends cover both tips of the curve at row 18, so they have to follow it.
    for (const x of [2, 34])
      p.rect(x, 18, 4, 5, tone('wood', x < 9 ? 4 : 3)).rect(x, 22, 4, 1, tone('wood', 1))
    for (const x of [4, 34]) p.rect(x, 22, 2, 9, tone('wood', x < 9 ? 3 : 2))
  })

/** A tall little table; what stands on it is painted at y 20. */
const stand = (p: Picture) => {
  // Rows and columns are fixed and fill a picture 28 by 44; a caller who needs the table lower has
  // to move the finished drawing.
  legs(p, [5, 20], 25, 19, 3)
  p.rect(8, 36, 12, 2, tone('wood', 1.6))
  boards(p, 3, 18, 22, 5, 'wood', 4, 5, 4, false)
  board(p, 2, 22, 24, 3, 'wood', 2.6, 5)
  apron(p, 8, 25, 12)
}
const incense = () => {
  const p = pic(28, 44, (p) => {
    stand(p)
    // The feet are set onto the table top, so stand has to run first.
    for (const x of [9, 14, 18]) p.rect(x, 18, 2, 4, tone('gold', 0.8))
    turned(
      p,
      14,
      11,
      8,
      0.3,
      'gold',
      2,
      () => 6.4,
      (_, v) => (v > 0.3 && v < 0.5 ? -0.8 : 0),
    )
    disc(p, 14, 11, 6.8, 2.4, 'gold', (u) => 3.2 - u)
    disc(p, 14, 11.3, 5, 1.4, 'stone', () => 3)
    for (const x of [6, 20]) p.rect(x, 7, 2, 5, tone('gold', x < 9 ? 3 : 1.4))
    // x & 2 is 0 for 12 and 16 but 2 for 14, so the middle stick sits two rows lower than its
    // neighbours. They are painted after the ash they stand in.
    for (const x of [12, 14, 16]) p.rect(x, 5 + (x & 2), 1, 7, tone('red', 2))
  })
  // the smoke is no part of the outline
  for (let k = 0; k < 5; k++)
    for (const [x, y] of [[14, 4]] as const)
      p.blend(x + Math.round(Math.sin(k * 1.1) * 1.6), y - k, tone('rice', 5), 0.85 - k * 0.12)
  return p
}

/**
 * The keys also end the sprite names in the job below, so renaming a season renames its output.
 * glaze colours the vase.
 */
const SEASONS = {
  spring: { glaze: 'rice', ramp: 'blossom' },
  summer: { glaze: 'water', ramp: 'blossom' },
  autumn: { glaze: 'blue', ramp: 'gold' },
  winter: { glaze: 'dark', ramp: 'red' },
} as const
/**
 * Painted in two passes: table, stems and vase inside pic, then the lotus or the blossoms on top
 * of the finished result.
 */
const flowerStand = (season: keyof typeof SEASONS) => {
  const p = pic(
    28,
    48,
    (p) => {
      // The table is drawn on a picture of its own and copied three rows down, because stand knows
      // only fixed rows and this cell is four rows taller to make room for flowers.
      const low = new Picture(28, 44)
      stand(low)
      p.blit(low, 0, 3)
      const { glaze } = SEASONS[season]
      if (season === 'summer') {
        // The three stems start close together inside the vase and spread to x = 8, 15 and 22.
        for (const [x, tip] of [
          [12, 8],
          [14, 15],
          [16, 22],
        ] as const)
          pole(p, x, 16, tip, 7, 1, 'bamboo', 2.4)
        disc(p, 6, 9, 5, 2.6, 'bamboo', (u, v) => 3.4 - u - v)
        disc(p, 22, 10, 4.6, 2.4, 'bamboo', (u, v) => 2.8 - u - v)
      } else if (season === 'autumn') {
        // Negative angles point upward here, as y grows downward. The four form two pairs that
        // lean left and right at nearly the same slant.
        for (const [a, len] of [
          [-2.5, 9],
          [-0.6, 9],
          [-2, 10],
          [-1.1, 10],
        ] as const)
          leaf(p, { x: 14, y: 17, len, angle: a, half: 2, ramp: 'leaf', s: 2.4, droop: 0.1 })
        // Multiplying the angle by 2.6 cuts the circle into about sixteen petals of alternating
        // shade; the 20 only keeps the numbers positive. Inside 0.3 of the radius lies the dark
        // heart.
        for (const [x, y, r, c] of [
          [7, 7, 3.8, 'gold'],
          [21, 8, 3.6, 'rice'],
          [14, 4.5, 4.2, 'gold'],
        ] as const)
          disc(p, x, y, r, r * 0.85, c, (u, v) =>
            Math.hypot(u, v) < 0.3
              ? 2
              : (Math.floor(Math.atan2(v, u) * 2.6 + 20) & 1 ? 4.6 : 3.2) - u * 0.4 - v * 0.6,
          )
      } else {
        // a branch of peach or plum
        for (const [x0, y0, x1, y1] of [
          [14, 18, 11, 10],
          [11, 10, 4, 4],
          [12, 12, 21, 7],
          [18, 8, 23, 2],
          [11, 10, 13, 2],
        ] as const)
          pole(p, x0, y0, x1, y1, 1, 'bark', season === 'winter' ? 0.6 : 1.8)
      }
      // The vase comes after the stems and hides their lower ends, which start at rows 16 to 18,
      // below its top at 15.
      jar(p, 14, 15, 5, 9, glaze, glaze === 'dark' ? 3 : 3.6)
    },
    0.62,
    0.9,
  )
  if (season === 'summer') lotus(p, 9, 1)
  if (season === 'spring' || season === 'winter') {
    const { ramp } = SEASONS[season],
      up = season === 'spring' ? 1 : 0
    // Spring lifts the petals by one step, so digit 5 becomes shade 5, while in winter it is 4.
    // The places follow the twigs: the stamp at 2, 2 covers the tip that ends at 4, 4.
    for (const [x, y] of [
      [2, 2],
      [7, 6],
      [11, 0],
      [19, 5],
      [21, 0],
      [14, 8],
      [6, 0],
    ] as const)
      stamp(p, x, y, '.54/5*53/4543/.32', {
        5: tone(ramp, 4 + up),
        4: tone(ramp, 3 + up),
        3: tone(ramp, 2 + up),
        2: tone(ramp, 1 + up),
        '*': tone('gold', 4),
      })
  }
  return p
}

/**
 * The seasonal stands are generated from the keys of SEASONS, one sprite for each, so a new season
 * appears here by itself.
 */
export default job('room furniture', () =>
  spriteOutputs('v119/furn', {
    furn_scroll_art: scroll(),
    furn_bamboo_blind: blind(),
    furn_red_lantern: pic(20, 40, (p) => {
      // The cord runs two rows into the lantern, whose upper cap then covers its end. With 20 rows
      // of body and 9 of tassel from row 6, the drawing ends at row 34 of 40.
      p.rect(9, 0, 2, 8, tone('wood', 2))
      paperLantern(p, 10, 6, 9, 20)
    }),
    furn_couplets_l: couplet('大吉大利'),
    furn_couplets_r: couplet('出入平安'),
    furn_screen: screen(),
    furn_scholar_desk: desk(),
    furn_antique_shelf: shelf(),
    furn_round_chair: chair(),
    furn_incense_stand: incense(),
    ...Object.fromEntries(
      (Object.keys(SEASONS) as (keyof typeof SEASONS)[]).map((season) => [
        `furn_flower_stand_${season}`,
        flowerStand(season),
      ]),
    ),
  }),
)
