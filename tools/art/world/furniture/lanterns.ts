/*
 * Paints a hanging lantern row by row onto the caller's picture: h rows of body from y down, then
 * a tassel that needs room below them.
 */
import { type Picture, tone } from '../../kit/picture'

/** A round red lantern with gilt caps and a yellow tassel, `r` wide to either side and `h` high without the tassel. */
export function paperLantern(p: Picture, cx: number, y: number, r: number, h: number, sway = 0) {
  const cap = Math.max(1, Math.round(h * 0.12))
  for (let j = 0; j < h; j++) {
    // v runs from 0 to 1 between the caps and leaves that range inside them, hence the clamp
    // below.
    const v = (j + 0.5 - cap) / (h - 2 * cap),
      end = j < cap || j >= h - cap,
      half = end ? r * 0.45 : r * (0.5 + 0.5 * Math.sin(Math.min(1, Math.max(0, v)) * Math.PI) ** 0.6)
    for (let x = Math.round(cx - half); x < Math.round(cx + half); x++) {
      const u = (x + 0.5 - cx) / half,
        rib = Math.abs(Math.sin(Math.asin(Math.max(-1, Math.min(1, u))) * 4)) < 0.3
      p.put(
        x + Math.round((sway * j) / h),
        y + j,
        end
          ? tone('gold', j === 0 || j === h - cap ? 4 : 2.4)
          : tone(
              'red',
              3.5 -
                u * 0.9 +
                (Math.abs(u + 0.25) < 0.3 && v > 0.15 && v < 0.7 ? 1 : 0) -
                (rib && r > 4 ? 0.7 : 0),
            ),
      )
    }
  }
  // For h = 20 the tassel adds 9 rows. Its shift starts at sway, where the leaning body ends, and
  // grows toward twice that, so the two stay joined.
  const tail = Math.round(h * 0.45)
  for (let k = 0; k < tail; k++)
    for (const d of k < 2 || r < 5 ? [0] : [-1, 0, 1])
      p.put(
        Math.round(cx - 0.5 + d + sway * (1 + k / tail)),
        y + h + k,
        tone('gold', k === 2 ? 2 : 3.6 - d * 0.7 - (k & 1) * 0.5),
      )
}
