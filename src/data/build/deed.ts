/*
 * Adds the courtyard's deed to the items, as a key item.
 */
import type { Layer } from '../merge'
import type { Tables } from '../types'

export const deedItem = {
  items: {
    deed: {
      name: '小院地契',
      type: 'key',
      desc: '前主人留下的地契。打开行囊，按下爪印，便能规划小院。',
    },
  },
} satisfies Layer<Tables>
