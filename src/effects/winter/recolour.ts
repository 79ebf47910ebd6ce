import type { Picture } from '../../core/core.types'
import { free, surface } from '../../world/ground/surfaces'
import { valueNoise } from '../../world/ground/noise'
import { chill } from '../ground/land-piece'
import { minimal } from '../ground/scatter'
import type { Hue } from '../year/crowns'

/** What a season makes of a picture. */
export type Look =
  | (
      | 'leaves'
      | 'turned'
      | 'ice'
      | 'chill'
      | 'pads'
      | 'withered'
      | 'stubble'
      | 'faded'
      | 'mums'
      | 'shed'
      | 'ledge'
      | 'sere'
      | 'bleak'
      | 'snow0'
      | 'dry'
      | 'snow1'
      | 'snow2'
      | 'tea'
      | 'osm'
    )
  | ('twigs' | 'buds' | 'fresh' | `turning ${Hue}` | `turned ${Hue}`)

/** Specks scattered over the upper part of a plant. */
const BLOOM = {
  tea: { colours: ['#e6f79c', '#c9e57a'], part: 0.55 },
  osm: { colours: ['#f3c64c', '#e59f2e', '#fbe08a'], part: 0.8 },
} as const
function bloom(ctx: CanvasRenderingContext2D, look: keyof typeof BLOOM): void {
  const { width: w, height: h } = ctx.canvas
  const { colours, part } = BLOOM[look]
  const draw = minimal(w * 7 + h * 13)
  const specks = look === 'tea' ? 32 : Math.round((w * h) / 90)
  ctx.globalCompositeOperation = 'source-atop'
  for (let i = 0; i < specks; i++) {
    const x = Math.floor(draw() * w)
    const y = Math.floor(draw() * h * part)
    ctx.fillStyle = colours[i % colours.length]!
    if (look === 'tea') {
      ctx.fillRect(x, y, 2, 1)
      ctx.fillRect(x, y - 1, 1, 1)
    } else ctx.fillRect(x, y, 1 + (i % 2), 1 + (i % 2))
  }
}

/** What has been made and did not grow; between tiled roofs there may be a storey of wood and paper. */
export type Built = 'thatched' | 'tiled' | null
type Tone = readonly [number, number, number]
/** Snow in its own shade and in the light. */
const DAYLIGHT = [
  [206, 218, 232],
  [242, 246, 250],
] as const
/** Posts under a roof are too thin for snow. */
const POST = 9

/** Changes the pixels of a picture, or of its upper rows: four numbers each, row by row. */
function repaint(
  ctx: CanvasRenderingContext2D,
  change: (data: Uint8ClampedArray, w: number, h: number) => void,
  h = ctx.canvas.height,
): void {
  const w = ctx.canvas.width
  const image = ctx.getImageData(0, 0, w, h)
  change(image.data, w, h)
  ctx.putImageData(image, 0, 0)
}

/**
 * Snow settles on what the painter lit from above: the brightest share of the pixels turns white, and keeps its own
 * light and shade. A `built` thing keeps its posts, its upper storey, and the red of lanterns and beams
 * under the eaves.
 */
export function settle(
  ctx: CanvasRenderingContext2D,
  share: number,
  built: Built,
  [shade, lit]: readonly [Tone, Tone] = DAYLIGHT,
  rows = ctx.canvas.height,
): void {
  const whiten = (data: Uint8ClampedArray, w: number): void => {
    const light = (i: number): number => Math.floor((3 * data[i]! + 6 * data[i + 1]! + data[i + 2]!) / 10)
    const count = new Uint32Array(256)
    let all = 0
    for (let i = 0; i < data.length; i += 4)
      if (data[i + 3]! > 128) {
        count[light(i)]!++
        all++
      }
    let from = 255
    for (let sum = 0; from > 0 && sum < share * all; from--) sum += count[from]!
    let [run, end] = [0, 0]
    for (let i = 0; i < data.length; i += 4) {
      if (built && i >= end) {
        const rowEnd = (Math.floor(i / 4 / w) + 1) * w * 4
        for (end = i; end < rowEnd && data[end + 3]! > 128; ) end += 4
        run = (end - i) / 4
        end = Math.max(end, i + 4)
      }
      const l = light(i)
      if (data[i + 3]! <= 128 || l <= from) continue
      if (built && (run < POST || data[i]! - data[i + 1]! > 60)) continue
      if (built === 'tiled' && data[i]! - data[i + 2]! > 60) continue
      const bright = Math.min(1, (l - from) / 60)
      for (let c = 0; c < 3; c++) data[i + c] = shade[c]! + (lit[c]! - shade[c]!) * bright
    }
  }
  repaint(ctx, whiten, rows)
}

