import type { Layer } from '../merge'
import type { Manifest, SpriteDef } from '../types'

declare module '../types' {
  interface Manifest {
    farm: FarmPictures
  }
  /** A sheet of equal cells, `cols` × `rows`. */
  interface CellSheet {
    sheet: string
    w: number
    h: number
    cols: number
    rows: number
  }
  interface FarmPictures {
    /** Column: neighbour mask (1 north, 2 east, 4 south, 8 west). Rows: dry, wet, silted. */
    canal: CellSheet
    /** Where a canal opens into the stream: north, east, south, west. */
    canalMouth: CellSheet
    /** Four variants laid over tired and over rich soil. */
    poor: CellSheet
    rich: CellSheet
    /** Four shimmering frames. */
    paddyWater: CellSheet
    paddyDry: CellSheet
    /** Bank pieces, cell m at column m mod 4, row m / 4, by the same mask of paddy neighbours. */
    paddyEdge: CellSheet
    paddyFrog: CellSheet
    /** Four patches of untended ground that spill softly over their neighbours. */
    wildGround: CellSheet
    /** Rime over a frosted crop. */
    frost: CellSheet
  }
}

const cells = (sheet: string, cols = 1, rows = 1, size = 32) => ({
  sheet: `assets/${sheet}.webp`,
  w: size,
  h: size,
  cols,
  rows,
})
const sprite = (
  path: string,
  w: number,
  h: number,
  foot: SpriteDef['foot'],
  rest: Partial<SpriteDef> = {},
): SpriteDef => ({ body: `assets/${path}.webp`, w, h, foot, ...rest })

const granary = (fill: number) =>
  sprite(`tiles/v110/f_granary${fill}`, 88, 96, [44, 92], { collide: [-34, -24, 34, 0] })
const pit = (state: number) => sprite(`tiles/v110/f_compost${state}`, 64, 64, [32, 64], { flat: true })
const burn = (state: number) =>
  sprite(`tiles/v110/f_burnpile${state}`, 56, 44, [28, 41], { collide: [-22, -16, 22, 0] })
const mud = (state: number) => sprite(`tiles/v110/n_mudbank${state}`, 64, 36, [32, 32], { flat: true })
const sapling = (key: string) => sprite(`tiles/nature/${key}`, 32, 44, [16, 41], { collide: [-6, -6, 6, 2] })
const stump = (body: string) => sprite(`v192/${body}`, 48, 48, [24, 46], { collide: [-14, -10, 14, 2] })

export const farmPictures = {
  farm: {
    canal: cells('tiles/v110/canal', 16, 3),
    canalMouth: cells('tiles/v110/canal_mouth', 4),
    poor: cells('tiles/v110/g_soil_poor', 4),
    rich: cells('tiles/v182/g_soil_rich', 4),
    paddyWater: cells('v192/paddy_water', 4),
    paddyDry: cells('v192/paddy_dry'),
    paddyEdge: cells('v192/paddy_edge', 4, 4),
    paddyFrog: cells('v192/paddy_frog', 4, 1, 16),
    wildGround: cells('v192/wild_ground', 4),
    frost: { sheet: 'assets/v225/frost.webp', w: 16, h: 20, cols: 1, rows: 1 },
  },
  objects: {
    stump0: stump('stump_a'),
    stump1: stump('stump_b'),
    weedbig0: sprite('v192/weed_big', 48, 40, [24, 38], { collide: [-14, -9, 14, 2] }),

    sapling181: sapling('sapling181'),
    sapling181f: sapling('sapling181f'),
    wintershoot220: sprite('v220/winter_shoot', 18, 20, [9, 18]),

    f_granary0: granary(0),
    f_granary1: granary(1),
    f_granary2: granary(2),
    f_compost0: pit(0),
    f_compost1: pit(1),
    f_compost2: pit(2),
    f_compost3: pit(3),
    f_burnpile0: burn(0),
    f_burnpile1: burn(1),
    n_mudbank0: mud(0),
    n_mudbank1: mud(1),

    f_jiegao: sprite('tiles/v110/f_jiegao', 104, 96, [52, 90], { frames: 8, collide: [-28, -24, 28, 3] }),
    f_jiegao_apron: sprite('tiles/v182/f_jiegao_apron', 84, 44, [42, 26], { flat: true }),
    // frame 0 open, frame 1 shut
    g_gate_h: sprite('tiles/v110/g_gate_h', 32, 40, [16, 36], { frames: 2 }),
    g_gate_v: sprite('tiles/v110/g_gate_v', 32, 40, [16, 36], { frames: 2 }),
  },
} satisfies Layer<Manifest>
