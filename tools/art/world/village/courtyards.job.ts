/** What dries, hangs and feeds in the village's courtyards. */
import { job, spriteOutputs } from '../../kit/job'
import { board, boards, disc, growth } from '../../kit/joinery'
import { glyph } from '../../kit/glyphs'
import { hungCloth, pole } from '../../kit/vessels'
import { hash, noise } from '../../kit/noise'
import { type Picture, stamp, tone, pic } from '../../kit/picture'
import { clothRack } from './cloths'

/**
 * A key here becomes the name of the sprite, and its painter runs when the job builds its outputs.
 * Within a painter, later calls cover earlier ones, so the order runs from back to front.
 */
const courtyards = {
  fishrack: () =>
    pic(64, 52, (p) => {
      for (const x of [4, 56]) {
        // The two legs lean against each other: for x 4 the feet stand at 2 and 9, while the tops
        // cross at 6 and 5.
        pole(p, x - 2, 49, x + 2, 4, 3, 'wood', 2.6)
        pole(p, x + 5, 49, x + 1, 4, 3, 'wood', 3.4)
      }
      for (const y of [6, 24]) {
        pole(p, 1, y, 62, y, 3, 'bamboo', 3.6)
        for (let i = 0; i < 7; i++) {
          // With hash below 1, a fish is 11 to 13 rows long. The longest one on the upper bar ends
          // on row 6 + 3 + 12 = 21, clear of the lower bar at 24.
          const x = 9 + i * 7,
            n = 11 + ((hash(i, y) * 3) | 0)
          for (let k = 0; k < n; k++) {
            // Half the width of the fish on row k, hung nose up. For n = 11 the rows run 0, 1, 2,
            // 2, 2, 2, 1, 0, 0, 1, 2: nose, body, thin stem and tail fin. The exact rows for the
            // stem and the fin must be tested before the wider k > n - 6. The fin's middle pixel
            // is left out below, which notches it.
            const half =
              k === 0 || k === n - 4 || k === n - 3 ? 0 : k === n - 1 ? 2 : k === 1 || k > n - 6 ? 1 : 2
            for (let q = -half; q <= half; q++)
              if (k < n - 1 || q)
                p.put(
                  x + q,
                  y + 3 + k,
                  tone(i % 3 ? 'blue' : 'earth', (i % 3 ? 3.2 : 4.2) - q * 0.7 + (k === 3 ? 1 : 0)),
                )
          }
        }
      }
    }),
  chilirack: () =>
    pic(64, 56, (p) => {
      for (const x of [4, 57]) board(p, x, 2, 4, 52, 'wood', 3, x)
      for (const y of [5, 27]) pole(p, 1, y, 62, y, 3, 'bamboo', 3.4)
      for (const [y, n] of [
        [8, 15],
        [30, 17],
      ] as const)
        for (let i = 0; i < 7; i++) {
          // The lower row shifts the count by one so that its corn does not hang under the corn
          // above: bundles 2 and 5 on top, 1 and 4 below. Odd bundles end two rows sooner.
          const x = 11 + i * 7,
            corn = (i + (y > 20 ? 1 : 0)) % 3 === 2
          // From the third row on, one pixel of the five stays open, and the gap wanders: q = -1
          // on row 2, q = 1 on row 3. Adding 20 keeps the remainder positive; without it k = 2, q
          // = -2 would give -2 and tear an extra hole.
          for (let k = 0; k < n - (i & 1) * 2; k++)
            for (let q = -2; q < 3; q++)
              if ((k + q * 2 + 20) % 5 > 0 || k < 2)
                p.put(
                  x + q,
                  y + k,
                  tone(corn ? 'orange' : 'red', (corn ? 4.2 : 3.4) - q * 0.45 - ((k + q) & 1 ? 0.6 : 0)),
                )
        }
    }),
  v_cloth: () => clothRack(3),
  v_flag: () =>
    pic(32, 84, (p) => {
      pole(p, 4, 2, 4, 79, 3, 'bamboo', 3.6)
      pole(p, 4, 7, 28, 7, 2, 'bamboo', 4)
      // The pattern counts i and j from the cloth's own corner, so the border test on 17 has to
      // follow the width of 18.
      hungCloth(
        p,
        9,
        8,
        18,
        44,
        'blue',
        2.5,
        (i, j) => (i === 0 || i === 17 || j < 2 ? ['rice', 4] : undefined),
        2,
      )
      disc(p, 18, 26, 8.4, 8.4, 'rice', () => 4)
      glyph(p, '酒', 13, 22, tone('red', 2))
      // The fringe starts on row 52, which is the cloth's top of 8 plus its height of 44. Move it
      // along when either changes.
      for (let i = 9; i < 27; i += 3) p.rect(i, 52, 1, 4, tone('rice', 4))
      board(p, 1, 76, 9, 5, 'stone', 3.4, 2)
    }),
  v_post: () =>
    pic(40, 32, (p) => {
      // papers on a low board
      for (const x of [6, 31]) board(p, x, 8, 4, 21, 'wood', 2.7, x)
      board(p, 2, 6, 36, 17, 'wood', 3.2, 3)
      for (const [x, y, w, h, r] of [
        [5, 8, 9, 11, 'cream'],
        [16, 9, 8, 9, 'straw'],
        [26, 8, 9, 12, 'cream'],
      ] as const) {
        p.rect(x, y, w, h, tone(r, 4))
        p.rect(x, y + h - 1, w, 1, tone(r, 2))
        // Lines of writing take turns in length, since k & 2 is set on every other one: on a sheet
        // 9 wide they are 3, 5, 3, 5 pixels.
        for (let k = 2; k < h - 2; k += 2) p.rect(x + 2, y + k, w - 4 - (k & 2), 1, tone('dark', 2))
        p.put(x + (w >> 1), y, tone('red', 3))
      }
      // The roof widens by a pixel on both sides per row, from columns 4 to 35 until it fills the
      // picture on its fifth row. It comes last, so that its lowest row covers the top edge of the
      // board.
      for (let y = 0; y < 6; y++)
        for (let x = 0; x < 40; x++)
          if (x >= 4 - y && x < 36 + y)
            p.put(x, y + 1, tone('tile', y === 0 ? 5 : y === 5 ? 1 : (x & 3) === 3 ? 1.6 : 3.4))
    }),
  v_hay: () =>
    pic(56, 44, (p) => {
      for (let x = 0; x < 54; x++) {
        // u runs from about -1 to 1 across the stack. Its square rounds the top: row 3 or so in
        // the middle, past row 30 at the sides, where the foot also rises by about 3 rows.
        const u = (x - 26.5) / 27,
          top = 3 + u * u * 30 + hash(x, 2) * 2.4 + noise(x, 2, 7, 3) * 4
        for (let y = Math.floor(top); y < 41 - u * u * 3 + hash(x, 8) * 2; y++) {
          // Shifting x by y slants the noise, so the straws run down and outwards by half a pixel
          // a row. The sign turns at the middle, which makes them fall to both sides.
          const strand = noise(x * 1.8 + y * (u > 0 ? -0.9 : 0.9), y * 0.5, 4, 6)
          p.put(x + 1, y, tone('straw', 4.3 - u * 0.9 - Math.max(0, y - 28) * 0.09 + (strand - 0.5) * 2.6))
        }
      }
      pole(p, 38, 34, 50, 3, 2, 'wood', 3)
      for (const d of [-3, 0, 3]) pole(p, 50 + d, 6, 50 + d, 0, 1, 'iron', 3)
    }),
  v_coop: () =>
    pic(48, 44, (p) => {
      for (const x of [6, 38]) board(p, x, 34, 4, 8, 'wood', 2.4, x)
      boards(p, 5, 16, 38, 20, 'wood', 3.4, 6, 4)
      p.rect(11, 21, 11, 14, tone('dark', 0))
      for (const x of [27, 31, 35, 39]) p.rect(x, 22, 2, 9, tone('dark', 0))
      board(p, 25, 20, 17, 2, 'wood', 4.6, 2)
      pole(p, 14, 34, 7, 42, 4, 'wood', 4)
      // These rungs follow the ramp laid just before, two pixels right and two up per step: (9,
      // 40), (11, 38), (13, 36).
      for (let k = 0; k < 3; k++) p.rect(9 + k * 2, 40 - k * 2, 4, 1, tone('wood', 1))
      // The thatch reaches from column 5 to 42 at the ridge and the full 48 pixels at the eaves.
      // It is painted after the walls, so it hides their upper edge.
      for (let y = 0; y < 16; y++)
        for (let x = 0; x < 48; x++) {
          if (x < 5 - y * 0.35 || x > 42 + y * 0.35) continue
          p.put(
            x,
            y + 2,
            tone(
              'straw',
              (y === 0 ? 5 : 3.8) -
                x * 0.02 +
                (noise(x * 3, y, 5, 8) - 0.5) * 1.8 -
                (y % 6 === 5 ? 1.1 : 0) -
                (y > 13 ? 1.4 : 0),
            ),
          )
        }
      // The hen takes columns 13 to 19 and rows 25 to 31, inside the dark doorway of columns 11 to
      // 21 and rows 21 to 34.
      stamp(p, 13, 25, '.rr/.www/wweww/owwww/.rwwww/..wwwww/..wwwww', {
        w: tone('rice', 4),
        e: tone('dark', 0),
        r: tone('red', 3),
        o: tone('orange', 4),
      }) // somebody looks out
    }),
  v_trough: () =>
    pic(48, 26, (p) => {
      board(p, 2, 12, 44, 12, 'stone', 2.7, 2)
      board(p, 2, 4, 44, 9, 'stone', 4.3, 3)
      p.rect(5, 6, 38, 6, tone('stone', 0))
      // The water starts one pixel inside the dark recess, so a dark line stays at the top and
      // both sides. Its own first row is darker too, as if under the rim.
      for (let x = 6; x < 42; x++)
        for (let y = 7; y < 12; y++)
          p.put(x, y, tone('water', y === 7 ? 1 : 2.4 + (noise(x, y * 3, 8, 2) > 0.6 ? 1.2 : 0)))
      growth(p, 3, 46, 24, 14, 0.4)
    }),
  v_grainmat: () =>
    pic(
      72,
      44,
      (p) => {
        for (let y = 2; y < 42; y++)
          for (let x = 1; x < 71; x++) {
            // Distance to the nearest edge of the mat, 0 on the outermost pixel. Values 0 and 1
            // make the dark hem; further in, blocks of two by two pixels alternate as a weave.
            const e = Math.min(x - 1, 70 - x, y - 2, 41 - y)
            p.put(x, y, tone('straw', e < 2 ? 2 : 3.3 + (((x >> 1) + (y >> 1)) & 1 ? 0.6 : -0.2)))
          }
        // grain raked into waves
        for (let y = 6; y < 38; y++)
          for (let x = 6; x < 66; x++) {
            // The noise frays the border of the grain: with values from 0 to 1 it moves the edge
            // between 3.5 pixels inwards and 1.5 outwards. Below zero the mat shows through, and
            // the band under 1 is darkened as the rim of the layer.
            const edge = Math.min(x - 6, 65 - x, y - 6, 37 - y) + noise(x, y, 6, 3) * 5 - 3.5
            if (edge < 0) continue
            // Ridges repeat every 6 rows and sway by 2.2 with x. As y starts at 6, the sum stays
            // above zero and the remainder never turns negative.
            const w = (y + Math.sin(x * 0.16) * 2.2) % 6
            p.put(
              x,
              y,
              tone(
                'gold',
                3.3 + (w < 1.6 ? 0.7 : w > 4.2 ? -0.9 : 0) + (hash(x, y) - 0.5) * 1.7 - (edge < 1 ? 1 : 0),
              ),
            )
          }
        pole(p, 48, 12, 69, 4, 2, 'wood', 3.4)
        board(p, 42, 8, 4, 10, 'wood', 4, 2)
      },
      0.7,
    ),
  v_boat: () =>
    pic(76, 40, (p) => {
      // Half the width of the boat at x: 12 in the middle, closing to a point 37 pixels to either
      // side. The exponent 2.6 keeps the middle fuller than an ellipse would.
      const half = (x: number) => 12 * Math.sqrt(Math.max(0, 1 - (Math.abs(x - 38) / 37) ** 2.6))
      for (let x = 1; x < 75; x++) {
        // The opening is flattened to 0.72 of the width and lifted by up to 5 pixels at the ends.
        // Amidships it runs from row 8.36 to 25.64, and the outer side hangs about 9 rows further.
        const h = half(x + 0.5),
          sheer = ((x - 38) / 37) ** 2 * 5,
          y0 = 17 - sheer - h * 0.72,
          y1 = 17 - sheer + h * 0.72
        for (let y = Math.round(y0); y < y1 + 9 - Math.abs(x - 38) * 0.08; y++) {
          const rim = y < y0 + 2 || (y > y1 - 2 && y <= y1)
          p.put(
            x,
            y,
            y > y1
              ? tone('wood', 2.6 - (Math.round(y - y1) % 4 === 3 ? 1 : 0) - (x > 50 ? 0.5 : 0))
              : rim
                ? tone('wood', 5 - (x > 50 ? 0.5 : 0))
                : tone('wood', y < y0 + 5 ? 0.6 : 2.2 + ((y + 60) % 4 === 0 ? -0.9 : 0)),
          )
        }
      }
      for (const x of [20, 40, 56]) board(p, x, 9, 5, 16, 'wood', 4.3, x)
      pole(p, 10, 29, 62, 6, 2, 'bamboo', 4)
    }),
  lanternpole: () =>
    pic(24, 62, (p) => {
      board(p, 4, 5, 4, 55, 'wood', 3, 1)
      pole(p, 3, 8, 21, 8, 3, 'wood', 3.8)
      for (let k = 0; k < 7; k++) p.put(8 + k, 17 - k, tone('wood', 2.4))
      p.rect(16, 11, 1, 3, tone('dark', 1))
      // paper lantern, its middle 38 px above the ground
      for (let j = 0; j < 18; j++) {
        // The low exponent makes the paper swell quickly: the half width is already about 4.8 on
        // its first row and close to 6 in the middle. Rows 14 to 31 centre on row 23, which is 38
        // above the last row, 61. Moving the lantern breaks that height.
        const half = j < 2 || j > 15 ? 3 : 6 * Math.sin(((j + 2) / 21) * Math.PI) ** 0.4
        for (let i = Math.ceil(16.5 - half); i < 16.5 + half; i++)
          p.put(
            i,
            14 + j,
            j < 2 || j > 15
              ? tone('dark', 3 - (i > 17 ? 1 : 0))
              : tone(
                  j > 5 && j < 13 && i > 13 && i < 19 ? 'orange' : 'red',
                  (j > 5 && j < 13 && i > 13 && i < 19 ? 5.4 : 3.8) -
                    (i - 13) * 0.16 -
                    (i % 3 === 0 ? 0.7 : 0),
                ),
          )
      }
      // The tassels start on row 32, right below the lantern's last row.
      for (const x of [15, 17]) p.rect(x, 32, 1, 5, tone('red', 3))
      for (const [x, y, w] of [
        [1, 57, 10],
        [3, 55, 6],
      ] as const)
        board(p, x, y, w, 4, 'stone', 3.6, y)
    }),
  steppers: () =>
    pic(96, 32, (p) => {
      for (const [x, y, r] of [
        [10, 17, 9],
        [31, 13, 10],
        [53, 18, 10],
        [75, 14, 9],
        [90, 20, 5],
      ] as const) {
        // The same disc, darker and 3 pixels lower, goes first; what the upper one leaves
        // uncovered is the side of the stone.
        disc(p, x, y + 3, r, r * 0.62, 'stone', (u) => 1.8 - u * 0.5)
        // u and v are offsets in units of r. Multiplying by r and adding the centre gives picture
        // coordinates to the noise, so the stones do not all carry the same spots.
        disc(
          p,
          x,
          y,
          r,
          r * 0.62,
          'stone',
          (u, v) => 4.4 - u * 0.7 - v * 0.6 - (noise(x + u * r, y + v * r, 4, 9) > 0.72 ? 0.9 : 0),
        )
        for (let k = 0; k < 4; k++)
          p.put(Math.round(x - r * 0.6 + k), Math.round(y + r * 0.5 - (k & 1)), tone('leaf', 3))
      }
    }),
} satisfies Record<string, () => Picture>

export default job('courtyards', () =>
  spriteOutputs(
    'tiles/village',
    Object.fromEntries(Object.entries(courtyards).map(([key, paint]) => [key, paint()])),
  ),
)
