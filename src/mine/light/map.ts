import { installer } from '../../core/units'
import { G } from '../../game'
import { free, surface } from '../../world/ground/surfaces'
import { H, W } from '../floor/floor.types'
import { inMine } from '../life/floor-now'

const DARK = [38, 32, 42] as const

/** On the large map, too, only what the cat has seen is there. */
function cover(): void {
  const ctx = G.bigmap.base?.getContext('2d')
  if (!ctx) return
  const [cv, c] = surface(W, H)
  const data = c.createImageData(W, H)
  G.mine.seen().forEach((seen, i) => {
    data.data.set([...DARK, seen ? 0 : 255], 4 * i)
  })
  c.putImageData(data, 0, 0)
  ctx.setTransform(1, 0, 0, 1, 0, 0)
  ctx.imageSmoothingEnabled = true
  ctx.drawImage(cv, 0, 0, ctx.canvas.width, ctx.canvas.height)
  free(cv)
}

export const installers = [
  installer(
    'v117_mine',
    (u) => {
      u.extend('bigmap', 'build', (prev) => () => {
        prev()
        if (inMine()) cover()
      })
    },
    10,
  ),
]
