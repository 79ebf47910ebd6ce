import { installer } from '../../core/units'
import { G } from '../../game'
import { festivalNow } from '../people/day/plans'
import { MIDDLE, pixelWriter } from '../../interface/kernel/pixel-text'

/** How high above the feet the middle of the name stands: under the paper tag. */
const OVERHEAD = 46
const CROWD = 64
const label = pixelWriter('#3a2f2a', '#fff8e7')

export const installers = [
  installer(
    'v180_people',
    (u) => {
      u.extend('village', 'draw', (prev) => (ctx, p) => {
        prev(ctx, p)
        const name = p.n?.name
        if (!name || p.walker || p.fairVendor) return
        // in a crowd they would read like a list
        if (festivalNow() && Math.hypot(p.x * 32 - G.player.x, p.y * 32 - G.player.y) > CROWD) return
        const text = label(name)
        const [x, y] = [Math.round(p.x * 32), Math.round(p.y * 32)]
        ctx.drawImage(text, x - (text.width >> 1), y - OVERHEAD - MIDDLE)
      })
    },
    2,
  ),
]
