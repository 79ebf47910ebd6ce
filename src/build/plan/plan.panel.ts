/*
 * Builds the page elements over the plan and turns pointer, wheel and button input into changes of
 * the shared plan object, or into calls of G.deed. A press is recorded in down(), becomes a drag
 * or a pinch in moved(), and up() decides whether it was a tap, a second tap or neither.
 * showLayer() clears this gesture state whenever the plan opens or closes. The functions that
 * write text or run the ink look their elements up by id at each call and do nothing if these are
 * missing.
 */
import { inHand } from '../../core/input/button-words'
import { installer } from '../../core/units'
import { clock } from '../../core/time/now'
import { DATA, MANIFEST } from '../../data'
import { G } from '../../game'
import { AIM } from '../../interface/kernel/glyphs'
import { html } from '../../interface/kernel/html'
import { fill, write } from '../../interface/kernel/page'
import { anchorAt, centre, type Job, onGhost, plan, pointOf, zoomBy } from './view'

/** The controls over the plan of the yard, its fingers and mouse, and the ink that covers and uncovers it. */

const help = (): string =>
  inHand(
    '拖动建筑选址 · 拖动空白处挪动画面 · 双指缩放 · 双击建筑确认',
    '方向键或拖动建筑选址 · 拖动空白处挪动画面 · 滚轮缩放 · 回车或双击建筑确认',
    '十字键选址 · A 键确认 · B 键返回',
  )
/**
 * Without a document no element is built and find() answers null, so the plan's logic also runs
 * without a page.
 */
const page = typeof document !== 'undefined'
const find = (id: string): HTMLElement | null => (page ? document.getElementById(id) : null)

export function showLayer(on: boolean): void {
  if (!page) return
  document.body.classList.toggle('placing', on)
  find('deed-placement')?.classList.toggle('on', on)
  fingers.clear()
  drag = null
  pinch = null
  lastTap = null
  carried = false
}
export function relabel({ title, go }: Job): void {
  const [name, button, how] = [find('place-name'), find('place-go'), find('place-how')]
  if (name) write(name, title)
  if (button) write(button, go)
  if (how) write(how, help())
}
/**
 * Called with each frame that draws the building, so the button follows the ground at once: on a
 * bad place it is disabled.
 */
export function showState(text: string, good: boolean): void {
  const [state, go] = [find('place-valid'), find('place-go') as HTMLButtonElement | null]
  if (!state || !go) return
  write(state, text)
  state.className = good ? 'ok' : 'bad'
  go.disabled = !good
}

const BLOTS = 5
const CLEARED = 900
let clearing: ReturnType<typeof setTimeout> | undefined
/** Covers the screen with ink from a point of the view, or lets it run off; that begins where it was covered. */
export function ink(way: 'in' | 'out', x?: number, y?: number): void {
  const wipe = find('ink-wipe')
  if (!wipe) return
  // An older clearing timer would otherwise take the class away while new ink is still covering.
  clearTimeout(clearing)
  const { scale } = G.view
  // Places come in units of the view; scale turns them into CSS pixels.
  if (x !== undefined) wipe.style.setProperty('--x', `${x * scale}px`)
  if (y !== undefined) wipe.style.setProperty('--y', `${y * scale}px`)
  wipe.className = `on ${way}`
  if (way === 'out')
    clearing = setTimeout(() => {
      wipe.className = ''
    }, CLEARED)
}

/**
 * In client pixels: x and y are the latest point, x0 and y0 where the press began. Once set, moved
 * stays true until the finger lifts.
 */
interface Finger {
  x: number
  y: number
  x0: number
  y0: number
  at: number
  moved: boolean
}
/** So far a press may slip and still be a tap; so long it may last, and so soon and near the second one follows. */
const SLIP = 9
const TAP_MS = 350
const AGAIN_MS = 480
const AGAIN_PX = 32
/** A building that a thumb takes along for the first time rises so far above it. */
const LIFT = 52
const fingers = new Map<number, Finger>()
/**
 * For the building, dx and dy lead from the finger to its anchor; for the ground, cx and cy are
 * the view's centre when the drag began.
 */
let drag: { ghost: true; dx: number; dy: number } | { ghost: false; cx: number; cy: number } | null = null
/**
 * The finger distance and the zoom at the start of the pinch, against which later distances are
 * measured.
 */
let pinch: { d: number; z: number } | null = null
let lastTap: { at: number; x: number; y: number } | null = null
/**
 * Set by the first real drag of the building; from then on a touch keeps its grip instead of
 * lifting it.
 */
let carried = false

/**
 * Needs two fingers down. The distance is at least 1, because moved() divides by the starting one.
 */
const spread = (): { d: number; x: number; y: number } => {
  const [a, b] = [...fingers.values()] as [Finger, Finger]
  return { d: Math.max(1, Math.hypot(a.x - b.x, a.y - b.y)), x: (a.x + b.x) / 2, y: (a.y + b.y) / 2 }
}
const ghostAt = (x: number, y: number): boolean =>
  onGhost(x, y, plan.job ? (MANIFEST.objects[DATA.sites[plan.job.key]!.type]?.h ?? 40) : 40)

