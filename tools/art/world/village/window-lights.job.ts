/** Lit windows to lay over the houses at night, cut from the houses' own pictures; the second cell burns lower. */
import { windows } from '../../../../src/data/effects/window-lights'
import { job } from '../../kit/job'
import { mix, type RGB } from '../../kit/palette'
import { Picture, tone } from '../../kit/picture'
import { sheet } from '../../kit/sheet'
import cabin from '../yard/cabin.job'
import houses from './houses.job'
import shops from './shops.job'

/** Middle and size of each window, from the house's upper left corner. */
type Pane = readonly [x: number, y: number, w: number, h: number]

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
    Object.entries(windows).map(([key, { wins: panes }]) => {
      const house = painted.find(([path]) => path.endsWith(`/${key}.webp`))![1] as Picture
      return [`v115/light/light_${key}.webp`, sheet([lit(house, panes, 1), lit(house, panes, 0.86)], 2)]
    }),
  )
})
