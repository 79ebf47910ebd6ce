/*
 * Paints four frames of a ten-paddle wheel and joins them into one sheet. In each frame the spokes
 * and paddles are plotted from their angle, then a pass over the whole cell lays two rings and the
 * hub over them by distance from the centre, and the rim comes last. The paddles repeat every
 * tenth of a turn, so a further quarter step after the last frame looks like the first again and
 * the loop closes.
 */
import { job, spriteOutputs } from '../../kit/job'
import { Picture, tone } from '../../kit/picture'
import { sheet } from '../../kit/sheet'

/** The mill wheel seen from its side; each cell turns it a quarter of the way to the next paddle. */
const millWheel = () =>
  sheet(
    [0, 1, 2, 3].map((f) => {
      const p = new Picture(72, 72),
        cx = 36,
        cy = 37,
        N = 10,
        turn = (f / 4) * (6.283 / N)
      for (let k = 0; k < N; k++) {
        const a = (k / N) * 6.283 + turn,
          c = Math.cos(a),
          s = Math.sin(a)
        for (let d = 5; d < 33; d++)
          for (let q = -1; q < 2; q++)
            p.put(
              Math.round(cx + c * d - s * q * 0.9),
              Math.round(cy + s * d + c * q * 0.9),
              tone('wood', q < 1 ? 3.8 - (c > 0.3 ? 0.7 : 0) : 2),
            )
        for (let d = 23; d < 34; d++)
          for (let q = -3; q < 4; q++)
            p.put(
              Math.round(cx + c * d - s * q),
              Math.round(cy + s * d + c * q),
              tone('wood', 4.4 - (d - 23) * 0.13 - (q > 1 ? 1.3 : 0) - (s > 0.4 ? 0.6 : 0)),
            )
      }
      for (let y = 0; y < 72; y++)
        for (let x = 0; x < 72; x++) {
          // The light comes from the top left: on the centre column, lit is 0.78 thirty rows above
          // the hub and -0.78 thirty rows below.
          const d = Math.hypot(x + 0.5 - cx, y + 0.5 - cy),
            lit = -(x - cx) * 0.022 - (y - cy) * 0.026
          if (d > 27 && d < 31) p.put(x, y, tone('wood', d > 30 ? 4.8 + lit : d < 28 ? 1.4 : 3.6 + lit))
          else if (d > 18 && d < 20.4) p.put(x, y, tone('wood', 3.4 + lit - (d < 18.8 ? 1.4 : 0)))
          else if (d < 7)
            p.put(x, y, tone(d < 3.2 ? 'iron' : 'wood', d < 3.2 ? 3.6 : 4 + lit * 2 - (d > 6 ? 1.6 : 0)))
        }
      return p.rim(0.6, 0.88)
    }),
    4,
  )

export default job('mill-wheel', () => spriteOutputs('tiles/village', { v_wheel: millWheel() }))
