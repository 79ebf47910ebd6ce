import type { Layer } from '../../merge'
import type { Manifest, Pane, WindowLight } from '../../types'
import { SHOPS, spriteKey, TOWN } from './sprites'

const HOMES = ['B33', 'B37', 'B38', 'B39']
/** Houses in which lamps burn at night: open shops whole, others behind their windows. */
export const TOWN_LIGHTS = [
  ...Object.keys(SHOPS),
  ...Object.keys(SHOPS).map((key) => `${key}_closed`),
  ...HOMES,
]

/** Houses of this height have an upper floor; its windows stand so far above the foot, those below so far. */
const TALL = 210
const [LOW, HIGH] = [40, 118]
/** In wide houses a third lamp hangs in the middle. */
const SHARES = [0.22, 0.78, 0.5]
const WIDE = 180

function light(key: string): WindowLight {
  const { w, h } = TOWN[key]!
  const row = (up: number): Pane[] =>
    SHARES.slice(0, w > WIDE ? 3 : 2).map((share) => [share * w, h - up, 30, 30])
  const picture = `assets/v190/light/${key}`
  const upper = h > TALL
  return {
    ...{ sheet: `${picture}.webp`, w, h },
    ...(upper && { upper: `${picture}_top.webp` }),
    // nothing shines through the boards of a shop
    wins: [...(key.endsWith('_closed') ? [] : row(LOW)), ...(upper ? row(HIGH) : [])],
  }
}
export const lights = Object.fromEntries(TOWN_LIGHTS.map((key) => [spriteKey(key), light(key)]))
export const townLights = {
  later: [
    {
      loads: 'jiaowai',
      pictures: Object.values(lights).flatMap(({ sheet, upper }) => (upper ? [sheet, upper] : [sheet])),
    },
  ],
} satisfies Layer<Manifest>
