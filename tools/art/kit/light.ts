import type { RGB } from './palette'
import { Picture } from './picture'

/** A bright edge on the side that faces the light, which lifts whoever moves off any ground. */
export function edgeLight(s: Picture, c: RGB, a = 0.7, dx = -1, dy = -1): Picture {
  const out = new Picture(s.w, s.h, new Uint8ClampedArray(s.px))
  for (let y = 0; y < s.h; y++)
    for (let x = 0; x < s.w; x++)
      // the outline itself stays dark; the light sits just inside it
      if (s.has(x, y) && (!s.has(x + dx, y) || !s.has(x, y + dy)) && s.has(x - dx, y - dy))
        out.blend(x - dx, y - dy, c, a)
  return out
}
/** A hard-edged shadow on the ground. */
export function pool(
  p: Picture,
  cx: number,
  cy: number,
  rx: number,
  ry: number,
  a = 0.34,
  c: RGB = [24, 22, 52],
): Picture {
  for (let y = Math.floor(cy - ry); y <= cy + ry; y++)
    for (let x = Math.floor(cx - rx); x <= cx + rx; x++)
      if (
        ((x + 0.5 - cx) / rx) ** 2 + ((y + 0.5 - cy) / ry) ** 2 <= 1 &&
        x >= 0 &&
        x < p.w &&
        y >= 0 &&
        y < p.h
      )
        p.blend(x, y, c, a)
  return p
}
/** The same thing with its shadow below it; both share the canvas. */
export const grounded = (s: Picture, cx: number, cy: number, rx: number, ry: number, a = 0.42): Picture =>
  pool(new Picture(s.w, s.h), cx, cy, rx, ry, a, [18, 10, 30]).blit(s, 0, 0)