/** A pond under ice: the water turns pale, and what grew on it lies withered under snow. */
function freeze(ctx: CanvasRenderingContext2D): void {
  repaint(ctx, (data) => {
    for (let i = 0; i < data.length; i += 4) {
      const [r, g, b] = [data[i]!, data[i + 1]!, data[i + 2]!]
      const light = (3 * r + 6 * g + b) / 10
      // what glitters on water is greenish, too pale for a leaf
      if ((b - r > 24 && b > g - 6) || (b > 180 && g > r + 10))
        data.set([140 + 0.45 * light, 176 + 0.3 * light, 200 + 0.19 * light], i)
      else if (Math.max(r, g, b) - Math.min(r, g, b) > 34)
        data.set([186 + 0.25 * light, 198 + 0.22 * light, 212 + 0.16 * light], i)
    }
  })
}

/** A crown in blossom puts on leaves, from their shade to their light; what was green stays. */
const LEAVES = {
  leaves: [
    [30, 58, 54],
    [168, 202, 98],
  ],
  turned: [
    [84, 46, 40],
    [236, 178, 88],
  ],
} as const
function leaf(ctx: CanvasRenderingContext2D, look: keyof typeof LEAVES): void {
  repaint(ctx, (data) => {
    const [shade, light] = LEAVES[look]
    for (let i = 0; i < data.length; i += 4) {
      const [r, g, b] = [data[i]!, data[i + 1]!, data[i + 2]!]
      if (g > r) continue
      const t = Math.max(0, (3 * r + 6 * g + b - 600) / 1800) ** 1.5
      for (let c = 0; c < 3; c++) data[i + c] = shade[c]! + (light[c]! - shade[c]!) * t
    }
  })
}

/** Crowns are painted in seven tones: so bright are they, and these take their places. */
const GREENS = [40, 66, 88, 114, 143, 174, 206] as const
const tones = (list: string): Tone[] =>
  list.split(' ').map((c) => [0, 2, 4].map((i) => Number.parseInt(c.slice(i, i + 2), 16)) as unknown as Tone)
const FOLIAGE: Record<Hue | 'fresh', readonly Tone[]> = {
  gold: tones('4e3838 7c5230 a9782e d19e36 ecc14c f8dc78 fdf0ae'),
  rust: tones('44282f 6c3a32 97502f be6d35 dc9146 f0b66a f8d99c'),
  red: tones('3c2032 642536 8e3237 b2483c cf6748 e78d61 f5bb8c'),
  willow: tones('3c4138 5b5d3a 828040 a8a247 c7be5c e0d67e f0eaac'),
  fresh: tones('2b4c40 3e6c44 5d904c 86b455 add063 cce47e e9f5ae'),
}
/** Gives a green crown another ramp; `early`: only its outer, sunny parts have turned yet. */
function turn(ctx: CanvasRenderingContext2D, to: readonly Tone[], early: boolean): void {
  repaint(ctx, (data, w, h) => {
    for (let y = 0, i = 0; y < h; y++)
      for (let x = 0; x < w; x++, i += 4) {
        const [r, g, b] = [data[i]!, data[i + 1]!, data[i + 2]!]
        if (
          !data[i + 3] ||
          g < r ||
          (early && valueNoise(x, y, 17, w) + 0.25 * valueNoise(x, y, 4, h) < 0.66)
        )
          continue
        const light = (3 * r + 6 * g + b) / 10
        let k = 0
        while (k < 5 && light > GREENS[k + 1]!) k++
        const t = Math.min(1.2, Math.max(-0.6, (light - GREENS[k]!) / (GREENS[k + 1]! - GREENS[k]!)))
        for (let c = 0; c < 3; c++) data[i + c] = to[k]![c]! + (to[k + 1]![c]! - to[k]![c]!) * t
      }
  })
}

