import type { Picture } from '../../core/core.types'
import type { Stage } from '../year/stage'
import type { MapDef } from '../../data/types'
import { groundKind } from '../../world/ground/ground-warp'
import { latticeHash, valueNoise } from '../../world/ground/noise'
import { fromPixels, surface } from '../../world/ground/surfaces'
import { type Detail, drawDetail, SIZE } from './scatter'

/** What all pieces of a land share; plain data, so that another thread can paint them. */
export interface LandPlan {
  map: Pick<MapDef, 'w' | 'h' | 'types'>
  water: readonly (readonly boolean[])[]
  /** What the year does to the ground: colour of the grass, snow, ice; null in the green months. */
  season: Season | null
}
/** What one piece is painted from. */
export interface Plot {
  tx: number
  ty: number
  ground: Picture
  meadow: Picture | null
  /** Where on the map both pictures begin. */
  from: readonly [x: number, y: number]
  marks: Detail[number] | undefined
}
export interface Season {
  stage: Stage
  snow: number
  frozen: boolean
}
export interface LandPiece {
  /** The whole ground as it lies outside the green months. */
  season: Picture | null
  /** The painted outline of open water: tiles are square, banks are not. */
  water: Picture | null
}

/** A colour as one number: writing four bytes a pixel takes several times as long. */
const ink = (r: number, g: number, b: number): number => ((255 << 24) | (b << 16) | (g << 8) | r) >>> 0
const HOLLOW = ink(196, 210, 226)
const DRIFT = ink(228, 235, 243)
const CREST = ink(244, 248, 252)
const ICE = ink(190, 211, 223)
const PALE = ink(210, 226, 234)
const DEEP = ink(172, 197, 213)
const CRACK = ink(146, 173, 191)
const BANK = ink(132, 160, 180)
/** Hoar frost, before the first snow. */
const RIME = ink(192, 200, 200)
const WHITE = 0xffffffff

/** The cold light of winter on one channel: a soft light, and a quarter of it. */
const cold = [214, 220, 230].map((light) =>
  Uint8Array.from({ length: 256 }, (_, i) => {
    const v = i / 255
    const root = v <= 0.25 ? ((16 * v - 12) * v + 4) * v : Math.sqrt(v)
    return Math.round(255 * (v + 0.25 * ((2 * light) / 255 - 1) * (root - v)))
  }),
) as [Uint8Array, Uint8Array, Uint8Array]
const GREYER = 0.42
/** Gives one pixel the light of winter. */
export function chill(data: Uint8ClampedArray, at: number): void {
  const [red, green, blue] = [data[at]!, data[at + 1]!, data[at + 2]!]
  const grey = 0.3 * red + 0.59 * green + 0.11 * blue
  data[at] = cold[0][Math.round(red + (grey - red) * GREYER)]!
  data[at + 1] = cold[1][Math.round(green + (grey - green) * GREYER)]!
  data[at + 2] = cold[2][Math.round(blue + (grey - blue) * GREYER)]!
}

/** Snow in drifts of whole pixels: deeper snow covers more ground, but a flake is always white. */
function snowAt(px: number, py: number, broad: number): number {
  const over = broad + 0.2 * valueNoise(px, 1.8 * py, 5, 3)
  return over < 0 ? 0 : over < 0.025 ? HOLLOW : over > 0.3 ? CREST : DRIFT
}
/** Bands and cracks follow noise of the whole map, so that none of them ends at a tile. */
function iceAt(px: number, py: number): number {
  if (Math.abs(valueNoise(px, py, 58, 9) - 0.5) < 0.005 && valueNoise(px, py, 40, 10) > 0.6) return CRACK
  const n = 0.75 * valueNoise(px, 2.6 * py, 46, 8) + 0.25 * valueNoise(px, 5 * py, 12, 11)
  return n > 0.58 ? PALE : n < 0.36 ? DEEP : ICE
}

