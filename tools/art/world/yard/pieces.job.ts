/** What the cat makes for the yard and sets up where it likes. `_v`: the same piece turned sideways. */
import { job, spriteOutputs } from '../../kit/job'
import { board, boards, disc, drum, growth, roof } from '../../kit/joinery'
import { hash, noise } from '../../kit/noise'
import { Picture, pic, stamp, tone } from '../../kit/picture'
import { pole, tub, wellRing } from '../../kit/vessels'
import { bundle, rackAcross, rackAlong } from './racks'

/** A field crate with iron corners; open, its lid leans back from a full harvest. */
const crate = (open: boolean, side = false) =>
  pic(40, 36, (p) => {
    // Lid and front add up to 29 in either view, so the crate ends at y = 34 whichever way it is
    // turned: 5 + 11 + 18 from the front, 5 + 15 + 14 from the side.
    const [x, w] = side ? [8, 24] : [3, 34],
      lid = side ? 15 : 11,
      front = 34 - lid - 5
    if (open) {
      boards(p, x + 1, 0, w - 2, 8, 'wood', 2.6, 6, 641, false)
      board(p, x + 1, 0, w - 2, 2, 'wood', 4.6, 1)
      p.rect(x, 8, w, lid - 3, tone('dark', 0))
      for (let k = 0; k < (side ? 3 : 5); k++) {
        const cx = x + 5 + k * 6.2
        disc(p, cx, 12.5, 3.6, 3, k & 1 ? 'berry' : 'rice', (u, v) => 3.6 - u - v)
        for (const d of [-1, 0, 1])
          p.rect(Math.round(cx + d * 1.5), 8 + Math.abs(d), 1, 3, tone('leaf', 4 - d))
      }
      // Drawn after the harvest: from the front this rim starts at y = 13 and hides the lower part
      // of the heaps, which makes them sit inside. It ends where the front planks begin.
      board(p, x, 5 + lid - 3, w, 3, 'wood', 5, 2)
      for (const e of [x, x + w - 3]) board(p, e, 8, 3, lid - 3, 'wood', 4.2, e)
    } else {
      boards(p, x, 5, w, lid, 'wood', 4.7, side ? 5 : 6, 642, false)
      if (side) for (const y of [8, 16]) p.rect(x, y, w, 1, tone('wood', 2.4))
      else for (const e of [x + 5, x + w - 8]) board(p, e, 5, 3, lid, 'wood', 5.3, e)
    }
    const y = 5 + lid
    boards(p, x, y, w, front, 'wood', 3.2, 6, 643, false)
    for (const e of [x, x + w - 4]) {
      board(p, e, y, 4, front, 'wood', 3.9, e)
      for (const [i, j] of [
        [0, 0],
        [0, front - 4],
      ] as const) {
        p.rect(e + i, y + j, 4, 3, tone('iron', 2.6))
        p.rect(e + i, y + j, 4, 1, tone('iron', 4))
      }
    }
    if (!side) {
      // burnt in: a paw
      stamp(p, 17, y + 4, '.a.a./a.a.a/.aaa./.aaa.', { a: tone('wood', 0.6) })
      if (!open) p.rect(18, y - 1, 4, 3, tone('iron', 4))
    }
  })

/** A round well under a small tiled roof. */
const well = () =>
  pic(72, 92, (p) => {
    for (const x of [10, 56]) board(p, x, 22, 6, 46, 'wood', 3.1, x)
    wellRing(p, 36, 60, 28, 13)
    // The ring has just been painted over the feet of the posts; these shorter pieces bring them
    // back in front of it.
    for (const x of [11, 57]) board(p, x, 50, 4, 12, 'wood', 3.1, x)
    board(p, 12, 36, 48, 5, 'wood', 4, 4)
    for (let k = 0; k < 5; k++) board(p, 28 + k * 3, 35, 3, 7, 'straw', 3 + (k & 1), k)
    pole(p, 62, 38, 67, 38, 2, 'iron', 3)
    pole(p, 66, 38, 66, 45, 2, 'iron', 4)
    // The rope starts one row below its windings, which end at y = 41, and shifts between columns
    // 36 and 37 to look twisted.
    for (let y = 42; y < 53; y++) p.put(36 + (y & 1), y, tone('straw', 4))
    tub(p, 37, 54, 4.6, 5, { inside: 'water', hoop: 'dark' })
    roof(p, { cx: 36, ridge: 7, eave: 27, top: 22, bottom: 34, lift: 5, seed: 651, ridgeTall: 4 })
    growth(p, 10, 62, 87, 652, 0.35)
  })

