import type { Layer } from '../merge'
import type { Manifest, Point } from '../types'

/** Where each icon lies on its sheet, as the sheets were built. */
const built = import.meta.glob<Record<string, Point>>(
  ['../../../public/assets/items/items.json', '../../../public/assets/ui/signs.json'],
  { eager: true, import: 'default' },
)
const index = (name: string): Record<string, Point> => built[`../../../public/assets/${name}.json`] ?? {}

export const iconSheets = {
  items: { sheet: 'assets/items/items.png', index: index('items/items') },
  ui: { sheet: 'assets/ui/signs.png', index: index('ui/signs') },
} satisfies Layer<Manifest>