/** Grass in its own light and shade, but dry: from dark to bright, and how much of it at least and at most. */
interface Sere {
  dark: readonly number[]
  bright: readonly number[]
  least: number
  more: number
}
const SERE: Partial<Record<Stage, Sere>> = {
  buds: { dark: [50, 66, 34], bright: [255, 252, 150], least: 0, more: 0.85 },
  turning: { dark: [52, 58, 38], bright: [252, 226, 130], least: 0.05, more: 0.6 },
  turned: { dark: [74, 58, 34], bright: [255, 232, 134], least: 0.4, more: 0.75 },
  bare: { dark: [58, 40, 36], bright: [255, 224, 150], least: 0.35, more: 0.75 },
}
/** Patches, not a haze: most places are nearly all dry or nearly all green. */
const spread = (n: number): number => Math.min(1, Math.max(0, 2 * n - 0.5))
const LEAVES = [ink(214, 158, 62), ink(186, 102, 52), ink(232, 190, 92), ink(146, 70, 50)] as const
/** The wind gathers fallen leaves in long drifts. */
const drift = (px: number, py: number): number => Math.max(0, 3 * valueNoise(px, 2 * py, 44, 25) - 1.5)

/** Bridges and paved streets are swept. */
const TRODDEN: Partial<Record<string, number>> = { B: 0.5, S: 0.38 }

/** The wall of the county town and the roofs behind it, far off: they lie under snow in another way than ground. */
const BEHIND_WALL = 'H'
/** So high above its foot the wall's face ends, too steep for snow. */
const FACE = 83
const whitened = (v: number, white: number, snow: number): number =>
  v + (white - v) * Math.min(0.62, 1.2 * snow)

/** Lotus stands on still water, and flowers in the green months alone. */
const STILL = 'W'
const PAD = [84, 135, 74] as const
const isPetal = (r: number, g: number, b: number): boolean => r > g + 10 && b > g - 8

const isWet = (r: number, g: number, b: number): boolean => b - r > 30 && b > g - 14

