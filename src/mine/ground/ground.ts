import type { Ctx, Picture } from '../../core/core.types'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { MANIFEST } from '../../data'
import type { TextureName } from '../../data/mine/pictures'
import { G } from '../../game'
import { free, readPixels, surface } from '../../world/ground/surfaces'
import { thingsNear } from '../../world/things'
import { H, W } from '../floor/floor.types'
import { inMine } from '../life/floor-now'
import { bake, type Texture, type Textures } from './bake'
import { TILE } from './shape'
import { drawVeins } from './veins'

/** Of `mine`: its ground and the pictures of its things. */
export interface MineGround {
  /** A picture by its name, where it has loaded. */
  spr: (name: string) => Picture | undefined
  /** The ground round a tile has changed. */
  dirty: (tx: number, ty: number) => void
  /** The tile that the pick will strike. */
  aim: readonly [tx: number, ty: number] | null
}

const KEY = 'terrain:mine'
const PIECE = 256
/** Round a changed tile, so many tiles have another shape; in so many the rock is less dark inside. */
const SHAPE = 2
const DEPTH = 4

type Rect = readonly [x: number, y: number, w: number, h: number]
let sheet: { cv: HTMLCanvasElement; ctx: Ctx } | null = null
/** What must be painted anew, oldest first. */
let stale: Rect[] = []

let read: Textures | undefined
function textures(): Textures | undefined {
  if (read) return read
  const { img } = G.assets
  const { faces, tex } = MANIFEST.v117
  if ([faces.src, ...Object.values(tex)].some((path) => !img[path])) return undefined
  const px = (path: string): Texture => new Int32Array(readPixels(img[path]!).buffer)
  const of = (name: TextureName): Texture => px(tex[name])
  const all = (name: 'floor' | 'wall' | 'scree'): Texture[] =>
    ([1, 2, 3, 4] as const).map((depth) => of(`${name}${depth}`))
  const hard = of('hard3')
  return (read = {
    ...{ floor: all('floor'), wall: all('wall'), scree: all('scree') },
    ...{ dirt: of('dirt'), plank: of('plank'), hard: [hard, hard, hard, of('hard4')] },
    ...{ river: of('river'), water: of('water'), spring: of('spring') },
    ...{ faces: px(faces.src), faceW: faces.w, faceH: faces.h },
  })
}

function paint([x, y, w, h]: Rect): void {
  const tex = textures()
  if (!tex || !sheet) return
  const { T, V, segIdx, spr } = G.mine
  const { ctx } = sheet
  const data = new Uint8ClampedArray(bake(T, segIdx(), tex, x, y, w, h).buffer as ArrayBuffer)
  ctx.putImageData(new ImageData(data, w, h), x, y)
  ctx.save()
  ctx.beginPath()
  ctx.rect(x, y, w, h)
  ctx.clip()
  drawVeins(ctx, T, V, (ore, grade) => spr(`vein_${ore}_${grade}`))
  ctx.restore()
}

/** A new floor's ground is painted in pieces, behind the fade. */
function begin(): void {
  const [cv, ctx] = sheet ? [sheet.cv, sheet.ctx] : surface(W * TILE, H * TILE)
  sheet = { cv, ctx }
  G.assets.img[KEY] = cv
  stale = []
  for (let y = 0; y < H * TILE; y += PIECE)
    for (let x = 0; x < W * TILE; x += PIECE) stale.push([x, y, PIECE, Math.min(PIECE, H * TILE - y)])
}
async function finish(): Promise<void> {
  while (stale.length && inMine() && textures()) {
    paint(stale.shift()!)
    await new Promise((next) => setTimeout(next))
  }
}
function end(): void {
  if (!sheet) return
  free(sheet.cv)
  sheet = null
  delete G.assets.img[KEY]
}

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
          const again = (left: number, top: number, right: number, bottom: number): void => {
            const [x0, y0] = [Math.max(0, tx + left), Math.max(0, ty + top)]
            const [x1, y1] = [Math.min(W, tx + right + 1), Math.min(H, ty + bottom + 1)]
            if (x1 > x0 && y1 > y0) stale.push([x0 * TILE, y0 * TILE, (x1 - x0) * TILE, (y1 - y0) * TILE])
          }
          again(-SHAPE, -SHAPE, SHAPE, SHAPE)
          // what lies around follows on the next frames
          again(-DEPTH, -DEPTH, DEPTH, -SHAPE - 1)
          again(-DEPTH, SHAPE + 1, DEPTH, DEPTH)
          again(-DEPTH, -SHAPE, -SHAPE - 1, SHAPE)
          again(SHAPE + 1, -SHAPE, DEPTH, SHAPE)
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
        await finish()
      })
      u.extend('fx', 'drawGround', (prev) => (ctx, world, cx, cy, vw, vh) => {
        if (world.id !== 'mine') return prev(ctx, world, cx, cy, vw, vh)
        // One piece a frame: a roof that comes down is hidden in its dust meanwhile.
        if (stale.length && !G.transition.busy) paint(stale.shift()!)
        if (sheet) ctx.drawImage(sheet.cv, cx, cy, vw, vh, cx, cy, vw, vh)
        wounds(ctx)
        mark(ctx)
        feet(ctx, cx, cy, vw, vh)
      })
    },
    4,
  ),
]
