import type { SoundName } from '../data/sound/names'
import { MANIFEST } from '../data'
import { G } from '../game'
import { html } from '../interface/kernel/html'
import { byId, from, sound } from '../interface/kernel/page'
import { hearth, keep, NIGHTLY } from './hearth.state'

/** Feeding the fire, and lighting it. */
export function hearthPanel(): void {
  const H = hearth()
  const dry = G.inv.count('wood')
  const able = H.lit || H.wood >= NIGHTLY
  const panel = from(
    G.scrolls.scroll(
      '柴火壁炉',
      '小木屋 · 冬夜取暖',
      html`<div class="hearth ${H.lit && 'lit'}">
        <i class="hearth-pic" style="background-image:url(${MANIFEST.objects.hearth225!.body})"></i>
        <div>
          <h3>${H.lit ? '已经点火' : '尚未点火'}</h3>
          <p>炉里有干柴 <b>${H.wood}</b> 根 · 可供 <b>${Math.floor(H.wood / NIGHTLY)}</b> 个寒夜</p>
          <p class="quiet">每个寒夜消耗 2 根干柴；湿柴不能直接烧。行囊和木料棚的柴不会自动燃烧。</p>
          <p>身上干柴：${dry} 根</p>
          <div class="hearth-acts">
            <button class="btn" data-add="2" ${dry < 2 && html`disabled`}>添 2 根柴</button>
            <button class="btn" data-add="10" ${dry < 1 && html`disabled`}>添柴（最多10根）</button>
            <button class="btn pri" id="hearth-toggle225" ${!able && html`disabled`}>${H.lit ? '熄火' : '点火取暖'}</button>
          </div>
        </div>
      </div>`,
      'hearth225',
    ),
    'calendar/hearth',
  )
  const changed = (name: SoundName): void => {
    sound(name)
    keep()
    hearthPanel()
  }
  for (const button of panel.querySelectorAll<HTMLElement>('[data-add]'))
    button.onclick = () => {
      const n = Math.min(Number(button.dataset.add), G.inv.count('wood'))
      if (!n) return
      G.inv.takeId('wood', n)
      H.wood += n
      changed('twig')
    }
  byId('hearth-toggle225').onclick = () => {
    if (!H.lit && H.wood < NIGHTLY) return
    H.lit = !H.lit
    changed(H.lit ? 'forge' : 'ui')
  }
}
