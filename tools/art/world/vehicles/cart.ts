/*
 * Builds a hand cart out of boxes, bars and wheels, and heaps goods into its bed. Points are given
 * as forward, sideways and up, with the handle at forward 0 and the ground at 0. cart returns a
 * new model; load adds to the model it is given and hands the same one back, with its parts named
 * so that a renderer can pick them out.
 */
import { ball, bar, box, Model, type Paint } from '../../kit/model'

const boards: Paint = {
  ramp: 'wood',
  bias: 0.5,
  // Seams every 4 units of height, on upright faces only.
  marks: ([, , u], n) => (Math.abs(n[2]) < 0.5 && u % 4 < 0.9 ? -1.1 : 0),
}
const trim: Paint = { ramp: 'dark', bias: 0.8 }
const tyre: Paint = { ramp: 'dark', bias: 0.8 }
const spoke: Paint = { ramp: 'wood', bias: 0.8 }
const sack: Paint = { ramp: 'straw', bias: 0.2 }
const tie: Paint = { ramp: 'red', bias: 0.4 }

/** The bed reaches from here to there; the cat holds the handle behind it. */
const [BACK, FRONT, SIDE] = [17, 53, 13]

/** A hand cart; `turn` moves its two wheels. */
export function cart(turn: number): Model {
  const m = new Model()
  // The hole starts 3 units above the underside and runs far past the rim, which leaves a floor
  // and an open top.
  m.add(box(BACK, FRONT, -SIDE, SIDE, 11, 21), boards, {
    hole: box(BACK + 2, FRONT - 2, 2 - SIDE, SIDE - 2, 14, 99),
  })
  m.add(box(BACK - 1, FRONT + 1, -SIDE - 1, SIDE + 1, 20.5, 22.5), trim, {
    hole: box(BACK + 2, FRONT - 2, 2 - SIDE, SIDE - 2, 0, 99),
  })
  for (const side of [-1, 1]) {
    m.add(bar([0, side * 9, 19], [BACK, side * 11, 14], 1.2), spoke, { thin: true })
    m.add(bar([BACK + 3, side * 9, 0], [BACK + 3, side * 9, 12], 1.1), trim)
    m.wheel([37, side * (SIDE + 3), 11], 11, turn, tyre, spoke)
  }
  m.add(bar([37, -SIDE - 3, 11], [37, SIDE + 3, 11], 1.2), trim)
  return m.add(bar([0, -10.5, 19], [0, 10.5, 19], 1.4), trim, { thin: true })
}

const SACKS = [
  [25, -5, 18],
  [26, 6, 18],
  [36, 0, 18],
  [45, -6, 18],
  [46, 5, 18],
  [31, 1, 26],
  [41, -1, 26],
] as const
const GREENS = [
  ['leaf', 1.4],
  ['cream', 0],
  ['orange', 0.4],
  ['sprout', 0.4],
  ['berry', 0.6],
] as const
/** What lies in the bed, as one of three heaps. */
export function load(m: Model, kind: 'grain' | 'veg', level: number): Model {
  const name = 'load'
  // The order of SACKS matters: the five on the floor come first, so the two upper ones appear
  // only at level 3.
  const sacks = SACKS.slice(0, [0, 3, 5, 7][level])
  if (kind === 'grain') {
    for (const [f, r, u] of sacks) {
      m.add(ball([f, r, u], [6.4, 5.6, 6.2]), sack, { name })
      m.add(ball([f, r, u + 6.4], [2.2, 2.2, 1.6]), tie, { name })
    }
    return m
  }
  const n = [0, 14, 24, 38][level]!
  m.add(
    box(BACK + 2, FRONT - 2, 2 - SIDE, SIDE - 2, 13, 14 + level * 2),
    { ramp: 'leaf', bias: -0.4 },
    { name },
  )
  for (let i = 0; i < n; i++) {
    // Fourteen balls make a layer, seven on each side. Ball 15 is j = 1 of layer 1: f is 27.9 and
    // r is -4.75, drawn in towards the middle.
    const row = Math.floor(i / 14)
    const j = i % 14
    const [ramp, bias] = GREENS[(i * 3 + (i >> 2)) % GREENS.length]!
    const f = BACK + 5 + (j % 7) * 4.4 + row * 1.5
    const r = (j < 7 ? -5 : 5) * (1 - row * 0.25) + ((i * 7) % 3) - 1
    m.add(ball([f, r, 17 + level + row * 4], [3.6, 4, 3.6]), { ramp, bias }, { name })
  }
  return m
}
