import { join } from '../../core/join'
import { installer } from '../../core/units'
import { tileKey } from '../../farm/tiles'
import { G } from '../../game'
import type { World } from '../../world/world.types'
import { latticeHash } from '../../world/ground/noise'
import { snowDepth } from '../winter/snow'
import { type Stage, stage } from '../year/stage'
import { pointsNear, REACH } from './near'
import { minimal } from './scatter'

/** Blades of grass that sway, and give way to the cat. */
export interface Tuft {
  x: number
  y: number
  h: number
  /** Where in its sway it is. */
  ph: number
  /** Which of the two pairs of colours. */
  c: 0 | 1
  /** How far the cat bends it, -3 to 3. */
  b: number
}
const COLOURS = [
  ['#5d8150', '#7fa064'],
  ['#6f8f55', '#98b373'],
] as const
/** The same four when the grass is not green. */
const DRY: Partial<Record<Stage, readonly string[]>> = {
  buds: ['#7c8c54', '#a4ad6c', '#8f9a5c', '#bcc07c'],
  turning: ['#78854e', '#a3a35e', '#94904f', '#c0b468'],
  turned: ['#8c7442', '#b59854', '#a28448', '#d2b468'],
  bare: ['#84786a', '#a59a88', '#958a76', '#b9ae98'],
}
const WIND: Partial<Record<string, number>> = { rain: 1.9, cloud: 1.3 }
/** Deeper snow than this hides them. */
const COVERED = 0.3

/** Every cell draws from a stream of its own, so that a change beside it leaves its grass alone. */
function grow(world: World): Tuft[] {
  const map = world.map!
  const tufts: Tuft[] = []
  if (!map.outdoor) return tufts
  for (let ty = 1; ty < map.h - 1; ty++)
    for (let tx = 1; tx < map.w - 1; tx++) {
      if (map.types?.[ty]?.[tx] !== 'G' || world.tileSolid(tx, ty) || world.diggable(tx, ty)) continue
      const draw = minimal(1 + Math.floor(latticeHash(tx, ty, world.id!.length) * 2147483645))
      draw() // the first numbers of neighbouring seeds are alike
      if (draw() >= 0.45) continue
      for (let n = draw() < 0.3 ? 2 : 1; n > 0; n--) {
        const x = 32 * tx + 3 + 26 * draw()
        const y = 32 * ty + 6 + 24 * draw()
        const h = 3 + 4 * draw()
        const ph = 6.28 * draw()
        const c = draw() < 0.5 ? 0 : 1
        if (!world.rectBlocked([x - 2, y - 2, x + 2, y + 1])) tufts.push({ x, y, h, ph, c, b: 0 })
      }
    }
  return tufts
}

function bend(tuft: Tuft, dt: number): void {
  const { player, util } = G
  const dx = tuft.x - player.x
  if (Math.abs(dx) + 1.6 * Math.abs(tuft.y - player.y) < 14)
    tuft.b = util.clamp(tuft.b + (dx >= 0 ? 22 : -22) * dt, -3, 3)
  else if (tuft.b) tuft.b *= Math.max(0, 1 - 5 * dt)
}

/** One blade, from its root up; its tip leans so many pixels. */
function blade(path: Path2D, x: number, y: number, h: number, tip: number): void {
  const low = Math.ceil(h / 2)
  const mid = Math.round(tip / 2)
  if (mid) {
    path.rect(x, y - 1, 1, 1)
    path.rect(x + mid, y - low - 1, 1, low)
  } else path.rect(x, y - low - 1, 1, low + 1)
  path.rect(x + tip, y - Math.round(h) - 1, 1, Math.max(1, Math.floor(h / 2)))
}

/** Bare earth, a canal or a path of the yard. */
function worked(x: number, y: number): boolean {
  const { farm, v192 } = G.S
  const key = tileKey(Math.floor(x / 32), Math.floor(y / 32))
  return !!(farm.soil[key] || farm.canal[key] || v192?.paths?.[key])
}

const tuftsNear = pointsNear<Tuft>()

/**
 * All blades of a colour in one outline. Grass moves slowly and by whole pixels, so that only one of the four is made
 * anew on a frame, in turn; each reaches a little beyond the view.
 */
interface Blades {
  colour: string
  pair: number
  middle: boolean
  path: Path2D | null
  /** The tufts it was made from, and for which view. */
  of: unknown
  cx: number
  cy: number
  vw: number
}
const outlines: Blades[] = COLOURS.flatMap((colours, pair) =>
  colours.map((colour, i) => ({ colour, pair, middle: i === 1, path: null, of: null, cx: 0, cy: 0, vw: 0 })),
)

function outline({ pair, middle }: Blades, cx: number, cy: number, vw: number, vh: number): Path2D {
  const { fx, S, world } = G
  const wind = WIND[S.weather] ?? 0.9
  const sways = G.options.sway !== false
  const dt = outlines.length * (G.dtFrame || 0.016)
  const path = new Path2D()
  for (const tuft of tuftsNear(fx.tufts, cx, cy, vw, vh)) {
    const { c, x, y, h } = tuft
    if (c !== pair) continue
    if (x < cx - REACH || x > cx + vw + REACH || y < cy - REACH || y > cy + vh + REACH) continue
    if (world.id === 'farm' && worked(x, y)) continue
    if (middle) bend(tuft, dt)
    const lean = sways ? (Math.sin(1.7 * world.time + tuft.ph + 0.03 * x) * wind + tuft.b) / 6 : 0
    const [bx, by] = [Math.round(x), Math.round(y)]
    if (middle) blade(path, bx, by, h, Math.round(lean * h))
    else
      for (const side of [-1, 1]) blade(path, bx + side, by, h - 1, Math.round(lean * (h - 1) + 1.2 * side))
  }
  return path
}

export const installers = [
  installer('fx', () => {
    join('fx', {
      tufts: [],
      buildTufts: (world) => {
        G.fx.tufts = grow(world)
      },
      drawTufts: (ctx, W, cx, cy, vw, vh) => {
        const { fx } = G
        if (fx.level() === 'low' || !W.map!.outdoor || snowDepth() > COVERED) return
        if (fx.tuftsDirty) {
          fx.tuftsDirty = false
          fx.buildTufts(W)
        }
        const dry = DRY[stage()]
        outlines.forEach((one, turn) => {
          const moved = Math.max(Math.abs(cx - one.cx), Math.abs(cy - one.cy)) > REACH - 8
          if (
            !one.path ||
            moved ||
            one.vw !== vw ||
            one.of !== fx.tufts ||
            G.frameNo % outlines.length === turn
          )
            Object.assign(one, { path: outline(one, cx, cy, vw, vh), of: fx.tufts, cx, cy, vw })
          ctx.fillStyle = dry?.[turn] ?? one.colour
          ctx.fill(one.path!)
        })
      },
    })
  }),
]
