import { readdirSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { fileURLToPath, pathToFileURL } from 'node:url'
import { gainOf } from '../../src/data/sound/levels'
import { Dice } from './kit/dice'
import { master } from './kit/master'
import type { Report } from './kit/measure'
import { FAMILIES, keyOf, type Recording } from './kit/recording'

export const HERE = dirname(fileURLToPath(import.meta.url))
export const ROOT = join(HERE, '../..')
export const OUT = join(ROOT, 'public/assets/sound')
/** What stands in OUT, from what content, and how it measured. */
export const MEMORY = join(ROOT, 'node_modules/.cache/fennowick-sound.json')
/** `goal` is the loudness it was made for, in LUFS. */
export type Memory = Record<
  string,
  { content: string; family: Recording['family']; goal: number; report: Report }
>

/** Every file named `*.sound.ts` is rendered: a new one needs no list. */
export const soundFiles = () =>
  readdirSync(HERE, { recursive: true })
    .map(String)
    .filter((file) => file.endsWith('.sound.ts'))
    .sort()

export async function recordingsOf(file: string): Promise<Recording[]> {
  const { default: found } = await import(pathToFileURL(join(HERE, file)).href)
  return [found].flat()
}

/** The finished sound, before it becomes a file. */
export function render(one: Recording, variant: number) {
  const { measure, press } = FAMILIES[one.family],
    key = keyOf(one, variant)
  return master(one.sound(new Dice(`${one.name} ${variant}`), variant), {
    // the game turns it down by its gain, and the file makes up for it
    level: levelOf(one, key),
    measure,
    press: press + Math.max(0, one.lift ?? 0),
    loop: !!one.loop,
  })
}
export const levelOf = ({ family, lift = 0 }: Recording, key: string) =>
  FAMILIES[family].level + lift - 20 * Math.log10(gainOf(key))
