/*
 * Paints the same fireplace four times, once cold and three times burning, and joins the pictures
 * into one sheet. The frame number changes the glow, the tones of the logs and the tongues of
 * flame, while the masonry stays the same. Layers go from back to front: bricks, opening, mantel,
 * logs and jar, and the flames last.
 */
import { Icon } from '../../kit/icon'
import { job, spriteOutputs } from '../../kit/job'
import { hash } from '../../kit/noise'
import { Picture, tone } from '../../kit/picture'
import { sheet } from '../../kit/sheet'
import { board, bricks } from '../../kit/joinery'

/** Tongues of each burning frame: place, height, lean. */
const FLAMES = [
  [
    [17, 9, -1],
    [23, 13, 1],
    [29, 8, 1],
  ],
  [
    [18, 12, 1],
    [24, 10, -1],
    [30, 11, 0],
  ],
  [
    [17, 8, 0],
    [22, 11, -2],
    [28, 13, 1],
  ],
] as const

/** The cabin's fireplace: a brick flue rises from its shoulders to the beam; `frame` 0 is cold. */
function hearth(frame: number): Picture {
  const p = new Picture(48, 72)
  bricks(p, 4, 0, 40, 36, 'stone', 2.9, 8, 4, 3)
  // Cuts the flue out of the full width of bricks: 24 px wide down to row 24, then 0.6 px wider on
  // each side per row, which makes 36 px at row 35.
  for (let y = 0; y < 36; y++)
    for (let x = 0; x < 48; x++) if (Math.abs(x - 23.5) > 11.5 + Math.max(0, y - 24) * 0.6) p.clear(x, y)
  bricks(p, 4, 37, 40, 34, 'stone', 2.2, 8, 4, 3)
  for (let y = 37; y < 71; y++)
    for (const [x, k] of [
      [4, 1.12],
      [42, 0.84],
      [43, 0.72],
    ] as const)
      p.mul(x, y, k)
  // the opening, arched, black with soot; a fire lights it from within
  for (let y = 45; y < 69; y++)
    for (let x = 12; x < 36; x++) {
      const u = (x - 23.5) / 12
      // Keeps the bricks above the arch: in the middle the opening starts at row 45, at x 14 at
      // row 48.
      if (y < 45 + 7 * (1 - Math.sqrt(Math.max(0, 1 - u * u)))) continue
      const glow = frame ? Math.max(0, 1 - Math.hypot(x - 23.5, (y - 62) * 1.2) / 17) : 0
      p.put(
        x,
        y,
        glow > 0.55 ? tone('autumn', 1) : glow > 0.25 ? tone('autumn', 0) : tone('dark', y < 50 ? 0 : 1),
      )
    }
  board(p, 2, 36, 44, 5, 'wood', 4)
  // Runs before the logs, jar and flames are laid on, so it works on the masonry alone.
  p.rim(0.6, 0.82)
  const things = new Icon(48, 72)
  things.on('stone', 3).box(3, 68, 42, 3)
  things
    .on('wood', frame ? 2 : 3)
    .tube('15,66 32,64', 2)
    .on('wood', frame ? 3 : 4)
    .tube('16,63 31,66', 1.9)
    .on('wood', 5)
    .blob(32, 64.5, 1.8)
    .blob(15.5, 63, 1.7)
  // on the mantel: a jar and a sprig
  things
    .on('blue', 3)
    .blob(11, 32.5, 3, 3.4)
    .box(10, 28, 3, 2)
    .on('berry', 3)
    .dot(3, '10,26 13,25 11,23')
    .on('bark', 2)
    .line('11,28 11,24', 2)
  p.blit(things.render(), 0, 0)
  // Frame 0 looks up index -1, finds undefined and so gets no flames.
  const flames = FLAMES[frame - 1]
  if (flames)
    for (const [x, tall, lean] of flames)
      for (let y = 0; y < tall; y++) {
        // `t` runs from 0 at the foot, row 64, towards 1 at the tip; the tongue narrows with it
        // and leans by up to twice `lean` px.
        const t = y / tall,
          half = 3.4 * (1 - t) ** 0.7 * (t < 0.15 ? 0.8 : 1)
        for (let dx = -half; dx <= half; dx++) {
          const heat = 1 - Math.abs(dx) / (half + 0.6) - t * 0.45 + hash(x + dx, y, frame) * 0.12
          p.put(
            x + dx + lean * t * 2,
            64 - y,
            heat > 0.62 ? tone('orange', 6) : heat > 0.3 ? tone('orange', 4) : tone('red', 3),
          )
        }
      }
  return p
}

export default job('hearth', () => spriteOutputs('v225', { hearth: sheet([0, 1, 2, 3].map(hearth), 4) }))
