import type { Layer } from '../merge'
import type { Manifest } from '../types'
import { people } from './people'
import { yardSprites } from './yard-sprites'

export const worldPictures = {
  objects: yardSprites,
  npc: people,
  later: [{ loads: 'yunxi', pictures: Object.values(people).map(({ sheet }) => sheet) }],
  /** Cells of 32 × 40: a column a stage, a row a crop. */
  crops: { sheet: 'assets/tiles/nature/crops.webp' },
  /** Cells of 32: the column is the mask of tilled neighbours (1 above, 2 right, 4 below, 8 left), row 1 is wet. */
  soil: 'assets/tiles/nature/soil.webp',
} satisfies Layer<Manifest>
