/** What stands on the threshing floor and hangs at the doors on the year's four festivals. */
import { wish } from '../../kit/glyphs'
import type { RGB } from '../../kit/palette'
import { job, spriteOutputs } from '../../kit/job'
import { board, boards, disc } from '../../kit/joinery'
import { plume } from '../../kit/flames'
import { hash, noise } from '../../kit/noise'
import { pic, Picture, stamp, tone } from '../../kit/picture'
import { frames, sheet } from '../../kit/sheet'
import { swallow } from '../../kit/swallow'
import { heap, hungCloth, pole, tub } from '../../kit/vessels'
import { PEOPLE } from '../../characters/people'
import { CLOTH } from '../../characters/people-colours'
import { drawPerson, WALK } from '../../characters/person-rig'
import { lantern } from '../../kit/building-parts'
import { table } from './household.job'

/** A deep bowl; `fill` lies in it. */
function bowl(p: Picture, x: number, y: number, fill: 'noodles' | 'balls') {
  // Both dishes share this drawing; just the letter s, the surface in the bowl, changes its tone.
  // It covers 10 by 6 pixels from x, y.
  stamp(p, x, y, '.wwwwwwww./wssssssssv/wwwwwwwwwv/wbwbwbwbwv/.wwwwwwwv./...vvvv', {
    w: tone('rice', 5),
    v: tone('rice', 2),
    s: tone(fill === 'noodles' ? 'straw' : 'water', fill === 'noodles' ? 3 : 5),
    b: tone('blue', 3),
  })
  if (fill === 'noodles') {
    // The noodles rise one row above the rim and the chopsticks start 5 rows above it, so a bowl
    // of noodles needs y to be at least 5.
    stamp(p, x + 2, y - 1, '.4554/54545g', { 4: tone('straw', 3), 5: tone('straw', 5), g: tone('leaf', 4) })
    p.rect(x + 8, y - 4, 1, 5, tone('red', 3)).rect(x + 9, y - 5, 1, 5, tone('red', 2))
  } else for (const d of [2, 5]) stamp(p, x + d, y, '55/54', { 5: tone('rice', 5), 4: tone('rice', 3) })
}
const noodleTable = () =>
  pic(48, 30, (p) => {
    table(p, 1, 8, 46, 12, 9, { seed: 21 })
    p.rect(2, 12, 44, 4, tone('red', 3)).rect(2, 12, 44, 1, tone('red', 4))
    // The back row comes first, so that the chopsticks and rims of the front row lie over it.
    for (const [x, y] of [
      [5, 6],
      [19, 7],
      [33, 6],
      [12, 12],
      [27, 12],
    ] as const)
      bowl(p, x, y, 'noodles')
  })
const tangyuanTable = () =>
  pic(56, 36, (p) => {
    table(p, 1, 15, 54, 12, 8, { seed: 22 })
    // The pot comes before the dumplings and the ladle, which lie on its water and would otherwise
    // be covered.
    tub(p, 19, 9, 12, 9, { ramp: 'iron', s: 2, hoop: 'dark', inside: 'water', level: (u) => 5 - u * 0.6 })
    for (const [x, y] of [
      [12, 8],
      [17, 7],
      [22, 9],
      [16, 11],
      [25, 7],
    ] as const)
      stamp(p, x, y, '55/54', { 5: tone('rice', 5), 4: tone('rice', 3) })
    pole(p, 24, 8, 33, 0, 2, 'wood', 4)
    bowl(p, 34, 14, 'balls')
    bowl(p, 44, 17, 'balls')
    // one tray of fresh ones, still in their flour
    disc(p, 43, 25, 8, 2.4, 'straw', (u) => 3.8 - u)
    // Five dumplings 3 pixels apart, every other one a row lower, spread from column 37 to 50 on a
    // tray centred on 43.
    for (let k = 0; k < 5; k++) p.rect(37 + k * 3, 23 + (k & 1), 2, 2, tone('rice', 5))
  })
