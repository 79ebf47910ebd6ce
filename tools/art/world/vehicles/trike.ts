import { ball, bar, box, Model, type Paint } from '../../kit/model'

const boards: Paint = {
  ramp: 'wood',
  bias: 0.5,
  marks: ([, , u], n) => (Math.abs(n[2]) < 0.5 && u % 4 < 0.9 ? -1.1 : 0),
}
const lid: Paint = { ramp: 'wood', bias: 0.4, marks: ([f]) => (Math.abs(f + 22) < 0.6 ? -1 : 0) }
const trim: Paint = { ramp: 'dark', bias: 0.4 }
const tyre: Paint = { ramp: 'dark', bias: 0.6 }
const spoke: Paint = { ramp: 'wood', bias: 0.6 }
const red: Paint = { ramp: 'red', bias: 0.5 }

/** A wooden tricycle: a tub to sit in, a chest behind, one wheel ahead under a handlebar. */
export function trike(turn: number): Model {
  const m = new Model()
  m.add(box(-12, 13, -12, 12, 5, 19), boards, { hole: box(-10, 11, -10, 10, 7, 99) })
  m.add(box(-13, 14, -13, 13, 18.5, 21), red, { hole: box(-10.5, 11.5, -10.5, 10.5, 0, 99) })
  m.add(box(-10, -3, -10, 10, 7, 10), { ramp: 'blue', bias: 0.4 })
  // the chest
  m.add(box(-28, -14, -9, 9, 8, 18), boards)
  m.add(box(-29, -13.5, -10, 10, 18, 20.5), lid)
  m.add(box(-29.6, -28, -2, 2, 13, 18), { ramp: 'gold' })
  // rear wheels and their guards
  m.add(bar([-11, -15, 9], [-11, 15, 9], 1), trim)
  for (const side of [-1, 1]) m.wheel([-11, side * 15, 10], 10, turn, tyre, spoke)
  // the fork, the front wheel, the handlebar with its bell
  m.wheel([23, 0, 8], 8, turn, tyre, spoke)
  for (const side of [-1, 1]) m.add(bar([23, side * 3, 8], [17, side * 3, 21], 1), red)
  m.add(bar([18, 0, 17], [14, 0, 28], 1.2), trim)
  m.add(bar([13, -9, 28], [13, 9, 28], 1.1), trim)
  for (const side of [-1, 1]) m.add(bar([13, side * 7, 28], [13, side * 10.5, 28], 1.6), red)
  m.add(ball([14, 4, 30.5], [2, 2, 1.8]), { ramp: 'gold', bias: 0.5 })
  // a board joins tub and fork
  m.add(box(11, 19, -3, 3, 11, 14), trim)
  return m
}
