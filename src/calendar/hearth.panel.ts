/*
 * Shows the fireplace's stock and lets the player add wood, light the fire or put it out. The
 * buttons change the record from hearth() directly, then save it and draw the panel again.
 * Lighting burns nothing by itself: logs are used up when a cold night is settled.
 */
import type { SoundName } from '../data/sound/names'
import { MANIFEST } from '../data'
import { G } from '../game'
import { html } from '../interface/kernel/html'
import { byId, from, sound } from '../interface/kernel/page'
import { hearth, keep, NIGHTLY } from './hearth.state'

/**
 * Feeding the fire, and lighting it. Nothing stands where the fire was lit, and putting it out stands apart: a press too
 * many would leave the cat in the cold.
 */
export function hearthPanel(): void {
  const H = hearth()
  const dry = G.inv.count('wood')
  const panel = from(
    G.scrolls.scroll(
      '柴火壁炉',
      '小木屋 · 冬夜取暖',
      html`<div class="hearth ${H.lit && 'lit'}">
        <i class="hearth-pic" style="background-image:url(${MANIFEST.objects.hearth225!.body})"></i>
        <div>
          <div class="hearth-state">
            <h3>${H.lit ? '已经点火' : '尚未点火'}</h3>
            ${H.lit && html`<button class="btn" id="hearth-toggle225" data-way="off">熄火</button>`}
          </div>
          <p>炉里有干柴 <b>${H.wood}</b> 根 · 可供 <b>${Math.floor(H.wood / NIGHTLY)}</b> 个寒夜</p>
          <p class="quiet">每个寒夜消耗 2 根干柴；湿柴不能直接烧。行囊和木料棚的柴不会自动燃烧。</p>
          <p>身上干柴：${dry} 根</p>
          <div class="hearth-acts">
            <button class="btn ${H.lit && 'pri'}" data-add="2" ${dry < 2 && html`disabled`}>添 2 根柴</button>
            <button class="btn" data-add="10" ${dry < 1 && html`disabled`}>添柴（最多10根）</button>
            ${!H.lit && html`<button class="btn pri" id="hearth-toggle225" data-way="on" ${H.wood < NIGHTLY && html`disabled`}>点火取暖</button>`}
          </div>
        </div>
      </div>`,
      'hearth225',
    ),
    'calendar/hearth',
  )
  // Drawing anew refreshes the counts, the disabled buttons and the handlers, which still belong
  // to the old markup.
  const changed = (name: SoundName): void => {
    sound(name)
    keep()
    hearthPanel()
  }
  for (const button of panel.querySelectorAll<HTMLElement>('[data-add]'))
    button.onclick = () => {
      // Counts the bag at the moment of the click and takes what is there: asked for 10 with 4
      // logs in hand, it moves 4.
      const n = Math.min(Number(button.dataset.add), G.inv.count('wood'))
      if (!n) return
      G.inv.takeId('wood', n)
      H.wood += n
      changed('twig')
    }
  // One id serves both buttons, because the markup holds either the one for lighting or the one
  // for putting out, depending on H.lit.
  byId('hearth-toggle225').onclick = () => {
    // Putting out is possible with any stock; lighting needs enough logs for one night.
    if (!H.lit && H.wood < NIGHTLY) return
    H.lit = !H.lit
    changed(H.lit ? 'forge' : 'ui')
  }
}
