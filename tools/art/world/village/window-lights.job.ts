/** Lit windows to lay over the houses at night, cut from the houses' own pictures; the second cell burns lower. */
import { job } from '../../kit/job'
import { mix, type RGB } from '../../kit/palette'
import { Picture, tone } from '../../kit/picture'
import { sheet } from '../../kit/sheet'
import cabin from '../yard/cabin.job'
import houses from './houses.job'
import shops from './shops.job'

/** Middle and size of each window, from the house's upper left corner. */
type Pane = readonly [x: number, y: number, w: number, h: number]
const PANES: Record<string, readonly Pane[]> = {
  house: [
    [43, 125, 36, 30],
    [152, 125, 36, 30],
  ],
  v_shop_afu: [[95, 93, 118, 43]],
  v_smithy: [
    [113, 115, 78, 61],
    [55, 115, 21, 21],
  ],
  v_wine: [[79, 100, 86, 23]],
  vh_chen: [[125, 123, 25, 24]],
  vh_mill: [
    [52, 131, 20, 16],
    [121, 131, 21, 16],
  ],
  vh_school: [
    [45, 130, 43, 30],
    [178, 130, 39, 30],
  ],
  vh_tian: [
    [40, 130, 15, 25],
    [151, 130, 14, 25],
  ],
  vh_zhou: [
    [51, 125, 24, 28],
    [153, 125, 24, 28],
  ],
}
const PAPER = [3, 4].map((step) => String(tone('straw', step))),
  LAMP = tone('orange', 5)
/** Wider than this it is an open shop front. */
const OPEN_FROM = 60

function lit(house: Picture, panes: readonly Pane[], strength: number): Picture {
  const out = new Picture(house.w, house.h)
  for (const [cx, cy, w, h] of panes) {
    const open = w > OPEN_FROM,
      lamps = open ? [-0.3, 0.3].map((share) => cx + share * w) : [cx]
    for (let y = cy - (h >> 1); y < cy - (h >> 1) + h; y++)
      for (let x = cx - (w >> 1); x < cx - (w >> 1) + w; x++) {
        if (!house.has(x, y)) continue
        const near = Math.min(
            ...lamps.map((lamp) =>
              Math.hypot((x - lamp) / (open ? w * 0.3 : w / 2), (y - cy - 2) / (h * 0.6)),
            ),
          ),
          band = near < 0.45 ? 0 : near < 0.85 ? 1 : 2,
          own = house.get(x, y)
        const colour: RGB =
          !open && PAPER.includes(String(own))
            ? tone('orange', 6 - band)
            : mix(own, LAMP, open ? [0.42, 0.3, 0.18][band]! : 0.16)
        out.put(x, y, mix(tone('wood', 1), colour, strength))
      }
  }
  return out
}

export default job('window lights', () => {
  const painted = Object.entries({ ...cabin.paint(), ...houses.paint(), ...shops.paint() })
  return Object.fromEntries(
    Object.entries(PANES).map(([key, panes]) => {
      const house = painted.find(([path]) => path.endsWith(`/${key}.webp`))![1] as Picture
      return [`v115/light/light_${key}.webp`, sheet([lit(house, panes, 1), lit(house, panes, 0.86)], 2)]
    }),
  )
})
