/** Who lives in the market town, trades there on fair days and walks its streets, by their sheet's name. */
import { CLOTH, HAIR, SKIN } from './people-colours'
import type { Person } from './person-rig'

/**
 * The keys become file names, `N01` giving `N01_idle.webp` and `N01_walk.webp`, so renaming one
 * renames its sheets; the job also singles out `N05` and `C04` by key. `as const satisfies` checks
 * every entry as a `Person` and still lets `TOWNSPEOPLE.C04` be named exactly. `C01`, `C02` and
 * `C03` are also the base of the variants further down, which take over whatever they don't
 * replace: `C01b` keeps the goatee, robe and cotton sash of `C01`, and `C03b` keeps the bare arms
 * and the indigo headband cloth, now with a straw hat. A change to one of these three shows in
 * both walkers.
 */
export const TOWNSPEOPLE = {
  /** The apprentice with the account book. */
  N01: {
    skin: SKIN.fair,
    hair: HAIR.black,
    hairStyle: 'short',
    hat: 'skullcap',
    hatCloth: CLOTH.indigo,
    dress: 'robe',
    cloth: CLOTH.cotton,
    over: { kind: 'waistcoat', cloth: CLOTH.indigo },
    smaller: 4,
    width: -1.5,
    prop: 'scroll',
  },
  /** Keeps the granary. */
  N02: {
    skin: SKIN.tanned,
    hair: HAIR.grey,
    hairStyle: 'short',
    beard: 'goatee',
    hat: 'headband',
    hatCloth: CLOTH.moss,
    dress: 'trousers',
    cloth: CLOTH.ochre,
    lower: CLOTH.leather,
    over: { kind: 'sash', cloth: CLOTH.charcoal },
    bareArms: true,
    width: 4,
    stoop: 1,
    prop: 'rod',
  },
  /** Cooks in the great house. */
  N03: {
    skin: SKIN.fair,
    hair: HAIR.brown,
    hairStyle: 'bun',
    dress: 'skirt',
    cloth: CLOTH.madder,
    lower: CLOTH.plum,
    over: { kind: 'apron', cloth: CLOTH.cotton },
    width: 4,
    smaller: 2,
    prop: 'ladle',
  },
  /** Pours tea and tells stories. */
  N04: {
    skin: SKIN.fair,
    hair: HAIR.white,
    hairStyle: 'topknot',
    beard: 'long',
    dress: 'robe',
    cloth: CLOTH.jade,
    over: { kind: 'waistcoat', cloth: CLOTH.moss },
    width: 1,
    prop: 'fan',
  },
  /** Waters the garden of the great house. */
  N05: {
    skin: SKIN.tanned,
    hair: HAIR.white,
    hairStyle: 'short',
    beard: 'goatee',
    hat: 'strawhat',
    dress: 'trousers',
    cloth: CLOTH.slate,
    lower: CLOTH.hemp,
    over: { kind: 'sash', cloth: CLOTH.madder },
    stoop: 2,
    smaller: 2,
    prop: 'can',
  },
  /** The pedlar. */
  N06: {
    skin: SKIN.tanned,
    hair: HAIR.brown,
    hairStyle: 'topknot',
    beard: 'moustache',
    hat: 'headband',
    hatCloth: CLOTH.madder,
    dress: 'trousers',
    cloth: CLOTH.hemp,
    lower: CLOTH.indigo,
    over: { kind: 'sash', cloth: CLOTH.madder },
    load: 'boxes',
    prop: 'drum',
  },
  /** Brings seeds from far away. */
  N07: {
    skin: SKIN.tanned,
    hair: HAIR.black,
    hairStyle: 'short',
    beard: 'full',
    hat: 'turban',
    hatCloth: CLOTH.cotton,
    dress: 'robe',
    cloth: CLOTH.ochre,
    over: { kind: 'waistcoat', cloth: CLOTH.plum },
    width: 1,
    prop: 'packet',
  },
  /** Buys herbs. */
  N08: {
    skin: SKIN.fair,
    hair: HAIR.grey,
    hairStyle: 'short',
    beard: 'moustache',
    hat: 'scholar',
    hatCloth: CLOTH.moss,
    dress: 'robe',
    cloth: CLOTH.hemp,
    over: { kind: 'waistcoat', cloth: CLOTH.moss },
    width: -1,
    prop: 'herbs',
  },
  /** Paints with sugar. */
  N09: {
    skin: SKIN.tanned,
    hair: HAIR.black,
    hairStyle: 'short',
    hat: 'headscarf',
    hatCloth: CLOTH.madder,
    dress: 'trousers',
    cloth: CLOTH.cotton,
    lower: CLOTH.slate,
    over: { kind: 'apron', cloth: CLOTH.ochre },
    width: 2,
    prop: 'sugar',
  },
  /** An old man out for a walk. */
  C01: {
    skin: SKIN.fair,
    hair: HAIR.grey,
    hairStyle: 'short',
    beard: 'goatee',
    hat: 'strawhat',
    dress: 'robe',
    cloth: CLOTH.slate,
    over: { kind: 'sash', cloth: CLOTH.cotton },
    prop: 'cane',
  },
  /** A woman with her washing. */
  C02: {
    skin: SKIN.fair,
    hair: HAIR.black,
    hairStyle: 'lady',
    ribbon: CLOTH.rose,
    dress: 'skirt',
    cloth: CLOTH.rose,
    lower: CLOTH.slate,
    smaller: 2,
    prop: 'basin',
  },
  /** A porter. */
  C03: {
    skin: SKIN.tanned,
    hair: HAIR.black,
    hairStyle: 'topknot',
    hat: 'headband',
    hatCloth: CLOTH.indigo,
    dress: 'trousers',
    cloth: CLOTH.hemp,
    lower: CLOTH.charcoal,
    bareArms: true,
    width: 3,
    load: 'pack',
  },
  /** Whoever steers a boat. */
  C04: {
    skin: SKIN.tanned,
    hair: HAIR.black,
    hairStyle: 'braids',
    ribbon: CLOTH.madder,
    hat: 'strawhat',
    dress: 'trousers',
    cloth: CLOTH.indigo,
    lower: CLOTH.hemp,
    over: { kind: 'sash', cloth: CLOTH.madder },
    smaller: 1,
    prop: 'oar',
  },
  /** Stands at the city's gate. */
  C05: {
    skin: SKIN.tanned,
    hair: HAIR.black,
    hairStyle: 'short',
    beard: 'moustache',
    hat: 'helmet',
    dress: 'robe',
    cloth: CLOTH.madder,
    over: { kind: 'apron', cloth: CLOTH.charcoal },
    width: 2,
    prop: 'spear',
  },
} as const satisfies Record<string, Person>

