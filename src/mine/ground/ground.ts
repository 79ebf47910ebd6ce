import type { Ctx, Picture } from '../../core/core.types'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { MANIFEST } from '../../data'
import { G } from '../../game'
import { thingsNear } from '../../world/things'
import { H, W } from '../floor/floor.types'
import { inMine } from '../life/floor-now'
import { TILE } from './shape'
import { begin, drawSheets, end, order, painted } from './sheets'

/** Of `mine`: its ground and the pictures of its things. */
export interface MineGround {
  /** A picture by its name, where it has loaded. */
  spr: (name: string) => Picture | undefined
  /** The ground round a tile has changed. */
  dirty: (tx: number, ty: number) => void
  /** The tile that the pick will strike. */
  aim: readonly [tx: number, ty: number] | null
}

/** The look of the ground depends on what lies so many tiles around: the shape of rock, and its dark inside. */
const AROUND = 4

const standing = thingsNear((e) => !e.flat && !e.hidden && e.t.startsWith('m7_') && e.t !== 'm7_@torch')
/** Soft feet of shade: the light comes from everywhere and nowhere. */
function feet(ctx: Ctx, cx: number, cy: number, vw: number, vh: number): void {
  ctx.fillStyle = 'rgba(16,10,30,.36)'
  ctx.beginPath()
  for (const { x, y, s } of standing(cx, cy, vw, vh)) {
    const r = 0.41 * s.w
    ctx.moveTo(x + 2 + r, y - 1)
    ctx.ellipse(x + 2, y - 1, r, Math.max(4, 0.3 * r), 0, 0, 2 * Math.PI)
  }
  ctx.fill()
}

/** The wounds of struck rock: wider the nearer it is to breaking. */
function wounds(ctx: Ctx): void {
  for (const [i, { hp, max, ent }] of G.mine.dmg) {
    if (ent || typeof i === 'string') continue
    const left = hp / max
    const [tx, ty] = [i % W, Math.floor(i / W)]
    const pic = G.mine.spr(`crack_${left < 0.34 ? 0 : left < 0.67 ? 1 : 2}_${(tx + ty) % 3}`)
    if (pic) ctx.drawImage(pic, tx * TILE + 16 - pic.width / 2, ty * TILE + 16 - pic.height / 2)
  }
}
function mark(ctx: Ctx): void {
  const { aim } = G.mine
  if (!aim || G.ui.blocking()) return
  const [x, y] = [aim[0] * TILE, aim[1] * TILE]
  ctx.fillStyle = 'rgba(255,236,170,0.10)'
  ctx.fillRect(x, y, TILE, TILE)
  ctx.lineWidth = 1
  ctx.strokeStyle = 'rgba(255,236,170,0.75)'
  ctx.strokeRect(x + 0.5, y + 0.5, TILE - 1, TILE - 1)
}

export const installers = [
  installer(
    'v117_mine',
    (u) => {
      join('mine', {
        aim: null,
        spr: (name) => G.assets.img[MANIFEST.objects[`m7_${name}`]?.body ?? ''],
        dirty: (tx, ty) => {
          const [x0, y0] = [Math.max(0, tx - AROUND), Math.max(0, ty - AROUND)]
          const [x1, y1] = [Math.min(W, tx + AROUND + 1), Math.min(H, ty + AROUND + 1)]
          order([x0 * TILE, y0 * TILE, (x1 - x0) * TILE, (y1 - y0) * TILE])
        },
      })
      u.extend('fx', 'onLoad', (prev) => (world) => {
        prev(world)
        if (typeof document === 'undefined') return
        if (world.id === 'mine') begin()
        else end()
      })
      u.extend('fx', 'landReady', (prev) => async () => {
        await prev()
        if (inMine()) await painted()
      })
      u.extend('fx', 'drawGround', (prev) => (ctx, world, cx, cy, vw, vh) => {
        if (world.id !== 'mine') return prev(ctx, world, cx, cy, vw, vh)
        drawSheets(ctx, cx, cy, vw, vh)
        wounds(ctx)
        mark(ctx)
        feet(ctx, cx, cy, vw, vh)
      })
    },
    4,
  ),
]