/** Long enough for half the village: a red runner, bowls for everyone, steamers, fruit, and benches before it. */
const longTable = () =>
  pic(148, 44, (p) => {
    // For each bench the legs go first and the seat over their upper ends. The table is painted
    // after all three and covers whatever reaches under it.
    for (const x of [8, 54, 100]) {
      board(p, x + 3, 36, 3, 7, 'wood', 2, x)
      board(p, x + 34, 36, 3, 7, 'wood', 2, x)
      board(p, x, 33, 40, 4, 'wood', 4.4, x + 1)
    }
    table(p, 1, 9, 146, 15, 10, { seed: 24 })
    p.rect(2, 13, 144, 6, tone('red', 3))
      .rect(2, 13, 144, 1, tone('red', 4))
      .rect(2, 18, 144, 1, tone('gold', 3))
    // The dish follows from x: a multiple of 4 gets noodles, as at 72, 112, 44 and 84, and the
    // other five get balls. Moving a bowl sideways can therefore change what is in it.
    for (const [x, y] of [
      [6, 7],
      [30, 8],
      [72, 7],
      [112, 8],
      [134, 7],
      [18, 16],
      [44, 17],
      [84, 16],
      [122, 17],
    ] as const)
      bowl(p, x, y, x % 4 ? 'balls' : 'noodles')
    for (const x of [52, 94]) {
      tub(p, x, 4, 15, 10, { ramp: 'straw', s: 3.2, hoop: 'wood', inside: 'rice', level: (u) => 5 - u * 0.6 })
      stamp(p, x + 3, 3, '.55.55./55455545/.44.44.', { 5: tone('rice', 5), 4: tone('rice', 3) })
    }
    heap(p, 64, 18, 6, 5, 'orange', 2.4, 8, 3.4)
    heap(p, 106, 19, 5, 4, 'berry', 2, 9, 3)
    stamp(p, 26, 17, '.aa./abba/abbc/.cc.', { a: tone('blue', 5), b: tone('blue', 3), c: tone('blue', 1) })
  })
