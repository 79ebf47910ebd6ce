/*
 * Draws what the watchers see and how sure they are. The ground in view is painted once per
 * direction, sight and mood by asking `inSight` for each pixel, then kept as a canvas and laid
 * centred under the watcher. The doubt is a small dial that is drawn afresh each time.
 */
import type { Ctx } from '../../../core/core.types'
import type { Dir } from '../../../data/types'
import { surface } from '../../../world/ground/surfaces'
import { inSight, type Sight, type Watcher } from './watcher'

const CALM = [255, 238, 150] as const
const ALARM = [255, 70, 56] as const

/** By who looks, which way and how: the ground they see, pixel for pixel as it is tested. */
const areas = new Map<string, HTMLCanvasElement>()
function area(face: Dir, sight: Sight, alarm: boolean): HTMLCanvasElement {
  const key = `${face} ${sight.range} ${sight.half} ${alarm}`
  const known = areas.get(key)
  if (known) return known
  // Two px of margin leave room for the rim test: a range of 4.2 tiles is 134.4 px, so r is 137
  // and the canvas 274 px wide.
  const r = Math.ceil(sight.range * 32) + 2
  const [cv, ctx] = surface(2 * r, 2 * r)
  const image = ctx.createImageData(2 * r, 2 * r)
  const seen = (x: number, y: number): boolean => inSight(x - r, y - r, face, sight)
  for (let y = 0; y < 2 * r; y++)
    for (let x = 0; x < 2 * r; x++) {
      if (!seen(x, y)) continue
      // A seen pixel belongs to the rim if one two px away, in any of four directions, is not
      // seen.
      const rim = !seen(x - 2, y) || !seen(x + 2, y) || !seen(x, y - 2) || !seen(x, y + 2)
      const dash = (Math.floor((x + y) / 5) + Math.floor((x - y) / 5)) % 2 === 0
      // on pale earth a plain wash would vanish
      const line = (x + y) % 7 === 0
      // The rim alternates between strong and faint; inside, each seventh diagonal is stronger,
      // 0.27 instead of 0.12 when calm.
      const alpha = rim ? (dash ? 0.85 : 0.34) : (alarm ? 0.07 : 0.12) + (line ? 0.15 : 0)
      image.data.set([...(alarm ? ALARM : CALM), 255 * alpha], 4 * (y * 2 * r + x))
    }
  ctx.putImageData(image, 0, 0)
  areas.set(key, cv)
  return cv
}
export function drawSight(ctx: Ctx, who: Watcher): void {
  if (!who.awake) return
  const cv = area(who.face, who.watched, who.alarm)
  // Whole px keep the fine pattern from blurring as the watcher moves.
  ctx.drawImage(cv, Math.round(who.x) - cv.width / 2, Math.round(who.y) - cv.height / 2)
}

/** How sure they are: fills clockwise from the top. */
export function drawDoubt(ctx: Ctx, px: number, py: number, sure: number): void {
  if (sure < 0.06) return
  const [x, y] = [Math.round(px), Math.round(py)]
  const disc = (r: number, colour: string, share = 1): void => {
    ctx.fillStyle = colour
    ctx.beginPath()
    ctx.moveTo(x, y)
    ctx.arc(x, y, r, -Math.PI / 2, -Math.PI / 2 + 2 * Math.PI * share)
    ctx.fill()
  }
  disc(9, '#4a2c2c')
  disc(8, '#faf2dc')
  // Doubt can rise to 1.2, but the dial is full at 1. Above 0.66 it turns from orange to red.
  disc(6.4, sure > 0.66 ? '#d83e2e' : '#f09432', Math.min(1, sure))
  ctx.fillStyle = '#4a282c'
  // Blocks of two by one px that form a question mark.
  for (const [dx, dy] of [
    [-2, -4],
    [-1, -5],
    [0, -5],
    [1, -4],
    [1, -3],
    [0, -2],
    [-1, -1],
    [-1, 0],
    [-1, 2],
  ] as const)
    ctx.fillRect(x + dx, y + dy, 2, 1)
}
