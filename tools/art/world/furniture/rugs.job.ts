/** Carpets of the cabin. */
import { job, spriteOutputs } from '../../kit/job'
import type { RampName } from '../../kit/palette'
import { Picture, tone } from '../../kit/picture'

/** A woven carpet, the same on all four sides of its middle. */
const rug = (at: (u: number, v: number, edge: number) => readonly [RampName, number], fringe: RampName) => {
  const p = new Picture(96, 56)
  for (let y = 1; y < 55; y++)
    for (let x = 0; x < 96; x++) {
      // The three columns at each short end are fringe. Of every three rows one stays empty, one
      // is light and one dark, so single threads show, and rows 1 and 54 are left out.
      if (x < 3 || x > 92) {
        if (y % 3 !== 0 && y > 1 && y < 54) p.put(x, y, tone(fringe, y % 3 === 1 ? 4 : 2))
        continue
      }
      // `edge` is 0 on the outermost woven pixel and grows inward. The pattern gets absolute
      // distances from the middle (47.5, 27.5), so `at` describes one quarter and the other three
      // mirror it: x = 20 and x = 75 both give u = 27.5.
      const edge = Math.min(x - 3, 92 - x, y - 1, 54 - y),
        [ramp, s] = at(Math.abs(x - 47.5), Math.abs(y - 27.5), edge)
      p.put(
        x,
        y,
        tone(ramp, s + ((x + y * 3) % 4 === 0 ? -0.45 : 0.2) + (y === 1 ? 0.5 : 0) - (y > 53 ? 0.8 : 0)),
      )
    }
  return p
}
/** A flower seen from above: distance in petals, 1 at their tips. */
const bloom = (u: number, v: number, petals: number, r: number) => {
  // The outline swings between 0.76 r and r. With 8 petals and r = 15 the tips lie at 15 px and
  // the notches at 11.4 px.
  const a = Math.atan2(v, u)
  return Math.hypot(u, v) / (r * (0.76 + 0.24 * Math.abs(Math.cos((a * petals) / 2))))
}
const blueRug = () =>
  rug((u, v, edge) => {
    const line: readonly [RampName, number] = ['blue', 1.6],
      white: readonly [RampName, number] = ['rice', 4]
    if (edge < 2) return line
    // Dashes take three of every eight pixels along u. Past edge 4 they shift by half a period, so
    // the two rows alternate.
    if (edge < 7)
      return edge === 2 || edge === 6 || (u + (edge > 4 ? 4 : 0)) % 8 < 3.4 ? ['blue', 2.6] : white
    if (edge < 9) return line
    // a lotus in the middle, tendrils with small blossoms around
    const d = bloom(u, v * 1.25, 8, 15)
    if (d < 0.28) return ['blue', 1.4]
    if (d < 0.42) return white
    if (d < 0.86) return ['blue', 3.4 - d]
    if (d < 1.02) return ['blue', 1]
    // One centre at (27, 9) gives four blossoms through the mirroring. They are tested before the
    // vine, so the vine passes beneath them.
    const small = bloom(u - 27, (v - 9) * 1.2, 5, 6)
    if (small < 0.36) return white
    if (small < 1) return ['blue', 2.4]
    const vine = Math.abs(v - 9 - Math.sin(u * 0.36) * 6)
    if (vine < 1.1 && u > 12 && u < 40) return ['blue', 2]
    if (vine < 3.2 && Math.floor(u * 0.5) % 4 === 1 && u > 14 && u < 38) return ['blue', 3.4]
    return white
  }, 'blue')
const redRug = () =>
  rug((u, v, edge) => {
    if (edge < 2) return ['gold', 2.4]
    if (edge < 7) {
      // u + v is a whole number here, so k lands near 0 to 5: three gold pixels, then three red,
      // running diagonally.
      const k = (u + v * 1.001) % 6
      return edge === 2 || edge === 6 ? ['red', 1] : k < 2.6 ? ['gold', 3] : ['red', 2]
    }
    if (edge < 8) return ['gold', 3]
    // Undefined means that this point is bare ground, which lets `??` try the second flower and
    // then the field.
    const peony = (x: number, y: number, r: number): readonly [RampName, number] | undefined => {
      const outer = bloom(x, y, 7, r)
      if (outer > 1.34) return
      if (outer > 1)
        return Math.abs(Math.sin(Math.atan2(y, x) * 2.5)) > 0.6 ? ['leaf', 3.2 - (outer - 1) * 4] : undefined
      const inner = bloom(y, x, 6, r * 0.62)
      if (inner < 0.34) return ['gold', 4]
      if (inner < 1) return ['blossom', inner > 0.84 ? 2.4 : 5.2 - inner]
      return ['blossom', outer > 0.88 ? 1.6 : 4.4 - outer * 0.8]
    }
    const flower = peony(u, v * 1.15, 14) ?? peony(u - 29, v * 1.1, 9)
    if (flower) return flower
    // The centre lies under the border, which has returned already, so only an arc of the ring
    // shows in each corner.
    const corner = Math.hypot(u - 40, v - 19)
    if (corner < 8 && corner > 6.6) return ['gold', 3]
    return ['red', corner < 6.6 ? 1.8 : 2.9]
  }, 'gold')

export default job('rugs', () =>
  spriteOutputs('v119/furn', { furn_rug_blue: blueRug(), furn_rug_red: redRug() }),
)