/** Between two bamboo poles hang lanterns and paper flags. */
const garland = () => {
  // The rope is a parabola: it hangs at row 9 at its ends, x = 8 and x = 296, and at row 31 in the
  // middle, x = 152. Flags and lanterns ask the same function for their height, so they stay on
  // the rope.
  const w = 304,
    p = new Picture(w, 92),
    sag = (x: number) => 9 + 22 * (1 - ((x - w / 2) / (w / 2 - 8)) ** 2)
  for (const x of [7, w - 9]) {
    for (let y = 3; y < 91; y++)
      for (let i = 0; i < 3; i++)
        p.put(x + i, y, tone('bamboo', (y % 15 === 0 ? 5 : y % 15 === 1 ? 1.4 : 3.6) - i))
    stamp(p, x - 3, 88, '.33433./2333322', { 2: tone('stone', 1), 3: tone('stone', 3), 4: tone('stone', 5) })
  }
  for (let x = 8; x < w - 8; x++) p.put(x, Math.round(sag(x)), tone('dark', 2))
  // There are 24 places 11.6 pixels apart. Those with remainder 2 are skipped here and filled with
  // lanterns by the loop further down, which has to use the same start and spacing.
  for (let i = 0; i < 24; i++) {
    const x = 18 + i * 11.6
    if (i % 4 === 2) continue
    const ramp = (['gold', 'sprout', 'blue', 'plum'] as const)[i % 4]!
    for (let j = 0; j < 7; j++)
      p.rect(
        Math.round(x + j / 2),
        Math.round(sag(x + 3)) + 1 + j,
        Math.max(1, 7 - j),
        1,
        tone(ramp, j < 2 ? 4 : 3),
      )
  }
  // This is applied before the lanterns are hung, so it works on the poles, rope and flags and
  // leaves the lanterns as they are.
  p.rim(0.72, 0.95)
  for (let i = 2; i < 24; i += 4)
    lantern(p, Math.round(18 + i * 11.6 + 3), Math.round(sag(18 + i * 11.6 + 3)) + 1)
  return p
}
/** Two children who run after each other, one a row. */
function children(): Picture {
  // The spread makes a copy, so the entry in PEOPLE stays untouched. Keys written after the spread
  // win, and an undefined there takes away what the copy brought along.
  const kid = { ...PEOPLE.xiaoman!, face: undefined }
  const one = {
    ...kid,
    cloth: CLOTH.indigo,
    lower: CLOTH.hemp,
    hairStyle: 'topknot',
    ribbon: undefined,
  } as const
  const two = { ...kid, cloth: CLOTH.ochre, lower: CLOTH.madder, prop: undefined } as const
  // The poses of the first child all come before those of the second. With WALK.length columns in
  // the sheet, that puts each child on a row of its own.
  const running = [one, two].flatMap((who) => WALK.map((pose) => drawPerson(who, pose, 'right')))
  return sheet(running, WALK.length)
}
/** A low stage with scales under a red cloth, where the harvest is judged. */
const judges = () =>
  pic(64, 48, (p) => {
    for (const x of [4, 57]) board(p, x, 2, 3, 40, 'wood', 3, x)
    board(p, 1, 2, 62, 3, 'wood', 4, 3)
    // The pattern is counted from the cloth's corner: a straw line on row 7 of 9, and darker folds
    // every 12 columns that stop above it.
    hungCloth(
      p,
      7,
      5,
      50,
      9,
      'red',
      3.2,
      (i, j) => (j === 7 ? ['straw', 4] : i % 12 === 6 && j < 6 ? ['red', 2] : undefined),
      2,
    )
    disc(p, 32, 9.5, 5, 4, 'straw', () => 5)
    stamp(p, 29, 7, '..#/#####/..#/.#.#/#...#', { '#': tone('red', 1) })
    boards(p, 2, 30, 60, 8, 'wood', 4.7, 5, 23, false)
    board(p, 2, 38, 60, 8, 'wood', 2.8, 4)
    for (let x = 4; x < 60; x += 8) p.rect(x, 40, 4, 3, tone('red', 3))
    board(p, 31, 17, 2, 15, 'dark', 4, 5)
    p.rect(27, 31, 10, 2, tone('dark', 3))
    // Both pans carry a heap, so the beam is level and the pans hang on the same row. The heaps
    // follow the pans because they lie on them.
    pole(p, 19, 18, 45, 18, 1, 'straw', 5)
    for (const x of [20, 44]) {
      for (const d of [-4, 4]) pole(p, x, 19, x + d, 26, 1, 'straw', 2)
      disc(p, x + 0.5, 27, 5.4, 2, 'orange', (u) => 3.6 - u)
    }
    heap(p, 20.5, 26, 4.4, 2, 'straw', 1.4, 3, 3.8)
    heap(p, 44.5, 26, 4.4, 2, 'berry', 1.6, 4, 3)
    heap(p, 10, 32, 6, 4, 'orange', 2.2, 6, 3.2)
    heap(p, 54, 32, 6, 4, 'sprout', 2.2, 7, 3)
  })
/** Grain in a cone on its mat, a rake or a fan stuck in it. */
const grainHeap = (half: number, tall: number, seed: number) =>
  pic(80, 40, (p) => {
    // The mat sticks out 5 pixels on both sides of the heap. In a picture 80 wide this allows a
    // half width of 35 at most; the large heap uses 34 and covers columns 1 to 78.
    for (let y = 24; y < 39; y++)
      for (let x = 40 - half - 5; x < 40 + half + 5; x++)
        p.put(x, y, tone('straw', y < 26 || y > 36 ? 2 : 2.8 + (((x >> 1) + (y >> 1)) & 1 ? 0.7 : -0.2)))
    for (let x = 40 - half; x < 40 + half; x++) {
      // Measuring from the middle of the pixel keeps u strictly between -1 and 1, so neither the
      // root nor the power gets a negative base. The peak is at row 34 - tall, raised a little by
      // noise, and the foot bulges forward to 36.5 in the middle. At the outer ends top can lie
      // below low, and such a column stays empty.
      const u = (x + 0.5 - 40) / half,
        top = 34 - tall * (1 - Math.abs(u) ** 1.25) ** 0.9 - noise(x, 1, 4, seed),
        low = 31 + Math.sqrt(1 - u * u) * 5.5
      for (let y = Math.round(top); y < low; y++)
        p.put(
          x,
          y,
          tone(
            'gold',
            3.5 -
              u * 1.1 +
              (y < top + 2 ? 0.7 : 0) -
              ((y - top) / tall) * 0.5 +
              (hash(x, y, seed) > 0.8 ? 0.8 : hash(x, y, seed) < 0.14 ? -0.9 : 0),
          ),
        )
    }
    // The small heap, 10 tall, gets no tool; those of 17 and 28 do.
    if (tall > 14) {
      pole(p, 52, 26, 60, 2, 2, 'wood', 4)
      board(p, 48, 24, 9, 6, 'wood', 4.4, 2)
    }
  })
