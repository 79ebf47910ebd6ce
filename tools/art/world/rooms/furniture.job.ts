/** The cabin's first furniture, the mailbox and the stone lantern. */
import { job, spriteOutputs } from '../../kit/job'
import { board, boards, disc, drum } from '../../kit/joinery'
import { Picture, stamp, tone } from '../../kit/picture'

/** A box seen from above: light lid, darker front. */
function chestBox(
  p: Picture,
  x: number,
  y: number,
  w: number,
  deep: number,
  tall: number,
  ramp: 'wood' | 'dark' | 'straw',
  seed: number,
) {
  // The lid takes the first `deep` rows and the front the next `tall`, so the box is `deep + tall`
  // high: the chest, 11 and 17 from y 5, ends at row 32.
  boards(p, x, y, w, deep, ramp, 4.5, 7, seed, false)
  boards(p, x, y + deep, w, tall, ramp, 3, 9, seed + 9, false)
}

function chest(): Picture {
  const p = new Picture(40, 36)
  chestBox(p, 3, 5, 34, 11, 17, 'wood', 4)
  // The straps darken at y 16, where the lid ends (5 + 11) and the front begins.
  for (const x of [7, 29]) for (let y = 5; y < 33; y++) p.rect(x, y, 4, 1, tone('straw', y < 16 ? 4 : 2.6))
  // Covers the seam between lid and front, and the straps on it, so it comes after both.
  board(p, 3, 15, 34, 3, 'dark', 2, 4)
  p.rect(17, 15, 6, 7, tone('straw', 4))
  p.rect(18, 17, 4, 4, tone('straw', 3))
  p.rect(19, 18, 2, 2, tone('dark', 0))
  return p.rim(0.58, 0.85)
}
function catBed(): Picture {
  // The weave is a checker: the parity of column plus row picks the lighter or darker thread. At u
  // 0, v 0 the sum is 15, odd, so the step is 3.9; at u 0.07 it is 16, even, and the step falls to
  // about 2.5.
  const p = new Picture(52, 38),
    weave = (u: number, v: number) =>
      3.2 - u * 0.8 + ((Math.floor((u + 1) * 15) + Math.floor(v * 4)) & 1 ? 0.7 : -0.6)
  drum(p, 26, 18, 24, 11, 7, 'straw', weave)
  disc(
    p,
    26,
    18,
    24,
    12,
    'straw',
    (u, v) => 4.2 - u * 0.5 + (Math.floor(Math.atan2(v, u) * 9) & 1 ? 0.4 : -0.5),
  )
  // The cream disc that follows is smaller and sits 1.5 px lower, so the red stays visible chiefly
  // along the upper edge.
  disc(p, 26, 18, 20, 9, 'red', () => 1)
  disc(p, 26, 19.5, 19, 8, 'cream', (u, v) => 3.6 - u * 0.7 - v * 0.8)
  // Its shading runs against that of the larger cream disc, darker where that one is lighter,
  // which makes the cushion look hollow.
  disc(p, 25, 18.5, 13, 5, 'cream', (u, v) => 2.9 + u * 0.5 + v * 1.1)
  stamp(p, 33, 18, 'r.r/rrr/.r.', { r: tone('red', 4) })
  stamp(p, 16, 20, 'r.r/rrr/.r.', { r: tone('red', 4) })
  return p.rim(0.58, 0.85)
}
function lowTable(): Picture {
  const p = new Picture(60, 40)
  // Legs come first: the front edge of the top, rows 23 to 26, then hides their upper ends.
  for (const x of [6, 48]) board(p, x, 24, 6, 13, 'dark', 2.6, x)
  for (let x = 12; x < 48; x++) for (let y = 27; y < 30; y++) p.put(x, y, tone('dark', 1))
  boards(p, 3, 6, 54, 18, 'wood', 4.5, 6, 3, false)
  board(p, 3, 23, 54, 4, 'wood', 2.6, 4)
  disc(p, 25, 13, 7, 4.5, 'cream', (u, v) => 4 - u * 0.6 - v)
  drum(p, 25, 13, 7, 3, 4, 'blue', (u) => 3.5 - u)
  disc(p, 25, 12.5, 4, 2, 'blue', () => 2)
  p.rect(32, 12, 3, 2, tone('blue', 3))
  p.rect(23, 8, 4, 2, tone('cream', 5))
  for (const [x, y] of [
    [40, 12],
    [44, 17],
  ] as const) {
    disc(p, x, y, 3, 2.2, 'cream', () => 5)
    disc(p, x, y, 2, 1.3, 'straw', () => 2)
    p.rect(x - 2, y + 2, 4, 1, tone('cream', 2))
  }
  return p.rim(0.58, 0.85)
}
function cabinet(): Picture {
  const p = new Picture(52, 72)
  chestBox(p, 3, 6, 46, 10, 51, 'dark', 5)
  for (const x of [7, 27]) {
    boards(p, x, 17, 18, 30, 'wood', 3.2, 6, x)
    board(p, x, 17, 18, 3, 'wood', 4.2, 1)
    board(p, x, 44, 18, 3, 'wood', 2.6, 1)
  }
  // The doors cover x 7 to 24 and 27 to 44, so the two handles stand on either side of the gap.
  p.rect(23, 30, 2, 5, tone('straw', 4))
  p.rect(27, 30, 2, 5, tone('straw', 4))
  for (const x of [7, 27]) {
    board(p, x, 50, 18, 10, 'wood', 3, x)
    p.rect(x + 7, 54, 4, 2, tone('straw', 4))
  }
  board(p, 5, 64, 5, 5, 'dark', 2, 1)
  board(p, 42, 64, 5, 5, 'dark', 2, 1)
  drum(p, 14, 4, 5, 2, 7, 'blue', (u) => 4 - u)
  disc(p, 14, 4.5, 5, 2, 'blue', () => 1)
  return p.rim(0.58, 0.85)
}
function rug(): Picture {
  const p = new Picture(96, 56)
  for (let y = 0; y < 56; y++)
    for (let x = 0; x < 96; x++) {
      // `e` counts pixels inward from the edge of the cloth, 0 on its outermost line. `d` is the
      // distance from the middle measured as a diamond, 1 on a diamond that reaches 30 px sideways
      // and 17 px up and down.
      const e = Math.min(x - 3, 92 - x, y - 1, 54 - y),
        u = Math.abs(x - 47.5) / 30,
        v = Math.abs(y - 27.5) / 17,
        d = u + v
      // The three columns at each end are fringe: a thread on every third row, the rest left
      // clear.
      if (x < 3 || x > 92) {
        if (y % 3 === 1 && y > 2 && y < 53) p.put(x, y, tone('cream', 3))
        continue
      }
      // With the fringe done, this drops just the top and bottom rows, 0 and 55.
      if (e < 0) continue
      let r: 'red' | 'cream' | 'blue' | 'straw' = 'red',
        s = 2.9
      if (e > 2 && e < 6) {
        r = 'cream'
        // Slanted stripes 4 px wide: x + y = 8 gives 2, even, so cream; 12 gives 3, odd, so straw.
        s = ((x + y) >> 2) & 1 ? 3.4 : 2.4
        if (((x + y) >> 2) & 1) r = 'straw'
      } else if (e >= 6 && e < 8) s = 2
      else if (d < 1 && d > 0.84) {
        r = 'straw'
        s = 4
      } else if (d <= 0.84) {
        // The inner diamonds overwrite one another, so the wider test must come first. At x 50, y
        // 30, `d` is about 0.23: blue is set, then straw, and red remains.
        r = 'blue'
        s = 2.3
        if (d < 0.4) {
          r = 'straw'
          s = 3.8
        }
        if (d < 0.24) {
          r = 'red'
          s = 3.4
        }
      }
      // Each fourth pixel along a row is darker, shifted row by row into a slanted thread; the
      // outermost line is a little lighter.
      p.put(x, y, tone(r, s + ((x + y * 3) % 4 === 0 ? -0.5 : 0.2) + (e === 0 ? 0.4 : 0)))
    }
  return p
}
function lamp(): Picture {
  const p = new Picture(26, 60)
  disc(p, 13, 54, 8, 4, 'dark', (u) => 3 - u)
  board(p, 12, 24, 3, 30, 'dark', 3, 1)
  for (let y = 0; y < 20; y++)
    for (let x = 0; x < 26; x++) {
      // Half the width of the shade, widest in the middle: 8.5 at row 10, 5.5 at row 0. It is
      // painted 5 px lower, so its last row covers the top of the pole.
      const half = 8.5 - Math.abs(y - 10) ** 2 * 0.03
      if (Math.abs(x + 0.5 - 13) < half)
        p.put(
          x,
          y + 5,
          tone('straw', y < 2 || y > 17 ? 1.5 : 4.8 - (x - 10) * 0.12 - (x % 4 === 0 ? 0.8 : 0)),
        )
    }
  return p.rim(0.58, 0.85)
}

export default job('furniture', () =>
  spriteOutputs('tiles/furniture', {
    cat_bed: catBed(),
    low_table: lowTable(),
    chest: chest(),
    cabinet: cabinet(),
    lamp: lamp(),
    rug: rug(),
  }),
)