/** Buds sit on the thin twigs, in pairs of light and shade. */
function bud(ctx: CanvasRenderingContext2D): void {
  const { width: w, height: h } = ctx.canvas
  const { data } = ctx.getImageData(0, 0, w, h)
  const draw = minimal(w + 7 * h)
  const on = (x: number, y: number): boolean => data[4 * (y * w + x) + 3]! > 0
  for (let y = 2; y < h - 2; y++)
    for (let x = 3; x < w - 3; x++) {
      if (!on(x, y) || (on(x - 1, y) && on(x + 1, y)) || draw() > 0.2) continue
      const side = draw() < 0.5 ? -1 : 1
      ctx.fillStyle = draw() < 0.4 ? '#dcea96' : '#b2d069'
      ctx.fillRect(x + side, y - 1, 2, 1)
      ctx.fillStyle = '#7da552'
      ctx.fillRect(x + side, y, 1, 1)
    }
}

/** The lotus flowers in summer only: before there are pads alone, afterwards brown ones. */
function pond(ctx: CanvasRenderingContext2D, withered: boolean): void {
  repaint(ctx, (data, w, h) => {
    for (let i = 0; i < data.length; i += 4) {
      const [r, g, b] = [data[i]!, data[i + 1]!, data[i + 2]!]
      const [x, y] = [(i / 4) % w, Math.floor(i / 4 / w)]
      // within the ring of stones, whose greys are as pale
      const inside = ((x - w / 2) / (0.39 * w)) ** 2 + ((y - h / 2) / (0.36 * h)) ** 2 < 1
      const flower = inside && r > 150
      const pad = g > r + 8 && g > b + 8
      const light = (3 * r + 6 * g + b) / 10
      if (withered && (flower || pad)) data.set([34 + 0.95 * light, 26 + 0.74 * light, 30 + 0.36 * light], i)
      else if (flower) data.set([0.5 * light, 0.8 * light, 0.42 * light], i)
    }
  })
}

/** Flowers of pots and bushes: over, or those of autumn in their place. What is no bush stands in a pot. */
function flowers(ctx: CanvasRenderingContext2D, autumn: boolean, bush: boolean): void {
  repaint(ctx, (data, w, h) => {
    const from = bush ? h : Math.round(0.56 * h)
    for (let i = 0; i < 4 * w * from; i += 4) {
      const [r, g, b] = [data[i]!, data[i + 1]!, data[i + 2]!]
      if (r < g) continue
      const light = (3 * r + 6 * g + b) / 10
      if (autumn) data.set([150 + 0.5 * light, 84 + 0.7 * light, 40 + 0.3 * light], i)
      else data.set([0.42 * light, 26 + 0.52 * light, 46 + 0.14 * light], i)
    }
  })
}

/** What hangs in a tree keeps no green leaves when the tree has none. */
function shed(ctx: CanvasRenderingContext2D): void {
  repaint(ctx, (data) => {
    for (let i = 0; i < data.length; i += 4) if (data[i + 1]! > data[i]! + 4) data[i + 3] = 0
  })
}

/**
 * Turf on a cliff's edge and grass at its foot dry up with the ground around them, in patches, and share its cold
 * light in winter; moss stays green.
 */