/** The wind tips the kite and plays with its streamers. */
const kite = (t: number) => {
  // sway and the bob of one pixel are looked up by frame, and the table has four entries, so t
  // must stay within 0 to 3.
  const p = new Picture(48, 48),
    sway = [0, 1, 0, -1][t]!,
    y = 9 + (t & 1)
  swallow(p, y, sway)
  p.rim(0.6, 0.9)
  // The streamers follow sway and start 26 rows below y, so they stay with the kite. A step of
  // 1.57 is about a quarter turn, which lets the wave close after four frames.
  for (let k = 0; k < 11; k++)
    for (const side of [-1, 1])
      p.put(
        24 + side * 11 + sway + Math.round(Math.sin(k * 0.6 + t * 1.57) * 1.6),
        y + 26 + k,
        tone(side < 0 ? 'red' : 'gold', 4),
      )
  // The string runs to the lower edge and drifts left by 0.15 a row: with y = 9 it starts at
  // column 24 and ends at 21.
  for (let k = y + 17; k < 48; k++) p.put(24 - Math.round((k - y - 17) * 0.15), k, tone('rice', 4))
  return p
}
/** Two scrolls of good wishes, ten pixels wide each. */
const couplets = (left: string, right: string, ink: RGB, trim: RGB) => {
  const p = new Picture(20, 40)
  for (const [x, words] of [
    [0, left],
    [10, right],
  ] as const) {
    // A strip is 9 columns of paper and one left empty, lit on its left edge and dark on its
    // right.
    for (let i = 0; i < 9; i++) p.rect(x + i, 0, 1, 40, tone('red', i === 0 ? 4 : i === 8 ? 1 : 3))
    for (const y of [0, 39]) p.rect(x, y, 9, 1, trim)
    // Characters stand 9 rows apart, with one extra row between the second and the third: 2, 11,
    // 21, 30. A fifth would start on row 39, on the lower trim, so four is the limit.
    for (const [k, word] of [...words].entries()) wish(p, word, x + 1, 2 + k * 9 + (k > 1 ? 1 : 0), ink)
  }
  return p
}

export default job('festivals', () =>
  spriteOutputs('v115/state', {
    folk_noodle_table: noodleTable(),
    folk_long_table: longTable(),
    folk_garland: garland(),
    folk_children: children(),
    folk_tangyuan_table: tangyuanTable(),
    folk_tangyuan_steam: frames(4, (t) => plume(24, 24, t / 4)),
    folk_grain_judge: judges(),
    folk_grainheap_small: grainHeap(16, 10, 1),
    folk_grainheap_medium: grainHeap(25, 17, 2),
    folk_grainheap_large: grainHeap(34, 28, 3),
    folk_qingming_kite: frames(4, kite),
    folk_couplet_a: couplets('出入平安', '大吉大利', tone('ink', 0), tone('red', 1)),
    folk_couplet_b: couplets('平安大吉', '出入大利', tone('gold', 4), tone('red', 1)),
    folk_couplet_c: couplets('大吉大利', '出入平安', tone('ink', 0), tone('gold', 3)),
  }),
)
