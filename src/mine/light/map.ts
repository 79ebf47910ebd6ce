/*
 * Fits the large map and the little one to the mine. The large map is built from a picture of the
 * whole floor, then unseen tiles are painted over; the little map is skipped below unless the
 * large one is open.
 */
import { installer } from '../../core/units'
import { G } from '../../game'
import { free, surface } from '../../world/ground/surfaces'
import { H, W } from '../floor/floor.types'
import { wholeFloor } from '../ground/sheets'
import { inMine } from '../life/floor-now'

const DARK = [38, 32, 42] as const

/** On the large map, too, only what the cat has seen is there. */
function cover(): void {
  const ctx = G.bigmap.base?.getContext('2d')
  if (!ctx) return
  const [cv, c] = surface(W, H)
  const data = c.createImageData(W, H)
  G.mine.seen().forEach((seen, i) => {
    // Four bytes a pixel, one pixel a tile: tile 5 fills bytes 20 to 23.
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
        if (!inMine()) return prev()
        const { ground } = G.world.map!
        const floor = wholeFloor()
        // Lent under the ground's name only while the base is drawn, and removed before its
        // surface is freed.
        G.assets.img[ground] = floor
        prev()
        delete G.assets.img[ground]
        free(floor)
        cover()
      })
    },
    10,
  ),
  // the floor's board hangs where the little map was
  installer(
    'v117v',
    (u) => {
      u.extend('ui', 'minimap', (prev) => () => {
        if (!inMine() || G.bigmap.open) prev()
      })
    },
    21,
  ),
]
