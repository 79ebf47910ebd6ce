/** The shallow trough that leads water from the stream past the mill, on the ground; its right end lies in the stream. */
import { job, spriteOutputs } from '../../kit/job'
import { board } from '../../kit/joinery'
import { noise } from '../../kit/noise'
import { pic, tone } from '../../kit/picture'

const LONG = 194
const millRace = () =>
  pic(
    LONG,
    20,
    (p) => {
      for (let x = 0; x < LONG; x += 38) {
        board(p, x, 2, 38, 4, 'wood', 4.2, x)
        board(p, x, 15, 38, 4, 'wood', 3.8, x + 1)
      }
      // Water fills rows 6 to 14, exactly the gap between the planks at rows 2 to 5 and 15 to 18.
      // Row 6 is darkest and row 7 a little lighter, which reads as shade under the far plank.
      for (let x = 2; x < LONG; x++)
        for (let y = 6; y < 15; y++)
          p.put(
            x,
            y,
            tone(
              'water',
              y === 6
                ? 0.5
                : y === 7
                  ? 1.4
                  : 2.4 + (noise(x * 0.5, y * 3, 8, 5) > 0.64 ? 1.3 : 0) - (y > 13 ? 0.5 : 0),
            ),
          )
      // The ribs come after the water so that they cross over it. Each gets a dark column on its
      // right, rows 6 to 14 only, as its shadow on the stream.
      for (let x = 18; x < LONG - 20; x += 38) {
        board(p, x, 1, 5, 18, 'wood', 2.8, x)
        p.rect(x + 5, 6, 1, 9, tone('water', 1))
      }
      board(p, 0, 1, 3, 18, 'wood', 3.4, 3)
    },
    0.6,
    0.88,
  )

export default job('mill-race', () => spriteOutputs('tiles/village', { v_millrace: millRace() }))
