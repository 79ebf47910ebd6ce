import { installer } from '../../core/units'
import { surface } from '../../world/ground/surfaces'

/** How high above the feet the middle of the name stands: under the paper tag. */
const OVERHEAD = 46
const [WIDTH, HEIGHT] = [72, 16]
// the brush is unreadable this small
const FONT = '700 10px "Noto Sans SC", sans-serif'

/** Written once a name: text with an outline is dear to draw on every frame. */
const written = new Map<string, HTMLCanvasElement>()
function label(name: string): HTMLCanvasElement {
  const known = written.get(name)
  if (known) return known
  const [cv, ctx] = surface(WIDTH, HEIGHT)
  Object.assign(ctx, { font: FONT, textAlign: 'center', textBaseline: 'middle', lineJoin: 'round' })
  Object.assign(ctx, { lineWidth: 3, strokeStyle: '#fff8e7', fillStyle: '#443b31' })
  ctx.strokeText(name, WIDTH / 2, HEIGHT / 2)
  ctx.fillText(name, WIDTH / 2, HEIGHT / 2)
  // until its letters have come, the writing is only a stand-in
  if (document.fonts.check(FONT, name)) written.set(name, cv)
  else void document.fonts.load(FONT, name)
  return cv
}

export const installers = [
  installer(
    'v180_people',
    (u) => {
      u.extend('village', 'draw', (prev) => (ctx, p) => {
        prev(ctx, p)
        const name = p.n?.name
        if (!name || p.walker || p.fairVendor) return
        const [x, y] = [Math.round(p.x * 32), Math.round(p.y * 32)]
        ctx.drawImage(label(name), x - WIDTH / 2, y - OVERHEAD - HEIGHT / 2)
      })
    },
    2,
  ),
]
