/** Under the wood pile: cool earth, the Su family's winter stores and one lamp. */
import { adobe, board, disc, rubble } from '../../kit/joinery'
import { grounded } from '../../kit/light'
import { clamp, fbm, hash, noise } from '../../kit/noise'
import { fine, type RGB } from '../../kit/palette'
import { Picture, pic, tone } from '../../kit/picture'
import { basket, jar, sack } from '../../kit/vessels'
import { vegetable } from './vegetables'

/**
 * Fourteen earth tones, which is why the floor clamps its index to 0 to 13. Flame, niche and light
 * all take their position from LAMP, so moving it moves them together.
 */
const EARTH = fine('2b2126 3d2f30 513f39 675146 7d6552 967c62', 14),
  LAMP = { x: 192, y: 52 }

function shelf(p: Picture) {
  for (const x of [42, 118]) board(p, x, 26, 5, 70, 'wood', 2.8, x)
  // Jars are painted before the board they stand on. The lower shelf holds glazed ones; the upper
  // alternates red and earth.
  for (const y of [50, 78]) {
    for (const [k, x] of [56, 72, 88, 104].entries())
      jar(p, x, y - 20, 7, 17, y > 60 ? 'glaze' : k & 1 ? 'earth' : 'red', 2.6 + (k & 1) * 0.4, 'straw')
    board(p, 40, y, 85, 4, 'wood', 3.8, y)
  }
  for (let k = 0; k < 5; k++) p.blit(vegetable('baiyu'), 42 + k * 15, 74 + (k & 1) * 2)
}
const heaped = (kind: 'cabbage' | 'baiyu', w: number, h: number) => {
  const p = new Picture(w, h)
  // Rows go from back to front, each 10 pixels lower, so the front overlaps the ones behind. Odd
  // rows are shifted by 6 and hold one fewer: a width of 84 gives 5, 4 and 5.
  for (let row = 0; row < 3; row++)
    for (let k = 0; k < Math.floor((w - 12 - row * 3) / 13) - (row & 1); k++)
      p.blit(vegetable(kind), 2 + k * 13 + (row & 1) * 6, h - 46 + row * 10)
  return p
}
export function cellar(): Picture {
  const p = new Picture(384, 288)
  for (let y = 96; y < 288; y++)
    for (let x = 0; x < 384; x++) {
      // The last term darkens a band below the back wall in two steps. An average pixel drops from
      // tone 6 to 3 there, then to 5, then returns to 6.
      const s =
        6.4 +
        (fbm(x, y * 1.4, 40, 3) - 0.5) * 3.4 +
        (hash(x, y, 5) - 0.5) * 1.1 -
        (y < 108 ? 3 : y < 120 ? 1 : 0)
      p.put(x, y, EARTH[clamp(Math.floor(s), 0, 13)]!)
      if (hash(x >> 1, y >> 1, 9) > 0.992) p.put(x, y, EARTH[11]!)
    }
  adobe(p, 32, 0, 320, 96, 4)
  rubble(p, 32, 74, 320, 22, 6)
  for (const x of [0, 352]) rubble(p, x, 0, 32, 288, x + 1, 'stone', 1.8)
  rubble(p, 0, 260, 126, 28, 8, 'stone', 1.8)
  rubble(p, 226, 260, 158, 28, 9, 'stone', 1.8)
  for (const x of [30, 190, 346]) board(p, x, 0, 9, 96, 'wood', 2.2, x)
  board(p, 28, 0, 328, 10, 'wood', 2.9, 2)
  shelf(p)
  // the steps up to the garden, and the evening that falls down them
  for (let k = 0; k < 4; k++) board(p, 126 + k * 2, 258 + k * 8, 100 - k * 4, 8, 'stone', 2.8 + k * 0.7, k)
  for (let y = 208; y < 288; y++)
    for (let x = 110; x < 242; x++) {
      // The glow is strongest near the bottom centre and fades outward. Rounding k down to fifths
      // makes visible bands: 0.5 becomes 2 steps, a blend of 0.12.
      const k = clamp(1 - Math.hypot((x - 176) / 66, (y - 290) / 84))
      if (k > 0) p.blend(x, y, [190, 214, 230], Math.floor(k * 5) * 0.06)
    }
  // Places a picture by its foot: one 46 pixels high with foot 252 starts at y = 206.
  const put = (s: Picture, x: number, foot: number) => p.blit(s, x, foot - s.h)
  put(
    grounded(
      pic(40, 50, (q) => {
        jar(q, 14, 8, 12, 34, 'earth', 2.8, 'red')
        jar(q, 30, 22, 9, 22, 'glaze', 3, 'straw')
      }),
      20,
      46,
      20,
      4,
    ),
    34,
    146,
  )
  put(
    grounded(
      pic(46, 54, (q) => {
        sack(q, 16, 6, 26, 34, 'straw')
        sack(q, 32, 16, 25, 34, 'cream', undefined, 4)
      }),
      24,
      50,
      22,
      4,
    ),
    306,
    198,
  )
  put(heaped('baiyu', 84, 46), 34, 252)
  put(heaped('cabbage', 78, 46), 274, 252)
  put(
    pic(30, 22, (q) => basket(q, 15, 7, 13, 9, { ramp: 'wood' })),
    118,
    250,
  )
  // one oil lamp in its niche
  disc(p, LAMP.x, LAMP.y + 6, 14, 12, 'earth', () => 0.8)
  disc(p, LAMP.x, LAMP.y + 12, 6, 2.6, 'red', (u) => 3 - u)
  // Here y counts upward from the flame's base, which is five pixels wide; at y = 4 three remain,
  // and at y = 8 just the centre.
  for (let y = 0; y < 9; y++)
    for (let x = -2; x < 3; x++)
      if (Math.abs(x) < (9 - y) * 0.34)
        p.put(LAMP.x + x, LAMP.y + 9 - y, tone('orange', 6 - y * 0.2 - Math.abs(x)))
  // Light goes last because it tints what is already painted; anything added after it would stay
  // at full brightness.
  light(p)
  return p
}
/** Everything is dim but for what the lamp reaches, in steps. */
function light(p: Picture) {
  for (let y = 0; y < p.h; y++)
    for (let x = 0; x < p.w; x++) {
      // Noise makes the rings slightly ragged, and k falls in sevenths. With d = 0.4, k is 4/7, so
      // the dark blend is about 0.22 and the warm one 0.11. Beyond the lamp's reach k is 0 and the
      // dark blend is the full 0.52.
      const d = Math.hypot((x - LAMP.x) / 190, (y - LAMP.y - 30) / 150) + (noise(x, y, 40, 2) - 0.5) * 0.05,
        k = Math.floor(clamp(1 - d) * 7) / 7,
        glow: RGB = [255, 176, 96]
      p.blend(x, y, [16, 12, 34], 0.52 * (1 - k))
      if (k) p.blend(x, y, glow, 0.2 * k)
    }
}
