import { G } from '../../../game'
import { at } from '../../../world/spaces/spaces'
import { note } from '../rewards'
import { record, scene } from './scene'

export const OUTSIDE = at('jiaowai', [76.75, 45.7, 'down'])

/** The cat stands outside by then; while something else is open, its telling-off waits so long, in ms. */
const ARRIVES = 900
const AGAIN = 300

/** Whoever reaches the cat puts it out through the hole; the basket by the hole is safe. */
export function eject(who: 'dog' | 'gardener'): void {
  if (scene.ejecting) return
  scene.ejecting = true
  const dropped = scene.carry !== null
  scene.carry = null
  record().caught = (record().caught ?? 0) + 1
  G.audio.sfx('fail')
  G.ui.floatText(G.player.x, G.player.y - 50, who === 'dog' ? '汪！汪汪！' : '嘿！')
  setTimeout(() => {
    if (G.world.id !== 'garden') return
    G.warp(OUTSIDE)
    const tell = (): void => {
      // the day's note is read first
      if (G.ui.blocking() || G.transition.busy) return void setTimeout(tell, AGAIN)
      if (G.world.id !== OUTSIDE.map) return
      if (who === 'gardener') note('renwu', 'laosun')
      G.ui.dialog([
        who === 'dog'
          ? ['老黄', '汪！汪汪！（老黄把你一路撵出了墙洞）']
          : ['老孙', '去去去！哪来的猫——再来我就告诉二姐！'],
        ['cat', '喵呜……', dropped ? '【叼着的菜掉在园子里了。】' : '【被请出来了。下回躲着点。】'],
      ])
    }
    setTimeout(tell, ARRIVES)
  }, 450)
}