/** The same three walkers in other clothes: a street of twins would show. */
export const ALSO_WALKING: Record<string, Person> = {
  C01b: {
    ...TOWNSPEOPLE.C01,
    hair: HAIR.black,
    hat: 'skullcap',
    hatCloth: CLOTH.charcoal,
    cloth: CLOTH.plum,
    width: 3,
    prop: 'purse',
  },
  C02b: {
    ...TOWNSPEOPLE.C02,
    hair: HAIR.brown,
    hairStyle: 'bun',
    hat: 'headscarf',
    hatCloth: CLOTH.jade,
    cloth: CLOTH.jade,
    lower: CLOTH.cotton,
    width: 2,
    prop: 'basket',
  },
  C03b: {
    ...TOWNSPEOPLE.C03,
    hat: 'strawhat',
    cloth: CLOTH.indigo,
    lower: CLOTH.hemp,
    load: 'pole',
  },
}

/** Behind the stalls of the fair, by the stall's picture: the counter hides them from the chest down. */
export const STALLKEEPERS: Record<string, Person> = {
  P12a: {
    ...{ skin: SKIN.tanned, hair: HAIR.black, hairStyle: 'bun', hat: 'headscarf', hatCloth: CLOTH.ochre },
    ...{ dress: 'skirt', cloth: CLOTH.moss, lower: CLOTH.hemp, width: 2 },
  },
  P12b: {
    ...{ skin: SKIN.tanned, hair: HAIR.grey, hairStyle: 'short', beard: 'full', hat: 'headband' },
    ...{ hatCloth: CLOTH.cotton, dress: 'trousers', cloth: CLOTH.indigo, lower: CLOTH.hemp, width: 3 },
  },
  P12c: {
    ...{ skin: SKIN.fair, hair: HAIR.brown, hairStyle: 'bun', ribbon: CLOTH.madder },
    ...{ dress: 'skirt', cloth: CLOTH.rose, lower: CLOTH.slate, width: 4 },
  },
  P12d: {
    ...{ skin: SKIN.fair, hair: HAIR.black, hairStyle: 'short', beard: 'moustache', hat: 'skullcap' },
    ...{ hatCloth: CLOTH.madder, dress: 'robe', cloth: CLOTH.jade },
  },
  P12e: {
    ...{ skin: SKIN.fair, hair: HAIR.white, hairStyle: 'bun' },
    ...{ dress: 'skirt', cloth: CLOTH.plum, lower: CLOTH.charcoal },
  },
}
