/*
 * Draws the loose earth of the mine: trickles and cracks under a roof that is giving way, puffs of
 * dust, and the pictures of fallen earth. It reads the warnings in `mine.blkState` and the
 * short-lived entries of `mine.fx`. Cracks belong to the ground, so they are painted right after
 * the wrapped `drawGround`, while `drawDust` is offered on `mine` for others to call.
 */
import type { Ctx } from '../../core/core.types'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { MANIFEST } from '../../data'
import { G } from '../../game'
import { drawCracks, drawTrickles } from '../air/roof'
import { inMine } from '../life/floor-now'

/** Of `mine`. */
export interface MineFalls {
  dust: (x: number, y: number) => void
  /** Draws the puffs and pictures of `fx`, and what trickles from the roof. */
  drawDust: (ctx: Ctx) => void
}

/** Light and dark grains of what trickles down, by depth. */
const EARTH = [
  ['#e2b481', '#8a5a3e'],
  ['#e8d6b8', '#8f7c6c'],
  ['#c6dde2', '#6d8ea2'],
  ['#dcc7a2', '#85685e'],
] as const
const PUFF = 0.6
const FADES = 0.4

function drawDust(ctx: Ctx): void {
  const { mine, world } = G
  // A loud noise can push `warn` past `limit`, hence the cap at 1.
  for (const { warn, limit, tiles } of mine.blkState.values())
    drawTrickles(ctx, tiles, Math.min(1, warn / limit), world.time, EARTH[mine.segIdx()])
  const { sheet, fw, fh, foot, n } = MANIFEST.v117.anim.dust
  const dust = G.assets.img[sheet]
  for (const { x, y, t, life, spr, kind } of mine.fx) {
    const [px, py] = [Math.round(x), Math.round(y)]
    if (kind === 'dust' && dust) {
      const frame = Math.min(n[0]! - 1, Math.floor((t / life) * n[0]!))
      ctx.drawImage(dust, frame * fw, 0, fw, fh, px - foot[0], py - foot[1], fw, fh)
    }
    const pic = spr && mine.spr(spr)
    // Plain dust carries no picture name and ends here; an entry with neither sheet nor picture
    // draws nothing.
    if (!pic) continue
    // the stones come down, settle and are one with the earth
    const k = t / life
    // Opaque for the first 60 percent of its life, then fading: at k = 0.8 the alpha is 0.5.
    ctx.globalAlpha = Math.min(1, (1 - k) / FADES)
    // It starts 34 px up and lands at a third of its life. At k = 1/6 the height is 34 × 0.5²,
    // about 9 px.
    ctx.drawImage(pic, px - (pic.width >> 1), py - pic.height - Math.round(34 * Math.max(0, 1 - k * 3) ** 2))
    ctx.globalAlpha = 1
  }
}

export const installers = [
  installer(
    'v117_hazard',
    (u) => {
      join('mine', {
        drawDust,
        dust: (x, y) => void G.mine.fx.push({ kind: 'dust', x, y, t: 0, life: PUFF }),
      })
      u.extend('hooks', 'drawGround', (prev) => (ctx, world, ...tiles) => {
        prev(ctx, world, ...tiles)
        if (!inMine() || !G.mine.blkState.size) return
        // Pictures that aren't available are dropped, and with none left the cracks are skipped.
        const cracks = [0, 1, 2].map((v) => G.mine.spr(`floorcrack_${v}`)).filter((pic) => !!pic)
        if (cracks.length)
          for (const { warn, limit, tiles } of G.mine.blkState.values())
            drawCracks(ctx, tiles, Math.min(1, warn / limit), cracks)
      })
    },
    10,
  ),
]
