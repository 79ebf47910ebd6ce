import { clamp, fbm, hash, rng } from '../noise'
import type { RGB } from '../palette'
import { Picture, stamp } from '../picture'
import { INKS } from './inks'
import { T } from './shape'

/** Small growth of a meadow: a to e from the shaded foot of a blade to its tip; w white, y yellow, p pink, v violet. */
export const GRASS = [
  '...d...../.d.d..d../.cd.c.dc./..cdccc../..bccb.../...ab....',
  '..d.../d.d..d/cd.cdc/.cccb./..ab..',
  '...e..../...d..d./d..c.dc./.d.ccc../.cdbcb../..bab...',
  '.d..d../.c.dc.d/..ccbc./..bab..',
  '....d....../.d..d...d../.cd.cd.dc../..cdcccc..d/.d.bcbb.dc./..cbaabbc../...abaab...',
  'd...d/.c.c./.bcb./..a..',
]
const HERBS = [
  // clover, dandelion, daisies, a bellflower, plantain
  '.dd.cc./dcbdccb/.ba.ba./..dd.../..cb...',
  '..yy./..ye./...c./.d.b./dcbab/.ba..',
  '.w..../wyw.../.w..w./.b.wyw/.b..w./dbc.b./.bacb.',
  '..v../.vv../.vb../..b.d/.cbdc/..ba.',
  '.e...e./ed.d.de/.dccdd./..cbc../...a...',
]

/** Tufts and herbs strewn over the grass of a map, gathered in drifts with open turf between; clear everywhere else. */
export function paintMeadow(grid: readonly string[]): Picture {
  const w = grid[0]!.length * T,
    h = grid.length * T,
    p = new Picture(w, h)
  const free = (x: number, y: number) => grid[Math.floor(y / T)]?.[Math.floor(x / T)] === 'G'
  const cell = 17
  for (let cy = 0; cy < h / cell; cy++)
    for (let cx = 0; cx < w / cell; cx++) {
      const r = rng(Math.floor(hash(cx, cy, 701) * 1e9)),
        x = Math.floor((cx + r() * 0.8) * cell),
        y = Math.floor((cy + r() * 0.8) * cell),
        drift = fbm(x, y * 1.2, 150, 702),
        herbs = fbm(x, y, 90, 703)
      if (r() > clamp((drift - 0.5) * 3.4)) continue
      // the whole plant stands on grass, a little away from its border
      if (![-4, 14].every((i) => [-6, 12].every((j) => free(x + i, y + j)))) continue
      const herb = herbs > 0.55 && r() < 0.4,
        kinds = herb ? HERBS : GRASS,
        rows = kinds[Math.floor((herb ? (herbs * 17) % 1 : r()) * kinds.length)]!,
        ramp = INKS[Math.floor(fbm(x, y, 260, 23) * 3.2)]!,
        tone = (s: number): RGB => ramp[s]!
      stamp(p, x, y, rows, {
        a: tone(4),
        b: tone(5),
        c: tone(7),
        d: tone(9),
        e: tone(11),
        w: [246, 240, 224],
        y: [236, 204, 104],
        p: [231, 179, 192],
        v: [176, 176, 226],
      })
    }
  return p
}
