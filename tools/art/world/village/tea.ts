/** What tea is made and drunk with. */
import { flames } from '../../kit/flames'
import { disc } from '../../kit/joinery'
import { Picture, stamp, tone } from '../../kit/picture'
import { turned } from '../../kit/vessels'

/** A clay stove with a kettle on it, 18 px wide and 23 high; the fire in its mouth changes with `t`. */
export function stove(p: Picture, cx: number, foot: number, t: number) {
  const body = new Picture(p.w, p.h)
  turned(body, cx, foot - 13, 13, 0.3, 'orange', 2.6, (v) => 8.6 - v * 1.6)
  disc(body, cx, foot - 13, 8.6, 3, 'orange', (u) => 3.7 - u * 0.6)
  disc(body, cx, foot - 13, 6, 1.8, 'dark', () => 0)
  turned(body, cx - 0.5, foot - 21, 8, 0.3, 'iron', 2.8, (v) => 4 + Math.sin(v * 3) * 2.4)
  stamp(body, cx + 6, foot - 21, '.42/43/3', { 4: tone('iron', 4), 3: tone('iron', 3), 2: tone('iron', 2) })
  body.rect(cx - 2, foot - 22, 4, 1, tone('iron', 4))
  body.rim(0.6, 0.86)
  body.rect(cx - 4, foot - 8, 8, 6, tone('dark', 0))
  flames(body, cx - 4, foot - 3, 8, 6, t)
  p.blit(body, 0, 0)
}
/** A white bowl, 8 px wide; `tea` shows inside. */
export const teaBowl = (p: Picture, x: number, y: number, tea = true) =>
  stamp(
    p,
    x,
    y,
    tea ? '.rrrrrr./rttttttq/wwwwwwqq/.wwwwqq./..bbbb..' : '.rrrrrr./rvvvvvvq/wwwwwwqq/.wwwwqq./..bbbb..',
    {
      r: tone('rice', 5),
      w: tone('rice', 4),
      q: tone('rice', 2),
      v: tone('rice', 1),
      b: tone('blue', 2),
      t: tone('orange', 2),
    },
  )
