/** Needs the painted pictures: `npm run art`. */
import { expect, test } from 'vitest'
import { DATA, MANIFEST } from '../../../src/data'
import { builtPicture, fileOf } from '../built'
import { Picture } from '../kit/picture'

test('every item has an icon of its own', async () => {
  const { sheet, index } = MANIFEST.items,
    picture = await builtPicture(fileOf(sheet)),
    seen = new Map<string, string>(),
    faults: string[] = []
  for (const [id, item] of Object.entries(DATA.items)) {
    // twins show their plain item, with a mark; so does wet wood
    if (item.quality || item.damp || id === 'wood_wet' || id === 'tea_leaf_yu') continue
    const cell = index[id]
    if (!cell) {
      faults.push(`${id} has no cell`)
      continue
    }
    const icon = String(new Picture(24, 24).blit(picture, -cell[0], -cell[1]).px),
      twin = seen.get(icon)
    if (twin) faults.push(`${id} looks like ${twin}`)
    seen.set(icon, id)
  }
  expect(faults).toEqual([])
})
