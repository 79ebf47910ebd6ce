import { installer } from '../core/units'
import { G } from '../game'

const BLOCKS = '#hud-tl, #hud-side > *, .tr-dock, #minimap-wrap, #touch-btns'
/** The cat's body above its foot point, and the air around it, in world pixels. */
const [WIDE, TALL, AIR] = [18, 44, 10]

/** At the edge of a map the cat walks under the head-up display: what hides it, or the guide's mark, grows faint. */
function look(): void {
  if (!G.run.playing || !G.S) return
  const { camera, guide, player, view } = G
  const feet = [[player.x, player.y] as const, ...(guide.target ? [guide.target] : [])]
  for (const block of document.querySelectorAll(BLOCKS)) {
    const box = block.getBoundingClientRect()
    const covers = feet.some(([x, y]) => {
      const left = (x - camera.x - WIDE - AIR) * view.scale
      const right = (x - camera.x + WIDE + AIR) * view.scale
      const top = (y - camera.y - TALL - AIR) * view.scale
      const bottom = (y - camera.y + AIR) * view.scale
      return left < box.right && right > box.left && top < box.bottom && bottom > box.top
    })
    block.classList.toggle('under', covers)
  }
}

export const installers = [
  installer('layout', () => {
    if (typeof document !== 'undefined') setInterval(look, 200)
  }),
]
