/*
 * Turns the letters at a map's tile corners into a finished picture of its ground, 32 pixels to a
 * tile. bakeTerrain runs the steps in order: the textures are read at 256 × 256, layMaterials
 * gives each pixel a material number, paintMaterials turns numbers into colours with the shade
 * that neighbours throw, and layBanks gets those colours before they become a canvas. The material
 * number ties the steps together: it is a position in MATERIALS, in the list of textures and in
 * the noise seeds alike. Nothing is kept from one bake to the next.
 */
import type { Picture } from '../../core/core.types'
import type { MapDef } from '../../data/types'
import { layBanks } from './banks'
import { latticeHash, valueNoise } from './noise'
import { fromPixels, readPixels } from './surfaces'
import type { TerrainModule } from './corner-terrain'

const texture = (name: string): string => `assets/v116/terrain/${name}.webp`
/** Borders waver by `edge` in long bends and by `fine` in short ones. */
export const MATERIALS = [
  { letter: 'g', path: texture('grass_path_upper'), edge: 0.28, fine: 0.07 },
  { letter: 'p', path: texture('grass_path_lower'), edge: 0.28, fine: 0.07 },
  { letter: 'f', path: texture('grass_forest_lower'), edge: 0.34, fine: 0.1 },
  { letter: 's', path: texture('grass_scree_lower'), edge: 0.3, fine: 0.1 },
  { letter: 'w', path: texture('grass_water_lower'), edge: 0.22, fine: 0.05 },
  { letter: 't', path: texture('grass_stone_lower'), edge: 0.02, fine: 0 },
] as const
/**
 * These are positions in MATERIALS, so moving a row there means changing them too. Grass has to
 * stay 0: lightAt takes anything above it for another material and -1 for off the map.
 */
const GRASS = 0
const WATER = 4
const SLABS = 5
const PERIOD = 256

/**
 * The first value is for the pixel right under the turf, the last for the fourth one down.
 */
const UNDER_TURF = [0.74, 0.82, 0.9, 0.96]
const TURF_RIM = 0.9
const BESIDE_TURF = 0.92
const SHORE = [0.72, 0.8, 0.88]
/** Where turf ends, single blades stand out by as much as this. */
const BLADES = 0.34
const GAIN = 1.05
const DRIFTS = 0.12

type Sets = TerrainModule['sets']

/** Which material every pixel of the map shows. */
export function layMaterials({ w, h, terrain }: TerrainPlan['map'], sets: Sets): Uint8Array {
  const { set, v } = terrain!
  // A letter that no material has gives -1, which the maximum lifts to grass. Corners missing from
  // `v` count as grass too; the last column and row of tiles ask for corner w and corner h.
  const index = (x: number, y: number): number =>
    Math.max(
      GRASS,
      MATERIALS.findIndex((m) => m.letter === (sets[set]?.[v[y]?.[x] ?? ''] ?? 'g')),
    )
  const W = w * 32
  const out = new Uint8Array(W * h * 32)
  for (let ty = 0; ty < h; ty++)
    for (let tx = 0; tx < w; tx++) {
      const corners = [index(tx, ty), index(tx + 1, ty), index(tx, ty + 1), index(tx + 1, ty + 1)] as const
      const kinds = [...new Set(corners)]
      // slabs are cut, not grown over
      const blades = kinds.includes(SLABS) ? 0 : BLADES
      for (let y = 0; y < 32; y++) {
        const row = (ty * 32 + y) * W + tx * 32
        // Where all four corners agree no border can run through the tile, so its rows are filled
        // whole and the noise is spared.
        if (kinds.length === 1) {
          out.fill(kinds[0]!, row, row + 32)
          continue
        }
        for (let x = 0; x < 32; x++) {
          const wx = tx * 32 + x
          const wy = ty * 32 + y
          const s = (x + 0.5) / 32
          const t = (y + 0.5) / 32
          // The hash holds for six pixels down a column, and its steps shift by three from one
          // column to the next, so neighbouring blades don't end level.
          const blade = (latticeHash(wx, Math.floor((wy + wx * 3) / 6), 21) - 0.5) * blades
          // In the order of `corners`, and adding up to 1. The tile's first pixel has s = t = 0.5
          // / 32, so its top left corner weighs about 0.97.
          const weights = [(1 - s) * (1 - t), s * (1 - t), (1 - s) * t, s * t]
          let best = -Infinity
          for (const m of kinds) {
            const { edge, fine } = MATERIALS[m]!
            let score = m === GRASS ? 0.02 + blade : 0
            for (let c = 0; c < 4; c++) if (corners[c] === m) score += weights[c]!
            // The seed depends on the material, so two that meet waver apart from each other.
            score += (valueNoise(wx, wy, 11, 1 + m) - 0.5) * 2 * edge
            if (fine) score += (valueNoise(wx, wy, 4, 11 + m) - 0.5) * 2 * fine
            if (score > best) {
              best = score
              out[row + x] = m
            }
          }
        }
      }
    }
  return out
}