/** Takes some milliseconds: never within a frame. */
export function paintLand({ map, season, water }: LandPlan, plot: Plot): LandPiece {
  const { tx, ty, ground, meadow, from, marks } = plot
  const [x0, y0] = [tx * SIZE, ty * SIZE]
  const w = Math.min(SIZE, map.w * 32 - x0)
  const h = Math.min(SIZE, map.h * 32 - y0)
  const [cv, ctx] = surface(w, h, { willReadFrequently: true })
  ctx.translate(-x0, -y0)
  ctx.drawImage(ground, ...from)
  const near = (px: number, py: number): boolean => {
    const [cx, cy] = [px >> 5, py >> 5]
    for (let y = cy - 1; y <= cy + 1; y++)
      for (let x = cx - 1; x <= cx + 1; x++) if (water[y]?.[x]) return true
    return false
  }

  const shape = new Uint32Array(w * h)
  let wet = false
  const bare = ctx.getImageData(0, 0, w, h).data
  for (let cy = 0; cy < h; cy += 32)
    for (let cx = 0; cx < w; cx += 32) {
      if (!near(x0 + cx, y0 + cy)) continue
      for (let y = cy; y < Math.min(h, cy + 32); y++)
        for (let i = y * w + cx, end = i + Math.min(32, w - cx); i < end; i++)
          if (isWet(bare[4 * i]!, bare[4 * i + 1]!, bare[4 * i + 2]!)) {
            shape[i] = WHITE
            wet = true
          }
    }
  const outline = (): HTMLCanvasElement => fromPixels(new Uint8ClampedArray(shape.buffer), w, h)
  if (!season) return { season: null, water: wet ? outline() : null }

  if (meadow) ctx.drawImage(meadow, ...from)
  drawDetail(ctx, marks)
  const image = ctx.getImageData(0, 0, w, h)
  cv.width = 0
  const { data } = image
  const out = new Uint32Array(data.buffer)
  const { snow, frozen, stage } = season
  const sere = SERE[stage]
  const cool = stage === 'bare'
  const leaves = stage === 'turned' ? 0.05 : stage === 'turning' || stage === 'bare' ? 0.016 : 0
  const least = 0.78 - 0.62 * Math.min(1, snow)
  for (let y = 0, i = 0; y < h; y++) {
    let broad = 0
    let share = 0
    let stray = 0
    let far = false
    let steep = false
    let still = false
    for (let x = 0; x < w; x++, i++) {
      const [px, py] = [x0 + x, y0 + y]
      if (x % 4 === 0) {
        broad = 0.5 * valueNoise(px, 1.3 * py, 64, 1) + 0.3 * valueNoise(px, 1.5 * py, 22, 2) - least
        stray = Math.round(36 * valueNoise(px, py, 13, 27)) - 18
        const type = map.types[py >> 5]?.[px >> 5]
        far = type === BEHIND_WALL
        steep = map.types[(py + FACE) >> 5]?.[px >> 5] !== BEHIND_WALL
        still = type === STILL
      }
      if (still && !shape[i] && isPetal(bare[4 * i]!, bare[4 * i + 1]!, bare[4 * i + 2]!))
        for (const pixels of [bare, data]) pixels.set(PAD, 4 * i)
      const r = data[4 * i]!
      const g = data[4 * i + 1]!
      const b = data[4 * i + 2]!
      if (shape[i]) {
        if (frozen) {
          // The bank above it throws a thin shade.
          out[i] = y > 1 && !(shape[i - w] && shape[i - 2 * w]) ? BANK : iceAt(px, py)
          continue
        }
      } else if (snow > 0.05 && (far || !isWet(bare[4 * i]!, bare[4 * i + 1]!, bare[4 * i + 2]!))) {
        // Ponds and ditches that nobody fishes in are wet by their colour alone.
        // Where feet go it lies thinner, so that the ways stay seen.
        const grass = groundKind(bare[4 * i]!, bare[4 * i + 1]!, bare[4 * i + 2]!) === 1
        const type = map.types[py >> 5]?.[px >> 5] ?? ''
        if (far) {
          // the trees among the roofs and the weeds at the wall lose their green
          const leaf = g - b > 14
          if (steep ? leaf : g - r > 9)
            out[i] = ink(
              whitened(r, 226, snow),
              whitened(leaf ? r : g, 233, snow),
              whitened(leaf ? r : b, 241, snow),
            )
          else out[i] = !steep && r > 164 && r - b < 8 ? DRIFT : ink(r, g, b)
          continue
        }
        // What is swept ends in drifts, not along its tiles.
        const way = map.types[(py - stray) >> 5]?.[(px + stray) >> 5] ?? type
        const trodden = grass ? 0 : (TRODDEN[way] ?? 0.2)
        const white = broad - trodden < -0.2 ? 0 : snowAt(px, py, broad - trodden)
        if (white) {
          out[i] = white
          continue
        }
      }
      const at = 4 * i
      // what glints green between two drops of water is no grass
      const amid = shape[i - 1] && shape[i + 1]
      // far off only the trees turn, no wall and no roof
      if (sere && !amid && groundKind(r, g, b) === 1 && (!far || g - b > 14)) {
        if (x % 4 === 0)
          share =
            sere.least +
            sere.more * spread(0.65 * valueNoise(px, 1.4 * py, 90, 21) + 0.35 * valueNoise(px, py, 24, 22))
        const light = (3 * r + 6 * g + b) / 2550
        for (let c = 0; c < 3; c++)
          data[at + c]! += share * (sere.dark[c]! + (sere.bright[c]! - sere.dark[c]!) * light - data[at + c]!)
      }
      if (leaves && !shape[i] && !far && latticeHash(px >> 1, py, 23) < leaves * drift(px, py)) {
        out[i] = LEAVES[Math.floor(latticeHash(px >> 1, py, 24) * LEAVES.length)]!
      }
      if (!cool) continue
      if (
        !shape[i] &&
        !far &&
        snow <= 0.05 &&
        groundKind(r, g, b) === 1 &&
        latticeHash(px, py >> 1, 26) < 0.05 * drift(px + 90, py)
      ) {
        out[i] = RIME
        continue
      }
      chill(data, at)
    }
  }
  return {
    season: fromPixels(data as Uint8ClampedArray<ArrayBuffer>, w, h),
    water: wet && !frozen ? outline() : null,
  }
}