/** Water to the brim; a ladle on the rim. */
const barrel = (side: boolean) =>
  pic(32, 40, (p) => {
    tub(p, 16, 9, 10.5, 24, { inside: 'water', bulge: 1.8, s: 3.4 })
    if (side) {
      pole(p, 18, 10, 27, 3, 2, 'bamboo', 3.8)
      disc(p, 17, 10.5, 2.6, 1.8, 'bamboo', (u) => 4 - u)
    } else {
      pole(p, 13, 10, 5, 2, 2, 'bamboo', 4.2)
      disc(p, 14, 10.5, 2.6, 1.8, 'bamboo', (u) => 4 - u)
    }
    disc(p, side ? 14 : 18, 11, 1.9, 1, 'leaf', () => 4) // a leaf fell in
  })

/** Two stones on a round wooden tray, white flour on its rim. */
const mill = (side: boolean) =>
  pic(48, 40, (p) => {
    for (const x of [9, 34]) board(p, x, 27, 5, 11, 'wood', 2.4, x)
    board(p, 21, 30, 6, 9, 'wood', 3, 5)
    // The mill is built from the ground up, a drum giving a side wall and a disc the face on top.
    // In another order the lower parts would cover the stones.
    drum(p, 24, 23, 22, 8, 4, 'wood', (u) => 2.8 - u)
    disc(p, 24, 23, 22, 8.4, 'wood', (u) => 4.8 - u * 0.5)
    disc(p, 24, 23, 19.5, 6.8, 'wood', () => 2)
    // The stones hide the middle of this disc, radius 14 against 18.5, so flour is left showing at
    // the sides and in front.
    disc(p, 24, 23.6, 18.5, 6, 'rice', (u, v) => 3.4 - u * 0.4 + (hash(u * 16, v * 9, 3) > 0.7 ? 1 : 0))
    // asin turns the place across the drum into an angle, so the grooves crowd together toward the
    // sides as on a real cylinder. At u = 0 the floor is 40, even, giving -0.5; at u = 0.2 it is
    // 41, giving 0.4. The clamp keeps asin from returning NaN just past the edge.
    const ridges = (u: number) =>
      Math.floor(Math.asin(Math.max(-1, Math.min(1, u))) * 9 + 40) & 1 ? 0.4 : -0.5
    drum(p, 24, 18, 14, 5.4, 5, 'stone', (u) => 2.6 - u * 1.1 + ridges(u))
    drum(p, 24, 11, 14, 5.4, 6, 'stone', (u, v) => 3.6 - u * 1.2 + ridges(u) - (v > 0.8 ? 1.6 : 0))
    disc(
      p,
      24,
      11,
      14,
      5.6,
      'stone',
      (u, v) => 5.3 - u * 0.7 - v * 0.3 - (noise(u * 20, v * 9, 3, 4) > 0.7 ? 0.6 : 0),
    )
    disc(p, 26, 10.5, 3.4, 1.7, 'dark', () => 0)
    disc(p, 26, 11.3, 2.4, 1, 'gold', () => 3.4)
    const at = side ? 15 : 34
    p.rect(at, 3, 3, 9, tone('wood', 4))
    p.rect(at + 2, 3, 1, 9, tone('wood', 2))
    p.rect(at, 2, 3, 1, tone('wood', 6))
    if (side) pole(p, 17, 11, 5, 13, 2, 'wood', 3.8)
    else pole(p, 36, 10, 45, 12, 2, 'wood', 3.8)
  })

