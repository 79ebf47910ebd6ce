/** Draws recordings, to be seen where they can't be heard: `npx tsx tools/sound/look.ts sfx_meow_01 street@20-32`
 *  makes .gallery/sound/NAME.png; the numbers are the seconds to draw. */
import { mkdirSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { portrait } from './kit/picture'
import { keyOf } from './kit/recording'
import { RATE } from './kit/wave'
import { recordingsOf, render, ROOT, soundFiles } from './sources'

const folder = join(ROOT, '.gallery/sound')
mkdirSync(folder, { recursive: true })
const all = (await Promise.all(soundFiles().map(recordingsOf)))
  .flat()
  .flatMap((one) => Array.from({ length: one.variants ?? 1 }, (_, n) => ({ one, variant: n + 1 })))
for (const wish of process.argv.slice(2)) {
  const [name, part = ''] = wish.split('@'),
    [from, to] = part.split('-').map((t) => Number(t) * RATE),
    found = all.find(({ one, variant }) => keyOf(one, variant) === name)
  if (!found) throw new Error(`there is no recording ${name}`)
  const [sound] = render(found.one, found.variant),
    shown = to ? sound!.slice(from, to) : sound!
  writeFileSync(join(folder, `${wish}.png`), portrait(shown, shown.length > 4 * RATE ? 4096 : 2048))
}