const SERE = [
  [74, 58, 34],
  [250, 222, 130],
] as const
function dryUp(ctx: CanvasRenderingContext2D, winter: boolean): void {
  repaint(ctx, (data, w, h) => {
    for (let y = 0, i = 0; y < h; y++)
      for (let x = 0; x < w; x++, i += 4) {
        const [r, g, b] = [data[i]!, data[i + 1]!, data[i + 2]!]
        const light = (3 * r + 6 * g + b) / 10
        if (g <= r + 4 || g <= b + 4 || b > 180 || light < 92) continue
        const share = 0.45 + 0.5 * valueNoise(x, y, 21, w)
        for (let c = 0; c < 3; c++) {
          const dry = SERE[0][c]! + ((SERE[1][c]! - SERE[0][c]!) * light) / 255
          data[i + c] = data[i + c]! + share * (dry - data[i + c]!)
        }
        if (winter) chill(data, i)
      }
  })
}
/** So far turf hangs over a cliff's edge, and so high grows what stands at its foot. */
const TURF = 14
const FOOT = 26
/** Snow lies on the turf along a cliff's edge and on the grass at its foot; the moss on its face goes grey. */
function ledge(ctx: CanvasRenderingContext2D): void {
  repaint(ctx, (data, w, h) => {
    const edge = new Int16Array(w).fill(-1)
    for (let y = 0, i = 0; y < h; y++)
      for (let x = 0; x < w; x++, i += 4) {
        if (edge[x]! < 0 && data[i + 3]! > 128) edge[x] = y
        const [r, g, b] = [data[i]!, data[i + 1]!, data[i + 2]!]
        // a fall's foam is greenish too, but paler than any grass
        if (g <= r + 4 || g <= b + 4 || b > 180) continue
        const light = (3 * r + 6 * g + b) / 10
        if ((y < edge[x]! + TURF || y >= h - FOOT) && light > 92)
          data.set([176 + 0.4 * light, 190 + 0.36 * light, 208 + 0.26 * light], i)
        else data.set([20 + 0.62 * light, 26 + 0.66 * light, 30 + 0.58 * light], i)
      }
  })
}

/** A harvested plant: its lower half, in straw. */
function mow(ctx: CanvasRenderingContext2D): void {
  repaint(ctx, (data, w, h) => {
    for (let i = 0; i < data.length; i += 4) {
      const [x, y] = [(i / 4) % w, Math.floor(i / 4 / w)]
      const light = (3 * data[i]! + 6 * data[i + 1]! + data[i + 2]!) / 10
      // stalks stand apart, and no two are cut alike
      if (y < h * 0.5 + (x % 5) || x % 3 === 2) data[i + 3] = 0
      else data.set([70 + 0.85 * light, 52 + 0.72 * light, 40 + 0.36 * light], i)
    }
  })
}

/** Colours the picture wherever it is empty so far to the left or above: the picture less itself moved there. */
function rim(ctx: CanvasRenderingContext2D, of: Picture, dx: number, dy: number, colour: string): void {
  const [top, c] = surface(of.width, of.height)
  c.drawImage(of, 0, 0)
  c.globalCompositeOperation = 'destination-out'
  c.drawImage(of, dx, dy)
  c.globalCompositeOperation = 'source-in'
  c.fillStyle = colour
  c.fillRect(0, 0, of.width, of.height)
  ctx.drawImage(top, 0, 0)
  free(top)
}
/** Snow lies on the upper edge. */
function cap(ctx: CanvasRenderingContext2D, of: Picture, rows: number, colour: string, alpha: number): void {
  ctx.globalAlpha = alpha
  rim(ctx, of, 0, rows, colour)
  ctx.globalAlpha = 1
}
/** White on white would melt away: snow ends in its own shade, strongest away from the light. */
function outline(ctx: CanvasRenderingContext2D, of: Picture): void {
  ctx.globalCompositeOperation = 'darken'
  for (const [dx, dy, colour] of [
    [1, 0, '#a6b5cb'],
    [0, 1, '#a6b5cb'],
    [-1, 0, '#70809a'],
    [0, -1, '#70809a'],
  ] as const)
    rim(ctx, of, dx, dy, colour)
  ctx.globalCompositeOperation = 'source-over'
}

