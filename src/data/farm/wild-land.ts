import type { Layer } from '../merge'
import type { Tables } from '../types'

declare module '../types' {
  interface Tables {
    v192: YardTables
  }
  interface YardTables {
    /** What one piece of debris gives when cleared, by kind. */
    drops: Record<string, readonly [item: string, n: number]>
    /** The untended band in the south, rows and columns included. */
    wild: {
      y0: number
      y1: number
      x0: number
      x1: number
      density: number
      mix: readonly (readonly [kind: string, weight: number])[]
    }
    /** Steps from live canal water within which soil stays wet. */
    canalReach: number
  }
}

export const wildLand = {
  v192: {
    drops: {
      weed: ['raw_grass', 1],
      weedbig: ['raw_grass', 2],
      stone: ['stone', 2],
      twig: ['wood', 2],
      stump: ['wood', 3],
    },
    wild: {
      y0: 44,
      y1: 55,
      x0: 2,
      x1: 57,
      density: 0.3,
      mix: [
        ['weed', 0.22],
        ['weedbig', 0.26],
        ['stone', 0.14],
        ['twig', 0.14],
        ['stump', 0.24],
      ],
    },
    canalReach: 2,
  },
  items: {
    raw_grass: {
      name: '杂草',
      type: 'material',
      sell: 1,
      desc: '除草获得的基础草料。在篾匠凳编草绳，或四份扎成一捆杂草捆。',
    },
  },
} satisfies Layer<Tables>
