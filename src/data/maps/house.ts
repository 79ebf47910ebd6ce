/*
 * Describes the small indoor map: its terrain letters, furniture, the way out to the farm and
 * where the cat starts.
 */
import type { MapDef } from '../types'
import { terrain } from './kit'

/**
 * The grid is 10 by 8 tiles, or 320 by 256 px, while objects and triggers are placed in px. The
 * way out reaches to 264, just past the bottom edge.
 */
export const house: MapDef = {
  name: '小木屋',
  ground: 'assets/maps/house_ground.webp',
  outdoor: false,
  ambient: 'indoor',
  ...terrain([
    'XXXXXXXXXX',
    'XXXXXXXXXX',
    'IIIIIIIIII',
    'IIIIIIIIII',
    'IIIIIIIIII',
    'IIIIIIIIII',
    'IIIIIIIIII',
    'IIIIIIIIII',
  ]),
  diggable: [],
  objects: [
    { t: 'rug', x: 160, y: 179 },
    { t: 'cat_bed', x: 70, y: 124, act: 'bed' },
    { t: 'low_table', x: 166, y: 147 },
    { t: 'chest', x: 208, y: 96, act: 'chest' },
    { t: 'cabinet', x: 275, y: 96 },
    { t: 'lamp', x: 25, y: 92 },
  ],
  debris: [],
  preTilled: [],
  triggers: [{ rect: [128, 250, 192, 264], warp: { map: 'farm', x: 512, y: 346, dir: 'down' } }],
  spawn: { x: 70, y: 147, dir: 'down' },
  bedSpot: { x: 70, y: 120 },
  npcs: [],
}
