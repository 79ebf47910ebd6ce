/** What the cat builds in the yard: the forge, the wood rack, places for tea. */
import { job, spriteOutputs } from '../../kit/job'
import { board, boards, bricks, disc, growth, lattice, roof, rubble, thatch } from '../../kit/joinery'
import { glyph } from '../../kit/glyphs'
import { hungCloth, jar, logEnd, tub } from '../../kit/vessels'
import { finish, lantern, whole } from '../../kit/building-parts'
import { hash, noise } from '../../kit/noise'
import { Picture, stamp, tone } from '../../kit/picture'
import type { Layers } from '../../kit/sprite'

/** The yard's first workshop: a small brick forge under a lean-to. */
const forge = (): Layers => {
  // Both pictures of the forge are 112 by 79, so walls and roof share one set of coordinates.
  // Within a picture the later call paints over the earlier, which makes the order of the calls
  // matter.
  const p = new Picture(112, 79)
  for (const x of [5, 102]) board(p, x, 24, 5, 53, 'wood', 2.7, x)
  bricks(p, 12, 44, 36, 32, 'stone', 2.7, 8, 4, 311)
  board(p, 10, 41, 40, 5, 'stone', 4.4, 3)
  p.rect(20, 52, 18, 16, tone('dark', 0))
  // The loop covers just the dark mouth drawn above, and noise makes the flames' upper edge
  // uneven. The shade rises downwards and falls off from the middle column: at x 29, y 67 it is 2
  // + 3.52 = 5.52, at x 20 in the same row 4.35.
  for (let y = 52; y < 68; y++)
    for (let x = 20; x < 38; x++)
      if (y > 57 + noise(x, 1, 4, 3) * 8)
        p.put(x, y, tone('orange', 2 + (y - 56) * 0.32 - Math.abs(x - 29) * 0.13))
  bricks(p, 20, 16, 16, 26, 'stone', 2.2, 8, 4, 312)
  disc(p, 29, 41, 13, 3.6, 'orange', (u, v) => 4.8 - Math.hypot(u, v) * 3)
  // anvil on a block, tongs and hammers on the rail, a water tub
  disc(p, 68, 70, 9, 5, 'wood', () => 1.4)
  p.rect(60, 58, 17, 12, tone('wood', 3))
  // Five grooves, at x 60 to 76, begin one row below the block's top edge.
  for (let k = 0; k < 17; k += 4) p.rect(60 + k, 59, 1, 11, tone('wood', 2))
  stamp(
    p,
    57,
    50,
    'aaaaaaaaaaaaaaaaaaa/bbbbbbbbbbbbbbbbbbbaa/.cccccccccccccccccc/....cccccccccc/......bbbbbb/......bcccbb/.....bbccccbb/....bbbcccccbb/....ccccccccccc',
    { a: tone('iron', 5), b: tone('iron', 3), c: tone('iron', 2) },
  )
  board(p, 54, 26, 46, 3, 'wood', 3.6, 5)
  // Each pair is a tool's x and the length of its handle. For n = 11 the handle fills rows 28 to
  // 38 and the head begins on row 38, so the two overlap and no gap shows.
  for (const [x, n] of [
    [60, 11],
    [68, 9],
    [76, 12],
  ] as const) {
    p.rect(x, 28, 2, n, tone('wood', 4))
    p.rect(x - 2, 27 + n, 6, 4, tone('iron', 3))
    p.rect(x - 2, 27 + n, 6, 1, tone('iron', 5))
  }
  tub(p, 91, 60, 8.5, 13, { inside: 'water' })
  const top = roof(new Picture(112, 79), {
    cx: 56,
    ridge: 7,
    eave: 26,
    top: 50,
    bottom: 55,
    lift: 3,
    seed: 313,
    ridgeTall: 4,
    ramp: 'dark',
  })
  // The stack goes on the roof's picture, after the roof, because the part painted on the walls'
  // picture belongs to the other layer.
  bricks(top, 21, 0, 14, 11, 'stone', 2.6, 7, 4, 314)
  return finish(p, top, [6, 26, 100])
}
/** Timber and firewood kept dry. */
const woodrack = (): Layers => {
  const p = new Picture(104, 76)
  p.rect(8, 26, 88, 45, tone('dark', 0))
  // Odd rows shift by 4, half the step of 8, so the logs lie in the hollows of the row below: row
  // 0 starts at x 15, row 1 at x 11.
  for (let row = 0; row < 5; row++)
    for (let i = 0; i < 6; i++)
      logEnd(p, 15 + i * 8 - (row & 1) * 4, 66 - row * 7, 4.1 + hash(i, row, 4) * 0.4)
  for (let k = 0; k < 6; k++) {
    // sawn boards, ends toward us
    board(p, 56 + (k & 1) * 2, 63 - k * 6, 36, 5, 'wood', 4.2 + (k & 1) * 0.5, k)
    // The pale sawn end covers the board's first three pixels, so it repeats the board's position
    // and must follow it.
    p.rect(56 + (k & 1) * 2, 63 - k * 6, 3, 5, tone('straw', 4))
  }
  for (const x of [4, 50, 95]) board(p, x, 16, 5, 58, 'wood', 2.7, x)
  growth(p, 6, 98, 74, 315, 0.25)
  const top = thatch(new Picture(104, 76), { cx: 52, ridge: 6, eave: 23, top: 42, bottom: 51, seed: 316 })
  return finish(p, top, [4, 27, 96])
}
/** Stove, kettle and cups on a long table: the tea stall's heart. */
const teaCorner = (): Picture => {
  const p = new Picture(88, 56)
  for (const x of [5, 52]) board(p, x, 36, 5, 17, 'wood', 2.6, x)
  p.rect(11, 36, 40, 10, tone('dark', 0))
  boards(p, 2, 22, 58, 13, 'wood', 4.6, 6, 317, false)
  board(p, 2, 34, 58, 4, 'wood', 2.6, 3)
  // Only row 9 of the cloth gets a colour of its own, a pale stripe; for other rows the callback
  // returns undefined.
  hungCloth(p, 10, 35, 42, 12, 'blue', 2.8, (i, j) => (j === 9 ? ['rice', 4] : undefined), 2)
  glyph(p, '茶', 26, 36, tone('rice', 5))
  for (const [x, y] of [
    [11, 29],
    [19, 26],
    [27, 30],
  ] as const) {
    disc(p, x, y, 3.4, 2.2, 'rice', () => 5)
    disc(p, x, y, 2.3, 1.3, 'orange', () => 2)
    p.rect(x - 2, y + 2, 4, 2, tone('rice', 3))
  }
  jar(p, 43, 14, 7, 14, 'orange', 1.8)
  for (let k = 0; k < 5; k++) p.put(50 + k, 21 - k, tone('orange', 2)) // spout
  // clay stove with its kettle and a glow in the door
  jar(p, 74, 32, 11, 21, 'earth', 3.2)
  p.rect(69, 42, 10, 7, tone('dark', 0))
  p.rect(70, 45, 8, 4, tone('orange', 4))
  p.rect(72, 44, 4, 3, tone('orange', 5))
  disc(p, 74, 27, 8.6, 6, 'iron', (u, v) => 2.9 - u * 1.2 - v * 0.8)
  disc(p, 74, 22, 4, 1.7, 'iron', () => 4)
  // Dividing by 13 makes the 14 steps include both ends of the half circle: it runs from (67, 23)
  // over row 15 to (81, 23). The second, darker pixel thickens it downwards.
  for (let k = 0; k < 14; k++) {
    const a = (k / 13) * Math.PI
    p.put(Math.round(74 - Math.cos(a) * 7), Math.round(23 - Math.sin(a) * 8), tone('dark', 2))
    p.put(Math.round(74 - Math.cos(a) * 7), Math.round(24 - Math.sin(a) * 8), tone('dark', 1))
  }
  for (let k = 0; k < 4; k++) p.put(65 - k, 26 - k, tone('iron', 3))
  return p.rim(0.6, 0.86)
}
/** A little house for resting with tea: open front, low bench, a lamp. */
const teaHut = (): Layers => {
  const p = new Picture(112, 96)
  rubble(p, 10, 74, 92, 18, 318)
  boards(p, 12, 36, 88, 40, 'wood', 2.7, 9, 319)
  p.rect(34, 42, 44, 42, tone('dark', 0))
  boards(p, 36, 44, 40, 22, 'dark', 1.6, 8, 320)
  board(p, 35, 72, 42, 5, 'wood', 4.4, 2)
  jar(p, 45, 63, 4.5, 9, 'blue', 3)
  for (const x of [56, 64]) disc(p, x, 71, 3, 1.8, 'rice', () => 4)
  // The posts come after the opening so that the inner two, at 31 and 78, frame its sides, which
  // lie at 34 and 77.
  for (const x of [8, 31, 78, 100]) board(p, x, 34, 5, 59, 'wood', 3, x)
  lattice(p, 17, 50, 11, 13, 5)
  lattice(p, 86, 50, 11, 13, 5)
  lantern(p, 56, 48)
  board(p, 34, 88, 44, 6, 'stone', 4, 4)
  growth(p, 8, 34, 94, 321, 0.5)
  growth(p, 78, 104, 94, 322, 0.5)
  const top = roof(new Picture(112, 96), {
    cx: 56,
    ridge: 11,
    eave: 42,
    top: 42,
    bottom: 54,
    lift: 8,
    seed: 323,
    ridgeTall: 5,
  })
  board(top, 44, 31, 24, 14, 'dark', 1.6, 5)
  const layers = finish(p, top, [8, 40, 97])
  // The sign's character is written on the finished roof layer, after finish has run, and relies
  // on finish having returned a top.
  glyph(layers.top!, '茶', 52, 33, tone('orange', 5))
  return layers
}

export default job('workshops', () => {
  // These two are built once and used twice, as layers and through whole. The tea corner is a
  // single picture without a roof layer, so it needs no whole and is simply drawn again.
  const smithy = forge(),
    rack = woodrack()
  return spriteOutputs('tiles/building', {
    forge: smithy,
    forge_site: whole(smithy),
    woodrack: rack,
    woodrack_site: whole(rack),
    tea_corner: teaCorner(),
    tea_corner_site: teaCorner(),
    tea_hut: teaHut(),
  })
})
