import type { Ctx } from '../../core/core.types'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { tileKey } from '../../farm/tiles'
import { G } from '../../game'
import type { World } from '../../world/world.types'
import { salted } from '../sky/noise'
import { snowDepth } from '../winter/snow'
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
      const draw = minimal(1 + Math.floor(salted(tx, ty, world.id!.length) * 2147483645))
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
function blade(ctx: Ctx, x: number, y: number, h: number, tip: number): void {
  const low = Math.ceil(h / 2)
  const mid = Math.round(tip / 2)
  if (mid) {
    ctx.rect(x, y - 1, 1, 1)
    ctx.rect(x + mid, y - low - 1, 1, low)
  } else ctx.rect(x, y - low - 1, 1, low + 1)
  ctx.rect(x + tip, y - Math.round(h) - 1, 1, Math.max(1, Math.floor(h / 2)))
}

/** The tufts in and near the view, and where that begins; a map has thousands. */
const near = { all: [] as readonly Tuft[], list: [] as Tuft[], cx: 0, cy: 0, vw: 0, vh: 0 }
const SLACK = 96
function tuftsNear(cx: number, cy: number, vw: number, vh: number): readonly Tuft[] {
  const all = G.fx.tufts
  const moved = Math.abs(cx - near.cx) > SLACK || Math.abs(cy - near.cy) > SLACK
  if (moved || near.all !== all || near.vw !== vw || near.vh !== vh) {
    const far = SLACK + 8
    const list = all.filter(
      ({ x, y }) => x > cx - far && x < cx + vw + far && y > cy - far && y < cy + vh + far,
    )
    Object.assign(near, { all, list, cx, cy, vw, vh })
  }
  return near.list
}

const shown: Tuft[] = []
const leans: number[] = []

export const installers = [
  installer('fx', () => {
    join('fx', {
      tufts: [],
      buildTufts: (world) => {
        G.fx.tufts = grow(world)
      },
      drawTufts: (ctx, W, cx, cy, vw, vh) => {
        const { fx, S } = G
        if (fx.level() === 'low' || !W.map!.outdoor || snowDepth() > COVERED) return
        if (fx.tuftsDirty) {
          fx.tuftsDirty = false
          fx.buildTufts(W)
        }
        const dt = G.dtFrame || 0.016
        const wind = WIND[S.weather] ?? 0.9
        const sways = G.opt182?.sway !== false
        const { soil, canal } = S.farm
        const paths = S.v192?.paths ?? {}
        shown.length = leans.length = 0
        for (const tuft of tuftsNear(cx, cy, vw, vh)) {
          const { x, y } = tuft
          if (x < cx - 8 || x > cx + vw + 8 || y < cy - 8 || y > cy + vh + 8) continue
          if (W.id === 'farm') {
            const key = tileKey(Math.floor(x / 32), Math.floor(y / 32))
            if (soil[key] || canal[key] || paths[key]) continue
          }
          bend(tuft, dt)
          shown.push(tuft)
          leans.push(sways ? Math.sin(1.7 * W.time + tuft.ph + 0.03 * x) * wind + tuft.b : 0)
        }
        // All blades of a colour in one go.
        for (const pair of [0, 1] as const)
          for (const middle of [0, 1] as const) {
            ctx.fillStyle = COLOURS[pair][middle]
            ctx.beginPath()
            for (let i = 0; i < shown.length; i++) {
              const { c, x, y, h } = shown[i]!
              if (c !== pair) continue
              const [bx, by] = [Math.round(x), Math.round(y)]
              const lean = leans[i]! / 6
              if (middle) blade(ctx, bx, by, h, Math.round(lean * h))
              else
                for (const side of [-1, 1])
                  blade(ctx, bx + side, by, h - 1, Math.round(lean * (h - 1) + 1.2 * side))
            }
            ctx.fill()
          }
      },
    })
  }),
]
