import { ball, bar, box, Model, type Paint } from '../../kit/model'

const boards: Paint = {
  ramp: 'glaze',
  bias: 0.3,
  marks: ([, , u], n) => (Math.abs(n[2]) < 0.5 && u % 5 < 0.9 ? -1 : 0),
}
const brass: Paint = { ramp: 'gold', bias: -0.3 }
const iron: Paint = { ramp: 'iron', bias: -0.6 }
const tyre: Paint = { ramp: 'iron', bias: -1.4 }
const wood: Paint = { ramp: 'wood', bias: 0.4 }
/** Iron hoops round the boiler. */
const boiler: Paint = { ramp: 'gold', bias: -0.2, marks: ([f]) => ((f + 40) % 6 < 1.2 ? -1.6 : 0) }

/** A clockwork car: four iron wheels, a brass boiler with its chimney ahead of the seat, a little flag behind. */
export function mech(turn: number): Model {
  const m = new Model()
  m.add(box(-33, 34, -11, 11, 7, 10), iron)
  m.add(box(-13, 14, -14, 14, 9, 21), boards, { hole: box(-11, 12, -12, 12, 10, 99) })
  m.add(box(-14, 15, -15, 15, 20.5, 23), brass, { hole: box(-11.5, 12.5, -12.5, 12.5, 0, 99) })
  m.add(box(-11, -4, -12, 12, 10, 13), { ramp: 'red', bias: 0.4 })
  // the boiler, its round front and the chimney
  m.add(bar([15, 0, 18], [34, 0, 18], 8.5), boiler)
  m.add(bar([34, 0, 18], [35.5, 0, 18], 6), iron)
  m.add(bar([35, 0, 18], [37, 0, 18], 2.2), brass)
  m.add(bar([26, 0, 25], [26, 0, 34], 2.4), iron)
  m.add(bar([26, 0, 33], [26, 0, 36], 3.6), brass, { hole: bar([26, 0, 30], [26, 0, 40], 2.2) })
  // the chest behind, the flag on its corner
  m.add(box(-33, -15, -11, 11, 10, 20), boards)
  m.add(box(-34, -14.5, -12, 12, 20, 22.5), wood)
  m.add(box(-34.6, -33, -2, 2, 16, 21), brass)
  m.add(bar([-31, -10, 20], [-31, -10, 52], 0.9), wood, { thin: true })
  m.add(ball([-31, -10, 52], [1.6, 1.6, 1.6]), brass, { thin: true })
  m.add(box(-42, -31.5, -10.6, -9.4, 42, 50), { ramp: 'red', bias: 0.8 }, { thin: true })
  // the wheels; the rear ones are driven by a cog
  for (const side of [-1, 1]) {
    m.wheel([24, side * 14, 10], 10, turn, tyre, brass)
    m.wheel([-21, side * 15, 11.5], 11.5, turn, tyre, brass)
    m.add(bar([-21, side * 16, 11.5], [-21, side * 18, 11.5], 3.4), brass)
  }
  // the steering wheel
  m.add(bar([16, 0, 18], [12, 0, 25], 1), iron)
  m.add(bar([12, 0, 24.4], [11, 0, 26], 5), wood, { hole: bar([13, 0, 22.8], [10, 0, 27.6], 3.2) })
  return m
}