/** A straw man with a farmer's hat, an old coat and a kerchief; a sparrow has got used to him. */
export const scarecrow = (side: boolean) =>
  pic(48, 64, (p) => {
    // How far the arms reach from the middle column. The pole, the straw hands and the sleeves are
    // all measured from it, so they move together when it changes.
    const arm = side ? 9 : 20
    board(p, 22, 30, 4, 30, 'wood', 2.8, 1)
    pole(p, 24 - arm - 2, 28, 24 + arm + 1, side ? 30 : 28, 3, 'wood', 3)
    // Seven straws a hand, spreading as j grows. The extra -1 on the left mirrors the hands about
    // the gap between columns 23 and 24: from the front they fill 0 to 4 and 43 to 47, reaching
    // both edges of the picture.
    for (const d of [-1, 1])
      for (let k = -3; k <= 3; k++)
        for (let j = 0; j < 5 - Math.abs(k) * 0.4; j++)
          p.put(
            24 + d * (arm + j - (side ? 1 : 2)) - (d < 0 ? 1 : 0),
            29 + Math.round(k * (0.5 + j * 0.15)),
            tone('straw', 4.4 - (k & 1) - j * 0.1),
          )
    for (let y = 0; y < 24; y++)
      for (let x = 0; x < 48; x++) {
        // The upper rows, to about the ninth, are as wide as the sleeves; later ones follow the
        // body, which flares toward the hem. From the front half is 18 for a sleeve, 8.84 at y = 9
        // and 11.08 at y = 23. u is the place within that width, and beyond 1 either way there is
        // no cloth.
        const sleeve = y < 9 - Math.abs(x - 24) * 0.06,
          half = sleeve ? arm - 2 : 7.4 + y * 0.16 - (side ? 1.5 : 0),
          u = (x + 0.5 - 24) / half
        if (Math.abs(u) > 1) continue
        const fold = noise(x, y * 0.3, 4, 661) > 0.62 ? -0.8 : 0
        p.put(
          x,
          25 + y,
          tone(
            'blue',
            3.1 -
              (x - 24) * 0.05 +
              fold +
              (y === 0 ? 0.9 : 0) -
              (y === 8 && Math.abs(x - 24) > 8 ? 1.4 : 0) -
              (y > 22 ? 1 : 0),
          ),
        )
      }
    // straw from under the hem, a rope for a belt, patches
    for (let x = 15; x < 33; x++)
      for (let k = 0; k < 2 + hash(x, 6) * 4; k++) p.put(x, 48 + k, tone('straw', 4 - (x & 1) - k * 0.3))
    for (let x = side ? 17 : 16; x < (side ? 31 : 32); x++) p.put(x, 40, tone('straw', x & 1 ? 5 : 3))
    p.rect(26, 33, 4, 4, tone('orange', 3))
    p.rect(18, 43, 4, 4, tone('cream', 2))
    disc(
      p,
      24,
      18,
      7.5,
      7.5,
      'straw',
      (u, v) => 4.4 - u * 0.9 - v * 0.5 + (noise(u * 9, v * 9, 2, 5) > 0.7 ? -0.5 : 0),
    )
    const face = side ? 4 : 0
    p.rect(20 + face, 17, 2, 2, tone('dark', 0))
    if (!side) p.rect(26, 17, 2, 2, tone('dark', 0))
    stamp(p, 21 + face, 21, side ? 'a..a/.aa' : 'a....a/.aaaa', { a: tone('red', 1.6) })
    for (let x = 16; x < 32; x++)
      for (let k = 0; k < 3; k++) p.put(x, 24 + k, tone('red', 4 - k - (x > 27 ? 1 : 0)))
    stamp(p, side ? 16 : 27, 27, 'aab/.ab/.aab/..b', { a: tone('red', 3), b: tone('red', 1.6) })
    for (let y = 0; y < 13; y++)
      for (let x = 4; x < 44; x++) {
        // half grows from 2 at the tip to 17.84 in the last row, while end bends the lower edge:
        // about 13 rows in the middle, 9 at the sides. Math.max keeps the root real where u lies
        // outside the cone; the test below drops those pixels.
        const half = 2 + y * 1.32,
          u = (x + 0.5 - 24) / half,
          end = 9 + Math.sqrt(Math.max(0, 1 - u * u)) * 4
        if (Math.abs(u) < 1 && y < end)
          p.put(
            x,
            2 + y,
            tone(
              'straw',
              y > end - 1.6 ? 1.2 : 4.5 - u * 0.9 - ((y + Math.round(u * u * 3)) % 4 === 0 ? 1 : 0),
            ),
          )
      }
    // The sparrow needs the long arm under it: from the side the straw hand stops at x = 35, short
    // of the bird's 37.
    if (!side)
      stamp(p, 37, 20, '..bbb/.bbebo/bbbbb/dbccb/.dbcc/ddbb/dd', {
        b: tone('bark', 3),
        c: tone('cream', 3),
        d: tone('bark', 1),
        e: tone('dark', 0),
        o: tone('orange', 3),
      })
  })

const dryingRack = () =>
  pic(64, 48, (p) =>
    rackAcross(p, 'wood', [
      [13, (x, y) => bundle(p, x, y, 26, 'rice', 1)],
      [26, (x, y) => bundle(p, x, y, 23, 'greens')],
      [38, (x, y) => bundle(p, x, y, 27, 'rice', 2)],
      [50, (x, y) => bundle(p, x, y, 22, 'greens')],
    ]),
  )
