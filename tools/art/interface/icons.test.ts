/** Needs the painted pictures: `npm run art`. */
import { expect, test } from 'vitest'
import { DATA, MANIFEST } from '../../../src/data'
import { builtPicture, fileOf } from '../built'
import { Picture } from '../kit/picture'

/** Wood with a mark, another tea's leaf, a written character. */
const SHOWN_OTHERWISE = ['wood_wet', 'tea_leaf_yu', 'deed']

test('every item has an icon of its own', async () => {
  const { sheet, index } = MANIFEST.items,
    picture = await builtPicture(fileOf(sheet)),
    seen = new Map<string, string>(),
    faults: string[] = []
  for (const [id, item] of Object.entries(DATA.items)) {
    // twins show their plain item, with a mark
    if (item.quality || item.damp || SHOWN_OTHERWISE.includes(id)) continue
    const cell = index[id]
    if (!cell) {
      faults.push(`${id} has no icon: draw one of this name in tools/art/interface/items/, then npm run art`)
      continue
    }
    const icon = String(new Picture(24, 24).blit(picture, -cell[0], -cell[1]).px),
      twin = seen.get(icon)
    if (twin) faults.push(`${id} looks like ${twin}`)
    seen.set(icon, id)
  }
  expect(faults).toEqual([])
})
