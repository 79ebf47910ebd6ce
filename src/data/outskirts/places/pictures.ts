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

/** Creatures, and what their rooms draw by themselves. */
const sheets = {
  granary: ['A01', 'A02', 'A03'],
  roof: ['A05', 'G57b', 'G57c', 'G58', 'huzi'],
}
const scenery = ['day', 'dusk', 'night'].flatMap((hour) =>
  ['sky', 'hills', 'town0', 'town1', 'town2', 'deck', 'segment'].map(
    (name) => `assets/v190/roof/${hour}/${name}.webp`,
  ),
)

const rows = sprites<string>('v190/sp', { ...granary, ...roof }, { loads: 'hidden' })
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
  ],
}