/**
 * On each side the far bundles come before the near ones (6, 22, 38 on the left; 8, 24, 37 on the
 * right), so a nearer one covers the tail of the one behind. Keep that order when adding more.
 */
const dryingRackAlong = () =>
  pic(32, 80, (p) =>
    rackAlong(p, 'wood', [
      [6, (x, y) => bundle(p, x - 6, y, 22, 'rice', 1)],
      [8, (x, y) => bundle(p, x + 6, y, 20, 'greens')],
      [22, (x, y) => bundle(p, x - 6, y, 20, 'greens')],
      [24, (x, y) => bundle(p, x + 6, y, 24, 'rice', 2)],
      [38, (x, y) => bundle(p, x - 6, y, 23, 'rice', 3)],
      [37, (x, y) => bundle(p, x + 6, y, 20, 'greens')],
    ]),
  )

/** One stone of a dry wall: lit above, its own dark line below and right, so a wall may end after any of them. */
const wallStone = (p: Picture, x: number, y: number, w: number, h: number, s: number) => {
  const t = (hash(x, y, 671) - 0.5) * 1.1
  for (let j = 0; j < h; j++)
    for (let i = 0; i < w; i++) {
      const corner = (i === 0 || i === w - 1) && (j === 0 || j === h - 1),
        rim = i === w - 1 || j === h - 1
      p.put(
        x + i,
        y + j,
        tone(
          'stone',
          corner || rim ? 0.7 : s + t + (j === 0 ? 1 : 0) + (i === 0 ? 0.4 : 0) - (j === h - 2 ? 0.7 : 0),
        ),
      )
    }
}
/** Stones end at every half tile: there the game cuts the wall into arms. */
const stoneWall = () => {
  const p = new Picture(32, 20)
  // Each pair of widths adds up to 16, so every course breaks at x = 16. k shifts the joints
  // between: from the bottom up they fall at 6, 10, 8 in the left half and 25, 22, 25 in the
  // right, so none of these runs on into the next course.
  for (const x of [0, 16]) {
    const k = x / 16
    wallStone(p, x, 13, 6 + k * 3, 6, 2.2)
    wallStone(p, x + 6 + k * 3, 13, 10 - k * 3, 6, 2.2)
    wallStone(p, x, 7, 10 - k * 4, 6, 2.9)
    wallStone(p, x + 10 - k * 4, 7, 6 + k * 4, 6, 2.9)
    wallStone(p, x, 0, 8 + k, 7, 4.2)
    wallStone(p, x + 8 + k, 0, 8 - k, 7, 4.2)
  }
  for (let x = 0; x < 32; x++) p.put(x, 19, tone('stone', 0))
  for (const [x, y] of [
    [3, 6],
    [12, 12],
    [21, 6],
    [27, 12],
  ] as const)
    stamp(p, x, y, 'ab.a/.b', { a: tone('leaf', 4), b: tone('leaf', 2) })
  return p
}
const stoneWallAlong = () => {
  const p = new Picture(16, 44)
  // Row -1 starts at y = -6, so just its last two lines land on the picture and fill it to the top
  // edge. -1 & 1 is 1, so it is cut at 9 like the other odd rows. The 9 and 7 repeat every two
  // rows, or 16 px.
  for (let row = -1; row < 4; row++) {
    const y = 2 + row * 8,
      cut = row & 1 ? 9 : 7
    wallStone(p, 0, y, cut, 8, 4.2)
    wallStone(p, cut, y, 16 - cut, 8, 3.9)
  }
  wallStone(p, 0, 34, 9, 8, 2.6)
  wallStone(p, 9, 34, 7, 8, 2.4)
  for (let x = 0; x < 16; x++) p.put(x, 41, tone('stone', 0))
  stamp(p, 6, 16, 'a/ba', { a: tone('leaf', 4), b: tone('leaf', 2) })
  return p
}

export default job('yard-pieces', () => ({
  ...spriteOutputs('v192', {
    crate_closed: crate(false),
    crate_open: crate(true),
    well_stone: well(),
    rain_barrel: barrel(false),
    stone_mill: mill(false),
    scarecrow: scarecrow(false),
    drying_rack: dryingRack(),
  }),
  ...spriteOutputs('v193', {
    crate_closed_v: crate(false, true),
    crate_open_v: crate(true, true),
    rain_barrel_v: barrel(true),
    stone_mill_v: mill(true),
    scarecrow_v: scarecrow(true),
    drying_rack_v: dryingRackAlong(),
    fence_stone_h: stoneWall(),
    fence_stone_v: stoneWallAlong(),
  }),
}))
