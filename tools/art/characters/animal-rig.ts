/** Legs, eyes and sheets of animals painted as small icons. */
import { Icon, type Pt } from '../kit/icon'
import type { RampName } from '../kit/palette'
import { Picture } from '../kit/picture'

/** `turn` runs once through a full circle in each row. */
export type Paint = (i: Icon, turn: number, frame: number) => void
export type Over = (p: Picture, frame: number) => void
type Row = readonly [frames: number, paint: Paint, over?: Over]

export function sheetOf(w: number, h: number, columns: number, rows: readonly Row[]): Picture {
  const out = new Picture(w * columns, h * rows.length)
  for (const [y, [frames, paint, over]] of rows.entries())
    for (let k = 0; k < frames; k++) {
      const i = new Icon(w, h)
      paint(i, (k / frames) * Math.PI * 2, k)
      const cell = i.render()
      over?.(cell, k)
      out.blit(cell, k * w, y * h)
    }
  return out
}
/** A leg in its stride: forward on the ground, then lifted back again. */
export function leg(
  i: Icon,
  ramp: RampName,
  s: number,
  from: Pt,
  ground: number,
  phase: number,
  stride: number,
  r = 1.5,
  hoof?: RampName,
) {
  const x = from[0] + Math.cos(phase) * stride,
    y = ground - Math.max(0, Math.sin(phase)) * stride * 0.6
  i.on(ramp, s).tube([
    [from[0], from[1], r + 0.7],
    [(from[0] + x) / 2 + 0.6, (from[1] + y) / 2, r + 0.1],
    [x, y, r],
  ])
  if (hoof) i.on(hoof, 0).blob(x + 0.3, y + 0.6, r + 0.2, 1.1)
}
export const at = (x: number, y: number): Pt => [Math.round(x), Math.round(y)]
export const eye = (i: Icon, x: number, y: number) =>
  i
    .on('ink', 0)
    .dot(0, at(x, y), at(x, y + 1))
    .dot(4, at(x - 1, y))
