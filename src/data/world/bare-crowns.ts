import { sprites } from './rows'

/** What a tree wears in place of its crown while it has no leaves; named after it, and as large. */
export const bareCrowns = sprites('tiles/bare', {
  tree_big_bare: [176, 208, 202],
  tree_peach_bare: [128, 136, 130],
  willow_bare: [144, 168, 162],
})
