/*
 * Paints a bush in three layers, each laid after the last: up to three short stems drawn in toward
 * the middle, a crown with one lobe for each mass, set three pixels lower, and growth across the
 * foot.
 */
import { type Lobe, crown } from '../../kit/foliage'
import { growth } from '../../kit/joinery'
import type { RampName } from '../../kit/palette'
import { Picture, tone } from '../../kit/picture'

type Mass = readonly [x: number, y: number, r: number, z?: number]
interface Bush {
  ramp: RampName
  seed: number
  bias?: number
  rag?: number
  leaves?: string[]
}
export function bush(w: number, h: number, masses: readonly Mass[], o: Bush): Picture {
  const p = new Picture(w, h)
  for (const [x, , r] of masses.slice(0, 3))
    for (let k = 0; k < 9; k++)
      p.put(Math.round(w / 2 + (x - w / 2) * 0.3 + (k < 5 ? 0 : r * 0.05)), h - 2 - k, tone('bark', 1))
  // A mass of radius 10 becomes a lobe with radii 10 and 8.2.
  const lobes = masses.map(([x, y, r, z = 0]): Lobe => ({ x, y, rx: r, ry: r * 0.82, z }))
  // it sits in the grass
  p.blit(crown(new Picture(w, h), lobes, { gap: 2.4, mass: 0.5, rag: 4.5, ...o }), 0, 3)
  growth(p, Math.round(w * 0.32), Math.round(w * 0.66), h - 1, o.seed, 0.4)
  return p
}
