/** Where the steps part the cliff: a shoulder of harder rock on both sides, turf hanging over it. */
import { growth } from '../../kit/joinery'
import { clamp, hash, noise } from '../../kit/noise'
import { Picture, tone } from '../../kit/picture'
import { rock } from '../nature/litter'
import { lip, mossAt, mossStep, RISE, rockAt } from './rock-face'

const H = 112
/** Columns of the world between which the steps lie. */
const GAP = [1209, 1351] as const
/** Where the middle of the next face would stand: the rock runs on into it. */
const NEXT = { left: 1197, right: 1381 }

function end(side: 'left' | 'right', from: number, to: number): Picture {
  const w = to - from,
    p = new Picture(w, H),
    west = side === 'left',
    own = west ? 15 : 17,
    gap = west ? GAP[0] - from : GAP[1] - from,
    // the rock steps back above, where rain and feet have rounded it
    inner = (y: number) => ((H - y) / H) ** 2 * 6 + noise(y, own, 12, 550) * 4,
    deep = (x: number) => (west ? gap - x : x - gap),
    top = (x: number) =>
      H -
      RISE -
      7 +
      Math.max(0, 16 - deep(x)) ** 2 * 0.045 +
      Math.max(0, deep(x) - 34) * 0.5 +
      noise(x, own, 9, 551) * 4,
    rib = (y: number) => 44 + (y / H) * 8 + (noise(y, own, 15, 552) - 0.5) * 9
  for (let x = 0; x < w; x++)
    for (let y = 0; y < H - 2; y++) {
      const d = deep(x),
        shoulder = d < rib(y)
      if (d < inner(y)) continue
      if (y < (shoulder ? top(x) : H - RISE)) continue
      let s = shoulder
        ? rockAt(x - gap + own * 13, y + own * 17, own) + 0.5
        : rockAt(x + from - NEXT[side], y - H + 96, 0)
      s += 0.5 - (y / H) * 1.1
      if (shoulder) {
        const [l, r] = west ? [rib(y) - d, d - inner(y)] : [d - inner(y), rib(y) - d]
        if (l < 3) s += 0.9
        if (r < 8) s -= r < 3 ? 2 : 1
      } else if (!west && d < rib(y) + 5 + noise(y, own, 9, 553) * 6) s -= 1.5
      const moss = mossAt(x, y, 554 + own, 0.67)
      p.put(x, y, tone(moss ? 'leaf' : 'stone', clamp(moss ? mossStep(s) : s, 0, 5)))
    }
  for (let x = 0; x < w; x++) {
    const d = deep(x)
    if (d < inner(top(x)) - 2) continue
    const y = d < rib(16) ? top(x) : H - RISE
    if (p.has(x, Math.round(y) + 3)) lip(p, x, x + 1, () => y, 555, 7)
  }
  for (const [k, at] of [2, 17, 38, 60].entries()) {
    const size = 9 + Math.floor(hash(k, own, 556) * 10),
      x = west ? gap - at - size : gap + at
    if (x >= 0 && x + size < w)
      p.blit(rock(size, Math.round(size * 0.72), 557 + own * 5 + k, 0.4), x, H - Math.round(size * 0.68))
  }
  growth(p, west ? 12 : gap + 1, west ? gap : w, H - 1, 558 + own, 0.45)
  return p
}
export const cliffEnds = () => ({
  cliff_end_r: end('left', 1140, 1210),
  cliff_end_l: end('right', 1350, 1441),
})
