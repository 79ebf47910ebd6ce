import { G } from '../../game'
import { html } from '../../interface/kernel/html'
import { putInFront } from '../../interface/kernel/layers'
import { stickRadius } from './stick'
import { storage } from '../saves/storage'
import { installer } from '../units'

export interface StickSettings {
  mode: 'free' | 'fixed'
  x: number | null
  y: number | null
  op: number
  apply: () => void
  save: () => void
  /** The rows for the settings page, after its stick-size row. */
  group: () => HTMLElement
  /** Opens the layer on which the fixed stick is placed. */
  edit: () => void
}

const KEY = 'fw182_ctrl'
const SMALLEST = 36
const LARGEST = 96

export function readControls(text: string | null): Pick<StickSettings, 'mode' | 'x' | 'y' | 'op'> {
  const controls = { mode: 'free' as StickSettings['mode'], x: null, y: null, op: 0.75 }
  try {
    const stored = JSON.parse(text ?? 'null')
    if (stored && typeof stored === 'object') {
      const part = (v: unknown): v is number => typeof v === 'number' && v >= 0 && v <= 1
      if (stored.mode === 'fixed') controls.mode = 'fixed'
      if (part(stored.x) && part(stored.y)) Object.assign(controls, { x: stored.x, y: stored.y })
      if (part(stored.op)) controls.op = Math.max(0.3, stored.op)
    }
  } catch {
    // An unreadable text counts as none.
  }
  return controls
}

/** Where a finger finds the stick. Texts that say it carry `data-half`, for whoever changes hands while reading. */
export const stickHalf = (): string => (G.layout.cfg.lefty ? '右半屏' : '左半屏')

/** The settings page's rows for the stick; they redraw themselves after every change. */
function makeGroup(): HTMLElement {
  const controls = G.stickSettings
  const group = document.createElement('div')
  group.id = 'stk182'
  group.dataset.source = 'core/input/stick'
  const change = (values: Partial<StickSettings>): void => {
    Object.assign(controls, values)
    controls.save()
    controls.apply()
  }
  const draw = (): void => {
    const fixed = controls.mode === 'fixed'
    const percent = (): string => `${Math.round(controls.op * 100)}%`
    const mode = (key: string, name: string, on: boolean) =>
      html`<button class="btn ${on && 'on'}" data-mode="${key}" aria-pressed="${String(on)}">${name}</button>`
    group.innerHTML = html`<h4>移动键</h4>
      <div class="seg">${mode('free', '自由跟手', !fixed)}${mode('fixed', '固定位置', fixed)}</div>
      <p class="note">${
        fixed
          ? '摇杆停在屏幕上一个固定的圈里，按住圈、往想走的方向拖。可以拖到顺手的地方，也能调大小。'
          : html`手指按在<span data-half>${stickHalf()}</span>任意处，摇杆就出现在手指下面，拖出圈外它会跟着手指走。`
      }</p>
      ${
        fixed &&
        html`<label class="set-row"><span>摇杆不透明度</span><input type="range" min="0.3" max="1" step="0.05"
              value="${controls.op}" /><output>${percent()}</output></label>
          <div class="seg"><button class="btn" data-do="edit">调整位置和大小…</button
          ><button class="btn" data-do="home">恢复默认位置</button></div>`
      }`.text
    group.querySelector('input')?.addEventListener('input', (e) => {
      change({ op: Number((e.target as HTMLInputElement).value) })
      group.querySelector('output')!.textContent = percent()
    })
  }
  group.addEventListener('click', (e) => {
    const button = (e.target as HTMLElement).closest('button')
    if (!button) return
    if (button.dataset.mode) {
      change({ mode: button.dataset.mode as StickSettings['mode'] })
      G.audio.sfx('ui')
      draw()
    } else if (button.dataset.do === 'edit') {
      G.audio.sfx('ui')
      controls.edit()
    } else {
      change({ x: null, y: null })
      G.ui.toast('摇杆回到默认位置了。', 1.4)
    }
  })
  draw()
  return group
}

/** A full-screen layer on which the fixed stick is dragged to a comfortable place. */
function openEditor(): void {
  if (document.getElementById('stkedit182')) return
  const controls = G.stickSettings
  G.ui.closePanel()
  G.ui.open('layout')
  controls.mode = 'fixed'
  controls.apply()

  const layer = document.createElement('div')
  layer.id = 'stkedit182'
  layer.innerHTML = html`<div class="bar"><b>摆放摇杆</b><span>按住圈拖到顺手的地方</span
      ><button class="btn" data-size="-6">小一点</button><button class="btn" data-size="6">大一点</button
      ><button class="btn" data-do="home">默认位置</button><button class="btn pri" data-do="done">完成</button></div>
    <div class="ring"><i></i></div>
    <p>圈内是拇指能按到的范围；别挡住${G.layout.cfg.lefty ? '左' : '右'}边的按键和下面的快捷栏。</p>`.text
  const ring = layer.querySelector<HTMLElement>('.ring')!
  const draw = (): void => {
    controls.apply()
    const [x, y] = G.stick.center()
    ring.style.width = ring.style.height = `${2 * stickRadius() + 20}px`
    ring.style.left = `${x}px`
    ring.style.top = `${y}px`
    ring.style.setProperty('--knob', `${0.82 * stickRadius()}px`)
  }
  const finish = (): void => {
    controls.save()
    removeEventListener('resize', draw)
    gone()
    layer.remove()
    G.ui.close('layout')
    controls.apply()
    G.ui.menu('set')
  }
  ring.addEventListener('pointerdown', (e) => {
    e.preventDefault()
    ring.setPointerCapture(e.pointerId)
  })
  ring.addEventListener('pointermove', (e) => {
    if (!ring.hasPointerCapture(e.pointerId)) return
    const r = stickRadius() + 12
    controls.x = G.util.clamp(e.clientX, r, innerWidth - r) / innerWidth
    controls.y = G.util.clamp(e.clientY, r, innerHeight - r) / innerHeight
    draw()
  })
  ring.addEventListener('lostpointercapture', () => controls.save())
  layer.addEventListener('click', (e) => {
    const button = (e.target as HTMLElement).closest('button')
    if (!button) return
    G.audio.sfx('ui')
    if (button.dataset.size)
      G.S.settings.stickR = G.util.clamp(stickRadius() + Number(button.dataset.size), SMALLEST, LARGEST)
    else if (button.dataset.do === 'home') controls.x = controls.y = null
    else return finish()
    draw()
  })
  addEventListener('resize', draw)
  const gone = putInFront(layer, finish)
  document.body.append(layer)
  draw()
}

export const installers = [
  installer('v182_ctrl', () => {
    const controls: StickSettings = {
      ...readControls(storage.get(KEY)),
      apply: () => G.stick.apply(),
      save() {
        const { mode, x, y, op } = controls
        storage.set(KEY, JSON.stringify({ mode, x, y, op }))
      },
      group: () => makeGroup(),
      edit: () => openEditor(),
    }
    G.stickSettings = controls
  }),
]