/** A winter needs some 150 of them: they shall not weigh on the page as elements. */
function offPage(w: number, h: number): [HTMLCanvasElement, CanvasRenderingContext2D] {
  if (typeof OffscreenCanvas === 'undefined') return surface(w, h)
  const cv = new OffscreenCanvas(w, h) as unknown as HTMLCanvasElement
  return [cv, cv.getContext('2d')!]
}

/** Looks that change the picture's own pixels, with no snow to lie on it. */
const CHANGES: { [L in Look]?: (ctx: CanvasRenderingContext2D, leafy: boolean) => void } = {
  tea: (ctx) => bloom(ctx, 'tea'),
  osm: (ctx) => bloom(ctx, 'osm'),
  ice: freeze,
  chill: (ctx) =>
    repaint(ctx, (data) => {
      for (let i = 0; i < data.length; i += 4) chill(data, i)
    }),
  leaves: (ctx) => leaf(ctx, 'leaves'),
  turned: (ctx) => leaf(ctx, 'turned'),
  pads: (ctx) => pond(ctx, false),
  withered: (ctx) => pond(ctx, true),
  stubble: mow,
  faded: (ctx, bush) => flowers(ctx, false, bush),
  mums: (ctx, bush) => flowers(ctx, true, bush),
  ledge,
  sere: (ctx) => dryUp(ctx, false),
  bleak: (ctx) => dryUp(ctx, true),
  shed,
  buds: bud,
}

/**
 * `leafy`: snow lies on the whole of it, not only on its upper edge; `sheltered`: a crown or roof keeps it off;
 * `roof`: so many of its rows are a roof, with snow all over.
 */
export function recolour(
  of: Picture,
  look: Look,
  leafy: boolean,
  sheltered: boolean,
  built: Built = null,
  roof = 0,
): HTMLCanvasElement {
  const { width: w, height: h } = of
  const [cv, ctx] = offPage(w, h)
  const wash = (blend: GlobalCompositeOperation, style: string, alpha: number): void => {
    ctx.globalCompositeOperation = blend
    ctx.globalAlpha = alpha
    ctx.fillStyle = style
    ctx.fillRect(0, 0, w, h)
  }
  ctx.drawImage(of, 0, 0)
  const change = CHANGES[look]
  if (change) {
    change(ctx, leafy)
    return cv
  }
  const [when, hue] = look.split(' ') as [string, Hue?]
  if (look === 'fresh' || hue) {
    turn(ctx, FOLIAGE[hue ?? 'fresh'], when === 'turning')
    return cv
  }
  const snowy = look === 'snow1' || look === 'snow2'
  if (look === 'dry') wash('color', 'rgb(150,104,62)', 0.8)
  else wash('saturation', 'rgb(128,128,128)', snowy ? 0.35 : 0.4)
  if (!snowy) wash('multiply', 'rgb(150,140,120)', 0.18)
  ctx.globalAlpha = 1
  ctx.globalCompositeOperation = 'destination-in'
  ctx.drawImage(of, 0, 0)
  ctx.globalCompositeOperation = 'source-over'
  if (!snowy || sheltered) return cv
  const deep = look === 'snow2'
  const share = deep ? 0.62 : 0.3
  if (leafy) settle(ctx, share, built)
  else if (roof) settle(ctx, share, 'thatched', DAYLIGHT, roof)
  cap(ctx, of, deep ? 3 : 2, '#f4f7fa', deep ? 0.95 : 0.7)
  cap(ctx, of, deep ? 5 : 4, '#dfe7ef', 0.35)
  if (leafy && !built) outline(ctx, of)
  return cv
}