/** How much light a pixel gets from what borders it: turf throws shade, banks are wet. */
function lightAt(mat: Uint8Array, W: number, H: number, x: number, y: number): number {
  // Off the map is -1, neither turf, water nor land, so the map's edge throws no shade.
  const at = (dx: number, dy: number): number =>
    x + dx < 0 || x + dx >= W || y + dy < 0 || y + dy >= H ? -1 : mat[(y + dy) * W + x + dx]!
  const own = at(0, 0)
  if (own === GRASS) return at(0, 1) > GRASS ? TURF_RIM : 1
  // The nearest turf above wins: two pixels up is index 1, which gives 0.82. Turf at the side
  // counts when there is none within four pixels above.
  const turf = UNDER_TURF.findIndex((_, i) => at(0, -i - 1) === GRASS)
  let k = turf >= 0 ? UNDER_TURF[turf]! : at(-1, 0) === GRASS || at(1, 0) === GRASS ? BESIDE_TURF : 1
  // Goes outwards and stops at the nearest shore, so one factor is applied at most. Water two
  // pixels from land is multiplied by 0.8; land beside water gets 0.87, then 0.92, then 0.97.
  for (let j = 1; j <= 3; j++) {
    if (own === WATER) {
      const land = (m: number): boolean => m >= 0 && m !== WATER
      if (!land(at(0, -j)) && !land(at(-j, 0)) && !land(at(j, 0))) continue
      k *= SHORE[j - 1]!
    } else {
      if (at(0, j) !== WATER && at(-j, 0) !== WATER && at(j, 0) !== WATER) continue
      k *= 0.82 + 0.05 * j
    }
    break
  }
  return k
}

/** `texels` holds each material's pixels, 256 × 256. */
export function paintMaterials(
  mat: Uint8Array,
  W: number,
  H: number,
  texels: readonly Uint8ClampedArray[],
): Uint8ClampedArray<ArrayBuffer> {
  const out = new Uint8ClampedArray(4 * W * H)
  for (let y = 0; y < H; y++)
    for (let x = 0; x < W; x++) {
      const i = y * W + x
      const k = lightAt(mat, W, H, x, y) * GAIN * (1 + (valueNoise(x, y, 96, 5) - 0.5) * DRIFTS)
      // Counted from the map's corner and not the tile's, so a texture runs on across tiles: x =
      // 300 reads column 44.
      const from = 4 * ((y % PERIOD) * PERIOD + (x % PERIOD))
      const texel = texels[mat[i]!]!
      // The clamped array holds at 255 whatever the gain lifts beyond it.
      for (let c = 0; c < 3; c++) out[4 * i + c] = texel[from + c]! * k
      out[4 * i + 3] = 255
    }
  return out
}

/** Everything a map's ground is painted from; plain data, so that another thread can do it. */
export interface TerrainPlan {
  map: Pick<MapDef, 'w' | 'h' | 'terrain'>
  sets: Sets
  /** One a material; a missing one shows as grass. */
  textures: (Picture | null)[]
}
/** Takes half a second or so. */
export function bakeTerrain({ map, sets, textures }: TerrainPlan): HTMLCanvasElement {
  const [W, H] = [map.w * 32, map.h * 32]
  const read = (pic?: Picture | null) => pic && readPixels(pic, PERIOD, PERIOD)
  const grass = read(textures[GRASS]) ?? new Uint8ClampedArray(4 * PERIOD * PERIOD).fill(110)
  // A null entry becomes grass, but the list still needs an entry for each material in use, since
  // paintMaterials looks them up by number.
  const texels = textures.map((pic) => read(pic) ?? grass)
  const mat = layMaterials(map, sets)
  const out = paintMaterials(mat, W, H, texels)
  layBanks(out, (i) => mat[i] === WATER, W, H)
  return fromPixels(out, W, H)
}
