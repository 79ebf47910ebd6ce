/*
 * Adds two herbs to the shared `items`; a later layer can replace one only through `override`.
 */
import type { Layer } from '../merge'
import type { Tables } from '../types'

export const mountainGoods = {
  items: {
    honeysuckle: {
      name: '金银花',
      type: 'herb',
      sell: 30,
      desc: '夏天开的花，一枝上又白又黄。晒干泡水清热。',
    },
    plantain: { name: '车前草', type: 'herb', sell: 18, desc: '路边常见的药草，穗子细长。' },
  },
} satisfies Layer<Tables>
