/*
 * Paints a plank floor pixel by pixel: a step on the plank ink is summed from board, grain, joints
 * and shade, then put. Rows above `wall` get no ink, so the caller has to paint the wall
 * afterwards.
 */
import { INK, Inked } from '../../kit/ground/inks'
import { clamp, fbm, hash, noise } from '../../kit/noise'
import { Picture } from '../../kit/picture'

/** Long boards under a wall that throws its own shade; the wall itself is left bare. */
export function plankFloor(w: number, h: number, wall: number): Picture {
  const g = new Inked(w, h)
  for (let y = wall; y < h; y++) {
    const row = Math.floor((y - wall) / 12),
      e = (y - wall) % 12
    for (let x = 0; x < w; x++) {
      // Each row of boards slides by its own hash, so the joints, 92 px apart, need not line up.
      const off = Math.floor(hash(row, 1, 401) * 90),
        n = Math.floor((x + off) / 92),
        joint = (x + off) % 92 === 0
      let s = 9.1 + (hash(row, n, 402) - 0.5) * 2 + (noise(x, (y + row * 40) * 6, 26, 403) - 0.5) * 1.7
      // Boards are 12 px deep: row 11 is the dark seam, row 0 the lit edge under it.
      if (e === 11) s -= 3
      else if (e === 0) s += 0.8
      if (joint) s -= 3
      const j = y - wall
      s -= j < 5 ? 3 : j < 9 ? 1.6 : 0 // the wall's own shade
      const side = Math.min(x, w - 1 - x)
      s -= side < 4 ? 2 : side < 8 ? 0.8 : 0
      s +=
        0.6 -
        clamp(Math.hypot((x - w * 0.5) / w, (y - h * 0.6) / h) - 0.28) * 4 +
        (fbm(x, y, 60, 404) - 0.5) * 0.6
      g.put(x, y, INK.plank, s)
    }
  }
  return new Picture(w, h, g.pixels())
}
