/*
 * Lays out the two docks and the furniture along the river, and registers the pictures for them
 * and for the boat. Each dock record drives its placements, and its `id` ends up in the act.
 * Positions are in tiles until `put` turns them into px, while sprite sizes are px from the start,
 * so a dock's box and its picture have to agree.
 */
import type { Layer } from '../merge'
import type { Box, Manifest, Point, SpriteDef } from '../types'
import { type Placement, put, scatter } from './town/place'

declare module '../types' {
  /** A sheet of the cat's poses: a row a facing (down, right, left, up). */
  interface CatPoses {
    sheet: string
    fw: number
    fh: number
    foot: Point
    frames: number
  }
  interface Manifest {
    river: { boat: string; duck: string; splash: string; poses: Record<'splash222' | 'board222', CatPoses> }
  }
}

export interface Dock {
  id: 'south' | 'upstream'
  name: string
  /** In tiles: its picture, where one lands, and where the ferry lies. */
  box: Box
  /**
   * Map tiles, not offsets from `box`: when a dock moves, both points must move too.
   */
  land: Point
  boat: Point
}
/**
 * `bank` picks these by index, so their order decides which gets the wide picture.
 */
export const DOCKS: readonly Dock[] = [
  { id: 'south', name: '南岸码头', box: [36, 56, 44, 60], land: [41.5, 59], boat: [44.5, 58.8] },
  { id: 'upstream', name: '上游渡口', box: [39, 15, 43, 19], land: [41, 18], boat: [44.5, 18] },
]
/** Where boats lie, their bows upstream, clear of the ferry. */
export const MOORED: readonly Point[] = [
  [46.3, 63.8],
  [46.3, 14],
]

/**
 * Three frames at six a second: one round takes half a second.
 */
const candle = (x: number, y: number): Placement => put('town223_candle', x, y, { anim: 6 })
/** The strip along its back is closed, and a lamp burns at its corner. */
const dock = (t: string, { id, box: [x0, y0, x1, y1] }: Dock): Placement[] => [
  put(`${t}_piles`, (x0 + x1) / 2, y1 + 0.75, { flat: true }),
  put(t, (x0 + x1) / 2, y1, { flat: true }),
  put('blk', (x0 + x1) / 2, y0 + 1.2, { rect: [x0, y0 - 0.05, x1, y0 + 1.36] }),
  put('blk', x0 + 2, y0 + 3, {
    act: `jw_dock222:${id}`,
    rect: [x0 + 1.44, y0 + 2.38, x0 + 2.56, y0 + 3.38],
    nb: true,
  }),
  candle(x0 + 0.65, y0 + 1.45),
]
export const bank: readonly Placement[] = [
  ...dock('dock_south', DOCKS[0]!),
  ...dock('dock', DOCKS[1]!),
  put('P17', 37.2, 58.6, { act: 'jw_notice223', at: [36.62, 57.95, 37.38, 58.76] }),
  ...scatter(`
    lanternpole 39.7,20.3 49,20 41,30 49,34 41,43 49,45 30,23 56,23 30,45 58,45 36.15,58 43.2,58 39.4,17`),
  candle(38, 57.45),
  candle(42.2, 57.45),
  candle(40, 16.5),
  candle(33, 31),
  candle(57, 43),
]

/**
 * The foot is the middle of the lower edge. At 32 px a tile, 256 px cover the south dock's eight
 * tiles, from 36 to 44.
 */
const flat = (w: number, body: string, h = 128): SpriteDef => ({
  ...{ body, w, h, foot: [w / 2, h], flat: true, loads: 'jiaowai' },
})
const sheet = (name: string): string => `assets/v222/${name}.png`
/**
 * The foot lies 3 px above the frame's lower edge, 45 of 48.
 */
const poses = (name: string): Manifest['river']['poses']['splash222'] => ({
  ...{ sheet: sheet(name), fw: 40, fh: 48, foot: [20, 45], frames: 4 },
})
const river: Manifest['river'] = {
  boat: sheet('boat'),
  duck: sheet('duck'),
  splash: sheet('splash'),
  poses: { splash222: poses('cat_splash'), board222: poses('cat_board') },
}
/**
 * Sheets are listed from `river.poses`, so a pose added there is loaded as well.
 */
export const riverPictures = {
  objects: {
    dock: flat(128, sheet('dock')),
    dock_south: flat(256, 'assets/v223/dock_south.png'),
    dock_piles: flat(128, sheet('dock_piles'), 32),
    dock_south_piles: flat(256, 'assets/v223/dock_south_piles.png', 32),
    town223_candle: {
      ...{ body: 'assets/v117/anim/oillamp.webp', w: 14, h: 24, foot: [7, 22], frames: 3 },
      ...{ light: [[0, -12]], loads: 'jiaowai' },
    },
  },
  river,
  later: [
    {
      loads: 'jiaowai',
      pictures: [river.boat, river.duck, river.splash, ...Object.values(river.poses).map((row) => row.sheet)],
    },
  ],
} satisfies Layer<Manifest>
