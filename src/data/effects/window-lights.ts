import { lights } from '../outskirts/town/lights'
import type { Layer } from '../merge'
import type { Manifest } from '../types'

declare module '../types' {
  interface RiskPictures {
    /** The lit windows of a building, by its sprite. */
    light: Record<string, WindowLight>
  }
  interface WindowLight {
    /** Two frames side by side, each as large as the building. */
    sheet: string
    /** The same for an upper floor, which the roof's layer would hide. */
    upper?: string
    w: number
    h: number
    wins: readonly Pane[]
  }
  /** A window's middle, from the building's top left corner, and its size. */
  type Pane = readonly [x: number, y: number, w: number, h: number]
}

const sheet = (key: string): string => `assets/v115/light/light_${key}.webp`
const light = (key: string, w: number, h: number, ...wins: [number, number, number, number][]) => ({
  [key]: { sheet: sheet(key), w, h, wins },
})

export const windows = {
  ...light('house', 192, 176, [43, 125, 36, 30], [152, 125, 36, 30]),
  ...light('v_shop_afu', 192, 160, [95, 93, 118, 43]),
  ...light('v_smithy', 224, 176, [113, 115, 78, 61], [55, 115, 21, 21]),
  ...light('v_wine', 160, 144, [79, 100, 86, 23]),
  ...light('vh_chen', 176, 176, [125, 123, 25, 24]),
  ...light('vh_mill', 176, 176, [52, 131, 20, 16], [121, 131, 21, 16]),
  ...light('vh_school', 240, 176, [45, 130, 43, 30], [178, 130, 39, 30]),
  ...light('vh_tian', 192, 176, [40, 130, 15, 25], [151, 130, 14, 25]),
  ...light('vh_zhou', 208, 176, [51, 125, 24, 28], [153, 125, 24, 28]),
}

export const windowLights = {
  v115: { light: { ...windows, ...lights } },
  later: [
    { loads: 'farm', pictures: [sheet('house')] },
    {
      loads: 'yunxi',
      pictures: Object.keys(windows)
        .filter((key) => key !== 'house')
        .map(sheet),
    },
  ],
} satisfies Layer<Manifest>
