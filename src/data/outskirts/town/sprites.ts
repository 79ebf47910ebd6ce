import { type Row, sprites } from '../../world/rows'
import type { Point, SpriteDef } from '../../types'

type Size = readonly [w: number, h: number]
const TOP = { top: true } as const

/** Shops have a second front with its boards up. */
export const SHOPS: Record<string, Size> = {
  B01: [224, 232],
  B02: [224, 160],
  B03: [224, 156],
  B13: [160, 148],
  B14: [224, 152],
  B16a: [160, 156],
  B21: [224, 240],
  B22: [192, 224],
  B23: [192, 160],
  B24: [192, 222],
  B25: [160, 150],
  B26: [192, 216],
  B27: [192, 150],
  B28: [192, 154],
  B29: [192, 160],
  B40: [192, 228],
}
const houses: Record<string, Size> = {
  ...SHOPS,
  ...Object.fromEntries(Object.entries(SHOPS).map(([key, size]) => [`${key}_closed`, size])),
  B04: [256, 192],
  B05: [352, 416],
  B04_open: [256, 192],
  B07: [176, 168],
  B08: [64, 56],
  B10: [256, 224],
  B11: [96, 248],
  B12: [320, 184],
  B15: [112, 128],
  B17: [224, 200],
  B18: [192, 168],
  B30: [224, 164],
  B31: [256, 152],
  B33: [192, 158],
  B34: [64, 56],
  B36: [96, 96],
  B36_open: [96, 96],
  B37: [160, 148],
  B38: [176, 156],
  B39: [160, 154],
  B43: [128, 136],
  P10: [112, 112],
  P12a: [96, 96],
  P12b: [96, 96],
  P12c: [96, 96],
  P12d: [96, 96],
  P12e: [96, 96],
  P13a: [96, 96],
  P13b: [96, 96],
}
/** Nothing of theirs reaches over the cat. */
const plain: Record<string, Size> = {
  B09: [24, 112],
  P05a: [64, 48],
  P08: [104, 72],
  P14: [40, 56],
  P15: [56, 56],
  P16: [48, 52],
  P17: [64, 56],
  P18: [64, 72],
  P22: [36, 26],
  P24: [40, 76],
}
const moving: Record<string, readonly [...Size, frames: number]> = {
  F01: [24, 56, 4],
  F02: [24, 56, 4],
  F03: [24, 56, 4],
  F04: [24, 56, 4],
  F11: [192, 44, 2],
  F11b: [200, 68, 2],
  F14b: [96, 60, 4],
  P25a: [64, 144, 4],
  P25b: [64, 144, 4],
}
const lamps = (y: number, ...at: number[]): readonly Point[] => at.map((x) => [x, y])
const LAMPS: Record<string, readonly Point[]> = {
  B05: lamps(-160, -98, -62, 62, 98),
  B10: lamps(-112, -92, -60, 60, 92),
  B15: lamps(-40, 0),
  B30: lamps(-56, -40, 40),
}

const rows: Record<string, Row> = {}
for (const [key, [w, h]] of Object.entries(houses)) rows[key] = [w, h, h, null, { ...TOP, light: LAMPS[key] }]
for (const [key, [w, h]] of Object.entries(plain)) rows[key] = [w, h, h, null, { light: LAMPS[key] }]
for (const [key, [w, h, frames]] of Object.entries(moving))
  rows[key] = [w, h, h, null, { frames, light: LAMPS[key] }]

/** What stands only in the town, by the keys of its plan. */
export const TOWN = sprites('v190/jw', rows, { loads: 'jiaowai' })
/** The keys under which the world knows them. */
export const spriteKey = (t: string): string => (Object.hasOwn(TOWN, t) ? `jw_${t}` : t)

/** The cart and sacks that close the road to it stand in the village, as does its signpost. */
for (const key of ['P05a', 'P08', 'P14']) TOWN[key]!.loads = 'yunxi'
export const townSprites: Record<string, SpriteDef> = Object.fromEntries(
  Object.entries(TOWN).map(([key, row]) => [spriteKey(key), row]),
)
/**
 * The railings of a bridge stand by themselves: who crosses walks between them and over the rest. The front one has its
 * foot at the deck's edge, in this row of the picture at the banks, so that the quay below lies before it.
 */
for (const [key, edge] of [
  ['B17', 178],
  ['B18', 148],
] as const) {
  const { top, ...rest } = TOWN[key]!
  townSprites[`jw_${key}`] = rest
  townSprites[`jw_${key}_top`] = { ...rest, body: top, foot: [rest.w / 2, edge] }
}
/** What hangs over the street is drawn last of all; its light belongs where it hangs. */
townSprites.jw_F11_light = { w: 192, h: 44, foot: [96, 44], light: lamps(-20, -60, 0, 60) }
townSprites.jw_F11b_light = {
  ...{ w: 200, h: 68, foot: [100, 68] },
  light: [
    [-60, -39],
    [0, -32],
    [60, -25],
  ],
}
