/*
 * Builds the paths of the townspeople's sheets, keeps them for drawing, and lists them for loading
 * with the 'jiaowai' map. Making that list already calls sheetOf, so the listed paths are cached
 * as soon as the module has loaded.
 */
import type { Layer } from '../../merge'
import type { Manifest } from '../../types'
import { stalls } from '../town/streets'

type Kind = 'idle' | 'walk' | 'act'
const path = (name: string): string => `assets/v190/chars/${name}.webp`
const sheets: Record<Kind, Map<string, string>> = { idle: new Map(), walk: new Map(), act: new Map() }
/** Standing and walking cells as in the village; whoever has work has a third sheet. Asked for on every frame. */
export function sheetOf(chr: string, kind: Kind): string {
  // One Map per kind hands back the same string instead of building it anew.
  let sheet = sheets[kind].get(chr)
  if (!sheet) sheets[kind].set(chr, (sheet = path(`${chr}_${kind}`)))
  return sheet
}
const ACTIVE = ['N01', 'N02', 'N03', 'N04']
const CHARS = [
  ...ACTIVE,
  'N06',
  'N07',
  'N08',
  'N09',
  'C01',
  'C01b',
  'C02',
  'C02b',
  'C03',
  'C03b',
  'C04',
  'C05',
]

/**
 * marks('a') gives the path of W02a; the letters are those of pat in cats.ts.
 */
export const WILD_CAT = { base: path('W01'), marks: (pattern: string): string => path(`W02${pattern}`) }

export const townspeople = {
  later: [
    {
      loads: 'jiaowai',
      pictures: [
        ...CHARS.flatMap((chr) => [sheetOf(chr, 'idle'), sheetOf(chr, 'walk')]),
        ...ACTIVE.map((chr) => sheetOf(chr, 'act')),
        ...stalls.map(({ t }) => sheetOf(t, 'idle')),
        WILD_CAT.base,
        ...['a', 'b', 'c', 'd'].map(WILD_CAT.marks),
      ],
    },
  ],
} satisfies Layer<Manifest>
