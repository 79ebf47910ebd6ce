/*
 * Puts a pause button into the dock beside the map and opens the screen behind it. dock creates
 * the button and keeps the order, fitDock follows the map's height, and pause builds the panel and
 * binds its buttons through a table of actions. Installing does the first docking and then watches
 * the map and the window for changes of size.
 */
import { join } from '../core/join'
import { storage } from '../core/saves/storage'
import { installer } from '../core/units'
import { G } from '../game'
import { PAUSE } from './kernel/glyphs'
import { html } from './kernel/html'
import { mayOpen } from './kernel/modals'
import { fill, from } from './kernel/page'

export interface PauseButtons {
  dock: () => void
  pause: () => void
}

/** Settings, pause, handbook: in this order, whenever each of them appears. */
function dock(): void {
  const holder = document.querySelector('.tr-dock')
  const settings = document.getElementById('btn-set')
  if (!holder || !settings) return
  // Looked up first, so that dock can run again without making a second button.
  let pauseSeal = document.getElementById('btn-pause220')
  if (!pauseSeal) {
    pauseSeal = document.createElement('button')
    pauseSeal.id = 'btn-pause220'
    pauseSeal.className = 'round'
    pauseSeal.title = '暂停与存档'
    pauseSeal.setAttribute('aria-label', '暂停与存档')
    fill(pauseSeal, PAUSE)
    pauseSeal.onclick = () => {
      if (mayOpen()) G.pauseButtons.pause()
    }
  }
  // A button not yet on the page is left out and takes its place when dock runs again after it has
  // appeared.
  const seals = [settings, pauseSeal, document.getElementById('btn-guide181')].filter((seal) => seal !== null)
  // Appending moves buttons that are already there, so it is done only when the order is wrong.
  if (seals.some((seal, i) => holder.children[i] !== seal)) holder.append(...seals)
}

/** The dock is as tall as the map beside it, its seals spread evenly. */
export function fitDock(): void {
  const map = document.getElementById('minimap-wrap')
  const holder = document.querySelector<HTMLElement>('.tr-dock')
  if (!map || !holder) return
  const extra = map.classList.contains('round') ? 16 : 0
  // A round map 120 pixels high gives 126 + 16 = 142. A hidden map has height 0 and leaves the
  // least height.
  holder.style.height = `${Math.max(126, map.offsetHeight) + extra}px`
}

function pause(): void {
  const { ui } = G
  ui.closeAll()
  const panel = from(
    G.scrolls.scroll(
      '歇一歇',
      '',
      html`<p>游戏已暂停 · ${storage.takes(G.save.KEY) ? '存档保留当前进度' : '这个浏览器不让存档'}</p><div class="pause-acts">
      <button class="btn pri" data-do="resume">继续游戏</button><button class="btn" data-do="save">快速存档</button>
      <button class="btn" data-do="cloud">云存档</button>
      <button class="btn" data-do="title">保存并回到标题</button></div>`,
      'pause220',
    ),
    'interface/pause',
  )
  // Clears the movement input, so what was held when the pause began does not stay in it.
  G.input.move.x = 0
  G.input.move.y = 0
  const save = (): boolean => {
    const done = G.save.write('manual')
    ui.toast(done ? '已存档' : '没能存档，先别关掉游戏')
    return done
  }
  const acts: Record<string, () => void> = {
    resume: () => ui.closePanel(),
    save,
    cloud: () => G.cloudSaves?.open(),
    title: () => {
      // Reloading drops what is in memory, so it waits for a save that worked. After a failed one
      // the panel stays open.
      if (save()) location.reload()
    },
  }
  panel.querySelectorAll<HTMLElement>('[data-do]').forEach((button) => {
    // Each data-do in the markup needs an entry of the same name in acts.
    button.onclick = () => acts[button.dataset.do!]!()
  })
}

export const installers = [
  installer('v220_update', () => {
    join('pauseButtons', { dock, pause })
    // Without a page the functions are still joined, but nothing is built or watched.
    if (typeof document === 'undefined') return
    dock()
    const map = document.getElementById('minimap-wrap')
    if (map) new ResizeObserver(fitDock).observe(map)
    window.addEventListener('resize', fitDock)
  }),
]
