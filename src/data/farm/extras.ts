import type { Layer } from '../merge'
import type { Tables } from '../types'

declare module '../types' {
  interface Tables {
    v112: {
      /** Seconds between the end of one cast and the next. */
      fishCooldown: number
      /** More that stands in the yard: rails along the bridge, lanterns and signs by the road. */
      objects: MapObject[]
    }
  }
}

const SIXTH = 5

export const yardExtras: Layer<Tables> = (tables) => {
  tables.v112 = {
    fishCooldown: 1.4,
    objects: [
      { t: 'rail7', x: 1408, y: 677 },
      { t: 'rail7', x: 1408, y: 742 },
      { t: 'lantern', x: 454, y: 653 },
      { t: 'lantern', x: 570, y: 653 },
      { t: 'lantern', x: 1267, y: 659 },
      { t: 'lantern', x: 1267, y: 755 },
      { t: 'lantern', x: 1555, y: 627 },
      { t: 'lantern', x: 1773, y: 627 },
      { t: 'signpost', x: 1229, y: 662, act: 'sign' },
      { t: 'signpost', x: 1811, y: 630, act: 'farmsign' },
    ],
  }
  Object.assign(tables.items.fence_panel!, {
    name: '竹篱',
    price: 15,
    desc: '一片竹篱。在荒地边的界桩处把荒地围进来；也能当装饰篱笆放在草地上。阿福、周婶有卖，铁匠台也能打制。',
  })
  const { stock } = tables.shop
  if (!stock.includes('fence_panel')) stock.splice(SIXTH, 0, 'fence_panel')
}
