/*
 * Lets the player drag the blocks of the head-up display by handles on a layer over the page.
 * startEditing builds the layer and ties each handle to its block; a drag writes offsets into
 * layout.cfg.pos, placeBlocks corrects them, and fit lays the handles over the blocks' measured
 * boxes. The shared layer exists from startEditing until finishEditing. Moves change only the
 * settings in memory, and the end of a drag stores them.
 */
import { G } from '../game'
import { html } from './kernel/html'
import type { BlockName } from './layout'
import { placeBlocks } from './layout-room'
import { fill } from './kernel/page'

const LABELS: Record<BlockName, string> = {
  date: '小猫头像 · 日期 · 体力',
  map: '小地图 · 钱 · 委托 · 地契 · 快捷钮',
  hotbar: '快捷栏',
  act: '触屏按键',
}
const MARGIN = 3
let layer: HTMLElement | null = null

/** Lays every handle over its block again. */
function fit(): void {
  // layout.apply moves the blocks in a frame of its own. Callers ask for that first and call fit
  // afterwards, so this measurement runs behind it and sees the final places.
  requestAnimationFrame(() => {
    for (const [name, block] of G.layout.blocks()) {
      const handle = layer?.querySelector<HTMLElement>(`[data-block="${name}"]`)
      if (!handle) continue
      const box = block.getBoundingClientRect()
      Object.assign(handle.style, {
        left: `${box.left - MARGIN}px`,
        top: `${box.top - MARGIN}px`,
        width: `${box.width + 2 * MARGIN}px`,
        height: `${box.height + 2 * MARGIN}px`,
      })
    }
  })
}

function bind(handle: HTMLElement, name: BlockName): void {
  const { layout } = G
  let grip: { x: number; y: number; at: [number, number] } | null = null
  handle.addEventListener('pointerdown', (e) => {
    e.preventDefault()
    handle.setPointerCapture(e.pointerId)
    handle.classList.add('held')
    // Moves are counted from this fixed start, not from the last move: an offset of 10 gripped at
    // x 200 becomes 40 when the pointer is at x 230.
    grip = { x: e.clientX, y: e.clientY, at: layout.cfg.pos[name] ?? [0, 0] }
  })
  handle.addEventListener('pointermove', (e) => {
    if (!grip) return
    layout.cfg.pos[name] = [grip.at[0] + e.clientX - grip.x, grip.at[1] + e.clientY - grip.y]
    const [dx, dy] = placeBlocks()[name]!
    // The wish is replaced by the place really shown, so dragging past the window's edge keeps the
    // edge and not the distance beyond it.
    layout.cfg.pos[name] = [Math.round(dx), Math.round(dy)]
    fit()
  })
  const end = (): void => {
    // Release and cancel share this function; without a grip there is nothing to store.
    if (!grip) return
    grip = null
    handle.classList.remove('held')
    layout.apply()
    layout.save()
    fit()
  }
  handle.addEventListener('pointerup', end)
  handle.addEventListener('pointercancel', end)
}

/** A dimmed screen on which the blocks of the head-up display are dragged to new places. */
export function startEditing(): void {
  const { layout, ui } = G
  if (layout.editing) return
  layout.editing = true
  ui.closePanel()
  ui.open('layout')
  document.body.classList.add('ui-edit')
  layer = document.createElement('div')
  layer.id = 'ui-editor'
  layer.dataset.source = 'interface/layout-editor'
  fill(
    layer,
    html`${layout.blocks().map(([name]) => html`<div class="grip" data-block="${name}"><span>${LABELS[name]}</span></div>`)}
      <div class="edit-bar"><div><b class="brush">自由摆放界面</b><span>拖动带虚线框的模块到你喜欢的位置</span></div>
        <button class="btn" data-do="home">恢复默认</button><button class="btn pri" data-do="done">完成</button></div>`,
  )
  document.body.append(layer)
  for (const [name] of layout.blocks()) bind(layer.querySelector(`[data-block="${name}"]`)!, name)
  layer.querySelector<HTMLElement>('[data-do="home"]')!.onclick = () => {
    // Without an entry a block counts as not placed by hand and gets the offset 0, 0. Size,
    // opacity and hand stay as they are.
    layout.cfg.pos = {}
    layout.apply()
    layout.save()
    fit()
  }
  layer.querySelector<HTMLElement>('[data-do="done"]')!.onclick = () => layout.done()
  window.addEventListener('resize', fit)
  layout.apply()
  fit()
}

export function finishEditing(): void {
  if (!G.layout.editing) return
  G.layout.editing = false
  window.removeEventListener('resize', fit)
  document.body.classList.remove('ui-edit')
  layer?.remove()
  // A fit still waiting for its frame then finds no handle and changes nothing.
  layer = null
  G.ui.close('layout')
  G.layout.apply()
  G.ui.toast('界面布局已保存', 1.4)
  G.ui.menu('set')
}
