import { type Row, sprites } from '../../world/rows'
import type { SpriteDef } from '../../types'

const shaded = { shaded: true } as const
/** What stands in the hidden places, by the keys of its pictures. */
const granary = {
  G10a: [166, 84, 74, null, shaded], // heaps of grain, from great to small
  G10b: [126, 62, 52, null, shaded],
  G10c: [86, 44, 34, null, shaded],
  G11: [64, 52, 49, null, { frames: 3, ...shaded }], // sacks
  G12: [66, 78, 76, null, shaded], // woven bins, full to the brim
  G13: [30, 170, 169, null, shaded], // pillars
  G14: [44, 132, 130, null, shaded], // the ladder without its lowest rungs
  G15: [64, 72, 36, null, shaded], // the loft's edge: a rail, and the beam below it
  G16: [92, 58, 56, null, shaded], // an old chest, a jar of coppers, a cat's nest
  G17: [32, 22, 20, null, { frames: 3 }], // rat holes: in the wall, among sacks, in the floor
  G18: [34, 30, 29, null, shaded], // the cage for what is caught
  G19: [20, 76, 76, null, { ...shaded, frames: 3, light: [[4, -52]] }], // oil lamps on the pillars
  G20: [40, 78, 78], // the door, from inside
  G21: [176, 236, 236], // a beam of sun, and its bars on the floor
  G21_floor: [104, 48, 40],
  G22a: [64, 96, 96, null, { frames: 3 }], // the back wall: two of planks, one with a window
  G22b: [24, 96, 96],
} satisfies Record<string, Row>

const roof = {
  B32: [60, 84, 83, null, shaded], // the dovecote
  G59: [128, 96, 94, null, { top: true, ...shaded }], // the drying deck
  G60: [128, 112, 110, null, { top: true, ...shaded }], // the secret hut
  G62: [40, 150, 32, null, shaded], // the ladder down into the lane
  G63a: [26, 32, 30, null, shaded], // flowers in pots
  G63b: [26, 32, 30, null, shaded],
} satisfies Record<string, Row>

const garden = {
  G31: [24, 24, 22, null, { frames: 6, ...shaded }], // vegetables: the fourth and the fifth are worth stealing
  G32: [108, 92, 88, null, { top: true, ...shaded }], // the melons' trellis
  G34a: [92, 58, 56, null, shaded], // grass taller than a cat: behind it, and before it
  G34b: [92, 58, 56, null, shaded],
  G35: [68, 66, 62, null, { frames: 2, ...shaded }], // scarecrows, standing and fallen
  G36: [44, 34, 30, null, { frames: 2, ...shaded }], // baskets, upright and overturned
  G37: [40, 34, 30, null, shaded], // where the loot waits
  G38: [76, 66, 63, null, shaded], // the kennel
  G39: [176, 156, 152, null, { top: true, ...shaded }], // an arbour
  G42: [72, 50, 46, null, { frames: 2, ...shaded }], // a wood pile, and what lies under it
  G61: [14, 30, 28, null, shaded], // stakes with beans
} satisfies Record<string, Row>

/** Creatures, and what their rooms draw by themselves. */
const sheets = {
  granary: ['A01', 'A02', 'A03'],
  garden: ['A04', 'mouthful'],
  roof: ['A05', 'G57b', 'G57c', 'G58', 'huzi'],
}
const scenery = ['day', 'dusk', 'night'].flatMap((hour) =>
  ['sky', 'hills', 'town0', 'town1', 'town2', 'deck', 'segment'].map(
    (name) => `assets/v190/roof/${hour}/${name}.webp`,
  ),
)

const rows = sprites<string>('v190/sp', { ...granary, ...roof, ...garden }, { loads: 'hidden' })
export const hiddenPlaces: {
  objects: Record<string, SpriteDef>
  later: { loads: string; pictures: string[] }[]
} = {
  objects: Object.fromEntries(Object.entries(rows).map(([key, row]) => [`jw_${key}`, row])),
  later: [
    ...Object.entries(sheets).map(([loads, names]) => ({
      loads,
      pictures: names.map((name) => `assets/v190/sp/${name}.webp`),
    })),
    { loads: 'roof', pictures: scenery },
    {
      loads: 'garden',
      pictures: ['chars/N05_walk', 'chars/N05_act', 'jw/B36_open', 'jw/B36_open_top'].map(
        (name) => `assets/v190/${name}.webp`,
      ),
    },
  ],
}
