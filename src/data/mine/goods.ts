import type { Layer } from '../merge'
import type { Tables } from '../types'

export const mineGoods = {
  items: {
    lamp_oil: {
      name: '灯油',
      type: 'supply',
      sell: 12,
      price: 30,
      desc: '一只小陶瓶，塞着木塞。一瓶够油灯烧三小时。',
    },
  },
} satisfies Layer<Tables>