function down(e: PointerEvent): void {
  // Buttons keep their own clicks; capturing the pointer here would take those away.
  if (plan.phase !== 'open' || (e.target as Element).closest('button')) return
  const layer = e.currentTarget as HTMLElement
  layer.setPointerCapture(e.pointerId)
  const { clientX: x, clientY: y } = e
  fingers.set(e.pointerId, { x, y, x0: x, y0: y, at: clock.tick(), moved: false })
  if (fingers.size === 2) {
    // A second finger ends the drag, or the building would run along with the zoom.
    drag = null
    pinch = { d: spread().d, z: plan.z }
    return
  }
  // A zoom still gliding would shift the ground under the finger.
  plan.zTarget = null
  if (!plan.pos || !ghostAt(x, y)) drag = { ghost: false, cx: plan.cx, cy: plan.cy }
  else if (e.pointerType === 'touch' && !carried) drag = { ghost: true, dx: 0, dy: -LIFT }
  else {
    // Keeps the grip where it was taken: with the anchor at 300 and the press at 310, dx is -10,
    // and a finger at 330 brings the anchor to 320.
    const [px, py] = pointOf(plan.pos)
    drag = { ghost: true, dx: px - x, dy: py - y }
  }
}

function moved(e: PointerEvent): void {
  const finger = fingers.get(e.pointerId)
  // A mouse that hovers without a press has no finger here.
  if (!finger || plan.phase !== 'open') return
  finger.x = e.clientX
  finger.y = e.clientY
  const { scale } = G.view
  if (fingers.size === 2 && pinch) {
    finger.moved = true
    const { d, x, y } = spread()
    // zoomBy takes a factor on the current zoom. From zoom 1, with the distance grown from 100 to
    // 150, the goal is 1.5; if the zoom is 1.2 by now, the factor is 1.25.
    return zoomBy((pinch.z * d) / pinch.d / plan.z, x / scale, y / scale)
  }
  // A slip of 6 by 6 pixels is about 8.5 and still a tap; 7 by 7 is about 9.9 and a drag. Coming
  // back doesn't make it a tap again.
  finger.moved ||= Math.hypot(finger.x - finger.x0, finger.y - finger.y0) > SLIP
  // a tap that slips leaves everything where it is
  if (!drag || !finger.moved) return
  if (drag.ghost) {
    carried = true
    plan.pos = anchorAt(finger.x + drag.dx, finger.y + drag.dy)
  } else {
    // Reckoned from the start of the drag, so small steps don't add up errors. At scale 2 and zoom
    // 1.5, 60 pixels of finger move the centre by 20.
    plan.cx = drag.cx - (finger.x - finger.x0) / (scale * plan.z)
    plan.cy = drag.cy - (finger.y - finger.y0) / (scale * plan.z)
  }
}

function up(e: PointerEvent): void {
  const finger = fingers.get(e.pointerId)
  if (!finger) return
  fingers.delete(e.pointerId)
  if (fingers.size < 2) pinch = null
  // While another finger is down nothing is decided; the last one to lift may be a tap.
  if (fingers.size) return
  drag = null
  const now = clock.tick()
  const { x, y } = finger
  if (finger.moved || now - finger.at > TAP_MS) {
    lastTap = null
    return
  }
  // Both taps are measured where and when they lifted.
  if (lastTap && now - lastTap.at < AGAIN_MS && Math.hypot(x - lastTap.x, y - lastTap.y) < AGAIN_PX) {
    // Forgotten at once, so a third quick tap starts a new pair.
    lastTap = null
    return G.deed.confirm()
  }
  // A tap beside the building sets it there, and a second tap at the same spot then confirms it; a
  // tap on it leaves it in place.
  if (!ghostAt(x, y)) plan.pos = anchorAt(x, y)
  lastTap = { at: now, x, y }
}

/**
 * The system took the pointer away, so this never counts as a tap.
 */
function cancelled(e: PointerEvent): void {
  fingers.delete(e.pointerId)
  drag = null
  pinch = null
}

function build(): void {
  const layer = document.createElement('div')
  layer.id = 'deed-placement'
  layer.dataset.source = 'build/plan/plan'
  fill(
    layer,
    html`<div class="place-top"><div><b id="place-name" class="brush"></b><span id="place-valid"></span></div><small id="place-how"></small></div>
      <div class="place-zoom"><button id="place-zo" title="缩小">－</button><button id="place-zi" title="放大">＋</button><button
        id="place-home" title="回到建筑">${AIM}</button></div>
      <div class="place-foot"><button class="btn" id="place-cancel">返回营造册</button><button class="btn pri" id="place-go">确认建造</button></div>`,
  )
  const wipe = document.createElement('div')
  wipe.id = 'ink-wipe'
  fill(wipe, html`${Array.from({ length: BLOTS }, () => html`<i></i>`)}`)
  document.body.append(layer, wipe)

  layer.addEventListener('pointerdown', down)
  layer.addEventListener('pointermove', moved)
  layer.addEventListener('pointerup', up)
  layer.addEventListener('pointercancel', cancelled)
  layer.addEventListener(
    'wheel',
    (e) => {
      // Keeps the page itself from scrolling or zooming; that works because the listener is
      // registered as not passive.
      e.preventDefault()
      const { scale } = G.view
      zoomBy(e.deltaY > 0 ? 0.88 : 1.14, e.clientX / scale, e.clientY / scale)
    },
    { passive: false },
  )
  const press: Record<string, () => void> = {
    'place-zo': () => zoomBy(0.8),
    'place-zi': () => zoomBy(1.25),
    'place-home': centre,
    'place-cancel': () => G.deed.leave(),
    'place-go': () => G.deed.confirm(),
  }
  for (const [id, act] of Object.entries(press))
    find(id)!.onclick = () => {
      // Under the opening or closing ink the buttons do nothing.
      if (plan.phase === 'open') act()
    }
}

export const installers = [installer('v111', () => page && build(), 1)]
