import type { Point } from '../../types'

declare module '../../types' {
  interface VillageTables {
    /** Points in tiles, and the pairs of them between which people walk in a straight line. */
    roads: { nodes: Record<string, Point>; edges: readonly (readonly [string, string])[] }
  }
}

const nodes = {
  // crossings, the gate to the yard in the west, the bridge in the east
  W0: [1.5, 31],
  D: [19.5, 31],
  E: [44, 31],
  F: [62.5, 31],
  BR: [70.5, 31],
  BE: [84, 31],
  A: [19.5, 15.5],
  B: [44, 15.5],
  C: [62.5, 15.5],
  G: [19.5, 50],
  H: [44, 50],
  I: [61, 50],
  M: [61, 43],
  MI: [65, 50],
  EB: [83.5, 45],
  // where lanes branch off to doors, and the doors
  g1: [11.5, 31],
  g1a: [11.5, 24.2],
  g1b: [11.5, 46.2],
  g2: [27, 31],
  g2a: [27, 24.8],
  g3: [30.5, 31],
  g3a: [30.5, 37.4],
  g4: [50.5, 31],
  g4a: [50.5, 37.6],
  g5: [39.5, 15.5],
  g5a: [39.5, 12.2],
  // shop, smithy, the merchant's place
  h1: [62.5, 21.6],
  h2: [66.9, 21.6],
  s1: [61.2, 43.2],
  s2: [66.3, 43.1],
  m1: [8.9, 29.6],
} satisfies Record<string, Point>

/** Of two ways of one length, people take the one that is listed first. */
const edges = `W0-D D-E E-F F-BR BR-BE BE-EB A-B B-C A-D B-E C-F D-G E-H F-M M-I G-H H-I I-MI
  g1-g1a g1-g1b g1-W0 g1-D g2-D g2-g3 g3-E g4-E g4-F g5-A g5-B g2-g2a g3-g3a g4-g4a g5-g5a
  C-h1 h1-F h1-h2 M-s1 s1-s2 W0-m1 m1-D`
  .split(/\s+/)
  .map((edge) => edge.split('-') as [keyof typeof nodes, keyof typeof nodes])

export const villageRoads = { village: { roads: { nodes, edges } } }
