/*
 * Marks where the roof can be climbed from the town. A load step lays a flat plank at the street's
 * edge, and one standing thing draws the dashed outline of the ladder, a bobbing arrow and a sign,
 * moved by the world's clock. Positions are fixed pixels of that one place.
 */
import type { Ctx } from '../../../core/core.types'
import { loadStep, standing } from '../../../core/declare'
import { installer } from '../../../core/units'
import { G } from '../../../game'
import { MIDDLE, pixelWriter } from '../../../interface/kernel/pixel-text'
import type { Standing } from '../../../world/world.types'

/** What shows the way up in the town, in its pixels: the street's edge, a plank over the runnel, the ladder. */
const STREET = { x: 2496, y: 630 }
const LADDER = { x: 2430, top: 456, tall: 98 }
const GOLD = '#ffd75e'
const DARK = '#4a3226'
const inBrown = pixelWriter(DARK)

function outlineLadder(ctx: Ctx, t: number): void {
  const { x, top, tall } = LADDER
  // The opacity swings between 0.45 and 0.85, while the dashes below creep on by 8 pixels a
  // second.
  ctx.globalAlpha = 0.45 + 0.4 * (0.5 + 0.5 * Math.sin(2.4 * t))
  ctx.strokeStyle = GOLD
  ctx.lineWidth = 2
  ctx.setLineDash([5, 4])
  ctx.lineDashOffset = -8 * t
  ctx.beginPath()
  ctx.moveTo(x + 10, top - 2)
  ctx.lineTo(x + 22, top - 2)
  ctx.lineTo(x + 8, top + tall)
  ctx.lineTo(x - 6, top + tall)
  ctx.closePath()
  ctx.stroke()
  // Dashes and opacity are put back by hand, since nothing here saves the context and later
  // drawing would inherit them.
  ctx.setLineDash([])
  ctx.globalAlpha = 1
}
function arrow(ctx: Ctx, x: number, y: number, big: number): void {
  // The dark shape, a pixel larger all round, goes first, so that the gold one leaves it as a rim.
  // The rows widen downwards, which makes the arrow point up.
  for (const [rim, colour] of [
    [1, DARK],
    [0, GOLD],
  ] as const) {
    ctx.fillStyle = colour
    for (let j = 0; j < 10 * big; j++) {
      const half = Math.round(j + rim)
      ctx.fillRect(x - half, Math.round(y - 12 * big) + j - rim, 2 * half, 1 + 2 * rim)
    }
    ctx.fillRect(x - 4 * big - rim, y - 2 * big - rim, 8 * big + 2 * rim, 9 * big + 2 * rim)
  }
}
/** Writes with the middle of the text at a point. */
function word(ctx: Ctx, text: string, x: number, y: number): void {
  const pic = inBrown(text)
  ctx.drawImage(pic, x - (pic.width >> 1), y - MIDDLE)
}
function sign(ctx: Ctx, text: string, x: number, y: number, w: number, h: number): void {
  ctx.fillStyle = DARK
  ctx.fillRect(x - 1, y - 1, w + 2, h + 2)
  ctx.fillStyle = '#f8eccb'
  ctx.fillRect(x, y, w, h)
  word(ctx, text, x + w / 2, y + (h >> 1))
}
const cues: Standing = {
  ...{ x: STREET.x, y: 650 },
  draw: (ctx) => {
    const t = G.world.time
    // Within 90 pixels of the plank the arrow grows by a quarter and bobs 5 pixels instead of 3.
    const close = Math.hypot(G.player.x - STREET.x, G.player.y - STREET.y) < 90
    outlineLadder(ctx, t)
    word(ctx, '屋顶', 2495, 487)
    arrow(ctx, STREET.x, Math.round(600 + Math.sin(4 * t) * (close ? 5 : 3)), close ? 1.25 : 1)
    sign(ctx, '上屋顶', STREET.x + 22, STREET.y - 44, 44, 15)
  },
}
const SHOWN = [cues]

export const installers = [
  installer('v191_roofdoor', (u) => {
    loadStep(u, 'jiaowai', 'the way to the roofs', (world) => {
      // the same plank as before the neighbours' doors
      world.addObj('jw_P24', STREET.x, STREET.y, { flat: true })
    })
    // The list is empty elsewhere, because the fixed coordinates of the cues fit only this place.
    standing(u, 'the way to the roofs', () => (G.world.id === 'jiaowai' ? SHOWN : []))
  }),
]
