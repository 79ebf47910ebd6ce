/*
 * Pairs output paths with finished pictures for two jobs. Interface and cooking pieces take their
 * names from their tables, item icons from the ids in the world data; each of those ids therefore
 * needs a drawing in `ITEMS`, as the `!` silences the missing case.
 */
import { keepsakes } from '../../../src/data/world/keepsakes'
import { drawIcon } from '../kit/icon'
import { job } from '../kit/job'
import type { Picture } from '../kit/picture'
import { ITEMS } from './items'
import { COOKING_PIECES, creationGround, dampBadge, INTERFACE_PIECES } from './keepsakes'

/**
 * Calls each painter at once and turns its key into the file name, so renaming a piece moves its
 * output.
 */
const painted = (folder: string, pieces: Record<string, () => Picture>) =>
  Object.fromEntries(Object.entries(pieces).map(([name, paint]) => [`v118/${folder}/${name}.webp`, paint()]))

export default [
  job('interface pieces', () => ({
    'v115/badge_damp.webp': dampBadge(),
    ...painted('ui', INTERFACE_PIECES),
    ...painted('cook', COOKING_PIECES),
    ...Object.fromEntries(
      Object.keys(keepsakes.v118.item).map((id) => [`v118/item/${id}.webp`, drawIcon(ITEMS[id]!)]),
    ),
  })),
  job('creation', () => ({ 'v118/ui/create_bg.webp': creationGround() })),
]
