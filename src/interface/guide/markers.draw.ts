import { guard } from '../../core/guard'
import { installer } from '../../core/units'
import type { Ctx } from '../../core/core.types'
import { G } from '../../game'
import { thingsWhere } from '../../world/things'

interface Target {
  x: number
  /** The foot's height, and that from which the pointer hangs. */
  fy: number
  y: number
  label: string
  q: string
}
/** Marks in the village what a commission asks the cat to find. */
export interface Markers {
  targets: () => Target[]
}

const TAGS: Record<string, string> = {
  label: '酒签',
  dragonfly: '竹蜻蜓',
  cloth: '布条',
  herbs: '草药',
  mill: '堵塞',
}
const MARGIN = 12
// the brush is unreadable this small
const FONT = '700 10px "Noto Sans SC", sans-serif'
const RED = '#a8322a'
const DARK_RED = '#7c211f'
const BLUE = '#234a66'

const tagged = thingsWhere((e) => !!e.vq && !!TAGS[e.vq])
function targets(): Target[] {
  if (G.world.id !== 'yunxi') return []
  return tagged().flatMap((e) => {
    const label = e.vq && TAGS[e.vq]
    if (!label || (e.vq === 'mill' && !G.village?.q('mill'))) return []
    const up = e.s.h ? Math.min(22, e.s.h / 2) : 14
    return [{ x: e.x, fy: e.y, y: e.y - up, label, q: e.vq! }]
  })
}

const inView = (x: number, y: number): boolean => {
  const { camera, view } = G
  const [dx, dy] = [x - camera.x, y - camera.y]
  return dx >= -MARGIN && dy >= -MARGIN && dx <= view.w + MARGIN && dy <= view.h + MARGIN
}

function tag(ctx: Ctx, text: string, x: number, y: number, color: string): void {
  ctx.font = FONT
  ctx.textAlign = 'center'
  ctx.textBaseline = 'middle'
  const w = Math.round(ctx.measureText(text).width + 9)
  const [left, top] = [Math.round(x - w / 2), Math.round(y - 7)]
  ctx.fillStyle = 'rgba(250, 243, 224, 0.95)'
  ctx.fillRect(left, top, w, 14)
  ctx.strokeStyle = color
  ctx.lineWidth = 1
  ctx.strokeRect(left + 0.5, top + 0.5, w - 1, 13)
  ctx.fillStyle = color
  ctx.fillText(text, left + w / 2, top + 7.5)
}

/** The blocked channel is one place, however many branches lie in it. */
function drawMill(ctx: Ctx, all: readonly Target[], t: number): void {
  const xs = all.map(({ x }) => x)
  const ys = all.map(({ fy }) => fy)
  const [x0, x1] = [Math.min(...xs) - 26, Math.max(...xs) + 26]
  const [y0, y1] = [Math.min(...ys) - 40, Math.max(...ys) + 14]
  const middle = (x0 + x1) / 2
  if (!inView(middle, (y0 + y1) / 2) && !inView(x0, y0) && !inView(x1, y1)) return
  const p = 0.5 + 0.5 * Math.sin(2.4 * t)
  ctx.fillStyle = `rgba(150, 205, 226, ${0.2 + 0.1 * p})`
  ctx.fillRect(x0, y0, x1 - x0, y1 - y0)
  ctx.setLineDash([6, 4])
  ctx.lineWidth = 2
  ctx.strokeStyle = `rgba(47, 101, 131, ${0.85 + 0.15 * p})`
  ctx.strokeRect(x0, y0, x1 - x0, y1 - y0)
  ctx.setLineDash([])
  tag(ctx, `水槽堵塞处 · ${all.length} 处`, middle, y1 + 11, BLUE)
}

function drawTarget(ctx: Ctx, { x, fy, y, label, q }: Target, t: number): void {
  const p = 0.5 + 0.5 * Math.sin(3 * t + 0.05 * x)
  ctx.setLineDash([3, 3])
  ctx.lineWidth = 2
  ctx.strokeStyle = `rgba(168, 50, 42, ${0.8 + 0.2 * p})`
  ctx.beginPath()
  ctx.ellipse(x, fy - 2, 13 + 2.5 * p, 7 + 1.5 * p, 0, 0, 2 * Math.PI)
  ctx.stroke()
  ctx.setLineDash([])
  const b = y - 22 - 3 * Math.abs(Math.sin(2.4 * t + x))
  if (q !== 'mill') tag(ctx, label, x, b, DARK_RED)
  ctx.fillStyle = RED
  ctx.beginPath()
  ctx.moveTo(x - 5, b + 7)
  ctx.lineTo(x + 5, b + 7)
  ctx.lineTo(x, b + 14)
  ctx.fill()
}

function paint(ctx: Ctx): void {
  const all = G.mark182.targets()
  if (!all.length) return
  const t = G.world.time || performance.now() / 1000
  const mill = all.filter(({ q }) => q === 'mill')
  if (mill.length) drawMill(ctx, mill, t)
  for (const target of all) if (inView(target.x, target.y)) drawTarget(ctx, target, t)
}

export const installers = [
  installer(
    'v182_mark',
    (u) => {
      G.mark182 = { targets }
      u.extend('player', 'drawOverhead', (prev) => (ctx) => {
        prev(ctx)
        if (!G.opt182.mark || !G.S) return
        ctx.save()
        guard('markers', () => paint(ctx))
        ctx.restore()
      })
    },
    1,
  ),
]
